#pragma once

#include <span>
#include <utility>
#include <vector>

#include "base/Enum.h"
#include "base/OrderedMap.h"
#include "base/Ref.h"
#include "common/player/bonuses/EBonus.h"

namespace Trelvane::Common
{
    struct BaseElement;
    struct WeaponCraftInfo;
}

// Which weapon crafts a player's elements and vials suffice for. An element of two colours or structures counts in
// full for each.
namespace Trelvane::Common::CraftCalculations
{
    ENUM(EStruColor, int, None, Metall, Plastic, Cristall, Red, Blue, Yellow)

    using Elements = std::vector<Ref<BaseElement>>;
    using Classes = OrderedMap<EStruColor, Elements>; // the largest quantities first

    Classes GetElemetsByTypes(std::span<const Ref<BaseElement>> hasElems);

    // Whether the elements suffice for a target; adds those that it would take to `need`.
    bool CheckHasElements(const WeaponCraftInfo& targ, const Classes& dic, Elements& need);

    // The targets that the elements suffice for, each by itself, with what each would take.
    std::vector<std::pair<const WeaponCraftInfo*, Elements>> GetOkWeaponCraftsWithNeeds(
        std::span<const Ref<BaseElement>> hasElems);
    std::vector<const WeaponCraftInfo*> GetOkWeaponCrafts(std::span<const Ref<BaseElement>> hasElems);

    // Whether they suffice for all these targets together.
    bool GetOkThisWeaponCrafts(std::span<const WeaponCraftInfo* const> infos,
                               std::span<const Ref<BaseElement>> hasElems);

    // What the targets would take, each element once.
    Elements GetElemListForWeaponCraft(std::span<const Ref<BaseElement>> hasElems,
                                       std::span<const WeaponCraftInfo* const> needs);

    // Takes the vials that the targets need, also when they do not suffice: pass a copy to ask only.
    bool GetOkWeaponsFromFials(OrderedMap<EBonus, int>& fials, std::span<const WeaponCraftInfo* const> infos);
}
