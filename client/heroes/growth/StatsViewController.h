#pragma once

#include <vector>

#include "client/heroes/growth/CharacteristicProgressContoller.h"
#include "client/heroes/growth/StatInfoPagesController.h"
#include "common/player/heroes/Character.h"
#include "platform/interface/Text.h"
#include "platform/objects/Component.h"

namespace Trelvane::Client
{
    // The hero's six characteristics and six marks for his equipment. A tap on one explains it.
    struct StatsViewController : Component
    {
        Required<Text> CombatPotential;
        std::vector<Required<CharacteristicProgressContoller>> Groups; // four columns of three
        Required<StatInfoPagesController> StatInfoPages;

        FIELDS_AFTER(Component, CombatPotential, Groups, StatInfoPages)

        void Show(const Ref<Character>& hero);
        void ShowCharHint(int index); // the open one again closes it
        void HideCharHint();

        void OnWake() override;
        void OnEnable() override;

    private:
        int lastCharHintIndex_ = -1;
    };
}
