#pragma once

#include "base/Enum.h"

namespace Trelvane::Common
{
    // The screens of the client; the template of a screen has its name.
    ENUM(EScreen, int, None, InnerUI, OuterUI, CraftUI, LobbyUI, MeltUI, CraftPreloaderUI, CraftEditorUI, InnerMap,
         WeaponCraftUI)
}
