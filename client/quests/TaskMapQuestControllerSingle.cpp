/*
 * Drives the panel where the player follows dialogs, takes daily quests, reads story tasks and
 * gives survey marks. Showing a dialog, a daily quest or a story task sets State, and SelectAnswer
 * uses State to decide what a tap on an answer button means. A dialog moves through the shared
 * DialogLogic: ShowDialog stores and draws its Current line, AnswerDialog sends the choice and
 * advances Current, and a command without a line leads to SetFinish. The keys in applied_ and
 * captionSeen_ let one line be drawn twice, as caption and as text, with its effect run once.
 * OnEnable subscribes to quest news and dialog effects, which redraw parts of what is open.
 */
#include "client/quests/TaskMapQuestControllerSingle.h"

#include "base/Records.h"
#include "client/core/player/PlayerModel.h"
#include "client/core/server/GameClient.h"
#include "client/core/server/ServerController.h"
#include "client/craft/animation/CustomAnimation.h"
#include "client/lobby/shop/OprosController.h"
#include "client/quests/DaylikTaskInformer.h"
#include "client/quests/NextStep.h"
#include "client/quests/TaskMapControllerBig.h"
#include "client/quests/dialog/ChangeInformerController.h"
#include "client/quests/dialog/DialogRightPanelController.h"
#include "client/toolkit/SceneComponentsExt.h"
#include "client/toolkit/audio/AudioManager.h"
#include "client/toolkit/looks/ImageExt.h"
#include "client/tutorial/DialogLogicExt.h"
#include "client/ui/LocalText.h"
#include "client/ui/ReplyWait.h"
#include "client/ui/UIObjects.h"
#include "client/ui/world/UIPlayController.h"
#include "common/player/Player.h"
#include "common/player/rewards/Lootbox.h"
#include "common/protocol/Serialization.h"
#include "common/quests/dayliks/Daylik.h"
#include "common/quests/dayliks/DaylikAction.h"
#include "common/quests/dayliks/DaylikType.h"
#include "common/quests/dayliks/DaylikTypeChapter.h"
#include "common/quests/dayliks/PlayerDayliks.h"
#include "common/quests/dialogs/Dialog.h"
#include "common/quests/dialogs/DialogLogic.h"
#include "common/quests/goals/ECodex.h"
#include "common/quests/persons/QuestPerson.h"
#include "common/quests/persons/QuestPersonType.h"
#include "common/quests/persons/QuestProfile.h"
#include "common/quests/tasks/Task.h"
#include "common/terra/holding/TerraPlayer.h"
#include "common/texts/Dialogs.h"
#include "common/texts/Info.h"
#include "common/texts/InfoTexts.h"
#include "common/texts/TextLocalExt.h"
#include "common/texts/TextResource.h"

namespace Trelvane::Client
{
    RECORDS(TaskMapQuestControllerSingle)
    RESETS(Run, TaskMapQuestControllerSingle::I)

    namespace
    {
        // How long the trust bar takes to fill, both for the plain fill in ShowTrast and for the
        // repeated one in ShowTrastAdd.
        constexpr float TrustTime = 1;

        // Identifies a line by value, so it can be compared after the line object itself is gone
        // or replaced. Quest "Harbour" with number "12" gives "Harbour 12".
        std::string KeyOf(const DialogLine& line)
        {
            return line.Quest + " " + line.Number;
        }

        // "Captain: we are down" has its speaker in another colour.
        std::string ColourSpeaker(const std::string& title)
        {
            // Only the first colon counts. In "Captain: we are down" it stands at index 7, so the
            // first 8 characters, "Captain:", are coloured and " we are down" follows unchanged. A
            // title with no colon, or one that begins with it, names no speaker and comes back as
            // it was.
            const auto colon = title.find(':');
            if (colon == std::string::npos || colon == 0)
                return title;
            return "<color=#f8f>" + title.substr(0, colon + 1) + "</color>" + title.substr(colon + 1);
        }

