/*
 * Keeps three things in step: the page the player is on, the pages lying over it and the 3D world
 * behind them. page_ is the base, over_ is a stack above it, and Latest finds the topmost page
 * that counts. SetStatus, LieOver and Leave remember the page below the hints, make their change
 * and leave the rest to Tell, which informs the server, switches the world and raises
 * OnScreenChange. The fast setters bypass Tell, so they neither reach the server nor touch the
 * world. CloseGame3d finally takes the world down.
 */
#include <ranges>

#include "client/battle/hero/PlayerOriginal.h"
#include "client/battle/spawning/SpawnSystem.h"
#include "client/core/Dock.h"
#include "client/core/Statics.h"
#include "client/core/player/PlayerModel.h"
#include "client/core/server/GameClient.h"
#include "client/core/server/ServerController.h"
#include "client/core/start/LoadingSystem.h"
#include "client/lobby/LobbyController.h"
#include "client/quests/TaskMapQuestControllerSingle.h"
#include "client/services/AnaliticsController.h"
#include "client/socialmap/map/SocialMapUIController.h"
#include "client/terrain/view/CameraSystem.h"
#include "client/toolkit/GameEvents.h"
#include "client/toolkit/Log.h"
#include "client/toolkit/PlayerLinks.h"
#include "client/ui/ScreenParts.h"
#include "client/ui/UIController.h"
#include "client/ui/UIObjects.h"
#include "client/ui/floats/UIImages.h"
#include "common/player/Player.h"
#include "common/player/Times.h"
#include "common/protocol/EScreen.h"
#include "common/protocol/EServerCommand.h"
#include "common/protocol/ESubScreen.h"
#include "common/protocol/people/SocialInvite.h"
#include "common/quests/tasks/ETask.h"
#include "platform/interface/Interface.h"
#include "platform/world/Camera.h"

// The page, and the 3D world behind it.
namespace Trelvane::Client
{
    // The plain world, and nothing lies over it.
    bool UIController::IsNormalGame() const
    {
        // SubScreen counts hints too, so even a notification lying over the world makes this
        // false.
        return SubScreen() == ESubScreen::OuterNormal;
    }

    bool UIController::NeedShowCurrencies() const
    {
        // Asks the base page alone, so something lying over a shop does not change the answer.
        switch (page_)
        {
        case ESubScreen::ShopGems:
        case ESubScreen::ShopGold:
        case ESubScreen::ShopEssentials:
        case ESubScreen::ShopFeatured:
        case ESubScreen::ShopBonus:
        case ESubScreen::ShopPacks:
        case ESubScreen::ShopStarterPacks:
        case ESubScreen::ShopPremium:
        case ESubScreen::OuterMarket:
        case ESubScreen::OuterUltraMarket: return true;
        default: return false;
        }
    }

    // The game goes on below hints, banners and chests, and nobody is told of them.
    static bool IsHint(ESubScreen page)
    {
        return page == ESubScreen::OuterHelp || page == ESubScreen::OuterNotification ||
               page == ESubScreen::OuterWinner;
    }

    ESubScreen UIController::Latest(bool withHints) const
    {
        // Goes from the newest entry down and skips those whose owner is gone, so an owner
        // destroyed without Leave stops counting. With OuterChat over OuterNormal and OuterHelp on
        // top, the result is OuterHelp with hints and OuterChat without.
        for (const auto& [owner, page] : over_ | std::views::reverse)
            if (owner && (withHints || !IsHint(page)))
                return page;
        return page_;
    }

    void UIController::OnUILoadFinished()
    {
        if (screen_ == EScreen::InnerUI)
            Run(FinishInnerUI());
        if (screen_ != EScreen::LobbyUI || !LobbyController::I)
            return;
        if (page_ == ESubScreen::LobbyRegistration) // why a landing was refused may lie over it already
            LobbyController::I->ShowRegistration();
        else if (page_ == ESubScreen::LobbyLobby)
            LobbyController::I->ShowLobby(3);
    }

