/*
 * Shows a gain once: plays a sound, fades the icon and number of each currency that has changed,
 * and lets the whole float upwards. When the rise ends the object destroys itself, so each gain
 * needs its own instance.
 */
#include "client/toolkit/widgets/CurrencyChangeController.h"

#include "base/Records.h"
#include "client/toolkit/audio/AudioCollection.h"
#include "platform/time/Tweens.h"

namespace Trelvane::Client
{
    RECORDS(CurrencyChangeController)

    void CurrencyChangeController::ShowUpdateCurrency(int gold, int crystals, int keys, int healbox, Vector3 position)
    {
        AudioCollection::Buy();
        Animate(gold, TextGold, ImageGold);
        Animate(crystals, TextCristall, ImageCristall);
        Animate(keys, TextKey, ImageKey);
        Animate(healbox, TextHeals, ImageHeals);

        auto& place = GetTransform();
        place.SetPosition(position);
        // The target is reckoned from the local position, so the place must be set before. Two
        // seconds is also what the fades in Animate take.
        Tweens::MoveLocal(place, EAxis::Y, place.LocalPosition().Y + 50, 2)
            .OnDone(
                [self = Self]
                {
                    // The object may have gone before the rise ends, so the link is tested.
                    if (self)
                        self->Destroy();
                });
    }

    void CurrencyChangeController::Animate(int count, const Link<Text>& text, const Link<Image>& image)
    {
        if (count == 0 || !text || !image)
            return;
        image->SetActive(true);
        text->SetActive(true);
        text->Content = std::to_string(count);
        // Only the image starts unseen; the number stands from the beginning and fades with it in
        // the second second.
        image->SetAlpha(0);
        Sequence()
            .Append(Tweens::Fade(*image, 1, 1))
            .Append(Tweens::Fade(*image, 0, 1))
            .Join(Tweens::Fade(*text, 0, 1));
    }
}
