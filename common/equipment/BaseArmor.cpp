/*
 * Builds a random armour and works out its durability, price and texts from its parts. The
 * constructor stores the choices and Init draws the rest: the parts with their Base, the extras of
 * the rarity, the slots, and last the quality through SetProk. UpdateDurability derives the
 * Durability of the parts from Base, quality and sharpening and then refreshes the price, so it
 * must run again when one of these changes. Module calls go to the matching ArmorPart, which
 * settles them. Clone makes an item with parts of its own.
 */
#include "common/equipment/BaseArmor.h"

#include <cmath>

#include <fmt/format.h>

#include "base/Trimmed.h"
#include "common/equipment/combat/CombatProfile.h"
#include "common/equipment/modules/BaseModule.h"
#include "common/equipment/weapons/Font.h"
#include "common/player/MainConstants.h"
#include "common/player/heroes/Character.h"
#include "common/texts/FixedTexts.h"
#include "common/texts/TextLocalExt.h"
#include "common/texts/TextResource.h"
#include "common/util/EnumsExtensions.h"
#include "common/util/MathExtensions.h"
#include "common/util/StringExtensions.h"
#include "common/util/Util.h"

namespace Trelvane::Common
{
    namespace
    {
        // The text and OnKill must use the same pair, or the text would promise another kill than
        // the one that counts.
        constexpr int KillsToFirstComplect = 6'000;
        constexpr int KillsToSecondComplect = 60'000;

        // What an armour of each weight class starts with.
        struct Frame
        {
            int LeastWeight, WeightEnd;
            int Durability;
        };

        // Types other than Medium and Heavy take the lightest frame.
        Frame FrameOf(EArmorType type)
        {
            switch (type)
            {
            case EArmorType::Medium: return {400, 600, 400};
            case EArmorType::Heavy: return {800, 1100, 600};
            default: return {200, 350, 200};
            }
        }
    }

    BaseArmor::BaseArmor(EArmorType type, ERarety rarety, int prok, EArmorStructure structure, EHeroRace race)
    {
        ArmorType = type;
        Race = race;
        Rarety = rarety;
        IsScheme = true;
        Charges = 100;
        Prok = prok < 1 ? Util::GetProk() : prok;
        StructureType = structure;
        Anomality = static_cast<float>(Util::Rand(50));
        // Init reads the type, race, rarity, structure and prok, so it comes after them.
        Init();
    }

    void BaseArmor::Init()
    {
        const auto frame = FrameOf(ArmorType);
        const int type = ToNumber(ArmorType);
        Weight = static_cast<float>(Util::Rand(frame.LeastWeight, frame.WeightEnd));
        InitializeArmorParts(frame.Durability, Util::Rand(10, 20) + 5 * ToNumber(Rarety));
        SetRarety(Rarety);
        // Needs the parts made above. Type number 1 draws with the bounds 2 and 4, number 2 with 3
        // and 6.
        AddModules(Util::Rand(type + 1, 2 * type + 2));
        TryAddComplect();
        NewName();
        // The shields take the frame's number as it is, without quality: 400 each for Medium.
        FireShield = IceShield = ElectricityShield = frame.Durability;
        // Last, because it computes durability and price from the parts, casing and slots set
        // above.
        SetProk(Prok);
    }

    // Appends to ArmorParts, so a second call would double the parts. Shares are rounded one by
    // one, so their sum can miss the whole by a little.
    void BaseArmor::InitializeArmorParts(int durability, int casing)
    {
        using enum EArmorPart;
        for (const auto type : {Back, Chest, EArmorPart::RightHand, EArmorPart::LeftHand, RightLeg, LeftLeg})
        {
            auto part = MakeRef<ArmorPart>(type);
            part->Base = MathExtensions::Round(part->GetPartOfValueByType(static_cast<float>(durability)));
            part->Casing = casing;
            ArmorParts.push_back(part);
        }
    }

    // Spreads slots over the parts: the back takes any number, the chest four, the others two.
    void BaseArmor::AddModules(int count)
    {
        // A draw that hits a full part is spent too, so the loop ends after 100 draws at the
        // latest; slots not placed by then are dropped.
        for (int draw = 0; draw < 100 && count > 0; ++draw)
        {
            auto& part = *MathExtensions::RandomS(ArmorParts);
            const bool isBack = part.ArmorPartType == EArmorPart::Back;
            const int most = part.ArmorPartType == EArmorPart::Chest ? 4 : 2;
            if (!isBack && part.MaxModulesCount >= most)
                continue;
            ++part.MaxModulesCount;
            --count;
        }
    }

