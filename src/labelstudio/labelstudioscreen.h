/*
 * Brings together what the label page shows and does, and gives QML one object to reach it all.
 * The design stays in the designer store; the screen adds the choice of medium, the lists for it,
 * the saved designs, file jobs and the question about replacing unsaved work. Its child objects
 * are members and live exactly as long as the screen. The lists and the choice are refilled
 * together and announced by one signal, whereas flags and the question are bindable.
 */
#pragma once

#include "labelcanvas.h"
#include "labelcardmodel.h"
#include "labelelementtools.h"
#include "labelmediumchoice.h"
#include "labelsetfields.h"
#include "saveddesignmodel.h"

#include "base/bindingroom.h"
#include "base/bindings.h"
#include "base/job.h"
#include "base/serialqueue.h"
#include "labels/labeldesignerstore.h"

#include <QObject>
#include <QObjectBindableProperty>
#include <QUrl>

namespace Orvane {

class LabelPrintStore;
class LabelStudioManufacturerSelection;
class MiniDiscTemplateStore;
class Settings;

// The page on which labels are designed: for which medium, which saved designs there are, what goes in and
// out. The design itself is the designer's.
class LabelStudioScreen : public QObject
{
    Q_OBJECT
    QML_ELEMENT
    QML_UNCREATABLE("The application makes it.")
    Q_PROPERTY(Orvane::LabelDesignerStore *designer READ designer CONSTANT)
    Q_PROPERTY(Orvane::LabelSetFields *fields READ fields CONSTANT)
    Q_PROPERTY(Orvane::LabelElementTools *tools READ tools CONSTANT)
    Q_PROPERTY(Orvane::LabelCardModel *cards READ cards CONSTANT)
    Q_PROPERTY(Orvane::LabelCanvas *canvas READ canvas CONSTANT)
    Q_PROPERTY(Orvane::SavedDesignModel *labelSets READ labelSets CONSTANT)
    // Of the label that is edited.
    Q_PROPERTY(Orvane::SavedDesignModel *templates READ templates CONSTANT)
    Q_PROPERTY(QString loadedSetID READ loadedSetID BINDABLE bindableLoadedSetID)
    Q_PROPERTY(QString loadedTemplateID READ loadedTemplateID BINDABLE bindableLoadedTemplateID)

    // The names to choose from, and the places of the chosen ones, -1 for none.
    Q_PROPERTY(QStringList manufacturers READ manufacturers NOTIFY mediumChanged)
    Q_PROPERTY(int manufacturerIndex READ manufacturerIndex NOTIFY mediumChanged)
    Q_PROPERTY(QStringList media READ media NOTIFY mediumChanged)
    Q_PROPERTY(int mediumIndex READ mediumIndex NOTIFY mediumChanged)
    Q_PROPERTY(QStringList labelTypes READ labelTypes NOTIFY mediumChanged)
    Q_PROPERTY(int labelTypeIndex READ labelTypeIndex NOTIFY mediumChanged)
    Q_PROPERTY(QString labelProfileID READ labelProfileID NOTIFY mediumChanged)
    // Empty without a label.
    Q_PROPERTY(QString sizeText READ sizeText NOTIFY mediumChanged)
    Q_PROPERTY(QString labelDescription READ labelDescription NOTIFY mediumChanged)
    Q_PROPERTY(QString pixelText READ pixelText NOTIFY mediumChanged)

    Q_PROPERTY(
        bool printsCropMarks READ printsCropMarks WRITE setPrintsCropMarks BINDABLE bindablePrintsCropMarks)
    Q_PROPERTY(
        double componentGapMM READ componentGapMM WRITE setComponentGapMM BINDABLE bindableComponentGapMM)
    // Whether any label has something on it.
    Q_PROPERTY(bool canOutput READ canOutput BINDABLE bindableCanOutput)
    Q_PROPERTY(bool isExporting READ isExporting BINDABLE bindableIsExporting)
    // Names the unsaved design that a disc handed over by another screen would replace; else empty.
    Q_PROPERTY(QString replacementQuestion READ replacementQuestion BINDABLE bindableReplacementQuestion)

public:
    // The arguments are kept as references, so all of them must outlive the screen.
    LabelStudioScreen(LabelDesignerStore &designer, MiniDiscTemplateStore &templates,
        LabelStudioManufacturerSelection &manufacturers, LabelPrintStore &printing, Settings &settings);
    ~LabelStudioScreen() override;

