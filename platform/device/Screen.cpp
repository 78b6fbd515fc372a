/*
 * Translates between the size that the game draws and what the window can do. In a window that
 * size is the window's own; on the whole screen it is the window's size times Quality's
 * Resolution, and SetSize changes that share instead. Step takes the present size, finds its
 * neighbour among the display's sizes and sets it.
 */
#include "platform/device/Screen.h"

#include <algorithm>

#include <SDL.h>

#include "base/Rounding.h"
#include "platform/screen/Window.h"
#include "platform/world/Quality.h"

namespace Trelvane::Platform
{
    ScreenSize Screen::Size()
    {
        const auto* window = Window::Current();
        if (!window)
            return {};
        const float share = window->IsFullScreen() ? Quality::Current().Resolution : 1;
        return {ToIntHalfEven(static_cast<float>(window->Width()) * share),
                ToIntHalfEven(static_cast<float>(window->Height()) * share)};
    }

    EOrientation Screen::Orientation()
    {
        // A square, or no window at all, counts as Landscape.
        const auto [width, height] = Size();
        return height > width ? EOrientation::Portrait : EOrientation::Landscape;
    }

    void Screen::SetSize(ScreenSize size)
    {
        auto* window = Window::Current();
        if (!window || size.Width <= 0 || size.Height <= 0)
            return;
        // Only the height counts here: 540 asked of 1080 gives a share of 0.5, and the width
        // follows from it.
        if (window->IsFullScreen())
            Quality::Current().Resolution =
                std::clamp(static_cast<float>(size.Height) / static_cast<float>(window->Height()), 0.1f, 1.0f);
        else
            window->SetSize(size.Width, size.Height);
    }

    std::vector<ScreenSize> Screen::Sizes()
    {
        std::vector<ScreenSize> sizes;
        SDL_DisplayMode mode;
        for (int i = 0; i < SDL_GetNumDisplayModes(0); ++i)
            if (SDL_GetDisplayMode(0, i, &mode) == 0 && mode.w > 0 && mode.h > 0)
                sizes.push_back({mode.w, mode.h});
        // The display may list one size several times, and unique drops only equal neighbours, so
        // sorting comes first.
        std::ranges::sort(sizes);
        const auto same = std::ranges::unique(sizes);
        sizes.erase(same.begin(), same.end());
        return sizes;
    }

    ScreenSize Screen::Next(const std::vector<ScreenSize>& sizes, ScreenSize present, int by)
    {
        if (sizes.empty() || by == 0)
            return present;
        // Upwards from the last one that isn't larger, downwards from the first one that isn't smaller.
        const auto from =
            by > 0 ? std::ranges::upper_bound(sizes, present) - 1 : std::ranges::lower_bound(sizes, present);
        // From 1000x700 among 800x600, 1280x720 and 1920x1080, a step up starts at index 0 and
        // lands on 1280x720; a step down starts at index 1 and lands on 800x600.
        const auto index = std::clamp<ptrdiff_t>(from - sizes.begin() + by, 0, std::ssize(sizes) - 1);
        return sizes[static_cast<size_t>(index)];
    }

    void Screen::Step(int by)
    {
        SetSize(Next(Sizes(), Size(), by));
    }
}
