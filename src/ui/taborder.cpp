/*
 * Restacks the rows of a list by their "index" property, because the Tab key follows the order of
 * the child items.
 */
#include "taborder.h"

#include <algorithm>

namespace Orvane {

void TabOrder::follow(QQuickItem *row)
{
    // While the list makes it.
    if (!row->parentItem())
        return;
    QList<QQuickItem *> rows = row->parentItem()->childItems();
    // Children without an index aren't rows and stay out of the sorting.
    rows.removeIf([](const QQuickItem *item) { return !item->property("index").isValid(); });
    const auto place = [](const QQuickItem *item) { return item->property("index").toInt(); };
    if (std::ranges::is_sorted(rows, {}, place))
        return;
    std::ranges::sort(rows, {}, place);
    for (int i = 1; i < rows.size(); ++i)
        rows[i]->stackAfter(rows[i - 1]);
}

} // namespace Orvane
