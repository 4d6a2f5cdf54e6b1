#pragma once

#include <atomic>
#include <cstddef>
#include <memory>

namespace Orvane {

// Hands items from one thread to one other without locks. All of its memory is taken at the beginning.
//   if (Item *item = ring.free()) { fill(*item); ring.push(); }
//   while (Item *item = ring.front()) { use(*item); ring.pop(); }
template <class Item, std::size_t capacity>
class StudioRing
{
public:
    // Null when it is full.
    Item *free()
    {
        const std::size_t end = m_end.load(std::memory_order_relaxed);
        const bool isFull = end - m_begin.load(std::memory_order_acquire) == capacity;
        return isFull ? nullptr : &m_items[end % capacity];
    }
    void push() { m_end.fetch_add(1, std::memory_order_release); }

    // From any thread; it may have changed by then.
    std::size_t count() const { return m_end - m_begin; }

    // Null when it is empty.
    Item *front()
    {
        const std::size_t begin = m_begin.load(std::memory_order_relaxed);
        const bool isEmpty = begin == m_end.load(std::memory_order_acquire);
        return isEmpty ? nullptr : &m_items[begin % capacity];
    }
    void pop() { m_begin.fetch_add(1, std::memory_order_release); }

private:
    std::unique_ptr<Item[]> m_items = std::make_unique<Item[]>(capacity);
    alignas(64) std::atomic<std::size_t> m_begin = 0;
    alignas(64) std::atomic<std::size_t> m_end = 0;
};

} // namespace Orvane
