/*
 * Plays the story chapters through a client that talks to the server as a player's program does,
 * then checks the outcome in his profile, on his map and in the events sent to him. Each test
 * starts with a newcomer or a player already on a map, brings him into a chapter, and moves the
 * story on by requests, by passing time or by changing the profile directly. What the server does
 * in its own time is waited for with Until, not read at once. Values are mostly read through small
 * lambdas that fetch the profile or map anew, because an object fetched before a request need not
 * show its effect.
 */
#include "common/craft/CraftResult.h"
#include "common/equipment/modules/BaseElement.h"
#include "common/operations/LocationWar.h"
#include "common/operations/LocationWars.h"
#include "common/player/bonuses/ArtBonuses.h"
#include "common/player/heroes/HeroTypeData.h"
#include "common/protocol/requests/DialogCommand.h"
#include "common/protocol/requests/DialogRequest.h"
#include "common/protocol/requests/ETutorialCommand.h"
#include "common/protocol/requests/TemplateRequest.h"
#include "common/protocol/requests/UseBonusRequest.h"
#include "common/quests/dayliks/Daylik.h"
#include "common/quests/dayliks/DaylikAction.h"
#include "common/quests/dayliks/PlayerDayliks.h"
#include "common/quests/dialogs/DialogLine.h"
#include "common/quests/persons/QuestPerson.h"
#include "common/quests/persons/QuestProfile.h"
#include "common/quests/tasks/Task.h"
#include "common/terra/Location.h"
#include "common/terra/holding/PlayerLocations.h"
#include "common/terra/holding/ReverseAttack.h"
#include "common/terra/holding/TerraPlayer.h"
#include "server/ServerTest.h"
#include "server/maps/Maps.h"

namespace Trelvane::Server
{
    namespace
    {
        // Helpers that use ASSERT return void, since a fatal assertion leaves the function with a
        // plain return; those that give back a value use EXPECT. A fatal failure inside a helper
        // ends that helper alone, and the calling test runs on.
        class StoryTest : public ServerTest
        {
        protected:
            // Whose first hero has just been made.
            TestClient& Newcomer(const std::string& name)
            {
                // The name serves both as the account and as the hero, and the password is fixed.
                // Tests that log in a second time repeat this same pair literally.
                auto& client = Connect();
                EXPECT_EQ(Register(client, name, "password"), EErrorCode::Ok);
                EXPECT_EQ(Login(client, name, "password"), EErrorCode::Ok);
                // Race, hero and class are all taken from one entry of the table, so that they fit
                // each other.
                const auto& type = HeroTypeData::Heroes().front();
                // The status sets the story to its first step, which is why a newcomer who enters
                // finds himself in the first chapter.
                EXPECT_EQ(Ask(client, OperationCode::CreateCharacter,
                              {{EParameterCode::Name, name},
                               {EParameterCode::Race, ToNumber(type.Race)},
                               {EParameterCode::Hero, ToNumber(type.Hero)},
                               {EParameterCode::StartBonus, 0},
                               {EParameterCode::CharacterClass, int32_t{ToNumber(type.Class)}},
                               {EParameterCode::Status, ToNumber(ETutorialStep::T01Start)}}),
                          EErrorCode::Ok);
                return client;
            }

            void Enter(TestClient& client)
            {
                // The map is asked for first, by the place the profile names, and then the game is
                // started on it. Calling this again for a player who is already inside is allowed,
                // and several tests do so to make the server look at a changed profile.
                ASSERT_EQ(AskWith(client, OperationCode::GetTerra, GetTerraCommand{ProfileOf(client).CurrentTerra}),
                          EErrorCode::Ok);
                ASSERT_EQ(Command(client, EServerCommand::GameStart), EErrorCode::Ok);
            }

            void EnterChapter(TestClient& client, ELocation chapter)
            {
                // Puts the player into any chapter without playing the ones before it. The old
                // place is cleared before the new map is made, and Enter then asks for whatever
                // place the profile holds. MakeMap gives back something that is false on success.
                // The assertion leaves just the lambda, so Enter runs even if the map could not be
                // made.
                Arrange(client,
                        [&](Profile& profile)
                        {
                            profile.Player->CurrentTerra.clear();
                            ASSERT_FALSE(MakeMap(profile, chapter, ETask::None));
                        });
                Enter(client);
            }

