/*
 * Plays a smith against the test server and checks what crafting gives and what it costs: quests,
 * hired heroes, armour boards, furnaces, weapons and dismantling. A test sets up a player with
 * known gold, crystals and elements, sends the requests a client would send, and compares the
 * purse and inventory afterwards. Order counts, because the outcome of a request depends on the
 * screen that was reported, the fee that was paid and the elements that were laid before it. Many
 * tests send a request twice, as a client does when the answer was lost, and expect it to be paid
 * for and rewarded once.
 */
#include "common/craft/BaseCustomReciept.h"
#include "common/craft/BaseElementArmor.h"
#include "common/craft/BaseQuestReciept.h"
#include "common/craft/EndRecieptTypeE.h"
#include "common/equipment/ArmorPart.h"
#include "common/equipment/BaseArmor.h"
#include "common/equipment/modules/BaseElement.h"
#include "common/equipment/modules/BaseElementType.h"
#include "common/equipment/modules/BaseElementTypes.h"
#include "common/equipment/weapons/CraftWeapon.h"
#include "common/player/craft/ArmorCraft.h"
#include "common/player/craft/PlayerCraft.h"
#include "common/player/craft/QuestLine.h"
#include "common/player/craft/RecipeBook.h"
#include "common/player/craft/WeaponCraft.h"
#include "common/protocol/results/DestroyEquipmentResult.h"
#include "server/ServerTest.h"

namespace Trelvane::Server
{
    using enum EErrorCode;

    // The helpers wrap one request each and return its error code, so a test can expect a refusal
    // as easily as a success. Show and PayFee check their own requests instead, as they only
    // prepare the ground.
    class CraftTest : public ServerTest
    {
    protected:
        using Key = EParameterCode;

        static constexpr const char* Iron = "MetallRed";
        // A board takes 8 elements, so the stock of 20 is enough for two: 12 are left after the
        // first and 4 after the second. The tests write these amounts as Stock - 8 and Stock - 16.
        static constexpr int Purse = 5000, Stock = 20;

        TestClient& Smith(const std::string& name = "Ann")
        {
            auto& client = Play(name);
            Arrange(client,
                    [](Profile& profile)
                    {
                        profile.Player->Currencies.Gold = Purse;
                        profile.Player->Currencies.Crystals = 30;
                        // Cleared before the iron is added, so that the counts are exact: tests
                        // that expect one weapon or one armour would otherwise also count whatever
                        // a new player starts with.
                        profile.Inventory->Clear();
                        profile.Inventory->TryAddToInventory(
                            MakeRef<BaseElement>(BaseElementTypes::Type(Iron)->GetNewElement(Stock)));
                    });
            return client;
        }

        void Show(TestClient& client, EScreen screen, ESubScreen page = ESubScreen::None)
        {
            EXPECT_EQ(AskWith(client, OperationCode::GameStatus, GameState{screen, page}), Ok);
        }

        // The sign of the count depends on the operation. With ChangeCurrency a negative count
        // takes money and a positive one asks for it, but with BuyCraftMelt a positive count is
        // the price paid and a negative one is refused.
        EErrorCode Pay(TestClient& client, OperationCode code, int count, ECurrency currency = ECurrency::Gold)
        {
            // The currency is widened to int32_t so that it travels as a plain 32-bit number,
            // whatever type lies under the enum.
            return Ask(
                client, code,
                {{ToNumber(Key::CurrencyValue), count}, {ToNumber(Key::CurrencyType), int32_t{ToNumber(currency)}}});
        }

        // Whatever page of the hero menu is open: it tells the one that it was entered by.
        void PayFee(TestClient& client)
        {
            // The order matters: the fee is paid in the hero menu, and the craft screen is opened
            // after it, since that is where the tests ask for the refund.
            Show(client, EScreen::InnerUI, ESubScreen::InnerCraftTasks);
            EXPECT_EQ(Pay(client, OperationCode::ChangeCurrency, -ArmorCraft::Fee), Ok);
            Show(client, EScreen::CraftUI);
        }

