#pragma once

#include "base/Ref.h"
#include "client/ui/world/UIPlayController.h"
#include "platform/objects/Component.h"

namespace Trelvane::Common
{
    struct Character;
    struct Daylik;
    struct DayReport;
    struct InfoMessage;
    struct PlayerAchivement;
    struct ReverseAttack;
}

namespace Trelvane::Client
{
    // A hero before and after.
    struct CharacterChange
    {
        Ref<Common::Character> Old;
        Ref<Common::Character> New;
    };

    // The banner that tells one piece of news at a time.
    struct NotificationController : Platform::Component
    {
        FIELDS_AFTER(Component)

        void Show(const Common::DayReport& report);
        void Show(const CharacterChange& change);
        void Show(const Common::ReverseAttack& attack);

        // On the banner of the world screen, as soon as that can show something.
        template <class News>
        static void ShowDelayed(const News& news)
        {
            UIPlayController::ShowDelay(
                [news]
                {
                    if (UIPlayController::I && UIPlayController::I->Notification)
                        UIPlayController::I->Notification->Show(news);
                });
        }
        void Show(const InfoMessage& message);
        void Show(ECodex codex);
        void Show(const PlayerAchivement& achivement);
        void Show(const Ref<Daylik>& daylik, float seconds);
        void ShowDaylikNonify(const Ref<Daylik>& daylik);
    };
}
