#pragma once

#include <QString>

#include <optional>

namespace Orvane {

// Tells a folder from another one that stands at the same path, such as the empty place of an unmounted disk.
struct FolderIdentity
{
    QString filesystem;
    QString folder;

    bool operator==(const FolderIdentity &) const = default;
};

// Absent when no folder is there.
std::optional<FolderIdentity> folderIdentity(const QString &path);

// The folder that had this identity at this path: there, or under another name beside it. Else absent.
std::optional<QString> findFolder(const QString &lastKnownPath, const FolderIdentity &identity);

} // namespace Orvane
