/*
 * Keeps the list of saved designs in memory and lets a file follow it through jobs on a queue.
 * put() and remove() change a copy and hand it to write(), which stores it as the newest list and
 * queues writeNewest(). The jobs share ownership of the File, so they can still finish when the
 * archive is gone. A list saved before finishReading() is marked incomplete, and its job puts the
 * designs read from the file in front.
 */
#include "labeldesignarchive.h"

#include <algorithm>

namespace Orvane {

namespace {

SavedLabelDesigns joined(SavedLabelDesigns first, const SavedLabelDesigns &second)
{
    first.insert(first.end(), second.begin(), second.end());
    return first;
}

} // namespace

LabelDesignArchive::LabelDesignArchive(
    const QString &folder, LabelTemplateRepository::Content content, SerialQueue &queue)
    : m_queue(queue)
    , m_file(new File { .repository { folder, content } })
{
}

QFuture<Outcome<SavedLabelDesigns>> LabelDesignArchive::startReading()
{
    // The File keeps the result too, for writes made before finishReading(). Their jobs need it,
    // so reading has to be queued first.
    return m_queue.attempt([file = m_file] { return file->readDesigns = file->repository.read(); });
}

void LabelDesignArchive::finishReading(const Outcome<SavedLabelDesigns> &read)
{
    // What was saved meanwhile comes last.
    m_designs = joined(read.value.value_or(SavedLabelDesigns()), m_designs);
    m_isRead = true;
}

// The pointer leads into the list and lasts only until the list next changes.
const SavedLabelDesign *LabelDesignArchive::design(const QString &id) const
{
    const SavedLabelDesigns &known = designs();
    const auto found = std::ranges::find(known, id, &SavedLabelDesign::id);
    return found == known.end() ? nullptr : &*found;
}

LabelDesignArchive::Written LabelDesignArchive::put(const SavedLabelDesign &design)
{
    SavedLabelDesigns changed = m_designs;
    const auto known = std::ranges::find(changed, design.id, &SavedLabelDesign::id);
    if (known == changed.end())
        changed.push_back(design);
    else
        *known = design;
    return write(std::move(changed));
}

LabelDesignArchive::Written LabelDesignArchive::remove(const QString &id)
{
    SavedLabelDesigns changed = m_designs;
    std::erase_if(changed, [&](const SavedLabelDesign &design) { return design.id == id; });
    return write(std::move(changed));
}

LabelDesignArchive::Written LabelDesignArchive::write(SavedLabelDesigns designs)
{
    {
        const std::scoped_lock lock(m_file->mutex);
        m_file->newest = List { designs, m_isRead };
    }
    m_designs = std::move(designs);
    return m_queue.run([file = m_file] { return writeNewest(*file); });
}

Outcome<std::monostate> LabelDesignArchive::writeNewest(File &file)
{
    // Taking the list out leaves none for the jobs behind: after three quick saves, the first job
    // may write the third list, and the other two just report its result.
    const std::optional<List> list = [&file] {
        const std::scoped_lock lock(file.mutex);
        return std::exchange(file.newest, {});
    }();
    // An earlier call has written this one's changes as well.
    if (!list)
        return file.lastWrite;
    file.lastWrite = attempt([&] {
        file.repository.save(list->isComplete ? list->designs : joined(file.readDesigns, list->designs));
    });
    return file.lastWrite;
}

} // namespace Orvane
