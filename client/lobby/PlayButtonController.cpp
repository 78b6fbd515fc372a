/*
 * Decides what the start button says, whether it can be tapped and whether it is visible. SetState
 * stores the stage that the tap handler later reads, writes the label and tells the listeners of
 * GameEvents. The section toggles take a shorter way and set CurStage themselves. Apart from this,
 * each frame checks for a life left and, if there is none, puts the button that buys one in place
 * of the start button.
 */
#include "client/lobby/PlayButtonController.h"

#include <fmt/format.h>

#include "base/Records.h"
#include "client/battle/units/HeroHealth.h"
#include "client/core/player/PlayerModel.h"
#include "client/lobby/CharacterCreationController.h"
#include "client/lobby/shop/PremiumShopController.h"
#include "client/toolkit/GameEvents.h"
#include "client/toolkit/Log.h"
#include "client/toolkit/options/PlayerOptionsExt.h"
#include "client/tutorial/StoryRules.h"
#include "client/ui/LocalText.h"
#include "client/ui/ScreenParts.h"
#include "client/ui/UIController.h"
#include "common/player/MainConstants.h"
#include "common/player/Player.h"
#include "common/player/Times.h"
#include "common/player/heroes/Character.h"
#include "common/player/progress/TutorialOptoinsExt.h"
#include "common/texts/TextResource.h"

namespace Trelvane::Client
{
    RECORDS(PlayButtonController)

    namespace
    {
        constexpr int ArmorPrice = 100; // pieces for an armour's look

        bool HasHeroes()
        {
            // Tested from left to right, so that each pointer is read only after it is known to be
            // there.
            return PlayerModel::IsPlayer && PlayerModel::I && PlayerModel::I->Player &&
                   !PlayerModel::I->Player->Characters.empty();
        }
    }

    void PlayButtonController::OnWake()
    {
        if (StartButton)
            StartButton->OnClick.Add(this, &PlayButtonController::OnPlayClick);
        if (StartButtonBuyHealth)
            StartButtonBuyHealth->OnClick.Add(this, &PlayButtonController::OnClickBuyHealth);
        const auto join = [this](const Link<Toggle>& toggle, EScreen section)
        {
            // The link is captured by copy, because the parameter is a reference that ends with
            // the call. The new value is ignored: a tap on the toggle that is already on leaves it
            // on.
            if (toggle)
                toggle->OnChange.Add(this, [this, toggle, section](bool) { Choose(*toggle, section); });
        };
        join(CraftToggle, EScreen::CraftUI);
        join(ActionToggle, EScreen::InnerUI);
        join(GameToggle, EScreen::OuterUI);
        PlayerOptionsExt::OnLanguage.Add(this,
                                         [this]
                                         {
                                             // In the stages that lead into the game, choosing the
                                             // same section again rewrites the text in the new
                                             // language. Other stages keep theirs until the next
                                             // SetState.
                                             if (LeadsIntoGame())
                                                 OnStartSectionSelect(selectedStartSection_);
                                         });
    }

    // One of them is always on.
    void PlayButtonController::Choose(Toggle& section, EScreen screen)
    {
        for (const auto& toggle : {CraftToggle, ActionToggle, GameToggle})
            if (toggle)
                toggle->SetSilently(toggle == &section);
        OnStartSectionSelect(screen);
    }

    void PlayButtonController::OnStartSectionSelect(EScreen section)
    {
        // Kept apart from CurStage, since Play and OpenSection read it later to know which screen
        // to open.
        selectedStartSection_ = section;
        if (section == EScreen::OuterUI)
        {
            CurStage = EStage::Play;
            return SetPlayText();
        }
        const bool isCraft = section == EScreen::CraftUI;
        // OuterUI has been dealt with above, so CraftUI gives Craft and whatever else is left
        // gives Auction.
        CurStage = isCraft ? EStage::Craft : EStage::Auction;
        // Only words and colour change here; whether the button can be tapped stays as it was.
        StartButtonText->Content = isCraft ? TextResource::CRAFT_CAPS : TextResource::TRADE;
        StartButtonText->Color = isCraft ? CraftColor : TradeColor;
    }

    // ---- what is written on it ----

    void PlayButtonController::Label(const std::string& text, bool isInteractable)
    {
        StartButtonText->Content = text;
        // Puts back the usual colour, which a chosen craft or trade section may have replaced.
        StartButtonText->Color = PlayColor;
        StartButton->SetInteractable(isInteractable);
    }

    void PlayButtonController::SetPlayText()
    {
        Label(CharacterCreationController::IsNewTerra ? TextResource::Сектор : TextResource::Продолжить, true);
    }

    void PlayButtonController::UpdateStartButton()
    {
        SetState(HasHeroes() ? EStage::Play : EStage::CreateHero);
    }

