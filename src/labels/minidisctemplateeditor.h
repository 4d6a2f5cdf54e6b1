#pragma once

#include "minidisctemplatemodels.h"
#include "minidisctemplatestore.h"

#include <QPointer>

namespace Orvane {

// What the template window shows: the user's media, and one medium that is edited, as a copy until it is
// saved. That is a medium of the user's own, or a built-in one, of which only the labels can be changed.
class MiniDiscTemplateEditor : public QObject
{
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(Orvane::MiniDiscTemplateStore *store READ store WRITE setStore NOTIFY storeChanged REQUIRED)
    Q_PROPERTY(Orvane::UserMiniDiscTemplateModel *templates READ templates CONSTANT)
    // Empty while a new template or a built-in medium is edited.
    Q_PROPERTY(QString selectedTemplateID READ selectedTemplateID WRITE selectTemplate NOTIFY changed)
    // The built-in media by maker and name, and the place of the one that is picked there.
    Q_PROPERTY(QStringList standardTitles READ standardTitles CONSTANT)
    Q_PROPERTY(int selectedStandard MEMBER m_selectedStandard NOTIFY selectedStandardChanged)
    Q_PROPERTY(bool isEditingStandard READ isEditingStandard NOTIFY changed)
    // The user has labels of his own for the built-in medium that is edited.
    Q_PROPERTY(bool hasOverride READ hasOverride NOTIFY changed)
    Q_PROPERTY(QString manufacturer READ manufacturer WRITE setManufacturer NOTIFY changed)
    Q_PROPERTY(QString name READ name WRITE setName NOTIFY changed)
    Q_PROPERTY(Orvane::LabelProfileModel *labels READ labels CONSTANT)
    Q_PROPERTY(QStringList orientationTitles READ orientationTitles CONSTANT)
    Q_PROPERTY(bool canSave READ canSave NOTIFY changed)

public:
    ~MiniDiscTemplateEditor() override;

    MiniDiscTemplateStore *store() const { return m_store; }
    void setStore(MiniDiscTemplateStore *store);

    UserMiniDiscTemplateModel *templates() { return &m_templates; }
    QString selectedTemplateID() const { return m_selectedTemplateID; }
    // What was edited before and not saved is dropped.
    void selectTemplate(const QString &templateID);
    QStringList standardTitles() const;
    bool isEditingStandard() const { return !m_editingStandardID.isEmpty(); }
    bool hasOverride() const { return m_store && m_store->hasOverride(m_editingStandardID); }
    QString manufacturer() const { return m_draft.manufacturer; }
    void setManufacturer(const QString &manufacturer);
    QString name() const { return m_draft.name; }
    void setName(const QString &name);
    LabelProfileModel *labels() { return &m_labels; }
    QStringList orientationTitles() const;
    bool canSave() const;

    // Of the label with the id; an unknown one does nothing.
    Q_INVOKABLE void setWidth(const QString &profileID, double millimetres);
    Q_INVOKABLE void setHeight(const QString &profileID, double millimetres);
    Q_INVOKABLE void setCornerRadius(const QString &profileID, double millimetres);
    Q_INVOKABLE void setOrientation(const QString &profileID, int orientation);

    Q_INVOKABLE void newTemplate();
    Q_INVOKABLE void deleteTemplate();
    Q_INVOKABLE void editStandard();
    Q_INVOKABLE void duplicateStandard();
    Q_INVOKABLE void resetStandard();
    Q_INVOKABLE void saveTemplate();

signals:
    void storeChanged();
    void selectedStandardChanged();
    void changed();

private:
    const MiniDiscMediaProfile *selectedStandard() const;
    void edit(
        const UserMiniDiscTemplate &draft, const QString &selectedTemplateID, const QString &standardID);
    void editStandard(const QString &mediaProfileID);
    void noteTyping();
    void changeLabel(const QString &profileID, const std::function<void(MiniDiscLabelProfile &)> &change);

    QPointer<MiniDiscTemplateStore> m_store;
    QPropertyNotifier m_storeNotifier;
    UserMiniDiscTemplateModel m_templates;
    LabelProfileModel m_labels;
    QString m_selectedTemplateID;
    QString m_editingStandardID;
    int m_selectedStandard = 0;
    UserMiniDiscTemplate m_draft;
    // The draft before anything was typed.
    UserMiniDiscTemplate m_opened;
};

} // namespace Orvane
