/*
 * Gives the rules for daily quests about land, loot, trade and technology: how many units a task
 * asks for, its base cost and its name. Each kind is a struct that overrides the DaylikType
 * methods in which it differs, and whatever it leaves out comes from the base. The structs add no
 * data of their own: what a rule depends on arrives as the quest, the player or the task, while Id
 * is inherited. Loot quests also read two values, group and rarity, out of one integer task type.
 */
#pragma once

#include "common/quests/dayliks/DaylikType.h"
#include "common/texts/FixedTexts.h"

namespace Trelvane::Common
{
    // Declared with its underlying type so that the casts further down compile without the enum's
    // own header. The type must match the definition, int here and uint8_t for ERarety, or the
    // build fails where both are seen.
    enum class EBattleSkill : int;
    enum class ERarety : uint8_t;

    // Quests about the land and what lies on it, about loot, trade and technology. All but one are counted by
    // the server.

    struct DaylikTypeDestroy : DaylikType
    {
        // With override the compiler checks the signature against DaylikType. Without it, a change
        // in the base would leave a separate method here that virtual calls pass by.
        int GetTaskType(const Daylik& d, const PlayerParams& p) const override;
        int GetBaseCountShort(const Daylik& d, const TerraPlayer& tp) const override;
        int GetBaseCountLong(const Daylik& d, const TerraPlayer& tp) const override;
        int GetBaseCost(const Daylik& d, const TerraPlayer& tp) const override;
        std::string GetTaskName(const DaylikTask& t) const override;

        // Static because it needs nothing but the quest, so it can be called without a rule
        // object.
        static int GetCubeCoef(const Daylik& d);
    };

    struct DaylikTypeDestroyTriggers : DaylikType
    {
        int GetBaseCountShort(const Daylik& d, const TerraPlayer& tp) const override;
        int GetBaseCountLong(const Daylik& d, const TerraPlayer& tp) const override;
        int GetBaseCost(const Daylik& d, const TerraPlayer& tp) const override;
        // One name serves whatever type the task carries, hence the unnamed parameter.
        std::string GetTaskName(const DaylikTask&) const override { return InLanguage("Аномалии"); }
    };

    struct DaylikTypeDisassembleLand : DaylikType
    {
        int GetBaseCountShort(const Daylik& d, const TerraPlayer& tp) const override;
        int GetBaseCountLong(const Daylik& d, const TerraPlayer& tp) const override;
        int GetBaseCost(const Daylik& d, const TerraPlayer& tp) const override;
        std::string GetTaskName(const DaylikTask& t) const override;
    };

    // Both counts and the task type are left to DaylikType. DaylikTypeCaptureTerraSpecial inherits
    // the cost and the name from here, so a change to either reaches it too.
    struct DaylikTypeCaptureTerra : DaylikType
    {
        int GetBaseCost(const Daylik& d, const TerraPlayer& tp) const override;
        std::string GetTaskName(const DaylikTask& t) const override;
    };

    // One particular terra.
    struct DaylikTypeCaptureTerraSpecial : DaylikTypeCaptureTerra
    {
        int GetTaskType(const Daylik& d, const PlayerParams& p) const override; // throws where there is none
    };

    struct DaylikTypeDefendTerra : DaylikType
    {
        // Only the long count is replaced; a short quest of this kind gets its count from
        // DaylikType.
        int GetBaseCountLong(const Daylik& d, const TerraPlayer& tp) const override;
        int GetBaseCost(const Daylik& d, const TerraPlayer& tp) const override;
        std::string GetTaskName(const DaylikTask& t) const override;
    };

    struct DaylikTypeOpenBox : DaylikType
    {
        int GetBaseCountLong(const Daylik& d, const TerraPlayer& tp) const override;
        int GetBaseCost(const Daylik& d, const TerraPlayer& tp) const override;
        std::string GetTaskName(const DaylikTask& t) const override;
    };

    struct DaylikTypeOpenBoxSilver : DaylikType
    {
        int GetBaseCountLong(const Daylik& d, const TerraPlayer& tp) const override;
        int GetBaseCost(const Daylik& d, const TerraPlayer& tp) const override;
        std::string GetTaskName(const DaylikTask& t) const override;
    };

    struct DaylikTypeOpenStorage : DaylikType
    {
        // The type depends on quest and player, while both counts stay those of the base.
        int GetTaskType(const Daylik& d, const PlayerParams& p) const override;
        int GetBaseCost(const Daylik& d, const TerraPlayer& tp) const override;
        std::string GetTaskName(const DaylikTask& t) const override;
    };

