/*
 * Declares the state behind the print sheet and the ways to change it. QML reads the bindable
 * properties and calls the invokable methods; a change of labels or gap flows through
 * updateSelection into the selection and the layout error, and canPrint follows by binding. The
 * destination, the presented set and the presentation number are plain members that bindings don't
 * notice. Search and print are separate jobs on one queue, which keeps them from using the
 * transport at the same time.
 */
#pragma once

#include "labelprintservice.h"

#include "base/bindingroom.h"
#include "base/bindings.h"
#include "base/job.h"
#include "base/serialqueue.h"

#include <QObject>
#include <QObjectBindableProperty>
#include <QtQmlIntegration>

namespace Orvane {

class Settings;

// One label in the overview.
class LabelPrintComponent
{
    Q_GADGET
    QML_ANONYMOUS
    Q_PROPERTY(QString labelID MEMBER labelID CONSTANT)
    Q_PROPERTY(QString title MEMBER title CONSTANT)
    Q_PROPERTY(QString sizeText MEMBER sizeText CONSTANT)
    Q_PROPERTY(bool isEmpty MEMBER isEmpty CONSTANT)
    Q_PROPERTY(Orvane::LabelCombinedSet labels MEMBER labels CONSTANT)
    Q_PROPERTY(double pointsPerMM MEMBER pointsPerMM CONSTANT)

public:
    // The profile's ID, by which setSelected and updateSelection find the label.
    QString labelID;
    QString title;
    QString sizeText;
    // Such a label is shown but starts unselected and is left out of the selection.
    bool isEmpty = false;
    // A set of this one label, with the metadata and crop marks of the whole set.
    LabelCombinedSet labels;
    // The scale for the tile, chosen so that the longest side takes at most 130 points.
    double pointsPerMM = 1;

    // Lets the bindable list compare its old and new values, so that assigning an equal list
    // doesn't set off its bindings.
    bool operator==(const LabelPrintComponent &) const = default;
};

// The sheet that prints a label set, and the print itself, which goes on when the sheet is closed.
class LabelPrintStore : public QObject
{
    Q_OBJECT
    QML_ELEMENT
    QML_UNCREATABLE("The application makes it.")
    Q_PROPERTY(bool isPresented READ isPresented BINDABLE bindableIsPresented)
    Q_PROPERTY(QList<Orvane::LabelPrintComponent> components READ components BINDABLE bindableComponents)
    Q_PROPERTY(QStringList selectedIDs READ selectedIDs BINDABLE bindableSelectedIDs)
    // The chosen labels.
    Q_PROPERTY(Orvane::LabelCombinedSet selection READ selection BINDABLE bindableSelection)
    Q_PROPERTY(bool printsCropMarks READ printsCropMarks BINDABLE bindablePrintsCropMarks)
    Q_PROPERTY(
        double componentGapMM READ componentGapMM WRITE setComponentGapMM BINDABLE bindableComponentGapMM)
    // "2 mm"
    Q_PROPERTY(QString gapText READ gapText BINDABLE bindableGapText)
    Q_PROPERTY(QStringList mediaNames READ mediaNames CONSTANT)
    Q_PROPERTY(int mediaIndex READ mediaIndex WRITE setMediaIndex BINDABLE bindableMediaIndex)
    Q_PROPERTY(bool isPrinterFound READ isPrinterFound BINDABLE bindableIsPrinterFound)
    Q_PROPERTY(bool isRefreshing READ isRefreshing BINDABLE bindableIsRefreshing)
    Q_PROPERTY(bool isPrinting READ isPrinting BINDABLE bindableIsPrinting)
    // Why the chosen labels can't be printed on the chosen medium.
    Q_PROPERTY(QString layoutError READ layoutError BINDABLE bindableLayoutError)
    Q_PROPERTY(QString errorMessage READ errorMessage BINDABLE bindableErrorMessage)
    Q_PROPERTY(bool canPrint READ canPrint BINDABLE bindableCanPrint)

public:
    // Both are kept by reference, the first one inside the transport, so they must outlive the
    // store.
    LabelPrintStore(Usb &usb, Settings &settings);
    ~LabelPrintStore() override;

    // Opens the sheet with these labels. The gap is the user's setting, not the set's.
    void present(LabelCombinedSet set);
    // Closes the sheet and cancels the search, but not the print. A successful print also calls it
    // when its sheet is still shown.
    Q_INVOKABLE void dismiss();
    Q_INVOKABLE void setSelected(const QString &labelID, bool isSelected);
    // Returns at once; the result arrives later in isPrinterFound and errorMessage.
    Q_INVOKABLE void refreshPrinter();
    // Does nothing while a print runs. It checks for a printer but not for canPrint, so a
    // selection that doesn't fit fails later, when the jobs are made.
    Q_INVOKABLE void print();

