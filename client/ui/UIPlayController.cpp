#include "client/ui/UIPlayController.h"

#include "base/NotBuilt.h"
#include "base/Records.h"
#include "client/quests/NotificationController.h"

namespace Trelvane::Client
{
    RECORDS(UIPlayController)

    void UIPlayController::ShowDelay(std::function<void()> show)
    {
        NOT_BUILT;
    }

    void UIPlayController::ShowDelayClearQueue()
    {
        NOT_BUILT;
    }

    void UIPlayController::ShowNotification(const Common::InfoMessage& message)
    {
        NOT_BUILT;
    }

    void UIPlayController::ShowNotification(const Common::PlayerAchivement& achivement)
    {
        NOT_BUILT;
    }

    void UIPlayController::OnLootbox(const Common::LootboxInfo& info)
    {
        NOT_BUILT;
    }

    void UIPlayController::OpenDaylik(const Common::DaylikAction& action)
    {
        NOT_BUILT;
    }

    void UIPlayController::ShowDefeat(Common::EDefeat type)
    {
        NOT_BUILT;
    }

    void UIPlayController::ShowDialog(const Common::DialogCommand& dialog)
    {
        NOT_BUILT;
    }

    void UIPlayController::ShowShopWithCategory(Common::ESubScreen page)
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
