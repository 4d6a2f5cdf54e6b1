/*
 * Builds the German messages for label files that can't be used, each naming the field, entry or
 * path concerned.
 */
#include "labelfileerror.h"

#include <QDir>

namespace Orvane {

LabelFileError LabelFileError::missing(const QString &field)
{
    return LabelFileError(tr("Das Feld „%1“ fehlt.").arg(field));
}

LabelFileError LabelFileError::invalid(const QString &field)
{
    return LabelFileError(tr("Das Feld „%1“ hat einen ungültigen Wert.").arg(field));
}

LabelFileError LabelFileError::notFinite(const QString &field)
{
    return LabelFileError(tr("Das Feld „%1“ ist keine endliche Zahl.").arg(field));
}

LabelFileError LabelFileError::notAList()
{
    return LabelFileError(tr("Die Datei ist beschädigt oder enthält etwas anderes."));
}

LabelFileError LabelFileError::inEntry(qsizetype index, const QString &problem)
{
    // The message counts from 1, so index 2 reads "Eintrag 3". The number goes in first: a "%1"
    // that happens to be in the problem's text is then not taken for a place to fill.
    return LabelFileError(tr("Eintrag %1: %2").arg(index + 1).arg(problem));
}

LabelFileError LabelFileError::changedMeanwhile(const QString &path)
{
    return LabelFileError(
        tr("„%1“ wurde von einem anderen Programm geändert. Starte Orvane neu, um die Datei "
           "wieder zu lesen.")
            .arg(QDir::toNativeSeparators(path)));
}

} // namespace Orvane