        // The quantity is what remains, not what is taken: with 20 in stock, 12 means that 8 were
        // laid. A later, higher number takes some of them back.
        EErrorCode LeaveIron(TestClient& client, int left)
        {
            return Ask(client, OperationCode::RemoveElement, {{Key::ElementId, Iron}, {Key::Quantity, left}});
        }

        // Sends the whole recipe together with the way it ended. The same object may be sent
        // again, and it then carries the same id, which is how the tests repeat a request.
        EErrorCode End(TestClient& client, const Ref<BaseReciept>& recipe, EndRecieptTypeE how)
        {
            return Ask(client, OperationCode::EndReciept,
                       {{ToNumber(Key::RecieptData), Serialization::ToBsonA(recipe)},
                        {ToNumber(Key::EndRecieptTypes), int32_t{ToNumber(how)}}});
        }

        EErrorCode Keep(TestClient& client, const Ref<BaseReciept>& board)
        {
            // Despite the name of its key the board goes as BSON, just as it does in End.
            return Ask(client, OperationCode::SaveReciept,
                       {{ToNumber(Key::RecieptJson), Serialization::ToBsonA(board)}});
        }

        // The hammers are sent as the steps of the quest, and they come back as Hammers in the
        // list of the best players.
        EErrorCode Win(TestClient& client, const std::string& name, int hammers)
        {
            const auto quest = MakeRef<BaseQuestReciept>();
            quest->Name = name;
            quest->Steps = hammers;
            return End(client, quest, EndRecieptTypeE::EndFilled);
        }

        // Eight elements of this kind lie on it.
        static Ref<BaseCustomReciept> BoardOf(const std::string& name, const std::string& kind = Iron)
        {
            // A clone, because the board is changed below and the recipe book has to stay as it
            // was for the next caller.
            const auto board =
                MakeRef<BaseCustomReciept>(Serialization::DeepClone(*RecipeBook::Find<BaseCustomReciept>(name)));
            // With an id of its own each board counts as a new piece of work. Without it a second
            // board could pass for a repeat of the first.
            board->NewId();
            // Stays iron even when the board is filled with another kind, so a test can send a
            // board whose elements differ from its list.
            board->ElementsList = {Iron};
            for (int y = 0; y < 8; ++y)
                (board->StageList[0]->Elements[5][y] = MakeRef<Element>())->ID = kind;
            return board;
        }

        // A set that waits for the furnaces.
        Ref<BaseArmor> GiveScheme(TestClient& client)
        {
            // The caller keeps this object as the picture of the armour before melting, and finds
            // the player's own one by its _id.
            const auto scheme =
                MakeRef<BaseArmor>(EArmorType::Light, ERarety::Rare, 90, EArmorStructure::Metall, EHeroRace::Admar);
            scheme->IsScheme = true;
            Give(client, scheme);
            return scheme;
        }

        int IronOf(TestClient& client) { return InventoryOf(client).GetElementForce(Iron)->Quantity; }
    };

    TEST_F(CraftTest, AQuestGivesItsPrizeOnceAndTheLastOfAChainOpensTheNext)
    {
        // Bob wins nothing at first, so he shows what a player has without the prize.
        auto &ann = Smith(), &bob = Smith("Bob");
        EXPECT_NE(Win(ann, "Quest1_1", 5), Ok) << "not open";
        EXPECT_NE(Win(ann, "Quest9_99", 5), Ok);

        ASSERT_EQ(Win(ann, "Quest0_1", 0), Ok);
        const auto perks = ProfileOf(ann).NoneInventoryItems.size();
        EXPECT_GT(perks, ProfileOf(bob).NoneInventoryItems.size());
        // A quest may be won again and the answer is still Ok, but it brings no experience and no
        // second prize.
        ASSERT_EQ(Win(ann, "Quest0_1", 0), Ok);
        EXPECT_EQ(Replied<CraftResult>(Key::EndReciept).Experience, 0);
        EXPECT_EQ(ProfileOf(ann).NoneInventoryItems.size(), perks);

        ASSERT_EQ(Win(ann, "Quest0_2", 1), Ok);
        // Two of the three quests are not enough. Quest1_1 appears with Quest0_3, the last of its
        // chain.
        EXPECT_FALSE(ProfileOf(ann).QuestReciepts.contains("Quest1_1"));
        ASSERT_EQ(Win(ann, "Quest0_3", 6), Ok);
        EXPECT_EQ(Win(ann, "Quest1_1", 5), Ok);

        // He has not won the two quests before it, so those of the first chain can be played in
        // any order.
        ASSERT_EQ(Win(bob, "Quest0_3", 9), Ok);
        ASSERT_EQ(Win(bob, "Quest0_3", 2), Ok) << "his best stays";
        const auto top = Server->In().CraftTops.Get("Quest0_3", ProfileOf(ann)._id).TopPlayers;
        ASSERT_GE(top.size(), 2u);
        EXPECT_EQ(top.front().Hammers, 6) << "the asker comes first";
        EXPECT_EQ(top.front().Position, 1);
    }

