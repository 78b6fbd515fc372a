/*
 * Feeds events to the client as if the server had sent them and checks what changes in the model
 * and which listeners are told. Receive packs a value under a key and runs the handler; Listen and
 * Count record the calls that follow. Many handlers compare the new data with the old, so a test
 * often sends the same event twice: the first sets the state, the second shows which differences
 * are told. The order of the Receive calls is therefore part of each test. Times and PlayerModel
 * hold static state, which some tests set or put back themselves.
 */
#include "client/core/server/ServerEvents.h"

#include <gmock/gmock.h>

#include "ErrorWatch.h"
#include "client/core/RequestsFixture.h"
#include "client/core/server/ServerTime.h"
#include "client/toolkit/GameEvents.h"
#include "client/toolkit/Log.h"
#include "common/craft/CraftResult.h"
#include "common/equipment/ERarety.h"
#include "common/operations/OperationParty.h"
#include "common/operations/PlayerOperation.h"
#include "common/operations/PlayerOperations.h"
#include "common/player/Times.h"
#include "common/player/bonuses/PlayerBonusBuildingsData.h"
#include "common/player/goods/PlayerInventory.h"
#include "common/protocol/results/ListContainer.h"
#include "common/quests/dayliks/PlayerDayliks.h"
#include "common/social/SocialPerson.h"
#include "common/terra/BaseTerra.h"
#include "common/terra/buildings/Building.h"
#include "common/terra/holding/TerraPlayer.h"

namespace Trelvane::Client
{
    namespace
    {
        class ServerEventsTest : public ClientFixture
        {
        };

        // For events that the client answers: here the requests it sends in return can be read.
        class ServerEventsRequestsTest : public RequestsFixture
        {
        };
    }

    TEST_F(ServerEventsTest, EveryCodeIsKnownButFour)
    {
        // Handlers may well complain about an empty table. Errors are allowed for that reason, and
        // only the line of an unknown code is counted.
        AllowError("");
        // Runs through all 256 values of a byte, so numbers that belong to no member are tried
        // too.
        for (int number = 0; number < 256; ++number)
        {
            const auto code = static_cast<EventCode>(number);
            // Cleared for each code, or complaints about earlier ones would be counted again.
            Errors.clear();
            Receive(code, Network::Table{});
            // Unknown are all numbers outside the enum and four members without a handler. The
            // flag is compared with a count: an unknown code is reported exactly once, a known one
            // not at all.
            const bool isUnknown = !IsMember(code) || code == EventCode::None ||
                                   code == EventCode::PlayerDiscoveredItems || code == EventCode::Ally ||
                                   code == EventCode::Dron;
            EXPECT_EQ(std::ranges::count(Errors, "OnEvent: " + NameOf(code)), isUnknown) << NameOf(code);
        }
    }

    TEST_F(ServerEventsTest, WhateverAServerSendsTheClientLives)
    {
        AllowError("");
        const auto empty = Serialization::Compress(std::vector<uint8_t>{5, 0, 0, 0, 0}); // a document without members
        // Starts like the valid bytes and ends in filler, so unpacking may begin well and go wrong
        // later.
        auto noise = empty;
        noise.resize(40, 0x5a);

        for (const auto& bytes : {empty, noise})
            for (const auto code : ValuesOf<EventCode>())
            {
                SCOPED_TRACE(NameOf(code));
                Network::Table values{
                    {ToNumber(Key::PosX), 1.0F}, {ToNumber(Key::PosY), 1.0F}, {ToNumber(Key::PosZ), 1.0F}};
                // The same bytes go under every one of these keys, whatever the code is. Each
                // handler thus finds the key it reads and gets as far as decoding it.
                for (const auto key : {Key::BsonData, Key::ProfileData, Key::NotificationData, Key::CharactersListData,
                                       Key::InventoryData, Key::EquipmentData, Key::ElementsPrices,
                                       Key::DomainConfiguration, Key::CraftTopList, Key::CommonCharacterProfile,
                                       Key::VictoryPrizes, Key::Craft, Key::CurrentShieldProgress})
                    values[ToNumber(key)] = bytes;
                for (const auto key : {Key::SimpleEvent, Key::HeroLvl, Key::CraftExperience, Key::CraftLevel, Key::Id})
                    values[ToNumber(key)] = 7;
                // Nothing is compared afterwards: the test fails if an exception gets out of
                // Receive, and the trace names the code.
                Receive(code, values);
            }
    }

