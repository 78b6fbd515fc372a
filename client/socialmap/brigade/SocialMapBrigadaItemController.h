/*
 * Declares a rating row that one call to Show fills completely.
 */
#pragma once

#include "common/social/SocialMapBrigada.h"
#include "platform/interface/Image.h"
#include "platform/interface/Text.h"

namespace Trelvane::Client
{
    // A brigade in the rating of brigades.
    struct SocialMapBrigadaItemController : Component
    {
        Required<Image> Ico, Fon, Reward;
        Required<Text> Name, Place, CP, Bases, Ports, Towers, Titans, Flags;

        FIELDS_AFTER(Component, Ico, Fon, Reward, Name, Place, CP, Bases, Ports, Towers, Titans, Flags)

        SocialMapBrigada Brigada;

        // The place counts from 1.
        void Show(const SocialMapBrigada& brigada, int place);
        // Static, as it depends on the place alone and needs no row.
        static Ref<Sprite> GetRewardSprite(int place);
    };
}
