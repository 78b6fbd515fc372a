// What a frame costs: 10,000 objects whose components do nothing, beside a plain loop of the same calls; 2,000
// tweens with 1,000 waiting routines; a window of 500 objects that is made of its template.

#include <cstdio>

#include <fmt/format.h>

#include "Measure.h"
#include "platform/interface/Button.h"
#include "platform/objects/Clone.h"
#include "platform/scenes/Templates.h"
#include "platform/time/FrameLoop.h"
#include "platform/time/Tweens.h"

namespace Trelvane::Platform
{
    namespace
    {
        // Counts its calls, so that the method has a trace of work that both ways of calling
        // share.
        struct Idle : Component
        {
            int Calls = 0;
            void OnFrame() override { ++Calls; }
        };

        // Both ways call OnFrame on the same 10,000 objects through the same virtual method; the
        // difference is what the loop itself adds.
        void MeasureCalls()
        {
            FrameLoop loop(0.01f);
            std::vector<Component*> all;
            for (int i = 0; i < 10'000; ++i)
                all.push_back(&Object::Create("object").AddComponent<Idle>());
            // One frame ahead of both measurements, so that work done only in a first frame stays
            // out of them.
            loop.RunFrame();
            const double plain = Microseconds(
                [&]
                {
                    for (auto* component : all)
                        component->OnFrame();
                });
            const double ours = Microseconds([&] { loop.RunFrame(); });
            // 60 us beside 20 us by hand would print 3.00 times.
            std::printf("10,000 idle components       %8.0f us %8.0f us by hand %6.2f times\n", ours, plain,
                        ours / plain);
        }

        Routine Wait()
        {
            co_await Seconds{1e6f};
        }

        // Tweens and routines last 1e6 seconds, far beyond the 300 frames that Microseconds runs
        // at most, so each measured frame meets the full number of them.
        void MeasureWaits()
        {
            FrameLoop loop(0.01f);
            for (int i = 0; i < 2'000; ++i)
                Tweens::MoveLocal(Object::Create("moved").GetTransform(), {5, 0, 0}, 1e6f);
            for (int i = 0; i < 1'000; ++i)
                FrameLoop::Hub().Run(Wait());
            std::printf("2,000 tweens, 1,000 routines %8.0f us\n", Microseconds([&] { loop.RunFrame(); }));
        }

        // Each row brings four objects: itself, Icon, Title and Buy. 125 rows make 500, and the
        // window is the 501st. Indentation says what belongs to what, so the spaces in the strings
        // matter.
        std::string WindowText()
        {
            std::string text = "Window\n    + Rectangle\n    + Image\n";
            for (int i = 0; i < 125; ++i)
                text +=
                    fmt::format("    Row{0}\n        + Rectangle  Position = (0, {0})\n"
                                "        Icon\n            + Rectangle\n            + Image  Color = #ff8000\n"
                                "        Title\n            + Rectangle\n            + Text  Content = \"Row {0}\"\n"
                                "        Buy\n            + Rectangle\n            + Image\n            + Button\n",
                                i);
            return text;
        }

        // Has a loop of its own instead of Microseconds, because only the cloning is to be timed
        // and not the clearing away after it.
        void MeasureWindow()
        {
            FrameLoop loop(0.01f);
            const auto window = Templates::Parse(WindowText(), "window");
            double best = 1e9;
            for (int i = 0; i < 100; ++i)
            {
                Object* copy = nullptr;
                const auto start = std::chrono::steady_clock::now();
                copy = Clone(window->get());
                const std::chrono::duration<double, std::micro> taken = std::chrono::steady_clock::now() - start;
                best = std::min(best, taken.count());
                // The copy goes before the next round, outside the timed span; otherwise up to 100
                // windows would pile up and weigh on the later rounds.
                copy->DestroyNow();
                loop.RunFrame();
            }
            std::printf("A window of 501 objects      %8.0f us\n", best);
        }
    }
}

// Each measurement has its own FrameLoop, which ends with the function, so the next one starts
// with a new loop.
int main()
{
    using namespace Trelvane::Platform;
    MeasureCalls();
    MeasureWaits();
    MeasureWindow();
}
