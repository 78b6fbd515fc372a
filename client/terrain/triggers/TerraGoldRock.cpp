/*
 * Measures a rock's box when it wakes and derives both the time to mine it and the gold it yields
 * from that one size. TakeScene asks for the time before the work and calls TakeCollection after
 * it.
 */
#include "client/terrain/triggers/TerraGoldRock.h"

#include "base/Records.h"
#include "client/core/server/GameClient.h"
#include "client/core/server/ServerController.h"
#include "client/terrain/destroy/DestroySystem.h"
#include "client/toolkit/ClientPositionExt.h"
#include "client/toolkit/looks/PrefabExt.h"
#include "common/equipment/combat/EVisualEffect.h"
#include "common/terra/TerraTrigger.h"
#include "platform/world/MeshRenderer.h"

namespace Trelvane::Client
{
    RECORDS(TerraGoldRock)

    void TerraGoldRock::OnWake()
    {
        const auto box = GetComponentBelow<MeshRenderer>(true)->Box();
        // The diagonal of the box: 2 x 2 x 1 gives 3, hence 15 seconds of work and 3 * 20 + 50 =
        // 110 gold.
        size_ = box.Size.Length();
        // A record that is already set is kept; otherwise a local one is made, ready to be taken.
        if (!Trigger)
            Trigger = MakeRef<TerraTrigger>(TerraTrigger{.P = ClientPositionExt::ToTerraPos(box.Center),
                                                         .Type = ETerraTrigger::GoldRock,
                                                         .Stage = ETriggerStage::Danger});
    }

    float TerraGoldRock::GetTakeTime() const
    {
        constexpr float secondsPerSize = 5;
        return size_ * secondsPerSize;
    }

    void TerraGoldRock::TakeCollection(const Transform&)
    {
        constexpr float glitterSeconds = 5, goldPerSize = 20, leastGold = 50;

        PrefabExt::ShowEffect(EVisualEffect::TakeTerraGold, Position, glitterSeconds);
        RemoveTakenButton();
        Trigger->SetTimeTakedNow();
        DestroySystem::DestroyTerraBlock(GetObject(), true);
        // The fraction is dropped: a size of 1.73 gives 84.6 and pays 84.
        ServerController::Game->SendChangeCurrency(ToIntTruncated(size_ * goldPerSize + leastGold), ECurrency::Gold);
    }
}
