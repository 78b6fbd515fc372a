#include <cstdio>

#include <gtest/gtest.h>

#include "base/RunSeed.h"

// Every test draws the same at each run, so that a failure is due to a change. The variable GTEST_RANDOM_SEED or the
// switch --gtest_random_seed gives it other chances.
namespace Trelvane
{
    namespace
    {
        class SeededTests : public testing::EmptyTestEventListener
        {
        private:
            static int Seed()
            {
                const int asked = GTEST_FLAG_GET(random_seed);
                return asked > 0 ? asked : 1;
            }

            void OnTestProgramStart(const testing::UnitTest&) override { std::printf("Seed %d\n", Seed()); }

            void OnTestStart(const testing::TestInfo&) override { RunSeed::Set(static_cast<uint64_t>(Seed())); }

            void OnTestEnd(const testing::TestInfo& test) override
            {
                if (test.result()->Failed())
                    std::printf("%s.%s: seed %d\n", test.test_suite_name(), test.name(), Seed());
            }
        };

        [[maybe_unused]] const bool isHeard = []
        {
            testing::UnitTest::GetInstance()->listeners().Append(new SeededTests); // the list owns it
            return true;
        }();
    }
}
