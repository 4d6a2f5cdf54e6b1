/*
 * Keeps the chosen medium, the designer store and the displayed labels in step. Each change of
 * medium or catalog runs through findMedia(), which validates the choice and refills the lists;
 * the designer then receives the resulting profiles, and showLabels() passes the labels to cards
 * and canvas. Opening a saved set takes a similar path but loads its layouts instead of only
 * setting the medium. Drafts from other screens wait in the store until reading is done and a
 * label profile exists, and unsaved work is replaced only after the user agrees.
 */
#include "labelstudioscreen.h"

#include "labels/labelgeometry.h"
#include "labels/labelmeasures.h"
#include "labels/labelstudiomanufacturerselection.h"
#include "labels/minidisctemplatestore.h"
#include "printing/labelprintlayout.h"
#include "printing/labelprintstore.h"

#include "base/settings.h"

#include <algorithm>

namespace Orvane {

using namespace Qt::StringLiterals;

namespace {

// The choices are stored under these keys; renaming one loses what was saved under it.
const QString manufacturerKey = u"labelStudio.selectedManufacturer"_s;
const QString mediumKey = u"labelStudio.selectedMedium"_s;
const QString labelProfileKey = u"labelStudio.selectedLabelProfile"_s;
const QString cropMarksKey = u"labelStudio.printCropMarks"_s;

template <class Entry>
int placeOf(const std::vector<Entry> &entries, const QString &id)
{
    // The first match counts; an unknown or empty choice gives -1, which QML shows as no
    // selection.
    const auto found = std::ranges::find(entries, id, &Entry::id);
    return found == entries.end() ? -1 : int(found - entries.begin());
}

template <class Entry>
const Entry *entryAt(const std::vector<Entry> &entries, int place)
{
    // Accepts the -1 of placeOf() and gives null for it. The pointer goes into the vector and is
    // good only until that is refilled.
    return place >= 0 && place < int(entries.size()) ? &entries[size_t(place)] : nullptr;
}

// The name can be a member pointer or a function, since std::invoke takes both.
template <class Entry, class Name>
QStringList names(const std::vector<Entry> &entries, Name name)
{
    QStringList names;
    for (const Entry &entry : entries)
        names << std::invoke(name, entry);
    return names;
}

} // namespace

// The choice starts with the stored ids, which may no longer exist; synchronizeSelection() at the
// end validates them.
LabelStudioScreen::LabelStudioScreen(LabelDesignerStore &designer, MiniDiscTemplateStore &templates,
    LabelStudioManufacturerSelection &manufacturers, LabelPrintStore &printing, Settings &settings)
    : m_designer(designer)
    , m_templateStore(templates)
    , m_manufacturerSelection(manufacturers)
    , m_printing(printing)
    , m_settings(settings)
    , m_fields(designer)
    , m_tools(designer)
    , m_canvas(designer)
    , m_choice { settings.text(manufacturerKey), settings.text(mediumKey), settings.text(labelProfileKey) }
{
    // Read before the watchers are set up, so loading the setting does not trigger showLabels().
    m_printsCropMarks = m_settings.flag(cropMarksKey, false);

    // A notifier works only as long as it lives, hence the list in which they are kept.
    const auto watch = [this](auto bindable, void (LabelStudioScreen::*react)()) {
        m_notifiers.push_back(bindable.addNotifier([this, react] { (this->*react)(); }));
    };
    connect(&m_manufacturerSelection, &LabelStudioManufacturerSelection::enabledIDsChanged, this,
        &LabelStudioScreen::synchronizeSelection);
    watch(m_templateStore.bindableTemplates(), &LabelStudioScreen::synchronizeSelection);
    watch(m_templateStore.bindableOverrides(), &LabelStudioScreen::synchronizeSelection);
    watch(m_designer.bindableElements(), &LabelStudioScreen::showLabels);
    watch(m_designer.bindableLabelSetMetadata(), &LabelStudioScreen::showLabels);
    watch(QBindable<bool>(&m_printsCropMarks), &LabelStudioScreen::showLabels);
    // A draft may arrive before or after reading ends, so both events try to take it up.
    watch(m_designer.bindableIsReading(), &LabelStudioScreen::takeUpDraft);
    watch(m_designer.bindablePendingWorkflowDraft(), &LabelStudioScreen::takeUpDraft);

    // The saved designs are bound to properties of the screen, which gives the notifiers below
    // something to watch.
    m_bindings.bind(m_savedSets, [this] { return m_designer.labelSets(); });
    m_bindings.bind(m_savedTemplates, [this] { return m_designer.templatesForProfile(); });
    watch(QBindable<SavedLabelDesigns>(&m_savedSets), &LabelStudioScreen::showSavedDesigns);
    watch(QBindable<SavedLabelDesigns>(&m_savedTemplates), &LabelStudioScreen::showSavedDesigns);

    connect(&m_printing, &LabelPrintStore::printed, this, [this](const QString &printer) {
        m_designer.setStatusMessage(tr("Label-Set an „%1“ übergeben.").arg(printer));
    });
    connect(&m_printing, &LabelPrintStore::printFailed, &m_designer, &LabelDesignerStore::setStatusMessage);

    // The watchers report only later changes, so the first state is filled in here, once
    // everything is connected.
    synchronizeSelection();
    showSavedDesigns();
}

LabelStudioScreen::~LabelStudioScreen() = default;

// The medium

void LabelStudioScreen::choose(const LabelMediumChoice &wished)
{
    // The order matters: the designer needs the new profiles, the labels are then read from the
    // designer, and a waiting draft can be opened only when there are profiles.
    findMedia(wished);
    const MiniDiscLabelProfile *label = editedLabel();
    m_designer.setMedium(m_profiles, label ? std::optional(*label) : std::nullopt);
    showLabels();
    takeUpDraft();
}

// Choosing the same again validates it against the changed catalog or manufacturer list and falls
// back where an entry has gone.
void LabelStudioScreen::synchronizeSelection() { choose(m_choice); }

void LabelStudioScreen::findMedia(const LabelMediumChoice &wished)
{
    const MiniDiscMediaCatalog catalog = m_templateStore.catalog();
    // Once it is switched on, switching it off counts again.
    if (m_manufacturerSelection.isOffered(m_openedManufacturerID))
        m_openedManufacturerID.clear();
    // The list is rebuilt from the catalog, so it follows the catalog's order.
    m_offered.clear();
    std::ranges::copy_if(
        catalog.manufacturers, std::back_inserter(m_offered), [&](const MiniDiscManufacturer &manufacturer) {
            // Otherwise validChoice() would not find the maker of an opened set that is switched
            // off, and would move to another medium.
            return manufacturer.id == m_openedManufacturerID
                || m_manufacturerSelection.isOffered(manufacturer.id);
        });
    // The wish may be m_choice itself; the result is built as a separate object before it is
    // assigned.
    m_choice = validChoice(wished, catalog, m_offered);
    // From here on the validated choice counts, so that lists and ids belong together.
    m_media = catalog.mediaProfilesFor(m_choice.manufacturerID);
    const MiniDiscMediaProfile *medium = catalog.medium(m_choice.mediumID);
    m_profiles = medium ? catalog.labelProfilesFor(*medium) : std::vector<MiniDiscLabelProfile>();
    // The validated ids are stored, so a fallback also replaces the earlier choice in the
    // settings.
    m_settings.set(manufacturerKey, m_choice.manufacturerID);
    m_settings.set(mediumKey, m_choice.mediumID);
    m_settings.set(labelProfileKey, m_choice.labelProfileID);
    // Sent after all lists are filled, since the getters read them directly.
    emit mediumChanged();
}

QStringList LabelStudioScreen::manufacturers() const { return names(m_offered, &MiniDiscManufacturer::name); }

int LabelStudioScreen::manufacturerIndex() const { return placeOf(m_offered, m_choice.manufacturerID); }

QStringList LabelStudioScreen::media() const { return names(m_media, &MiniDiscMediaProfile::series); }

int LabelStudioScreen::mediumIndex() const { return placeOf(m_media, m_choice.mediumID); }

QStringList LabelStudioScreen::labelTypes() const
{
    return names(m_profiles, [](const MiniDiscLabelProfile &profile) { return title(profile.area); });
}

int LabelStudioScreen::labelTypeIndex() const { return placeOf(m_profiles, m_choice.labelProfileID); }

const MiniDiscLabelProfile *LabelStudioScreen::editedLabel() const
{
    // Points into m_profiles, so it must be fetched again after findMedia().
    return entryAt(m_profiles, labelTypeIndex());
}

QString LabelStudioScreen::sizeText() const
{
    const MiniDiscLabelProfile *label = editedLabel();
    return label
        ? millimetreText(label->dimensions.widthMM) + u" × "_s + millimetreText(label->dimensions.heightMM)
        : QString();
}

QString LabelStudioScreen::labelDescription() const
{
    const MiniDiscMediaProfile *medium = entryAt(m_media, mediumIndex());
    const MiniDiscLabelProfile *label = editedLabel();
    // Has three parts, series, label type and size, and is empty unless both medium and label
    // exist.
    return medium && label ? medium->series + u" · "_s + title(label->area) + u" · "_s + sizeText()
                           : QString();
}

QString LabelStudioScreen::pixelText() const
{
    const MiniDiscLabelProfile *label = editedLabel();
    if (!label)
        return {};
    // The same printer profile supplies the resolution for the PNG export.
    const LabelPrinterProfile printer = LabelPrinterCatalog::brotherQL560();
    return u"%1 × %2 px"_s.arg(dotsFor(label->dimensions.widthMM, printer))
        .arg(dotsFor(label->dimensions.heightMM, printer));
}

void LabelStudioScreen::chooseManufacturer(int index)
{
    // The old medium and label are passed along as wishes. If the new maker has no such medium,
    // its first one is taken, and then the label in the same way. An index outside the list does
    // nothing.
    if (const MiniDiscManufacturer *manufacturer = entryAt(m_offered, index))
        choose({ manufacturer->id, m_choice.mediumID, m_choice.labelProfileID });
}

void LabelStudioScreen::chooseMedium(int index)
{
    if (const MiniDiscMediaProfile *medium = entryAt(m_media, index))
        choose({ m_choice.manufacturerID, medium->id, m_choice.labelProfileID });
}

void LabelStudioScreen::chooseLabelType(int index)
{
    if (const MiniDiscLabelProfile *label = entryAt(m_profiles, index))
        chooseLabel(label->id);
}

void LabelStudioScreen::chooseLabel(const QString &profileID)
{
    // The id may refer to an entry of m_profiles. It is copied into the new choice before that
    // list is refilled.
    choose({ m_choice.manufacturerID, m_choice.mediumID, profileID });
}

LabelCombinedSet LabelStudioScreen::labels() const
{
    LabelCombinedSet set { .metadata = m_designer.labelSetMetadata(),
        .printCropMarks = m_printsCropMarks,
        .componentGapMM = m_printing.componentGapMM() };
    // Each profile gets an output, even with no elements on it, so empty labels are part of the
    // set too.
    for (const MiniDiscLabelProfile &profile : m_profiles)
        set.outputs.push_back({ component(profile.area), profile, m_designer.elementsFor(profile.id) });
    // Sorted by component; outputs with the same component keep the order of the profiles.
    std::ranges::stable_sort(set.outputs, {}, &MiniDiscLabelSetOutput::component);
    return set;
}

void LabelStudioScreen::showLabels()
{
    // Collected once, so that cards, canvas and canOutput are based on the same state.
    const LabelCombinedSet set = labels();
    m_cards.setLabels(set);
    // The canvas gets a copy with only the edited label, while metadata, crop marks and gap stay
    // as they are.
    LabelCombinedSet edited = set;
    std::erase_if(edited.outputs, [this](const MiniDiscLabelSetOutput &output) {
        return output.profile.id != m_choice.labelProfileID;
    });
    m_canvas.setLabel(edited);
    // One element on one label is enough: of three labels, two may be empty.
    m_canOutput = std::ranges::any_of(
        set.outputs, [](const MiniDiscLabelSetOutput &output) { return !output.elements.empty(); });
}

void LabelStudioScreen::setPrintsCropMarks(bool prints)
{
    // A change of the property calls showLabels() through its watcher.
    m_printsCropMarks = prints;
    m_settings.set(cropMarksKey, prints);
}

// Saved designs

void LabelStudioScreen::showSavedDesigns()
{
    m_labelSets.setDesigns(m_savedSets);
    m_templates.setDesigns(m_savedTemplates);
}

void LabelStudioScreen::saveLabelSet()
{
    // Medium, crop marks and profiles are known to the screen, not to the designer's design, so
    // they are passed along.
    m_designer.saveLoadedLabelSet(m_choice.mediumID, m_printsCropMarks, m_profiles);
}

void LabelStudioScreen::saveLabelSetAsNew()
{
    m_designer.saveLabelSetAsNew(m_choice.mediumID, m_printsCropMarks, m_profiles);
}

void LabelStudioScreen::newLabelSet()
{
    // Cancelled first, or a picture still being read could land in the new set.
    forgetImports();
    m_designer.newLabelSet();
}

void LabelStudioScreen::openLabelSet(const QString &id)
{
    // An id that is no longer in the list is ignored.
    const SavedLabelDesign *saved = m_labelSets.design(id);
    if (!saved)
        return;
    if (const auto set = m_designer.readLabelSet(*saved))
        openLabelSet(*set);
}

void LabelStudioScreen::openLabelSet(MiniDiscLabelSetProject set)
{
    const MiniDiscMediaCatalog catalog = m_templateStore.catalog();
    // The medium may have been deleted since the set was saved, in which case this is null.
    const MiniDiscMediaProfile *known = catalog.medium(set.mediaProfileID);
    std::optional<MiniDiscMediaProfile> medium = known ? std::optional(*known) : std::nullopt;
    // The replacement is the first medium of the chosen manufacturer, or the first of the whole
    // catalog if that manufacturer has none.
    if (!medium) {
        const auto media = catalog.mediaProfilesFor(m_choice.manufacturerID);
        if (!media.empty())
            medium = media.front();
        else if (!catalog.mediaProfiles.empty())
            medium = catalog.mediaProfiles.front();
    }
    // Leaves before anything is changed, so the current design and its imports stay.
    if (!medium) {
        m_designer.setStatusMessage(tr("Das Medienprofil des Label-Sets ist nicht mehr verfügbar."));
        return;
    }
    forgetImports();
    // Has to be set before findMedia(), which offers this maker even when it is switched off and
    // forgets it when it is switched on.
    m_openedManufacturerID = medium->manufacturerID;
    // Not choose(), because that would set the medium on the designer and take up a draft; here
    // loadLabelSet() receives profiles and label together.
    findMedia({ medium->manufacturerID, medium->id, m_choice.labelProfileID });
    setPrintsCropMarks(set.printCropMarks);
    const bool areAllLabelsKnown = std::ranges::all_of(set.layouts,
        [this](const MiniDiscLabelSetLayout &layout) { return placeOf(m_profiles, layout.profileID) >= 0; });
    // Layouts are fitted only when needed. With a known medium and only known profiles they are
    // loaded as saved; one unknown profile is enough to have all of them fitted.
    if (!known || !areAllLabelsKnown)
        set.layouts = fittedLayouts(set.layouts, m_profiles);
    // The set now names the medium that is really used, not the deleted one.
    set.mediaProfileID = medium->id;
    const MiniDiscLabelProfile *label = editedLabel();
    m_designer.loadLabelSet(set, m_profiles, label ? std::optional(*label) : std::nullopt);
    // Reported after loading, because the set is open but on a different medium.
    if (!known)
        m_designer.setStatusMessage(
            tr("Die gelöschte Benutzer-Vorlage wurde durch ein verfügbares Standardprofil ersetzt."));
    showLabels();
}

void LabelStudioScreen::deleteLabelSet(const QString &id)
{
    if (const SavedLabelDesign *saved = m_labelSets.design(id))
        m_designer.deleteLabelSet(*saved);
}

void LabelStudioScreen::openTemplate(const QString &id)
{
    if (const SavedLabelDesign *saved = m_templates.design(id))
        m_designer.loadTemplate(*saved);
}

void LabelStudioScreen::deleteTemplate(const QString &id)
{
    if (const SavedLabelDesign *saved = m_templates.design(id))
        m_designer.deleteTemplate(*saved);
}

// Discs that other screens hand over

void LabelStudioScreen::takeUpDraft()
{
    // Without a medium there are no labels, and before the saved sets are known the disc's own may be among
    // them.
    if (m_designer.isReading() || m_profiles.empty() || !m_designer.pendingWorkflowDraft())
        return;
    // Copied, because the next step empties the pending draft in the store.
    const LabelSetWorkflowDraft draft = *m_designer.pendingWorkflowDraft();
    // This change can call takeUpDraft() again through its watcher; with no draft pending, that
    // call returns at once.
    m_designer.setPendingWorkflowDraft({});
    if (!m_designer.hasUnsavedChanges()) {
        openDraft(draft);
        return;
    }
    // Kept until the user answers. A draft that arrives before then takes the place of this one
    // and renews the question.
    m_questionedDraft = draft;
    const QString name = m_designer.labelSetName().trimmed();
    m_replacementQuestion = name.isEmpty()
        ? tr("Das angefangene Label-Set ist noch nicht gespeichert. Seine Änderungen gehen verloren.")
        : tr("Das Label-Set „%1“ ist noch nicht gespeichert. Seine Änderungen gehen verloren.").arg(name);
}

void LabelStudioScreen::replaceDesign()
{
    // Emptied before opening, so the draft is used once and a second answer finds nothing to open.
    if (const auto draft = std::exchange(m_questionedDraft, {}))
        openDraft(*draft);
    m_replacementQuestion = QString();
}

void LabelStudioScreen::keepDesign()
{
    m_questionedDraft.reset();
    m_replacementQuestion = QString();
}

void LabelStudioScreen::openDraft(const LabelSetWorkflowDraft &draft)
{
    forgetImports();
    // If the draft refers to a set that is already saved, that one is opened instead of preparing
    // a new one.
    if (const SavedLabelDesign *saved = m_designer.labelSet(draft.sourceReference)) {
        // One that can't be read has its own message.
        if (const auto set = m_designer.readLabelSet(*saved)) {
            openLabelSet(*set);
            m_designer.setStatusMessage(tr("Das vorhandene Label-Set wurde geöffnet."));
        }
        // Also reached when the saved set could not be read, so no second set is prepared for the
        // same disc.
        return;
    }
    m_designer.prepareUnsavedLabelSet(draft);
    // Runs after the preparation, since it saves what the designer then holds.
    if (draft.savesImmediately)
        saveLabelSetAsNew();
}

} // namespace Orvane
