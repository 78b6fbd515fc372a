#pragma once

#include <vector>

#include "common/equipment/abilities/Characteristic.h"
#include "common/player/heroes/Character.h"
#include "platform/interface/Image.h"
#include "platform/interface/Text.h"
#include "platform/objects/Component.h"

namespace Trelvane::Client
{
    // A value of 1 to 7 as a row of circles, in front of those that it can still reach.
    struct CharacteristicProgressContoller : Component
    {
        Required<Text> Title, Value;
        std::vector<Required<Image>> GreenCircles, BackCircles;

        FIELDS_AFTER(Component, Title, Value, GreenCircles, BackCircles)

        void SetValue(const Character& character, const Characteristic& characteristic);
        void SetValues(int value);
        void SetValues(float value, float min, float max);

    private:
        void Show(int value, int limit);
    };
}
