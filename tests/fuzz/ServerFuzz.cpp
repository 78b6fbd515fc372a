// Throws random and damaged requests at a running server for a while:  fuzz-Server [seconds] [seed] [strict]
// Strict is slow, and finds changes of records that were handed out for reading only.
// An honest client plays on meanwhile. The server has failed when he gets no answer, when a request ends in an error
// inside of it, or when a piece of equipment is in two places.

#include <algorithm>
#include <chrono>
#include <cstdio>
#include <cstdlib>
#include <set>

#include <enet/enet.h>

#include "FreePort.h"
#include "TemporaryFolder.h"
#include "base/Random.h"
#include "common/equipment/BaseArmor.h"
#include "common/equipment/modules/BaseModule.h"
#include "common/equipment/weapons/BaseWeapon.h"
#include "common/equipment/weapons/BaseWeaponType.h"
#include "common/equipment/weapons/BaseWeaponTypes.h"
#include "common/player/DomainConfiguration.h"
#include "common/player/Times.h"
#include "common/player/bonuses/ArtBonusData.h"
#include "common/player/bonuses/ArtBonuses.h"
#include "common/player/heroes/HeroTypeData.h"
#include "common/player/rewards/BattleBox.h"
#include "common/player/rewards/BattleResult.h"
#include "common/quests/goals/PlayerTargets.h"
#include "common/social/SocialMapPlayer.h"
#include "common/social/SocialMapPlayers.h"
#include "common/social/map/SocialMapBiomData.h"
#include "common/social/map/SocialMapBuildingBiom.h"
#include "common/terra/MobTypeList.h"
#include "fuzz/GuessedRequests.h"
#include "fuzz/PlausibleRequests.h"
#include "server/GameServer.h"
#include "server/TestClient.h"

namespace Trelvane::Server
{
    namespace
    {
        using Clock = std::chrono::steady_clock;

        constexpr int Attackers = 8;
        constexpr auto Patience = std::chrono::seconds(60); // the machine may be busy with other things

        struct Attacker : TestClient
        {
            Ref<Profile> Me; // as the server holds it
            int Unanswered = 0;
        };

        class Fuzz
        {
        public:
            Fuzz(const std::string& folder, uint64_t seed, bool isStrict) : random_(seed)
            {
                settings_.RequestsPerSecond = settings_.RequestsAtOnce = 1'000'000;
                settings_.Developers = {"attacker0"};
                settings_.Port = FreePort();
                server_ = std::make_unique<GameServer>(folder, settings_);
                server_->In().Documents.IsStrict = isStrict;
                std::string key;
                if (FILE* file = std::fopen((folder + "/server.key.pub").c_str(), "r"))
                {
                    char text[100] = {};
                    key.assign(text, std::fread(text, 1, 64, file));
                    std::fclose(file);
                }
                place_ = {"127.0.0.1:" + std::to_string(settings_.Port), Network::ParseKey(key).value()};
                for (const auto* record : Record::All())
                    if (!record->IsAbstract())
                        samples_.push_back(Codec::WriteBson(record->Type(), record->Create().get()));
            }

            int Run(double seconds)
            {
                Join(honest_, "honest");
                for (auto& attacker : attackers_)
                    Join(attacker);
                const auto end = Clock::now() + std::chrono::duration<double>(seconds);
                long sent = 0, answered = 0;
                honest_.Replies.clear();
                honest_.Ask(OperationCode::GetProfile);
                while (Clock::now() < end)
                {
                    for (auto& attacker : attackers_)
                        sent += Attack(attacker);
                    Times::GlobalStart -= 100; // so that lots and offers run out
                    Times::SetNow();
                    CheckPieces();
                    ThrowRawPacket();
                    Serve();
                    if (honest_.Reply(OperationCode::GetProfile))
                    {
                        ++answered;
                        honest_.Replies.clear();
                        honest_.Events.clear();
                        honest_.Ask(OperationCode::GetProfile);
                    }
                }
                Until([&] { return honest_.Reply(OperationCode::GetProfile); }, "the honest client gets no answer");
                std::printf("%ld wild requests and raw packets; the honest client got %ld answers\n", sent, answered);
                for (const auto code : ValuesOf<OperationCode>())
                    if (RequestTable::Whole().Find(code) && !succeeded_.contains(code))
                        std::printf("%s never succeeded\n", NameOf(code).c_str());
                std::printf("%zu kinds of request succeeded now and then\n", succeeded_.size());
                for (const auto code : faulty_)
                    std::printf("%s has ended in an error, which the log names\n", NameOf(code).c_str());
                return faulty_.empty() ? 0 : 1;
            }

