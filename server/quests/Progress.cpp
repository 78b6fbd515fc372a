// What a player takes for himself: the rewards of goals, the steps of the progress tree, and the tasks of a hero.

#include "common/equipment/modules/BaseElementTypes.h"
#include "common/player/Player.h"
#include "common/player/goods/PlayerInventory.h"
#include "common/player/heroes/Character.h"
#include "common/player/rewards/BattleBox.h"
#include "common/player/rewards/ELootbox.h"
#include "common/player/rewards/Lootbox.h"
#include "common/protocol/requests/ProgressTreeRequest.h"
#include "common/protocol/results/ListContainers.h"
#include "common/quests/dayliks/PlayerDayliks.h"
#include "common/quests/goals/PlayerGoals.h"
#include "common/quests/goals/PlayerProgressTree.h"
#include "common/quests/goals/PlayerTargets.h"
#include "common/quests/persons/QuestProfile.h"
#include "common/quests/tasks/TaskList.h"
#include "common/terra/ETerraTrigger.h"
#include "common/terra/holding/TerraPlayer.h"
#include "common/util/EnumsExtensions.h"
#include "common/util/MathExtensions.h"
#include "server/RequestTable.h"
#include "server/maps/Claims.h"
#include "server/maps/Deeds.h"
#include "server/quests/Quests.h"
#include "server/requests/Answers.h"
#include "server/requests/Career.h"

namespace Trelvane::Server
{
    using namespace Common;

    namespace
    {
        // ---- goals ----

