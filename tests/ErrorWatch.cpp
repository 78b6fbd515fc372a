#include "ErrorWatch.h"

#include <algorithm>
#include <mutex>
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
        public:
            void Expect(std::string words)
            {
                const std::scoped_lock lock(mutex_);
                expected_.push_back(std::move(words));
            }

        private:
            void OnTestStart(const testing::TestInfo&) override { EngineLog::OnLine.Add(this, &ErrorWatch::OnLine); }

            void OnTestEnd(const testing::TestInfo&) override
            {
                EngineLog::OnLine.Remove(this, &ErrorWatch::OnLine);
                const std::scoped_lock lock(mutex_);
                expected_.clear();
            }

            void OnLine(ELogLevel level, const std::string& line)
            {
                const std::scoped_lock lock(mutex_);
                const auto isMeant = [&line](const std::string& words) { return line.find(words) != line.npos; };
                if (level == ELogLevel::Error && std::ranges::none_of(expected_, isMeant))
                    ADD_FAILURE() << "In the log: " << line;
            }

            std::mutex mutex_;
            std::vector<std::string> expected_;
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
        Watch->Expect(std::move(words));
    }
}

// The software driver loses the buffer of an offscreen window that changes its size.
extern "C" const char* __lsan_default_suppressions()
{
    return "leak:swrast_dri.so";
}
