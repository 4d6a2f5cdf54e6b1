#pragma once

class QQmlEngine;

namespace Orvane {

// Prepares an engine for Orvane's screens: control style, font, where their modules are, cover images.
// Before the engine loads its first screen.
void installLook(QQmlEngine &engine);

} // namespace Orvane
