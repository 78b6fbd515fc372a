/*
 * Builds the hero screen, connects it to the news of the server and decides which panels are seen.
 * OnWake clones the model stage and subscribes the handlers; OnStart then fills the lists and
 * draws the first hero, which needs that stage. Two states steer the rest: CurCenterView, changed
 * by SwitchCenterView, for the middle, and CurView, changed by SwitchView, for the left side. The
 * screen comes in two parts, Show and then Show2, and slides away in Hide. The board and the
 * bonuses are drawn by methods of the same class, which call back into these switches.
 */
#include "client/lobby/CharacterCreationController.h"

#include "base/Records.h"
#include "base/Utf8.h"
#include "client/core/Statics.h"
#include "client/core/player/PlayerModel.h"
#include "client/core/server/GameClient.h"
#include "client/core/server/ServerController.h"
#include "client/heroes/creation/CharacterCreationHeroCreateControler.h"
#include "client/heroes/creation/CharactersListControler.h"
#include "client/heroes/creation/ProgressToArmorControler.h"
#include "client/heroes/growth/ChangeLeagueController.h"
#include "client/lobby/AchivementListController.h"
#include "client/lobby/HeroDeleteController.h"
#include "client/lobby/LobbyMessages.h"
#include "client/lobby/ModelChanger.h"
#include "client/lobby/PlayButtonController.h"
#include "client/toolkit/LockExt.h"
#include "client/toolkit/SceneComponentsExt.h"
#include "client/toolkit/audio/AudioCollection.h"
#include "client/toolkit/options/PlayerOptionsExt.h"
#include "client/tutorial/StoryRules.h"
#include "client/ui/ScreenParts.h"
#include "client/ui/UIController.h"
#include "client/ui/UIObjects.h"
#include "common/player/Player.h"
#include "common/player/PlayerOptions.h"
#include "common/texts/TextLocalExt.h"
#include "platform/interface/PointerTrigger.h"
#include "platform/sound/SoundSource.h"
#include "platform/time/Tweens.h"
#include "platform/world/CameraView.h"

namespace Trelvane::Client
{
    RECORDS(CharacterCreationController)
    RESETS(Player, CharacterCreationController::IsNewTerra, CharacterCreationController::StartBonuses)

    using Screen = CharacterCreationController;

    namespace
    {
        constexpr float SlideSeconds = 0.5f;
        constexpr float Away = 4000;            // also of the widest screen, and of one that is turned meanwhile
        constexpr size_t LongestUpdates = 5000; // signs

        // Views without a case of their own, MapCourse among them, get the title of the course.
        const std::string& TitleOf(Screen::CenterViewE view)
        {
            using enum Screen::CenterViewE;
            switch (view)
            {
            case PreCreateHero:
            case CreateHero: return TextResource::ГЕНЕРАТОРГЕРОЯ;
            case Achivements: return TextResource::ДОСТИЖЕНИЯ;
            case Updates: return TextResource::НОВОСТИИОБНОВЛЕНИЯ;
            case MapPath: return TextResource::ПУТЬ;
            case MapJourney: return TextResource::ЭПИЧЕСКОЕПУТЕШЕСТВИЕ;
            case DeleteHero: return TextResource::УДАЛИТЬГЕРОЯ;
            default: return TextResource::КУРСПРИКЛЮЧЕНИЯ;
            }
        }

        std::string UpdatesShown()
        {
            // The text is decoded before the cut, so that a letter of several bytes is not split
            // in two. A missing text leaves just the dots.
            const auto text = FromUtf8(TextLocalExt::LoadLocalText("Updates").value_or(""));
            return ToUtf8(text.substr(0, LongestUpdates)) + "...";
        }
    }

    Ref<Character> Screen::SelectedHero()
    {
        // With an empty list of heroes the answer is null, whatever Character still holds. Callers
        // test the result before using it.
        return PlayerModel::I->Player->Characters.empty() ? nullptr : PlayerModel::I->Character;
    }

    void Screen::SetTutorialStep(ETutorialStep step, bool deleteMap)
    {
        PlayerModel::SetTutorialStep(step);
        if (deleteMap)
            UIController::I->CloseGame3d(true);
        PlayerOptions::I().Save();
        // The step can change while there is no such screen; then just the start button goes
        // without its refresh.
        if (I)
            I->PlayButton->StartButtonPlay();
    }

    // ---- coming and going ----

