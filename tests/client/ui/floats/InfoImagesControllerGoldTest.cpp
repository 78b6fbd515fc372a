/*
 * Creates a gold badge under an inactive parent and checks that Init sets its Gold nevertheless.
 */
#include "client/ui/floats/InfoImagesControllerGold.h"

#include "client/ClientFixture.h"
#include "client/terrain/triggers/TerraGold.h"
#include "common/terra/TerraTrigger.h"
#include "platform/input/Input.h"
#include "platform/interface/Interface.h"
#include "platform/scenes/Templates.h"

namespace Trelvane::Client
{
    using InfoImagesControllerGoldTest = ClientFixture;

    TEST_F(InfoImagesControllerGoldTest, ABadgeCanBeMadeWhileAPageHidesThemAll)
    {
        Input keys;
        Interface screen({1280, 720});
        auto& hidden = Object::Create();
        // Switched off before the badge is cloned under it, so the badge is not active at any
        // moment before Init and cannot rely on anything that waits for activation.
        hidden.SetActive(false);
        auto& nugget = Object::Create().AddComponent<TerraGold>();
        nugget.Trigger = MakeRef<TerraTrigger>();
        nugget.Trigger->Type = ETerraTrigger::TerraGold;
        nugget.Trigger->Stage = ETriggerStage::Danger;

        auto* badge = Clone(&Templates::Get<InfoImagesControllerGold>("UI/Floats/Harvest"), {.Parent = &hidden});
        badge->Init(nugget, nullptr);
        EXPECT_TRUE(badge->Gold);
    }
}