        // Whoever speaks for a fraction has its trust, which is the holding's own. Each news of the quests brings it
        // anew.
        Ref<QuestPerson> PersonOf(EMob speaker)
        {
            const auto fraction = PlayerModel::I->TerraPlayer->Dayliks->GetFraction(speaker);
            return fraction ? fraction : DialogLogicExt::I().DialogLogic->GetNpc(speaker);
        }

        // The window around the panel, where the screen is wide.
        TaskMapControllerBig* Map()
        {
            // May be null, so callers test the result before they use it.
            return UIObjects::Loaded<TaskMapControllerBig>().Get();
        }

        // Paid or run out: there is nothing left to answer.
        bool IsOver(const Daylik& daylik)
        {
            // Looks the quest up by its number in the player's own list, so an object still held
            // by the panel counts as over once the list no longer has it.
            return !PlayerModel::I->TerraPlayer->Dayliks->GetDaylik(daylik.N);
        }
    }

    DialogLogic& TaskMapQuestControllerSingle::DialogLogic()
    {
        return *DialogLogicExt::I().DialogLogic;
    }

    void TaskMapQuestControllerSingle::OnWake()
    {
        // Left and Next both give answer 0, because ShowButtons shows either Next alone or the
        // Left and Right pair. Answer 1 can therefore come only from a two-button layout.
        LeftDialogButton->OnClick.Add(this, [this] { SelectAnswer(0); });
        NextDialogButton->OnClick.Add(this, [this] { SelectAnswer(0); });
        RightDialogButton->OnClick.Add(this, [this] { SelectAnswer(1); });
        SceneComponentsExt::AddListener(*NoSpeechBtn, [this] { SwichSpeech(); });
        ShowSpeech();
    }

    void TaskMapQuestControllerSingle::OnEnable()
    {
        I = this;
        Listen(ServerController::Game->OnUpdateDaylik, &TaskMapQuestControllerSingle::OnUpdateDaylik);
        Listen(DialogLogicExt::I().OnEffect, &TaskMapQuestControllerSingle::OnEffect);
        LastCodex = ECodex::None;
        // Without this, a line seen in an earlier opening would skip its caption, and its effect
        // would be taken as already applied.
        applied_.clear();
        captionSeen_.clear();
    }

    void TaskMapQuestControllerSingle::OnDisable()
    {
        // ShowTrastAdd starts this tween with SetLoops(-1), so it does not end by itself and has
        // to be stopped when the panel goes.
        Tweens::Kill(*TrastProgressImage);
        if (AudioManager::I)
            AudioManager::I->StopSpeech();
    }

    // The order of the tests matters. A current screen of the play UI is closed first, and the map
    // is asked only when there is none; the last two branches rely on the map having been found
    // and active.
    void TaskMapQuestControllerSingle::Close()
    {
        if (UIPlayController::I && UIPlayController::I->CurrentUI())
            UIPlayController::I->CloseCurrentUI();
        else if (!Map() || !Map()->IsActive()) // it has come just before the world's screen went, as into the forge
            I->SetActive(false);
        else if (Map()->PrevStatus == MapStatus::Off) // the same on a wide screen, where it has brought the map along
            Map()->OnClickDestroyMap();
        else // in the hero's menu, back to where he came from
            Map()->SwichMap();
    }

    // ---- answers ----

    void TaskMapQuestControllerSingle::SelectAnswer(int number)
    {
        switch (State)
        {
        case EViewState::Daylik: return AnswerDaylik(number);
        case EViewState::Finish: return Close();
        // The tap on a caption shows the same line again. captionSeen_ now holds its key, so this
        // time its text and answers appear. A copy is passed because ShowDialog assigns its
        // parameter to Current.
        case EViewState::Name: return ShowDialog(DialogCommand(DialogLogic().Current));
        case EViewState::Codex: return NextCodexPage();
        default: return AnswerDialog(number);
        }
    }

