#pragma once

#include "base/error.h"

#include <QCoreApplication>

namespace Orvane {

// What is wrong with the contents of a label file.
class LabelFileError : public ErrorType<LabelFileError>
{
    Q_DECLARE_TR_FUNCTIONS(LabelFileError)

public:
    using ErrorType::ErrorType;

    // "field" is a path like "layouts[1].elements[3].kind".
    static LabelFileError missing(const QString &field);
    static LabelFileError invalid(const QString &field);
    static LabelFileError notFinite(const QString &field);
    static LabelFileError notAList();
    // One entry, counted from 0, makes the whole file unreadable.
    static LabelFileError inEntry(qsizetype index, const QString &problem);
    static LabelFileError changedMeanwhile(const QString &path);
};

} // namespace Orvane
