/*
 * Declares the rules of quests for handing over or improving allies, drones, money and
 * collections. Each family has a base that picks or names the kind and reads the stock, and the
 * variants below it replace just the amounts and costs that differ. Drones descend from the
 * currency rules, so their stock, name and default cost are looked up as for money. The
 * improvement quests take their kind from the same bases but do not count stock.
 */
#pragma once

#include "common/quests/dayliks/DaylikType.h"

namespace Trelvane::Common
{
    // Quests to bring what the player has: allies, drones, money, collections. The plain ones and those of
    // resources look at what is held; the others are counted by the server.

    struct DaylikTypeAlly : DaylikType
    {
        int GetTaskType(const Daylik& d, const PlayerParams& p) const override;
        // Reads what the player holds now, so the count can go down again when allies are spent.
        int GetCurrentCount(const PlayerParams& p, const DaylikTask& task) const override;
        int GetBaseCountShort(const Daylik& d, const TerraPlayer& tp) const override;
        int GetBaseCountLong(const Daylik& d, const TerraPlayer& tp) const override;
        int GetBaseCost(const Daylik& d, const TerraPlayer& tp) const override;
        std::string GetTaskName(const DaylikTask& t) const override;
    };

    // Only the long amount differs. The choice of ally, the stock, the cost and the name stay
    // those of DaylikTypeAlly.
    struct DaylikTypeResourceAlly : DaylikTypeAlly
    {
        int GetBaseCountLong(const Daylik& d, const TerraPlayer& tp) const override;
    };

    // Does not choose a currency itself: GetTaskType stays that of DaylikType unless a descendant
    // such as DaylikTypeDron replaces it.
    struct DaylikTypeCurrency : DaylikType
    {
        int GetCurrentCount(const PlayerParams& p, const DaylikTask& task) const override;
        int GetBaseCountLong(const Daylik& d, const TerraPlayer& tp) const override;
        int GetBaseCost(const Daylik& d, const TerraPlayer& tp) const override;
        std::string GetTaskName(const DaylikTask& t) const override;
    };

    struct DaylikTypeResourceCurrency : DaylikTypeCurrency
    {
        int GetBaseCountLong(const Daylik& d, const TerraPlayer& tp) const override;
        // One unit is worth 1, whatever the currency, so the price lookup of the parent is not
        // used here.
        int GetBaseCost(const Daylik&, const TerraPlayer&) const override { return 1; }
    };

    // Fixed numbers that do not grow with the player: 50 for a short quest, 100 for a long one,
    // each unit worth 1.
    struct DaylikTypeT10Gold : DaylikTypeCurrency
    {
        int GetBaseCountShort(const Daylik&, const TerraPlayer&) const override { return 50; }
        int GetBaseCountLong(const Daylik&, const TerraPlayer&) const override { return 100; }
        int GetBaseCost(const Daylik&, const TerraPlayer&) const override { return 1; }
    };

    // Adds the choice of drone and its own amounts. Cost and name still come from
    // DaylikTypeCurrency, which works because drone ids are ECurrency values.
    struct DaylikTypeDron : DaylikTypeCurrency
    {
        int GetTaskType(const Daylik& d, const PlayerParams& p) const override;
        int GetBaseCountShort(const Daylik& d, const TerraPlayer& tp) const override;
        int GetBaseCountLong(const Daylik& d, const TerraPlayer& tp) const override;
    };

    struct DaylikTypeResourceDron : DaylikTypeDron
    {
        int GetBaseCountLong(const Daylik& d, const TerraPlayer& tp) const override;
    };

    struct DaylikTypeCollection : DaylikType
    {
        int GetTaskType(const Daylik& d, const PlayerParams& p) const override;
        int GetCurrentCount(const PlayerParams& p, const DaylikTask& task) const override;
        int GetBaseCountShort(const Daylik& d, const TerraPlayer& tp) const override;
        int GetBaseCountLong(const Daylik& d, const TerraPlayer& tp) const override;
        int GetBaseCost(const Daylik& d, const TerraPlayer& tp) const override;
        std::string GetTaskName(const DaylikTask& t) const override;
    };

    struct DaylikTypeResourceCollection : DaylikTypeCollection
    {
        int GetBaseCountLong(const Daylik& d, const TerraPlayer& tp) const override;
    };

    // A collection quest with the kind, amounts and cost fixed. Only the stock count and the name
    // are still taken from DaylikTypeCollection.
    struct DaylikTypeT10HelpToCitizen : DaylikTypeCollection
    {
        int GetTaskType(const Daylik& d, const PlayerParams& p) const override;
        int GetBaseCountShort(const Daylik&, const TerraPlayer&) const override { return 1; }
        int GetBaseCountLong(const Daylik&, const TerraPlayer&) const override { return 2; }
        int GetBaseCost(const Daylik&, const TerraPlayer&) const override { return 150; }
    };

    // Improve an ally or a drone once. Parent tells what the quest may be about.
    template <class Parent>
    struct DaylikTypeImprove : Parent
    {
        // The parents count what is in stock, which would let an ally or drone already owned pass
        // for an improvement. This goes past Parent straight to the count of DaylikType.
        int GetCurrentCount(const PlayerParams& p, const DaylikTask& task) const override
        {
            return DaylikType::GetCurrentCount(p, task);
        }
        // One improvement is enough at any TerraForce. The short amount is not replaced and stays
        // that of Parent.
        int GetBaseCountLong(const Daylik&, const TerraPlayer&) const override { return 1; }
    };

    struct DaylikTypeAllyForm : DaylikTypeImprove<DaylikTypeAlly>
    {
        int GetBaseCost(const Daylik& d, const TerraPlayer& tp) const override;
    };

    struct DaylikTypeAllyLevel : DaylikTypeImprove<DaylikTypeAlly>
    {
        int GetBaseCost(const Daylik& d, const TerraPlayer& tp) const override;
    };

    struct DaylikTypeAllyMelt : DaylikTypeImprove<DaylikTypeAlly>
    {
        // A flat 300, independent of the ally chosen and of the player's combat potential.
        // DaylikTypeDronMelt uses the same figure.
        int GetBaseCost(const Daylik&, const TerraPlayer&) const override { return 300; }
    };

    // The drone to improve is drawn by DaylikTypeDron::GetTaskType, so open drones are preferred
    // here too.
    struct DaylikTypeDronForm : DaylikTypeImprove<DaylikTypeDron>
    {
        int GetBaseCost(const Daylik& d, const TerraPlayer& tp) const override;
    };

    struct DaylikTypeDronLevel : DaylikTypeImprove<DaylikTypeDron>
    {
        int GetBaseCost(const Daylik& d, const TerraPlayer& tp) const override;
    };

    struct DaylikTypeDronMelt : DaylikTypeImprove<DaylikTypeDron>
    {
        int GetBaseCost(const Daylik&, const TerraPlayer&) const override { return 300; }
    };
}