    // Answer 1 asks for a harder quest and keeps the panel open until the reply. Answer 0 takes or
    // hands in the quest where that applies, then leaves the panel, returning to the achievements
    // if the quest was opened from there.
    void TaskMapQuestControllerSingle::AnswerDaylik(int number)
    {
        auto& game = *ServerController::Game;
        if (number == 1)
        {
            game.SendDaylikComand(daylik_, EDaylikAction::AddDifficult);
            return ReplyWait::Begin(*RightDialogButton, OperationCode::DaylikAction);
        }
        const bool isOver = IsOver(*daylik_);
        // Take is sent both for a quest not yet taken and for a completed one. One that is taken
        // but still in progress, or already over, sends nothing, and the button merely closes.
        if (!isOver && (!daylik_->IsTaked() || daylik_->State == EDaylikState::Completed))
            game.SendDaylikComand(daylik_, EDaylikAction::Take);
        // A reference of its own keeps this quest for Follow below, whatever leaving the panel
        // does to daylik_.
        const auto shown = daylik_;
        if (!UIPlayController::I || !UIPlayController::I->IsDaylikOpenFromAchiver)
            Close();
        else if (Map() && Map()->IsActive())
            Map()->SwichView(MapStatus::Achiver, 0);
        else // an upright screen has room for one of them
            UIPlayController::I->OpenTaskMap(MapStatus::Achiver);
        if (!isOver)
            DaylikTaskInformer::Follow(shown);
    }

    void TaskMapQuestControllerSingle::AnswerDialog(int number)
    {
        auto& logic = DialogLogic();
        const auto dialog = logic.Current.GetDialog();
        if (dialog.empty())
            return Log::Error("DialogLogic.Current == " + logic.Current.ToString(), EColor::Dialog);
        ServerController::Game->SendDialogAnswer(dialog, false, npc_ ? npc_->Id : EMob::No, number);
        // Kept before DialogSelectAnswer moves Current on, so that a refused answer can bring this
        // line back.
        const auto asked = logic.Current;
        if (RightPanel->IsActive() && RightPanel->State == DialogRightPanelController::EState::Congratuation)
            RightPanel->Clear(); // what the line before has brought
        logic.DialogSelectAnswer(number);
        // Notes the new line's key so that ApplyEffectOnce does not run its effect a second time
        // when it is drawn. The key is empty when the dialog has no further line.
        applied_ = logic.Current.Replica ? KeyOf(*logic.Current.Replica) : "";
        // Who was refused is still asked the same.
        const auto goBack = [asked, next = logic.Current.Replica](bool isDone)
        {
            if (auto& now = DialogLogic().Current; !isDone && now.Replica == next)
                now = asked;
        };
        // Until the next line is here, a tap would answer it unseen.
        for (auto* button : {NextDialogButton.Get(), LeftDialogButton.Get(), RightDialogButton.Get()})
            if (button->IsActive())
                ReplyWait::Begin(*button, OperationCode::Dialog, goBack);
    }

    // ---- parts of the panel ----

    void TaskMapQuestControllerSingle::ShowDialogText(const std::string& text, ESpeak speak, const std::string& title)
    {
        // The text and its way of speaking are remembered because SwichSpeech may have to read
        // them out later, and ShowReplicaParameters hands the visible text to the side panel. An
        // empty text is stored too, so nothing of the previous line is left.
        visibleText_ = text;
        lastSpeak_ = speak;
        DialogTitle->SetActive(!title.empty());
        DialogTitle->Content = ColourSpeaker(title);
        DialogText->SetActive(!text.empty());
        if (!text.empty())
        {
            visibleText_ = DialogLogic().GetVisibleText(text, true);
            DialogText->Content = visibleText_;
        }
        // Captions, finished dialogs and story tasks pass an empty text, and personal lines come
        // with ESpeak::Cap, so none of them is read aloud; they still silence the line before.
        const bool isRead = !text.empty() && speak != ESpeak::Off && speak != ESpeak::Cap;
        if (AudioManager::I && isRead && !PlayerOptions::I().NoSpeechDialog)
            AudioManager::I->Speak(visibleText_, speak);
        else if (AudioManager::I) // the last text does not go on under this one
            AudioManager::I->StopSpeech();
        // Each text shown clears the flag. SetFinish therefore finds it set only if something
        // raised it after the last text, and has to read it before showing its own.
        DialogLogicExt::I().NeedLastShowForEffect = false;
    }

