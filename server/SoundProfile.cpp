#include "server/SoundProfile.h"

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
                profile->Player.Read();
                profile->Map->Peek();
            }
            return profile;
        }
        catch (const UnreadableDocument& fault)
        {
            Log::Fault(std::string("the others go on without him: ") + fault.what());
            return nullptr;
        }
    }
}
