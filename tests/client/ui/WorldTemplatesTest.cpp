/*
 * Looks up window and display templates by path and expects that no listed one is missing and that
 * the lookups leave nothing in Errors.
 */
#include "client/ClientFixture.h"
#include "platform/input/Input.h"
#include "platform/interface/Interface.h"
#include "platform/scenes/Templates.h"

namespace Trelvane::Client
{
    using WorldTemplatesTest = ClientFixture;

    TEST_F(WorldTemplatesTest, AllAreSound)
    {
        Input keys;
        Interface screen({1280, 720});
        // Errors is emptied and the templates are forgotten before the first lookup, so that what
        // Errors holds at the end comes from this test and not from an earlier one.
        Errors.clear();
        Templates::Forget();
        EXPECT_TRUE(Templates::Find("UI/OuterUI"));
        for (const char* folder : {"UI/World", "UI/Floats", "UI/Rewards", "UI/Settings"})
            EXPECT_FALSE(Templates::FindAll(folder).empty());
        for (const char* window :
             {"DefeatUIController", "ImperiumInfoUIController", "LevelupController", "LobbyWinController",
              "LootBoxesUIController", "LootboxUIController", "LootgetController", "ResolutionController",
              "SettingsController", "WinnerController"})
            EXPECT_TRUE(Templates::Find(std::string("Prefabs/UIObjects/") + window)) << window;
        // Comparing with an empty list, rather than asking for its size, makes a failure print the
        // messages.
        EXPECT_EQ(Errors, std::vector<std::string>{});
    }
}
