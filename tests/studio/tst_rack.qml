import QtQuick
import QtTest
import Orvane.Studio

// The rack's own controls as the user's mouse finds them.
TestCase {
    id: test

    property var heard: []

    name: "Rack"
    when: windowShown
    visible: true
    width: 700
    height: 500

    function init() {
        heard = [];
    }

    function make(component: Component, properties: var): var {
        const item = createTemporaryObject(component, test, properties);
        verify(item);
        return item;
    }

    // The key of this name below an item.
    function key(parent, name) {
        for (const child of Array.from(parent.children)) {
            if (child.visible && child.text === name && child.clicked)
                return child;
            const found = key(child, name);
            if (found)
                return found;
        }
        return null;
    }

    function press(parent, name) {
        const found = key(parent, name);
        verify(found, "no key " + name);
        mouseClick(found);
    }

    Component {
        id: scrubberOf
        StudioScrubber {
            width: 200
            position: 50
            duration: 200
            subject: "first"
            onSeekRequested: seconds => test.heard.push(seconds)
        }
    }

    function test_scrubberSeeksWherePressedAndDragged() {
        const scrubber = make(scrubberOf);
        mouseClick(scrubber, 100, 2);
        compare(heard, [100]);
        mousePress(scrubber, 50, 7);
        mouseMove(scrubber, 75, 7);
        mouseMove(scrubber, -30, 7);
        mouseRelease(scrubber, -30, 7);
        compare(heard, [100, 50, 75, 0]);

        scrubber.duration = 0;
        mouseClick(scrubber, 100, 7);
        compare(heard.length, 4);
    }

    function test_oneDragEndsOneTrackAtMost() {
        const scrubber = make(scrubberOf);
        mousePress(scrubber, 190, 7);
        mouseMove(scrubber, 205, 7);
        mouseMove(scrubber, 230, 7);
        compare(heard, [190, 200]);
        // The next track has begun.
        scrubber.subject = "second";
        mouseMove(scrubber, 240, 7);
        mouseMove(scrubber, 120, 7);
        mouseRelease(scrubber, 120, 7);
        compare(heard.length, 2);
        mouseClick(scrubber, 100, 7);
        compare(heard[2], 100);
    }

    Component {
        id: knobOf
        StudioVolumeKnob {
            width: 172
            height: 172
            onMoved: value => valueDB = value
        }
    }

    function test_knobTurnsWithTheDrag_data() {
        return [
            { tag: "up", from: -16.8, x: 0, y: -30, expected: -6.8 },
            { tag: "right", from: -20, x: 12, y: 0, expected: -18 },
            { tag: "beyond the upper end", from: -16.8, x: 0, y: -90, expected: 0 },
            { tag: "beyond the lower end", from: -16.8, x: 0, y: 300, expected: -60 }
        ];
    }

    function test_knobTurnsWithTheDrag(data) {
        const knob = make(knobOf, { valueDB: data.from });
        mousePress(knob, 86, 86);
        mouseMove(knob, 86 + data.x / 2, 86 + data.y / 2);
        mouseMove(knob, 86 + data.x, 86 + data.y);
        mouseRelease(knob, 86 + data.x, 86 + data.y);
        fuzzyCompare(knob.valueDB, data.expected, 1e-9);
    }

    function test_cornersAroundTheKnobAreDead() {
        const knob = make(knobOf, { valueDB: -20 });
        mousePress(knob, 5, 5);
        mouseMove(knob, 5, 60);
        mouseRelease(knob, 5, 60);
        compare(knob.valueDB, -20);
    }

    Component {
        id: marqueeOf
        StudioMarqueeText {
            width: 200
            onScrollStateChanged: isActive => test.heard.push(isActive)
        }
    }

    function test_longTextsWander() {
        const marquee = make(marqueeOf, { text: "Ebbe" });
        tryCompare(test, "heard", [false]);
        compare(marquee.horizontalOffset(3), 0);

        marquee.text = "Das Orchester der verlorenen Regenschirme steigt hinauf";
        tryCompare(test, "heard", [false, true]);
        marquee.width -= 110 - marquee.overflow;
        for (const [seconds, offset] of [[0, 0], [1.25, 0], [3.75, -55], [6.25, -110], [7.4, -110], [7.5, 0]])
            fuzzyCompare(marquee.horizontalOffset(seconds), offset, 0.01);
        marquee.width += 80;
        fuzzyCompare(marquee.horizontalOffset(1.25 + 1.6), -15, 0.01);
        compare(heard.length, 2);
    }

    function test_numbers() {
        compare([80, 999.99, 1000, 1122, 20000].map(hertz => StudioTexts.frequency(hertz)), ["80", "999", "1k", "1,1k", "20k"]);
        compare([0, 0.5, -12].map(decibels => StudioTexts.gain(decibels)), ["0,0", "+0,5", "-12,0"]);
    }

    Component {
        id: displayOf
        StudioDSPDisplay {
            width: 590
            height: 160
            store: deck
        }
    }

    function test_theDisplayLeadsToItsPagesAndBack() {
        const display = make(displayOf);
        mouseClick(display);
        verify(display.showsControls);
        press(display, "EQ");
        press(display, "EQ");
        compare(display.controlPage, 1);
        press(display, "ANALYZER");
        verify(display.showsControls);
        press(display, "◀ ANALYZER");
        verify(!display.showsControls);
        mouseClick(display);
        compare(display.controlPage, 0);
    }

    function test_theKeyboardStaysInTheDisplay() {
        const display = make(displayOf);
        display.nextItemInFocusChain().forceActiveFocus(Qt.TabFocusReason);
        keyClick(Qt.Key_Return);
        verify(display.showsControls);
        keyClick(Qt.Key_Return);
        verify(!display.showsControls);
        keyClick(Qt.Key_Return);
        verify(display.showsControls);
    }

    function test_keysShapeTheSound() {
        const dsp = deck.dspSettings;
        const display = make(displayOf, { showsControls: true });
        press(display, "ACTIVE");
        verify(dsp.isActive);
        press(display, "64");
        compare(deck.analyzerSettings.bandCount, 64);

        press(display, "EQ");
        press(display, "+");
        press(display, "EQ ACTIVE");
        compare(dsp.graphicGains[0], 0.5);
        verify(dsp.graphicBypassed);
        press(display, "FLAT");
        compare(dsp.graphicGains[0], 0);

        press(display, "PARAM");
        press(display, "BAND 3");
        press(display, "OFF");
        press(display, "−");
        compare(dsp.parametricEnabled, [false, false, true, false]);
        fuzzyCompare(dsp.parametricFrequencies[2], 2000 / 1.122, 0.001);

        press(display, "TONE");
        press(display, "+");
        compare(dsp.bass, 0.5);
        press(display, "FILTER");
        press(display, "80 Hz");
        compare(dsp.highPassTitles[dsp.highPass], "80 Hz");

        press(display, "PRESET");
        press(display, "NIGHT");
        compare([dsp.bass, dsp.treble, dsp.highPass], [-3, -1.5, 0]);
    }

    Component {
        id: barsOf
        Rectangle {
            property alias isActive: bars.isActive

            width: 100
            height: 112
            color: "black"

            StudioSpectrumBars {
                id: bars
                anchors.fill: parent
                bands: [1, 0.5, 0]
                isActive: true
            }
        }
    }

    function test_barsAreAsHighAsTheirLevels() {
        const bars = make(barsOf);
        const heights = () => {
            const picture = grabImage(bars);
            return [16, 50, 84].map(x => {
                let top = 0;
                while (top < 100 && picture.green(x, top) < 90)
                    ++top;
                return 100 - top;
            });
        };
        const [full, half, silent] = heights();
        verify(full >= 96 && half >= 45 && half <= 50 && silent <= 1, [full, half, silent]);
        bars.isActive = false;
        verify(heights()[0] <= 1);
    }
}
