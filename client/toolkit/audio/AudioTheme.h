#pragma once

#include <string>
#include <vector>

namespace Trelvane::Client
{
    // The music of the places in the game. A theme comes two seconds after it was asked for.
    struct AudioTheme
    {
        static constexpr const char* LobbyTheme = "Fate of the Earth";
        static constexpr const char* BuildTheme = "When I Is Lonelly";
        static constexpr const char* PodvalName = "Shadowland, The Pit";
        static constexpr const char* BattleName = "Sci-Fi Battle";
        static constexpr const char* DayTheme = "Ring Of Spring";
        static constexpr const char* NightTheme = "In Space";
        static constexpr const char* ShopTheme = "Memories Of The Future";
        static constexpr const char* InnerTheme = "InnerTheme";

        // Of the craft, by the side that leads.
        static constexpr const char* GoodTheme = "Craft/GoodPower";
        static constexpr const char* NeutralTheme = "Craft/NeutralPower";
        static constexpr const char* EvilTheme = "Craft/EvilPower";

        static void Play(std::vector<std::string> themeNames);      // one of them
        static void Play(const std::string& themeName, bool cache); // at once

        static void Lobby() { Play({LobbyTheme}); }
        static void Build() { Play({BuildTheme}); }
        static void Day() { Play({DayTheme}); }
        static void Naight() { Play({NightTheme}); }
        static void Battle() { Play({BattleName}); }
        static void Shop() { Play({ShopTheme}); } // in windows
        static void Inner() { Play({InnerTheme}); }
        static void Game(); // on the map, by day or by night

        static std::vector<std::string> All();
    };
}
