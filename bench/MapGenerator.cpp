// A new map of the largest location, and packing the finished map for the wire in the same run. A map has to be
// there within 20 ms; the worst one counts, since some need up to ten attempts.

#include <algorithm>
#include <chrono>
#include <cstdio>

#include "common/protocol/Serialization.h"
#include "common/terra/Location.h"
#include "common/terra/generation/MapGenerator.h"

namespace Trelvane::Common
{
    namespace
    {
        struct Times
        {
            double Mean = 0;
            double Worst = 0;
        };

        template <class Work>
        Times Milliseconds(Work work)
        {
            constexpr int rounds = 1000;
            Times times;
            for (int round = 0; round < rounds; ++round)
            {
                const auto start = std::chrono::steady_clock::now();
                work();
                const std::chrono::duration<double, std::milli> taken = std::chrono::steady_clock::now() - start;
                times.Mean += taken.count() / rounds;
                times.Worst = std::max(times.Worst, taken.count());
            }
            return times;
        }

        void Print(const char* name, const Times& times)
        {
            std::printf("%-24s %8.2f ms, at worst %8.2f ms\n", name, times.Mean, times.Worst);
        }

        const Location& Largest()
        {
            const Location* largest = nullptr;
            for (const auto& [id, location] : LocationTypeData::Locations())
                if (!largest || location->Width * location->Height > largest->Width * largest->Height)
                    largest = location.get();
            return *largest;
        }

        int Run()
        {
            constexpr double limit = 20;
            Location location = Largest();
            location.Tunnels = true; // and all else that the generator can do
            location.BossCount = 3;
            location.PitBoss = EMob::BugBossSpider;
            MapGenerator generator;
            auto map = generator.CreateMap(location);

            std::printf("%d x %d cells\n", location.Width, location.Height);
            const auto create = Milliseconds([&] { map = generator.CreateMap(location); });
            Print("create", create);
            Print("pack for the wire", Milliseconds([&] { Serialization::ToBsonA(*map); }));
            return create.Worst < limit ? 0 : 1;
        }
    }
}

int main()
{
    return Trelvane::Common::Run();
}
