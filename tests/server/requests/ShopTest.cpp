#include "common/equipment/BaseWeapon.h"
#include "common/equipment/CharacterEquipment.h"
#include "common/equipment/EEquipmentPlace.h"
#include "common/player/EBonus.h"
#include "common/player/EShopItem.h"
#include "common/player/Lootbox.h"
#include "common/player/Market.h"
#include "common/player/PlayerInventory.h"
#include "common/player/PremiumShop.h"
#include "common/protocol/BuyBonusCommand.h"
#include "common/protocol/EServerCommand.h"
#include "common/protocol/ListContainer.h"
#include "common/protocol/PlayerContainer.h"
#include "common/protocol/UseBonusRequest.h"
#include "server/ServerTest.h"

namespace Trelvane::Server
{
    class ShopTest : public ServerTest
    {
    protected:
        EErrorCode Change(TestClient& client, int change, ECurrency currency)
        {
            return Ask(client, OperationCode::ChangeCurrency, {{88, change}, {89, ToNumber(currency)}});
        }

        EErrorCode Command(TestClient& client, EServerCommand command)
        {
            return Ask(client, OperationCode::AddBonus, {{124, ToNumber(command)}});
        }

        int Money(TestClient& client, ECurrency currency) { return ProfileOf(client).Currencies.GetMoney(currency); }
    };

    TEST_F(ShopTest, MoneyComesOnlyForWhatWasPaid)
    {
        auto& boss = Play("boss"); // a developer, who gets what he asks for
        EXPECT_EQ(Change(boss, 500, ECurrency::Crystal), EErrorCode::Ok);

        auto& ann = Play("Ann");
        const int crystals = Money(ann, ECurrency::Crystal), gold = Money(ann, ECurrency::Gold);
        EXPECT_EQ(Change(ann, 5000, ECurrency::Gold), EErrorCode::OperationDenied);
        EXPECT_EQ(Change(ann, -crystals - 1, ECurrency::Crystal), EErrorCode::OperationFailed);
        EXPECT_EQ(Command(ann, EServerCommand::ClearInventory), EErrorCode::OperationDenied);
        EXPECT_EQ(AskWith(ann, OperationCode::BuyCurrency, CurrencyAmmout{ECurrency::Gold, -5}),
                  EErrorCode::OperationInvalid);
        EXPECT_EQ(Money(ann, ECurrency::Gold), gold);

        // Both halves of an exchange, as a shop card sends them; the second only once.
        const int bossGold = Money(boss, ECurrency::Gold);
        Server.reset();
        Settings.Developers.clear();
        Start();
        Reconnect(boss);
        EXPECT_EQ(Login(boss, "boss", "password"), EErrorCode::Ok);
        EXPECT_EQ(Change(boss, -99, ECurrency::Crystal), EErrorCode::Ok);
        EXPECT_EQ(Change(boss, 5000, ECurrency::Gold), EErrorCode::Ok);
        EXPECT_EQ(Change(boss, 5000, ECurrency::Gold), EErrorCode::OperationDenied);
        EXPECT_EQ(Money(boss, ECurrency::Gold), bossGold + 5000);
    }

