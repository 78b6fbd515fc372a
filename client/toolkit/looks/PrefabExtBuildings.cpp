/*
 * Finds the templates of buildings, makes the ghost that stands for a building and picks the
 * effect of its end. Lookups put a folder, the building's name and its form together through
 * GetResourceName. A ghost is a clone of the dummy template where there is one; otherwise the
 * whole building is cloned asleep, stripped of its behaviours and only then switched as its
 * template is.
 */
#include "base/Records.h"
#include "client/base/buildings/BuildingFrontController.h"
#include "client/dev/EnableDisableLoger.h"
#include "client/toolkit/looks/MeshHolder.h"
#include "client/toolkit/looks/PrefabExt.h"
#include "common/equipment/combat/EVisualEffect.h"
#include "common/terra/buildings/Building.h"
#include "common/terra/buildings/BuildingType.h"
#include "platform/navigation/NavObstacle.h"

namespace Trelvane::Client
{
    namespace
    {
        constexpr int GhostLayer = 20;

        // What the game has put on an object, other than its looks and its body.
        bool IsBehaviour(const Component& component)
        {
            // typeid on a reference gives the component's real class, not Component. A class
            // without a record doesn't count as a behaviour and so stays on the ghost.
            const auto* record = Record::Find(typeid(component));
            return record && record->Name().starts_with("Trelvane.Client.");
        }
    }

    std::string PrefabExt::GetResourceName(EBuilding t, const std::string& path, int level)
    {
        // Level 0 adds no number: a path of Prefabs/Buildings/ with BossFlag gives
        // Prefabs/Buildings/BossFlag, and level 2 gives Prefabs/Buildings/BossFlag2.
        return path + NameOf(t) + (level == 0 ? "" : std::to_string(level));
    }

    BuildingFrontController* PrefabExt::GetPrefab(EBuilding b, int level)
    {
        return CacheAny<BuildingFrontController>::Load(GetResourceName(b, BuildingPrefabPath, level));
    }

    BuildingFrontController* PrefabExt::GetPrefab(const Building& b)
    {
        return GetPrefab(b.Id, b.Form);
    }

    Transform* PrefabExt::GetWallPrefab(const Building& b)
    {
        // The level is fixed at 0, so all forms of a wall share one template.
        return CacheAny<Transform>::Load(GetResourceName(b.Id, "Prefabs/Buildings/Walls/", 0));
    }

    Transform* PrefabExt::GetDummyPrefab(EBuilding b, int form)
    {
        // EcoPlate has one dummy for all its forms; the others have one for each form.
        const int own = b == EBuilding::EcoPlate ? 0 : form;
        return CacheAny<Transform>::Load(GetResourceName(b, "Prefabs/Buildings/Dummy/", own));
    }

    Transform* PrefabExt::GetDummyPrefab(const Building& b)
    {
        return GetDummyPrefab(b.Id, b.Form);
    }

    Transform* PrefabExt::InstantiateDummy(const Building& b, Object* root)
    {
        if (const auto* dummy = GetDummyPrefab(b))
            return Clone(dummy, {.Parent = root});
        const auto* whole = GetPrefab(b);
        if (!whole)
            return nullptr;

        // Asleep until it is a mere ghost: its behaviours must never run, and nobody walks around it. Else there would
        // be no ground to build on where it stands.
        auto& ghost = Clone(whole, {.Parent = root, .IsInactive = true})->GetObject();
        ghost.Layer = GhostLayer;
        ghost.Tag = "GhostBuild";
        // A copy of the list, so that the loop doesn't walk one that DestroyNow may change.
        // MeshHolder is spared, since it is what changes the ghost's materials.
        const auto components = ghost.Components();
        for (const auto& component : components)
            if ((IsBehaviour(*component) && !dynamic_cast<const MeshHolder*>(component.get())) ||
                dynamic_cast<const NavObstacle*>(component.get()))
                component->DestroyNow();
        // Added after the loop, which would otherwise test it with the rest.
        ghost.GetOrAddComponent<EnableDisableLoger>();
        // Last of all, because waking the ghost earlier would let its behaviours run. A template
        // that is itself switched off leaves the ghost off.
        ghost.SetActive(whole->GetObject().IsActiveSelf());
        return &ghost.GetTransform();
    }

    Transform* PrefabExt::GetDecalPrefab(EDecal e)
    {
        return CacheAny<Transform>::Load("Prefabs/Buildings/Decales/Decal" + NameOf(e));
    }

    EVisualEffect PrefabExt::GetDeathEffect(const Building& b)
    {
        using enum EVisualEffect;
        // The building's own id goes before its group, so these few get their effect whatever
        // group their type is in. The rest fall through to the group below, and an unknown type or
        // group ends in ExplosionNeutral.
        switch (b.Id)
        {
        case EBuilding::DTurretB:
        case EBuilding::DLaserB:
        case EBuilding::DForceField:
        case EBuilding::DMetalWall: return ExplosionNeutral;
        case EBuilding::TerraTurret:
        case EBuilding::BossTurret: return ExplosionBossTurret;
        case EBuilding::TerraWall: return ExplosionTerraWall;
        case EBuilding::BossWall:
        case EBuilding::BossWallStolb: return ExplosionBossWall;
        case EBuilding::BossFlag: return ExplosionBossFlag;
        default: break;
        }
        const auto* type = b.Type();
        if (!type)
            return ExplosionNeutral;
        switch (type->Group)
        {
        case EBuildingGroup::LandingCapsules:
        case EBuildingGroup::Capsules:
        case EBuildingGroup::Flags: return ExplosionCapsule;
        case EBuildingGroup::Defence: return ExplosionTurret;
        case EBuildingGroup::Upgrades:
            // One upgrade has the bigger explosion; the rest of the group share the usual one.
            return type->Id == EBuilding::EcoAmplifierExpl ? ExplosionGeneratorBig : ExplosionGenerator;
        case EBuildingGroup::Walls: return ExplosionStone;
        case EBuildingGroup::Supers: return ExplosionSuperBuilding;
        default: return ExplosionNeutral;
        }
    }
}
