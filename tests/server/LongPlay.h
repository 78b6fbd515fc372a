/*
 * Drives a game server through a long run of play by sending client requests and checking each
 * reply. Tests derive from the fixture and chain its steps: arrive, skip the story, live days of
 * battles and errands, learn, then forge. Requests go out through Do, which expects Ok. Decisions
 * are read from the server's own profile of the player in me_, so state is read again after
 * requests rather than carried along. Time moves through Pass, and waiting periods and box
 * openings are measured against Times::Now.
 */
#pragma once

#include "common/craft/BaseCustomReciept.h"
#include "common/craft/BaseQuestReciept.h"
#include "common/craft/EndRecieptTypeE.h"
#include "common/equipment/BaseArmor.h"
#include "common/equipment/CharacterEquipment.h"
#include "common/player/craft/ArmorCraft.h"
#include "common/player/craft/CraftData.h"
#include "common/player/craft/RecipeBook.h"
#include "common/player/rewards/BattleResult.h"
#include "common/player/rewards/Lootbox.h"
#include "common/player/rewards/WinResult.h"
#include "common/protocol/requests/DestroyRequest.h"
#include "common/protocol/requests/ETutorialCommand.h"
#include "common/protocol/requests/PersonKillRequest.h"
#include "common/protocol/results/ListContainer.h"
#include "common/quests/dayliks/Daylik.h"
#include "common/quests/dayliks/DaylikAction.h"
#include "common/quests/dayliks/PlayerDayliks.h"
#include "common/quests/goals/PlayerTargets.h"
#include "common/terra/Location.h"
#include "common/terra/TerraForce.h"
#include "common/terra/buildings/Building.h"
#include "common/terra/buildings/BuildingComand.h"
#include "common/terra/buildings/BuildingType.h"
#include "common/terra/holding/PlayerLocations.h"
#include "common/terra/holding/TerraPlayer.h"
#include "common/terra/positions/PositionExt.h"
#include "server/ServerTest.h"

namespace Trelvane::Server
{
    // Somebody who plays on for days, by the requests that his client would send. Nothing is given to him: what the
    // next step costs, he earns before it.
    class LongPlay : public ServerTest
    {
    protected:
        using Code = OperationCode;
        using Key = EParameterCode;
        static constexpr auto Ok = EErrorCode::Ok;

        static constexpr const char* Iron = "MetallRed";

        static constexpr int Day = 600;        // seconds, of the game
        static constexpr int BattleTakes = 90; // with the way there
        // Five battles at 90 seconds take 450 of the day's 600, which leaves 150 for LiveADay to
        // wait out. Raising either number past that limit makes a day last longer than Day.
        static constexpr int BattlesOfADay = 5;
        static constexpr int QuestTakes = 120;

        static constexpr int LevelToMelt = 12; // as the menu asks; it lets him forge before

        static constexpr int ElementsOfArmor = 8, ElementCosts = 100, MeltCosts = 100;
        // Gold for one full ForgeArmor: 8 * 100 for elements and 100 for melting make 900, plus
        // ArmorCraft::Fee. It has to follow the payments made there if those change.
        static constexpr int ArmorCosts = ElementsOfArmor * ElementCosts + ArmorCraft::Fee + MeltCosts;

        void SetUp() override
        {
            // Settings are filled in before Start(), and the player joins only once the server is
            // running.
            Settings.Newcomers = "story";
            Start();
            Arrive();
        }

        void Arrive()
        {
            hero_ = &Play("anna");
            // Looked up by the id of the profile that Play gave the client. The helpers read it
            // again after requests, and LearnToForge's loop ends only because a level gained on
            // the server becomes visible here.
            me_ = Server->In().Profiles.Get(ProfileOf(*hero_)._id);
        }

        void Do(Code code, TestClient::Parameters parameters)
        {
            // EXPECT rather than ASSERT: a refused request is recorded with its name and the
            // server's debug text, and the play goes on.
            EXPECT_EQ(Ask(*hero_, code, parameters), Ok) << NameOf(code) << ": " << LastReply.DebugText;
        }

        template <class T>
        void Do(Code code, const T& payload)
        {
            // Takes typed payloads such as PersonKillRequest. A braced parameter list gives T
            // nothing to be deduced from, so those calls go to the overload above.
            EXPECT_EQ(AskWith(*hero_, code, payload), Ok) << NameOf(code) << ": " << LastReply.DebugText;
        }

        // What his client knows.
        const Player& Me() const { return me_->Player.Read(); }
        int Gold() const { return Me().Currencies.Gold; }
        const TerraPlayer& Holding() const { return me_->Map->ReadHolding(); }
        const BaseTerra& Map() const { return *me_->Map->Peek(); }

        void Land(const GetTerraCommand& place)
        {
            Do(Code::GetTerra, place);
            Do(Code::GameStatus, GameState{EScreen::OuterUI, ESubScreen::OuterNormal});
            Do(Code::AddBonus, {{Key::BonusType, ToNumber(EServerCommand::GameStart)}});
        }