    TEST_F(CraftTest, TheFirstTwoQuestsBringAWeapon)
    {
        auto& ann = Smith();
        // Asks for the prize of side 0. It is refused after one quest, given after the second, and
        // refused again once it was taken.
        const auto take = [&]
        { return Ask(ann, OperationCode::TakeShieldPrize, {{ToNumber(Key::ShieldProgressSide), int32_t{0}}}); };
        ASSERT_EQ(Win(ann, "Quest0_1", 0), Ok);
        EXPECT_NE(take(), Ok) << "the wing is not full";
        ASSERT_EQ(Win(ann, "Quest0_2", 1), Ok);
        EXPECT_EQ(take(), Ok);
        EXPECT_EQ(InventoryOf(ann).OfType<BaseWeapon>().size(), 1u);
        EXPECT_NE(take(), Ok);
    }

    TEST_F(CraftTest, AHiredHeroCostsHisPriceAndThoseWhoAreFreeMustRest)
    {
        auto& ann = Smith();
        const auto hire = [&](const char* name) { return Ask(ann, OperationCode::CraftBuyHero, {{Key::Id, name}}); };
        EXPECT_EQ(hire("hero2"), Ok);
        EXPECT_EQ(Command(ann, EServerCommand::UseCraftArmor), Ok);
        // The hired hero has to be there before his armour is used, so the hire comes first. Of
        // the 30 crystals 10 are left, and that no longer pays for a second hire.
        EXPECT_EQ(ProfileOf(ann).Craft->Armor, 1);
        EXPECT_NE(hire("hero2"), Ok) << "too dear now";
        EXPECT_EQ(Money(ann, ECurrency::Crystal), 10);

        EXPECT_NE(hire("hero1"), Ok) << "of a higher level";
        // This hero is bound to a level and to a rest, not to the crystals: the 10 that are left
        // do not keep him from being hired twice.
        Arrange(ann, [](Profile& profile) { profile.Player->Characters[0]->Level = 10; });
        EXPECT_EQ(hire("hero1"), Ok);
        EXPECT_NE(hire("hero1"), Ok);
        // One more than the rest itself, so that the test does not stand on its very edge.
        Pass(QuestLine::HeroRest + 1);
        EXPECT_EQ(hire("hero1"), Ok);
    }

    TEST_F(CraftTest, OnlyAPaidFeeIsRefundedAndOnlyOnce)
    {
        auto& ann = Smith();
        Show(ann, EScreen::CraftUI);
        // No fee was paid yet, so the purse must not change. The answer is not looked at here, as
        // the money tells the result.
        Pay(ann, OperationCode::ChangeCurrency, ArmorCraft::Refund);
        EXPECT_EQ(Money(ann), Purse);

        PayFee(ann);
        // An amount that is not the refund gives nothing, and it does not use up the refund
        // either: the next request still gets it.
        Pay(ann, OperationCode::ChangeCurrency, 9999);
        Pay(ann, OperationCode::ChangeCurrency, ArmorCraft::Refund);
        EXPECT_EQ(Money(ann), Purse - ArmorCraft::Fee + ArmorCraft::Refund);

        PayFee(ann);
        const int left = Money(ann);
        // Saving ends the visit without a charge of its own, because the fee was already taken by
        // PayFee.
        EXPECT_EQ(End(ann, BoardOf("Admar_Light"), EndRecieptTypeE::SaveReciept), Ok);
        EXPECT_EQ(Money(ann), left) << "a board that is put aside was paid for";

        Show(ann, EScreen::InnerUI);
        // The same sum as the fee, but followed by a preview of the recipes, so it does not count
        // as one. The refund is refused and the purse stays a whole fee lower.
        Pay(ann, OperationCode::ChangeCurrency, -ArmorCraft::Fee);
        Command(ann, EServerCommand::GetReceptsPreview); // the craft's page opens: that was for something else
        Show(ann, EScreen::CraftUI);
        Pay(ann, OperationCode::ChangeCurrency, ArmorCraft::Refund);
        EXPECT_EQ(Money(ann), left - ArmorCraft::Fee);
    }

