// Where in the world the guided quest leads, by its kind.

#include "client/base/buildings/BuildingExt.h"
#include "client/base/buildings/BuildingFrontController.h"
#include "client/base/chests/BoxSilverController.h"
#include "client/base/citizens/SimulyantProfile.h"
#include "client/base/grid/GlobalGridController.h"
#include "client/base/grid/GridCell.h"
#include "client/base/landing/FloatButtonController.h"
#include "client/battle/brains/EnemyProfile.h"
#include "client/battle/hero/PlayerOriginal.h"
#include "client/battle/reverse/ReverseAttackActive.h"
#include "client/battle/reverse/ReverseAttackSystem.h"
#include "client/battle/spawning/SpawPointController.h"
#include "client/battle/spawning/SpawnSphereController.h"
#include "client/battle/units/Person.h"
#include "client/battle/units/PersonList.h"
#include "client/core/Dock.h"
#include "client/core/player/PlayerModel.h"
#include "client/core/server/ServerComponentsExt.h"
#include "client/quests/DaylikTaskInformer.h"
#include "client/quests/PlaceAtGoal.h"
#include "client/terrain/destroy/DestroyInfo.h"
#include "client/terrain/destroy/DestroySystem.h"
#include "client/terrain/map/GlobalMapGenerator2.h"
#include "client/terrain/terra/TerraDataBehaviour.h"
#include "client/terrain/triggers/TerraTriggerController.h"
#include "client/toolkit/ClientPositionExt.h"
#include "client/toolkit/Log.h"
#include "client/toolkit/PlayerLinks.h"
#include "client/toolkit/SceneComponentsExt.h"
#include "client/toolkit/Tags.h"
#include "client/toolkit/looks/Materials.h"
#include "client/toolkit/looks/MeshHolder.h"
#include "client/tutorial/StoryRules.h"
#include "client/ui/LocalText.h"
#include "client/ui/floats/UIImages.h"
#include "common/player/Player.h"
#include "common/player/PlayerOptions.h"
#include "common/quests/dayliks/Daylik.h"
#include "common/quests/dayliks/DaylikTypeChapter.h"
#include "common/quests/dayliks/PlayerDayliks.h"
#include "common/terra/MobTypeList.h"
#include "common/terra/TerraBoss.h"
#include "common/terra/TerraTrigger.h"
#include "common/terra/buildings/PlayerBuildings.h"
#include "common/terra/holding/ReverseAttack.h"
#include "common/terra/holding/TerraPlayer.h"
#include "common/texts/TextResource.h"
#include "common/util/EnumsExtensions.h"
#include "platform/scenes/Scenes.h"
#include "platform/world/MeshRenderer.h"

namespace Trelvane::Client
{
    namespace
    {
        // Both tests that use it compare with a strict greater-than, so a cell whose TV equals it
        // exactly does not count.
        constexpr float Inhabited = 0.3F; // so much of its strength has a terra that is worth the way

        // One pass with a strict less-than: distances 12, 7 and 7 give the second entry, so on a
        // tie the earlier one wins. Null entries are passed over. An empty list, or one that holds
        // nothing but nulls, gives null, and callers have to expect that.
        template <class List, class Distance>
        auto* NearestOf(const List& list, Distance distance)
        {
            // The pointer type is worked out from what an entry points at, so lists of raw
            // pointers and lists of Link handles both fit without a cast at the call.
            auto* best = static_cast<std::remove_reference_t<decltype(&**std::begin(list))>>(nullptr);
            float least = std::numeric_limits<float>::infinity();
            for (const auto& one : list)
                if (one)
                    if (const float way = distance(*one); way < least)
                    {
                        least = way;
                        best = &*one;
                    }
            return best;
        }

        float WayTo(const Component& thing)
        {
            return PlayerLinks::GetDistance(thing);
        }

        // The nearest one: it stays the same while he goes there.
        TerraDataBehaviour* EnemyTerra(const std::function<bool(const TerrainDataDescription&)>& test)
        {
            std::vector<TerraDataBehaviour*> fitting;
            for (const auto& cell : PlayerModel::I->Terra->Map.GetEnemyTerrasNearPlayer(PlayerModel::Id()))
                if (test(*cell))
                    fitting.push_back(ServerComponentsExt::GetTerra(*cell));
            // A cell can pass the test and still have no view; such a null in the list does no
            // harm, since NearestOf skips it.
            return NearestOf(fitting, WayTo);
        }