        void SkipTheStory()
        {
            // Landing is done on both sides of the skip, and CurrentTerra is read afresh for the
            // second one instead of reusing the first place.
            Land({Me().CurrentTerra});
            Do(Code::TutorialCommand, {{Key::BonusType, ToNumber(ETutorialCommand::Skip)}});
            Land({Me().CurrentTerra});
        }

        void FinishLocation()
        {
            Do(Code::AddBonus, {{Key::BonusType, ToNumber(EServerCommand::EndOfGame)}});
            EXPECT_EQ(hero_->Event<WinResult>(EventCode::WinResult).Location, Me().Location);
        }

        void LiveADay()
        {
            const int morning = Times::Now;
            DoErrands();
            for (int battle = 0; battle < BattlesOfADay; ++battle)
            {
                const auto cell = Neighbour();
                WinBattle(cell);
                // Land is claimed only after its battle is won, and only while the targets are
                // incomplete. Neighbour is asked again for each battle, as a land that was taken
                // no longer counts as open.
                if (!Holding().Targets->IsTargetCompleted())
                    TryTake(cell);
            }
            OpenBoxes();
            // Waits out what is left of the day before asking for the report. If the day began at
            // 1000 and it is now 1450, this passes 150 seconds; if the play overran the day, max
            // keeps the wait at zero instead of negative.
            Pass(std::max(0, morning + Day - Times::Now));
            Do(Code::GetDayReport, {});
        }

        // The quests of the forge in their order, each with two of its three stars, until its pages are open to
        // him.
        void LearnToForge()
        {
            while (Me().Characters[0]->Level < LevelToMelt)
            {
                const auto& quests = Me().QuestReciepts;
                const auto next = std::ranges::find_if(quests, [](const auto& quest) { return !quest.second; });
                // ASSERT leaves only this helper, so the calling test runs on. Here it also stops
                // the end iterator from being dereferenced below.
                ASSERT_NE(next, quests.end()) << "there is nothing to learn from";
                const auto quest = MakeRef<BaseQuestReciept>();
                quest->Name = next->first;
                quest->Steps = CraftData::Quests().TryGet(quest->Name)->TwoStar;
                End(quest, EndRecieptTypeE::EndFilled);
                Pass(QuestTakes);
            }
        }

        // He buys the elements in the lobby, fills a board, melts it and puts the armour on.
        void ForgeArmor()
        {
            const auto recipe = NameOf(Me().Characters[0]->RaceType) + "_Light";
            // The clone keeps the edits below out of the shared recipe book. The new id then sets
            // this board apart, and the finished scheme is found by it. The caller must have
            // earned ArmorCosts beforehand, as nothing here checks the purse.
            const auto board =
                MakeRef<BaseCustomReciept>(Serialization::DeepClone(*RecipeBook::Find<BaseCustomReciept>(recipe)));
            board->NewId();
            board->ElementsList = {Iron};
            for (int y = 0; y < ElementsOfArmor; ++y)
                (board->StageList[0]->Elements[5][y] = MakeRef<Element>())->ID = Iron;

            Do(Code::OrderElement, {{Key::ElementId, Iron}, {Key::Quantity, ElementsOfArmor}});
            Do(Code::GameStatus, GameState{EScreen::InnerUI, ESubScreen::InnerCraftTasks});
            // ChangeCurrency is sent a signed change, so the fee is negative, while BuyCraftMelt
            // further down is sent its price as a positive amount.
            Pay(Code::ChangeCurrency, -ArmorCraft::Fee);
            Do(Code::GameStatus, GameState{EScreen::CraftUI});
            End(board, EndRecieptTypeE::EndReciept);
            const auto schemes = InventoryOf(*hero_).OfType<BaseArmor>();
            const auto scheme = std::ranges::find(schemes, board->_id, &BaseArmor::RecieptId); // others are found
            ASSERT_NE(scheme, schemes.end());
            // A copy is turned from scheme into armour and sent, so the test does not alter the
            // inventory's object itself. The copy keeps its _id, by which it is then worn and
            // checked.
            auto melted = Serialization::DeepClone(**scheme);
            melted.IsScheme = false;
            Pay(Code::BuyCraftMelt, MeltCosts);
            Do(Code::EndMelting, melted);
            Do(Code::TryWearEquipment,
               {{Key::EquipmentId, melted._id}, {Key::EquipmentPlace, ToNumber(EEquipmentPlace::Armor)}});
            EXPECT_EQ(Me().Characters[0]->Equipment->Armor->_id, melted._id);
        }

        void End(const Ref<BaseReciept>& recipe, EndRecieptTypeE how)
        {
            Do(Code::EndReciept,
               {{Key::RecieptData, Serialization::ToBsonA(recipe)}, {Key::EndRecieptTypes, int32_t{ToNumber(how)}}});
        }

        void Pay(Code code, int gold)
        {
            Do(code, {{Key::CurrencyValue, gold}, {Key::CurrencyType, int32_t{ToNumber(ECurrency::Gold)}}});
        }

