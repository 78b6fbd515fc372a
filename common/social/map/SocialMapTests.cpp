/*
 * Decides which queued persons get into a building, one step of the test with each call. The first
 * call that finds a queue and a free place starts the test; later calls rank the queue by
 * progress, and the one that finds TimeTest below 1 admits the leaders. So at least two calls pass
 * before anybody gets in. The time left is read here but not counted down: that has to happen
 * between the calls.
 */
#include <algorithm>

#include "common/player/Times.h"
#include "common/social/SocMapTest.h"
#include "common/social/SocialMapPlayer.h"
#include "common/social/map/SocialMapInfo.h"

// Persons do not walk into a building: they wait in its queue, and a test admits the best of them.
namespace Trelvane::Common
{
    namespace
    {
        struct TestRules
        {
            int Places;     // that a building has for persons; 0: it tests nobody
            int StartsUpTo; // with so many inside
            ESocMapBuildingType Kind;
            int Rounds; // of the next test
        };

        TestRules RulesOf(ESocMapBuilding type)
        {
            if (IsTower(type))
                return {3, 2, ESocMapBuildingType::Biom, 10};
            if (type == ESocMapBuilding::Mine)
                return {1, 0, ESocMapBuildingType::Mine, 2};
            if (type == ESocMapBuilding::Lair)
                return {1, 0, ESocMapBuildingType::Lair, 2};
            // The number inside is at least 0 and so above -1, which keeps a test from starting
            // here.
            return {0, -1, ESocMapBuildingType::None, 10};
        }
    }

    void SocialMapInfo::RaundForTest(const std::vector<Ref<SocialMapPlayer>>& players, SocialMapBuilding& building)
    {
        const auto rules = RulesOf(building.TypeBuilding);
        int inside = 0;
        std::vector<Ref<SocialPerson>> queue;
        for (const auto& player : players)
            for (const auto& person : player->Persons)
                if (person->Position == building.IdBiom)
                {
                    // Adds 1 for a person inside this very building; being in its biome is not
                    // enough.
                    inside += person->PositionInBiom == building._id;
                    if (person->Queue == building._id)
                        queue.push_back(person);
                }
        if (queue.empty())
            return; // a running test waits for somebody to come

        if (!building.TestGo)
        {
            if (inside > rules.StartsUpTo)
                return;
            building.TestGo = true;
            building.TimerTest = Times::After(rules.Rounds * RoundSeconds);
            for (const auto& person : queue)
                person->CreateSocTest(person->Type, rules.Kind, building.TimeTest);
            return;
        }

        for (const auto& person : queue)
        {
            if (!person->Test)
                person->CreateSocTest(person->Type, ESocMapBuildingType::Biom, building.TimeTest);
            person->Test->Time = building.TimeTest;
        }
        // Highest progress first. The sort is stable, so with equal progress the order of players,
        // and of persons within a player, decides.
        std::ranges::stable_sort(queue, std::ranges::greater(),
                                 [](const auto& person) { return person->Test->Progress; });
        for (int place = 1; const auto& person : queue)
            person->Test->Place = place++;
        // Until the time is up, a call only refreshes the time and the places.
        if (building.TimeTest >= 1)
            return;

        building.TestGo = false;
        // Gives the next test its full length; without it, that test would end on its first
        // ranking.
        building.TimeTest = rules.Rounds;
        for (const auto& person : queue)
            person->Test = nullptr;
        // A tower with 1 person inside and 3 queued admits min(3, 3 - 1) = 2. The max keeps a
        // crowded building at 0, since a negative number would turn into a huge size_t.
        const auto admitted = std::min<size_t>(queue.size(), static_cast<size_t>(std::max(0, rules.Places - inside)));
        for (size_t i = 0; i < admitted; ++i)
        {
            queue[i]->PersonMoveInEncounter(building._id);
            PersonExecuteTask.push_back(queue[i]);
        }
        // Who was admitted leaves the queue, so that the rest can be handed over as those who
        // failed.
        std::erase_if(queue, [this](const auto& person)
                      { return std::ranges::find(PersonExecuteTask, person) != PersonExecuteTask.end(); });
        PersonDontExecuteTask = std::move(queue);
    }
}
