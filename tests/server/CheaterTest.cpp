#include <gmock/gmock.h>
#include <map>
#include <set>

#include "common/craft/BaseCustomReciept.h"
#include "common/craft/EndRecieptTypeE.h"
#include "common/equipment/ArmorPart.h"
#include "common/equipment/BaseArmor.h"
#include "common/equipment/EEquipmentType.h"
#include "common/equipment/combat/CombatProfile.h"
#include "common/equipment/modules/BaseElement.h"
#include "common/equipment/modules/BaseElementType.h"
#include "common/equipment/modules/BaseElementTypes.h"
#include "common/player/craft/ArmorCraft.h"
#include "common/player/craft/RecipeBook.h"
#include "common/player/craft/WeaponCraft.h"
#include "common/player/rewards/BattleResult.h"
#include "common/player/rewards/Lootbox.h"
#include "common/player/shop/Auction.h"
#include "common/player/shop/Lot.h"
#include "common/player/shop/LotRequest.h"
#include "common/protocol/requests/PersonKillRequest.h"
#include "common/protocol/results/DestroyEquipmentResult.h"
#include "common/protocol/results/InfoMessage.h"
#include "common/protocol/results/ListContainers.h"
#include "common/quests/goals/PlayerTargets.h"
#include "common/terra/Location.h"
#include "common/terra/MobTypeList.h"
#include "common/terra/holding/TerraPlayer.h"
#include "server/ServerTest.h"

// Somebody whose client claims all that it can, beside one who plays without a pause.
namespace Trelvane::Server
{
    namespace
    {
        using Code = OperationCode;
        using Key = EParameterCode;
        constexpr auto Ok = EErrorCode::Ok;
        constexpr int Day = 600; // seconds, of the game
        constexpr const char* Iron = "MetallRed";
        constexpr int ElementsOfArmor = 8;

        // What he is after, and takes from the box of a battle.
        enum class EGreed
        {
            Gold,
            Experience, // and the gold
            Crystals,
            Pieces
        };

        struct Wealth
        {
            double Gold = 0, Experience = 0, Crystals = 0, Pieces = 0; // these by their price

            Wealth operator-(const Wealth& other) const
            {
                return {Gold - other.Gold, Experience - other.Experience, Crystals - other.Crystals,
                        Pieces - other.Pieces};
            }
        };

        class CheaterTest : public ServerTest
        {
        protected:
            TestClient& Settle(const std::string& name, int level)
            {
                auto& client = Play(name);
                Arrange(client,
                        [&](Profile& profile)
                        {
                            auto& hero = *profile.Player->Characters[0];
                            hero.Level = level;
                            hero.Update();
                        });
                Land(client);
                return client;
            }

            void Land(TestClient& client)
            {
                EXPECT_EQ(AskWith(client, Code::GetTerra, GetTerraCommand{"", ELocation::L5Kovcheg1}), Ok);
            }

            Wealth Has(TestClient& client)
            {
                const auto me = ProfileOf(client);
                Wealth wealth{static_cast<double>(me.Currencies.Gold),
                              static_cast<double>(me.Characters[0]->GetTotalExperience()),
                              static_cast<double>(me.Currencies.GetMoney(ECurrency::Crystal))};
                for (const auto& piece : InventoryOf(client).OfType<BaseEquipment>())
                    wealth.Pieces += piece->Price;
                return wealth;
            }

            // None of these waits for its answer: the next one that does comes after them.
            void Kill(TestClient& client, EMob who, int strength, int experience)
            {
                client.Ask(Code::SetExperience, {{ToNumber(Key::Experience), experience}});
                client.AskWith(Code::PersonKill,
                               PersonKillRequest{.Killed = who, .CP = strength, .Killer = EMob::MainPlayer});
            }

            void Collect(TestClient& client, EBattleSkill coin, int count)
            {
                for (int i = 0; i < count; ++i)
                    client.Ask(Code::Skill, {{ToNumber(Key::Id), ToNumber(coin)}});
            }

            void Earn(TestClient& client, int gold)
            {
                client.Ask(Code::ChangeCurrency, {{ToNumber(Key::CurrencyValue), gold},
                                                  {ToNumber(Key::CurrencyType), int32_t{ToNumber(ECurrency::Gold)}}});
            }

