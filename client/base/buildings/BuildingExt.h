#pragma once

#include <string>
#include <vector>

#include "platform/objects/Component.h"

namespace Trelvane::Common
{
    enum class EBuilding : int;

    struct Building;
    struct MapPos;
    struct PlayerAlly;
    struct ReverseAttack;
    struct TerraPlayer;
}

namespace Trelvane::Client
{
    struct BuildingFrontController;
    struct EnemyProfile;
    struct TerraDataBehaviour;

    // What the client knows of a building beyond its record.
    struct BuildingExt
    {
        using Defenders = std::vector<Link<EnemyProfile>>;

        static BuildingFrontController* GetView(const Building& building); // nullptr: not in the scene
        static void SetView(Building& building, Component* view);          // who sets one takes it back when he goes

        static int FreeFormsCount(EBuilding type); // between which the player chooses while he places it

        // An outpost's allies come out for an attack on its terra, and go when that is over.
        static void SpawnDefenders(const TerraDataBehaviour& terra);
        static void SpawnDefenders(const Building& outpost);
        static const Defenders& SpawnDefenders(const std::string& groupId, int count, const Ref<PlayerAlly>& type,
                                               const Building& owner);
        static void RemoveDefenders(const MapPos& terra);

        static int GetBuildingsCP(const MapPos& terra);
        static int GetReverseCP(const MapPos& toTerra, int terraCP, int minCP); // minCP 0: that of the buildings
        // An attack's strength against that of the buildings on its way: above 1 they won't hold.
        static float IsReverseCherep(const ReverseAttack& attack, const TerraPlayer& player);
    };
}
