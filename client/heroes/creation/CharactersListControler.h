#pragma once

#include <vector>

#include "client/heroes/creation/CharacterCreationButtonControler.h"

namespace Trelvane::Common
{
    struct Player;
}

namespace Trelvane::Client
{
    // The player's places for heroes: first those with one, then the free ones, one for sale, and the locked rest.
    struct CharactersListControler : Component
    {
        std::vector<Link<CharacterCreationButtonControler>> HeroList;

        FIELDS_AFTER(Component, HeroList)

        void ShowHeroes();
        void ShowHeroes(const Player& player);

        void OnEnable() override;

    private:
        void OnFeatures() { ShowHeroes(); }
    };
}
