#pragma once

#include <vector>

#include "platform/maths/Vector3.h"
#include "platform/objects/Object.h"

namespace Trelvane::Common
{
    enum class EBuilding : int;
    struct TerraBoss;
}

namespace Trelvane::Client
{
    struct BuildingFrontController;

    // Lays out what a boss builds on his land around his flag: walls and turrets as far as his force pays for them,
    // then his cage, his hearth, his generators and his crystals.
    class BossFortress
    {
    public:
        BossFortress(const TerraBoss& boss, Object& root, const BuildingFrontController& flag);

        static BuildingFrontController* Create(EBuilding kind, int form, int force, Vector3 position, Object* root);

        void Build();

    private:
        bool AddWalls();
        void AddFreeTurrets();
        void AddTurret(Vector3 position);
        bool AddEconomy(EBuilding kind);
        void AddEconomy(EBuilding kind, int count);

        Object& root_;
        Vector3 centre_, flag_;
        int force_;
        int wallCp_;   // combat points of one piece of wall
        int turretCp_; // about those of the smallest turret
        int budget_;   // that are left
    };
}
