/*
 * Fills the name plate with one hero and sends the server the player's wishes: another hero, or
 * modules taken out. ShowOwn and ShowOther set isOther_ and CharacterNames first and then call
 * Show, which reads both. SelectHero changes nothing on the plate itself; a new hero appears when
 * OnUpdateEquipment is raised or ShowOther is called.
 */
#include "client/heroes/outfit/HeroNameController.h"

#include <algorithm>
#include <set>

#include <fmt/format.h>

#include "base/Records.h"
#include "client/core/player/PlayerModel.h"
#include "client/core/server/GameClient.h"
#include "client/core/server/ServerController.h"
#include "client/toolkit/looks/ImageExt.h"
#include "client/ui/ReplyWait.h"
#include "client/ui/UIController.h"
#include "common/equipment/BaseArmor.h"
#include "common/equipment/CharacterEquipment.h"
#include "common/player/Player.h"
#include "common/player/bonuses/EStartMapBonus.h"
#include "common/player/heroes/EHeroState.h"
#include "common/player/progress/TutorialOptoinsExt.h"
#include "common/protocol/EScreen.h"
#include "common/protocol/EServerCommand.h"
#include "common/protocol/ESubScreen.h"
#include "common/protocol/OperationCode.h"
#include "common/texts/TextResource.h"
#include "platform/objects/Clone.h"

namespace Trelvane::Client
{
    RECORDS(HeroNameController)

    void HeroNameController::OnWake()
    {
        HeroesButton->OnClick.Add(
            [] { UIController::I->SwitchScreen(EScreen::LobbyUI, false, ESubScreen::LobbyLobby, false); });
        HeroesNextButton->OnClick.Add(this, [this] { SelectHero(1); });
        HeroesPrevButton->OnClick.Add(this, [this] { SelectHero(-1); });
        EjectModulesButton->OnClick.Add(this,
                                        [this]
                                        {
                                            // The command goes out as an AddBonus request, so it
                                            // is the AddBonus reply that the button waits for.
                                            ServerController::Game->SendAddBonus(EServerCommand::EjectModules);
                                            ReplyWait::Begin(*EjectModulesButton, OperationCode::AddBonus, {},
                                                             "CanTRemoveModuleBecauseItIsSealed");
                                        });
        ShowBonuses();
    }

    void HeroNameController::OnEnable()
    {
        const auto update = [this]
        {
            // While another player's hero is on the plate, news of one's own equipment must not
            // push him off it.
            if (!isOther_)
                ShowOwn();
        };
        Listen(PlayerModel::I->OnUpdateEquipment, update); // also raised for another hero
        update();
    }

    bool HeroNameController::IsMyHero() const
    {
        // Compares the references and not the ids, so the hero has to be the very one that
        // PlayerModel holds.
        return character_ == PlayerModel::I->Character;
    }

    bool HeroNameController::IsOwn() const
    {
        // The owner's id also takes in the player's other heroes, who arrive through ShowOther.
        return IsMyHero() || character_->OwnerId == PlayerModel::Id();
    }

    void HeroNameController::ShowOwn()
    {
        isOther_ = false;
        CharacterNames.clear();
        // A hero in the state Operation stays out of the list, so the arrows cannot lead to him.
        for (const auto& hero : PlayerModel::I->Player->Characters)
            if (hero->State != EHeroState::Operation)
                CharacterNames.push_back(hero->Name);
        // The names must be ready by now: Show counts them to decide whether the arrows are seen.
        Show(PlayerModel::I->Character);
        HeroesButton->SetInteractable(TutorialOptoinsExt::IsEnabledHeroGenerator(PlayerModel::TutorialStep()));
    }

    void HeroNameController::ShowOther(const UserCharacter& other)
    {
        if (!other.Character)
            return;
        // ShowOwn puts the model's own object on the plate, so that IsMyHero holds and the bonuses
        // and the eject button can appear.
        if (other.Character->_id == PlayerModel::I->Character->_id) // this is a copy of him
            return ShowOwn();
        // Another hero of the same player leaves this false, so the next equipment update brings
        // the plate back to the current one.
        isOther_ = other.Character->OwnerId != PlayerModel::Id();
        CharacterNames = other.AllCharacters;
        other.Character->Update();
        Show(other.Character);
    }

    void HeroNameController::Show(const Ref<Character>& hero)
    {
        character_ = hero;
        HeroesButton->SetActive(!isOther_); // it leads to the player's own
        HeroesNextButton->SetActive(CharacterNames.size() > 1);
        HeroesPrevButton->SetActive(CharacterNames.size() > 1);
        HeroRace->Sprite = ImageExt::GetSprite(hero->RaceType);
        HeroNameText->Content = hero->Name;
        HeroLevel->Content = fmt::format("{} {}", TextResource::LVL, hero->Level);
        HeroCP->Content = fmt::format("{} {}", hero->GetBaseCP(), TextResource::CP);
        Classes->Show(hero->Classes);
        Medals->Show(IsOwn() ? PlayerModel::I->Player->Results.Medals : std::vector<Medal>());
        ListBonuses->SetActive(IsMyHero());
        const auto& armor = hero->Equipment->Armor;
        // The armour is tested before its modules are asked for, as a hero may wear none.
        EjectModulesButton->SetActive(IsMyHero() && armor && !armor->GetModules(false).empty());
    }

    void HeroNameController::SelectHero(int next)
    {
        // A signed count keeps the sum below signed too, so a step of -1 from index 0 does not
        // wrap to a huge number.
        const auto count = std::ssize(CharacterNames);
        if (count < 2)
            return;
        const auto shown = std::ranges::find(CharacterNames, character_->Name) - CharacterNames.begin();
        // Adding count keeps the sum from going below zero. Of 3 names, a step back from 0 gives
        // (0 - 1 + 3) % 3 = 2, the last, and a step on from 2 gives 6 % 3 = 0, the first.
        const auto& name = CharacterNames[static_cast<size_t>((shown + next + count) % count)];
        if (IsOwn())
            ServerController::Game->SendSelectCharacter(name);
        else
            ServerController::Game->SendGetUserCharacter(character_->OwnerId, name);
    }

    void HeroNameController::ShowBonuses()
    {
        // Nothing here clears ListBonuses, so a second call would add the same pictures again.
        // OnWake makes the one call.
        const auto& deeds = PlayerModel::I->Player->Achivements;
        std::set<EStartMapBonus> shown;
        // A bonus that occurs several times gets one picture, at its first occurrence; with a
        // count of 3 its text is ×3, with 1 it is empty.
        for (const auto bonus : deeds.FirstBonuses)
            if (shown.insert(bonus).second)
                Clone(ImageBonuses, {.Parent = ListBonuses})
                    ->Show(ImageExt::GetSprite(bonus),
                           deeds.GetCount(bonus) > 1 ? fmt::format("×{}", deeds.GetCount(bonus)) : "");
    }
}
