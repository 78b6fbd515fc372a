/*
 * Checks the progress tree, goals and tasks of a player's camp by sending the requests a client
 * would send. Arrange first writes the wanted state straight into the profile, then a request
 * moves it on, and the result is read from an event or from the profile and map. Much of it is
 * about order: steps are taken one after another, a reward is paid once, and a task's status does
 * not go back.
 */
#include "common/player/bonuses/EBonus.h"
#include "common/player/goods/PlayerInventory.h"
#include "common/player/heroes/Character.h"
#include "common/protocol/requests/ProgressTreeRequest.h"
#include "common/quests/goals/PlayerGoals.h"
#include "common/quests/goals/PlayerProgressTree.h"
#include "common/quests/goals/PlayerTargets.h"
#include "common/quests/persons/QuestProfile.h"
#include "common/quests/tasks/Task.h"
#include "common/terra/EMob.h"
#include "common/terra/ETerraTrigger.h"
#include "common/terra/TerrainDataDescription.h"
#include "common/terra/holding/TerraPlayer.h"
#include "server/ServerTest.h"

namespace Trelvane::Server
{
    namespace
    {
        class ProgressTest : public ServerTest
        {
        protected:
            // Despite the name of the operation, this is not a mere reading: an accepted request
            // takes the next step of the place and pays its price.
            EErrorCode TakeStep(TestClient& client, int place)
            {
                return AskWith(client, OperationCode::GetProgressTree, ProgressTreeRequest{place});
            }
        };
    }

    // Four steps pay drones or allies, the fifth the place's own reward; each costs a citizen and a loyalist.
    TEST_F(ProgressTest, APlaceOfTheTreeIsTakenStepByStep)
    {
        auto& client = PlayOnMap("anna");
        // A const int with a constant value can be used in the lambda below without being
        // captured. Were it read at run time, the empty capture list would no longer compile.
        const int place = 1;
        EXPECT_NE(TakeStep(client, place), EErrorCode::Ok) << "nobody is there to pay with";
        Arrange(client,
                [](Profile& profile)
                {
                    auto& holding = profile.Map->EditHolding();
                    // Five steps at one loyalist each leave one over, so the sixth is not refused
                    // for want of loyalists.
                    holding.Counters.Loyalists = 6;
                    holding.Counters.Citizens = 4; // the others have come home from an operation
                    // Fixes what the fifth step pays. This reward leaves a choice open, which the
                    // ProgressTreeSelect requests at the end need.
                    holding.ProgressTree->Tree[place].SpecNode = EBonus::SelectCollection;
                });
        EXPECT_NE(TakeStep(client, 0), EErrorCode::Ok) << "an empty place";
        EXPECT_NE(TakeStep(client, 6), EErrorCode::Ok) << "a closed place";
        // Four ordinary steps and the last one. The next request finds the place complete and is
        // refused.
        for (int step = 0; step < 5; ++step)
            EXPECT_EQ(TakeStep(client, place), EErrorCode::Ok);
        EXPECT_NE(TakeStep(client, place), EErrorCode::Ok) << "it is taken whole";

        const auto tree = client.Event<PlayerProgressTree>(EventCode::ProgressTree);
        EXPECT_EQ(tree.Tree[place].State, EProgressState::CompleteAll);
        // Place 6 was refused as closed before the loop; finishing place 1 has opened it.
        EXPECT_EQ(tree.Tree[6].State, EProgressState::Open);

        // A choice that is not on offer is refused without using up the right to choose. The plant
        // is then accepted once, and asking for it again fails.
        EXPECT_NE(Ask(client, OperationCode::ProgressTreeSelect, {{Key::Id, ToNumber(ETerraTrigger::Tank)}}),
                  EErrorCode::Ok);
        EXPECT_EQ(Ask(client, OperationCode::ProgressTreeSelect, {{Key::Id, ToNumber(ETerraTrigger::Plant)}}),
                  EErrorCode::Ok);
        EXPECT_NE(Ask(client, OperationCode::ProgressTreeSelect, {{Key::Id, ToNumber(ETerraTrigger::Plant)}}),
                  EErrorCode::Ok);
    }

