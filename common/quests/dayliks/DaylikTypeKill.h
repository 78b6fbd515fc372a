/*
 * Declares the rules of quests for killing mobs, bosses, apostates or whatever comes along, and
 * for earning battle coins. Bosses and apostates build on the mob rules and so share their pricing
 * and naming, which work for them because their task kind is an EMob too. The other two stand on
 * DaylikType directly.
 */
#pragma once

#include "common/quests/dayliks/DaylikType.h"

namespace Trelvane::Common
{
    // Quests of hunters. What is killed is counted by the server.

    // So many mobs of one kind.
    struct DaylikTypeKillMobs : DaylikType
    {
        int GetTaskType(const Daylik& d, const PlayerParams& p) const override;
        int GetBaseCountShort(const Daylik& d, const TerraPlayer& tp) const override;
        int GetBaseCountLong(const Daylik& d, const TerraPlayer& tp) const override;
        // Built on the long amount, so replacing GetBaseCountLong in a descendant changes this one
        // as well.
        int GetBaseCountQuest(const Daylik& d, const TerraPlayer& tp) const override;
        int GetBaseCost(const Daylik& d, const TerraPlayer& tp) const override;
        std::string GetTaskName(const DaylikTask& t) const override;
    };

    // The short amount is not replaced, so it is still the one for common mobs, 2 * TerraForce +
    // 2.
    struct DaylikTypeKillBoss : DaylikTypeKillMobs
    {
        int GetTaskType(const Daylik& d, const PlayerParams& p) const override;
        int GetBaseCountLong(const Daylik& d, const TerraPlayer& tp) const override;
    };

    // Each complication sends a stronger apostate.
    struct DaylikTypeKillApostate : DaylikTypeKillMobs
    {
        static constexpr int MaxLevel = 4;

        // Static, so the apostate of a level can be asked for without a quest at hand.
        static EMob GetApostateType(int lvl);

        int GetTaskType(const Daylik& d, const PlayerParams& p) const override;
        int GetBaseCountLong(const Daylik& d, const TerraPlayer& tp) const override;
        // Does not add to the long amount as the parent does. It depends on the rewards alone, not
        // on the player.
        int GetBaseCountQuest(const Daylik& d, const TerraPlayer& tp) const override;
    };

    // So many enemies of any kind.
    struct DaylikTypeKillAny : DaylikType
    {
        // There is no GetTaskType here because the kind of enemy does not matter, and the name is
        // one fixed text for the same reason.
        int GetBaseCountShort(const Daylik& d, const TerraPlayer& tp) const override;
        int GetBaseCountLong(const Daylik& d, const TerraPlayer& tp) const override;
        int GetBaseCost(const Daylik& d, const TerraPlayer& tp) const override;
        std::string GetTaskName(const DaylikTask& t) const override;
    };

    // Battle coins of one kind.
    struct DaylikTypeSkill : DaylikType
    {
        int GetTaskType(const Daylik& d, const PlayerParams& p) const override;
        int GetBaseCountShort(const Daylik& d, const TerraPlayer& tp) const override;
        int GetBaseCountLong(const Daylik& d, const TerraPlayer& tp) const override;
        // A flat price for a coin, the same for each skill and each player.
        int GetBaseCost(const Daylik&, const TerraPlayer&) const override { return 10; }
        std::string GetTaskName(const DaylikTask& t) const override;
    };
}
