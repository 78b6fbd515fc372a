/*
 * Runs the titan's transport panel and the camera flight that follows a departure. Show derives
 * the panel's state afresh from the player's first transport ship and the titan task: hidden,
 * offering to order a ship, loading, or counting down to arrival. A timer repeats it about once a
 * second while the panel is visible. A tap on the main button either starts placing a ship or
 * sends the loaded one off, and then FollowShip moves the camera along and passes on to
 * RiseToNeighbours. Those routines run on the frame loop's hub, not on the panel, which is hidden
 * by then.
 */
#include "client/base/info/InfoTitanImageController.h"

#include "base/Records.h"
#include "client/base/buildings/BuildingExt.h"
#include "client/base/landing/CapsuleManager.h"
#include "client/core/Dock.h"
#include "client/core/player/PlayerModel.h"
#include "client/core/server/GameClient.h"
#include "client/core/server/ServerComponentsExt.h"
#include "client/core/server/ServerController.h"
#include "client/socialmap/map/SocialMapUIController.h"
#include "client/terrain/props/TransportShip.h"
#include "client/terrain/view/CameraSystem.h"
#include "client/toolkit/GameEvents.h"
#include "client/toolkit/PlayerLinks.h"
#include "client/toolkit/SceneComponentsExt.h"
#include "client/toolkit/looks/ImageExt.h"
#include "client/tutorial/StoryRules.h"
#include "client/ui/Attention.h"
#include "client/ui/ReplyWait.h"
#include "client/ui/world/UIPlayController.h"
#include "common/player/progress/ETutorialExpress.h"
#include "common/quests/dayliks/Daylik.h"
#include "common/quests/dayliks/PlayerDayliks.h"
#include "common/social/PlayerSocialism.h"
#include "common/social/Titan.h"
#include "common/social/TitanPart.h"
#include "common/social/requests/TitanCommand.h"
#include "common/texts/TextResource.h"

namespace Trelvane::Client
{
    RECORDS(InfoTitanImageController)

    namespace
    {
        constexpr int ShipOrder = -3; // names the ship among what a delivery speed-up can be for

        TransportShip* ViewOf(const Ref<Building>& ship)
        {
            // Null comes back in three cases: no ship, no view for it, or a view of another type.
            // Callers need only one check.
            return ship ? dynamic_cast<TransportShip*>(BuildingExt::GetView(*ship)) : nullptr;
        }

        // Their map explains the titan. Until he has seen that, his rise waits for whatever he does just then, and
        // begins again after a fight. Who knows the titan gets there at once or not at all: he has the globe.
        Routine RiseToNeighbours(Link<CameraSystem> camera)
        {
            constexpr float rising = 5;

            if (camera && HasAll(PlayerModel::I->Player->Tutorial.Addition, ETutorialExpress::Titan))
            {
                if (camera->IsActive())
                    camera->GotoSocial();
                co_return;
            }
            // The camera is tested first, so code that has just seen isOver return false may use
            // it. The other two ends are an empty social map, with nobody to show, and a map that
            // is already open.
            const auto isOver = [camera]
            { return !camera || PlayerModel::I->Player->SocialMap.empty() || SocialMapUIController::I; };
            while (!isOver())
            {
                co_await Until{[=]
                               { return isOver() || (!camera->IsZoomBlocked && Attention::MayCome(EGuest::Window)); }};
                // The wait also ends when isOver turns true, perhaps because the camera is gone,
                // so this must be asked again before the camera is used.
                if (isOver())
                    co_return;
                if (camera->ViewMode() == ECameraMode::AutoRunMode) // it would keep the view on him
                    UIPlayController::I->LeaveAutoRun();
                camera->GotoSocial();
                // Each attempt gets 5 seconds: begun at second 100, it is given until 105. If the
                // map has not opened by then, the loop waits for a quiet moment and tries again.
                const float latest = Times::TimeFromStartup + rising;
                co_await Until{[=] { return isOver() || Times::TimeFromStartup > latest; }};
            }
        }

        Routine FollowShip(Link<Transform> first, Link<Transform> second)
        {
            constexpr float toFirst = 3, toSecond = 9, watch = 11, farClip = 35;

            const auto pass = [](float seconds) // a fight needs him
            {
                return Until{[end = Times::TimeFromStartup + seconds]
                             { return Times::TimeFromStartup >= end || PlayerLinks::IsBattle; }};
            };
            const auto camera = CameraSystem::I;
            // Once detached, the two points no longer travel with the ship and are not removed
            // along with it, so this routine destroys them at its end.
            first->GetObject().SetParent(nullptr);
            second->GetObject().SetParent(nullptr);
            CameraSystem::MainCamera->Far = farClip; // the ship against the haze
            camera->MoveFixedTo(*first, toFirst, true, true);
            co_await pass(toFirst);
            // Camera and point are checked again because either may have vanished during the wait.
            // Undisturbed, the flight takes 3 + 11 + 1 = 15 seconds, the second move using 9 of
            // the 11; a battle cuts both waits short and skips this move.
            if (camera && second && !PlayerLinks::IsBattle)
                camera->MoveFixedTo(*second, toSecond, true, true);
            co_await pass(watch);
            if (camera)
                camera->MoveFixedStop(1);
            // As long as the stop above is given, so the points outlive the camera's last
            // movement.
            co_await Seconds{1};
            for (const auto& point : {first, second})
                if (point)
                    point->DestroyObject();
            co_await RiseToNeighbours(camera);
        }
    }

    void InfoTitanImageController::OnWake()
    {
        I = this;
        SceneComponentsExt::SetOnClick(*ToSocialButton, [this] { ToSocialButtonClick(); });
        KeepShowing();
    }

