// A screen of 1,000 buttons with their texts: how many calls to the GPU it takes and how long a frame
// lasts; and the same screen drawn the naive way, each picture and text by itself. Fails from 60 calls on.

#include <cstdio>

#include <fmt/format.h>

#include "Measure.h"
#include "Stage.h"
#include "platform/interface/Button.h"
#include "platform/interface/LayoutGroup.h"
#include "platform/interface/Widgets.h"

namespace Trelvane::Platform
{
    namespace
    {
        constexpr int Count = 1000;
        constexpr int MostCalls = 60;

        // Measures the shared drawing first and the separate one last, because the change of
        // materials in between is not undone.
        int Run()
        {
            Stage stage("Widgets", 1280, 720);
            auto& loop = stage.Loop;
            auto& interface = stage.Interface;
            auto& canvas = Object::Create("Canvas").AddComponent<Canvas>();
            auto& grid = Widgets::AddGroup(canvas.GetObject(), "Grid", ELayout::Grid);
            grid.GetComponent<Rectangle>()->Fill();
            grid.CellSize = {74, 24};
            grid.Spacing = {2, 2};
            for (int i = 0; i < Count; ++i)
                Widgets::Add<Button>(grid.GetObject(), fmt::format("№ {}", i)).Caption->Size = 16;
            // Some frames pass unmeasured, so that what is done only for the first frames doesn't
            // count as the cost of a usual one.
            loop.RunFor(0.1f);

            const double whole = Microseconds([&] { loop.RunFrame(); });
            const double arranged = Microseconds([&] { interface.Arrange(); });
            const double drawn = Microseconds([&] { interface.DrawCanvases(); });
            // Read before the second drawing, after which Calls() gives the count of that one.
            const int calls = interface.Calls();

            const auto plain = Resources::Load<Shader>("shaders/Plain");
            // With a material of its own no graphic shares its state with its neighbour, so their
            // calls can't be merged. The shader is the same for them all.
            for (auto* graphic : canvas.GetComponentsBelow<Graphic>())
                graphic->Material = MakeRef<Material>(plain);
            const double alone = Microseconds([&] { interface.DrawCanvases(); });

            std::printf("%d widgets with text\n", Count);
            std::printf("%-34s %8.0f us\n", "a whole frame, picture included", whole);
            std::printf("%-34s %8.0f us\n", "  sizes and places", arranged);
            std::printf("%-34s %8.0f us %6d calls\n", "  handed to the card", drawn, calls);
            std::printf("%-34s %8.0f us %6d calls\n", "  each by itself", alone, interface.Calls());
            // Only the number of calls decides, since it doesn't depend on the speed of the
            // machine; the times are just printed.
            return calls < MostCalls ? 0 : 1;
        }
    }
}

int main()
{
    return Trelvane::Platform::Run();
}
