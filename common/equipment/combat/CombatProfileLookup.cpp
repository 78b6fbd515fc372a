/*
 * Finds a stat of a profile by its kind and prints lists of stats as tab-separated text.
 * GetAttribute first looks for a field in the profile's parts and returns a reference to it, or a
 * view joining several fields; failing that, it builds a separate object from the hero or from a
 * calculation. The list methods walk the same parts through ForEach, so their order follows the
 * order in which VisitFields passes the fields. The hero behind character_ may be absent, and the
 * methods that need one then return a marker, a default or an empty result. References to fields
 * do not keep the profile alive, so it must outlive them.
 */
#include <fmt/format.h>

#include "common/equipment/CharacterEquipment.h"
#include "common/equipment/abilities/CharacteristicsGroup.h"
#include "common/equipment/combat/CombatProfile.h"
#include "common/equipment/weapons/Font.h"
#include "common/player/MainConstants.h"
#include "common/player/heroes/Character.h"
#include "common/texts/TextLocalExt.h"
#include "common/util/CLog.h"
#include "common/util/EnumsExtensions.h"

// Any stat of a profile by its kind, and the texts that list them.
namespace Trelvane::Common
{
    namespace
    {
        template <class T>
        constexpr bool IsAttribute = std::is_base_of_v<IAttribute, T>;

        // A stat of the profile itself: the reference does not own it.
        template <class T>
        Ref<T> Own(T& atribute)
        {
            // An empty owner with a raw pointer makes a reference that never deletes the field,
            // which lives inside the profile. It dangles once the profile is gone.
            return Ref<T>(Ref<void>(), &atribute);
        }

        // Calls `visit` with every stat of a part of the profile, in the order of its fields.
        template <class Part, class Visit>
        void ForEach(Part& part, Visit visit)
        {
            const auto one = [&](auto& field)
            {
                // Parts may also hold fields that are not stats. The check runs at compile time,
                // so `visit` is never compiled for them and may rely on the stat interface.
                if constexpr (IsAttribute<std::remove_reference_t<decltype(field)>>)
                    visit(field);
            };
            // The fold over the comma operator runs the fields from left to right, which is what
            // keeps the order stable for the lists and tables below.
            auto all = [&](const char*, auto&... fields) { (one(fields), ...); };
            part.VisitFields(all);
        }

        // The stat of that kind, seen as a T.
        template <class T, class Part>
        T* Find(Part& part, EParamType type)
        {
            // Stays nullptr when nothing matches, so callers can go on to the next part.
            T* found = nullptr;
            ForEach(part,
                    [&](auto& atribute)
                    {
                        // A field whose type does not derive from T is skipped even if its kind
                        // matches. Asking for Atribute and then for IAttribute can therefore give
                        // different answers, and GetAttribute uses this for the hands. The first
                        // match wins.
                        if constexpr (std::is_base_of_v<T, std::remove_reference_t<decltype(atribute)>>)
                            if (!found && atribute.T == type)
                                found = &atribute;
                    });
            return found;
        }

        // Wraps a computed number in a new object. Changing that object does not reach the profile
        // or the hero.
        Ref<Atribute> ReadOnly(EParamType type, float value)
        {
            CLOG(WriteOnce, fmt::format("Readonly Attribute: {0} ({1})", NameOf(type), value));
            return MakeRef<Atribute>(type, value);
        }

        // The characteristic of a kind; nullptr for any other stat.
        Characteristic CharacteristicsGroup::* CharacteristicOf(EParamType type)
        {
            // Gives a pointer to member rather than a value, so the caller can apply it to the
            // group of whichever hero it has.
            switch (type)
            {
            case EParamType::CharPower: return &CharacteristicsGroup::Power;
            case EParamType::CharSpeed: return &CharacteristicsGroup::Speed;
            case EParamType::CharIntellect: return &CharacteristicsGroup::Intellect;
            case EParamType::CharEndurance: return &CharacteristicsGroup::Endurance;
            case EParamType::CharDexterity: return &CharacteristicsGroup::Dexterity;
            case EParamType::CharWisdom: return &CharacteristicsGroup::Wisdom;
            default: return nullptr;
            }
        }

        // The kind under which the profile keeps a stat that has several names.
        EParamType MainName(EParamType type)
        {
            // Several names may lead to one stat: MagicDamage and RangeDamage both find the
            // RangeDamage field. The stat found carries its main name, not the one that was asked
            // for.
            switch (type)
            {
            case EParamType::CriticalDamage:
            case EParamType::CriticalMod: return EParamType::StavkaCritical;
            case EParamType::Anomality: return EParamType::TotalAnomaly;
            case EParamType::EquipmentEnergy: return EParamType::EnergyDamage;
            case EParamType::MagicDamage: return EParamType::RangeDamage;
            case EParamType::Charger: return EParamType::RangeHolder;
            default: return type;
            }
        }
    }