    TEST_F(ServerEventsTest, MoneyTellsEachCurrencyByHowMuchItChanged)
    {
        std::vector<std::pair<ECurrency, int>> changes;
        Listen(GameEvents::OnUpdateCurrency,
               [&](ECurrency currency, int change) { changes.emplace_back(currency, change); });
        const auto updates = Count(Game().OnUpdateCurrency), lives = Count(Game().OnUpdateLifes);

        PlayerCurrencies money;
        money.Gold = 50;
        money.Crystals = 7;
        money.DronRed = 1;
        // The second of the specials is told as Like. The 0 in the first place is no change and so
        // does not show up in the list.
        money.Specials = {0, 4};
        money.SetLifes(2);
        Receive(EventCode::Currency, money);
        // The order is checked too: crystals come before gold although gold was set first. Lives
        // are not in this list; they have a signal of their own.
        EXPECT_EQ(changes,
                  (std::vector<std::pair<ECurrency, int>>{
                      {ECurrency::Crystal, 7}, {ECurrency::Gold, 50}, {ECurrency::DronRed, 1}, {ECurrency::Like, 4}}));
        EXPECT_EQ(*lives, 1);

        changes.clear();
        // The same sums again give no changes and no news of lives, but OnUpdateCurrency of the
        // game still fires, so it counts to 2.
        Receive(EventCode::Currency, money);
        EXPECT_TRUE(changes.empty());
        EXPECT_EQ(*updates, 2);
        EXPECT_EQ(*lives, 1);
        EXPECT_EQ(Model().GetMoney(ECurrency::Gold), 50);
    }

    // By these the price of a party is shown, whoever could lead it.
    TEST_F(ServerEventsTest, AllHisHeroesTakeThePlayersPlaces)
    {
        Model().Player->Characters = {MakeRef<Character>(), MakeRef<Character>()};
        PlayerRating rating;
        // The place of the month goes to Cp of each hero, that of the days to Days. Two heroes
        // show that it is not only the first who gets them.
        rating.CpMonth.Place = 3;
        rating.Days.Place = 5;
        Receive(EventCode::PlayerRating, rating);
        for (const auto& hero : Model().Player->Characters)
            EXPECT_EQ(std::pair(hero->Rating.Cp.Place, hero->Rating.Days.Place), std::pair(3, 5));
    }

    TEST_F(ServerEventsTest, TheFirstProfileTellsNoGains)
    {
        // An empty id marks a client that has had no profile yet. The 10 gold below are then what
        // he owns and not a gain, so no listener may hear of them.
        Model().Player->_id.clear();
        int changes = 0;
        Listen(GameEvents::OnUpdateCurrency, [&](ECurrency, int) { ++changes; });
        const auto profiles = Count(Model().OnUpdatePlayerProfile);

        Player player;
        player._id = "me";
        player.Currencies.Gold = 10;
        player.Tutorial.TutorialStep = ETutorialStep::T01Start;
        Receive(EventCode::PlayerProfile, player, Key::ProfileData);
        EXPECT_EQ(changes, 0);
        EXPECT_EQ(Model().Player->Currencies.Gold, 10);
        EXPECT_TRUE(PlayerModel::IsTutorialStart());
        EXPECT_TRUE(PlayerModel::IsPlayer);
        // Both have to be the same object; a second one would go stale with the next profile.
        EXPECT_EQ(PlayerModel::Params.Player, Model().Player);

        // Now there is something to compare with: from 10 to 15 is one change, while the profile
        // itself has been told twice.
        player.Currencies.Gold = 15;
        Receive(EventCode::PlayerProfile, player, Key::ProfileData);
        EXPECT_EQ(changes, 1);
        EXPECT_EQ(*profiles, 2);
    }

