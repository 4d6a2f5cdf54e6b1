/*
 * Runs the print sheet: present takes in a label set, the setters narrow it to a selection and
 * check that against the medium, and print orders what is selected at that moment. Searching and
 * printing block, so both run on the store's queue, and coroutines bring their results back into
 * the properties. A print goes on without its sheet; the presentation number tells whether the
 * sheet that ordered it is still the one shown.
 */
#include "labelprintstore.h"

#include "labelprinterror.h"
#include "labelprintlayout.h"

#include "base/settings.h"
#include "labels/labelmeasures.h"

#include <QCoroFuture>

#include <algorithm>

namespace Orvane {

using namespace Qt::StringLiterals;

namespace {

const QString componentGapKey = u"labelStudio.setComponentGapMM"_s;
constexpr double usualGapMM = 2;
// The tiles' labels.
constexpr double longestSideInPoints = 130;
// Caps the scale of small labels: one of 100 mm gets 130 / 100 = 1.3, while one of 40 mm would get
// 3.25 and is held at 2.
constexpr double mostPointsPerMM = 2;

LabelPrintComponent describe(const MiniDiscLabelSetOutput &output, const LabelCombinedSet &set)
{
    const LabelDimensions &size = output.profile.dimensions;
    const double longestSide = std::max(size.widthMM, size.heightMM);
    // A label whose sides are zero must not be divided by; it gets the highest scale instead.
    return { .labelID = output.profile.id,
        .title = title(output.component),
        .sizeText = labelSizeText(size),
        .isEmpty = output.elements.empty(),
        .labels = { { output }, set.metadata, set.printCropMarks },
        .pointsPerMM
        = longestSide > 0 ? std::min(longestSideInPoints / longestSide, mostPointsPerMM) : mostPointsPerMM };
}

} // namespace

LabelPrintStore::LabelPrintStore(Usb &usb, Settings &settings)
    : m_settings(settings)
    , m_transport(usb)
{
    // The stored gap passes through the same function as a newly chosen one, so both keep the same
    // limits.
    m_componentGapMM = usedComponentGapMM(m_settings.number(componentGapKey, usualGapMM));
    m_bindings.bind(m_gapText, [this] { return millimetreText(m_componentGapMM); });
    // Follows its four conditions by itself, so no method has to set it.
    m_bindings.bind(m_canPrint, [this] {
        return m_isPrinterFound && !m_isPrinting && m_layoutError.value().isEmpty()
            && !m_selection.value().outputs.empty();
    });
}

LabelPrintStore::~LabelPrintStore() = default;

void LabelPrintStore::present(LabelCombinedSet set)
{
    // Takes the set's own gap out of the comparison with m_set; updateSelection puts in the
    // user's.
    set.componentGapMM = 0;
    // During a print the sheet comes back as it was, and tells how the print ends that it ordered.
    if (m_isPrinting && set == m_set) {
        // The presentation number stays as it is, so printOrder still takes this sheet for its
        // own.
        m_isPresented = true;
        return;
    }
    // From here on, a print ordered earlier no longer writes its error into this sheet or closes
    // it.
    ++m_presentation;
    m_set = set;
    QList<LabelPrintComponent> components;
    QStringList selected;
    for (const MiniDiscLabelSetOutput &output : set.outputs) {
        components << describe(output, set);
        if (!output.elements.empty())
            selected << output.profile.id;
    }
    m_components = components;
    m_selectedIDs = selected;
    m_printsCropMarks = set.printCropMarks;
    m_mediaIndex = 0;
    m_errorMessage = QString();
    // Forgets the earlier printer, so canPrint stays false until the search finds one.
    setDestination({});
    // Reads the set, the selected IDs and the media index, so it has to come after them.
    updateSelection();
    m_isPresented = true;
    refreshPrinter();
}

void LabelPrintStore::dismiss()
{
    m_isPresented = false;
    // Stops only the search; a running print goes on.
    m_search.cancel();
}

void LabelPrintStore::setSelected(const QString &labelID, bool isSelected)
{
    QStringList selected = m_selectedIDs;
    // Removing first keeps an ID from being listed twice when it is selected again.
    selected.removeAll(labelID);
    if (isSelected)
        selected << labelID;
    m_selectedIDs = selected;
    updateSelection();
}

void LabelPrintStore::setComponentGapMM(double gapMM)
{
    m_componentGapMM = usedComponentGapMM(gapMM);
    m_settings.set(componentGapKey, m_componentGapMM.value());
    updateSelection();
}

QStringList LabelPrintStore::mediaNames() const
{
    QStringList names;
    for (const PrinterMediaProfile &media : m_printer.mediaProfiles)
        names << media.name;
    return names;
}

void LabelPrintStore::setMediaIndex(int index)
{
    // Ignoring a bad index keeps at() from throwing in layoutProblem and print.
    if (index < 0 || index >= int(m_printer.mediaProfiles.size()))
        return;
    m_mediaIndex = index;
    m_layoutError = layoutProblem();
}

void LabelPrintStore::updateSelection()
{
    LabelCombinedSet selection = m_set;
    // A label without elements is dropped even when its ID is selected.
    std::erase_if(selection.outputs, [this](const MiniDiscLabelSetOutput &output) {
        return output.elements.empty() || !selectedIDs().contains(output.profile.id);
    });
    selection.componentGapMM = m_componentGapMM;
    m_selection = selection;
    m_layoutError = layoutProblem();
}

QString LabelPrintStore::layoutProblem() const
{
    const PrinterMediaProfile &media = m_printer.mediaProfiles.at(size_t(m_mediaIndex.value()));
    try {
        // Ends at the first label that doesn't fit and reports that one. The strip flag is chosen
        // as in the print, so the check matches it; an empty selection gives no problem.
        for (const MiniDiscLabelSetOutput &output : m_selection.value().outputs)
            labelPrintLayout(output.profile, media, m_printer, media.isContinuous);
    } catch (const LabelPrintError &error) {
        return error.description();
    }
    return {};
}

void LabelPrintStore::setDestination(const std::optional<BrotherQL560USBDevice> &printer)
{
    m_destination = printer;
    m_isPrinterFound = printer.has_value();
}

void LabelPrintStore::refreshPrinter()
{
    m_isRefreshing = true;
    m_search.start([this](std::stop_token stop) { return findPrinter(stop); });
}

QCoro::Task<void> LabelPrintStore::findPrinter(std::stop_token stop)
{
    const auto search
        = [this] { return m_transport.discover(HardwareDiagnosticSession::makeID(u"PRINTER"_s)); };
    const auto printers = co_await m_queue.attempt(search);
    if (!m_search.isCurrent(stop))
        co_return;
    m_isRefreshing = false;
    // Takes the first printer when several are found; a failed or empty search leaves none.
    setDestination(
        printers.value && !printers.value->empty() ? std::optional(printers.value->front()) : std::nullopt);
    m_errorMessage = printers.failure();
}

void LabelPrintStore::print()
{
    if (m_isPrinting)
        return;
    if (!m_destination) {
        m_errorMessage = LabelPrintError::printerNotFound().description();
        return;
    }
    m_isPrinting = true;
    // A copy of the present choices, so changes in the sheet don't reach the running print.
    const LabelPrintOrder order { .set = m_selection,
        .printer = m_printer,
        .media = m_printer.mediaProfiles.at(size_t(m_mediaIndex.value())),
        .destination = *m_destination };
    m_print.start([this, order, presentation = m_presentation](
                      std::stop_token stop) { return printOrder(order, presentation, stop); });
}

// The parameters are taken by value because they must last while the coroutine is suspended.
QCoro::Task<void> LabelPrintStore::printOrder(LabelPrintOrder order, int presentation, std::stop_token stop)
{
    const auto print = [=, this] { printLabelSet(m_transport, order, stop); };
    const auto outcome = co_await m_queue.attempt(print);
    if (!m_print.isCurrent(stop))
        co_return;
    m_isPrinting = false;
    // Only a lost printer is dropped. After other errors, such as a wrong medium, the user can
    // print again without a search.
    if (const auto *error = outcome.errorAs<LabelPrintError>(); error && error->isPrinterGone())
        setDestination({});
    const bool isStillShown = m_isPresented && m_presentation == presentation;
    if (outcome.value) {
        emit printed(m_printer.manufacturer + u' ' + m_printer.model);
        if (isStillShown)
            dismiss();
    } else if (isStillShown) {
        m_errorMessage = outcome.failure();
    } else if (outcome.error) {
        // Without a value or an error, nothing is announced once the sheet is gone.
        emit printFailed(outcome.failure());
    }
}

} // namespace Orvane
