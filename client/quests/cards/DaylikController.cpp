/*
 * Fills a quest card from a Daylik and answers its taps. Show stores the quest and then calls the
 * smaller drawing methods, which read it from the member and take no quest of their own. One
 * button serves for completing, ending early and replacing: ShowChangeButton words it from the
 * state at drawing and keeps that promise in saysPerform_, while OnClickComplite asks for the
 * state again and compares. What a tap spends is chosen by GetUskorBonus, so the caption, the
 * icon, the info text and the request agree on the bonus.
 */
#include "client/quests/cards/DaylikController.h"

#include "base/Records.h"
#include "client/core/Statics.h"
#include "client/core/player/PlayerModel.h"
#include "client/core/server/GameClient.h"
#include "client/core/server/RequestCounts.h"
#include "client/core/server/ServerComponentsExt.h"
#include "client/core/server/ServerController.h"
#include "client/quests/AchiverProgressController.h"
#include "client/quests/DaylikTaskInformer.h"
#include "client/quests/NextStep.h"
#include "client/quests/StarsController.h"
#include "client/quests/TaskMapControllerBig.h"
#include "client/quests/TaskMapQuestControllerSingle.h"
#include "client/quests/achievements/AchiverController.h"
#include "client/quests/achievements/AchiverDayliksController.h"
#include "client/quests/cards/DaylikBonusesController.h"
#include "client/toolkit/SceneComponentsExt.h"
#include "client/toolkit/audio/AudioCollection.h"
#include "client/toolkit/looks/Colors.h"
#include "client/toolkit/looks/ImageExt.h"
#include "client/tutorial/DialogLogicExt.h"
#include "client/ui/LocalText.h"
#include "client/ui/ReplyWait.h"
#include "client/ui/UIController.h"
#include "client/ui/UIObjects.h"
#include "client/ui/floats/UIImages.h"
#include "client/ui/widgets/InfoFonButtonController.h"
#include "client/ui/world/UIPlayController.h"
#include "common/player/Player.h"
#include "common/player/PlayerOptions.h"
#include "common/player/rewards/Lootbox.h"
#include "common/quests/dayliks/Daylik.h"
#include "common/quests/dayliks/DaylikType.h"
#include "common/quests/dayliks/DaylikTypeTerra.h"
#include "common/social/SocialPerson.h"
#include "common/terra/holding/TerraPlayer.h"
#include "common/texts/Dialogs.h"
#include "common/texts/Info.h"
#include "common/texts/InfoTexts.h"
#include "common/texts/TextLocalExt.h"
#include "common/texts/TextResource.h"

namespace Trelvane::Client
{
    RECORDS(DaylikController)

    namespace
    {
        constexpr float Blink = 0.3F;

        // What exactly is wanted, in words: the cards show it as pictures.
        std::string Subjects(const Daylik& daylik)
        {
            if (daylik.Id == ETask::Restore) // any building
                return "";
            std::string list;
            for (const auto& task : daylik.Tasks)
            {
                // For BuildingUpgrade the task's Type is a building's number, so the name is that
                // of the building; other quests ask their own type object for it.
                const auto name = daylik.Id == ETask::BuildingUpgrade
                                      ? TextLocalExt::Name(static_cast<EBuilding>(task.Type))
                                      : daylik.Type().GetTaskName(task);
                // A name that starts with three dashes is left out of the words, though ShowTasks
                // still draws its bar. Each entry begins with its own line break, so the list can
                // be joined straight to a description, and an empty list adds nothing.
                if (!name.starts_with("---"))
                    list += fmt::format("\n{0}: {1}", name, task.Count);
            }
            return list;
        }
    }

    // What the button that replaces it, or ends it early, takes from him.
    std::string DaylikController::WaysOut(const Common::Daylik& daylik) const
    {
        const bool canHurry = ServerComponentsExt::CanUskor(daylik);
        // Besides the case of a quest that can be completed for nothing, this is canSpend of
        // ShowChangeButton turned round: change both together, or the text will name a price that
        // the button doesn't ask.
        if (ServerComponentsExt::CanComplete(daylik) || !UIController::Game3d || (daylik.IsMainOrTask() && !canHurry))
            return "";
        // GetUskorBonus looks at the member Daylik and not at the parameter, so Show has to store
        // the quest before it comes here.
        const auto bonus = GetUskorBonus(canHurry);
        return "\n" + LocalText::Get(canHurry ? "QuestEarlyTakes" : "QuestReplaceTakes", TextLocalExt::Name(bonus),
                                     PlayerModel::I->Player->Bonuses.Count(bonus));
    }

