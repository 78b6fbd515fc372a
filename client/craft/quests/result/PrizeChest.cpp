/*
 * Hands over a made thing as a chain of timed tweens: light plays over the prize, a chest opens,
 * the prize shrinks into it, and the chest flies to its bearer if one is given. The flashes and
 * the move are separate calls, and their order is left to the caller. FlashAgain and
 * MovePrizeToChest are coroutines, so a caller that must go on after them has to await them.
 */
#include "client/craft/quests/result/PrizeChest.h"

#include "base/Records.h"
#include "client/craft/animation/GlobalTime.h"
#include "client/craft/quests/QuestScene.h"

namespace Trelvane::Client
{
    RECORDS(PrizeChest)

    using namespace QuestScene;

    namespace
    {
        const std::string Box = "Craft/Animations/box/box_";
        constexpr int PrizeFrame = 15;
        constexpr float FlashScale = 3, Rise = 200, OverBearer = 80;
    }

    CustomAnimation& PrizeChest::Light(const char* sheet)
    {
        auto& light = GlobalTime::CreateAnimationForAtlass(PlaceOf(FinishPrize->GetObject()), GetObject(), sheet);
        light.GetTransform().SetScale(FlashScale);
        return light;
    }

    void PrizeChest::Flash()
    {
        Light("Craft/Animations/PreBlink");
    }

    Routine PrizeChest::FlashAgain()
    {
        const auto blick = Light("Craft/Animations/Blick").ActiveAnimation;
        // The reference stays good over the wait because blick lives in the coroutine's frame.
        // With >= a skipped frame 15 still ends it at 16.
        co_await Until{[&blick] { return blick->Index >= PrizeFrame; }};
    }

    Routine PrizeChest::MovePrizeToChest(Link<Object> bearer)
    {
        auto& prize = FinishPrize->GetTransform();
        auto& chest = Chest->GetTransform();
        co_await Tweens::MoveLocal(prize, EAxis::Y, Rise, 1).SetDelay(1);
        Hear("Craft/InCraft/Quest/Win/ChestAppear");
        Chest->SetActive(true);
        BoxLight->SetActive(true);
        chest.SetScale(Leaves);
        Chest->NewAnimationForAtlass(Box + "opening");
        Chest->AddAnimationForAtlass(Box + "open", {.IsLoop = true});
        BoxLight->NewAnimationForAtlass(Box + "light", {.IsLoop = true});
        if (bearer)
            Tweens::FadeAll(*bearer, 1, 1);
        co_await Seconds{2};

        // Not awaited, so it shrinks during the flight; the next line waits out the second they
        // share.
        Tweens::Scale(prize, 0.3f, 1);
        co_await Tweens::Move(prize, chest.Position(), 1);
        FinishPrize->SetActive(false);
        BoxLight->SetActive(false);
        Chest->NewAnimationForAtlass(Box + "opening", {.IsReverse = true});
        Tweens::Scale(chest, Arrives, 1);
        if (!bearer)
            co_return;
        const auto corners = bearer->GetComponent<Rectangle>()->Corners();
        // Taking the position away leaves only the offset of 80 local units, measured in world
        // space.
        const auto over = bearer->GetTransform().ToWorld({0, OverBearer, 0}) - bearer->GetTransform().Position();
        const auto middle = (corners[0] + corners[2]) / 2;
        co_await Tweens::Move(chest, Vector3{middle.X, middle.Y, 0} + over, 1);
    }
}