    int BaseArmor::ModulesCount() const
    {
        int slots = 0;
        for (const auto& part : ArmorParts)
            slots += part->MaxModulesCount;
        return slots;
    }

    int BaseArmor::Casing() const
    {
        int sum = 0;
        for (const auto& part : ArmorParts)
            sum += part->Casing;
        // The average with its fraction cut off: 100 over six parts gives 16. Without parts it is
        // 0, which avoids a division by zero.
        return ArmorParts.empty() ? 0 : sum / static_cast<int>(ArmorParts.size());
    }

    int BaseArmor::Durability() const
    {
        int sum = 0;
        for (const auto& part : ArmorParts)
            sum += part->Durability;
        return sum;
    }

    int BaseArmor::AttackAngle() const
    {
        // Type number 0 gives 180, 1 gives 120 and 2 gives 60; a value outside the enum gives 0.
        return IsMember(ArmorType) ? 180 - 60 * ToNumber(ArmorType) : 0;
    }

    Ref<BaseEquipment> BaseArmor::Clone() const
    {
        auto copy = MakeRef<BaseArmor>(*this);
        copy->BeginAnew();
        copy->AutorName.clear();
        // The copied list still points at the parts of the original; new parts keep a module
        // change in one armour out of the other.
        copy->ArmorParts = CopyParts(ArmorParts);
        copy->IsScheme = false;
        copy->StarsForCraft = copy->StarsForMelt = copy->StarsForFiering = 0;
        copy->Charges = 0;
        copy->MeltPriceCoef = 0;
        copy->KillCount = 0;
        return copy;
    }

    std::string BaseArmor::GetKillsToNextComplectString() const
    {
        return BaseEquipment::GetKillsToNextComplectString(KillCount, KillsToFirstComplect, KillsToSecondComplect);
    }

    bool BaseArmor::OnKill()
    {
        // Counts first, so the kill being reported is part of the number compared.
        return BaseEquipment::OnKill(++KillCount, KillsToFirstComplect, KillsToSecondComplect);
    }

    // The gifts add up: a Legend gets the special attack, the energy and the ability. The
    // comparisons rely on the order of ERarety, and a lower rarity takes nothing away here.
    void BaseArmor::SetRarety(ERarety rarety)
    {
        Rarety = rarety;
        if (rarety >= ERarety::Rare)
            TryAddSpecialAttack(GetSpecial(StructureType));
        if (rarety >= ERarety::Epic)
            TryAddEnergy();
        if (rarety >= ERarety::Legend)
            TryAddAbility();
    }

    EBuff BaseArmor::GetSpecial(EArmorStructure structure)
    {
        switch (structure)
        {
        case EArmorStructure::Metall: return EBuff::ArmorMetall;
        case EArmorStructure::Plastic: return EBuff::ArmorPlastmass;
        case EArmorStructure::Crystal: return EBuff::ArmorCristall;
        case EArmorStructure::Crystometall: return EBuff::ArmorMetalCrist;
        case EArmorStructure::CrystoPlastic: return EBuff::ArmorCristallPlast;
        default: return EBuff::ArmorMetalPlast;
        }
    }

    void BaseArmor::TryAddEnergy()
    {
        // Calling SetRarety again must not add the three shields twice.
        if (!Energy.empty())
            return;
        for (const auto color : {EEnergy::Fire, EEnergy::Ice, EEnergy::Electro})
        {
            Energy.push_back(MakeRef<EquipmentEnergy>(EEnergyType::Shield));
            Energy.back()->Energy = color;
        }
    }

    Ref<EquipmentEnergy> BaseArmor::GetEquipmentEnergy(EEnergy energy) const
    {
        const auto found = std::ranges::find(Energy, energy, &EquipmentEnergy::Energy);
        return found == Energy.end() || energy == EEnergy::None ? nullptr : *found;
    }

    // ---- durability and price ----

