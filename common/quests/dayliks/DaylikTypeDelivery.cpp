/*
 * Works out quests about allies, currencies, drones and collections: which kind is asked for, how
 * many of it, what it is worth and how it is named. The chosen kind travels as a plain int in the
 * task. GetTaskType makes that int, and the other methods cast it back to the enum of their own
 * family, so the first task must be filled in before GetBaseCost is called. Many of the amounts
 * grow in a straight line with the player's TerraForce.
 */
#include "common/quests/dayliks/DaylikTypeDelivery.h"

#include "common/player/Player.h"
#include "common/player/PlayerParams.h"
#include "common/player/goods/PlayerCollectionTypes.h"
#include "common/quests/dayliks/Daylik.h"
#include "common/terra/holding/TerraPlayer.h"
#include "common/texts/TextLocalExt.h"
#include "common/util/MathExtensions.h"
#include "common/util/Util.h"

namespace Trelvane::Common
{
    // A player without allies gets -1 in place of a mob id, so no ally is drawn from an empty
    // list.
    int DaylikTypeAlly::GetTaskType(const Daylik&, const PlayerParams& p) const
    {
        const auto& allies = p.TerraPlayer->Allies.Allies;
        return allies.empty() ? -1 : ToNumber(MathExtensions::RandomS(allies)->Id);
    }

    // The lookup may find nothing, and an ally the player does not have then counts as 0.
    int DaylikTypeAlly::GetCurrentCount(const PlayerParams& p, const DaylikTask& task) const
    {
        const auto ally = p.TerraPlayer->Allies.GetAlly(static_cast<EMob>(task.Type));
        return ally ? ally->GetAll() : 0;
    }

    int DaylikTypeAlly::GetBaseCountShort(const Daylik&, const TerraPlayer& tp) const
    {
        return tp.Counters.TerraForce + 1;
    }

    // Exactly twice the short amount: with TerraForce 3 the short quest asks for 4 and the long
    // one for 8.
    int DaylikTypeAlly::GetBaseCountLong(const Daylik&, const TerraPlayer& tp) const
    {
        return 2 * tp.Counters.TerraForce + 2;
    }

    int DaylikTypeAlly::GetBaseCost(const Daylik& d, const TerraPlayer& tp) const
    {
        return tp.GetAllyCost(static_cast<EMob>(d.FirstTask().Type));
    }

    std::string DaylikTypeAlly::GetTaskName(const DaylikTask& t) const
    {
        return TextLocalExt::Name(static_cast<EMob>(t.Type));
    }

    // Grows half as fast as the plain ally quest: TerraForce 3 gives 5 here and 8 there.
    int DaylikTypeResourceAlly::GetBaseCountLong(const Daylik&, const TerraPlayer& tp) const
    {
        return tp.Counters.TerraForce + 2;
    }

    // A form is worth twice a level: with a combat potential of 500 it is 1000 here and 500 in
    // DaylikTypeAllyLevel.
    int DaylikTypeAllyForm::GetBaseCost(const Daylik&, const TerraPlayer& tp) const
    {
        return 2 * tp.Counters.GetCombatPotential();
    }

    int DaylikTypeAllyLevel::GetBaseCost(const Daylik&, const TerraPlayer& tp) const
    {
        return tp.Counters.GetCombatPotential();
    }

    // Drone quests use this too, because a drone's id is an ECurrency and its stock is held as
    // money.
    int DaylikTypeCurrency::GetCurrentCount(const PlayerParams& p, const DaylikTask& task) const
    {
        return p.Player->Currencies.GetMoney(static_cast<ECurrency>(task.Type));
    }

    int DaylikTypeCurrency::GetBaseCountLong(const Daylik&, const TerraPlayer& tp) const
    {
        return 2 * tp.Counters.TerraForce + 2;
    }

    int DaylikTypeCurrency::GetBaseCost(const Daylik& d, const TerraPlayer& tp) const
    {
        return tp.GetCurrencyCost(static_cast<ECurrency>(d.FirstTask().Type));
    }

    std::string DaylikTypeCurrency::GetTaskName(const DaylikTask& t) const
    {
        return TextLocalExt::Name(static_cast<ECurrency>(t.Type));
    }

