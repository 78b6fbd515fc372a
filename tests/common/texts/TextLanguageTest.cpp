/*
 * Tests the loading of text tables with a loader that reads from a map in memory, so that a test
 * can add files, leave them out and count how often each is read. Errors arrive through CLog and
 * are gathered in one string, which the tests search. The cases cover changing the language,
 * faulty rows, missing files and the caches. Loader, language and log subscribers are shared by
 * the whole program, so the fixture puts its own in place and takes them away at the end.
 */
#include "common/texts/TextTables.h"

#include <fstream>
#include <map>

#include <gtest/gtest.h>

#include "TemporaryFolder.h"
#include "common/equipment/combat/EParamType.h"
#include "common/player/goods/ECurrency.h"
#include "common/quests/tasks/ETask.h"
#include "common/quests/tasks/Task.h"
#include "common/texts/FileResource.h"
#include "common/texts/InfoFiles.h"
#include "common/texts/InfoTexts.h"
#include "common/texts/TextCaches.h"
#include "common/texts/TextResource.h"
#include "common/util/CLog.h"

namespace Trelvane::Common
{
    namespace
    {
        // Two small languages, and what is said about their tables.
        class TextLanguageTest : public testing::Test
        {
        protected:
            TextLanguageTest()
            {
                // Subscribers left from elsewhere go first. Both callbacks below capture this;
                // they may run at once, since the members are already constructed when the body
                // starts.
                CLog::DropSubscribers();
                CLog::OnError.Add([this](const std::string& text, EColor) { errors_ += text + "\n"; });
                TextLocalExt::Init(
                    [this](const std::string& path) -> std::optional<std::string>
                    {
                        // Counted before the lookup, so attempts to read a missing file are
                        // counted too.
                        ++reads_[path];
                        const auto found = texts_.find(path);
                        return found == texts_.end() ? std::nullopt : std::optional(found->second);
                    });
                // Whatever was reported while setting up is dropped, so Said only finds messages
                // from the test itself.
                errors_.clear();
            }

            ~TextLanguageTest() override
            {
                // The log and the loader still hold pointers to this object, so both must be
                // replaced before it is gone. English and the real files are what other tests
                // expect.
                CLog::DropSubscribers();
                TextLocalExt::Init(&FileResource::Load);
                TextLocalExt::SetCurrentLanguage(TextLocalExt::En);
            }

            bool Said(std::string_view text) const { return errors_.find(text) != errors_.npos; }

            std::map<std::string, std::string> texts_{
                {"Texts/Ru/All", "Союзник\tСоюзник"},
                {"Texts/En/All", "Союзник\tAlly\nНетТакого\tNothing"},
                {"Texts/Ru/Info/Currencies", "Gold\tЗолото\tБлестит."},
                {"Texts/En/Info/Currencies", "Gold\tGold\tIt\\shines.\nGold\tCopper\tA lie.\nTin\tTin\tNo coin."},
                {"Texts/Ru/Info/Stats", "CommonXp\tОпыт\tРастёт."},
                {"Texts/En/Info/Stats", "CommonXp\tExperience\tGrows."},
                {"Texts/Ru/GroupInfo/DaylikNames", "Hunting\tОхота\tПоймайте.\tПоймали./Все целы.\tУбежали."},
            };
            std::map<std::string, int> reads_;
            std::string errors_;
        };
    }

    TEST_F(TextLanguageTest, ALanguageIsChangedWhileTheProgramRuns)
    {
        EXPECT_EQ(TextResource::Союзник, "Союзник");
        EXPECT_EQ(TextLocalExt::Name(ECurrency::Gold), "Золото");
        EXPECT_EQ(TextLocalExt::Name(EParamType::CommonXp), "Опыт");

        TextLocalExt::SetCurrentLanguage("En");
        EXPECT_EQ(TextResource::Союзник, "Ally");
        // The English table has a row for which TextResource has no field; it is reported and the
        // other row still takes effect.
        EXPECT_TRUE(Said("TextResource No Field НетТакого"));
        EXPECT_EQ(TextLocalExt::Name(ECurrency::Gold), "Gold");
        EXPECT_EQ(TextLocalExt::Name(EParamType::CommonXp), "Опыт") << "stats stay in the first language";

        TextLocalExt::SetCurrentLanguage("Ru");
        // There are no texts for Zh. Russian was set just before, so getting "Ally" shows that the
        // fallback is English and not the language used last.
        TextLocalExt::SetCurrentLanguage("Zh");
        EXPECT_EQ(TextResource::Союзник, "Ally") << "nobody has translated it";

        TextLocalExt::SetCurrentLanguage("../../etc");
        EXPECT_TRUE(Said("no language"));
        // A rejected language leaves the path where Zh had put it, on the English folder.
        EXPECT_EQ(TextLocalExt::TextPath, "Texts/En/");
    }

    TEST_F(TextLanguageTest, MistakesInATableAreReportedAndTheRestIsRead)
    {
        TextLocalExt::SetCurrentLanguage("En");
        // Cleared after the switch, so the messages below come from reading the currency table,
        // which happens at the first LoadInfo.
        errors_.clear();
        const auto gold = TextLocalExt::LoadInfo(ECurrency::Gold);
        EXPECT_EQ(gold.Name, "Gold") << "the first row counts";
        EXPECT_EQ(gold.Description, "It\nshines.");
        EXPECT_TRUE(Said("Can not parse info 'Gold, Copper, A lie.'"));
        EXPECT_TRUE(Said("No ECurrency enum member for 'Tin, Tin, No coin.'"));

        const auto missing = TextLocalExt::LoadInfo(ECurrency::Crystal);
        // For a currency without a row the key serves as name and a standard sentence as
        // description, so callers still get something to show.
        EXPECT_EQ(missing.Name, "Crystal");
        EXPECT_EQ(missing.Description, TextResource::НеУдаласьЗагрузитьОписание);
        TextLocalExt::LoadInfo(ECurrency::Life);
        // Gold, Crystal and Life were all asked for, two of them without a row, and still the file
        // was read once.
        EXPECT_EQ(reads_["Texts/En/Info/Currencies"], 1);
    }