    // Also resets the highlight of the buttons and hides both rewards. Callers that want another
    // highlight or a reward must set it after this call.
    void TaskMapQuestControllerSingle::ShowButtons(bool one)
    {
        NextDialogButton->SetActive(one);
        LeftDialogButton->SetActive(!one);
        RightDialogButton->SetActive(!one);
        for (const auto& button : {NextDialogButton, LeftDialogButton, RightDialogButton})
            button->RestFor(); // the next words have come above the same buttons
        ShowAsNextStep(*NextDialogButton, true);
        ShowAsNextStep(*LeftDialogButton, false);
        LeftReward->Hide();
        RightReward->Hide();
    }

    void TaskMapQuestControllerSingle::ShowImage(const Ref<Sprite>& s)
    {
        EventImage->SetActive(s != nullptr);
        EventImage->Sprite = s;
    }

    // The two groups exclude each other: with the task group on, the answer buttons are out of
    // reach.
    void TaskMapQuestControllerSingle::ShowTask(bool task)
    {
        SetActive(true);
        TaskGroup->SetActive(task);
        DialogButtonsGroup->SetActive(!task);
    }

    // Needs a non-null person. The running fill is killed first, so that two tweens do not drive
    // the same bar, and the line of rewards is kept for ShowTrastAdd to draw again.
    void TaskMapQuestControllerSingle::ShowTrast(const Ref<QuestPerson>& npc,
                                                 const std::vector<const QuestPersonEvent*>& line)
    {
        Tweens::Kill(*TrastProgressImage);
        Tweens::Fill(*TrastProgressImage, npc->GetTrustToPlayerPercent(), TrustTime);
        for (size_t i = 0; i < RewardImages.size(); ++i)
        {
            // Slots beyond the end of the line get the invisible sprite. A reward is grey while
            // the trust is below its mark: with a trust of 30, one at 50 is grey and one at 30 is
            // white.
            const auto* reward = i < line.size() ? line[i] : nullptr;
            RewardImages[i]->Sprite = reward ? ImageExt::GetSprite(reward->Reward) : Sprites::Get(&Sprites::Invisible);
            RewardImages[i]->Color = reward && npc->TrustToPlayer < reward->Trust ? Color::Gray : Color::White;
        }
        TrastText->Content = std::to_string(npc->TrustToPlayer);
        shownLine_ = line;
    }

    // Draws a gain of trust by filling the bar again and again from the old value to the new. Does
    // nothing if the panel shows no person or the person has no type.
    void TaskMapQuestControllerSingle::ShowTrastAdd(int add)
    {
        // The person is fetched again by id, since the object held from the last drawing may still
        // carry the old trust.
        npc_ = npc_ ? PersonOf(npc_->Id) : nullptr;
        const auto type = npc_ ? npc_->GetPersonType() : nullptr;
        if (!type)
            return;
        // The copy keeps the parameter apart from shownLine_, which ShowTrast assigns at its end.
        ShowTrast(npc_, std::vector(shownLine_));
        const float now = npc_->GetTrustToPlayerPercent();
        // The gain is turned into a share of the bar. With a maximum of 100, a gain of 5 and the
        // bar now at 0.60, the fill starts at 0.55. The lower bound of 1 prevents a division by
        // zero.
        const float before =
            now - static_cast<float>(add) / static_cast<float>(std::max(type->GetMaxTrustToPlayer(), 1));
        // ShowTrast has just started a plain fill, which would compete with the repeated one.
        Tweens::Kill(*TrastProgressImage);
        TrastProgressImage->FillAmount = before;
        Tweens::Fill(*TrastProgressImage, now, TrustTime).SetLoops(-1);
    }

