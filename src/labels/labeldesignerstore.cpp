/*
 * Holds the design being edited and moves it to and from two archives, one for templates and one
 * for label sets. The elements of the shown profile live in m_elements; those of other profiles
 * wait in m_layouts under the profile's id, and elementsFor() picks the right place. Saving
 * changes the archive's list at once, while a coroutine waits for the file and then reports in
 * m_statusMessage. m_changes counts edits, and m_savedChanges remembers the count at the last
 * save, load or fresh start.
 */
#include "labeldesignerstore.h"

#include "labelgeometry.h"

#include "base/newid.h"
#include "logging/logging.h"

#include <QCoroFuture>
#include <QDateTime>
#include <QPointer>

#include <algorithm>

namespace Orvane {

using namespace Qt::StringLiterals;

namespace {

// Seconds since the start of 2001 in UTC, with the milliseconds as a fraction. The constant is
// that moment's Unix time, so one minute after it gives 60.
double now()
{
    constexpr double startOf2001 = 978'307'200;
    return double(QDateTime::currentMSecsSinceEpoch()) / 1000 - startOf2001;
}

} // namespace

LabelDesignerStore::LabelDesignerStore(const QString &folder)
    : m_templates(folder, LabelTemplateRepository::Content::Templates, m_queue)
    , m_labelSets(folder, LabelTemplateRepository::Content::LabelSets, m_queue)
{
    m_reading.start([this](std::stop_token stop) { return readFiles(stop); });
}

LabelDesignerStore::~LabelDesignerStore() = default;

QCoro::Task<void> LabelDesignerStore::readFiles(std::stop_token stop)
{
    // Both reads are queued before the first wait, and neither archive is filled until both are
    // done.
    const auto readingTemplates = m_templates.startReading();
    const auto readingSets = m_labelSets.startReading();
    const auto templates = co_await readingTemplates;
    const auto sets = co_await readingSets;
    // The results of a reading that is no longer the current one must not reach the archives.
    if (!m_reading.isCurrent(stop))
        co_return;
    // Called after a failed read as well: it then adds no designs, but still marks the archive as
    // read.
    m_templates.finishReading(templates);
    m_labelSets.finishReading(sets);
    if (templates.error)
        tellProblem(tr("Vorlagen konnten nicht geladen werden: %1").arg(templates.failure()));
    // If both reads fail, both are logged, but this message replaces the first one in the status.
    if (sets.error)
        tellProblem(tr("Label-Sets konnten nicht geladen werden: %1").arg(sets.failure()));
    m_isReading = false;
}

void LabelDesignerStore::tellProblem(const QString &message)
{
    logError(AppLogger::errors(), {}, message);
    m_statusMessage = message;
}

void LabelDesignerStore::setProfile(const std::optional<MiniDiscLabelProfile> &profile)
{
    const std::optional<MiniDiscLabelProfile> left = m_profile;
    // Profiles are compared by id alone, so new data for the shown one have no effect here and
    // need renewProfile().
    if (left.has_value() == profile.has_value() && (!left || left->id == profile->id))
        return;
    // The shown elements have to be put away before show() replaces them. Going from A to B stores
    // them under A and shows what waits under B, or nothing when B has no layout yet.
    if (left)
        m_layouts.insert(left->id, m_elements);
    m_selectedElementID = QString();
    m_profile = profile;
    show(profile ? m_layouts.value(profile->id) : LabelDesignElements());
    forgetTemplate();
}

void LabelDesignerStore::renewProfile(const MiniDiscLabelProfile &profile)
{
    if (m_profile.value() && m_profile.value()->id == profile.id)
        m_profile = profile;
}

// Carries designs over to another medium: a new profile without elements of its own takes those of
// the old layout that matches it.
void LabelDesignerStore::setMedium(const std::vector<MiniDiscLabelProfile> &profiles,
    const std::optional<MiniDiscLabelProfile> &activeProfile)
{
    // Copied before anything changes, with the shown elements as they are now.
    std::vector<MiniDiscLabelSetLayout> lastLayouts;
    for (const MiniDiscLabelProfile &profile : m_profiles) {
        lastLayouts.push_back({ .component = component(profile.area),
            .profileID = profile.id,
            .elements = elementsFor(profile.id) });
    }
    const auto isIn = [](const std::vector<MiniDiscLabelProfile> &medium, const QString &profileID) {
        return std::ranges::find(medium, profileID, &MiniDiscLabelProfile::id) != medium.end();
    };
    QStringList moved;
    for (const MiniDiscLabelProfile &profile : profiles) {
        const MiniDiscLabelSetLayout *source = matchingLayout(lastLayouts, profile);
        // Only a profile that is new to the medium and still empty takes a layout, so a design
        // that is already there isn't overwritten.
        if (!source || isIn(m_profiles, profile.id) || !elementsFor(profile.id).empty())
            continue;
        m_layouts.insert(profile.id, source->elements);
        if (!isIn(profiles, source->profileID))
            moved << source->profileID;
    }
    // While there is no medium at all, the design waits for the next one.
    if (!profiles.empty())
        m_profiles = profiles;
    // Has to follow the inserts above, because it shows what m_layouts holds for the new profile.
    setProfile(activeProfile);
    // setProfile() does nothing when the id stays the same, so changed data of that profile arrive
    // this way.
    if (activeProfile)
        renewProfile(*activeProfile);
    // Removed last: setProfile() may just have stored the shown elements under their old id, which
    // would bring back a design that has moved on.
    for (const QString &profileID : moved)
        m_layouts.remove(profileID);
}

void LabelDesignerStore::show(const LabelDesignElements &elements)
{
    m_elements = elements;
    clearInvalidSelection();
}

void LabelDesignerStore::clearInvalidSelection()
{
    if (!element(m_selectedElementID))
        m_selectedElementID = QString();
}

// m_layouts can lag behind for the shown profile, whose elements setProfile() copies there when it
// is left.
LabelDesignElements LabelDesignerStore::elementsFor(const QString &profileID) const
{
    return m_profile.value() && m_profile.value()->id == profileID ? m_elements.value()
                                                                   : m_layouts.value(profileID);
}

void LabelDesignerStore::forgetTemplate()
{
    m_loadedTemplateID = QString();
    m_templateName = QString();
}

SavedLabelDesigns LabelDesignerStore::templatesForProfile() const
{
    const std::optional<MiniDiscLabelProfile> &profile = m_profile.value();
    SavedLabelDesigns templates;
    for (const SavedLabelDesign &design : m_templates.designs()) {
        if (profile && profile->id == design.reference)
            templates.push_back(design);
    }
    return byName(std::move(templates));
}

// The trimmed name is written back, so m_templateName matches what is saved. A name of blanks
// alone counts as none and leaves a message.
std::optional<QString> LabelDesignerStore::usableTemplateName()
{
    const QString name = m_templateName.value().trimmed();
    if (name.isEmpty()) {
        m_statusMessage = tr("Bitte einen Namen für die Vorlage eingeben.");
        return {};
    }
    m_templateName = name;
    return name;
}

void LabelDesignerStore::saveTemplateAsNew()
{
    if (!m_profile.value())
        return;
    const std::optional<QString> name = usableTemplateName();
    if (!name)
        return;
    const LabelTemplate design { newID(), *name, m_profile.value()->id, now(), m_elements, true };
    // The archive's list takes the design at once, so the template counts as loaded without
    // waiting for the file.
    m_loadedTemplateID = design.id;
    persistTemplates(m_templates.put(savedDesign(design)), tr("Vorlage „%1“ gespeichert.").arg(*name));
}

void LabelDesignerStore::saveLoadedTemplate()
{
    const SavedLabelDesign *loaded = m_templates.design(m_loadedTemplateID);
    if (!loaded || !m_profile.value() || loaded->reference != m_profile.value()->id) {
        m_loadedTemplateID = QString();
        m_statusMessage = tr("Bitte zuerst eine bestehende Vorlage laden.");
        return;
    }
    const std::optional<QString> name = usableTemplateName();
    if (!name)
        return;
    // The id is kept so that put() replaces the old entry, and the creation time stays too. All of
    // it is copied before put() exchanges the list that loaded points into.
    const LabelTemplate design { loaded->id, *name, loaded->reference, loaded->createdAt, m_elements, true };
    persistTemplates(m_templates.put(savedDesign(design)), tr("Vorlage „%1“ aktualisiert.").arg(*name));
}

void LabelDesignerStore::loadTemplate(const SavedLabelDesign &design)
{
    if (!m_profile.value() || m_profile.value()->id != design.reference)
        return;
    // Opened first, so that a template that can't be read leaves the selection, the elements and
    // the name as they were.
    const auto read = attempt([&] { return openTemplate(design); });
    if (!read.value) {
        tellProblem(tr("Vorlagen konnten nicht geladen werden: %1").arg(read.failure()));
        return;
    }
    m_selectedElementID = QString();
    setElements(
        orientedElements(read.value->elements, *m_profile.value(), read.value->usesOrientedCoordinates));
    m_loadedTemplateID = design.id;
    m_templateName = design.name;
    m_statusMessage = tr("Vorlage „%1“ geladen.").arg(design.name);
}

void LabelDesignerStore::deleteTemplate(const SavedLabelDesign &design)
{
    // The caller's may be the list's own.
    const SavedLabelDesign deleted = design;
    // The elements stay on the label; only their tie to the template goes.
    if (m_loadedTemplateID == deleted.id)
        forgetTemplate();
    persistTemplates(m_templates.remove(deleted.id), tr("Vorlage „%1“ gelöscht.").arg(deleted.name));
}

QCoro::Task<void> LabelDesignerStore::persistTemplates(LabelDesignArchive::Written written, QString success)
{
    // The store may be gone by the time the file is written, so the pointer is set up before the
    // wait and checked after it. The parameters are taken by value, as the caller's strings may
    // not last that long.
    const QPointer<LabelDesignerStore> self(this);
    const auto outcome = co_await written;
    // The program may end meanwhile; the queue then finishes what was begun.
    if (!self)
        co_return;
    if (outcome.value)
        m_statusMessage = success;
    else
        tellProblem(tr("Vorlagen konnten nicht gespeichert werden: %1").arg(outcome.failure()));
}

// The first set with that reference wins. An empty reference finds nothing, even where a set has
// an empty one itself.
const SavedLabelDesign *LabelDesignerStore::labelSet(const QString &sourceReference) const
{
    const SavedLabelDesigns &sets = labelSets();
    const auto found = std::ranges::find(sets, sourceReference, &SavedLabelDesign::reference);
    return found == sets.end() || sourceReference.isEmpty() ? nullptr : &*found;
}

std::optional<MiniDiscLabelSetProject> LabelDesignerStore::readLabelSet(const SavedLabelDesign &design)
{
    const auto read = attempt([&] { return openLabelSet(design); });
    if (!read.value)
        tellProblem(tr("Label-Sets konnten nicht geladen werden: %1").arg(read.failure()));
    return read.value;
}

// Setting the same name again isn't an edit. With both counters at 5, a new name moves m_changes
// to 6 and leaves m_savedChanges at 5.
void LabelDesignerStore::setLabelSetName(const QString &name)
{
    if (m_setName == name)
        return;
    m_setName = name;
    m_changes = m_changes + 1;
}

void LabelDesignerStore::setLabelSetMetadata(const MiniDiscLabelSetMetadata &metadata)
{
    if (m_setMetadata.value() == metadata)
        return;
    m_setMetadata = metadata;
    m_changes = m_changes + 1;
}

// The profile stays selected, but the elements of all profiles go. Taking over the counter at the
// end lets the empty set start without unsaved changes.
void LabelDesignerStore::newLabelSet()
{
    m_layouts.clear();
    m_selectedElementID = QString();
    show({});
    forgetTemplate();
    m_loadedSetID = QString();
    m_setName = QString();
    m_setMetadata = MiniDiscLabelSetMetadata();
    m_savedChanges = m_changes.value();
}

void LabelDesignerStore::prepareUnsavedLabelSet(const LabelSetWorkflowDraft &draft)
{
    // The reset comes first because it empties the name and the metadata. Both are then assigned
    // directly, past the setters, so that filling in the draft doesn't count as an edit. The
    // draft's own source reference replaces the one in its metadata.
    newLabelSet();
    m_setName = draft.suggestedName;
    MiniDiscLabelSetMetadata metadata = draft.metadata;
    metadata.sourceReference = draft.sourceReference;
    m_setMetadata = metadata;
}

std::optional<MiniDiscLabelSetProject> LabelDesignerStore::makeLabelSet(const QString &id, double createdAt,
    const QString &mediaProfileID, bool printCropMarks, const std::vector<MiniDiscLabelProfile> &profiles)
{
    const QString name = m_setName.value().trimmed();
    if (name.isEmpty()) {
        m_statusMessage = tr("Bitte einen Namen für das Label-Set eingeben.");
        return {};
    }
    MiniDiscLabelSetProject set { id, name, mediaProfileID, m_setMetadata, {}, printCropMarks, createdAt };
    // Each layout takes its profile along, so loadLabelSet() can still use it when that profile is
    // no longer known. Profiles without elements get an empty layout too.
    for (const MiniDiscLabelProfile &profile : profiles)
        set.layouts.push_back(
            { component(profile.area), profile.id, profile, elementsFor(profile.id), true });
    return set;
}

void LabelDesignerStore::saveLabelSetAsNew(
    const QString &mediaProfileID, bool printCropMarks, const std::vector<MiniDiscLabelProfile> &profiles)
{
    const auto set = makeLabelSet(newID(), now(), mediaProfileID, printCropMarks, profiles);
    if (!set)
        return;
    m_loadedSetID = set->id;
    // m_changes is handed over as it stands now, so edits made during the write aren't counted as
    // saved.
    persistLabelSets(
        m_labelSets.put(savedDesign(*set)), tr("Label-Set „%1“ gespeichert.").arg(set->name), m_changes);
}

void LabelDesignerStore::saveLoadedLabelSet(
    const QString &mediaProfileID, bool printCropMarks, const std::vector<MiniDiscLabelProfile> &profiles)
{
    const SavedLabelDesign *loaded = m_labelSets.design(m_loadedSetID);
    if (!loaded) {
        m_statusMessage = tr("Bitte zuerst ein bestehendes Label-Set laden.");
        return;
    }
    const auto set = makeLabelSet(loaded->id, loaded->createdAt, mediaProfileID, printCropMarks, profiles);
    if (!set)
        return;
    persistLabelSets(
        m_labelSets.put(savedDesign(*set)), tr("Label-Set „%1“ aktualisiert.").arg(set->name), m_changes);
}

void LabelDesignerStore::loadLabelSet(const MiniDiscLabelSetProject &set,
    const std::vector<MiniDiscLabelProfile> &profiles,
    const std::optional<MiniDiscLabelProfile> &activeProfile)
{
    m_layouts.clear();
    for (const MiniDiscLabelSetLayout &layout : set.layouts) {
        const auto known = std::ranges::find(profiles, layout.profileID, &MiniDiscLabelProfile::id);
        // A known profile wins over the copy in the set; a layout with neither is left out.
        const std::optional<MiniDiscLabelProfile> profile
            = known != profiles.end() ? std::optional(*known) : layout.profileSnapshot;
        if (profile) {
            m_layouts.insert(layout.profileID,
                orientedElements(layout.elements, *profile, layout.usesOrientedCoordinates));
        }
    }
    m_profiles = profiles;
    m_setMetadata = set.metadata;
    m_setName = set.name;
    m_loadedSetID = set.id;
    m_selectedElementID = QString();
    // Assigned directly, since setProfile() would store the previous set's elements among the
    // layouts just loaded.
    m_profile = activeProfile;
    show(activeProfile ? m_layouts.value(activeProfile->id) : LabelDesignElements());
    forgetTemplate();
    m_savedChanges = m_changes.value();
    m_statusMessage = tr("Label-Set „%1“ geladen.").arg(set.name);
}

void LabelDesignerStore::deleteLabelSet(const SavedLabelDesign &design)
{
    const SavedLabelDesign deleted = design;
    if (m_loadedSetID == deleted.id) {
        m_loadedSetID = QString();
        m_setName = QString();
        // What stays on the labels is in no file any more.
        m_changes = m_changes + 1;
    }
    persistLabelSets(m_labelSets.remove(deleted.id), tr("Label-Set „%1“ gelöscht.").arg(deleted.name));
}

// A save begun at count 7 marks 7 as saved, so an edit during the write, which makes it 8, stays
// unsaved. If a set opened meanwhile has already moved m_savedChanges to 9, the larger number
// stays. A failed write leaves the counter alone.
QCoro::Task<void> LabelDesignerStore::persistLabelSets(
    LabelDesignArchive::Written written, QString success, int changes)
{
    const QPointer<LabelDesignerStore> self(this);
    const auto outcome = co_await written;
    if (!self)
        co_return;
    if (!outcome.value) {
        tellProblem(tr("Label-Sets konnten nicht gespeichert werden: %1").arg(outcome.failure()));
        co_return;
    }
    // Another set may have been opened meanwhile, which counts later changes.
    m_savedChanges = std::max(m_savedChanges.value(), changes);
    m_statusMessage = success;
}

} // namespace Orvane