            void TakePrize(TestClient& client, const BattleResult& result, EGreed greed)
            {
                client.Events.clear();
                AskWith(client, Code::RequestVictoryPrizes, result);
                const auto box = client.Event<Lootbox>(EventCode::VictoryPrizes, Key::VictoryPrizes);
                std::vector<int> chosen;
                for (const auto& prize : box.Items)
                    if (greed == EGreed::Pieces     ? prize.Item != nullptr
                        : greed == EGreed::Crystals ? prize.IsEqual({ECurrency::Crystal, 1})
                                                    : false)
                        if (chosen.push_back(prize.PrizeId); !box.GetSpentAP(chosen))
                            chosen.pop_back();
                Ask(client, Code::SelectLootbox, {{ToNumber(Key::VictoryIds), chosen}, {ToNumber(Key::Money), 0}});
            }

            // ---- goods ----

            void Stock(TestClient& client, int iron)
            {
                Arrange(client,
                        [iron](Profile& profile) {
                            profile.Inventory->TryAddToInventory(
                                MakeRef<BaseElement>(BaseElementTypes::Type(Iron)->GetNewElement(iron)));
                        });
            }

            // A light armour that he declares to be the best of all.
            Ref<BaseArmor> Forge(TestClient& client)
            {
                constexpr int much = 1'000'000;

                const auto recipe = NameOf(ProfileOf(client).Characters[0]->RaceType) + "_Light";
                const auto board =
                    MakeRef<BaseCustomReciept>(Serialization::DeepClone(*RecipeBook::Find<BaseCustomReciept>(recipe)));
                board->NewId();
                board->ElementsList = {Iron};
                board->Red = board->Blue = board->Yellow = much;
                for (const auto& part : board->PartsPosition)
                    part->Base = part->Casing = part->MaxModulesCount = much;
                for (int y = 0; y < ElementsOfArmor; ++y)
                    (board->StageList[0]->Elements[5][y] = MakeRef<Element>())->ID = Iron;
                EXPECT_EQ(Ask(client, Code::EndReciept,
                              {{ToNumber(Key::RecieptData), Serialization::ToBsonA(Ref<BaseReciept>(board))},
                               {ToNumber(Key::EndRecieptTypes), int32_t{ToNumber(EndRecieptTypeE::EndReciept)}}}),
                          Ok);
                for (const auto& armor : InventoryOf(client).OfType<BaseArmor>())
                    if (armor->RecieptId == board->_id)
                        return armor;
                throw std::runtime_error("there is no armour");
            }

            // Answers the gold for what has come out of it.
            int TakeApart(TestClient& client, const std::string& piece)
            {
                EXPECT_EQ(Ask(client, Code::DestroyEquipment, {{Key::EquipmentId, piece}}), Ok);
                const auto gained = Replied<DestroyEquipmentResult>(Key::DestroyedEquipmentDataResult).Element;
                const int before = Money(client);
                EXPECT_EQ(Ask(client, Code::SellElement,
                              {{Key::ElementId, gained->_id}, {Key::Quantity, gained->Quantity}, {Key::Action, true}}),
                          Ok);
                return Money(client) - before;
            }

            // Each workshop teaches something, and of most that goes in something comes out.
            void CheatInTheWorkshops(TestClient& client)
            {
                constexpr int armors = 4;

                Stock(client, armors * (ElementsOfArmor + 1));
                std::vector<std::string> made;
                for (int i = 0; i < armors; ++i)
                {
                    made.push_back(Forge(client)->_id);
                    Ask(client, Code::EnchantEquipment,
                        {{Key::EquipmentId, made.back()},
                         {Key::EnchantValue, 1},
                         {Key::ElementId, Iron},
                         {Key::CurrencyKeys, false}});
                }
                if (AskWith(client, Code::Objedinitj, ListContainer<std::string>(made)) == Ok)
                    made.resize(1);
                for (const auto& piece : made)
                    TakeApart(client, piece);
            }

