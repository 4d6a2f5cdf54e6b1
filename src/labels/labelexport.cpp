/*
 * Writes a label set into a folder, with one file for each label that isn't empty and one for all
 * of them together. exportSet() does this for both formats; the public functions differ only in
 * the extension and in the callback that turns labels into bytes. An exception ends the export,
 * and the files after it aren't written.
 */
#include "labelexport.h"

#include "labelpdf.h"

#include "base/partialfile.h"

#include <QBuffer>

namespace Orvane {

using namespace Qt::StringLiterals;

namespace {

using Encode = std::function<QByteArray(const LabelCombinedSet &set)>;

QString fileName(MiniDiscLabelComponent component)
{
    switch (component) {
    case MiniDiscLabelComponent::Disc:
        return u"Disc"_s;
    case MiniDiscLabelComponent::CaseOrInlay:
        return u"Case"_s;
    case MiniDiscLabelComponent::DiscSpine:
        return u"Disc-Spine"_s;
    case MiniDiscLabelComponent::CaseSpine:
        return u"Case-Spine"_s;
    }
    Q_UNREACHABLE();
}

void exportSet(
    const QString &folder, const QString &extension, const LabelCombinedSet &set, const Encode &encode)
{
    const auto write = [&](const QString &name, const LabelCombinedSet &labels) {
        // Encoded before the file is created, so a failed rendering doesn't begin one. Empty bytes
        // are the only sign of failure that an encoder gives.
        const QByteArray bytes = encode(labels);
        if (bytes.isEmpty())
            throw LabelExportError::renderingFailed();
        PartialFile file(folder + u'/' + name + u'.' + extension);
        file.write(bytes);
        file.moveToFreeName();
    };
    const LabelCombinedSet printable = withoutEmptyLabels(set);
    // Each label goes out as a set of one, with the metadata and crop marks of the whole.
    for (const MiniDiscLabelSetOutput &output : printable.outputs)
        write(fileName(output.component), { { output }, set.metadata, set.printCropMarks });
    write(u"MiniDisc-Label-Set"_s, printable);
}

} // namespace

LabelExportError LabelExportError::renderingFailed()
{
    return LabelExportError(tr("Die Druckdatei konnte nicht gerendert werden."));
}

void exportSetPNG(const QString &folder, const LabelCombinedSet &set, double dotsPerInch)
{
    exportSet(folder, u"png"_s, set, [&](const LabelCombinedSet &labels) {
        QByteArray bytes;
        QBuffer buffer(&bytes);
        // A null image writes nothing, so the bytes stay empty and exportSet() throws.
        combinedSetImage(labels, dotsPerInch).save(&buffer, "PNG");
        return bytes;
    });
}

void exportSetPDF(const QString &folder, const LabelCombinedSet &set)
{
    exportSet(folder, u"pdf"_s, set, [&](const LabelCombinedSet &labels) { return combinedSetPDF(labels); });
}

} // namespace Orvane
