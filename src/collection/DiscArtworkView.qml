import Orvane.Ui

// The cover of a stored disc.
ArtworkView {
    required property string discID
    // 0 for a disc without a cover.
    required property double artworkVersion

    source: artworkVersion === 0 ? "" : "image://artwork/disc/" + discID + "?" + artworkVersion
}