    TEST_F(ShopTest, WhatIsBoughtIsPaidAndStored)
    {
        auto& boss = Play("boss");
        EXPECT_EQ(Ask(boss, OperationCode::UseShop, {{100, ToNumber(EShopItem::GoldPack5)}}),
                  EErrorCode::OperationFailed)
            << "too dear";
        EXPECT_EQ(Change(boss, 50'000, ECurrency::Crystal), EErrorCode::Ok);
        EXPECT_EQ(Ask(boss, OperationCode::UseShop, {{100, ToNumber(EShopItem::GoldPack5)}}), EErrorCode::Ok);
        const auto rich = ProfileOf(boss).Currencies;
        EXPECT_GE(rich.Gold, 150'000);

        EXPECT_EQ(Command(boss, EServerCommand::GetMarket), EErrorCode::Ok);
        const auto market = boss.Event<Market>(EventCode::Market);
        ASSERT_EQ(market.Items.size(), 4u);
        const auto cost = market.Items[0].GetMarketCost();
        EXPECT_EQ(Ask(boss, OperationCode::MarketBuy, {{112, 0}}), EErrorCode::Ok);
        EXPECT_EQ(Ask(boss, OperationCode::MarketBuy, {{112, 0}}), EErrorCode::OperationFailed) << "one each";
        EXPECT_EQ(Money(boss, cost.Currency), rich.GetMoney(cost.Currency) - cost.Ammount);
        EXPECT_EQ(Ask(boss, OperationCode::GetInventory), EErrorCode::Ok);
        EXPECT_EQ(
            boss.Event<PlayerInventory>(EventCode::UpdateInventory, EParameterCode::InventoryData).Equipments.size(),
            1u);

        EXPECT_EQ(AskWith(boss, OperationCode::BuyBonus, BuyBonusCommand(EBonus::ProgressExp, false)), EErrorCode::Ok);
        EXPECT_EQ(AskWith(boss, OperationCode::UseBonus, UseBonusRequest{EBonus::ProgressExp}), EErrorCode::Ok);
        EXPECT_TRUE(ProfileOf(boss).Bonuses.IsActive(EBonus::ProgressExp));

        EXPECT_EQ(Command(boss, EServerCommand::GetPremiumShop), EErrorCode::Ok);
        const auto offer = Network::Table{{100, ToNumber(EShopItem::ArchiPack)}};
        EXPECT_EQ(Ask(boss, OperationCode::UseShop, offer), EErrorCode::Ok);
        EXPECT_EQ(Command(boss, EServerCommand::GetPremiumShop), EErrorCode::Ok);
        EXPECT_EQ(Ask(boss, OperationCode::UseShop, offer), EErrorCode::OperationFailed) << "once a day";
    }

    TEST_F(ShopTest, PrizesOfABoxAreChosenWithinItsPoints)
    {
        auto& boss = Play("boss");
        EXPECT_EQ(Command(boss, EServerCommand::AddBigPrize), EErrorCode::Ok);
        EXPECT_EQ(Ask(boss, OperationCode::SelectLootbox, {{82, std::vector<int>{}}, {12, 0}}),
                  EErrorCode::OperationFailed)
            << "none is open";
        boss.Ask(OperationCode::GetLootboxes);
        ASSERT_TRUE(Until([&] { return boss.Reply(OperationCode::GetLootboxes); }));
        const auto* payload = Network::Find<Network::Bytes>(boss.Reply(OperationCode::GetLootboxes)->Parameters, 123);
        ASSERT_TRUE(payload);
        const auto boxes = Serialization::FromBsonA<ListContainer<Ref<Lootbox>>>(*payload);
        ASSERT_TRUE(boxes) << boxes.Error();
        ASSERT_EQ(boxes->List.size(), 1u);
        const auto& box = *boxes->List[0];

        EXPECT_EQ(Ask(boss, OperationCode::OpenLootbox, {{112, box._id}}), EErrorCode::Ok);
        const auto choose = [&](std::vector<int> ids) {
            return Ask(boss, OperationCode::SelectLootbox, {{82, std::move(ids)}, {12, 1'000'000}});
        };
        const int prize = box.Items.front().PrizeId;
        EXPECT_EQ(choose({prize, prize}), EErrorCode::OperationDenied) << "twice";
        EXPECT_EQ(choose({12345}), EErrorCode::OperationDenied) << "not in the box";
        const int gold = Money(boss, ECurrency::Gold);
        EXPECT_EQ(choose({}), EErrorCode::Ok);
        EXPECT_EQ(Money(boss, ECurrency::Gold), gold + box.GetPrizeMoney(0)) << "not what the client says";
        EXPECT_EQ(choose({}), EErrorCode::OperationFailed) << "it is gone";
    }

    TEST_F(ShopTest, WhatIsWornLeavesTheInventoryAndComesBack)
    {
        auto& boss = Play("boss");
        const auto gear = [&] { return boss.Event<PlayerContainer>(EventCode::EquipmentAndInventory); };
        const auto first = ProfileOf(boss).Characters[0]->Equipment->RightWeapon->_id;
        const int hand = ToNumber(EEquipmentPlace::RightHand);
        EXPECT_EQ(Ask(boss, OperationCode::TryUnwearEquipment, {{7, "another"}, {8, hand}}),
                  EErrorCode::OperationInvalid);
        EXPECT_EQ(Ask(boss, OperationCode::TryUnwearEquipment, {{7, first}, {8, hand}}), EErrorCode::Ok);
        EXPECT_FALSE(gear().Equipments->RightWeapon);
        EXPECT_TRUE(gear().Inventory->HasItem(first));
        EXPECT_EQ(Ask(boss, OperationCode::TryWearEquipment, {{7, first}, {8, hand}}), EErrorCode::Ok);
        EXPECT_EQ(gear().Equipments->RightWeapon->_id, first);
        EXPECT_FALSE(gear().Inventory->HasItem(first));
        EXPECT_EQ(Command(boss, EServerCommand::WeaponSwitch), EErrorCode::OperationFailed) << "there is no other";
    }
}
