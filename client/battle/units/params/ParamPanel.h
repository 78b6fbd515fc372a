#pragma once

#include "platform/interface/Text.h"
#include "platform/objects/Component.h"

namespace Trelvane::Client
{
    struct ParamDesc;
    struct Person;

    // A row that shows a parameter as the profile has it, as it is in the fight, and its last change.
    struct ParamPanel : Component
    {
        Required<Text> Name, ProfileValue, CombatValue, LastChangeValue;

        FIELDS_AFTER(Component, Name, ProfileValue, CombatValue, LastChangeValue)
    };

    // A row that compares a parameter of the hero with those of an ally and an enemy.
    struct ParamPanel2 : Component
    {
        const ParamDesc* ParamType = nullptr;
        Required<Text> Name, AllyValue, EnemyValue, PlayerValue;

        FIELDS_AFTER(Component, Name, AllyValue, EnemyValue, PlayerValue)

        void SetParamInfoColor(const Person& person);
    };
}
