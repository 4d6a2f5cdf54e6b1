/*
 * Builds two sets of labels with fixed texts, colours and positions. Small helpers make one
 * element each and rest on one another: boundText() on text(), and text(), symbol(), shape() and
 * line() on element(). disc(), inlay() and spine() arrange such elements into one label, and the
 * two functions at the end pair these with profiles and the data from album(). Positions are plain
 * numbers worked out for the size given to profile(), so a change to one calls for a change to the
 * other.
 */
#include "samplelabels.h"

#include "democovers.h"

namespace Orvane {

using namespace Qt::StringLiterals;

namespace {

using Kind = LabelElementKind;

LabelDesignElement element(Kind kind, const QRectF &box, const QString &foreground = u"#111111"_s)
{
    // What isn't set here keeps the value that make() gives it; the other helpers then change only
    // what their kind needs.
    LabelDesignElement element = LabelDesignElement::make(kind, {});
    element.xMM = box.x();
    element.yMM = box.y();
    element.widthMM = box.width();
    element.heightMM = box.height();
    element.foregroundHex = foreground;
    return element;
}

LabelDesignElement text(
    const QRectF &box, const QString &text, double fontSize, const QString &foreground = u"#111111"_s)
{
    LabelDesignElement result = element(Kind::Text, box, foreground);
    result.text = text;
    result.fontSize = fontSize;
    // Border and alignment are set outright, so the callers' exceptions stand out: centered(), the
    // artist on the spines, and the framed paragraph.
    result.showsTextBorder = false;
    result.alignment = LabelTextAlignment::Leading;
    return result;
}

LabelDesignElement boundText(
    const QRectF &box, LabelDataBinding binding, double fontSize, const QString &foreground = u"#111111"_s)
{
    // The text stays empty, as the binding names the field of the metadata to show.
    LabelDesignElement result = text(box, {}, fontSize, foreground);
    result.dataBinding = binding;
    return result;
}

// Takes and returns a copy, so that calls can be nested, as in bold(centered(boundText(...))).
LabelDesignElement bold(LabelDesignElement element)
{
    element.isBold = true;
    return element;
}

LabelDesignElement centered(LabelDesignElement element)
{
    element.alignment = LabelTextAlignment::Center;
    return element;
}

// The name may carry a prefix, "custom:" or "badge:", or none. Only the badges are given a font
// size of their own, to suit their boxes; other symbols keep 14.
LabelDesignElement symbol(
    const QRectF &box, const QString &name, const QString &foreground = u"#111111"_s, double fontSize = 14)
{
    LabelDesignElement result = element(Kind::Symbol, box, foreground);
    result.symbolName = name;
    result.fontSize = fontSize;
    result.lineWidth = 0.25;
    return result;
}

// Without a background the colour is an empty string, and without a style the optional stays
// unset. The frames and rectangles in labelWithEveryKind() use both cases.
LabelDesignElement shape(Kind kind, const QRectF &box, const QString &border, const QString &background = {},
    std::optional<LabelShapeStyle> style = {})
{
    LabelDesignElement result = element(kind, box);
    result.borderHex = border;
    result.backgroundHex = background;
    result.shapeStyle = style;
    result.lineWidth = 0.3;
    return result;
}

LabelDesignElement line(const QRectF &box, const QString &foreground)
{
    LabelDesignElement result = element(Kind::Line, box, foreground);
    // The box's height doubles as the line's thickness, so a box 31 wide and 0.2 high is a line of
    // 0.2.
    result.lineWidth = box.height();
    return result;
}

MiniDiscLabelProfile profile(
    MiniDiscLabelArea area, double width, double height, std::optional<double> cornerRadius = {})
{
    // The area supplies the profile's first two values as well, so two profiles for one area
    // differ only in size. An unset corner radius is passed on as unset.
    return { rawValue(area), title(area), area, { width, height, cornerRadius } };
}

// The umlauts and the ampersand put text beyond plain ASCII on the labels. The track count has to
// agree with the eleven titles written out in inlay().
MiniDiscLabelSetMetadata album()
{
    MiniDiscLabelSetMetadata metadata;
    metadata.title = u"Licht über dem Hafen"_s;
    metadata.artist = u"Müller & Söhne"_s;
    metadata.year = u"1998"_s;
    metadata.trackCount = u"11"_s;
    metadata.discNumber = u"7"_s;
    metadata.mode = u"LP2"_s;
    metadata.coverData = demoCover(5);
    return metadata;
}

// For a label of 37 by 54. The cover fills the top 37 by 37, and the panel starts at 36.5, half a
// millimetre over the cover's edge, so that no gap can show between them. It ends at 36.5 + 17.5 =
// 54, the lower edge.
LabelDesignElements disc(const QString &dark, const QString &accent)
{
    return {
        element(Kind::Image, { 0, 0, 37, 37 }),
        shape(Kind::Rectangle, { 0, 36.5, 37, 17.5 }, dark, dark),
        bold(boundText({ 3, 38.2, 31, 6 }, LabelDataBinding::DiscTitle, 8, u"#FFFFFF"_s)),
        boundText({ 3, 43.6, 31, 4 }, LabelDataBinding::Artist, 6.5, accent),
        line({ 3, 48.3, 31, 0.2 }, u"#FFFFFF66"_s),
        symbol({ 2.6, 49.2, 4, 4 }, u"custom:minidisc"_s, u"#FFFFFF"_s),
        symbol({ 28, 49.2, 7, 4 }, u"badge:LP2"_s, u"#FFFFFF"_s, 5),
    };
}

// For a label of 53 by 72. In the band at the top, cover and texts both span 3 to 18, and the
// texts end at 21 + 29 = 50, which leaves the same margin of 3 on the right.
LabelDesignElements inlay(const QString &dark, const QString &accent)
{
    // Typed out rather than bound to the metadata. Eleven lines share a box 41 high, about 3.7
    // each, so more titles need a smaller font or a taller box; the box ends at 64.5, just above
    // the line at 66.
    const QString tracks = u"1. Ebbe\n2. Der lange Sommer\n3. Kräne im Nebel\n4. Nachtfähre\n5. Salz\n"
                           "6. Licht über dem Hafen\n7. Möwen\n8. Brief an Jonas\n9. Lotsen\n10. Ablegen\n"
                           "11. Was bleibt"_s;
    return {
        shape(Kind::Rectangle, { 0, 0, 53, 21 }, dark, dark),
        element(Kind::Image, { 3, 3, 15, 15 }),
        bold(boundText({ 21, 3, 29, 9.5 }, LabelDataBinding::DiscTitle, 10, u"#FFFFFF"_s)),
        boundText({ 21, 13, 29, 5 }, LabelDataBinding::Artist, 7.5, accent),
        text({ 4, 23.5, 45, 41 }, tracks, 7.5),
        line({ 4, 66, 45, 0.2 }, dark),
        symbol({ 4, 67.2, 3.4, 3.4 }, u"music.note"_s, dark),
        boundText({ 8.2, 67, 12, 3.8 }, LabelDataBinding::Year, 6.5, dark),
    };
}

// The number's box is twice as wide as the spine is high, and the rest follows from that. With 60
// by 3.5 it is 7 wide, the title starts at 8, and the artist's box runs from 36 to 59, 1 short of
// the end.
LabelDesignElements spine(double width, double height, const QString &dark, double fontSize)
{
    return {
        shape(Kind::Rectangle, { 0, 0, height * 2, height }, dark, dark),
        bold(centered(
            boundText({ 0, 0, height * 2, height }, LabelDataBinding::DiscNumber, fontSize, u"#FFFFFF"_s))),
        bold(boundText({ height * 2 + 1, 0, 30, height }, LabelDataBinding::DiscTitle, fontSize)),
        [&] {
            // No helper aligns to the trailing edge, so the element is made and changed in place,
            // within the list.
            LabelDesignElement artist
                = boundText({ width - 24, 0, 23, height }, LabelDataBinding::Artist, fontSize);
            artist.alignment = LabelTextAlignment::Trailing;
            return artist;
        }(),
    };
}

} // namespace

LabelCombinedSet sampleLabelSet()
{
    const QString dark = u"#1B4332"_s;
    const QString accent = u"#95D5B2"_s;
    // Each spine's width and height appear twice, for the profile and for spine(), and must stay
    // equal, or the artist no longer ends at the edge. Both spines share one layout and differ in
    // size and font.
    return {
        {
            { MiniDiscLabelComponent::Disc, profile(MiniDiscLabelArea::FrontDisc, 37, 54, 1.5),
                disc(dark, accent) },
            { MiniDiscLabelComponent::CaseOrInlay, profile(MiniDiscLabelArea::CaseLabel, 53, 72),
                inlay(dark, accent) },
            { MiniDiscLabelComponent::DiscSpine, profile(MiniDiscLabelArea::DiscSpine, 60, 3.5),
                spine(60, 3.5, dark, 6) },
            { MiniDiscLabelComponent::CaseSpine, profile(MiniDiscLabelArea::CaseSpine, 62, 5),
                spine(62, 5, dark, 7.5) },
        },
        album(),
        false,
        2,
    };
}

// One label of 68 by 68 that brings together variants which sampleLabelSet() lacks: rotated,
// italic and vertical text, a text border, the shape styles, and pictures of their own.
LabelCombinedSet labelWithEveryKind()
{
    const QString blue = u"#2B59C3"_s;
    // Too long for one line at this size in a box 40 wide, so it has to wrap, within a visible
    // border.
    LabelDesignElement paragraph = text({ 3, 3, 40, 15 },
        u"Die gesammelten Aufnahmen von Müller & Söhne, Teil 2: Lieder ohne Worte (Live in Köln)"_s, 9);
    paragraph.showsTextBorder = true;
    paragraph.lineWidth = 0.3;
    LabelDesignElement slanted = bold(text({ 45, 6, 20, 8 }, u"Kursiv"_s, 12, blue));
    slanted.isItalic = true;
    slanted.alignment = LabelTextAlignment::Trailing;
    slanted.rotationDegrees = 12;
    // As written, the box would reach 50.5 + 24 = 74.5, past the label's 68. A quarter turn about
    // its centre at 62.5, 40 makes it 59.5 to 65.5 across and 28 to 52 down.
    LabelDesignElement downward = boundText({ 50.5, 37, 24, 6 }, LabelDataBinding::Album, 8);
    downward.textOrientation = LabelTextOrientation::Vertical;
    downward.backgroundHex = u"#FFE08A"_s;
    LabelDesignElement ownPicture = element(Kind::Image, { 24, 47, 18, 18 });
    // A different cover from the album's demoCover(5), so that a mix-up of the two can be seen.
    ownPicture.imageData = demoCover(3);
    ownPicture.rotationDegrees = -8;
    LabelDesignElement noPicture = element(Kind::Image, { 47, 54, 11, 11 });
    // Data that is there but can't be read as an image, unlike the first image element in the
    // list, which is given none.
    noPicture.imageData = QByteArray("no picture");
    return {
        { { MiniDiscLabelComponent::Disc, profile(MiniDiscLabelArea::FrontDisc, 68, 68, 3),
            {
                paragraph,
                slanted,
                downward,
                line({ 3, 20, 52, 1 }, blue),
                symbol({ 3, 23, 10, 10 }, u"custom:minidisc"_s),
                symbol({ 15, 23, 10, 10 }, u"music.note"_s, blue),
                symbol({ 27, 23, 14, 10 }, u"badge:MDLP"_s, blue, 10),
                shape(Kind::Frame, { 3, 36, 12, 8 }, blue),
                shape(Kind::Frame, { 17, 36, 12, 8 }, blue, {}, LabelShapeStyle::RoundedRectangle),
                shape(Kind::Frame, { 31, 36, 12, 8 }, blue, {}, LabelShapeStyle::DoubleFrame),
                shape(Kind::Rectangle, { 43, 23, 12, 5 }, blue, u"#4A90E255"_s),
                shape(Kind::Rectangle, { 43, 29, 12, 5 }, blue, u"#4A90E2"_s,
                    LabelShapeStyle::RoundedRectangle),
                element(Kind::Image, { 3, 47, 18, 18 }),
                ownPicture,
                noPicture,
            } } },
        album(),
    };
}

} // namespace Orvane
