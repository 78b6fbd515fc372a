// What tactic buildings and amplifiers do by the clock. The server reckons the same amounts when they are taken.

#include "client/base/buildings/BuildingExt.h"
#include "client/base/buildings/BuildingFrontController.h"
#include "client/base/buildings/BuildingList.h"
#include "client/base/grid/GlobalGridController.h"
#include "client/core/player/PlayerModel.h"
#include "client/core/server/ServerComponentsExt.h"
#include "client/terrain/destroy/DestroyInfo.h"
#include "client/terrain/destroy/DestroySystem.h"
#include "client/terrain/map/GlobalMapGenerator2.h"
#include "client/terrain/terra/TerraDataBehaviour.h"
#include "client/toolkit/EBuildingAction.h"
#include "client/toolkit/GameEvents.h"
#include "client/toolkit/Tags.h"
#include "common/equipment/abilities/EBuff.h"
#include "common/terra/buildings/CapsulesConstants.h"
#include "common/terra/buildings/PlayerBuildings.h"
#include "common/timers/TimerRestoreSystem.h"
#include "platform/world/MeshRenderer.h"

namespace Trelvane::Client
{
    namespace
    {
        constexpr int MinGold = 20; // that is worth a mark
        // Radar timers are keyed by the building's id and by that id with this suffix, so each can
        // be replaced or removed without touching the other.
        constexpr float GoldPeriod = 60, RadarLimitPeriod = 300;
        constexpr const char* RadarWorkSuffix = "d";

        // AddLoad also comes when a terra changes hands, not just at loading, so whatever starts
        // on this condition has to bear being started again for the same building.
        bool IsAdded(EBuildingAction action)
        {
            return action == EBuildingAction::AddLoad || action == EBuildingAction::AddNew;
        }

        // In place of an earlier one. It ends by itself when the building has left the scene.
        void Repeat(const Ref<Building>& b, const std::string& id, float period, std::function<void(SimpleEvent&)> tick)
        {
            // Without this, a building that is reported as added twice would leave its old timer
            // ticking beside the new one.
            TimerRestoreSystem::I.RemoveEvents(id);
            TimerRestoreSystem::I.AddEvent(id, period,
                                           [b, tick = std::move(tick)](SimpleEvent& timer)
                                           {
                                               // The view is looked up at each tick and not
                                               // captured, so a tick never works on a building that
                                               // has left the scene, even if no Remove was reported
                                               // for it.
                                               if (BuildingExt::GetView(*b))
                                                   tick(timer);
                                               else
                                                   timer.Stop();
                                           });
        }
    }

    int BuildingList::GetAlliesInOutpost(int add) const
    {
        auto& model = *PlayerModel::I;
        return model.GetBuildings()->GetAlliesInOutpost(model.TerraPlayer->Allies.CountAll(), add);
    }

    int BuildingList::GetDronesInZavod(int add) const
    {
        auto& model = *PlayerModel::I;
        return model.GetBuildings()->GetDronesInZavod(model.GetMoney(ECurrency::Drons), add);
    }

    // Takes no action argument because it reckons everything afresh from the outposts now in the
    // model. That suits a removal too: BuildingList::Remove takes the building out of the model
    // before it reports the change.
    void BuildingList::OutpostChange(const Building& b)
    {
        auto outposts = Model->GetBuildings(EBuilding::TacticOutpost);
        std::erase_if(outposts, [](const auto& outpost) { return !outpost->IsAlternative(); });
        // Each terra near the changed outpost gets the base speed less what the outposts yield at
        // its position. Where the two are equal the restore becomes 0. Terras further off keep the
        // value they had.
        if (const auto cell = b.GetMapPos(); GlobalMapGenerator2::I)
            for (const auto* terra : GlobalMapGenerator2::I->GetTerrasNearCoords(cell.X, cell.Y))
                terra->Data->SetRestore(
                    CapsulesConstants::OutpostDecreaceCPSpeed -
                    CapsulesConstants::OutpostDecreaseTerraCPSpeed(outposts, terra->Data->GetPosition()));
        if (auto* view = BuildingExt::GetView(b))
            view->OnOff();
    }

    void BuildingList::ZavodChange(const Building& b)
    {
        GameEvents::RiseOnChangeAbilities();
        if (auto* view = BuildingExt::GetView(b))
            view->OnOff();
    }

