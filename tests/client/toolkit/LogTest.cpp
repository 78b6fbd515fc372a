/*
 * Compares what an error looks like in the engine log and on the screen. The fixture subscribes to
 * both outputs and collects their lines in order, so one call can be followed into both lists. It
 * takes itself off both events when it ends, since they are static and would otherwise call a
 * fixture that is gone.
 */
#include "client/toolkit/Log.h"

#include <gtest/gtest.h>

#include "ErrorWatch.h"
#include "platform/objects/Object.h"
#include "platform/time/FrameLoop.h"

namespace Trelvane::Client
{
    namespace
    {
        // It is only there to own a message: the log names the object that it sits on.
        struct Panel : Component
        {
        };

        struct LogTest : testing::Test, Subscriber
        {
            std::vector<std::string> Engine, Screen;

            LogTest()
            {
                EngineLog::OnLine.Add(this, &LogTest::OnLine);
                Log::OnShowLog.Add(this, &LogTest::OnShow);
            }
            ~LogTest() override
            {
                EngineLog::OnLine.Remove(this, &LogTest::OnLine);
                Log::OnShowLog.Remove(this, &LogTest::OnShow);
            }
            void OnLine(ELogLevel level, const std::string& text) { Engine.push_back(NameOf(level) + " " + text); }
            void OnShow(const std::string& text, bool log) { Screen.push_back((log ? "log " : "error ") + text); }
        };

        TEST_F(LogTest, ErrorsAreColouredInTheLogAndPlainOnTheScreen)
        {
            AllowError("");
            FrameLoop loop(0.1f);
            auto& panel = Object::Create("Panel").AddComponent<Panel>();
            Log::Error("plain");
            Log::Error("dark", EColor::TPNavy);
            // With an owner the colour goes round the name in brackets and leaves the text plain;
            // without one it goes round the text. A null owner is written as null.
            Log::Error(&panel, "gone", EColor::UI);
            Log::Error(nullptr, "gone");
            CLog::Error("rules", EColor::Building); // stays off the screen
            EXPECT_EQ(Engine,
                      (std::vector<std::string>{"Error plain", "Error <color=#000080>dark</color>",
                                                "Error <color=#00BB22>[<b>Panel</b>] </color>gone",
                                                "Error [<b>null</b>] gone", "Error <color=#108888>rules</color>"}));
            EXPECT_EQ(Screen, (std::vector<std::string>{"error plain", "error dark", "error [<b>Panel</b>] gone",
                                                        "error [<b>null</b>] gone"}));
        }

        TEST_F(LogTest, OfTheKindsOnlyErrorsAreWritten)
        {
            ExpectError("Error");
            // Each kind is written under its own name, so the one line that arrives also tells
            // which kind it was: the level first, then the text.
            for (const auto type : ValuesOf<ELogType>())
                Log::Write(NameOf(type), type, EColor::Any);
            EXPECT_EQ(Engine, std::vector<std::string>{"Error Error"});
        }
    }
}
