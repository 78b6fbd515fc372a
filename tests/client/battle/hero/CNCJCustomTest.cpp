#include "client/battle/hero/CNCJCustom.h"

#include "client/terrain/view/CameraSystem.h"
#include "platform/interface/TestScreen.h"
#include "platform/interface/TextInput.h"
#include "platform/interface/Widgets.h"

namespace Trelvane::Client
{
    using CNCJCustomTest = TestScreen;

    // The world goes on beside the field in which he looks for a player by name.
    TEST_F(CNCJCustomTest, LettersThatAreWrittenDoNotSteerTheHero)
    {
        Object::Create("stick").AddComponent<CNCJCustom>();
        auto& name = Widgets::Add<TextInput>(Top, "Name");
        Keys.Add({.Kind = InputEvent::EKind::KeyDown, .Key = EKey::W});
        Frame(2);
        EXPECT_TRUE(CameraSystem::IsJoisticMove);
        name.Activate();
        Frame();
        EXPECT_FALSE(CameraSystem::IsJoisticMove);
    }
}
