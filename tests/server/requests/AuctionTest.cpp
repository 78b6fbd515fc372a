/*
 * Plays out the auction between several clients: publishing, searching, buying, taking back, and
 * the sales the server makes by itself as time passes. A search by an experienced player hands the
 * found lots to him for 600 seconds, and most tests turn on who holds a lot at that moment, so the
 * order of the searches matters. Newcomers find lots without holding them. Time moves only through
 * Pass, and the server's own sales are awaited with Until or driven by DoChores.
 */
#include "common/player/shop/Auction.h"
#include "common/equipment/EEquipmentType.h"
#include "common/equipment/modules/BaseModule.h"
#include "common/equipment/modules/BaseModuleType.h"
#include "common/equipment/modules/BaseModuleTypes.h"
#include "common/player/bonuses/EBonus.h"
#include "common/player/shop/Lot.h"
#include "common/player/shop/LotRequest.h"
#include "common/protocol/requests/UseBonusRequest.h"
#include "common/protocol/results/ListContainers.h"
#include "server/ServerTest.h"

namespace Trelvane::Server
{
    // Wraps the auction requests so that the tests read as a list of moves. Offer and Search also
    // check their own reply codes, while Publish and Buy answer the code, because tests expect
    // them to fail as well.
    class AuctionTest : public ServerTest
    {
    protected:
        using Lots = std::vector<Ref<Lot>>;

        // He is no newcomer.
        TestClient& Play(const std::string& name)
        {
            // Hides the Play of the base, and raises TotalDays to 36 so that this player's
            // searches hold lots. Tests that need a newcomer call ServerTest::Play by its full
            // name.
            auto& client = ServerTest::Play(name);
            Arrange(client, [](Profile& profile) { profile.Player->Results.TotalDays = 36; });
            return client;
        }

        EErrorCode Publish(TestClient& client, const std::string& piece, int price)
        {
            return Ask(client, OperationCode::PublishLot,
                       {{Key::EquipmentId, piece}, {Key::Money, price}, {Key::CurrencyValue, 100}});
        }

        // At its worth; answers the lot.
        Ref<Lot> Offer(TestClient& client, const Ref<BaseEquipment>& piece = Weapon())
        {
            // The default piece is evaluated anew at each call, so repeated offers do not put up
            // the same weapon twice. Giving comes first, since only a piece the client has can be
            // published, and Give answers the id that Publish needs.
            EXPECT_EQ(Publish(client, Give(client, piece), piece->Price), EErrorCode::Ok);
            return client.Event<LotsListContainer>(EventCode::UpdateAuction).Lots.at(0);
        }

        Lots Search(TestClient& client, EEquipmentType kind = EEquipmentType::Weapon,
                    std::vector<std::string> traits = {})
        {
            // The last field is true exactly when no traits are named, so a search without traits
            // asks for the whole kind.
            const LotRequest search{ListContainer(traits), kind, traits.empty()};
            EXPECT_EQ(AskWith(client, OperationCode::VidachaLots, search), EErrorCode::Ok);
            return client.Event<LotsListContainer>(EventCode::UpdateAuction).Lots;
        }

        EErrorCode Buy(TestClient& client, const Lot& lot)
        {
            // The id of the lot travels under EquipmentId, whereas UnpublishLot takes the same id
            // under LotId.
            return Ask(client, OperationCode::TryBuyLot, {{Key::EquipmentId, lot._id}});
        }
    };

