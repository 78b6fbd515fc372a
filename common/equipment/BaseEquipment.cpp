/*
 * Implements what armour, weapons and modules share: identity, the list of features, the price and
 * the complects earned by kills. Features live in five separate members, and GetAllFeatures joins
 * them into the one list that indexing, costs and icons work from. Price is a stored result:
 * UpdatePrice asks the concrete kind for GetTotalPrice, so code that changes features, quality or
 * sharpening has to call it afterwards. Rarity and quality change through the virtual SetRarety
 * and SetProk, which lets each kind adjust its own values.
 */
#include "common/equipment/BaseEquipment.h"

#include <cmath>
#include <stdexcept>

#include <fmt/format.h>

#include "base/Records.h"
#include "common/equipment/EquipmentFeatureExt.h"
#include "common/equipment/abilities/BuffTypes.h"
#include "common/player/Times.h"
#include "common/texts/TextLocalExt.h"
#include "common/texts/TextResource.h"
#include "common/util/CLog.h"
#include "common/util/EnumsExtensions.h"
#include "common/util/MathExtensions.h"
#include "common/util/StringExtensions.h"
#include "common/util/Util.h"

namespace Trelvane::Common
{
    BaseEquipment::BaseEquipment()
    {
        NewId();
        Date = Times::Now;
    }

    std::string BaseEquipment::ToString() const
    {
        return fmt::format("{0} (price={1})", Name, Price);
    }

    // Meant for an object whose members were just copied from another item. Until the DeepCopy
    // calls run, both items refer to the same features, and upgrading one would change the other.
    // Sharpening, Price and Date stay as copied. References that a derived type adds, such as an
    // armour's parts, must be copied by that type.
    void BaseEquipment::BeginAnew()
    {
        NewId();
        OwnerId.clear();
        Version = 0;
        Spents = 0;
        SpecialAttack = DeepCopy(SpecialAttack);
        Energy = DeepCopy(Energy);
        Ability = DeepCopy(Ability);
        Triggers = DeepCopy(Triggers);
        Complects = DeepCopy(Complects);
    }

    // ---- what it is ----

    std::string BaseEquipment::GetAutorName() const
    {
        if (AutorName == AutorCraft)
            return TextResource::Крафт;
        if (AutorName == AutorLoot)
            return TextResource::Лут;
        // Anything else, be it a player's name or the codes for generator and auction, is returned
        // as stored.
        return AutorName == AutorMarket ? TextResource::Маркет : AutorName;
    }

    EQuality BaseEquipment::GetQuality() const
    {
        // The tests run from the top down, so each band starts where the one before ends: 100 is
        // Perfect, 98 and 99 Excelent, 94 to 97 Good, 88 to 93 Normal, and less is General.
        if (Prok == 100)
            return EQuality::Perfect;
        if (Prok > 97)
            return EQuality::Excelent;
        if (Prok > 93)
            return EQuality::Good;
        return Prok < 88 ? EQuality::General : EQuality::Normal;
    }

    // In force: CharacterEquipment::CheckWearAvailibility: a shield goes to the left.
    EEquipmentPlace BaseEquipment::GetPlace(const BaseEquipment* item)
    {
        // A null item is allowed and has no place, just like a module, which falls to the default.
        switch (item ? item->GetItemType() : EItemType::None)
        {
        case EItemType::Armor: return EEquipmentPlace::Armor;
        case EItemType::Weapon:
        case EItemType::Melee:
        case EItemType::Ranged:
        case EItemType::Magic: return EEquipmentPlace::RightHand;
        default: return EEquipmentPlace::None;
        }
    }

    std::string BaseEquipment::GetComplectName() const
    {
        return Complects.empty() ? "" : Complects.front()->GetComplectName();
    }

    // ---- features ----

    std::vector<Ref<IEquipmentFeature>> BaseEquipment::GetAllFeatures() const
    {
        // The order fixes the indices, and an addition shifts what follows: with two complects and
        // one trigger the special attack has index 3, and a third complect moves it to 4. Blocked
        // features are listed too.
        std::vector<Ref<IEquipmentFeature>> all(Complects.begin(), Complects.end());
        all.insert(all.end(), Triggers.begin(), Triggers.end());
        if (SpecialAttack)
            all.push_back(SpecialAttack);
        if (Ability)
            all.push_back(Ability);
        all.insert(all.end(), Energy.begin(), Energy.end());
        return all;
    }

    int BaseEquipment::GetFeatureIndex(const IEquipmentFeature* feature) const
    {
        const auto all = GetAllFeatures();
        // Compares addresses, not contents, so the matching feature of a clone is not found.
        const auto found = std::ranges::find(all, feature, &Ref<IEquipmentFeature>::get);
        return found == all.end() ? -1 : static_cast<int>(found - all.begin());
    }

    Ref<IEquipmentFeature> BaseEquipment::GetFeatureByIndex(int index) const
    {
        // A bad index throws std::out_of_range; a negative one does as well, since the cast turns
        // it into a huge number.
        return GetAllFeatures().at(static_cast<size_t>(index));
    }

    void BaseEquipment::UpgradeFeatureAndCost(IEquipmentFeature& feature)
    {
        feature.Upgrade();
        UpdatePrice();
    }

    int BaseEquipment::GetFeaturesCost() const
    {
        int cost = 0;
        for (const auto& feature : GetAllFeatures())
            cost += EquipmentFeatureExt::GetFeatureCost(feature.get());
        return cost;
    }

    EEnergy BaseEquipment::GetEnergy() const
    {
        // Skips blocked energies, whereas GetEquipmentEnergy returns the first one whether blocked
        // or not, and null when there is none.
        const auto active = std::ranges::find_if(Energy, [](const auto& energy) { return !energy->IsBlocked(); });
        return active == Energy.end() ? EEnergy::None : (*active)->Energy;
    }