        TerraDataBehaviour* TerraToCapture()
        {
            return EnemyTerra(
                [](const TerrainDataDescription& cell)
                {
                    // The view is looked up just for cells that may be captured, and a cell
                    // without one is refused, as its State could not be read.
                    const auto* view = cell.IsCanCapture() ? ServerComponentsExt::GetTerra(cell) : nullptr;
                    return view && !HasAny(view->State, ETerraParams::NotCaptured);
                });
        }

        // Shared by the searches for somebody to fight. Prey has a test of its own, which leaves
        // out Silver lands instead of Dummy ones.
        bool IsInhabited(const TerrainDataDescription& cell)
        {
            return cell.TV > Inhabited && cell.T != ETerraType::Dummy;
        }

        // It returns a reference, so a land without a spawn point needs a list that outlives the
        // call. The static empty one serves for that, and callers can loop without a null check.
        const std::vector<Link<SpawnSphereController>>& SpheresOf(const TerraDataBehaviour& terra)
        {
            static const std::vector<Link<SpawnSphereController>> none;
            const auto* spawn = terra.MadeSpawnPoint();
            return spawn ? spawn->SpawnSpheres : none;
        }

        // Null in gives null out, so the result of a search can be passed on directly, as in
        // PlaceOf(NearestOf(...)).
        Transform* PlaceOf(Component* thing)
        {
            return thing ? &thing->GetTransform() : nullptr;
        }

        // ---- people ----

        Transform* WhoAsksForHelp()
        {
            auto citizens = Scenes::FindComponents<SimulyantProfile>();
            // Those who are not asking go before distances are compared, so a nearer silent
            // citizen cannot hide a farther one who asks.
            std::erase_if(citizens, [](const auto* who) { return !who->IsAsking(); });
            return PlaceOf(NearestOf(citizens, WayTo));
        }

        // Takes the first person with that id in list order, not the nearest. MarkTargetOf returns
        // a null from here as it is, so the target is cleared when there is no such person.
        Transform* Apostate(EMob mob)
        {
            for (const auto& person : PersonList::I().All) // the whole camp passes for beasts
                if (person && person->Id == mob)
                    return &person->GetTransform();
            return nullptr;
        }

        // Three steps, each tried when the one before gives nothing: an enemy near the player, the
        // frontier land of the first active attack, then the nearest inhabited enemy land. An
        // attack without a frontier land falls through to the last step.
        Transform* WhereToFight()
        {
            if (auto* enemy =
                    PersonList::I().GetNearestEnemy(PlayerLinks::PlayerPosition, PlayerLinks::Fraction, false))
                return &enemy->GetTransform();
            if (ReverseAttackSystem::I && !ReverseAttackSystem::I->ActiveAttacks.empty())
                if (const auto& attack = ReverseAttackSystem::I->ActiveAttacks.front(); attack && attack->FrontierTerra)
                    return &attack->FrontierTerra->GetTransform();
            return PlaceOf(EnemyTerra(IsInhabited));
        }

        // A swarm's leader comes to some of its lands only, and which one it is shows when he is near.
        bool IsLeaderThere(const TerraDataBehaviour& terra, EMob leader)
        {
            const auto* spawn = terra.MadeSpawnPoint();
            // RingOf relies on this being false when the spawn point or its BossSphere is missing,
            // because it dereferences both after a true answer.
            return spawn && spawn->BossSphere && spawn->BossType && spawn->BossType->Id == leader;
        }

        // Each wave there is drawn anew from the same group.
        bool MayCome(const TerraDataBehaviour& terra, EMob mob)
        {
            const auto isHe = [mob](const auto& type) { return type->Id == mob; };
            // This asks who belongs to the land's group, not who is there now, so it is a weaker
            // answer than the present enemies, and Mob turns to it second. A land without a group
            // gives false.
            return terra.EnemyGroup && (std::ranges::any_of(terra.EnemyGroup->Bosses, isHe) ||
                                        std::ranges::any_of(terra.EnemyGroup->Enemies, isHe));
        }

