#include "client/base/citizens/AmbientLife.h"

#include "client/base/buildings/BuildingExt.h"
#include "client/base/buildings/BuildingFrontController.h"
#include "client/base/grid/GlobalGridController.h"
#include "client/battle/brains/EnemyProfile.h"
#include "client/battle/spawning/SpawPointController.h"
#include "client/battle/units/Person.h"
#include "client/core/Dock.h"
#include "client/core/player/PlayerModel.h"
#include "client/core/server/ServerComponentsExt.h"
#include "client/terrain/destroy/DestroySystem.h"
#include "client/terrain/terra/TerraDataBehaviour.h"
#include "client/terrain/terra/TerraTag.h"
#include "client/terrain/view/CameraSystem.h"
#include "client/toolkit/ClientPositionExt.h"
#include "client/toolkit/PlayerLinks.h"
#include "client/toolkit/SceneComponentsExt.h"
#include "common/terra/buildings/PlayerBuildings.h"
#include "platform/world/MeshRenderer.h"

namespace Trelvane::Client::AmbientLife
{
    namespace
    {
        using Herd = std::vector<Link<EnemyProfile>>;

        std::optional<Vector3> ChooseFlight()
        {
            constexpr int stoneOdds = 5; // against the number of buildings
            constexpr float flight = 3, mended = 20;

            auto& dice = Chance::Source();
            const auto& buildings = PlayerModel::I->GetBuildings()->BuildingsList;
            // With 15 buildings the throw is out of 20, so a building is chosen in 15 cases of 20
            // and a stone in 5. With no buildings the test can't succeed, so Pick never gets an
            // empty list.
            if (const int count = static_cast<int>(buildings.size()); dice.Next(count + stoneOdds) < count)
            {
                const auto& building = *dice.Pick(buildings);
                // The repair waits for the flight and has the view as its owner. A building
                // without a view, or one whose IsBuild() is true, isn't mended but is still flown
                // to.
                if (auto* view = BuildingExt::GetView(building); view && !building.IsBuild())
                    Dock::SetDelay(view, flight, [view] { view->AddHealthRepair(mended); });
                return ServerComponentsExt::GetPosition(building);
            }
            // Stones count only on a terra that the player owns. No terra, another owner or no
            // stones gives nullopt, and then no drone flies.
            const auto* terra = PlayerLinks::GetTerraUnderPlayer();
            if (!terra || terra->Data->Owner != PlayerModel::Id())
                return std::nullopt;
            const auto stones = terra->GetDestroyes();
            return stones.empty() ? std::nullopt : std::optional(dice.Pick(stones)->Box().Center);
        }

        Herd MakeHerd(SpawPointController& spawn, Vector3 place)
        {
            constexpr float huddle = 0.5F, smallest = 0.4F, growth = 0.5F;

            auto& dice = Chance::Source();
            Herd herd;
            const auto add = [&](EMob kind, int count, int force, bool isYoung)
            {
                for (int i = 0; i < count; ++i)
                    if (auto* animal = spawn.InstantiateMob(ClientPositionExt::OnUnitCircle(place, huddle), kind, -1))
                    {
                        animal->Person->SetIsShowHealth(EShowHealth::Hide);
                        animal->Person->SetFraction(EFraction::Neutral);
                        if (force > 0)
                            animal->AddForce(force, 0);
                        // A roll of 0.5 gives 0.4 + 0.5 * 0.5 = 0.65 of the usual scale; young
                        // animals range from 0.4 to just under 0.9.
                        if (auto& body = animal->GetTransform(); isYoung)
                            body.SetScale(body.Scale() * (smallest + growth * static_cast<float>(dice.NextDouble())));
                        // Comes after the scaling, so it works with the animal's final scale.
                        animal->Person->InitSize();
                        herd.emplace_back(animal);
                    }
            };
            switch (dice.Next(3))
            {
            case 0: add(EMob::EnemyBossFlea, 1, dice.Next(3), false); break;
            case 1:
                // The force is thrown once for the whole call, so the grown wyverns share it; with
                // 0, AddForce is skipped.
                add(EMob::EnemyWyvern, dice.Next(1, 3), dice.Next(2), false);
                add(EMob::EnemyWyvern, dice.Next(2, 5), 0, true);
                break;
            default: add(EMob::EnemyBull, 1, 0, false); add(EMob::EnemyBull, dice.Next(2), 0, true);
            }
            return herd;
        }

