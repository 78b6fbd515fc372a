#pragma once

#include <optional>
#include <string>
#include <vector>

#include "base/Enum.h"
#include "common/player/bonuses/EStartMapBonus.h"
#include "platform/interface/Button.h"
#include "platform/interface/TextInput.h"

namespace Trelvane::Common
{
    enum class EErrorCode : int16_t;
    enum class EHeroRace : int;
    enum class EMob : int;
    enum class ETutorialStep : int;

    struct Character;
    struct NewHero;
}

namespace Trelvane::Platform
{
    class CameraView;
    class SoundSource;
}

namespace Trelvane::Client
{
    struct AchivementListController;
    struct CharacterCreationHeroCreateControler;
    struct CharactersListControler;
    struct HeroDeleteController;
    struct ModelChanger;
    struct PlayButtonController;
    struct ProgressToArmorControler;

    // The hero screen of the lobby. Its left panel shows the selected hero, the list of all, or the choice of start
    // bonuses; its centre one of several views; its start button leads through the making of a hero and into the game.
    struct CharacterCreationController : Component
    {
        using Bonuses = std::vector<EStartMapBonus>;

        enum class ViewE
        {
            SelectFirstBonuses,
            Character,
            SelectCharacter
        };
        enum class CenterViewE
        {
            MapCourse,
            PreCreateHero,
            CreateHero,
            Achivements,
            Updates,
            MapPath = 11,
            MapJourney,
            DeleteHero
        };

        static constexpr size_t LongestName = 10; // in signs

        static inline Link<CharacterCreationController> I;
        static inline bool IsNewTerra = false; // the next game begins on a new land
        static inline Bonuses StartBonuses;    // chosen for the next terra

        ViewE CurView = ViewE::Character;
        CenterViewE CurCenterView = CenterViewE::MapCourse;
        bool IsRandomHero = true;
        Link<CharacterCreationHeroCreateControler> HeroCreateControler; // the editor, once it was needed
        std::optional<Bonuses> NewTerraBonuses; // as they were before the new terra was asked for
        Bonuses SelecteBonuses;                 // of the choice that goes on

        // The whole.
        Link<Rectangle> LeftPanel, StartPanel;
        Link<Object> CenterPanel;
        std::vector<Link<Object>> ElementsForShow; // come one after the other
        float ButtonShowTime = 0.5f;               // seconds for each
        Link<PlayButtonController> PlayButton;
        Link<Object> CreateCharacterLocker, InfoLocker, SomethinkLocker; // during the tutorial

        // The left panel.
        Link<Object> CharacterView, SelectCharacterView, SelectFirstBonusesView;
        Link<Object> HeroTools; // its buttons; gone while a hero is made
        Link<Button> HeroesDeck, DestroyHeroButton, DnaButton;
        Link<CharactersListControler> CharactersList;
        Link<ProgressToArmorControler> ProgressToArmor;
        Link<ModelChanger> ModelStagePrefab;
        Link<CameraView> ModelRenderImage;
        Link<Object> NoModel; // in its place
        Link<Object> HeroCreateBoard, HeroStats;
        Link<Image> HeroImages, heroIcon; // his portrait, his race
        Link<Text> HeroLevel;
        std::vector<Link<Image>> OwnClassList;
        Link<TextInput> NewheroName;
        Link<Text> NameHint; // how long a name may be, or why this one won't do

        // The centre.
        Link<Text> Title;
        Link<Button> CloseButton;
        Link<Object> MapPanel, CreateCharacterPanel, UpdatesPanel;
        std::vector<Link<Text>> CourseSteps; // the signs of a Trelvan's first steps
        Link<Button> RandomHeroButton, CustomHeroButton;
        Link<CharacterCreationHeroCreateControler> HeroCreateControlerPrefab;
        Link<AchivementListController> AchivementsPanel;
        Link<HeroDeleteController> HeroDeletePanel;
        Link<Text> UpdatesText, VersionText;

        // Start bonuses and the new terra.
        Link<Object> BonusPanel;
        std::vector<Link<Button>> OpenBonusesButtons;
        std::vector<Link<Image>> HeroBonuses, SelectedBonuses; // the cells of the board, and of the choice
        Ref<Sprite> FreeCellSprite;
        Link<Object> FirstBonusList;
        Link<Button> BonusPref;
        Link<Text> FirstBonuseInfoText;
        Link<Button> TerraButton;
        Link<Text> TerraLabel;
        Link<SoundSource> TerraButtonAudioSource;

