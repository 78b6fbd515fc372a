/*
 * Decides which modules a part takes and moves them in and out. InsertModule and RemoveModule
 * settle their refusals first, so a refused call leaves Modules unchanged; TakeOut then removes
 * what leaves and reports it in the result. MaxModulesCount includes the slots a doubler adds, so
 * both reckon with Slots before one goes. InsertModule does not ask CanEquip: whether a module
 * fits is a separate question for the caller.
 */
#include "common/equipment/ArmorPart.h"

#include <algorithm>
#include <stdexcept>

#include "common/equipment/modules/BaseModule.h"
#include "common/equipment/modules/SpecModulesExt.h"
#include "common/texts/FixedTexts.h"
#include "common/texts/TextResource.h"
#include "common/util/EnumsExtensions.h"

namespace Trelvane::Common
{
    // Left and right share one place: a module for Hands fits LeftHand and RightHand alike. A part
    // outside the six throws.
    bool ArmorPart::CanEquip(EModuleInsertTo to) const
    {
        switch (ArmorPartType)
        {
        case EArmorPart::Chest: return to == EModuleInsertTo::Chest;
        case EArmorPart::Back: return to == EModuleInsertTo::Back;
        case EArmorPart::LeftHand:
        case EArmorPart::RightHand: return to == EModuleInsertTo::Hands;
        case EArmorPart::LeftLeg:
        case EArmorPart::RightLeg: return to == EModuleInsertTo::Legs;
        default: throw std::out_of_range("no modules for the part " + NameOf(ArmorPartType));
        }
    }

    // Also refuses a type the part already holds, which InsertModule would replace instead. The
    // combination plays no role here; the static overload judges it.
    bool ArmorPart::CanEquip(const BaseModule& module, EWeaponCombination) const
    {
        return CanEquip(module.InsertTo) &&
               std::ranges::none_of(Modules, [&](const auto& own) { return own->Type == module.Type; });
    }

    bool ArmorPart::CanEquip(EModuleType type, EWeaponCombination combination)
    {
        using enum EWeaponCombination;
        const auto isOneOf = [combination](auto... allowed) { return ((combination == allowed) || ...); };
        switch (type)
        {
        case EModuleType::AimLocker: return isOneOf(Sword, Riffle, Staff);
        case EModuleType::RudeStriker: return isOneOf(SwordTwoHand, RiffleTwoHand, StaffTwoHand);
        case EModuleType::MonomerScanner: return isOneOf(RiffleTwoHand);
        case EModuleType::VoidConstructor: return isOneOf(StaffStaff);
        // Types without a case fit any combination.
        default: return true;
        }
    }

    float ArmorPart::GetPartOfValueByType(float value) const
    {
        if (ArmorPartType == EArmorPart::None)
            throw std::out_of_range("no share for the part None");
        return value * EnumsExtensions::GetArmorPartCoef(ArmorPartType);
    }

    namespace
    {
        void TakeOut(ArmorPart& part, const Ref<BaseModule>& module, ModuleInsertRemoveOperationResult& result)
        {
            // Erasing shifts the list, so module must be the caller's own copy and not a reference
            // into part.Modules.
            std::erase(part.Modules, module);
            result.Old.push_back(module);
            SpecModulesExt::RemoveDoubler(part, *module, result);
        }
    }

    ModuleInsertRemoveOperationResult ArmorPart::InsertModule(const Ref<BaseModule>& module, int index)
    {
        using Result = ModuleInsertRemoveOperationResult;
        if (std::ranges::any_of(Modules, [&](const auto& own) { return own->_id == module->_id; }))
            return Result(TextResource::ModuleAlreadyInserted);
        const bool isSlot = index >= 0 && index < MaxModulesCount;
        // A slot number in range needs no check for a full part: there it points at a taken slot,
        // whose module leaves.
        if (!isSlot && static_cast<int>(Modules.size()) >= MaxModulesCount)
            return Result(TextResource::YouCanTInsertAnyModules);

        // A module of the same type makes room unless it is sealed, and the one in the wanted slot always does. Both
        // are looked up before anything moves.
        const auto same = std::ranges::find(Modules, module->Type, &BaseModule::Type);
        if (same != Modules.end() && (*same)->Sealed)
            return Result(TextResource::CanTRemoveModuleBecauseItIsSealed);
        std::vector<Ref<BaseModule>> leaving;
        if (same != Modules.end())
            leaving.push_back(*same);
        const bool isTaken = index >= 0 && index < static_cast<int>(Modules.size());
        if (isTaken && Modules[static_cast<size_t>(index)] != (leaving.empty() ? nullptr : leaving.front()))
            leaving.push_back(Modules[static_cast<size_t>(index)]);

        // Slots left after the exchange. With 4 slots, 2 of them from a leaving doubler, and a
        // plain newcomer, 2 remain; 4 modules less 1 leave 3, and 3 >= 2 refuses.
        int slots = MaxModulesCount + SpecModulesExt::Slots(*module);
        for (const auto& old : leaving)
            slots -= SpecModulesExt::Slots(*old);
        if (slots < MaxModulesCount && static_cast<int>(Modules.size() - leaving.size()) >= slots)
            return Result(TextResource::YouCanTInsertAnyModules); // the doubler that would leave still holds others

        Result result;
        result.Success = true;
        for (const auto& old : leaving)
            TakeOut(*this, old, result);
        // Two may have left: with index 2 of three modules and the same type at 0, one module
        // remains and the place becomes 1.
        const int place =
            isTaken ? std::min(index, static_cast<int>(Modules.size())) : static_cast<int>(Modules.size());
        Modules.insert(Modules.begin() + place, module);
        SpecModulesExt::AddDoubler(*this, *module);
        return result;
    }

    // The caller must set result.Success to true beforehand, since the overload below writes it
    // only on a refusal. An unknown id returns false and leaves result as it was.
    bool ArmorPart::RemoveModule(const std::string& id, ModuleInsertRemoveOperationResult& result)
    {
        const auto module =
            std::ranges::find(Modules, id, [](const auto& own) -> const std::string& { return own->_id; });
        if (module == Modules.end())
            return false;
        RemoveModule(Ref<BaseModule>(*module), result);
        return result.Success;
    }

    void ArmorPart::RemoveModule(const Ref<BaseModule>& module, ModuleInsertRemoveOperationResult& result)
    {
        if (module->Sealed)
        {
            result.Success = false;
            result.Message = TextResource::CanTRemoveModuleBecauseItIsSealed;
            return;
        }
        // With 4 slots, 2 of them from this doubler, 4 modules would leave 3 for 2 slots and are
        // refused; 3 modules leave 2 and pass.
        if (const int slots = SpecModulesExt::Slots(*module);
            slots > 0 && std::ssize(Modules) - 1 > MaxModulesCount - slots)
        {
            result.Success = false;
            result.Message = InLanguage("Сначала извлеките модули из дополнительных слотов");
            return;
        }
        TakeOut(*this, module, result);
    }
}