    // A profile comes with each login, and what the server has said before a loss comes after it.
    TEST_F(ServerEventsRequestsTest, LateNewsDoNotTakeTheStoryBack)
    {
        using enum ETutorialStep;
        ExpectError("SetTutorialStep: T08Start->T03FindCapsule");
        // Sends a profile with a land and a step and returns the step on which the client has
        // settled, which need not be the one sent.
        const auto receive = [this](ETutorialStep step, const std::string& land)
        {
            Player player;
            player._id = "me";
            player.CurrentTerra = land;
            player.Tutorial.TutorialStep = step;
            Receive(EventCode::PlayerProfile, player, Key::ProfileData);
            return PlayerModel::TutorialStep();
        };
        Model().Terra = MakeRef<BaseTerra>();
        // The land decides how an earlier step is read: with the same land it is late news, with
        // another one the story has been started again.
        Model().Terra->_id = "land";
        EXPECT_EQ(receive(T07OpenWay, "land"), T07OpenWay);
        GameEvents::IsPlayer = true;
        // This step is sent to the server, the local one after it is not, so two calls leave a
        // single request.
        PlayerModel::SetTutorialStep(T07CaptureTerraHelped);
        PlayerModel::SetTutorialStepLocal(T07CaptureTerraFinal);
        EXPECT_THAT(Requests(), testing::ElementsAre(OperationCode::TutorialStep));

        // Emptied so that the next check sees only what the profile itself sets off.
        server_->Requests.clear();
        // The server still stands at T07OpenWay. The client keeps its own later step and tells the
        // server again, but with T07CaptureTerraHelped, the last step that was not merely local.
        EXPECT_EQ(receive(T07OpenWay, "land"), T07CaptureTerraFinal);
        EXPECT_THAT(Requests(), testing::ElementsAre(OperationCode::TutorialStep)) << "he had told it to nobody";
        EXPECT_EQ(*Network::Find<int>(server_->Requests.front().Parameters, ToNumber(Key::Id)),
                  ToNumber(T07CaptureTerraHelped));
        // The options alone may be late as well, and they do not take the story back either.
        Receive(EventCode::TutorialOptoins, TutorialOptoins{.TutorialStep = T07CaptureTerraOk});
        EXPECT_EQ(PlayerModel::TutorialStep(), T07CaptureTerraFinal);

        // A step further on in the same land is taken from the server as it is.
        EXPECT_EQ(receive(T08Start, "land"), T08Start);
        EXPECT_EQ(receive(T03FindCapsule, "another"), T03FindCapsule) << "he has begun it anew on another device";
    }

    // The server tells neither price nor count.
    TEST_F(ServerEventsTest, EachBuildingThatIsTakenDownMakesTheNextRelocatorDearer)
    {
        // The count is worked out from the list of saved buildings: each time it grows, one more
        // use is added.
        PlayerBonusBuildingsData saved;
        const auto uses = [&]
        {
            Receive(EventCode::BuildingsData, saved);
            return Model().TerraPlayer->Researches.CountUseZRelocator;
        };
        saved.SavedBuildings = {MakeRef<Building>()};
        // The model gets a copy. If it shared this object, the building added below would be in
        // the old list too and no growth could be seen.
        Model().Player->BuildingsData = MakeRef<PlayerBonusBuildingsData>(saved); // that came with the profile
        // One building before and after gives 0, from one to two gives 1, and back to one leaves
        // it at 1: a building set up again does not make the next use cheaper.
        EXPECT_EQ(uses(), 0);
        saved.SavedBuildings.push_back(MakeRef<Building>());
        EXPECT_EQ(uses(), 1);
        saved.SavedBuildings.pop_back(); // it stands again
        EXPECT_EQ(uses(), 1);
    }

