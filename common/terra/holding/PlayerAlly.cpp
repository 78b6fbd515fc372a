/*
 * Holds the numbers of one kind of ally and moves its units between stack and battle. Add, Remove
 * and MoveToBattle refuse what they cannot do by returning false, while AddRemove picks one of the
 * first two by sign and drops their answer. Prices and the combat profile start from the kind's
 * MobType.
 */
#include "common/terra/holding/PlayerAlly.h"

#include <algorithm>

#include "base/Rounding.h"
#include "common/equipment/combat/CombatProfile.h"
#include "common/player/DomainConfiguration.h"
#include "common/player/MainConstants.h"
#include "common/terra/MobTypeList.h"
#include "common/util/StringExtensions.h"

namespace Trelvane::Common
{
    bool PlayerAlly::Add(int quantity)
    {
        if (quantity < 1)
            return false;
        InStack += quantity;
        return true;
    }

    bool PlayerAlly::Remove(int quantity)
    {
        if (quantity < 1)
            return false;
        // Example: removing 5 from 3 in the stack and 1 in battle takes 3, then 1. The missing
        // unit is ignored and the result is still true, so callers who need the exact number must
        // compare with GetAll first.
        const int fromStack = std::min(quantity, InStack);
        InStack -= fromStack;
        InBattle -= std::min(quantity - fromStack, InBattle);
        return true;
    }

    void PlayerAlly::AddRemove(int quantity)
    {
        if (quantity < 0)
            Remove(-quantity);
        else
            Add(quantity);
    }

    bool PlayerAlly::MoveToBattle(int quantity)
    {
        // The side that gives up units must have enough of them: with 3 in battle, -4 is refused
        // because 3 < 4, and neither number changes.
        if (quantity > 0 ? InStack < quantity : InBattle < -quantity)
            return false;
        InStack -= quantity;
        InBattle += quantity;
        return true;
    }

    bool PlayerAlly::AddXp(int add, int limit)
    {
        return DomainConfiguration::AddAllyDronExperience(add, limit, Expa, Lvl, MainConstants::AllyExperienceCoef);
    }

    int PlayerAlly::GetLevelForOpenNextForm() const
    {
        return MainConstants::LevelForOpenNextForm(Form);
    }

    bool PlayerAlly::CanSetNextForm() const
    {
        return Lvl >= GetLevelForOpenNextForm() && Form < MainConstants::MaxForm;
    }

    const MobType& PlayerAlly::GetMobType() const
    {
        return MobTypeList::GetMobType(Id);
    }

    int PlayerAlly::GetBuyPrice(int league) const
    {
        return GetMobType().GetBuyPrice(league, Form, Lvl);
    }

    int PlayerAlly::GetSellPrice(int league) const
    {
        return ToIntTruncated(static_cast<float>(GetBuyPrice(league)) * MainConstants::SellCostCoefficient);
    }

    Ref<CombatProfile> PlayerAlly::GetCombatProfile() const
    {
        auto profile = GetMobType().CombatProfile();
        profile->AddForceToAlly(*this);
        return profile;
    }

    std::string PlayerAlly::ToString() const
    {
        return StringExtensions::ToStringAll(*this);
    }
}