    // The client tells how it lies while it is played: the game may end at any time.
    TEST_F(CraftTest, ABoardThatIsKeptCostsNoMoreThanOneThatIsNot)
    {
        auto& ann = Smith();
        const auto board = BoardOf("Admar_Light");
        PayFee(ann);
        EXPECT_EQ(Keep(ann, board), Ok);
        Pay(ann, OperationCode::ChangeCurrency, ArmorCraft::Refund);
        // The second request must add nothing. The first one also removes the kept board, which is
        // why the list of recipes is empty below.
        Pay(ann, OperationCode::ChangeCurrency, ArmorCraft::Refund);
        EXPECT_EQ(Money(ann), Purse - ArmorCraft::Fee + ArmorCraft::Refund) << "it was left untouched";
        EXPECT_TRUE(InventoryOf(ann).Reciepts.empty());

        const int purse = Money(ann);
        PayFee(ann);
        EXPECT_EQ(Keep(ann, board), Ok);
        // The stock goes 20, 12, 17, 20 and 12 again. Iron comes back when moves are undone, but a
        // claim of 120 stops at the 20 he began with.
        EXPECT_EQ(LeaveIron(ann, Stock - 8), Ok);
        EXPECT_EQ(LeaveIron(ann, Stock - 3), Ok) << "five moves were taken back";
        EXPECT_EQ(IronOf(ann), Stock - 3);
        EXPECT_EQ(LeaveIron(ann, Stock + 100), Ok);
        EXPECT_EQ(IronOf(ann), Stock) << "no more than he had laid";
        EXPECT_EQ(LeaveIron(ann, Stock - 8), Ok);
        EXPECT_EQ(Keep(ann, board), Ok);
        // The fee and the 8 elements were taken while the board was being played, so finishing it
        // must not take them again.
        EXPECT_EQ(End(ann, board, EndRecieptTypeE::EndReciept), Ok);
        EXPECT_EQ(IronOf(ann), Stock - 8);
        EXPECT_EQ(Money(ann), purse - ArmorCraft::Fee);
        EXPECT_TRUE(InventoryOf(ann).Reciepts.empty());
    }

    // The next one is not kept before its obstacles lie there.
    TEST_F(CraftTest, ARefundForANewBoardSparesTheOneOfTheLastVisit)
    {
        auto& ann = Smith();
        PayFee(ann);
        // This board was paid for on the first visit and is still kept when the second begins.
        ASSERT_EQ(Keep(ann, BoardOf("Admar_Light")), Ok);
        Command(ann, EServerCommand::GetReceptsPreview); // the game has ended meanwhile
        PayFee(ann);
        Pay(ann, OperationCode::ChangeCurrency, ArmorCraft::Refund);
        // The refund belongs to the second fee. If it removed the kept board, the player would
        // lose what he had paid for with the first.
        EXPECT_EQ(InventoryOf(ann).Reciepts.size(), 1U);
        EXPECT_EQ(Money(ann), Purse - 2 * ArmorCraft::Fee + ArmorCraft::Refund);
    }