    // Reading a property through its getter inside a binding makes that binding depend on it, as
    // canPrint does with the selection.
    bool isPresented() const { return m_isPresented; }
    QBindable<bool> bindableIsPresented() { return &m_isPresented; }
    QList<LabelPrintComponent> components() const { return m_components; }
    QBindable<QList<LabelPrintComponent>> bindableComponents() { return &m_components; }
    QStringList selectedIDs() const { return m_selectedIDs; }
    QBindable<QStringList> bindableSelectedIDs() { return &m_selectedIDs; }
    LabelCombinedSet selection() const { return m_selection; }
    QBindable<LabelCombinedSet> bindableSelection() { return &m_selection; }
    bool printsCropMarks() const { return m_printsCropMarks; }
    QBindable<bool> bindablePrintsCropMarks() { return &m_printsCropMarks; }
    double componentGapMM() const { return m_componentGapMM; }
    // Saves the gap in the settings and rebuilds the selection, which carries the gap to the
    // print.
    void setComponentGapMM(double gapMM);
    QBindable<double> bindableComponentGapMM() { return &m_componentGapMM; }
    QString gapText() const { return m_gapText; }
    QBindable<QString> bindableGapText() { return &m_gapText; }
    // Constant, because the printer's profile is made once with the store; the names keep the
    // language of that moment.
    QStringList mediaNames() const;
    int mediaIndex() const { return m_mediaIndex; }
    // An index outside the list is ignored. The selection stays, and only the layout error is
    // worked out anew.
    void setMediaIndex(int index);
    QBindable<int> bindableMediaIndex() { return &m_mediaIndex; }
    bool isPrinterFound() const { return m_isPrinterFound; }
    QBindable<bool> bindableIsPrinterFound() { return &m_isPrinterFound; }
    bool isRefreshing() const { return m_isRefreshing; }
    QBindable<bool> bindableIsRefreshing() { return &m_isRefreshing; }
    bool isPrinting() const { return m_isPrinting; }
    QBindable<bool> bindableIsPrinting() { return &m_isPrinting; }
    // Empty when all chosen labels fit, which is what canPrint tests.
    QString layoutError() const { return m_layoutError; }
    QBindable<QString> bindableLayoutError() { return &m_layoutError; }
    // Emptied by present for a new set, and overwritten by each current search when it ends.
    QString errorMessage() const { return m_errorMessage; }
    QBindable<QString> bindableErrorMessage() { return &m_errorMessage; }
    bool canPrint() const { return m_canPrint; }
    QBindable<bool> bindableCanPrint() { return &m_canPrint; }

signals:
    // Also sent when the sheet has been closed, and before a sheet that is still shown gets
    // dismissed.
    void printed(const QString &printerName);
    // Only when the sheet that ordered the print is gone and can't say so itself.
    void printFailed(const QString &description);

private:
    // Has to run after each change of the set, the selected IDs or the gap, since the selection is
    // a filtered copy and doesn't follow them.
    void updateSelection();
    QString layoutProblem() const;
    // Changes the destination and isPrinterFound together; setting one alone would let canPrint
    // disagree with print.
    void setDestination(const std::optional<BrotherQL560USBDevice> &printer);
    QCoro::Task<void> findPrinter(std::stop_token stop);
    // The presentation is the number at the time of the order, compared with m_presentation when
    // the print ends.
    QCoro::Task<void> printOrder(LabelPrintOrder order, int presentation, std::stop_token stop);

    Settings &m_settings;
    // Its functions block, so they are called only from work given to m_queue.
    BrotherQL560USBTransport m_transport;
    const LabelPrinterProfile m_printer = LabelPrinterCatalog::brotherQL560();
    // The set as presented, with empty labels but a gap of 0, so that present can recognize it.
    LabelCombinedSet m_set;
    std::optional<BrotherQL560USBDevice> m_destination;
    // Goes up with each opening of the sheet.
    int m_presentation = 0;

    const BindingRoom m_bindingRoom { this };
    // The constructor binds m_gapText and m_canPrint to the others; the rest are assigned
    // directly.
    Q_OBJECT_BINDABLE_PROPERTY(LabelPrintStore, bool, m_isPresented)
    Q_OBJECT_BINDABLE_PROPERTY(LabelPrintStore, QList<LabelPrintComponent>, m_components)
    Q_OBJECT_BINDABLE_PROPERTY(LabelPrintStore, QStringList, m_selectedIDs)
    Q_OBJECT_BINDABLE_PROPERTY(LabelPrintStore, LabelCombinedSet, m_selection)
    Q_OBJECT_BINDABLE_PROPERTY(LabelPrintStore, bool, m_printsCropMarks)
    Q_OBJECT_BINDABLE_PROPERTY(LabelPrintStore, double, m_componentGapMM)
    Q_OBJECT_BINDABLE_PROPERTY(LabelPrintStore, QString, m_gapText)
    Q_OBJECT_BINDABLE_PROPERTY(LabelPrintStore, int, m_mediaIndex)
    Q_OBJECT_BINDABLE_PROPERTY(LabelPrintStore, bool, m_isPrinterFound)
    Q_OBJECT_BINDABLE_PROPERTY(LabelPrintStore, bool, m_isRefreshing)
    Q_OBJECT_BINDABLE_PROPERTY(LabelPrintStore, bool, m_isPrinting)
    Q_OBJECT_BINDABLE_PROPERTY(LabelPrintStore, QString, m_layoutError)
    Q_OBJECT_BINDABLE_PROPERTY(LabelPrintStore, QString, m_errorMessage)
    Q_OBJECT_BINDABLE_PROPERTY(LabelPrintStore, bool, m_canPrint)
    Bindings m_bindings;
    // Declared after the transport and before the jobs: members are destroyed in reverse, so the
    // jobs go first, then the queue, then the transport that the queued work uses.
    SerialQueue m_queue;
    // Apart from m_print, so that closing the sheet can cancel the search alone.
    Job m_search;
    Job m_print;
};

} // namespace Orvane
