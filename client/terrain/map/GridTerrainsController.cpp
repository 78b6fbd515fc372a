#include "client/terrain/map/GridTerrainsController.h"

#include "base/Records.h"
#include "client/base/grid/GridCell.h"
#include "client/battle/allies/QuestPersonControlSystem.h"
#include "client/battle/allies/QuestPersonProfile.h"
#include "client/battle/props/EffectParts.h"
#include "client/terrain/map/Shown.h"
#include "client/terrain/terra/GostFlagCaptureController.h"
#include "client/terrain/terra/TerraDataBehaviour.h"
#include "client/toolkit/PlayerLinks.h"
#include "client/toolkit/Tags.h"
#include "client/toolkit/looks/Materials.h"
#include "client/toolkit/looks/PrefabExt.h"
#include "common/terra/TerraRewards.h"
#include "platform/world/MeshRenderer.h"

namespace Trelvane::Client
{
    RECORDS(GridTerrainsController)

    namespace
    {
        // Where a robot can be made on the terra under the hero: of its cubes, or on its marked ground.
        bool Mark(bool cubes, bool ground, const Ref<Material>& material)
        {
            const auto* terra = PlayerLinks::GetTerraUnderPlayer();
            if (!terra)
                return false;
            bool isAny = false;
            for (auto* renderer : ShownBelow<MeshRenderer>(terra->GetObject()))
                if ((cubes && Tags::IsCube(*renderer)) || (ground && renderer->GetComponent<RobotTagOnGround>()))
                {
                    MaterialsExt::SetMaterial(*renderer, material);
                    isAny = true;
                }
            return isAny;
        }
    }

    void GridTerrainsController::OnWake()
    {
        I = this;
    }

    Object* GridTerrainsController::InstantiateCube(Vector3 center)
    {
        return Clone(GridPoint, {.Parent = GridPointsRoot, .Position = center, .Rotation = Quaternion()});
    }

    Object* GridTerrainsController::InstantiateCubeDebug(Vector3 center, Color color, Object* root, float height)
    {
        constexpr float width = 0.2F;

        auto* point = Clone(GridPoint, {.Parent = root, .Position = center});
        point->GetComponent<MeshRenderer>()->Tint = color;
        point->GetTransform().SetScale({width, height, width});
        return point;
    }

    void GridTerrainsController::AddRewardEffect(GridCell& cell)
    {
        switch (cell.Reward->R)
        {
        case ETerraReward::Flag:
            AddRewardEffect(cell, PrefabExt::GetPrefab<Object>(ETerraReward::Flag), 0);
            cell.Effect->GetOrAddComponent<GostFlagCaptureController>();
            break;
        case ETerraReward::Person:
            if (const auto* person = QuestPersonControlSystem::I().AddQuestPerson(cell))
                cell.Effect = &person->GetObject();
            break;
        case ETerraReward::None:
        case ETerraReward::Anomaly:
        case ETerraReward::Collection:
        case ETerraReward::Bochka:
        case ETerraReward::Teplica: break;
        default: AddRewardEffect(cell, PrefabExt::GetPrefab<Object>(ETerraReward::Gold), 1);
        }
    }

    void GridTerrainsController::AddRewardEffect(GridCell& cell, const Object* effect, float dy)
    {
        cell.Effect = Clone(
            effect, {.Parent = &GetObject(), .Position = cell.Center + Vector3::Up * dy, .Rotation = Quaternion()});
    }

    bool GridTerrainsController::ShowRobotTerrain(bool isRight)
    {
        return Mark(isRight, !isRight, terrainGhostMaterial);
    }

    void GridTerrainsController::HideRobotTerrain()
    {
        Mark(true, true, terrainBaseMaterial);
    }
}
