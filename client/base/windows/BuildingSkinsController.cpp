/*
 * Lists the looks that a building can take at one form and reports the chosen one through onClick.
 * Show gathers the matching types from BuildingTypeData, drops those the player hasn't unlocked
 * while locks are enabled, and dresses the pooled views under SkinsRoot. The second callback turns
 * a view into a question mark that can't be pressed.
 */
#include "client/base/windows/BuildingSkinsController.h"

#include "base/Records.h"
#include "client/core/player/PlayerModel.h"
#include "client/toolkit/SceneComponentsExt.h"
#include "client/toolkit/looks/ImageExt.h"
#include "client/toolkit/looks/Sprites.h"
#include "common/player/MainConstants.h"
#include "common/terra/buildings/BuildingType.h"

namespace Trelvane::Client
{
    RECORDS(BuildingSkinController, BuildingSkinsController)

    void BuildingSkinsController::Show(const BuildingType& type, int form, const OnChoice& onClick)
    {
        // A skin belongs to a single form of its base, so that form replaces the one passed in.
        if (type.IsSkin())
            form = type.BaseForm;
        const auto& unlocked = PlayerModel::I->Player->Unlock.Skins;
        std::vector<const BuildingType*> looks;
        for (const auto& [id, look] : BuildingTypeData::Buildings())
            if ((id == type.BaseId || (look->BaseId == type.BaseId && look->BaseForm == form)) &&
                (!MainConstants::IsLockEnabled || std::ranges::count(unlocked, id) > 0))
                looks.push_back(look.get());

        Skins.ShowInExists(
            looks, *SkinsRoot,
            [form, onClick](const BuildingType* look, BuildingSkinController& view)
            {
                // Forms count from the look's own BaseForm: at form 2 a skin with BaseForm 2 gets
                // 0.
                const int own = form - look->BaseForm;
                view.Image->Sprite = ImageExt::GetSprite(look->Id, own);
                view.Button->IsInteractable = true;
                SceneComponentsExt::SetOnClick(*view.Button, [=] { onClick(*look, own); });
            },
            [](BuildingSkinController& view)
            {
                view.Image->Sprite = Sprites::Get(&Sprites::NeonQuestionBig);
                view.Button->IsInteractable = false;
            });
    }
}
