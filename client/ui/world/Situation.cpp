#include "client/ui/world/Situation.h"

#include "common/player/progress/TutorialOptoinsExt.h"

namespace Trelvane::Client
{
    EDisplay Situation::Shown() const
    {
        using enum EDisplay;

        auto shown = None;
        const auto show = [&shown](EDisplay group, bool isShown)
        {
            if (isShown)
                shown = shown | group;
        };
        const bool isLandFree = !IsAside && !HasWindow && !IsPlacing;
        show(Top, !IsAside && !HasChat); // half a panel beside the chat would be none
        show(Resources, !IsBattle && TutorialOptoinsExt::IsShowCamera(Step));
        show(Guide, isLandFree && !HasChat);
        show(Bottom, !IsAside && !IsPlacing && (!HasChat || IsBattle)); // the abilities stay at hand
        show(Menu, isLandFree && !IsBattle);
        show(Conquest, !IsAside && IsBattle);
        show(Left, !IsAutoRun || HasAny(Lent, Left));
        show(Right, !IsAutoRun || HasAny(Lent, Right));
        // In the place of the hero's bar, or upright of the buttons above it.
        show(StopAutoRun, !IsAside && !HasAny(shown, IsWide ? Left : Left | Right));
        show(Borders, IsWide && !IsAutoRun);
        show(Closer, IsAside && HasCloser);
        return shown;
    }
}
