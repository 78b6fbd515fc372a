/*
 * Uncovers one small prize. Show lays it under a cover, Take starts a roll of pictures, and a
 * timer calls Reveal, which writes the name and count and raises OnTake. The prize is settled
 * before the roll, which chooses nothing. isRolling_ guards the start and Taked marks the end;
 * Show clears both, so a tile can serve again.
 */
#include "client/lobby/rewards/LobbyWinPriseController.h"

#include "base/Records.h"
#include "client/core/Dock.h"
#include "client/heroes/items/ElementsScroller.h"
#include "client/toolkit/audio/AudioCollection.h"
#include "client/toolkit/looks/Colors.h"
#include "client/toolkit/looks/ImageExt.h"
#include "client/toolkit/looks/SimpleAnimator.h"
#include "common/terra/Location.h"
#include "common/texts/TextLocalExt.h"
#include "platform/time/Tweens.h"

namespace Trelvane::Client
{
    RECORDS(LobbyWinPriseController)

    Object* LobbyWinPriseController::GetButton(const AnyItem& prize) const
    {
        // Show and Take both ask here, so the cover that shrinks is the one that was switched on.
        return prize.Type == EVictoryPrizeType::Collection ? PrizeButtonSilver
               : prize.Type == EVictoryPrizeType::Bonus    ? PrizeButtonGold
                                                           : PrizeButtonRed;
    }

    void LobbyWinPriseController::Show(const AnyItem& prize, ELocation location)
    {
        Prize = prize;
        Location = location;
        Taked = isRolling_ = false;
        Title->Content.clear();
        Count->Content.clear();
        Animator->SetActive(false);
        Scroller->SetActive(false);
        // Every cover gets its scale back, because Take shrinks one to nothing and the next prize
        // may need it.
        for (Object* cover : {PrizeButtonGold, PrizeButtonSilver, PrizeButtonRed})
        {
            cover->SetActive(cover == GetButton(prize));
            cover->GetTransform().SetScale(1);
        }
    }

    void LobbyWinPriseController::Take()
    {
        constexpr float rollSeconds = 3.5f;
        // Raised before the guard, so that taps on an uncovered prize still reach the listener.
        OnClick();
        // The first tap reads the old false and goes on; later ones read true and leave. The end
        // of the roll does not clear it.
        if (std::exchange(isRolling_, true))
            return;
        auto bonuses = LocationTypeData::Type(Location)->PrisesBonuses();
        // A location without bonuses still needs pictures to roll, so two fixed ones are used.
        if (bonuses.empty())
            bonuses = {EBonus::UskorTask, EBonus::B06Jetpack};
        std::vector<Ref<Sprite>> pictures;
        for (const auto bonus : bonuses)
            pictures.push_back(ImageExt::GetSprite(bonus));
        Scroller->SetActive(true);
        Scroller->SetElements(ImageExt::GetSprite(Prize), pictures);
        Scroller->StartRotate();
        Animator->SetActive(true);
        Animator->Play();
        AudioCollection::PlayUIsound("Craft/Melt/mega_prize_base");
        Tweens::Scale(GetButton(Prize)->GetTransform(), 0.0f, 0.2f);
        // The reveal hangs on this timer and not on the scroller, so a change in the length of the
        // roll has to be matched here.
        Dock::SetDelay(this, rollSeconds, [this] { Reveal(); });
    }

    // The rarer it was, the redder its name.
    void LobbyWinPriseController::Reveal()
    {
        // Stays 0 for a prize that the location does not list. An N of 25 gives the colour for
        // 0.25.
        int percent = 0;
        for (const auto& chance : LocationTypeData::Type(Location)->Prises)
            if (chance.Id == Prize.GetBonus())
                percent = chance.N;
        Count->Content = std::to_string(Prize.Count);
        Title->Content = TextLocalExt::Name(Prize);
        Title->Color = Colors::GetChanceTextColor(static_cast<float>(percent) / 100);
        // Must come before OnTake, whose listener counts the tiles with this flag.
        Taked = true;
        Animator->SetActive(false);
        OnTake();
    }
}