    // The order of the steps is the rule here: Common, Attack, the hands, the body parts, the
    // hero's characteristics, and last the reckoned values. A kind found early hides any later
    // source.
    Ref<IAttribute> CombatProfile::GetAttribute(EParamType type)
    {
        // Only the field searches use the main name; the steps after them go by the name as asked.
        const auto kind = MainName(type);
        if (auto* atribute = Find<IAttribute>(Common, kind))
            return Own(*atribute);
        if (auto* atribute = Find<IAttribute>(Attack, kind))
            return Own(*atribute);
        // A plain stat of the hands is answered for both at once, right hand first. The left one
        // is dereferenced without a test, which relies on both hands holding the same kinds.
        if (auto* right = Find<Atribute>(RightHand, kind))
            return MakeRef<MultyAtribute>(std::vector{Own(*right), Own(*Find<Atribute>(LeftHand, kind))});
        // Reached by hand stats that are IAttribute but not Atribute; these come from the right
        // hand alone.
        if (auto* named = Find<IAttribute>(RightHand, kind))
            return Own(*named);
        if (type == EParamType::Durability || type == EParamType::Casing)
        {
            // The view refers to the six body parts themselves, not to copies of them.
            auto view = MakeRef<MultyAtribute>();
            for (auto* part :
                 {&Common.Chest, &Common.Back, &Common.RightHand, &Common.LeftHand, &Common.RightLeg, &Common.LeftLeg})
                view->Atributes.push_back(Own<Atribute>(*part));
            return view;
        }
        if (const auto characteristic = CharacteristicOf(type))
        {
            // Without a hero the caller still gets an object of the right kind, so the result need
            // not be tested for null.
            if (!character_)
                return MakeRef<Atribute>(type);
            const auto& own = (*character_->Characteristics).*characteristic;
            // Percent and value are copied at this moment; later changes to the hero do not show
            // in the result.
            return MakeRef<Atribute>(type, static_cast<float>(own.Percent), static_cast<float>(own.Value()));
        }
        return Reckon(type);
    }

    // The last resort of GetAttribute, for kinds that no field holds. Values are worked out at the
    // time of the call. A missing hero gives -1 and an unknown kind -2, so these numbers are
    // markers, not amounts.
    Ref<IAttribute> CombatProfile::Reckon(EParamType type) const
    {
        const auto ofHero = [&](auto get)
        { return ReadOnly(type, character_ ? static_cast<float>(get(*character_)) : -1.0f); };
        // Runs the given method once for each hand and joins the two results, right hand first, in
        // the same shape GetAttribute gives for stored hand stats.
        const auto ofHands = [&](auto get)
        {
            const auto one = [&](const Hand& hand) { return ReadOnly(type, (this->*get)(hand)); };
            return MakeRef<MultyAtribute>(std::vector{one(RightHand), one(LeftHand)});
        };
        switch (type)
        {
        case EParamType::CommonXp: return ofHero([](const Character& hero) { return hero.Experience; });
        case EParamType::Destiny: return ofHero([](const Character& hero) { return hero.Levelup.Destiny; });
        case EParamType::Foresight: return ofHero([](const Character& hero) { return hero.Levelup.Foresight; });
        // This is the Endurance of the hero's level-up data; the characteristic of that name has
        // its own kind, CharEndurance, and is answered before this point.
        case EParamType::Endurance: return ofHero([](const Character& hero) { return hero.Levelup.Endurance; });
        case EParamType::DurabilityDPS: return ReadOnly(type, Common.GetDurabilityDps());
        case EParamType::ActiveTriggers: return ReadOnly(type, GetActiveTriggers());
        case EParamType::ActiveModules: return ReadOnly(type, GetActiveModules());
        case EParamType::ActiveComplects: return ReadOnly(type, GetActiveComplects());
        case EParamType::ActiveAttributes: return ReadOnly(type, GetActiveAttributes());
        case EParamType::MeleeDPS: return ofHands(&CombatProfile::GetMeleeDPS);
        case EParamType::RangeDPS: return ofHands(&CombatProfile::GetRangeMagicDPS);
        case EParamType::StavkaWeaknessChance: return ReadOnly(type, Common.Weakness.P);
        case EParamType::StavkaCriticalChance: return ReadOnly(type, Common.Critical.P);
        case EParamType::StavkaExtensionChance: return ReadOnly(type, Common.Extension.P);
        case EParamType::StavkaDodgeChance: return ReadOnly(type, Common.Dodge.P);
        case EParamType::StavkaReversalChance: return ReadOnly(type, Common.Reversal.P);
        case EParamType::StavkaRefillChance: return ReadOnly(type, Common.Refill.P);
        // Never the -1 marker for want of a hero, since GetDamageCoef30 falls back on combat
        // potential.
        case EParamType::SpellForce: return ReadOnly(type, GetDamageCoef30());
        default: CLog::Error(fmt::format("Unexpected Attribute: {0} ({0})", NameOf(type))); return ReadOnly(type, -2);
        }
    }

