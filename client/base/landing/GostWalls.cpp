/*
 * Keeps the plan of a wall as a shared list of ghosts and grows or trims it around those the
 * player chooses. Type must be set first, since it decides between walls and plates and gives the
 * prefabs. Growth from a chosen ghost or a standing wall ends in one private method that tests the
 * land, the cell and what is already there before it clones a ghost. Each ghost registers itself
 * in the list, and lookups go by place, so the list must hold no two ghosts on one spot.
 */
#include "client/base/landing/GostWalls.h"

#include "client/base/buildings/BuildingList.h"
#include "client/base/grid/GlobalGridController.h"
#include "client/base/landing/CapsuleManager.h"
#include "client/core/player/PlayerModel.h"
#include "client/core/server/ServerComponentsExt.h"
#include "client/terrain/terra/TerraDataBehaviour.h"
#include "client/toolkit/ClientPositionExt.h"
#include "client/toolkit/Tags.h"
#include "client/toolkit/looks/Materials.h"
#include "client/toolkit/looks/PrefabExt.h"
#include "common/util/EnumsExtensions.h"

namespace Trelvane::Client
{
    RESETS(Map, GostWalls::Walls, GostWalls::Type)

    namespace
    {
        constexpr auto& Sides = GlobalGridController::Sides;
        constexpr float RightAngle = 90, SamePlace = 0.5F;

        bool IsChosen(const GostWall* ghost)
        {
            return ghost && ghost->IsSelected();
        }
    }

    GostWall& GostWalls::AddNewGostWall(Object& node, bool isStolb, bool horisontal)
    {
        // The ghost is listed before it is set up, so lookups by place already find it.
        auto& ghost = node.AddComponent<GostWall>();
        Walls.emplace_back(&ghost);
        ghost.OnNewGostWall(isStolb, horisontal);
        return ghost;
    }

    void GostWalls::AddNewGostWallsByType(Vector3 position, bool isStolb, bool horisontal)
    {
        if (Type->Id == EBuilding::EcoPlate)
            AddNewGostPlates(position);
        else if (EnumsExtensions::IsWall(Type->Id))
            AddNewGostWalls(position, isStolb, horisontal);
        else
            Log::Error("Not wall: " + NameOf(Type->Id));
    }

    // With isStolb the two posts of a piece, else the four pieces and posts around a post.
    void GostWalls::AddNewGostWalls(Vector3 position, bool isStolb, bool horisontal)
    {
        // Around a post at x = 0 the X sides give pieces at 1 and -1 and posts at 2 and -2, and
        // the other axis gives the same. Around a piece only the two sides across from the flag
        // count: with horisontal false, posts come at x = 1 and x = -1.
        for (const auto side : Sides)
        {
            const bool isAlongX = side.X != 0;
            if (!isStolb)
            {
                AddNewGostWall(position + side * WallSize, false, isAlongX, false);
                AddNewGostWall(position + side * (2 * WallSize), true, isAlongX, false);
            }
            else if (isAlongX != horisontal)
                AddNewGostWall(position + side * WallSize, true, isAlongX, false);
        }
    }

    void GostWalls::AddNewGostPlates(Vector3 position)
    {
        // Plates have no pieces between them, so the next ones stand two steps away. They are
        // forced, which skips the cell test but not the tests for land and for what already stands
        // there.
        for (const auto side : Sides)
            AddNewGostWall(position + side * (2 * WallSize), true, true, true);
    }

