/*
 * Makes a running test fail for error lines in the engine's log that it has not announced, and for
 * expected ones that stay away. A listener of the test runner hears the log from the start of a
 * test to its end. ExpectError and AllowError add words to its list, OnLine compares error lines
 * with them, and Settle reports what is still due and empties the list.
 */
#include "ErrorWatch.h"

#include <mutex>
#include <utility>
#include <vector>

#include <gtest/gtest.h>

#include "platform/files/EngineLog.h"

namespace Trelvane
{
    namespace
    {
        using Platform::ELogLevel;
        using Platform::EngineLog;

        class ErrorWatch : public testing::EmptyTestEventListener
        {
            struct Words
            {
                std::string Text;
                bool IsDue; // it has not come yet, and must
            };

        public:
            void Expect(std::string words, bool isDue)
            {
                const std::scoped_lock lock(mutex_);
                expected_.push_back({std::move(words), isDue});
            }

            void Settle(const testing::TestInfo& test)
            {
                const std::scoped_lock lock(mutex_);
                // Taking the whole list leaves it empty, so words do not carry over to the next
                // test and a second call does not report them again.
                for (const auto& [words, isDue] : std::exchange(expected_, {}))
                    if (isDue && test.result()->Passed())
                        ADD_FAILURE() << test.test_suite_name() << "." << test.name()
                                      << " expects an error that never came: " << words;
            }

        private:
            void OnTestStart(const testing::TestInfo&) override { EngineLog::OnLine.Add(this, &ErrorWatch::OnLine); }

            void OnTestEnd(const testing::TestInfo& test) override
            {
                EngineLog::OnLine.Remove(this, &ErrorWatch::OnLine);
                Settle(test); // it has its result already: the program fails
            }

            void OnLine(ELogLevel level, const std::string& line)
            {
                const std::scoped_lock lock(mutex_);
                bool isMeant = level != ELogLevel::Error;
                // No stop at the first match: one line settles all the words it contains, and they
                // stay listed, so the same error may come again.
                for (auto& [words, isDue] : expected_)
                    if (level == ELogLevel::Error && line.find(words) != line.npos)
                    {
                        isMeant = true;
                        isDue = false;
                    }
                if (!isMeant)
                    ADD_FAILURE() << "In the log: " << line;
            }

            std::mutex mutex_;
            std::vector<Words> expected_;
        };

        ErrorWatch* const Watch = []
        {
            auto* watch = new ErrorWatch; // the list of listeners owns it
            testing::UnitTest::GetInstance()->listeners().Append(watch);
            return watch;
        }();
    }

    void ExpectError(std::string words)
    {
        Watch->Expect(std::move(words), true);
    }

    void AllowError(std::string words)
    {
        Watch->Expect(std::move(words), false);
    }

    void SettleErrors()
    {
        // Needs a running test: outside one current_test_info is null.
        Watch->Settle(*testing::UnitTest::GetInstance()->current_test_info());
    }
}

// The software driver loses the buffer of an offscreen window that changes its size, and its newer library a little
// memory with the first smaller copies of a picture.
extern "C" const char* __lsan_default_suppressions()
{
    // LeakSanitizer calls this function by its name and leaves out leaks whose stack passes
    // through these modules.
    return "leak:swrast_dri.so\nleak:libgallium";
}
