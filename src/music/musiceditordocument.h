#pragma once

#include "library/mediarecords.h"
#include "metadataeditor/metadataeditordocument.h"

namespace Orvane {

class MediaLibraryRepository;

// An album of the music library as the tag editor takes it. Reads the tags of its FLAC files, so it blocks.
// Throws when the album has no tracks or a folder is gone.
MetadataEditorDocument makeEditorDocument(MediaLibraryRepository &library, const MediaAlbum &album);

} // namespace Orvane
