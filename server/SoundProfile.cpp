/*
 * Lets work that concerns many players go on when the stored profile of one cannot be read, and
 * tells whether a player still counts, by who is online first and by the stored visits second.
 */
#include "server/SoundProfile.h"

#include "common/player/Times.h"
#include "server/Request.h"

namespace Trelvane::Server
{
    Ref<Profile> FindSound(Request& request, const std::string& id)
    {
        try
        {
            auto profile = request.Other(id);
            if (profile)
            {
                // Reading all three here makes damage show inside this try, not later in the
                // caller's work.
                profile->Player.Read();
                profile->Map->Peek();
                profile->Ledger.Read();
            }
            return profile;
        }
        catch (const UnreadableDocument& fault)
        {
            Log::Fault(std::string("the others go on without him: ") + fault.what());
            return nullptr;
        }
    }

    bool StillPlays(World& world, const std::string& id, int seconds)
    {
        if (world.Online.contains(id))
            return true;
        // As Accounts::NoteVisit keeps it.
        auto visits = world.Database.Select("SELECT 1 FROM visits WHERE player = ? AND second >= ?", id,
                                            Common::Times::Now - seconds);
        return visits.Next();
    }
}