        // The ring from which such a one will come, or just his land.
        Transform* RingOf(const TerraDataBehaviour& terra, EMob enemy)
        {
            // The first matching ring in list order is taken. EMob::Any accepts a ring with
            // whatever enemy, which is how Boss asks.
            for (const auto& sphere : SpheresOf(terra))
                if (sphere && sphere->Enemy && (enemy == EMob::Any || sphere->Enemy->Id == enemy))
                    return &sphere->GetTransform();
            return IsLeaderThere(terra, enemy) ? &terra.MadeSpawnPoint()->BossSphere->GetTransform()
                                               : &terra.GetTransform();
        }

        Transform* Mob(EMob mob)
        {
            // Adds to EnemyTerra the rule that the land is inhabited and has a view, so both
            // passes below work on a valid reference. The test is captured by reference, which
            // holds because EnemyTerra is done with it before it returns.
            const auto nearest = [](const std::function<bool(TerraDataBehaviour&)>& test)
            {
                return EnemyTerra(
                    [&test](const TerrainDataDescription& cell)
                    {
                        auto* view = IsInhabited(cell) ? ServerComponentsExt::GetTerra(cell) : nullptr;
                        return view && test(*view);
                    });
            };
            const auto isMob = [mob](const auto& type) { return type->Id == mob; };
            // The first pass wants the mob among the present enemies or as the swarm's leader, and
            // the second runs after a complete miss. So if he is on a land 90 away and merely may
            // come to one 40 away, the farther land wins.
            auto* terra = nearest([&](auto& view)
                                  { return std::ranges::any_of(view.Enemies(), isMob) || IsLeaderThere(view, mob); });
            if (!terra)
                terra = nearest([mob](auto& view) { return MayCome(view, mob); });
            if (terra)
                return RingOf(*terra, mob);
            // The null that follows does not clear the target: orPresent in MarkTargetOf puts the
            // present one in its place.
            Log::Error("No near terra with " + NameOf(mob));
            return nullptr;
        }

        Transform* Boss(EMob boss)
        {
            // Other groups are searched by kind like ordinary mobs. A castle boss has a record
            // that names his land, so no search by distance is needed.
            if (EnumsExtensions::GetGroup(boss) != EPersonGoup::CastleBoss)
                return Mob(boss);
            const auto record = PlayerModel::I->Terra->GetBoss(boss);
            const auto* terra = record ? ServerComponentsExt::GetTerra(record->Terra) : nullptr;
            if (terra)
                return RingOf(*terra, EMob::Any);
            // The text tells two misses apart: a record whose land has no view, and a boss with no
            // record at all.
            Log::Error((record ? "No near terra with boss " : "No boss ") + NameOf(boss));
            return nullptr;
        }

        Transform* Prey()
        {
            const auto* terra =
                EnemyTerra([](const auto& cell) { return cell.TV > Inhabited && cell.T != ETerraType::Silver; });
            if (!terra)
            {
                Log::Error("No near terra for Hunting");
                return nullptr;
            }
            auto* target = &terra->GetTransform();
            // Starting below zero lets a ring with 0 seconds be chosen. With 0, 30 and 12 the ring
            // with 30 wins, and between equals the earlier one. If the land has no rings, the
            // target stays the land itself.
            float longest = -1;
            for (const auto& sphere : SpheresOf(*terra))
                if (sphere && sphere->SecondsToSpawn > longest)
                {
                    longest = sphere->SecondsToSpawn;
                    target = &sphere->GetTransform();
                }
            return target;
        }

        // ---- buildings ----

        Transform* BuildingAt(TerraPos place)
        {
            const auto* cell = GlobalGridController::GetCell(place);
            auto* view = cell && cell->Building ? BuildingExt::GetView(*cell->Building) : nullptr;
            // A building's view comes first. Without one, a cell that has a cube gives the cube,
            // so an empty place can still be shown. No cell, or a cell without a cube, ends in
            // PlaceOf(null), which is null.
            return view || !cell || !cell->Cube ? PlaceOf(view) : &cell->Cube->GetTransform();
        }

