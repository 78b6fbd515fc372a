/*
 * Checks the delivered dialogs and spoken lines, once in Russian and once in English. The fixture
 * loads the texts into process-wide tables, and the tests then walk the dialogs as graphs, play
 * them as a hero would and compare the tables with the persons, heroes and quest kinds that look
 * lines up in them. The language must be set before the dialogs are loaded, and it is put back
 * after each test.
 */
#include <map>

#include <gtest/gtest.h>

#include "common/player/Player.h"
#include "common/player/heroes/Character.h"
#include "common/quests/dayliks/DaylikTypeData.h"
#include "common/quests/dialogs/DialogList.h"
#include "common/quests/dialogs/DialogLogic.h"
#include "common/quests/dialogs/Replica.h"
#include "common/quests/persons/QuestPerson.h"
#include "common/quests/persons/QuestPersonsList.h"
#include "common/quests/persons/QuestProfile.h"
#include "common/terra/MobTypeList.h"
#include "common/terra/holding/TerraPlayer.h"
#include "common/texts/FileResource.h"
#include "common/texts/InfoTexts.h"
#include "common/texts/TextLocalExt.h"
#include "common/util/CLog.h"

// The dialogs and lines of the game, as they are delivered.
namespace Trelvane::Common
{
    namespace
    {
        struct QuestTextsTest : testing::TestWithParam<const char*>
        {
            QuestTextsTest()
            {
                // Texts are looked up in the built-in resources. A path that is not found becomes
                // nullopt, which keeps a missing file apart from an empty one.
                TextLocalExt::Init(
                    [](const std::string& path)
                    {
                        const auto text = FileResource::Find(path);
                        return text ? std::optional<std::string>(*text) : std::nullopt;
                    });
                TextLocalExt::SetCurrentLanguage(GetParam());
                // The list outlives a test, so it is emptied first; otherwise dialogs loaded for
                // the previous language could still be in it.
                DialogList::I.Dialogs.clear();
                DialogList::I.ServerLoadAllDialogs();
            }
            ~QuestTextsTest() override { TextLocalExt::SetCurrentLanguage(TextLocalExt::Ru); }

            // Makes a new player, land, hero and quest profile on each call, so that answers given
            // in one play cannot influence another.
            static DialogLogic Hero()
            {
                DialogLogic logic;
                auto hero = MakeRef<Character>();
                hero->Name = "Bob";
                hero->Classes = {EHeroClass::Warrior};
                hero->Dao = MakeRef<CharacterDao>(QuestPersonsList::GetDao(EMob::Geox));
                hero->QuestProfile = MakeRef<QuestProfile>();
                logic.Init(PlayerParams(MakeRef<Player>(), MakeRef<TerraPlayer>()), hero);
                return logic;
            }
        };
    }

    TEST_P(QuestTextsTest, EveryLineOfEveryDialogReadsAndCanBeReached)
    {
        EXPECT_GE(DialogList::I.Dialogs.size(), 40u);
        EXPECT_EQ(DialogList::I.GetDialog("Error"), nullptr);
        for (const auto& [name, dialog] : DialogList::I.Dialogs)
        {
            EXPECT_EQ(dialog->ParseInfo, "") << name;
            auto logic = Hero();
            logic.Npc = MakeRef<QuestPerson>(QuestPersonsList::Cap());
            EXPECT_EQ(logic.ToTestString(*dialog), "") << name;

            // Whatever the conditions, each line is said after some choice of answers.
            std::set<const DialogLine*> said;
            // Walks the graph from the start lines with a stack of open lines, ignoring
            // conditions. Both direct successors and linked lines are followed.
            std::vector<Ref<DialogLine>> open = dialog->StartLines;
            while (!open.empty())
            {
                const auto line = open.back();
                open.pop_back();
                // Lines may lead back to earlier ones. A line already in the set is skipped, which
                // is what makes the walk end.
                if (!said.insert(line.get()).second)
                    continue;
                EXPECT_FALSE(line->Text.empty()) << line->ToString();
                open.insert(open.end(), line->NextLines.begin(), line->NextLines.end());
                open.insert(open.end(), line->GetLinkLines().begin(), line->GetLinkLines().end());
            }
            // A line that the walk has not met can be reached by no choice of answers.
            for (const auto& line : dialog->GetAllLines())
                EXPECT_TRUE(said.contains(line.get())) << line->ToString();
        }
    }

    // Plays each dialog to its end along every way that this hero has.
    TEST_P(QuestTextsTest, EveryWayThroughADialogEnds)
    {
        for (const auto& [name, dialog] : DialogList::I.Dialogs)
        {
            // A way is the list of answer indexes given so far. The search starts from the one
            // empty way, the dialog just opened.
            std::vector<std::vector<int>> ways{{}};
            int ends = 0;
            while (!ways.empty())
            {
                const auto way = ways.back();
                ways.pop_back();
                // A dialog that leads back into itself would make ever longer ways; the limit of
                // 20 answers turns that into a failure instead of an endless loop.
                ASSERT_LT(way.size(), 20u) << name;
                // Each way is replayed from the beginning with a new hero, since the state after
                // the earlier answers is not kept.
                auto logic = Hero();
                logic.DialogStart(dialog, true);
                for (const int answer : way)
                    logic.DialogSelectAnswer(answer);
                // No current replica means that the dialog is over; the profile must then hold no
                // last answer under its name.
                if (!logic.Current.Replica)
                {
                    ++ends;
                    EXPECT_EQ(logic.QuestProfile->GetLastAnswer(name), "");
                    continue;
                }
                // Branches once for each answer on offer: the way {1} with three answers gives
                // {1,0}, {1,1} and {1,2}.
                for (int answer = 0; answer < std::ssize(logic.Current.Answers); ++answer)
                {
                    ways.push_back(way);
                    ways.back().push_back(answer);
                }
            }
            // A replica without answers adds no way and counts as no end, so a dialog that only
            // runs into such replicas fails here.
            EXPECT_GT(ends, 0) << name;
        }
    }