    // This and the following pointers stay the same for the screen's lifetime, which is why their
    // properties are constant. The screen owns what they point to, except for the designer.
    LabelDesignerStore *designer() { return &m_designer; }
    LabelSetFields *fields() { return &m_fields; }
    LabelElementTools *tools() { return &m_tools; }
    LabelCardModel *cards() { return &m_cards; }
    LabelCanvas *canvas() { return &m_canvas; }
    SavedDesignModel *labelSets() { return &m_labelSets; }
    SavedDesignModel *templates() { return &m_templates; }
    QString loadedSetID() const { return m_designer.loadedSetID(); }
    QBindable<QString> bindableLoadedSetID() { return m_designer.bindableLoadedSetID(); }
    QString loadedTemplateID() const { return m_designer.loadedTemplateID(); }
    QBindable<QString> bindableLoadedTemplateID() { return m_designer.bindableLoadedTemplateID(); }

    QStringList manufacturers() const;
    int manufacturerIndex() const;
    QStringList media() const;
    int mediumIndex() const;
    QStringList labelTypes() const;
    int labelTypeIndex() const;
    QString labelProfileID() const { return m_choice.labelProfileID; }
    QString sizeText() const;
    QString labelDescription() const;
    QString pixelText() const;

    // Takes a place in manufacturers(); like the other index methods it ignores places outside its
    // list.
    Q_INVOKABLE void chooseManufacturer(int index);
    Q_INVOKABLE void chooseMedium(int index);
    Q_INVOKABLE void chooseLabelType(int index);
    // Takes an id instead of a place. One that the medium does not have leads to its first label.
    Q_INVOKABLE void chooseLabel(const QString &profileID);

    Q_INVOKABLE void saveLabelSet();
    Q_INVOKABLE void saveLabelSetAsNew();
    Q_INVOKABLE void newLabelSet();
    // Does nothing when the id is not in the list or the set cannot be read.
    Q_INVOKABLE void openLabelSet(const QString &id);
    Q_INVOKABLE void deleteLabelSet(const QString &id);
    Q_INVOKABLE void saveTemplate() { m_designer.saveLoadedTemplate(); }
    Q_INVOKABLE void saveTemplateAsNew() { m_designer.saveTemplateAsNew(); }
    Q_INVOKABLE void openTemplate(const QString &id);
    Q_INVOKABLE void deleteTemplate(const QString &id);

    // Returns at once. The picture is added later, and only if the same label is still being
    // edited.
    Q_INVOKABLE void importImage(const QUrl &file);
    Q_INVOKABLE void importCover(const QUrl &file);
    Q_INVOKABLE void exportPNGSet(const QUrl &folder);
    Q_INVOKABLE void exportPDFSet(const QUrl &folder);
    Q_INVOKABLE void printSet();

    bool printsCropMarks() const { return m_printsCropMarks; }
    // Also stores the setting, so opening a set changes the stored value to that of the set.
    void setPrintsCropMarks(bool prints);
    QBindable<bool> bindablePrintsCropMarks() { return &m_printsCropMarks; }
    // The gap belongs to the printing store; the screen only passes it through and keeps no copy.
    double componentGapMM() const;
    void setComponentGapMM(double gapMM);
    QBindable<double> bindableComponentGapMM();
    bool canOutput() const { return m_canOutput; }
    QBindable<bool> bindableCanOutput() { return &m_canOutput; }
    bool isExporting() const { return m_isExporting; }
    QBindable<bool> bindableIsExporting() { return &m_isExporting; }

    QString replacementQuestion() const { return m_replacementQuestion; }
    QBindable<QString> bindableReplacementQuestion() { return &m_replacementQuestion; }
    // The user's answers.
    Q_INVOKABLE void replaceDesign();
    // Drops the waiting draft and clears the question; the design stays untouched.
    Q_INVOKABLE void keepDesign();

signals:
    // Stands for the lists, places and texts about the medium alike, as they all come from
    // findMedia().
    void mediumChanged();

private:
    enum class ExportKind { PNG, PDF };

