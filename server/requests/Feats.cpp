/*
 * Keeps bounded lists of a player's fights and craft attempts and works out his skills from them.
 * Fights stay in the day's history until Keep copies them into the lasting list, and ReckonFights
 * joins the two for a skill that includes today. CountCraft writes to the lasting list at once,
 * while BeginLand empties the fights in both.
 */
#include "server/requests/Feats.h"

#include <algorithm>

#include "common/player/Player.h"
#include "common/player/heroes/PlayerSkill.h"

namespace Trelvane::Server
{
    using namespace Common;

    namespace
    {
        constexpr std::ptrdiff_t FightsKept = 1000, CraftsKept = 20;

        using Entries = std::vector<History>;

        void Append(BaseHistory& to, EHistory kind, const Entries& more, std::ptrdiff_t most)
        {
            auto& entries = to.History[NameOf(kind)];
            entries.insert(entries.end(), more.begin(), more.end());
            // The oldest go from the front: 1,005 entries with a limit of 1,000 lose the first
            // five, and a shorter list loses none.
            entries.erase(entries.begin(), entries.end() - std::min(std::ssize(entries), most));
        }
    }

    void Feats::Keep(Profile& profile)
    {
        if (const auto* fights = profile.History.Read().Get(EHistory::MobDie); fights && !fights->empty())
            Append(*profile.Feats, EHistory::MobDie, *fights, FightsKept);
    }

    void Feats::BeginLand(Profile& profile)
    {
        const auto fights = NameOf(EHistory::MobDie);
        profile.History->History[fights].clear();
        profile.Feats->History[fights].clear();
        profile.Player->Skill->CalcLastCombatSkill(&profile.Feats.Read());
    }

    void Feats::ReckonFights(Request& request)
    {
        BaseHistory all;
        // The lasting list comes first, so that trimming takes the older fights. The sum is a
        // local copy, so calling this again counts nothing twice.
        for (const auto* history : {&request.Me().Feats.Read(), &request.Me().History.Read()})
            if (const auto* fights = history->Get(EHistory::MobDie))
                Append(all, EHistory::MobDie, *fights, FightsKept);
        auto& skill = *request.Player().Skill;
        skill.CalcLastCombatSkill(&all);
        request.Send(EventCode::Skill, skill);
    }

    void Feats::CountCraft(Request& request, EHistory kind, bool isWon)
    {
        Append(*request.Me().Feats, kind, {History(0, isWon)}, CraftsKept);
        auto& skill = *request.Player().Skill;
        skill.CalcLastCraftSkill(request.Me().Feats.Read());
        request.Send(EventCode::Skill, skill);
    }
}
