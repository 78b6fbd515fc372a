/*
 * Fills the panel with the reward for the next invitation and lets its button send the link
 * through DeepSystem.
 */
#include "client/services/Share.h"

#include "base/Records.h"
#include "client/core/player/PlayerModel.h"
#include "client/services/DeepSystem.h"
#include "client/toolkit/Captions.h"
#include "client/toolkit/SceneComponentsExt.h"
#include "client/toolkit/looks/ImageExt.h"
#include "common/player/Player.h"
#include "common/player/rewards/Pyramida.h"
#include "common/texts/InfoTexts.h"
#include "common/texts/TextResource.h"

namespace Trelvane::Client
{
    RECORDS(Share)

    void Share::Show()
    {
        const auto& pyramid = PlayerModel::I->Player->Pyramida;
        // A player without a pyramid is shown what a newly made one would give next.
        const auto reward = pyramid ? pyramid->GetNextReward() : Pyramida().GetNextReward();
        Reward->Sprite = ImageExt::GetPiramidSprite(reward);
        ItemText->Content = TextLocalExt::Name(reward);
        ShareText->Content = InOneLine(TextResource::ИграйСДругомNиПолучиНаграду);
        SceneComponentsExt::SetOnClick(*ShareButton, &Share::TextSharingClick);
        // Show may run again while the button is already pulsing; the check keeps a second tint
        // from being laid over the first.
        if (ShareButton->Image && !Tweens::IsMoving(*ShareButton->Image))
            Tweens::Tint(*ShareButton->Image, colortick, 1).SetLoops(-1, ELoop::BackAndForth);
    }

    void Share::TextSharingClick()
    {
        DeepSystem::I().SendLink(false);
    }
}
