#include "client/tutorial/help/HelpPointers.h"

#include "client/tutorial/TutorialHelper.h"
#include "client/tutorial/help/CircleHelperController.h"
#include "client/tutorial/help/CommonHelperController.h"
#include "client/ui/world/UIPlayController.h"

namespace Trelvane::Client::HelpPointers
{
    void Bubble(Object* target, EHelp help, BubbleForm form)
    {
        if (target)
            TutorialHelper::CommonHelper()->Show(*target, help, form.AutoStopBlink, std::move(form.OnClose), form.Side);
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

    void OpenRow()
    {
        constexpr int rest = 2; // seconds, for a hint may have several parts

        const Link<UIPlayController> screen = UIPlayController::I;
        const bool wasOpen = screen->CategoryButtonsGroup->IsActiveSelf();
        screen->ShowShops(true);
        if (!wasOpen)
            Dock::DoWhen(
                screen,
                [quiet = 0]() mutable
                {
                    quiet = TutorialHelper::IsQuiet() ? quiet + 1 : 0;
                    return quiet > rest;
                },
                [screen] { screen->ShowShops(false); }, Seconds{1});
    }

    void Circle(Object* target, Action then)
    {
        if (target)
            TutorialHelper::CircleHelper()->Show(*target, std::move(then));
    }

    void CircleWhenOpened(float seconds, Object* target, Action then)
    {
        if (target)
            TutorialHelper::CircleHelper()->ShowWhenOpened(seconds, *target, std::move(then));
    }
}
