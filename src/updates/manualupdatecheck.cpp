/*
 * Turns the store's answers into a title, a text and an offer for the screen to show. check()
 * keeps the manifest it found, and download() hands that on, so a download needs a check that
 * found an update before it.
 */
#include "manualupdatecheck.h"

namespace Orvane {

ManualUpdateCheck::~ManualUpdateCheck()
{
    // Otherwise the store would go on waiting for a folder and refuse further downloads.
    if (m_store && m_store->folderAsker() == this)
        m_store->chooseFolder({});
}

void ManualUpdateCheck::check()
{
    m_store->checkManually(this, [this](const ManualUpdateResult &result) {
        switch (result.outcome) {
        case ManualUpdateResult::Outcome::UpdateAvailable:
            m_manifest = result.manifest;
            show(tr("Neue Version verfügbar"), m_store->question(result.manifest), true);
            break;
        case ManualUpdateResult::Outcome::UpToDate:
            show(tr("Updates"), tr("Orvane ist aktuell."));
            break;
        case ManualUpdateResult::Outcome::Failed:
            show(tr("Updateprüfung fehlgeschlagen"), result.failure);
            break;
        }
    });
}

void ManualUpdateCheck::download()
{
    const auto start = [this] {
        m_store->download(m_manifest, this, [this](const QString &failure) {
            if (failure.isEmpty())
                show(tr("Update"), UpdateStore::successText());
            else
                show(tr("Update fehlgeschlagen"), failure);
        });
    };
    // Later, since a refusal comes at once and would vanish with the alert that asked.
    QMetaObject::invokeMethod(this, start, Qt::QueuedConnection);
}

// The manifest stays, since download() may still need it after the alert has closed.
void ManualUpdateCheck::dismiss() { m_text = QString(); }

void ManualUpdateCheck::show(const QString &title, const QString &text, bool offersDownload)
{
    m_title = title;
    m_offersDownload = offersDownload;
    // Set last, so that title and offer already fit when the text appears.
    m_text = text;
}

} // namespace Orvane
