/*
 * Shows one piece of news at a time in a banner and carries out the player's answer to it. The
 * Show overloads fill in the texts through ShowMessage or ShowSubject, and both end in Display,
 * which notes the type and time, fades the banner in and starts the wait that closes it. News that
 * can be opened or translated later is first stored in a field, and Type tells Translate, Follow
 * and IsOver which of these fields counts. PutOff closes the banner early and queues it again if
 * there was no time to read it.
 */
#include "client/quests/NotificationController.h"

#include "base/Records.h"
#include "client/battle/hero/PlayerOriginal.h"
#include "client/core/player/PlayerModel.h"
#include "client/core/server/GameClient.h"
#include "client/core/server/ServerComponentsExt.h"
#include "client/core/server/ServerController.h"
#include "client/heroes/world/ArtBonusesController.h"
#include "client/quests/StarsController.h"
#include "client/toolkit/PlayerLinks.h"
#include "client/toolkit/Utils.h"
#include "client/toolkit/audio/AudioCollection.h"
#include "client/toolkit/looks/ImageExt.h"
#include "client/toolkit/looks/SimpleAnimator.h"
#include "client/tutorial/StoryRules.h"
#include "client/ui/Attention.h"
#include "client/ui/UIController.h"
#include "client/ui/floats/UIImages.h"
#include "common/player/Player.h"
#include "common/player/Times.h"
#include "common/player/progress/PlayerAchivements.h"
#include "common/protocol/ESubScreen.h"
#include "common/protocol/results/InfoMessage.h"
#include "common/quests/dayliks/Daylik.h"
#include "common/quests/dayliks/PlayerDayliks.h"
#include "common/quests/goals/ECodex.h"
#include "common/quests/reports/DayReport.h"
#include "common/terra/holding/ReverseAttack.h"
#include "common/terra/holding/TerraPlayer.h"
#include "common/texts/TextLocalExt.h"
#include "common/texts/TextResource.h"
#include "common/util/StringExtensions.h"

namespace Trelvane::Client
{
    RECORDS(NotificationController)

    void NotificationController::OnWake()
    {
        FonButton->OnClick.Add(this, &NotificationController::OnClickFon);
        TaskButton->OnClick.Add(this, &NotificationController::OnClickButton);
        CloseButton->OnClick.Add(this, &NotificationController::Close);
    }

    // ---- the news ----

    void NotificationController::Show(const InfoMessage& message)
    {
        // Nothing is stored for it, so Translate leaves such a message in the words it came with.
        ShowMessage(EType::Message, message.From, message.Message, 10);
    }

    void NotificationController::Show(const Ref<Daylik>& daylik, float seconds)
    {
        // A quest the player no longer has is not shown, and NoDaylik has by then closed the
        // banner.
        if (NoDaylik(daylik))
            return;
        daylik_ = daylik;
        ShowSubject(EType::Daylik, daylik->IsMainOrTask() ? daylik->Giver : EMob::No, TextResource::Задание,
                    TextLocalExt::GetName(*daylik), ImageExt::GetSprite(daylik->Id), seconds);
        // Stars, lens and answer are set after ShowSubject because that call resets all three.
        // Minus one stands for no stars.
        const bool hasStars = daylik->IsTaked() && !daylik->IsMain();
        Stars->Show(hasStars ? daylik->RewardsCount() : -1);
        LupaImage->SetActive(!daylik->IsTaked());
        OfferAnswer(ServerComponentsExt::CanComplete(*daylik));
        ChangeButtonText->Content = TextResource::Выполнить;
    }

    void NotificationController::ShowDaylikNonify(const Ref<Daylik>& daylik)
    {
        if (NoDaylik(daylik))
            return;
        daylik_ = daylik;
        ShowMessage(EType::DaylikNonify, daylik->Giver, TextLocalExt::GetQuestNotification(*daylik), 10);
    }

    void NotificationController::Show(const CharacterChange& change)
    {
        // A change that has not been opened yet is merged with the next: the earlier one stays and
        // just its New is replaced. Steps from 3 to 4 and from 4 to 5 are thus shown as one from 3
        // to 5.
        if (change_)
            change_->New = change.New;
        else
            change_ = change;
        ShowMessage(EType::Change, EMob::No, TextResource::НавыкиИзменились, 10);
        OfferAnswer(true);
        ChangeButtonText->Content = TextResource::Открыть;
    }

    void NotificationController::Show(const DayReport& report)
    {
        // A copy is kept for Translate and Follow. Translate passes in the stored report itself,
        // which works because the copy is made before the old one is let go.
        report_ = MakeRef<DayReport>(report);
        const auto& holding = *PlayerModel::I->TerraPlayer;
        const auto text = TextLocalExt::GetReportNotificationText(report, holding);
        ShowMessage(EType::Report, EMob::GeneralArgus,
                    TextLocalExt::IsRecord(report, holding) ? text : StringExtensions::InColor(text, "fff"), 15);
        // The answer is offered after ShowMessage, which has just switched it off.
        OfferAnswer(true);
        ChangeButtonText->Content = TextResource::Открыть;
    }

