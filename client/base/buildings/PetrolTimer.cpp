/*
 * Burns the fuel of a group of consumers and turns them bad one by one when it is gone. Time
 * drives it: it takes fuel at the rate of GetSpeed, calls NoPetrol once the count is below zero,
 * and calls DoBad on each step. TryPay leads to Pay, which refills the fuel and cures the bad
 * ones. Buildings that are bad are kept in a list, while citizens carry that state themselves and
 * are looked up anew.
 */
#include "client/base/buildings/PetrolTimer.h"

#include "client/base/buildings/BuildingExt.h"
#include "client/base/buildings/BuildingFrontController.h"
#include "client/base/citizens/SimulyantsSystem.h"
#include "client/battle/hits/animation/AnimationExt.h"
#include "client/battle/hits/animation/ESpecialAnimation.h"
#include "client/core/player/PlayerModel.h"
#include "client/core/server/GameClient.h"
#include "client/core/server/ServerController.h"
#include "client/toolkit/GameEvents.h"
#include "client/toolkit/looks/Sprites.h"
#include "client/ui/LocalText.h"
#include "client/ui/floats/UIImages.h"
#include "common/protocol/EServerCommand.h"

namespace Trelvane::Client
{
    namespace
    {
        // A null timer takes the warning away. Without UIImages neither happens.
        void Warn(const Component& consumer, const PetrolTimer* timer)
        {
            if (UIImages::I && timer)
                UIImages::I->ShowBad(consumer.GetTransform(), *timer);
            else if (UIImages::I)
                UIImages::I->RemoveBad(consumer.GetTransform());
        }

        // Gathers a fresh list on each call, empty when there is no SimulyantsSystem. Callers can
        // therefore change a citizen's state while they walk through it.
        std::vector<SimulyantProfile*> CitizensOf(EMob fraction, bool areBad)
        {
            std::vector<SimulyantProfile*> found;
            if (SimulyantsSystem::I)
                for (const auto& citizen : SimulyantsSystem::I->Simulyants)
                    if (citizen && citizen->Fraction == fraction && citizen->IsBad() == areBad)
                        found.push_back(citizen);
            return found;
        }
    }

    void PetrolTimer::Time(float seconds)
    {
        // Three consumers burn 6 in 2 seconds. With a speed of zero the fuel stands still.
        TimeToNext -= GetSpeed() * seconds;
        if (TimeToNext < 0)
            NoPetrol();
        DoBad(seconds);
    }

    void PetrolTimer::TryPay()
    {
        if (PlayerModel::I->Player->Collections.GetCollectionCount(Need) < 1)
            return;
        // Pay follows at once, without waiting for an answer from the server.
        ServerController::Game->SendPetrol(Need);
        Pay();
    }

    // ---- buildings ----

    PetrolBuildTimer::PetrolBuildTimer(EBuilding target, ECollection need) : PetrolTimer(need), Target(target)
    {
        // A building that goes Off leaves the bad ones and loses its warning. The erase stands
        // before the test of view, so a building without a view leaves the list too.
        GameEvents::OnChangeBuilding.Add(this,
                                         [this](const Ref<Building>& building, EBuildingAction)
                                         {
                                             const auto* view = BuildingExt::GetView(*building);
                                             if (building->State == EBuildingState::Off &&
                                                 std::erase(BadBuildings, building) > 0 && view)
                                                 Warn(*view, nullptr);
                                         });
    }

    // Also refreshes Buildings, which NoPetrol searches afterwards.
    float PetrolBuildTimer::GetSpeed()
    {
        Buildings = PlayerModel::I->GetBuildings(Target);
        return static_cast<float>(Buildings.size());
    }

    void PetrolBuildTimer::NoPetrol()
    {
        // Scaled by the number of buildings because Time burns by that number: with four, 4 *
        // BadBuildNextSeconds burnt at 4 a second lasts BadBuildNextSeconds. So the next one goes
        // bad after the same wait, whatever the size of the group.
        TimeToNext = GetSpeed() * Times::BadBuildNextSeconds;
        // The first active building that is not bad yet. When there is none, only the wait starts
        // again.
        const auto next =
            std::ranges::find_if(Buildings, [this](const auto& building)
                                 { return building->IsActive() && std::ranges::count(BadBuildings, building) == 0; });
        if (next != Buildings.end())
            BadBuildings.push_back(*next);
    }

