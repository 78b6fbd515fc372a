/*
 * Carries the counting of social tests between the map and a player's holding. SendSocialTests
 * copies the tests of his persons into the holding, CountSocialTest raises the progress of those
 * copies, and TakeTestProgress brings it back to the persons on the map. Until that last step the
 * persons show nothing of what has been counted.
 */
#include "server/social/SocialTests.h"

#include <algorithm>

#include "common/social/PlayerSocialism.h"
#include "common/social/SocMapTest.h"
#include "common/social/SocialMapPlayer.h"
#include "common/social/SocialTests.h"
#include "common/social/map/SocialMapInfo.h"
#include "common/social/map/SocialMapSample.h"
#include "common/terra/holding/TerraPlayer.h"
#include "server/SoundProfile.h"
#include "server/social/SocialPlace.h"

namespace Trelvane::Server
{
    using namespace Common;

    void CountSocialTest(Request& request, ESocMapBuildingType type, int count)
    {
        const auto isOfType = [type](const auto& test) { return test->Type == type; };
        const auto& social = request.ReadHolding().Social;
        // Asks the read-only holding first, so that an act that concerns no test neither opens the
        // holding for writing nor sends an event.
        if (!social || !social->SocTests || std::ranges::none_of(social->SocTests->ListSocialTest, isOfType))
            return;
        auto& tests = *request.Holding().Social->SocTests;
        // All tests of the type grow by the full count: with a count of 2, two alike tests both
        // gain 2.
        for (const auto& test : tests.ListSocialTest)
            if (isOfType(test))
                test->Progress += count;
        request.Send(EventCode::SocialTests, tests);
    }

    void TakeTestProgress(Profile& profile, const SocialMapPlayer& player)
    {
        const auto social = profile.Map->Exists() ? profile.Map->ReadHolding().Social : nullptr;
        if (!social || !social->SocTests)
            return;
        auto left = social->SocTests->ListSocialTest; // in the order of his persons, of whom two may be alike
        for (const auto& person : player.Persons)
        {
            const auto& test = person->Test;
            // A person without a test matches nothing, so the null test is never written to below.
            const auto known = std::ranges::find_if(
                left, [&](const auto& one) { return test && one->Person == test->Person && one->Type == test->Type; });
            if (known == left.end())
                continue;
            test->Progress = (*known)->Progress;
            // Each counted test serves one person. If two alike tests stand at 3 and 5, the first
            // person takes 3 and the second finds 5.
            left.erase(known);
        }
    }

    void TakeTestProgress(Request& request, SocialMapInfo& map)
    {
        for (const auto& player : map.GetAllPlayers())
        {
            const bool isTested =
                std::ranges::any_of(player->Persons, [](const auto& person) { return person->Test != nullptr; });
            // Players without a tested person are passed over before their profile is looked up.
            if (!isTested || SocialMapSample::IsNeighbour(player->Id))
                continue;
            if (const auto profile = FindSound(request, player->Id))
                TakeTestProgress(*profile, *player);
        }
    }

    void SendSocialTests(Request& request, Profile& player)
    {
        const auto place = FindSocialPlace(request, player);
        if (!place || !player.Map->Exists())
            return;
        std::vector<Ref<SocMapTest>> tests;
        for (const auto& person : place->Me->Persons)
            if (person->Test)
                tests.push_back(MakeRef<SocMapTest>(*person->Test));
        const auto& social = player.Map->ReadHolding().Social;
        // An empty list still goes out when the holding has an old one with tests in it, because
        // that one has to be replaced.
        if (tests.empty() && (!social || !social->SocTests || social->SocTests->ListSocialTest.empty()))
            return;
        auto& holding = player.Map->EditHolding();
        if (!holding.Social)
            holding.Social = MakeRef<PlayerSocialism>();
        // The old list goes with its progress, so TakeTestProgress has to run before this if the
        // counts are to reach the persons.
        holding.Social->SocTests = MakeRef<SocialTests>(std::move(tests));
        request.Tell(player.Id(), EventCode::SocialTests, *holding.Social->SocTests);
    }
}
