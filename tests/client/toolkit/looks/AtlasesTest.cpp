/*
 * Checks that the template with the game's looks comes with its sprites and materials assigned,
 * and that pictures can then be found by currency or by name. A resource forgotten in the template
 * is reported by the name of its field.
 */
#include "client/toolkit/looks/Atlases.h"

#include "base/Records.h"
#include "client/core/player/PlayerModel.h"
#include "client/core/server/GameClient.h"
#include "client/core/server/ServerController.h"
#include "client/toolkit/looks/ImageExt.h"
#include "client/toolkit/looks/Materials.h"
#include "client/ui/floats/UIImages.h"
#include "common/player/goods/ECurrency.h"
#include "platform/objects/Clone.h"
#include "platform/scenes/Templates.h"
#include "platform/time/FrameLoop.h"

namespace Trelvane::Client
{
    namespace
    {
        // The names of the resources that nobody has given it.
        template <class T>
        std::string EmptyFields(T& component)
        {
            // Goes through the fields by their type records, so a new one is checked without a
            // change here. Of the kind Other, those still zero are collected by name, and an empty
            // result means that nothing is missing.
            std::string names;
            for (const auto& field : TypeOf<T>().AsRecord().Fields())
                if (field.Type->Kind == EKind::Other && field.Type->AsOther().IsZero(field.In(&component)))
                    names += std::string(field.Name) + " ";
            return names;
        }
    }

    TEST(AtlasesTest, TheGameStartsWithAllItsPicturesAndMaterials)
    {
        const FrameLoop loop(0.1F);
        Clone(Templates::Find("Looks"));
        // Both are dereferenced below, so the test has to end here if the template didn't set
        // them.
        ASSERT_TRUE(Sprites::I && Materials::I);
        EXPECT_EQ(EmptyFields(*Sprites::I), "");
        EXPECT_EQ(EmptyFields(*Materials::I), "");

        ServerController::Game = MakeRef<GameClient>();
        Object::Create().AddComponent<PlayerModel>();
        Object::Create("Without atlases").AddComponent<UIImages>();
        EXPECT_TRUE(ImageExt::GetSprite(ECurrency::Gold));
        EXPECT_TRUE(ImageExt::LoadA("NoSprite"));
        EXPECT_TRUE(ImageExt::LoadS("Clan"));
        // The atlases are static and are let go here, so that they don't outlast this test and
        // reach the next one.
        ImageExt::IcoAtlas = ImageExt::MainAtlas = ImageExt::SocialAtlas = nullptr;
    }
}
