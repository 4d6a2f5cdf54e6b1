/*
 * Keeps the user's own media and his labels for built-in media, each in a JSON file. Both files
 * are read in the constructor; from then on the lists in memory are what counts. A change is made
 * to a copy of a list, which replaces the list at once and is then written whole through m_queue.
 * The caller doesn't wait for that, and a failure is logged and left in m_lastError. A file that
 * couldn't be read is moved aside before it is replaced.
 */
#include "minidisctemplatestore.h"

#include "labelfields.h"
#include "unreadablefile.h"

#include "base/files.h"
#include "base/newid.h"
#include "base/outcome.h"
#include "base/partialfile.h"
#include "logging/logging.h"

#include <QCoroFuture>
#include <QFileInfo>
#include <QJsonDocument>
#include <QPointer>

#include <algorithm>

namespace Orvane {

using namespace Qt::StringLiterals;

namespace {

// Brings the sides into the range from 0.1 mm to the longest allowed: 0 becomes 0.1. A radius is
// kept from being negative, and one that isn't set stays unset.
void limitSizes(std::vector<MiniDiscLabelProfile> &profiles)
{
    constexpr double shortestSideMM = 0.1;
    for (MiniDiscLabelProfile &profile : profiles) {
        LabelDimensions &label = profile.dimensions;
        // The bound is the first argument of max() so that a NaN, which is not greater than
        // anything, turns into the bound too.
        label.widthMM = std::min(std::max(shortestSideMM, label.widthMM), longestLabelSideMM);
        label.heightMM = std::min(std::max(shortestSideMM, label.heightMM), longestLabelSideMM);
        if (label.cornerRadiusMM)
            label.cornerRadiusMM = std::max(0.0, *label.cornerRadiusMM);
    }
}

// Spines were once stored upright whatever their direction.
void layDownSpines(std::vector<MiniDiscLabelProfile> &profiles)
{
    for (MiniDiscLabelProfile &profile : profiles) {
        LabelDimensions &label = profile.dimensions;
        const bool isUpright = profile.orientation == MiniDiscLabelOrientation::Vertical;
        // A lying spine of 3.5 by 60 mm becomes 60 by 3.5, an upright one of 60 by 3.5 becomes 3.5
        // by 60. One that is right already isn't touched, so this may run at each start.
        if (isSpine(profile.area)
            && (isUpright ? label.widthMM > label.heightMM : label.widthMM < label.heightMM))
            std::swap(label.widthMM, label.heightMM);
    }
}

} // namespace

MiniDiscTemplateStore::MiniDiscTemplateStore(const QString &folder)
    : m_templatesFile(new File { folder + u"/media-profiles.json"_s })
    , m_overridesFile(new File { folder + u"/media-profile-overrides.json"_s })
{
    // The spines are put right before the list is handed to m_templates, so no one sees the old
    // sizes.
    std::vector<UserMiniDiscTemplate> templates = read<UserMiniDiscTemplate>(*m_templatesFile);
    for (UserMiniDiscTemplate &entry : templates)
        layDownSpines(entry.labelProfiles);
    m_templates = std::move(templates);
    m_overrides = read<StandardMiniDiscTemplateOverride>(*m_overridesFile);
}

// On the main thread: the files are small, and without the user's media a design would turn to others.
template <class Entry>
std::vector<Entry> MiniDiscTemplateStore::read(File &file)
{
    // No file is the normal state before the first save, not an error.
    if (!QFileInfo::exists(file.path))
        return {};
    const auto entries = attempt([&] {
        constexpr qint64 largestFile = 10'000'000;
        const auto array = parseJsonArray(readWhole(file.path, largestFile));
        if (!array)
            throw LabelFileError::notAList();
        return *JsonForm<std::vector<Entry>>::read(*array, {});
    });
    if (!entries.value) {
        // The store starts with an empty list then. The mark makes the next write move the damaged
        // file aside instead of replacing it.
        file.isUnreadable = true;
        logError(AppLogger::errors(), {}, entries.failure());
        m_lastError = entries.failure();
    }
    return entries.value.value_or(std::vector<Entry>());
}

template <class Entry>
QCoro::Task<void> MiniDiscTemplateStore::write(std::shared_ptr<File> file, std::vector<Entry> entries)
{
    // Captures the file and the entries, not the store, because the work may go on after the store
    // is gone. That is also why the file is held by a shared pointer.
    const auto write = [file, entries] {
        const QByteArray bytes
            = QJsonDocument(JsonForm<std::vector<Entry>>::write(entries, {}).toArray()).toJson();
        createFolder(QFileInfo(file->path).path());
        PartialFile replacement(file->path);
        // The new contents are complete before the old file is touched. If this throws, even an
        // unreadable file stays where it is.
        replacement.write(bytes);
        if (file->isUnreadable)
            moveUnreadableAside(file->path);
        // Cleared after the move has succeeded: if the move throws, the next write tries it again.
        file->isUnreadable = false;
        replacement.replaceTarget();
    };
    const QPointer<MiniDiscTemplateStore> self(this);
    const auto written = co_await m_queue.attempt(write);
    // The program may end meanwhile; the queue then finishes what was begun.
    if (!self)
        co_return;
    if (written.error)
        logError(AppLogger::errors(), {}, written.failure());
    // Set after a success too, which replaces the message of an earlier failure.
    m_lastError = written.failure();
}

MiniDiscMediaCatalog MiniDiscTemplateStore::catalog() const
{
    // Put together anew at each call, so it has the latest changes, saved to disk or not.
    return MiniDiscMediaCatalog::bundled().including(templates(), overrides());
}

UserMiniDiscTemplate MiniDiscTemplateStore::makeNewTemplate() const
{
    // One id for the template and, in lower case, within the ids of its labels, which differ by
    // their suffix.
    const QString id = newID();
    const auto label = [&](const QString &suffix, const QString &name, MiniDiscLabelArea area, double width,
                           double height, MiniDiscLabelOrientation orientation) {
        return MiniDiscLabelProfile { .id = u"user-label-%1-%2"_s.arg(id.toLower(), suffix),
            .name = name,
            .area = area,
            .dimensions { width, height },
            .orientation = orientation };
    };
    using enum MiniDiscLabelOrientation;
    // The spines lie, with the width as the longer side, as layDownSpines() expects of horizontal
    // ones. They come back from the file unchanged.
    return { id, tr("Eigener Hersteller"), tr("Neue MiniDisc-Vorlage"),
        { label(u"disc"_s, tr("Disc Label"), MiniDiscLabelArea::FrontDisc, 37, 54, Vertical),
            label(u"case"_s, tr("Case / Inlay"), MiniDiscLabelArea::CaseLabel, 53, 72, Vertical),
            label(u"disc-spine"_s, tr("Disc Spine"), MiniDiscLabelArea::DiscSpine, 60, 3.5, Horizontal),
            label(u"case-spine"_s, tr("Case Spine"), MiniDiscLabelArea::CaseSpine, 62, 5, Horizontal) } };
}

UserMiniDiscTemplate MiniDiscTemplateStore::duplicate(
    const MiniDiscMediaProfile &medium, const MiniDiscMediaCatalog &catalog) const
{
    const MiniDiscManufacturer *manufacturer = catalog.manufacturer(medium.manufacturerID);
    UserMiniDiscTemplate copy { newID(), manufacturer ? manufacturer->name : tr("Eigener Hersteller"),
        medium.series + tr(" – Kopie"), catalog.labelProfilesFor(medium) };
    for (int place = 0; MiniDiscLabelProfile & profile : copy.labelProfiles) {
        // The labels need ids of their own. A catalogue takes the first label with an id, and the
        // built-in ones come first, so a copy under the old id would show the built-in sizes.
        profile.id = u"user-label-%1-%2"_s.arg(copy.id.toLower()).arg(place++);
        // Stores the orientation in effect, so the copy has it written down.
        profile.orientation = profile.usedOrientation();
    }
    return copy;
}

std::optional<UserMiniDiscTemplate> MiniDiscTemplateStore::editableStandardTemplate(
    const QString &mediaProfileID) const
{
    const MiniDiscMediaCatalog &standard = MiniDiscMediaCatalog::bundled();
    const MiniDiscMediaProfile *medium = standard.medium(mediaProfileID);
    if (!medium)
        return {};
    const MiniDiscManufacturer *manufacturer = standard.manufacturer(medium->manufacturerID);
    const MiniDiscMediaCatalog current = catalog();
    // Maker and name come from the built-in catalogue, the labels from the current one, with the
    // user's override if there is one. The medium is sure to be in the current catalogue, as
    // including() removes none. The new id is for the draft alone; saveOverride() goes by the
    // medium's.
    return UserMiniDiscTemplate { newID(), manufacturer ? manufacturer->name : medium->manufacturerID,
        medium->series, current.labelProfilesFor(*current.medium(mediaProfileID)) };
}

bool MiniDiscTemplateStore::hasOverride(const QString &mediaProfileID) const
{
    return std::ranges::find(overrides(), mediaProfileID, &StandardMiniDiscTemplateOverride::mediaProfileID)
        != overrides().end();
}

void MiniDiscTemplateStore::save(UserMiniDiscTemplate entry)
{
    // Done to the store's own copy, so what is kept can differ from what the caller passed: " Acme
    // " is kept as "Acme".
    entry.manufacturer = entry.manufacturer.trimmed();
    entry.name = entry.name.trimmed();
    limitSizes(entry.labelProfiles);
    std::vector<UserMiniDiscTemplate> changed = m_templates;
    const auto known = std::ranges::find(changed, entry.id, &UserMiniDiscTemplate::id);
    // A known template keeps its place in the list, a new one goes to the end.
    if (known == changed.end())
        changed.push_back(std::move(entry));
    else
        *known = std::move(entry);
    // The list changes before the file does, so callers can read the new entry as soon as this
    // returns, even if writing fails later.
    m_templates = changed;
    write(m_templatesFile, changed);
}

void MiniDiscTemplateStore::remove(const QString &templateID)
{
    std::vector<UserMiniDiscTemplate> changed = m_templates;
    // An unknown id removes nothing, but the file is written all the same.
    std::erase_if(changed, [&](const UserMiniDiscTemplate &entry) { return entry.id == templateID; });
    m_templates = changed;
    write(m_templatesFile, changed);
}

void MiniDiscTemplateStore::saveOverride(
    const QString &mediaProfileID, std::vector<MiniDiscLabelProfile> labelProfiles)
{
    // Ids are given anew at each save, from medium, area and place. The place, counted from 0,
    // tells two labels of one area apart: the third label's id ends in "-2".
    for (int place = 0; MiniDiscLabelProfile & profile : labelProfiles)
        profile.id = u"override-%1-%2-%3"_s.arg(mediaProfileID, rawValue(profile.area)).arg(place++);
    limitSizes(labelProfiles);
    std::vector<StandardMiniDiscTemplateOverride> changed = m_overrides;
    const auto known
        = std::ranges::find(changed, mediaProfileID, &StandardMiniDiscTemplateOverride::mediaProfileID);
    // One override for each medium: a second save replaces the labels of the first.
    if (known == changed.end())
        changed.push_back({ mediaProfileID, std::move(labelProfiles) });
    else
        known->labelProfiles = std::move(labelProfiles);
    m_overrides = changed;
    write(m_overridesFile, changed);
}

void MiniDiscTemplateStore::resetOverride(const QString &mediaProfileID)
{
    std::vector<StandardMiniDiscTemplateOverride> changed = m_overrides;
    // With the entry gone, catalog() leaves the medium its built-in labels.
    std::erase_if(changed, [&](const StandardMiniDiscTemplateOverride &entry) {
        return entry.mediaProfileID == mediaProfileID;
    });
    m_overrides = changed;
    write(m_overridesFile, changed);
}

} // namespace Orvane
