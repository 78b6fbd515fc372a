#pragma once

#include <vector>

#include "common/terra/MobTypeList.h"

// The rows that the catalogue of fighters is built from, in its order.
namespace Trelvane::Common::MobTypeTable
{
    enum class ERole
    {
        Single,
        Enemy,
        Boss,
        Ally,     // an enemy whom a player can train as well
        LandBoss, // a boss who can hold land; he gives his group its name
        Quest
    };

    constexpr int Never = 999; // the level of those whom no level reaches
    constexpr int Unlock = -1; // the level at which a player can unlock the ally

    struct Row
    {
        EMob Id;
        Ref<CombatProfile> (*Profile)();
        int Level;
        ERole Role;
        EnemyGroup MobTypeList::* Group;
    };

    struct Group
    {
        EnemyGroup MobTypeList::* Place;
        int MaxEnemyCount;
        int League;
    };

    extern const std::vector<Group> Groups;
    extern const std::vector<Row> Rows;
}