    float BaseArmor::GetDurabilityCoef(int sharp) const
    {
        // Sharpening is a percentage on top: 20 makes 1.2 times the quality coefficient.
        return GetProkCoefficient() * static_cast<float>(sharp + 100) / 100;
    }

    void BaseArmor::SetProk(int prok)
    {
        Prok = prok;
        UpdateDurability();
    }

    void BaseArmor::UpdateDurability()
    {
        // Starts from Base, so repeated calls do not pile up: Base 100, quality coefficient 1.5
        // and sharpening 10 give 165. The price reads Durability and so comes after.
        for (const auto& part : ArmorParts)
            part->Durability = MathExtensions::Round(GetDurabilityCoef(Sharpening) * static_cast<float>(part->Base));
        UpdatePrice();
    }

    // Answers for a sharpening the armour need not have, without changing it. The sum is not
    // rounded, so it can differ slightly from Durability().
    float BaseArmor::GetSharpParam(int sharp, int) const
    {
        int base = 0;
        for (const auto& part : ArmorParts)
            base += part->Base;
        return GetDurabilityCoef(sharp) * static_cast<float>(base);
    }

    float BaseArmor::GetDurability(const Character& character) const
    {
        return static_cast<float>(Durability()) * MainConstants::GetEquipmentLevelMod(character.Level);
    }

    float BaseArmor::GetDurabilityDps(const Character& character) const
    {
        return GetDurability(character) * character.CombatProfile->Common.GetDurabilityDpsCoef();
    }

    float BaseArmor::GetTotalPrice() const
    {
        const int type = ToNumber(ArmorType), slots = ModulesCount();
        const float durability = static_cast<float>(Durability()) / 300 + 1;
        // Slots count squared. With type number 1, durability 600, 5 slots and casing 16, the base
        // is 3 * (50 / 70 + 1) * 5000 * 4 * 0.15, about 15429.
        const float modules = static_cast<float>(2 * slots * slots) / static_cast<float>(30 * type + 40) + 1;
        const float base = durability * modules * static_cast<float>(1500 * type + 3500) *
                           std::sqrt(static_cast<float>(Casing())) * 0.15f;
        float price = GetCostWithCoefficients(base) * (MeltPriceCoef + 1);
        // Module prices join after the coefficients, so these do not raise them; modules in
        // damaged parts count too.
        for (const auto& module : GetModules(false))
            price += static_cast<float>(module->Price);
        return price;
    }

    int BaseArmor::GetBasePrice() const
    {
        // Builds a whole new Regular armour of the same type and prok for its price. Casing and
        // slots are drawn anew, so two calls can differ.
        return BaseArmor(ArmorType, ERarety::Regular, Prok, EArmorStructure::Metall, EHeroRace::Admar).Price;
    }

    EElementColor BaseArmor::GetColor() const
    {
        // Electricity wins a tie at the top, so a new armour with equal shields is Yellow; fire
        // must beat ice outright.
        if (ElectricityShield >= FireShield && ElectricityShield >= IceShield)
            return EElementColor::Yellow;
        return FireShield > IceShield ? EElementColor::Red : EElementColor::Blue;
    }

    // ---- parts and modules ----

    std::vector<Ref<ArmorPart>> BaseArmor::CopyParts(const std::vector<Ref<ArmorPart>>& parts)
    {
        auto copies = DeepCopy(parts);
        // New ids, because InsertModule tells modules apart by _id and refuses one the part
        // already holds.
        for (const auto& part : copies)
            for (const auto& module : part->Modules)
                module->NewId();
        return copies;
    }

    Ref<ArmorPart> BaseArmor::GetPart(EArmorPart type) const
    {
        const auto part = std::ranges::find(ArmorParts, type, &ArmorPart::ArmorPartType);
        return part == ArmorParts.end() ? nullptr : *part;
    }

    std::vector<Ref<BaseModule>> BaseArmor::GetModules(bool onlyActive) const
    {
        std::vector<Ref<BaseModule>> modules;
        // With onlyActive, a part whose modules are out of action gives none.
        for (const auto& part : ArmorParts)
            if (!onlyActive || !part->IsModulesDamaged)
                modules.insert(modules.end(), part->Modules.begin(), part->Modules.end());
        return modules;
    }

