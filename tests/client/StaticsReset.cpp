#include <gtest/gtest.h>

#include "ErrorWatch.h"
#include "client/core/Statics.h"
#include "common/texts/FileResource.h"
#include "common/texts/TextLocalExt.h"

namespace Trelvane::Client
{
    namespace
    {
        // No test sees what another has left in the client's statics, whatever its fixture is.
        struct ResetAfterEachTest : testing::EmptyTestEventListener
        {
            void OnTestStart(const testing::TestInfo&) override
            {
                TextLocalExt::Init(&FileResource::Load);
                TextLocalExt::SetCurrentLanguage("Ru");
                AllowError("PlayerOptions == NULL"); // of everybody who has not changed any
            }

            void OnTestEnd(const testing::TestInfo&) override { Statics::Reset(Statics::EScope::Run); }
        };

        const bool IsInstalled = (testing::UnitTest::GetInstance()->listeners().Append(new ResetAfterEachTest), true);
    }
}