            // The last scene of the second chapter.
            void MeetBrutos(TestClient& client, std::optional<int> answer = std::nullopt)
            {
                // One request serves for both halves of a talk: without an answer it opens the
                // scene and wants it shown at once, with an answer it carries the choice and
                // leaves that flag off.
                DialogRequest request;
                request.Dialog = "T10-3-EventBrutos";
                request.Answer = answer;
                request.ImmidiateShow = !answer;
                EXPECT_EQ(AskWith(client, OperationCode::Dialog, request), EErrorCode::Ok);
            }

            ETask Mission(TestClient& client)
            {
                const auto map = MapOf(client);
                // Takes the first quest that lasts as long as a mission, passing over those of
                // other durations. With no such quest, or an empty list, the result is None, which
                // the tests read as "no mission is running".
                for (const auto& quest : map->Players.at(0)->Dayliks->Dayliks)
                    if (quest->Duration == EDuration::Mission)
                        return quest->Id;
                return ETask::None;
            }

            EErrorCode SetStep(TestClient& client, ETutorialStep step)
            {
                // Hands the code back unchecked, so the caller can choose between going on and
                // stopping the test.
                return Ask(client, OperationCode::TutorialStep, {{EParameterCode::Id, ToNumber(step)}});
            }

            bool ComesTo(TestClient& client, ELocation location)
            {
                // Waits for a map that the server sends unasked, as no GetTerra goes out here. The
                // event is tested before it is dereferenced, because the first looks may come
                // before any map has arrived. The player still has to send GameStart afterwards if
                // the test is to play there.
                return Until(
                    [&]
                    {
                        return client.Event<Ref<BaseTerra>>(EventCode::LoadMap) &&
                               client.Event<Ref<BaseTerra>>(EventCode::LoadMap)->Location == location;
                    });
            }
        };
    }

    // Follows the whole passage once: first chapter, its last step, a delay, second chapter with
    // its own mission.
    TEST_F(StoryTest, ANewcomerIsLedFromChapterToChapter)
    {
        auto& client = Newcomer("anna");
        Enter(client);
        EXPECT_EQ(MapOf(client)->Location, ELocation::T1Landing);
        EXPECT_EQ(Mission(client), ETask::T3HealBox);
        EXPECT_GE(Money(client, ECurrency::Gold), 1000) << "for his first flag";

        // A chapter ends at its last step, and not at once: there is something to see yet.
        EXPECT_EQ(SetStep(client, ETutorialStep::T07CaptureTerraEnd), EErrorCode::Ok);
        EXPECT_EQ(MapOf(client)->Location, ELocation::T1Landing);
        // The chores have to run before time passes: the delay until the next chapter counts from
        // the moment the end is noticed.
        Server->DoChores(); // the end is noticed
        Pass(30);
        ASSERT_TRUE(ComesTo(client, ELocation::T2Allies));
        // GameStart without GetTerra is enough, since the new map has already been sent.
        ASSERT_EQ(Command(client, EServerCommand::GameStart), EErrorCode::Ok);
        EXPECT_EQ(Mission(client), ETask::T8Brutos);
        // LastEnd is set into the future, more than a day ahead, and that holds the small raids
        // off.
        EXPECT_GT(MapOf(client)->Players.at(0)->Reverse.LastEnd, Times::After(Times::Day))
            << "no small raid tears down what he is told to build";
    }

    TEST_F(StoryTest, ADeveloperWhoSetsTheStoryBackLandsAtItsBeginning)
    {
        auto& boss = PlayOnMap("boss");
        // The step is written straight into the profile instead of being sent as a request. The
        // game is then ended and entered again, and it is this new entry that must lead to the
        // first chapter.
        Arrange(boss, [](Profile& profile) { profile.Player->Tutorial.TutorialStep = ETutorialStep::T01Start; });
        ASSERT_EQ(Command(boss, EServerCommand::EndOfGame), EErrorCode::Ok);
        Enter(boss);
        EXPECT_EQ(MapOf(boss)->Location, ELocation::T1Landing);
    }

