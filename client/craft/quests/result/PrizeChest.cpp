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
        constexpr float FlashScale = 3, Rise = 200;
    }

    Routine PrizeChest::ShowChestPrize()
    {
        const auto flash = [this](const char* sheet) -> CustomAnimation&
        {
            auto& light = GlobalTime::CreateAnimationForAtlass(PlaceOf(FinishPrize->GetObject()), GetObject(), sheet);
            light.GetTransform().SetScale(FlashScale);
            return light;
        };
        flash("Craft/Animations/PreBlink");
        const auto blick = flash("Craft/Animations/Blick").ActiveAnimation;
        co_await Until{[&blick] { return blick->Index >= PrizeFrame; }};
        AudioCollection::CraftReward();
        FinishPrize->SetActive(true);
        FinishPrize->GetTransform().SetScale(0.3f);
        Tweens::Scale(FinishPrize->GetTransform(), 1, 1).SetEase(EEase::OutBack);
    }

    Routine PrizeChest::MovePrizeToChest(Link<Object> bearer)
    {
        auto& prize = FinishPrize->GetTransform();
        auto& chest = Chest->GetTransform();
        co_await Tweens::MoveLocal(prize, EAxis::Y, Rise, 1).SetDelay(1);
        Hear("Craft/InCraft/Quest/Win/ChestAppear");
        Chest->SetActive(true);
        BoxLight->SetActive(true);
        Chest->NewAnimationForAtlass(Box + "opening");
        Chest->AddAnimationForAtlass(Box + "open", {.IsLoop = true});
        BoxLight->NewAnimationForAtlass(Box + "light", {.IsLoop = true});
        co_await Seconds{2};

        Tweens::Scale(prize, 0.3f, 1);
        co_await Tweens::Move(prize, chest.Position(), 1);
        FinishPrize->SetActive(false);
        BoxLight->SetActive(false);
        Chest->NewAnimationForAtlass(Box + "opening", {.IsReverse = true});
        Tweens::Scale(chest, 0.4f, 1);
        if (bearer)
            co_await Tweens::Move(chest, bearer->GetTransform().Position(), 1);
        Chest->SetActive(false);
    }
}
