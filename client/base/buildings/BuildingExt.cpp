/*
 * Links building records to their views in the scene, keeps the allies that defend outposts and
 * compares the strength of buildings with that of an attack. The overloads of SpawnDefenders
 * narrow down step by step, from a terra to its outpost, then to a group id, a count and a kind of
 * ally. The groups live in one map shared by spawning and removal, so both have to build the key
 * in the same way, from a map position's id.
 */
#include "client/base/buildings/BuildingExt.h"

#include "client/base/buildings/BuildingFrontController.h"
#include "client/base/buildings/BuildingList.h"
#include "client/battle/allies/AllyControlSystem.h"
#include "client/battle/brains/EnemyProfile.h"
#include "client/core/player/PlayerModel.h"
#include "client/core/server/ServerComponentsExt.h"
#include "client/terrain/terra/TerraDataBehaviour.h"
#include "client/toolkit/ClientPositionExt.h"
#include "client/toolkit/PlayerLinks.h"
#include "common/terra/buildings/CapsulesConstants.h"
#include "common/terra/buildings/Construction.h"

namespace Trelvane::Client
{
    namespace
    {
        std::map<std::string, BuildingExt::Defenders> defenders; // by the terra of their outpost
    }

    RESETS(Map, defenders)

    BuildingFrontController* BuildingExt::GetView(const Building& building)
    {
        // Also nullptr when the view is a component of another kind.
        return dynamic_cast<BuildingFrontController*>(static_cast<Component*>(building.View));
    }

    void BuildingExt::SetView(Building& building, Component* view)
    {
        building.View = view;
    }

    int BuildingExt::FreeFormsCount(EBuilding type)
    {
        return Construction::FreeFormsCount(type);
    }

    void BuildingExt::SpawnDefenders(const TerraDataBehaviour& terra)
    {
        if (terra.Data->TB != EBuilding::TacticOutpost)
            return;
        if (const auto outpost = terra.GetTacticalBuilding())
            SpawnDefenders(*outpost);
    }

    void BuildingExt::SpawnDefenders(const Building& outpost)
    {
        const auto& allies = PlayerModel::I->TerraPlayer->Allies.Allies;
        // On a tie the first ally wins. Without allies this is end(), and nobody comes out.
        const auto most = std::ranges::max_element(allies, {}, [](const auto& ally) { return ally->GetAll(); });
        if (most != allies.end())
            SpawnDefenders(outpost.GetMapPos().GetIdFromPos(), CapsulesConstants::OutpostDefendersCount(outpost), *most,
                           outpost);
    }

    const BuildingExt::Defenders& BuildingExt::SpawnDefenders(const std::string& groupId, int count,
                                                              const Ref<PlayerAlly>& type, const Building& owner)
    {
        constexpr int strayDistance = 30;
        constexpr float vision = 20;

        // This creates an empty group for a new id, so there is a list to return even without a
        // view or an ally system. A second call for the same id adds to the group and doesn't
        // replace it.
        auto& group = defenders[groupId];
        auto* view = GetView(owner);
        if (!view || !PlayerLinks::PlayerAllies)
            return group;

        auto& post = view->GetTransform();
        count += PlayerModel::I->Player->Achivements.GetCount(EStartMapBonus::Mercenaries);
        for (int i = 0; i < count; ++i)
        {
            // The distance grows with the building, to keep them outside it: size 3 gives 4.
            const auto place =
                ClientPositionExt::OnUnitCircle(post.Position(), static_cast<float>(owner.GetSize() + 1));
            if (auto* ally = PlayerLinks::PlayerAllies->SpawnAlly(type, &post, place, post.Rotation(), true,
                                                                  EMoveType::MoveToOwner))
            {
                ally->MaxVisibleDistance = strayDistance;
                ally->MaxVision = vision;
                group.emplace_back(ally);
            }
        }
        return group;
    }

    void BuildingExt::RemoveDefenders(const MapPos& terra)
    {
        // The group leaves the map as it is taken, so a second call finds nothing. Links to allies
        // that are already gone are empty and get skipped.
        if (const auto group = defenders.extract(terra.GetIdFromPos()))
            for (const auto& ally : group.mapped())
                if (ally)
                    ally->DestroyObject();
    }

    int BuildingExt::GetBuildingsCP(const MapPos& terra)
    {
        // Stays 0 when the building list has no model yet.
        int sum = 0;
        if (const auto* all = BuildingList::I().Model)
            for (const auto& building : all->Buildings)
                if (building->IsOnTerra(terra))
                    sum += building->GetCP();
        return sum;
    }

    int BuildingExt::GetReverseCP(const MapPos& toTerra, int terraCP, int minCP)
    {
        // With minCP 0, buildings worth 120 and terraCP 80 the result is 120. With minCP 50 the
        // buildings aren't counted, and it is 80.
        return std::max(minCP == 0 ? GetBuildingsCP(toTerra) : minCP, terraCP);
    }

    float BuildingExt::IsReverseCherep(const ReverseAttack& attack, const TerraPlayer& player)
    {
        // The divisor is at least 1, so a terra without buildings doesn't divide by zero: an
        // attack of 300 gives 2 against 150, and 300 against nothing.
        return attack.GetCPWhithWaves(player) / static_cast<float>(std::max(GetBuildingsCP(attack.Target), 1));
    }
}
