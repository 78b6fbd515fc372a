/*
 * Reports a few player milestones to the attribution service. Init starts the service and
 * subscribes at once to the events that need no connection; the handlers on the game client and
 * the player model wait until both exist. Calls made by the handlers go through Try, which logs an
 * exception instead of letting it reach the event's sender, and both Track forms put the call off
 * through Dock first.
 */
#include "client/services/AttributionSystem.h"

#include "client/core/Dock.h"
#include "client/core/player/PlayerModel.h"
#include "client/core/server/GameClient.h"
#include "client/core/server/ServerController.h"
#include "client/services/ServiceSettings.h"
#include "client/toolkit/GameEvents.h"
#include "client/toolkit/Log.h"
#include "common/player/Player.h"
#include "common/player/heroes/PlayerArchetype.h"
#include "common/player/progress/ETutorialExpress.h"
#include "platform/services/Analytics.h"

namespace Trelvane::Client
{

    AttributionSystem& AttributionSystem::I()
    {
        if (!i_)
            i_ = MakeRef<AttributionSystem>();
        return *i_;
    }

    void AttributionSystem::Init()
    {
        // A second call ends here, so the service is started once and no handler is added twice.
        if (std::exchange(isInited_, true))
            return;
        Attribution::Start(ServiceSettings::I().TrackerKey);
        GameEvents::OnAccountInvitation.Add(this, [] { Try([] { Attribution::LogInvitation(); }); });
        GameEvents::OnOpros.Add(this,
                                [](int score)
                                {
                                    // Group 0 is not reported; group 3 is logged as the event
                                    // Loyalty3.
                                    if (const int group = PlayerArchetype::GetLoyaltyGroup(score))
                                        Track("Loyalty", group);
                                });
        GameEvents::OnTutorialExpress.Add(this, &AttributionSystem::OnTutorialExpress);

        // The frame hub wakes before the connection is made.
        Dock::DoWaitUntil(
            this, [] { return ServerController::Game && PlayerModel::I; },
            [this]
            {
                auto& game = *ServerController::Game;
                game.OnHeroLevelUp.Add(this, [](int level) { Try([level] { Attribution::LogLevel(level); }); });
                game.OnArchetype.Add(this, &AttributionSystem::OnArchetype);
                // Reads the name anew at each profile update, so the user id follows the player
                // now in the model.
                PlayerModel::I->OnUpdatePlayerProfile.Add(
                    this, [] { Try([] { Attribution::SetUserId(PlayerModel::I->Player->Name); }); });
            });
    }

    void AttributionSystem::Try(const std::function<void()>& a)
    {
        // Catches what derives from std::exception; anything else thrown still reaches the caller.
        try
        {
            a();
        }
        catch (const std::exception& error)
        {
            Log::Error(std::string("Attribution: ") + error.what());
        }
    }

    void AttributionSystem::Track(const std::string& name, const std::string& key, const std::string& val)
    {
        // The outer lambda copies its texts because it runs after this method has returned, when
        // the caller's strings may be gone. The inner one may refer to those copies, since Try
        // calls it at once.
        Dock::SetDelay(Ownerless, 0, [=] { Try([&] { Attribution::Log(name, {{key, val}}); }); });
    }

    void AttributionSystem::Track(const std::string& name, int val)
    {
        Dock::SetDelay(Ownerless, 0, [=] { Try([&] { Attribution::Log(name + std::to_string(val)); }); });
    }

    void AttributionSystem::OnTutorialExpress(ETutorialExpress step)
    {
        Try(
            [step]
            {
                if (step == ETutorialExpress::Start)
                    Attribution::Log("TutorialBegin");
                if (step == ETutorialExpress::CapitanGoOut)
                    Attribution::Log("TutorialEnd");
            });
    }

    void AttributionSystem::OnArchetype(const PlayerArchetype& archetype)
    {
        if (const int standing = PlayerArchetype::GetStandingGroup(*PlayerModel::I->Player))
            Track("Standing", standing);
        if (const int activity = archetype.GetGroupActivity())
            Track("Activity", activity);
    }
}
