/*
 * Draws the state of the player's researches and turns taps into purchases followed by a request
 * to the server. Each Show reads the block afresh from PlayerModel and takes one of three looks:
 * top level, running or on offer. Starting, speeding up and finishing all go through Ask, which
 * sends the same request for each and holds it back while an earlier one is awaited.
 */
#include "client/base/info/ProgressSlotsController.h"

#include "base/Records.h"
#include "client/core/player/PlayerModel.h"
#include "client/core/server/GameClient.h"
#include "client/core/server/RequestCounts.h"
#include "client/core/server/ServerController.h"
#include "client/toolkit/SceneComponentsExt.h"
#include "client/ui/floats/UIImages.h"
#include "common/player/Times.h"
#include "common/terra/buildings/Construction.h"
#include "common/terra/holding/TerraPlayer.h"
#include "common/texts/TextLocalExt.h"
#include "common/texts/TextResource.h"
#include "platform/interface/Icons.h"

namespace Trelvane::Client
{
    RECORDS(ProgressSlotController, ProgressSlotsController)

    namespace
    {
        const ResearchBlock& BlockOf(EResearchBlock kind)
        {
            return PlayerModel::I->TerraPlayer->GetBlock(kind);
        }

        // While a research runs, the server takes each further request for a paid speed-up.
        bool Ask(EResearchBlock kind)
        {
            // The result tells whether a request went out; the speed-up plays its animation only
            // then.
            const bool isFree = !RequestCounts::IsAwaited(OperationCode::ResearchBlock);
            if (isFree)
                ServerController::Game->SendProgressSlot(kind);
            return isFree;
        }
    }

    void ProgressSlotController::OnWake()
    {
        SceneComponentsExt::SetOnClick(*StartButton,
                                       [this]
                                       {
                                           // Hidden before the purchase, so a second tap can't
                                           // start another one; Show brings the button back if no
                                           // research is running by then.
                                           StartButton->SetActive(false);
                                           SpeedupButton->RestFor(1); // it comes in the same place
                                           // The callback copies the kind and not the controller,
                                           // so it needs no guard, unlike the speed-up below,
                                           // which touches the button again.
                                           PlayerModel::I->TryBuy(BlockOf(Type).GetStartCost(), ECurrency::Gold,
                                                                  [kind = Type] { Ask(kind); });
                                       });
        const auto hurry = Lifetime(this).Guard(
            [this]
            {
                if (Ask(Type))
                    UIImages::I->ShowUIFloatUpTakeAnimation(*SpeedupButton->GetComponent<Image>());
            });
        SceneComponentsExt::SetOnClick(*SpeedupButton,
                                       [this, hurry]
                                       {
                                           SpeedupButton->SetActive(false);
                                           PlayerModel::I->TryBuy(BlockOf(Type).GetSpeedupCost(), ECurrency::Crystal,
                                                                  hurry);
                                       });
    }

    void ProgressSlotController::OnFrame()
    {
        if (_fs.Frame())
            Show();
    }

    void ProgressSlotController::Show()
    {
        const auto& block = BlockOf(Type);
        const bool isTop = block.Lvl >= Construction::TopResearchLevel;
        SpeedupButton->SetActive(!isTop && block.IsInProcess());
        StartButton->SetActive(!isTop && !block.IsInProcess());
        MaxLevelText->Content = isTop ? TextResource::ДостигнутМаксимальныйУровень + "" : "";
        // The plain number comes first, because ShowRunning then writes over it with the step,
        // such as 3 and 4 with the arrow between them.
        LevelText->Content = std::to_string(block.Lvl);
        // At the top level neither look is filled in, so no cost or text is asked for a level
        // beyond the last.
        if (!isTop)
            block.IsInProcess() ? ShowRunning(block) : ShowOffer(block);
    }

    void ProgressSlotController::ShowRunning(const ResearchBlock& block)
    {
        const int left = Times::GlobalSecondsFromNow(block.ToNext);
        SpeedUpTimeText->Content = Times::ToTimeStringHS(left);
        SpeedUpCostText->Content = std::to_string(block.GetSpeedupCost());
        LevelText->Content = fmt::format("{0}{1}{2}", block.Lvl, Icons::Right, block.Lvl + 1);
        // The bar fills as time runs out: with 30 seconds left of 120 it stands at 0.75.
        SpeedUpProgress->FillAmount = 1 - static_cast<float>(left) / static_cast<float>(block.GetResearchTime());
        // Once the time has passed, the same request asks the server to close the research. Each
        // later refresh tries again until the block changes, and Ask keeps these tries from piling
        // up.
        if (left < 0)
            Ask(Type);
    }

    void ProgressSlotController::ShowOffer(const ResearchBlock& block)
    {
        constexpr int percentOfALevel = 10;

        // Buildings show the percentage that the next level brings, so 110 is offered as 120; the
        // other kinds show the number of the next level.
        StartText->Content = TextLocalExt::GetText(
            Type, Type == EResearchBlock::Building ? block.GetMaxEffectivity() + percentOfALevel : block.Lvl + 1);
        StartCostText->Content = std::to_string(block.GetStartCost());
        // A research running in any block locks the start here too: they go one at a time.
        StartButton->IsInteractable = !Construction::IsResearching(*PlayerModel::I->TerraPlayer);
    }

    void ProgressSlotsController::Show(BuildingFrontController&, InfoImagesControllerUniversal& root)
    {
        // The slots are filled right away, so the panel doesn't open with old texts until their
        // own OnFrame comes round.
        for (auto* slot : GetObject().GetComponentsBelow<ProgressSlotController>(true))
            slot->Show();
        BuildInfoBaseController::Show(root);
    }
}
