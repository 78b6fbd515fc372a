#pragma once

#include <string>

#include "common/protocol/CreateHeroStageE.h"
#include "common/protocol/EScreen.h"
#include "common/protocol/ESubScreen.h"
#include "platform/interface/Button.h"
#include "platform/interface/Image.h"
#include "platform/interface/Text.h"
#include "platform/interface/Toggle.h"
#include "platform/objects/Component.h"

namespace Trelvane::Client
{
    // The lobby's large button. Its stage says what is written on it and what a click does; the sections above it say
    // where the game goes on.
    struct PlayButtonController : Component
    {
        using EStage = CreateHeroStageE;

        static constexpr const char* LastScreen = "LastScreen"; // the preference: "Game", "Trade" or "Craft"

        EStage CurStage = EStage::Play;
        Link<Button> StartButton;
        Link<Text> StartButtonText;
        Link<Image> StartButtonProgress;
        Link<Button> StartButtonBuyHealth; // in its place when the player has no life left
        Link<Text> StartButtonBuyHealthTimer;
        Link<Text> BuyHealthCost;
        Link<Object> CraftButtonLocker, AuctionButtonLocker, GameButtonLocker;
        Link<Object> Sections; // holds the three
        Link<Toggle> CraftToggle, ActionToggle, GameToggle;
        Color PlayColor = Color::FromBytes(97, 5, 27);
        Color CraftColor = Color::FromBytes(4, 31, 76);
        Color TradeColor = Color::FromBytes(81, 9, 111);

        FIELDS_AFTER(Component, StartButton, StartButtonText, StartButtonProgress, StartButtonBuyHealth,
                     StartButtonBuyHealthTimer, BuyHealthCost, CraftButtonLocker, AuctionButtonLocker, GameButtonLocker,
                     Sections, CraftToggle, ActionToggle, GameToggle, PlayColor, CraftColor, TradeColor)

        void SetState(EStage stage);
        void UpdateStartButton(); // by whether the player has a hero
        void StartButtonPlay() { SetPlayText(); }
        void SetPlayText();
        void SetLockers(bool game, bool other);
        void CheckLockers();
        bool ShowBuyHealth(); // true while there is no life left
        void ShowBuyHealth(bool show);

        void OnPlayClick();
        void OnClickBuyHealth();
        void OnStartSectionSelect(EScreen section);
        void OnLoadProgress(float progress);
        void OnLoadDone();

        void OnWake() override;
        void OnFrame() override;

    private:
        bool LeadsIntoGame() const;
        void Choose(Toggle& section, EScreen screen);
        void Label(const std::string& text, bool isInteractable);
        void ShowArmorProgress();
        void Act();
        void Play();
        void PlayCraft();
        void PlayTrade();
        void PlayTutorial();
        void OpenSection(ESubScreen page);

        EScreen selectedStartSection_ = EScreen::OuterUI;
        bool onClick_ = false; // a click is being answered
    };
}