    void NotificationController::Show(const ReverseAttack& attack)
    {
        if (NoAttack(attack))
            return;
        attack_ = MakeRef<ReverseAttack>(attack);
        ShowMessage(EType::Attack, EMob::No, TextResource::Нанассобираютсянапасть, 5);
    }

    void NotificationController::Show(ECodex codex)
    {
        codex_ = codex;
        ShowSubject(EType::Codex, EMob::No, TextResource::НовыеДанныеКодекса, TextLocalExt::LoadInfo(codex).Name,
                    Sprites::Get(&Sprites::Attention),
                    StoryRules::PagesOfTheCodexAreShort() ? 5.0F : 60.0F); // lessons wait for it
    }

    void NotificationController::Show(const PlayerAchivement& achivement)
    {
        ShowSubject(EType::Achivement, EMob::No, TextResource::ПолученоДостижение,
                    TextLocalExt::LoadInfo(achivement.Id).Name, Sprites::Get(&Sprites::AchivStar), 10);
        Stars->Show(achivement.GetLevel());
    }

    // More than a question: when the quest is gone it also closes the banner, and true tells the
    // caller to stop.
    bool NotificationController::NoDaylik(const Ref<Daylik>& daylik)
    {
        if (PlayerModel::I->TerraPlayer->Dayliks->GetDaylik(*daylik))
            return false;
        Close();
        return true;
    }

    bool NotificationController::NoAttack(const ReverseAttack& attack)
    {
        constexpr int soon = 2 * Times::Minute; // after a fight the next one may already be planned over that border

        // The stored attack counts while the player's data still has it and its time is no more
        // than two minutes away. One planned for 90 seconds from now is shown; one 300 seconds
        // away closes the banner.
        if (const auto planned = PlayerModel::I->TerraPlayer->Reverse.GetAttack(attack);
            planned && Times::GlobalSecondsFromNow(planned->Time) <= soon)
            return false;
        Close();
        return true;
    }

    // Only quests and attacks can lose their subject while they wait. A true answer has already
    // closed the banner, by way of NoDaylik or NoAttack.
    bool NotificationController::IsOver()
    {
        switch (Type)
        {
        case EType::Daylik:
        case EType::DaylikNonify: return NoDaylik(daylik_);
        case EType::Attack: return NoAttack(*attack_);
        default: return false;
        }
    }

    // ---- the banner ----

    void NotificationController::ShowMessage(EType type, EMob from, const std::string& text, float seconds)
    {
        MessageText->Content = text;
        // The text and its room are set before Display, which measures the height of the words to
        // choose that of the banner.
        OfferAnswer(false);
        Display(type, from, false, seconds);
    }

    // The words have its room while there is none.
    void NotificationController::OfferAnswer(bool isOffered)
    {
        TaskButton->SetActive(isOffered);
        // With a button 120 wide the right edge of the words moves to -120, and without one back
        // to 0. Their upper edge is kept.
        const float room = isOffered ? TaskButton->GetComponent<Rectangle>()->Width() : 0;
        for (auto* words : {MessageText.Get(), TaskText.Get()})
            words->Area().SetUpperRight({-room, words->Area().UpperRight().Y});
    }

    void NotificationController::ShowSubject(EType type, EMob from, const std::string& title, const std::string& text,
                                             const Ref<Sprite>& picture, float seconds)
    {
        Title->Content = title + ":";
        TaskText->Content = text;
        TaskImage->Sprite = picture;
        LupaImage->SetActive(false);
        Stars->Show(-1);
        OfferAnswer(false);
        Display(type, from, true, seconds);
    }

    // One that comes while another is up takes its place, with all of its own time.
    void NotificationController::Display(EType type, EMob from, bool isSubject, float seconds)
    {
        constexpr float fade = 1;
        constexpr float usual = 130, flat = 86, border = 16; // units

        Type = type;
        Spiker = from;
        // PutOff also uses this time to recognise the news, so each showing needs it set anew.
        shownAt_ = Times::TimeFromStartup;
        seconds_ = seconds;
        UIController::I->LieOver(*this, ESubScreen::OuterNotification);
        DaylikGroup->SetActive(isSubject);
        MessageGroup->SetActive(!isSubject);
        const bool hasFace = from != EMob::No;
        SpikerImage->SetActive(hasFace);
        SpikerAnimator->SetActive(!hasFace);
        if (hasFace)
            SpikerImage->Sprite = ImageExt::GetSpriteForMessage(from);
        else
            SpikerAnimator->Play();
        SetActive(true);
        const float lines = MessageText->PreferredSize(MessageText->Area().Width()).Y;
        // On a wide screen the hero stands below it, on an upright one it covers the clock of the next wave.
        const bool isFlat = UIPlayController::IsHorisontal && !isSubject && lines <= flat - border;
        // The flat form allows words up to 86 - 16 = 70 units high: 60 gives a banner of 86, 90
        // gives one of 130. News with a subject gets 130.
        GetComponent<Rectangle>()->SetHeight(isFlat ? flat : usual);
        for (auto* button : {&*FonButton, &*TaskButton})
            button->RestFor(Attention::Surprise);
        FonAnimator->IsReverse = true;
        FonAnimator->Play();
        // A Hide still waiting from earlier news has to stop before the new one starts, or it
        // would close this banner too soon.
        StopRoutines();
        Utils::Fade(*InfoGroup, 0, 1, fade, fade);
        Run(Hide(seconds));
        AudioCollection::UiNotice();
    }