    void PlayButtonController::SetState(EStage stage)
    {
        // RestFor is called only when the stage really changes, so asking again for the same
        // stage, to refresh its label, does not trigger it.
        if (std::exchange(CurStage, stage) != stage)
            StartButton->RestFor();
        Show(Sections, stage == EStage::Play); // a section would take any other stage away
        const auto& heroes = CharacterCreationController::I;
        switch (stage)
        {
        case EStage::Play: StartButtonPlay(); break;
        case EStage::Craft: Label(TextResource::Craft, true); break;
        case EStage::Auction: Label(TextResource::Auction, true); break;
        case EStage::CreateHero: Label(TextResource::CreateHero, true); break; // the name is asked for afterwards
        // Whether the name will do is asked at this moment only, so SetState has to run again
        // after the name has changed. Without a hero screen the button is off.
        case EStage::EntereName: Label("", heroes && heroes->IsNewNameOk()); break;
        case EStage::ChooseRace:
        case EStage::ChooseSuite:
        // These are chosen elsewhere on the screen: the button keeps its last words and cannot be
        // tapped.
        case EStage::ChooseClass: StartButton->SetInteractable(false); break;
        case EStage::FinishCreate: Label(TextResource::FinishCreate, true); break;
        case EStage::ChooseBonuses: Label(TextResource::ChooseBonuses, true); break;
        case EStage::ChooseBonusesOk: Label(TextResource::OK, true); break;
        case EStage::Login:
        case EStage::GotoLogin: Label(TextResource::Войти, true); break;
        case EStage::ChangeLogin: Label(TextResource::Изменитьлогин, true); break;
        case EStage::ReferalCode: Label(LocalText::Get("Refresh"), true); break;
        case EStage::Register: Label(TextResource::Создать, true); break;
        case EStage::GotoHeroGenerator: Label(TextResource::CreateHero, true); break;
        case EStage::Tutorial: Label(TextResource::Туториал, true); break;
        case EStage::ProgressToArmor: ShowArmorProgress();
        }
        // Comes last, so that listeners find the stage and the label already in place.
        GameEvents::OnLobbyScreenChange(stage);
    }

    void PlayButtonController::ShowArmorProgress()
    {
        const auto& model = *PlayerModel::I;
        const auto& skins = model.Player->Unlock.HeroSkins;
        // A look the player already owns is marked as sold, whatever number of pieces he has.
        if (model.Character && std::ranges::count(skins, model.Character->HeroType))
            return Label(TextResource::Продано, false);
        const int pieces = model.Player->Bonuses.Count(EBonus::UniShikatu);
        // With 40 pieces the label ends in 40/100 and the button is off; it can be tapped from 100
        // on, and a larger count is shown in full.
        Label(fmt::format("{0} {1}/{2}", TextResource::Купить, pieces, ArmorPrice), pieces >= ArmorPrice);
    }

    void PlayButtonController::CheckLockers()
    {
        // The two locks are independent: the tutorial step decides about the game, the story about
        // craft and trade.
        SetLockers(TutorialOptoinsExt::IsPlayActive(PlayerModel::TutorialStep()), !StoryRules::LocksLobby());
    }

    void PlayButtonController::SetLockers(bool game, bool other)
    {
        for (const auto& toggle : {CraftToggle, ActionToggle})
            if (toggle)
                toggle->SetInteractable(other);
        if (GameToggle)
            GameToggle->SetInteractable(game);
        // A lock shows exactly when its toggle is off: SetLockers(true, false) opens the game and
        // covers the other two.
        Show(CraftButtonLocker, !other);
        Show(AuctionButtonLocker, !other);
        Show(GameButtonLocker, !game);
    }

    // ---- a life for gold ----

    void PlayButtonController::OnFrame()
    {
        // Asked in each frame, because the countdown runs on and the start button has to return
        // once a life is there.
        ShowBuyHealth();
    }

    bool PlayButtonController::LeadsIntoGame() const
    {
        return CurStage == EStage::Play || CurStage == EStage::Craft || CurStage == EStage::Auction;
    }

    bool PlayButtonController::ShowBuyHealth()
    {
        // The order matters: the player and the hero are known to exist before the currencies are
        // read. Stages that do not lead into the game keep the start button even without a life,
        // so that making a hero or logging in is not held up.
        if (!LeadsIntoGame() || !HasHeroes() || !PlayerModel::I->Character ||
            PlayerModel::I->Player->Currencies.IsHasLife())
        {
            ShowBuyHealth(false);
            return false;
        }
        const int left = PlayerModel::I->Player->Currencies.GetLifeRestore();
        if (left < 0)
            Log::Error(fmt::format("LifeRestore: {}", left));
        ShowBuyHealth(true);
        if (StartButtonBuyHealthTimer)
            StartButtonBuyHealthTimer->Content = Times::ToTimeStringHMS(left);
        if (BuyHealthCost)
            BuyHealthCost->Content =
                fmt::format("{}", MainConstants::GetGoldCostLife(PlayerModel::I->GetMoney(ECurrency::Gold)));
        return true;
    }

    void PlayButtonController::ShowBuyHealth(bool show)
    {
        // The two are always switched together, so one takes the other's place.
        Show(StartButton, !show);
        Show(StartButtonBuyHealth, show);
    }

    void PlayButtonController::OnClickBuyHealth()
    {
        PremiumShopController::I().Show(ECurrency::Life, 1,
                                        [button = StartButton]
                                        {
                                            if (button)
                                                button->SetInteractable(true);
                                        });
        PlayerModel::I->SaveHealth(HeroHealth::Full());
    }
}
