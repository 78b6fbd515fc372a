#include "client/ui/UIObjects.h"

#include "base/NotBuilt.h"

namespace Trelvane::Client
{
    Platform::Link<LootboxUIController> UIObjects::Lootbox()
    {
        NOT_BUILT_VALUE;
    }

    Platform::Link<LootBoxesUIController> UIObjects::Lootboxes()
    {
        NOT_BUILT_VALUE;
    }

    Platform::Link<LootgetController> UIObjects::Lootget()
    {
        NOT_BUILT_VALUE;
    }

    Platform::Link<DefeatUIController> UIObjects::Defeat()
    {
        NOT_BUILT_VALUE;
    }

    bool UIObjects::HasDefeat()
    {
        NOT_BUILT_VALUE;
    }

    bool UIObjects::IsDefeatActive()
    {
        NOT_BUILT_VALUE;
    }
}
