#pragma once

#include "library/netmddiscinfo.h"

#include <QByteArray>
#include <QCoreApplication>

namespace Orvane {

// Titles as they stand on the disc. A disc's raw title also names its groups:
//   "0;Live 1999//1-3;Side A//4;Encore//"
// Everything here throws NetMDError::invalidTitle for what the disc can't hold.
class NetMDGroupHeader
{
    Q_DECLARE_TR_FUNCTIONS(NetMDGroupHeader)

public:
    static QByteArray encodeTitle(const QString &text);
    // As a title is best written: what the recorders can't show, such as "ü" or "…", becomes "ue" or "...".
    static QString normalizedTransferTitle(const QString &text);

    // Whether the raw title names groups: "Live // Berlin" is only a title.
    static bool hasGroups(const QString &rawTitle);
    // What gives the disc another title: its whole raw title, encoded. Absent when the title is empty or the
    // disc has it already.
    static std::optional<QByteArray> replacement(const NetMDDiscInfo &disc, const QString &title);
    // The raw title with another disc title; its groups stay as they are, to the letter.
    static QString withTitle(const QString &rawTitle, const QString &title);
    // A raw title for these groups; just the title when there are none.
    static QString rawTitle(const QString &title, const std::vector<NetMDGroupInfo> &groups);

private:
    static void checkName(const QString &name);
    static QString rawTitleWithoutGroups(const QString &title);
};

} // namespace Orvane
