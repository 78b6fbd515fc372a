#pragma once

#include <string>
#include <vector>

#include "client/ui/widgets/HeroClassesController.h"
#include "client/ui/widgets/InfoImageController.h"
#include "client/ui/widgets/MedalsController.h"
#include "common/player/heroes/Character.h"
#include "common/protocol/people/UserCharacter.h"
#include "platform/interface/Button.h"
#include "platform/interface/Image.h"
#include "platform/interface/Text.h"
#include "platform/objects/Component.h"

namespace Trelvane::Client
{
    // The hero's name plate, with the arrows that step through the heroes of his player.
    struct HeroNameController : Component
    {
        Required<Text> HeroNameText, HeroLevel, HeroCP;
        Required<Image> HeroRace;
        Required<Button> HeroesButton, HeroesNextButton, HeroesPrevButton, EjectModulesButton;
        Required<Object> ListBonuses;
        Required<InfoImageController> ImageBonuses;
        Required<MedalsController> Medals; // of the player himself: those of others are not known
        Required<HeroClassesController> Classes;

        FIELDS_AFTER(Component, HeroNameText, HeroLevel, HeroCP, HeroRace, HeroesButton, HeroesNextButton,
                     HeroesPrevButton, EjectModulesButton, ListBonuses, ImageBonuses, Medals, Classes)

        std::vector<std::string> CharacterNames;

        void ShowOwn();
        void ShowOther(const UserCharacter& other);
        void SelectHero(int next); // 1 or -1
        bool IsMyHero() const;     // the current one

        void OnWake() override;
        void OnEnable() override;

    private:
        void Show(const Ref<Character>& hero);
        void ShowBonuses();
        bool IsOwn() const; // one of the player's heroes

        Ref<Character> character_;
        bool isOther_ = false; // another player's, shown until one's own is asked for
    };
}
