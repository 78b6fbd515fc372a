/*
 * Shows a won box and sends it off again. Show stores the loot and ShowImmidiate fills the window;
 * once Shower calls back, LifeTime runs and then Close starts the farewell. For a loot with a
 * Lootbox, Close lets the loot fly after AnimashkaDelay and calls OnClickClose a second later,
 * which hides the window and leaves the screen. These steps hang on delays, so each stage stops
 * the routines of the one before.
 */
#include "client/ui/windows/WinnerController.h"

#include "base/Records.h"
#include "client/toolkit/audio/AudioCollection.h"
#include "client/toolkit/looks/ImageExt.h"
#include "client/toolkit/looks/SimpleAnimator.h"
#include "client/toolkit/looks/SmallVisuals.h"
#include "client/ui/UIController.h"
#include "client/ui/WindowShowHideHelper.h"
#include "client/ui/floats/UIImages.h"
#include "common/player/rewards/Lootbox.h"
#include "common/protocol/ESubScreen.h"
#include "common/quests/tasks/ETask.h"
#include "common/texts/TextLocalExt.h"
#include "common/texts/TextResource.h"
#include "platform/time/Tweens.h"

namespace Trelvane::Client
{
    RECORDS(WinnerController)

    void WinnerController::OnWake()
    {
        Animator->OnTotalFinished.Add(this, [this] { Animator->SetActive(false); });
    }

    void WinnerController::Show(const LootboxInfo& loot)
    {
        // Kept as a member because Close and its delayed steps read it long after the caller's
        // reference may be gone.
        Loot = loot;
        SetActive(true);
        Animator->SetActive(false);
        ShowImmidiate();
        UIController::I->LieOver(*this, ESubScreen::OuterWinner);
    }

    void WinnerController::ShowImmidiate()
    {
        // The window may be shown again while the last box is still leaving. An old delay would
        // close the new one early, a running fade would make its image vanish, and IsClosing left
        // true would turn Close into a no-op.
        StopRoutines();
        IsClosing = false;
        Aura->SetActive(true);
        Fon->SetActive(true);
        Tweens::Kill(*Image);
        Image->Sprite = ImageExt::GetSprite(Loot.Type);
        Image->Color = Color::White;
        AudioCollection::UiCongratulation();
        Shower->Show([this] { Delay(LifeTime, [this] { Close(); }); }, ShowTimeMultiplier);

        const auto& box = Loot.Lootbox;
        const bool hasTask = box && box->Task != ETask::None;
        TaskImage->SetActive(hasTask);
        if (hasTask)
            TaskImage->Sprite = ImageExt::GetSprite(box->Task);
        Title->Content = hasTask ? TextLocalExt::GetName(box->Task) : TextLocalExt::GetText(Loot.Type);
        LootInfo->Content = !box ? ""
                                 : fmt::format("{0} {1} {2} {3}", TextLocalExt::LoadInfoMultykill(box->Multykill),
                                               TextResource::With, TextLocalExt::LoadInfoMasteryWin(box->Mastery),
                                               TextLocalExt::LoadInfoLuckWin(box->Luck));
    }

    void WinnerController::Close()
    {
        // The timer and a click can both arrive here; the exchange lets the first through and
        // turns the rest away.
        if (std::exchange(IsClosing, true))
            return;
        StopRoutines();
        Tweens::Fade(*Image, 0, 1);
        Animator->SetActive(true);
        Animator->Play();
        Aura->SetActive(false);
        if (!Loot.Lootbox)
            return;
        // With the default delay of 3 the loot flies after 3 seconds and the window closes after
        // 4.
        Delay(AnimashkaDelay,
              [this]
              {
                  if (UIImages::I)
                      UIImages::I->ShowLoot(*Loot.Lootbox, UIImages::PixelOf(*LootAnimashkaRoot), 1000, 50, 1);
              });
        Delay(AnimashkaDelay + 1, [this] { OnClickClose(); });
        AudioCollection::UiCongratulationDisappear();
    }

    void WinnerController::OnClickClose()
    {
        StopRoutines();
        Shower->Hide([this] { SetActive(false); });
        Fon->SetActive(false);
        Animator->SetActive(false);
        UIController::I->Leave(*this);
    }
}
