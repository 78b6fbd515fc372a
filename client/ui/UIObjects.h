#pragma once

#include <map>
#include <string>

#include "client/chat/ChatController.h"
#include "client/lobby/CharacterCreationController.h"
#include "client/lobby/DefeatUIController.h"
#include "client/lobby/LobbyWinController.h"
#include "client/lobby/LootBoxesUIController.h"
#include "client/lobby/LootboxUIController.h"
#include "client/ui/DisconnectController.h"
#include "client/ui/LootgetController.h"
#include "platform/scenes/Templates.h"

namespace Trelvane::Client
{
    // The windows of the game, each made when it is first asked for. One that was destroyed is made anew. Their
    // templates have the names of their classes.
    struct UIObjects
    {
        template <class T>
        using Link = Platform::Link<T>;
        using Object = Platform::Object;

        static constexpr const char* Path = "Prefabs/UIObjects/";
        static constexpr const char* InnerUIPath = "Prefabs/UIObjects/InnerUI/";

        // Over the world while there is one.
        static Link<LootboxUIController> Lootbox() { return Init<LootboxUIController>(Default()); }
        static Link<LootBoxesUIController> Lootboxes() { return Init<LootBoxesUIController>(Default()); }
        static Link<DefeatUIController> Defeat() { return Init<DefeatUIController>(Default()); }

        // Over everything.
        static Link<LootgetController> Lootget() { return Init<LootgetController>(Cover()); }
        static Link<DisconnectController> Disconnect() { return Init<DisconnectController>(Cover()); }
        static Link<LobbyWinController> LobbyWin() { return Init<LobbyWinController>(Cover()); }

        // Where the caller says, the first time.
        static Link<ChatController> Chat(Object& root) { return Init<ChatController>(&root); }
        static Link<CharacterCreationController> GetHeroGenerator(Object& root);

        // None before it was made.
        static Link<CharacterCreationController> HeroGenerator() { return Find<CharacterCreationController>(); }
        static bool HasLobbyWin() { return Find<LobbyWinController>(); }
        static bool HasDefeat() { return Find<DefeatUIController>(); }
        static bool IsDefeatActive() { return IsActive<DefeatUIController>(); }

        // The map of locations in the middle, the rating at its left.
        static void ShowLocationsMap(Object* centre, Object* left, bool show, bool animate);

        template <class T>
        static bool IsActive()
        {
            const auto window = Find<T>();
            return window && window->GetObject().IsActiveSelf();
        }

        // A copy that nobody keeps.
        template <class T>
        static Link<T> Load(Object* parent)
        {
            const auto& kind = Platform::ComponentClass::Of<T>();
            return Platform::Clone(&Platform::Templates::Get<T>(Path + kind.Name), {.Parent = parent});
        }

        template <class T>
        static Link<T> GetCommonWindow(const std::string& name)
        {
            return Platform::Clone(&Platform::Templates::Get<T>("UI/" + name));
        }

        static std::string GetInitListString(); // the windows that are there, one a line

    private:
        using Kind = const Platform::ComponentClass*;

        template <class T>
        static Link<T> Find()
        {
            const auto found = windows_.find(&Platform::ComponentClass::Of<T>());
            return found == windows_.end() ? nullptr : static_cast<T*>(found->second.Get());
        }

        template <class T>
        static Link<T> Init(Object* parent)
        {
            if (const auto window = Find<T>())
                return window;
            const auto window = Load<T>(parent);
            windows_[&Platform::ComponentClass::Of<T>()] = window.Get();
            return window;
        }

        static Object* Default();
        static Object* Cover();

        static inline std::map<Kind, Link<Platform::Component>> windows_;
    };
}
