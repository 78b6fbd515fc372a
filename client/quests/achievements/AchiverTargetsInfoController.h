/*
 * Declares the card that shows one rival, boss or player, with a main result list and further
 * lists for rewards and possessions. The overload for a record passes on to the one for a boss or
 * a player, and both set Current, which the listener added in OnEnable compares with incoming boss
 * updates.
 */
#pragma once

#include "common/terra/EMob.h"
#include "platform/interface/Button.h"
#include "platform/interface/Text.h"

namespace Trelvane::Common
{
    struct TerraBoss;
    struct TerraPlayer;
}

namespace Trelvane::Client
{
    struct AchiverResultsController;
    struct AchiverResultsMainController;
    struct Conkurent;
    struct PodkupButtonController;

    // Everything about one rival. A tap anywhere closes it.
    struct AchiverTargetsInfoController : Component
    {
        // Both the root that is shown or hidden and the button whose click closes the card.
        Required<Button> Info;
        Required<AchiverResultsMainController> ResultsMain;
        Required<AchiverResultsController> BossItems, Stats, Curs, Shika, Items, Days;
        Required<Text> InfoDescription;
        Required<PodkupButtonController> PodkupButton;
        Required<Button> CloseBossButton, BossItemsButton;

        FIELDS_AFTER(Component, Info, ResultsMain, BossItems, Stats, Curs, Shika, Items, Days, InfoDescription,
                     PodkupButton, CloseBossButton, BossItemsButton)

        EMob Current = EMob::No;

        void Show(const Conkurent& c);
        void Show(const Ref<TerraBoss>& boss);
        void Show(const TerraPlayer& tp);

        void OnEnable() override;

    private:
        void Arrange(bool isBoss, bool isOwn);
    };
}
