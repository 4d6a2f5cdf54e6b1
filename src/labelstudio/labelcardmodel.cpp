/*
 * Splits a set of labels into cards of one label each and limits how often they are rebuilt. The
 * first setLabels() updates at once and starts a pause of 100 ms; calls during it just replace the
 * stored set if the profile ids are the same in the same order. When the pause ends, update()
 * shows the latest set.
 */
#include "labelcardmodel.h"

#include "labels/labelmeasures.h"

#include "base/listrows.h"

#include <algorithm>

namespace Orvane {

LabelCardModel::LabelCardModel()
{
    m_pause.setSingleShot(true);
    m_pause.setInterval(100);
    connect(&m_pause, &QTimer::timeout, this, &LabelCardModel::update);
}

void LabelCardModel::setLabels(const LabelCombinedSet &set)
{
    m_labels = set;
    const auto id = [](const MiniDiscLabelSetOutput &output) { return output.profile.id; };
    const auto cardID = [id](const LabelCombinedSet &card) { return id(card.outputs.front()); };
    // A label added, removed or moved is shown without waiting. The running pause isn't started
    // anew here, so a long drag still shows its steps in between instead of nothing until it
    // stops.
    if (m_pause.isActive() && std::ranges::equal(set.outputs, m_cards, {}, id, cardID))
        return;
    update();
    m_pause.start();
}

void LabelCardModel::update()
{
    std::vector<LabelCombinedSet> cards;
    // Metadata and crop marks are copied into each card, so a change of either makes the cards
    // differ from the old ones. One output per card is what makes front() valid elsewhere.
    for (const MiniDiscLabelSetOutput &output : m_labels.outputs)
        cards.push_back({ { output }, m_labels.metadata, m_labels.printCropMarks });
    ListRows::update(
        *this, m_cards, cards, [](const LabelCombinedSet &card) { return card.outputs.front().profile.id; });
}

int LabelCardModel::rowCount(const QModelIndex &parent) const
{
    return parent.isValid() ? 0 : int(m_cards.size());
}

QVariant LabelCardModel::data(const QModelIndex &index, int role) const
{
    if (!checkIndex(index, CheckIndexOption::IndexIsValid))
        return {};
    const LabelCombinedSet &card = m_cards[size_t(index.row())];
    const MiniDiscLabelSetOutput &output = card.outputs.front();
    switch (role) {
    case ProfileID:
        return output.profile.id;
    case Title:
        return title(output.component);
    case IsBlank:
        return output.elements.empty();
    case Labels:
        return QVariant::fromValue(card);
    case SizeText:
        return labelSizeText(output.profile.dimensions);
    case WidthMM:
        return output.profile.dimensions.widthMM;
    case HeightMM:
        return output.profile.dimensions.heightMM;
    }
    return {};
}

QHash<int, QByteArray> LabelCardModel::roleNames() const
{
    return { { ProfileID, "profileID" }, { Title, "title" }, { IsBlank, "isBlank" }, { Labels, "labels" },
        { SizeText, "sizeText" }, { WidthMM, "widthMM" }, { HeightMM, "heightMM" } };
}

} // namespace Orvane
