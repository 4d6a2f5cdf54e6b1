/*
 * Sorts and folds text with ICU. compare() and sortKey() share one collator, made on first use for
 * the system's language, and both settle its ties by the UTF-8 bytes, so keys compared byte by
 * byte follow the order of compare(). The two folding functions do without the collator: they fold
 * case and normalise, so that different spellings of a text become equal.
 */
#include "textorder.h"

#include <QLocale>

#include <unicode/coll.h>
#include <unicode/normalizer2.h>
#include <unicode/uchar.h>
#include <unicode/unistr.h>

#include <memory>

namespace Orvane::TextOrder {

namespace {

// Borrows the characters without copying, so the QString must outlive the result.
icu::UnicodeString unicode(const QString &text)
{
    return icu::UnicodeString(false, reinterpret_cast<const char16_t *>(text.utf16()), int(text.size()));
}

QString text(const icu::UnicodeString &unicode)
{
    return QString::fromUtf16(unicode.getBuffer(), unicode.length());
}

QString localeName()
{
    // The C locale has no order of its own; the program's first language stands in for it.
    const QLocale system = QLocale::system();
    return system.language() == QLocale::C ? QStringLiteral("de_DE") : system.name();
}

const icu::Collator &collator()
{
    static const std::unique_ptr<const icu::Collator> instance = [] {
        UErrorCode status = U_ZERO_ERROR;
        std::unique_ptr<icu::Collator> made(
            icu::Collator::createInstance(icu::Locale(localeName().toLatin1().constData()), status));
        if (U_FAILURE(status) || !made)
            qFatal("The system's data for sorting text is missing: %s", u_errorName(status));
        // At this strength accents count and case doesn't; with numeric order, "Track 2" comes
        // before "Track 10".
        made->setStrength(icu::Collator::SECONDARY);
        made->setAttribute(UCOL_NUMERIC_COLLATION, UCOL_ON, status);
        return std::unique_ptr<const icu::Collator>(std::move(made));
    }();
    return *instance;
}

} // namespace

int compare(const QString &left, const QString &right)
{
    UErrorCode status = U_ZERO_ERROR;
    const int order = collator().compare(unicode(left), unicode(right), status);
    // "a" and "A" tie in the collator; by bytes, 0x41 puts "A" first.
    return order != 0 ? order : left.toUtf8().compare(right.toUtf8());
}

QByteArray sortKey(const QString &text)
{
    const icu::UnicodeString source = unicode(text);
    // A guess: ten UTF-16 units get 56 bytes. getSortKey() returns the length it needs even when
    // that is more, and a second call then fills the larger buffer.
    QByteArray key(source.length() * 4 + 16, Qt::Uninitialized);
    int32_t length
        = collator().getSortKey(source, reinterpret_cast<uint8_t *>(key.data()), int32_t(key.size()));
    if (length > key.size()) {
        key.resize(length);
        length = collator().getSortKey(source, reinterpret_cast<uint8_t *>(key.data()), int32_t(key.size()));
    }
    // Ends in a zero byte; what follows only separates texts that the order holds for equal.
    key.resize(length);
    return key + text.toUtf8();
}

// Keys made under another locale or collator version don't compare with new ones; a changed text
// here shows that.
QString keyVersion()
{
    UVersionInfo version;
    collator().getVersion(version);
    return QStringLiteral("%1 %2.%3.%4.%5")
        .arg(localeName())
        .arg(version[0])
        .arg(version[1])
        .arg(version[2])
        .arg(version[3]);
}

QString withoutCase(const QString &source)
{
    // Folding makes "ß" into "ss"; composing afterwards makes "é" the same whether it came as one
    // character or as e with a combining accent.
    icu::UnicodeString folded = icu::UnicodeString(unicode(source)).foldCase();
    UErrorCode status = U_ZERO_ERROR;
    return text(icu::Normalizer2::getNFCInstance(status)->normalize(folded, status));
}

QString withoutCaseAndAccents(const QString &source)
{
    UErrorCode status = U_ZERO_ERROR;
    // Decomposed, "é" is an e and a non-spacing mark, which the loop drops; "ø" doesn't decompose
    // and stays.
    const icu::UnicodeString decomposed = icu::Normalizer2::getNFDInstance(status)->normalize(
        icu::UnicodeString(unicode(source)).foldCase(), status);
    icu::UnicodeString bare;
    for (int32_t index = 0; index < decomposed.length(); index = decomposed.moveIndex32(index, 1)) {
        const UChar32 character = decomposed.char32At(index);
        if (u_charType(character) != U_NON_SPACING_MARK)
            bare.append(character);
    }
    // Puts back together what only the decomposing split, such as Korean syllables.
    return text(icu::Normalizer2::getNFCInstance(status)->normalize(bare, status));
}

} // namespace Orvane::TextOrder
