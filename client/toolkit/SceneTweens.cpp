/*
 * Builds the movements of the interface from tweens: pulses, blinks, fades, flights and running
 * numbers. Static containers keep sizes, buttons and running pulses between calls, keyed by links,
 * and Living clears out dead links before a lookup. They have no lock, so calls must come from one
 * thread. Some callbacks hold references to a text, image or transform, which must therefore live
 * until the tween is done or killed.
 */
#include <set>

#include "client/toolkit/SceneComponentsExt.h"
#include "client/toolkit/audio/AudioCollection.h"

namespace Trelvane::Client
{
    namespace
    {
        constexpr float PulseSeconds = 0.4F;

        // One loop goes to far and then to back, so a pulse that runs to its end rests at back.
        // The seconds count for each of the two ways, so a loop lasts twice as long.
        Sequence Pulse(Transform& place, Vector3 far, Vector3 back, float seconds, int count)
        {
            Sequence pulse;
            pulse.Append(Tweens::Scale(place, far, seconds)).Append(Tweens::Scale(place, back, seconds));
            pulse.SetLoops(count);
            return pulse;
        }

        // Forgets those that are gone.
        template <class Container>
        Container& Living(Container& known)
        {
            RemoveDead(known);
            return known;
        }
    }

    Sequence SceneComponentsExt::DOScaleAnimation(Transform& place, int count, float scale, float seconds)
    {
        // Rests at a scale of one, whatever it was before; DOScaleAnimationSaveScale is for places
        // of another size.
        return Pulse(place, ToVector3(scale), Vector3::One, seconds, count);
    }

    Sequence SceneComponentsExt::DOScaleAnimationSaveScale(Transform& place, int count, float scale, float seconds)
    {
        // As it was before its first pulse: pulses that meet don't make it drift.
        static std::map<Link<Transform>, Vector3> sizes;
        // try_emplace leaves an existing entry alone, so the size from the first call stays. For a
        // place of size 2 pulsed by 1.1, a second call that comes at 2.1 still goes to 2.2 and
        // back to 2. A size set on purpose later isn't noticed: the next pulse returns to the
        // stored one.
        const auto own = Living(sizes).try_emplace(&place, place.Scale()).first->second;
        return Pulse(place, own * scale, own, seconds, count);
    }

    void SceneComponentsExt::ActivateAndAnimate(Button& button, bool interactable, int count, bool oneTime)
    {
        static std::set<Link<Button>> pulsed;
        button.SetInteractable(interactable);
        // The order of the tests matters: a button that isn't interactable is not inserted, so it
        // keeps its one pulse for later. Calls without oneTime pulse and leave no record.
        if (!interactable || (oneTime && !Living(pulsed).insert(&button).second))
            return;
        DOScaleAnimation(button.GetTransform(), count, 1.1F, PulseSeconds);
    }

    void SceneComponentsExt::ActivateAndAnimateText(Button& button, bool interactable, int count, float scale)
    {
        static std::map<Link<Button>, Sequence> pulses;
        button.SetInteractable(interactable);
        const auto running = Living(pulses).find(&button);
        if (running != pulses.end())
        {
            // A running pulse is not started again. Switching the button off kills it, but its
            // entry stays until a later call finds it no longer playing and erases it.
            if (running->second.IsPlaying())
            {
                if (!interactable)
                    running->second.Kill(true);
                return;
            }
            pulses.erase(running);
        }
        auto* text = button.GetComponentBelow<Text>();
        if (interactable && text)
            pulses[&button] = DOScaleAnimation(text->GetTransform(), count, scale, PulseSeconds);
    }

    // The scale at the time of the call becomes the resting size: 2 by 1 grows to 2.6 by 1.3 and
    // returns. Called in the middle of a blink, it would take the swollen size for the resting
    // one.
    Sequence SceneComponentsExt::DoBlink(Transform& place, float speed, int loops)
    {
        const auto [x, y, z] = place.Scale();
        return Pulse(place, {x * 1.3F, y * 1.3F, 0}, {x, y, 0}, speed, loops);
    }

