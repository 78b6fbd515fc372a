// The first base of somebody who owns little, or nothing at all.

#include "client/base/landing/CapsuleManager.h"
#include "client/core/player/PlayerModel.h"
#include "client/core/server/ServerComponentsExt.h"
#include "client/ui/LocalText.h"
#include "client/ui/world/UIPlayController.h"
#include "common/protocol/ESubScreen.h"
#include "common/quests/dayliks/Daylik.h"
#include "common/quests/dayliks/PlayerDayliks.h"
#include "common/texts/TextResource.h"
#include "roads/BaseRoad.h"
#include "roads/WorldTaps.h"
#include "server/Profile.h"

namespace Trelvane::Roads
{
    using namespace Client;

    namespace
    {
        // Adds nothing to WorldRoad; it only gives these tests a fixture name of their own, which
        // TEST_P and WALK both take.
        class BaseBeginningsRoadTest : public WorldRoad
        {
        };

        // Asks for an open pixel of the point one step above the dummy, so an empty result means
        // the ghost can't be seen there. It dereferences Dummy() unchecked, so call it only while
        // something is being placed.
        bool IsGhostSeen()
        {
            return OpenPixelOf(CapsuleManager::I->Dummy()->Position() + Platform::Vector3::Up).has_value();
        }
    }

    // Nothing can be bought, and every page says what lacks.
    TEST_P(BaseBeginningsRoadTest, EmptyStoresTellWhatLacks)
    {
        MakeHero(
            [](Trelvane::Server::Profile& profile)
            {
                TakeDrones(profile);
                const int gold = profile.Player->Currencies.GetMoney(ECurrency::Gold);
                // Adding the negative of the balance empties it whatever the hero starts with: at
                // 300 gold, -300 is added.
                profile.Player->AddMoney(ECurrency::Gold, -gold, ECurrencySource::None);
                profile.Map->EditHolding().Dayliks->QuestPersons.clear();
            });
        ASSERT_TRUE(PlayInWorld(
            [](ScriptedPlayer& player)
            {
                // Taps first and takes the picture after, so each picture shows what the tap led
                // to. The calls below build on one another: "#Train" is looked for on the page
                // that "#Cell1/Form" opened.
                const auto tap = [&](const std::string& widget, const std::string& picture)
                {
                    player.Tap(widget);
                    player.Look(picture);
                };
                Open(player, ESubScreen::ShopDrones, "Drones");
                tap("#Cell1/Form", "DroneKinds");
                tap("#Kind1", "FirstDrone");
                Open(player, ESubScreen::ShopAllies, "Allies");
                tap("#Cell1/Form", "AllyKinds");
                tap("#Train", "FirstAlly");
                tap("#Cell1/Form", "Ally");
                tap("#More", "AllyTooDear");
                Open(player, ESubScreen::ShopElements, "Elements");
                tap("#MetallBlue", "ElementOfHigherLevel");
                Open(player, ESubScreen::ShopUnlock, "Unlocks");
                UIPlayController::I->CloseCurrentUI();
                Open(player, ESubScreen::ShopFastResources, "Stocks");
                EXPECT_TRUE(player.Sees(TextResource::Нужнобольшоезолота));
                Open(player, ESubScreen::ShopScienceTree, "Tree");
                EXPECT_TRUE(player.Sees(LocalText::Get("QuestNeedLoyalist")));
            }));
    }

    TEST_P(BaseBeginningsRoadTest, TheFirstTurretsPayAQuest)
    {
        MakeHero(
            [](Trelvane::Server::Profile& profile)
            {
                profile.Ledger->NextQuest = Times::After(3600); // others would stand above it in the list
                auto& holding = profile.Map->EditHolding();
                const auto quest = MakeRef<Daylik>(ETask::Building, EDuration::Long);
                quest->Giver = EMob::FractionRefugee;
                quest->Bonus = EBonus::UThermalBattery;
                // The count of 2 matches the two DTurret builds below; the DTurretB built after
                // them is of a kind this task does not name.
                quest->Tasks = {{.Type = ToNumber(EBuilding::DTurret), .Count = 2}};
                // Called once giver, bonus and tasks are set, so the loot is worked out with the
                // whole quest in place.
                quest->InitBaseLoot(holding);
                // Replaces the whole list, so the quest is the only one and quests.front() in the
                // run below means this one.
                holding.Dayliks->Dayliks = {quest};
                holding.Dayliks->QuestPersons.clear();
            });
        ASSERT_TRUE(PlayInWorld(
            [](ScriptedPlayer& player)
            {
                const auto& quests = PlayerModel::I->TerraPlayer->Dayliks->Dayliks;
                // Builds what is being placed now and waits until the model holds one more of the
                // kind. It picks nothing itself, so the variant must be tapped beforehand; the
                // second DTurret relies on the ghost still being there after the first.
                const auto build = [&player](EBuilding kind)
                {
                    const auto count = [kind] { return PlayerModel::I->GetBuildings(kind).size(); };
                    // Taken before the tap, or a building that came quickly would already be
                    // counted and the wait would never end. For the second turret it is 1, and the
                    // wait ends at 2.
                    const auto before = count();
                    player.Wait(1);
                    EXPECT_TRUE(IsGhostSeen()) << NameOf(kind);
                    player.Tap(LocalText::Get("BaseBuild"));
                    player.Await(NameOf(kind), [&] { return count() == before + 1; });
                };
                player.Tap("#OpenMenu");
                player.Tap(LocalText::Get("HudBuild"));
                player.Tap("#Builds/Defence");
                player.Tap("#Guns1");
                player.Tap("#FirstVariant");
                player.Look("Ghost");
                build(EBuilding::DTurret);
                build(EBuilding::DTurret);
                player.Tap("#SecondVariant");
                build(EBuilding::DTurretB);
                player.Look("Built");
                player.Await("the end of the quest", [&] { return ServerComponentsExt::CanComplete(*quests.front()); });
                player.Tap("#CloseWindow");
                player.Wait(1);
                player.Tap("#Map");
                player.Look("Quest", 3);
                // Noted before the quest is handed in, so that the reward shows as exactly one box
                // more.
                const int boxes = PlayerModel::I->Player->Lootboxes;
                player.Tap(LocalText::Get("QuestPerform"));
                player.Await("the reward", [&] { return PlayerModel::I->Player->Lootboxes == boxes + 1; });
                player.Look("Paid", 2);
            }));
    }

    WALK(BaseBeginningsRoadTest, Twice)
}
