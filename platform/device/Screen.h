#pragma once

#include <vector>

#include "base/Enum.h"

namespace Trelvane::Platform
{
    ENUM(EOrientation, int, Landscape, Portrait)

    struct ScreenSize
    {
        int Width = 0;
        int Height = 0;

        auto operator<=>(const ScreenSize&) const = default;
    };

    // How many pixels the game draws. A window becomes as large as that; on the whole screen the world is drawn with
    // fewer pixels and stretched.
    class Screen
    {
    public:
        static ScreenSize Size();
        static EOrientation Orientation();
        static void SetSize(ScreenSize size); // the whole screen stays the whole screen

        static std::vector<ScreenSize> Sizes(); // to choose from, the smallest first
        static void Step(int by);               // so many sizes up or down

        // The size some steps away from one that may lie between them.
        static ScreenSize Next(const std::vector<ScreenSize>& sizes, ScreenSize present, int by);
    };
}