        private:
            int Attack(Attacker& attacker)
            {
                constexpr int count = 20;
                ReadReplies(attacker);
                if (!attacker.IsConnected() || !server_->In().Online.contains(attacker.Me->Id()))
                    Join(attacker);
                Supply(*attacker.Me);
                if (random_.Next(30) == 0)
                {
                    guesses_.Learn(*attacker.Me);
                    if (const auto map = SocialMapOf(*attacker.Me))
                        guesses_.Learn(*map->Peek());
                }
                if (attacker.Unanswered > count) // a slow machine would only drown in them
                    return 0;
                attacker.Unanswered += count;
                for (int i = 0; i < count; ++i)
                    attacker.SendOperation(random_.Next(50) ? 0 : static_cast<uint8_t>(random_.Next(256)),
                                           random_.Next(3) == 0   ? Request()
                                           : random_.Next(2) == 0 ? Guessed()
                                                                  : Plausible(attacker));
                return count;
            }

            void ReadReplies(Attacker& attacker)
            {
                attacker.Unanswered -= static_cast<int>(attacker.Replies.size());
                for (const auto& reply : std::exchange(attacker.Replies, {}))
                    if (const auto* number = Network::Find<int32_t>(reply.Parameters, 0))
                    {
                        const auto code = static_cast<OperationCode>(*number);
                        if (reply.ReturnCode == ToNumber(EErrorCode::InternalServerError))
                            faulty_.insert(code);
                        if (reply.ReturnCode == 0)
                            succeeded_.insert(code);
                    }
                attacker.Events.clear();
            }

