/*
 * Plays one story against a server running as a separate process: a hero is made, his weapon is
 * taken off and put up for sale, the server is killed and started again, and the weapon comes
 * back. Client and server meet only over the connection, so every step waits until its effect
 * shows in the model.
 */
#include <gtest/gtest.h>

#include "ServerProcess.h"
#include "TemporaryFolder.h"
#include "client/core/player/PlayerModel.h"
#include "client/core/server/GameClient.h"
#include "client/core/server/ServerController.h"
#include "client/ui/DisconnectController.h"
#include "client/ui/UIObjects.h"
#include "common/equipment/CharacterEquipment.h"
#include "common/equipment/EEquipmentPlace.h"
#include "common/equipment/weapons/BaseWeapon.h"
#include "common/player/Player.h"
#include "common/player/goods/PlayerInventory.h"
#include "common/player/heroes/Character.h"
#include "common/player/heroes/HeroTypeData.h"
#include "common/player/shop/Lot.h"
#include "common/protocol/Serialization.h"
#include "platform/files/Credentials.h"
#include "platform/files/Folders.h"
#include "platform/files/Preferences.h"
#include "platform/time/FrameLoop.h"

namespace Trelvane::Client
{
    namespace
    {
        // The game's own client, and the server's own program.
        class RealServerTest : public testing::Test
        {
        protected:
            // The data folder is set before the preferences are deleted, so only the temporary
            // ones are touched. The server has to be started before the components that connect to
            // it, and the stored password is removed so that no earlier player is taken up.
            RealServerTest()
            {
                ::setenv("TRELVANE_KEYS", Folder.Path("keys").c_str(), 1);
                Folders::SetData(Folder.Path("data"));
                Preferences::DeleteAll();
                Credentials::Remove(ServerController::Password);
                Server.Start();
                auto& game = Object::Create("Game");
                game.AddComponent<ServerController>();
                game.AddComponent<PlayerModel>();
            }
            ~RealServerTest() override
            {
                ServerController::Game = nullptr;
                Folders::SetData("");
            }

            // Runs frames until the test holds, for at most 60 seconds of real time, since the
            // server does not follow the loop's clock. The last call gives the result its final
            // chance after the deadline.
            template <class Test>
            bool Until(Test test)
            {
                const auto end = std::chrono::steady_clock::now() + std::chrono::seconds(60);
                for (; !test() && std::chrono::steady_clock::now() < end; Loop.RunFrame())
                    std::this_thread::sleep_for(std::chrono::milliseconds(5));
                return test();
            }

            // Declared first because the server's path is built from it; members are destroyed in
            // reverse order, so the folder also outlives the server and the loop.
            TemporaryFolder Folder;
            ServerProcess Server{Folder.Path("data/server")};
            // With pauses of 5 ms, 60 seconds hold at most 12,000 frames, which is 1.2 seconds of
            // game time.
            FrameLoop Loop{0.0001f}; // the game does not get as far as its first screen
        };
    }

    TEST_F(RealServerTest, TheServerIsKilledAndTheClientGoesOnWhereItWas)
    {
        auto& model = *PlayerModel::I;
        ASSERT_TRUE(Until([&] { return model.Inventory != nullptr; }));
        const auto id = model.Player->_id;
        const auto& type = HeroTypeData::Heroes().front();
        model.CreateCharacter("Iva", type.Hero, type.Class, {});
        ASSERT_TRUE(Until([&] { return model.Character->Name == "Iva"; }));

        // Kept from before the sale: its id finds the item later, and its content is compared at
        // the end.
        const auto weapon = model.Character->Equipment->RightWeapon;
        ServerController::Game->SendUnWearEquipment(weapon->_id, EEquipmentPlace::RightHand);
        ASSERT_TRUE(Until([&] { return model.Inventory->HasItem(weapon->_id); }));
        model.SellItem(*weapon, weapon->Price, 100);
        // The lot appears once the server has answered; by then the item must have left the
        // inventory.
        ASSERT_TRUE(Until([&] { return model.Inventory->MyLots.size() == 1; }));
        EXPECT_FALSE(model.Inventory->HasItem(weapon->_id));

        // The new process gets the same data folder, so what the checks below find must have been
        // written there before the kill.
        Server.Kill();
        Server.Start();
        ASSERT_TRUE(Until([] { return UIObjects::Disconnect()->IsActive(); }));
        // The old inventory serves as a mark. Only when another object has taken its place has the
        // server sent its state again; without this wait the checks could pass on what the client
        // still remembered.
        const auto known = model.Inventory;
        UIObjects::Disconnect()->Close();
        ASSERT_TRUE(Until([&] { return model.Inventory != known; }));
        EXPECT_EQ(model.Player->_id, id);
        EXPECT_EQ(model.Character->Name, "Iva");
        // The weapon was taken off before the kill and must not be back in the hand.
        EXPECT_TRUE(model.Character->Equipment->RightWeapon->IsKulak());
        ASSERT_EQ(model.Inventory->MyLots.size(), 1u);

        model.GetItemBackFromAuction(*model.Inventory->MyLots.front());
        ASSERT_TRUE(Until([&] { return model.Inventory->MyLots.empty(); }));
        ASSERT_TRUE(model.Inventory->HasItem(weapon->_id));
        // Comparing the serialized forms covers the item's written values and not just its id.
        EXPECT_EQ(Serialization::ToJson(*model.Inventory->TryGetItem(weapon->_id)), Serialization::ToJson(*weapon));
    }
}