    // Switching speech on reads the current text out at once, instead of waiting for the next
    // line. The choice is saved with the player's options.
    void TaskMapQuestControllerSingle::SwichSpeech()
    {
        auto& off = PlayerOptions::I().NoSpeechDialog;
        off = !off;
        if (AudioManager::I && off)
            AudioManager::I->StopSpeech();
        else if (AudioManager::I)
            AudioManager::I->Speak(visibleText_, lastSpeak_);
        ShowSpeech();
        PlayerOptions::I().Save();
    }

    void TaskMapQuestControllerSingle::ShowSpeech()
    {
        NoSpeechBtn->Image->SetAlpha(PlayerOptions::I().NoSpeechDialog ? 1 : 0);
    }

    void TaskMapQuestControllerSingle::OnEffect(const DialogEffect& eff)
    {
        if (eff.Effect == EResult::Trast)
            ShowTrastAdd(eff.Count);
    }

    // Quests are matched with IsEqual and not by pointer, because the news carries its own object.
    // ShowDialog then stores that object, so later answers work with the new state.
    void TaskMapQuestControllerSingle::OnUpdateDaylik(const DaylikAction& action)
    {
        const auto& now = action.Daylik;
        if (!now || !IsAbout(*now))
            return;
        if (action.Action != EDaylikAction::Complete || !now->IsMainOrTask()) // the world screen thanks for those
            ShowDialog(now);
    }

    // ---- a daily quest ----

    bool TaskMapQuestControllerSingle::IsAbout(const Daylik& daylik) const
    {
        return State == EViewState::Daylik && daylik_ && daylik_->IsEqual(daylik);
    }

    bool TaskMapQuestControllerSingle::CanBeHarder(const Daylik& daylik) const
    {
        // The increase is tried on a deep clone, as AddDifficult would otherwise change the quest
        // on show. The clone is made only if MayBeHarder has agreed.
        return daylik.MayBeHarder(*PlayerModel::I->Player) &&
               Serialization::DeepClone(daylik).AddDifficult(PlayerModel::Params);
    }

    void TaskMapQuestControllerSingle::ShowDialog(const Ref<Daylik>& daylik)
    {
        DialogLogic().SelectedDaylik = daylik_ = daylik;
        State = EViewState::Daylik;
        // A completed quest can be over as well. Completion is tested first, here and in
        // ShowSidePanel, so that it gets its closing words and not the text of a failure.
        const bool isDone = daylik->State == EDaylikState::Completed, isOver = IsOver(*daylik);
        const auto words = Dialogs::GetDialog(*daylik);
        const auto text = isDone   ? words.End
                          : isOver ? TextLocalExt::LoadInfo(daylik->Id).GetDescription(ETaskStatus::Failed)
                                   : words.Replika;
        TaskName->Content = TextLocalExt::GetName(*daylik);
        ShowDialogText(DialogLogic().GetVisibleText(text, true), ESpeak::Off, "");

        npc_ = daylik->IsMainOrTask() ? PlayerModel::I->QuestProfile()->GetAddQuestPerson(daylik->Giver)
                                      : PlayerModel::I->TerraPlayer->Dayliks->GetFraction(daylik->Giver);
        // The second button exists only to make the quest harder, so a quest that is over or
        // cannot go higher gets the single one.
        ShowButtons(isOver || !CanBeHarder(*daylik));
        // What he has taken can be handed in on the panel beside it.
        const bool canHandIn = !isOver && daylik->IsTaked() && daylik->CanComplete(PlayerModel::Params);
        // Has to follow ShowButtons, which sets the highlight for ordinary dialogs.
        ShowAsNextStep(*NextDialogButton, !canHandIn);
        ShowAsNextStep(*LeftDialogButton, !canHandIn);
        NextDialogButtonText->Content = isDone || isOver ? TextResource::Закрыть : TextResource::Принять;
        LeftDialogButtonText->Content = TextResource::Принять;
        RightDialogButtonText->Content = TextResource::Усложнить;

        // Static because shownLine_ keeps a pointer to it after this method has returned.
        static const QuestPersonEvent penalty{0, EQuestReward::Penalty};
        if (const auto type = npc_ ? npc_->GetPersonType() : nullptr)
        {
            std::vector<const QuestPersonEvent*> ladder{&penalty};
            for (const auto& reward : type->Rewards)
                ladder.push_back(&reward);
            // Highest trust first. The penalty stands at 0 and was put in first, so the stable
            // sort keeps it ahead of any reward that is also at 0.
            std::ranges::stable_sort(ladder, std::greater(), &QuestPersonEvent::Trust);
            ShowTrast(npc_, ladder);
        }
        TrastProgressGroup->SetActive(npc_ != nullptr);
        DialogArrow->SetActive(npc_ != nullptr);
        DialogTextFon->SetActive(true);
        DialogImage->SetActive(false);
        ShowImage(ImageExt::GetSpriteEvent(daylik->Giver));
        ShowTask(false);
        ShowSidePanel(daylik);
    }

