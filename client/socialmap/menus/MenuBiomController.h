/*
 * Declares the menu of neighbouring biomes: one Show call takes the links and the biome in focus,
 * and rows are made from BiomPrefab under BiomsRoot.
 */
#pragma once

#include <map>
#include <string>
#include <vector>

#include "client/socialmap/menus/BiomsInfoController.h"
#include "client/ui/PoolInstancer.h"
#include "client/ui/widgets/TwoTextImageController.h"
#include "common/social/map/EBiom.h"
#include "common/social/map/LinkBiom.h"

namespace Trelvane::Common
{
    struct SocialMapBiom;
}

namespace Trelvane::Client
{
    struct SocialMapInfoPlayerController;
    struct SocialMapUIController;

    // The neighbours of the biome in focus: a way there, or what it takes to explore them.
    struct MenuBiomController : Component
    {
        Required<Object> BiomsRoot;
        Required<BiomsInfoController> BiomPrefab;
        Required<Button> InfoButton;
        Required<SocialMapInfoPlayerController> InfoPanel;

        FIELDS_AFTER(Component, BiomsRoot, BiomPrefab, InfoButton, InfoPanel)

        PoolInstancer<ThreeTextImage, BiomsInfoController> Bioms;
        // The entries behind the rows, rebuilt by each Show; the pool that draws them differs from
        // this name only in its capital letter.
        std::vector<ThreeTextImage> bioms;
        std::vector<LinkBiom> LB;

        void Show(int c, const std::vector<LinkBiom>& lB, const SocialMapBiom& biom,
                  const std::vector<Ref<SocialMapBiomData>>& list_bd, const std::map<EBiom, std::string>& nameLocation,
                  bool vis, SocialMapUIController& SocialMap);
    };
}
