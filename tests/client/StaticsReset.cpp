#include <gtest/gtest.h>

#include "client/core/Statics.h"

namespace Trelvane::Client
{
    namespace
    {
        // No test sees what another has left in the client's statics, whatever its fixture is.
        struct ResetAfterEachTest : testing::EmptyTestEventListener
        {
            void OnTestEnd(const testing::TestInfo&) override { Statics::Reset(Statics::EScope::Run); }
        };

        const bool IsInstalled = (testing::UnitTest::GetInstance()->listeners().Append(new ResetAfterEachTest), true);
    }
}