    void DaylikController::Show(const Ref<Common::Daylik>& daylik)
    {
        // Stored before all else: ShowTasks, ShowTime, ShowChangeButton, ShowStory and
        // GetUskorBonus read it from here.
        Daylik = daylik;
        const bool isStory = daylik->IsMainOrTask(), isTaken = daylik->IsTaked();
        const auto info = TextLocalExt::LoadInfo(daylik->Id);
        Title->Content = info.Name;
        // A quest outside the story shows either its task image, until it is taken, or the stars
        // and the giver's background, once it is. A story quest shows both images in either state,
        // and its stars only when taken.
        Stars->SetActive(isTaken);
        TaskButton->SetActive(!isStory && !isTaken && UIController::Game3d); // they talk on the land
        TaskImage->SetActive(isStory || !isTaken);
        // An invisible sprite stands for no bonus, so whether the image is active depends on the
        // line above alone.
        TaskImage->Sprite =
            daylik->Bonus == EBonus::None ? Sprites::Get(&Sprites::Invisible) : ImageExt::GetSprite(daylik->Bonus);
        FractionImage->SetActive(isStory || isTaken);
        if (isStory || isTaken)
        {
            Stars->Show(daylik->RewardsCount());
            FractionImage->Sprite = ImageExt::GetSpriteFon(daylik->Giver);
        }
        ShowTasks();
        ShowTime();
        RelationText->Content = std::to_string(daylik->RewardsRelation());
        XpText->Content = std::to_string(daylik->GetXP(*PlayerModel::I->Character, *PlayerModel::I->TerraPlayer));
        CpText->Content = daylik->Loot ? std::to_string(daylik->Loot->GetAwardPoints()) : "";
        CpText->GetObject().Parent()->SetActive(daylik->Loot != nullptr); // its sign, too
        ShowChangeButton(ServerComponentsExt::CanComplete(*daylik));
        // InfoText is a link that may be empty. ShowStory uses it, InfoRoot and the reward views
        // without asking, so only a card that has the story's layout may go there.
        if (isStory && InfoText)
            ShowStory();
        // Only a quest that is not yet taken and offers bonuses goes without the info button.
        // Subjects and WaysOut are either empty or begin with a line break, so they are joined
        // without separators.
        if (isTaken || daylik->Bonuses.empty())
            InfoFonButtonController::Init(*InfoButton, info.Description + Subjects(*daylik) + WaysOut(*daylik),
                                          NameOf(daylik->Id));
        else
            InfoButton->SetActive(false);
    }

    void DaylikController::ShowTasks()
    {
        for (const auto& task : Daylik->Tasks)
        {
            auto& bar = *Clone(ProgressPrefab, {.Parent = &*ProgressRoot});
            // The count reached is asked of the quest's type with the player's Params; the task
            // itself gives the goal, Count. A task with a Count of 10 of which 4 are done gives a
            // bar of 4 out of 10.
            const auto current = Daylik->Type().GetCurrentCount(PlayerModel::Params, task);
            bar.Show("", static_cast<float>(current), static_cast<float>(task.Count),
                     ImageExt::GetSprite(*Daylik, task));
            // For OpenBoxLoot the task's Type is read as a rarity, which tints the picture. A bar
            // may have no image, hence the check.
            if (bar.Image)
                bar.Image->Color = Daylik->Id == ETask::OpenBoxLoot
                                       ? Colors::GetColor(DaylikTypeLootToGold::GetSkillRarety(task.Type))
                                       : Color::White;
        }
    }

    void DaylikController::ShowTime()
    {
        // Without a time bar the card leaves the Time text alone too.
        if (!TimeProgress)
            return;
        TimeProgress->FillAmount = Daylik->TimeProcent();
        const int left = Times::GlobalSecondsFromNow(Daylik->End);
        // At zero or below, the quest's time is over and the text is emptied, so no negative time
        // appears.
        Time->Content = left < 1 ? "" : Times::ToTimeStringHM(left);
    }

