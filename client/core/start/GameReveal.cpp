#include "client/core/start/GameReveal.h"

#include <algorithm>

#include "client/base/landing/LandingSystem.h"
#include "client/battle/allies/QuestPersonControlSystem.h"
#include "client/battle/hero/PlayerOriginal.h"
#include "client/battle/hits/RTSTarget.h"
#include "client/battle/reverse/ReverseAttackSystem.h"
#include "client/battle/units/Person.h"
#include "client/core/player/PlayerModel.h"
#include "client/core/server/ServerComponentsExt.h"
#include "client/core/start/LoadingSystem.h"
#include "client/terrain/terra/TerraDataBehaviour.h"
#include "client/terrain/triggers/TerraTriggerController.h"
#include "client/terrain/view/CameraSystem.h"
#include "client/terrain/view/DayControl.h"
#include "client/toolkit/ClientPositionExt.h"
#include "client/toolkit/GameEvents.h"
#include "client/toolkit/Log.h"
#include "client/toolkit/PlayerLinks.h"
#include "client/tutorial/ExpressTutor.h"
#include "client/tutorial/StoryRules.h"
#include "client/tutorial/TutorialHelper.h"
#include "client/ui/Attention.h"
#include "client/ui/UIController.h"
#include "client/ui/floats/UIImages.h"
#include "client/ui/world/UIPlayController.h"
#include "common/player/Player.h"
#include "common/player/Times.h"
#include "common/protocol/EScreen.h"
#include "common/protocol/ESubScreen.h"
#include "common/quests/dayliks/Daylik.h"
#include "common/quests/dayliks/PlayerDayliks.h"
#include "common/terra/Location.h"
#include "common/terra/TerrainDataDescription.h"
#include "common/terra/buildings/Building.h"
#include "common/terra/buildings/PlayerBuildings.h"
#include "common/terra/holding/TerraPlayer.h"
#include "common/util/CLog.h"
#include "platform/time/FrameLoop.h"

namespace Trelvane::Client
{
    namespace
    {
        void Unblock()
        {
            RTSTarget::IsControlBlocked = false;
        }

        void LeaveLoading()
        {
            constexpr float untilControl = 3;

            Clock::SetScale(1);
            FrameLoop::Hub().Delay(untilControl, &Unblock);
            CameraSystem::SetFPSNorm();
            TutorialHelper::Clear();
            LoadingSystem::UnloadLoading();
            Attention::Waiting.clear();
        }

        // Who left the game on land of a player, away from his landing, goes on there. Others leave the capsule.
        void PlaceAvatar(const Building& landing, bool isFirstLanding)
        {
            const auto position = PlayerLinks::PlayerTransform->Position();
            const auto home = ServerComponentsExt::GetPosition(landing);
            const auto* terra = ServerComponentsExt::GetTerra(position);
            if (terra && terra->Data && terra->Data->ITC && !ClientPositionExt::IsOnOneLand(position, home))
                return PlayerLinks::SetActive(true);

            PlayerLinks::PlayerOriginal->ResetPlayerPosition(home);
            FrameLoop::Hub().Delay(isFirstLanding ? 4 : 0.5F, [] { PlayerLinks::SetActive(true); });
            PlayerLinks::PlayerOriginal->RunOutFromCapsule(isFirstLanding ? 4.5F : 1);
        }

        void OpenWorldScreen()
        {
            if (CameraSystem::I)
                CameraSystem::I->SetPosition(PlayerLinks::PlayerTransform->Position());
            else
                Log::Error("CameraSystem.I == null");
            if (UIController::I)
                UIController::I->SwitchScreen(EScreen::OuterUI, false, ESubScreen::OuterNormal, true);
        }

        void EnterMap()
        {
            try
            {
                PlayerLinks::BattleFinish();
                if (UIImages::I)
                {
                    UIImages::I->RemoveReplika(*PlayerLinks::PlayerTransform);
                    UIImages::I->noCurrencies = false;
                }
                GameEvents::RiseOnPlayerEnter();
                if (DayControl::I)
                    DayControl::I->Init();
            }
            catch (const std::exception& error)
            {
                CLog::Error(std::string("RiseOnPlayerEnter error: ") + error.what());
            }
        }

        void ShowOutline(bool isShown)
        {
            if (PlayerLinks::PlayerPerson)
                isShown ? PlayerLinks::PlayerPerson->Outline() : PlayerLinks::PlayerPerson->OutlineOff();
        }

        // A capsule that has just come down brings some gold.
        void BeginAfterTutorial(const Building& landing)
        {
            constexpr int justLanded = 25, golds = 8; // seconds, pieces
            constexpr float untilGold = 2;

            if (landing.T > Times::Now - justLanded)
                FrameLoop::Hub().Delay(untilGold, [cell = landing.GetMapPos()]
                                       { TerraTriggerController::CreateGolds(cell, golds); });
            ExpressTutor::I().Init();
        }

        void BeginQuests()
        {
            QuestPersonControlSystem::I().SpawnQuestPersons();
            // What has run out while he was away ends in a moment, and has a window of its own.
            const auto goesOn = [](const auto& daylik)
            {
                return daylik->IsMainOrTask() &&
                       (daylik->End > Times::Now || ServerComponentsExt::CanComplete(*daylik));
            };
            const auto& dayliks = PlayerModel::I->TerraPlayer->Dayliks;
            if (dayliks && UIPlayController::I && std::ranges::any_of(dayliks->Dayliks, goesOn))
                UIPlayController::I->ShowMainDaylik();
        }

        void EndReveal()
        {
            Unblock();
            if (UIPlayController::I)
                UIPlayController::I->HideUiMode();
            if (PlayerModel::I->GetBuildings(EBuilding::STeplica).empty())
                LoadingSystem::AddTeplicaPos();
        }
    }

    Routine GameReveal::Run()
    {
        constexpr float untilTheEnd = 2;

        auto& model = *PlayerModel::I;
        const auto landing = model.Landing();
        const bool isFirstLanding = model.Player->Rating.Days.Value < 1;
        LeaveLoading();
        PlaceAvatar(*landing, isFirstLanding);
        OpenWorldScreen();

        co_await Until{[] { return UIPlayController::I.Get() != nullptr; }};
        ReverseAttackSystem::Hold(); // until the tutor has decided about it
        EnterMap();
        if (isFirstLanding && LandingSystem::I)
            FrameLoop::Hub().Run(LandingSystem::I->ShowLandingAnimation());

        co_await NextFrame{};
        ShowOutline(false);
        co_await NextFrame{};
        ShowOutline(true);

        if (!StoryRules::CallsItsAttacks()) // their time was set before the land was loaded
            ReverseAttackSystem::LeaveTimeToWarn();
        ReverseAttackSystem::Release();
        if (!StoryRules::BeginsWithoutGifts())
            BeginAfterTutorial(*landing);
        if (!PlayerModel::Location().NoSessionQuests)
            BeginQuests();
        if (ReverseAttackSystem::I)
            ReverseAttackSystem::I->OnLoad(model.TerraPlayer->Reverse);

        co_await RealSeconds{untilTheEnd};
        EndReveal();
    }
}
