/*
 * Makes armour modules and works out their value, price and texts. A module stores its type,
 * rarity and quality, while the base numbers stay in its BaseModuleType, reached through
 * GetModuleType. GetValue gives the amount for kind and rarity, GetSharpParam adds quality and
 * sharpening, and SetProk stores the result in Value, which effects and texts then read. After a
 * change of rarity or sharpening, Value is therefore out of date until SetProk runs again.
 * Oskvernitj is the exception that changes Value directly.
 */
#include "common/equipment/modules/BaseModule.h"

#include <fmt/format.h>

#include "common/equipment/modules/BaseModuleTypes.h"
#include "common/equipment/weapons/Font.h"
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
    // Keeps a pointer to the given kind, so that kind must outlive the module; the kinds from
    // BaseModuleTypes are static. SetProk runs last because Value depends on the type and rarity
    // set before it. SetRarety and SetProk are virtual, but inside a constructor the versions of
    // this class run, even when a derived object is being built.
    BaseModule::BaseModule(const BaseModuleType& type, ERarety rarety, int prok) : moduleType_(&type)
    {
        Type = type.Type;
        Name = NameOf(Type);
        SetRarety(rarety);
        Anomality = static_cast<float>(Util::Rand(50));
        Weight = static_cast<float>(Util::Rand(10, 30));
        InsertTo = MathExtensions::RandomS(type.AllowedPlace);
        TryAddComplect();
        SetProk(prok < 1 ? Util::GetProk() : prok);
    }

    // In force: BaseModuleType::GenerateModule.
    BaseModule::BaseModule(ERarety rarety, ERarety luck) : BaseModule(RandomizeImpactProperty(luck, rarety), rarety, 0)
    {
    }

    // In force: BaseModuleType::GenerateModule.
    const BaseModuleType& BaseModule::RandomizeImpactProperty(ERarety luck, ERarety rarety)
    {
        // Luck decides the chance group, then rarity removes the kinds whose lowest rarity lies
        // above it. The remaining kinds are drawn from without further weights being passed.
        const auto group = EnumsExtensions::Randomize(luck);
        std::vector<const BaseModuleType*> types;
        for (const auto* type : BaseModuleTypes::All())
            if (type->Chance == group && type->MinRarety <= rarety)
                types.push_back(type);
        // Every group has kinds for regular modules.
        return *MathExtensions::RandomS(types);
    }

    const BaseModuleType* BaseModule::GetModuleType() const
    {
        // Type is a public field and the pointer is not among the listed fields, so the cached
        // kind is checked against Type and looked up again when they differ. The result is nullptr
        // for a type without a row; Chance, GetValue and the text methods dereference it, so Type
        // must name a known kind before they are called.
        if (!moduleType_ || moduleType_->Type != Type)
            moduleType_ = BaseModuleTypes::Type(Type);
        return moduleType_;
    }

    ERarety BaseModule::Chance() const
    {
        return GetModuleType()->Chance;
    }

    int BaseModule::ModuleAnomality() const
    {
        // Indexed by the number of the rarity: number 2 gives 25. Membership is checked first, so
        // a value outside the enum gets 5 and does not read past the array.
        constexpr std::array values{5, 10, 25, 50};
        return IsMember(Rarety) ? values[ToNumber(Rarety)] : 5;
    }

    int BaseModule::ModuleCapacity() const
    {
        constexpr std::array values{1, 2, 5, 10};
        return IsMember(Rarety) ? values[ToNumber(Rarety)] : 5;
    }

    Ref<BaseEquipment> BaseModule::Clone() const
    {
        // The copy takes over the fields together with the cached kind; the lines below then reset
        // what belongs to a single piece. A Value doubled by Oskvernitj is not carried over, since
        // SetProk later computes it from kind, rarity, sharpening and quality.
        auto copy = MakeRef<BaseModule>(*this);
        copy->BeginAnew();
        copy->AutorName.clear();
        copy->Date = Times::Now;
        copy->State = EEquipmentState::Normal;
        copy->Value = 0; // until its quality is set
        copy->Spec = ESpecModule::None;
        return copy;
    }

    void BaseModule::SetRarety(ERarety rarety)
    {
        // Value is not recomputed here. Whoever changes the rarity of a finished module has to
        // call SetProk afterwards, as the constructor does.
        Rarety = rarety;
        if (rarety >= ERarety::Epic)
            TryAddEnergy(Util::Rand() > 0.5 ? EEnergyType::Damage : EEnergyType::Shield);
    }

    float BaseModule::GetTotalPrice() const
    {
        // The base depends on the chance group of the kind, not on the rarity of this module:
        // group number 2 gives 300 + 100 = 400 before the coefficients.
        return GetCostWithCoefficients(static_cast<float>(300 + 50 * ToNumber(Chance())));
    }

    float BaseModule::GetValue() const
    {
        const auto& type = *GetModuleType();
        // Each rarity number adds a fifth of the base percent: 15 percent at rarity number 2 gives
        // 15 * 140 / 100 = 21. The lowest rarity of the kind plays no part here.
        if (type.IsProcent())
            return type.Procent * static_cast<float>(ToNumber(Rarety) * 20 + 100) / 100;
        // Steps count from the lowest rarity of the kind, which is itself step 1. A kind with 2
        // points per step, two rarities above its lowest, has 3 steps and gives 6. A module below
        // the lowest rarity still counts as one step, so the value never drops to zero or under
        // it.
        const int steps = ToNumber(Rarety) - ToNumber(type.MinRarety) + 1;
        return type.Ball * static_cast<float>(std::max(steps, 1));
    }

    float BaseModule::GetSharpParam(int sharp, int) const
    {
        // Sharpening is a percentage on top: with sharp 20 the value is multiplied by 1.2. The
        // character level has no influence on a module, hence the unnamed parameter.
        return GetValue() * GetProkCoefficient() * static_cast<float>(sharp + 100) / 100;
    }

    void BaseModule::SetProk(int prok)
    {
        // Quality is stored first so that the calculations below can see it. Value is then
        // replaced, not adjusted, which also drops a doubling made by Oskvernitj.
        Prok = prok;
        Value = GetSharpParam(Sharpening, 0);
        UpdatePrice();
    }

    // In force: CombatProfile::CalcModules, where intervals get shorter.
    float BaseModule::GetModuleEffect(float baseValue) const
    {
        // Gives the gain alone, without the base: a Value of 15 percent on a base of 200 yields
        // 30. For points the base is ignored.
        return GetModuleType()->IsProcent() ? Value * baseValue / 100 : Value;
    }

    // In force: CharacterEquipment::TotalAnomality.
    float BaseModule::GetTotalAnomality() const
    {
        // Built from rarity and quality; the Anomality field is not read. Rarity number 2 gives 30
        // before the quality coefficient.
        return GetProkCoefficient() * static_cast<float>(ToNumber(Rarety) * 10 + 10);
    }

    std::string BaseModule::GetValueText(int round) const
    {
        // The caller's rounding applies to percents only. Points always use 1, as some kinds grow
        // by just 0.1 per step.
        return GetModuleType()->IsProcent() ? fmt::format("{0}%", MathExtensions::Round(Value, round))
                                            : fmt::format("{0}", MathExtensions::Round(Value, 1));
    }

    std::vector<EquipmentStatInfo> BaseModule::GetStatInfo(const Character&) const
    {
        const auto impact = GetModuleType()->ImpactType;
        return {{std::string(Font::GetSymbol(impact)), TextLocalExt::Name(impact), 0}};
    }

    std::string BaseModule::GetFeaturesIcosString(EIcoGroup group, const std::string& separator) const
    {
        return BaseEquipment::GetFeaturesIcosString(group, separator) + separator +
               StringExtensions::InColor(Font::GetSymbol(GetModuleType()->ImpactType), "0f0");
    }

    std::string BaseModule::GetName() const
    {
        // For a defiled module this word takes the place of the rarity, so the name no longer
        // shows how rare it is.
        return (Spec == ESpecModule::Oskvernenniy ? TextResource::Осквернённый + " " : TextLocalExt::GetTextM(Rarety)) +
               TextLocalExt::Name(Type) + " " + GetComplectName();
    }

    std::string BaseModule::ToString() const
    {
        return fmt::format("MODULE:{0} ({1}: {2}%; Rarety: {3}; Chance: {4}; Insert To: {5}) Price: {6}", Name,
                           NameOf(Type), Value, NameOf(Rarety), NameOf(Chance()), NameOf(InsertTo), Price);
    }

    void BaseModule::Oskvernitj()
    {
        // A module can be defiled only once, and only while it has no other special state;
        // otherwise it is logged and left unchanged. This keeps Value from being doubled again.
        if (Spec != ESpecModule::None)
            return CLog::Error("Cant Oskvernitj: Spec=" + NameOf(Spec));
        Spec = ESpecModule::Oskvernenniy;
        Anomality = 50;
        // The doubling lives in the stored Value alone: a Value of 15 becomes 30, while GetValue
        // still returns the plain amount.
        Value *= 2;
        Sealed = true;
    }
}
