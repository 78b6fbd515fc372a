#pragma once

#include <vector>

#include "client/heroes/growth/AbilityCell.h"
#include "client/ui/PoolInstancer.h"
#include "client/ui/widgets/TwoTextImageController.h"
#include "common/equipment/abilities/EAbility.h"
#include "common/equipment/abilities/EHeroClass.h"
#include "common/equipment/abilities/PlayerAbility.h"
#include "platform/interface/Button.h"
#include "platform/interface/Image.h"
#include "platform/interface/Text.h"
#include "platform/objects/Component.h"

namespace Trelvane::Client
{
    // A class of the hero with its six abilities.
    struct AbilityLine : Component
    {
        Required<Image> ClassIcon;
        Required<Text> ClassName;
        std::vector<Required<AbilityCell>> Abilities; // two of each energy

        FIELDS_AFTER(Component, ClassIcon, ClassName, Abilities)
    };

    // The abilities that the hero's classes offer, and all about one of them.
    struct AbilityViewController : Component
    {
        static inline Link<AbilityViewController> I;

        Required<Object> AbiList, AbiDetail;
        Required<Object> AbilityPointCount, LinesRoot, SinergyAbiList;
        Required<Text> PointsText, HelpText;
        Required<Image> PointPrefab;
        Required<AbilityLine> LinePrefab;
        Required<TwoTextImageController> SinergyPrefab;
        Required<Text> AbiTitle, AbiKind, Description;
        Required<Image> AbiImage, AbiColor, ClassIcon;
        Required<Button> GetItButton;

        FIELDS_AFTER(Component, AbiList, AbiDetail, AbilityPointCount, LinesRoot, SinergyAbiList, PointsText, HelpText,
                     PointPrefab, LinePrefab, SinergyPrefab, AbiTitle, AbiKind, Description, AbiImage, AbiColor,
                     ClassIcon, GetItButton)
        OPERATIONS(&AbilityViewController::ResetView, &AbilityViewController::OnGetItClick)

        EAbility ViewedAbi = EAbility::None;
        int InsertIndex = -1; // the slot chosen for it; -1: the first free one

        void ShowAbiInfo(EAbility ability);
        void OnGetItClick();
        void ResetView();

        static bool IsOwn(EAbility ability); // of a class that the hero holds

        void OnWake() override { I = this; }
        void OnEnable() override;

    private:
        void UpdateHeader();
        void ShowLines();
        void ShowSynergies(const PlayerAbility& ability);

        PoolInstancer<bool, Image> points_; // used, or free
        PoolInstancer<EHeroClass, AbilityLine> lines_;
        PoolInstancer<PlayerAbilitySynergy, TwoTextImageController> synergies_;
    };
}