        FIELDS_AFTER(Component, LeftPanel, StartPanel, CenterPanel, ElementsForShow, ButtonShowTime, PlayButton,
                     CreateCharacterLocker, InfoLocker, SomethinkLocker, CharacterView, SelectCharacterView,
                     SelectFirstBonusesView, HeroTools, HeroesDeck, DestroyHeroButton, DnaButton, CharactersList,
                     ProgressToArmor, ModelStagePrefab, ModelRenderImage, NoModel, HeroCreateBoard, HeroStats,
                     HeroImages, heroIcon, HeroLevel, OwnClassList, NewheroName, NameHint, Title, CloseButton, MapPanel,
                     CreateCharacterPanel, UpdatesPanel, RandomHeroButton, CustomHeroButton, HeroCreateControlerPrefab,
                     AchivementsPanel, HeroDeletePanel, UpdatesText, VersionText, CourseSteps, BonusPanel,
                     OpenBonusesButtons, HeroBonuses, SelectedBonuses, FreeCellSprite, FirstBonusList, BonusPref,
                     FirstBonuseInfoText, TerraButton, TerraLabel, TerraButtonAudioSource)
        OPERATIONS(&CharacterCreationController::OnClickSwitchView,
                   &CharacterCreationController::OnClickSwitcCenterhView,
                   &CharacterCreationController::OnClickBackButton, &CharacterCreationController::OnClickBack,
                   &CharacterCreationController::OnClickDna, &CharacterCreationController::DestroyHero,
                   &CharacterCreationController::OnClickNewCharacter,
                   &CharacterCreationController::OnCustomRandomHeroSwitchClick,
                   &CharacterCreationController::OnHeroNameChange, &CharacterCreationController::OnClickRemoveBonus,
                   &CharacterCreationController::OnNewTerraButtonClick)

        static Ref<Character> SelectedHero(); // none for a player without heroes
        static void SetTutorialStep(ETutorialStep step, bool deleteMap);

        // ---- coming and going ----

        void Show();
        void Show2(); // the panels come in
        void ShowButtons();
        void Hide();
        void CheckLockers();
        void SetLockers(bool lok);

        // ---- the views ----

        void SwitchView(ViewE view);
        void SwitchCenterView(CenterViewE view);
        void OnClickSwitchView(int view) { SwitchView(static_cast<ViewE>(view)); }
        void OnClickSwitcCenterhView(int view) { SwitchCenterView(static_cast<CenterViewE>(view)); }
        void OnClickBackButton();
        void OnClickBack(); // to the account
        void OnClickDna();
        void DestroyHero();

        // ---- the hero board (CharacterCreationBoard.cpp) ----

        void ResetHeroChoose();
        void OnClickSelectHero(const Character& hero);
        void CreateHeroBoard(const Character& hero);
        void CreateHeroBoard(const std::string& name, EMob heroType, EHeroRace raceType, int level);
        void ShowModel(bool isShown);

        // ---- a new hero (CharacterCreationNewHero.cpp) ----

        bool IsCreating() const;
        void OnClickNewCharacter();
        void OnCustomRandomHeroSwitchClick(bool random);
        void OnHeroNameChange();
        bool IsNewNameOk() const;
        void PreCreateHero(); // the name is there: on to the editor, or the random hero at once
        void CreateHero(const NewHero& hero);
        void CancelCreateHero() { SwitchCenterView(CenterViewE::MapCourse); }

        // ---- start bonuses and the new terra (CharacterCreationBonuses.cpp) ----

        void SelectFirstBonus(EStartMapBonus bonus);
        void OnClickRemoveBonus(int cell);
        void ClearBonuses();
        void FillHeroBonuses();
        void OnNewTerraButtonClick();
        void ShowNewTerraButton();
        void ShowNewTerraButton(bool show);
        void StopPlayTerra(bool start); // its blinking and its sound

        void OnWake() override;
        void OnStart() override;
        void OnDestroy() override;

    private:
        void ShowCenterView();
        void ShowNextStep();

        void OnUpdateCharacterList();
        void UpdateProfile();
        void SelectCharacter();
        bool TakeHeroNames(); // true when they are others than last time
        void CheckHeroes();
        void ShowClasses();
        Routine RotateModel();

        void StartCreateHero();
        void OpenEditor();
        void OnCreateHero();
        void OnCreateHeroFailed(EErrorCode code);
        void SetWaiting(bool isWaiting);
        void StopWaiting() { SetWaiting(false); }

        void FillBonusesList();
        void ShowCells(const std::vector<Link<Image>>& cells, const Bonuses& bonuses) const;
        size_t CountCellsToFill() const;
        void SendBonuses(const Bonuses& bonuses);
        void EnableBonusCells();

        Link<ModelChanger> stage_;
        std::optional<std::vector<std::string>> heroNames_;
        RoutineLink backToBoard_; // from a finished choice of bonuses
        bool isWaiting_ = false;  // for the hero that was asked for
    };
}
