#pragma once

#include <vector>

#include "client/core/start/DataLoader.h"
#include "common/equipment/ERarety.h"
#include "platform/interface/Image.h"
#include "platform/objects/Component.h"

namespace Trelvane::Client
{
    // The current hero as a flat picture: his race in its armour, and over it the pieces that the rarity earns.
    struct ArenaRatingViewController : Component
    {
        struct HeroParts
        {
            std::vector<Link<Image>> PartImage; // those beyond the pictures of the part stay hidden
            HeroPartE Part = HeroPartE::Chest;

            FIELDS(PartImage, Part)
        };

        static inline Link<ArenaRatingViewController> I;

        Required<Image> Hero;
        std::vector<HeroParts> HeroPartsList;

        FIELDS_AFTER(Component, Hero, HeroPartsList)

        void WearHero();

        void OnWake() override { I = this; }
        void OnEnable() override { WearHero(); }
        void OnFrame() override; // for a developer the keys 1 to 3 try the rarities on

    private:
        void Wear(ERarety rarity);
    };
}