    // An owned radar runs two timers: one raises its limit every 300 seconds, the other spends
    // that limit on cubes. An Update starts neither and leaves running ones alone; it just
    // refreshes the mark.
    void BuildingList::RadarChange(const Ref<Building>& b, EBuildingAction action)
    {
        const auto id = b->GetIdFromPos();
        if (IsAdded(action) && b->IsBelongsToAnyPlayer())
        {
            Repeat(b, id, RadarLimitPeriod, [b](SimpleEvent&) { CapsulesConstants::RadarGetAddLimit(*b); });
            Repeat(b, id + RadarWorkSuffix, CapsulesConstants::RadarTimeForDestroyCube(*b),
                   [this, b, id](SimpleEvent& timer)
                   {
                       // The wait is asked for again at each tick, since the building may have
                       // changed since the timer was set.
                       timer.Period = CapsulesConstants::RadarTimeForDestroyCube(*b);
                       // With no limit left the cube is not tried and the timer goes on, waiting
                       // for the other timer to add some. It stops when RadarDestroyCube finds
                       // nothing to harvest.
                       if (CapsulesConstants::RadarHasGoldLimit(*b) && !RadarDestroyCube(b))
                           timer.Stop();
                   });
        }
        else if (action == EBuildingAction::Remove)
        {
            TimerRestoreSystem::I.RemoveEvents(id);
            TimerRestoreSystem::I.RemoveEvents(id + RadarWorkSuffix);
        }
        if (action != EBuildingAction::Remove)
            ShowCloseGoldButton(*b, EPicType::Gold, MinGold);
        GameEvents::RiseOnChangeAbilities();
    }

    // False means that a loaded terra has no harvest cube left, which ends the caller's timer.
    // True covers both a destroyed cube and a radar that can't work at the moment, so that it
    // tries again later.
    bool BuildingList::RadarDestroyCube(const Ref<Building>& b)
    {
        const auto* terra = ServerComponentsExt::GetTerra(*b);
        if (!b->HasSynergyAddition() || !terra || !terra->IsLoaded) // far from the hero it has no blocks yet
            return true;
        auto blocks = terra->GetDestroyes();
        std::erase_if(blocks, [](const auto* block) { return !Tags::IsHarveCube(*block); });
        if (!blocks.empty())
            DestroySystem::DestroyTerraBlock(DestroyInfo(Chance::Source().Pick(blocks)->GetObject()), b);
        // The list was taken before the destruction, so the last cube still gives true; the next
        // tick finds an empty list, returns false and stops the timer.
        return !blocks.empty();
    }

    void BuildingList::HarvesterChange(const Ref<Building>& b, EBuildingAction action)
    {
        // Captures by value because the timer keeps a copy long after this method has returned.
        const auto harvest = [this, b]
        {
            // Without a map no gold is added, but the mark is still brought in line with what the
            // building holds.
            if (map_)
                CapsulesConstants::HarvesterGetAddCurrentGold(*b, map_->Map, *PlayerModel::I->Player);
            ShowCloseGoldButton(*b, EPicType::Gold, MinGold);
        };
        if (IsAdded(action) && b->IsBelongsToAnyPlayer())
        {
            Repeat(b, b->GetIdFromPos(), GoldPeriod, [harvest](SimpleEvent&) { harvest(); });
            // Run once straight away, so that the mark needn't wait 60 seconds for the first tick.
            harvest();
        }
        else if (action == EBuildingAction::Update)
            ShowCloseGoldButton(*b, EPicType::Gold, MinGold);
        else if (action == EBuildingAction::Remove)
            TimerRestoreSystem::I.RemoveEvents(b->GetIdFromPos());
        GameEvents::RiseOnChangeAbilities();
    }

    void BuildingList::AmplifierChange(const Ref<Building>& b, EBuildingAction action)
    {
        // An amplifier without this buff gets no timer and no mark when added, but its energy is
        // still spread below.
        if (IsAdded(action) && b->HasBuff(EBuff::BuildGold))
        {
            Repeat(b, b->GetIdFromPos(), GoldPeriod,
                   [this, b](SimpleEvent&)
                   {
                       CapsulesConstants::AmplifierGetAddCurrentGold(*b);
                       ShowCloseGoldButtonAmplifier(*b);
                   });
            ShowCloseGoldButtonAmplifier(*b);
        }
        else if (action == EBuildingAction::Update)
            ShowCloseGoldButtonAmplifier(*b);
        else if (action == EBuildingAction::Remove)
            TimerRestoreSystem::I.RemoveEvents(b->GetIdFromPos());
        // Outside the branches on purpose: the energy around it has to be reckoned again whatever
        // the action was, removal included.
        GlobalGridController::SetEnergyAroundGenerator(*b);
    }

    void BuildingList::ShowCloseGoldButton(const Building& b, EPicType pic, int minGold)
    {
        auto* view = BuildingExt::GetView(b);
        if (!view)
            return;
        // The gold is kept as the building's energy. At exactly 20 the mark appears, at 19.9 it
        // goes; calling this again with the same amount is harmless, so ticks and updates both
        // may.
        if (b.GetEnergy() >= static_cast<float>(minGold))
            view->AddPickIfNoExist(pic);
        else
            view->RemovePick(pic);
    }

    void BuildingList::ShowCloseGoldButtonAmplifier(const Building& b)
    {
        ShowCloseGoldButton(b, EPicType::Gold, MinGold);
    }
}