    TEST_F(TextLanguageTest, ATaskHasAnEndForEveryStage)
    {
        const auto hunting = TextLocalExt::LoadInfo(ETask::Hunting);
        EXPECT_EQ(hunting.Failed, "Убежали.");
        EXPECT_EQ(hunting.Ends, (std::vector<std::string>{"Поймали.", "Все целы."}));
        EXPECT_EQ(hunting.GetDescription(ETaskStatus::Start), "Поймайте.");
        // This status lies 7 beyond End, but the row has only two ends. End itself gives the
        // first, and a status past the list gives the last one instead of running over it.
        const auto last = static_cast<ETaskStatus>(ToNumber(ETaskStatus::End) + 7);
        EXPECT_EQ(hunting.GetDescription(ETaskStatus::End), "Поймали.");
        EXPECT_EQ(hunting.GetDescription(last), "Все целы.");
        EXPECT_EQ(TextLocalExt::LoadInfo(ETask::Gift).Name, "Gift");
        EXPECT_TRUE(Said("No info for Gift"));
    }

    TEST_F(TextLanguageTest, FilesBesideTheProgramAreFoundByTheirExactName)
    {
        const TemporaryFolder folder;
        // Each stream is a temporary that closes at the end of its statement, so the contents are
        // on disk before the file is read. Mobs2 is there as a near match that must not be taken
        // for Mobs.
        std::ofstream(folder.Path("Mobs2.txt")) << "other";
        std::ofstream(folder.Path("Mobs.txt")) << "bugs";
        EXPECT_EQ(TextLocalExt::LoadTextFile(folder.Path("Mobs")), "bugs");
        // Both files begin with this name, yet neither may be used; the failure comes back as text
        // with the path in it and not as an exception.
        const auto missing = folder.Path("Mob");
        EXPECT_EQ(TextLocalExt::LoadTextFile(missing), "!!! No file: " + missing);
    }

    TEST_F(TextLanguageTest, AThingWithAFileOfItsOwn)
    {
        // The loader looks into texts_ at each call, so a file added after Init is found. Name and
        // description are split at the semicolon.
        texts_["Texts/Ru/Places/Lighthouse"] = "Маяк;Светит кораблям";
        EXPECT_EQ(TextLocalExt::LoadInfoText("Places/", "Lighthouse").ToString(), "Маяк - Светит кораблям");
        EXPECT_EQ(TextLocalExt::LoadInfoText("Places/", "Pier").Name, "Pier");
        EXPECT_TRUE(Said("LoadText 'Places/Pier': "));
        // The name is the key "Gold", although the Russian currency table has "Золото" for it:
        // this call does not use that table's name.
        EXPECT_EQ(TextLocalExt::LoadInfoO(ECurrency::Gold).Name, "Gold");
    }

    TEST_F(TextLanguageTest, AFileForEachKeyIsReadOnceAlsoWhenItIsMissing)
    {
        texts_["Texts/Ru/Coins/Gold"] = "Блестит";
        // Each key has a file of its own. The function gets the text or nullopt, so it decides
        // what a missing file turns into, here "?".
        const auto load = [](ECurrency coin)
        {
            return TextLocalExt::CacheAll<ECurrency, std::string>::LoadInfoText(
                "Coins/", coin, [](const std::optional<std::string>& text) { return text.value_or("?"); });
        };
        for (int i = 0; i < 2; ++i)
        {
            EXPECT_EQ(load(ECurrency::Gold), "Блестит");
            EXPECT_EQ(load(ECurrency::Life), "?");
        }
        EXPECT_EQ(reads_["Texts/Ru/Coins/Gold"], 1);
        // The second round does not try the missing file again, so its result is kept just like a
        // found one.
        EXPECT_EQ(reads_["Texts/Ru/Coins/Life"], 1);
        EXPECT_TRUE(Said("(Coins/) == null"));
    }

    TEST_F(TextLanguageTest, ATableOfKeysIsLookedForUntilItIsThere)
    {
        // Here one file holds all keys, and the function turns its whole text into a map. It fills
        // only key 1, so key 2 is a key missing from a file that exists.
        const auto load = [](int key)
        {
            return TextLocalExt::CacheSingle<int, std::string>::LoadInfoText("Steps", key,
                                                                             [](const std::string& text)
                                                                             {
                                                                                 OrderedMap<int, std::string> steps;
                                                                                 steps[1] = text;
                                                                                 return steps;
                                                                             });
        };
        // Without the file the result is an empty string, and the failure is not remembered;
        // otherwise adding the file below would have no effect.
        EXPECT_EQ(load(1), "");
        EXPECT_TRUE(Said("CacheLoad: no file Steps"));

        texts_["Texts/Ru/Steps"] = "Первый";
        EXPECT_EQ(load(1), "Первый");
        EXPECT_EQ(load(2), "");
        EXPECT_TRUE(Said(" == null"));
        // One failed attempt and one that succeeded. The lookup of key 2 was answered from the
        // table already loaded.
        EXPECT_EQ(reads_["Texts/Ru/Steps"], 2);
    }
}
