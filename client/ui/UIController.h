#pragma once

#include "platform/objects/Component.h"

namespace Trelvane::Common
{
    enum class EScreen : int;
    enum class ESubScreen : int;
}

namespace Trelvane::Client
{
    // Switches the screens and knows which page the player sees.
    struct UIController : Platform::Component
    {
        static inline Platform::Link<UIController> I;
        static inline Platform::Link<Platform::Object> Game3d; // the root of the 3D world

        FIELDS_AFTER(Component)

        static bool IsInGame() { return Game3d && Game3d->IsActiveSelf(); } // the 3D world is shown

        void SetStatus(Common::ESubScreen page);
        void SetPrevStatus();
        void SwitchScreen(Common::EScreen screen, bool showProgress, Common::ESubScreen page, bool useShieldEffect);
        void CloseGame3d(bool endOfGame);
    };
}
