/*
 * Prices, checks and carries out a change of a hero's classes, skills and league. Check shapes a
 * blank hero after the request, tests him against the real one and returns the cost, or the first
 * reason to refuse. Do then shapes the real hero in the same way and settles that cost. Do tests
 * nothing itself, so it must be called on the result of a successful Check for the same request,
 * with the hero unchanged in between.
 */
#include "common/player/heroes/Respec.h"

#include <algorithm>

#include "base/Rounding.h"
#include "common/equipment/abilities/CharacteristicsGroup.h"
#include "common/equipment/abilities/EAbility.h"
#include "common/equipment/abilities/PlayerClass.h"
#include "common/player/DomainConfiguration.h"
#include "common/player/MainConstants.h"
#include "common/player/Player.h"
#include "common/player/Times.h"
#include "common/player/goods/ECurrencySource.h"
#include "common/player/heroes/Character.h"
#include "common/player/heroes/PreviousClasses.h"
#include "common/player/progress/LeagueData.h"
#include "common/protocol/requests/RespecRequest.h"

namespace Trelvane::Common
{
    namespace
    {
        using Classes = std::vector<EHeroClass>;

        // The skill that each tier above the first asks for: 18 percent for tier 2 and 36 for tier
        // 3.
        constexpr int TierPercents = 18;
        constexpr int PointWorth = 10;               // experience or gold, before the league's factor
        constexpr int LastLevelExperience = 150'000; // the scale of a hero who grows no more
        constexpr int64_t RememberedAfter = 172'800; // seconds, from which an earlier reset sets the prices

        bool Has(const Classes& classes, EHeroClass heroClass)
        {
            return std::ranges::find(classes, heroClass) != classes.end();
        }

        int TierOf(EHeroClass heroClass)
        {
            return PlayerClassCollection::GetData(heroClass).Tier;
        }

        // The hero's line that holds this class, or nullptr when none does. GetClassPrice relies
        // on a line being found, IsClassOpen does not.
        const Characteristic* FindLine(const CharacteristicsGroup& group, EHeroClass heroClass)
        {
            for (const auto* line : group.GetPrimaryCharacteristics())
                if (std::ranges::count(line->GetLine()->Classes, heroClass) > 0)
                    return line;
            return nullptr;
        }

        // Leaves out afterLevel and includes toLevel: from 10 to 12 it adds the entries 11 and 12.
        // Levels beyond the table add nothing, and a range that runs backwards gives 0.
        int SumExperience(int afterLevel, int toLevel)
        {
            const auto& levels = DomainConfiguration::CharacterLevelsExperience;
            int sum = 0;
            for (int level = afterLevel + 1; level <= toLevel && level < std::ssize(levels); ++level)
                sum += levels[static_cast<size_t>(level)];
            return sum;
        }

        // Classes recorded at the last reset set the prices once it is 172,800 seconds old; before
        // that, or without a record, the present ones do. The reference points into the hero, so
        // it must be used or copied before he is changed.
        const Classes& GetPricingClasses(const Character& hero)
        {
            const auto& previous = hero.PreviousClasses;
            const auto limit = Times::GlobalSecondToDateTime().Ticks - RememberedAfter * DateTime::TicksInSecond;
            return previous && previous->RespecDate.Ticks <= limit ? previous->Classes : hero.Classes;
        }

        // Anything but more classes behind those that he has.
        bool IsReset(const Character& hero, const Classes& wanted)
        {
            // For a hero with A and B, the wanted A, B, C is no reset, while A, C or B, A or A
            // alone is one. A hero without classes never resets.
            return std::ranges::mismatch(hero.Classes, wanted).in1 != hero.Classes.end();
        }

        // Both Check and Do go through here, so that what is tested is also what is applied. Lines
        // are matched by position, so both sides need the same lines in the same order, and
        // neither Characteristics may be null.
        void Shape(Character& hero, const RespecRequest& request)
        {
            hero.League = request.League;
            hero.Classes = request.Classes;
            const auto wanted = request.Characteristics->GetPrimaryCharacteristics();
            const auto lines = hero.Characteristics->GetPrimaryCharacteristics();
            for (size_t i = 0; i < lines.size(); ++i)
            {
                lines[i]->Percent = wanted[i]->Percent;
                // Cleared so that nothing of the former classes remains when the new ones are
                // added below.
                lines[i]->Strenght = 0;
            }
            for (const auto heroClass : hero.Classes)
                hero.AddCharacteristic(PlayerClassCollection::GetData(heroClass));
        }

        // The number of classes may not shrink, even in a reset: a hero with 2 classes and 1 class
        // point must ask for 2 or 3. Each must lie on one of his lines and be named once.
        bool AreClassesValid(const Character& hero, const Classes& classes)
        {
            const auto more = std::ssize(classes) - std::ssize(hero.Classes);
            return !classes.empty() && more >= 0 && more <= std::max(hero.GetClassPoints(), 0) &&
                   std::ranges::all_of(
                       classes, [&](EHeroClass one)
                       { return FindLine(*hero.Characteristics, one) && std::ranges::count(classes, one) == 1; });
        }

