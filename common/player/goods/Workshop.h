#pragma once

#include <optional>
#include <span>
#include <string>

#include "base/Ref.h"
#include "base/Result.h"
#include "common/protocol/results/DestroyEquipmentResult.h"
#include "common/protocol/results/EnchatInfoResult.h"

namespace Trelvane::Common
{
    struct BaseArmor;
    struct BaseEquipment;
    struct PlayerInventory;
    struct PlayerParams;
}

// What a player who has a hero does to his equipment. Each check says why not; the doing counts on its check, and
// answers the experience that the hero has earned by it.
namespace Trelvane::Common::Workshop
{
    // In the inventory, or on the current hero.
    Ref<BaseEquipment> Find(const PlayerParams& owner, const std::string& id);

    // All but the sealed ones.
    void TakeOutModules(BaseArmor& armor, PlayerInventory& into);

    // The elements are spent however it ends, a key only when it averts a loss. The forecast becomes the result.
    Result<EnchatInfoResult> CheckEnchant(const PlayerParams& owner, const std::string& id, const std::string& element,
                                          int count, bool withKey);
    int Enchant(const PlayerParams& owner, EnchatInfoResult& forecast, bool withKey);

    // The first piece becomes rarer, with a sphere of rarity by two steps; the others, which are like it, are used up.
    std::optional<Failure> CheckMerge(const PlayerParams& owner, std::span<const std::string> ids);
    int Merge(const PlayerParams& owner, std::span<const std::string> ids);

    // A piece of the inventory becomes elements of one kind, drawn from those that it is worth: never more than the
    // gold that has gone into it, where that is known.
    std::optional<Failure> CheckDismantle(const PlayerParams& owner, const std::string& id);
    int Dismantle(const PlayerParams& owner, const std::string& id, int invested, DestroyEquipmentResult& gained);

    std::optional<Failure> CheckUpgrade(const PlayerParams& owner, const std::string& id, int feature);
    void Upgrade(const PlayerParams& owner, const std::string& id, int feature);
}
