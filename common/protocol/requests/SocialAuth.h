#pragma once

#include <string>

#include "base/Fields.h"
#include "common/protocol/CreateHeroStageE.h"

namespace Trelvane::Common
{
    // Signs in with the account of the platform.
    struct SocialAuth
    {
        CreateHeroStageE Type = CreateHeroStageE::Play;
        std::string Email;
        std::string Id; // of the platform account

        FIELDS(Type, Email, Id)
    };
}