        // Foreign land beside his own.
        Ref<TerrainDataDescription> Neighbour()
        {
            const auto cells = Map().Map.GetEnemyTerrasNearPlayer(Me()._id);
            const auto isOpen = [](const auto& cell) { return cell->T == ETerraType::Terra && cell->Owner.empty(); };
            const auto cell = std::ranges::find_if(cells, isOpen);
            // Throws because gtest's ASSERT macros cannot be used in a function that returns a
            // value.
            if (cell == cells.end())
                throw std::runtime_error("there is no land left");
            return *cell;
        }

        // All enemies of a land are as strong together as it is. He takes the money in place of the prizes.
        void WinBattle(const Ref<TerrainDataDescription>& land, EMob kind = EMob::BugWarrior)
        {
            constexpr int enemies = 8, experience = 10; // which is this part of their strength
            constexpr int most = 150'000;               // that waits for a hero's next league
            PersonKillRequest kill;
            kill.Killer = EMob::MainPlayer;
            kill.Killed = kind;
            // A land of strength 800 gives eight enemies of 100 each. Every kill then reports 10
            // experience, 80 for the battle.
            kill.CP = TerraForce::GetCP(land->TL, Map().League) / enemies;
            const int known = Me().Characters[0]->GetTotalExperience();
            for (int i = 0; i < enemies; ++i)
            {
                Do(Code::PersonKill, kill);
                Do(Code::SetExperience, {{Key::Experience, kill.CP / experience}});
            }
            // Either the whole sum has arrived or the hero stands exactly at the cap. Any other
            // total means that some of the reported experience was cut.
            EXPECT_TRUE(Me().Characters[0]->Experience == most ||
                        Me().Characters[0]->GetTotalExperience() - known == enemies * (kill.CP / experience))
                << "he has met a bound that is there for cheats";
            Pass(BattleTakes);
            BattleResult result;
            // Multiplied back from one enemy's share rather than taken from the land, so the claim
            // matches the kills reported even where the division dropped a remainder.
            result.CollectedCP = kill.CP * enemies;
            Do(Code::RequestVictoryPrizes, result);
            TakeMoney();
        }

        void TakeMoney() { Do(Code::SelectLootbox, {{Key::VictoryIds, std::vector<int>()}, {Key::Money, 0}}); }

        void TryTake(const Ref<TerrainDataDescription>& land)
        {
            // Tries the key flag first and the bought one second, and sends at most one building
            // request. If the land limit is reached or neither flag can be paid for, he simply
            // goes without.
            for (const auto kind : {EBuilding::FlagKey, EBuilding::FlagBuy})
            {
                if (Holding().Counters.TerraCount >= Map().GetLocation().MaxCapturedTerra)
                    return;
                const auto price = BuildingTypeData::Type(kind)->GetFlagCost(Holding().Counters);
                if (Me().Currencies.GetMoney(price.Currency) < price.Ammount)
                    continue;
                // The flag is placed at the centre of the land, worked out from the cell's
                // position.
                const auto place = PositionExt::GetCentrTerraPos(land->GetPosition());
                const auto flag = MakeRef<Building>();
                flag->Id = kind;
                std::tie(flag->X, flag->Z) = std::tuple(place.x, place.z);
                return Do(Code::BuildingAction, BuildingComand(flag, EBuildingComand::Land));
            }
        }

        // Those for which he needs nothing but his drones.
        void DoErrands()
        {
            // Takes its own copy of the list, so that completing an errand cannot disturb the
            // loop.
            const auto errands = Holding().Dayliks->Dayliks;
            for (const auto& errand : errands)
            {
                const auto& task = errand->FirstTask();
                const DestroyRequest block(static_cast<ETerraObject>(task.Type), 1, {});
                // Skips errands that are not about destroying, blocks with a drone form above
                // zero, and those with more blocks than he has yellow drones. A count of 3 needs 3
                // drones and sends three Destroy requests of one block each, then a single
                // Complete.
                if (errand->Id != ETask::Destroy || block.GetDronForm() > 0 ||
                    Me().Currencies.GetMoney(ECurrency::DronYellow) < task.Count)
                    continue;
                for (int i = 0; i < task.Count; ++i)
                    Do(Code::Destroy, block);
                Do(Code::DaylikAction, DaylikAction{errand, EDaylikAction::Complete});
            }
        }

        void OpenBoxes()
        {
            Do(Code::GetLootboxes, {});
            // Reads the reply to the request just sent, so no other request may come between the
            // two. Boxes not yet due stay for a later call.
            for (const auto& box : Replied<ListContainer<Ref<Lootbox>>>().List)
                if (box->GetOpenTime() <= Times::Now)
                {
                    Do(Code::OpenLootbox, {{Key::Id, box->_id}});
                    TakeMoney();
                }
        }

        // Not owned here. Both members are set by Arrive, which must run before any other helper.
        TestClient* hero_ = nullptr;
        Ref<Profile> me_;
    };
}
