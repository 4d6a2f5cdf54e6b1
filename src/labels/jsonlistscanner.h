#pragma once

#include <QByteArray>

#include <vector>

namespace Orvane {

// Finds where the objects of a JSON array lie, while its text comes in piece by piece. What the objects hold
// is not looked at.
class JsonListScanner
{
public:
    struct Span
    {
        qint64 start = 0;
        qint64 size = 0;
    };

    // Both throw a LabelFileError for anything but an array of objects.
    void feed(const QByteArray &piece);
    std::vector<Span> finish();

private:
    enum class Place { BeforeList, BeforeFirst, InObject, AfterObject, BeforeNext, AfterList };

    void take(char character, qint64 position);

    Place m_place = Place::BeforeList;
    bool m_isInText = false;
    bool m_isEscaped = false;
    int m_depth = 0;
    qint64 m_position = 0;
    std::vector<Span> m_objects;
};

} // namespace Orvane
