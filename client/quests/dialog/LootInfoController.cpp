/*
 * Shows a daily quest: its task, the time left or the button to finish it, its bonus, and its box
 * compared with the usual one of its type. Show fills all this from one quest, which it stores
 * first because ShowTask and ShowBox read it from the field. OnFrame then renews only the time
 * left. Complete sends the request and leaves the window a little later.
 */
#include "client/quests/dialog/LootInfoController.h"

#include "base/Records.h"
#include "client/core/player/PlayerModel.h"
#include "client/core/server/GameClient.h"
#include "client/core/server/ServerController.h"
#include "client/quests/DaylikTaskList.h"
#include "client/quests/NextStep.h"
#include "client/quests/StarsController.h"
#include "client/quests/TaskMapControllerBig.h"
#include "client/toolkit/SceneComponentsExt.h"
#include "client/toolkit/looks/ImageExt.h"
#include "client/ui/LocalText.h"
#include "client/ui/ReplyWait.h"
#include "client/ui/UIObjects.h"
#include "client/ui/floats/UIImages.h"
#include "client/ui/world/UIPlayController.h"
#include "common/player/rewards/Lootbox.h"
#include "common/quests/dayliks/Daylik.h"
#include "common/quests/dayliks/DaylikType.h"
#include "common/quests/dayliks/PlayerDayliks.h"
#include "common/terra/holding/TerraPlayer.h"
#include "common/texts/InfoTexts.h"
#include "common/texts/TextLocalExt.h"
#include "common/texts/TextResource.h"
#include "common/util/StringExtensions.h"

namespace Trelvane::Client
{
    RECORDS(LootInfoController)

    namespace
    {
        constexpr const char* ExtraColor = "FF58DFFF";

        void ShowGrade(StarsController& stars, ERarety usual, ERarety now)
        {
            // Both grades are passed one higher, so a grade numbered 0 arrives as 1.
            stars.Show(ToNumber(usual) + 1, ToNumber(now) + 1);
        }
    }

    void LootInfoController::Show(const Ref<Common::Daylik>& daylik)
    {
        Daylik = daylik;
        // Makes OnFrame write the time anew, even if the last quest was shown within the same
        // second.
        shownSecond_ = -1;
        TitleText->Content = TextResource::Задание + ":";
        CompleteText->Content = TextResource::Выполнить;
        DaylikText->Content = TextLocalExt::GetName(*daylik);
        ShowTask();
        ShowBox();

        // Button and time exclude each other. A quest in the player's list shows the button once
        // it can be completed and the time until then; one that is not in the list shows neither.
        const bool isOpen = PlayerModel::I->TerraPlayer->Dayliks->GetDaylik(daylik->N) != nullptr;
        const bool isDone = daylik->CanComplete(PlayerModel::Params);
        CompleteButton->SetActive(isOpen && isDone);
        ShowAsNextStep(*CompleteButton, daylik->IsTaked());
        TimeText->SetActive(isOpen && !isDone);
        SceneComponentsExt::SetOnClick(*CompleteButton, [this] { Complete(); });

        const bool hasBonus = daylik->Bonus != EBonus::None;
        BonusText->SetActive(hasBonus);
        BonusImage->SetActive(hasBonus);
        if (hasBonus)
        {
            BonusText->Content = TextLocalExt::LoadInfo(daylik->Bonus, 1).Description;
            BonusImage->Sprite = ImageExt::GetSprite(daylik->Bonus);
        }
    }

    void LootInfoController::ShowTask()
    {
        constexpr float blink = 0.3F;

        const auto& task = Daylik->FirstTask();
        // The part that was added stands apart: a Count of 12 with an Add of 2 reads 10 and then a
        // coloured +2. With no Add the count stands alone.
        auto caption = std::to_string(task.Count - task.Add);
        if (task.Add != 0)
            caption += StringExtensions::InColor(StringExtensions::ToStringPlusMinus(task.Add), ExtraColor);
        TaskList->ShowTaskInfo(Daylik, false);
        // Written after ShowTaskInfo, so that this caption is the one that stays. The list must
        // hold at least one text by now, or at() throws.
        TaskList->Texts.at(0)->Content = caption;
        TaskText->Content = caption;
        for (const auto& image : TaskList->Images)
            SceneComponentsExt::DoBlinkMin(image->GetTransform(), blink, -1);
    }

