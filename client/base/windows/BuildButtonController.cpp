/*
 * Shows one building of a research line with its progress, its price and a row of buttons for its
 * forms. Show stores the building and sets its form from the line, and the ShowCost methods later
 * read the price from that stored building. A click on a form only sends the choice to the server.
 */
#include "client/base/windows/BuildButtonController.h"

#include "base/Records.h"
#include "client/core/player/PlayerModel.h"
#include "client/core/server/GameClient.h"
#include "client/core/server/ServerComponentsExt.h"
#include "client/core/server/ServerController.h"
#include "client/toolkit/PlayerLinks.h"
#include "client/toolkit/SceneComponentsExt.h"
#include "client/toolkit/looks/ImageExt.h"
#include "client/ui/LocalText.h"
#include "common/player/MainConstants.h"
#include "common/player/Player.h"
#include "common/protocol/EMeltType.h"
#include "common/terra/buildings/BuildingType.h"
#include "common/texts/TextResource.h"

namespace Trelvane::Client
{
    RECORDS(BuildButtonController)

    void BuildButtonController::Show(const Ref<Common::Building>& building)
    {
        const auto id = building->Id;
        const auto line = ServerComponentsExt::GetResearchLine(id);
        Building = building;
        // Written into the caller's own object. It comes before the picture, the progress and the
        // price, which all depend on the form.
        building->Form = line->SelectedForm;
        // The casts keep the fraction: 3 of 4 fills 0.75, where whole numbers would give 0.
        Progress->FillAmount = static_cast<float>(line->GetForm()->Count) /
                               static_cast<float>(MainConstants::BuildingsForLevelCount(building->Form));
        BuildingImage->Sprite = ImageExt::GetSprite(id, building->Form);
        CostImage->Sprite = ImageExt::GetSprite(building->Type()->Currency);
        BuildText->Content = TextResource::Построить + " " + TextLocalExt::Name(id);
        ShowCost(false);

        // The place of a child in Forms is its form number, so the order of the children matters.
        for (int form = 0; form < Forms->ChildCount(); ++form)
        {
            auto& button = *Forms->Child(form)->GetComponent<Button>();
            // The selected form can't be tapped again. Forms up to the open one are visible, that
            // one included: an open form of 2 shows 0, 1 and 2.
            button.IsInteractable = form != building->Form;
            button.SetActive(form <= line->GetOpenForm());
            SceneComponentsExt::SetOnClick(
                button,
                [=, kind = line->Id]
                {
                    // Read at the click, so an unlock gained since the button was drawn counts. A
                    // kind that isn't in Builds skips this check.
                    const auto& unlocked = PlayerModel::I->Player->Unlock.Builds;
                    // With form 1 unlocked, a tap on form 2 gives the message and sends nothing.
                    if (unlocked.Contains(kind) && form > unlocked.GetForm(kind))
                        return PlayerLinks::ShowReplicaSystem(LocalText::Get("BaseFormLocked"));
                    ServerController::Game->SendSelectNextForm(EMeltType::Building, ToNumber(id), form);
                });
        }
    }

    void BuildButtonController::ShowCost(bool show)
    {
        GetComponent<Button>()->SetSelected(show);
        ShowCost();
    }

    void BuildButtonController::ShowCost()
    {
        // Nothing is stored before the first Show, and then there is no price to write.
        if (Building)
            ShowPrice(Building->GetCost());
    }

    void BuildButtonController::ShowPrice(int cost)
    {
        // Needed first, then held: "120/500". Building must be set here, since its type names the
        // currency.
        CostText->Content = fmt::format("{0}/{1}", cost, PlayerModel::I->GetMoney(Building->Type()->Currency));
    }
}
