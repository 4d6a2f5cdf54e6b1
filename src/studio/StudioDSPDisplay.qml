// The pages are reached from within components, which a Loader can't create with bound ones.
// qmllint disable unqualified
import QtQuick
import QtQuick.Controls
import QtQuick.Layouts
import Orvane.Studio

// The large window of the signal processor: the spectrum, and after a click on it the keys that shape the sound.
Item {
    id: display

    required property StudioStore store
    property bool showsControls: false
    // The place of its key.
    property int controlPage: 0
    property int selectedParametricBand: 0
    readonly property var pages: [
        { name: "ANALYZER", title: "ANALYZER SETTINGS", component: analyzer },
        { name: "EQ", title: "EQUALIZER", component: equalizer },
        { name: "PARAM", title: "PARAMETRIC EQ", component: parametric },
        { name: "TONE", title: "TONE CONTROL", component: tone },
        { name: "FILTER", title: "FILTER", component: filter },
        { name: "PRESET", title: "PRESET", component: preset }
    ]

    function showControls(shown: bool) {
        const isByKeyboard = (Window.activeFocusItem as RackKey)?.visualFocus ?? false;
        showsControls = shown;
        if (isByKeyboard)
            (shown ? pageKeys.currentKey() : spectrum).forceActiveFocus(Qt.TabFocusReason);
        store.logUI("DSP Display -> " + (shown ? "Controls" : "Analyzer"));
    }

    function press(page: int) {
        if (page !== controlPage) {
            controlPage = page;
            store.logUI("DSP Unterseite -> " + pages[page].title);
        } else if (page === 0) {
            showControls(false);
        }
    }

    Accessible.role: Accessible.Grouping

    StudioAnalyzerGlass {
        anchors.fill: parent
    }
    RackKey {
        id: spectrum
        visible: !display.showsControls
        anchors.fill: parent
        helpText: qsTr("DSP-Bedienansicht öffnen")
        onClicked: display.showControls(true)
        contentItem: StudioSpectrumView {
            bands: display.store.spectrumBands
            peaks: display.store.spectrumPeaks
            isActive: display.store.isPlaying
        }
    }

    ColumnLayout {
        visible: display.showsControls
        anchors { fill: parent; margins: 3 }
        spacing: 0

        StudioPageKeys {
            id: pageKeys
            names: display.pages.map(page => page.name)
            current: display.controlPage
            onPressed: page => display.press(page)
        }
        Rectangle {
            implicitHeight: status.implicitHeight + 6
            color: RackColors.black(0.24)
            Layout.fillWidth: true

            RowLayout {
                id: status
                anchors { fill: parent; leftMargin: 10; rightMargin: 10 }
                spacing: 6

                RackText {
                    isDisplay: true
                    text: qsTr("DSP")
                    font.bold: true
                }
                StudioDisplayKey {
                    text: "BYPASS"
                    isLit: !display.store.dspSettings.isActive
                    onClicked: display.store.changeDSP(StudioDSPSettings.Active, 0)
                }
                StudioDisplayKey {
                    text: "ACTIVE"
                    isLit: display.store.dspSettings.isActive
                    onClicked: display.store.changeDSP(StudioDSPSettings.Active, 1)
                }
                Item { Layout.fillWidth: true }
                RackText {
                    readonly property bool isActive: display.store.dspSettings.isActive

                    isDisplay: true
                    text: isActive ? qsTr("PROCESSING") : qsTr("DIRECT")
                    color: isActive ? RackColors.vfdAmber : Qt.alpha(RackColors.vfdGreen, 0.6)
                    font.weight: Font.DemiBold
                }
            }
        }
        Loader {
            sourceComponent: display.showsControls ? display.pages[display.controlPage].component : null
            Layout.fillWidth: true
            Layout.fillHeight: true
            Layout.leftMargin: 10
            Layout.rightMargin: 10
            Layout.topMargin: 4
            Layout.bottomMargin: 5
        }
    }

    Component {
        id: analyzer
        StudioAnalyzerPage { store: display.store }
    }
    Component {
        id: equalizer
        StudioEqualizerPage { store: display.store }
    }
    Component {
        id: parametric
        StudioParametricPage {
            store: display.store
            band: display.selectedParametricBand
            onBandChosen: band => display.selectedParametricBand = band
        }
    }
    Component {
        id: tone
        StudioTonePage { store: display.store }
    }
    Component {
        id: filter
        StudioFilterPage { store: display.store }
    }
    Component {
        id: preset
        StudioPresetPage { store: display.store }
    }
}
