/*
 * Sends the player a copy of the cell marked as destroyed, refreshes his capsules, and replans his
 * reverse attacks only if one of them started from that cell or aimed at it.
 */
#include "server/maps/FallenLand.h"

#include "common/terra/BaseTerra.h"
#include "common/terra/holding/ReverseAttack.h"
#include "common/terra/holding/TerraPlayer.h"
#include "server/base/Base.h"

namespace Trelvane::Server
{
    using namespace Common;

    void SendFallen(Request& request, const BaseMap::Cell& fallen)
    {
        auto told = TerrainDataDescription::CopyFrom(*fallen);
        told->T = ETerraType::Destroy;
        request.Send(EventCode::Terra, *told);
        UpdateCapsules(request); // one may have gone with it

        const auto place = fallen->GetPosition();
        auto& reverse = request.Holding().Reverse;
        // Either end counts; when nothing is erased the plan stands and is not sent again.
        if (std::erase_if(reverse.Attacks, [&](const auto& attack)
                          { return attack->Frontier.IsEqual(place) || attack->Target.IsEqual(place); }) == 0)
            return;
        reverse.GenerateReverseAttacks(request.ReadTerra(), request.ReadPlayer(), false);
        request.Send(EventCode::ReverseAttack, reverse);
    }
}
