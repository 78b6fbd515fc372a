#pragma once

#include <array>
#include <utility>
#include <vector>

#include "client/heroes/growth/CharacteristicProgressContoller.h"
#include "client/heroes/growth/StatController.h"
#include "client/heroes/growth/StatInfoPagesController.h"
#include "common/player/heroes/Character.h"
#include "platform/interface/Button.h"
#include "platform/interface/Text.h"
#include "platform/objects/Component.h"

namespace Trelvane::Client
{
    // The hero's six characteristics and six marks for his equipment. A tap on one explains it. In their place there
    // can be the values for attack, defence and mastery, one category open at a time.
    struct StatsViewController : Component
    {
        Required<Text> CombatPotential;
        std::vector<Required<CharacteristicProgressContoller>> Groups; // four columns of three
        Required<StatInfoPagesController> StatInfoPages;
        Required<Button> CategoriesButton, InfoButton;
        Required<Object> GroupsRoot, CategoriesRoot;
        Required<Button> OffenceCat, DefenseCat, MasteryCat;
        Required<Object> OffencePanel, DefensePanel, MasteryPanel;
        Required<StatController> StatPrefab;

        FIELDS_AFTER(Component, CombatPotential, Groups, StatInfoPages, CategoriesButton, InfoButton, GroupsRoot,
                     CategoriesRoot, OffenceCat, DefenseCat, MasteryCat, OffencePanel, DefensePanel, MasteryPanel,
                     StatPrefab)
        OPERATIONS(&StatsViewController::ResetView)

        void Show(const Ref<Character>& hero);
        void ShowCharHint(int index); // the open one again closes it
        void HideCharHint();
        void OnClickOpenCategory();           // the categories, or back to the groups
        void OpenCloseCat(const Object& cat); // the panel of one; the open one again closes it
        void OnQ();                           // what the stats mean, or their values
        void ResetView();

        void OnWake() override;
        void OnEnable() override;

    private:
        std::array<std::pair<Button*, Object*>, 3> Categories() const;
        void ShowCategories();
        void ShowCategories(bool isShown);

        Ref<Character> character_;
        int lastCharHintIndex_ = -1;
        bool showDesc_ = false;
    };
}
