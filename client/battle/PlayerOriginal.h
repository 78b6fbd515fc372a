#pragma once

#include "base/Ref.h"
#include "platform/maths/Vector3.h"
#include "platform/objects/Component.h"

namespace Trelvane::Common
{
    struct Character;
}

namespace Trelvane::Client
{
    struct DetectorPlayer;
    struct Person;

    // A hero on the map: the player's avatar or another player's.
    struct PlayerOriginal : Platform::Component
    {
        Platform::Link<Person> Person_;
        Platform::Link<DetectorPlayer> Detector;

        FIELDS_AFTER(Component, Person_, Detector)

        void InitMainPlayer();
        void InitOtherPlayer(const Ref<Common::Character>& character);
        void InitCastProfile(); // the combat profile anew, from the hero and his equipment
        void ResetPlayerPosition(Platform::Vector3 position);
        void RunOutFromCapsule(float delay);
        void RespawnAtBase();
        void ShowHealth(); // with his name and level, as the options say
        void ShowLight(bool isOn);
    };
}
