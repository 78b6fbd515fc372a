#pragma once

#include "client/ui/Attention.h"
#include "client/ui/world/UIPlayController.h"
#include "common/terra/EMob.h"
#include "platform/interface/Button.h"
#include "platform/interface/Image.h"
#include "platform/interface/Text.h"

namespace Trelvane::Common
{
    struct Character;
    struct Daylik;
    struct DayReport;
    struct InfoMessage;
    struct PlayerAchivement;
    struct ReverseAttack;
}

namespace Trelvane::Client
{
    struct SimpleAnimator;
    struct StarsController;

    // A hero before and after.
    struct CharacterChange
    {
        Ref<Character> Old;
        Ref<Character> New;
    };

    // The banner that tells one piece of news at a time. A tap leads to where it belongs.
    struct NotificationController : Component
    {
        enum class EType
        {
            None,
            Message,
            Daylik,
            Report,
            Attack,
            DaylikNonify,
            Change,
            Codex,
            Achivement
        };

        static constexpr float ShowTime = 5; // of a daily quest

        Required<Button> FonButton;
        Required<Text> Title;
        Required<Object> InfoGroup, DaylikGroup, MessageGroup;
        Required<Button> TaskButton;
        Required<Text> ChangeButtonText, MessageText;
        Required<StarsController> Stars;
        Required<Image> TaskImage, LupaImage;
        Required<Text> TaskText;
        Required<SimpleAnimator> FonAnimator, SpikerAnimator;
        Required<Image> SpikerImage;
        Required<Button> CloseButton;

        FIELDS_AFTER(Component, FonButton, Title, InfoGroup, DaylikGroup, MessageGroup, TaskButton, ChangeButtonText,
                     MessageText, Stars, TaskImage, LupaImage, TaskText, FonAnimator, SpikerAnimator, SpikerImage,
                     CloseButton)
        OPERATIONS(&NotificationController::OnClickButton, &NotificationController::OnClickFon)

        EType Type = EType::None;
        EMob Spiker = EMob::No;

        void Show(const InfoMessage& message);
        void Show(const Ref<Daylik>& daylik, float seconds);
        void ShowDaylikNonify(const Ref<Daylik>& daylik);
        void Show(const CharacterChange& change);
        void Show(const DayReport& report);
        void Show(const ReverseAttack& attack);
        void Show(ECodex codex);
        void Show(const PlayerAchivement& achivement);

        // On the banner of the world screen, as soon as a window could come: a warning must not wait for a lesson.
        template <class News>
        static void ShowDelayed(const News& news)
        {
            Attention::Await(EGuest::Window, [news] { UIPlayController::I->Notification->Show(news); });
        }

        void OnClickFon() { Use(false); }
        void OnClickButton() { Use(true); }
        void Close();
        void PutOff();    // until a quiet moment, unless it was there long enough to be read
        void Translate(); // what it says now, after a change of language

        void OnWake() override;

    private:
        bool NoDaylik(const Ref<Daylik>& daylik); // it is gone, so there is nothing to tell
        bool NoAttack(const ReverseAttack& attack);
        bool IsOver(); // what it has told last
        void ShowMessage(EType type, EMob from, const std::string& text, float seconds);
        void OfferAnswer(bool isOffered);
        void ShowSubject(EType type, EMob from, const std::string& title, const std::string& text,
                         const Ref<Sprite>& picture, float seconds);
        void Display(EType type, EMob from, bool isSubject, float seconds);
        void Use(bool button);
        void Follow(bool button);
        Routine Hide(float wait);

        float shownAt_ = 0, seconds_ = 0;
        ECodex codex_{};
        std::optional<CharacterChange> change_;
        Ref<Daylik> daylik_;
        Ref<DayReport> report_;
        Ref<ReverseAttack> attack_;
    };
}
