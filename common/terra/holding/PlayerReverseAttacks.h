#pragma once

#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "base/Fields.h"
#include "base/Ref.h"
#include "common/terra/BaseMap.h"
#include "common/terra/holding/ReverseAttack.h"

namespace Trelvane::Common
{
    struct Player;

    // A border of the player's land: an enemy cell and the player's beside it.
    struct ReverseTerras
    {
        BaseMap::Cell From;
        BaseMap::Cell To;
    };

    // All borders of a player's land.
    struct ReverseAttackTerras
    {
        std::string PlayerId;
        std::vector<std::pair<BaseMap::Cell, BaseMap::Cells>>
            ReversePotential; // his cells, each with its enemy neighbours
        int Nulls = 0;        // neighbours that nothing can come from
        int Oks = 0;          // neighbours that something can come from

        int SidesCount() const;
    };

    // The counter-attacks that a player faces on a map, and when they come.
    struct PlayerReverseAttacks
    {
        std::vector<Ref<ReverseAttack>> Attacks;
        int Total = 0; // faced so far; 0: the first ones are still to be made
        int Sides = 0; // open borders, at least 4
        int Waves = 0;
        int LastEnd = 0;        // global second
        int NoAttackBefore = 0; // global second
        Ref<OfflineAttakReport> LastOfflineAttak;

        FIELDS(Attacks, Total, Sides, Waves, LastEnd, NoAttackBefore, LastOfflineAttak)

        // ---- making them ----

        // Makes, times and removes attacks; answers the number of changes.
        int GenerateReverseAttacks(const BaseTerra& map, const Player& player, bool moveTimers);

        // Without a filter every neighbour counts that is no player's.
        static ReverseAttackTerras GetReverseAttackTerras(const BaseMap& map, const std::string& playerId,
                                                          const BaseMap::Test& filter);
        static std::vector<ReverseTerras> GetReversePositions(const ReverseAttackTerras& terras);

        int AddToRate(const ReverseAttackTerras& terras, int rate);
        int RemoveIncorrects(const BaseMap& map);
        static bool IsDefenceStrong(const BaseTerra& map, const ReverseAttack& attack);

        // One more attack from the attacker's land, or from nobody's.
        Ref<ReverseAttack> AddRandomAttack(const BaseTerra& map, const std::string& playerId,
                                           const std::string& attackerId);

        // ---- their times ----

        bool IsNeedMoveTimer() const;
        void StopAttacksFor(int globalSecond);
        void MoveTime(int addTime);
        void MoveTimeTo2Min(int addTime);
        void AddTimeForMob();

        // ---- while the player is away ----

        Ref<OfflineAttakReport> OfflineAttak(BaseTerra& map);
        int OfflineAttakFar(BaseTerra& map);
        static int TimeAttackOffline();

        // ---- queries ----

        bool IsFirst() const { return Total == 0; }
        Ref<ReverseAttack> GetAttack(const ReverseAttack& attack) const;
        int TimedCount() const;
        std::string ToString() const;
        std::string ToDebugString() const;
        std::string ToDebugString2() const;

    private:
        // The steps of GenerateReverseAttacks; each answers the number of its changes.
        int StartFirst();
        int MoveTimers(int next);
        int Schedule(const BaseTerra& map, int next);

        Ref<ReverseAttackTerras> terras_; // of the last making
    };
}
