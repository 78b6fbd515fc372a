/*
 * Sharpens, merges, dismantles and upgrades a player's equipment. Each operation is a check that
 * answers a Failure and an act that looks the pieces up again by id without testing for null, so
 * the check must have passed with no change to the player in between. Find reaches both the
 * inventory and the current hero, while pieces to be consumed must lie in the inventory. UseUp is
 * the shared way out for those: it frees modules, renews the price and removes the piece, and the
 * acts turn that price into experience.
 */
#include "common/player/goods/Workshop.h"

#include <algorithm>

#include "base/Rounding.h"
#include "common/equipment/BaseArmor.h"
#include "common/equipment/CharacterEquipment.h"
#include "common/equipment/modules/BaseElement.h"
#include "common/equipment/modules/BaseElementTypes.h"
#include "common/equipment/modules/BaseModule.h"
#include "common/equipment/modules/SpecModulesExt.h"
#include "common/player/MainConstants.h"
#include "common/player/Player.h"
#include "common/player/PlayerParams.h"
#include "common/player/goods/CurrencyAmmout.h"
#include "common/player/goods/PlayerInventory.h"
#include "common/player/heroes/Character.h"
#include "common/util/Util.h"

namespace Trelvane::Common
{
    namespace
    {
        // The bonuses add up and do not multiply: three of them raise the share by a factor of
        // 1.3.
        constexpr float DisassemblyBonus = 0.1f; // more elements for each start bonus of that kind

        const Failure NotOwned{"the player does not have this"};

        std::optional<Failure> CheckUseUp(const PlayerParams& owner, const std::string& id)
        {
            // Only the inventory is searched, so a piece worn by the hero is refused as not owned
            // and cannot be consumed.
            const auto item = owner.Inventory->TryGetItem(id);
            if (!item)
                return NotOwned;
            if (item->IsLocked())
                return Failure{"this is locked"};
            return std::nullopt;
        }

        // The modules of an armour are not lost with it.
        Ref<BaseEquipment> UseUp(PlayerInventory& inventory, const std::string& id)
        {
            // There is no test for null here: CheckUseUp must have found the piece. This reference
            // also keeps it alive after its removal, for the callers that read its price.
            const auto item = inventory.TryGetItem(id);
            if (const auto armor = std::dynamic_pointer_cast<BaseArmor>(item))
                Workshop::TakeOutModules(*armor, inventory);
            // Comes after the modules are out, so that the price is the one of the bare piece.
            item->UpdatePrice();
            inventory.Remove(*item);
            return item;
        }

        // Fractions are cut: 999 at 0.1 gives 99. A float holds whole numbers exactly only up to
        // 16,777,216, so larger prices may be off slightly.
        int Share(int price, float part)
        {
            return ToIntTruncated(static_cast<float>(price) * part);
        }

        // A sharp piece is worth far more than what has made it sharp: of that no more counts than it costs at least.
        int PriceOfMaterial(BaseEquipment& piece)
        {
            // Must be counted before Sharpening is cleared. At 5 percent per element, a sharpening
            // of 12 counts as 2 elements. The piece stays changed afterwards, both in Sharpening
            // and in Price.
            const int elements = piece.Sharpening / piece.GetSharpProcentPerElement();
            piece.Sharpening = 0;
            piece.UpdatePrice();
            return piece.Price + elements * BaseEquipment::ElementCost;
        }

        // The cheapest kind can always come; the dearer a kind, the more seldom.
        std::vector<DropElementItemResult> GetDrops(int worth)
        {
            std::vector<DropElementItemResult> drops;
            double sum = 0;
            // The first kind gets in whatever its price, so drops is not empty even for a worth of
            // 0, and Draw can rely on a last entry. This counts on the list beginning with the
            // cheapest kind.
            for (const auto* type : BaseElementTypes::ElementsTypesList())
                if (drops.empty() || type->Price <= worth)
                {
                    // The weight is the inverse of the price. Prices of 100 and 300 give 0.01 and
                    // 0.0033, which the division by the sum below turns into chances of 0.75 and
                    // 0.25.
                    drops.push_back({1.0 / type->Price, MakeRef<BaseElementType>(*type)});
                    sum += drops.back().DropChance;
                }
            for (auto& drop : drops)
                drop.DropChance /= sum;
            return drops;
        }

