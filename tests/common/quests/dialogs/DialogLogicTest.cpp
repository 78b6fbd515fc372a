/*
 * Runs the dialog engine on small tables written in the tests and checks what the player would
 * see. Start parses a table and opens a dialog, DialogSelectAnswer moves on, and Shown joins the
 * replica and its answers into one string to compare. Conditions and effects are also called
 * directly with the text of a single cell. Variables live in the hero's QuestProfile, which
 * outlasts a dialog, so a second Start sees what the first one changed.
 */
#include "common/quests/dialogs/DialogLogic.h"

#include <fmt/format.h>
#include <gtest/gtest.h>

#include "common/equipment/modules/BaseElementType.h"
#include "common/equipment/modules/BaseElementTypes.h"
#include "common/player/Player.h"
#include "common/player/heroes/Character.h"
#include "common/quests/dialogs/DialogList.h"
#include "common/quests/persons/QuestPerson.h"
#include "common/quests/persons/QuestPersonsList.h"
#include "common/quests/persons/QuestProfile.h"
#include "common/quests/tasks/Task.h"
#include "common/terra/BaseTerra.h"
#include "common/terra/Location.h"
#include "common/terra/holding/EOrderType.h"
#include "common/terra/holding/TerraPlayer.h"
#include "common/texts/TextResource.h"

namespace Trelvane::Common
{
    namespace
    {
        struct DialogLogicTest : testing::Test
        {
            DialogLogic Logic;

            DialogLogicTest()
            {
                auto hero = MakeRef<Character>();
                hero->Name = "Bob";
                hero->Dao = MakeRef<CharacterDao>(QuestPersonsList::Glingor());
                hero->QuestProfile = MakeRef<QuestProfile>();
                Logic.Init(PlayerParams(MakeRef<Player>(), MakeRef<TerraPlayer>()), hero);
                Logic.Npc = MakeRef<QuestPerson>(QuestPersonsList::Cap());
            }

            // Opens only the first dialog of the table. With startNew false it resumes from the
            // answer remembered in the profile.
            void Start(const char* table, bool startNew = true)
            {
                Logic.DialogStart(DialogList::ParseDialogs(table)[0], startNew);
            }

            std::string Shown() const
            {
                std::string text = Logic.Current.Replica ? Logic.Current.Replica->Text : "-";
                for (const auto& answer : Logic.Current.Answers)
                    text += "|" + answer->Text;
                return text;
            }

            int Var(const char* name) const { return Logic.QuestProfile->GetVar(name); }
        };
    }

    TEST_F(DialogLogicTest, ALineTakesEffectBeforeItsAnswersAreChosen)
    {
        Start("A;1;;no;;;Var x = 1;\n"
              "A;2;;hi;;;;Var x 5,Var x 2 Add\n"
              "A;2.1;;seven;;;Var x = 7;Var y 1\n"
              "A;2.2;;other;;;Var x <> 7;\n"
              "A;2.1.1;;end;;;;");
        EXPECT_EQ(Shown(), "hi|seven");
        Logic.DialogSelectAnswer(3); // not on offer
        EXPECT_EQ(Shown(), "hi|seven");
        Logic.DialogSelectAnswer(0);
        EXPECT_EQ(Var("y"), 1);
        EXPECT_EQ(Shown(), "end|" + TextResource::Далее);
        EXPECT_EQ(Logic.QuestProfile->GetLastAnswer("A"), "2.1.1");
        Logic.DialogSelectAnswer(0);
        EXPECT_EQ(Shown(), "-");
        EXPECT_EQ(Logic.QuestProfile->GetLastAnswer("A"), "");
    }

    TEST_F(DialogLogicTest, ADialogThatCannotBeginEndsAtOnce)
    {
        Start("A;1;;no;;;Var x = 1;");
        EXPECT_EQ(Shown(), "-");
        EXPECT_TRUE(Logic.QuestProfile->LastAnswers.empty());
    }

    TEST_F(DialogLogicTest, ALongReplicaComesInPartsAndTakesEffectOnce)
    {
        const auto next = "|" + TextResource::Далее;
        // The doubled backslash is one character in the table and splits the text into three
        // parts. The first two offer just the button to go on, the real answer waits for the last
        // part, and x ends at 1, not 3.
        Start("A;1;;one\\two\\three;;;;Var x 1 Add\nA;1.1;;answer;;;;");
        EXPECT_EQ(Shown(), "one" + next);
        Logic.DialogSelectAnswer(0);
        EXPECT_EQ(Shown(), "two" + next);
        Logic.DialogSelectAnswer(0);
        EXPECT_EQ(Shown(), "three|answer");
        EXPECT_EQ(Var("x"), 1);
    }