    // Works through GetAttribute, so a coefficient lasts only for kinds that lead to the profile's
    // own fields. For characteristics and reckoned values it is set on a temporary object.
    void CombatProfile::SetValueCoef(int coef, std::span<const EParamType> atributes)
    {
        for (const auto type : atributes)
            GetAttribute(type)->SetCoef(static_cast<float>(coef));
    }

    // The list holds references to the fields, not copies, so a change made through it changes the
    // part.
    template <class Part>
    std::vector<Ref<IAttribute>> CombatProfile::GetAttributes(Part& part)
    {
        std::vector<Ref<IAttribute>> atributes;
        ForEach(part, [&](IAttribute& atribute) { atributes.push_back(Own(atribute)); });
        return atributes;
    }

    template <class Part>
    void CombatProfile::SetAtributes(const std::vector<Ref<IAttribute>>& data, Part& part)
    {
        ForEach(part,
                [&](auto& atribute)
                {
                    using T = std::remove_reference_t<decltype(atribute)>;
                    // Stats are matched by kind, not by position, so the data may come in any
                    // order; of duplicates the first is used. A field whose kind is missing from
                    // the data keeps its value.
                    const auto same = std::ranges::find(data, atribute.T, &IAttribute::GetParamType);
                    if (same == data.end())
                        return;
                    // Copies only when the source has the field's own type or one derived from it;
                    // otherwise the field is left as it was. The assignment copies the value, so
                    // the part does not stay tied to the data.
                    if (const auto* value = dynamic_cast<const T*>(same->get()))
                        atribute = *value;
                });
    }

    // The template bodies live in this source file, so other sources can link only to the part
    // types named here. A new kind of part needs its own pair of lines.
    template std::vector<Ref<IAttribute>> CombatProfile::GetAttributes(CombatCommon&);
    template std::vector<Ref<IAttribute>> CombatProfile::GetAttributes(CombatAttack&);
    template std::vector<Ref<IAttribute>> CombatProfile::GetAttributes(Hand&);
    template void CombatProfile::SetAtributes(const std::vector<Ref<IAttribute>>&, CombatCommon&);
    template void CombatProfile::SetAtributes(const std::vector<Ref<IAttribute>>&, CombatAttack&);
    template void CombatProfile::SetAtributes(const std::vector<Ref<IAttribute>>&, Hand&);

    // Takes in the right hand only. ToStringParams prints the left one separately, and
    // GetProfileCalcStages relies on the fixed order to line up its columns.
    std::vector<Ref<IAttribute>> CombatProfile::GetAllAttributes()
    {
        auto all = GetAttributes(Common);
        std::ranges::copy(GetAttributes(Attack), std::back_inserter(all));
        std::ranges::copy(GetAttributes(RightHand), std::back_inserter(all));
        return all;
    }

    EParamType CombatProfile::GetMaxParam() const
    {
        if (!character_)
            return EParamType::None;
        const auto& own = *character_->Characteristics;
        const std::array all{&own.Power, &own.Intellect, &own.Speed, &own.Endurance, &own.Dexterity, &own.Wisdom};
        // On a tie the first in the array wins: with Power and Speed both at 50 the answer is
        // Power.
        return (*std::ranges::max_element(all, {}, &Characteristic::Value))->Type;
    }

    // Returns -1 without a hero, which keeps that case apart from a hero with no active complects,
    // who gives 0.
    float CombatProfile::GetActiveComplects() const
    {
        return character_ ? static_cast<float>(character_->Equipment->GetActiveComplects().size()) : -1;
    }

    float CombatProfile::GetActiveModules() const
    {
        return character_ ? static_cast<float>(character_->Equipment->GetActiveModules().size()) : -1;
    }

