/*
 * Decides which sizes the world can be drawn with and switches between them. FirstInit records the
 * screen's own size in startRes_ and builds ResolutinsCurrent from it; the other methods measure
 * against these two, so it has to run before a choice is made. Change is the one place where a
 * size takes effect: as a share of the start size in Quality for a visible window, otherwise as a
 * real size of the screen. Present reads the size back by the same distinction.
 */
#include "client/toolkit/options/ResolutionSwitcher.h"

#include <algorithm>

#include <fmt/format.h>

#include "base/Rounding.h"
#include "client/toolkit/Log.h"
#include "common/player/PlayerOptions.h"
#include "platform/device/Screen.h"
#include "platform/screen/Window.h"
#include "platform/world/Quality.h"

namespace Trelvane::Client
{
    using Size = ResolutionSwitcher::Size;

    namespace
    {
        float ShapeOf(Size size)
        {
            return static_cast<float>(size.X) / static_cast<float>(std::max(size.Y, 1));
        }

        // A desktop refuses another size for a window that it has enlarged, and the player has his own mind about it:
        // the world in it is drawn coarser instead.
        bool IsSizeKept()
        {
            // IsInWindow is true only if there is a window, so it must be asked before the pointer
            // is used.
            return ResolutionSwitcher::IsInWindow() && !Window::Current()->IsOffscreen();
        }
    }

    // In a window that keeps its size the screen's figures say nothing of the drawing, so the size
    // is worked out from the share: a start of 1920 X 1080 at 0.5 gives 960 X 540. Before
    // startRes_ is set the screen's size is returned, and that is what FirstInit records.
    Size ResolutionSwitcher::Present()
    {
        const auto [width, height] = Screen::Size();
        if (!startRes_ || !IsSizeKept())
            return {width, height};
        const float share = Quality::Current().Resolution;
        return {ToIntHalfEven(static_cast<float>(startRes_->X) * share),
                ToIntHalfEven(static_cast<float>(startRes_->Y) * share)};
    }

    void ResolutionSwitcher::Change(Size size)
    {
        // Only the height counts for the share: 720 of 1080 gives 0.667 for both directions. A
        // size above the start one is cut to 1, so the world is never drawn finer than that here.
        if (startRes_ && IsSizeKept())
            Quality::Current().Resolution =
                std::clamp(static_cast<float>(size.Y) / static_cast<float>(startRes_->Y), 0.1F, 1.0F);
        else
            Screen::SetSize({size.X, size.Y});
    }

    std::string ResolutionSwitcher::ToResolution(const std::optional<Size>& size)
    {
        return size ? fmt::format("{0} X {1}", size->X, size->Y) : "None";
    }

    // In the shape of the screen's own size: a smaller one is rounded, and steps would drift away from it.
    std::vector<Size> ResolutionSwitcher::GetProportionalResY()
    {
        const float shape = ShapeOf(startRes_.value_or(Present()));
        std::vector<Size> sizes;
        // On a screen of 1920 X 1080 the shape is 1.778, so 720 gives a width of 1280 and 750
        // gives 1333.
        for (const int height : ResolutinsY)
            sizes.emplace_back(ToIntHalfEven(shape * static_cast<float>(height)), height);
        return sizes;
    }

    std::vector<Size> ResolutionSwitcher::GetProportionalRes()
    {
        constexpr float Tolerance = 0.15F;
        const float shape = ShapeOf(startRes_.value_or(Present()));
        auto sizes = Resolutins;
        // Beside a screen of 1.778 a size of 1366 X 768 stays, while 1280 X 800, which is 1.6, is
        // 0.178 away and goes.
        std::erase_if(sizes, [&](Size size) { return std::abs(ShapeOf(size) - shape) > Tolerance; });
        return sizes;
    }

    void ResolutionSwitcher::FirstInit()
    {
        auto& options = PlayerOptions::I();
        // Must be worked out before ResolutionDefault is overwritten below: a stored size that
        // equals the old default is no choice of the player's, and in a window it gives way to the
        // new start size.
        const bool isChosen = options.ResolutionSaved && options.ResolutionSaved != options.ResolutionDefault;
        if (ResolutinsCurrent.empty())
        {
            // Comes first, because GetProportionalResY takes its shape from startRes_.
            startRes_ = Present();
            ResolutinsCurrent = {*startRes_};
            const auto sizes = GetProportionalResY();
            // ResolutinsY rises, so it is copied backwards to run from large to small. Only
            // narrower sizes are taken, which keeps the screen's own from appearing twice: after
            // 1920 X 1080 comes 1904 X 1071.
            std::copy_if(sizes.rbegin(), sizes.rend(), std::back_inserter(ResolutinsCurrent),
                         [](const Size& size) { return size.X < startRes_->X; });
        }
        options.ResolutionDefault = startRes_;
        if (isChosen || (options.ResolutionSaved && !IsInWindow()))
            Change(*options.ResolutionSaved);
        else
            options.ResolutionSaved = startRes_;
        options.Save();
    }

    bool ResolutionSwitcher::IsInWindow()
    {
        const auto* window = Window::Current();
        return window && !window->IsFullScreen();
    }

    void ResolutionSwitcher::SetResolutionNormal()
    {
        const auto& options = PlayerOptions::I();
        if (const auto& size = options.ResolutionSaved ? options.ResolutionSaved : options.ResolutionDefault)
            Change(*size);
    }

    void ResolutionSwitcher::SetResolutionMinimal()
    {
        // Searched from the small end, so the first size that is high enough is also the smallest.
        // If none is, the present size stays.
        const auto found = std::find_if(ResolutinsCurrent.rbegin(), ResolutinsCurrent.rend(),
                                        [](const Size& size) { return size.Y >= MinimalAutoRes; });
        if (found != ResolutinsCurrent.rend())
            Change(*found);
    }

    std::optional<Size> ResolutionSwitcher::AddResolution(bool add, bool checkMinMax)
    {
        const auto present = Present();
        auto sizes = GetProportionalResY();
        if (startRes_)
            sizes.push_back(*startRes_); // the way up ends there, whatever its height is
        // Steps are compared by width. From 1280 X 720 on a screen of 1920 X 1080 the next one up
        // is 1333 X 750, and the next one down 1138 X 640.
        std::erase_if(sizes, [&](const Size& size) { return add ? size.X <= present.X : size.X >= present.X; });
        if (sizes.empty())
        {
            Log::Error("ResolutionSwitcher AddResolution: не найдены подходящие разрешения из 0");
            return std::nullopt;
        }
        const auto next =
            add ? *std::ranges::min_element(sizes, {}, &Size::X) : *std::ranges::max_element(sizes, {}, &Size::X);
        if (checkMinMax)
        {
            auto& largest = PlayerOptions::I().ResolutionDefault;
            if (!largest)
            {
                Log::Error("ResolutionSwitcher : ResolutionDefault == null");
                // The default is filled in for later calls, but this call takes no step.
                largest = startRes_;
                return std::nullopt;
            }
            // The size to come is tested, not the present one: from 720 down to 640 is refused and
            // nothing changes.
            if (next.Y < MinimalAutoRes || next.Y > largest->Y)
                return std::nullopt;
        }
        Change(next);
        return next;
    }
}