        // What a hero has won above the limit of his classes he keeps, as long as he keeps them.
        bool AreSkillsValid(const Character& hero, const Character& wanted, bool isReset)
        {
            const auto before = hero.Characteristics->GetPrimaryCharacteristics();
            const auto after = wanted.Characteristics->GetPrimaryCharacteristics();
            for (size_t i = 0; i < after.size(); ++i)
            {
                // With a limit of 20 and 30 already held, 30 may stay but 31 is refused; after a
                // reset the most is 20.
                const int most = std::max(after[i]->GetLimitSckillPersent(wanted), isReset ? 0 : before[i]->Percent);
                if (after[i]->Percent < 0 || after[i]->Percent > most)
                    return false;
            }
            return true;
        }

        // Reads the hero's classes, so it must run after Shape. Slots are emptied, not removed,
        // and the others keep their places.
        void DropForeignAbilities(Character& hero)
        {
            for (auto* group : {&hero.Abilities.Rage, &hero.Abilities.Morale, &hero.Abilities.Passive})
                for (auto& ability : *group)
                    if (ability != EAbility::None && !Has(hero.Classes, PlayerAbilityCollection::Get(ability).Class))
                        ability = EAbility::None;
        }
    }

    int Respec::CalculationMaxSkillPoints(const Character& hero)
    {
        // Equals what CountSkillPoints takes off when every line falls to 0: a line at 3 percent
        // counts the percents 2, 1 and 0.
        int points = 0;
        for (const auto* line : hero.Characteristics->GetPrimaryCharacteristics())
            for (int percent = 0; percent < line->Percent; ++percent)
                points += Characteristic::GetTaerModByPercent(percent);
        return points;
    }

    // Each step counts by the percent that it reaches.
    int Respec::CountSkillPoints(const Character& hero, const Character& wanted)
    {
        const auto before = hero.Characteristics->GetPrimaryCharacteristics();
        const auto after = wanted.Characteristics->GetPrimaryCharacteristics();
        int points = 0;
        for (size_t i = 0; i < after.size(); ++i)
        {
            // At most one of the two loops runs for a line. Going from 3 to 5 adds the worth of 4
            // and 5; going from 5 to 3 takes off that of 4 and 3.
            for (int percent = before[i]->Percent + 1; percent <= after[i]->Percent; ++percent)
                points += Characteristic::GetTaerModByPercent(percent);
            for (int percent = before[i]->Percent - 1; percent >= after[i]->Percent; --percent)
                points -= Characteristic::GetTaerModByPercent(percent);
        }
        return points;
    }

    Respec Respec::Reckon(const Character& hero, const Character& wanted)
    {
        const auto& league = LeagueData::GetLeague(wanted);
        // The sign decides the currency: 12 points more cost 120 experience and 12 fewer bring 120
        // gold, each times the factor of the wanted league. One of the two is therefore always 0
        // before classes are added.
        const auto points = static_cast<float>(CountSkillPoints(hero, wanted) * PointWorth);
        Respec cost{ToIntTruncated(std::max(points, 0.0f) * league.GoldBonus),
                    ToIntTruncated(std::max(-points, 0.0f) * league.AchivmentPointsToGold)};
        // A reset pays for every wanted class, not only the new ones. The hero's old classes set
        // the percent and the wanted league sets the whole: at 20 percent of 10,000 a class costs
        // 2,000.
        if (IsReset(hero, wanted.Classes))
            for (const auto heroClass : wanted.Classes)
                cost.Experience += GetClassPrice(hero, heroClass) * MaxFreeXP(wanted) / 100;
        return cost;
    }

    int Respec::GetPointWorth(const League& league)
    {
        // Rounded for a single point, while Reckon rounds the total: at a factor of 0.25 one point
        // shows 2 gold, but four bring 10.
        return ToIntTruncated(PointWorth * league.AchivmentPointsToGold);
    }

    int Respec::CalculationFreeXP(const Character& hero)
    {
        // Levels gained above the league's own level count in full, plus the progress in the
        // present one. That progress may be negative after an earlier change, hence the floor of
        // 0.
        return std::max(SumExperience(LeagueData::GetLeague(hero).NeededLevel, hero.Level) + hero.Experience, 0);
    }

    int Respec::GetLevelWorth(const Character& hero)
    {
        return hero.Level >= MainConstants::MaxHeroLevel ? LastLevelExperience : hero.NextLevelExperience();
    }

    int Respec::MaxFreeXP(const Character& hero)
    {
        if (hero.Level >= MainConstants::MaxHeroLevel)
            return LastLevelExperience;
        // What a hero can gather from this league's level up to the next one's: with 10 and 20
        // these are the entries 11 to 20.
        const int next = std::min(LeagueData::GetLeague(hero.League + 1).NeededLevel, MainConstants::MaxHeroLevel);
        return SumExperience(LeagueData::GetLeague(hero).NeededLevel, next);
    }

