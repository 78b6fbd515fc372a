/*
 * Keeps the left panel in step with the server: the hero's board, his classes, his figure and the
 * next step of the course. News of heroes ends in ResetHeroChoose, which leads to
 * OnClickSelectHero if there is a hero and to the list of heroes if not; both ways finish in
 * CheckHeroes, which redraws what depends on the hero. While a hero is being made, ResetHeroChoose
 * and SelectCharacter return early, so that news does not overwrite the board of the new one.
 */
#include "client/core/player/PlayerModel.h"
#include "client/craft/Base.h"
#include "client/heroes/menu/LeftPanelController.h"
#include "client/lobby/CharacterCreationController.h"
#include "client/lobby/LobbyController.h"
#include "client/lobby/ModelChanger.h"
#include "client/lobby/PlayButtonController.h"
#include "client/quests/TaskMapControllerSmall.h"
#include "client/toolkit/looks/ImageExt.h"
#include "client/ui/ScreenParts.h"
#include "client/ui/UIController.h"
#include "common/equipment/CharacterEquipment.h"
#include "common/player/Player.h"
#include "common/player/craft/PlayerCraft.h"
#include "common/quests/persons/QuestProfile.h"
#include "common/terra/holding/PlayerLocations.h"
#include "platform/input/Input.h"
#include "platform/interface/Theme.h"
#include "platform/world/CameraView.h"

// The selected hero on the left panel of the hero screen.
namespace Trelvane::Client
{
    using Screen = CharacterCreationController;

    // ---- news from the server ----

    bool Screen::TakeHeroNames()
    {
        // Stores the present names and tells whether they differ from those stored last. Both
        // handlers below share that memory, so a change is reported once: going from one hero to
        // two gives true, and the profile that follows with the same two gives false and leaves
        // the centre view alone.
        std::vector<std::string> names;
        for (const auto& hero : PlayerModel::I->Player->Characters)
            names.push_back(hero->Name);
        return std::exchange(heroNames_, names) != names;
    }

    // The profile is asked for once for each change, however many updates that brings.
    void Screen::OnUpdateCharacterList()
    {
        if (TakeHeroNames())
            PlayerModel::I->RequestProfile();
        ResetHeroChoose();
        if (SelectedHero() && PlayerModel::I->Player->Account.Login == "Test" && Base::IsDeveloper())
        {
            UIController::I->CloseGame3d(true); // a developer who tries the craft wants no lobby
            LobbyController::I->DebugFastStart();
        }
    }

    // After a lost connection a profile alone may tell that a hero has come or gone.
    void Screen::UpdateProfile()
    {
        if (TakeHeroNames())
        {
            SwitchCenterView(CenterViewE::MapCourse);
            ResetHeroChoose();
        }
        ShowNewTerraButton();
        CheckLockers();
    }

    void Screen::SelectCharacter()
    {
        const auto hero = SelectedHero();
        if (!hero || IsCreating())
            return;
        // The bonuses kept for taking back the wish date from before this selection; left here,
        // OnNewTerraButtonClick would later bring them back.
        NewTerraBonuses.reset();
        PlayButton->ShowBuyHealth();
        if (TaskMapControllerSmall::I && hero->QuestProfile)
            TaskMapControllerSmall::I->OnGetTaskList(hero->QuestProfile->TasksList);
        OnClickSelectHero(*hero);
    }

    // ---- the board ----

    void Screen::ResetHeroChoose()
    {
        if (IsCreating())
            return;
        if (const auto hero = SelectedHero())
            return OnClickSelectHero(*hero);
        // Nobody is being made at this point, so the SwitchCenterView inside does not call this
        // method again.
        OnClickBackButton();
        CheckHeroes();
    }

