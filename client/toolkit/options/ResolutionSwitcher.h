#pragma once

#include <array>
#include <optional>
#include <string>
#include <vector>

#include "common/terra/positions/MapPos.h"

namespace Trelvane::Client
{
    // How many pixels the world is drawn with: sizes in the shape of the screen. X is the width, Y the height.
    struct ResolutionSwitcher
    {
        using Size = MapPos;

        static constexpr int MinimalAutoRes = 720; // the least height that is taken by itself
        static constexpr std::array ResolutinsY{270,  320,  360,  480,  540,  600,  640,  720,  750,  752,
                                                768,  800,  810,  864,  900,  960,  1024, 1050, 1071, 1080,
                                                1123, 1200, 1242, 1440, 1536, 1600, 1800, 2100, 2160};

        static const std::vector<Size> Resolutins;         // of common screens
        static inline std::vector<Size> ResolutinsCurrent; // to choose from: the screen's own, then smaller ones

        static std::string ToResolution(const std::optional<Size>& size);
        static std::vector<Size> GetProportionalResY();
        static std::vector<Size> GetProportionalRes(); // the common ones of nearly that shape

        // Remembers the screen's own size when it is first called, and brings the chosen one back.
        static void FirstInit();
        static bool IsInWindow();           // whose size is the player's affair: the game never changes it by itself
        static void SetResolutionNormal();  // the chosen one
        static void SetResolutionMinimal(); // the smallest that is good enough

        // One step larger or smaller, not stored; none where there is no such step. With the check it stays between
        // the least height and the screen's own.
        static std::optional<Size> AddResolution(bool add, bool checkMinMax);

        static void Change(Size size);

    private:
        static inline std::optional<Size> startRes_;

        static Size Present();
    };
}
