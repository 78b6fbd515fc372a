/*
 * Hands the player model the updates a server would push and checks what changes in it and which
 * listeners are told. PlayerModelTest calls the update handlers directly, then reads Model() and
 * the counters that Count attached to its events. PlayerRequestsTest looks the other way, at the
 * operations the model sends out, gathered by Requests(). Updates that make no sense are expected
 * to leave an error line and a usable model, so several tests check the state and the errors
 * together.
 */
#include "client/core/player/PlayerModel.h"

#include <gmock/gmock.h>

#include "ErrorWatch.h"
#include "client/ClientFixture.h"
#include "client/core/RequestsFixture.h"
#include "client/core/player/ReportsSaver.h"
#include "client/toolkit/GameEvents.h"
#include "common/equipment/CharacterEquipment.h"
#include "common/equipment/weapons/BaseWeapon.h"
#include "common/player/goods/PlayerInventory.h"
#include "common/player/heroes/HeroTypeData.h"
#include "common/player/shop/Lot.h"
#include "common/protocol/requests/InventoryItemCommand.h"
#include "common/protocol/results/ListContainers.h"
#include "common/terra/BaseTerra.h"
#include "common/terra/holding/TerraPlayer.h"
#include "platform/input/Input.h"
#include "platform/interface/Theme.h"
#include "platform/objects/Clone.h"
#include "platform/scenes/Templates.h"

namespace Trelvane::Client
{
    using testing::ElementsAre;
    using testing::HasSubstr;

    namespace
    {
        class PlayerModelTest : public ClientFixture
        {
        protected:
            static Ref<Character> Hero(const std::string& name, EHeroState state = EHeroState::Free)
            {
                auto hero = MakeRef<Character>();
                hero->NewId();
                hero->Name = name;
                hero->State = state;
                return hero;
            }

            // The lot's id is made from the item, so two calls for "bow" both give "lot of bow".
            // That is how a later Change or Remove refers to a lot told of earlier.
            static Ref<Lot> LotOf(const std::string& owner, const std::string& item, EItemCommand action)
            {
                auto lot = MakeRef<Lot>();
                lot->_id = "lot of " + item;
                lot->OwnerId = owner;
                lot->Action = action;
                lot->Entity = MakeRef<IEntity>();
                lot->Entity->_id = item;
                return lot;
            }
        };

        class PlayerRequestsTest : public RequestsFixture
        {
        };
    }

    TEST_F(PlayerModelTest, TheSelectedHeroOfAListIsTheCurrentOne)
    {
        EXPECT_EQ(Model().Character->Name, "NoCharacter");
        const auto updates = Count(Model().OnUpdateCharacterList);

        // The state Selected decides, not the position: Bob is second and becomes current.
        Model().SelfOnUpdateCharacterList({{Hero("Ann"), Hero("Bob", EHeroState::Selected)}});
        EXPECT_EQ(Model().Character->Name, "Bob");
        // Nobody is selected here, so the first of the list is taken, even though Bob was current
        // a moment ago and is still in it.
        Model().SelfOnUpdateCharacterList({{Hero("Ann"), Hero("Bob")}});
        EXPECT_EQ(Model().Character->Name, "Ann");

        const auto changed = Hero("Bob");
        Model().UpdateCharacter(changed, true);
        // The new object takes Bob's place at index 1, so a pointer to the former Bob no longer
        // leads into the list.
        EXPECT_EQ(Model().Player->Characters[1], changed);
        // The list has no Eve: she becomes the current hero but is not added, so its size stays 2.
        Model().UpdateCharacter(Hero("Eve"), true);
        EXPECT_EQ(Model().Player->Characters.size(), 2U);
        EXPECT_EQ(Model().Character->Name, "Eve");

        Model().SelfOnUpdateCharacterList({});
        EXPECT_EQ(Model().Character->Name, "Eve") << "everybody still finds a hero";
        // Three lists came, the empty one included, and each raised the event. The two
        // UpdateCharacter calls did not.
        EXPECT_EQ(*updates, 3);

        Model().Player->Characters = {Hero("Ann")};
        // The comparison minds the case, so "ann" is free beside "Ann", while a name already
        // taken, a blank one and an empty one are refused.
        const std::pair<const char*, bool> names[] = {{"Ann", false}, {"ann", true}, {"  ", false}, {"", false}};
        for (const auto& [name, isOk] : names)
            EXPECT_EQ(Model().IsNewNameOk(name), isOk) << name;
    }

