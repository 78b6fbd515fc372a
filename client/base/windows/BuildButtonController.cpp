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
#include "common/player/Player.h"
#include "common/protocol/EMeltType.h"
#include "common/terra/buildings/BuildingType.h"
#include "common/terra/holding/PlayerDrons.h"
#include "common/texts/TextResource.h"
#include "common/util/EnumsExtensions.h"

namespace Trelvane::Client
{
    RECORDS(BuildButtonController)

    namespace
    {
        constexpr int small = 16;
    }

    void BuildButtonController::Show(const Ref<Common::Building>& building)
    {
        const auto id = building->Id;
        const auto line = ServerComponentsExt::GetResearchLine(id);
        Building = building;
        building->Form = line->SelectedForm;
        Progress->FillAmount = static_cast<float>(line->GetForm()->Count) /
                               static_cast<float>(MainConstants::BuildingsForLevelCount(building->Form));
        BuildingImage->Sprite = ImageExt::GetSprite(id, building->Form);
        CostImage->Sprite = ImageExt::GetSprite(building->Type()->Currency);
        BuildText->Content = TextResource::Построить + ": " + TextLocalExt::Name(id);
        ShowCost(false);

        for (int form = 0; form < Forms->ChildCount(); ++form)
        {
            auto& button = *Forms->Child(form)->GetComponent<Button>();
            button.IsInteractable = form != building->Form;
            button.SetActive(form <= line->GetOpenForm());
            SceneComponentsExt::SetOnClick(
                button,
                [=, kind = line->Id]
                {
                    const auto& unlocked = PlayerModel::I->Player->Unlock.Builds;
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
        if (Building)
            ShowPrice(Building->GetCost());
    }

    // Other drones stand in for those that lack: it is told which, before they are gone.
    void BuildButtonController::ShowPrice(int cost)
    {
        const auto currency = Building->Type()->Currency;
        CostText->Content = fmt::format("{0}/{1}", cost, PlayerModel::I->GetMoney(currency));
        if (!EnumsExtensions::IsDron(currency) || PlayerModel::I->GetMoney(currency) >= cost)
            return;
        const auto& before = PlayerModel::I->Player->Currencies;
        auto after = before;
        after.AddMoney(currency, -cost);
        std::string taken;
        for (const auto kind : PlayerDrons::DronTypes)
            if (const int count = before.GetMoney(kind) - after.GetMoney(kind); count > 0 && kind != currency)
                taken += fmt::format("\n−{0} {1}", count, TextLocalExt::Name(kind));
        CostText->Content += SceneComponentsExt::InSize(taken, small);
    }
}