    // The cases run from special to general: a quest gone without being completed, then the
    // started KillApostate, then ordinary daily quests. What is left is main quests and tasks,
    // which show their prize, and completion adds trust to it.
    void TaskMapQuestControllerSingle::ShowSidePanel(const Ref<Daylik>& daylik)
    {
        constexpr int trust = 5;

        if (daylik->State != EDaylikState::Completed && IsOver(*daylik))
            return RightPanel->ShowEvent();
        if (daylik->Id == ETask::KillApostate && daylik->State == EDaylikState::Started)
            return RightPanel->ShowLevels(daylik->RewardsCount());
        if (!daylik->IsMainOrTask())
            return RightPanel->ShowDaylik(daylik);
        RightPanel->ShowCongratuation(*daylik);
        if (daylik->State == EDaylikState::Completed)
            DialogLogicExt::I().AddEffect({EResult::Trast, 0, trust});
    }

    // ---- a dialog ----

    void TaskMapQuestControllerSingle::ShowDialog(const Ref<Dialog>& dialog)
    {
        if (!dialog)
            return Log::Error("No dialog", EColor::Dialog);
        State = EViewState::Dialog;
        if (RightPanel->IsActive()) // with the prize of the talk before
            RightPanel->Clear();
        DialogLogicExt::I().InitDialogParametrs();
        DialogLogic().DialogStart(dialog, false);
        if (const auto& replica = DialogLogic().Current.Replica)
            applied_ = KeyOf(*replica);
        ShowDialog(DialogCommand(DialogLogic().Current));
    }

    // Draws one step of the dialog. A line with a caption takes two passes, first the caption
    // alone and, after a tap, the text with its answers. A command without a line ends the dialog,
    // unless a codex is open.
    void TaskMapQuestControllerSingle::ShowDialog(const DialogCommand& d)
    {
        auto& logic = DialogLogic();
        logic.Current = d;
        if (!d.Replica && State == EViewState::Codex) // which the last answer has opened
            return;
        ShowTask(false);
        if (!d.Replica)
            return SetFinish();
        const auto& replica = *d.Replica;
        const auto& trigger = replica.Trigger;
        // A trigger has three uses. "Captain: we are down" is a caption, one that begins with '+'
        // names a result to draw as a brick on the map, and an empty or blank one does nothing.
        const bool isCaption = trigger.find_first_not_of(' ') != std::string::npos && !trigger.starts_with('+');
        const auto key = KeyOf(replica);
        if (isCaption && captionSeen_ != key)
        {
            // Set before the caption is drawn, so that the next pass with the same line goes on to
            // its text.
            captionSeen_ = key;
            return ShowCaption(replica);
        }
        if (trigger.starts_with('+') && Map())
            Map()->DrawBrickResult(trigger.substr(1));
        State = EViewState::Dialog;
        ShowDialogText(replica.Text, replica.IsPersonal() ? ESpeak::Cap : ESpeak::Normal, "");
        ShowAnswers(d.Answers);
        ShowReplicaParameters(replica);
    }

    void TaskMapQuestControllerSingle::ShowCaption(const DialogLine& replica)
    {
        State = EViewState::Name;
        ShowDialogText("", ESpeak::Normal, replica.Trigger);
        ShowButtons(true);
        ShowReplicaParameters(replica);
        NextDialogButtonText->Content = TextResource::Далее;
    }

