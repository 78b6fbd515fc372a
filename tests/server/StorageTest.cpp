/*
 * Tests how the server keeps its records in the SQLite file, and what happens when the disk is
 * full or the file is altered, locked or damaged. Clients ask a live server, and the answers or
 * the stored records are checked. Tamper stops that server, edits server.db directly and starts it
 * again, so the tests that use it connect and log in anew. WhyNoStart builds another server object
 * on the same folder, which needs the first to be stopped.
 */
#include <csignal>
#include <filesystem>

#include <gmock/gmock.h>
#include <sys/resource.h>

#include "common/player/progress/LeagueData.h"
#include "common/player/shop/Lot.h"
#include "common/player/shop/LotRequest.h"
#include "common/protocol/results/ListContainers.h"
#include "server/ServerTest.h"

namespace Trelvane::Server
{
    namespace
    {
        namespace fs = std::filesystem;
        using testing::AllOf;
        using testing::HasSubstr;

        class StorageTest : public ServerTest
        {
        protected:
            // With the server stopped.
            void Tamper(const std::string& statements)
            {
                // Must come first: while a server has the file open, opening it a second time is
                // refused.
                Server.reset();
                Database(Folder.Path("server.db")).Execute(statements.c_str());
                Start();
            }

            std::string WhyNoStart()
            {
                // Turns a failed start into its message, which the caller matches against the
                // words it expects. The text for a success contains none of them, so an unexpected
                // start fails the match.
                try
                {
                    GameServer server(Folder.Path(), Settings);
                    return "it starts";
                }
                catch (const std::runtime_error& failure)
                {
                    return failure.what();
                }
            }

            EErrorCode Spend(TestClient& client, int gold)
            {
                return Ask(client, OperationCode::ChangeCurrency,
                           {{ToNumber(EParameterCode::CurrencyValue), -gold},
                            {ToNumber(EParameterCode::CurrencyType), ToNumber(ECurrency::Gold)}});
            }

            int64_t RowsWritten()
            {
                // SQLite counts the rows changed since the connection was opened, so this has to
                // ask the server's own connection, and callers subtract an earlier count.
                auto row = Server->In().Database.Select("SELECT total_changes()");
                row.Next();
                return row.Number(0);
            }
        };
    }

    TEST_F(StorageTest, ACoinWritesThePlayerAndNothingElse)
    {
        auto& ann = PlayOnMap("Ann");
        Server->DoChores(); // her presence is noted
        // This first coin isn't counted: whatever is written just once gets written here, so the
        // difference below belongs to the second coin alone.
        ASSERT_EQ(Spend(ann, 1), EErrorCode::Ok);
        const auto before = RowsWritten();
        ASSERT_EQ(Spend(ann, 1), EErrorCode::Ok);
        EXPECT_EQ(RowsWritten() - before, 1);
    }

    TEST_F(StorageTest, ASharedRecordIsTakenBackLikeAProfile)
    {
        auto& world = Server->In();
        const Stored<Ledger> shared(world.Documents, "a social map", "ledger"),
            same(world.Documents, "a social map", "ledger");
        shared->Gold.At = 1;
        world.Documents.Save();
        same->Gold.At = 2;
        EXPECT_EQ(shared.Read().Gold.At, 2);
        // Goes back to the last Save: 1 was saved, 2 wasn't, so 1 returns.
        world.Documents.Revert();
        EXPECT_EQ(shared.Read().Gold.At, 1);

        shared.Peek()->Gold.At = 3;
        EXPECT_THROW(world.Documents.Save(), std::logic_error) << "who only looks must not change";
    }

    TEST_F(StorageTest, AFullDiskRefusesAndTheServerGoesOn)
    {
        auto& ann = PlayOnMap("Ann");
        const int gold = Money(ann);
        rlimit usual;
        ::getrlimit(RLIMIT_FSIZE, &usual);
        // The limit equals the present size of the write-ahead log, so a write that would lengthen
        // it fails. The hard limit stays, or the soft one couldn't be raised again.
        const rlimit full{fs::file_size(Folder.Path("server.db-wal")), usual.rlim_max};
        // Passing the limit raises this signal, which ends the process by default; ignored, it
        // leaves the write to fail with an error.
        std::signal(SIGXFSZ, SIG_IGN);
        ::setrlimit(RLIMIT_FSIZE, &full);
        // The limit holds for the whole process, so it is lifted before anything is checked.
        const auto refused = Spend(ann, 100);
        ::setrlimit(RLIMIT_FSIZE, &usual);
        EXPECT_EQ(refused, EErrorCode::InternalServerError);
        EXPECT_THAT(LastReply.DebugText, HasSubstr("disk"));
        EXPECT_EQ(Money(ann), gold);
        EXPECT_EQ(Spend(ann, 1), EErrorCode::Ok);
        EXPECT_EQ(Money(ann), gold - 1);
    }