    TEST_F(ProgressTest, TheRewardOfAWholePlaceIsWhatItSays)
    {
        using enum EBonus;
        using Measure = std::function<int(const TerraPlayer&, const Player&)>;

        auto& client = PlayOnMap("anna");
        const int place = 1;
        // Each measure must be a number that grows when its reward is paid, since the loop below
        // knows no other check.
        const Measure gold = [](auto&, auto& player) { return player.Currencies.Gold; };
        // The order of this list matters, because the same profile goes through all of it. The
        // second PackOpen and the second TReverse find their work already done by the first and
        // pay gold instead. For PackReset the state's number is negated, so a fall to an earlier
        // state counts as growth.
        const std::vector<std::pair<EBonus, Measure>> rewards{
            {Pack, gold},
            {PackSurprise, gold},
            {Pack2X, [](auto& holding, auto&) { return holding.ProgressTree->BonusCount; }},
            {PackSimulyants, [](auto& holding, auto&) { return holding.Counters.Citizens; }},
            {PackLayer, [](auto& holding, auto&) { return static_cast<int>(holding.ProgressTree->Tree.size()); }},
            {PackOpen, // the new row has a place that was out of sight
             [](auto& holding, auto&)
             {
                 // Negated for the same reason: if 3 hidden places become 2, the value goes from
                 // -3 to -2 and has grown.
                 return static_cast<int>(
                     -std::ranges::count(holding.ProgressTree->Tree, EProgressState::Hide, &ProgressTreeNode::State));
             }},
            {PackOpen, gold}, // and no other
            {PackBuildsCost, [](auto& holding, auto&) { return holding.ProgressTree->PackBuildsCost; }},
            {PackBuildsArmor, [](auto& holding, auto&) { return holding.ProgressTree->PackBuildsArmor; }},
            {STeplica, [](auto&, auto& player) { return player.Bonuses.Count(STeplica); }},
            {TReverse, [](auto& holding, auto&) { return static_cast<int>(holding.Targets->Targets.size()); }},
            {TReverse, gold}, // it counts already
            {PackReset, [](auto& holding, auto&) { return -ToNumber(holding.ProgressTree->Tree[place].State); }},
        };
        for (const auto& [reward, measure] : rewards)
        {
            Arrange(client,
                    [&](Profile& profile)
                    {
                        auto& holding = profile.Map->EditHolding();
                        // Filled up again for every reward, as each step costs people. For
                        // PackSimulyants this sets the bar: 2 citizens less the one paid is 1, so
                        // at least two must arrive to end above 2.
                        holding.Counters.Citizens = holding.Counters.Loyalists = holding.Counters.Officers = 2;
                        auto& node = holding.ProgressTree->Tree[place];
                        // With four steps done, the single request below is the fifth, the one
                        // that pays SpecNode.
                        node.State = EProgressState::Complete4;
                        node.SpecNode = reward;
                    });
            const auto value = [&] { return measure(*MapOf(client)->Players.front(), ProfileOf(client)); };
            // Read after Arrange, or the refilled counters would be taken for part of the reward.
            const int before = value();
            ASSERT_EQ(TakeStep(client, place), EErrorCode::Ok) << NameOf(reward);
            EXPECT_GT(value(), before) << NameOf(reward);
        }
    }

    TEST_F(ProgressTest, SettlersWithoutRoomComeWhenTheyAreCalled)
    {
        auto& client = PlayOnMap("anna");
        const int place = 1;
        Arrange(client,
                [](Profile& profile)
                {
                    auto& holding = profile.Map->EditHolding();
                    // A full camp is the case in question. The step's own price frees one room, so
                    // one settler moves in, and the four left over are kept as bonus calls for
                    // later.
                    holding.Counters.Citizens = holding.Counters.GetCitizensMax();
                    holding.Counters.Loyalists = 1;
                    auto& node = holding.ProgressTree->Tree[place];
                    node.State = EProgressState::Complete4;
                    node.SpecNode = EBonus::PackSimulyants;
                });
        const int calls = ProfileOf(client).Bonuses.Count(EBonus::UskorCitizen);
        ASSERT_EQ(TakeStep(client, place), EErrorCode::Ok);
        EXPECT_EQ(ProfileOf(client).Bonuses.Count(EBonus::UskorCitizen), calls + 4) << "the step has made room for one";
    }

