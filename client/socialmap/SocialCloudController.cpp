#include "client/socialmap/SocialCloudController.h"

#include "base/Records.h"
#include "client/battle/units/Person.h"
#include "client/core/Dock.h"
#include "client/socialmap/map/SocialMapUIController.h"
#include "client/toolkit/PlayerLinks.h"
#include "client/ui/UIController.h"
#include "client/ui/UIObjects.h"
#include "client/ui/world/UIPlayController.h"
#include "common/protocol/EScreen.h"
#include "common/protocol/ESubScreen.h"

namespace Trelvane::Client
{
    RECORDS(SocialCloudController)

    namespace
    {
        constexpr float AllSteps = 4;
        constexpr float Half = 1.5F; // seconds until they are closed, and again until they are open
    }

    // Before they are seen: they may close at once.
    void SocialCloudController::OnWake()
    {
        cloud3->SetLocalPosition({pos_cl3, 286, 0});
        cloud1->SetLocalPosition({pos_cl1, -239.4F, 0});
        cloud4->SetLocalPosition({pos_cl4, 360.1F, 0});
        cloud6->SetLocalPosition({pos_cl6, -353.3F, 0});
    }

    void SocialCloudController::Show(bool show, float count)
    {
        constexpr float seconds = 0.5F;
        c = count;
        if (!flag)
            return;
        if (count >= AllSteps)
        {
            FrameLoop::Hub().Run(AnimCloud(show)); // the world's screen, below which they may lie, goes meanwhile
            return;
        }
        const auto slide = [&](const Required<Transform>& cloud, float open, float closed)
        { Tweens::MoveLocal(*cloud, EAxis::X, open + count * (closed - open) / AllSteps, seconds); };
        slide(cloud3, pos_cl3, -954);
        slide(cloud1, pos_cl1, -984);
        slide(cloud4, pos_cl4, 755);
        slide(cloud6, pos_cl6, 832);
    }

    void SocialCloudController::PlayAll(const std::string& ending)
    {
        for (auto* player : GetComponentsBelow<ClipPlayer>())
            player->Play(player->Name() + ending);
    }

    Routine SocialCloudController::AnimCloud(bool show)
    {
        const Link self(this);
        flag = false;
        PlayAll("");
        co_await Seconds{Half};
        if (!self)
            co_return;
        show ? OpenMap() : OpenLand();
        PlayAll("_back");
        co_await Seconds{Half};
        if (self)
            Close();
    }

    bool SocialCloudController::IsHeroNeeded()
    {
        return PlayerLinks::IsBattle || (PlayerLinks::PlayerPerson && PlayerLinks::PlayerPerson->IsDead());
    }

    bool SocialCloudController::IsLandOpen()
    {
        using enum ESubScreen;

        const auto page = UIController::I->PageBelowHints();
        return page == OuterNormal || page == OuterBattle || page == OuterChatOpen;
    }

    void SocialCloudController::OpenMap()
    {
        auto& screens = *UIController::I;
        const auto& world = UIPlayController::I;
        // Since they began to close he may have been attacked, or opened his menu; its printer holds the camera. Or a
        // page has opened by itself.
        if (IsHeroNeeded() || screens.ActiveUI() != EScreen::OuterUI || (world && world->PrinterInst) || !IsLandOpen())
            return;
        const Link camera = Camera::Main();
        if (world) // first: an open chat in it calls the land back when it goes
            (world->GetObject().Parent() ? *world->GetObject().Parent() : world->GetObject()).SetActive(false);
        screens.SetStatus(ESubScreen::SocialMap);
        map = Clone(&*MapPrefab);
        if (screens.BackScreenShot)
            screens.BackScreenShot->SetActive(false);
        map->Show(camera.Get());
    }

    void SocialCloudController::OpenLand()
    {
        if (SocialMapUIController::camMain)
            SocialMapUIController::camMain->SetActive(true);
        UIController::I->SwitchScreen(EScreen::OuterUI, false, ESubScreen::OuterNormal, false);
    }

    void SocialCloudController::Close()
    {
        flag = false;
        GetObject().Destroy();
    }
}
