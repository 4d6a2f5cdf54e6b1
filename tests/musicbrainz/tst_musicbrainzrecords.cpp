/*
 * Checks that search kinds are found by their exact stored names and that cover choices get a
 * readable title from their types and front flag.
 */
#include "musicbrainz/musicbrainzrecords.h"

#include <QTest>

using namespace Orvane;
using namespace Qt::StringLiterals;

class TestMusicBrainzRecords : public QObject
{
    Q_OBJECT

private slots:
    void namesSearchKinds();
    void labelsCovers();
};

void TestMusicBrainzRecords::namesSearchKinds()
{
    QCOMPARE(musicBrainzSearchKind(u"Albumtitel"_s), MusicBrainzSearchKind::Album);
    // Part of a name is no match.
    QCOMPARE(musicBrainzSearchKind(u"Album"_s), std::nullopt);
    // Writing a kind and reading it back has to give the same kind, for all of them.
    for (const MusicBrainzSearchKind kind : allMusicBrainzSearchKinds)
        QCOMPARE(musicBrainzSearchKind(rawValue(kind)), kind);
}

void TestMusicBrainzRecords::labelsCovers()
{
    QCOMPARE((CoverArtChoice { .types = { u"Front"_s, u"Booklet"_s }, .isFront = true }).title(),
        u"Front Cover · Front, Booklet"_s);
    QCOMPARE((CoverArtChoice { .types = { u"Back"_s } }).title(), u"Back"_s);
    QCOMPARE(CoverArtChoice().title(), u"Weiteres Cover"_s);
    QCOMPARE((CoverArtChoice { .isFront = true }).title(), u"Front Cover · Weiteres Cover"_s);
}

QTEST_MAIN(TestMusicBrainzRecords)
#include "tst_musicbrainzrecords.moc"
