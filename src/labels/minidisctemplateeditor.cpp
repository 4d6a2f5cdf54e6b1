/*
 * Keeps a draft of one medium for the template window and passes it to the store when it is saved.
 * Each way to open a medium ends in edit(), which replaces the draft, the copy it is compared
 * with, and the two ids that tell what is being edited. Setters change the draft alone, and after
 * each change the store is told whether it differs from what was opened. With m_editingStandardID
 * set, saving writes labels for a built-in medium; otherwise it writes a medium of the user's own.
 * A store must be set before anything is edited.
 */
#include "minidisctemplateeditor.h"

#include <algorithm>

namespace Orvane {

// The draft goes with the editor, so the store must not go on reporting unsaved work. The store
// may have been destroyed first; m_store is null then.
MiniDiscTemplateEditor::~MiniDiscTemplateEditor()
{
    if (m_store)
        m_store->setHasUnsavedTemplate(false);
}

void MiniDiscTemplateEditor::setStore(MiniDiscTemplateStore *store)
{
    m_store = store;
    const auto showTemplates = [this] { m_templates.setTemplates(m_store->templates()); };
    // Called at later changes, not now, hence the direct call below. Assigning the notifier also
    // ends the watch on an earlier store.
    m_storeNotifier = store->bindableTemplates().addNotifier(showTemplates);
    showTemplates();
    emit storeChanged();
    newTemplate();
}

void MiniDiscTemplateEditor::edit(
    const UserMiniDiscTemplate &draft, const QString &selectedTemplateID, const QString &standardID)
{
    // Both copies are equal here, so noteTyping() takes back the mark of unsaved work that the
    // previous draft may have left.
    m_draft = m_opened = draft;
    noteTyping();
    m_selectedTemplateID = selectedTemplateID;
    m_editingStandardID = standardID;
    m_labels.setProfiles(m_draft.labelProfiles);
    emit changed();
}

// Compares contents rather than counting changes: typing a letter and deleting it again leaves
// nothing unsaved.
void MiniDiscTemplateEditor::noteTyping() { m_store->setHasUnsavedTemplate(m_draft != m_opened); }

void MiniDiscTemplateEditor::selectTemplate(const QString &templateID)
{
    const std::vector<UserMiniDiscTemplate> &templates = m_store->templates();
    const auto chosen = std::ranges::find(templates, templateID, &UserMiniDiscTemplate::id);
    // Choosing the selected template again does nothing, so it can't throw away what was typed.
    if (templateID != m_selectedTemplateID && chosen != templates.end())
        edit(*chosen, templateID, {});
}

QStringList MiniDiscTemplateEditor::standardTitles() const
{
    const MiniDiscMediaCatalog &catalog = MiniDiscMediaCatalog::bundled();
    QStringList titles;
    // One title for each medium, in the catalogue's order, because selectedStandard() uses the
    // place in this list as an index into the same media.
    for (const MiniDiscMediaProfile &medium : catalog.mediaProfiles) {
        const MiniDiscManufacturer *manufacturer = catalog.manufacturer(medium.manufacturerID);
        titles << (manufacturer ? manufacturer->name : medium.manufacturerID) + QStringLiteral(" – ")
                + medium.series;
    }
    return titles;
}

QStringList MiniDiscTemplateEditor::orientationTitles() const
{
    return { title(MiniDiscLabelOrientation::Horizontal), title(MiniDiscLabelOrientation::Vertical) };
}

void MiniDiscTemplateEditor::setManufacturer(const QString &manufacturer)
{
    m_draft.manufacturer = manufacturer;
    noteTyping();
    emit changed();
}

void MiniDiscTemplateEditor::setName(const QString &name)
{
    m_draft.name = name;
    noteTyping();
    emit changed();
}

bool MiniDiscTemplateEditor::canSave() const
{
    return !m_draft.manufacturer.trimmed().isEmpty() && !m_draft.name.trimmed().isEmpty();
}

// Changes the label in the draft and shows the draft's labels anew. It doesn't emit changed(),
// since none of the properties announced by it depend on the labels' contents.
void MiniDiscTemplateEditor::changeLabel(
    const QString &profileID, const std::function<void(MiniDiscLabelProfile &)> &change)
{
    const auto label = std::ranges::find(m_draft.labelProfiles, profileID, &MiniDiscLabelProfile::id);
    if (label == m_draft.labelProfiles.end())
        return;
    change(*label);
    noteTyping();
    m_labels.setProfiles(m_draft.labelProfiles);
}

void MiniDiscTemplateEditor::setWidth(const QString &profileID, double millimetres)
{
    changeLabel(profileID, [=](MiniDiscLabelProfile &label) { label.dimensions.widthMM = millimetres; });
}

void MiniDiscTemplateEditor::setHeight(const QString &profileID, double millimetres)
{
    changeLabel(profileID, [=](MiniDiscLabelProfile &label) { label.dimensions.heightMM = millimetres; });
}

void MiniDiscTemplateEditor::setCornerRadius(const QString &profileID, double millimetres)
{
    changeLabel(
        profileID, [=](MiniDiscLabelProfile &label) { label.dimensions.cornerRadiusMM = millimetres; });
}

void MiniDiscTemplateEditor::setOrientation(const QString &profileID, int orientation)
{
    // The number is cast as it is, so a caller that passes a place in orientationTitles() relies
    // on both having the same order.
    changeLabel(profileID,
        [=](MiniDiscLabelProfile &label) { label.orientation = MiniDiscLabelOrientation(orientation); });
}

void MiniDiscTemplateEditor::newTemplate() { edit(m_store->makeNewTemplate(), {}, {}); }

void MiniDiscTemplateEditor::deleteTemplate()
{
    if (m_selectedTemplateID.isEmpty())
        return;
    // A copy, since newTemplate() empties the member.
    const QString deletedID = m_selectedTemplateID;
    // First, or the list would select the next one meanwhile.
    newTemplate();
    m_store->remove(deletedID);
}

const MiniDiscMediaProfile *MiniDiscTemplateEditor::selectedStandard() const
{
    const std::vector<MiniDiscMediaProfile> &media = MiniDiscMediaCatalog::bundled().mediaProfiles;
    // Null also when the built-in catalogue is empty, where even the initial place 0 leads
    // nowhere.
    return m_selectedStandard >= 0 && m_selectedStandard < int(media.size())
        ? &media[size_t(m_selectedStandard)]
        : nullptr;
}

void MiniDiscTemplateEditor::editStandard(const QString &mediaProfileID)
{
    if (const auto draft = m_store->editableStandardTemplate(mediaProfileID))
        edit(*draft, {}, mediaProfileID);
}

void MiniDiscTemplateEditor::editStandard()
{
    if (const MiniDiscMediaProfile *medium = selectedStandard())
        editStandard(medium->id);
}

void MiniDiscTemplateEditor::duplicateStandard()
{
    // Opened with neither id, the copy counts as a new template: it enters the store when it is
    // saved, and the built-in medium is untouched.
    if (const MiniDiscMediaProfile *medium = selectedStandard())
        edit(m_store->duplicate(*medium, MiniDiscMediaCatalog::bundled()), {}, {});
}

void MiniDiscTemplateEditor::resetStandard()
{
    if (!isEditingStandard())
        return;
    // Once the override is gone, opening the medium again brings back its built-in labels. Unsaved
    // changes are dropped with it.
    m_store->resetOverride(m_editingStandardID);
    editStandard(m_editingStandardID);
}

void MiniDiscTemplateEditor::saveTemplate()
{
    if (isEditingStandard()) {
        // Only the labels are passed on; maker and name of a built-in medium stay as they are.
        m_store->saveOverride(m_editingStandardID, m_draft.labelProfiles);
        editStandard(m_editingStandardID);
        return;
    }
    const QString savedID = m_draft.id;
    // The store changes its list before it writes the file, so the template is found there right
    // away.
    m_store->save(m_draft);
    // What was saved may differ from what was typed.
    edit(*std::ranges::find(m_store->templates(), savedID, &UserMiniDiscTemplate::id), savedID, {});
}

} // namespace Orvane
