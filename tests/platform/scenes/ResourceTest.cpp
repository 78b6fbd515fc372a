/*
 * Checks the cache of resources with a small type, Stone, which counts its reads and may name
 * another Stone that it loads first. The fixture writes the files into a temporary folder and
 * registers it, then removes it and forgets what was loaded. Sharing between threads, freeing,
 * failed reads and the matching of names are covered.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <atomic>
#include <thread>

#include "ErrorWatch.h"
#include "TemporaryFolder.h"
#include "platform/files/Files.h"
#include "platform/scenes/Resources.h"

namespace Trelvane::Platform
{
    namespace
    {
        // Reads slowly; one whose text names another one needs that first.
        struct Stone
        {
            std::string Name;
            Ref<Stone> Below;

            static inline std::atomic<int> Reads = 0;
            static constexpr std::string_view Ending = ".stone";

            static Result<Ref<Stone>> Load(const ResourceFile& file)
            {
                ++Reads;
                // Keeps a read open long enough for other threads to ask for the same one
                // meanwhile.
                std::this_thread::sleep_for(std::chrono::milliseconds(5));
                const auto text = Files::ReadText(file.File);
                if (*text == "broken")
                    throw std::runtime_error("on purpose");
                // Loads from within a load, so a chain of names is read to its end before the
                // first Stone exists.
                return MakeRef<Stone>(file.Name(), text->empty() ? nullptr : Resources::Load<Stone>(*text));
            }
        };

        class ResourceTest : public testing::Test
        {
        protected:
            ResourceTest()
            {
                const std::pair<const char*, const char*> files[] = {{"A.stone", "deep/B"},
                                                                     {"deep/B.stone", ""},
                                                                     {"C.stone", "C"},
                                                                     {"D.stone", "broken"},
                                                                     {"deep.er.stone", ""}};
                for (const auto& [name, text] : files)
                    Files::Write(Folder.Path(name), text);
                Resources::AddFolder(Folder.Path());
                Stone::Reads = 0;
            }

            ~ResourceTest() override
            {
                Resources::RemoveFolder(Folder.Path());
                Resources::Forget();
            }

            TemporaryFolder Folder;
        };
    }

    TEST_F(ResourceTest, ManyThreadsGetOneAndTheSame)
    {
        std::vector<Ref<Stone>> found(8);
        {
            std::vector<std::jthread> threads;
            for (size_t i = 0; i < found.size(); ++i)
                threads.emplace_back([&, i] { found[i] = Resources::Load<Stone>(i % 2 == 0 ? "a" : "A/"); });
        }
        // The threads were joined at the end of the block above. The two reads are A and the
        // deep/B it names, whichever spelling asked.
        EXPECT_EQ(Stone::Reads, 2);
        ASSERT_TRUE(found[0]);
        EXPECT_THAT(found, testing::Each(found[0]));
        EXPECT_EQ(found[0]->Below, Resources::Load<Stone>("DEEP/b"));

        const std::weak_ptr<Stone> stone = found[0];
        found.clear();
        // The cache still holds it, although found is empty, until FreeUnused.
        EXPECT_FALSE(stone.expired());
        Resources::FreeUnused();
        EXPECT_TRUE(stone.expired());
    }

    TEST_F(ResourceTest, WhatCannotBeReadIsNone)
    {
        ExpectError("it needs itself");
        EXPECT_EQ(Resources::Load<Stone>("absent"), nullptr);
        EXPECT_EQ(Resources::Load<Stone>("D"), nullptr);
        EXPECT_EQ(Resources::Load<Stone>("D"), nullptr);
        // A failed read is remembered: D is asked for twice and read once, and absent has no file
        // to read.
        EXPECT_EQ(Stone::Reads, 1);
        EXPECT_EQ(Resources::Load<Stone>("C")->Below, nullptr) << "one that needs itself is cut off";
        EXPECT_TRUE(Resources::Exists<Stone>("deep.er"));
        // A folder is not a resource, and deep.er is not cut at its first dot.
        EXPECT_FALSE(Resources::Exists<Stone>("deep"));
        EXPECT_THAT(Resources::LoadAll<Stone>("deep"), testing::ElementsAre(Resources::Load<Stone>("deep/B")));
    }
}