        // Takes the chances off the roll until it falls below 0. With 0.75 and 0.25, a roll of 0.8
        // leaves 0.05 after the first kind and picks the second. The reference points into drops,
        // so the list must outlive it.
        const BaseElementType& Draw(const std::vector<DropElementItemResult>& drops)
        {
            double rest = Util::Rand();
            for (const auto& drop : drops)
                if ((rest -= drop.DropChance) < 0)
                    return *drop.Element;
            // Rounding can leave the chances a little short of 1 and the rest not below 0; the
            // last kind then takes the roll.
            return *drops.back().Element;
        }
    }

    Ref<BaseEquipment> Workshop::Find(const PlayerParams& owner, const std::string& id)
    {
        // The inventory goes first, the current hero second. The checks test the answer for null,
        // the acts do not.
        if (auto item = owner.Inventory->TryGetItem(id))
            return item;
        return owner.Player->GetCurrentCharacter()->Equipment->GetEquipment(id);
    }

    void Workshop::TakeOutModules(BaseArmor& armor, PlayerInventory& into)
    {
        auto modules = armor.GetModules(false);
        std::ranges::stable_partition(modules, [](const auto& module) { return SpecModulesExt::Slots(*module) == 0; });
        // Removing one module can free several, so all of result.Old is stored. A module that
        // cannot be removed stays in the armour, and the loop goes on with the next.
        for (const auto& module : modules) // doublers last: they hold others
            if (const auto result = armor.RemoveModule(module->_id); result.Success)
                for (const auto& freed : result.Old)
                    into.TryAddToInventory(freed, false);
        armor.UpdatePrice();
    }

    // ---- enchanting ----

    Result<EnchatInfoResult> Workshop::CheckEnchant(const PlayerParams& owner, const std::string& id,
                                                    const std::string& element, int count, bool withKey)
    {
        const auto item = Find(owner, id);
        if (!item)
            return NotOwned;
        const auto held = owner.Inventory->TryGetElement(element);
        if (!held || count < 1 || count > held->Quantity)
            return Failure{"the player does not have these elements"};
        // A key goes with a single element only, so a larger count is refused even when the player
        // has keys enough.
        if (withKey && (count > 1 || owner.Player->Currencies.Keys() < MainConstants::EnchantKeys))
            return Failure{"a key protects one element, and the player must have it"};
        auto forecast = item->CalcucaleAndGetEnchantInfo(*owner.Player, *held, count);
        // The limit comes from the forecast, so it can be tested only after the calculation.
        if (count > forecast.ElemetsCountForMaxEcnhat)
            return Failure{"it cannot become so sharp"};
        if (forecast.IsNoReservBroke())
            return Failure{"it would not stand such a step"};
        return forecast;
    }

    int Workshop::Enchant(const PlayerParams& owner, EnchatInfoResult& forecast, bool withKey)
    {
        // Spending is an addition of a negative quantity: 5 held and 3 used adds -3 and leaves 2,
        // and at 0 the inventory drops the entry. This relies on a new element of a kind having
        // the _id under which the kind is held.
        const auto spent = BaseElementTypes::Type(forecast.Element)->GetNewElement(-forecast.Elements);
        owner.Inventory->TryAddToInventory(MakeRef<BaseElement>(spent));
        // Handed over as a function, so that the key is paid only if Enchant calls for it. UseKey
        // then records whether it was really bought; without withKey nothing is tried.
        const auto useKey = [&]
        { return forecast.UseKey = withKey && owner.Player->TryBuy(ECurrency::Keys, MainConstants::EnchantKeys); };
        Find(owner, forecast.Id)->Enchant(forecast, useKey);
        return forecast.Success ? forecast.XP : 0;
    }

    // ---- merging ----