        Transform* MarkWhatToMend()
        {
            const auto& buildings = PlayerModel::I->GetBuildings()->BuildingsList;
            const auto weakest = std::ranges::min_element(buildings, {}, [](const auto& b) { return b->HP; });
            // The test against end() has to come first, since with an empty list there is nothing
            // to dereference. A weakest building at full HP gives null, and the caller then clears
            // the target, as this case does not go through orPresent.
            auto* view =
                weakest == buildings.end() || (*weakest)->IsMaxHP() ? nullptr : BuildingExt::GetView(**weakest);
            // Finding the target also puts a repair pick on the building. This can run again for
            // the same building, so the pick is added just where none exists.
            if (view)
                view->AddPickIfNoExist(EPicType::Repair);
            return PlaceOf(view);
        }

        // ---- blocks ----

        std::vector<MeshRenderer*> BlocksForDrones(const TerraDataBehaviour& land)
        {
            auto blocks = land.GetDestroyes();
            // What can be destroyed depends on the yellow drone's Form at this moment, so the same
            // land may give other blocks once the form changes.
            const int form = PlayerModel::I->TerraPlayer->Drons.DronYellow().Form;
            std::erase_if(blocks, [form](const auto* block) { return !DestroyInfo::IsDestroyByDron(*block, form); });
            return blocks;
        }

        // A full storage has to be opened first. A swarm sits on a building, and goes when that is held.
        bool IsForDrones(const TerraTriggerController& growth)
        {
            // A growth without a Trigger can pass by its tag alone; the null check keeps its Type
            // from being read.
            return Tags::IsDestroy(growth) || (growth.Trigger && growth.Trigger->Type == ETerraTrigger::Nanits);
        }

        std::vector<Link<BoxSilverController>> FullChests() // an open one stands there for a while
        {
            // This is a copy, so taking out lost and open chests leaves the shared Boxes list as
            // it is.
            auto chests = BoxSilverController::Boxes;
            std::erase_if(chests, [](const auto& chest) { return !chest || chest->IsOpen; });
            return chests;
        }
    }

    // What the story asks for comes before an errand that is as urgent. Who can take no more land is led to none.
    Ref<Daylik> DaylikTaskInformer::Nearest()
    {
        PlayerDayliks open;
        // The quests go into a list of their own, because the removal and reordering below must
        // not touch the one the player holds.
        open.Dayliks = PlayerModel::I->TerraPlayer->Dayliks->Dayliks;
        // The model is tested first, so the limit is not asked for before there is a map.
        // CaptureTerra is the one kind removed; CaptureTerraSpecial stays even at the limit.
        if (GlobalMapGenerator2::Model && TerraDataBehaviour::IsTerraLimit())
            std::erase_if(open.Dayliks, [](const auto& quest) { return quest->Id == ETask::CaptureTerra; });
        // The partition has to be stable to keep the order inside both groups: errand A, mission
        // B, errand C, mission D become B, D, A, C. GetNearest then meets the missions first.
        std::ranges::stable_partition(open.Dayliks,
                                      [](const auto& quest) { return quest->Duration == EDuration::Mission; });
        return open.GetNearest(PlayerModel::Params);
    }

    // Brings the mark and ActiveTaskTarget up to date with the active quest. Each call starts
    // anew: the old mark goes, a finished quest gives way to the next, and otherwise the first
    // open task decides the place.
    void DaylikTaskInformer::ShowPathActiveTask()
    {
        if (PathInformer && NoHelpButtons) // the tutorial points at it
            return;
        // The old mark goes before the checks below, so turning ShowTarget off or having no quest
        // also takes it out of the world.
        if (PathInformer)
            PathInformer->Destroy();
        if (!ActiveDaylik || !PlayerOptions::I().ShowTarget)
            return;
        // The exchange stores the new N and gives back the old one, so DropTarget runs once when
        // the quest changes and not on later calls for the same quest.
        if (std::exchange(guided_, ActiveDaylik->N) != ActiveDaylik->N) // the place of another quest
            DropTarget();
        // The next quest is chosen here but not yet led to; that takes another call. If Nearest
        // finds none, that call ends at the check for an active quest.
        if (ActiveDaylik->State == EDaylikState::Completed || ServerComponentsExt::CanComplete(*ActiveDaylik))
        {
            ActiveTaskTarget = nullptr;
            ActiveDaylik = Nearest();
            return;
        }
        const auto& tasks = ActiveDaylik->Tasks;
        const auto open = std::ranges::find_if_not(tasks, &DaylikTask::IsCompleted);
        // If all tasks are completed while the quest itself is not, the first one is used. The
        // quest must therefore have at least one task.
        ActiveTaskTarget = MarkTargetOf(open == tasks.end() ? tasks.front() : *open);
    }

