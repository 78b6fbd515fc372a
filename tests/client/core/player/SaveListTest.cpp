/*
 * Builds a SaveList from three chests, passes it through the saver and checks that only the one
 * both open and still existing comes back.
 */
#include "client/core/player/SaveList.h"

#include "client/ClientFixture.h"
#include "client/base/chests/BoxController.h"

namespace Trelvane::Client
{
    using SaveListTest = ClientFixture;

    TEST_F(SaveListTest, OnlyOpenChestsAreKept)
    {
        std::vector<Link<BoxController>> boxes;
        for (const bool isOpen : {false, true, true})
        {
            boxes.push_back(&Object::Create().AddComponent<BoxController>());
            boxes.back()->IsOpen = isOpen;
            boxes.back()->GetTransform().SetPosition({static_cast<float>(boxes.size()), 0, 7});
        }
        // This chest is open but gone, and its link stays in the vector. The first is closed, so
        // only index 1 is left to be kept.
        boxes[2]->GetObject().DestroyNow();

        Saver::I->Save("terra_Box", SaveList(boxes));
        const auto kept = Saver::I->Load<SaveList>("terra_Box");
        ASSERT_TRUE(kept);
        EXPECT_EQ(kept->List.size(), 1u);
        EXPECT_TRUE(kept->List.at(boxes[1]->ToStringSaveName()));
    }
}