    // The nearer to what he had on the same line, the cheaper.
    int Respec::GetClassPrice(const Character& hero, EHeroClass heroClass)
    {
        // Had he tiers 1 and 2 of the line, those two classes are free, another of either tier
        // costs 5, and any of tier 3 costs 10. With tier 1 alone, tiers 2 and 3 cost 10; with no
        // tier 1, everything on the line costs 20.
        const auto& previous = GetPricingClasses(hero);
        const auto& line = FindLine(*hero.Characteristics, heroClass)->GetLine()->Classes;
        const auto hadTier = [&](int tier)
        {
            return std::ranges::any_of(line, [&](EHeroClass one) { return TierOf(one) == tier && Has(previous, one); });
        };
        const int tier = TierOf(heroClass);
        if (!hadTier(1))
            return 20;
        if (tier > 1 && !hadTier(2))
            return 10;
        return Has(previous, heroClass) ? 0 : tier == 3 ? 10 : 5;
    }

    bool Respec::IsClassOpen(const Character& hero, EHeroClass heroClass)
    {
        const auto* line = FindLine(*hero.Characteristics, heroClass);
        if (!line)
            return false;
        const int tier = TierOf(heroClass);
        // Tier 1 needs 0 percent and so is open on any line. A held class of the same tier on the
        // line opens its neighbours whatever the skill.
        return line->Percent >= (tier - 1) * TierPercents ||
               std::ranges::any_of(line->GetLine()->Classes,
                                   [&](EHeroClass held) { return TierOf(held) == tier && Has(hero.Classes, held); });
    }

    Result<Respec> Respec::Check(const Character& hero, const RespecRequest& request)
    {
        // A request made for another level is out of date, and everything below needs its
        // Characteristics.
        if (!request.Characteristics || request.Level != hero.Level)
            return Failure{"this is not the hero as he is"};
        // The range is tested first, because the league is then looked up by this number. The
        // level is asked for only when the league changes, so a hero may stay where he is.
        if (request.League < 0 || request.League > MainConstants::LeagueCount ||
            (request.League != hero.League && hero.Level < LeagueData::GetLeague(request.League).NeededLevel))
            return Failure{"the hero has not reached this league"};
        // Must come before Reckon, which looks up the line of every wanted class without testing
        // for nullptr.
        if (!AreClassesValid(hero, request.Classes))
            return Failure{"the hero cannot have these classes"};

        Character wanted;
        Shape(wanted, request);
        const bool isReset = IsReset(hero, request.Classes);
        if (!AreSkillsValid(hero, wanted, isReset))
            return Failure{"his classes do not allow these skills"};

        // Reckon and CalculationFreeXP read both, so they are set before the cost is worked out.
        wanted.Level = hero.Level;
        wanted.Experience = hero.Experience;
        const auto cost = Reckon(hero, wanted);

        wanted.Classes.clear(); // so that only his skills open a tier
        for (const auto heroClass : request.Classes)
        {
            // A class that the new skills do not open still passes in a reset if he holds it now,
            // and otherwise if it was open to him before the change.
            if (!IsClassOpen(wanted, heroClass) &&
                (isReset ? !Has(hero.Classes, heroClass) : !IsClassOpen(hero, heroClass)))
                return Failure{"his skill has not reached this class"};
        }
        // Measured from the level of the wanted league. A change that costs no experience passes
        // even for a hero in debt.
        if (cost.Experience > CalculationFreeXP(wanted))
            return Failure{"the hero has not enough experience for this"};
        return cost;
    }

    Result<Respec> Respec::Check(const Player& player, const Character& hero, const RespecRequest& request)
    {
        // The player's own conditions are tested only when the hero's pass, so an earlier refusal
        // is returned as it is.
        auto cost = Check(hero, request);
        const auto isActive = [&](int league)
        { return LeagueData::IsLeagueActive(hero, player.Results.TotalCitizensCount, league); };
        if (cost && request.League != hero.League && !isActive(request.League))
            return Failure{"the player has too few citizens for this league"};
        // A step down is allowed only once his present league is no longer active for him.
        if (cost && request.League < hero.League && isActive(hero.League))
            return Failure{"the hero has left this league"}; // where all is cheaper
        return cost;
    }

    void Respec::Do(Player& player, Character& hero, const RespecRequest& request) const
    {
        // Must precede Shape, which overwrites the classes compared and recorded here. The pricing
        // classes are copied before the old record is replaced.
        if (IsReset(hero, request.Classes))
            hero.PreviousClasses =
                MakeRef<PreviousClasses>(PreviousClasses{Times::GlobalSecondToDateTime(), GetPricingClasses(hero)});
        Shape(hero, request);
        DropForeignAbilities(hero);
        // May fall below 0: 300 less a cost of 1,000 leaves -700, which later experience has to
        // make up.
        hero.Experience -= Experience;
        hero.SetLeague(hero.League);
        hero.Update();
        if (Gold > 0)
            player.AddGold(Gold, ECurrencySource::Hero);
    }
}