    ModuleInsertRemoveOperationResult BaseArmor::InsertModule(EModulePlace place, const Ref<BaseModule>& module)
    {
        return InsertModule(EnumsExtensions::GetModuleInsertPlace(place), module,
                            EnumsExtensions::GetModuleInsertIndex(place));
    }

    ModuleInsertRemoveOperationResult BaseArmor::InsertModule(EArmorPart type, const Ref<BaseModule>& module, int index)
    {
        if (ArmorParts.empty())
            return ModuleInsertRemoveOperationResult(TextResource::ArmorPartsIsNull);
        const auto part = GetPart(type);
        return part ? part->InsertModule(module, index)
                    : ModuleInsertRemoveOperationResult(TextResource::ArmorPartNotFound);
    }

    ModuleInsertRemoveOperationResult BaseArmor::RemoveModule(const std::string& moduleId)
    {
        if (ArmorParts.empty())
            return ModuleInsertRemoveOperationResult(TextResource::PartsIsNull);
        for (const auto& part : ArmorParts)
            for (const auto& module : part->Modules)
                if (module->_id == moduleId)
                {
                    ModuleInsertRemoveOperationResult result;
                    // Set first, since the part writes Success only when it refuses.
                    result.Success = true;
                    // A copy of the reference, because the part erases the one the loop stands on;
                    // returning at once keeps the loops from going on over the changed list.
                    part->RemoveModule(Ref<BaseModule>(module), result);
                    return result;
                }
        return ModuleInsertRemoveOperationResult(TextResource::ModuleForRemoveIsNotFound);
    }

    // ---- texts ----

    void BaseArmor::NewName()
    {
        Name = NameOf(Race) + NameOf(ArmorType);
    }

    std::string BaseArmor::GetPath() const
    {
        return Name.empty() ? NameOf(Race) + NameOf(ArmorType) : Name;
    }

    std::string BaseArmor::GetName() const
    {
        return Trimmed(TextLocalExt::GetTextG(Rarety) + " " + TextLocalExt::GetText(ArmorType) + " " +
                       InLanguage("броня") + " " + GetComplectName()); // the commonest rarity has no word
    }

    std::vector<EquipmentStatInfo> BaseArmor::GetStatInfo(const Character&) const
    {
        // The three shields share one label and differ by its colour: red, blue, yellow.
        const auto shield = [](const char* color) { return StringExtensions::InColor(TextResource::Щит, color); };
        return {{std::string(Font::Durability), TextResource::Прочность, Durability()},
                {std::string(Font::Modules), TextResource::Модули, ModulesCount()},
                {std::string(Font::Casing), TextResource::Кейсинг, Casing()},
                {std::string(Font::Shields), shield("f00"), FireShield},
                {std::string(Font::Shields), shield("00f"), IceShield},
                {std::string(Font::Shields), shield("ff0"), ElectricityShield}};
    }

    std::string BaseArmor::ToString() const
    {
        const auto race = NameOf(Race);
        if (ArmorParts.empty())
            return fmt::format("ARMOR: {0} {1} ArmorParts == null", race, "BaseArmor");
        std::string durability, casing, slots;
        for (const auto& part : ArmorParts)
        {
            const auto type = NameOf(part->ArmorPartType);
            const bool isChest = part->ArmorPartType == EArmorPart::Chest;
            // The part's share of the total through its coefficient, not its own Durability field.
            durability += fmt::format(" *{0:.2f}* ", part->GetPartOfValueByType(static_cast<float>(Durability())));
            casing += fmt::format(" *{0}={1}* ", type, Casing());
            slots += fmt::format(" *{0}={1}* ", type, isChest ? ModulesCount() : 0);
        }
        return fmt::format("ARMOR: {0} {1} [Durability:{2}, TOTAL:{3}]  [ModulesStrenght:{4}];  [Modules count:{5}];  "
                           "[Anomality:{6}]; Rarety:{7}; Prok:{8}; Weight:{9}, Price: {10}; Structure:{11}; "
                           "[EnergyResist: red:{12}; blue:{13}; yellow:{14}];",
                           race, "BaseArmor", durability, Durability(), casing, slots, Anomality, NameOf(Rarety), Prok,
                           Weight, Price, NameOf(StructureType), FireShield, IceShield, ElectricityShield);
    }
}
