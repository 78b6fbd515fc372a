/*
 * Fills one card of the list that HeroUIController::ShowModules builds, taking its texts and
 * pictures from a single module. Most of them come straight from the module, while the name of the
 * biome is looked up in the player's social map by the module's id.
 */
#include "client/heroes/outfit/ModulesRecomendedInfo.h"

#include "base/Records.h"
#include "client/core/player/PlayerModel.h"
#include "client/toolkit/looks/ImageExt.h"
#include "common/equipment/BaseEquipment.h"
#include "common/equipment/modules/BaseModuleType.h"
#include "common/equipment/modules/EModuleType.h"
#include "common/equipment/weapons/Font.h"
#include "common/social/map/SocialMapInfo.h"
#include "common/texts/GameTexts.h"

namespace Trelvane::Client
{
    RECORDS(ModulesRecomendedInfo)

    void ModulesRecomendedInfo::Show(const BaseModule& module)
    {
        const auto impact = module.GetModuleType()->ImpactType;
        const auto& map = PlayerModel::I->SocialMap;
        // Without a social map the name is emptied, so that no earlier text is left on the card.
        NameBiom->Content = map ? map->GetBiomNameByModule(module._id) : "";
        oskverImage->Sprite = module.Spec == ESpecModule::Oskvernenniy ? oskver : normal;
        Title->Content = TextLocalExt::GetTextM(module.Rarety) + TextLocalExt::Name(module.Type);
        ico->Content = Common::Font::GetSymbol(impact);
        prop->Content = TextLocalExt::Name(impact);
        num->Content = module.GetValueText(2);
        Complect->Content = module.GetComplName();
        // Only the first energy is named. The test for an empty list must come first, since
        // front() needs at least one element.
        Energy->Content = module.Energy.empty() ? "" : module.Energy.front()->GetName();
        ItemIcon->Sprite = ImageExt::GetSprite(module);
        Gold->Content = std::to_string(module.Price);
        ItemRarity->Sprite = ImageExt::GetSprite(module.Rarety);
        ItemFeatures->Content = module.GetFeaturesIcosString(BaseEquipment::EIcoGroup::Active, " ");
        RarityAnimController->SetAnimFor(module.Rarety);
    }
}
