/*
 * Follows one slot of the hero list from locked to free. A hero in the Operation state is shown
 * first, then two messages about the party he leads arrive through the fixture, and the button is
 * read after each. The list itself is filled once, so both changes must reach it through the
 * messages.
 */
#include "client/heroes/creation/CharactersListControler.h"

#include "client/ClientFixture.h"
#include "common/operations/OperationParty.h"
#include "common/operations/OperationPartyMemberType.h"
#include "common/player/heroes/Character.h"
#include "platform/input/Input.h"
#include "platform/interface/Interface.h"
#include "platform/objects/Clone.h"
#include "platform/scenes/Templates.h"

namespace Trelvane::Client
{
    using CharactersListControlerTest = ClientFixture;

    TEST_F(CharactersListControlerTest, WhoHasLedAPartyHomeCanBeChosenAtOnce)
    {
        const Input pointer;
        const Interface screen{{1280, 720}};
        const auto hero = MakeRef<Character>();
        hero->Name = "Ilmar";
        hero->State = EHeroState::Operation;
        Model().Player->Characters = {hero};
        auto& list = Object::Create().AddComponent<CharactersListControler>();
        list.HeroList = {&*Clone(&Templates::Get<CharacterCreationButtonControler>("UI/Lobby/Slot"))};
        list.ShowHeroes();
        // Taken by reference, so the checks below read the very button that ShowHeroes locked.
        const auto& button = *list.HeroList.front()->Button;
        ASSERT_FALSE(button.IsInteractable);

        OperationParty party;
        party.PlayerId = Model().Player->_id;
        party.Lider = MakeRef<OperationPartyMember>();
        party.Lider->Hero = MakeRef<OperationPartyMemberType>();
        // The party refers to the hero by name and to the player by id, so both are copied from
        // the model and not written out anew.
        party.Lider->Hero->HeroName = hero->Name;
        Receive(EventCode::OperationParty, party); // still on its way
        EXPECT_FALSE(button.IsInteractable);
        party.IsDisable = true;
        Receive(EventCode::OperationParty, party);
        EXPECT_TRUE(button.IsInteractable);
    }
}
