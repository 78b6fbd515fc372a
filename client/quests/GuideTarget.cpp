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
        constexpr float Inhabited = 0.3F; // so much of its strength has a terra that is worth the way

        template <class List, class Distance>
        auto* NearestOf(const List& list, Distance distance)
        {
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

        TerraDataBehaviour* EnemyTerra(const std::function<bool(const TerrainDataDescription&)>& test)
        {
            const auto cell = PlayerModel::I->Terra->Map.GetEnemyTerraNearPlayer(PlayerModel::Id(), test);
            return cell ? ServerComponentsExt::GetTerra(*cell) : nullptr;
        }

        bool IsInhabited(const TerrainDataDescription& cell)
        {
            return cell.TV > Inhabited && cell.T != ETerraType::Dummy;
        }

        const std::vector<Link<SpawnSphereController>>& SpheresOf(const TerraDataBehaviour& terra)
        {
            static const std::vector<Link<SpawnSphereController>> none;
            const auto* spawn = terra.MadeSpawnPoint();
            return spawn ? spawn->SpawnSpheres : none;
        }

        Transform* WhoAsksForHelp()
        {
            auto citizens = Scenes::FindComponents<SimulyantProfile>();
            std::erase_if(citizens, [](const auto* who) { return !who->Daylik && who->EventDialog.empty(); });
            auto* nearest = NearestOf(citizens, WayTo);
            return nearest ? &nearest->GetTransform() : nullptr;
        }

        // A swarm's leader comes to some of its lands only, and which one it is shows when he is near.
        bool IsLeaderThere(const TerraDataBehaviour& terra, EMob leader)
        {
            const auto* spawn = terra.MadeSpawnPoint();
            return spawn && spawn->BossSphere && spawn->BossType && spawn->BossType->Id == leader;
        }

        // Each wave there is drawn anew from the same group.
        bool MayCome(const TerraDataBehaviour& terra, EMob mob)
        {
            const auto isHe = [mob](const auto& type) { return type->Id == mob; };
            return terra.EnemyGroup && (std::ranges::any_of(terra.EnemyGroup->Bosses, isHe) ||
                                        std::ranges::any_of(terra.EnemyGroup->Enemies, isHe));
        }
    }

    // What the story asks for comes before an errand that is as urgent. Who can take no more land is led to none.
    Ref<Daylik> DaylikTaskInformer::Nearest()
    {
        PlayerDayliks open;
        open.Dayliks = PlayerModel::I->TerraPlayer->Dayliks->Dayliks;
        if (GlobalMapGenerator2::Model && TerraDataBehaviour::IsTerraLimit())
            std::erase_if(open.Dayliks, [](const auto& quest) { return quest->Id == ETask::CaptureTerra; });
        std::ranges::stable_partition(open.Dayliks,
                                      [](const auto& quest) { return quest->Duration == EDuration::Mission; });
        return open.GetNearest(PlayerModel::Params);
    }

    void DaylikTaskInformer::ShowPathActiveTask()
    {
        if (PathInformer && NoHelpButtons) // the tutorial points at it
            return;
        if (PathInformer)
            PathInformer->Destroy();
        if (!ActiveDaylik || !PlayerOptions::I().ShowTarget)
            return;
        if (ActiveDaylik->State == EDaylikState::Completed || ServerComponentsExt::CanComplete(*ActiveDaylik))
        {
            ActiveTaskTarget = nullptr;
            ActiveDaylik = Nearest();
            return;
        }
        const auto& tasks = ActiveDaylik->Tasks;
        const auto open = std::ranges::find_if_not(tasks, &DaylikTask::IsCompleted);
        ChooseTarget(open == tasks.end() ? tasks.front() : *open);
    }

    void DaylikTaskInformer::ChooseTarget(const DaylikTask& task)
    {
        constexpr int combatPowerOfTurret = 70;

        auto* terra = PlayerLinks::GetTerraUnderPlayer();
        const int needed = ActiveDaylik->GetCompleteNeed(task, PlayerModel::Params);
        switch (DaylikTypeChapter::GetSuperId(ActiveDaylik->Id))
        {
        case ETask::KillMobs: return ToMob(static_cast<EMob>(task.Type));
        case ETask::KillBoss: return ToBoss(static_cast<EMob>(task.Type));
        case ETask::Hunting: return ToPrey();
        case ETask::Skill:
        {
            const auto& attacks = ReverseAttackSystem::I ? ReverseAttackSystem::I->ActiveAttacks
                                                         : std::vector<Link<ReverseAttackActive>>();
            if (auto* enemy =
                    PersonList::I().GetNearestEnemy(PlayerLinks::PlayerPosition, PlayerLinks::Fraction, false))
                ActiveTaskTarget = &enemy->GetTransform();
            else if (!attacks.empty() && attacks.front() && attacks.front()->FrontierTerra)
                ActiveTaskTarget = &attacks.front()->FrontierTerra->GetTransform();
            else if (auto* land = EnemyTerra(IsInhabited))
                ActiveTaskTarget = &land->GetTransform();
            else
                ActiveTaskTarget = nullptr;
            return;
        }
        case ETask::Destroy:
        {
            const auto kind = static_cast<ETerraObject>(task.Type);
            if (terra && !(ActiveTaskTarget && Tags::IsDestroyOfType(kind, *ActiveTaskTarget)))
                SetDestroy(terra->GetDestroyes(kind), task.Count);
            return;
        }
        case ETask::DisassembleLand:
        {
            if (!terra)
                return;
            auto blocks = terra->GetDestroyes();
            const int form = PlayerModel::I->TerraPlayer->Drons.DronYellow().Form;
            std::erase_if(blocks, [form](const auto* block) { return !DestroyInfo::IsDestroyByDron(*block, form); });
            return SetDestroy(blocks, task.Count);
        }
        case ETask::Building: return void(ShowPathBuild(static_cast<EBuilding>(task.Type), needed));
        case ETask::PowerUp: return void(ShowPathBuild(EBuilding::DTurret, needed / combatPowerOfTurret));
        case ETask::Collection:
        case ETask::ResourceCollection: return ToCollection(task.Type);
        case ETask::BonusFind: return ToStorage(static_cast<ETerraTrigger>(task.Type));
        case ETask::BuildingUpgrade:
        case ETask::OpenBox: ActiveTaskTarget = nullptr; return;
        case ETask::BuildingEffect:
        {
            const auto* cell = GlobalGridController::GetCell(TerraPos::GetPosFromId(task.Type));
            auto* view = cell && cell->Building ? BuildingExt::GetView(*cell->Building) : nullptr;
            ActiveTaskTarget = view                 ? &view->GetTransform()
                               : cell && cell->Cube ? &cell->Cube->GetTransform()
                                                    : nullptr;
            return;
        }
        case ETask::CaptureTerra:
        case ETask::CaptureTerraSpecial: ActiveTaskTarget = GetPointToCaptureTerra(task.GetMapPos()); return;
        case ETask::DefendTerra: return ToDefence();
        case ETask::OpenBoxSilver:
        {
            auto* box = NearestOf(BoxSilverController::Boxes, WayTo);
            ActiveTaskTarget = box ? &box->GetTransform() : nullptr;
            return;
        }
        case ETask::Restore:
        {
            const auto& buildings = PlayerModel::I->GetBuildings()->BuildingsList;
            const auto weakest = std::ranges::min_element(buildings, {}, [](const auto& b) { return b->HP; });
            auto* view =
                weakest == buildings.end() || (*weakest)->IsMaxHP() ? nullptr : BuildingExt::GetView(**weakest);
            ActiveTaskTarget = view ? &view->GetTransform() : nullptr;
            if (view)
                view->AddPickIfNoExist(EPicType::Repair);
            return;
        }
        case ETask::KillApostate:
        {
            ActiveTaskTarget = nullptr;
            for (const auto& person : PersonList::I().All) // the whole camp passes for beasts
                if (person && ToNumber(person->Id) == task.Type)
                {
                    ActiveTaskTarget = &person->GetTransform();
                    return;
                }
            return;
        }
        case ETask::DestroyTriggers:
        {
            const auto& triggers = TerraTriggerController::Triggers;
            if (!triggers.empty() && !(ActiveTaskTarget && ActiveTaskTarget->GetComponent<TerraTriggerController>()))
                if (const auto& any = SceneComponentsExt::Random(triggers))
                    ActiveTaskTarget = &any->GetTransform();
            return;
        }
        case ETask::T10Loyalists: ActiveTaskTarget = WhoAsksForHelp(); return;
        case ETask::T15Outpost: // allies are made of loyal people
            ActiveTaskTarget = PlayerModel::I->Counters().Loyalists > 0 ? nullptr : WhoAsksForHelp();
            return;
        default: return DropTarget();
        }
    }

    // ---- enemies ----

    // The ring from which such a one will come, or just his land.
    void DaylikTaskInformer::ToTerra(TerraDataBehaviour& terra, EMob enemy)
    {
        ActiveTaskTarget = &terra.GetTransform();
        if (IsLeaderThere(terra, enemy))
            ActiveTaskTarget = &terra.MadeSpawnPoint()->BossSphere->GetTransform();
        for (const auto& sphere : SpheresOf(terra))
            if (sphere && sphere->Enemy && (enemy == EMob::Any || sphere->Enemy->Id == enemy))
            {
                ActiveTaskTarget = &sphere->GetTransform();
                return;
            }
    }

    void DaylikTaskInformer::ToMob(EMob mob)
    {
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
        auto* terra =
            nearest([&](auto& view) { return std::ranges::any_of(view.Enemies(), isMob) || IsLeaderThere(view, mob); });
        if (!terra)
            terra = nearest([mob](auto& view) { return MayCome(view, mob); });
        if (!terra)
            return Log::Error("No near terra with " + NameOf(mob));
        ToTerra(*terra, mob);
    }

    void DaylikTaskInformer::ToBoss(EMob boss)
    {
        if (EnumsExtensions::GetGroup(boss) != EPersonGoup::CastleBoss)
            return ToMob(boss);
        const auto record = PlayerModel::I->Terra->GetBoss(boss);
        if (!record)
            return Log::Error("No boss " + NameOf(boss));
        auto* terra = ServerComponentsExt::GetTerra(record->Terra);
        if (!terra)
            return Log::Error("No near terra with boss " + NameOf(boss));
        ToTerra(*terra, EMob::Any);
    }

    void DaylikTaskInformer::ToPrey()
    {
        auto* terra = EnemyTerra([](const auto& cell) { return cell.TV > Inhabited && cell.T != ETerraType::Silver; });
        if (!terra)
            return Log::Error("No near terra for Hunting");
        ActiveTaskTarget = &terra->GetTransform();
        float longest = -1;
        for (const auto& sphere : SpheresOf(*terra))
            if (sphere && sphere->SecondsToSpawn > longest)
            {
                longest = sphere->SecondsToSpawn;
                ActiveTaskTarget = &sphere->GetTransform();
            }
    }

    void DaylikTaskInformer::ToDefence()
    {
        if (const auto attack = ReverseAttackSystem::I ? ReverseAttackSystem::I->GetNearestAttak() : nullptr)
            SetActiveTaskTargetToPos(ServerComponentsExt::GetPositionNearFront(*attack), nullptr);
    }

    // ---- things on the land ----

    void DaylikTaskInformer::ToCollection(int collection)
    {
        constexpr int firstOfSecondLevel = 7;

        if (collection >= firstOfSecondLevel)
            return DropTarget();
        ToTrigger(
            [collection](const TerraTrigger& trigger)
            { return trigger.IsGoldReady() && ToNumber(EnumsExtensions::GetCollection(trigger.Type)) == collection; });
    }

    void DaylikTaskInformer::ToStorage(ETerraTrigger kind)
    {
        DropTarget();
        ToTrigger([kind](const TerraTrigger& trigger)
                  { return trigger.Type == kind && trigger.Stage != ETriggerStage::Off; });
    }

    void DaylikTaskInformer::ToTrigger(const std::function<bool(const TerraTrigger&)>& test)
    {
        std::vector<TerraTriggerController*> fitting;
        for (const auto& trigger : TerraTriggerController::Triggers)
            if (trigger && trigger->Trigger && test(*trigger->Trigger))
                fitting.push_back(trigger);
        if (auto* nearest =
                NearestOf(fitting, [](const auto& trigger) { return PlayerLinks::GetDistance(trigger.Position); }))
            SetActiveTaskTargetToPos(nearest->Position, &nearest->GetObject());
    }

    void DaylikTaskInformer::SetDestroy(const std::vector<MeshRenderer*>& blocks, int count)
    {
        constexpr float near = 15, above = 2;

        std::vector<MeshRenderer*> free;
        for (auto* block : blocks)
            if (TerraTriggerController::NoTrigger(*block))
                free.push_back(block);
        if (free.empty())
            return;
        const auto small = std::ranges::find_if(free,
                                                [count](const auto* block)
                                                {
                                                    return PlayerLinks::GetDistance(block->Box().Center) < near &&
                                                           SceneComponentsExt::GetMeshSize(block->GetObject()) <
                                                               static_cast<float>(count + 1);
                                                });
        auto* chosen = small == free.end() ? free.front() : *small;
        SetActiveTaskTargetToPos(SceneComponentsExt::GetPositionOnTerra(chosen->Box().Center, above),
                                 &chosen->GetObject());
    }

    Transform* DaylikTaskInformer::GetPointToCaptureTerra(const MapPos& pos)
    {
        auto* terra = ServerComponentsExt::GetTerra(pos);
        if (!terra)
            return nullptr;
        const auto& flags = terra->FlagPositions();
        if (const auto* flag = NearestOf(flags, [](const auto& cell) { return PlayerLinks::GetDistance(cell.Center); });
            flag && flag->Effect)
            return &flag->Effect->GetTransform();
        if (auto* sphere = NearestOf(SpheresOf(*terra), WayTo))
            return &sphere->GetTransform();
        return &terra->GetTransform();
    }

    // ---- the mark ----

    Vector3 DaylikTaskInformer::SetActiveTaskTargetToPos(Vector3 target, Object* parent)
    {
        if (PathInformer)
            PathInformer->Destroy();
        auto& mark = Object::Create("PathInformer", parent);
        mark.GetTransform().SetPosition(target);
        PathInformer = &mark;
        ActiveTaskTarget = &mark.GetTransform();
        return target;
    }

    void DaylikTaskInformer::DropTarget()
    {
        if (!ActiveDaylik || ActiveDaylik->Duration != EDuration::Mission)
            ActiveTaskTarget = nullptr;
    }

    // ---- going there ----

    bool DaylikTaskInformer::IsCanGoto() const
    {
        constexpr int livesForABattle = 2;

        if (!ActiveTaskTarget)
            return false;
        if (!ActiveDaylik) // a scene of the story leads him
            return StoryRules::ScenesLeadHim();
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
        PlayerLinks::ShowReplica(LocalText::Get("QuestNoClones"));
        return false;
    }

    void DaylikTaskInformer::TryGotoTarget()
    {
        constexpr float reach = 2;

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
        auto* thing = PathInformer ? PathInformer->Parent() : &ActiveTaskTarget->GetObject();
        if (!thing || thing->GetComponent<EnemyProfile>() ||
            thing->GetComponent<SimulyantProfile>()) // somebody who is busy there
            return;
        PlayerLinks::ShowReplicaSystem(TextResource::ClickAndHold);
        auto& look = thing->GetOrAddComponent<MeshHolder>();
        look.SetMaterial(Materials::I->TerraYellow);
        Dock::SetDelay(&look, flash, [&look] { look.ResetMaterial(); });

        if (thing->Tag != Tags::Destroy || NoHelpButtons || !UIImages::I)
            return;
        auto* mesh = thing->GetComponentAbove<MeshRenderer>();
        auto* button = mesh ? UIImages::I->CreateFloatButton(thing->GetTransform()) : nullptr;
        if (!button)
            return;
        button->Show(mesh->GetTransform());
        button->Delay(buttonTime, [button] { button->DestroyObject(); });
    }
}
