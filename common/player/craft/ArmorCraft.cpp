/*
 * Makes armour from what a crafting board or a furnace declares, holding each stat to what its
 * source can give. Forge clones the known recipe and takes the board's values within bounds set by
 * the elements paid and the pieces used. Melt clones the scheme, takes over the declared stats,
 * then counts the improvement in gains and refuses more than MostGains. Both write only to their
 * clones, so a refusal leaves the inputs as they were. The locks and the counts of finished armour
 * decide which types are open.
 */
#include "common/player/craft/ArmorCraft.h"

#include "common/craft/BaseCustomReciept.h"
#include "common/craft/BaseElementArmor.h"
#include "common/equipment/ArmorPart.h"
#include "common/equipment/BaseArmor.h"
#include "common/equipment/EquipmentFactory.h"
#include "common/equipment/EquipmentFeature.h"
#include "common/equipment/modules/BaseElementType.h"
#include "common/equipment/modules/BaseElementTypes.h"
#include "common/player/MainConstants.h"
#include "common/player/craft/PlayerCraft.h"
#include "common/protocol/Serialization.h"
#include "common/util/MathExtensions.h"

namespace Trelvane::Common::ArmorCraft
{
    namespace
    {
        constexpr int LightForMedium = 10, MediumForHeavy = 30;
        constexpr float Luck = 3; // times what the bare elements give: waking, colours and pieces add to them
        constexpr int CasingOfAKind = 10, KindsAroundASlot = 8;
        constexpr int CellsOfASlot = 4, MostStars = 3;

        // With bare 4 and added 2 the bound is 4 * 3 + 2 = 14, so 20 becomes 14 and -5 becomes 0.
        // The bound must not be negative, as std::clamp needs its limits in order.
        int Limited(int value, float bare, float added = 0)
        {
            return std::clamp(value, 0, MathExtensions::Round(bare * Luck + added));
        }

        // What the player's own pieces can add to a stat.
        float MostOf(const Pieces& pieces, EStat stat)
        {
            constexpr float BestMultiple = 2;
            // Two pieces of the same stat with maxima 5 and 3 add up to 16; empty places are
            // skipped.
            float sum = 0;
            for (const auto& piece : pieces)
                if (piece && piece->CurrentStat == stat)
                    sum += piece->GetMaxMainStat() * BestMultiple;
            return sum;
        }

        template <class Value>
        float Sum(const Elements& elements, Value BaseElementType::* field)
        {
            // The type is used without a null check, so every id in the map must be a known
            // element. ElementsOn keeps to this by leaving out ids without a type.
            float sum = 0;
            for (const auto& [id, count] : elements)
                sum += static_cast<float>(BaseElementTypes::Type(id)->*field) * static_cast<float>(count);
            return sum;
        }

        const ArmorPart* PartOf(const std::vector<Ref<ArmorPart>>& parts, EArmorPart type)
        {
            // Empty entries are passed over; if a type comes twice, the first one counts.
            const auto found =
                std::ranges::find_if(parts, [=](auto& part) { return part && part->ArmorPartType == type; });
            return found == parts.end() ? nullptr : found->get();
        }

        // Each part gets what is declared for it. What is too much for the whole armour is cut from all in proportion.
        void TakeDurability(BaseCustomReciept& recipe, const BaseCustomReciept& board, int most)
        {
            // Each part alone may reach most, so the sum is kept wide enough for several of them.
            int64_t sum = 0;
            for (const auto& part : recipe.PartsPosition)
                if (const auto* declared = PartOf(board.PartsPosition, part->ArmorPartType))
                    sum += part->Base = std::clamp(declared->Base, 0, most);
            // With most at 100, parts of 80, 80 and 40 sum to 200 and become 40, 40 and 20. The
            // product is taken in 64 bits before the division, and each share rounds down.
            if (sum > most)
                for (const auto& part : recipe.PartsPosition)
                    part->Base = static_cast<int>(int64_t{part->Base} * most / sum);
        }

        void TakeParts(BaseCustomReciept& recipe, const BaseCustomReciept& board, const Elements& paid,
                       const Pieces& pieces)
        {
            TakeDurability(recipe, board,
                           MathExtensions::Round(Sum(paid, &BaseElementType::Durability) * Luck +
                                                 MostOf(pieces, EStat::Durability) / FreshQuality));
            int modules = 0;
            for (const auto& part : recipe.PartsPosition)
                modules += static_cast<int>(part->Position.size());
            // Four positions make room for one module, so 22 give 5. With no elements paid there
            // are none, whatever the pieces would add.
            modules = paid.empty() ? 0 : modules / CellsOfASlot + ToIntTruncated(MostOf(pieces, EStat::Modules));
            // Three kinds paid count as 4 with gold, which bounds the casing of each part at 4 *
            // 10 * 3 = 120 before the pieces add theirs.
            const auto kinds = std::min<float>(static_cast<float>(paid.size()) + 1, KindsAroundASlot); // and gold
            for (const auto& part : recipe.PartsPosition)
                if (const auto* declared = PartOf(board.PartsPosition, part->ArmorPartType))
                {
                    part->Casing = Limited(declared->Casing, kinds * CasingOfAKind, MostOf(pieces, EStat::Casin));
                    // The parts draw on one common stock in their order: with 5 left, a chest that
                    // declares 4 gets 4 and a back that declares 3 gets 1. Taking no more than is
                    // left keeps the upper bound from dropping below zero.
                    part->MaxModulesCount =
                        std::clamp(declared->MaxModulesCount, 0, std::min(modules, MostModules(part->ArmorPartType)));
                    modules -= part->MaxModulesCount;
                }
        }

