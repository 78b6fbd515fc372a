#pragma once

#include <vector>

#include "platform/maths/Vector3.h"
#include "platform/objects/Component.h"

namespace Trelvane::Common
{
    enum class EMob : int;
    struct Daylik;
}

namespace Trelvane::Client
{
    struct Clicker;
    struct EnemyProfile;
    struct TerraDataBehaviour;

    // A camp of apostates for a daily task: a boss and his guards around a chest.
    struct TerraApostateController final : Component
    {
        Required<Clicker> Box; // the chest
        std::vector<Link<EnemyProfile>> Mobs;
        Link<TerraDataBehaviour> Terra;
        Vector3 Pos;
        int Lvl = 0;

        FIELDS_AFTER(Component, Box)

        static void SpawnApostates(); // for every task that still needs them
        static void SpawnApostates(const Daylik& task);
        static void SpawnApostates(EMob mob, int lvl);
        void Init(EMob bossType, int lvl, TerraDataBehaviour& terra, Vector3 pos);
        EnemyProfile* Spawn(EMob mobec);

        void OnWake() override;
        void OnEnable() override;

    private:
        void OpenBox();
        void DropFallen();

        Link<EnemyProfile> boss_;
        bool isOpened_ = false;
    };
}
