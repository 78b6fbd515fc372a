#pragma once

#include "common/protocol/EFraction.h"
#include "common/terra/buildings/EBuilding.h"
#include "platform/maths/Vector3.h"
#include "platform/objects/Component.h"

namespace Trelvane::Common
{
    struct Building;
}

namespace Trelvane::Client
{
    struct BuildingFrontController;
    enum class EEnviroment : int;

    // Makes buildings that the server doesn't know: those that a terra's model brings, and the fortresses of bosses.
    // As a component it turns its own object into one.
    struct TerraBuildingInitiator : Component
    {
        EFraction Fraction = EFraction::Player; // Player: the terra decides
        EBuilding Type = EBuilding::TerraTurret;

        FIELDS_AFTER(Component, Fraction, Type)

        static EFraction GetFraction(const Transform& place);
        static BuildingFrontController* InitBuilding(Object& object, const Ref<Building>& building, EFraction fraction);
        // Without a root it stands among the other buildings.
        static BuildingFrontController* CreateBuilding(const Ref<Building>& building, EFraction fraction,
                                                       Vector3 position, Object* root);
        static Transform* InitWalls(EEnviroment wallGroup, Vector3 position, int force, EFraction fraction,
                                    Object* root);
        static void InitWP(Object& object); // a weapon without a muzzle fires from its own place

        void OnStart() override;
    };
}