    void LootInfoController::ShowBox()
    {
        const auto& type = Daylik->Type();
        // An empty box stands in where the type or the quest has none, so the lines below can
        // compare and print without asking again.
        const Lootbox nothing;
        const auto& usual = type.Loot ? *type.Loot : nothing;
        const auto& now = Daylik->Loot ? *Daylik->Loot : nothing;
        MasteryText->Content = LocalText::Get("LootRarity") + ": " + TextLocalExt::LoadInfoMastery(now.Mastery);
        LuckText->Content = LocalText::Get("LootTechnology") + ": " + TextLocalExt::LoadInfoLuck(now.Luck);
        MultykillText->Content = LocalText::Get("LootFind") + ": " + TextLocalExt::LoadInfoMultykill(now.Multykill);
        ShowGrade(*MasteryStars, usual.Mastery, now.Mastery);
        ShowGrade(*LuckStars, usual.Luck, now.Luck);
        ShowGrade(*MultykillStars, usual.Multykill, now.Multykill);
        BlackText->Content = ShowCount(usual.BlackCoinsBonus(), now.BlackCoinsBonus(), "%");
        GoldText->Content = ShowCount(usual.GoldCoinsBonus(), now.GoldCoinsBonus(), "%");
        // For these two tasks the points are not told. For the others both numbers come from the
        // present box, FarmedCP against the award points, and not from the usual one.
        const bool isOpen = Daylik->Id == ETask::Squad || Daylik->Id == ETask::OpenBoxLoot;
        ApText->Content = isOpen ? "?" : ShowCount(now.FarmedCP, now.GetAwardPoints(), "");
    }

    std::string LootInfoController::ShowCount(int baze, int now, const std::string& post)
    {
        // Equal values give one plain number. Otherwise 10 and 15 with "%" give "10%" and, on a
        // smaller coloured line below, "+5%".
        if (baze == now)
            return std::to_string(now) + post;
        return fmt::format("{0}{1}\n<size=30><color=#{2}>{3}{4}</color></size>", baze, post, ExtraColor,
                           StringExtensions::ToStringPlusMinus(now - baze), post);
    }

    void LootInfoController::Complete()
    {
        constexpr float seen = 2;

        ServerController::Game->SendDaylikComand(Daylik, EDaylikAction::Complete);
        ReplyWait::Begin(*CompleteButton, OperationCode::DaylikAction);
        UIImages::ShowUIFloatUpTakeAnimation(*CompleteButton);
        // The delayed step captures nothing of this controller and looks at what is open by then:
        // an active task map is switched, otherwise the current window is closed if there is a
        // play controller. It does not ask whether a reply has come.
        Delay(seen,
              []
              {
                  if (UIObjects::IsActive<TaskMapControllerBig>())
                      UIObjects::Loaded<TaskMapControllerBig>()->SwichMap();
                  else if (UIPlayController::I)
                      UIPlayController::I->CloseCurrentUI();
              });
    }

    void LootInfoController::OnFrame()
    {
        // Frames without a quest, or within a second already shown, cost nothing more than this
        // test.
        if (!Daylik || shownSecond_ == Times::Now)
            return;
        shownSecond_ = Times::Now;
        // An End below 1 counts as no deadline and leaves the text empty. One that has passed is
        // held at zero and does not run into negative time.
        TimeText->Content =
            Daylik->End >= 1 ? Times::ToTimeStringHMS(std::max(Times::GlobalSecondsFromNow(Daylik->End), 0)) : "";
    }
}
