#pragma once

#include "simulatedusb.h"

#include "base/settings.h"
#include "labels/labelstudiomanufacturerselection.h"
#include "labels/minidisctemplatestore.h"
#include "labelstudio/labelstudioscreen.h"
#include "printing/labelprintstore.h"

#include <QQuickView>
#include <QTemporaryDir>

namespace Orvane {

// The Label Studio of a fresh user.
class LabelPage
{
public:
    explicit LabelPage(const QSize &size = { 1400, 900 });

    QQuickView &window() { return m_window; }
    LabelDesignerStore &designer() { return m_designer; }
    LabelStudioScreen &screen() { return m_screen; }

    // What lies over the element on the canvas; null when there is none to be seen.
    QQuickItem *element(const QString &id) const { return find("EditableLabelElement", "elementID", id); }
    // Chooses the label to be edited.
    QQuickItem *card(const QString &profileID) const
    {
        return find("LabelSetComponentCard", "profileID", profileID);
    }

private:
    QQuickItem *find(const QByteArray &type, const char *property, const QString &value) const;

    QTemporaryDir m_folder;
    Settings m_settings { m_folder.filePath(QStringLiteral("settings")) };
    SimulatedUsb m_usb;
    LabelDesignerStore m_designer { m_folder.path() };
    MiniDiscTemplateStore m_templates { m_folder.path() };
    LabelStudioManufacturerSelection m_manufacturers { m_settings };
    LabelPrintStore m_printing { m_usb, m_settings };
    LabelStudioScreen m_screen { m_designer, m_templates, m_manufacturers, m_printing, m_settings };
    QQuickView m_window;
};

} // namespace Orvane