    void GostWalls::AddNewGostWall(Vector3 p, bool isStolb, bool horisontal, bool force)
    {
        constexpr float onTheCell = 0.95F;

        const auto* terra = ServerComponentsExt::GetTerra(p);
        if (!terra || !terra->Data->ITC)
            return;
        // Posts stand 2 apart, so a piece lies 1 from the centres on both sides of it. That is
        // more than 0.95, and the piece counts as having no cell.
        const auto* cell = GlobalGridController::GetCell(p);
        if (cell && Vector3::Distance(cell->Center, p) > onTheCell)
            cell = nullptr;
        // A piece without a cell passes untested, since it stands on the border of two. A post
        // always has to pass, and so does a piece that does lie on a cell.
        if (!force && (isStolb || cell) && !GlobalGridController::IsCanBuild(cell))
            return;
        // Growth reaches back to where it came from, so this is what keeps doubles out, both of
        // ghosts and of walls already built.
        if (GetWall(p) || BuildingList::I().Model->GetWall(ClientPositionExt::ToTerraPos(p)))
            return;

        const auto* original = isStolb ? PrefabExt::GetDummyPrefab(*Type) : PrefabExt::GetWallPrefab(*Type);
        if (auto* ghost = Clone(original, {.Parent = CapsuleManager::I->DummyObjects,
                                           .Position = p,
                                           .Rotation = Quaternion::Euler({0, horisontal ? RightAngle : 0, 0})}))
        {
            ghost->GetObject().Tag = Tags::FenceGhostBuild;
            AddNewGostWall(ghost->GetObject(), isStolb, horisontal);
        }
    }

    void GostWalls::ShowForExistingWalls(EBuilding type)
    {
        // What already stands grows ghosts as if it had been chosen, so a new wall can start from
        // an old one. Neither loop selects anything.
        for (const auto& post : PlayerModel::I->GetBuildings(type))
            AddNewGostWallsByType(ServerComponentsExt::GetPosition(*post), false, post->IsHorisontal());
        for (const auto& piece : BuildingList::I().Model->Walls)
            if (piece->Id == type)
                AddNewGostWallsByType(ServerComponentsExt::GetPosition(*piece), true, piece->IsHorisontal());
    }

    void GostWalls::RemoveGostWall(Vector3 position, Vector3 side)
    {
        // A ghost stays while it is chosen, is the dummy, or touches another chosen one. If the
        // post at 0 is given up, the piece at 1 stays as long as the post at 2 is chosen. The
        // ghost given up has already lost its mark when this is called, so it doesn't hold its own
        // neighbours.
        const auto place = position + side * WallSize;
        auto* ghost = GetWall(place);
        if (!ghost || ghost->IsSelected() || ghost->IsMain ||
            std::ranges::any_of(Sides, [&](Vector3 way) { return IsChosen(GetWall(place + way * WallSize)); }))
            return;
        std::erase(Walls, ghost);
        ghost->DestroyObject();
    }

    void GostWalls::Clear()
    {
        // The list is emptied before the first ghost is destroyed, so nothing that runs meanwhile
        // finds a ghost on its way out. Links to ghosts already gone are passed over.
        for (const auto& ghost : std::exchange(Walls, {}))
            if (ghost)
                ghost->DestroyObject();
    }

    GostWall* GostWalls::GetWall(Vector3 p)
    {
        // SamePlace is half of WallSize, so a lookup finds the ghost on the spot and not the
        // neighbour a step away. Height plays no part.
        for (const auto& ghost : Walls)
            if (ghost && ClientPositionExt::IsEqualXZ(ghost->GetTransform().Position(), p, SamePlace))
                return ghost;
        return nullptr;
    }

    int GostWalls::GetWallsCount()
    {
        // Pieces are left out: two chosen posts with a chosen piece between them count as 2.
        return static_cast<int>(
            std::ranges::count_if(Walls, [](const GostWall* ghost) { return IsChosen(ghost) && ghost->IsStolb; }));
    }

    bool GostWalls::IsAnySelected()
    {
        return std::ranges::any_of(Walls, &IsChosen);
    }

    std::vector<const GostWall*> GostWalls::GetChosen()
    {
        // The dummy stands in only while nothing is chosen. Once anything is, it is returned only
        // if it is selected itself.
        const bool isAny = IsAnySelected();
        std::vector<const GostWall*> chosen;
        for (const auto& ghost : Walls)
            if (ghost && (isAny ? ghost->IsSelected() : ghost->IsMain))
                chosen.push_back(ghost);
        return chosen;
    }

    const Ref<Material>& GostWalls::SelectedMaterial()
    {
        return Type->Id == EBuilding::EcoPlate ? Materials::I->BuildRepair : Materials::I->BuildPosible;
    }
}