    TEST_F(DialogLogicTest, ComingBackToALineDoesNotRewardAgain)
    {
        const char* table = "A;1;;first;;;;\nA;1.1;;go;;;;\nA;1.1.1;;prize;;;;Var gold 10 Add";
        Start(table);
        Logic.DialogSelectAnswer(0);
        // Resumes at the remembered 1.1.1 without running its effect again, so gold stays 10; the
        // next Start with the default value begins at the top.
        Start(table, false);
        EXPECT_EQ(Shown(), "prize|" + TextResource::Далее);
        EXPECT_EQ(Var("gold"), 10);
        Start(table);
        EXPECT_EQ(Shown(), "first|go");
    }

    TEST_F(DialogLogicTest, ConditionsReadHeroPlayerHoldingAndPerson)
    {
        auto& hero = *Logic.Character;
        hero.Classes = {EHeroClass::Warrior, EHeroClass::Hero};
        hero.HeroType = EMob::Glingor;
        hero.Dao->DaoDown.Dao = 3;
        Logic.QuestProfile->AddTask(ETask::Craft, ETaskStatus::End2, EMob::Capitan, "");
        Logic.Params.Player->Currencies.Gold = 100;
        Logic.Params.Player->Collections.AddCollection(ECollection::T1Poison, 2);
        Logic.Params.TerraPlayer->Counters.TerraCount = 4;
        Logic.Params.TerraPlayer->Allies.Add(EMob::AllyTramp, 3);

        // Commas join conditions that must all hold. HeroFirstClass looks at the front of Classes,
        // so Hero passes as a class but fails as the first one.
        for (const char* holds :
             {"Hero Glingor,HeroClass Hero,HeroFirstClass Warrior", "HeroDao = 3", "HeroTrait Traditions",
              "HeroActiveTrait Indifference", "TaskEnded Craft", "Task End2 Craft", "Currency Gold > 99",
              "Сollection T1Poison", "TerraCount = 4", "Ally AllyTramp > 2", "NpcTrust = 30", "Rnd 100", "Recept"})
            EXPECT_TRUE(Logic.IsCondition(std::string(holds))) << holds;
        // The TF term raises the limit, so 100 gold passes > 99 but not > 99 2 TF. A task must
        // have the exact status: End2 does not count as End.
        for (const char* fails :
             {"HeroFirstClass Hero", "HeroActiveTrait Traditions", "Task End Craft", "NpcNear Capitan",
              "Currency Gold > 99 2 TF", "Ally AllyBrigand", "Rnd 0", "BossProgress BossPirat Main > 0"})
            EXPECT_FALSE(Logic.IsCondition(std::string(fails))) << fails;
        EXPECT_THROW(Logic.IsCondition(std::string("HeroGameTime > 5")), std::runtime_error);

        // Without classes or a person these conditions are false instead of throwing. A trust of
        // 30 would pass > -100, so the missing person alone explains that result.
        hero.Classes.clear();
        Logic.Npc.reset();
        EXPECT_FALSE(Logic.IsCondition(std::string("HeroFirstClass Warrior")));
        EXPECT_FALSE(Logic.IsCondition(std::string("NpcTrust > -100")));
    }

    TEST_F(DialogLogicTest, EffectsTellWhatTheyGive)
    {
        struct
        {
            const char* Effect;
            std::vector<DialogEffect> Results;
        } cases[] = {
            {"Currency Gold 100 0.5 TF", {{EResult::Currency, 0, 100}}},
            {"Ally No 2", {{EResult::Mob, ToNumber(EMob::Any), 2}}},
            {"Task Start T4Mobs", {{EResult::Task, ToNumber(ETaskStatus::Start), ToNumber(ETask::T4Mobs)}}},
            {"KillHero,XP 5", {{EResult::Currency, ToNumber(ECurrency::Life), -1}, {EResult::XP, 0, 5}}},
            {"Order Ally 3", {{EResult::Slot, ToNumber(ESlot::Delivery), 3}}},
            {"Trast 5", {{EResult::Trast, 0, 5}}},
            {"Trait Traditions 1", {}}, // not unlocked yet, and the balance says nothing to him
            {"OpenBox,Var x 1", {}},
        };
        for (const auto& c : cases)
        {
            Logic.Npc->SetPersonType(MakeRef<QuestPersonType>());
            EXPECT_EQ(Logic.SetEffectTest(c.Effect), c.Results) << c.Effect;
        }
        EXPECT_THROW(Logic.SetEffect("Var x 1 Sub"), std::runtime_error);
        EXPECT_THROW(Logic.SetEffect("Var x"), std::runtime_error);
    }