    void PetrolBuildTimer::DoBad(float seconds)
    {
        constexpr float worst = 0.5F;

        // Must come before the loop, which uses each view without a check.
        std::erase_if(BadBuildings, [](const auto& building) { return !BuildingExt::GetView(*building); });
        for (const auto& building : BadBuildings)
        {
            auto& view = *BuildingExt::GetView(*building);
            Warn(view, this);
            building->State = EBuildingState::Normal;
            // The step is cut so that it stops at half: with HP at 0.52 and a step of 0.05, only
            // 0.02 is taken.
            if (building->HP > worst)
                view.Damage(std::min(seconds / Times::BadBuildDestroySeconds, building->HP - worst));
        }
    }

    void PetrolBuildTimer::Pay()
    {
        // Not scaled by the number of buildings, unlike in NoPetrol: three buildings use up a
        // refill three times as fast as one.
        TimeToNext = Times::BadBuildSeconds;
        // The list is emptied before the views are touched, so a change event raised meanwhile
        // finds nothing to erase and cannot disturb this loop.
        for (const auto& building : std::exchange(BadBuildings, {}))
            if (auto* view = BuildingExt::GetView(*building))
            {
                Warn(*view, nullptr);
                view->SetHealthRepair(1);
            }
    }

    Ref<Sprite> PetrolBuildTimer::GetSprite() const
    {
        return Sprites::Get(&Sprites::NoPetrolBuild);
    }

    int PetrolBuildTimer::BadCount() const
    {
        return static_cast<int>(BadBuildings.size());
    }

    std::string PetrolBuildTimer::ToString() const
    {
        return NameOf(Target);
    }

    // ---- citizens ----

    float PetrolSimulAttackTimer::GetSpeed()
    {
        // The rate comes from the count of loyalists, not from the citizens of Target.
        return static_cast<float>(PlayerModel::I->Counters().Loyalists);
    }

    void PetrolSimulAttackTimer::NoPetrol()
    {
        TimeToNext = GetSpeed() * Times::BadSimulNextSeconds;
        // One citizen at a time, the first in the system's order who is not bad.
        if (const auto fed = CitizensOf(Target, false); !fed.empty())
            fed.front()->State = ESimulyantState::Bad;
    }

    // The time passed plays no part, as citizens do not wear down.
    void PetrolSimulAttackTimer::DoBad(float)
    {
        for (const auto* fed : CitizensOf(Target, false)) // he may have been called away since
            Warn(*fed, nullptr);
        for (auto* citizen : CitizensOf(Target, true))
        {
            Warn(*citizen, this);
            citizen->GotoRandomPoint();
        }
    }

    void PetrolSimulAttackTimer::Pay()
    {
        TimeToNext = Times::BadSimulSeconds;
        for (auto* citizen : CitizensOf(Target, true))
        {
            Warn(*citizen, nullptr);
            citizen->SetMove(false);
            citizen->State = ESimulyantState::Wait;
            AnimationExt::SetAnimation(*citizen->GetAnimator(), ESpecialAnimation::SittinBentch);
            citizen->ShowReplica(LocalText::Get("BaseThanksFor", TextLocalExt::Name(Need)));
            // Sent once for each citizen cured, so three bad ones bring three commands.
            ServerController::Game->SendAddBonus(EServerCommand::Loyalist);
        }
    }

    Ref<Sprite> PetrolSimulAttackTimer::GetSprite() const
    {
        return Sprites::Get(&Sprites::NoPetrolSim);
    }

    int PetrolSimulAttackTimer::BadCount() const
    {
        return static_cast<int>(CitizensOf(Target, true).size());
    }

    std::string PetrolSimulAttackTimer::ToString() const
    {
        return NameOf(Target);
    }
}
