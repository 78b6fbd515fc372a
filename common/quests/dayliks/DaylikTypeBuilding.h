/*
 * Declares the quest kinds of builders as overrides of the DaylikType rules. Kinds about buildings
 * derive from DaylikTypeBuilding and inherit its draw of a subject, its counts, cost and name
 * wherever they do not replace them, so a change there reaches them too. The kinds for effect,
 * power, limits and titans derive from DaylikType directly and fall back to subject 0 and a target
 * of 1.
 */
#pragma once

#include "common/quests/dayliks/DaylikType.h"

namespace Trelvane::Common
{
    // Naming int as the underlying type makes the enum complete enough to be returned by value
    // without its header; the full definition must name the same type.
    enum class EBuilding : int;

    // Quests of builders.

    // So many buildings of one kind.
    struct DaylikTypeBuilding : DaylikType
    {
        int GetTaskType(const Daylik& d, const PlayerParams& p) const override;
        int GetBaseCountShort(const Daylik& d, const TerraPlayer& tp) const override;
        int GetBaseCountLong(const Daylik& d, const TerraPlayer& tp) const override;
        int GetBaseCountQuest(const Daylik& d, const TerraPlayer& tp) const override;
        int GetBaseCost(const Daylik& d, const TerraPlayer& tp) const override;
        std::string GetTaskName(const DaylikTask& t) const override;

        // Needs a quest that already has its first task, with an EBuilding in its Type. It must
        // not be used for kinds that store a position or another enum there.
        static EBuilding GetType(const Daylik& d);
        static int GetMnogitel(const Daylik& d); // more pieces of a wall

        // Whether the player finds the kind on the building pages, and can upgrade it before the quest is over.
        static bool IsInReach(ETask quest, int kind, const TerraPlayer& tp);
    };

    // One upgrade fills a short or a long quest, but the inherited quest count still adds 2 to
    // that, which makes 3.
    struct DaylikTypeBuildingUpgrade : DaylikTypeBuilding
    {
        int GetBaseCountShort(const Daylik&, const TerraPlayer&) const override { return 1; }
        int GetBaseCountLong(const Daylik&, const TerraPlayer&) const override { return 1; }
        int GetBaseCost(const Daylik& d, const TerraPlayer& tp) const override;
        std::string GetTaskName(const DaylikTask& t) const override;
    };

    // Replaces the long count and the cost only: the short count still grows with TerraForce, and
    // walls still count double in its flat part.
    struct DaylikTypeBuildingMelt : DaylikTypeBuilding
    {
        int GetBaseCountLong(const Daylik&, const TerraPlayer&) const override { return 1; }
        int GetBaseCost(const Daylik& d, const TerraPlayer& tp) const override;
    };

    // Health points of buildings.
    struct DaylikTypeRestore : DaylikTypeBuilding
    {
        // Health points are counted across buildings, so no kind is drawn and the result is never
        // the -1 of the base.
        int GetTaskType(const Daylik&, const PlayerParams&) const override { return 0; }
        int GetBaseCountShort(const Daylik& d, const TerraPlayer& tp) const override;
        int GetBaseCountLong(const Daylik& d, const TerraPlayer& tp) const override;
        // The target is in health points, hundreds at a time, so a single point is worth just 1.
        int GetBaseCost(const Daylik&, const TerraPlayer&) const override { return 1; }
    };

    // Draws between two fixed kinds without looking at the player's league. The count for quests
    // comes to 3 + 2 = 5; the short count and the cost are those of the base.
    struct DaylikTypeT12DefenceBuild : DaylikTypeBuilding
    {
        int GetTaskType(const Daylik& d, const PlayerParams& p) const override;
        int GetBaseCountLong(const Daylik&, const TerraPlayer&) const override { return 3; }
    };

    // Bring one building to its full effect.
    struct DaylikTypeBuildingEffect : DaylikType
    {
        int GetTaskType(const Daylik& d, const PlayerParams& p) const override;
        int GetBaseCountShort(const Daylik&, const TerraPlayer&) const override { return 20; }
        int GetBaseCountLong(const Daylik&, const TerraPlayer&) const override { return 10; }
        int GetBaseCost(const Daylik& d, const TerraPlayer& tp) const override;
        std::string GetTaskName(const DaylikTask& t) const override;
    };

    // Combat power of the own land.
    struct DaylikTypePowerUp : DaylikType
    {
        int GetCurrentCount(const PlayerParams& p, const DaylikTask& task) const override;
        int GetBaseCountShort(const Daylik& d, const TerraPlayer& tp) const override;
        int GetBaseCountLong(const Daylik& d, const TerraPlayer& tp) const override;
        // The target is itself in combat power, so a unit converts one to one.
        int GetBaseCost(const Daylik&, const TerraPlayer&) const override { return 1; }
        std::string GetTaskName(const DaylikTask& t) const override;
    };

    // Research the limit of allies, drones or buildings.
    struct DaylikTypePowerLimit : DaylikType
    {
        // No count is overridden, so the target is one research whatever the duration.
        int GetTaskType(const Daylik& d, const PlayerParams& p) const override;
        int GetBaseCost(const Daylik& d, const TerraPlayer& tp) const override;
        std::string GetTaskName(const DaylikTask& t) const override;
    };

    // Deliver to the part of a titan that the player builds.
    struct DaylikTypeTitan : DaylikType
    {
        int GetBaseCountLong(const Daylik& d, const TerraPlayer& tp) const override;
        // Worth is per unit delivered: the fallback target of 20 comes to 2000.
        int GetBaseCost(const Daylik&, const TerraPlayer&) const override { return 100; }
        std::string GetTaskName(const DaylikTask& t) const override;
    };
}