    // The common way for each change of medium or label: it validates, informs the designer and
    // shows the result.
    void choose(const LabelMediumChoice &wished);
    // Fills the lists of what there is to choose from.
    void findMedia(const LabelMediumChoice &wished);
    // Null without a label.
    const MiniDiscLabelProfile *editedLabel() const;
    void synchronizeSelection();
    // May be called at any time; it does nothing until a draft is pending, the store has finished
    // reading and there are profiles.
    void takeUpDraft();
    void openDraft(const LabelSetWorkflowDraft &draft);
    // Takes the set by value, because its layouts and its medium may be replaced before loading.
    void openLabelSet(MiniDiscLabelSetProject set);
    // Must run after changes to the elements, the metadata or the edited label, since cards and
    // canvas hold only what they were last given.
    void showLabels();
    void showSavedDesigns();
    LabelCombinedSet labels() const;

    // Coroutine parameters are passed by value, because the caller's arguments may be gone when it
    // resumes.
    QCoro::Task<void> readImage(QString path, QString labelProfileID, std::stop_token stop);
    QCoro::Task<void> readCover(QString path, std::stop_token stop);
    // What is still being read was meant for the design that goes.
    void forgetImports();
    // Both export methods end here and differ only in the kind.
    void startExport(ExportKind kind, const QUrl &folder);
    QCoro::Task<void> exportSet(ExportKind kind, QString folder, std::stop_token stop);

    // The stores and settings are not owned. They come first because the children below are built
    // from the designer.
    LabelDesignerStore &m_designer;
    MiniDiscTemplateStore &m_templateStore;
    LabelStudioManufacturerSelection &m_manufacturerSelection;
    LabelPrintStore &m_printing;
    Settings &m_settings;

    LabelSetFields m_fields;
    LabelElementTools m_tools;
    LabelCardModel m_cards;
    LabelCanvas m_canvas;
    SavedDesignModel m_labelSets;
    SavedDesignModel m_templates;

    // All there is to choose from, as it was at the last change.
    std::vector<MiniDiscManufacturer> m_offered;
    // Media of the chosen manufacturer, and after it the label profiles of the chosen medium. Only
    // findMedia() refills them, so places and pointers into them become invalid there.
    std::vector<MiniDiscMediaProfile> m_media;
    std::vector<MiniDiscLabelProfile> m_profiles;
    // Until the first findMedia() these are the raw stored ids; afterwards each is either in its
    // list or empty.
    LabelMediumChoice m_choice;
    // The maker of the opened set's medium, offered even when it is switched off.
    QString m_openedManufacturerID;
    // Set exactly while the user is being asked; both answers empty it.
    std::optional<LabelSetWorkflowDraft> m_questionedDraft;

    // Filled by bindings from the designer. The models get their designs from here whenever one of
    // the two changes.
    QProperty<SavedLabelDesigns> m_savedSets;
    QProperty<SavedLabelDesigns> m_savedTemplates;
    // Holds the subscriptions for the whole life of the screen.
    std::vector<QPropertyNotifier> m_notifiers;
    const BindingRoom m_bindingRoom { this };
    // Placed before m_bindings, so the bindings are destroyed before the properties.
    Q_OBJECT_BINDABLE_PROPERTY(LabelStudioScreen, bool, m_printsCropMarks)
    Q_OBJECT_BINDABLE_PROPERTY(LabelStudioScreen, bool, m_canOutput)
    Q_OBJECT_BINDABLE_PROPERTY(LabelStudioScreen, bool, m_isExporting)
    Q_OBJECT_BINDABLE_PROPERTY(LabelStudioScreen, QString, m_replacementQuestion)
    Bindings m_bindings;
    // An export may take longer than somebody waits for a picture.
    SerialQueue m_importQueue;
    SerialQueue m_exportQueue;
    // Separate jobs, so starting a cover import does not replace a picture import. They stand
    // after the queues and are therefore destroyed before them.
    Job m_imageImport;
    Job m_coverImport;
    // Not cancelled by forgetImports(), because an export works on its own copy of the labels and
    // can go on when another set is opened.
    Job m_export;
};

} // namespace Orvane
