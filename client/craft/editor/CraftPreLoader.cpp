#include "client/craft/editor/CraftPreLoader.h"

#include "base/Records.h"
#include "client/core/start/DataLoader.h"
#include "client/craft/Base.h"
#include "client/craft/precraft/ElementBoard.h"
#include "client/dev/DeveloperToggle.h"
#include "client/toolkit/looks/ImageExt.h"
#include "client/ui/UIController.h"
#include "common/craft/BaseCustomReciept.h"
#include "common/protocol/EScreen.h"

namespace Trelvane::Client
{
    RECORDS(CraftPreLoader)

    void CraftPreLoader::OnStart()
    {
        // Without developer rights the screen is left at once, before a card is made.
        if (!DeveloperToggle::HasRights())
            return Exit();
        for (const auto& recipe : Base::I->ReceptsList)
        {
            auto& card = *Clone(ReceptPref, {.Parent = &ReceptPanel->Content->GetObject()});
            card.GetObject().Name = recipe->Name;
            card.SetActive(true);
            // A custom recipe is shown by its armour, drawn for one fixed race whatever its own
            // Race is. Other recipes use their own sprite.
            const auto* custom = dynamic_cast<const BaseCustomReciept*>(recipe.get());
            card.Icon->Sprite = custom ? DataLoader::LoadRaceArmor(custom->ArmorType, 1, EHeroRace::Admar)
                                       : ImageExt::GetSprite(*recipe);
            card.Label1->Content = recipe->Name + ":";
            card.Element = recipe;
        }
    }

    void CraftPreLoader::GoEditor()
    {
        UIController::I->SwitchScreen(EScreen::CraftEditorUI, false, ESubScreen::None, false);
    }

    void CraftPreLoader::Exit()
    {
        UIController::I->SwitchScreen(EScreen::InnerUI, true, ESubScreen::None, true);
    }
}
