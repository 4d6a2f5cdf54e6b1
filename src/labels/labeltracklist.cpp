/*
 * Joins titles into a numbered list, one per line, and leaves a title alone that already begins
 * with a number, a full stop and a space.
 */
#include "labeltracklist.h"

#include <QTextBoundaryFinder>

#include <unicode/uchar.h>

namespace Orvane {

using namespace Qt::StringLiterals;

namespace {

// Qt doesn't know that 一 is one.
bool isNumber(QStringView character)
{
    return u_getIntPropertyValue(UChar32(character.toUcs4().front()), UCHAR_NUMERIC_TYPE) != U_NT_NONE;
}

} // namespace

bool hasTrackNumberPrefix(const QString &title)
{
    QTextBoundaryFinder characters(QTextBoundaryFinder::Grapheme, title);
    qsizetype end = 0;
    // Goes by whole characters up to the first that is no number: "01. Intro" ends at 2, with ".
    // Intro" left over.
    for (qsizetype next; (next = characters.toNextBoundary()) != -1; end = next) {
        if (!isNumber(QStringView(title).sliced(end, next - end)))
            break;
    }
    return end > 0 && QStringView(title).sliced(end).startsWith(u". ");
}

QString numberedTrackList(const QStringList &titles)
{
    QStringList lines;
    // Titles with their own number count as well: "Intro", "07. Solo", "Outro" become "1. Intro",
    // "07. Solo", "3. Outro".
    for (const QString &title : titles)
        lines << (hasTrackNumberPrefix(title) ? title : u"%1. "_s.arg(lines.size() + 1) + title);
    return lines.join(u'\n');
}

} // namespace Orvane