    TEST_F(CraftTest, AnArmourIsMadeOnceAndOfWhatWasPaid)
    {
        auto& ann = Smith();
        // Both refusals must also be free of charge, as the sums at the end of the first part
        // leave room for one fee and 8 elements only.
        EXPECT_NE(End(ann, BoardOf("Admar_Heavy"), EndRecieptTypeE::EndReciept), Ok) << "not open yet";
        EXPECT_NE(End(ann, BoardOf("Admar_Light", "CrystalBlue"), EndRecieptTypeE::EndReciept), Ok) << "never held";

        const auto board = BoardOf("Admar_Light");
        board->Red = board->PartsPosition[0]->Base = 1'000'000;
        // He reports 3 elements laid while the board holds 8. The other 5 are taken when it is
        // finished, so 12 remain and not 17.
        EXPECT_EQ(LeaveIron(ann, Stock - 3), Ok);
        EXPECT_EQ(End(ann, board, EndRecieptTypeE::EndReciept), Ok);
        EXPECT_EQ(End(ann, board, EndRecieptTypeE::EndReciept), Ok) << "the answer was lost";
        const auto armors = InventoryOf(ann).OfType<BaseArmor>();
        ASSERT_EQ(armors.size(), 1u);
        EXPECT_TRUE(armors[0]->IsScheme);
        // The board declared a million, yet the armour stays under a thousand: what it is made of
        // decides, not the numbers that were sent.
        EXPECT_LT(armors[0]->Durability() + armors[0]->FireShield, 1000);
        EXPECT_EQ(IronOf(ann), Stock - 8);
        // PayFee was not called, so the fee is charged at the end, and once for both requests.
        EXPECT_EQ(Money(ann), Purse - ArmorCraft::Fee);

        // The 8 iron are laid beforehand, from 12 down to 4. They cover the 8 MetallBlue on the
        // board, though he holds none of that kind, and nothing more is taken.
        EXPECT_EQ(LeaveIron(ann, Stock - 16), Ok);
        EXPECT_EQ(End(ann, BoardOf("Admar_Light", "MetallBlue"), EndRecieptTypeE::EndReciept), Ok) << "recoloured";
        EXPECT_EQ(IronOf(ann), Stock - 16);
    }

    TEST_F(CraftTest, AnArmourKeepsWhatItsPiecesAddAndNoPartPaysForAnother)
    {
        constexpr int OfAPiece = 506, OfElements = 25;
        // The same board is sent by two players. Ann owns a chest piece that accounts for the 506,
        // and Bob has nothing but the elements.
        for (const bool hasPiece : {true, false})
        {
            auto& smith = Smith(hasPiece ? "Ann" : "Bob");
            const auto piece = MakeRef<BaseElementArmor>();
            piece->PartType = EPartArmor::Chest;
            piece->CurrentStat = EStat::Durability;
            Arrange(smith,
                    [&](Profile& profile)
                    {
                        if (hasPiece)
                            profile.Player->Craft->ArmorParts = {piece};
                    });
            const auto board = BoardOf("Admar_Light");
            for (const auto& part : board->PartsPosition)
                part->Base = OfElements;
            board->PartsPosition[0]->Base = OfAPiece;
            ASSERT_EQ(End(smith, board, EndRecieptTypeE::EndReciept), Ok);
            const auto armor = InventoryOf(smith).OfType<BaseArmor>().at(0);
            // Compares two booleans, so it demands equality for Ann and inequality for Bob. His
            // armour must not get the 506, and his other parts do not keep the declared 25 either.
            EXPECT_EQ(armor->ArmorParts[0]->Base == OfAPiece, hasPiece);
            for (size_t part = 1; part < armor->ArmorParts.size(); ++part)
                EXPECT_EQ(armor->ArmorParts[part]->Base == OfElements, hasPiece);
            // The last part must still get something: a large claim for the first part may not
            // leave the others empty.
            EXPECT_GT(armor->ArmorParts.back()->Base, 0);
        }
    }

