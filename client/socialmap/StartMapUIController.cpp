#include "client/socialmap/StartMapUIController.h"

#include "base/Records.h"
#include "client/quests/DaylikTaskInformer.h"
#include "client/ui/hud/MultyProgressInformerController.h"
#include "client/ui/hud/PlayerBarController.h"
#include "client/ui/map/MicroMapController.h"
#include "client/ui/world/RightCategoryButtonsContoller.h"
#include "client/ui/world/UIPlayController.h"
#include "common/protocol/requests/ETutorialCommand.h"

namespace Trelvane::Client
{
    RECORDS(StartMapUIController)

    void StartMapUIController::OnStart()
    {
        Run(Adapt());
    }

    void StartMapUIController::OnFrame()
    {
        if (!DronProgress || !AllyProgress || !_fs.Frame())
            return;
        DronProgress->Reload();
        AllyProgress->Reload();
    }

    Routine StartMapUIController::Adapt()
    {
        constexpr float untilItStands = 0.5F;
        constexpr int price = 100; // gold

        co_await Seconds{untilItStands};
        UI = UIPlayController::I;
        auto& bar = *UI->PlayerBar;
        DronProgress = bar.MicroMap->DronProgress;
        AllyProgress = bar.MicroMap->AllyProgress;
        if (const auto& cost = bar.ResourceCostText)
        {
            cost->Content = std::to_string(price);
            cost->SetActive(true);
        }
        DronProgress->ShowCount(price, ETutorialCommand::T0AddDron);
        AllyProgress->ShowCount(price, ETutorialCommand::T0AddAlly);

        UI->CrystalsPanel->SetActive(false);
        RightCategoryButtonsContoller::I->ShowBuildButtonsButton->SetActive(false);
        UI->ShowShopsButton->SetActive(false);
        bar.InfosRoot->SetActive(false);
        if (const auto& guide = DaylikTaskInformer::I)
            for (const auto& button : {guide->PathButtonRoot, guide->TaskButtonRoot})
                if (button)
                    button->SetActive(true);
    }
}