    Ref<EquipmentEnergy> BaseEquipment::GetEquipmentEnergy() const
    {
        return Energy.empty() ? nullptr : Energy.front();
    }

    EBuff BaseEquipment::GetSpecialAttack() const
    {
        return EquipmentFeatureExt::IsNullOrBlocked(SpecialAttack.get()) ? EBuff::None : SpecialAttack->Id;
    }

    EBuff BaseEquipment::GetAbility() const
    {
        return EquipmentFeatureExt::IsNullOrBlocked(Ability.get()) ? EBuff::None : Ability->Id;
    }

    Ref<EquipmentTrigger> BaseEquipment::TryAddTrigger(ETrigger id)
    {
        // Adds without looking for a duplicate or a limit; SucceedEnchanting checks both before it
        // calls this.
        return Triggers.emplace_back(MakeRef<EquipmentTrigger>(id));
    }

    Ref<EquipmentComplect> BaseEquipment::TryGetNewComplect() const
    {
        // Drawing only from the kinds that the item lacks keeps its complects distinct.
        std::vector<EParamType> missing;
        for (const auto id : EquipmentComplect::ComplectsList())
            if (std::ranges::none_of(Complects, [id](const auto& complect) { return complect->Id == id; }))
                missing.push_back(id);
        return missing.empty() ? nullptr : MakeRef<EquipmentComplect>(MathExtensions::RandomS(missing));
    }

    Ref<EquipmentComplect> BaseEquipment::TryAddComplect()
    {
        auto complect = TryGetNewComplect();
        if (complect)
            Complects.push_back(complect);
        return complect;
    }

    void BaseEquipment::TryAddSpecialAttack(EBuff id)
    {
        if (!SpecialAttack)
            SpecialAttack = MakeRef<EquipmentSpecAttack>(id);
    }

    void BaseEquipment::TryAddAbility()
    {
        if (!Ability)
            Ability = MakeRef<EquipmentSpecAttack>(MathExtensions::RandomS(BuffTypes::Ok.Disables));
    }

    void BaseEquipment::TryAddEnergy(EEnergyType type)
    {
        if (!Energy.empty())
            return;
        constexpr std::array colors{EEnergy::Fire, EEnergy::Ice, EEnergy::Electro};
        Energy.push_back(MakeRef<EquipmentEnergy>(type));
        Energy.back()->Energy = MathExtensions::RandomS(colors);
    }

    std::vector<std::string> BaseEquipment::GetFeaturesIcos(EIcoGroup group) const
    {
        std::vector<std::string> icons;
        const auto add = [&](const IEquipmentFeature& feature, const std::string& level)
        { icons.push_back(StringExtensions::InColor(std::string(feature.GetSymbol()) + level, feature.GetColor())); };
        // Complects are shown even when blocked and without a number. Of the other groups, Active
        // leaves out blocked features and AllWhithText appends each feature's X.
        if (group == EIcoGroup::Complects)
            for (const auto& complect : Complects)
                add(*complect, "");
        else if (group != EIcoGroup::None)
            for (const auto& feature : GetAllFeatures())
                if (group != EIcoGroup::Active || !feature->IsBlocked())
                    add(*feature, group == EIcoGroup::AllWhithText ? std::to_string(feature->X) : "");
        return icons;
    }

    std::string BaseEquipment::GetFeaturesIcosString(EIcoGroup group, const std::string& separator) const
    {
        return StringExtensions::ToStringJoin(GetFeaturesIcos(group), separator);
    }

    // ---- price, rarity, kills ----

    float BaseEquipment::GetCostWithCoefficients(float baseCost) const
    {
        float cost = baseCost;
        // The rarity surcharge is reckoned from the base cost. With a base of 1000 and a
        // multiplier of 2 the cost is 1000 + 2400 = 3400; quality 90 scales it by 0.81 to 2754,
        // and a features cost of 10 by 1.1 to about 3029.
        if (Rarety != ERarety::Regular)
            cost += static_cast<float>(EnumsExtensions::GetRaretyCostMultiplier(Rarety)) * baseCost * 1.2f;
        cost *= GetCostProkCoefficient() * GetFeaturesCostCoefficient();
        // Added last, so quality and features do not scale it. Sharpening 25 at one percent per
        // element adds 125 * 100 = 12500.
        if (Sharpening >= 1)
            cost +=
                static_cast<float>(std::pow(Sharpening, 1.5) * 100) / static_cast<float>(GetSharpProcentPerElement());
        return cost;
    }

    void BaseEquipment::UpdatePrice()
    {
        Price = ToIntTruncated(GetTotalPrice());
    }

    bool BaseEquipment::AddRarety()
    {
        if (Rarety == ERarety::Legend)
            return false;
        SetRarety(static_cast<ERarety>(ToNumber(Rarety) + 1));
        // The quality stays the same; setting it again lets the values that depend on it follow
        // the new rarity.
        SetProk(Prok);
        return true;
    }

    bool BaseEquipment::OnKill(int kills, int first, int second)
    {
        // Tests for equality, so that a threshold pays out when the count lands on it and not on
        // each later kill. The count must therefore rise one by one. True means that a threshold
        // was reached, even if no complect was left to add.
        if (kills != first && kills != second)
            return false;
        TryAddComplect();
        CLOG(Info,
             fmt::format("OnKill {0}: {1}/[{2},{3}] Complects={4}", Name, kills, first, second, Complects.size()));
        return true;
    }

    std::string BaseEquipment::GetKillsToNextComplectString(int kills, int first, int second)
    {
        return fmt::format("{0}: {1}/{2}", TextResource::ПротивниковДоОткрытияКомплекта, kills,
                           kills < first ? first : second);
    }
}
