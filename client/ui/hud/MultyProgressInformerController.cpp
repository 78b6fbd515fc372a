/*
 * Fills a progress bar for units held and on order, and drives the button that gets more of them.
 * Show is the ordinary path and leaves the button to ActivateAddButton. ShowCount is the
 * tutorial's path: it binds a click that sends a command and starts a cooldown, which repeated
 * calls of Reload count down.
 */
#include "client/ui/hud/MultyProgressInformerController.h"

#include "base/Records.h"
#include "client/core/player/PlayerModel.h"
#include "client/core/server/GameClient.h"
#include "client/core/server/ServerController.h"
#include "client/toolkit/PlayerLinks.h"
#include "client/toolkit/SceneComponentsExt.h"
#include "client/ui/hud/PlayerBarController.h"
#include "client/ui/world/UIPlayController.h"
#include "common/player/goods/ECurrency.h"
#include "platform/time/Tweens.h"

namespace Trelvane::Client
{
    RECORDS(MultyProgressInformerController)

    void MultyProgressInformerController::ActivateAddButton(Button& button, int count, int limit)
    {
        button.SetActive(count < limit);
        auto& place = button.GetTransform();
        // Nothing to do if the pulse already matches the count: running at zero, still above it.
        // This keeps repeated calls from restarting the animation.
        if ((count == 0) == Tweens::IsMoving(place))
            return;
        Tweens::Kill(place);
        place.SetScale(1);
        if (count > 0 || !button.IsActive()) // the story shows it later
            return;
        Tweens::Scale(place, 1.1f, 0.2f).SetLoops(-1, ELoop::BackAndForth);
        if (const auto& screen = UIPlayController::I; screen && screen->PlayerBar && !PlayerLinks::IsBattle)
            screen->PlayerBar->ShowFull(true);
    }

    void MultyProgressInformerController::Show(int limit, int count, int order)
    {
        const int total = count + order;
        // Over the limit the scale grows by twice the excess, leaving as much empty room as there
        // is overflow: limit 10, count 8 and order 4 give a scale of 14, with fills of 8/14 and
        // 12/14. The floor of 1 avoids a division by zero.
        const auto scale = static_cast<float>(std::max(total > limit ? 2 * total - limit : limit, 1));
        ActivateAddButton(*AddButton, total, limit);
        ProgressOver->SetActive(total >= limit);
        ProgressCount->FillAmount = static_cast<float>(count) / scale;
        ProgressOrder->FillAmount = static_cast<float>(total) / scale;
        Count->Content = std::to_string(count);
    }

    void MultyProgressInformerController::ShowCount(int count, ETutorialCommand add)
    {
        Cost = count;
        SetActive(true);
        Count->SetActive(true);
        AddProgress->SetActive(true);
        SceneComponentsExt::SetOnClick(*AddButton,
                                       [this, add]
                                       {
                                           ServerController::Game->SendTutorialCommand(add);
                                           reload_ = static_cast<float>(ReloadInterval);
                                           IsReloaded = false;
                                           Reload();
                                       });
    }

    void MultyProgressInformerController::Reload()
    {
        // Uses the IsReloaded of the previous call, so the button opens one call after the
        // countdown ends. From 10, the eleventh call takes reload_ below 0 and the twelfth enables
        // the button if there is gold enough.
        AddButton->SetInteractable(IsReloaded && PlayerModel::I->CanBuy(ECurrency::Gold, Cost));
        if (IsReloaded)
        {
            reload_ = static_cast<float>(ReloadInterval);
            return;
        }
        IsReloaded = --reload_ < 0;
        AddProgress->FillAmount = reload_ / static_cast<float>(ReloadInterval);
    }
}
