#pragma once

#include <vector>

#include "client/heroes/growth/AbilityCell.h"
#include "client/heroes/growth/ClassLineController.h"
#include "common/equipment/abilities/EHeroClass.h"
#include "common/player/heroes/Character.h"
#include "platform/interface/Button.h"
#include "platform/interface/Image.h"
#include "platform/interface/Text.h"
#include "platform/objects/Component.h"

namespace Trelvane::Client
{
    // All classes line by line, and one of them in full. The hero menu shows the current hero here, the change of
    // league its working copy.
    struct ClassesViewController : Component
    {
        static inline Link<ClassesViewController> I;

        Required<Object> ClassesList, ClassDetail;
        std::vector<Required<ClassLineController>> Lines;
        Required<Image> Back, ClassImage, ClassMan;
        Required<Text> ClassTitle, Description, AbiDescription, Obstacle;
        std::vector<Required<AbilityCell>> ClassAbiList;
        Required<Transform> Corner; // points from the words to their ability
        Required<Button> TakeButton;

        FIELDS_AFTER(Component, ClassesList, ClassDetail, Lines, Back, ClassImage, ClassMan, ClassTitle, Description,
                     AbiDescription, Obstacle, ClassAbiList, Corner, TakeButton)
        OPERATIONS(&ClassesViewController::ResetView, &ClassesViewController::OnCloseButtonClick,
                   &ClassesViewController::AddClass)

        EHeroClass ViewedClass = EHeroClass::None;

        void Show(Ref<Character> hero);
        void UpdateLines(bool speedUpdate);
        void ShowClassInfo(EHeroClass kind);
        void AddClass(); // the viewed one
        void OnCloseButtonClick();
        void Enter(Ref<Character> hero); // its cells come in one after the other
        void ResetView();                // the menu has opened the page

        static bool CanTake(const Character& hero, EHeroClass kind) { return !WhyNot(hero, kind); }

        void OnWake() override;
        void OnEnable() override;

    private:
        static const char* WhyNot(const Character& hero, EHeroClass kind); // the key of its words
        void OnClassAbiClick(const AbilityCell& cell);

        Ref<Character> character_;
    };
}