    TEST_F(CraftTest, AMeltingIsPaidForAndGivesNoMoreThanAFurnace)
    {
        auto& ann = Smith();
        const auto scheme = GiveScheme(ann);
        Arrange(ann, // a lock keeps it from being sold, not from the furnaces
                [&](Profile& profile)
                { profile.Inventory->TryGetItem<BaseArmor>(scheme->_id)->State = EEquipmentState::Locked; });
        // Sends the scheme back as finished armour with each part raised by the share: at 0.3 a
        // base of 100 becomes 130, and at 5 it becomes 600. The scheme is captured by reference,
        // so a name set on it later is sent as well.
        const auto melt = [&](float share)
        {
            auto melted = Serialization::DeepClone(*scheme);
            melted.IsScheme = false;
            for (const auto& part : melted.ArmorParts)
                part->Base += static_cast<int>(static_cast<float>(part->Base) * share);
            return AskWith(ann, OperationCode::EndMelting, melted);
        };
        EXPECT_NE(melt(0.3f), Ok) << "nothing was paid";
        EXPECT_NE(Pay(ann, OperationCode::BuyCraftMelt, -100), Ok);
        // Payments add up: one coin short is refused, and one more coin completes the price.
        EXPECT_EQ(Pay(ann, OperationCode::BuyCraftMelt, ArmorCraft::MeltPrice(*scheme) - 1), Ok);
        EXPECT_NE(melt(0.3f), Ok) << "too little was paid";
        EXPECT_EQ(Pay(ann, OperationCode::BuyCraftMelt, 1), Ok);
        // Too high a gain is refused, but the payment is kept, since the next melt succeeds
        // without paying again.
        EXPECT_NE(melt(5), Ok);
        EXPECT_EQ(melt(0.3f), Ok);
        const auto armor = InventoryOf(ann).TryGetItem<BaseArmor>(scheme->_id);
        EXPECT_FALSE(armor->IsScheme);
        EXPECT_TRUE(armor->IsLocked());
        EXPECT_GT(armor->Durability(), scheme->Durability());
        scheme->AutorName = "Ann the smith";
        // The armour is finished, so this request changes the name alone. The larger share is
        // ignored, as the durability compared below shows.
        EXPECT_EQ(melt(0.5f), Ok) << "he names it once it is made";
        const auto named = InventoryOf(ann).TryGetItem<BaseArmor>(scheme->_id);
        EXPECT_EQ(named->AutorName, "Ann the smith");
        scheme->AutorName = "Анна, которая куёт броню для всех поселенцев нашей планеты";
        EXPECT_EQ(melt(0.5f), Ok);
        // The name is cut to 40 characters: 39 of its own and the ellipsis. It is counted in
        // characters and not in bytes, as a Cyrillic letter takes two bytes in UTF-8.
        EXPECT_EQ(InventoryOf(ann).TryGetItem<BaseArmor>(scheme->_id)->AutorName,
                  "Анна, которая куёт броню для всех посел…");
        EXPECT_EQ(named->Durability(), armor->Durability());
        EXPECT_EQ(Pay(ann, OperationCode::BuyCraftMelt, 100), Ok);
        EXPECT_NE(melt(0.3f), Ok) << "it is no scheme any more";

        const int left = Money(ann);
        // Four payments of 100 with two different ids cost 200. The id marks a repeat, while the
        // payments above carry none and are each counted.
        for (const char* id : {"a", "a", "b", "b"})
            EXPECT_EQ(Ask(ann, OperationCode::BuyCraftMelt,
                          {{ToNumber(Key::CurrencyValue), 100},
                           {ToNumber(Key::CurrencyType), int32_t{ToNumber(ECurrency::Gold)}},
                           {ToNumber(Key::Id), id}}),
                      Ok);
        EXPECT_EQ(Money(ann), left - 200) << "the client asks again when the answer was lost";
    }