    // Where a kind of task finds nothing, the present target stays.
    Transform* DaylikTaskInformer::MarkTargetOf(const DaylikTask& task)
    {
        // Turns missing power into a number of turrets: a need of 210 divided by 70 asks for 3.
        constexpr int combatPowerOfTurret = 70;

        // It reads the target when it is called, after the search has run, so a DropTarget made
        // during the search is respected.
        const auto orPresent = [](Transform* found) { return found ? found : ActiveTaskTarget.Get(); };
        // The result of ShowPathBuild is not used; the new target is read back from
        // ActiveTaskTarget after the call. A worth of 1 leaves the need as it is, for tasks that
        // count buildings.
        const auto build = [&](EBuilding kind, int worth)
        {
            ShowPathBuild(kind, ActiveDaylik->GetCompleteNeed(task, PlayerModel::Params) / worth);
            return ActiveTaskTarget.Get(); // a ghost
        };
        // The result is assigned to ActiveTaskTarget by the caller, so a case that returns its
        // search directly, such as KillApostate or Restore, clears the target on a miss, while one
        // that goes through orPresent keeps it.
        switch (DaylikTypeChapter::GetSuperId(ActiveDaylik->Id))
        {
        case ETask::KillMobs: return orPresent(Mob(static_cast<EMob>(task.Type)));
        case ETask::KillBoss: return orPresent(Boss(static_cast<EMob>(task.Type)));
        case ETask::KillApostate: return Apostate(static_cast<EMob>(task.Type));
        case ETask::Hunting: return orPresent(Prey());
        case ETask::Skill: return WhereToFight();
        case ETask::DefendTerra: return orPresent(MarkFront());
        case ETask::CaptureTerra:
            if (ActiveDaylik->Duration != EDuration::Mission) // any land beside his own
            {
                const auto* land = TerraToCapture();
                return land ? GetPointToCaptureTerra(land->Data->GetPosition()) : nullptr;
            }
            // A mission's task carries its own map position, so it is led there just like the
            // special capture.
            [[fallthrough]];
        case ETask::CaptureTerraSpecial: return GetPointToCaptureTerra(task.GetMapPos());

        case ETask::Building: return build(static_cast<EBuilding>(task.Type), 1);
        case ETask::PowerUp: return build(EBuilding::DTurret, combatPowerOfTurret);
        // Here Type holds the id of a position on the map, not a kind of building.
        case ETask::BuildingEffect: return BuildingAt(TerraPos::GetPosFromId(task.Type));
        case ETask::Restore: return MarkWhatToMend();
        case ETask::BuildingUpgrade:
        case ETask::OpenBox: return nullptr;

        case ETask::Destroy:
        {
            const auto kind = static_cast<ETerraObject>(task.Type);
            // While the present target is already a block of this kind, no search is made and
            // orPresent keeps it, so the guide does not jump to another block halfway.
            const bool isThere = ActiveTaskTarget && Tags::IsDestroyOfType(kind, *ActiveTaskTarget);
            const auto ofKind = [kind](const auto& land) { return land.GetDestroyes(kind); };
            return orPresent(isThere ? nullptr : MarkBlock(ofKind, task.Count));
        }
        case ETask::DisassembleLand: return orPresent(MarkBlock(&BlocksForDrones, task.Count));
        case ETask::Collection:
        case ETask::ResourceCollection: return TargetOfCollection(task.Type);
        case ETask::BonusFind: return TargetOfStorage(static_cast<ETerraTrigger>(task.Type));
        case ETask::OpenBoxSilver: return PlaceOf(NearestOf(FullChests(), WayTo));
        case ETask::DestroyTriggers:
        {
            // A copy again, since lost triggers and those not meant for drones are taken out
            // before one is drawn.
            auto triggers = TerraTriggerController::Triggers;
            std::erase_if(triggers, [](const auto& trigger) { return !trigger || !IsForDrones(*trigger); });
            const auto* present = ActiveTaskTarget ? ActiveTaskTarget->GetComponent<TerraTriggerController>() : nullptr;
            const bool isThere = present && IsForDrones(*present);
            // The draw is random, so without keeping a present target that still fits, repeated
            // calls could send the player from one growth to another.
            return orPresent(isThere || triggers.empty() ? nullptr
                                                         : PlaceOf(SceneComponentsExt::Random(triggers).Get()));
        }

        case ETask::T10Loyalists: return WhoAsksForHelp();
        case ETask::T15Outpost: // allies are made of loyal people
            // With a loyalist already counted nobody has to be won over, and the null clears the
            // target.
            return PlayerModel::I->Counters().Loyalists > 0 ? nullptr : WhoAsksForHelp();
        default: return DropTarget();
        }
    }