    TEST_F(ProgressTest, AReachedGoalPaysOneBox)
    {
        auto& client = PlayOnMap("anna");
        // Filled inside Arrange and read by the lambda below through a reference, so that lambda
        // must not be called before the goal has been picked.
        ETask id{};
        Arrange(client,
                [&](Profile& profile)
                {
                    auto& goals = *profile.Map->EditHolding().Goals;
                    id = goals.Goals.front()->Id;
                    // The amount is made large so that the goal is reached whatever it asks for.
                    goals.Complete(id, 1'000'000);
                });
        const auto take = [&] { return Ask(client, OperationCode::GoalTake, {{Key::Id, ToNumber(id)}}); };
        EXPECT_EQ(take(), EErrorCode::Ok);
        EXPECT_EQ(client.Event<Goal>(EventCode::Goal).State, EDaylikState::Taked);
        // The goal is already marked as taken, and that is what refuses the second request.
        EXPECT_NE(take(), EErrorCode::Ok);
    }

    // Its end takes the whole map, and some of that he has seen before.
    TEST_F(ProgressTest, ExplorationReachesItsEndWheneverTheGoalWasDrawn)
    {
        // Packs a cell into one number as X times 10,000 plus Y: cell 3, 7 becomes 30007. Y has to
        // stay below 10,000, or two cells would share a number.
        constexpr int row = 10'000;

        auto& client = PlayOnMap("anna");
        int last = 0;
        Arrange(client,
                [&](Profile& profile)
                {
                    // The goal is new and has counted nothing, while the map is explored but for
                    // one cell. One more cell must complete it, so cells seen before the goal was
                    // drawn have to count.
                    profile.Map->EditHolding().Goals->Goals = {MakeRef<Goal>(Goal{.Id = ETask::GoalExplore})};
                    TerrainDataDescription* unseen = nullptr;
                    profile.Map->Edit().Map.ForAllTerras(
                        [&](TerrainDataDescription& cell)
                        {
                            cell.State = ETerraState::Explored;
                            // Overwritten at each cell, so it ends up pointing to the last one
                            // visited. That cell is then set back to the zero state and is the one
                            // left to explore.
                            unseen = &cell;
                        });
                    unseen->State = {};
                    last = row * unseen->X + unseen->Y;
                });
        ASSERT_EQ(Ask(client, OperationCode::TerraExplore, {{Key::Id, last}}), EErrorCode::Ok);
        EXPECT_EQ(client.Event<Goal>(EventCode::Goal).State, EDaylikState::Completed);
    }

    TEST_F(ProgressTest, ATaskGoesOnAndNeverBack)
    {
        auto& client = PlayOnMap("anna");
        constexpr auto id = ETask::Building;
        Arrange(client,
                [](Profile& profile)
                {
                    auto& tasks = *profile.Player->Characters.at(0)->QuestProfile;
                    // A failed ASSERT leaves only this lambda, not the test, so the requests below
                    // would still run.
                    ASSERT_TRUE(tasks.AddTask(id, ETaskStatus::Start, EMob::Capitan, ""));
                });
        // Asks for one status and returns the server's verdict. The calls below go from Start to
        // Return, fail to go back, go on to End, and fail to go back again.
        const auto change = [&](ETaskStatus status)
        {
            return Ask(client, OperationCode::CompleteTask,
                       {{Key::TaskType, ToNumber(id)}, {Key::Status, ToNumber(status)}});
        };
        EXPECT_EQ(change(ETaskStatus::Return), EErrorCode::Ok);
        EXPECT_EQ(client.Event<Task>(EventCode::Task).Status, ETaskStatus::Return);
        EXPECT_NE(change(ETaskStatus::Start), EErrorCode::Ok);
        EXPECT_EQ(change(ETaskStatus::End), EErrorCode::Ok);
        EXPECT_NE(change(ETaskStatus::Return), EErrorCode::Ok);
    }
}
