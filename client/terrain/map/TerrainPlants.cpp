/*
 * Plants trees and grass on terras and around buildings. A patch of ground gets a group: grass,
 * one big tree and a few medium ones near it, noted in TreePositions so that loading the terra
 * again does not plant it twice. Buildings and wood markers get single trees, which are not noted
 * there. Every tree is made by AddTree, while kinds, places, turns and sizes are drawn by chance.
 */
#include "client/terrain/map/TerrainLoader2.h"

#include "client/base/grid/GlobalGridController.h"
#include "client/core/server/ServerComponentsExt.h"
#include "client/terrain/map/Shown.h"
#include "client/terrain/terra/GrassData.h"
#include "client/terrain/terra/TerraDataBehaviour.h"
#include "client/toolkit/ClientPositionExt.h"
#include "client/toolkit/Layers.h"
#include "client/toolkit/SceneComponentsExt.h"
#include "client/toolkit/Tags.h"
#include "client/toolkit/looks/PrefabExt.h"
#include "client/toolkit/options/PlayerOptionsExt.h"
#include "common/player/PlayerOptions.h"
#include "platform/physics/Physics.h"

namespace Trelvane::Client
{
    namespace
    {
        using Groups = std::vector<TerrainLoader2::TreeGroup>;

        constexpr float PodvalFloor = -5;

        float Unit()
        {
            return Chance::Source().Between(0, 1);
        }

        // Templates of trees lie on their backs.
        Object* AddTree(const Object* original, Vector3 point, Object& parent)
        {
            // The -90 degrees set the tree upright, and the second angle gives it a random
            // heading.
            auto* tree = Clone(original, {.Position = point, .Rotation = Quaternion::Euler(-90, Unit() * 360, 0)});
            tree->SetParent(&parent);
            // The factor runs from 0.5 to 1, so a tree has between half and all of its template's
            // size.
            tree->GetTransform().SetScale(tree->GetTransform().Scale() * ((Unit() + 1) / 2));
            tree->Tag = Tags::Tree;
            PlayerOptionsExt::ForgetTrees();
            return tree;
        }

        // About half the time the medium tree with the big one's name is taken, otherwise any
        // medium one, which may be the same. The list must not be empty; the caller sees to that.
        const Object* CompanionOf(const Object& dominant, const std::vector<Object*>& medium)
        {
            const auto namesake = std::ranges::find(medium, dominant.Name, &Object::Name);
            return Unit() > 0.5F || namesake == medium.end() ? Chance::Source().Pick(medium) : *namesake;
        }

        // Looks at up to four places of the group's disc, and plants those that have ground below them.
        void PlantCompanions(const TerrainLoader2::TreeGroup& group, const Groups& others, float delta,
                             const Object* companion, Object& parent)
        {
            constexpr int mostPlaces = 4;
            constexpr float above = 10, reach = 10.3F, slack = 0.1F;

            int left = Chance::Source().Next(1, mostPlaces + 1);
            const auto centre = group.Center;
            // The places are tried in rows from the low end of X, and both loops stop when the
            // tries are used up, so companions tend to stand on that side of the big tree.
            for (float x = centre.X - group.Radius; x < centre.X + group.Radius && left > 0; x += delta)
                for (float z = centre.Z - group.Radius; z < centre.Z + group.Radius && left > 0; z += delta)
                {
                    // Each place is shifted by up to half a step: with a delta of 0.7 by 0.35 at
                    // most, which keeps it within its own square.
                    const Vector3 place{x + delta / 2 * Unit(), centre.Y, z + delta / 2 * Unit()};
                    const auto isInside = [place](const auto& other)
                    { return Vector3::Distance(other.Center, place) < other.Radius; };
                    const float far = Vector3::Distance(place, centre);
                    // Places too near the big tree, outside the disc or within another group are
                    // skipped without costing a try.
                    if (far < delta || far > group.Radius || std::ranges::any_of(others, isInside))
                        continue;
                    // Ground that lies 0.1 or more above the group's centre is refused, so no
                    // companion stands on something higher.
                    if (Vector3 ground; SceneComponentsExt::GetPositionOnTerra(place, ground, above, reach) &&
                                        place.Y > ground.Y - slack)
                        AddTree(companion, ground, parent);
                    // A place without fitting ground does cost a try, so a group may end up with
                    // fewer companions than were drawn, or none.
                    --left;
                }
        }
    }

    bool TerrainLoader2::NoTrees()
    {
        return !PlayerOptions::I().Trees;
    }

    std::vector<Object*> TerrainLoader2::LoadTrees(const std::string& folder)
    {
        return Templates::FindAll("Prefabs/Plants/" + folder);
    }

    std::pair<int, int> TerrainLoader2::GetKvadrant(Vector3 pos, float radius)
    {
        return {ToIntTruncated(pos.X / radius), ToIntTruncated(pos.Y / radius)};
    }

    // Patches in hidden branches are not found, so stored changes must be applied before the
    // planting.
    std::vector<Collider*> TerrainLoader2::GetPlintuses(const Object& root)
    {
        auto patches = ShownBelow<Collider>(root);
        std::erase_if(patches, [](const auto* collider) { return !collider->Name().starts_with("PLESEN"); });
        return patches;
    }

