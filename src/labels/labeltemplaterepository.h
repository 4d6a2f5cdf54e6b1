#pragma once

#include "storedbytes.h"

#include <vector>

namespace Orvane {

struct LabelTemplate;
struct MiniDiscLabelSetProject;

// A saved template or label set as lists show it. All else is read from its bytes when it is opened.
struct SavedLabelDesign
{
    QString id;
    QString name;
    // Of a template, the label profile that it was made for; of a set, the disc (see LabelSetWorkflowDraft).
    QString reference;
    double createdAt = 0;
    StoredBytes bytes;

    bool operator==(const SavedLabelDesign &) const = default;
};

using SavedLabelDesigns = std::vector<SavedLabelDesign>;

// "Set 9" before "Set 10". Those of one name stay in order.
SavedLabelDesigns byName(SavedLabelDesigns designs);

SavedLabelDesign savedDesign(const LabelTemplate &design);
SavedLabelDesign savedDesign(const MiniDiscLabelSetProject &design);

// Throw what the bytes' reading throws, or a LabelFileError.
LabelTemplate openTemplate(const SavedLabelDesign &saved);
MiniDiscLabelSetProject openLabelSet(const SavedLabelDesign &saved);

// The file of all templates, or that of all label sets. With the covers of many discs it grows to hundreds of
// megabytes, so its records are neither kept in memory nor encoded anew for each save. Both functions block.
class LabelTemplateRepository
{
public:
    enum class Content { Templates, LabelSets };

    // The user's own folder, or one for tests.
    LabelTemplateRepository(const QString &folder, Content content);

    static QString userFolder();

    // Checks every record, on all processors at once: a single damaged one makes the file unreadable. A
    // missing file is an empty one.
    SavedLabelDesigns read();

    // A reader finds the old file or the new one. One that could not be read is moved aside first.
    void save(const SavedLabelDesigns &designs);

private:
    const Content m_content;
    const QString m_path;
    bool m_isUnreadable = false;
};

} // namespace Orvane
