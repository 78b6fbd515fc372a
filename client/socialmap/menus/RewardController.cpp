/*
 * Shows one reward with its caption, its worth in gold and an optional module. Parts that have
 * nothing to show are hidden or left blank.
 */
#include "client/socialmap/menus/RewardController.h"

#include <optional>

#include "base/Records.h"
#include "base/Rounding.h"
#include "client/toolkit/looks/ImageExt.h"
#include "common/equipment/modules/BaseModule.h"
#include "common/social/SocialMapPack.h"
#include "common/texts/TextLocalExt.h"

namespace Trelvane::Client
{
    RECORDS(RewardController)

    void RewardController::Show(const std::string& val, const Ref<SocialMapPack>& item, const Ref<BaseModule>& module)
    {
        Task->Content = val;
        // No pack gives no worth at all, even with a module. A pack of 100 and a module of 50.9
        // show 150.
        auto worth = item ? std::optional(item->GetCost()) : std::nullopt;
        if (module && worth)
            *worth += ToIntTruncated(module->GetTotalPrice());
        Aura->SetActive(module != nullptr);
        Module->SetActive(module != nullptr);
        if (module)
            Module->Sprite = ImageExt::GetSprite(module->Type);
        NameModule->Content = module ? TextLocalExt::Name(module->Type) : "";
        CountGold->Content = worth ? std::to_string(*worth) : "";
        BoxAndReward->SetActive(worth.value_or(0) > 0);
    }
}
