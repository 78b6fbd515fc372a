/*
 * Moves time on by the seconds left to the next round, for this process and for the server alike.
 */
#include "roads/RoundRoad.h"

#include "common/player/Times.h"
#include "server/Rounds.h"

namespace Trelvane::Roads
{
    namespace Times = Common::Times;

    RoundRoad::RoundRoad()
    {
        Times::SetNow();
        const int skipped = Trelvane::Server::Rounds::Next() - Times::Now;
        clock_.Skip(skipped);
        Times::GlobalStart = Times::GlobalStartConst - skipped; // for what is changed while the server is away
        Server.Program = [this](const std::string& folder, int port) { clock_.Serve(folder, port); };
    }

    RoundRoad::~RoundRoad()
    {
        // GlobalStart belongs to the whole process, so the next road has to find it unshifted.
        Times::GlobalStart = Times::GlobalStartConst;
    }
}
