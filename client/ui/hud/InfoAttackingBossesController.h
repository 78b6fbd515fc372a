#pragma once

#include "client/ui/PoolInstancer.h"
#include "client/ui/hud/MapPanel.h"
#include "platform/interface/Image.h"
#include "platform/interface/Text.h"

namespace Trelvane::Common
{
    struct TerraBoss;
}

namespace Trelvane::Client
{
    struct PodkupButtonController;

    // A boss who is about to strike: when, and the button that bribes him.
    struct InfoBossImageController : Component
    {
        Required<Platform::Text> Text;
        Required<Platform::Image> Image;
        Required<PodkupButtonController> PodkupButton;

        FIELDS_AFTER(Component, Text, Image, PodkupButton)

        void Show(const Ref<TerraBoss>& boss);
    };

    // Those of them who are stronger than the player.
    struct InfoAttackingBossesController : MapPanel
    {
        Required<InfoBossImageController> Prefab;
        Required<Object> Root;

        FIELDS_AFTER(Component, Prefab, Root)

        PoolInstancer<Ref<TerraBoss>, InfoBossImageController> Pool;

        void OnEnable() override;
        void Show();
    };
}