    // Moves in steps of 250: TerraForce 0 asks for 250 and TerraForce 3 for 1000.
    int DaylikTypeResourceCurrency::GetBaseCountLong(const Daylik&, const TerraPlayer& tp) const
    {
        return 250 * tp.Counters.TerraForce + 250;
    }

    // Prefers drones the player can already use. An open drone qualifies for both durations, while
    // one that is not open qualifies only for a short quest and only if some are in stock.
    int DaylikTypeDron::GetTaskType(const Daylik& d, const PlayerParams& p) const
    {
        const auto& drons = p.TerraPlayer->Drons.Drons;
        std::vector<ECurrency> usable;
        for (const auto& dron : drons)
            if (dron.Open || (d.IsShort() && p.Player->Currencies.GetMoney(dron.Id) > 0))
                usable.push_back(dron.Id);
        // With no usable drone the draw falls back to the whole list, so the quest still gets a
        // kind, perhaps one the player has not opened.
        return ToNumber(usable.empty() ? MathExtensions::RandomS(drons).Id : MathExtensions::RandomS(usable));
    }

    int DaylikTypeDron::GetBaseCountShort(const Daylik&, const TerraPlayer& tp) const
    {
        return tp.Counters.TerraForce + 2;
    }

    // With TerraForce 3 this asks for 13 drones, against 5 for a short quest and 10 for the
    // resource quest.
    int DaylikTypeDron::GetBaseCountLong(const Daylik&, const TerraPlayer& tp) const
    {
        return 3 * tp.Counters.TerraForce + 4;
    }

    int DaylikTypeResourceDron::GetBaseCountLong(const Daylik&, const TerraPlayer& tp) const
    {
        return 2 * tp.Counters.TerraForce + 4;
    }

    int DaylikTypeDronForm::GetBaseCost(const Daylik&, const TerraPlayer& tp) const
    {
        return 2 * tp.Counters.GetCombatPotential();
    }

    int DaylikTypeDronLevel::GetBaseCost(const Daylik&, const TerraPlayer& tp) const
    {
        return tp.Counters.GetCombatPotential();
    }

    int DaylikTypeCollection::GetTaskType(const Daylik& d, const PlayerParams&) const
    {
        using enum ECollection;
        // Short quests draw from the T1 range and long ones from the T2 range. Both ends are
        // turned into numbers, so a value added between them in ECollection joins the draw.
        const auto [first, last] = d.IsShort() ? std::pair(T1Ether, T1TechDust) : std::pair(T2Altheorum, T2Goods);
        // The + 1 lets the last kind of the range be drawn as well.
        return Util::Rand(ToNumber(first), ToNumber(last) + 1);
    }

    int DaylikTypeCollection::GetCurrentCount(const PlayerParams& p, const DaylikTask& task) const
    {
        return p.Player->Collections.GetCollectionCount(static_cast<ECollection>(task.Type));
    }

    int DaylikTypeCollection::GetBaseCountShort(const Daylik&, const TerraPlayer&) const
    {
        return Util::Rand(2, 5);
    }

    int DaylikTypeCollection::GetBaseCountLong(const Daylik&, const TerraPlayer& tp) const
    {
        return tp.Counters.TerraForce + 1;
    }

    int DaylikTypeCollection::GetBaseCost(const Daylik& d, const TerraPlayer&) const
    {
        return PlayerCollectionTypes::Type(static_cast<ECollection>(d.FirstTask().Type)).GoldCost;
    }

    std::string DaylikTypeCollection::GetTaskName(const DaylikTask& t) const
    {
        return TextLocalExt::Name(static_cast<ECollection>(t.Type));
    }

    // Asks for more than the plain collection quest: with TerraForce 3 it is 7 here and 4 there.
    int DaylikTypeResourceCollection::GetBaseCountLong(const Daylik&, const TerraPlayer& tp) const
    {
        return 2 * tp.Counters.TerraForce + 1;
    }

    // The kind is fixed, so neither the duration nor the player's state matters.
    int DaylikTypeT10HelpToCitizen::GetTaskType(const Daylik&, const PlayerParams&) const
    {
        return ToNumber(ECollection::T1Poison);
    }
}
