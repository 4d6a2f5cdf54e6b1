#pragma once

namespace Orvane {

class DiscLibraryStore;

// Fills an empty collection with invented discs.
void addDemoDiscs(DiscLibraryStore &store);

} // namespace Orvane
