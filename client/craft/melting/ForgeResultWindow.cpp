#include "client/craft/melting/ForgeResultWindow.h"

#include "base/Records.h"
#include "client/craft/precraft/StarRow.h"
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
        co_await Handing->ShowChestPrize();
        co_await Handing->MovePrizeToChest(Bearer);
        Tweens::MoveLocal(Bearer->GetTransform(), EAxis::Y, Rise, 1).ByAmount();
        Utils::FadeAndHide(*Bearer, 1);
        ShowTable();
    }

    void ForgeResultWindow::ShowTable()
    {
        if (MainWindow->IsActiveSelf())
            return;
        AudioCollection::CraftReward();
        MainWindow->SetActive(true);
        MainWindow->GetTransform().SetScale(0.5f);
        Tweens::Scale(MainWindow->GetTransform(), 1, 0.4f).SetEase(EEase::OutBack);
        QuestScene::Pulse(ExitButton->GetObject(), QuestScene::ButtonPulse);
        Tweens::Fade(*ArmorNameField->Line, 0.5f, 1).SetLoops(-1, ELoop::BackAndForth); // the table has made it
        Run(ShowStars());
    }

    Routine ForgeResultWindow::ShowStars()
    {
        for (int fallen = 0; fallen <= StarAllow; ++fallen)
        {
            if (fallen > 0)
                AudioCollection::PlayUIsound("Craft/StarFall");
            Stars->Content = StarRow(fallen);
            co_await Tweens::PunchScale(Stars->GetTransform(), {0.2f, 0.2f, 0}, 0.6f, 2);
        }
    }
}
