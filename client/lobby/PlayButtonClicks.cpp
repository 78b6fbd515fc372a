/*
 * Answers a tap on the start button by CurStage, which SetState and the choice of a section set.
 * OnPlayClick drops repeated taps and Act picks the answer: a step of the hero or account screens,
 * or one of the Play methods here. Play branches once more on selectedStartSection_, and remembers
 * the hero and the section before it leaves. Screens opened through OpenSection report their
 * loading back to the button, which shows it until the load is done.
 */
#include <algorithm>

#include "client/core/Dock.h"
#include "client/core/player/PlayerModel.h"
#include "client/core/server/GameClient.h"
#include "client/core/server/ServerController.h"
#include "client/core/start/Config.h"
#include "client/craft/Base.h"
#include "client/craft/flow/CraftCommon.h"
#include "client/lobby/CharacterCreationController.h"
#include "client/lobby/LobbyController.h"
#include "client/lobby/LobbyMessages.h"
#include "client/lobby/PlayButtonController.h"
#include "client/lobby/RegistrationController.h"
#include "client/toolkit/Log.h"
#include "client/toolkit/audio/AudioCollection.h"
#include "client/ui/UIController.h"
#include "client/ui/floats/UIImages.h"
#include "common/craft/BaseReciept.h"
#include "common/player/MainConstants.h"
#include "common/player/Player.h"
#include "common/player/craft/CraftData.h"
#include "common/player/craft/PlayerCraft.h"
#include "common/player/heroes/Character.h"
#include "common/protocol/EServerCommand.h"
#include "common/protocol/ESubScreen.h"
#include "common/quests/tasks/ETask.h"
#include "common/terra/holding/PlayerLocations.h"
#include "platform/files/Preferences.h"
#include "platform/time/Tweens.h"

// What a click on the start button does.
namespace Trelvane::Client
{
    namespace
    {
        // The first level that may trade, applied only while MainConstants::IsLockEnabled holds.
        constexpr int TradeLevel = 12;

        // The device remembers the hero that was played last, and what he has seen.
        void RememberHero(const std::string& name)
        {
            Base::EditConfig(
                [&](Config& config)
                {
                    // A hero who is already listed keeps his entry with what he has seen. Any
                    // other replaces the whole list: with A listed, playing B leaves B alone with
                    // an empty memory.
                    if (std::ranges::count(config.MemoryList, name, &HeroMemory::HeroName))
                        return false;
                    config.MemoryList = {{name, {}}};
                    return true;
                });
        }

        void LogIn()
        {
            if (RegistrationController::I)
                RegistrationController::I->DoLogIn(true);
        }

        void Remember(const char* section)
        {
            Preferences::SetText(PlayButtonController::LastScreen, section);
            Preferences::Save();
        }
    }

    // A double tap counts once.
    void PlayButtonController::OnPlayClick()
    {
        // The first tap finds false and goes on; another within 0.1 seconds finds true and is
        // dropped.
        if (std::exchange(onClick_, true))
            return;
        // Set up before Act, whose many early returns could otherwise leave the flag raised.
        Dock::SetDelay(this, 0.1f, [this] { onClick_ = false; });
        Act();
    }

    void PlayButtonController::Act()
    {
        using Heroes = CharacterCreationController;
        const auto& heroes = Heroes::I;
        const auto& account = RegistrationController::I;
        switch (CurStage)
        {
        case EStage::Play: return Play();
        case EStage::Craft: return PlayCraft();
        case EStage::Auction: return PlayTrade();
        case EStage::CreateHero: return heroes->SwitchCenterView(Heroes::CenterViewE::PreCreateHero);
        case EStage::EntereName: return heroes->PreCreateHero();
        case EStage::ChooseBonuses: return heroes->SwitchView(Heroes::ViewE::SelectFirstBonuses);
        // Tweens on the hero screen are stopped first, so that none goes on working on it after
        // the view has changed.
        case EStage::ChooseBonusesOk: Tweens::Kill(*heroes); return heroes->SwitchView(Heroes::ViewE::Character);
        case EStage::Login: return account->DoLogIn();
        // Switched off before the request, so that a second tap cannot repeat it; a later SetState
        // with a tappable label switches it on again.
        case EStage::ChangeLogin: StartButton->SetInteractable(false); return account->ChangeLogin();
        case EStage::ReferalCode: return account->SendReferralData();
        case EStage::Register: return account->DoRegistation();
        case EStage::GotoHeroGenerator: return account->EnterToLobby();
        case EStage::GotoLogin: return account->SwichView(RegistrationController::EView::Login);
        case EStage::Tutorial: return PlayTutorial();
        case EStage::ProgressToArmor:
            // ShowArmorProgress lets the button be tapped only with enough pieces, so the count is
            // not checked again here.
            ServerController::Game->SendAddBonus(EServerCommand::BuyArmorSkin);
            if (UIImages::I)
                UIImages::I->ShowUIFloatUpTakeAnimation(StartButton->GetTransform());
            return;
        default: break;
        }
    }

