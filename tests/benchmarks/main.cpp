#include "benchmarks.h"

#include <QCoreApplication>
#include <QLoggingCategory>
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

constexpr std::array subjects { Subject { "collection", Benchmarks::collection },
    Subject { "musicindex", Benchmarks::musicIndex }, Subject { "conversion", Benchmarks::conversion },
    Subject { "flacencoding", Benchmarks::flacEncoding }, Subject { "folderscan", Benchmarks::folderScan },
    Subject { "discreading", Benchmarks::discReading } };

} // namespace

void Benchmarks::printTime(const QString &what, double milliseconds, double allowedMilliseconds)
{
    QTextStream(stdout) << what.leftJustified(48) << QString::number(milliseconds, 'f', 1).rightJustified(9)
                        << " ms   allowed " << allowedMilliseconds
                        << (milliseconds > allowedMilliseconds ? "   MISSED" : "") << Qt::endl;
}

// Without arguments all subjects, else the named ones.
int main(int argc, char **argv)
{
    const QCoreApplication application(argc, argv);
    QLoggingCategory::setFilterRules(u"*.info=false"_s);
    const QStringList wanted = application.arguments().mid(1);
    for (const Subject &subject : subjects) {
        if (wanted.isEmpty() || wanted.contains(QLatin1StringView(subject.name)))
            subject.run();
    }
}
