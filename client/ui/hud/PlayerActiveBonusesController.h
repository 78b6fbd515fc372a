#pragma once

#include "client/ui/PoolInstancer.h"
#include "client/ui/widgets/InfoImageController.h"
#include "client/ui/widgets/TextButtonController.h"
#include "common/player/bonuses/PlayerActiveBonus.h"

namespace Trelvane::Client
{
    // The bonuses that are running, with what is left of each; and on a player's first day the starter pack.
    struct PlayerActiveBonusesController : Component
    {
        Required<InfoImageController> Prefab;
        Required<Object> Root;
        Required<TextButtonController> StarterPackPrefab;

        FIELDS_AFTER(Component, Prefab, Root, StarterPackPrefab)

        PoolInstancer<PlayerActiveBonus, InfoImageController> Pool;

        void OnEnable() override;
        void Show();

    private:
        void ShowOffer();

        Link<TextButtonController> starterPack_;
    };
}
