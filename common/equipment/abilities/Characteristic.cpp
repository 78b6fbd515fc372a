/*
 * Turns a hero's skill percents into values from 1 to 7 and raises them through play. A table of
 * growth lines ties each characteristic to six classes, and the tiers of those classes set how far
 * it may grow. Only the percent is stored; the value is worked out from it through Bands.
 * UseAbility counts uses and, when a roll succeeds, calls AddSkillPercent, which also settles the
 * primaries placed by levels when the value rises.
 */
#include "common/equipment/abilities/Characteristic.h"

#include <algorithm>

#include "common/equipment/abilities/CharacteristicsGroup.h"
#include "common/player/heroes/Character.h"
#include "common/protocol/requests/UseAbiCommand.h"
#include "common/util/CLog.h"
#include "common/util/StringExtensions.h"
#include "common/util/Util.h"

namespace Trelvane::Common
{
    namespace
    {
        // What each value starts at, in percent.
        constexpr std::array Bands{6, 12, 18, 27, 36, 54};

        // Classes of each tier on a growth line.
        constexpr int Tier2 = 3;
        // Together the constants cut a line's class array into half-open ranges: places 0 to 2, 3
        // to 4, and 5.
        constexpr int Tier3 = 5;
        constexpr int LineEnd = 6;
    }

    // ---- growth lines ----

    const std::array<CharacteristicType, 6>& CharacteristicType::CharacteristicLines()
    {
        using enum EHeroClass;
        using P = EParamType;
        // The order of the classes within a row carries their tier, so a class must not change
        // places without thought for the ranges above. The rows themselves are found by Type.
        static constexpr std::array<CharacteristicType, 6> lines{{
            {P::CharPower, {Warlok, Shadow, Leader, Mag, Construct, Lord}, P::StavkaWeakness, P::BodyVision},
            {P::CharSpeed, {Warlord, Warrior, Duelist, Stalker, Haker, Resident}, P::StavkaCritical, P::BodyMovement},
            {P::CharIntellect,
             {Master, Enchanter, Ranger, Gravitor, Kaster, Legat},
             P::StavkaExtension,
             P::MindImmunity},
            {P::CharEndurance, {Guard, Titan, Immortal, Leviafan, Cyborg, Flash}, P::StavkaDodge, P::BodyCharge},
            {P::CharDexterity, {Hero, Knight, Catcher, Mutant, Jin, Prophet}, P::StavkaReversal, P::MindInitiative},
            {P::CharWisdom, {Hunter, Alchemist, Judge, Mentalist, Paladin, Attendant}, P::StavkaRefill, P::MindStamina},
        }};
        return lines;
    }

    // The pointer leads into the static table, so it stays valid for the whole run and must not be
    // deleted.
    const CharacteristicType* CharacteristicType::Line(EParamType type)
    {
        const auto& lines = CharacteristicLines();
        const auto line = std::ranges::find(lines, type, &CharacteristicType::Type);
        if (line != lines.end())
            return &*line;
        CLog::ActualInfo("There is no growth line of " + NameOf(type));
        return nullptr;
    }

    // Looks from the highest tier down, and one owned class is enough: a hero with the tier 3
    // class gets 7 even without the lower ones. GetLimitSckillPersent is stricter.
    int CharacteristicType::GetMaxCharacteristic(const Character& character) const
    {
        const auto owns = [&](int from, int to)
        {
            return std::any_of(Classes.begin() + from, Classes.begin() + to, [&](EHeroClass own)
                               { return std::ranges::find(character.Classes, own) != character.Classes.end(); });
        };
        return owns(Tier3, LineEnd) ? 7 : owns(Tier2, Tier3) ? 6 : owns(0, Tier2) ? 4 : 1;
    }

    // ---- one characteristic ----

    int Characteristic::GetValueBySkillPercent(int skillPercent)
    {
        // Counts the bands already reached and adds one. A percent equal to a band counts as
        // reached: 11 gives 2, 12 gives 3, and 54 or more gives 7.
        return static_cast<int>(std::ranges::upper_bound(Bands, skillPercent) - Bands.begin()) + 1;
    }