    std::optional<Failure> Workshop::CheckMerge(const PlayerParams& owner, std::span<const std::string> ids)
    {
        // The size is tested first, because front and subspan below need a list that is not empty.
        if (std::ssize(ids) != MainConstants::EquipmentObjedinitj + 1)
            return Failure{"three pieces are merged into a fourth"};
        const auto kept = Find(owner, ids.front());
        if (!kept)
            return NotOwned;
        if (kept->Rarety >= ERarety::Legend)
            return Failure{"nothing is rarer than a legend"};
        for (const auto& id : ids.subspan(1))
        {
            if (auto refusal = CheckUseUp(owner, id))
                return refusal;
            // The count covers the whole list, the kept piece included, so a piece cannot be used
            // up to improve itself or be counted twice. The lookup cannot fail here, since
            // CheckUseUp has just found the piece.
            if (std::ranges::count(ids, id) > 1 || !owner.Inventory->TryGetItem(id)->IsSame(*kept))
                return Failure{"these are not three more of its kind"};
        }
        return std::nullopt;
    }

    int Workshop::Merge(const PlayerParams& owner, std::span<const std::string> ids)
    {
        int experience = 0;
        // Each share is cut to a whole number before it is added, so the sum can be slightly lower
        // than the share of the total price.
        for (const auto& id : ids.subspan(1))
            experience += Share(UseUp(*owner.Inventory, id)->Price, MainConstants::XpByEquipmentMergeCost);
        const auto kept = Find(owner, ids.front());
        kept->AddRarety();
        // The rarity is tested after the first step and before the purchase: a piece that has just
        // become a legend costs no sphere.
        if (kept->Rarety < ERarety::Legend && owner.Player->Bonuses.TryBuyByBonus(EBonus::PRaritySphere, 1))
            kept->AddRarety();
        owner.Inventory->DiscoveryItem(*kept);
        return experience;
    }

    // ---- dismantling ----

    std::optional<Failure> Workshop::CheckDismantle(const PlayerParams& owner, const std::string& id)
    {
        return CheckUseUp(owner, id);
    }

    int Workshop::Dismantle(const PlayerParams& owner, const std::string& id, int invested,
                            DestroyEquipmentResult& gained)
    {
        const auto piece = UseUp(*owner.Inventory, id);
        // Must be read before PriceOfMaterial, which strips the sharpening and overwrites Price.
        // The experience is based on this full price.
        const int price = piece->Price;
        const int bonuses = owner.Player->Achivements.GetCount(EStartMapBonus::ProfessionalDisassembly);
        const float share = MainConstants::SellCostCoefficient * (1 + DisassemblyBonus * static_cast<float>(bonuses));
        // With a share of 0.5, material worth 1000 gives 500; if only 300 was invested, the worth
        // is 300.
        const int worth = std::min(Share(PriceOfMaterial(*piece), share), invested);
        gained.DropElementItemResult = GetDrops(worth);
        const auto& type = Draw(gained.DropElementItemResult);
        // A worth of 250 at a price of 100 gives 2 elements. A worth of 40 still gives 1.
        gained.Element = MakeRef<BaseElement>(type.GetNewElement(std::max(worth / type.Price, 1)));
        // The inventory may keep the object it is given and later change its quantity, so it gets
        // a copy and the reported gain stays as it was.
        owner.Inventory->TryAddToInventory(MakeRef<BaseElement>(*gained.Element));
        return Share(price, MainConstants::XpByEquipmentDestroyCost);
    }

    // ---- features ----

    std::optional<Failure> Workshop::CheckUpgrade(const PlayerParams& owner, const std::string& id, int feature)
    {
        const auto item = Find(owner, id);
        if (!item)
            return NotOwned;
        // GetFeatureByIndex below gets only an index that has passed this test.
        if (feature < 0 || feature >= std::ssize(item->GetAllFeatures()))
            return Failure{"it has no such feature"};
        const auto chosen = item->GetFeatureByIndex(feature);
        if (chosen->IsMaxLevel())
            return Failure{"this feature grows no further"};
        if (const auto cost = chosen->GetUpgradeCost(); owner.Player->Currencies.GetMoney(cost.Currency) < cost.Ammount)
            return Failure{"the player has not enough for this"};
        return std::nullopt;
    }

    void Workshop::Upgrade(const PlayerParams& owner, const std::string& id, int feature)
    {
        const auto item = Find(owner, id);
        const auto chosen = item->GetFeatureByIndex(feature);
        // Paid before the upgrade, because the cost is asked of the feature in its present state.
        // The answer of TryBuy is not looked at: CheckUpgrade must have seen the money.
        owner.Player->TryBuy(chosen->GetUpgradeCost());
        item->UpgradeFeatureAndCost(*chosen);
    }
}