            // Who has nothing is refused before anything happens.
            void Supply(Profile& profile)
            {
                SupplyHolding(profile);
                SupplyNeighbour(profile);
                profile.Player->HeroDeletes = 0;
                auto& inventory = *profile.Inventory;
                if (inventory.CountItems() > 60) // a developer's doing, and slow
                    inventory.Equipments.clear();
                if (inventory.CountItems() > 8)
                    return server_->In().Profiles.Save(profile);
                for (const auto currency : ValuesOf<ECurrency>())
                    if (currency > ECurrency::None && currency < ECurrency::Flag)
                        profile.Player->Currencies.AddMoney(currency, currency == ECurrency::Gold ? 1'000'000 : 500);
                profile.Player->Unlock.Days += 5;
                SupplyBox(profile);
                if (const auto hero = profile.Player->GetCurrentCharacter())
                    hero->AddExperience(20'000);
                const auto* weapon = random_.Pick(BaseWeaponTypes::WeaponsList());
                const auto armor = random_.Pick(DomainConfiguration::Armors());
                for (int i = 0; i < 4; ++i)
                {
                    inventory.TryAddToInventory(weapon->ToWeapon(ERarety::Regular, 0), true);
                    inventory.TryAddToInventory(random_.Pick(DomainConfiguration::Modules())->Clone(), true);
                    inventory.TryAddToInventory(armor->Clone(), true);
                }
                server_->In().Profiles.Save(profile);
            }

            void SupplyBox(Profile& profile)
            {
                auto& boxes = profile.Boxes->List;
                if (boxes.size() > 3)
                    return;
                const auto box = BattleBox::Make({}, 500, 1);
                box->NewId();
                for (int id = 0; auto& prize : box->Items)
                    prize.PrizeId = id++;
                boxes.push_back(box);
            }

            void SupplyHolding(Profile& profile)
            {
                if (!profile.Map->Exists())
                    return;
                const auto& dialogs = DialogList::I.Dialogs;
                profile.Ledger->Offers.push_back(
                    std::next(dialogs.begin(), random_.Next(static_cast<int>(dialogs.size())))->first);
                auto& holding = profile.Map->EditHolding();
                holding.Counters.Citizens = holding.Counters.Loyalists = holding.Counters.Officers = 9;
                holding.Counters.AdditionCapsulesPoints = 1;
                holding.Allies.Add(random_.Pick(MobTypeList::Get().Allies)->Id, 3);
                const auto& artefacts = ArtBonusData::ProgressCost();
                holding.ArtBonuses->Add(
                    std::next(artefacts.begin(), random_.Next(static_cast<int>(artefacts.size())))->first,
                    ERarety::Regular);
                if (!holding.Goals->Goals.empty())
                    holding.Goals->Complete(random_.Pick(holding.Goals->Goals)->Id, 1'000'000);
                if (auto& targets = *holding.Targets; random_.Next(20) == 0) // the land is won
                {
                    targets.TargetMain = targets.TargetSave = targets.TargetExplore = PlayerTargets::MaxProgress;
                    targets.FinishDay = 1;
                }
            }

            Ref<StoredSocialMap> SocialMapOf(Profile& profile)
            {
                return server_->In().SocialMaps.Get(profile.Player.Read().SocialMap);
            }

            // He may act again, and has somebody inside some building.
            void SupplyNeighbour(Profile& profile)
            {
                const auto stored = SocialMapOf(profile);
                const auto group = stored ? stored->Peek()->GetSocPlayers(profile.Player.Read()) : nullptr;
                const auto me = group ? group->GetSocmapPlayer(profile.Player.Read()) : nullptr;
                if (!me || me->Persons.empty())
                    return;
                auto& map = stored->Edit();
                me->LimitOfAction = 9;
                me->CountClickMonster.fill(9);
                for (const auto& biom : group->BiomsData)
                    biom->Explored = random_.Next(4) > 0;
                auto buildings = map.MineOrLair;
                for (const auto& biom : map.BuildingBiomsData)
                    buildings.push_back(biom->building);
                const auto& inside = *random_.Pick(buildings);
                auto& person = *random_.Pick(me->Persons);
                person.Position = inside.IdBiom;
                person.PositionInBiom = inside._id;
            }

            void CheckPieces()
            {
                std::set<std::string> seen;
                const auto see = [&](const IEntity& piece)
                {
                    if (piece._id.find("_Error_") != std::string::npos || !seen.insert(piece._id).second)
                        throw std::runtime_error(piece.Name + " is in two places");
                };
                for (const auto& attacker : attackers_)
                {
                    for (const auto& piece : attacker.Me->Inventory->GetItems())
                        see(*piece);
                    for (const auto& lot : attacker.Me->Inventory->MyLots)
                        see(*lot->Entity);
                    for (const auto& hero : attacker.Me->Player->Characters)
                        for (const auto& piece : hero->Equipment->GetAllEqipments())
                            see(*piece);
                }
            }

            void Serve()
            {
                server_->Run(0);
                honest_.Service();
                for (auto& attacker : attackers_)
                    attacker.Service();
            }

            template <class Test>
            void Until(Test test, const char* otherwise = "the server does not let a client in")
            {
                const auto end = Clock::now() + Patience;
                while (!test())
                {
                    Serve();
                    if (Clock::now() > end)
                        throw std::runtime_error(otherwise);
                }
            }

            // Into the game, with a hero: the requests behind the login are the ones worth attacking.
            void Join(TestClient& client, const std::string& name)
            {
                client.Connect(place_, "1.0", name, {name, {{"login", "login"}, {"password", "qamber_fields"}}});
                Until([&] { return client.State() == Network::EClientState::JoinedLobby; });
                const auto ask = [&](OperationCode code, Network::Table values)
                {
                    client.Replies.clear();
                    client.Ask(code, std::move(values));
                    Until([&] { return client.Reply(code) || !client.IsConnected(); });
                };
                ask(OperationCode::Registration, {{1, name}, {2, "password"}, {35, ""}, {36, ""}, {37, ""}});
                ask(OperationCode::Login, {{1, name}, {2, "password"}});
                const auto& hero = HeroTypeData::Heroes().front();
                ask(OperationCode::CreateCharacter, {{5, name},
                                                     {16, ToNumber(hero.Race)},
                                                     {13, ToNumber(hero.Hero)},
                                                     {15, 0},
                                                     {6, int32_t{ToNumber(hero.Class)}},
                                                     {60, 1000}});
            }

            void Join(Attacker& attacker)
            {
                Join(attacker, "attacker" + std::to_string(&attacker - attackers_));
                const auto id = attacker.Event<Player>(EventCode::PlayerProfile, EParameterCode::ProfileData)._id;
                attacker.Me = server_->In().Profiles.Get(id);
                attacker.Unanswered = 0;
                attacker.Replies.clear();
                if (!attacker.Me)
                    throw std::runtime_error("the server does not let a player in");
            }

            // Now and then with one value spoilt.
            Network::Table Plausible(Attacker& attacker)
            {
                const auto& makers = PlausibleRequests::All();
                const auto& [code, make] = *std::next(makers.begin(), random_.Next(static_cast<int>(makers.size())));
                PlausibleRequests requests(random_, *attacker.Me, *attackers_[random_.Next(Attackers)].Me);
                auto table = make(requests);
                for (auto& [key, value] : table)
                    if (random_.Next(10) == 0)
                    {
                        const auto* packed = std::get_if<Bytes>(&value);
                        value =
                            packed ? Serialization::Compress(Damaged(*Serialization::Decompress(*packed))) : Value();
                    }
                table[0] = ToNumber(code);
                return table;
            }

            // Passwords take long by design: too many of them would only measure that.
            OperationCode AnyCode()
            {
                static const auto slow = {OperationCode::Registration, OperationCode::Login, OperationCode::ChangeLogin,
                                          OperationCode::Logout};
                const auto code = random_.Pick(ValuesOf<OperationCode>());
                return std::ranges::find(slow, code) != slow.end() && random_.Next(200) ? OperationCode::GetProfile
                                                                                        : code;
            }

            Network::Table Guessed()
            {
                auto code = AnyCode();
                while (!RequestTable::Whole().Find(code))
                    code = AnyCode();
                auto table = guesses_.Make(*RequestTable::Whole().Find(code));
                table[0] = ToNumber(code);
                return table;
            }

            Network::Table Request()
            {
                Network::Table table{{0, ToNumber(AnyCode())}};
                for (int i = random_.Next(8); i > 0; --i)
                    table[static_cast<uint8_t>(random_.Next(142))] = Value();
                if (random_.Next(2))
                    table[123] = Serialization::Compress(Damaged(random_.Pick(samples_)));
                return table;
            }

            Network::Value Value()
            {
                switch (random_.Next(7))
                {
                case 0: return random_.Next(100);
                case 1: return random_.Next(-2'000'000'000, 2'000'000'000);
                case 2: return static_cast<uint8_t>(random_.Next(256));
                case 3: return random_.Next(2) != 0;
                case 4: return std::vector<int32_t>{random_.Next(10), random_.Next(10)};
                case 5: return Damaged(random_.Pick(samples_));
                default:
                    std::string text(static_cast<size_t>(random_.Next(40)), ' ');
                    for (auto& sign : text)
                        sign = static_cast<char>(random_.Next(256));
                    return text;
                }
            }

            Bytes Damaged(Bytes bytes)
            {
                for (int i = random_.Next(4); i > 0 && !bytes.empty(); --i)
                    bytes[static_cast<size_t>(random_.Next(static_cast<int>(bytes.size())))] =
                        static_cast<uint8_t>(random_.Next(256));
                return bytes;
            }

            // Below the protocol: bytes that no client sends.
            void ThrowRawPacket()
            {
                ENetAddress address{};
                enet_address_set_host_ip(&address, "127.0.0.1");
                address.port = static_cast<uint16_t>(settings_.Port);
                auto bytes = Damaged(Bytes(static_cast<size_t>(random_.Next(1, 1200)), 0x80));
                ENetBuffer buffer{.data = bytes.data(), .dataLength = bytes.size()};
                enet_socket_send(socket_, &address, &buffer, 1);
            }

            Random random_;
            GuessedRequests guesses_{random_};
            Settings settings_;
            std::unique_ptr<GameServer> server_;
            Network::Endpoint place_;
            std::vector<Bytes> samples_;
            TestClient honest_;
            Attacker attackers_[Attackers];
            std::set<OperationCode> succeeded_, faulty_;
            ENetSocket socket_ = enet_socket_create(ENET_SOCKET_TYPE_DATAGRAM);
        };
    }
}

int main(int count, char** arguments)
try
{
    const double seconds = count > 1 ? std::atof(arguments[1]) : 30;
    const uint64_t seed = count > 2 ? std::strtoull(arguments[2], nullptr, 10) : std::random_device()();
    std::printf("seed %llu\n", static_cast<unsigned long long>(seed));
    const Trelvane::TemporaryFolder folder;
    return Trelvane::Server::Fuzz(folder.Path(), seed, count > 3).Run(seconds);
}
catch (const std::exception& error)
{
    std::printf("%s\n", error.what());
    return 1;
}
