#pragma once

#include <string>

#include "base/Fields.h"
#include "base/Result.h"
#include "platform/scenes/DataFile.h"

namespace Trelvane::Client
{
    // Addresses and names by which this game is known to others: assets/Services.data.
    struct ServiceSettings
    {
        std::string WebClientId;  // of the sign-in with the platform's account
        std::string TrackerKey;   // of the attribution
        std::string StoreAddress; // of the page where the game is found, as far as its package
        std::string Package;
        std::string PreviewPicture; // that others see of an invitation
        std::string Community;      // where players meet

        FIELDS(WebClientId, TrackerKey, StoreAddress, Package, PreviewPicture, Community)

        static constexpr std::string_view Ending = ".data";
        static Result<Ref<ServiceSettings>> Load(const ResourceFile& file);

        static const ServiceSettings& I(); // read at the first call
    };
}
