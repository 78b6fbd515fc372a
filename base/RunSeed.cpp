/*
 * Keeps one generator per run that deals a seed to each new source and, after Set, to each
 * follower.
 */
#include "base/RunSeed.h"

#include <vector>

namespace Trelvane
{
    namespace
    {
        struct Run
        {
            uint64_t Seed = std::random_device()();
            std::mt19937_64 Seeds{Seed};
            std::vector<Random*> Followers;
        };

        Run& ThisRun() // asked before main begins
        {
            static Run run;
            return run;
        }
    }

    uint64_t RunSeed::Value()
    {
        return ThisRun().Seed;
    }

    void RunSeed::Set(uint64_t seed)
    {
        auto& run = ThisRun();
        run.Seed = seed;
        run.Seeds.seed(seed);
        // Seeds are dealt in the order of the Follow calls; sources that do not follow keep their
        // state.
        for (auto* source : run.Followers)
            source->Seed(Next());
    }

    bool RunSeed::Follow(Random& source)
    {
        // Only the address is kept, so the source must stay in place for every later Set.
        ThisRun().Followers.push_back(&source);
        return true;
    }

    uint64_t RunSeed::Next()
    {
        return ThisRun().Seeds();
    }
}
