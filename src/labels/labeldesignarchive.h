#pragma once

#include "labeltemplaterepository.h"

#include "base/serialqueue.h"

#include <QProperty>

#include <mutex>

namespace Orvane {

// All saved templates, or all label sets, on the main thread. The list changes at once and stays changed; the
// file follows on a worker, which finishes that also when the program ends.
class LabelDesignArchive
{
public:
    using Written = QFuture<Outcome<std::monostate>>;

    LabelDesignArchive(const QString &folder, LabelTemplateRepository::Content content, SerialQueue &queue);

    // Once, at the start. What it gives goes to finishReading().
    QFuture<Outcome<SavedLabelDesigns>> startReading();
    void finishReading(const Outcome<SavedLabelDesigns> &read);

    // In the order in which they were first saved.
    const SavedLabelDesigns &designs() const { return m_designs.value(); }
    // Null for an unknown id.
    const SavedLabelDesign *design(const QString &id) const;

    // Takes the place of the one with its id.
    Written put(const SavedLabelDesign &design);
    Written remove(const QString &id);

private:
    struct List
    {
        SavedLabelDesigns designs;
        bool isComplete = false;
    };

    struct File
    {
        LabelTemplateRepository repository;
        SavedLabelDesigns readDesigns;
        Outcome<std::monostate> lastWrite;

        // What is to be written next. Writes that the disk can't keep up with become one.
        std::mutex mutex;
        std::optional<List> newest;
    };

    Written write(SavedLabelDesigns designs);
    static Outcome<std::monostate> writeNewest(File &file);

    SerialQueue &m_queue;
    const std::shared_ptr<File> m_file;
    QProperty<SavedLabelDesigns> m_designs;
    // Until then the list lacks what the file holds.
    bool m_isRead = false;
};

} // namespace Orvane
