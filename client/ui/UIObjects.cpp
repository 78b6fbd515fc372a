#include "client/ui/UIObjects.h"

#include "base/NotBuilt.h"
#include "client/core/Dock.h"
#include "platform/objects/Clone.h"
#include "platform/scenes/Templates.h"

namespace Trelvane::Client
{
    namespace
    {
        // Above everything, for as long as the game runs.
        template <class Window>
        Window* OnCover(const std::string& name)
        {
            auto* cover = Dock::I ? Dock::I->CoverCanvas.Get() : nullptr;
            return Platform::Clone(&Platform::Templates::Get<Window>("Prefabs/UIObjects/" + name),
                                   {.Parent = cover ? &cover->GetObject() : nullptr});
        }
    }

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

    Platform::Link<DisconnectController> UIObjects::Disconnect()
    {
        static Platform::Link<DisconnectController> window;
        if (!window)
            window = OnCover<DisconnectController>("DisconnectController");
        return window;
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
