#pragma once

#include "labeldesignarchive.h"
#include "labelset.h"

#include "base/bindingroom.h"
#include "base/job.h"

#include <QHash>
#include <QObject>
#include <QObjectBindableProperty>
#include <QPointF>
#include <QSizeF>
#include <QtQml/qqmlregistration.h>

#include <functional>

namespace Orvane {

// The labels that are being designed: those of one disc and its case, of which one is edited at a time. And
// what was saved of earlier ones. Each operation changes the elements once.
class LabelDesignerStore : public QObject
{
    Q_OBJECT
    QML_ELEMENT
    QML_UNCREATABLE("The application makes it.")
    Q_PROPERTY(bool showGrid READ showGrid WRITE setShowGrid BINDABLE bindableShowGrid)
    Q_PROPERTY(bool snapToGrid READ snapToGrid WRITE setSnapToGrid BINDABLE bindableSnapToGrid)
    Q_PROPERTY(bool showGuides READ showGuides WRITE setShowGuides BINDABLE bindableShowGuides)
    Q_PROPERTY(double gridSpacingMM READ gridSpacingMM WRITE setGridSpacingMM BINDABLE bindableGridSpacingMM)
    Q_PROPERTY(double zoom READ zoom WRITE setZoom BINDABLE bindableZoom)
    Q_PROPERTY(QString templateName READ templateName WRITE setTemplateName BINDABLE bindableTemplateName)
    Q_PROPERTY(QString setName READ labelSetName WRITE setLabelSetName BINDABLE bindableLabelSetName)
    // The outcome of the last operation, until a screen clears it.
    Q_PROPERTY(QString statusMessage READ statusMessage WRITE setStatusMessage BINDABLE bindableStatusMessage)

public:
    // Reads the files in the folder; see isReading().
    explicit LabelDesignerStore(const QString &folder = LabelTemplateRepository::userFolder());
    ~LabelDesignerStore() override;

    // What was saved earlier is not known yet. Drafts have to wait, or a disc gets a second set.
    bool isReading() const { return m_isReading; }
    QBindable<bool> bindableIsReading() { return &m_isReading; }

    // The label that is edited; without one there are no elements, and nothing can be added.
    const std::optional<MiniDiscLabelProfile> &profile() const { return m_profile.value(); }
    // Turns to another label of the same medium and keeps the elements of this one. Does nothing when the id
    // stays.
    void setProfile(const std::optional<MiniDiscLabelProfile> &profile);
    // Takes over what else has changed of the label that is edited, such as its size.
    void renewProfile(const MiniDiscLabelProfile &profile);
    // Turns to a medium and one of its labels. The design follows: the elements of labels that the medium
    // doesn't have move to its matching ones, and back again with the next medium. Also renews the profile.
    void setMedium(const std::vector<MiniDiscLabelProfile> &profiles,
        const std::optional<MiniDiscLabelProfile> &activeProfile);

    const LabelDesignElements &elements() const { return m_elements.value(); }
    QBindable<LabelDesignElements> bindableElements() { return &m_elements; }
    void setElements(const LabelDesignElements &elements);
    // Of any of the medium's labels.
    LabelDesignElements elementsFor(const QString &profileID) const;
    // Null for an unknown id.
    const LabelDesignElement *element(const QString &id) const;

    // Empty when nothing is selected.
    const QString &selectedElementID() const { return m_selectedElementID.value(); }
    QBindable<QString> bindableSelectedElementID() { return &m_selectedElementID; }
    void selectElement(const QString &id);

    // The style is for frames.
    void add(LabelElementKind kind, std::optional<LabelShapeStyle> style = {});
    void addFrame(LabelShapeStyle style) { add(LabelElementKind::Frame, style); }
    void addImage(const QByteArray &data, const QString &name);
    void addMetadataText(const QString &text);
    void addTrackList();

    // Copies stay in the store, for all labels.
    bool canCopy() const { return element(m_selectedElementID); }
    bool canPaste() const { return m_copiedElement.value() && m_profile.value(); }
    void copySelected();
    void pasteCopied();

