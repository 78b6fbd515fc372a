#pragma once

#include <vector>

#include "client/base/landing/GostWall.h"

namespace Trelvane::Common
{
    enum class EBuilding : int;

    struct Building;
}

namespace Trelvane::Platform
{
    class Material;
}

namespace Trelvane::Client
{
    // The ghosts of a wall that is being planned. Posts stand on cells, pieces of wall between them; a chosen ghost
    // grows further ones around it.
    struct GostWalls
    {
        static constexpr float WallSize = 1; // from a post to the piece beside it

        static inline std::vector<Link<GostWall>> Walls;
        static inline Ref<Building> Type; // of what is being planned

        static GostWall& AddNewGostWall(Object& node, bool isStolb, bool horisontal);
        static void AddNewGostWallsByType(Vector3 position, bool isStolb, bool horisontal);
        static void ShowForExistingWalls(EBuilding type);
        static void RemoveGostWall(Vector3 position, Vector3 side); // unless a chosen one still needs it
        static void Clear();

        static GostWall* GetWall(Vector3 p);
        static int GetWallsCount(); // of the chosen posts
        static bool IsAnySelected();
        static std::vector<const GostWall*> GetChosen(); // without any: the dummy
        static const Ref<Material>& SelectedMaterial();

    private:
        static void AddNewGostWalls(Vector3 position, bool isStolb, bool horisontal);
        static void AddNewGostPlates(Vector3 position);
        static void AddNewGostWall(Vector3 p, bool isStolb, bool horisontal, bool force);
    };
}
