/*
 * Raises the shared events and remembers two facts that late listeners would otherwise miss. Most
 * methods just pass their arguments on to the event of the same purpose; a few build the message
 * first or collect an answer from the handlers. IsMap and IsPlayer are set by their raises, and
 * the DoOn methods read them to choose between running an action now and adding it to the event.
 */
#include "client/toolkit/GameEvents.h"

#include "client/core/Statics.h"
#include "common/protocol/requests/SocialAuth.h"
#include "common/protocol/results/InfoMessage.h"
#include "common/util/CLog.h"

namespace Trelvane::Client
{
    RESETS(Map, GameEvents::IsMap, GameEvents::IsPlayer)

    void GameEvents::RiseOnPlayerBuild(const Ref<Building>& building)
    {
        OnPlayerBuild(building);
    }

    // All handlers share one flag by reference. With no handlers the build is allowed, and a later
    // handler can overturn the answer of an earlier one.
    bool GameEvents::RiseOnPlayerTryBuild(const Ref<Building>& building)
    {
        bool isAllowed = true;
        OnPlayerTryBuild(building, isAllowed);
        return isAllowed;
    }

    void GameEvents::RiseOnChangeBuilding(const Ref<Building>& building, EBuildingAction action)
    {
        OnChangeBuilding(building, action);
    }

    void GameEvents::RiseOnChangeAbilities()
    {
        OnChangeAbilities();
    }

    void GameEvents::RiseOnBattlePreFinish()
    {
        OnBattlePreFinish();
    }

    void GameEvents::RiseOnBattleFinish()
    {
        OnBattleFinish();
    }

    void GameEvents::RiseOnBattleStart()
    {
        OnBattleStart();
    }

    void GameEvents::RiseOnTerraCaptured(const Ref<TerrainDataDescription>& terra)
    {
        OnTerraCaptured(terra);
    }

    void GameEvents::RiseOnReverseAttack(const Ref<ReverseAttack>& attack)
    {
        OnReverseAttack(attack);
    }

    void GameEvents::RiseOnMapGenerated()
    {
        // Set before the event is raised, so that a handler calling DoOnMapGenerated sees the map
        // as ready and its action runs at once.
        IsMap = true;
        OnMapGenerated();
    }

    void GameEvents::RiseOnPlayerDeath()
    {
        OnPlayerDeath();
    }

    void GameEvents::RiseOnPlayerEnter()
    {
        IsPlayer = true;
        OnPlayerEnter();
    }

    // IsPlayer is left as it is, so DoOnPlayerEnter may still run new actions at once after this.
    void GameEvents::ClearOnPlayerEnter()
    {
        OnPlayerEnter.Clear();
    }

    void GameEvents::RisePlayerInTransport(bool inTransport)
    {
        PlayerDoTransport(inTransport);
    }

    void GameEvents::RiseOnDayNightChange(EDay now)
    {
        OnDayNightChange(now);
    }

    void GameEvents::RiseSettingsHelp(const std::string& text, ESettingsTitle title)
    {
        SettingsHelp(text, title);
    }

    void GameEvents::RiseUnread()
    {
        OnUnreadMessages();
    }

    // The value goes through unchanged: true means shown, whatever the method's name suggests.
    void GameEvents::RiseDisableGrass(bool isShown)
    {
        GrassSetActive(isShown);
    }

    void GameEvents::RiseNotification(const InfoMessage& message)
    {
        OnNotification(message);
    }

    void GameEvents::RiseNotification(const std::string& text)
    {
        // This message lives only until the method returns, so a handler that wants it later must
        // keep a copy.
        InfoMessage message;
        message.Message = text;
        OnNotification(message);
    }

    void GameEvents::RiseOnSocialAuth(const std::string& email, const std::string& userId)
    {
        SocialAuth user;
        user.Email = email;
        user.Id = userId;
        OnSocialAuth(user);
    }

    // The owner matters only when the action has to wait; an action run at once is not added for
    // later raises.
    void GameEvents::DoOnMapGenerated(const Lifetime& owner, std::function<void()> action)
    {
        if (IsMap)
            action();
        else
            OnMapGenerated.Add(owner, std::move(action));
    }

    void GameEvents::DoOnPlayerEnter(const Lifetime& owner, std::function<void()> action)
    {
        // The same wrapper serves both branches, so an std::exception is logged whether the action
        // runs now or on a later raise. Anything thrown that does not derive from it still gets
        // out.
        const auto guarded = [action = std::move(action)]
        {
            try
            {
                action();
            }
            catch (const std::exception& exception)
            {
                CLog::Error(std::string("DoOnPlayerEnter error: ") + exception.what());
            }
        };
        if (IsPlayer)
            guarded();
        else
            OnPlayerEnter.Add(owner, guarded);
    }
}