    Sequence SceneComponentsExt::DoBlink(Transform& place, Vector3 startScale, float speed, int loops)
    {
        // The old tweens must end first, or they would go on changing the scale. The start scale
        // must be set before the call below, which reads it as the resting size.
        Tweens::Kill(place);
        place.SetScale(startScale);
        return DoBlink(place, speed, loops);
    }

    Tween SceneComponentsExt::DoBlinkMin(Transform& place, float speed, int loops)
    {
        // The target is 1.15 itself, not a multiple of the present scale.
        return Tweens::Scale(place, 1.15F, speed).SetLoops(loops, ELoop::BackAndForth);
    }

    Sequence SceneComponentsExt::AnimateShopItems(const std::vector<Rectangle*>& items, float showTime)
    {
        Sequence show;
        show.SetDelay(0.1F);
        for (auto* item : items)
        {
            auto& place = item->GetTransform();
            // Scale and angle are set for all items at once, while the tweens run one after
            // another, so items that wait their turn stand edge-on at 0.7. Each item takes 2.3
            // times showTime: four items at 0.2 seconds need 1.84 after the first delay.
            place.SetScale(0.7F);
            place.SetLocalAngles({0, 90, 0});
            show.Append(Tweens::RotateLocal(place, {}, 0));
            show.Append(Tweens::Scale(place, 1.05F, showTime).OnStart([] { AudioCollection::UiTab(); }));
            show.Append(Tweens::Scale(place, 0.975F, 0.75F * showTime));
            show.Append(Tweens::Scale(place, 1, 0.55F * showTime));
        }
        return show;
    }

    void SceneComponentsExt::ShowTitleEffect(Graphic& title)
    {
        auto& place = title.GetTransform();
        // Read before the title is shrunk, as the last step returns to it.
        const auto own = place.Scale();
        place.SetScale(own * TitleStartScale);
        // The sum is the length of the three scale steps below, so both end together after 0.69
        // seconds.
        Tweens::Fade(title, 1, ShowTime * (0.55F + 1 + 0.75F));
        Sequence()
            .Append(Tweens::Scale(place, own * 1.05F, ShowTime))
            .Append(Tweens::Scale(place, own * 0.975F, 0.75F * ShowTime))
            .Append(Tweens::Scale(place, own, 0.55F * ShowTime));
    }

    void SceneComponentsExt::DOFade(const std::vector<Link<Image>>& images, float to, float seconds)
    {
        // Dead links are skipped, and the fades start together.
        for (const auto& image : images)
            if (image)
                Tweens::Fade(*image, to, seconds);
    }

    void SceneComponentsExt::DoFlyToTarget(Image& image, Vector3 from, Vector3 to, float delay)
    {
        // The delay counts tenths of a second. With 3 the flight runs from 0.3 to 1.3 seconds, the
        // fade from 0.8 to 1.3, and the scale grows until 0.5 and then shrinks until 1.3, so all
        // end together. A change to one duration has to be matched in the others.
        const float wait = delay * 0.1F;
        auto& place = image.GetTransform();
        place.SetPosition(from);
        Tweens::Move(place, to, 1).SetDelay(wait).OnDone([&image] { image.SetEnabled(false); });
        Tweens::Fade(image, 0.05F, 0.5F).SetDelay(wait + 0.5F);
        Tweens::Scale(place, 1.1F, 0.2F).SetDelay(wait).OnDone([&place] { Tweens::Scale(place, 0.2F, 0.8F); });
    }

    Tween SceneComponentsExt::DoChangeNumber(Text& text, int from, int to, float seconds)
    {
        // The final number is written once more at the end, so the text shows it exactly, whatever
        // the last step counted.
        return Tweens::Count(text, from, to, seconds, [&text](int now) { text.Content = std::to_string(now); })
            .OnDone([&text, to] { text.Content = std::to_string(to); });
    }

    void SceneComponentsExt::TryKill(const Tween& tween, bool complete)
    {
        if (tween.IsActive())
            tween.Kill(complete);
    }
}