        // Takes the herd by value, so the list lives in the routine itself and outlasts the
        // caller's temporary.
        Routine Wander(Herd herd)
        {
            constexpr int nearest = 9, farthest = 25, fewestWalks = 11;
            constexpr float walk = 15, nearMesh = 2, border = -100;

            co_await NextFrame{};
            const auto isSeen = [](const auto& a)
            { return CameraSystem::IsInScreen(a->GetTransform().Position(), border); };
            // Animals may vanish during the wait, so the dead are removed before the herd is
            // tested, looked at or asked for its front animal.
            for (int walks = 0; RemoveDead(herd), !herd.empty(); ++walks)
            {
                // Eleven walks of 15 seconds make at least 165 seconds. After that the herd goes
                // on walking while one of it is seen, and is destroyed at the first check that
                // sees none.
                if (walks >= fewestWalks && std::ranges::none_of(herd, isSeen))
                    break;
                const auto way = static_cast<float>(Chance::Source().Next(nearest, farthest));
                const auto around = ClientPositionExt::OnUnitCircle(herd.front()->GetTransform().Position(), way);
                // The whole herd gets one goal, measured from its front animal. If no mesh is near
                // the point, no new goal is set and the herd waits for the next round.
                if (Vector3 goal; GlobalGridController::GetNavMeshHit(around, goal, nearMesh))
                    for (const auto& animal : herd)
                        animal->SetMoveTypeToPoint(goal);
                co_await Seconds{walk};
            }
            SceneComponentsExt::DestroyAndClearGO(herd);
        }
    }

    void DronSimulyation()
    {
        constexpr int alwaysFlying = 300; // so many drones
        constexpr float circle = 4, seconds = 5;

        // With 30 drones the chance is 30 in 300, or one call in ten; with none it never happens,
        // and from 300 on the throw always succeeds.
        if (Chance::Source().Next(alwaysFlying) < PlayerModel::I->GetMoney(ECurrency::Drons))
            if (const auto point = ChooseFlight())
                DestroySystem::DronFlyAnimation(*point, circle, seconds, false);
    }

    void AnimalSimulyation()
    {
        constexpr double chance = 0.1;
        constexpr float tooNear = 10, border = -150;

        auto& dice = Chance::Source();
        if (dice.NextDouble() > chance)
            return;
        // One throw picks the axis and the other the direction, so from (4, 7) the cell is (3, 7),
        // (5, 7), (4, 6) or (4, 8), never a diagonal one.
        auto cell = PlayerLinks::PlayerMapPos();
        (dice.Next(2) == 0 ? cell.X : cell.Y) += dice.Next(2) == 0 ? 1 : -1;
        auto* terra = ServerComponentsExt::GetTerra(cell);
        if (!terra)
            return;
        // A copy, so the filtering below leaves the terra's own tags alone.
        auto lairs = terra->TerraTags;
        std::erase_if(lairs, [](const auto& tag) { return !tag || tag->Tag != ETerraTag::SpawnPoint; });
        if (lairs.empty())
            return;
        // The herd must not appear beside the player or in view. SpawnPoint() is tested before
        // MakeHerd dereferences it, and the hub runs the routine because no component here could
        // own it.
        if (const auto place = dice.Pick(lairs)->GetTransform().Position();
            !PlayerLinks::IsNear(place, tooNear) && !CameraSystem::IsInScreen(place, border) && terra->SpawnPoint())
            FrameLoop::Hub().Run(Wander(MakeHerd(*terra->SpawnPoint(), place)));
    }
}