        constexpr Allowance::Bounds MostGoals{.InStore = 20, .RefillsIn = 18'000};

        // Checks the goal, fills and gives its box, marks the goal as taken and then hands out the
        // pieces from Career. What happens to a box that can't be given depends on canWait:
        // TakeGoal passes true and the refusal goes back to the player, TakeGoals passes false and
        // he gets gold instead.
        Outcome PayGoal(Request& request, ETask id, bool canWait)
        {
            const auto known = request.ReadHolding().Goals->Get(id);
            if (!known || known->State != EDaylikState::Completed)
                return Failed("this goal is not reached, or its reward is taken");
            // Asked after the state, so a goal that is not reached takes nothing from the
            // allowance. Take answers how many it granted, and 0 means that none is left.
            if (request.Me().Ledger->Goals.Take(1, MostGoals) == 0) // much of them only his client sees
                return Failed("nobody reaches so many");
            auto box = MakeRef<Lootbox>();
            box->Type = ELootboxType::Goal;
            box->Task = id;
            box->FarmedCP = 2 * request.ReadHolding().Counters.GetCombatPotential(); // two battles
            BattleBox::Fill(*box, request.ReadHero().Level);
            if (const auto given = GiveBox(request, box, EGerb::Goal); !given.IsDone())
            {
                // Returning here leaves the goal Completed, so it can be asked for again. Past
                // this point the gold stands for the box, and the goal is marked as taken just the
                // same.
                if (canWait)
                    return given; // until there is room
                request.Player().AddGold(GoldInPlaceOf(request, *box), ECurrencySource::Loot);
                SendCurrencies(request);
            }
            // Fetched again through Holding, as the one above was for reading. It needs no null
            // check, for the same id was found there.
            const auto goal = request.Holding().Goals->Get(id);
            goal->State = EDaylikState::Taked;
            request.Send(EventCode::Goal, *goal);
            const auto pieces = Career::GetPieces(request);
            return pieces.empty() ? Done : Receive(request, pieces, ECurrencySource::Loot);
        }

        Outcome TakeGoal(Request& request, ETask id)
        {
            return PayGoal(request, id, true);
        }

        // ---- the progress tree ----

        using Goods = std::vector<AnyItem>;

        // The 100 materials of a choice are five times the 20 of a plain gift.
        constexpr int MaterialsChosen = 100, AcceleratorsChosen = 3;

        // The factor raises the amounts and not the number of draws: one plant and one element are
        // drawn for the whole gift. With times = 3 it is 300 gold, 60 of that plant and 15
        // elements. Gold stands first, and TryGive looks at the first good.
        Goods MakeGift(Request& request, int times)
        {
            constexpr int gold = 100, materials = 20, elements = 5;
            static constexpr std::array plants{ECollection::T1Ether, ECollection::T1Energon, ECollection::T1ProtoBlood};

            return {{ECurrency::Gold, gold * times},
                    {MathExtensions::RandomS(plants), materials * times},
                    {BaseElementTypes::GetRandomElementType(request.ReadHero().Level).Trigger, elements * times}};
        }

        Goods OpenBranch(Request& request, PlayerProgressTree& tree)
        {
            // The first hidden place in the order of the list is opened. Empty goods then tell the
            // caller that the change of the tree is the reward itself.
            const auto hidden = std::ranges::find(tree.Tree, EProgressState::Hide, &ProgressTreeNode::State);
            if (hidden == tree.Tree.end())
                return MakeGift(request, 1); // all of it is in sight
            hidden->SetOpenState(tree);
            return {};
        }

        // A new tree owes no choice of the old one.
        void Redraw(PlayerProgressTree& tree, const TerraPlayer& holding, const Player& player)
        {
            // Choose raises the count with each choice and notes the chosen collections, so both
            // are emptied together, after the new tree is drawn.
            tree.AddPackReset(holding, player);
            tree.SelectCount = 0;
            tree.SelectedCollections.clear();
        }

        // From now on deeds of this kind count for victory, too.
        EMainTarget TargetOf(EBonus reward)
        {
            // The names of the two enums don't follow one pattern, as with TUpgrade and
            // SaveUpgrade, so each pair is written out. A reward that is no target gives None,
            // which AddTarget refuses, so callers may pass whatever reward a place has.
            switch (reward)
            {
            case EBonus::TBossHunt: return EMainTarget::TBossHunt;
            case EBonus::TBuildTemplate: return EMainTarget::TBuildTemplate;
            case EBonus::TUpgrade: return EMainTarget::SaveUpgrade;
            case EBonus::TSearhTresure: return EMainTarget::ExploreTresure;
            case EBonus::TReverse: return EMainTarget::MainReverse;
            case EBonus::TNabeg: return EMainTarget::MainNabeg;
            case EBonus::TData: return EMainTarget::ExploreStone;
            case EBonus::TCovcheg: return EMainTarget::SaveCovcheg;
            default: return EMainTarget::None;
            }
        }

        // Answers whether the target is new, and keeps the list free of duplicates. GiveSpecial
        // gives something else on false; AddWonTargets ignores the answer.
        bool AddTarget(Request& request, EMainTarget target)
        {
            const auto& known = request.ReadHolding().Targets->Targets;
            if (target == EMainTarget::None || std::ranges::find(known, target) != known.end())
                return false;
            request.Holding().Targets->Targets.push_back(target);
            request.Send(EventCode::Targets, *request.ReadHolding().Targets);
            return true;
        }

        // The reward of a whole place: what changes the tree does so at once, the rest is goods.
        Goods GiveSpecial(Request& request, EBonus reward)
        {
            constexpr int settlers = 5;

            auto& holding = request.Holding();
            auto& tree = *holding.ProgressTree;
            // Empty goods mean that the case has done all there is to do, and TakeStep then hands
            // out nothing more.
            switch (reward)
            {
            case EBonus::Pack2X: ++tree.BonusCount; return {};
            case EBonus::PackOpen: return OpenBranch(request, tree);
            case EBonus::PackSimulyants:
            {
                // There may be room for fewer than five, so the difference shows how many came. If
                // 2 come, the deed counts 2 and the goods are 3 of UskorCitizen.
                const int before = holding.Counters.Citizens;
                holding.Counters.AddCitizens(settlers);
                const int come = holding.Counters.Citizens - before;
                CountDeed(request, EDeed::Citizen, 0, come);
                // Whoever found no room comes when he is called.
                return come < settlers ? Goods{{EBonus::UskorCitizen, settlers - come}} : Goods{};
            }
            case EBonus::PackLayer: tree.AddPackLayer(holding, request.Player()); return {};
            // The counter rises before it is used: from 0 it becomes 1 and the gift is doubled to
            // 200 gold, the next one is tripled.
            case EBonus::PackSurprise: return MakeGift(request, 1 + ++tree.PackSurprise);
            case EBonus::PackBuildsCost: ++tree.PackBuildsCost; return {};
            case EBonus::PackBuildsArmor: ++tree.PackBuildsArmor; return {};
            case EBonus::PackReset: Redraw(tree, holding, request.Player()); return {};
            // The goods come with a later request, when Choose finds that the tree owes this
            // choice.
            case EBonus::SelectCollection:
            case EBonus::SelectResource: return {}; // he chooses first
            default:
                // Targets come here along with rewards that have no case of their own. A new
                // target is the whole reward. One that he has already falls through to the next
                // line, so the place still gives him something.
                if (AddTarget(request, TargetOf(reward)))
                    return {};
                return EnumsExtensions::IsBuilding(reward) ? Goods{{reward, 1}} : MakeGift(request, 1);
            }
        }

        // A chapter can be begun anew, and its tree with it: so there, gifts count as found.
        bool TryGive(Request& request, const Goods& goods)
        {
            // The order matters: empty goods have no front and must pass first. In a chapter the
            // first good stands for the whole gift.
            return goods.empty() || !request.ReadTerra().IsChapter() || Claims::TryPickUp(request, goods.front());
        }

        // One step on one place of the tree. The state before the step decides what it brings:
        // from Complete4 it finishes the place and gives its special reward, from an earlier state
        // it gives a number of its allies or drones.
        Outcome TakeStep(Request& request, const ProgressTreeRequest& wanted)
        {
            const auto& nodes = request.ReadHolding().ProgressTree->Tree;
            // Both ends are checked while the index is signed; a negative one would become a huge
            // number in the cast below.
            if (wanted.Index < 0 || wanted.Index >= std::ssize(nodes))
                return Invalid("the tree has no such place");
            const auto index = static_cast<size_t>(wanted.Index);
            // A copy, because AddProgress works on this node and a special reward may change the
            // whole tree, while the rest of the method needs the state from before.
            const auto before = nodes[index];
            // This relies on the order of EProgressState: whatever stands before Open can't be
            // taken yet.
            if (before.State < EProgressState::Open || before.IsCompleted())
                return Failed("this place is closed, or taken whole");
            if (!before.IsCanOpen(request.ReadParams()))
                return TooDear;

            auto params = request.Params();
            auto& holding = request.Holding();
            holding.ProgressTree->Tree[index].AddProgress(params);
            const bool isWhole = before.State == EProgressState::Complete4;
            const int count = before.GetCount(*holding.ProgressTree);
            const auto goods = isWhole           ? GiveSpecial(request, before.SpecNode)
                               : before.IsAlly() ? Goods{{before.Ally, count}}
                                                 : Goods{{before.Dron, count}};
            if (isWhole && !TryGive(request, goods))
                return Denied("he has found enough for now");
            request.Send(EventCode::Counters, holding.Counters); // first: the tree shows what they still allow
            request.Send(EventCode::ProgressTree, *holding.ProgressTree);
            // A gift has three goods and is shown as a pack. A single good, such as a building,
            // goes without this event.
            if (isWhole && goods.size() > 1)
                request.Send(EventCode::ProgressTreePack, ListContainer<AnyItem>{goods});
            return goods.empty() ? Done : Receive(request, goods, ECurrencySource::Loot);
        }

        // Serves both kinds of choice: Tank and Storage stand for accelerators, and any other
        // trigger must be among the materials on offer.
        Outcome Choose(Request& request, ETerraTrigger chosen)
        {
            const auto& known = *request.ReadHolding().ProgressTree;
            const bool isAccelerator = chosen == ETerraTrigger::Tank || chosen == ETerraTrigger::Storage;
            // An accelerator has no collection. The empty value is not used, as both places that
            // need a collection ask isAccelerator first.
            const auto collection = isAccelerator ? ECollection{} : EnumsExtensions::GetCollection(chosen);
            const auto offered = PlayerProgressTree::Materials();
            if (!isAccelerator && std::ranges::find(offered, chosen) == offered.end())
                return Invalid("no place offers this");
            // Asked for the kind of choice at hand, so an owed accelerator can't be taken as
            // materials.
            if (!known.OwesChoice(isAccelerator ? EBonus::SelectResource : EBonus::SelectCollection))
                return Failed("there is nothing to choose");

            auto& tree = *request.Holding().ProgressTree;
            ++tree.SelectCount;
            if (!isAccelerator)
                tree.SelectedCollections.push_back(collection);
            request.Send(EventCode::ProgressTree, tree);
            const auto accelerator = chosen == ETerraTrigger::Tank ? EBonus::UskorAlly : EBonus::UskorDron;
            // Tank gives 3 of UskorAlly, Storage 3 of UskorDron, and a material 100 of its
            // collection.
            const Goods goods{isAccelerator ? AnyItem(accelerator, AcceleratorsChosen)
                                            : AnyItem(collection, MaterialsChosen)};
            return TryGive(request, goods) ? Receive(request, goods, ECurrencySource::Loot)
                                           : Denied("he has found enough for now");
        }

        // ---- tasks ----

        Outcome ListTasks(Request& request)
        {
            // A player may ask before he has a hero, or with one who has no quest profile; he then
            // sees the tasks of the lobby.
            const auto* hero = request.Me().CurrentHero();
            const auto known = hero && hero->QuestProfile ? hero->QuestProfile->TasksList : TaskList::LobbyTasks();
            request.Answer(EParameterCode::TaskList, TaksListContainer{known});
            return Done;
        }

        // It stays open, and goes on only.
        Outcome MoveTaskOn(Request& request, ETask id, ETaskStatus status)
        {
            // A task moves forward only. Asking for the status it already has, or an earlier one,
            // is answered as if there were no such task.
            const auto is = [=](const auto& task) { return task->Type == id && task->Status < status; };
            const auto& known = request.ReadHero().QuestProfile;
            if (!known || std::ranges::none_of(known->TasksList, is))
                return Failed("the hero has no such task");
            // The same search as above, now on the hero that may be changed. Nothing between the
            // two touches the list, so the result is used without a check for the end.
            const auto task = *std::ranges::find_if(request.Hero().QuestProfile->TasksList, is);
            task->Status = status;
            request.Send(EventCode::Task, task);
            return Done;
        }

        // A task ends itself when the hero has nothing more to do for it; one with a quest ends with that quest.
        Outcome ChangeTask(Request& request, ETask id, ETaskStatus status)
        {
            // Return is the last status that leaves a task open, and the comparison relies on the
            // order of ETaskStatus. Whatever is above it ends the task.
            if (status <= ETaskStatus::Return)
                return MoveTaskOn(request, id, status);
            // Craft is refused by name, other tasks while a quest with the same id is open. The
            // player can't end such a task by this request.
            if (id == ETask::Craft || request.ReadHolding().Dayliks->GetDaylik(id))
                return Denied("its quest is not done");
            return Quests::EndTask(request, id, status) ? Done : Failed("the hero has no such task");
        }
    }

