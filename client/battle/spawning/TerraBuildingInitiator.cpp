/*
 * Turns a plain object into a building that fights for a side and stands in the local building
 * list. An object may bring the component itself, be cloned from a prefab by CreateBuilding, or be
 * a piece of a wall group from InitWalls; all three ways end in InitBuilding, which ties the
 * object to its Building record and its side. The list's model must exist by then: OnStart checks
 * for it, the static methods do not.
 */
#include "client/battle/spawning/TerraBuildingInitiator.h"

#include "base/Records.h"
#include "client/base/buildings/BuildingFrontController.h"
#include "client/base/buildings/BuildingList.h"
#include "client/base/landing/CapsuleManager.h"
#include "client/battle/hits/WeaponParameters.h"
#include "client/battle/units/Person.h"
#include "client/core/player/PlayerModel.h"
#include "client/core/server/ServerComponentsExt.h"
#include "client/terrain/terra/TerraDataBehaviour.h"
#include "client/toolkit/Log.h"
#include "client/toolkit/looks/PrefabExt.h"
#include "common/terra/Location.h"
#include "common/terra/buildings/BaseBuildings.h"
#include "common/terra/buildings/Building.h"
#include "platform/objects/Clone.h"

namespace Trelvane::Client
{
    RECORDS(TerraBuildingInitiator)

    namespace
    {
        // Only the kind and the position are filled in here; InitBuilding adds the owner, and the
        // health if there is none.
        Ref<Building> RecordAt(EBuilding kind, const Transform& place)
        {
            auto building = MakeRef<Building>();
            building->Id = kind;
            ServerComponentsExt::SetPosition(*building, place);
            return building;
        }
    }

    void TerraBuildingInitiator::OnStart()
    {
        if (!PlayerModel::I || !BuildingList::I().Model)
            return;
        if (PlayerModel::Location().Group == ELocationGroup::Chapter) // the story has its own enemies
            GetObject().SetActive(false);
        else
            InitBuilding(GetObject(), RecordAt(Type, GetTransform()),
                         Fraction == EFraction::Player ? GetFraction(GetTransform()) : Fraction);
    }

    EFraction TerraBuildingInitiator::GetFraction(const Transform& place)
    {
        const auto position = place.Position();
        // The terra that the object hangs under goes first, and the map is asked by position only
        // without one. If both fail, the building is still made, on the player's side.
        const auto* above = place.GetComponentAbove<TerraDataBehaviour>();
        if (const auto* terra = above ? above : ServerComponentsExt::GetTerra(position))
            return terra->GetFraction();
        Log::Error(fmt::format("No terra at: ({0}, {1}, {2})", position.X, position.Y, position.Z), EColor::Building);
        return EFraction::Player;
    }

    void TerraBuildingInitiator::InitWP(Object& object)
    {
        auto* weapon = object.GetComponentBelow<WeaponParameters>();
        // Only the first muzzle is mended, and a weapon with an empty list stays as it is. The
        // weapon's own object then becomes both the muzzle and the part that is turned towards a
        // target.
        if (weapon && !weapon->FireOuts.empty() && !weapon->FireOuts[0])
            weapon->WeaponObject = weapon->FireOuts[0] = &weapon->GetObject();
    }

    BuildingFrontController* TerraBuildingInitiator::InitBuilding(Object& object, const Ref<Building>& building,
                                                                  EFraction fraction)
    {
        InitWP(object);
        // A record that already has health keeps it, so a damaged building comes back damaged.
        if (building->HP <= 0)
            building->HP = Building::MaxHP;
        auto& unit = object.GetOrAddComponent<Person>();
        unit.SetFraction(fraction);
        // The side, IsLocal and the owner are all set before Land is called, so that it finds them
        // in place.
        auto& view = object.GetOrAddComponent<BuildingFrontController>();
        view.IsLocal = true;
        building->Owner = ServerComponentsExt::GetOwner(*building);
        BuildingList::I().Model->Add(building);
        // The handler holds its own reference to the record, which is thus still there when the
        // unit dies and the list has to drop it.
        unit.OnDie.Add([building](Person&, Person*) { BuildingList::I().OnRemove(building); });
        view.Land(building, false);
        if (building->Id == EBuilding::BossWall || building->Id == EBuilding::BossWallStolb)
            unit.SetIsShowHealth(EShowHealth::Hide);
        return &view;
    }

    BuildingFrontController* TerraBuildingInitiator::CreateBuilding(const Ref<Building>& building, EFraction fraction,
                                                                    Vector3 position, Object* root)
    {
        // The position places the clone only and is not written to the record, so the caller must
        // have set it there too. Without a clone nothing enters the list.
        auto* view =
            Clone(PrefabExt::GetPrefab(*building), {.Parent = root ? root : CapsuleManager::I->NonTacticalRoot.Get(),
                                                    .Position = position,
                                                    .Rotation = ServerComponentsExt::GetRotation(*building)});
        return view ? InitBuilding(view->GetObject(), building, fraction) : nullptr;
    }

    Transform* TerraBuildingInitiator::InitWalls(EEnviroment wallGroup, Vector3 position, int force, EFraction fraction,
                                                 Object* root)
    {
        auto* group = Clone(PrefabExt::GetPrefab<Transform>(wallGroup),
                            {.Parent = root, .Position = position, .Rotation = Quaternion{}});
        for (auto* piece : group->GetComponentsBelow<BuildingFrontController>())
        {
            // Each piece gets a record of its own at its own place, so the walls of a group are
            // damaged and fall one by one.
            const auto wall = RecordAt(EBuilding::BossWall, piece->GetTransform());
            wall->Up = force;
            InitBuilding(piece->GetObject(), wall, fraction);
        }
        return group;
    }
}