    TEST_F(DialogLogicTest, GoldBuysTheLastElementInFullAndTakesOnlyWholeOnes)
    {
        const auto terra = MakeRef<BaseTerra>();
        terra->Location = ELocation::L5KovchegPlayers;
        Logic.Params.Terra = terra;
        const int price = BaseElementTypes::Type(terra->GetLocation().Element)->Price;
        // With a price of 1 the last pair would take two elements and break the expectation. At a
        // price of 10, for example, paying 1 or 10 gives 1 element and 11 gives 2, while -11 takes
        // only 1.
        ASSERT_GT(price, 1);
        // The first pair is written out because the type of the list is deduced from it; the bare
        // braces give none.
        for (const auto& [gold, elements] :
             {std::pair(0, 0), {1, 1}, {price, 1}, {price + 1, 2}, {-price, -1}, {-price - 1, -1}})
            EXPECT_EQ(Logic.SetEffectTest(fmt::format("TerraElementByGold {}", gold)).at(0).Count, elements) << gold;
    }

    TEST_F(DialogLogicTest, ARandomEffectTakesOneBranchByItsChance)
    {
        // The branches 30 and 70 fill 100, so each pass raises either a or b. The second Rnd
        // covers 20 + 30, so c grows in about 500 of 1000 passes and nothing happens in the rest.
        // The tolerances are about six standard deviations, 14.5 for a and 15.8 for c, so failures
        // by chance are very rare.
        for (int i = 0; i < 1000; ++i)
            Logic.SetEffect("Rnd 30 Var a 1 Add | 70 Var b 1 Add,Rnd 20 Var c 1 Add | 30 Var c 1 Add");
        EXPECT_EQ(Var("a") + Var("b"), 1000);
        EXPECT_NEAR(Var("a"), 300, 90);
        EXPECT_NEAR(Var("c"), 500, 100);
        EXPECT_THROW(Logic.SetEffect("Rnd 100"), std::runtime_error);
    }

    TEST_F(DialogLogicTest, ThePersonsQueueIsEditedByDialogs)
    {
        auto& queue = Logic.Npc->NextDialogs;
        queue = {{"A", "Var x = 1", ""}, {"C", "", ""}};
        const auto titles = [&]
        {
            std::string text;
            for (const auto& next : queue)
                text += next.Title;
            return text;
        };
        Start("A;1;;hi;;;;AddNext B");
        EXPECT_EQ(titles(), "ACB");
        EXPECT_EQ(Logic.FirstNextActiveDialog(Logic.Npc)->Title, "C");
        // SetNext puts D at the end and also drops A, the title of the dialog still running;
        // RemoveNext then takes C, which leaves B and D.
        Logic.SetEffect("SetNext D,RemoveNext C");
        EXPECT_EQ(titles(), "BD");
    }

    TEST_F(DialogLogicTest, TextsNameTheHeroAndKeepWhatTheyDoNotKnow)
    {
        Logic.QuestProfile->SetVar("Lands", 3);
        // A known name without a value gives an empty text, while an unknown one stays visible in
        // brackets with its dollar sign. In the plain form, colour tags written in the text itself
        // turn into brackets.
        struct
        {
            const char* Text;
            const char* Coloured;
            const char* Plain;
        } cases[] = {
            {"Hi $Name!", "Hi <color=#ffd359>Bob</color>!", "Hi Bob!"},
            {"$VarLands lands", "3 lands", "3 lands"},
            {"$Имя, $", "<color=#ffd359>[$Имя]</color>, $", "[$Имя], $"},
            {"«$Name»", "«<color=#ffd359>Bob</color>»", "«Bob»"},
            {"a$n b", "a<color=#ffd359>\n</color> b", "a\n b"},
            {"<color=#fff>word</color>", "<color=#fff>word</color>", "[word]"},
            {"$Item", "<color=#ffd359></color>", ""},
        };
        for (const auto& c : cases)
        {
            EXPECT_EQ(Logic.GetVisibleText(c.Text, true), c.Coloured);
            EXPECT_EQ(Logic.GetVisibleText(c.Text, false), c.Plain);
        }
        EXPECT_EQ(Logic.GetVisibleText(nullptr), "...");
        EXPECT_EQ(DialogLogic::RemoveColorTags("<b><color=#ffd359>Bob is here</color></b>"), "<b>Bob is here</b>");
    }

    TEST_F(DialogLogicTest, AReportShowsWhatALineNeedsAndDoes)
    {
        DialogLine line("A", "hi\\there", "", "", "1");
        line.Person = "Capitan";
        line.Condition = "Var x = 0";
        line.Effect = "Trast 5";
        // The report describes the effect without keeping it, as trust is still 30 afterwards. The
        // condition holds because x was never set and reads as 0, and the second part of the text
        // gets its own row.
        EXPECT_EQ(Logic.GetEditorText(line),
                  "[?+ Var x = 0 |! Trast 5 [Trast +5] | RealTrast 5 | Capitan]: hi\n[Capitan]: there");
        EXPECT_EQ(Logic.Npc->TrustToPlayer, 30);
        line.Condition = "Hero Nobody";
        EXPECT_NE(Logic.TestQuest(line), "");
    }
}
