/*
 * Tests the lobby page where heroes are created, chosen and removed, inside the real user
 * interface cloned from its template. The fixture brings the lobby up and waits for the page. The
 * tests then act on its controllers directly and look at the buttons, the class pictures and the
 * planet's map.
 */
#include "client/lobby/CharacterCreationController.h"

#include <cstdlib>

#include "client/ClientFixture.h"
#include "client/lobby/HeroDeleteController.h"
#include "client/lobby/PlayButtonController.h"
#include "client/socialmap/center/CenterMapController.h"
#include "client/toolkit/looks/ImageExt.h"
#include "client/ui/UIController.h"
#include "common/player/heroes/NewHero.h"
#include "common/protocol/EScreen.h"
#include "common/protocol/ESubScreen.h"
#include "platform/input/Input.h"
#include "platform/interface/Interface.h"
#include "platform/objects/Clone.h"
#include "platform/scenes/Templates.h"

namespace Trelvane::Client
{
    class CharacterCreationControllerTest : public ClientFixture
    {
    protected:
        // The members are built before this body runs, so the folder, the input and the screen are
        // already there when the interface is cloned.
        CharacterCreationControllerTest()
        {
            ::setenv("TRELVANE_KEYS", keys_.Path().c_str(), 1);
            Clone(Templates::Find("UI/UIController"));
            UIController::I->SwitchScreen(EScreen::LobbyUI, false, ESubScreen::LobbyLobby, false);
            // The page isn't there right after the switch, so frames run until its instance is
            // set. The bound of 1000 keeps a page that never comes from hanging the test.
            for (int i = 0; i < 1000 && !CharacterCreationController::I; ++i)
                FrameLoop::Current().RunFrame();
        }

    private:
        // Declared first and so destroyed last of the three: the folder outlives the input and the
        // screen.
        const TemporaryFolder keys_;
        const Input input_;
        const Interface screen_{{1280, 720}};
    };

    TEST_F(CharacterCreationControllerTest, WhatWasAskedWhileTheServerWasAwayCanBeAskedAgain)
    {
        auto& page = *CharacterCreationController::I;
        auto& removal = *page.GetComponentBelow<HeroDeleteController>(true);
        FrameLoop::Current().RunFor(1);

        page.NewheroName->SetContent("Rita");
        page.CreateHero({"", EMob::Geox, EHeroClass::Warrior, EStartHeroBonus::RangedWeapon});
        removal.GetObject().SetActive(true);
        // The stored password is typed in, so that the removal gets as far as its request and the
        // button starts to wait.
        removal.HeroDeletePassword->SetContent(ServerController::GetPassword());
        removal.Delete();
        for (const auto& button : {page.PlayButton->StartButton.Get(), removal.HeroDeleteButton.Get()})
            EXPECT_TRUE(button->IsWaiting());
        // Neither request has been answered. The new connection alone must free both buttons, or
        // they would wait for an answer that was lost with the old one.
        Game().OnConnectToServer();
        for (const auto& button : {page.PlayButton->StartButton.Get(), removal.HeroDeleteButton.Get()})
            EXPECT_FALSE(button->IsWaiting());
    }

    TEST_F(CharacterCreationControllerTest, AClassThatIsLearntHereIsShownAtOnce)
    {
        const auto hero = MakeRef<Character>();
        hero->Classes = {EHeroClass::Warrior, EHeroClass::Mag};
        // The list holds a separate, blank hero. Just the one passed to UpdateCharacter has two
        // classes, so the picture checked below must come from that update. Mag is the second
        // class and is expected at index 1.
        Model().Player->Characters = {MakeRef<Character>()};
        Model().UpdateCharacter(hero, false);
        EXPECT_EQ(CharacterCreationController::I->OwnClassList[1]->Sprite, ImageExt::GetSprite(EHeroClass::Mag));
    }

    // In its first frame the button does not know yet that he has none.
    TEST_F(CharacterCreationControllerTest, NobodyGoesToThePlanetWithoutAHero)
    {
        // The refused click reports an error with this text, so it is announced before the click.
        ExpectError("Character=null");
        PlayerModel::IsPlayer = true;
        Model().Player->Characters.clear();
        auto& button = *CharacterCreationController::I->PlayButton;
        button.CurStage = PlayButtonController::EStage::Play;
        button.OnPlayClick();
        FrameLoop::Current().RunFor(3);
        // The map may never have been created, in which case its instance is empty; that counts as
        // not having gone there too.
        EXPECT_FALSE(CenterMapController::I && CenterMapController::I->IsActive());
    }
}