    // The markers are gathered before anything is planted, because the callers then add trees or
    // grass below them.
    std::vector<Object*> TerrainLoader2::GetWoodMarkers(Object& root)
    {
        std::vector<Object*> markers;
        root.Walk(true,
                  [&markers](Object& node)
                  {
                      if (node.Name.starts_with(WoodMarker))
                          markers.push_back(&node);
                  });
        return markers;
    }

    void TerrainLoader2::PlantTreesInCircle(TerraDataBehaviour& terra)
    {
        if (!NoTrees())
            for (const auto* patch : GetPlintuses(terra.GetObject()))
                PlantTreesInCircle(*patch, 1);
    }

    void TerrainLoader2::PlantTreesInCircle(const Collider& patch, float radius)
    {
        const auto box = patch.Box();
        // The radius grows with the diagonal of the patch's box: a flat patch of 8 by 6 has a
        // diagonal of 10 and, with 1 added, gets a radius of 3.5.
        PlantTreesInCircle(box.Center, box.Size.Length() / 4 + radius, TreeDelta, patch.GetObject());
    }

    void TerrainLoader2::PlantTreesInCircle(Vector3 center, float radius, float delta, Object& parent)
    {
        auto& groups = TreePositions[GetKvadrant(center, TreeMaxRadius)];
        // A group whose centre is less than 1 away means that this patch has been planted already.
        const auto isHere = [center](const TreeGroup& group) { return Vector3::Distance(group.Center, center) < 1; };
        if (TreesBig.empty() || TreesMedium.empty() || std::ranges::any_of(groups, isHere))
            return;

        const auto* dominant = Chance::Source().Pick(TreesBig);
        HuynutTrava(EGrass::Korniz, parent, center, 0);
        const TreeGroup group{center, AddTree(dominant, center, parent), radius};
        PlantCompanions(group, groups, delta, CompanionOf(*dominant, TreesMedium), parent);
        // Noted only after its companions are planted. Were it among the others before, its own
        // disc would rule out their places.
        groups.push_back(group);
    }

    // The older a building is, the more grows around it: one more try for each tripling of its hours.
    void TerrainLoader2::PlantTreesInCircle(const Building& building)
    {
        constexpr int hour = 3600;
        constexpr float otherKindChance = 0.2F;

        const auto position = ServerComponentsExt::GetPosition(building);
        const auto* cell = GlobalGridController::GetCell(position);
        if (!PlayerOptions::I().TreesRoots || building.T == 0 || (cell && cell->Plate) || TreesSmall.empty())
            return;

        // Only whole hours count, so a building younger than one hour gets nothing.
        const int hours = std::abs(Times::GlobalSecondsFromNow(building.T)) / hour;
        const auto* kind = Chance::Source().Pick(TreesSmall);
        // At 30 hours the ages 1, 3, 9 and 27 give four tries.
        for (int age = 1; age <= hours; age *= 3)
        {
            // For a building of size 4 the distance lies between 2 and 4.4.
            const float radius = Chance::Source().Between(0.5F, 1.1F) * static_cast<float>(building.GetSize());
            const auto ground = Physics::Ground(ClientPositionExt::OnUnitCircle(position, radius),
                                                static_cast<LayerMask>(Layers::TerraMask));
            // A try without ground is lost and not made again.
            if (!ground)
                continue;
            AddTree(kind, ground->Point, ground->GetObject());
            // After a planted tree the kind is drawn anew in one case of five, and it then holds
            // for the next trees, so most around a building tend to be alike.
            if (Unit() < otherKindChance)
                kind = Chance::Source().Pick(TreesSmall);
        }
    }

    void TerrainLoader2::PlantTreesSimple(TerraDataBehaviour& terra, float treeOffsetY)
    {
        // Of 100 draws, 0 to 29 leave the marker empty, 30 to 89 give a small tree and 90 to 99 a
        // big one.
        constexpr int draws = 100, firstSmall = 30, firstBig = 90;

        if (NoTrees() || TreesSmall.empty() || TreesBig.empty())
            return;
        for (auto* marker : GetWoodMarkers(terra.GetObject()))
        {
            const int draw = Chance::Source().Next(draws);
            if (draw < firstSmall)
                continue;
            const auto* collider = marker->GetComponent<Collider>();
            const auto box = collider ? collider->Box() : Bounds{marker->GetTransform().Position(), {}};
            // The tree goes to the top of the marker's box, less the offset: a box 2 high with an
            // offset of 0.5 puts it 0.5 above the box's centre. Without a collider the height is 0
            // and only the offset counts.
            AddTree(Chance::Source().Pick(draw >= firstBig ? TreesBig : TreesSmall),
                    box.Center + Vector3::Up * (box.Size.Y / 2 - treeOffsetY), *marker);
        }
    }

    void TerrainLoader2::HuynutTravuWPodval(TerraDataBehaviour& terraData)
    {
        // Only markers at most 1 above or below height zero get this grass.
        for (auto* marker : GetWoodMarkers(terraData.GetObject()))
            if (const auto position = marker->GetTransform().Position(); std::abs(position.Y) <= 1)
                HuynutTrava(EGrass::Podval, *marker, position, PodvalFloor);
    }

    void TerrainLoader2::HuynutTrava(EGrass type, Object& parent, Vector3 position, float visota)
    {
        auto* grass = PrefabExt::GetPrefab<GrassData>(EEnviroment::Grass)->Create(type, parent, position, visota);
        // This method is static and may run without a loader; the grass is then made but not
        // noted.
        if (I)
            I->PodvalGrass.emplace_back(grass);
    }
}
