/*
 * Feeds the analytics service from the game's events. The constructor adds the handlers, partly
 * through the Follow methods and partly as lambdas that pass on screens, level and loyalty.
 * SetUserProperties describes the player as a set of named properties; it runs on each archetype
 * the game reports, and once after a delay if it has not succeeded by then. When the player
 * enters, BeginDay runs first and OnHeroProgression after it.
 */
#include "client/services/AnaliticsController.h"

#include "base/Records.h"
#include "base/Rounding.h"
#include "client/core/Dock.h"
#include "client/core/player/PlayerModel.h"
#include "client/core/server/GameClient.h"
#include "client/core/server/ServerController.h"
#include "client/services/analytics/AnalyticsNames.h"
#include "client/toolkit/GameEvents.h"
#include "client/toolkit/Log.h"
#include "common/player/Player.h"
#include "common/player/Times.h"
#include "common/player/heroes/Character.h"
#include "common/player/heroes/PlayerArchetype.h"
#include "common/protocol/CreateHeroStageE.h"
#include "common/protocol/EScreen.h"
#include "common/protocol/ESubScreen.h"
#include "common/texts/InfoTexts.h"

namespace Trelvane::Client
{
    using namespace AnalyticsNames;

    AnaliticsController& AnaliticsController::I()
    {
        // The constructor takes *ServerController::Game, so the first call must come once that
        // pointer is set; later calls return the same instance.
        if (!i_)
            i_ = MakeRef<AnaliticsController>(*ServerController::Game);
        return *i_;
    }

    AnaliticsController::AnaliticsController(GameClient& game)
    {
        FollowPlay(game);
        FollowSocial(game);
        FollowItems(game);
        FollowEconomy();
        FollowDays(game);

        // The event passes the sub-screen first while SetScreen is given the main screen first, so
        // the two names change places here.
        GameEvents::OnScreenChange.Add(this, [](ESubScreen page, EScreen screen)
                                       { Analytics::SetScreen(NameOf(screen), NameOf(page)); });
        GameEvents::OnLobbyScreenChange.Add(this, [](CreateHeroStageE stage)
                                            { Analytics::SetScreen(NameOf(stage), "LobbyUI"); });

        game.OnArchetype.Add(this, &AnaliticsController::SetUserProperties);
        game.OnHeroLevelUp.Add(this, [](int level) { Analytics::SetUserProperty("level", std::to_string(level)); });
        GameEvents::OnOpros.Add(
            this, [](int balance)
            { Analytics::SetUserProperty("loyalty", std::to_string(PlayerArchetype::GetLoyaltyGroup(balance))); });
        // If arhOk_ is still false after this delay, the properties are sent from the archetype in
        // PlayerModel, or from a default one when the model holds none.
        constexpr float patience = 100;
        Dock::SetDelay(this, patience,
                       [this]
                       {
                           if (!arhOk_)
                               SetUserProperties(PlayerModel::I->Archetype ? *PlayerModel::I->Archetype
                                                                           : PlayerArchetype());
                       });
        GameEvents::DoOnPlayerEnter(this, [this] { OnPlayerEnter(); });
    }

    void AnaliticsController::Send(const std::string& name, const std::string& parameter, const std::string& val)
    {
        Tell(name, {{parameter, val}, LifeTime(), SessionTime()});
    }

    AnalyticsValue AnaliticsController::LifeTime()
    {
        // Gives 0 while there is no Dock, so an event can be sent before it exists.
        return {ParamLifeTime, Dock::I ? Dock::I->LifeTime() : 0};
    }

    AnalyticsValue AnaliticsController::SessionTime()
    {
        return {ParamSessionTime, ToIntTruncated(Times::TimeFromStartup)};
    }

    // What kind of player this is.
    void AnaliticsController::SetUserProperties(const PlayerArchetype& archetype)
    {
        const auto& model = *PlayerModel::I;
        try
        {
            auto& player = *model.Player;
            constexpr float spent = 0; // nothing is paid with real money here
            LOG(Info, fmt::format("SetUserProperty: m={0}", spent));
            // Formats each value as text, so numbers and names take the same path; a player
            // without a Character gets an empty hero property.
            const auto set = [](const char* name, const auto& value)
            { Analytics::SetUserProperty(name, fmt::format("{}", value)); };
            const auto rank = player.GetZvanie();
            Analytics::SetUserId(player.Name);
            set("monetization", spent);
            set("hero", model.Character ? NameOf(model.Character->HeroType) : "");
            set("combatskill", PlayerArchetype::GetCombatSkillGroup(player));
            set("craftskill", PlayerArchetype::GetCraftSkillGroup(player));
            set("rank", fmt::format("{}_{}", ToNumber(rank), TextLocalExt::Name(rank)));
            set("standing", PlayerArchetype::GetStandingGroup(player));
            set("location", NameOf(player.Location));
            set("activity", archetype.GetGroupActivity());
            set("lastvisit", archetype.GetGroupLastvisit());
            set("monetary", archetype.GetGroupMonetary());
            set("frequency", archetype.GetGroupFrequency());
            set("recency", archetype.GetGroupRecency());
            set("archetype", archetype.GetArchtypeString());
            LOG(Info, "SetUserProperty: ok");
            // Set last: an exception in the lines above leaves it false, and the delayed call from
            // the constructor, if still to come, tries again. Properties set before the exception
            // are not taken back.
            arhOk_ = true;
        }
        catch (const std::exception& error)
        {
            Log::Error(fmt::format("AnaliticsController: {0} - {1}", model.Player->ToString(), error.what()));
        }
    }

    void AnaliticsController::GoOnFollowing()
    {
        // Adds the player-enter handler alone; the other subscriptions of the constructor are not
        // repeated here.
        GameEvents::OnPlayerEnter.Add(this, &AnaliticsController::OnPlayerEnter);
    }

    void AnaliticsController::OnPlayerEnter()
    {
        BeginDay();
        OnHeroProgression();
    }
}
