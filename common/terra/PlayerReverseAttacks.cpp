/*
 * Defines SidesCount of ReverseAttackTerras and the members of PlayerReverseAttacks through the
 * macros of base/NotBuilt.h. The signatures show how the parts fit: GetReverseAttackTerras yields
 * a ReverseAttackTerras, which GetReversePositions and AddToRate accept. Time is passed as plain
 * int throughout.
 */
#include "common/terra/PlayerReverseAttacks.h"

#include "base/NotBuilt.h"

namespace Trelvane::Common
{
    int ReverseAttackTerras::SidesCount() const
    {
        NOT_BUILT_VALUE;
    }

    int PlayerReverseAttacks::GenerateReverseAttacks(const BaseTerra& map, const Player& player, bool moveTimers)
    {
        NOT_BUILT_VALUE;
    }

    // The result is returned by value and is the argument type of GetReversePositions and
    // AddToRate, so this call comes before them.
    ReverseAttackTerras PlayerReverseAttacks::GetReverseAttackTerras(const BaseMap& map, const std::string& playerId,
                                                                     const BaseMap::Test& filter)
    {
        NOT_BUILT_VALUE;
    }

    std::vector<ReverseTerras> PlayerReverseAttacks::GetReversePositions(const ReverseAttackTerras& terras)
    {
        NOT_BUILT_VALUE;
    }

    int PlayerReverseAttacks::AddToRate(const ReverseAttackTerras& terras, int rate)
    {
        NOT_BUILT_VALUE;
    }

    int PlayerReverseAttacks::RemoveIncorrects(const BaseMap& map)
    {
        NOT_BUILT_VALUE;
    }

    bool PlayerReverseAttacks::IsDefenceStrong(const BaseTerra& map, const ReverseAttack& attack)
    {
        NOT_BUILT_VALUE;
    }

    // Both ids are strings, the player's first and the attacker's second, so the compiler does not
    // notice when they are swapped.
    Ref<ReverseAttack> PlayerReverseAttacks::AddRandomAttack(const BaseTerra& map, const std::string& playerId,
                                                             const std::string& attackerId)
    {
        NOT_BUILT_VALUE;
    }

    bool PlayerReverseAttacks::IsNeedMoveTimer() const
    {
        NOT_BUILT_VALUE;
    }

    void PlayerReverseAttacks::StopAttacksFor(int globalSecond)
    {
        NOT_BUILT;
    }

    void PlayerReverseAttacks::MoveTime(int addTime)
    {
        NOT_BUILT;
    }

    void PlayerReverseAttacks::MoveTimeTo2Min(int addTime)
    {
        NOT_BUILT;
    }

    void PlayerReverseAttacks::AddTimeForMob()
    {
        NOT_BUILT;
    }

    // The map is a non-const reference here and in OfflineAttakFar, whereas generating, scheduling
    // and checking take it as const. A caller that holds only a const map cannot run the offline
    // attack.
    Ref<OfflineAttakReport> PlayerReverseAttacks::OfflineAttak(BaseTerra& map)
    {
        NOT_BUILT_VALUE;
    }

    int PlayerReverseAttacks::OfflineAttakFar(BaseTerra& map)
    {
        NOT_BUILT_VALUE;
    }

    int PlayerReverseAttacks::TimeAttackOffline()
    {
        NOT_BUILT_VALUE;
    }

    // The argument serves as the key of the lookup, and what comes back is a Ref, not the object
    // passed in.
    Ref<ReverseAttack> PlayerReverseAttacks::GetAttack(const ReverseAttack& attack) const
    {
        NOT_BUILT_VALUE;
    }

    int PlayerReverseAttacks::TimedCount() const
    {
        NOT_BUILT_VALUE;
    }

    std::string PlayerReverseAttacks::ToString() const
    {
        NOT_BUILT_VALUE;
    }

    std::string PlayerReverseAttacks::ToDebugString() const
    {
        NOT_BUILT_VALUE;
    }

    std::string PlayerReverseAttacks::ToDebugString2() const
    {
        NOT_BUILT_VALUE;
    }

    // The last argument is the caller's own int, passed by reference, so it has to be a variable
    // and must be initialized before the call if its value is to be read.
    void PlayerReverseAttacks::Schedule(const BaseTerra& map, int next, int interval, bool hasOrdinary, int& changes)
    {
        NOT_BUILT;
    }
}
