#include "client/lobby/rewards/LootboxInfoController.h"

#include "base/Records.h"
#include "client/core/Dock.h"
#include "client/heroes/items/FullInfoSetkaController.h"
#include "client/toolkit/Utils.h"
#include "client/toolkit/audio/AudioCollection.h"
#include "platform/objects/Clone.h"
#include "platform/time/Tweens.h"

namespace Trelvane::Client
{
    RECORDS(LootboxInfoController)

    void LootboxInfoController::OnWake()
    {
        startInfoSize_ = InfoButtonRect->Size();
        InfoButton->OnClick.Add(this, [this] { InfoShow(!IsInfoShow); });
    }

    FullInfoSetkaController& LootboxInfoController::FullInfo()
    {
        if (!fullInfo_)
            fullInfo_ =
                Clone(Dock::I->FullInfo, {.Parent = &InfoButton->GetObject()})->GetComponent<FullInfoSetkaController>();
        return *fullInfo_;
    }

    void LootboxInfoController::InfoShow(bool show)
    {
        constexpr Vector2 margins{26, 37};
        IsInfoShow = show;
        if (ToDisableOnShow)
            Utils::Fade(*ToDisableOnShow, show ? 1 : 0, show ? 0 : 1, 1);
        InfoImage->SetActive(!show);
        Tweens::Kill(InfoButtonRect->GetTransform());
        if (show)
        {
            Tweens::Resize(*InfoButtonRect, GetObject().Parent()->GetComponent<Rectangle>()->Size() - margins, 0.5f)
                .OnDone(this, [this] { FullInfo().ShowInfo(Item, true); });
            AudioCollection::InfoShow();
        }
        else
        {
            FullInfo().ShowInfo(Item, false);
            Tweens::Resize(*InfoButtonRect, startInfoSize_, 0.5f);
            AudioCollection::InfoHide();
        }
    }
}