    void Quests::TakeGoals(Request& request)
    {
        // Stops at the first goal that isn't paid and leaves the later ones Completed: if the
        // second of three is refused, the third is not tried. A box without room is no such case,
        // as it turns into gold.
        const auto goals = request.ReadHolding().Goals->Goals; // each that is paid changes
        for (const auto& goal : goals)
            if (goal->State == EDaylikState::Completed)
                if (const auto paid = PayGoal(request, goal->Id, false); !paid.IsDone())
                    return;
    }

    // Derives the targets again from the finished places of the tree. It can run repeatedly, as
    // AddTarget skips those already known and rewards that are no target.
    void Quests::AddWonTargets(Request& request)
    {
        for (const auto& node : request.ReadHolding().ProgressTree->Tree)
            if (node.IsCompleted())
                AddTarget(request, TargetOf(node.SpecNode));
    }

    // Binds the operations to their handlers, each by the call that fits its arguments: Id for a
    // single enum value, Payload for a whole request, Add for the rest. GetProgressTree takes a
    // step and is no mere reading, whatever its name says.
    void AddProgressRequests(RequestTable& table)
    {
        table.Id(OperationCode::GoalTake, EAsker::OnMap, &TakeGoal);
        table.Payload(OperationCode::GetProgressTree, EAsker::OnMap, &TakeStep);
        table.Id(OperationCode::ProgressTreeSelect, EAsker::OnMap, &Choose);
        // Open to a player who is not on a map, unlike the others here, which is why ListTasks
        // must do without a hero.
        table.Add(OperationCode::GetTaskList, EAsker::Player, &ListTasks).KeepsProfiles = true;
        // The parameter codes stand in the order of ChangeTask's arguments, first the task and
        // then its status.
        table.Add<EParameterCode::TaskType, EParameterCode::Status>(OperationCode::CompleteTask, EAsker::OnMap,
                                                                    &ChangeTask);
    }
}
