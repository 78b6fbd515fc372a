/*
 * Plays the handing over of a forged or melted thing, then opens the result table and drops its
 * stars. Show starts HandOver, which waits for the flash and the chest before it calls ShowTable,
 * and that starts ShowStars. StarAllow and the table's texts should be set before the table opens.
 */
#include "client/craft/melting/ForgeResultWindow.h"

#include "base/Records.h"
#include "client/craft/quests/QuestScene.h"
#include "client/toolkit/Utils.h"

namespace Trelvane::Client
{
    RECORDS(ForgeResultWindow)

    void ForgeResultWindow::Show(const Ref<Sprite>& picture)
    {
        Handing->FinishPrize->Sprite = ArmorOn->Sprite = picture;
        Run(HandOver());
    }

    Routine ForgeResultWindow::HandOver()
    {
        constexpr float Rise = 200;
        auto& thing = *Handing->FinishPrize;
        Handing->Flash();
        co_await Handing->FlashAgain();
        AudioCollection::CraftReward();
        thing.SetActive(true);
        thing.GetTransform().SetScale(0.3f);
        Tweens::Scale(thing.GetTransform(), 1, 1).SetEase(EEase::OutBack);
        co_await Handing->MovePrizeToChest(Bearer);
        // Once it is a child of the bearer, the chest rises and fades along with it.
        Handing->Chest->GetObject().SetParent(Bearer);
        Tweens::MoveLocal(Bearer->GetTransform(), EAxis::Y, Rise, 1).ByAmount();
        Utils::FadeAndHide(*Bearer, 1);
        // Not awaited, so the table opens while the bearer is still leaving.
        ShowTable();
    }

    void ForgeResultWindow::ShowTable()
    {
        // This is also offered as an operation; a second call must not restart the animations and
        // stars.
        if (MainWindow->IsActiveSelf())
            return;
        AudioCollection::CraftReward();
        MainWindow->SetActive(true);
        QuestScene::GrowTable(*MainWindow);
        QuestScene::Pulse(ExitButton->GetObject(), QuestScene::ButtonPulse);
        Tweens::Fade(*ArmorNameField->Line, 0.5f, 1).SetLoops(-1, ELoop::BackAndForth); // the table has made it
        Run(ShowStars());
    }

    Routine ForgeResultWindow::ShowStars()
    {
        constexpr float Height = 300;
        // With StarAllow at 0 Stars is not touched, so it may be unset; otherwise it needs at
        // least that many children.
        for (int fallen = 0; fallen < StarAllow; ++fallen)
        {
            auto& star = *Stars->Child(fallen);
            auto& place = star.GetTransform();
            // Read before the star is lifted, as it is where the fall must end.
            const float ground = place.LocalPosition().Y;
            AudioCollection::PlayUIsound("Craft/StarFall");
            star.SetActive(true);
            place.SetLocalPosition(place.LocalPosition() + Vector3{0, Height, 0});
            Tweens::FadeAll(star, 1, 1, 0);
            // Awaiting each fall brings the stars down in turn, so three take about three seconds.
            co_await Tweens::MoveLocal(place, EAxis::Y, ground, 1).SetEase(EEase::OutBounce);
        }
    }
}
