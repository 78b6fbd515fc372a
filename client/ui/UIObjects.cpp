#include "client/ui/UIObjects.h"

#include "base/NotBuilt.h"

namespace Trelvane::Client
{
    LootboxUIController* UIObjects::Lootbox()
    {
        NOT_BUILT_VALUE;
    }

    LootgetController* UIObjects::Lootget()
    {
        NOT_BUILT_VALUE;
    }

    DefeatUIController* UIObjects::Defeat()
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