    void Screen::OnClickSelectHero(const Character& hero)
    {
        if (CurCenterView == CenterViewE::DeleteHero) // the question was about somebody else
            SwitchCenterView(CenterViewE::MapCourse);
        SwitchView(ViewE::Character);
        CreateHeroBoard(hero);
        CheckHeroes();
        if (TaskMapControllerSmall::I) // another hero is elsewhere on his path
            TaskMapControllerSmall::I->ScrollDown(1, 5, 0);
    }

    void Screen::CheckHeroes()
    {
        // Runs without a hero as well: the figure is then hidden, the classes stay untouched and
        // the first step is lit.
        const auto hero = SelectedHero();
        ShowNewTerraButton();
        EnableBonusCells();
        ShowNextStep();
        // A hero without armour has no figure; NoModel is shown in its place.
        ShowModel(hero && hero->Equipment->Armor);
        ShowClasses();
        stage_->OnUpdateEquipment();
    }

    void Screen::ShowClasses()
    {
        const auto hero = SelectedHero();
        if (!hero)
            return;
        // Cells beyond his classes are blanked, so that nothing remains of a hero who had more:
        // with two classes and three cells, the third turns invisible.
        for (size_t i = 0; i < OwnClassList.size(); ++i)
            OwnClassList[i]->Sprite =
                i < hero->Classes.size() ? ImageExt::GetSprite(hero->Classes[i]) : Sprites::Get(&Sprites::Invisible);
    }

    // Which of the first steps he takes next is lit.
    void Screen::ShowNextStep()
    {
        const auto& player = *PlayerModel::I->Player;
        const bool hasLanded = !player.Locations->LocationsRating.empty(); // his first land has a name before
        // The tests run in the order of the course and the first one not yet met wins. A hero who
        // has landed and has crafting unlocked, but no complete light armour, gets step 3. When
        // all is done the result is the size of the list, which matches no index, so no step is
        // lit.
        const auto next = [&]() -> size_t
        {
            if (!SelectedHero())
                return 0;
            if (player.CurrentTerra.empty() || !hasLanded)
                return 1;
            if (LeftPanelController::GetLockLevel(ESubScreen::InnerCraftCrafting) > 0)
                return 2;
            return player.Craft->CountCompleteLightArmor == 0 ? 3 : CourseSteps.size();
        }();
        for (size_t i = 0; i < CourseSteps.size(); ++i)
            CourseSteps[i]->Color = Theme::Current().ColorOf(i == next ? "Live" : "Quiet");
    }

    void Screen::CreateHeroBoard(const Character& hero)
    {
        CreateHeroBoard(hero.Name, hero.HeroType, hero.RaceType, hero.Level);
    }

    void Screen::CreateHeroBoard(const std::string& name, EMob heroType, EHeroRace raceType, int level)
    {
        Client::Show(HeroCreateBoard, true);
        Client::Show(HeroImages, true);
        HeroImages->Sprite = ImageExt::GetSpriteForMessage(heroType);
        heroIcon->Sprite = ImageExt::GetSprite(raceType);
        HeroLevel->Content = std::to_string(level);
        // While the hero is being made this leaves before the stats are shown, too.
        if (CurCenterView == CenterViewE::CreateHero) // the name is the player's to write
            return;
        NewheroName->SetContent(name);
        Client::Show(HeroStats, true);
    }

    // ---- the figure ----

    void Screen::ShowModel(bool isShown)
    {
        Client::Show(ModelRenderImage, isShown);
        Client::Show(NoModel, !isShown);
        // The camera follows the image's state after Show, so it does not draw a figure that
        // nobody sees.
        ModelRenderImage->Source->SetEnabled(ModelRenderImage->IsActive());
    }

    // Started by a press on the figure and ended by its release. Each frame turns the stage by the
    // way moved since the frame before: from 100 to 110 gives -10. The exchange returns the old
    // position while storing the new one.
    Routine Screen::RotateModel()
    {
        for (float last = Input::PointerPosition().X; Input::IsPointerHeld(); co_await NextFrame())
        {
            const float now = Input::PointerPosition().X;
            stage_->Turn(std::exchange(last, now) - now);
        }
    }
}
