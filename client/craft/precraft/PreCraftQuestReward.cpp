#include "client/craft/precraft/PreCraftQuestReward.h"

#include "base/NotBuilt.h"
#include "base/Records.h"
#include "platform/scenes/Templates.h"

namespace Trelvane::Client
{
    RECORDS(PreCraftQuestReward)

    PreCraftQuestReward& PreCraftQuestReward::Create(Object& parent)
    {
        return *Clone(&Templates::Get<PreCraftQuestReward>(Template), {.Parent = &parent});
    }

    void PreCraftQuestReward::SetImages(const Ref<Sprite>&, const Ref<Sprite>&, const std::string&)
    {
        NOT_BUILT;
    }

    void PreCraftQuestReward::SetButton(std::function<void()>, std::function<void()>)
    {
        NOT_BUILT;
    }

    void PreCraftQuestReward::SetNumber(bool, int)
    {
        NOT_BUILT;
    }
}
