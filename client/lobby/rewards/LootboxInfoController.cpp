/*
 * Lets the corner of a prize's card grow over the card to tell about the prize, and shrink back
 * again. InfoShow is the one switch for both ways, used by the corner's button and by taps on the
 * rows of the text. FullInfo builds the panel on first need and keeps it for later. OnWake has to
 * measure the corner before it first grows, because that size is what it returns to.
 */
#include "client/lobby/rewards/LootboxInfoController.h"

#include "base/Records.h"
#include "client/core/Dock.h"
#include "client/heroes/items/FullInfoSetkaController.h"
#include "client/toolkit/Utils.h"
#include "client/toolkit/audio/AudioCollection.h"
#include "platform/input/Input.h"
#include "platform/interface/PointerTrigger.h"
#include "platform/interface/ScrollView.h"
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
        if (fullInfo_)
            return *fullInfo_;
        fullInfo_ =
            Clone(Dock::I->FullInfo, {.Parent = &InfoButton->GetObject()})->GetComponent<FullInfoSetkaController>();
        // The area is made smaller by as much as the scale enlarges it. With a scale of 2 the
        // inset is 0.25: the middle half, drawn twice as large, is as big as the whole again. A
        // scale of 1 gives no inset.
        const float inset = (1 - 1 / InfoScale) / 2;
        auto& area = *fullInfo_->GetComponent<Rectangle>();
        area.SetAnchors({inset, inset}, {1 - inset, 1 - inset});
        area.GetTransform().SetScale(InfoScale);
        // Its rows take the taps, and would never let it go.
        for (auto* rows : fullInfo_->GetComponentsBelow<ScrollView>(true))
            rows->GetObject().GetOrAddComponent<PointerTrigger>().Click.Add(
                this,
                [this](const PointerEvent& tap)
                {
                    // A finger that has moved further was scrolling the rows, and the panel stays
                    // open.
                    if (Vector2::Distance(tap.Start, tap.Position) < Input::TapRoom())
                        InfoShow(false);
                });
        return *fullInfo_;
    }

    void LootboxInfoController::InfoShow(bool show)
    {
        constexpr Vector2 margins{26, 92}; // the price stays free

        // Changed before the animation, so a tap during the growth already asks for the way back.
        IsInfoShow = show;
        if (ToDisableOnShow)
            Utils::Fade(*ToDisableOnShow, show ? 1 : 0, show ? 0 : 1, 1);
        InfoImage->SetActive(!show);
        Tweens::Kill(InfoButtonRect->GetTransform());
        if (show)
        {
            // The target follows the parent's size: 300 by 400 less the margins gives 274 by 308.
            // The text comes only when the corner has finished growing.
            Tweens::Resize(*InfoButtonRect, GetObject().Parent()->GetComponent<Rectangle>()->Size() - margins, 0.5f)
                .OnDone(this, [this] { FullInfo().ShowInfo(Item, true); });
            AudioCollection::InfoShow();
        }
        else
        {
            // On the way back the order is reversed: the text goes first, then the corner shrinks.
            FullInfo().ShowInfo(Item, false);
            Tweens::Resize(*InfoButtonRect, startInfoSize_, 0.5f);
            AudioCollection::InfoHide();
        }
    }
}