    TEST_F(StoryTest, WhoComesBackToAChapterAfterHoursIsNotAttackedAtOnce)
    {
        auto& client = Newcomer("anna");
        EnterChapter(client, ELocation::T4Boss);
        // Returns a copy of the present state on each call, so the checks before and after the
        // absence do not look at the same object.
        const auto attacks = [&] { return MapOf(client)->Players.at(0)->Reverse; };
        // There must be a planned attack to begin with; otherwise the test would prove nothing,
        // and front() further down would be called on an empty list.
        ASSERT_FALSE(attacks().Attacks.empty());
        client.Disconnect();
        // Time may pass only once the server has dropped him from those online, or the two hours
        // would count as hours of play.
        ASSERT_TRUE(Until([&] { return Server->In().Online.empty(); }));
        Pass(2 * Times::Hour);
        Reconnect(client);
        ASSERT_EQ(Login(client, "anna", "password"), EErrorCode::Ok);
        Enter(client);
        // An attack planned for, say, ten minutes after he left would by now be almost two hours
        // overdue. On his return it has to lie more than a minute ahead.
        EXPECT_GT(attacks().Attacks.front()->Time, Times::After(Times::Minute));
        EXPECT_GT(attacks().LastEnd, Times::After(Times::Day)) << "nor by a small raid";
    }

    TEST_F(StoryTest, WhoHasHealedTheCaptainUnaskedIsNotAskedToAnyMore)
    {
        auto& client = Newcomer("anna");
        Enter(client);
        const auto captain = [&]
        { return ProfileOf(client).Characters.front()->QuestProfile->GetQuestPerson(EMob::Capitan); };
        // One talk is waiting with the captain at first; without this check the empty list at the
        // end could have been empty all along.
        ASSERT_EQ(captain()->NextDialogs.size(), 1U);
        // Reports seven at once, which fulfils the quest without a word to the captain. Other
        // tests use the same request to get past this mission.
        EXPECT_EQ(AskWith(client, OperationCode::DaylikAddCount, DaylikAddCountRequest{ETask::T3HealBox, 7}),
                  EErrorCode::Ok);
        // The request is answered before the next mission has necessarily begun, hence the
        // waiting.
        ASSERT_TRUE(Until([&] { return Mission(client) == ETask::T4Mobs; }));
        EXPECT_TRUE(captain()->NextDialogs.empty());
        EXPECT_TRUE(MapOf(client)->Players.at(0)->ArtBonuses->Bonuses.empty()) << "a mission brings no artefact";
    }

    TEST_F(StoryTest, WhoWasCutOffHearsWhatTheStoryAsksForNow)
    {
        auto& deaf = Newcomer("anna");
        Enter(deaf);
        ASSERT_EQ(AskWith(deaf, OperationCode::DaylikAddCount, DaylikAddCountRequest{ETask::T3HealBox, 7}),
                  EErrorCode::Ok);
        ASSERT_TRUE(Until([&] { return Mission(deaf) == ETask::T4Mobs; }));

        // A second connection to the same account, while the first is still open. It has received
        // none of the earlier events, so whatever it knows of the mission must have been sent to
        // it after its own login.
        auto& client = Connect();
        ASSERT_EQ(Login(client, "anna", "password"), EErrorCode::Ok);
        ASSERT_EQ(Command(client, EServerCommand::GameStart), EErrorCode::Ok);
        EXPECT_TRUE(client.Event<PlayerDayliks>(EventCode::Dayliks).GetDaylik(ETask::T4Mobs));
        // The list of quests alone is not enough: the running mission must also be announced in an
        // event of its own.
        const auto told = client.Event<DaylikAction>(EventCode::Daylik);
        ASSERT_TRUE(told.Daylik);
        EXPECT_EQ(told.Daylik->Id, ETask::T4Mobs);
    }