    TEST_F(AuctionTest, APieceIsSoldOnceWhileItsSellerIsAway)
    {
        auto &ann = Play("Ann"), &bob = Play("Bob"), &eve = Play("Eve");
        const auto lot = Offer(ann);
        const int goneInto = 1234;
        // Notes on Ann's side what the piece went into. The number itself is arbitrary; it must
        // turn up in Bob's ledger after the sale and be gone from hers.
        Arrange(ann, [&](Profile& profile) { profile.Ledger->Craft.Made[lot->Entity->_id] = goneInto; });
        EXPECT_TRUE(Search(ann).empty()) << "her own";
        EXPECT_EQ(Ask(ann, OperationCode::Logout), EErrorCode::Ok);
        Give(eve, ECurrency::Gold, lot->Price);
        Give(bob, ECurrency::Gold, lot->Price - 1);

        // Bob must search before Eve: his search takes the lot, and hers then finds nothing
        // although she could pay.
        ASSERT_EQ(Search(bob).size(), 1u);
        EXPECT_TRUE(Search(eve).empty());
        EXPECT_EQ(Buy(eve, *lot), EErrorCode::OperationFailed) << "Bob holds it";
        EXPECT_EQ(Ask(eve, OperationCode::UnpublishLot, {{Key::LotId, lot->_id}}), EErrorCode::OperationFailed);
        EXPECT_EQ(Buy(bob, *lot), EErrorCode::OperationFailed) << "too dear";
        // He had one coin too few. Now he has twice the price, so the second purchase cannot fail
        // for want of money, and exactly one price must be left.
        Give(bob, ECurrency::Gold, 1 + lot->Price);
        EXPECT_EQ(Buy(bob, *lot), EErrorCode::Ok);
        EXPECT_EQ(Buy(bob, *lot), EErrorCode::OperationFailed);
        EXPECT_EQ(Money(bob), lot->Price);
        EXPECT_TRUE(InventoryOf(bob).HasItem(lot->Entity->_id));
        Arrange(bob,
                [&](Profile& profile)
                {
                    const auto* known = profile.Ledger->Craft.Made.TryGet(lot->Entity->_id);
                    EXPECT_TRUE(known && *known == goneInto) << "he may take it apart for as much as she";
                });

        // Bob's hand-out is over by now, so Eve's empty search shows that the lot is gone and not
        // merely held.
        Pass(600);
        EXPECT_TRUE(Search(eve).empty());
        // Drops what Ann was told while she published; otherwise the UpdateAuction read at the end
        // could be the one from her own Offer.
        ann.Events.clear();
        EXPECT_EQ(Login(ann, "Ann", "password"), EErrorCode::Ok);
        EXPECT_EQ(Money(ann), lot->Price);
        const auto left = InventoryOf(ann);
        EXPECT_TRUE(left.MyLots.empty() && left.Equipments.empty());
        Arrange(ann, [](Profile& profile)
                { EXPECT_TRUE(profile.Ledger->Craft.Made.empty()) << "only so many pieces are noted"; });
        ASSERT_EQ(AskWith(ann, OperationCode::GetTerra, GetTerraCommand{ProfileOf(ann).CurrentTerra}), EErrorCode::Ok);
        ASSERT_EQ(Command(ann, EServerCommand::GameStart), EErrorCode::Ok);
        const auto told = ann.Event<LotsListContainer>(EventCode::UpdateAuction).Lots;
        ASSERT_EQ(told.size(), 1u) << "she finds a letter about it";
        EXPECT_EQ(told[0]->Action, EItemCommand::Remove);
    }

    TEST_F(AuctionTest, WhoOnlyLooksKeepsNoLotFromTheOthers)
    {
        constexpr int handOut = 600, patience = 3;
        auto &ann = Play("Ann"), &bob = Play("Bob"), &eve = Play("Eve"), &newcomer = ServerTest::Play("Newcomer");
        const auto lot = Offer(ann);
        for (auto* buyer : {&bob, &eve, &newcomer})
            Give(*buyer, ECurrency::Gold, lot->Price);
        EXPECT_EQ(Search(newcomer).size(), 1u);
        // Eve searches three times and lets each hand-out lapse without buying. Each time the lot
        // is kept from Bob and cannot be bought by the newcomer.
        for (int i = 0; i < patience; ++i, Pass(handOut))
        {
            EXPECT_EQ(Search(eve).size(), 1u);
            EXPECT_TRUE(Search(bob).empty()) << "Eve holds it";
            EXPECT_EQ(Buy(newcomer, *lot), EErrorCode::OperationFailed);
        }
        // The fourth search still shows Eve the lot but no longer reserves it, which is why the
        // newcomer finds it too. Bob has wasted no hand-outs, so his search holds it again.
        EXPECT_EQ(Search(eve).size(), 1u);
        EXPECT_EQ(Search(newcomer).size(), 1u);
        Give(eve, ECurrency::Crystal, Auction::EndHandOutCost);
        EXPECT_EQ(Search(bob).size(), 1u);
        EXPECT_EQ(Buy(newcomer, *lot), EErrorCode::OperationFailed) << "Bob holds it";
        EXPECT_TRUE(Search(newcomer).empty());
        EXPECT_EQ(Ask(eve, OperationCode::EndVidacha), EErrorCode::Ok);
        EXPECT_EQ(Buy(newcomer, *lot), EErrorCode::OperationFailed) << "Eve gave back only what was hers";
        Pass(handOut);
        EXPECT_EQ(Search(newcomer).size(), 1u);
        EXPECT_EQ(Buy(newcomer, *lot), EErrorCode::Ok);
    }

