#include "embeddedsvg.h"

#include <QBuffer>
#include <QImageReader>
#include <QXmlStreamReader>
#include <QXmlStreamWriter>

namespace Orvane {

using namespace Qt::StringLiterals;

namespace {

bool isNamed(QStringView qualifiedName, QLatin1StringView name)
{
    return qualifiedName.sliced(qualifiedName.lastIndexOf(u':') + 1) == name;
}

// The address of a bitmap that the picture itself holds, else an empty one.
// An SVG picture within the picture could name files again.
QString bitmapAddress(QStringView address)
{
    constexpr auto encoding = "base64,"_L1;
    const qsizetype start = address.lastIndexOf(encoding);
    if (start < 0 || !address.trimmed().startsWith("data:"_L1))
        return {};
    QByteArray bytes = QByteArray::fromBase64(address.sliced(start + encoding.size()).toLatin1());
    QBuffer buffer(&bytes);
    const QByteArray format = QImageReader(&buffer).format();
    if (format.isEmpty() || format.startsWith("svg"))
        return {};
    return u"data:;base64,"_s + QString::fromLatin1(bytes.toBase64());
}

// Left out entirely without a bitmap of its own.
void copyImage(QXmlStreamWriter &writer, QXmlStreamReader &reader)
{
    QXmlStreamAttributes attributes;
    bool hasBitmap = false;
    for (const QXmlStreamAttribute &attribute : reader.attributes()) {
        const QString name = attribute.qualifiedName().toString();
        if (!isNamed(name, "href"_L1)) {
            attributes.append(attribute);
        } else if (const QString address = bitmapAddress(attribute.value()); !address.isEmpty()) {
            attributes.append(name, address);
            hasBitmap = true;
        }
    }
    if (hasBitmap) {
        writer.writeEmptyElement(reader.qualifiedName().toString());
        writer.writeAttributes(attributes);
    }
    reader.skipCurrentElement();
}

} // namespace

QByteArray embeddedSvg(const QByteArray &bytes)
{
    // Piece by piece: a large photo would else be turned into text before it turns out to be none.
    QBuffer buffer;
    buffer.setData(bytes);
    buffer.open(QIODevice::ReadOnly);
    QXmlStreamReader reader(&buffer);
    // Names are copied as they are written.
    reader.setNamespaceProcessing(false);
    if (!reader.readNextStartElement() || !isNamed(reader.qualifiedName(), "svg"_L1))
        return {};
    QByteArray result;
    QXmlStreamWriter writer(&result);
    for (; !reader.atEnd(); reader.readNext()) {
        if (reader.isStartElement() && isNamed(reader.qualifiedName(), "image"_L1))
            copyImage(writer, reader);
        else if (reader.isStartElement() || reader.isEndElement() || reader.isCharacters())
            writer.writeCurrentToken(reader);
    }
    return reader.hasError() ? QByteArray() : result;
}

} // namespace Orvane
