/*
 * Converts text to and from code page 932 with iconv, in both directions by way of UTF-8. A failed
 * conversion gives an absent result, not the part that was converted.
 */
#include "shiftjis.h"

#include <iconv.h>

namespace Orvane {

namespace {

std::optional<QByteArray> convert(const char *to, const char *from, QByteArray input)
{
    const iconv_t converter = iconv_open(to, from);
    if (converter == iconv_t(-1))
        qFatal("iconv knows no conversion from %s to %s", from, to);
    // No character of either encoding takes more than three times its bytes in the other.
    QByteArray output(input.size() * 3, Qt::Uninitialized);
    char *source = input.data();
    size_t sourceLeft = size_t(input.size());
    char *target = output.data();
    size_t targetLeft = size_t(output.size());
    // Failure is only -1; other results count characters that were converted irreversibly. The
    // call also advances the pointers and lowers the remaining sizes.
    const bool isConverted = iconv(converter, &source, &sourceLeft, &target, &targetLeft) != size_t(-1);
    iconv_close(converter);
    if (!isConverted)
        return {};
    // What is left of the target was never written. "AB" reserves 6 bytes and fills 2, so 4 are
    // cut off.
    output.chop(qsizetype(targetLeft));
    return output;
}

} // namespace

std::optional<QByteArray> toShiftJIS(QStringView text) { return convert("CP932", "UTF-8", text.toUtf8()); }

std::optional<QString> fromShiftJIS(const QByteArray &bytes)
{
    const std::optional<QByteArray> utf8 = convert("UTF-8", "CP932", bytes);
    return utf8 ? std::optional(QString::fromUtf8(*utf8)) : std::nullopt;
}

} // namespace Orvane