    float CombatProfile::GetActiveTriggers() const
    {
        if (!character_)
            return -1;
        ptrdiff_t count = 0;
        // Adds up unblocked triggers over the active items: one with three triggers, one of them
        // blocked, adds 2.
        for (const auto& item : character_->Equipment->GetActiveEqipments())
            count += std::ranges::count_if(item->Triggers, [](const auto& trigger) { return !trigger->IsBlocked(); });
        return static_cast<float>(count);
    }

    float CombatProfile::GetActiveAttributes() const
    {
        if (!character_)
            return -1;
        ptrdiff_t count = 0;
        for (const auto& item : character_->Equipment->GetActiveEqipments())
        {
            count += std::ranges::count_if(item->Energy, [](const auto& energy) { return !energy->IsBlocked(); });
            // Each test yields 0 or 1, and the pointer is checked first because an item may lack a
            // special attack or an ability. An item with two unblocked energies, an unblocked
            // special attack and no ability adds 3.
            count += item->SpecialAttack && !item->SpecialAttack->IsBlocked();
            count += item->Ability && !item->Ability->IsBlocked();
        }
        return static_cast<float>(count);
    }

    float CombatProfile::GetDamageCoef30() const
    {
        return character_ ? MainConstants::GetDamageCoef30(*character_) : Common.CombatPotential.V;
    }

    std::string CombatProfile::ToString() const
    {
        return fmt::format("{0} {1} MA={2} RA={3} RMA={4}", character_ ? character_->Name : "", NameOf(Stage),
                           Attack.MeleeAttack.V, Attack.RangeAttack.V, Attack.RangeMagicAttack.V);
    }

    std::string CombatProfile::GetStringParams(const std::vector<Ref<IAttribute>>& atributes)
    {
        std::string text;
        for (const auto& atribute : atributes)
        {
            const auto type = atribute->GetParamType();
            // The line break goes before each row but the first, so the text has no trailing break
            // and an empty list gives an empty string.
            text += fmt::format("{0}{1} \t{2} \t{3} \t{4}", text.empty() ? "" : "\n",
                                NameOf(EnumsExtensions::GetGroup(type)), TextLocalExt::Name(type),
                                atribute->GetInfoAll(1), atribute->GetCoefInfo());
        }
        return text;
    }

    std::string CombatProfile::ToStringParams()
    {
        // The four headings match the four fields of a row in GetStringParams and must change
        // together with them.
        return "Группа\tПараметр\tПрофиль\tКоэффициенты\n" + GetStringParams(GetAllAttributes()) + "\nЛевая рука:\n" +
               GetStringParams(GetAttributes(LeftHand));
    }

    std::string CombatProfile::ToStringMelt() const
    {
        return fmt::format("{0} {1}\n{2} {3}\n{4} {5}", Font::Sword, RightHand.MeleeDamage.ToString(), Font::Riffle,
                           RightHand.RangeDamage.ToString(), Font::Durability, Common.TotalDurability.ToString());
    }

    std::string CombatProfile::GetProfileCalcStages()
    {
        using enum ECombatProfileCalc;
        if (!character_)
            return {};
        // Keeps the copies alive until the text is built, since the columns hold only bare
        // references into them.
        std::vector<Ref<CombatProfile>> copies;
        std::vector<std::vector<Ref<IAttribute>>> columns;
        // The order of the stages fixes the column numbers, from 0 for Base to 4 for Full, and
        // must match the headings below.
        for (const auto calc : {Base, Modules, Complects, Combinations, Full})
        {
            const auto& copy = copies.emplace_back(MakeRef<CombatProfile>());
            // Each stage is calculated on its own deep copy, so this profile keeps its current
            // values for the last column.
            CopyDeep(TypeOf<CombatProfile>(), this, copy.get());
            copy->Calculate(character_.Get(), calc);
            columns.push_back(copy->GetAllAttributes());
        }
        columns.push_back(GetAllAttributes());

        std::string text = fmt::format("{0:>20}\tБазовый\tМодули\tКомплекты\tКомбинации\tИтог\tТекущий\n", "Параметры");
        // Indexing all columns by one row number works because each comes from GetAllAttributes
        // and so has the same stats in the same order.
        for (size_t i = 0; i < columns[0].size(); ++i)
        {
            text += fmt::format("{0:<20}", TextLocalExt::Name(columns[0][i]->GetParamType()));
            for (const auto& column : columns)
                text += "\t" + column[i]->GetInfo(1);
            // The star marks rows where Base and Full differ; the current values in column 5 play
            // no part. The comparison uses GetInfo(2) while the cells show GetInfo(1), so the two
            // need not agree by eye.
            text += columns[0][i]->GetInfo(2) != columns[4][i]->GetInfo(2) ? "\t*\n" : "\n";
        }
        return text;
    }
}
