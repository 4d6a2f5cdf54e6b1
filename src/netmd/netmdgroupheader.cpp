/*
 * Prepares titles for the raw title a disc stores, where "//" parts the entries and "0;" marks the
 * disc's own title. withTitle swaps that one entry in an existing raw title, while rawTitle builds
 * the whole text from a list of groups; both rely on checkName to keep a name from breaking the
 * entries apart. Neither encodes: replacement joins normalizing, comparing, withTitle and
 * encodeTitle into one step.
 */
#include "netmdgroupheader.h"

#include "netmderror.h"
#include "shiftjis.h"

#include <QTextBoundaryFinder>

#include <algorithm>

namespace Orvane {

using namespace Qt::StringLiterals;

namespace {

const QString separator = u"//"_s;

QString scalarTexts(const QString &character)
{
    QStringList texts;
    for (const char32_t scalar : character.toStdU32String())
        texts << QString::asprintf("U+%04X", unsigned(scalar));
    return texts.join(u' ');
}

} // namespace

QByteArray NetMDGroupHeader::encodeTitle(const QString &text)
{
    constexpr qsizetype largest = 65535;
    const std::optional<QByteArray> bytes = toShiftJIS(text);
    if (!bytes) {
        // The whole text failed, so each visible character is tried alone to name the first
        // culprit. Going by grapheme keeps a character made of several code points together, and
        // scalarTexts lists them all.
        QTextBoundaryFinder finder(QTextBoundaryFinder::Grapheme, text);
        for (qsizetype start = 0, end; (end = finder.toNextBoundary()) != -1; start = end) {
            const QString character = text.sliced(start, end - start);
            if (!toShiftJIS(character))
                throw NetMDError::invalidTitle(tr("enthält das nicht unterstützte Zeichen „%1“ (%2)")
                                                   .arg(character, scalarTexts(character)));
        }
        // Reached when each character converts alone but the text as a whole doesn't.
        throw NetMDError::invalidTitle(tr("enthält Zeichen außerhalb von Shift-JIS"));
    }
    // The limit counts encoded bytes, not characters.
    if (bytes->size() > largest)
        throw NetMDError::invalidTitle(
            tr("ist mit %1 Bytes länger als die zulässigen %2 Bytes").arg(bytes->size()).arg(largest));
    return *bytes;
}

QString NetMDGroupHeader::normalizedTransferTitle(const QString &text)
{
    static const std::pair<QString, QString> replacements[] {
        { u"ä"_s, u"ae"_s },
        { u"ö"_s, u"oe"_s },
        { u"ü"_s, u"ue"_s },
        { u"Ä"_s, u"AE"_s },
        { u"Ö"_s, u"OE"_s },
        { u"Ü"_s, u"UE"_s },
        { u"ß"_s, u"ss"_s },
        { u"\u2018"_s, u"'"_s },
        { u"\u2019"_s, u"'"_s },
        { u"\u201a"_s, u"'"_s },
        { u"\u201b"_s, u"'"_s },
        { u"\u201c"_s, u"\""_s },
        { u"\u201d"_s, u"\""_s },
        { u"\u201e"_s, u"\""_s },
        { u"\u201f"_s, u"\""_s },
        { u"\u2013"_s, u"-"_s },
        { u"\u2014"_s, u"-"_s },
        { u"\u2212"_s, u"-"_s },
        { u"\u2026"_s, u"..."_s },
    };
    // Composing comes first because the table holds single characters: "u" followed by a combining
    // diaeresis becomes "ü" here and only then "ue".
    QString title = text.normalized(QString::NormalizationForm_C);
    for (const auto &[old, replacement] : replacements)
        title.replace(old, replacement);
    for (QChar &character : title) {
        if (character.category() == QChar::Separator_Space)
            character = u' ';
    }
    return title.trimmed();
}

bool NetMDGroupHeader::hasGroups(const QString &rawTitle)
{
    return rawTitle.contains(separator) && rawTitle.contains(u';');
}

void NetMDGroupHeader::checkName(const QString &name)
{
    if (name.contains(separator))
        throw NetMDError::invalidTitle(tr("enthält „//“, das auf der MiniDisc Gruppen trennt"));
    // It would run into the separator that follows.
    if (name.endsWith(u'/'))
        throw NetMDError::invalidTitle(tr("endet mit „/“, was auf einer MiniDisc mit Gruppen nicht geht"));
}

// It must not read as a group header.
QString NetMDGroupHeader::rawTitleWithoutGroups(const QString &title)
{
    // checkName throws here for the "//" that hasGroups has found. "Live//Berlin" has no ";" and
    // passes.
    if (hasGroups(title))
        checkName(title);
    return title;
}

std::optional<QByteArray> NetMDGroupHeader::replacement(const NetMDDiscInfo &disc, const QString &title)
{
    const QString wanted = normalizedTransferTitle(title);
    // disc.title is compared as it stands, so a disc titled "Grüße" differs from the wanted
    // "Gruesse" and gets the new spelling.
    if (wanted.isEmpty() || wanted == disc.title)
        return {};
    return encodeTitle(withTitle(disc.rawTitle, wanted));
}

QString NetMDGroupHeader::withTitle(const QString &rawTitle, const QString &title)
{
    if (!hasGroups(rawTitle))
        return rawTitleWithoutGroups(title);
    checkName(title);
    // Empty entries are kept: "0;Live//1-3;Side A//" splits into three, the last one empty, and
    // joining them restores the closing "//".
    QStringList entries = rawTitle.split(separator);
    const QString entry = u"0;"_s + title;
    const auto old
        = std::ranges::find_if(entries, [](const QString &text) { return text.startsWith(u"0;"); });
    if (old != entries.end())
        *old = entry;
    else
        entries.prepend(entry);
    return entries.join(separator);
}

QString NetMDGroupHeader::rawTitle(const QString &title, const std::vector<NetMDGroupInfo> &groups)
{
    if (groups.empty())
        return rawTitleWithoutGroups(title);
    checkName(title);
    QString raw = u"0;"_s + title + separator;
    for (const NetMDGroupInfo &group : groups) {
        checkName(group.name);
        if (group.name.isEmpty())
            throw NetMDError::invalidTitle(tr("ist bei einer Gruppe leer"));
        const std::vector<int> &numbers = group.trackNumbers;
        // Each run of consecutive numbers becomes an entry of its own, so 1, 2, 3, 5 in group A
        // gives "1-3;A//5;A//". A group without tracks writes nothing.
        for (size_t first = 0, next; first < numbers.size(); first = next) {
            next = first + 1;
            while (next < numbers.size() && numbers[next] == numbers[next - 1] + 1)
                ++next;
            raw += QString::number(numbers[first]);
            if (next > first + 1)
                raw += u'-' + QString::number(numbers[next - 1]);
            raw += u';' + group.name + separator;
        }
    }
    return raw;
}

} // namespace Orvane