    TEST_F(PlayerModelTest, TheTutorialGoesBackOnlyWithAComplaint)
    {
        ExpectError("SetTutorialStep: T05Chests->T01Start");
        PlayerModel::IsPlayer = true;
        std::vector<ETutorialStep> steps;
        Listen(GameEvents::OnTutorialStep, [&](ETutorialStep step) { steps.push_back(step); });
        PlayerModel::SetTutorialStepLocal(ETutorialStep::Finish);
        EXPECT_TRUE(steps.empty());
        PlayerModel::SetTutorialStepLocal(ETutorialStep::T05Chests); // a newcomer's story begins
        EXPECT_THAT(Errors, testing::IsEmpty());
        PlayerModel::SetTutorialStepLocal(ETutorialStep::T01Start);
        // The complaint does not stop the step: T01Start is still announced to the listeners after
        // T05Chests.
        EXPECT_THAT(steps, ElementsAre(ETutorialStep::T05Chests, ETutorialStep::T01Start));
        EXPECT_THAT(Errors, testing::Contains(HasSubstr("SetTutorialStep: T05Chests->T01Start")));
    }

    TEST_F(PlayerModelTest, NewsAboutAnInventoryThatIsNotThereAreDropped)
    {
        ExpectError("came before the inventory");
        const auto updates = Count(Model().OnUpdateInventory);
        Model().SelfOnUpdateInventory(InventoryParams());
        Model().SelfOnUpdateItem({EItemCommand::Add, MakeRef<BaseWeapon>()});
        Model().SelfOnUpdateAuction({{LotOf("Ann", "sword", EItemCommand::None)}});
        EXPECT_EQ(*updates, 0);
        // Three handlers were called, so three complaints must be there. Finding just one would
        // not show that the other two had spoken up.
        EXPECT_EQ(std::ranges::count_if(Errors, [](const auto& line)
                                        { return line.find("before the inventory") != std::string::npos; }),
                  3);
    }

    TEST_F(PlayerModelTest, AListOfLotsIsNewsOrAllThereIs)
    {
        // Lots are kept in the inventory, so without one the lists below would be dropped.
        Model().SelfOnUpdateInventory(MakeRef<PlayerInventory>());
        auto& inventory = *Model().Inventory;
        const auto updates = Count(Model().OnUpdateAuction);

        // With the action None on its lots, the list counts as all there is, and the auction event
        // is raised.
        Model().SelfOnUpdateAuction(
            {{LotOf("Ann", "sword", EItemCommand::None), LotOf("Bob", "axe", EItemCommand::None)}});
        EXPECT_EQ(inventory.Lots.size(), 2U);
        EXPECT_EQ(*updates, 1);

        // Add and Remove make it news: Ann's sword leaves and the axe stays, while the bow, owned
        // by "me", goes to MyLots instead of Lots.
        Model().SelfOnUpdateAuction(
            {{LotOf("me", "bow", EItemCommand::Add), LotOf("Ann", "sword", EItemCommand::Remove)}});
        ASSERT_EQ(inventory.Lots.size(), 1U);
        EXPECT_EQ(inventory.Lots.front()->Entity->_id, "axe");
        EXPECT_EQ(inventory.MyLots.size(), 1U);
        EXPECT_EQ(ReportsSaver::GetReports(ReportsSaver::Lots).size(), 1U) << "it was bought";

        // It shares the id "lot of bow" with the lot already kept, so the change finds it and its
        // price becomes 5.
        auto cheaper = LotOf("me", "bow", EItemCommand::Change);
        cheaper->Price = 5;
        Model().SelfOnUpdateAuction({{cheaper}});
        // A change to a lot that is not known adds nothing, so MyLots still has one entry.
        Model().SelfOnUpdateAuction({{LotOf("me", "spear", EItemCommand::Change)}});
        ASSERT_EQ(inventory.MyLots.size(), 1U);
        EXPECT_EQ(inventory.MyLots.front()->Price, 5);

        Model().SelfOnUpdateAuction({{LotOf("me", "bow", EItemCommand::Remove)}});
        EXPECT_TRUE(inventory.MyLots.empty());
        // Still the 1 from the full list: the four pieces of news changed the lots without raising
        // this event.
        EXPECT_EQ(*updates, 1);
    }

    TEST_F(PlayerModelTest, OfADoubledPriceTheLastCounts)
    {
        const auto updates = Count(Model().OnUpdateElementsPrices);
        ElementsPricesContainer prices;
        prices.ElementPriceItemResults.resize(3);
        // Rows 0 and 2 share an id, so three rows end up as two prices.
        prices.ElementPriceItemResults[0].ElementId = prices.ElementPriceItemResults[2].ElementId = "Red";
        prices.ElementPriceItemResults[1].ElementId = "Blue";
        Model().SelfUpdateElementPricesEvent(prices);
        EXPECT_EQ(Model().ElementsPrices.size(), 2U);
        EXPECT_EQ(*updates, 1);
    }

