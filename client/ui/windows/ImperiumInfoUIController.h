/*
 * Declares a window that shows totals and four lists of the player's holding. Each list pairs a
 * root with a pool, and all draw on InfoImagePrefab. The lists are filled anew on enabling.
 */
#pragma once

#include "client/ui/PoolInstancer.h"
#include "client/ui/widgets/InfoImageController.h"
#include "common/player/goods/PlayerCollection.h"
#include "platform/interface/Button.h"

namespace Trelvane::Client
{
    // The player's holding in figures, as it is at the moment of opening.
    struct ImperiumInfoUIController : Component
    {
        Required<Text> BuildText, GoldText;
        // The first is the pattern that the lists clone; the four Tactic views are single ones,
        // filled directly.
        Required<InfoImageController> InfoImagePrefab, TacticOutpost, TacticPlant, TacticRadar, TacticHarvester;
        Required<Object> BuildingsRoot, CollectionsRoot, DronsRoot, AlliesRoot;
        Required<Button> CloseButton;

        FIELDS_AFTER(Component, BuildText, GoldText, InfoImagePrefab, TacticOutpost, TacticPlant, TacticRadar,
                     TacticHarvester, BuildingsRoot, CollectionsRoot, DronsRoot, AlliesRoot, CloseButton)

        PoolInstancer<EBuilding, InfoImageController> Buildings;
        PoolInstancer<PlayerCollection, InfoImageController> Collections;
        // Keyed by currency, because a drone type is named by its ECurrency value.
        PoolInstancer<ECurrency, InfoImageController> Drons;
        PoolInstancer<Ref<PlayerAlly>, InfoImageController> Allies;

        void OnWake() override;
        void OnEnable() override;

    private:
        void ShowCounters();
        void ShowLists();
    };
}
