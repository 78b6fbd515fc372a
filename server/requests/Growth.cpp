// How a hero grows and changes: experience, classes and skills.

#include <algorithm>

#include "common/player/MainConstants.h"
#include "common/player/Player.h"
#include "common/player/bonuses/PlayerActiveBonus.h"
#include "common/player/heroes/Character.h"
#include "common/player/heroes/PlayerSkill.h"
#include "common/player/heroes/Respec.h"
#include "common/player/progress/LeagueData.h"
#include "common/player/rewards/ELootbox.h"
#include "common/protocol/requests/RespecRequest.h"
#include "common/quests/dialogs/EReplica.h"
#include "server/RequestTable.h"
#include "server/maps/Claims.h"
#include "server/requests/Answers.h"
#include "server/requests/Ratings.h"
#include "server/social/SocialPlace.h"

namespace Trelvane::Server
{
    using namespace Common;

    namespace
    {
        constexpr int LevelsForAnAbility = 4; // as GetAbilityPoints counts them

        // A developer tries out a hero of any level, and no step costs him anything.
        Outcome TryOut(Request& request, const RespecRequest& wanted)
        {
            // Lent for the length of the check, so that no price in experience can refuse him.
            constexpr int plenty = 100'000'000;

            auto& hero = request.Hero();
            // What he had belongs to his old level. It comes back only if the level stays; on any
            // other level he begins with 0.
            const int experience = wanted.Level == hero.Level ? hero.Experience : 0;
            hero.Level = std::clamp(wanted.Level, 1, MainConstants::MaxHeroLevel);
            hero.Experience = plenty;
            // Classes missing from the wanted set go before the check, which then weighs only
            // those he keeps.
            std::erase_if(hero.Classes, [&](EHeroClass held) { return std::ranges::count(wanted.Classes, held) == 0; });
            if (const auto cost = Respec::Check(hero, wanted); !cost)
                return Denied(cost.Error());
            // An empty Respec is carried out, not the one that Check returned, so the price
            // reckoned there is not taken. The lent experience is replaced only afterwards.
            Respec().Do(request.Player(), hero, wanted);
            hero.Experience = experience;
            request.Send(EventCode::Character, hero);
            return Done;
        }

        Outcome SetCitizens(Request& request, int count)
        {
            // The count is held between 0 and the highest that a league knows, whatever number was
            // sent.
            request.Player().Results.TotalCitizensCount = std::clamp(count, 0, LeagueData::MaxCitizensCount);
            SendProfile(request);
            return Done;
        }

        // For skills that he gives up: as much as six full lines are worth, once a day.
        bool MaySellSkills(Request& request, int league, int gold)
        {
            constexpr int sixLines = 3888, aDay = 86'400; // skill points, seconds

            // The worth of a point depends on the league: at 2 gold a point the limit would be
            // 3888 * 2 = 7776 gold a day.
            const int most = sixLines * Respec::GetPointWorth(LeagueData::GetLeague(league));
            // A change that yields no gold, or one by a developer, never touches the daily claim.
            // For the others the claim must grant the whole sum; a part of it counts as a refusal.
            return gold == 0 || request.IsDeveloper() ||
                   Claims::Draw(request, "gold for skills", request.Me().Ledger->SoldSkills, gold, {most, aDay}) ==
                       gold;
        }

        Outcome Reshape(Request& request, const RespecRequest& wanted)
        {
            // Everything that can refuse comes before Do, so a refused player keeps his hero as he
            // was. A developer gets the free way only when the usual rules say no; otherwise he
            // pays like the rest.
            const auto cost = Respec::Check(request.Player(), request.Hero(), wanted);
            if (!cost)
                return request.IsDeveloper() ? TryOut(request, wanted) : Denied(cost.Error());
            if (!MaySellSkills(request, wanted.League, cost->Gold))
                return Denied("nobody gives up so much of what he has learned");
            cost->Do(request.Player(), request.Hero(), wanted);
            Ratings::NotePower(request);
            request.Send(EventCode::Character, request.Hero());
            if (cost->Gold > 0)
                SendCurrencies(request);
            return Done;
        }

        // As it is reckoned here, whatever the client has reckoned.
        Outcome NotePower(Request& request)
        {
            // The first call sends the ratings only when the power is news. The second answers the
            // client in any case.
            Ratings::NotePower(request);
            Ratings::Send(request);
            return Done;
        }
    }

    void GiveExperience(Request& request, int experience)
    {
        if (experience < 1)
            return;
        // An active bonus can still be listed when its time is over, hence the second test.
        // Doubling comes before the counting: 50 points become 100 both in the counter of the map
        // and for the hero.
        const auto* doubling = request.ReadPlayer().Bonuses.GetActiveBonus(EBonus::ProgressExp);
        if (doubling && !doubling->IsOver())
            experience *= 2;
        if (request.Me().Map->Exists())
            request.Holding().Counters.XpOnMap += experience;
        auto& hero = request.Hero();
        const int before = hero.Level;
        // Within a level the number alone is sent. The whole hero follows only when he has risen.
        if (hero.AddExperience(experience) == before)
            return request.SendValue(EventCode::Experience, hero.Experience);
        // The player's own level is that of the best hero he has had; a weaker hero who rises does
        // not lower it.
        request.Player().Skill->Level = std::max(request.Player().Skill->Level, hero.Level);
        hero.Update();
        Ratings::NotePower(request);
        request.Send(EventCode::Character, hero);
        request.SendValue(EventCode::HeroLevelUp, hero.Level, EParameterCode::HeroLvl);
        const bool isInStory = request.Me().Map->Exists() && request.ReadTerra().IsChapter();
        // Levels 4, 8, 12 and so on are told as a win, but not inside a chapter of the story.
        if (hero.Level % LevelsForAnAbility == 0 && !isInStory)
            TellWin(request, EGerb::LevelUp);
        TellDeed(request, EChatReplica::Levelup);
    }

    void AddGrowthRequests(RequestTable& table)
    {
        table.Payload(OperationCode::Respec, EAsker::Hero, &Reshape);
        table.Id(OperationCode::ChangeCitizensTotal, EAsker::Developer, &SetCitizens);
        table.Add<EParameterCode::Experience>(OperationCode::SetExperience, EAsker::Hero, &Claims::Experience);
        // It takes no parameter, so no number from the client gets into the rating.
        table.Add<>(OperationCode::MaxCP, EAsker::Hero, &NotePower);
    }
}
