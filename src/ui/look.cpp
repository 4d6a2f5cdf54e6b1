#include "look.h"

#include "artworkprovider.h"

#include <QFontDatabase>
#include <QGuiApplication>
#include <QQmlEngine>
#include <QQuickStyle>

namespace Orvane {

void installLook(QQmlEngine &engine)
{
    QFont font = QGuiApplication::font();
    if (const QString inter = QStringLiteral("Inter"); QFontDatabase::hasFamily(inter))
        font.setFamily(inter);
    font.setPixelSize(14);
    QGuiApplication::setFont(font);

    QQuickStyle::setStyle(QStringLiteral("Orvane.Style"));
    QQuickStyle::setFallbackStyle(QStringLiteral("Basic"));
    engine.addImportPath(QStringLiteral("qrc:/qt/qml"));
    engine.addImageProvider(QStringLiteral("artwork"), new ArtworkProvider);
}

} // namespace Orvane
