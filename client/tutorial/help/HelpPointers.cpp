/*
 * Places the bubbles and rings of the help and tidies up the screen after them. A null target is
 * ignored by each pointing function, and its callback is then dropped, so a chain that hangs on it
 * goes no further. OpenRow and OpenBar unfold a part of the screen for a hint and leave its
 * folding to a condition that Dock checks.
 */
#include "client/tutorial/help/HelpPointers.h"

#include "client/core/Dock.h"
#include "client/core/player/PlayerModel.h"
#include "client/toolkit/PlayerLinks.h"
#include "client/tutorial/TutorialHelper.h"
#include "client/tutorial/help/CircleHelperController.h"
#include "client/tutorial/help/CommonHelperController.h"
#include "client/ui/UIController.h"
#include "client/ui/hud/PlayerBarController.h"
#include "client/ui/world/UIPlayController.h"
#include "common/protocol/ESubScreen.h"
#include "common/terra/buildings/EBuilding.h"
#include "platform/interface/LayoutGroup.h"

namespace Trelvane::Client::HelpPointers
{
    void Bubble(Object* target, EHelp help, BubbleForm form)
    {
        if (target)
            TutorialHelper::CommonHelper()->Show(*target, help, form.AutoStopBlink, std::move(form.OnClose), form.Side,
                                                 form.Around);
    }

    void BubbleAfter(float seconds, Object* target, EHelp help, Action onClose)
    {
        if (target)
            TutorialHelper::CommonHelper()->Show(seconds, *target, help, true, std::move(onClose));
    }

    void BubbleWhenOpened(float seconds, Object* target, EHelp help, Action onClose)
    {
        if (target)
            TutorialHelper::CommonHelper()->ShowWhenOpened(*target, help, true, seconds, std::move(onClose));
    }

    static void FoldAfterwards(Action fold)
    {
        constexpr int rest = 2; // seconds, for a hint may have several parts, and lead through windows

        Dock::DoWhen(
            UIPlayController::I,
            [quiet = 0]() mutable
            {
                // Counts the quiet checks in a row, and any hint or window sets it back to 0.
                // Quiet, quiet, busy, quiet, quiet, quiet gives 1, 2, 0, 1, 2, 3, and only the
                // last is above 2. A battle folds at once.
                const bool isOver = !TutorialHelper::InProcess() && UIController::I->IsNormalGame();
                quiet = isOver ? quiet + 1 : 0;
                return quiet > rest || PlayerLinks::IsBattle;
            },
            std::move(fold), Seconds{1});
    }

    void OpenRow()
    {
        const Link<UIPlayController> screen = UIPlayController::I;
        // Read before the row is opened. A row that was open already stays so, and a second call
        // during a hint adds no second folding.
        const bool wasOpen = screen->CategoryButtonsGroup->IsActiveSelf();
        screen->ShowShops(true);
        LayoutGroup::Rebuild(*screen->CategoryButtonsGroup); // what is pointed at has its place now
        if (!wasOpen)
            FoldAfterwards([screen] { screen->ShowShops(false); });
    }

    void OpenBar()
    {
        const Link<PlayerBarController> bar = UIPlayController::I->PlayerBar;
        const bool wasOpen = bar->IsShowFull;
        bar->ShowFull(true);
        if (!wasOpen)
            FoldAfterwards([bar] { bar->ShowFull(false); });
    }

    void LeaveWhenBuilt(EBuilding kind)
    {
        constexpr float toLook = 2;

        const auto count = [kind] { return PlayerModel::I->GetBuildings(kind).size(); };
        // The number is taken now, as the lambda is made. With two buildings of the kind at the
        // start, a third counts as landed.
        const auto hasLanded = [count, before = count()] { return count() > before; };
        const auto leave = []
        {
            // The player may have gone elsewhere during the delay. Only the two building pages are
            // closed, never another one he has opened.
            const auto page = UIController::I->PageBelowHints();
            if (page != ESubScreen::OuterRestore && page != ESubScreen::OuterBuild)
                return;
            UIPlayController::I->CloseCurrentUI();
            UIPlayController::I->ShowShops(false);
        };
        Dock::DoWhen(
            UIPlayController::I, [=] { return hasLanded() || UIController::I->IsNormalGame(); }, // or he has left it
            [=]
            {
                if (hasLanded())
                    Dock::SetDelay(UIPlayController::I, toLook, leave);
            },
            Seconds{1});
    }

    static Link<CircleHelperController> RingOf(EHelp help)
    {
        const auto ring = TutorialHelper::CircleHelper();
        // The topic is set before the ring is shown, so the overlay bears the right Help from the
        // start.
        ring->Help = help;
        return ring;
    }

    void Circle(Object* target, EHelp help, Action then)
    {
        if (target)
            RingOf(help)->Show(*target, std::move(then));
    }

    void CircleWhenOpened(float seconds, Object* target, EHelp help, Action then)
    {
        if (target)
            RingOf(help)->ShowWhenOpened(seconds, *target, std::move(then));
    }
}