    void PlayButtonController::Play()
    {
        if (!PlayerModel::IsPlayer)
        {
            Log::Error("OnPlayClick: Player=null");
            return LogIn();
        }
        const auto& model = *PlayerModel::I;
        // Stands before the reading of Character below: a player without heroes goes back to the
        // lobby page instead.
        if (model.Player->Characters.empty())
        {
            Log::Error("OnPlayClick: Character=null");
            return UIController::I->SwitchScreen(EScreen::LobbyUI, false, ESubScreen::LobbyLobby, false);
        }
        RememberHero(model.Character->Name);
        AudioCollection::StandardClick();
        // The map of locations comes up when a new terra is wanted or there is no current one, but
        // only for OuterUI; craft and trade go on without a terra.
        const bool wantsTerra = CharacterCreationController::IsNewTerra || model.Player->CurrentTerra.empty();
        if (selectedStartSection_ == EScreen::OuterUI && wantsTerra)
            return LobbyController::I->ShowLocations();
        if (selectedStartSection_ == EScreen::CraftUI)
        {
            Remember("Craft");
            // Dims the button and empties its bar. PlayCraft does not subscribe to the load
            // events, so the bar is then filled by time alone, over five seconds.
            OnLoadProgress(0);
            if (StartButtonProgress)
                Tweens::Fill(*StartButtonProgress, 1, 5);
            return PlayCraft();
        }
        const bool isTrade = selectedStartSection_ == EScreen::InnerUI;
        // Stored before the screen is switched. InnerUI counts as trade and opens the auction;
        // OuterUI, with a terra already there, opens without a sub-screen.
        Remember(isTrade ? "Trade" : "Game");
        OpenSection(isTrade ? ESubScreen::InnerAuction : ESubScreen::None);
    }

    void PlayButtonController::OpenSection(ESubScreen page)
    {
        UIController::I->SwitchScreen(selectedStartSection_, false, page, false);
        // Both handlers serve one load: OnLoadDone removes them, so that the next opening does not
        // add them to old ones.
        UIController::I->OnLoadProgress.Add(this, &PlayButtonController::OnLoadProgress);
        UIController::I->OnLoadDone.Add(this, &PlayButtonController::OnLoadDone);
    }

    void PlayButtonController::OnLoadProgress(float progress)
    {
        // Half opacity marks the button as busy. The parts are checked one by one, since a button
        // may lack an image or a bar.
        if (StartButton && StartButton->Image)
            StartButton->Image->Color = {1, 1, 1, 0.5f};
        if (StartButtonProgress)
            StartButtonProgress->FillAmount = progress;
    }

    void PlayButtonController::OnLoadDone()
    {
        UIController::I->OnLoadProgress.Remove(this, &PlayButtonController::OnLoadProgress);
        UIController::I->OnLoadDone.Remove(this, &PlayButtonController::OnLoadDone);
    }

    void PlayButtonController::PlayCraft()
    {
        const auto& model = *PlayerModel::I;
        if (!model.Character)
        {
            LOG(Info, "No login");
            return LogIn();
        }
        LOG(Info, "Login");
        // A player without craft data counts as having no last quest, and the search for the next
        // recipe starts from an empty name.
        const auto last = model.Player->Craft ? model.Player->Craft->LastQuest : "";
        const auto name = CraftData::GetNextRec(last, model.Player->QuestReciepts);
        // When no recipe bears that name, the page of craft tasks opens instead.
        if (const auto recipe = Base::FindReciept(name))
            CraftCommon::StartCraft(recipe);
        else
            UIController::I->SwitchScreen(EScreen::InnerUI, false, ESubScreen::InnerCraftTasks, false);
    }

    void PlayButtonController::PlayTrade()
    {
        const auto& hero = PlayerModel::I->Character;
        if (!hero)
            return LogIn();
        // With the lock on, a hero of level 11 is told that 12 is needed and one of level 12
        // passes; with it off, the level does not matter.
        if (MainConstants::IsLockEnabled && hero->Level < TradeLevel)
            return LobbyMessages::Tell("TradeLocked", TradeLevel);
        const auto section = selectedStartSection_;
        // OpenSection switches to the selected section, so the page has to be one that belongs to
        // it.
        OpenSection(section == EScreen::InnerUI   ? ESubScreen::InnerAuction
                    : section == EScreen::OuterUI ? ESubScreen::OuterNormal
                                                  : ESubScreen::None);
    }

    void PlayButtonController::PlayTutorial()
    {
        const auto& player = *PlayerModel::I->Player;
        if (player.Characters.empty()) // it begins with the hero who plays it
            return RegistrationController::I->EnterToLobby();
        // A tutorial already under way in a terra goes on there; only without one is a location
        // entered.
        if (!player.CurrentTerra.empty())
            return UIController::I->SwitchScreen(EScreen::OuterUI, false, ESubScreen::None, false);
        // A player without stored locations gets the zero value of ELocation.
        const auto location = player.Locations ? player.Locations->CurrentLocation : ELocation{};
        UIController::I->GoToNewLocation(location, ETask::None);
    }
}
