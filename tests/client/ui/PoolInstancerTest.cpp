/*
 * Checks a pool that shows a list of values through views, either cloned from a prefab or already
 * placed under a root. Each call writes the values into the views in order, and views without a
 * value are switched off and kept for later. The lambda that reads the rows back sees just the
 * active ones, while the child count shows what the pool keeps.
 */
#include "client/ui/PoolInstancer.h"

#include <gmock/gmock.h>

#include "ErrorWatch.h"
#include "platform/interface/Text.h"
#include "platform/time/FrameLoop.h"

namespace Trelvane::Client
{
    using testing::ElementsAre;

    TEST(PoolInstancerTest, ViewsAreUsedAgain)
    {
        FrameLoop loop(0.1f);
        auto& row = Object::Create("Row").AddComponent<Text>();
        auto& root = Object::Create("Rows");
        PoolInstancer<int, Text> pool;
        const auto write = [](int number, Text& view) { view.Content = std::to_string(number); };
        const auto shown = [&root]
        {
            std::vector<std::string> texts;
            for (const auto* view : root.GetComponentsBelow<Text>())
                texts.push_back(view->Content);
            return texts;
        };

        pool.ShowAll({1, 2, 3}, row, root, write);
        EXPECT_THAT(shown(), ElementsAre("1", "2", "3"));
        pool.ShowAll({7}, row, root, write);
        EXPECT_THAT(shown(), ElementsAre("7"));
        EXPECT_EQ(root.ChildCount(), 3);

        // The view dies behind the pool's back, so the next call finds a dead entry among three
        // and has to make a new view for it.
        pool.Instances[1]->GetObject().DestroyNow();
        pool.ShowAll({4, 5, 6}, row, root, write);
        EXPECT_EQ(shown().size(), 3u);

        const auto isNine = [](Text& view) { return view.Content == "9"; };
        // Nothing reads 9 yet, so a view is added for it; the second call finds that view and must
        // not add another source.
        auto& added = pool.GetAdd(isNine, [] { return 9; });
        EXPECT_EQ(&pool.GetAdd(isNine, [] { return 9; }), &added);
        EXPECT_THAT(pool.Sources, ElementsAre(4, 5, 6, 9));

        pool.Clear();
        loop.RunFrame();
        EXPECT_EQ(root.ChildCount(), 0);
    }

    TEST(PoolInstancerTest, PlacedViewsTakeWhatFits)
    {
        ExpectError("Pool overflow");
        FrameLoop loop(0.1f);
        auto& root = Object::Create("Rows");
        for (int i = 0; i < 3; ++i)
            Object::Create("Row", &root).AddComponent<Text>();
        PoolInstancer<int, Text> pool;
        const auto write = [](int number, Text& view) { view.Content = std::to_string(number); };
        pool.ShowInExists({1, 2}, root, write);
        EXPECT_FALSE(pool.Instances[2]->IsActive());
        // Four values meet three placed views: 5, 6 and 7 are shown, and 8 is dropped with the
        // expected error.
        pool.ShowInExists({5, 6, 7, 8}, root, write);
        EXPECT_EQ(pool.Instances[2]->Content, "7");
        // With a handler for the rest, spare views are passed to it and stay active instead of
        // being switched off.
        pool.ShowInExists({1}, root, write, [](Text& view) { view.Content = "-"; });
        EXPECT_EQ(pool.Instances[1]->Content, "-");
        EXPECT_TRUE(pool.Instances[1]->IsActive());
    }
}