    TEST_F(StorageTest, ABadRecordHarmsNobodyElse)
    {
        std::map<std::string, std::string> ids;
        for (const auto* name : {"Ann", "Bob", "Eve"})
        {
            auto& seller = Play(name);
            ids[name] = ProfileOf(seller)._id;
            ASSERT_EQ(Ask(seller, OperationCode::PublishLot,
                          {{ToNumber(EParameterCode::EquipmentId), Give(seller, Weapon())},
                           {ToNumber(EParameterCode::Money), Weapon()->Price}}),
                      EErrorCode::Ok);
        }
        // Ann's inventory becomes two bytes that can't be read, and Eve loses a record altogether.
        // The first must fail at her login; the second must still get in.
        Tamper("UPDATE documents SET bytes = x'0102' WHERE name = 'inventory' AND owner = '" + ids["Ann"] + "';" +
               "DELETE FROM documents WHERE name = 'friends' AND owner = '" + ids["Eve"] + "'");
        auto& client = Connect();
        EXPECT_EQ(Login(client, "Ann", "password"), EErrorCode::InternalServerError);
        EXPECT_EQ(Ask(client, OperationCode::GetProfile), EErrorCode::OperationDenied);
        ASSERT_EQ(Login(client, "Eve", "password"), EErrorCode::Ok);
        LotRequest weapons;
        weapons.eqType = EEquipmentType::Weapon;
        ASSERT_EQ(AskWith(client, OperationCode::VidachaLots, weapons), EErrorCode::Ok);
        const auto lots = InventoryOf(client).Lots;
        // Three lots were published, but Eve's own and the one in Ann's unreadable record stay
        // out, which leaves Bob's.
        ASSERT_EQ(lots.size(), 1u);
        EXPECT_EQ(lots[0]->OwnerId, ids["Bob"]);
        Pass(86'400);
        EXPECT_EQ(Server->In().Lots.Search(weapons, ids["Eve"], 1).at(0).Seller, ids["Bob"]) << "it blocks no place";
    }

    TEST_F(StorageTest, ADatabaseOfTheFirstServerGoesOn)
    {
        Give(Play("Ann"), ECurrency::Gold, 77);
        // Puts the records back into the single table of the old layout and marks it version 0.
        // SELECT * needs documents to have three columns in this same order.
        Tamper("CREATE TABLE profiles(player TEXT, part TEXT, document BLOB NOT NULL, PRIMARY KEY(player, part))"
               " WITHOUT ROWID; INSERT INTO profiles SELECT * FROM documents;"
               "DROP TABLE documents; DROP TABLE nameEndings; DROP TABLE ratings;"
               "DROP TABLE messages; PRAGMA user_version = 0");
        auto& ann = Connect();
        ASSERT_EQ(Login(ann, "Ann", "password"), EErrorCode::Ok);
        EXPECT_EQ(Money(ann), 77);
        // The ratings table was dropped above, so finding Ann by a part of her name shows that it
        // has been filled again.
        EXPECT_EQ(Server->In().Profiles.List(ERatingOrder::Rating, "nn", 0, 10).size(), 1u);
    }

    // As docs/server.md tells the owner.
    TEST_F(StorageTest, WhoHasLostHisPasswordGetsThatOfANewAccount)
    {
        const auto id = ProfileOf(Play("Ann"))._id;
        ASSERT_EQ(Register(Connect(), "New", "another one"), EErrorCode::Ok);
        {
            // The braces end this query before Tamper closes the database.
            auto known = Server->In().Database.Select(
                "SELECT login, nick, hero FROM accounts JOIN players USING (player) WHERE hero = 'Ann'");
            ASSERT_TRUE(known.Next());
            EXPECT_EQ(known.Text(0), "Ann");
        }
        Tamper("UPDATE accounts SET first = NULL, password = (SELECT password FROM accounts WHERE login = 'New')"
               " WHERE login = 'Ann'");
        auto& client = Connect();
        ASSERT_EQ(Login(client, "Ann", "another one"), EErrorCode::Ok);
        EXPECT_EQ(ProfileOf(client)._id, id);
    }

    TEST_F(StorageTest, TheLeagueIsTheAskersForHisRequestOnly)
    {
        auto& ann = Play("Ann");
        Arrange(ann, [](Profile& profile) { profile.Player->GetCurrentCharacter()->League = 2; });
        const auto* before = LeagueData::CurrentLeague;
        ASSERT_EQ(Ask(ann, OperationCode::MaxCP), EErrorCode::Ok);
        EXPECT_EQ(LeagueData::CurrentLeague, before);
    }

    TEST_F(StorageTest, ABadStartNamesTheFileAndTheReason)
    {
        Play("Ann");
        const auto database = Folder.Path("server.db"), key = Folder.Path("server.key");
        for (const auto& file : {database, database + "-wal"})
            EXPECT_EQ(fs::status(file).permissions(), fs::perms::owner_read | fs::perms::owner_write) << file;
        EXPECT_THAT([&] { Database second(database); },
                    testing::ThrowsMessage<StorageFailure>(AllOf(HasSubstr("server.db"), HasSubstr("another server"))));
        Server.reset();

        fs::rename(key, key + ".aside");
        EXPECT_THAT(WhyNoStart(), HasSubstr("server.key is missing"));
        fs::rename(key + ".aside", key);
        Database(database).Execute("PRAGMA user_version = 99");
        EXPECT_THAT(WhyNoStart(), HasSubstr("server.db was written by a later server"));
        // Bytes 12288 to 45055 are overwritten and the header stays, so the file still passes for
        // a database and the damage has to be found further in.
        std::fstream(database, std::ios::in | std::ios::out).seekp(3 * 4096) << std::string(8 * 4096, 'x');
        EXPECT_THAT(WhyNoStart(), AllOf(HasSubstr("server.db"), testing::ContainsRegex("damaged|malformed")));
        std::ofstream(database) << std::string(5000, 'x');
        EXPECT_THAT(WhyNoStart(), AllOf(HasSubstr("server.db"), HasSubstr("not a database")));
        fs::resize_file(database, 0);
        EXPECT_THAT(WhyNoStart(), AllOf(HasSubstr("server.db"), HasSubstr("it is empty")));
        EXPECT_THAT(Settings::Parse("most peers = 5000").Error(), HasSubstr("most peers cannot be above"));
    }
}