    Routine NotificationController::Hide(float wait)
    {
        constexpr float fade = 1;

        co_await Seconds{wait};
        AudioCollection::UiNotice();
        Utils::Fade(*InfoGroup, 1, 0, fade, 0);
        FonAnimator->IsReverse = false;
        FonAnimator->Play();
        // Close switches the banner off at once, so it waits until the fade is over.
        co_await Seconds{fade};
        Close();
    }

    void NotificationController::Close()
    {
        // This lets NoDaylik and NoAttack call it freely, also while no banner is up.
        if (!IsActive())
            return;
        SetActive(false);
        if (const auto& screen = UIPlayController::I; screen && screen->ArtBonuses)
            screen->ArtBonuses->BuyButton->RestFor(Attention::Surprise); // it lies where the answer has been
        UIController::I->Leave(*this);
    }

    void NotificationController::PutOff()
    {
        constexpr float unseen = 2; // until its words have faded in

        const auto& words = DaylikGroup->IsActiveSelf() ? TaskText->Content : MessageText->Content;
        // If the words take 4 seconds to read, the news counts as read after more than 6 seconds
        // on the screen.
        const bool wasRead = Times::TimeFromStartup - shownAt_ > unseen + UIImages::ReadingTime(words);
        Close();
        if (wasRead)
            return;
        const auto again = [this, time = shownAt_]
        {
            // The time is compared first, since IsOver may close the banner and must not do so to
            // other news that has come since.
            if (shownAt_ == time && !IsOver()) // its texts are still there, unless other news has come since
                Display(Type, Spiker, DaylikGroup->IsActiveSelf(), seconds_);
        };
        Attention::Waiting.push_front({EGuest::News, Lifetime(this).Guard(again)});
    }

    // Showing the stored subject again builds its texts anew. It goes through Display, so the time
    // on the screen starts over as well.
    void NotificationController::Translate()
    {
        if (!IsActive())
            return;
        switch (Type)
        {
        case EType::Daylik: return Show(daylik_, seconds_);
        case EType::DaylikNonify: return ShowDaylikNonify(daylik_);
        case EType::Report: return Show(*report_);
        case EType::Attack: return Show(*attack_);
        case EType::Change:
            if (change_) // it has not been opened
                Show(*change_);
            return;
        case EType::Codex: return Show(codex_);
        default: return; // others' words
        }
    }

    void NotificationController::Use(bool button)
    {
        // With 0 here PutOff measures the whole time since startup and does not queue the news
        // again, and a showing already queued no longer finds its own time.
        shownAt_ = 0; // it has been read
        // The news is followed just while the banner is the top sub-screen; otherwise a click does
        // no more than hide it.
        if (UIController::I->SubScreen() == ESubScreen::OuterNotification)
            Follow(button);
        // Following may already have closed the banner, so it is asked again before the fade
        // begins.
        if (IsActive())
            Run(Hide(0));
    }

    void NotificationController::Follow(bool button)
    {
        auto& screen = *UIPlayController::I;
        switch (Type)
        {
        case EType::Daylik:
            // The button completes a quest that is ready. A click beside it, or a quest not yet
            // ready, opens the dialog instead.
            if (button && ServerComponentsExt::CanComplete(*daylik_))
            {
                UIImages::ShowUIFloatUpTakeAnimation(*TaskButton);
                return ServerController::Game->SendDaylikComand(daylik_, EDaylikAction::Complete);
            }
            return screen.ShowDialog(daylik_, false);
        case EType::DaylikNonify: return screen.ShowDialog(daylik_, false);
        case EType::Report: screen.ShowReport(*report_); return;
        case EType::Attack:
            if (const auto& hero = PlayerLinks::PlayerOriginal)
                hero->SetMovementTarget(ServerComponentsExt::GetPositionNearFront(*attack_), EMoveState::ToClick);
            return;
        case EType::Change:
            // The stored change is emptied as it is opened, so the next one starts afresh instead
            // of being merged, and Translate does not bring this one back.
            if (change_)
                screen.ShowChange(*std::exchange(change_, std::nullopt));
            return;
        case EType::Codex: return screen.ShowDialog(codex_);
        default: return;
        }
    }
}
