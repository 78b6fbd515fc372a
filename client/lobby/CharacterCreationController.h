#pragma once

#include <vector>

#include "common/player/EStartMapBonus.h"
#include "platform/objects/Component.h"

namespace Trelvane::Client
{
    // The hero screen of the lobby: the player's heroes at the left, one of several views in the middle.
    struct CharacterCreationController : Platform::Component
    {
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

        static inline Platform::Link<CharacterCreationController> I;
        static inline bool IsNewTerra = false;                          // the next game begins on a new land
        static inline std::vector<Common::EStartMapBonus> StartBonuses; // chosen for the next terra

        FIELDS_AFTER(Component)

        void Show();
        void Show2(); // the panels come in
        void Hide();
        void SwitchView(ViewE view);
        void SwitchCenterView(CenterViewE view);
        void PreCreateHero();
        bool HasName() const; // something is written
        bool IsNewNameOk() const;
    };
}