    TEST_F(StoryTest, TheCaptainDoesNotAskForMedkitsAgain)
    {
        auto& client = Newcomer("anna");
        Enter(client);
        Arrange(client,
                [](Profile& profile)
                {
                    // The quest is completed on the map itself, bypassing the request that a
                    // client would send. The entry that follows must then find the next mission
                    // running.
                    auto& quests = *profile.Map->EditHolding().Dayliks;
                    quests.Complete(quests.GetDaylik(ETask::T3HealBox));
                });
        Enter(client);
        EXPECT_EQ(Mission(client), ETask::T4Mobs);
        // Opens the captain's old talk when called without an answer and replies to it when given
        // one.
        const auto ask = [&](std::optional<int> answer)
        {
            DialogRequest request;
            request.Npc = EMob::Capitan;
            request.Dialog = "T03FindCapsule";
            request.Answer = answer;
            request.ImmidiateShow = !answer;
            return AskWith(client, OperationCode::Dialog, request);
        };
        ASSERT_EQ(ask(std::nullopt), EErrorCode::Ok);
        ASSERT_EQ(ask(0), EErrorCode::Ok);
        // Answering must not put the finished quest back on the list.
        EXPECT_FALSE(MapOf(client)->Players.at(0)->Dayliks->GetDaylik(ETask::T3HealBox));

        const auto captain = [&]
        { return ProfileOf(client).Characters.front()->QuestProfile->GetQuestPerson(EMob::Capitan); };
        // The captain himself has to be known still; what must vanish is his talk. This also
        // guards the dereference at the end.
        ASSERT_TRUE(captain());
        EXPECT_EQ(SetStep(client, ETutorialStep::T07CaptureTerraEnd), EErrorCode::Ok);
        Server->DoChores(); // the end is noticed
        Pass(30);
        // His talks are kept with the hero and not with the map, so they are looked at again after
        // the change of chapter.
        ASSERT_TRUE(ComesTo(client, ELocation::T2Allies));
        EXPECT_TRUE(captain()->NextDialogs.empty()) << "he would have nothing else to talk about";
    }

    TEST_F(StoryTest, WhoSkipsTheStoryLandsAmongTheOthers)
    {
        auto& client = Newcomer("anna");
        Enter(client);
        const auto elements = [&] { return InventoryOf(client).GetElementForce("MetallRed")->Quantity; };
        // Gold is given first, so that the order cannot fail for want of money.
        Arrange(client, [](Profile& profile) { profile.Player->AddGold(1000, ECurrencySource::None); });
        ASSERT_EQ(Ask(client, OperationCode::OrderElement,
                      {{EParameterCode::ElementId, "MetallRed"}, {EParameterCode::Quantity, 3}}),
                  EErrorCode::Ok);
        // Read after ordering but before skipping. If he holds 10 now, the skip must make it 13;
        // had the order been delivered already, the sum would not rise by three.
        const int held = elements();
        ASSERT_EQ(Ask(client, OperationCode::TutorialCommand,
                      {{EParameterCode::BonusType, ToNumber(ETutorialCommand::Skip)}}),
                  EErrorCode::Ok);
        EXPECT_EQ(elements(), held + 3) << "his order comes with him";
        // The story is over as soon as the skip is answered, even before he enters the new map.
        EXPECT_EQ(ProfileOf(client).Tutorial.TutorialStep, ETutorialStep::Finish);
        Enter(client);
        // A default PlayerLocations names the place where a player outside the story begins, so no
        // location is written out here.
        EXPECT_EQ(MapOf(client)->Location, PlayerLocations().CurrentLocation);
        EXPECT_EQ(Mission(client), ETask::None);
    }

    TEST_F(StoryTest, TheMissionsAreTheHerosChainOfTasks)
    {
        auto& client = Newcomer("anna");
        Enter(client);
        // Gives type and status in the order of the list, so that one comparison covers the
        // members, their order and their state.
        const auto chain = [&]
        {
            std::vector<std::pair<ETask, ETaskStatus>> tasks;
            const auto profile = ProfileOf(client).Characters.front()->QuestProfile;
            for (const auto& task : profile->TasksList)
                tasks.emplace_back(task->Type, task->Status);
            return tasks;
        };
        using Chain = decltype(chain());
        using enum ETaskStatus;
        // The landing counts as done from the first entry, and the first mission stands behind it
        // as begun.
        EXPECT_EQ(chain(), (Chain{{ETask::T1Landing, End}, {ETask::T3HealBox, Start}}));
        ASSERT_EQ(AskWith(client, OperationCode::DaylikAddCount, DaylikAddCountRequest{ETask::T3HealBox, 7}),
                  EErrorCode::Ok);
        ASSERT_TRUE(Until([&] { return Mission(client) == ETask::T4Mobs; }));
        EXPECT_EQ(chain(), (Chain{{ETask::T1Landing, End}, {ETask::T3HealBox, End}, {ETask::T4Mobs, Start}}));

        // The chapter starts over with its first mission, yet the list keeps its three entries: a
        // task that is already there is not appended again.
        EnterChapter(client, ELocation::T1Landing); // anew: nothing comes twice
        EXPECT_EQ(chain().size(), 3U);
        EnterChapter(client, ELocation::T2Allies); // what was left behind is over
        // The mobs were still to be fought, and moving to the next chapter closes that task as
        // ended. The missions between are not filled in, so the new one directly follows at index
        // 3.
        EXPECT_EQ(chain()[2].second, End);
        EXPECT_EQ(chain()[3], std::pair(ETask::T8Brutos, Start));

        ASSERT_EQ(Ask(client, OperationCode::TutorialCommand,
                      {{EParameterCode::BonusType, ToNumber(ETutorialCommand::Skip)}}),
                  EErrorCode::Ok);
        // Skipping marks the running mission as failed, unlike moving on to another chapter, which
        // marks it as ended.
        EXPECT_EQ(chain()[3].second, Failed);
        Enter(client);
        // Entering after the skip adds a fifth task, the first one beyond the story.
        ASSERT_EQ(chain().size(), 5U);
        const auto craft = ProfileOf(client).Characters.front()->QuestProfile->TasksList.back();
        EXPECT_EQ(craft->Type, ETask::Craft);
        EXPECT_EQ(craft->RecieptName, "Quest0_3");
        Arrange(client,
                [](Profile& profile)
                {
                    // The binding is a reference, so the results land in the profile itself. With
                    // every recipe given a result, the next entry must find the crafting task
                    // fulfilled.
                    for (auto& [name, result] : profile.Player->QuestReciepts)
                        result = MakeRef<CraftResult>();
                });
        Enter(client);
        EXPECT_TRUE(chain().back().second == End);
    }