    TEST_F(ServerEventsTest, AHoldingOfAnotherPlayerChangesNothing)
    {
        ExpectError("TerraPlayer of another");
        // The id of the holding is compared with this one, and a different id has the whole event
        // dropped, with an error in the log.
        Model().TerraPlayer->_id = "me";
        const auto counters = Count(Game().OnUpdateCounters), slots = Count(Game().OnUpdateSlots);

        TerraPlayer holding;
        holding._id = "Ann";
        holding.Counters.Citizens = 5;
        holding.Allies.Add(EMob::AllyDroidX1, 3);
        Receive(EventCode::TerraPlayer, holding);
        EXPECT_EQ(Model().Counters().Citizens, 0);
        EXPECT_TRUE(Model().TerraPlayer->Allies.Allies.empty());
        // Counts cannot be negative, so a sum of 0 means that neither signal fired.
        EXPECT_EQ(*counters + *slots, 0);

        int citizens = 0, allies = 0;
        Listen(GameEvents::OnAchiverPersons,
               [&](EAchiverPersons persons, int add)
               {
                   EXPECT_EQ(persons, EAchiverPersons::PersonCitizen);
                   citizens += add;
               });
        Listen(GameEvents::OnUpdateAlly, [&](const Ref<PlayerAlly>&, int change) { allies += change; });
        // The same holding under the player's own id is taken. The refused one left nothing
        // behind, so the gains count from 0: 5 citizens and 3 allies.
        holding._id = "me";
        Receive(EventCode::TerraPlayer, holding);
        EXPECT_EQ(Model().Counters().Citizens, 5);
        EXPECT_EQ(citizens, 5);
        EXPECT_EQ(allies, 3);
        EXPECT_EQ(*counters, 1);
        EXPECT_EQ(*slots, 1);
    }

    TEST_F(ServerEventsTest, LevelsOfAlliesAndDronesAreTold)
    {
        std::vector<EMob> allies;
        std::vector<ECurrency> drones;
        Listen(GameEvents::OnLevelAlly, [&](const Ref<PlayerAlly>& ally) { allies.push_back(ally->Id); });
        Listen(GameEvents::OnLevelDron, [&](const Ref<PlayerDron>& dron) { drones.push_back(dron->Id); });

        PlayerAllies some;
        some.Add(EMob::AllyDroidX1, 3);
        // Allies that were not there before are no rise in level, so the first list is silent.
        Receive(EventCode::Allies, some);
        EXPECT_TRUE(allies.empty());
        // Raised in the test's own list only; the model still has the old level until the next
        // event, and the difference is what gets told.
        ++some.Allies.front()->Lvl;
        Receive(EventCode::Allies, some);
        EXPECT_THAT(allies, testing::ElementsAre(some.Allies.front()->Id));

        PlayerDrons all;
        Receive(EventCode::Drons, all);
        EXPECT_TRUE(drones.empty());
        // Only one drone of the list is raised, so just its id may be told and not those of the
        // others.
        ++all.Drons[1].Lvl;
        Receive(EventCode::Drons, all);
        EXPECT_THAT(drones, testing::ElementsAre(all.Drons[1].Id));
    }