    TEST_F(PlayerModelTest, AMapWithoutThePlayerLeavesAnEmptyHolding)
    {
        ExpectError("No player in terra");
        auto map = MakeRef<BaseTerra>();
        map->Players = {MakeRef<TerraPlayer>()};
        map->Players.front()->_id = "me";
        Model().InitTerraPlayer(map);
        // The entry whose id is the player's own is taken, and the model and the static Params
        // point to the same object.
        EXPECT_EQ(Model().TerraPlayer, map->Players.front());
        EXPECT_EQ(PlayerModel::Params.TerraPlayer, map->Players.front());

        map->Players.clear();
        Model().InitTerraPlayer(map);
        // The model still has a holding, so its readers need no check for null, whereas
        // Params.TerraPlayer is now null and does need one.
        EXPECT_TRUE(Model().TerraPlayer);
        EXPECT_FALSE(PlayerModel::Params.TerraPlayer);
        EXPECT_THAT(Errors, testing::Contains(HasSubstr("No player in terra: ")));
    }

    TEST_F(PlayerModelTest, TryingAnItemOnChangesNothing)
    {
        EXPECT_EQ(PlayerModel::GetBattlePotentialDelta(nullptr), 0);
        const auto& type = HeroTypeData::GetHeroType(EMob::Geox);
        Model().Character = type.Create("Ann", type.Class);
        // Taking the armor off leaves its slot empty, and Update works out the hero's values
        // without it. Putting it on again can then only help or change nothing, hence a delta of
        // at least 0.
        const auto armor = std::exchange(Model().Character->Equipment->Armor, nullptr);
        Model().Character->Update();
        // The whole hero is compared as JSON, so a trace of the trial in any serialized field
        // would show.
        const auto before = Serialization::ToJson(*Model().Character);
        EXPECT_GE(PlayerModel::GetBattlePotentialDelta(armor), 0);
        EXPECT_EQ(Serialization::ToJson(*Model().Character), before);
    }

    TEST_F(PlayerRequestsTest, APurchaseIsAskedForOnlyWithEnoughMoney)
    {
        ExpectError("Not buy Gold");
        Theme::Current(); // the shortage window has colours and pictures
        Clone(Templates::Find("Looks"));
        const Input pointer; // under which it opens
        Model().Player->Currencies.Gold = 100;
        int bought = 0;
        // Counts its own calls and sends GetLots, so a run of it shows up both in bought and in
        // the list of requests.
        const auto buy = [&]
        {
            ++bought;
            Model().RequestAuctionLots();
            return true;
        };
        // The price equals the purse, 100 of 100, and that is still enough.
        EXPECT_TRUE(Model().TryBuySend(100, ECurrency::Gold, buy));
        // The result tells only that the money sufficed; what the callback returned does not alter
        // it.
        EXPECT_TRUE(Model().TryBuySend(100, ECurrency::Gold, [] { return false; })) << "it has gone: nothing is paid";
        // One Gold short: the callback is not run, and the log gets the price and the purse as
        // 101/100.
        EXPECT_FALSE(Model().TryBuySend(101, ECurrency::Gold, buy));
        EXPECT_FALSE(Model().TryBuyWithoutPremiumShop(101, ECurrency::Gold, buy));
        EXPECT_TRUE(Model().TryExchange(60, ECurrency::Gold, 6, ECurrency::Crystal));
        EXPECT_FALSE(Model().TryExchange(101, ECurrency::Gold, 6, ECurrency::Crystal));
        // Of the three calls that were given buy, only the first had enough money to run it.
        EXPECT_EQ(bought, 1);
        EXPECT_EQ(Model().GetMoney(ECurrency::Gold), 100) << "the server takes it";
        EXPECT_THAT(Errors, testing::Contains(HasSubstr("Not buy Gold: 101/100")));
        // ElementsAre compares the order too. GetLots stems from the single run of buy.
        EXPECT_THAT(Requests(),
                    ElementsAre(OperationCode::GetLots, OperationCode::ChangeCurrency, OperationCode::BuyCurrency));
    }

    TEST_F(PlayerRequestsTest, TheForceOfAlliesEndsAtNine)
    {
        Model().Counters().TerraForce = 8;
        Model().IncreaseAllyForce();
        Model().Counters().TerraForce = 9;
        Model().IncreaseAllyForce();
        // At 8 a request goes out and at 9 none does, so the two calls leave one. The counter is
        // set by hand each time, so the test does not depend on an answer raising it.
        EXPECT_EQ(Requests().size(), 1U);
    }
}
