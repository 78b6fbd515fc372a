/*
 * Implements the features that an item can carry. The template part holds what all kinds share,
 * namely the currencies, the upgrade cost and a plain text, while each kind looks up its own
 * symbol and name by Id. A set bonus does more: for some stats it also draws a target, which then
 * changes its symbol and its full name. The template bodies stand in this source file, so the
 * kinds in use are instantiated here explicitly.
 */
#include "common/equipment/EquipmentFeature.h"

#include <array>

#include <fmt/format.h>

#include "common/equipment/BaseEquipment.h"
#include "common/equipment/weapons/Font.h"
#include "common/player/goods/CurrencyAmmout.h"
#include "common/player/goods/ECurrency.h"
#include "common/texts/TextLocalExt.h"
#include "common/texts/TextResource.h"
#include "common/util/MathExtensions.h"

namespace Trelvane::Common
{
    namespace
    {
        // The pool for Randomize, also handed out by Targets. None must stay out of it, because
        // that value marks a bonus without a target.
        constexpr std::array ComplectTargets{
            EPersonTarget::Turret, EPersonTarget::Wall,   EPersonTarget::Economy,   EPersonTarget::Capsula,
            EPersonTarget::Mutant, EPersonTarget::Ghost,  EPersonTarget::Humanoid,  EPersonTarget::Demon,
            EPersonTarget::Giant,  EPersonTarget::Dragon, EPersonTarget::Conductor, EPersonTarget::Monster,
            EPersonTarget::Eater,  EPersonTarget::Acrid,  EPersonTarget::Mehanizm};

        constexpr std::array ComplectStats{
            EParamType::BodyCharge,     EParamType::BodyMovement, EParamType::BodyVision,   EParamType::MindImmunity,
            EParamType::MindInitiative, EParamType::MindStamina,  EParamType::MagicAttack,  EParamType::RangeAttack,
            EParamType::MeleeAttack,    EParamType::MagicDefence, EParamType::MeleeDefence, EParamType::RangeDefence,
            EParamType::DamageBonus,    EParamType::ArmorBonus};

        // Decides which stats get a target in Randomize; a bonus on any other stat has None.
        bool HasTarget(EParamType id)
        {
            return id == EParamType::DamageBonus || id == EParamType::ArmorBonus;
        }

        // What unblocks a feature of that kind, and what raises its level.
        template <class T>
        constexpr std::pair Currencies{ECurrency::BossHeart, ECurrency::SecretFire};
        // The kinds without a specialisation, EBuff and EEnergyType, use the general pair above. A
        // specialisation must stand before the first use of Currencies for its type.
        template <>
        constexpr std::pair Currencies<ETrigger>{ECurrency::CyberCube, ECurrency::CyberKeys};
        template <>
        constexpr std::pair Currencies<EParamType>{ECurrency::MemorySphere, ECurrency::SoulShard};

        std::string WithSymbol(std::string_view symbol, const std::string& name)
        {
            return std::string(symbol) + " " + name;
        }
    }

    template <class T>
    ECurrency EquipmentFeature<T>::GetHardCurrency()
    {
        return Currencies<T>.first;
    }

    template <class T>
    ECurrency EquipmentFeature<T>::GetSoftCurrency()
    {
        return Currencies<T>.second;
    }

    template <class T>
    CurrencyAmmout EquipmentFeature<T>::GetUpgradeCost() const
    {
        // The price is one piece whatever the level; only the currency changes once the feature is
        // unblocked.
        return {IsBlocked() ? GetHardCurrency() : GetSoftCurrency(), 1};
    }

    template <class T>
    std::string EquipmentFeature<T>::ToString() const
    {
        // The cast keeps the fraction: an X of 1 reads 1, and an X of 6 reads 1.5.
        return fmt::format("{0}: {1} -> {2}", NameOf(Id), X, static_cast<float>(X + 9) / 10);
    }

    // A feature over another enumeration needs a line here too, or the linker will not find the
    // template's methods.
    template struct EquipmentFeature<EParamType>;
    template struct EquipmentFeature<ETrigger>;
    template struct EquipmentFeature<EBuff>;
    template struct EquipmentFeature<EEnergyType>;

    std::span<const EPersonTarget> EquipmentComplect::Targets()
    {
        return ComplectTargets;
    }

    std::span<const EParamType> EquipmentComplect::ComplectsList()
    {
        return ComplectStats;
    }

    EquipmentComplect::EquipmentComplect(EParamType id) : EquipmentFeature(id)
    {
        // Needs Id, which the base constructor has set by now. The default constructor draws
        // nothing and leaves the target at None.
        Randomize();
    }

    // Id stays as it is, so a repeated call can only change the target. It also clears a target
    // that no longer fits after Id was changed.
    void EquipmentComplect::Randomize()
    {
        Target = HasTarget(Id) ? MathExtensions::RandomS(ComplectTargets) : EPersonTarget::None;
    }

    std::string_view EquipmentComplect::GetSymbol() const
    {
        // The target's symbol takes precedence, so a damage bonus and an armour bonus against the
        // same target look alike here; the name tells them apart.
        return Target != EPersonTarget::None ? Font::GetSymbol(Target) : Font::GetSymbol(Id);
    }

    std::string EquipmentComplect::GetName() const
    {
        return TextLocalExt::Name(Id);
    }

    // Unlike GetName, this includes the target, if there is one.
    std::string EquipmentComplect::GetComplectName() const
    {
        const auto name = TextLocalExt::GetTextComplect(Id);
        return Target == EPersonTarget::None ? name : name + " " + TextLocalExt::GetTextComplect(Target);
    }

    std::string EquipmentComplect::GetNameWithSymbol() const
    {
        return WithSymbol(GetSymbol(), GetComplectName());
    }

    std::string EquipmentComplect::GetComplectNameWhithSymbol() const
    {
        return WithSymbol(GetSymbol(), TextResource::Комплект + " " + GetComplectName());
    }

    float EquipmentComplect::GetValue(const BaseEquipment& item) const
    {
        // The same bonus gives more or fewer points depending on the item: a value of 1.5 on an
        // item with a factor of 3 gives 4.5. The call without an argument is the inherited one,
        // which the using declaration in the class keeps visible beside this overload.
        return MathExtensions::Round(GetValue() * static_cast<float>(item.GetComplectZnachimost()), 1);
    }

    std::string_view EquipmentTrigger::GetSymbol() const
    {
        return Font::GetSymbol(Id);
    }

    std::string EquipmentTrigger::GetName() const
    {
        return TextLocalExt::LoadInfo(Id).Info.Name;
    }

    std::string EquipmentTrigger::GetNameWithSymbol() const
    {
        return WithSymbol(GetSymbol(), GetName());
    }

    std::string_view EquipmentSpecAttack::GetSymbol() const
    {
        return Font::GetSymbol(Id);
    }

    std::string EquipmentSpecAttack::GetName() const
    {
        return TextLocalExt::Name(Id);
    }

    std::string EquipmentSpecAttack::GetNameWithSymbol() const
    {
        return WithSymbol(GetSymbol(), GetName());
    }

    std::string_view EquipmentEnergy::GetSymbol() const
    {
        return Font::GetSymbol(Id);
    }

    std::string EquipmentEnergy::GetName() const
    {
        return TextLocalExt::Name(Id);
    }

    std::string EquipmentEnergy::GetNameWithSymbol() const
    {
        // Only the symbol is coloured by the energy; the energy's own text follows the name.
        return WithSymbol(Font::InColor(Energy, GetSymbol()), GetName()) + " " + TextLocalExt::GetText(Energy);
    }
}
