/*
 * Fills the list of biomes that can be reached from the one in focus. Each link is turned into an
 * entry for its far end, the entries go to pooled rows, and each row gets a click handler. What a
 * click does depends on a static flag that the persons menu sets while somebody is picked up from
 * a biome's list.
 */
#include "client/socialmap/menus/MenuBiomController.h"

#include "base/Records.h"
#include "client/socialmap/map/SocialMapUIController.h"
#include "client/socialmap/menus/SocialMapInfoPlayerController.h"
#include "client/toolkit/SceneComponentsExt.h"
#include "client/toolkit/looks/ImageExt.h"
#include "common/social/map/BiomInfo.h"
#include "common/social/map/SocialMapBiom.h"

namespace Trelvane::Client
{
    RECORDS(MenuBiomController)

    void MenuBiomController::Show(int c, const std::vector<LinkBiom>& lB, const SocialMapBiom& biom,
                                  const std::vector<Ref<SocialMapBiomData>>& list_bd,
                                  const std::map<EBiom, std::string>& nameLocation, bool vis,
                                  SocialMapUIController& SocialMap)
    {
        LB = lB;
        bioms.clear();
        for (const auto& link : lB)
        {
            // A link may name the biome in focus at either end, so the other end is taken: seen
            // from A, both A-B and B-A give B.
            const auto& next = *(link.BiomFrom->Id == biom.Id ? link.BiomTo : link.BiomFrom);
            const auto name = nameLocation.find(next.Id);
            // A location name that is absent or empty falls back to the general name from
            // BiomInfo.
            bioms.push_back(
                {NameOf(next.Id), ImageExt::GetSprite(next.Id),
                 name == nameLocation.end() || name->second.empty() ? BiomInfo::Name(next.Id) : name->second,
                 std::to_string(next.Difficult)});
        }
        SetActive(true);
        Bioms.ShowAll(bioms, *BiomPrefab, *BiomsRoot,
                      [&](const ThreeTextImage& entry, BiomsInfoController& view)
                      {
                          // The outer callback borrows the arguments of Show, while the click
                          // handler outlives them and therefore holds links of its own.
                          view.Show(c, entry.Count, entry.Sprite, entry.Id, entry.Name, list_bd, vis,
                                    [map = Link(&SocialMap), chosen = Link(&view)]
                                    {
                                        // The flag is read at the click, not when the row is
                                        // filled, so picking a person up changes what the rows do
                                        // without filling them again.
                                        if (BiomsInfoController::Move)
                                            map->MovePersonToBiom(*chosen);
                                        else
                                            map->MoveFromToBiom(chosen->NameBiom);
                                    });
                      });
        SceneComponentsExt::SetOnClick(*InfoButton, [this] { InfoPanel->ShowBiom(); });
    }
}