    void DaylikController::ShowChangeButton(bool canComplete)
    {
        // What the button promises now; OnClickComplite needs it to tell a free completion that
        // has since become impossible from a tap that meant to spend.
        saysPerform_ = canComplete;
        const bool isStory = Daylik->IsMainOrTask(), canHurry = ServerComponentsExt::CanUskor(*Daylik);
        const bool canSpend = UIController::Game3d && (canHurry || !isStory); // bonuses are used on the land
        // A Mission quest has no such button. For the others completing works anywhere, spending
        // only with Game3d.
        ChangeButton->SetActive(Daylik->Duration != EDuration::Mission && (canComplete || canSpend));
        // Completing comes first, so a quest that could also be ended early is offered for
        // nothing. The null caption is left for a story quest that can be neither completed nor
        // hurried, and then canSpend is false and the button is hidden.
        const auto* caption = canComplete ? "QuestPerform"
                              : canHurry  ? "QuestEarly"
                              : !isStory  ? "QuestReplace"
                                          : nullptr;
        ChangeButtonText->Content = caption ? LocalText::Get(caption) : "";
        ChangeCountText->Content = canComplete ? "+1" : "-1";
        ShowAsNextStep(*ChangeButton, canComplete);
        // Copied after ShowAsNextStep, so that any colour it gives the caption reaches the count
        // and the icon as well.
        ChangeCountText->Color = ChangeButtonIco->Color = ChangeButtonText->Color;
        // Completing needs no bonus. Otherwise CanUse is asked about the very bonus that the tap
        // would spend.
        ChangeButton->SetInteractable(canComplete || CanUse(GetUskorBonus(canHurry)));
        if (canComplete)
            SceneComponentsExt::DoBlinkMin(ChangeButton->GetTransform(), Blink, -1);
        const bool isTitan = Daylik->Id == ETask::Titan;
        // A story quest that can be completed shows no icon, unless it is Titan. Whenever the tap
        // would spend, the icon is that of the bonus spent, except for Titan, which keeps its own.
        ChangeButtonIco->SetActive(isTitan || !isStory || (canHurry && !canComplete));
        ChangeButtonIco->Sprite = isTitan       ? ImageExt::LoadI("CurGoal")
                                  : canComplete ? ImageExt::GetSprite(EAchiverPersons::PersonLoyalist)
                                                : ImageExt::GetSprite(GetUskorBonus(canHurry));
    }

    EBonus DaylikController::GetUskorBonus(bool canUskor) const
    {
        // False means that the quest would be replaced, which takes UskorTask. True means ending
        // it early, and the price depends on the quest: PPriestSeal for a story quest,
        // PDiplomaticPact for another.
        if (!canUskor)
            return EBonus::UskorTask;
        return Daylik->IsMainOrTask() ? EBonus::PPriestSeal : EBonus::PDiplomaticPact;
    }

    void DaylikController::ShowStory()
    {
        ShowLoot();
        InfoText->Content = DialogLogicExt::I().DialogLogic->GetVisibleText(Dialogs::GetDialog(*Daylik).Replika, true);
        const bool hasBonuses = !Daylik->Bonuses.empty();
        InfoRoot->SetActive(!hasBonuses);
        // Cloned once and kept, so a later story with bonuses reuses the same view. Without a
        // BonusesRoot it hangs on the card itself.
        if (hasBonuses && !Bonuses)
            Bonuses = Clone(BonusesPrefab, {.Parent = BonusesRoot ? BonusesRoot.Get() : &GetObject()});
        if (Bonuses)
            Bonuses->SetActive(hasBonuses);
        // Bonuses can't be empty here: it was either there before or cloned above under the same
        // condition.
        if (hasBonuses)
            Bonuses->Show(Daylik);
    }

    void DaylikController::ShowLoot()
    {
        // Only the first item is shown. No loot and loot without items both give null, which hides
        // both images and clears the text.
        const auto* item = Daylik->Loot && !Daylik->Loot->Items.empty() ? &Daylik->Loot->Items.front() : nullptr;
        const bool isPiece = item && item->Type == EVictoryPrizeType::Equipment;
        RewardWeaponImage->SetActive(isPiece);
        RewardOtherImage->SetActive(item && !isPiece);
        RewardOtherText->Content = item ? TextLocalExt::Name(*item) : "";
        // Equipment goes to one image and everything else to the other, so at most one of the two
        // is seen and only that one gets a new sprite.
        if (item)
            (isPiece ? RewardWeaponImage : RewardOtherImage)->Sprite = ImageExt::GetSprite(*item);
    }

