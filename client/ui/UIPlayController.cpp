/*
 * Holds the definitions for UIPlayController, whose member functions each consist of the NOT_BUILT
 * macro alone; their parameters have no names because no body reads them.
 */
#include "client/ui/UIPlayController.h"

#include "base/NotBuilt.h"
#include "base/Records.h"
#include "client/quests/NotificationController.h"

namespace Trelvane::Client
{
    // The header only declares NotificationController; the include above supplies its full type
    // before the class and its Notification link are used here.
    RECORDS(UIPlayController)

    void UIPlayController::ShowDelay(std::function<void()>)
    {
        NOT_BUILT;
    }

    void UIPlayController::ShowDelayClearQueue()
    {
        NOT_BUILT;
    }

    void UIPlayController::ShowNotification(const Common::InfoMessage&)
    {
        NOT_BUILT;
    }

    void UIPlayController::ShowNotification(const Common::PlayerAchivement&)
    {
        NOT_BUILT;
    }

    void UIPlayController::OnLootbox(const Common::LootboxInfo&)
    {
        NOT_BUILT;
    }

    void UIPlayController::OpenDaylik(const Common::DaylikAction&)
    {
        NOT_BUILT;
    }

    void UIPlayController::ShowDefeat(Common::EDefeat)
    {
        NOT_BUILT;
    }

    void UIPlayController::ShowDialog(const Common::DialogCommand&)
    {
        NOT_BUILT;
    }

    void UIPlayController::ShowShopWithCategory(Common::ESubScreen)
    {
        NOT_BUILT;
    }

    void UIPlayController::ShowMainDaylik()
    {
        NOT_BUILT;
    }

    void UIPlayController::HideUiMode()
    {
        NOT_BUILT;
    }

    void UIPlayController::CloseCurrentUI()
    {
        NOT_BUILT;
    }
}