    TEST_F(StoryTest, AChapterCanBeBegunAnewButNotSkippedTo)
    {
        auto& client = Newcomer("anna");
        EnterChapter(client, ELocation::T3Defence);
        // Asks for a chapter by its location with an empty map id, the way a client would, in
        // contrast to EnterChapter, which makes the map behind the scenes.
        const auto land = [&](ELocation chapter)
        { return AskWith(client, OperationCode::GetTerra, GetTerraCommand{"", chapter}); };
        ASSERT_EQ(SetStep(client, ETutorialStep::T11RadarBegin), EErrorCode::Ok);
        // The fourth chapter lies ahead of the third and is refused; going back, as below, is
        // granted.
        EXPECT_NE(land(ELocation::T4Boss), EErrorCode::Ok);
        for (int time = 0; time < 2; ++time) // an earlier chapter, then the present one: its script goes by the step
        {
            EXPECT_EQ(land(ELocation::T2Allies), EErrorCode::Ok);
            // In the first round the step falls back from the radar of the third chapter, in the
            // second from the harvester step set at the end of the round before. Both times it
            // must return to the step with which the chapter opens.
            EXPECT_EQ(ProfileOf(client).Tutorial.TutorialStep,
                      LocationTypeData::Type(ELocation::T2Allies)->TutorialStep);
            ASSERT_EQ(SetStep(client, ETutorialStep::T09HarvesterBegin), EErrorCode::Ok);
        }
    }

    // The script of a chapter hears of the end of a quest only while he plays.
    TEST_F(StoryTest, TheLastSceneAwaitsAlsoWhoWasAwayWhenItsQuestEnded)
    {
        using Step = ETutorialStep;
        auto& client = Newcomer("anna");
        // Each row holds a chapter, the quest that ends before its last scene, and the step that
        // this scene stands for.
        const std::tuple<ELocation, ETask, Step> scenes[] = {
            {ELocation::T1Landing, ETask::T7CaptureTerra, Step::T07CaptureTerraOk},
            {ELocation::T2Allies, ETask::T10Loyalists, Step::T10LoyalistsEnd},
            {ELocation::T3Defence, ETask::T13Energy, Step::T13EnergyBoss}};
        for (const auto& [chapter, quest, step] : scenes)
        {
            EnterChapter(client, chapter);
            // Gives the script time to run while the quest is still open; the step must stay below
            // the one awaited, or the wait further down would prove nothing.
            Pass(2);
            EXPECT_LT(ProfileOf(client).Tutorial.TutorialStep, step);
            // The end is entered in the record of finished quests without completing anything, so
            // the script gets no notice of it and has to find it by looking at the record.
            Arrange(client, [quest](Profile& profile)
                    { profile.Map->EditHolding().Dayliks->Stata.push_back({.Id = quest, .Sum = 1}); });
            EXPECT_TRUE(Until([&] { return ProfileOf(client).Tutorial.TutorialStep == step; })) << NameOf(step);
        }
    }