    int Characteristic::GetMaxValueBySkillPercent() const
    {
        return Percent <= 27 ? 4 : Percent <= 36 ? 6 : 7;
    }

    // Owning a class is not enough here, its status must be Active. The range is half-open, from
    // included and to excluded.
    bool Characteristic::CheсkTierForActiveClass(int from, int to, const Character& character,
                                                 const CharacteristicType& type) const
    {
        return std::any_of(type.Classes.begin() + from, type.Classes.begin() + to,
                           [&](EHeroClass own) { return character.GetClassStatus(own) == EActiveStatus::Active; });
    }

    // The tiers build on one another: without an active tier 1 class the limit is 0, whatever
    // stands above it. The limits 0, 18, 36 and 54 give the values 1, 4, 6 and 7 in GetValueLimit.
    int Characteristic::GetLimitSckillPersent(const Character& character) const
    {
        const auto* line = GetLine();
        if (!line || !CheсkTierForActiveClass(0, Tier2, character, *line))
            return 0;
        if (!CheсkTierForActiveClass(Tier2, Tier3, character, *line))
            return 18;
        return CheсkTierForActiveClass(Tier3, LineEnd, character, *line) ? 54 : 36;
    }

    int Characteristic::GetValueLimit(const Character& character) const
    {
        return GetValueBySkillPercent(GetLimitSckillPersent(character));
    }

    int Characteristic::GetTaerModByPercent(int skillPercent)
    {
        // The steps lie just past the class limits 18 and 36, so a percent at its limit still has
        // the lower count.
        return skillPercent < 19 ? 9 : skillPercent < 37 ? 12 : 15;
    }

    int Characteristic::GetCharacteristicChange(int skilBefore, int skillAfter)
    {
        return GetValueBySkillPercent(skillAfter) - GetValueBySkillPercent(skilBefore);
    }

    // This characteristic must belong to the given hero's own group, because the gain is measured
    // by working out that group's primaries before and after the change.
    CharacteristicAdd Characteristic::AddSkillPercent(int add, Character& character)
    {
        // Within the same band the primaries cannot change, so none are reported: 12 to 17 stays
        // at value 3, while 17 to 18 goes on to the part below.
        if (GetCharacteristicChange(Percent, Percent + add) < 1)
        {
            Percent += add;
            return {*this, nullptr};
        }
        // Has to be read before Percent changes, or the gain would come out as nothing.
        const auto before = character.Characteristics->GetPrimariesBase();
        Percent += add;
        const auto gain = character.Characteristics->GetPrimariesBase().GetDelta(before);
        const auto placed = character.Levelup.Primaries ? *character.Levelup.Primaries : Primaries();

        constexpr float most = 999;
        // The gain uses up the placed points first. With 5 placed and a gain of 3, 2 stay placed
        // and 0 is shown; with 2 placed, 0 stay and 1 is shown. The clamps keep either side from
        // going below zero.
        auto left = MakeRef<Primaries>(placed.GetDelta(gain));
        left->Clamp(0, most);
        auto shown = MakeRef<Primaries>(gain.GetDelta(placed));
        shown->Clamp(0, most);
        character.Levelup.Primaries = left;
        return {*this, shown};
    }

    std::optional<CharacteristicAdd> Characteristic::UseAbility(Character& character, const UseAbiCommand& use)
    {
        // Uses are counted before the enemy is looked at, so those against easier enemies also
        // bring the next gain closer.
        AbiUseCount += use.Count;
        const int needed = GetTaerMod();
        if (AbiUseCount < needed || use.EnemyHard != EEnemyHard::Hard)
            return std::nullopt;
        // The chance grows with the uses saved up and shrinks as HeroProcCP rises. With 9 uses
        // needed, 9 counted and HeroProcCP at 100, 59 is set against the roll plus 9, so a roll up
        // to 50 succeeds. A failed roll keeps the count.
        if (AbiUseCount + 150 - use.HeroProcCP < Util::Rand(100) + needed)
            return std::nullopt;
        CLOG(Info, "SkillsProgress: " + use.ToString());
        AbiUseCount = 0;
        return AddSkillPercent(1, character);
    }

    std::string Characteristic::ToString() const
    {
        return StringExtensions::ToStringAll(*this);
    }
}
