/*
 * Starts the benchmarks and holds the helpers that time work and print results. main() goes
 * through a table of subjects and runs all of them or those named as arguments. printTime() and
 * race() both end in printFigure(), which sets a figure beside its limit. A missed limit shows
 * only in the printed line; the exit code stays 0.
 */
#include "benchmarks.h"

#include <QGuiApplication>
#include <QLoggingCategory>
#include <QStandardPaths>
#include <QTextStream>

#include <array>

using namespace Orvane;
using namespace Qt::StringLiterals;

namespace {

struct Subject
{
    const char *name;
    void (*run)();
};

// The subjects run in this order, whatever the order of the arguments.
constexpr std::array subjects { Subject { "collection", Benchmarks::collection },
    Subject { "musicindex", Benchmarks::musicIndex }, Subject { "conversion", Benchmarks::conversion },
    Subject { "flacencoding", Benchmarks::flacEncoding }, Subject { "folderscan", Benchmarks::folderScan },
    Subject { "filecheck", Benchmarks::fileCheck }, Subject { "labelfiles", Benchmarks::labelFiles },
    Subject { "longplay", Benchmarks::longPlay }, Subject { "deck", Benchmarks::deck },
    Subject { "discreading", Benchmarks::discReading }, Subject { "discbackup", Benchmarks::discBackup },
    Subject { "labeldrawing", Benchmarks::labelDrawing },
    Subject { "labeldragging", Benchmarks::labelDragging },
    Subject { "labelprinting", Benchmarks::labelPrinting } };

} // namespace

void Benchmarks::printFigure(const QString &what, double figure, double allowed, const QString &unit)
{
    // The figure is compared before it is rounded: 16.04 against 16 prints as 16.0 and is still
    // missed, while an equal figure passes. The end of line also flushes, so each result shows at
    // once.
    QTextStream(stdout) << what.leftJustified(48) << QString::number(figure, 'f', 1).rightJustified(9) << ' '
                        << unit << "   allowed " << QString::number(allowed, 'f', 1)
                        << (figure > allowed ? "   MISSED" : "") << Qt::endl;
}

void Benchmarks::printTime(const QString &what, double milliseconds, double allowedMilliseconds)
{
    printFigure(what, milliseconds, allowedMilliseconds, u"ms"_s);
}

double Benchmarks::timeOf(const std::function<void()> &work)
{
    QElapsedTimer timer;
    timer.start();
    work();
    return double(timer.nsecsElapsed()) / 1e6;
}

void Benchmarks::race(
    const QString &what, const std::function<void()> &work, const std::function<void()> &peersWork)
{
    double best = 1e9;
    double peersBest = 1e9;
    // The two take turns, so a busy spell of the machine tends to hit both, and the best of seven
    // runs counts. Without peersWork the limit stays at 1e9 ms.
    for (int run = 0; run < 7; ++run) {
        best = std::min(best, timeOf(work));
        if (peersWork)
            peersBest = std::min(peersBest, timeOf(peersWork));
    }
    printTime(what, best, peersBest);
}

bool Benchmarks::isInstalled(const QString &program)
{
    const bool isFound = !QStandardPaths::findExecutable(program).isEmpty();
    if (!isFound)
        qWarning("%s is not installed, so there is nothing to compare with.", qPrintable(program));
    return isFound;
}

// Without arguments all subjects, else the named ones.
int main(int argc, char **argv)
{
    // Pictures are drawn without a screen.
    qputenv("QT_QPA_PLATFORM", "offscreen");
    // Two pixels a point, as on large screens.
    qputenv("QT_SCALE_FACTOR", "2");
    // Must come after the two variables above, which Qt reads when the application is made.
    const QGuiApplication application(argc, argv);
    QLoggingCategory::setFilterRules(u"*.info=false"_s);
    const QStringList wanted = application.arguments().mid(1);
    for (const Subject &subject : subjects) {
        // Names must match exactly; an unknown one is passed over without a word.
        if (wanted.isEmpty() || wanted.contains(QLatin1StringView(subject.name)))
            subject.run();
    }
}