    TEST_F(CraftTest, AWeaponNeedsItsElementsAndVials)
    {
        auto& ann = Smith();
        const auto& type = BaseWeaponTypes::Goliath();
        const CraftWeapon said{.eWeapon = type.Id,
                               .prok = 999,
                               .fials = {{EBonus::Fial1, 3}},
                               .weight = type.Weight * 0.7f,
                               .anomal = 3}; // as he has tuned it
        const auto forge = [&] { return AskWith(ann, OperationCode::CraftWeapon, said); };
        Give(ann, Weapon(type));
        Show(ann, EScreen::WeaponCraftUI);
        Arrange(ann, [](Profile& profile) { profile.Player->Bonuses.Add(EBonus::Fial1, 3); });
        // A refused order must leave the vials alone, so all three are still there.
        EXPECT_NE(forge(), Ok) << "no element was used";
        EXPECT_EQ(ProfileOf(ann).Bonuses.Count(EBonus::Fial1), 3);

        EXPECT_EQ(LeaveIron(ann, Stock - 10), Ok);
        EXPECT_EQ(forge(), Ok);
        // The same report and the same order as before: it is answered with Ok but makes nothing,
        // so the count below is the given weapon and one forged.
        EXPECT_EQ(LeaveIron(ann, Stock - 10), Ok);
        EXPECT_EQ(forge(), Ok) << "the answer was lost, and the client has asked again";
        // Ten more elements are used, so this is a new order and not a repeat. It fails for want
        // of vials, not of iron.
        EXPECT_EQ(LeaveIron(ann, 0), Ok);
        EXPECT_NE(forge(), Ok) << "the vials are gone";
        const auto weapons = InventoryOf(ann).OfType<BaseWeapon>();
        EXPECT_EQ(weapons.size(), 2u);
        for (const auto& weapon : weapons)
            EXPECT_LE(weapon->Prok, 100);
        EXPECT_EQ(weapons.back()->Anomality, said.anomal);
        EXPECT_EQ(weapons.back()->Weight, said.weight);
    }

    TEST_F(CraftTest, FurnacesThatAgreePayOncePerMeltAndByThePriceOfTheScheme)
    {
        auto& ann = Smith();
        const auto scheme = GiveScheme(ann);
        Show(ann, EScreen::MeltUI);
        const int purse = Money(ann, ECurrency::Crystal);
        // Asks for a million crystals and returns the gain since the start, not that of this call.
        // An unchanged result therefore means that the second request gave nothing.
        const auto won = [&]
        {
            Pay(ann, OperationCode::ChangeCurrency, 1'000'000, ECurrency::Crystal);
            return Money(ann, ECurrency::Crystal) - purse;
        };
        EXPECT_EQ(won(), 0) << "nothing was melted";
        EXPECT_EQ(Pay(ann, OperationCode::BuyCraftMelt, 4000), Ok);
        const int win = won();
        EXPECT_GT(win, 0);
        // The limit comes from the price of the scheme and not from the 4000 that were paid, so
        // paying more does not raise the win. The one added leaves room for rounding.
        EXPECT_LE(win, scheme->Price / 10 / ArmorCraft::GoldInACrystal + 1);
        EXPECT_EQ(won(), win);
    }

    TEST_F(CraftTest, ADismantledPieceGivesNoMoreThanHasGoneIntoIt)
    {
        auto& ann = Smith();
        const auto board = BoardOf("Admar_Light");
        // Everything the board can declare is set far too high, so that the price of the finished
        // armour is high as well.
        board->Red = board->Blue = board->Yellow = 1'000'000;
        for (const auto& part : board->PartsPosition)
            part->Base = part->Casing = part->MaxModulesCount = 1'000'000;
        EXPECT_EQ(End(ann, board, EndRecieptTypeE::EndReciept), Ok);
        const auto armor = InventoryOf(ann).OfType<BaseArmor>().at(0);
        ASSERT_GT(armor->Price, 10'000) << "as he has declared it";
        ASSERT_EQ(Ask(ann, OperationCode::DestroyEquipment, {{Key::EquipmentId, armor->_id}}), Ok);
        const auto gained = Replied<DestroyEquipmentResult>(Key::DestroyedEquipmentDataResult).Element;
        // The worth of what comes back is held against what went in: the 8 elements on the board
        // and the fee, whatever price the armour shows.
        EXPECT_LE(gained->Quantity * BaseElementTypes::Type(*gained)->Price,
                  8 * BaseElementTypes::Type(Iron)->Price + ArmorCraft::Fee);
        // The note of what went into a piece is dropped with the piece, so that it does not take a
        // place needed by others.
        Arrange(ann, [](Profile& profile)
                { EXPECT_TRUE(profile.Ledger->Craft.Made.empty()) << "only so many pieces are noted"; });
    }
}