    TEST_F(ServerEventsTest, AnOperationIsToldWhenItsPartyChangesItsState)
    {
        std::vector<std::pair<int, bool>> changes; // start, and whether it is still there
        Listen(GameEvents::OnOperationPartyChangeState,
               [&](const Ref<PlayerOperation>& old, const Ref<PlayerOperation>& now)
               { changes.emplace_back(old->Start, now != nullptr); });

        // Without a state the operation has no party at all, which is not the same as a party in
        // its first state.
        const auto operation = [](int start, std::optional<EOperationPartyState> state)
        {
            auto made = MakeRef<PlayerOperation>();
            made->Start = start;
            if (state)
            {
                made->Party = MakeRef<OperationParty>();
                made->Party->State = *state;
            }
            return made;
        };
        using enum EOperationPartyState;
        PlayerOperations operations;
        // The first list has nothing to be compared with, so nothing is told, even of parties that
        // are already on their way.
        operations.Operations = {operation(1, Auto), operation(2, Auto), operation(3, Auto), operation(4, {}),
                                 operation(5, {})};
        Receive(EventCode::Operations, operations);
        EXPECT_TRUE(changes.empty());

        // Matched by start: 1 keeps its state and is silent, 2 changes to Victory, 3 is gone with
        // its party and is told with null, 4 gets a party. 5 is gone but had none, and 6 is new,
        // so neither is told.
        operations.Operations = {operation(1, Auto), operation(2, Victory), operation(4, Init), operation(6, Auto)};
        Receive(EventCode::Operations, operations);
        EXPECT_THAT(changes, testing::ElementsAre(std::pair(2, true), std::pair(3, false), std::pair(4, true)));
    }

    TEST_F(ServerEventsTest, ARoundLeavesTheSizesThatThePlayerHasChosenForHisStacks)
    {
        const auto stack = MakeRef<OperationPartyMember>();
        const auto mine = MakeRef<PlayerOperation>(), other = MakeRef<PlayerOperation>();
        mine->Id = EOperation::L5Kovcheg1;
        mine->Party = MakeRef<OperationParty>();
        mine->Party->Members = {stack};
        // With equal starts only the Id tells them apart. The one without a party comes first, so
        // a search by start alone would find it and lose the chosen size.
        const PlayerOperations operations{.Operations = {other, mine}}; // both began at the same second
        const auto chosen = [&] { return Model().Operations->Operations.at(1)->Party->Members.at(0)->Count; };
        Receive(EventCode::Operations, operations);
        // Changed in the client's model alone, as the player would; the next event still brings
        // the server's own count.
        Model().Operations->Operations.at(1)->Party->Members.at(0)->Count = 120;
        Receive(EventCode::Operations, operations);
        EXPECT_EQ(chosen(), 120);

        // Another InitTime means another party. The 120 were chosen for the old one, so the count
        // of the server applies again.
        mine->Party->InitTime = 600; // he has had another party drawn
        Receive(EventCode::Operations, operations);
        EXPECT_EQ(chosen(), stack->Count);
    }

    TEST_F(ServerEventsTest, QuestsOfTheDayAreCounted)
    {
        int quests = 0, calls = 0;
        Listen(GameEvents::OnAchiverPersons,
               [&](EAchiverPersons, int add)
               {
                   quests += add;
                   ++calls;
               });
        const auto updates = Count(Game().OnUpdateDayliks);

        PlayerDayliks dayliks;
        // The two numbers are added up and told in one call as 5, not as 2 and 3. The second,
        // equal event adds nothing, though the screen is still told to update.
        dayliks.QuestPersons = {{EMob::No, 2, 0}, {EMob::No, 3, 0}};
        Receive(EventCode::Dayliks, dayliks);
        Receive(EventCode::Dayliks, dayliks);
        EXPECT_EQ(quests, 5);
        EXPECT_EQ(calls, 1);
        EXPECT_EQ(*updates, 2);
    }

    TEST_F(ServerEventsTest, MapsOfTextsTravelAlone)
    {
        auto result = MakeRef<CraftResult>();
        // Here the map itself is the whole message, with no object around it, so its keys are read
        // straight as names of recipes.
        Receive(EventCode::UpdateRecepts, OrderedMap<std::string, Ref<CraftResult>>{{"First", result}});
        EXPECT_TRUE(Model().Player->QuestReciepts.contains("First"));

        // The inventory comes first, because the discovered items are put into the one that the
        // model holds.
        Receive(EventCode::UpdateInventory, PlayerInventory(), Key::InventoryData);
        Receive(EventCode::DiscoveredItems, OrderedMap<std::string, ERarety>{{"Sword", ERarety::Epic}});
        EXPECT_EQ(Model().Inventory->DiscoveredItems.at("Sword"), ERarety::Epic);
        // The parameters have to point at the inventory that came with the event and not at an
        // earlier one.
        EXPECT_EQ(PlayerModel::Params.Inventory, Model().Inventory);
    }

