/*
 * Presents one big prize, first covered and then open. Show() stores the prize and puts the cover
 * on; TakeEffect() removes it and reveals either the prize or, for a prize of type None, the
 * invitation to share. ShowProgress() works out what the player's points would add to the prize,
 * and runs again whenever the unlocks are updated, so it must stand being called at any time.
 */
#include "client/lobby/rewards/LobbyBigPriseController.h"

#include "base/Records.h"
#include "base/Rounding.h"
#include "client/core/player/PlayerModel.h"
#include "client/core/server/GameClient.h"
#include "client/core/server/ServerController.h"
#include "client/services/Share.h"
#include "client/toolkit/GameEvents.h"
#include "client/toolkit/audio/AudioCollection.h"
#include "client/toolkit/looks/ImageExt.h"
#include "client/ui/LocalText.h"
#include "client/ui/ReplyWait.h"
#include "client/ui/floats/UIImages.h"
#include "common/player/MainConstants.h"
#include "common/player/Player.h"
#include "common/player/bonuses/PlayerUnlock.h"
#include "common/texts/TextLocalExt.h"
#include "common/texts/TextResource.h"
#include "platform/time/Tweens.h"

namespace Trelvane::Client
{
    RECORDS(LobbyBigPriseController)

    void LobbyBigPriseController::OnWake()
    {
        TakeButton->OnClick.Add(this, &LobbyBigPriseController::TakeEffect);
        ShareButton->OnClick.Add(this, &LobbyBigPriseController::OnShareClick);
        // Minus one loops without end: the text keeps shrinking to 0.9 and growing back.
        Tweens::Scale(OpenText->GetTransform(), 0.9f, 0.5f).SetLoops(-1, ELoop::BackAndForth);
    }

    void LobbyBigPriseController::OnEnable()
    {
        Listen(ServerController::Game->OnUpdateUnlocks, &LobbyBigPriseController::ShowProgress);
    }

    void LobbyBigPriseController::Show(const AnyItem& prize)
    {
        Prize = prize;
        OpenText->Content = TextResource::Открыть;
        CoverImage->SetActive(true);
        ShowProgress();
    }

    void LobbyBigPriseController::ShowProgress()
    {
        using enum EVictoryPrizeType;
        // The share place uses the same button and text for its invitation, which an update of the
        // unlocks must not overwrite.
        if (IsSharePlace())
            return;
        auto& unlock = PlayerModel::I->Player->Unlock;
        // Only these three types are looked up; for others record stays null and there is neither
        // gain nor percentage.
        const auto* record =
            Prize.Type == Currency || Prize.Type == Building || Prize.Type == Mob ? unlock.GetProgress(Prize) : nullptr;
        // A prize that has reached MaxForm gains nothing, which also takes the button away below.
        const float gain = record && record->Form < MainConstants::MaxForm ? unlock.GetAddingProgress(*record) : 0;
        // The price is rounded up and capped by the points in hand: a gain of 0.25 with a NextNeed
        // of 10 costs 3 points, but 2 if the player has just 2.
        const int points = std::min(ToIntUp(gain * static_cast<float>(unlock.NextNeed)), unlock.Days);
        // A Count of -1 marks a prize that can't be pushed on; it shows its description instead.
        ShowProgressOrInfo(Prize.Count != -1 && unlock.Days > 0 && points > 0);
        ProgressText->Content =
            record && record->Progress > 0 ? fmt::format("{0}%", ToIntTruncated(record->Progress * 100)) : "";
        ShareText->Content =
            fmt::format("{0}\n+{1}% {2} {3} {4}", TextResource::Выбрать, ToIntTruncated(gain * 100), TextResource::За,
                        points, points == 1 ? LocalText::Get("WinOnePoint") : TextResource::Б);
    }

    void LobbyBigPriseController::ShowProgressOrInfo(bool pro)
    {
        const auto info = TextLocalExt::LoadInfo(Prize);
        ItemText->Content = info.Name;
        InfoText->Content = pro ? "" : info.Description;
        ShareButton->SetActive(pro);
    }

    void LobbyBigPriseController::OnShareClick()
    {
        ServerController::Game->SendUnlockProgress(Prize);
        GameEvents::OnWinResultSelectUnlock(Prize);
        ReplyWait::Begin(*ShareButton, OperationCode::UnlockProgress); // what is left can go into the same prize
        UIImages::ShowUIFloatUpTakeAnimation(*ShareButton);
    }

    void LobbyBigPriseController::TakeEffect()
    {
        AudioCollection::CraftPrize();
        IsSharePlace() ? ShowShare() : ShowImage();
        // The cover's place is read for the effect before the cover is hidden.
        UIImages::ShowUIFloatUpAnimation(UIImages::PixelOf(*CoverImage),
                                         "Craft/Animations/Shield/PrizeGoldenCover/golden_box_big");
        CoverImage->SetActive(false);
    }

    void LobbyBigPriseController::ShowImage()
    {
        // A mob prefers its message portrait; without one, and for other types, the general sprite
        // of the prize is used.
        const auto portrait =
            Prize.Type == EVictoryPrizeType::Mob ? ImageExt::GetSpriteForMessage(Prize.GetMob()) : nullptr;
        PrizeImage->SetActive(true);
        PrizeImage->Sprite = portrait ? portrait : ImageExt::GetSprite(Prize);
    }

    void LobbyBigPriseController::ShowShare()
    {
        PrizeImage->SetActive(true);
        ShareText->Content = LocalText::Get("WinShare");
        ShareButton->SetActive(true);
        GetComponent<Share>()->Show();
    }
}
