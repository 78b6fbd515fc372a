// An upgrade belongs to a research: it raises all buildings of one kind and form together.

#include "client/base/buildings/BuildingExt.h"
#include "client/base/buildings/BuildingFrontController.h"
#include "client/base/buildings/BuildingList.h"
#include "client/core/Dock.h"
#include "client/core/player/PlayerModel.h"
#include "client/core/server/GameClient.h"
#include "client/core/server/ServerComponentsExt.h"
#include "client/core/server/ServerController.h"
#include "client/lobby/shop/PremiumShopController.h"
#include "client/toolkit/EBuildingAction.h"
#include "client/toolkit/audio/AudioCollection.h"
#include "common/equipment/combat/EVisualEffect.h"
#include "common/terra/buildings/BuildingComand.h"
#include "common/terra/buildings/BuildingRules.h"
#include "common/terra/buildings/PlayerBuildings.h"

namespace Trelvane::Client
{
    void BuildingList::StartUpgrade(const Ref<Building>& building)
    {
        AudioCollection::BuildingUpgrade();
        const auto research = ServerComponentsExt::GetResearch(*building);
        if (!research->CanUpgrade())
            return;
        // The order to the server sits in the callback handed to TryBuy, so nothing is sent from
        // here directly.
        PlayerModel::I->TryBuy(building->GetUpgradeGoldCost(), ECurrency::Gold,
                               [building, research]
                               {
                                   // The building is what gets sent, so it must carry the level of
                                   // its research before the command goes out.
                                   building->Up = research->Up;
                                   ServerController::Game->SendBuildingComand(building, EBuildingComand::Upgrade);
                               });
    }

    // In force: the panel over the building sells the seconds that are left.
    void BuildingList::FinishUpgradeByCrystalls(const Ref<Building>& b)
    {
        // Rounded up, so a second that has begun is sold whole: 12.2 seconds left count as 13.
        PremiumShopController::I().Show(
            ECurrency::Time, ToIntUp(ServerComponentsExt::GetResearch(*b)->GetUpgradeTime()),
            [b] { ServerController::Game->SendBuildingComand(b, EBuildingComand::UpgradeSpeedup); });
    }

    void BuildingList::InitResearchs(const std::vector<Ref<ResearchLine>>& lines)
    {
        for (const auto& line : lines)
            InitResearchs(line);
    }

    void BuildingList::InitResearchs(const Ref<ResearchLine>& line)
    {
        // Stored first: whoever redraws for the change reads the new state.
        auto& researches = PlayerModel::I->TerraPlayer->Researches;
        // A copy and not a reference, because Set puts the new line in its place and the old forms
        // are still compared below. A line with this Id must already be stored.
        auto old = *researches.GetResearchLine(line->Id);
        researches.Set(line);
        for (int form = 0; form < static_cast<int>(line->Forms.size()); ++form)
            ContinueUpgrade(line->Id, form, *line->GetForm(form), *old.GetForm(form));
    }

    // Only the server ends an upgrade: it sends the line again, with the new level.
    void BuildingList::ContinueUpgrade(EBuilding type, int form, const Research& research, const Research& old)
    {
        // An end that lies ahead means the upgrade is running, and only the marks are shown.
        // Otherwise it finishes if the old state was upgrading or if Up or Melt has grown: Up 2
        // before and 3 now finishes. The same line sent again with equal values changes nothing.
        // If the time is over but the research still counts as upgrading, nothing happens until
        // the next line comes.
        if (research.LastUpgrade > Times::Now)
        {
            for (const auto& building : PlayerModel::I->GetBuildings()->GetAllBuildingsOfTypeAndLevel(type, form))
                if (auto* view = BuildingExt::GetView(*building))
                    view->ShowUpgrade(true);
        }
        else if (!research.IsUpgrading() && (old.IsUpgrading() || research.Up > old.Up || research.Melt > old.Melt))
            FinishUpgrade(type, form, research);
    }

    // Buildings without a view still get the new level and the change event; only looks and sounds
    // are left out for them.
    void BuildingList::FinishUpgrade(EBuilding type, int form, const Research& research)
    {
        constexpr float fanfareAfter = 3.5F;

        const auto buildings = PlayerModel::I->GetBuildings()->GetAllBuildingsOfTypeAndLevel(type, form);
        // Four buildings play at 0.25 each. The lower bound of 1 keeps an empty list from dividing
        // by zero.
        const float share = 1 / static_cast<float>(std::max<size_t>(buildings.size(), 1)); // they all sound at once
        for (const auto& building : buildings)
        {
            // Level and Melt are set before the view is touched, so ReinitPerson works from the
            // raised building.
            BuildingRules::RaiseTo(*building, research.Up);
            building->Melt = research.Melt;
            if (auto* view = BuildingExt::GetView(*building))
            {
                view->ShowUpgrade(false);
                view->ReinitPerson();
                view->ShowEffectOnPlayerNear(EVisualEffect::BuildingUpgrade);
                Dock::SetDelay(view, fanfareAfter, [share] { AudioCollection::PlayUIsound("Effects/SkillUp", share); });
            }
            // Sent last, when both the model and its view, if there is one, are up to date.
            OnChanges(building, EBuildingAction::Update);
        }
    }
}
