/*
 * Holds the widgets and the state for one daily quest at a time. Show takes the quest, the private
 * steps fill in its task and box from the same field, and the frame hook renews the time left.
 */
#pragma once

#include "platform/interface/Button.h"
#include "platform/interface/Image.h"
#include "platform/interface/Text.h"

namespace Trelvane::Common
{
    struct Daylik;
}

namespace Trelvane::Client
{
    struct DaylikTaskList;
    struct StarsController;

    // What a daily quest asks for and what its box will hold, compared with the usual box of its kind.
    struct LootInfoController : Component
    {
        Required<DaylikTaskList> TaskList;
        Required<Text> TitleText, DaylikText, TaskText, TimeText, CompleteText;
        Required<Button> CompleteButton;
        Required<Text> BlackText, GoldText, ApText, MasteryText, LuckText, MultykillText, BonusText;
        Required<Image> BonusImage;
        Required<StarsController> MasteryStars, LuckStars, MultykillStars;

        // Null until the first Show, and OnFrame does nothing while it is.
        Ref<Common::Daylik> Daylik;

        FIELDS_AFTER(Component, TaskList, TitleText, DaylikText, TaskText, TimeText, CompleteText, CompleteButton,
                     BlackText, GoldText, ApText, MasteryText, LuckText, MultykillText, BonusText, BonusImage,
                     MasteryStars, LuckStars, MultykillStars)

        void Show(const Ref<Common::Daylik>& daylik);
        static std::string ShowCount(int baze, int now, const std::string& post);

        void OnFrame() override;

    private:
        void ShowTask();
        void ShowBox();
        void Complete();

        // The value of Times::Now for which the time was last written; -1 asks for it to be
        // written again.
        int shownSecond_ = -1;
    };
}