    TEST_F(AuctionTest, WhatNobodyHasBoughtInADayIsSoldForAFairPrice)
    {
        auto& ann = PlayOnMap("Ann");
        const auto lot = Offer(ann);
        // Neither may go with the first lot: one asks half as much again as it is worth, the other
        // is offered at its worth, but that is a million.
        const auto dear = Weapon(), forged = Weapon();
        EXPECT_EQ(Publish(ann, Give(ann, dear), dear->Price * 3 / 2), EErrorCode::Ok);
        forged->Price = 1'000'000;
        Offer(ann, forged);
        const int gold = Money(ann);
        const auto left = [&] { return InventoryOf(ann).MyLots.size(); };
        // At 23 hours nothing has been sold; the last hour completes the day and sells the plain
        // lot alone, at its full price. A second day moves neither of the others.
        Pass(Times::Day - Times::Hour);
        EXPECT_EQ(left(), 3u);
        Pass(Times::Hour);
        EXPECT_TRUE(Until([&] { return left() == 2; }));
        EXPECT_EQ(Money(ann), gold + lot->Price);
        EXPECT_EQ(ann.Event<LotsListContainer>(EventCode::UpdateAuction).Lots.at(0)->State, ELotState::Buyed);
        Pass(Times::Day);
        EXPECT_EQ(left(), 2u);
    }