        // How many gains of this size a change takes; none for a loss.
        int GainsIn(double change, double gain)
        {
            // One more than MostGains, so a single stat at this cap is enough for Melt to refuse.
            constexpr double TooMany = MostGains + 1;
            // Rounds to the nearest gain: with a gain of 5, a change of 12 counts 2 and one of 13
            // counts 3. The negated test also catches NaN, and the cap comes before the cast so
            // that a huge quotient fits an int. A gain of zero makes any rise too many.
            return !(change > 0) ? 0 : static_cast<int>(gain > 0 ? std::min(change / gain + 0.5, TooMany) : TooMany);
        }

        // Those that count in the price by themselves.
        int CountPricedGains(const BaseArmor& was, const BaseArmor& is)
        {
            // Durability is measured relative to the old value, casing in fixed steps and modules
            // one by one. A fall in one stat counts zero, so it does not pay for a rise in
            // another.
            return GainsIn(is.Durability() - was.Durability(), DurabilityGain * was.Durability()) +
                   GainsIn(is.Casing() - was.Casing(), CasingGain) + GainsIn(is.ModulesCount() - was.ModulesCount(), 1);
        }

        int CountOtherGains(const BaseArmor& was, const BaseArmor& is)
        {
            // The sum is taken in double so that large declared shields do not overflow it.
            const auto shields = [](const BaseArmor& a)
            { return 1.0 * a.FireShield + a.IceShield + a.ElectricityShield; };
            const int bestShield = std::max({was.FireShield, was.IceShield, was.ElectricityShield});
            // Shields are weighed as a sum against the best old one, so an armour without any
            // cannot gain them. Weight and anomality count in both directions, and the first unit
            // of anomality is free.
            return GainsIn(shields(is) - shields(was), ShieldGain * bestShield) +
                   GainsIn(std::abs(is.Weight - was.Weight), std::max(1.0f, WeightGain * was.Weight)) +
                   GainsIn(std::abs(is.Anomality - was.Anomality) - 1, AnomalityGain);
        }
    }

    std::optional<Lock> LockOf(const PlayerCraft& craft, EArmorType type)
    {
        if (!MainConstants::IsLockEnabled || type == EArmorType::Light)
            return std::nullopt;
        // Nine finished light armours give a lock of 9 out of 10 for medium; the tenth opens it.
        // Whatever is neither light nor medium is held to the medium count.
        const auto lock = type == EArmorType::Medium ? Lock{craft.CountCompleteLightArmor, LightForMedium}
                                                     : Lock{craft.CountCompleteMediumArmor, MediumForHeavy};
        return lock.Made < lock.Needed ? std::optional(lock) : std::nullopt;
    }

    void CountMade(PlayerCraft& craft, EArmorType type)
    {
        // The comparison adds 1 or 0; heavy armour raises neither count, as no lock asks for it.
        craft.CountCompleteLightArmor += type == EArmorType::Light;
        craft.CountCompleteMediumArmor += type == EArmorType::Medium;
    }

    int MostModules(EArmorPart part)
    {
        return part == EArmorPart::Chest || part == EArmorPart::Back ? 4 : 2;
    }

    int ExperienceFor(int price)
    {
        // A price of 1240 gives 24.8, rounded to 25.
        return MathExtensions::Round(static_cast<float>(price) * 0.02f);
    }

    int MeltPrice(const BaseArmor& scheme)
    {
        constexpr float share = 0.03f;
        // A price of 1050 gives 31.5, cut to 31.
        return ToIntTruncated(static_cast<float>(scheme.Price) * share);
    }

    Elements ElementsOn(const BaseCustomReciept& board)
    {
        Elements elements;
        // Only the first stage is read; a board without one yields an empty map, which in Forge
        // bounds the colours by the pieces alone.
        if (board.StageList.empty() || !board.StageList.front())
            return elements;
        for (const auto& column : board.StageList.front()->Elements)
            for (const auto& element : column)
                if (const auto* type = element ? BaseElementTypes::Type(element->ID) : nullptr)
                    if (type->Type != EElementStructure::SpecialCube)
                        ++elements[type->_id];
        return elements;
    }