    TEST_P(QuestTextsTest, PersonsHeroesAndTheGameFindTheirDialogsAndLines)
    {
        using enum EMob;
        const auto has = [](const std::string& name) { EXPECT_NE(DialogList::I.GetDialog(name), nullptr) << name; };
        for (const char* name : {"StartInfo", "Box", "LandingDestroy", "LocationTargetComplete", "T03FindCapsule",
                                 "T05Box", "T08-2-EventBrutos", "T13FinalEvent", "TerraStorage", "NewRecruit08",
                                 "EstMine", "EtrGold", "TestCodex", "TestEvent", "TutorArmor"})
            has(name);
        // The dialogs a person leads to are named by title only, so a renamed dialog shows up here
        // and not when the game is compiled.
        for (const auto& [id, person] : QuestPersonsList::QuestPersons())
            for (const auto& next : person->NextDialogs)
                has(next.Title);
        for (const auto boss : {BossCyborg, BossPirat2})
            for (const auto group : {EMainTargetGroup::Main, EMainTargetGroup::Save, EMainTargetGroup::Explore})
                has(DialogList::I.GetBossDialog(boss, group, EDialogType::Attack));
        // For someone without a boss dialog the name is empty, so a caller can tell this from a
        // dialog that should exist.
        EXPECT_EQ(DialogList::I.GetBossDialog(Capitan, EMainTargetGroup::Main, EDialogType::Attack), "");
        EXPECT_EQ(QuestPersonsList::TraitsNotFound(), "");
        EXPECT_GE(QuestPersonsList::QuestPersons().size(), 12u);

        const auto& lines = TextLocalExt::Replicas;
        for (const auto& [hero, way] : QuestPersonsList::Heroes())
        {
            EXPECT_TRUE(lines.HeroReplicas.contains(hero)) << NameOf(hero);
            const auto* traits = lines.HeroTraitReplicas.TryGet(hero);
            // Stops the test here, because the loop below dereferences the pointer.
            ASSERT_NE(traits, nullptr) << NameOf(hero);
            for (const auto& [trait, texts] : *traits)
                EXPECT_NE(way.TraitEffect(trait), 0) << NameOf(hero) << " " << NameOf(trait);
        }
        for (const auto& [kind, type] : DaylikTypeData::Types())
            if (type->Type != EDaylikType::None && type->MaxTaskCount > 0) // else nobody asks for it
                EXPECT_TRUE(lines.SimulyantReplicas.contains(kind)) << NameOf(kind);
        EXPECT_TRUE(lines.SimulyantReplicas.contains(ETask::None));
        for (const auto& ally : MobTypeList::Get().Allies)
            EXPECT_TRUE(lines.MobsReplicas.contains(ally->Id)) << NameOf(ally->Id);
        for (const auto* table : {&lines.MobsReplicas, &lines.BossFindMessages})
            EXPECT_FALSE(table->contains(No)); // an unknown name reads as none
        // The zero value of the enum must be no key either, or a cell with an unknown weapon has
        // slipped into the table.
        EXPECT_FALSE(lines.ReplicasWeapon.contains(EWeapon{}));
        EXPECT_FALSE(lines.ReplicasChar.contains(EParamType::None));
        EXPECT_FALSE(lines.VoiceReplicas.contains(ETutorialExpress::None));
        EXPECT_FALSE(lines.ChatReplicas.contains(EChatReplica::None));

        int missing = 0;
        // Counts the log errors that begin with "No info for" while the names are asked for; a
        // true comparison adds 1.
        CLog::OnError.Add([&](const std::string& text, EColor) { missing += text.starts_with("No info for"); });
        for (const auto& [id, type] : DaylikTypeData::Types())
            EXPECT_FALSE(TextLocalExt::GetName(id).empty()) << NameOf(id);
        // The handler refers to a local counter, so it has to be dropped before this test returns;
        // a later error would otherwise write to a dead variable.
        CLog::DropSubscribers();
        EXPECT_EQ(missing, 0);

        std::map<std::string, ETask> descriptions;
        for (const auto id : ValuesOf<ETask>())
            if (const auto words = TextLocalExt::LoadInfo(id).Description; !words.empty())
            {
                // Emplace does not overwrite: for a repeated description isNew is false and first
                // points to the earlier kind, which the message can then name.
                const auto [first, isNew] = descriptions.emplace(words, id);
                EXPECT_TRUE(isNew) << NameOf(id) << " says the same as " << NameOf(first->second);
            }
    }

    // Runs each of the three tests above once per language, with the language as the parameter.
    INSTANTIATE_TEST_SUITE_P(Languages, QuestTextsTest, testing::Values(TextLocalExt::Ru, TextLocalExt::En));
}