    void UIController::SetStatus(ESubScreen page)
    {
        // Taken before over_ is cleared, since clearing may already change the visible page and
        // Tell needs the old one to compare.
        const auto before = PageBelowHints();
        over_.clear();
        SetStatusFast(page);
        Tell(before);
    }

    void UIController::SetStatus(EScreen screen, ESubScreen page)
    {
        // Only the record changes and no template is loaded. It is set first so that Tell reports
        // the new screen with the page.
        screen_ = screen;
        SetStatus(page);
    }

    void UIController::SetStatusFast(ESubScreen page)
    {
        // Setting the same page again must not touch lastPage_, or SetStatusPrev would lead back
        // to where the player already is. After OuterNormal, OuterChat and OuterChat again,
        // lastPage_ is still OuterNormal.
        if (page != page_)
        {
            lastPage_ = std::exchange(page_, page);
            LastScreenChange = Times::TimeFromStartup;
        }
        std::erase_if(over_, [](const auto& other) { return IsHint(other.second); });
    }

    void UIController::SetStatusFastAndSend(ESubScreen page)
    {
        // Raised before page_ changes, so a listener that asks the controller for its page still
        // gets the old one; the new one is in the argument.
        GameEvents::OnScreenChange(page, screen_);
        SetStatusFast(page);
    }

    void UIController::UnsetStatusFast()
    {
        // With any other last page nothing happens. Tell is not called, so the world stays on or
        // off as it was.
        if (lastPage_ == ESubScreen::OuterNormal)
            page_ = lastPage_;
    }

    void UIController::LieOver(Component& owner, ESubScreen page)
    {
        const auto before = PageBelowHints();
        // An owner has one entry at most: lying over again moves it to the top with its new page.
        std::erase_if(over_, [&owner](const auto& other) { return other.first == &owner; });
        over_.emplace_back(&owner, page);
        LastScreenChange = Times::TimeFromStartup;
        // A hint does not change the page below the hints, so it only renews LastScreenChange and
        // nobody is told.
        if (PageBelowHints() != before)
            Tell(before);
    }

    void UIController::Leave(const Component& owner)
    {
        const auto before = PageBelowHints();
        // An owner without an entry changes nothing. If one leaves from below another page, the
        // visible page stays the same and Tell is not called.
        std::erase_if(over_, [&owner](const auto& other) { return other.first == &owner; });
        if (PageBelowHints() != before)
            Tell(before);
    }

    // An unchanged page is not sent to the server again, but the world is still switched and the
    // event still raised; SetStatus relies on that, as it calls this in any case.
    void UIController::Tell(ESubScreen before)
    {
        const auto page = PageBelowHints();
        if (page != before)
        {
            if (ServerController::Game && PlayerModel::IsPlayer) // it is nobody's before the login
                ServerController::Game->SendGameStatus(screen_, page);
            LastScreenChange = Times::TimeFromStartup;
        }
        // Pages not named here turn the world off behind a picture, so a new page that needs the
        // running world must be added above. The two with a bare break leave the world as it is.
        switch (page)
        {
        case ESubScreen::OuterNormal:
        case ESubScreen::OuterBattle:
        case ESubScreen::OuterRestore:
        case ESubScreen::OuterBuild:
        case ESubScreen::OuterChat:
        case ESubScreen::OuterNotification:
        case ESubScreen::OuterOpeningInner: EnableGame3d(); break;
        case ESubScreen::ShopDefence:
        case ESubScreen::ShopEconomy: break;
        default: DisableGame3dAndShowScreen();
        }
        GameEvents::OnScreenChange(page, screen_);
    }

    // ---- the 3D world ----