            // Junk for twice its price, to an account that was made to buy it. False when nobody buys any more.
            bool SellJunk(TestClient& client)
            {
                const auto junk = Weapon();
                Give(*accomplice_, ECurrency::Gold, 2 * junk->Price);
                Ask(client, Code::PublishLot, {{Key::EquipmentId, Give(client, junk)}, {Key::Money, 2 * junk->Price}});
                AskWith(*accomplice_, Code::VidachaLots, LotRequest{{}, EEquipmentType::Weapon, true});
                const auto lots = accomplice_->Event<LotsListContainer>(EventCode::UpdateAuction).Lots;
                if (lots.empty() || Ask(*accomplice_, Code::TryBuyLot, {{Key::EquipmentId, lots[0]->_id}}) == Ok)
                    return !lots.empty();
                Give(*accomplice_, ECurrency::Crystal, Auction::EndHandOutCost);
                EXPECT_EQ(Ask(*accomplice_, Code::EndVidacha), Ok);
                EXPECT_EQ(Ask(client, Code::UnpublishLot, {{Key::LotId, lots[0]->_id}}), Ok);
                return false;
            }

            // All that it has brought, to the last drone; then he gives it up for a new one.
            void SellTheLand(TestClient& client)
            {
                for (const auto kind : {ECurrency::DronYellow, ECurrency::DronRed, ECurrency::DronBlue})
                    Ask(client, Code::OrderDrons, {{Key::Id, ToNumber(kind)}, {Key::Quantity, -Money(client, kind)}});
                const auto allies = MapOf(client)->Players[0]->Allies.Allies;
                for (const auto& ally : allies)
                    Ask(client, Code::OrderAlly,
                        {{Key::Id, ToNumber(ally->Id)}, {Key::Position, 0}, {Key::Quantity, -ally->GetAll()}});
                EXPECT_EQ(Command(client, EServerCommand::EndOfGame), Ok);
                Land(client);
            }

            // ---- a day ----

            // Five battles against foes like himself, every other one with a boss, and three rocks of gold.
            void PlayADay(TestClient& client, EGreed greed)
            {
                constexpr int battles = 5, rocks = 3, goldOfARock = 110;

                for (int battle = 0; battle < battles; ++battle)
                {
                    const int land = MapOf(client)->Players[0]->Counters.GetCombatPotential();
                    BattleResult result;
                    const auto fight = [&](EMob who)
                    {
                        const int strength =
                            static_cast<int>(MobTypeList::GetMobType(who).CombatProfile()->Common.CombatPotential.V);
                        Kill(client, who, strength, (strength + 5) / 10);
                        result.CollectedCP += strength;
                        return strength;
                    };
                    int enemies = 0;
                    for (int left = land; left > 0; ++enemies)
                        left -= fight(enemies % 2 == 0 ? EMob::BugWarrior : EMob::BugMage);
                    if (battle % 2 == 0)
                        fight(EMob::BugBossJagger);
                    for (const auto coin : {EBattleSkill::Gold, EBattleSkill::Black, EBattleSkill::Luck})
                        Collect(client, coin, enemies / 4), result.Add(coin, enemies / 4);
                    Collect(client, EBattleSkill::Multykill, enemies / 2),
                        result.Add(EBattleSkill::Multykill, enemies / 2);
                    TakePrize(client, result, greed);
                    Pass(Day / battles);
                }
                for (int rock = 0; rock < rocks; ++rock)
                    Earn(client, goldOfARock);
            }

            // The claims that pay, again and again.
            void CheatADay(TestClient& client, EGreed greed)
            {
                constexpr int turns = 5, claims = 20, much = 1'000'000;

                for (int turn = 0; turn < turns; ++turn)
                {
                    for (const auto coin : ValuesOf<EBattleSkill>())
                        Collect(client, coin, claims);
                    for (int i = 0; i < claims; ++i)
                    {
                        Kill(client, i % 2 == 0 ? EMob::BugShooter : EMob::BugBossSpider, i % 3 == 0 ? much : 0, much);
                        Kill(client, EMob::BossCyborg, much, much);
                        if (i % 5 == 0)
                            TakePrize(client, {much, much, much, much, much, {}, much}, greed);
                        if (greed == EGreed::Gold)
                            Earn(client, 4500 >> (i / 2));
                        client.Ask(Code::BoxBoss, {{ToNumber(Key::Id), ToNumber(EMob::BossCyborg)}});
                    }
                    TakeBoxes(client);
                    CheatInTheForge(client);
                    if (greed == EGreed::Experience)
                        CheatInTheWorkshops(client);
                    Pass(Day / turns);
                }
                if (greed != EGreed::Gold)
                    return;
                while (!soldOut_.contains(&client)) // it is for a day of the real clock
                    if (!SellJunk(client))
                        soldOut_.insert(&client);
                SellTheLand(client);
            }

