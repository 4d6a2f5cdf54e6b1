/*
 * Changes a list model at random, 500 times over, and checks that ListRows::update() brings it to
 * the wanted rows without losing the identity of those that stay. Persistent indexes taken before
 * each change serve as the witnesses, and Qt's model tester watches the signals for consistency.
 */
#include "base/listrows.h"

#include <QAbstractItemModelTester>
#include <QRandomGenerator>
#include <QTest>

using namespace Orvane;

namespace {

struct Row
{
    // The id tells which row it is, while the text may change in a row that stays. Equality
    // compares both, so an update that overlooks a new text is noticed.
    int id = 0;
    int text = 0;

    bool operator==(const Row &) const = default;
};

class Model : public QAbstractListModel
{
public:
    void show(const std::vector<Row> &rows) { ListRows::update(*this, m_rows, rows, &Row::id); }
    const std::vector<Row> &rows() const { return m_rows; }

    int rowCount(const QModelIndex &parent = {}) const override
    {
        return parent.isValid() ? 0 : int(m_rows.size());
    }
    QVariant data(const QModelIndex &index, int role) const override
    {
        return role == Qt::UserRole ? QVariant(m_rows[size_t(index.row())].id) : QVariant();
    }

private:
    // Announcing inserted, removed or moved rows takes protected functions of the model, hence the
    // friend.
    friend ListRows;

    std::vector<Row> m_rows;
};

} // namespace

class TestListRows : public QObject
{
    Q_OBJECT

private slots:
    // Whatever becomes of a list, a row that stays is still the same row to whoever holds on to it.
    void everyChangeKeepsTheRowsThatStay()
    {
        Model model;
        const QAbstractItemModelTester tester(&model, QAbstractItemModelTester::FailureReportingMode::QtTest);
        // The fixed seed repeats the same changes in each run, so that a failure can be
        // reproduced.
        QRandomGenerator random(7);
        for (int round = 0; round < 500; ++round) {
            std::vector<Row> wanted;
            for (int id = 0; id < 12; ++id) {
                // An id is taken in two of three cases, so about 8 of the 12 are in a list, and
                // neighbouring rounds differ by insertions, removals and, after the shuffle,
                // moves.
                if (random.bounded(3) > 0)
                    wanted.push_back({ id, random.bounded(2) });
            }
            std::shuffle(wanted.begin(), wanted.end(), random);

            std::vector<std::pair<int, QPersistentModelIndex>> held;
            for (int row = 0; row < model.rowCount(); ++row)
                held.emplace_back(model.rows()[size_t(row)].id, model.index(row));
            model.show(wanted);
            QVERIFY(model.rows() == wanted);
            for (const auto &[id, index] : held) {
                const bool stays = std::ranges::find(wanted, id, &Row::id) != wanted.end();
                // Resetting the model would also show the right rows, but it would invalidate
                // every index held and fail here.
                QCOMPARE(index.isValid(), stays);
                if (stays)
                    QCOMPARE(index.data(Qt::UserRole).toInt(), id);
            }
        }
    }
};

QTEST_GUILESS_MAIN(TestListRows)
#include "tst_listrows.moc"
