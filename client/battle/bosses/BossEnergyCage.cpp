/*
 * Fills a building's unit with captives, one try a frame, and lets them out as attackers when the
 * unit is nearly dead. OnFrame waits for the building and its unit, subscribes to the unit once,
 * and switches itself off when the filling is over; from then on the subscriptions lead to Open.
 */
#include "client/battle/bosses/BossEnergyCage.h"

#include "base/Records.h"
#include "client/base/buildings/BuildingFrontController.h"
#include "client/base/citizens/SimulyantProfile.h"
#include "client/base/citizens/SimulyantsSystem.h"
#include "client/battle/units/Person.h"
#include "client/core/player/PlayerModel.h"
#include "client/toolkit/ClientPositionExt.h"
#include "common/player/heroes/Character.h"
#include "common/terra/buildings/Building.h"
#include "platform/maths/Chance.h"
#include "platform/navigation/NavAgent.h"

namespace Trelvane::Client
{
    RECORDS(BossEnergyCage)

    // One captive a frame.
    void BossEnergyCage::OnFrame()
    {
        if (!view_)
        {
            auto* view = GetComponent<BuildingFrontController>();
            if (!view || !view->Building || !view->Person)
                return;
            view_ = view;
            view->Person->IsImmortal = true;
            view->Person->OnChangeHealth.Add(this, &BossEnergyCage::OnChangeHealth);
            view->Person->OnPreDie.Add(this,
                                       &BossEnergyCage::Open); // a blow that would have been its end is dropped unseen
        }
        // Tries are counted, not captives, so a failed AddCaptive is not repeated: with SymulCount
        // 5 the frames that see 0 to 4 try, and the one that sees 5 disables the component.
        if (captives_++ < SymulCount && !isOpen_ && SimulyantsSystem::I)
            AddCaptive();
        else
            SetEnabled(false);
    }

    void BossEnergyCage::AddCaptive()
    {
        constexpr std::array kinds{EMob::FractionLegat,  EMob::FractionRefugee,  EMob::FractionContrabandist,
                                   EMob::FractionLegatF, EMob::FractionRefugeeF, EMob::FractionContrabandistF};
        constexpr float radius = 1.1f;

        const SimulyantPos place{
            Chance::Source().Pick(kinds),
            ClientPositionExt::OnUnitCircle(GetTransform().Position(), Chance::Source().Between(0, radius))};
        auto* captive = SimulyantsSystem::I->SymulyantAddExternal(place, &GetObject(), PlayerModel::I->GetBuildings(),
                                                                  ESimulyantState::External);
        if (!captive)
            return;
        // Off before the move, so that navigation does not pull the captive from its place; Open
        // turns it on again.
        captive->GetAgent()->SetEnabled(false);
        captive->GetTransform().SetPosition(place.Pos);
        ListSymuly.emplace_back(captive);
    }

    void BossEnergyCage::OnChangeHealth()
    {
        constexpr float broken = 0.05f;

        if (view_->Person->GetHealthCoef() < broken)
            Open();
    }

    void BossEnergyCage::Open()
    {
        // Both subscriptions lead here, so the flag is set before anything else and a second call
        // does nothing.
        if (std::exchange(isOpen_, true))
            return;
        for (const auto& captive : std::exchange(ListSymuly, {}))
            if (captive)
            {
                captive->GetAgent()->SetEnabled(true);
                // With the default bonus of 5, a hero of level 12 meets captives of level 17.
                captive->CreateAttackingPers(SymulLvlBomus + PlayerModel::I->Character->Level);
            }
        view_->Person->Death(nullptr, false);
    }
}
