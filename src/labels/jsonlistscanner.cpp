/*
 * Walks through JSON text one character at a time and notes where each object of the outer array
 * starts and how long it is. feed skips through quoted text and hands the rest to take, which
 * moves m_place along the array's grammar. All state lives in members, so a piece may end
 * anywhere, even within an escape. finish comes last.
 */
#include "jsonlistscanner.h"

#include "labelfileerror.h"

#include <algorithm>

namespace Orvane {

void JsonListScanner::feed(const QByteArray &piece)
{
    const char *const start = piece.constData();
    const char *const end = start + piece.size();
    for (const char *next = start; next != end; ++next) {
        if (!m_isInText) {
            take(*next, m_position + (next - start));
            continue;
        }
        // Skips the character after a backslash, so that an escaped quote doesn't end the text.
        // The flag also carries over when the backslash was a piece's last character.
        if (std::exchange(m_isEscaped, false))
            continue;
        // Nearly all of the file are pictures as text.
        next = std::find_if(next, end, [](char character) { return character == '"' || character == '\\'; });
        // Leaves before the loop's increment would step past the end.
        if (next == end)
            break;
        m_isEscaped = *next == '\\';
        m_isInText = m_isEscaped;
    }
    m_position += piece.size();
}

void JsonListScanner::take(char character, qint64 position)
{
    if (m_place == Place::InObject) {
        m_isInText = character == '"';
        if (character == '{' || character == '[') {
            // Braces and brackets share one count and aren't matched with each other. Those within
            // text never get here.
            ++m_depth;
        } else if ((character == '}' || character == ']') && --m_depth == 0) {
            // For [{"a":1}] the object starts at 1 and its brace closes at 7, so the size is 7 + 1
            // - 1 = 7.
            m_objects.back().size = position + 1 - m_objects.back().start;
            m_place = Place::AfterObject;
        }
        return;
    }
    if (character == ' ' || character == '\n' || character == '\r' || character == '\t')
        return;

    const bool canBegin = m_place == Place::BeforeFirst || m_place == Place::BeforeNext;
    // BeforeNext is left out, so a comma right before the closing bracket is refused.
    const bool canEnd = m_place == Place::BeforeFirst || m_place == Place::AfterObject;
    if (character == '{' && canBegin) {
        m_objects.push_back({ position, 0 });
        m_depth = 1;
        m_place = Place::InObject;
    } else if (character == ',' && m_place == Place::AfterObject) {
        m_place = Place::BeforeNext;
    } else if (character == ']' && canEnd) {
        m_place = Place::AfterList;
    } else if (character == '[' && m_place == Place::BeforeList) {
        m_place = Place::BeforeFirst;
    } else {
        throw LabelFileError::notAList();
    }
}

std::vector<JsonListScanner::Span> JsonListScanner::finish()
{
    if (m_place != Place::AfterList)
        throw LabelFileError::notAList();
    return std::move(m_objects);
}

} // namespace Orvane
