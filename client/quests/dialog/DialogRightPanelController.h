#pragma once

#include "platform/interface/Button.h"
#include "platform/interface/Image.h"

namespace Trelvane::Common
{
    struct Daylik;
    struct DialogEffect;
}

namespace Trelvane::Client
{
    struct CongratuationWindowController;
    struct DialogLevelsController;
    struct DialogReplikaController;
    struct DialogResultsController;
    struct LootInfoController;

    // Beside a conversation: what it is about, or what it has brought. One view at a time.
    struct DialogRightPanelController : Component
    {
        enum class EState
        {
            Congratuation,
            Replika,
            Results,
            Daylik,
            Event,
            Levels
        };

        Required<LootInfoController> Daylik;
        Required<DialogReplikaController> Replika;
        Required<DialogResultsController> Results;
        Required<CongratuationWindowController> Congratuation;
        Required<DialogLevelsController> Levels;
        Required<Image> BonusImage; // the first prize of a daily quest
        Required<Button> CloseButton, BackButton;
        Required<Image> Frame;
        Link<Rectangle> Column; // the conversation, which takes the panel's place while that is empty
        EState State = EState::Congratuation;

        FIELDS_AFTER(Component, Daylik, Replika, Results, Congratuation, Levels, BonusImage, CloseButton, BackButton,
                     Frame, Column)

        void Clear(); // for the next conversation
        void SwichView(EState state);
        void Show();
        void Hide();

        void ShowDaylik(const Ref<Common::Daylik>& daylik);
        void ShowBonus(const Common::Daylik& daylik);
        void ShowReplika(const std::string& text);
        void ShowResults();
        void ShowCongratuation(const DialogEffect& effect);
        void ShowCongratuation(const Common::Daylik& daylik);
        void ShowEvent() { SwichView(EState::Event); }
        void ShowLevels(int lvl);
        void OnEffect(const DialogEffect& effect);

        static bool IsFull(); // it stands in the window of the task map

        void OnWake() override;
        void OnEnable() override;

    private:
        void ShowFrame(bool show);
    };
}
