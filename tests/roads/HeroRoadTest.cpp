#include "roads/HeroRoad.h"
#include "client/core/PlayerModel.h"
#include "common/player/Player.h"
#include "common/player/goods/ECurrency.h"
#include "common/player/goods/PlayerInventory.h"
#include "platform/scenes/Templates.h"

namespace Trelvane::Roads
{
    using namespace Common;
    using namespace Client;

    using HeroRoadTest = HeroRoad;

    TEST_P(HeroRoadTest, Frame)
    {
        MakeVeteran("Veledra", [](Player& player, PlayerInventory&) { player.Currencies.Gold = 60; });
        ASSERT_TRUE(Play(
            [](ScriptedPlayer& player)
            {
                player.ExpectError("InnerUI/");
                for (const auto* path : {"UI/Items/ArmoryCard", "UI/Items/GearRow", "UI/Items/Roll",
                                         "UI/Items/AnimatedButton", "UI/Hero/ArtBonuses", "UI/Hero/AbilityHandle"})
                    Platform::Templates::Find(path);
                OpenMenu(player);
                player.Tap("#Advice");
                player.Look("Frame", 4);
                bool isBought = false;
                PlayerModel::I->TryBuy(100, ECurrency::Gold, [&] { isBought = true; });
                player.Look("Shortage");
                player.Tap("#BuyMissing");
                player.Await("the purchase", [&] { return isBought; });
            }));
    }

    WALK(HeroRoadTest, Twice)
}
