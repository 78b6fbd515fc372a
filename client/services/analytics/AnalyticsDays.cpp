/*
 * Gathers the figures of a day in NewStats and tells them when the day's report comes. Purchases,
 * allies and quests add to it as they happen, and so do the handlers of money and bonuses.
 * BeginDay sets the baseline in OldStats, against which the first report is calculated; every
 * report then becomes the baseline of the next.
 */
#include "client/core/player/PlayerModel.h"
#include "client/core/server/GameClient.h"
#include "client/services/AnaliticsController.h"
#include "client/services/analytics/AnalyticsNames.h"
#include "client/toolkit/GameEvents.h"
#include "client/ui/UIController.h"
#include "common/player/Player.h"
#include "common/protocol/ESubScreen.h"
#include "common/quests/goals/EMainTarget.h"
#include "common/quests/reports/DayReport.h"
#include "common/social/SocialPerson.h"
#include "common/terra/holding/PlayerAlly.h"

// What the player's days cost and bring.

namespace Trelvane::Client
{
    using namespace AnalyticsNames;

    void AnaliticsController::FollowDays(GameClient& game)
    {
        GameEvents::OnUpdateAlly.Add(this, &AnaliticsController::OnUpdateAllyDay);
        GameEvents::OnAchiverPersons.Add(this, &AnaliticsController::OnAchiverPersons);
        game.OnDayReport.Add(this, &AnaliticsController::OnDayReport);
    }

    void AnaliticsController::BeginDay()
    {
        NewStats = OldStats = {};
        // The player's figures at this moment are what the first report is compared with.
        OldStats.SetStats(PlayerModel::Params);
    }

    void AnaliticsController::OnUpdateResourcesDay(int cost)
    {
        using enum ESubScreen;
        // The open screen tells what a cost was for, so without an interface it can't be placed
        // and is left out.
        if (!UIController::I)
            return;
        // On some screens the sign picks the figure: in ShopOperations 40 adds 40 to
        // OperationsPlus, and -40 adds 40 to OperationsMinus. Zero counts with the negative ones.
        const bool isSpent = cost >= 1;
        const auto add = [&](EAnalit stat, int value) { NewStats.Add(stat, value); };
        switch (UIController::I->SubScreen())
        {
        // Here the sign is turned without a choice: -30 adds 30 to the figure, while 30 takes 30
        // off it.
        case OuterNormal: add(EAnalit::Capsules, -cost); break;
        case OuterBattle: add(EAnalit::Battle, -cost); break;
        case ShopScienceTree: add(EAnalit::Tech, cost); break;
        case ShopAllies:
        case ShopDrones: isSpent ? add(EAnalit::Delivery, cost) : add(EAnalit::Sell, -cost); break;
        case ShopEssentials:
        case ShopFeatured: add(EAnalit::Delivery, cost); break;
        case ShopPremium:
        case ESubScreen::PremiumShop: add(EAnalit::ExpressShop, cost); break;
        case ShopOperations: isSpent ? add(EAnalit::OperationsPlus, cost) : add(EAnalit::OperationsMinus, -cost); break;
        case OuterMap:
        case AchiverDayliks: isSpent ? add(EAnalit::Reports, cost) : add(EAnalit::Daylik, -cost); break;
        case OuterWinner: add(EAnalit::Discoveries, cost); break;
        case SocialMap: isSpent ? add(EAnalit::Gift, cost) : add(EAnalit::Brigade, -cost); break;
        default: break;
        }
    }

    void AnaliticsController::OnUpdateAllyDay(const Ref<PlayerAlly>& ally, int add)
    {
        OnUpdateResourcesDay(ally->GetBuyPrice(PlayerModel::I->League()));
        if (add > 0)
            NewStats.Add(EAnalit::Mercenaries, add);
    }

    void AnaliticsController::OnAchiverPersons(EAchiverPersons person, int add)
    {
        // Only gains count.
        if (add <= 0)
            return;
        if (person == EAchiverPersons::PersonQuest)
            NewStats.Add(EAnalit::Quest, add);
        if (person == EAchiverPersons::PersonOfficer)
            NewStats.Add(EAnalit::Officer, add);
    }

    void AnaliticsController::OnDayReport(const DayReport& report)
    {
        NewStats.SetStats(report);
        NewStats.SetStats(PlayerModel::Params);
        // Must come after both SetStats and before the exchange below, which makes these figures
        // the new baseline and leaves NewStats empty for the next day.
        const auto groups = NewStats.Calc(OldStats);
        OldStats = std::exchange(NewStats, {});
        for (const auto& [group, entries] : groups)
        {
            // Each group becomes one event that starts with the day and the session, so the groups
            // of one report can be matched.
            Values values{{ParamDay, report.Day}, {ParamSession, report.Session}};
            for (const auto& [name, count] : entries)
                values.push_back({name, count});
            Tell(group, values);
        }
    }
}
