// What the player has earned: achievements, the pyramid, the bonuses of the day, unlocks and costumes.

#include "common/player/rewards/Rewards.h"

#include "common/operations/AchivementType.h"
#include "common/player/MainConstants.h"
#include "common/player/Player.h"
#include "common/player/bonuses/EBonus.h"
#include "common/player/bonuses/Unlocking.h"
#include "common/player/heroes/Character.h"
#include "common/player/progress/AchivementTypeData.h"
#include "common/player/rewards/Pyramida.h"
#include "common/protocol/results/ListContainers.h"
#include "common/quests/goals/Achivement.h"
#include "common/social/SocialReward.h"
#include "server/RequestTable.h"
#include "server/requests/Answers.h"
#include "server/requests/Gifts.h"

namespace Trelvane::Server
{
    using namespace Common;

    namespace
    {
        // All on the first page, each with the count that its first level takes.
        Outcome ListAchievements(Request& request, int page)
        {
            AchivementListContainer list;
            // Any page after the first gets an empty list, so a client that turns the pages sees
            // the end and not the same achievements again.
            if (page <= 1)
                for (const auto& [id, type] : AchivementTypeData::Achivements())
                    list.Achivements.push_back(MakeRef<Achivement>(Achivement{id, NameOf(id), type.Levels[0]}));
            request.Answer(EParameterCode::AchivementLsit, list);
            return Done;
        }

        Outcome TakePyramid(Request& request, EBonus step)
        {
            // All the steps of this file that take something are built alike: a check that may
            // give a refusal with its text, then the change, then the events that show the client
            // what has changed.
            if (const auto refusal = Rewards::CheckPyramid(request.Player(), step))
                return Failed(refusal->Text);
            Rewards::TakePyramid(request.Player(), step);
            // A step without goods skips Receive, and with it the currencies and other events that
            // Receive sends.
            if (const auto goods = GoodsOfPyramid(step); !goods.empty())
                if (const auto given = Receive(request, goods, ECurrencySource::Universal); !given.IsDone())
                    return given;
            SendProfile(request); // the pyramid has no event of its own
            request.Send(EventCode::CurrencyNds, request.Player().CurrenciesNds);
            request.Send(EventCode::SocialReward, *PyramidRewardsList::Get(step));
            return Done;
        }

        Outcome UsePyramid(Request& request, EBonus step)
        {
            if (step != EBonus::Kristall)
                return Failed("this can be used on a map only");
            if (const auto refusal = Rewards::CheckMoneyBox(request.Player()))
                return Failed(refusal->Text);
            Rewards::BreakMoneyBox(request.Player());
            // Breaking the box is followed by both sets of currencies, since each has an event of
            // its own.
            request.Send(EventCode::CurrencyNds, request.Player().CurrenciesNds);
            SendCurrencies(request);
            return Done;
        }

        Outcome TakeDayBonus(Request& request, EBonus bonus)
        {
            auto& player = request.Player();
            if (const auto refusal = Rewards::CheckDayBonus(player, bonus))
                return Failed(refusal->Text);
            Rewards::TakeDayBonus(player, bonus);
            request.Send(EventCode::CurrencyNds, player.CurrenciesNds);
            // The bonus goes through Receive like any other goods, so packs are opened, limits are
            // applied and the matching events are sent there. Its outcome is also the outcome of
            // this request.
            return Receive(request, {{bonus, 1}}, ECurrencySource::Universal);
        }

        Outcome SpendDays(Request& request, const AnyItem& prize)
        {
            auto& unlock = request.Player().Unlock;
            if (const auto refusal = Rewards::CheckProgress(request.Player(), prize))
                return Failed(refusal->Text);
            if (Unlocking::IsFollower(prize))
                return Failed("this grows with the first of its sort");
            unlock.AddDaysToProgress(prize);
            // KeepStep comes after the days are added and before the sending, so the client gets
            // the unlocks as they finally stand.
            Unlocking::KeepStep(unlock);
            request.Send(EventCode::Unlocks, unlock);
            return Done;
        }
    }

    Outcome BuySkin(Request& request)
    {
        auto& player = request.Player();
        // The check and the purchase both go by the type of the current hero. The client names no
        // costume, so another one means changing the hero first.
        if (const auto refusal = Rewards::CheckSkin(player, request.Hero().HeroType))
            return Failed(refusal->Text);
        Rewards::BuySkin(player, request.Hero().HeroType);
        request.Send(EventCode::Bonuses, player.Bonuses);
        request.Send(EventCode::Unlocks, player.Unlock);
        return Done;
    }

    // Adds to the doer's count of a deed and pays for the levels that this addition has passed.
    // The doer need not be the one who asks, so everything is told to the doer's id and not sent
    // to the asker.
    void CountDeed(Request& request, Profile& doer, EAchivement deed, int count)
    {
        auto& deeds = doer.Player->Achivements;
        const int before = deeds.CountAchivement(deed);
        const PlayerAchivement counted{before + count, deed};
        deeds.ChangeAchivement(counted);
        // One call may pass several levels, so the level of the new count is compared with that of
        // the old. From level 1 to level 3 gives 2, and both are paid.
        const int risen = counted.GetLevel() - PlayerAchivement{before, deed}.GetLevel();
        if (risen > 0)
        {
            deeds.GetCountStarCurrency();
            // The cast keeps the fraction: if it took four levels to earn one like, a single level
            // would add 0.25, where whole numbers would add nothing.
            doer.Player->Currencies.Likes += static_cast<float>(risen) / MainConstants::AchivByLike;
            request.Tell(doer.Id(), EventCode::Currency, doer.Player->Currencies);
        }
        // The new count is told even when no level has been reached, so callers should not come
        // here with nothing to count.
        request.Tell(doer.Id(), EventCode::Achivement, counted);
    }

    void AddRewardRequests(RequestTable& table)
    {
        using Code = OperationCode;
        // This handler reads only the table of achievement types and touches no player, unlike the
        // others registered here.
        table.Add<EParameterCode::RecieptsPage>(Code::GetAchivements, EAsker::Player, &ListAchievements).KeepsProfiles =
            true;
        table.Id(Code::PyramidReward, EAsker::Player, &TakePyramid);
        table.Id(Code::UsePyramid, EAsker::Player, &UsePyramid);
        table.Id(Code::DayBonus, EAsker::Player, &TakeDayBonus);
        table.Payload(Code::UnlockProgress, EAsker::Player, &SpendDays);
    }
}
