#pragma once

#include <vector>

#include "common/equipment/abilities/ECharacteristic.h"
#include "common/equipment/abilities/EHeroClass.h"
#include "common/player/heroes/Character.h"
#include "platform/interface/Button.h"
#include "platform/interface/Image.h"
#include "platform/interface/Text.h"
#include "platform/objects/Component.h"

namespace Trelvane::Client
{
    // One class of a line.
    struct ClassTableDescription : Component
    {
        Required<Platform::Button> Button;
        Required<Image> ClassIcon, HighLight, GoldImage; // it can be taken; it is held
        Required<Text> NAText;                           // what keeps it from counting, or its price
        Required<Object> Lock;

        FIELDS_AFTER(Component, Button, ClassIcon, HighLight, GoldImage, NAText, Lock)

        EHeroClass Class = EHeroClass::None;
    };

    // A characteristic with its skill, and the six classes that it opens: three, two and one, tier by tier.
    struct ClassLineController : Component
    {
        static constexpr int TierPercents = 18;

        ECharacteristic ViewType = ECharacteristic::Power;
        Required<Text> Title, CharacteristicValue, CharacteristicPersent;
        std::vector<Required<ClassTableDescription>> Cells;
        Required<Image> Progress, Progress2; // as far as the classes let the skill count: smoothly, and value by value
        Required<Image> NAProgress, NAProgress2;  // all of the skill
        Required<Button> ButtonPlus, ButtonMinus; // for the change of league

        FIELDS_AFTER(Component, ViewType, Title, CharacteristicValue, CharacteristicPersent, Cells, Progress, Progress2,
                     NAProgress, NAProgress2, ButtonPlus, ButtonMinus)

        void Init(const Character& hero, bool speedUpdate); // at once, or with the entrance of its cells
        int GetOpenCells(const Character& hero) const;      // 3, 5 or 6

        static float GetExtentLine(int percent);
        static float GetExtentLine2(int percent);

    private:
        void ShowBars(const Character& hero, float seconds);
        void ShowCell(ClassTableDescription& cell, const Character& hero, bool isOpen);
    };
}
