#pragma once

#include "base/Enum.h"

namespace Trelvane::Common
{
    // What a cell of a location map is; the members from Mount to LevelPlug180 are pieces along its edges.
    ENUM(ETerraType, int, Terra, Start = 3, Silver = 5, Tunnel, Bunker, Mount = 10, Plug, AnglePlug90, AnglePlug180,
         LevelPlug90, LevelPlug180, Dummy = 999, Destroy)

    // Flags.
    ENUM(ETerraState, int, None, Explored = 1, Boss = 2, Losed = 8, Captured = 17, Capsule = 32)

    // The special role of a terra template.
    ENUM(ESpecialTerra, int, None, Start, Covcheg, Castle, Shop, Microscope, Smiths, Pit, Dummy, Chapter, Bunker)

    // Clockwise degrees. Only the right angles turn a piece.
    ENUM(ETerraConnectorRotate, int, None, Clockwize45 = 45, Clockwize90 = 90, Clockwize135 = 135, Clockwize180 = 180,
         Clockwize225 = 225, Clockwize270 = 270, Clockwize315 = 315)

    // What was done to a node of a cell's scene.
    ENUM(ETerraNodeChange, int, None, Del, Move, Show, ChildrenChanged, Open)
}