    // Goes from the most exact place to the least: the effect of the nearest flag, the nearest
    // ring, then the land itself. Null means the position has no view.
    Transform* DaylikTaskInformer::GetPointToCaptureTerra(const MapPos& pos)
    {
        auto* terra = ServerComponentsExt::GetTerra(pos);
        if (!terra)
            return nullptr;
        const auto& flags = terra->FlagPositions();
        // Only the nearest flag is asked for its effect. If it has none, the search goes on to the
        // rings and not to the next flag.
        if (const auto* flag = NearestOf(flags, [](const auto& cell) { return PlayerLinks::GetDistance(cell.Center); });
            flag && flag->Effect)
            return &flag->Effect->GetTransform();
        if (auto* sphere = NearestOf(SpheresOf(*terra), WayTo))
            return &sphere->GetTransform();
        return &terra->GetTransform();
    }

    // ---- the mark ----

    Transform* DaylikTaskInformer::Mark(Vector3 place, Object* parent)
    {
        // There is one mark at a time, so the earlier one is destroyed before PathInformer is
        // given the new one. The caller still has to make the returned transform the target.
        if (PathInformer)
            PathInformer->Destroy();
        auto& mark = Object::Create("PathInformer", parent);
        mark.GetTransform().SetPosition(place);
        PathInformer = &mark;
        return &mark.GetTransform();
    }

    // Unlike Mark it sets ActiveTaskTarget itself, and it hands the place back unchanged.
    Vector3 DaylikTaskInformer::SetActiveTaskTargetToPos(Vector3 target, Object* parent)
    {
        ActiveTaskTarget = Mark(target, parent);
        return target;
    }

    Transform* DaylikTaskInformer::MarkFront()
    {
        // With no attack system or no attack the result is null, and DefendTerra keeps its present
        // target. The mark gets no parent, so ShowHelpNearTarget finds no thing under it and does
        // nothing.
        const auto attack = ReverseAttackSystem::I ? ReverseAttackSystem::I->GetNearestAttak() : nullptr;
        return attack ? Mark(ServerComponentsExt::GetPositionNearFront(*attack), nullptr) : nullptr;
    }

