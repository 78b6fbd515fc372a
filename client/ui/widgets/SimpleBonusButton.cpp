/*
 * Shows a bonus on a button and lets it be taken once. A tap locks the button, plays the flight
 * from its place, and 0.3 seconds later hides the button and calls onTake. Show does not activate
 * the object, so whoever reuses a taken button has to do that.
 */
#include "client/ui/widgets/SimpleBonusButton.h"

#include "base/Records.h"
#include "client/core/Dock.h"
#include "client/toolkit/SceneComponentsExt.h"
#include "client/toolkit/looks/ImageExt.h"
#include "client/ui/floats/UIImages.h"
#include "common/player/bonuses/PlayerBonus.h"
#include "common/texts/TextLocalExt.h"

namespace Trelvane::Client
{
    RECORDS(SimpleBonusButton)

    void SimpleBonusButton::Show(const PlayerBonus& bonus, std::function<void()> onTake)
    {
        Count->Content = fmt::format("X{0}", bonus.Count);
        Name->Content = TextLocalExt::Name(bonus.Id);
        Ico->Sprite = ImageExt::GetSprite(bonus.Id);
        // Needed on reuse, since the last tap left the button locked.
        Btn->SetInteractable(true);
        SceneComponentsExt::SetOnClick(*Btn,
                                       [this, onTake = std::move(onTake)]
                                       {
                                           // Locked at once, or further taps during the delay
                                           // would call onTake again.
                                           Btn->SetInteractable(false);
                                           UIImages::ShowUIAnimationGexaedr(UIImages::PixelOf(*Btn));
                                           Dock::SetDelay(this, 0.3f,
                                                          [this, onTake]
                                                          {
                                                              // Hidden before the callback, so that a callback
                                                              // which shows the button again has the last word.
                                                              SetActive(false);
                                                              if (onTake)
                                                                  onTake();
                                                          });
                                       });
    }
}