    // Battle coins of one kind and at least one rarity, turned into gold.
    struct DaylikTypeLootToGold : DaylikType
    {
        // A task type is read as group * Diver + rarity, so the rarity must stay within 0 to 9: a
        // rarity of 10 in group 2 gives 30, which reads back as group 3, rarity 0.
        static constexpr int Diver = 10;

        static int GetLootParamId(EBattleSkill group, ERarety rarety);
        // Integer division drops the last digit: type 23 gives group 2.
        static EBattleSkill GetSkillGroup(int type) { return static_cast<EBattleSkill>(type / Diver); }
        // The remainder keeps the last digit: type 23 gives rarity 3. The type must not be
        // negative, since -1 % 10 is -1, which becomes 255 in a uint8_t.
        static ERarety GetSkillRarety(int type) { return static_cast<ERarety>(type % Diver); }

        int GetTaskType(const Daylik& d, const PlayerParams& p) const override;
        int GetBaseCountShort(const Daylik& d, const TerraPlayer& tp) const override;
        int GetBaseCountLong(const Daylik& d, const TerraPlayer& tp) const override;
        int GetBaseCost(const Daylik&, const TerraPlayer&) const override { return 0; }
        std::string GetTaskName(const DaylikTask& t) const override;
    };

    struct DaylikTypeCraft : DaylikType
    {
        // A flat cost: neither the quest nor the player's state changes it, so both parameters
        // stay unnamed.
        int GetBaseCost(const Daylik&, const TerraPlayer&) const override { return 200; }
        std::string GetTaskName(const DaylikTask& t) const override;
    };

    struct DaylikTypeItem : DaylikType
    {
        int GetBaseCost(const Daylik&, const TerraPlayer&) const override { return 200; }
        std::string GetTaskName(const DaylikTask& t) const override;
    };

    struct DaylikTypeGift : DaylikType
    {
        int GetBaseCountShort(const Daylik& d, const TerraPlayer& tp) const override;
        int GetBaseCountLong(const Daylik& d, const TerraPlayer& tp) const override;
        int GetBaseCost(const Daylik&, const TerraPlayer&) const override { return 1; }
        std::string GetTaskName(const DaylikTask& t) const override;
    };

    struct DaylikTypeSale : DaylikType
    {
        int GetBaseCountShort(const Daylik& d, const TerraPlayer& tp) const override;
        int GetBaseCountLong(const Daylik& d, const TerraPlayer& tp) const override;
        int GetBaseCost(const Daylik&, const TerraPlayer&) const override { return 1; }
        std::string GetTaskName(const DaylikTask& t) const override;
    };

    struct DaylikTypeImprovement : DaylikType
    {
        int GetBaseCountShort(const Daylik& d, const TerraPlayer& tp) const override;
        int GetBaseCountLong(const Daylik& d, const TerraPlayer& tp) const override;
        int GetBaseCost(const Daylik&, const TerraPlayer&) const override { return 100; }
        std::string GetTaskName(const DaylikTask& t) const override;
    };

    struct DaylikTypeTechnoLevel : DaylikType
    {
        int GetBaseCountShort(const Daylik& d, const TerraPlayer& tp) const override;
        int GetBaseCountLong(const Daylik& d, const TerraPlayer& tp) const override;
        int GetBaseCost(const Daylik&, const TerraPlayer&) const override { return 100; }
        std::string GetTaskName(const DaylikTask& t) const override;
    };

    // Counts and task type come from DaylikType, the cost is flat, and only the name looks at the
    // task.
    struct DaylikTypeOperation : DaylikType
    {
        int GetBaseCost(const Daylik&, const TerraPlayer&) const override { return 100; }
        std::string GetTaskName(const DaylikTask& t) const override;
    };

    // The quests of the story's chapters that have no rules of their own.
    struct DaylikTypeMission : DaylikType
    {
        int GetBaseCost(const Daylik&, const TerraPlayer&) const override { return 100; }
        // The name follows the inherited Id, so one struct can serve several chapters without a
        // text for each.
        std::string GetTaskName(const DaylikTask&) const override { return NameOf(Id); }
    };

    // A kind that the catalogue does not know.
    struct DaylikTypeUnknown : DaylikType
    {
        // Being explicit, it keeps an ETask from turning silently into a rule object, which would
        // also send a report.
        explicit DaylikTypeUnknown(ETask id); // reports it

        // A plain value instead of an exception, so a quest of an unknown kind can still be
        // priced.
        int GetBaseCost(const Daylik&, const TerraPlayer&) const override { return 100; }
        std::string GetTaskName(const DaylikTask&) const override { return "---" + NameOf(Id); }
    };
}
