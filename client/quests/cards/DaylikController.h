#pragma once

#include "common/player/bonuses/EBonus.h"
#include "platform/interface/Button.h"
#include "platform/interface/Image.h"
#include "platform/interface/Text.h"

namespace Trelvane::Common
{
    struct Daylik;
}

namespace Trelvane::Client
{
    struct AchiverProgressController;
    struct DaylikBonusesController;
    struct StarsController;

    // The card of a daily quest. That of a story quest is larger, and has its words, its reward and the bonuses that
    // come with it.
    struct DaylikController : Component
    {
        Required<StarsController> Stars; // one for each complication
        Required<Button> InfoButton, TaskButton;
        Required<Image> TaskImage, FractionImage;
        Link<Image> SelectedImage;
        Required<Text> RelationText, XpText, CpText, Time, SelectText;
        Required<Image> ChangeButtonIco;
        Required<Text> ChangeButtonText, ChangeCountText;
        Required<Button> ChangeButton;
        Link<Image> TimeProgress;
        Required<Text> Title;
        Required<AchiverProgressController> ProgressPrefab;
        Required<Object> ProgressRoot;
        Link<Image> RewardWeaponImage, RewardOtherImage; // these are a story quest's
        Link<Text> RewardOtherText, InfoText;
        Link<Object> InfoRoot;
        Link<DaylikBonusesController> BonusesPrefab;
        Link<Object> BonusesRoot;

        FIELDS_AFTER(Component, Stars, InfoButton, TaskButton, TaskImage, FractionImage, SelectedImage, RelationText,
                     XpText, CpText, Time, SelectText, ChangeButtonIco, ChangeButtonText, ChangeCountText, ChangeButton,
                     TimeProgress, Title, ProgressPrefab, ProgressRoot, RewardWeaponImage, RewardOtherImage,
                     RewardOtherText, InfoText, InfoRoot, BonusesPrefab, BonusesRoot)
        OPERATIONS(&DaylikController::OnClickSelect, &DaylikController::OnClickTask, &DaylikController::OnClickComplite)

        Ref<Common::Daylik> Daylik;
        Link<DaylikBonusesController> Bonuses;

        void Show(const Ref<Common::Daylik>& daylik);
        void Select(bool selected);
        void Settle(); // the rows have just moved, and a tap may be meant for another
        void OnClickSelect();
        void OnClickTask();
        void OnClickComplite(); // complete, complete early, or another quest in its place
        EBonus GetUskorBonus(bool canUskor) const;

        // On the land: the world's screen sells what is missing, in the hero's menu he uses what he has.
        static bool CanUse(EBonus bonus);
        static void Use(EBonus bonus, int quest = 0);

    private:
        std::string WaysOut(const Common::Daylik& daylik) const;
        void ShowTasks();
        void ShowTime();
        void ShowChangeButton(bool canComplete);
        void ShowStory();
        void ShowLoot();

        bool saysPerform_ = false; // the button to change it
    };
}
