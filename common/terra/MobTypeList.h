#pragma once

#include <string>
#include <vector>

#include "base/OrderedMap.h"
#include "base/Ref.h"
#include "common/terra/EMob.h"

namespace Trelvane::Common
{
    struct CombatProfile;
    struct Player;
    struct PlayerAlly;

    // A kind of fighter that is no hero.
    struct MobType
    {
        EMob Id;
        Ref<Common::CombatProfile> (*CombatProfile)(); // builds a fresh profile
        float Price;
        int Level; // from which it comes or can be trained; 999: never by level

        int GetBuyPrice(int league, int form, int lvl) const;
        std::string ToString() const { return NameOf(Id); }
    };

    // Ordinary enemies that appear together, and their bosses.
    struct EnemyGroup
    {
        std::vector<Ref<const MobType>> Enemies;
        std::vector<Ref<const MobType>> Bosses; // by boss level
        int MaxEnemyCount = 0;                  // a cell draws its enemies from this many of the first
        int League = 0;                         // lowest league of a map that its boss may hold land on

        // The boss of a level; the last one for the levels above.
        const MobType& GetBoss(int lvl) const;

        // Mostly the given enemy, sometimes any of the group.
        const MobType& GetEnemy(const MobType& enemy) const;
    };

    // The catalogue of fighters.
    class MobTypeList
    {
    public:
        // Built on first use.
        static const MobTypeList& Get();

        // The row of a kind; DefaultAlly for a kind without one.
        static const MobType& GetMobType(EMob id);

        // A quest person as he fights beside the player.
        static PlayerAlly GetQuestPersonPrams(EMob id, const Player& player);
        static PlayerAlly GetQuestPersonPrams(EMob id, int lvl);

        OrderedMap<EMob, Ref<const MobType>> Mobs;
        OrderedMap<EMob, const EnemyGroup*> BossGroups;
        std::vector<Ref<const MobType>> Allies; // those that a player can train
        std::vector<Ref<const MobType>> QuestPersons;
        Ref<const MobType> Mahpella;
        Ref<const MobType> EnemyFly;
        Ref<const MobType> DefaultAlly;

        EnemyGroup Fractions, Bugs, NewBugs, Brutos, Demons;
        EnemyGroup Droids, Pirats, Cracatau, Ironcon, Templar, Spider, Hedgehopper, KingBarb, RageEater, CleanConductor;

        MobTypeList(const MobTypeList&) = delete;

    private:
        MobTypeList();
    };
}