    // He may stand on foreign land, or have cleared this one. What lies on a land that is still to be loaded shows when
    // he comes near.
    Transform* DaylikTaskInformer::MarkBlock(const BlocksOfLand& blocksOf, int count)
    {
        // The land under the player is tried before his own lands, because it need not be one of
        // them. Its result is final if it has a free block, even when another land's block is
        // closer.
        const auto* here = PlayerLinks::GetTerraUnderPlayer();
        if (auto* mark = here ? MarkBlock(blocksOf(*here), count) : nullptr)
            return mark;
        auto lands = GlobalMapGenerator2::I->GetPlayerTerras();
        // Sorted by distance, so the first hit in the loop is on the nearest loaded land, and the
        // first land not loaded is the nearest of those.
        std::ranges::stable_sort(lands, {}, [](const auto* land) { return WayTo(*land); });
        for (const auto* land : lands)
            if (auto* mark = land->IsLoaded ? MarkBlock(blocksOf(*land), count) : nullptr)
                return mark;
        const auto unseen = std::ranges::find_if_not(lands, &TerraDataBehaviour::IsLoaded);
        if (unseen == lands.end())
        {
            // A whole land as target means that an earlier call sent him off to look there.
            // DropTarget then clears it, except for a mission, before orPresent reads it. Any
            // other target is kept by the null.
            const bool isLand = ActiveTaskTarget && ActiveTaskTarget->GetComponent<TerraDataBehaviour>();
            return isLand ? DropTarget() : nullptr; // he has come there, and it has none either
        }
        // Nobody can walk there yet, but as far as the land before it.
        const auto wayOn = [place = (*unseen)->GetTransform().Position()](const auto* land)
        { return std::pair(!land->IsLoaded, Vector3::Distance(land->GetTransform().Position(), place)); };
        // False sorts before true, so loaded lands come first, and among them the one closest to
        // the unseen land. Without that first part the unseen land would win by its own distance
        // of 0, beating a loaded one 80 away. The list holds at least the unseen land, so there is
        // a minimum.
        auto* before = *std::ranges::min_element(lands, {}, wayOn);
        // Once he stands on the land before it, pointing there would lead nowhere, so the unseen
        // land itself becomes the target.
        return &(before == here ? *unseen : before)->GetTransform();
    }

    Transform* DaylikTaskInformer::MarkBlock(const std::vector<MeshRenderer*>& blocks, int count)
    {
        constexpr float near = 15, above = 2;

        std::vector<MeshRenderer*> free;
        // Blocks that belong to a trigger are left out, and if no others remain the null sends the
        // caller on to the next land.
        for (auto* block : blocks)
            if (TerraTriggerController::NoTrigger(*block))
                free.push_back(block);
        if (free.empty())
            return nullptr;
        // Prefers a block that is both close and small enough for what the task asks: with a count
        // of 4 the mesh size must be below 5, so 4.6 fits and 5 does not. If none fits, the first
        // free block is taken, whatever its size.
        const auto small = std::ranges::find_if(free,
                                                [count](const auto* block)
                                                {
                                                    return PlayerLinks::GetDistance(block->Box().Center) < near &&
                                                           SceneComponentsExt::GetMeshSize(block->GetObject()) <
                                                               static_cast<float>(count + 1);
                                                });
        auto* chosen = small == free.end() ? free.front() : *small;
        // The block is made the parent of the mark, and ShowHelpNearTarget depends on it: it finds
        // the thing to light up through the mark's parent.
        return Mark(SceneComponentsExt::GetPositionOnTerra(chosen->Box().Center, above), &chosen->GetObject());
    }

    Transform* DaylikTaskInformer::MarkTrigger(const std::function<bool(const TerraTrigger&)>& test)
    {
        std::vector<TerraTriggerController*> fitting;
        // Lost triggers and those without data are dropped before the test, so a test may read its
        // argument freely.
        for (const auto& trigger : TerraTriggerController::Triggers)
            if (trigger && trigger->Trigger && test(*trigger->Trigger))
                fitting.push_back(trigger);
        // The distance is taken to the same Position at which the mark is set.
        auto* nearest =
            NearestOf(fitting, [](const auto& trigger) { return PlayerLinks::GetDistance(trigger.Position); });
        return nearest ? Mark(nearest->Position, &nearest->GetObject()) : nullptr;
    }

    Transform* DaylikTaskInformer::TargetOfCollection(int collection)
    {
        constexpr int firstOfSecondLevel = 7;

        // Collections from 7 on are not looked for: 6 is still searched, 7 drops the target.
        if (collection >= firstOfSecondLevel)
            return DropTarget();
        auto* mark = MarkTrigger(
            [collection](const TerraTrigger& trigger)
            { return trigger.IsGoldReady() && ToNumber(EnumsExtensions::GetCollection(trigger.Type)) == collection; });
        // A miss keeps the target here, while TargetOfStorage drops it on a miss.
        return mark ? mark : ActiveTaskTarget.Get();
    }

    Transform* DaylikTaskInformer::TargetOfStorage(ETerraTrigger kind)
    {
        auto* mark = MarkTrigger([kind](const TerraTrigger& trigger)
                                 { return trigger.Type == kind && trigger.Stage != ETriggerStage::Off; });
        return mark ? mark : DropTarget();
    }