    TEST_F(StoryTest, BehindTheLastChapterLiesAWar)
    {
        auto& client = Newcomer("anna");
        EnterChapter(client, ELocation::T4Boss);
        // One chest is noted in the ledger, and by the end the player must own exactly one lootbox
        // more than before, for example 3 instead of 2.
        Arrange(client, [](Profile& profile) { profile.Ledger->BossChests = 1; });
        const int boxes = ProfileOf(client).Lootboxes;
        ASSERT_EQ(SetStep(client, ETutorialStep::T16BossEnd), EErrorCode::Ok);
        Server->DoChores(); // the end is noticed
        Pass(30);
        // The same starting place that a player reaches by skipping the story.
        const auto place = PlayerLocations().CurrentLocation;
        ASSERT_TRUE(ComesTo(client, place));
        // Standing on the map is not enough: he must also be enlisted in the war fought over that
        // location.
        EXPECT_TRUE(Server->In().Wars.Read().GetWar(place)->Players.contains(ProfileOf(client)._id));
        EXPECT_FALSE(ProfileOf(client).SocialMap.empty()) << "and neighbours";
        EXPECT_EQ(ProfileOf(client).Lootboxes, boxes + 1) << "the champion's chest has hardly risen by then";
    }

    TEST_F(StoryTest, GiftsAndRuinsComeOnce)
    {
        auto& client = Newcomer("anna");
        EnterChapter(client, ELocation::T3Defence);
        EXPECT_GE(Money(client, ECurrency::DronRed), 10) << "one for each turret of the defence";
        const int crystals = Money(client, ECurrency::Crystal);
        const auto before = MapOf(client)->Buildings.OldBuildings.size();
        // Both requests are repeated word for word and answered with Ok each time, but the totals
        // are compared with the values from before the loop. With 50 crystals at the start, both
        // rounds must show 70.
        for (int i = 0; i < 2; ++i)
        {
            EXPECT_EQ(Ask(client, OperationCode::TutorialCommand,
                          {{EParameterCode::BonusType, ToNumber(ETutorialCommand::AddCrystallsForRadar)}}),
                      EErrorCode::Ok);
            EXPECT_EQ(AskWith(client, OperationCode::GetTemplate,
                              TemplateRequest{ETemplateRequest::Chapter, "T3DefenceHarv", MapPos(0, 0)}),
                      EErrorCode::Ok);
            EXPECT_EQ(Money(client, ECurrency::Crystal), crystals + 20);
            EXPECT_EQ(MapOf(client)->Buildings.OldBuildings.size(), before + 1);
        }
        // Repeating the template at its old position is accepted without effect, while asking for
        // it elsewhere is refused.
        EXPECT_NE(AskWith(client, OperationCode::GetTemplate,
                          TemplateRequest{ETemplateRequest::Chapter, "T3DefenceHarv", MapPos(40, 0)}),
                  EErrorCode::Ok);
    }

    TEST_F(StoryTest, OnTheTrainingMapThingsAreBoughtAndWhoFailsBeginsAnew)
    {
        auto& client = Newcomer("anna");
        const auto buy = [&](ETutorialCommand goods)
        { return Ask(client, OperationCode::TutorialCommand, {{EParameterCode::BonusType, ToNumber(goods)}}); };
        EnterChapter(client, ELocation::T2Allies);
        // From the second chapter both the goods and the training map itself are closed to him.
        // EnterChapter gets him there all the same, because it makes the map without asking by
        // request.
        EXPECT_NE(buy(ETutorialCommand::T0AddAlly), EErrorCode::Ok);
        EXPECT_NE(AskWith(client, OperationCode::GetTerra, GetTerraCommand{.Location = ELocation::T0Start}),
                  EErrorCode::Ok);

        EnterChapter(client, ELocation::T0Start);
        const auto allies = [&] { return MapOf(client)->Players.at(0)->Allies.CountAll(); };
        // Taken after entering, so the difference shows the purchase alone: one ally more for 100
        // gold less.
        const int gold = Money(client, ECurrency::Gold), before = allies();
        EXPECT_EQ(buy(ETutorialCommand::T0AddAlly), EErrorCode::Ok);
        EXPECT_EQ(allies(), before + 1);
        EXPECT_EQ(Money(client, ECurrency::Gold), gold - 100);
        const auto map = MapOf(client)->_id;
        EXPECT_EQ(AskWith(client, OperationCode::GetTerra, GetTerraCommand{.Location = ELocation::T0Start}),
                  EErrorCode::Ok);
        // Asking for the map he stands on brings a new one with another id, not the old one again.
        EXPECT_NE(MapOf(client)->_id, map);
    }

