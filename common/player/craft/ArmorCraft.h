#pragma once

#include <optional>
#include <string>
#include <vector>

#include "base/OrderedMap.h"
#include "base/Ref.h"
#include "base/Result.h"
#include "common/equipment/EArmorType.h"

namespace Trelvane::Common
{
    enum class EArmorPart : int;
    struct BaseArmor;
    struct BaseCustomReciept;
    struct BaseElementArmor;
    struct PlayerCraft;
}

// What becomes of an armour's board, and of the armour in the furnaces. The client plays both and declares the outcome;
// these rules keep it within what play can give.
namespace Trelvane::Common::ArmorCraft
{
    constexpr int Fee = 500;    // gold for a new board, and for a melting
    constexpr int Refund = 300; // of it, for a board that is left untouched
    constexpr int FullCharge = 100;
    constexpr float FreshQuality = 0.79f; // of the durability that a part's base stands for
    constexpr int GoldInACrystal = 50;
    constexpr float CrystalShare = 0.1f; // of a scheme's price: what three furnaces that agree can pay

    // What one gain of a furnace adds; the shares are of the value before the melting.
    constexpr float DurabilityGain = 0.15f, ShieldGain = 0.2f, WeightGain = 0.1f, PriceGain = 0.05f;
    constexpr int AnomalityGain = 10, CasingGain = 5;
    constexpr int MostGains = 9, MostAnomality = 50;

    // A heavier type opens with armours of the type below it.
    struct Lock
    {
        int Made, Needed;
    };
    std::optional<Lock> LockOf(const PlayerCraft& craft, EArmorType type); // none when it is open
    void CountMade(PlayerCraft& craft, EArmorType type);

    int MostModules(EArmorPart part);
    int ExperienceFor(int price);           // of an armour, or of what melting has added
    int MeltPrice(const BaseArmor& scheme); // gold for one go of the furnaces

    using Elements = OrderedMap<std::string, int>;       // by the id of their type
    Elements ElementsOn(const BaseCustomReciept& board); // that come from a player's stock

    using Pieces = std::vector<Ref<BaseElementArmor>>;

    // The scheme of a finished board of the recipe `known`. What is more than the paid elements and the player's own
    // pieces can give is lowered.
    Ref<BaseArmor> Forge(const BaseCustomReciept& board, const BaseCustomReciept& known, const Elements& paid,
                         const Pieces& pieces);

    // The scheme with what the furnaces have made of it, or why they cannot have.
    Result<Ref<BaseArmor>> Melt(const BaseArmor& scheme, const BaseArmor& melted);
}