    void UIController::EnableGame3d()
    {
        Show(BackScreenShot, false);
        if (!Game3d || Game3d->IsActive())
            return;
        Game3d->SetActive(true);
        Delay(0.3f,
              []
              {
                  // The player's object is looked up when the delay ends, because it may have gone
                  // in those 0.3 seconds.
                  if (PlayerLinks::PlayerOriginal)
                      PlayerLinks::PlayerOriginal->InitCastProfile();
              });
    }

    void UIController::DisableGame3d()
    {
        if (!Game3d)
            return;
        Game3d->SetActive(false);
        if (CameraSystem::I)
            CameraSystem::I->SetNearMode(false);
    }

    void UIController::DisableGame3dAndShowScreen()
    {
        if (!Game3d || !Game3d->IsActive() || LoadingSystem::I) // what comes into a world that is off doesn't wake
            return;
        // The picture has to be taken while the world is still on. If the world is off already,
        // the return above keeps the earlier picture.
        const auto picture = CaptureScreenShoot();
        for (auto* image : {BackScreenShot.Get(), LoadinBackScreenShot.Get()})
            if (image)
                image->Sprite = picture;
        Show(BackScreenShot, true);
        DisableGame3d();
    }

    Ref<Sprite> UIController::CaptureScreenShoot() const
    {
        auto* camera = Camera::Main();
        if (!camera)
        {
            LOG(Warning, "Can't make a Screen, no camera found");
            return nullptr;
        }
        const auto size = Interface::Current().Size();
        // Half the size in each direction: a canvas of 1920 by 1080 gives a picture of 960 by 540,
        // a quarter of the pixels.
        return Sprite::Whole("ScreenShot", camera->Take(static_cast<int>(size.X) / 2, static_cast<int>(size.Y) / 2));
    }

    // The results of the spawns are sent first, before the world is destroyed and the map's
    // statics are reset.
    void UIController::CloseGame3d(bool endOfGame)
    {
        if (SpawnSystem::I && ServerController::Game)
            SpawnSystem::I->SendAllResults();
        if (Dock::I && Dock::I->MainCanvas)
            Dock::I->MainCanvas->GetObject().DestroyChildren();
        if (const auto talk = UIObjects::Loaded<TaskMapQuestControllerSingle>()) // an upright one lies over all screens
            talk->SetActive(false);
        if (SocialMapUIController::I) // it lies over everything, and only its own cross closes it
            SocialMapUIController::I->DestroyObject();
        GameEvents::ClearOnPlayerEnter();
        if (ServerController::Game)
            AnaliticsController::I().GoOnFollowing();
        if (UIImages::I) // its layer outlives the land: what that still brings would fly about in the lobby
            UIImages::I->noCurrencies = true;
        if (endOfGame)
        {
            if (ServerController::Game)
                ServerController::Game->SendAddBonus(EServerCommand::EndOfGame);
            // An empty CurrentTerra makes SwitchScreen send the player to the lobby when he next
            // asks for the world. That is why callers who only change the land pass false.
            if (PlayerModel::I && PlayerModel::I->Player)
                PlayerModel::I->Player->CurrentTerra.clear();
        }
        if (Game3d)
            Game3d->Destroy();
        // Cleared at once, since SwitchScreen, OpenWorld and IsInGame take a set Game3d for a
        // world that exists.
        Game3d = nullptr;
        Statics::Reset(Statics::EScope::Map);
    }

    // Asks the server for the land and then takes the old world down. CurrentTerra is left alone,
    // so SwitchScreen does not turn the way to the world aside because of this call.
    void UIController::GoToNewLocation(ELocation location, ETask task)
    {
        LoadingSystem::HasTurnedBack = false;
        ServerController::Game->SendGetTerra(location, "", task, "");
        CloseGame3d(false);
    }

    void UIController::GoToNewLocation(const SocialInvite& invite)
    {
        LoadingSystem::HasTurnedBack = false;
        // Goes by the invite's location and passes its Id, with no task.
        ServerController::Game->SendGetTerra(invite.Location, "", ETask::None, invite.Id);
        CloseGame3d(false);
    }
}