    void Screen::OnWake()
    {
        I = this;
        // The stage is cloned without a parent, so it does not go away with the screen: OnDestroy
        // removes it.
        stage_ = Clone(ModelStagePrefab);
        ModelRenderImage->Source = stage_->GetComponentBelow<Camera>();
        // A press starts the turning; RotateModel ends by itself on release, so no handler for
        // that is needed.
        ModelRenderImage->GetObject().GetOrAddComponent<PointerTrigger>().Down.Add(this, [this](const auto&)
                                                                                   { Run(RotateModel()); });

        // A locker may be unset, hence the test. A click on one explains why the button beneath
        // does not answer.
        for (const auto& locker : {SomethinkLocker, InfoLocker, CreateCharacterLocker})
            if (locker)
                locker->GetOrAddComponent<PointerTrigger>().Click.Add(this, [](const auto&)
                                                                      { LobbyMessages::Tell("AfterTutorial"); });

        auto& model = *PlayerModel::I;
        model.OnUpdateCharacterList.Add(this, &Screen::OnUpdateCharacterList);
        model.OnUpdateCharacter.Add(this, &Screen::ShowClasses); // he may take another one from here
        model.OnUpdatePlayerProfile.Add(this, &Screen::UpdateProfile);
        auto& game = *ServerController::Game;
        game.OnCharacterSelected.Add(this, &Screen::SelectCharacter);
        game.OnCharacterCreated.Add(this, &Screen::OnCreateHero);
        game.OnCharacterCreatedFailed.Add(this, &Screen::OnCreateHeroFailed);
        // The new connection answers nothing that was asked before it, or while there was none.
        for (auto* change : {&game.OnDisconnect, &game.OnConnectToServer})
            change->Add(this, &Screen::StopWaiting);
        // Another language gives another title, which ShowCenterView notices by comparing the
        // texts.
        PlayerOptionsExt::OnLanguage.Add(this, &Screen::ShowCenterView);
    }

    void Screen::OnStart()
    {
        // Must come before OnUpdateCharacterList, which may lead through SwitchView to
        // FillHeroBonuses and so draw this set. The player's profile has to be there by now.
        StartBonuses = PlayerModel::I->Player->Achivements.FirstBonuses;
        EnableBonusCells();
        FillBonusesList();
        Tweens::Fade(*NewheroName->Placeholder, 0.3f, 1).SetEase(EEase::Linear).SetLoops(-1);
        ShowCenterView();
        OnUpdateCharacterList();
    }

    void Screen::OnDestroy()
    {
        // The stage is missing if OnWake has not run.
        if (stage_)
            stage_->DestroyObject();
    }

    void Screen::Show()
    {
        SetActive(true);
        SwitchCenterView(CenterViewE::MapCourse);
        // The centre and the elements stay hidden until Show2; for now only the start panel slides
        // in.
        Client::Show(CenterPanel, false);
        for (const auto& element : ElementsForShow)
            element->SetActive(false);
        // The left panel waits just outside the edge, at -300 if it is 300 wide. Hide leaves it
        // much farther off, and from there Show2 would bring it in at a rush.
        LeftPanel->SetPosition({-LeftPanel->Width(), LeftPanel->Position().Y});
        Tweens::Move(*StartPanel, EAxis::X, 0, SlideSeconds);
        CheckLockers();
    }

    // The start button has been there for a while: the player may be making a hero already.
    void Screen::Show2()
    {
        Client::Show(CenterPanel, true);
        AudioCollection::PlayUIsound("shild_left_panel", 0.65f);
        // The buttons appear only after the panel has arrived, so that they do not fade in while
        // it moves.
        Tweens::Move(*LeftPanel, EAxis::X, 0, SlideSeconds).OnDone([this] { ShowButtons(); });
        if (IsCreating())
            NewheroName->Activate();
    }

    void Screen::ShowButtons()
    {
        float delay = 0;
        for (const auto& element : ElementsForShow)
        {
            element->SetActive(true);
            // Each element starts a quarter of the fade time after the one before. If that time
            // were 0.4, they would start at 0, 0.1 and 0.2 seconds and overlap.
            Tweens::FadeAll(*element, 1, ButtonShowTime, 0).SetDelay(delay);
            delay += ButtonShowTime / 4;
        }
    }

    void Screen::Hide()
    {
        Client::Show(CenterPanel, false);
        Tweens::Move(*LeftPanel, EAxis::X, -Away, SlideSeconds);
        Tweens::Move(*StartPanel, EAxis::X, Away, SlideSeconds);
        // Otherwise the label and the sound of the terra button would go on after the screen has
        // slid away.
        StopPlayTerra(false);
    }

    void Screen::CheckLockers()
    {
        // Two separate rules apply: deleting and the deck of heroes wait for the end of the
        // tutorial's addition, while the other lockers follow StoryRules.
        const bool isLocked = !PlayerModel::I->Player->Tutorial.IsAdditionFinished();
        LockExt::ShowLock(*DestroyHeroButton, isLocked);
        LockExt::ShowLock(*HeroesDeck, isLocked);
        PlayButton->CheckLockers();
        SetLockers(StoryRules::LocksLobby());
    }

    void Screen::SetLockers(bool lok)
    {
        for (const auto& locker : {SomethinkLocker, InfoLocker, CreateCharacterLocker})
            Client::Show(locker, lok);
        // Must follow the loop, which has just set this locker along with the others.
        if (PlayerModel::I->Player->Characters.empty())
            Client::Show(CreateCharacterLocker, false); // the first one is what he is asked for
    }

