/*
 * Computes what a list of gains does to an armour, from two tables: the stats as they were and as
 * they become. The constructor copies the stats, applies the gains one by one and then splits a
 * shared shield. RecalculateStatsByParts writes the outcome into an armour and its parts, which
 * may be the one just read, since nothing is read back from the source by then.
 */
#include "client/craft/melting/MeltStats.h"

#include "common/equipment/ArmorPart.h"
#include "common/equipment/BaseArmor.h"
#include "common/equipment/EquipmentFeature.h"
#include "common/player/craft/ArmorCraft.h"
#include "common/util/MathExtensions.h"

namespace Trelvane::Client
{
    using enum EStat;
    using namespace ArmorCraft;

    MeltStats::MeltStats(const BaseArmor& armor, std::span<const EStat> gains, const Choice& choice)
        : primal_{{Durability, armor.Durability()},  {Red, armor.FireShield},     {Blue, armor.IceShield},
                  {Yellow, armor.ElectricityShield}, {Casin, armor.Casing()},     {Weight, armor.Weight},
                  {Anomality, armor.Anomality},      {Slot, armor.ModulesCount()}},
          extended_(primal_)
    {
        for (const auto stat : gains)
            Gain(stat, choice);
        if (const auto shared = choice.SharedShield)
        {
            // Taken before the loop puts the shared shield back. If Red went from 100 to 120, Blue
            // and Yellow get 10 each on top of their own gains, and Red returns to 100.
            const float resistPribavka = (extended_[*shared] - primal_[*shared]) / 2;
            for (const auto shield : {Red, Blue, Yellow})
                extended_[shield] = shield == shared ? primal_[shield] : extended_[shield] + resistPribavka;
        }
    }

    void MeltStats::Gain(EStat stat, const Choice& choice)
    {
        constexpr float MostSlots = 16;
        auto& value = extended_[stat];
        // Proportional gains are taken from the primal value, so two of the same stat add up and
        // do not compound.
        const float primal = primal_[stat];
        // A case that returns skips the price coefficient below; one that breaks raises it, even
        // where the clamp left the value as it was.
        switch (stat)
        {
        case Durability: value += DurabilityGain * primal; return;
        case Casin: value += CasingGain; return;
        case Slot: value = std::min(value + 1, MostSlots); return;
        case Weight: value += (choice.IsDegradeWeight ? -WeightGain : WeightGain) * primal; break;
        case Anomality:
            value = std::clamp<float>(value + (choice.IsDegradeAnomality ? -AnomalityGain : AnomalityGain), 0,
                                      MostAnomality);
            break;
        default: value += ShieldGain * primal;
        }
        meltCoeff_ += PriceGain; // these do not count in the price by themselves
    }

    void MeltStats::RecalculateStatsByParts(BaseArmor& arm, const EquipmentComplect* complect) const
    {
        const auto whole = [this](EStat stat) { return ToIntTruncated(ExtendValue(stat)); };
        // A part of 30 becomes 33 when the total goes from 100 to 110. A total of 0 has no ratio,
        // so the part stays as it is.
        const auto scaled = [](int value, float to, float from)
        { return from > 0 ? MathExtensions::Round(static_cast<float>(value) * to / from) : value; };
        arm.Anomality = static_cast<float>(whole(Anomality));
        arm.Weight = static_cast<float>(whole(Weight));
        arm.IceShield = whole(Blue);
        arm.FireShield = whole(Red);
        arm.ElectricityShield = whole(Yellow);
        arm.MeltPriceCoef = meltCoeff_;
        for (const auto& part : arm.ArmorParts)
        {
            part->Base = scaled(part->Base, ExtendValue(Durability), PrimalValue(Durability));
            part->Casing = scaled(part->Casing, ExtendValue(Casin), PrimalValue(Casin));
        }
        AddModules(arm);
        // Parts are rounded singly and may miss the total: three of 10 grown from 30 to 32 become
        // 11 each, and the chest gives back 1. It also takes the whole gain when there was no
        // casing to scale.
        arm.GetPart(EArmorPart::Chest)->Casing += whole(Casin) - arm.Casing();
        if (complect && !arm.Complects.empty())
        {
            arm.Complects.front()->Id = complect->Id;
            arm.Complects.front()->Target = complect->Target;
        }
        arm.UpdateDurability();
    }

    // Round and round the parts, as long as the last of them takes one.
    void MeltStats::AddModules(BaseArmor& arm) const
    {
        int left = ToIntTruncated(ExtendValue(Slot)) - ToIntTruncated(PrimalValue(Slot));
        for (bool hasTaken = true; hasTaken;)
        {
            hasTaken = false;
            for (const auto& part : arm.ArmorParts)
            {
                // Overwritten by each part, so the last one decides whether another round follows.
                hasTaken = left > 0 && part->MaxModulesCount < MostModules(part->ArmorPartType);
                part->MaxModulesCount += hasTaken;
                left -= hasTaken;
            }
        }
    }

    int MeltStats::StarsFor(int gain, int price)
    {
        // Whole tenths of the old price: a gain of 250 on 1000 gives 2 stars, 300 or more gives 3,
        // and a loss gives 0.
        constexpr int TenthsForAStar = 10, MostStars = 3;
        return price > 0 ? std::clamp(gain * TenthsForAStar / price, 0, MostStars) : 0;
    }
}