    TEST_F(AuctionTest, DearPiecesAreSoldOneAfterTheOtherWhateverTheyCost)
    {
        auto& ann = PlayOnMap("Ann");
        const auto left = [&]
        {
            // Drives the chores by hand. Until could not show that a count stays as it is, because
            // on a day without a sale its condition would hold at once.
            for (int second = 0; second < 3; ++second)
                Server->DoChores();
            return InventoryOf(ann).MyLots.size();
        };
        for (const int price : {30'000, 30'000, 2'000'000'000}) // of 10,000 a day
        {
            const auto piece = Weapon();
            piece->Price = price;
            Offer(ann, piece);
        }
        // At 10,000 a day a piece of 30,000 takes three days, and the second begins only when the
        // first is gone: sales fall on days 3 and 6. The last would need 200,000 days, so it stays
        // through day 9.
        for (const size_t expected : {3U, 3U, 2U, 2U, 2U, 1U, 1U, 1U, 1U})
        {
            Pass(Times::Day);
            EXPECT_EQ(left(), expected);
        }
    }

    TEST_F(AuctionTest, AdvertisingHurriesPlainPiecesOnly)
    {
        auto& ann = PlayOnMap("Ann");
        Arrange(ann, [](Profile& profile) { profile.Player->Bonuses.Add(EBonus::PAuctionAdvertising, 1); });
        Offer(ann);
        const auto dear = Weapon();
        dear->Price = 11'000;
        Offer(ann, dear);
        ASSERT_EQ(AskWith(ann, OperationCode::UseBonus, UseBonusRequest{EBonus::PAuctionAdvertising}), EErrorCode::Ok);
        // Half an hour is enough for the plain lot, which otherwise takes a day. The one of 11,000
        // is still there, though the bonus was used after both had been put up.
        Pass(Times::Hour / 2);
        for (int second = 0; second < 3; ++second)
            Server->DoChores();
        const auto lots = InventoryOf(ann).MyLots;
        ASSERT_EQ(lots.size(), 1U);
        EXPECT_EQ(lots[0]->Price, dear->Price);
    }

    TEST_F(AuctionTest, APurchaseMakesUpForOneSearchInVain)
    {
        constexpr int handOut = 600;
        auto &ann = Play("Ann"), &bob = Play("Bob"), &eve = Play("Eve");
        const auto lot = Offer(ann);
        Offer(ann);
        // Eve starts with 3 HandOuts, the number of fruitless searches after which a searcher no
        // longer holds what she finds.
        Arrange(eve, [](Profile& profile) { profile.Ledger->HandOuts = 3; });
        Give(eve, ECurrency::Gold, lot->Price);
        EXPECT_EQ(Search(eve).size(), 2u);
        EXPECT_EQ(Buy(eve, *lot), EErrorCode::Ok);
        // The purchase wins back one search: the next one keeps the remaining lot from Bob, and
        // the one after that does not.
        for (const bool isKept : {true, false})
        {
            Pass(handOut);
            EXPECT_EQ(Search(eve).size(), 1u);
            EXPECT_EQ(Search(bob).empty(), isKept);
        }
    }

    TEST_F(AuctionTest, NewcomersBuyOneDearPieceADayOfEachSeller)
    {
        constexpr int price = 12'000;
        auto &ann = Play("Ann"), &bob = ServerTest::Play("Bob");
        for (int i = 0; i < 2; ++i)
        {
            const auto piece = Weapon();
            piece->Price = price;
            Offer(ann, piece);
        }
        // Gold for both, so the second refusal is not about money. It answers OperationDenied,
        // where a purchase he cannot pay for answers OperationFailed.
        Give(bob, ECurrency::Gold, 2 * price);
        const auto lots = Search(bob);
        ASSERT_EQ(lots.size(), 2u);
        EXPECT_EQ(Buy(bob, *lots[0]), EErrorCode::Ok);
        EXPECT_EQ(Buy(bob, *lots[1]), EErrorCode::OperationDenied);
    }

    TEST_F(AuctionTest, ASaleThatCannotBeStoredHappensToNeither)
    {
        auto &ann = Play("Ann"), &bob = Play("Bob");
        const auto lot = Offer(ann);
        Give(bob, ECurrency::Gold, lot->Price);
        ASSERT_EQ(Search(bob).size(), 1u);

        // The buyer is written first; then the disk is full.
        auto& database = Server->In().Database;
        // The trigger strikes only documents owned by the seller, so the buyer's write goes
        // through before the sale breaks. RAISE(ABORT) undoes just the failing statement; the
        // buyer's part has to be rolled back by the server. The joined string lives until the end
        // of the full expression, so its c_str() stays valid for the call.
        database.Execute(("CREATE TRIGGER diskFull BEFORE INSERT ON documents WHEN new.owner = '" + lot->OwnerId +
                          "' BEGIN SELECT RAISE(ABORT, 'the disk is full'); END")
                             .c_str());
        EXPECT_EQ(Buy(bob, *lot), EErrorCode::InternalServerError);
        EXPECT_EQ(Money(bob), lot->Price);
        EXPECT_EQ(Money(ann), 0);
        EXPECT_FALSE(InventoryOf(bob).HasItem(lot->Entity->_id));

        database.Execute("DROP TRIGGER diskFull");
        // The same request works once the trigger is gone: the failed attempt has used up neither
        // the lot nor Bob's hold on it.
        EXPECT_EQ(Buy(bob, *lot), EErrorCode::Ok);
        EXPECT_TRUE(Until([&] { return ann.Event<PlayerCurrencies>(EventCode::Currency).Gold == lot->Price; }));
    }

    TEST_F(AuctionTest, ALotThatIsHandedOutComesBackWhenThatIsOver)
    {
        auto &ann = Play("Ann"), &bob = Play("Bob");
        const auto lot = Offer(ann);
        Give(bob, ECurrency::Gold, lot->Price);
        ASSERT_EQ(Search(bob).size(), 1u);
        // Bob's search came first, so the request is accepted but only marks the lot TakeBack.
        // Until his time is over the piece is neither in Ann's equipment nor off her list.
        EXPECT_EQ(Ask(ann, OperationCode::UnpublishLot, {{Key::LotId, lot->_id}}), EErrorCode::Ok);
        const auto waiting = InventoryOf(ann);
        EXPECT_TRUE(waiting.Equipments.empty());
        ASSERT_EQ(waiting.MyLots.size(), 1u);
        EXPECT_EQ(waiting.MyLots[0]->State, ELotState::TakeBack);
        EXPECT_EQ(waiting.MyLots[0]->Pokazi, 1);

        Pass(600);
        // After 600 seconds Bob can neither buy nor find it, and the piece returns to Ann by
        // itself, without a second request.
        EXPECT_EQ(Buy(bob, *lot), EErrorCode::OperationFailed);
        EXPECT_TRUE(Search(bob).empty());
        ASSERT_TRUE(Until(
            [&]
            {
                return ann.Event<LotsListContainer>(EventCode::UpdateAuction).Lots.at(0)->Action ==
                       EItemCommand::Remove;
            }));
        EXPECT_TRUE(InventoryOf(ann).HasItem(lot->Entity->_id));
    }

    TEST_F(AuctionTest, ASearchFindsWhatItNamesAndTheNextOneCostsCrystals)
    {
        auto &ann = Play("Ann"), &bob = Play("Bob"), &eve = Play("Eve");
        const auto& moduleType = *BaseModuleTypes::ModulesList().front();
        const auto module = Offer(ann, moduleType.ToModule(ERarety::Regular, 100));
        Offer(ann, Weapon(BaseWeaponTypes::Goliath()));
        const auto sword = Offer(ann, Weapon(BaseWeaponTypes::Gladiator()));
        const auto endHandOut = [&] { return Ask(bob, OperationCode::EndVidacha); };

        // A search that finds nothing starts no hand-out, so Bob may search again at once.
        EXPECT_TRUE(Search(bob, EEquipmentType::Armor).empty());
        auto found = Search(bob, EEquipmentType::Module, {NameOf(moduleType.ImpactType)});
        ASSERT_EQ(found.size(), 1u);
        // Asks for weapons and gets the module: while a hand-out runs, a search answers what he
        // holds, whatever it names.
        EXPECT_EQ(Search(bob).at(0)->_id, module->_id) << "he still holds it";
        EXPECT_EQ(endHandOut(), EErrorCode::OperationFailed);
        // Without crystals he cannot end it early. Of the 10 given now the first end takes 5, and
        // the other 5 are enough for the second one below.
        Give(bob, ECurrency::Crystal, 10);
        EXPECT_EQ(endHandOut(), EErrorCode::Ok);
        EXPECT_EQ(Money(bob, ECurrency::Crystal), 5);
        EXPECT_EQ(Search(eve, EEquipmentType::Module).size(), 1u);

        found = Search(bob, EEquipmentType::Weapon, {sword->Name});
        ASSERT_EQ(found.size(), 1u);
        EXPECT_EQ(found[0]->_id, sword->_id);
        EXPECT_EQ(endHandOut(), EErrorCode::Ok);

        // Advertising counts for lots that stand already, and outweighs having been shown.
        Offer(eve);
        Arrange(ann, [](Profile& profile) { profile.Player->Bonuses.Add(EBonus::PAuctionAdvertising, 1); });
        EXPECT_EQ(AskWith(ann, OperationCode::UseBonus, UseBonusRequest{EBonus::PAuctionAdvertising}), EErrorCode::Ok);
        // Three weapons stand: two of Ann's and one of Eve's. Gladiator has been shown to Bob
        // once, so it comes after Goliath, but Ann's advertising still puts it before Eve's
        // unshown piece, hence index 1.
        found = Search(bob);
        ASSERT_EQ(found.size(), 3u);
        EXPECT_EQ(found[1]->_id, sword->_id);
    }

    TEST_F(AuctionTest, WhatCannotBePutUp)
    {
        auto& ann = Play("Ann");
        const auto piece = Weapon(), locked = Weapon();
        locked->State = EEquipmentState::Locked;
        const int worth = piece->Price;
        Give(ann, piece);
        // The price must lie between a floor above 74 percent of the worth and twice the worth.
        // Both ends are probed: 2 * worth + 1 fails here, and exactly 2 * worth is accepted below.
        for (const int price : {-5, 0, worth * 74 / 100, worth * 2 + 1})
            EXPECT_EQ(Publish(ann, piece->_id, price), EErrorCode::OperationFailed) << price;
        EXPECT_EQ(Publish(ann, Give(ann, locked), locked->Price), EErrorCode::OperationFailed);
        EXPECT_EQ(Publish(ann, piece->_id, worth * 2), EErrorCode::Ok);
        EXPECT_EQ(Publish(ann, piece->_id, worth), EErrorCode::OperationFailed) << "it is up already";
        // One lot is up already, so five more make six, which is the most a player may have; the
        // seventh is refused at a fair price.
        for (int i = 1; i < 6; ++i)
            Offer(ann);
        const auto seventh = Weapon();
        EXPECT_EQ(Publish(ann, Give(ann, seventh), seventh->Price), EErrorCode::OperationFailed);
    }
}