    // ---- the views ----

    void Screen::SwitchView(ViewE view)
    {
        CurView = view;
        // Any switch ends the timed return that SelectFirstBonus has set; otherwise it could pull
        // the player out of the view he has since opened.
        backToBoard_.Stop();
        Client::Show(CharacterView, view == ViewE::Character);
        Client::Show(SelectCharacterView, view == ViewE::SelectCharacter);
        Client::Show(SelectFirstBonusesView, view == ViewE::SelectFirstBonuses);
        Client::Show(HeroCreateBoard, SelectedHero() || IsCreating());
        Client::Show(HeroTools, SelectedHero() && !IsCreating());
        // ShowCenterView sets this button as well, but knows nothing of the bonus view, where it
        // is needed even over the course map.
        Client::Show(CloseButton, view == ViewE::SelectFirstBonuses || CurCenterView != CenterViewE::MapCourse);
        if (!IsCreating())
            PlayButton->UpdateStartButton();
        PlayButton->StartButtonProgress->FillAmount = 0;

        if (view == ViewE::SelectCharacter)
        {
            CharactersList->ShowHeroes();
            if (ProgressToArmor)
                ProgressToArmor->SwichView(false);
        }
        else if (view == ViewE::SelectFirstBonuses)
        {
            FirstBonuseInfoText->Content.clear();
            // The choice starts from an empty draft each time; the bonuses in force are still in
            // StartBonuses.
            ClearBonuses();
        }
        else
            FillHeroBonuses();
    }

    void Screen::SwitchCenterView(CenterViewE view)
    {
        // Has to be read before CurCenterView changes, as the answer depends on it.
        const bool wasCreating = IsCreating();
        CurCenterView = view;
        ShowCenterView();
        switch (view)
        {
        // The two views of making a hero return here, so neither the start button is updated nor
        // the board reset below.
        case CenterViewE::PreCreateHero: return StartCreateHero();
        case CenterViewE::CreateHero: return OpenEditor();
        case CenterViewE::Achivements: AchivementsPanel->Show(); break;
        case CenterViewE::DeleteHero: HeroDeletePanel->Show(); break;
        case CenterViewE::Updates:
            UpdatesText->Content = UpdatesShown();
            VersionText->Content = "1.0.0";
            break;
        default: break;
        }
        PlayButton->UpdateStartButton();
        // Creation is over by now, so ResetHeroChoose does its work. If it comes back here for
        // want of a hero, wasCreating is false and the calls end.
        if (wasCreating) // the board has shown somebody who is not there
            ResetHeroChoose();
    }

    void Screen::ShowCenterView()
    {
        using enum CenterViewE;
        // Changes no view, only shows the current one, and so can be repeated at will, as on a
        // change of language.
        const auto view = CurCenterView;
        Client::Show(MapPanel, view == MapCourse);
        Client::Show(CloseButton, view != MapCourse);
        Client::Show(CreateCharacterPanel, view == PreCreateHero);
        Client::Show(HeroCreateControler, view == CreateHero);
        // The start panel gives way only to the editor; it stays during the step before it.
        Client::Show(StartPanel, view != CreateHero);
        Client::Show(AchivementsPanel, view == Achivements);
        Client::Show(UpdatesPanel, view == Updates);
        Client::Show(HeroDeletePanel, view == DeleteHero);
        for (const auto& locker : {InfoLocker, SomethinkLocker}) // of buttons that lead away from the new hero
            if (locker)
                locker->Parent()->SetActive(!IsCreating());
        Client::Show(NameHint, IsCreating());
        NewheroName->SetInteractable(IsCreating());
        if (!IsCreating())
            NewheroName->Deactivate();

        // The exchange stores the new title and returns the old one. If they are equal, as when
        // the same view is shown again, the effect is not replayed.
        if (std::exchange(Title->Content, TitleOf(view)) == Title->Content)
            return;
        Tweens::Kill(Title->GetTransform()); // an effect that still runs would leave it smaller
        Title->GetTransform().SetScale(1);
        SceneComponentsExt::ShowTitleEffect(*Title);
    }

    void Screen::OnClickBackButton()
    {
        // The centre comes first, because SwitchView reads its state for the close button and the
        // hero's tools.
        SwitchCenterView(CenterViewE::MapCourse);
        SwitchView(SelectedHero() ? ViewE::Character : ViewE::SelectCharacter);
    }

    void Screen::OnClickBack()
    {
        UIController::I->SwitchScreen(EScreen::LobbyUI, false, ESubScreen::LobbyRegistration, false);
    }

    void Screen::OnClickDna()
    {
        UIObjects::ChangeLeague()->Show(true);
    }

    void Screen::DestroyHero()
    {
        // Nothing is deleted here: the view that opens asks the question. It does not open without
        // a hero or while the story allows just one.
        if (SelectedHero() && !StoryRules::IsForOneHero())
            SwitchCenterView(CenterViewE::DeleteHero);
    }
}