    void updateElement(const QString &id, const std::function<void(LabelDesignElement &element)> &change);
    // Both count from where the drag began, so that snapping never adds up: the position or size then, and
    // the whole way since in the caller's units.
    void move(const QString &id, const QPointF &fromMM, const QPointF &translation, double pointsPerMM);
    void resize(const QString &id, const QSizeF &fromMM, const QPointF &translation, double pointsPerMM);
    void deleteSelected();
    // Upwards for 1, downwards for -1.
    void moveLayer(int offset);

    bool showGrid() const { return m_showGrid; }
    void setShowGrid(bool shows) { m_showGrid = shows; }
    QBindable<bool> bindableShowGrid() { return &m_showGrid; }
    bool snapToGrid() const { return m_snapToGrid; }
    void setSnapToGrid(bool snaps) { m_snapToGrid = snaps; }
    QBindable<bool> bindableSnapToGrid() { return &m_snapToGrid; }
    bool showGuides() const { return m_showGuides; }
    void setShowGuides(bool shows) { m_showGuides = shows; }
    QBindable<bool> bindableShowGuides() { return &m_showGuides; }
    double gridSpacingMM() const { return m_gridSpacingMM; }
    void setGridSpacingMM(double spacing) { m_gridSpacingMM = spacing; }
    QBindable<double> bindableGridSpacingMM() { return &m_gridSpacingMM; }
    double zoom() const { return m_zoom; }
    void setZoom(double zoom) { m_zoom = zoom; }
    QBindable<double> bindableZoom() { return &m_zoom; }

    // Of the label that is edited, by name.
    SavedLabelDesigns templatesForProfile() const;
    QString templateName() const { return m_templateName; }
    void setTemplateName(const QString &name) { m_templateName = name; }
    QBindable<QString> bindableTemplateName() { return &m_templateName; }
    // The one last opened or saved; empty when there is none.
    const QString &loadedTemplateID() const { return m_loadedTemplateID.value(); }
    QBindable<QString> bindableLoadedTemplateID() { return &m_loadedTemplateID; }
    void saveTemplateAsNew();
    void saveLoadedTemplate();
    void loadTemplate(const SavedLabelDesign &design);
    void deleteTemplate(const SavedLabelDesign &design);

    const SavedLabelDesigns &labelSets() const { return m_labelSets.designs(); }
    // The disc's set; null when there is none.
    const SavedLabelDesign *labelSet(const QString &sourceReference) const;
    // All of a saved set. Absent when it can't be read, which the status message then says.
    std::optional<MiniDiscLabelSetProject> readLabelSet(const SavedLabelDesign &design);

    QString labelSetName() const { return m_setName; }
    void setLabelSetName(const QString &name);
    QBindable<QString> bindableLabelSetName() { return &m_setName; }
    const MiniDiscLabelSetMetadata &labelSetMetadata() const { return m_setMetadata.value(); }
    void setLabelSetMetadata(const MiniDiscLabelSetMetadata &metadata);
    QBindable<MiniDiscLabelSetMetadata> bindableLabelSetMetadata() { return &m_setMetadata; }
    // As loadedTemplateID().
    const QString &loadedSetID() const { return m_loadedSetID.value(); }
    QBindable<QString> bindableLoadedSetID() { return &m_loadedSetID; }
    // Since the set was begun, opened or last written to its file.
    bool hasUnsavedChanges() const { return m_changes.value() > m_savedChanges.value(); }

    void newLabelSet();
    void prepareUnsavedLabelSet(const LabelSetWorkflowDraft &draft);
    // The medium's id and its labels.
    void saveLabelSetAsNew(const QString &mediaProfileID, bool printCropMarks,
        const std::vector<MiniDiscLabelProfile> &profiles);
    void saveLoadedLabelSet(const QString &mediaProfileID, bool printCropMarks,
        const std::vector<MiniDiscLabelProfile> &profiles);
    void loadLabelSet(const MiniDiscLabelSetProject &set, const std::vector<MiniDiscLabelProfile> &profiles,
        const std::optional<MiniDiscLabelProfile> &activeProfile);
    void deleteLabelSet(const SavedLabelDesign &design);

