#pragma once

#include "common/social/map/ESocMapBuilding.h"
#include "server/Request.h"

namespace Trelvane::Common
{
    struct SocialMapInfo;
    struct SocialMapPlayer;
}

// Persons who wait for a building are tested by what their player does meanwhile. His holding counts it; the map takes
// it over when a round begins.
namespace Trelvane::Server
{
    void CountSocialTest(Request& request, Common::ESocMapBuildingType type, int count);
    void TakeTestProgress(Request& request, Common::SocialMapInfo& map);
    void TakeTestProgress(Profile& profile, const Common::SocialMapPlayer& player); // of one player

    // The tests of his persons go into his holding, and to him.
    void SendSocialTests(Request& request, Profile& player);
}