    void TaskMapQuestControllerSingle::ShowAnswers(const std::vector<Ref<DialogLine>>& answers)
    {
        auto& logic = DialogLogic();
        ShowButtons(answers.size() == 1);
        // With no answers ShowButtons(false) has just turned the pair on, so both are hidden again
        // and no answer can be tapped.
        if (answers.empty())
        {
            LeftDialogButton->SetActive(false);
            RightDialogButton->SetActive(false);
            return;
        }
        // The first answer is written on both Next and Left, as either may be the visible one.
        // Only the first two answers have buttons.
        const auto first = logic.GetVisibleText(answers.front().get());
        NextDialogButtonText->Content = first;
        LeftDialogButtonText->Content = first;
        LeftReward->Show(*answers.front());
        if (answers.size() < 2)
            return;
        RightDialogButtonText->Content = logic.GetVisibleText(answers[1].get());
        RightReward->Show(*answers[1]);
    }

    // Must come after ShowDialogText, whose visible text goes to the side panel for a line of type
    // NoReplica. The mission's prize is set after the choice by type, so it has the last word on
    // what that panel shows.
    void TaskMapQuestControllerSingle::ShowReplicaParameters(const DialogLine& replica)
    {
        ShowSpeaker(replica);
        const auto& options = replica.Options();
        const bool isEvent = options.Type == EReplikaType::Event;
        const bool isFull = DialogRightPanelController::IsFull();
        if (Map())
            Map()->CloseButton->SetActive(!isEvent);
        // An event leaves no way out but its answers. Otherwise the side panel offers Back when it
        // is full and Close when it is not, never both.
        RightPanel->CloseButton->SetActive(!isEvent && !isFull); // the map's own closes both
        RightPanel->BackButton->SetActive(!isEvent && isFull);
        DialogTextFon->SetActive(options.Type != EReplikaType::NoReplica);
        if (options.Type == EReplikaType::NoReplica)
            RightPanel->ShowReplika(visibleText_);
        else if (isEvent)
            RightPanel->ShowEvent();
        else
            RightPanel->State = DialogRightPanelController::EState::Congratuation;
        ShowImage(options.Image.empty() ? nullptr : ImageExt::GetSpriteEvent(options.Image));
        if (options.Task != ETask::None)
            if (const auto quest = DaylikTypeChapter::GenerateMissionQuest(options.Task, replica.GetPerson()))
                RightPanel->ShowCongratuation(*quest);
        ApplyEffectOnce(replica);
    }

    void TaskMapQuestControllerSingle::ShowSpeaker(const DialogLine& replica)
    {
        const auto speaker = replica.GetPerson();
        const bool hasSpeaker = speaker != EMob::No;
        const bool isPersonal = hasSpeaker && replica.IsPersonal();
        npc_ = PersonOf(speaker);
        TaskName->Content = hasSpeaker ? TextLocalExt::Name(speaker) : "";
        DialogImage->SetActive(hasSpeaker && replica.Options().Image.empty()); // the event's picture has its place
        if (hasSpeaker)
        {
            DialogImage->Sprite = ImageExt::GetSpriteEvent(speaker);
            auto* animation = DialogImage->GetComponent<CustomAnimation>();
            // All speakers share one image and its animation component, so it is switched off for
            // the others; otherwise the captain's loop could go on over their picture.
            const bool isAnimated = speaker == EMob::Capitan;
            if (animation)
                animation->SetEnabled(isAnimated);
            if (animation && isAnimated)
                animation->NewAnimationForAtlass(ImageExt::GetAnimationPath(speaker), {.IsLoop = true});
        }
        const auto type = npc_ ? npc_->GetPersonType() : nullptr;
        // Asks for as many rewards as there are image slots. A speaker whose line is not personal
        // still becomes npc_, but the trust group stays hidden.
        if (isPersonal && type)
            ShowTrast(npc_, type->GetRewardsLine(static_cast<int>(RewardImages.size())));
        TrastProgressGroup->SetActive(isPersonal && type);
        DialogArrow->SetActive(isPersonal);
    }