    TEST_F(StoryTest, AChapterThatIsPlayedAgainPaysNothingTwice)
    {
        auto& client = Newcomer("anna");
        // Runs the chapter from its opening through the whole scene to the next mission. The
        // answers must come in this order, since each one replies to the line that the one before
        // has brought up.
        const auto play = [&]
        {
            EnterChapter(client, ELocation::T2Allies);
            MeetBrutos(client);
            for (const int answer : {1, 0, 0, 0}) // the captain speaks last, in two parts
                MeetBrutos(client, answer);
            DaylikAddCountRequest progress;
            progress.Task = ETask::T8Brutos;
            progress.Add = 1;
            EXPECT_EQ(AskWith(client, OperationCode::DaylikAddCount, progress), EErrorCode::Ok);
            ASSERT_TRUE(Until([&] { return Mission(client) == ETask::T9Harvest; }));
        };
        play();
        const int gold = Money(client), boxes = ProfileOf(client).Lootboxes;
        // The first round must have left him with something, or the equality after the second
        // would hold even if nothing were ever paid.
        EXPECT_GE(gold, 200);
        EXPECT_GE(boxes, 1);
        play();
        EXPECT_EQ(Money(client), gold);
        EXPECT_EQ(ProfileOf(client).Lootboxes, boxes);
    }

    TEST_F(StoryTest, ASceneThatWasLeftInTheMiddleBeginsAnewWithItsChapter)
    {
        auto& client = Newcomer("anna");
        for (int time = 0; time < 2; ++time)
        {
            EnterChapter(client, ELocation::T2Allies);
            MeetBrutos(client);
            EXPECT_EQ(client.Event<DialogCommand>(EventCode::Dialog).Replica->Number, "1");
            MeetBrutos(client, 0);
        }
    }

    // The chapter asks for it again once nobody talks.
    TEST_F(StoryTest, WhoClosesTheLastTalkOfAChapterGoesOn)
    {
        auto& client = Newcomer("anna");
        EnterChapter(client, ELocation::T2Allies);
        // No step is sent in this test: opening the scene has to be enough for the chapter to
        // count as ending.
        MeetBrutos(client);
        Server->DoChores(); // the end is noticed
        const auto isTold = [&]
        {
            // Old events are cleared first, or a line from an earlier request would be taken for
            // the reply to this one.
            client.Events.clear();
            MeetBrutos(client);
            return client.Event<DialogCommand>(EventCode::Dialog).Replica != nullptr;
        };
        EXPECT_TRUE(isTold()) << "its first answer still brings something";
        MeetBrutos(client, 0);
        // Time alone must not carry him off while the talk is open, even though the end has been
        // noticed.
        Pass(20);
        EXPECT_EQ(MapOf(client)->Location, ELocation::T2Allies) << "he may still read";
        // Opening the scene once more brings no line now, and after that the next chapter may
        // come.
        EXPECT_FALSE(isTold());
        EXPECT_TRUE(ComesTo(client, ELocation::T3Defence));
    }

    TEST_F(StoryTest, TheLastChapterGivesWhatItAsksFor)
    {
        auto& client = Newcomer("anna");
        EnterChapter(client, ELocation::T4Boss);
        // Reports progress on one mission and waits until the given one has taken its place, so
        // the calls have to follow the order of the story.
        const auto play = [&](ETask mission, int count, ETask next)
        {
            DaylikAddCountRequest progress;
            progress.Task = mission;
            progress.Add = count;
            EXPECT_EQ(AskWith(client, OperationCode::DaylikAddCount, progress), EErrorCode::Ok);
            ASSERT_TRUE(Until([&] { return Mission(client) == next; }));
        };
        play(ETask::T14Refugees, 1, ETask::T15Outpost);
        const auto counters = MapOf(client)->Players.at(0)->Counters;
        EXPECT_GE(counters.Loyalists, 5) << "each brings an ally";
        EXPECT_EQ(counters.AdditionCapsulesPoints, 1) << "for the outpost";

        Arrange(client,
                [](Profile& profile)
                {
                    auto& player = *profile.Player;
                    // Buying for exactly what he has empties his stock, so drones seen later must
                    // have been given to him since.
                    player.TryBuy(ECurrency::DronYellow, player.Currencies.GetMoney(ECurrency::DronYellow));
                });
        play(ETask::T15Outpost, 5, ETask::T16Boss);
        EXPECT_TRUE(Until([&] { return Money(client, ECurrency::DronYellow) >= 4; })) << "for the boulder";

        // His allies may have been quicker than the quest.
        Arrange(client, [](Profile& profile) { profile.Map->Edit().Bosses.clear(); });
        Enter(client);
        EXPECT_TRUE(Until([&] { return Mission(client) == ETask::None; }));
    }