    void DaylikController::Select(bool selected)
    {
        // The plate is looked up on the card's own object, and a card may do without it or without
        // SelectedImage.
        if (auto* plate = GetComponent<Image>())
            plate->Color = selected ? Colors::AchiverSelected200 : Colors::AchiverHalfTransparent200;
        if (SelectedImage)
            SelectedImage->SetActive(selected);
        SelectText->Content = selected ? TextResource::Цель : "";
    }

    // ---- taps ----

    void DaylikController::Settle()
    {
        constexpr float toLook = 2; // what would be spent may have come under the finger

        // Completing spends nothing, so the default rest will do; a button that would spend rests
        // for toLook.
        if (ServerComponentsExt::CanComplete(*Daylik))
            ChangeButton->RestFor();
        else
            ChangeButton->RestFor(toLook); // the news may have come while his finger was on its way
    }

    void DaylikController::OnClickSelect()
    {
        AchiverController::I->Dayliks->Select(*this);
        // The path is switched on only if the informer exists and the player's option allows it,
        // but the quest is followed in either case.
        if (const auto& guide = DaylikTaskInformer::I; guide && PlayerOptions::I().ShowTargetAutoOn)
            guide->ShowPath(true);
        DaylikTaskInformer::Follow(Daylik);
    }

    void DaylikController::OnClickTask()
    {
        // The world's screen is preferred, and the big map is the second choice. Its callback
        // holds the quest by value and not the card, so it doesn't depend on the card. If neither
        // is there no dialog opens, yet the window below is still hidden.
        if (UIPlayController::I)
            UIPlayController::I->ShowDialog(Daylik, true);
        else if (const auto map = UIObjects::Loaded<TaskMapControllerBig>()) // in the hero's menu
            map->ShowDialog([daylik = Daylik](TaskMapQuestControllerSingle& panel) { panel.ShowDialog(daylik); });
        if (AchiverController::I)
            AchiverController::I->SetActive(false);
    }

    void DaylikController::OnClickComplite()
    {
        // Asked anew, as the state may have changed since the drawing. If the quest can be
        // completed now, it is completed whatever the caption said, so a tap that meant to spend
        // costs nothing. If it can't, a caption that promised completion leads to ShowMoved, and
        // only one that named a price goes on to Use.
        if (!ServerComponentsExt::CanComplete(*Daylik))
        {
            if (saysPerform_) // what he had for it has gone since: he meant to spend nothing
                return AchiverController::I->Dayliks->ShowMoved(); // this card goes with it
            return Use(GetUskorBonus(ServerComponentsExt::CanUskor(*Daylik)), Daylik->N);
        }
        UIImages::ShowUIFloatUpTakeAnimation(*ChangeButton);
        ServerController::Game->SendDaylikComand(Daylik, EDaylikAction::Complete);
        ReplyWait::Begin(*ChangeButton, OperationCode::DaylikAction); // the news of it brings a new card
    }

    // ---- bonuses for quests ----

    bool DaylikController::CanUse(EBonus bonus)
    {
        // On the world's screen this is true even with none left. In the hero's menu on the land a
        // count of 0 gives false and 1 gives true; without Game3d and without that screen it is
        // false.
        return UIPlayController::I || (UIController::Game3d && PlayerModel::I->Player->Bonuses.Count(bonus) > 0);
    }

    void DaylikController::Use(EBonus bonus, int quest)
    {
        // This stands before both ways of spending, so neither can be started while an earlier
        // UseBonus awaits its answer.
        if (RequestCounts::IsAwaited(OperationCode::UseBonus)) // the second tap of a nervous finger
            return;
        if (UIPlayController::I)
        {
            // The world's screen takes over the whole job, so the request and the sound below must
            // not follow.
            UIPlayController::I->DoUskor(bonus, quest, nullptr, true);
            return;
        }
        ServerController::Game->SendUseBonus(bonus, quest);
        AudioCollection::CraftReward();
    }
}
