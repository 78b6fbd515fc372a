/*
 * Declares the list of bonuses that come with a daylik and the row for one of them. The list
 * passes each row the daylik together with its bonus, since the row sends the request for it on
 * its own.
 */
#pragma once

#include "client/ui/PoolInstancer.h"
#include "common/player/bonuses/PlayerBonus.h"
#include "platform/interface/Button.h"
#include "platform/interface/Image.h"
#include "platform/interface/Text.h"

namespace Trelvane::Common
{
    struct Daylik;
}

namespace Trelvane::Client
{
    // One bonus that a story quest brings along.
    struct DaylikBonusController : Component
    {
        Required<Text> BonusInfo, BonusCount;
        Required<Image> TargetImage;
        Required<Text> TargetInfo, TargetCount;
        Required<Image> BonusImage;
        Required<Button> BonusButton;

        FIELDS_AFTER(Component, BonusInfo, BonusCount, TargetImage, TargetInfo, TargetCount, BonusImage, BonusButton)

        void Show(const Ref<Daylik>& daylik, const PlayerBonus& b);
        void UseBonuse();

    private:
        // What the row was last shown with; UseBonuse reads both, so Show has to come first.
        PlayerBonus bonus_;
        Ref<Daylik> daylik_;
    };

    struct DaylikBonusesController : Component
    {
        Required<Text> Info;
        Required<Object> BonusRoot;
        Required<DaylikBonusController> BonusPrefab;
        PoolInstancer<PlayerBonus, DaylikBonusController> Bonuses;

        FIELDS_AFTER(Component, Info, BonusRoot, BonusPrefab)

        void Show(const Ref<Daylik>& daylik);
    };
}
