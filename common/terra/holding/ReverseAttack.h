#pragma once

#include <string>

#include "base/Fields.h"
#include "base/OrderedMap.h"
#include "base/Ref.h"
#include "common/terra/buildings/EBuilding.h"
#include "common/terra/holding/EReverseAttack.h"
#include "common/terra/positions/MapPos.h"

namespace Trelvane::Common
{
    struct BaseMap;
    struct BaseTerra;
    struct OfflineAttakReport;
    struct TerraPlayer;

    // An enemy attack on a player's cell from the land beside it.
    struct ReverseAttack
    {
        MapPos Target;
        MapPos Frontier; // where it comes from
        EReverseAttackState Status = EReverseAttackState::None;
        EReverseAttack Type = EReverseAttack::None;
        int Time = 0; // global second of the strike; 0 or less: not set yet
        int Power = 0;
        int Waves = 0;
        int WavesCurrent = 0; // already sent

        FIELDS(Target, Frontier, Status, Type, Time, Power, Waves, WavesCurrent)

        ReverseAttack() = default;
        ReverseAttack(const MapPos& target, const MapPos& frontier) : Target(target), Frontier(frontier) {}

        EReverseAttackDirection GetAttackDirection() const;

        // Combat potential of one wave.
        float GetCP(const TerraPlayer& player) const;
        float GetCP(const BaseTerra& map) const;
        float GetCPWhithWaves(const TerraPlayer& player) const;

        // Gold to have it at once. Ask IsCanSpeedup first: once the time has passed it is below 0.
        int GetSpeedUpCost(const TerraPlayer& player) const;
        bool IsCanSpeedup() const;

        bool IsNeedShowByTime() const;
        bool IsBig() const { return Type == EReverseAttack::Far || Type == EReverseAttack::FinalBoss; }
        bool IsOnMap() const { return IsBig() || Status == EReverseAttackState::Shown; }
        bool IsTryOnMap(); // shows it when its time has come

        bool IsEqual(const ReverseAttack& attack) const;

        // The target is a player's cell and the frontier is not.
        bool IsCorrect(const BaseMap& map) const;

        // What the attack does while the player is away. coef scales its strength.
        Ref<OfflineAttakReport> OfflineAttak(BaseTerra& map, float coef) const;

        std::string ToString() const;
        std::string ToStringName() const;
    };

    struct OfflineAttakReport
    {
        Ref<ReverseAttack> Attack;
        EReverseAttackResult Result = EReverseAttackResult::None;
        float Damage = 0; // mean share of structure that a building of the cell lost
        int Power = 0;
        int Attacks = 0;

        FIELDS(Attack, Result, Damage, Power, Attacks)

        OrderedMap<EBuilding, int> DestroyedBuildings; // does not travel

        std::string GetInfo() const;
    };
}