    // The interpreter has done so already when it chose the line by itself.
    void TaskMapQuestControllerSingle::ApplyEffectOnce(const DialogLine& replica)
    {
        // The key is stored before the effect runs, so drawing the same line again from within the
        // effect would not repeat it. Only the latest key is kept: after "Harbour 12", another
        // "Harbour 12" is skipped, while "Harbour 13" runs.
        if (const auto key = KeyOf(replica); std::exchange(applied_, key) != key)
            DialogLogic().SetEffect(replica.Effect);
    }

    // Ends the dialog. If one of its effects brought a task to a status beyond Return, or
    // something still needs a look, a last page with a Close button stays; otherwise the panel
    // closes at once.
    void TaskMapQuestControllerSingle::SetFinish()
    {
        State = EViewState::Finish;
        auto& hooks = DialogLogicExt::I();
        const auto ended =
            std::ranges::find_if(hooks.Effects, [](const DialogEffect& e)
                                 { return e.Effect == EResult::Task && e.Subtype > ToNumber(ETaskStatus::Return); });
        // The text is copied out here because clearing Effects below makes the iterator invalid.
        const auto ending = ended == hooks.Effects.end()
                                ? std::string()
                                : TextLocalExt::LoadInfo(static_cast<ETask>(ended->Count))
                                      .GetDescription(static_cast<ETaskStatus>(ended->Subtype));
        const bool needsLook = hooks.NeedLastShowForEffect;
        hooks.Effects.clear();
        if (ending.empty() && !needsLook)
            return Close(); // with its last words
        ShowButtons(true);
        NextDialogButtonText->Content = TextResource::Закрыть;
        DialogTextFon->SetActive(false);
        ShowDialogText("", ESpeak::Off, ending.empty() ? "" : SceneComponentsExt::InColor(ending, Color::Yellow));
    }

    // ---- a task of the story ----

    void TaskMapQuestControllerSingle::ShowTask(const Ref<Common::Task>& task)
    {
        // The description is passed as the title, with no text, so it is not read aloud. A task
        // type without a sprite leaves the icon as it was.
        State = EViewState::Task;
        const auto info = TextLocalExt::LoadInfo(*task);
        TaskName->Content = info.GetShortDescription(*task);
        ShowDialogText("", ESpeak::Off, info.GetDescription(*task));
        if (const auto icon = ImageExt::GetSprite(task->Type))
            CenterButton->Image->Sprite = icon;
        DialogTextFon->SetActive(true);
        ShowTask(true);
        TrastProgressGroup->SetActive(false);
        DialogArrow->SetActive(false);
        DialogImage->SetActive(false);
        ShowImage(nullptr);
        if (Map() && Map()->Status == MapStatus::SmallMap) // upright the whole map is still on its way out
            Map()->DrawBricksQuests();
    }

    // ---- the survey ----

    void TaskMapQuestControllerSingle::ShowOpros()
    {
        constexpr int marks = 10;

        ShowTask(true);
        TaskName->Content = LocalText::Get("QuestSurvey");
        DialogTextFon->SetActive(false);
        TrastProgressGroup->SetActive(false);
        DialogArrow->SetActive(false);
        DialogImage->SetActive(false);
        CenterButton->SetActive(false);
        ShowDialogText("", ESpeak::Off, "");
        UIObjects::Opros(GetObject())->Show(marks);

        // This quest is built here only to present the survey's prize in the side panel; it is not
        // stored in daylik_.
        const auto quest = MakeRef<Daylik>(ETask::Opros, EDuration::Main);
        quest->Giver = EMob::GeneralArgus;
        quest->Loot = Lootbox::GetOpros();
        // The loot may have no items, or a first entry without an item, so both are checked before
        // its Complects are emptied for display.
        if (!quest->Loot->Items.empty() && quest->Loot->Items.front().Item)
            quest->Loot->Items.front().Item->Complects.clear();
        RightPanel->ShowCongratuation(*quest);
        ShowImage(ImageExt::GetSpriteEvent("TutorAllies"));
    }
}
