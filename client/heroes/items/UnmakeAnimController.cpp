/*
 * Plays the break-up of an item as a coroutine that awaits one tween after another and then
 * destroys its own object, so an instance serves for one run. Play goes through all the parts and
 * calls back once the lightning has faded; PlayOne shows only the rays and the shards. Both begin
 * with Prepare, which sets the size and hides the children, and each step switches on the part it
 * needs.
 */
#include "client/heroes/items/UnmakeAnimController.h"

#include "base/Records.h"
#include "client/toolkit/SceneComponentsExt.h"
#include "platform/interface/Image.h"
#include "platform/time/Ease.h"
#include "platform/time/Tweens.h"

namespace Trelvane::Client
{
    RECORDS(UnmakeAnimController)

    namespace
    {
        constexpr float BeatSeconds = 0.4f;
        constexpr float Wide = 2, Narrow = 0.2f;
    }

    void UnmakeAnimController::Prepare(UnmakeTypeE size)
    {
        const float scale = size == UnmakeTypeE::Armor ? 1 : size == UnmakeTypeE::Weapon ? 0.8f : 0.6f;
        GetTransform().SetScale(scale);
        SceneComponentsExt::ShowHideChilds(GetObject(), false);
    }

    void UnmakeAnimController::Play(UnmakeTypeE size, std::function<void()> onStruck)
    {
        Prepare(size);
        Run(Whole(std::move(onStruck)));
    }

    void UnmakeAnimController::PlayOne(UnmakeTypeE size)
    {
        Prepare(size);
        Run(Short());
    }

    Routine UnmakeAnimController::Whole(std::function<void()> onStruck)
    {
        co_await Burst(*Circle, Wide, Narrow, BeatSeconds);
        co_await Burst(*Circle, Wide, Narrow, BeatSeconds);
        co_await Burst(*Flash, Wide, Narrow, BeatSeconds);
        // Not awaited: the shards fly for two beats, 0.8 seconds, while the lightning and the last
        // flash take 0.4 each, so they end together before the object is destroyed.
        Crack();
        co_await Burst(*Lighting, 1, Wide, BeatSeconds);
        onStruck();
        co_await Burst(*Flash2, Narrow, Wide, BeatSeconds);
        DestroyObject();
    }

    Routine UnmakeAnimController::Short()
    {
        co_await Burst(*Flash, Wide, Narrow, BeatSeconds);
        co_await Crack();
        DestroyObject();
    }

    Sequence UnmakeAnimController::Burst(Graphic& part, float from, float to, float seconds)
    {
        part.SetActive(true);
        // Circle is played twice, and its first burst has left it at alpha 0.
        part.SetAlpha(1);
        part.GetTransform().SetScale(from);
        return Sequence()
            .Append(Tweens::Scale(part.GetTransform(), to, seconds))
            .Join(Tweens::Fade(part, 0, seconds).SetEase(EEase::InCubic));
    }

    // Each shard flies on the way that its place in the template points.
    Sequence UnmakeAnimController::Crack()
    {
        constexpr float Far = 5, Seconds = 2 * BeatSeconds;
        Broke->SetActive(true);
        Sequence flight;
        // With Far at 5, a shard at (10, 20) ends at (50, 100).
        for (auto* shard : Broke->GetComponentsBelow<Image>())
            flight.Join(Tweens::Move(shard->Area(), shard->Area().Position() * Far, Seconds))
                .Join(Tweens::Fade(*shard, 0, Seconds));
        return flight;
    }
}