    // Handed over by another screen and not taken up yet.
    const std::optional<LabelSetWorkflowDraft> &pendingWorkflowDraft() const
    {
        return m_pendingDraft.value();
    }
    void setPendingWorkflowDraft(const std::optional<LabelSetWorkflowDraft> &draft)
    {
        m_pendingDraft = draft;
    }
    QBindable<std::optional<LabelSetWorkflowDraft>> bindablePendingWorkflowDraft() { return &m_pendingDraft; }

    QString statusMessage() const { return m_statusMessage; }
    void setStatusMessage(const QString &message) { m_statusMessage = message; }
    QBindable<QString> bindableStatusMessage() { return &m_statusMessage; }

private:
    QCoro::Task<void> readFiles(std::stop_token stop);
    void tellProblem(const QString &message);

    // Shows elements that were not changed here.
    void show(const LabelDesignElements &elements);
    void clearInvalidSelection();
    void forgetTemplate();
    void addOnTop(LabelDesignElement element);
    void addText(const QString &text, bool showsBorder, bool fillsLabel);
    double snapped(double value) const;

    std::optional<QString> usableTemplateName();
    std::optional<MiniDiscLabelSetProject> makeLabelSet(const QString &id, double createdAt,
        const QString &mediaProfileID, bool printCropMarks,
        const std::vector<MiniDiscLabelProfile> &profiles);
    // Both tell how it went once the file is written.
    QCoro::Task<void> persistTemplates(LabelDesignArchive::Written written, QString success);
    // "changes" are those that the file holds afterwards.
    QCoro::Task<void> persistLabelSets(LabelDesignArchive::Written written, QString success, int changes = 0);

    SerialQueue m_queue;
    LabelDesignArchive m_templates;
    LabelDesignArchive m_labelSets;

    QProperty<std::optional<MiniDiscLabelProfile>> m_profile;
    QProperty<LabelDesignElements> m_elements;
    QProperty<QString> m_selectedElementID;
    QProperty<std::optional<LabelDesignElement>> m_copiedElement;
    QProperty<QString> m_loadedTemplateID;
    QProperty<QString> m_loadedSetID;
    QProperty<MiniDiscLabelSetMetadata> m_setMetadata;
    QProperty<std::optional<LabelSetWorkflowDraft>> m_pendingDraft;
    QProperty<bool> m_isReading { true };
    // How often the user changed something, and how many of these changes need no saving.
    QProperty<int> m_changes;
    QProperty<int> m_savedChanges;

    // The elements of the set's other labels, by their profiles' ids.
    QHash<QString, LabelDesignElements> m_layouts;
    // The last medium's labels.
    std::vector<MiniDiscLabelProfile> m_profiles;

    const BindingRoom m_bindingRoom { this };
    Q_OBJECT_BINDABLE_PROPERTY_WITH_ARGS(LabelDesignerStore, bool, m_showGrid, true)
    Q_OBJECT_BINDABLE_PROPERTY_WITH_ARGS(LabelDesignerStore, bool, m_snapToGrid, true)
    Q_OBJECT_BINDABLE_PROPERTY_WITH_ARGS(LabelDesignerStore, bool, m_showGuides, true)
    Q_OBJECT_BINDABLE_PROPERTY_WITH_ARGS(LabelDesignerStore, double, m_gridSpacingMM, 2)
    Q_OBJECT_BINDABLE_PROPERTY_WITH_ARGS(LabelDesignerStore, double, m_zoom, 1)
    Q_OBJECT_BINDABLE_PROPERTY(LabelDesignerStore, QString, m_templateName)
    Q_OBJECT_BINDABLE_PROPERTY(LabelDesignerStore, QString, m_setName)
    Q_OBJECT_BINDABLE_PROPERTY(LabelDesignerStore, QString, m_statusMessage)

    Job m_reading;
};

} // namespace Orvane
