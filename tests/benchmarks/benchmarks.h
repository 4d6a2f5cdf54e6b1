#pragma once

#include <QElapsedTimer>
#include <QString>

#include <algorithm>
#include <functional>
#include <vector>

// One function for each subject, in a file of its own and in the table in main.cpp.
namespace Orvane::Benchmarks {

void collection();
void musicIndex();
void conversion();
void flacEncoding();
void folderScan();
void fileCheck();
void labelFiles();
void longPlay();
void deck();
void discReading();
void discBackup();
void labelDrawing();
void labelDragging();
void labelPrinting();

void printFigure(const QString &what, double figure, double allowed, const QString &unit);
void printTime(const QString &what, double milliseconds, double allowedMilliseconds);

// Prints the median of some runs beside the time that is allowed.
template <class Work>
void measure(const QString &what, double allowedMilliseconds, Work work)
{
    std::vector<double> times;
    for (int run = 0; run < 9; ++run) {
        QElapsedTimer timer;
        timer.start();
        work();
        times.push_back(double(timer.nsecsElapsed()) / 1e6);
    }
    std::ranges::sort(times);
    printTime(what, times[times.size() / 2], allowedMilliseconds);
}

double timeOf(const std::function<void()> &work);
// The best time of each; in turns, so that what else the machine does meets both.
void race(const QString &what, const std::function<void()> &work, const std::function<void()> &peersWork);
// Says so when there is nothing to compare with.
bool isInstalled(const QString &program);

} // namespace Orvane::Benchmarks