    TEST_F(ServerEventsTest, AFailingListenerEndsThatEventAlone)
    {
        ExpectError("the screen is gone");
        // Added before the counter, so it is called first. Its exception ends the round of
        // listeners, and the counter behind it stays at 0.
        Listen(Game().OnUpdateSlots, [] { throw std::runtime_error("the screen is gone"); });
        const auto after = Count(Game().OnUpdateSlots);
        PlayerSlots slots;
        EXPECT_NO_THROW(Receive(EventCode::Slots, slots));
        EXPECT_EQ(*after, 0);
        EXPECT_THAT(Errors, testing::Contains(testing::HasSubstr("the screen is gone")));

        // The failure must not spoil what comes after: the next event is handled and told as
        // usual.
        const auto allies = Count(Game().OnUpdateAllies);
        Receive(EventCode::Allies, PlayerAllies());
        EXPECT_EQ(*allies, 1);
    }

    TEST_F(ServerEventsTest, RulesAreListedOnTheScreen)
    {
        std::vector<std::string> lines;
        Listen(Log::OnShowLog, [&](const std::string& line, bool) { lines.push_back(line); });
        ListContainer<Ref<IEntity>> rules;
        // A appears twice on purpose: the screen counts and lists three items, while the player's
        // items end up as two, one for each name.
        for (const auto* name : {"A", "B", "A"})
            rules.List.emplace_back(MakeRef<IEntity>())->Name = name;
        Receive(EventCode::UpdateRules, rules);
        // Lines after the fifth do not matter here. Were there fewer, empty ones would be added
        // and the comparison would fail.
        lines.resize(5);
        EXPECT_THAT(lines, testing::ElementsAre("UpdateRules", "Rules count = 3", "Item = A", "Item = B", "Item = A"));
        EXPECT_EQ(Model().Player->NoneInventoryItems.size(), 2U);
    }

    TEST_F(ServerEventsTest, TheServersClockCountsFromTheNextSecondOn)
    {
        const int before = Times::Now;
        Receive(EventCode::Time, {{ToNumber(Key::SimpleEvent), 1000}});
        // The event only notes the server's time; Now moves when ServerTime::Read runs. The
        // tolerance of 1 below is for a second that passes meanwhile.
        EXPECT_NE(Times::Now, 1000);
        ServerTime::Read();
        EXPECT_NEAR(Times::Now, 1000, 1);
        for (const int hours : {-3, 8}) // whoever sets the clock of this machine
        {
            // Skipped is kept in ticks, hence the factor. The shifts add up: 3 hours back, then 8
            // forward, leaves the clock 5 hours ahead. Read has to notice each jump and keep the
            // server's time near 1000.
            Times::Skipped += hours * Times::Hour * DateTime::TicksInSecond;
            ServerTime::Read();
            EXPECT_NEAR(Times::Now, 1000, 2);
        }
        // This time the jump and a new time from the server arrive before any Read. The new time
        // already belongs to the moved clock, so taking the jump off again would miss 2000 by an
        // hour.
        Times::Skipped += Times::Hour * DateTime::TicksInSecond;
        Receive(EventCode::Time, {{ToNumber(Key::SimpleEvent), 2000}}); // before that was noticed
        ServerTime::Read();
        EXPECT_NEAR(Times::Now, 2000, 1);
        // Puts the static clock back for the tests that follow. Read runs first so that it takes
        // in the last jump; it also sets Now, so the old value can only be restored after it.
        // Failed EXPECT lines do not stop the test, so this part is still reached.
        Times::Skipped = 0;
        ServerTime::Read();
        Times::GlobalStart = Times::GlobalStartConst;
        Times::Now = before;
    }
}
