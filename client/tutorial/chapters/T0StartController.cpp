/*
 * Sets up the training defence and starts it anew after a defeat. Init gives every land fresh
 * rewards, switches BadController off and listens for the death of the landing capsule; that death
 * leads to OnCapsuleFall, which calls KillAll, tells him what happened and asks for the T0Start
 * location again.
 */
#include "client/tutorial/chapters/T0StartController.h"

#include "base/Records.h"
#include "client/base/buildings/BuildingExt.h"
#include "client/base/buildings/BuildingFrontController.h"
#include "client/base/grid/GlobalGridController.h"
#include "client/battle/map/BadController.h"
#include "client/battle/map/KillAll.h"
#include "client/battle/units/Person.h"
#include "client/core/Dock.h"
#include "client/core/player/PlayerModel.h"
#include "client/terrain/map/GlobalMapGenerator2.h"
#include "client/terrain/terra/TerraDataBehaviour.h"
#include "client/ui/LocalText.h"
#include "client/ui/UIController.h"
#include "client/ui/world/UIPlayController.h"
#include "common/protocol/requests/ETutorialCommand.h"
#include "common/terra/TerraRewards.h"
#include "common/terra/TerrainDataDescription.h"
#include "common/terra/holding/TerraPlayer.h"

namespace Trelvane::Client
{
    RECORDS(T0StartController)

    void T0StartController::OnWake()
    {
        I = this;
        GlobalGridController::BuildNavmeshLayers = {0.65F, 0, -0.65F, -1.35F, -2};
    }

    void T0StartController::Init()
    {
        GlobalMapGenerator2::I->ForAllTerras([](TerraDataBehaviour& terra)
                                             { terra.Data->Rewards = MakeRef<TerraRewards>(); });
        if (BadController::I)
            BadController::I->SetEnabled(false);
        const auto landing = PlayerModel::I->Landing();
        // Any link of this chain may be missing; then nobody listens here, and a fall brings no
        // restart.
        if (const auto* capsule = landing ? BuildingExt::GetView(*landing) : nullptr; capsule && capsule->Person)
            capsule->Person->OnPreDie.Add(this, &T0StartController::OnCapsuleFall);
    }

    void T0StartController::RareUpdate()
    {
        constexpr int tasks = 7;

        TryAddDaylik(ETutorialCommand::T0Daylik, tasks);
    }

    void T0StartController::OnCapsuleFall()
    {
        constexpr float untilRestart = 7;

        // The first call finds false and leaves true, so a second fall during the 7 seconds can't
        // ask for another restart.
        if (std::exchange(_restart, true))
            return;
        KillAll(false);
        UIPlayController::ShowNotification(
            LocalText::Get("TutorCapsuleFell", PlayerModel::I->TerraPlayer->Reverse.Total, "???"), EMob::Capitan);
        // Bound to no owner, so the restart doesn't hang on this controller; the 7 seconds leave
        // time to read the notice.
        Dock::SetDelay(Ownerless, untilRestart,
                       [] { UIController::I->GoToNewLocation(ELocation::T0Start, ETask::None); });
    }
}