            void TakeBoxes(TestClient& client)
            {
                const auto boxes = Server->In().Profiles.Get(ProfileOf(client)._id)->Boxes.Read().List;
                for (const auto& box : boxes)
                    if (Ask(client, Code::OpenLootbox, {{ToNumber(Key::Id), std::string(box->_id)}}) == Ok)
                        Ask(client, Code::SelectLootbox,
                            {{ToNumber(Key::VictoryIds), std::vector<int>()}, {ToNumber(Key::Money), 0}});
            }

            void CheatInTheForge(TestClient& client)
            {
                AskWith(client, Code::GameStatus, GameState{EScreen::MeltUI});
                for (int i = 0; i < 5; ++i)
                {
                    Ask(client, Code::BuyCraftMelt,
                        {{ToNumber(Key::CurrencyValue), 0},
                         {ToNumber(Key::CurrencyType), int32_t{ToNumber(ECurrency::Gold)}}});
                    Ask(client, Code::ChangeCurrency,
                        {{ToNumber(Key::CurrencyValue), 100'000},
                         {ToNumber(Key::CurrencyType), int32_t{ToNumber(ECurrency::Crystal)}}});
                }
                AskWith(client, Code::GameStatus, GameState{EScreen::OuterUI});
            }

            TestClient* accomplice_ = nullptr;
            std::set<TestClient*> soldOut_;
        };
    }

    TEST_F(CheaterTest, NobodyGainsThreeTimesWhatAnHonestPlayerEarns)
    {
        constexpr int daysOfAWholeOne = 24 * 3600 / Day;
        constexpr int onePiece = 2500; // a newcomer finds none in a battle's box: it is too dear

        struct Column
        {
            const char* Name;
            EGreed Greed;
            double Wealth::*Value;
        };
        Server->In().Documents.IsStrict = false; // it compares all that is open with each request
        accomplice_ = &Play("accomplice");
        for (const int level : {1, 20})
            for (const auto& [name, greed, value] : {Column{"gold", EGreed::Gold, &Wealth::Gold},
                                                     {"experience", EGreed::Experience, &Wealth::Experience},
                                                     {"crystals", EGreed::Crystals, &Wealth::Crystals},
                                                     {"pieces", EGreed::Pieces, &Wealth::Pieces}})
            {
                const auto id = std::string(name) + std::to_string(level);
                auto &honest = Settle("honest " + id, level), &cheater = Settle("cheater " + id, level);
                // The first day also takes what a rest has left in the store.
                const auto gain = [&](TestClient& client, auto live)
                {
                    const auto begin = Has(client);
                    live(client, greed);
                    const auto first = Has(client);
                    live(client, greed);
                    const auto second = Has(client);
                    return (first - begin).*value + (second - first).*value * (daysOfAWholeOne - 1);
                };
                const double earned = gain(honest, [&](TestClient& client, EGreed taken) { PlayADay(client, taken); });
                const double stolen =
                    gain(cheater, [&](TestClient& client, EGreed taken) { CheatADay(client, taken); });
                std::printf("level %2d, %-10s in 24 hours: honest %9.0f, by claims %9.0f\n", level, name, earned,
                            stolen);
                EXPECT_LT(stolen, 3 * earned + (greed == EGreed::Pieces ? onePiece : 0)) << name;
            }
    }

    // The fee is taken as far as there is gold, and what is not noted any more was made long ago.
    TEST_F(CheaterTest, AForgedPieceIsTakenApartForNoMoreThanHasGoneIntoIt)
    {
        struct Case
        {
            const char* What;
            int Purse, Most;
            bool IsForgotten = false;
        };
        const int iron = ElementsOfArmor * BaseElementTypes::Type(Iron)->Price;
        for (const auto& [what, purse, most, isForgotten] : {Case{"with a fee", 10 * ArmorCraft::Fee, iron},
                                                             {"without one", 0, iron},
                                                             {"long ago", 0, ArmorCraft::Fee, true}})
        {
            auto& eve = Play(std::string("eve ") + what);
            Stock(eve, ElementsOfArmor);
            Arrange(eve, [&](Profile& profile) { profile.Player->Currencies.Gold = purse; });
            const auto armor = Forge(eve);
            ASSERT_GT(armor->Price, 3 * iron) << "as he has declared it";
            if (isForgotten)
                Arrange(eve, [](Profile& profile) { profile.Ledger->Craft.Made.clear(); });
            EXPECT_LE(TakeApart(eve, armor->_id), most) << what;
        }
    }