    void InfoTitanImageController::OnStart()
    {
        Show();
    }

    // Also while the autopilot hides the hero's bar around it: the titan's lesson and the citizens wait for this.
    void InfoTitanImageController::KeepShowing()
    {
        // The timer is set again even when this round draws nothing, so refreshing resumes by
        // itself once the panel is visible again.
        Dock::SetDelay(this, 1,
                       [this]
                       {
                           if (PlayerLinks::IsPlayer && UIPlayController::I->IsActive() && GetObject().IsActiveSelf())
                               Show();
                           KeepShowing();
                       });
    }

    Ref<Building> InfoTitanImageController::GetShip()
    {
        const auto ships = PlayerModel::I->GetBuildings(EBuilding::TransportShip);
        // Only the first ship counts; null means the player has none, which Show takes as the cue
        // to offer an order.
        return ships.empty() ? nullptr : ships.front();
    }

    Ref<Daylik> InfoTitanImageController::GetDaylikTitan()
    {
        return PlayerModel::I->TerraPlayer->Dayliks->GetDaylik(ETask::Titan);
    }

    void InfoTitanImageController::Show()
    {
        const auto ship = GetShip();
        // While the ship is leaving, Show has to call itself again each second, since KeepShowing
        // passes over an inactive panel and would not bring it back.
        if (const auto* view = ViewOf(ship); view && view->State == EShipState::FlyFromLand)
        {
            SetActive(false);
            return Dock::SetDelay(this, 1, [this] { Show(); }); // a hidden panel has no frames of its own
        }
        const auto task = GetDaylikTitan();
        // With a ship the panel shows whatever the state of the task; without one it needs a titan
        // task that cannot be completed yet. The story rules can hide it in both cases.
        const bool isShown = !StoryRules::HidesTitan() && (ship || (task && !ServerComponentsExt::CanComplete(*task)));
        SetActive(isShown);
        if (!isShown)
            return;
        GameEvents::OnTitanInfoShown(*this);

        // Everything optional is cleared first, and each branch below turns on only what it needs.
        // Otherwise a countdown could stay on beside the loading figures.
        Text->Content.clear();
        Timer->Content.clear();
        ResourceImage->SetActive(false);
        UskorButton->SetActive(false);
        ToSocialButton->SetActive(!ship);
        if (!ship)
            ToSocialText->Content = TextResource::ЗаказатьТранспортник;
        else if (const auto& social = *PlayerModel::I->TerraPlayer->Social; ship->IsSpecOn())
            ShowSend(ship, social.IsTitanBuild() ? *social.TitanPart : TitanPart::First());
        else
        {
            Timer->Content = TextResource::ДоПрилёта + "\n" + Times::ToTimeStringHMS(TransportShip::ToPrilet(*ship));
            ShowUskor();
        }
    }

    void InfoTitanImageController::ShowUskor()
    {
        const int held = PlayerModel::I->Player->Bonuses.Count(EBonus::UskorDelivery);
        // With no bonus held the button stays hidden, though its text and action are set all the
        // same.
        UskorButton->SetActive(held > 0);
        UskorCount->Content = fmt::format("X{0}", held);
        SceneComponentsExt::SetOnClick(
            *UskorButton,
            [this]
            {
                ReplyWait::During(*UskorButton, OperationCode::UseBonus, []
                                  { UIPlayController::I->DoUskor(EBonus::UskorDelivery, ShipOrder, nullptr, true); });
            });
    }

    void InfoTitanImageController::ShowSend(const Ref<Building>& b, const TitanPart& part)
    {
        const int can = part.GetCanSend(PlayerModel::Params).Count;
        // Work goes on until Melt exceeds what can be sent; at equality it still runs.
        if (auto* view = ViewOf(b))
            can < b->Melt ? view->StopSimWork() : view->StartSimWork();

        // Count and button exclude each other. With can and shipment at 40, a Melt of 25 shows
        // "25/40" and the icon; a Melt of 45 is capped to 40, so the button appears and the count
        // goes.
        const int aboard = std::min(can, b->Melt), shipment = part.GetMaxSend();
        ToSocialButton->SetActive(aboard >= shipment);
        ToSocialText->Content = TextResource::Отправить;
        ResourceImage->SetActive(aboard < shipment);
        ResourceImage->Sprite = ImageExt::GetSprite(*part.Need);
        if (aboard < shipment)
            Text->Content = fmt::format("{0}/{1}", aboard, shipment);
    }

    void InfoTitanImageController::ToSocialButtonClick()
    {
        auto* ship = ViewOf(GetShip());
        // Without a ship view the same button serves to order a ship, and nothing is sent.
        if (!ship)
            return CapsuleManager::I->SetNewCapsuleHideUI(EBuilding::TransportShip);

        SetActive(false);
        if (const auto task = GetDaylikTitan())
            task->FirstTask().Current = task->FirstTask().Count;
        const auto& social = PlayerModel::I->TerraPlayer->Social;
        // Both the part and its Need may be absent, and then only the event is skipped. It is
        // raised before the command goes out, so it carries the part as it stood when the ship
        // left.
        if (social && social->TitanPart && social->TitanPart->Need)
            GameEvents::OnTitanBuild(*social->TitanPart, social->TitanPart->GetCanSend(PlayerModel::Params));
        ServerController::Game->SendSocialTitan(ETitanCommand::SendResources, 0);
        ship->FlyFromLand();
        ship->TakeSideOfCamera();
        FrameLoop::Hub().Run(FollowShip(ship->CamPos1, ship->CamPos2));
    }
}