    // He may send his drones to other stones than the one that he was shown.
    TEST_F(StoryTest, NobodyIsStuckBehindTheFirstBoulder)
    {
        auto& client = Newcomer("anna");
        Enter(client);
        // The first pair is written out because the type of the list is deduced from it. A count
        // of 9 is enough for each of these missions, and each must lead to the next before the
        // following report makes sense.
        for (const auto& [mission, next] : {std::pair{ETask::T3HealBox, ETask::T4Mobs},
                                            {ETask::T4Mobs, ETask::T5Craft},
                                            {ETask::T5Craft, ETask::T7CaptureTerra}})
        {
            EXPECT_EQ(AskWith(client, OperationCode::DaylikAddCount, DaylikAddCountRequest{mission, 9}),
                      EErrorCode::Ok);
            ASSERT_TRUE(Until([&] { return Mission(client) == next; })) << NameOf(next);
        }
        const auto accelerators = [&] { return ProfileOf(client).Bonuses.Count(EBonus::UskorDestroy); };
        // The missions so far have brought one accelerator, and using it takes it away.
        EXPECT_EQ(accelerators(), 1);
        EXPECT_EQ(AskWith(client, OperationCode::UseBonus, UseBonusRequest{EBonus::UskorDestroy}), EErrorCode::Ok);
        EXPECT_EQ(accelerators(), 0);

        // Empties the stock of yellow drones, so the next reading shows what the server has added.
        const auto spend = [&]
        {
            Arrange(client,
                    [](Profile& profile)
                    {
                        auto& player = *profile.Player;
                        player.TryBuy(ECurrency::DronYellow, player.Currencies.GetMoney(ECurrency::DronYellow));
                    });
        };
        spend();
        EXPECT_TRUE(Until([&] { return Money(client, ECurrency::DronYellow) >= 9; }));
        // Ten is one above the level to which the stock is refilled. The first sale leaves 9 and
        // is allowed; the second would leave 8, which would be topped up again, so it is refused.
        Arrange(client, [](Profile& profile) { profile.Player->Currencies.DronYellow = 10; });
        const auto sell = [&]
        {
            return Ask(client, OperationCode::OrderDrons,
                       {{EParameterCode::Id, ToNumber(ECurrency::DronYellow)}, {EParameterCode::Quantity, -1}});
        };
        EXPECT_EQ(sell(), EErrorCode::Ok);
        EXPECT_EQ(sell(), EErrorCode::OperationFailed) << "new ones would come each second";
        EXPECT_EQ(SetStep(client, ETutorialStep::T07CaptureTerraBegin), EErrorCode::Ok); // the way is open
        // Spends the drones again after the step has changed. Where the stock came back to 9
        // before, five seconds must now pass without that happening.
        spend();
        Pass(5);
        EXPECT_LT(Money(client, ECurrency::DronYellow), 9);
    }

    TEST_F(StoryTest, TheStoryWaitsForAPlayerWhoSleeps)
    {
        auto& client = Newcomer("anna");
        Enter(client);
        // Twenty hours pass in one go, and the quest must neither run out nor be replaced: its end
        // has to move ahead of the present time again.
        Pass(20 * 3600);
        const auto end = [&] { return MapOf(client)->Players.at(0)->Dayliks->Dayliks.at(0)->End; };
        EXPECT_TRUE(Until([&] { return end() > Times::Now; }));
        EXPECT_EQ(Mission(client), ETask::T3HealBox);

        // Whose quest has run out in an older version gets it again.
        Arrange(client, [](Profile& profile) { profile.Map->EditHolding().Dayliks->Dayliks.clear(); });
        // Starting the game is enough to restore the mission; no new map is asked for.
        ASSERT_EQ(Command(client, EServerCommand::GameStart), EErrorCode::Ok);
        EXPECT_EQ(Mission(client), ETask::T3HealBox);
    }
}