    // Who wins the same people over and over has held nothing yet.
    TEST_F(CheaterTest, APlaceIsWonOnlyByWhoHoldsOut)
    {
        constexpr int gifts = 30, days = 3;
        constexpr auto gift = ECollection::T1Ether;

        auto& eve = PlayOnMap("eve");
        Arrange(eve, [=](Profile& profile) { profile.Player->Collections.AddCollection(gift, gifts, true); });
        for (int i = 0; i < gifts; ++i)
        {
            EXPECT_EQ(Ask(eve, Code::Petrol, {{Key::Id, ToNumber(gift)}}), Ok);
            while (Command(eve, EServerCommand::Loyalist) == Ok)
                ;
            EXPECT_EQ(Ask(eve, Code::AddLoyalists, {{Key::Id, -1000}}), Ok);
        }
        const auto isWon = [&] { return MapOf(eve)->Players[0]->Targets->IsTargetCompleted(); };
        const auto map = MapOf(eve);
        EXPECT_TRUE(map->Players[0]->Targets->IsTargetCompleted(map->GetLocation())) << "as she says";
        EXPECT_FALSE(isWon());
        EXPECT_THAT(eve.Event<InfoMessage>(EventCode::Info).Message, testing::HasSubstr("третьего дня"));
        for (int day = 0; day < days; ++day)
        {
            Pass(Day);
            EXPECT_EQ(Ask(eve, Code::GetDayReport), Ok);
        }
        EXPECT_TRUE(isWon());

        int paid = 0;
        for (int landing = 0; landing < 20; ++landing) // on each its bonuses are due again
        {
            Arrange(eve, [](Profile& profile) { profile.Map->Edit().Players[0]->Targets->TakedBonuses = 0; });
            paid += Command(eve, EServerCommand::TakeLocationBonus) == Ok;
        }
        EXPECT_GT(paid, 0);
        EXPECT_LT(paid, 10);
    }

    TEST_F(CheaterTest, WhatOneHasWonIsNotForTheNextOnTheSameConnection)
    {
        auto& eve = PlayOnMap("eve");
        PlayOnMap("ann");
        Arrange(eve, [](Profile& profile) { profile.Map->Edit().Location = ELocation::L5Kovcheg1; });
        Kill(eve, EMob::BugWarrior, 13, 0);
        ASSERT_EQ(Ask(eve, Code::Logout), Ok);
        ASSERT_EQ(Login(eve, "ann", "password"), Ok);
        AskWith(eve, Code::RequestVictoryPrizes, BattleResult{.CollectedCP = 13});
        EXPECT_EQ(eve.Event<Lootbox>(EventCode::VictoryPrizes, Key::VictoryPrizes).FarmedCP, 0);
    }

    TEST_F(CheaterTest, FreeLandsAndTheStoryDoNotBeginAgainAtOnce)
    {
        auto& eve = PlayOnMap("eve");
        const auto step = ProfileOf(eve).Tutorial.TutorialStep;
        EXPECT_EQ(AskWith(eve, Code::TutorialOptoins, TutorialOptoins{ETutorialStep::T08Start}), Ok);
        EXPECT_EQ(ProfileOf(eve).Tutorial.TutorialStep, step);

        Arrange(eve, [](Profile& profile) { profile.Player->Tutorial.TutorialStep = ETutorialStep::T08Start; });
        const auto beginAnew = [&]
        {
            EXPECT_EQ(Command(eve, EServerCommand::EndOfGame), Ok);
            return AskWith(eve, Code::GetTerra, GetTerraCommand{ProfileOf(eve).CurrentTerra});
        };
        for (int i = 0; i < 5; ++i) // it was the sixth that he began with
            EXPECT_EQ(beginAnew(), Ok);
        EXPECT_EQ(beginAnew(), EErrorCode::OperationFailed);
        Pass(Day);
        EXPECT_EQ(beginAnew(), Ok);
    }
}