    // Clears the target unless the active quest is a mission, whose target survives. It returns
    // what is left, so a case can end with it and hand the result back as the new target.
    Transform* DaylikTaskInformer::DropTarget()
    {
        if (!ActiveDaylik || ActiveDaylik->Duration != EDuration::Mission)
            ActiveTaskTarget = nullptr;
        return ActiveTaskTarget;
    }

    // ---- going there ----

    bool DaylikTaskInformer::IsCanGoto() const
    {
        constexpr int livesForABattle = 2;

        if (!ActiveTaskTarget)
            return false;
        if (!ActiveDaylik) // a scene of the story leads him
            return StoryRules::ScenesLeadHim();
        // The kinds listed here go on to the check of lives, the others may set out at once. It
        // looks at Id and not at the super id used by MarkTargetOf, so a kind needs its own entry
        // here to cost lives.
        switch (ActiveDaylik->Id)
        {
        case ETask::KillMobs:
        case ETask::Skill:
        case ETask::CaptureTerra:
        case ETask::KillBoss:
        case ETask::Hunting:
        case ETask::OpenBoxSilver:
        case ETask::KillApostate:
        case ETask::CaptureTerraSpecial: break;
        default: return true;
        }
        if (PlayerModel::I->Player->Currencies.GetLifes() >= livesForABattle)
            return true;
        // Asking has an effect: with fewer than 2 lives each call makes the hero say why he does
        // not go.
        PlayerLinks::ShowReplica(LocalText::Get("QuestNoClones"));
        return false;
    }

    void DaylikTaskInformer::TryGotoTarget()
    {
        constexpr float reach = 2;

        // IsCanGoto is not asked here, so the check of lives has to come before this call.
        if (ActiveTaskTarget && PlayerLinks::PlayerOriginal)
            PlayerLinks::PlayerOriginal->SetMovementTarget(PlaceAtGoal(*ActiveTaskTarget, reach), EMoveState::ToClick);
    }

    void DaylikTaskInformer::ShowHelpNearTarget()
    {
        constexpr float flash = 1, buttonTime = 10;

        if (!ActiveTaskTarget || !ActiveDaylik || IsPaid() || !PlayerLinks::IsInVision(ActiveTaskTarget->Position()))
            return;
        const auto kind = ActiveDaylik->Id;
        if (kind != ETask::Destroy && kind != ETask::DisassembleLand && kind != ETask::DestroyTriggers)
            return;
        // With a mark the thing is the object it hangs on, not the mark itself. Without one the
        // target is the thing.
        auto* thing = PathInformer ? PathInformer->Parent() : &ActiveTaskTarget->GetObject();
        if (!thing || thing->GetComponent<TerraDataBehaviour>() || thing->GetComponent<EnemyProfile>() ||
            thing->GetComponent<SimulyantProfile>()) // a whole land, or somebody who is busy there
            return;
        if (DestroySystem::I && DestroySystem::I->Destroieds.contains(thing)) // he has held it already
            return;
        PlayerLinks::ShowReplicaSystem(TextResource::ClickAndHold);
        auto& look = thing->GetOrAddComponent<MeshHolder>();
        look.SetMaterial(Materials::I->TerraYellow);
        Dock::SetDelay(&look, flash,
                       [&look]
                       {
                           // A building brings back its own look; for anything else it is enough
                           // to take the yellow material off again.
                           auto* building = look.GetComponent<BuildingFrontController>();
                           building ? building->ResetLook() : look.ResetMaterial();
                       });

        // The words and the yellow flash are for each thing that got this far. The float button is
        // for those tagged Destroy, and for those just while help buttons are allowed.
        if (thing->Tag != Tags::Destroy || NoHelpButtons || !UIImages::I)
            return;
        auto* mesh = thing->GetComponentAbove<MeshRenderer>();
        auto* button = mesh ? UIImages::I->CreateFloatButton(thing->GetTransform()) : nullptr;
        if (!button)
            return;
        button->Show(mesh->GetTransform());
        // The button is taken away after 10 seconds whether or not it was used.
        button->Delay(buttonTime, [button] { button->DestroyObject(); });
    }
}
