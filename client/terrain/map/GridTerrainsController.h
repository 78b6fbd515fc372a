#pragma once

#include "base/Ref.h"
#include "platform/drawing/Material.h"
#include "platform/maths/Color.h"
#include "platform/maths/Vector3.h"
#include "platform/objects/Component.h"

namespace Trelvane::Client
{
    struct GridCell;

    // What is drawn on the build grid: its points, the rewards that lie on it, the cracks in the ground.
    struct GridTerrainsController : Component
    {
        static inline Link<GridTerrainsController> I;

        Required<Object> GridPoint; // a template, one metre wide
        Required<Object> GridPointsRoot;
        Required<Object> FaultsRoot;
        Ref<Material> terrainGhostMaterial; // where a robot can be made
        Ref<Material> terrainBaseMaterial;

        FIELDS_AFTER(Component, GridPoint, GridPointsRoot, FaultsRoot, terrainGhostMaterial, terrainBaseMaterial)

        Object* InstantiateCube(Vector3 center);
        Object* InstantiateCubeDebug(Vector3 center, Color color, Object* root, float height);
        void AddRewardEffect(GridCell& cell);
        void AddRewardEffect(GridCell& cell, const Object* effect, float dy);
        bool ShowRobotTerrain(bool isRight); // whether there is any
        void HideRobotTerrain();

        void OnWake() override;
    };
}