    Ref<BaseArmor> Forge(const BaseCustomReciept& board, const BaseCustomReciept& known, const Elements& paid,
                         const Pieces& pieces)
    {
        // A deep clone, because TakeParts writes through the references to the parts and would
        // otherwise change the known recipe. What is not set below stays as the known recipe has
        // it.
        auto recipe = Serialization::DeepClone(known);
        recipe._id = board._id;
        recipe.AutorName = board.AutorName;
        recipe.StarsForCraft = std::clamp(board.StarsForCraft, 0, MostStars);
        if (board.Structure >= EArmorStructure::Metall && board.Structure <= EArmorStructure::CrystoPlastic)
            recipe.Structure = board.Structure;
        recipe.Red = Limited(board.Red, Sum(paid, &BaseElementType::Red), MostOf(pieces, EStat::Red));
        recipe.Blue = Limited(board.Blue, Sum(paid, &BaseElementType::Blue), MostOf(pieces, EStat::Blue));
        recipe.Yellow = Limited(board.Yellow, Sum(paid, &BaseElementType::Yellow), MostOf(pieces, EStat::Yellow));
        // Less weight is better, so here the cheat would be too little.
        const float weight = Sum(paid, &BaseElementType::Weight);
        // An element weight of 30 allows anything from 10 to 90.
        recipe.Weight = std::max(Limited(board.Weight, weight), MathExtensions::Round(weight / Luck));
        recipe.Anomality = std::clamp(board.Anomality, 0, MostAnomality);
        TakeParts(recipe, board, paid, pieces);
        return EquipmentFactory::CreateArmor(recipe, true);
    }

    Result<Ref<BaseArmor>> Melt(const BaseArmor& scheme, const BaseArmor& melted)
    {
        constexpr int Largest = 1'000'000; // no sum of these overflows
        const auto armor = MakeRef<BaseArmor>(Serialization::DeepClone(scheme));
        // The scheme's parts lead: each must be declared, while further declared parts are
        // ignored.
        for (const auto& part : armor->ArmorParts)
        {
            const auto* declared = PartOf(melted.ArmorParts, part->ArmorPartType);
            if (!declared)
                return Failure{"a part of the armour is missing"};
            part->Base = std::clamp(declared->Base, 0, Largest);
            part->Casing = std::clamp(declared->Casing, 0, Largest);
            // A chest with 3 modules that declares 5 gets 4. Fewer than the scheme has is not
            // accepted, even when that is above MostModules.
            part->MaxModulesCount =
                std::max(part->MaxModulesCount, std::min(declared->MaxModulesCount, MostModules(part->ArmorPartType)));
        }
        // A NaN or an infinity in one of them makes the sum non-finite. This has to come before
        // the bounds below, because std::max and std::clamp let a NaN through.
        if (!std::isfinite(melted.Weight + melted.Anomality + melted.MeltPriceCoef))
            return Failure{"this is no number"};
        armor->FireShield = std::max(melted.FireShield, scheme.FireShield);
        armor->IceShield = std::max(melted.IceShield, scheme.IceShield);
        armor->ElectricityShield = std::max(melted.ElectricityShield, scheme.ElectricityShield);
        armor->Weight = std::max(melted.Weight, 0.0f);
        armor->Anomality = std::clamp<float>(melted.Anomality, 0, MostAnomality);
        // A complect can replace the scheme's first one but not be added where the scheme has
        // none. Its Id may hold a number outside the enum, hence the check.
        if (!armor->Complects.empty() && !melted.Complects.empty() && melted.Complects.front())
        {
            const auto& offered = *melted.Complects.front();
            if (!IsMember(offered.Id))
                return Failure{"there is no such complect"};
            armor->Complects.front()->Id = offered.Id;
            armor->Complects.front()->Target = offered.Target;
        }
        // Goes before the count, which compares Durability() and must see the new bases.
        armor->UpdateDurability();
        // Gains already priced through their stats reduce what the coefficient may add: with all
        // of MostGains used up there, its upper bound is 0.
        const int priced = CountPricedGains(scheme, *armor);
        if (priced + CountOtherGains(scheme, *armor) > MostGains)
            return Failure{"no furnace gives so much"};
        // The others show in the price alone when a stat was at its bound already.
        armor->MeltPriceCoef =
            std::clamp(melted.MeltPriceCoef, 0.0f, static_cast<float>(MostGains - priced) * PriceGain);
        // The coefficient has to be set before the price is worked out.
        armor->UpdatePrice();
        armor->StarsForMelt = std::clamp(melted.StarsForMelt, 0, MostStars);
        armor->AutorName = melted.AutorName;
        // The clone brought this flag along from the scheme.
        armor->IsScheme = false;
        return armor;
    }
}
