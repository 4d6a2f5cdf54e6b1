/*
 * Shows the Label Studio in a window of its own and finds items in it by type and a property's
 * value.
 */
#include "labelpage.h"

#include "ui/look.h"

#include <QQmlEngine>
#include <QQuickItem>

namespace Orvane {

LabelPage::LabelPage(const QSize &size)
{
    installLook(*m_window.engine());
    m_window.setResizeMode(QQuickView::SizeRootObjectToView);
    m_window.resize(size);
    // Has to come before setSource(), which creates the root object with these properties.
    m_window.setInitialProperties({ { QStringLiteral("screen"), QVariant::fromValue(&m_screen) } });
    m_window.setSource(QUrl(QStringLiteral("qrc:/qt/qml/Orvane/LabelStudio/LabelStudioView.qml")));
    m_window.show();
}

QQuickItem *LabelPage::find(const QByteArray &type, const char *property, const QString &value) const
{
    QList<QQuickItem *> items { m_window.rootObject() };
    // The list grows while it is walked, level by level, hence the index instead of iterators.
    for (qsizetype place = 0; place < items.size(); ++place) {
        QQuickItem *item = items[place];
        // QML adds a suffix to the class names of its types, so only the beginning is compared.
        if (QByteArray(item->metaObject()->className()).startsWith(type) && item->isVisible()
            && item->property(property) == value)
            return item;
        items << items[place]->childItems();
    }
    return nullptr;
}

} // namespace Orvane
