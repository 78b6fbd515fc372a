/*
 * Checks plain files, paths held below a folder, the preferences and the sealed files, all on a
 * real disk. Each test has a temporary folder of its own. The preferences tests first point
 * Folders::SetData into it, since that decides which preferences file is read and written. Several
 * tests change the files behind the back of the code under test and then look at what it makes of
 * them.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <sys/stat.h>
#include <sys/wait.h>
#include <unistd.h>

#include "ErrorWatch.h"
#include "TemporaryFolder.h"
#include "platform/files/Files.h"
#include "platform/files/Folders.h"
#include "platform/files/Preferences.h"
#include "platform/files/SealedFiles.h"
#include "platform/time/FrameLoop.h"

namespace Trelvane::Platform
{
    namespace
    {
        using testing::ElementsAre;

        struct FilesTest : testing::Test
        {
            // Runs before Folder is destroyed, so the data folder no longer points into it by
            // then.
            ~FilesTest() override { Folders::SetData(""); }

            TemporaryFolder Folder;
        };

        int RightsOf(const std::string& path)
        {
            // Zeroed, so a file that cannot be examined gives 0 and matches none of the expected
            // rights.
            struct stat status{};
            ::stat(path.c_str(), &status);
            return status.st_mode & 0777;
        }
    }

    TEST_F(FilesTest, WritesWholeFilesAndTellsWhyNot)
    {
        const auto path = Folder.Path("a/b/Текст.txt");
        // Write makes the missing folders and returns an empty text on success, otherwise the
        // reason. The three bytes in front are a UTF-8 byte order mark, which ReadText leaves out.
        EXPECT_EQ(Files::Write(path, "\xEF\xBB\xBFпервый"), "");
        EXPECT_EQ(*Files::ReadText(path), "первый");
        EXPECT_EQ(Files::Write(path, "two"), "");
        EXPECT_EQ(Files::Append(path, "\nthree"), "");
        EXPECT_EQ(*Files::ReadText(path), "two\nthree");
        EXPECT_EQ(*Files::ReadStart(path, 3), "two");
        EXPECT_EQ(Files::Size(path), 9);
        Files::Write(Folder.Path("a/b/deep/c.txt"), "");
        Files::Write(Folder.Path("a/b/A.txt"), "");
        Files::Write(Folder.Path("a/b/A.png"), "");
        // ElementsAre also demands this order: the Latin A sorts before the Cyrillic name.
        EXPECT_THAT(Files::List(Folder.Path("a/b"), ".txt"), ElementsAre(Folder.Path("a/b/A.txt"), path))
            << "no half-written files, none of the folders below";

        EXPECT_NE(Files::Write(Folder.Path("a/b"), "over a folder"), "");
        EXPECT_FALSE(Files::ReadText(Folder.Path("a/b")));
        EXPECT_FALSE(Files::ReadText(Folder.Path("absent")));
        EXPECT_EQ(Files::Size(Folder.Path("absent")), -1);
        EXPECT_TRUE(Files::Delete(path));
        EXPECT_FALSE(Files::Delete(path));
    }

    TEST_F(FilesTest, NoPathLeavesItsFolder)
    {
        // A refused path gives an empty text. Any part that is one or two dots is refused, even in
        // a/.. which would end at the folder itself.
        for (const auto* path : {"", "/etc/passwd", "..", "a/../../b", "./a", "a/.."})
            EXPECT_EQ(Folders::Below("/data", path), "") << path;
        EXPECT_EQ(Folders::Below("/data", "An/Opt"), "/data/An/Opt");
    }

    TEST_F(FilesTest, PreferencesSurviveTheRun)
    {
        Folders::SetData(Folder.Path("first"));
        EXPECT_EQ(Preferences::GetText("Realm"), "");
        EXPECT_EQ(Preferences::GetInt("Realm"), 0);
        // Tab, line break and backslash would upset a file that keeps one key, a tab and its value
        // per line, so they have to survive the way there and back.
        Preferences::SetText("odd\tkey\\n", "two\nlines\\");
        Preferences::SetInt("Count", -5);
        Preferences::SetFloat("Health7", 0.1f);
        Preferences::SetBool("Seen", true);
        Preferences::SetText("Gone", "x");
        Preferences::Delete("Gone");
        Preferences::Save();

        // Changing the data folder and returning stands for a new run: the values must come from
        // the file, and the second folder must know none of them.
        Folders::SetData(Folder.Path("second"));
        EXPECT_FALSE(Preferences::Has("Count"));
        Folders::SetData(Folder.Path("first"));
        EXPECT_EQ(Preferences::GetText("odd\tkey\\n"), "two\nlines\\");
        EXPECT_EQ(Preferences::GetInt("Count"), -5);
        EXPECT_EQ(Preferences::GetFloat("Health7"), 0.1f);
        EXPECT_TRUE(Preferences::GetBool("Seen"));
        EXPECT_FALSE(Preferences::Has("Gone"));
        EXPECT_EQ(Preferences::GetInt("Health7"), 0) << "no whole number";

        FrameLoop loop(0.5f);
        // Save is not called here; running the loop has to write the change.
        Preferences::SetInt("Count", 6);
        loop.RunFor(5);
        EXPECT_THAT(*Files::ReadText(Folder.Path("first/preferences")), testing::HasSubstr("Count\t6")) << "by itself";
        Preferences::DeleteAll();
        Preferences::Save();
        EXPECT_EQ(*Files::ReadText(Folder.Path("first/preferences")), "");
    }

    TEST_F(FilesTest, WhatAnotherGameHasPreferredMeanwhileStays)
    {
        Folders::SetData(Folder.Path("shared"));
        for (const char* key : {"Music", "Voice", "Hints"})
            Preferences::SetInt(key, 1);
        Preferences::Save();
        // Plays the other game: Music and Voice change, Realm is new. The next Save may only carry
        // over what was set or deleted here since the last one, so Music stays 2 although 1 was
        // set here before.
        Files::Write(Folder.Path("shared/preferences"), "Hints\t1\nMusic\t2\nRealm\tnorth\nVoice\t2\n");
        Preferences::SetInt("Voice", 3);
        Preferences::Delete("Hints");
        Preferences::Save();
        EXPECT_EQ(*Files::ReadText(Folder.Path("shared/preferences")), "Music\t2\nRealm\tnorth\nVoice\t3\n");
    }

    TEST_F(FilesTest, TwoGamesThatSaveAtOnceLoseNothing)
    {
        constexpr int saves = 50;
        Folders::SetData(Folder.Path("shared"));
        // Made before the fork, so that neither process has to create it.
        Files::CreateFolder(Folder.Path("shared"));
        const auto play = [](const char* game)
        {
            for (int i = 0; i < saves; ++i)
            {
                Preferences::SetInt(game + std::to_string(i), i);
                Preferences::Save();
            }
        };
        // From here two processes run play, each with its own prefix to its keys. Every Save has
        // to keep the lines the other has written meanwhile, which makes 2 * 50 = 100 lines in the
        // end.
        const auto other = ::fork();
        play(other == 0 ? "other" : "own");
        // The child leaves by _exit, so it neither runs the fixture's destructors nor goes on with
        // the remaining tests.
        if (other == 0)
            ::_exit(0);
        ::waitpid(other, nullptr, 0);
        const auto written = *Files::ReadText(Folder.Path("shared/preferences"));
        EXPECT_EQ(std::ranges::count(written, '\n'), 2 * saves);
    }

    TEST_F(FilesTest, PreferencesThatCannotBeWrittenNowAreWrittenLater)
    {
        // A file stands where the data folder should be, so the first Save must fail.
        const auto folder = Folder.Path("taken");
        ASSERT_EQ(Files::Write(folder, "a file in its place"), "");
        Folders::SetData(folder);
        Preferences::SetText("Realm", "north");
        ExpectError("The preferences are not saved");
        Preferences::Save();
        ASSERT_TRUE(Files::Delete(folder));
        // Nothing has been set since the failure, so this writes only if the change was still
        // remembered as unsaved.
        Preferences::Save();
        const auto written = Files::ReadText(folder + "/preferences");
        ASSERT_TRUE(written);
        EXPECT_THAT(*written, testing::HasSubstr("north"));
    }

    TEST_F(FilesTest, SealedFilesOpenOnlyWholeWithTheirKeyAndUnderTheirName)
    {
        const SealedFiles files(Folder.Path("sealed"), Folder.Path("keys/key"));
        // Nothing stored gives nullopt, which differs from the empty text stored under other
        // below.
        EXPECT_EQ(files.Read("password"), std::nullopt);
        EXPECT_EQ(files.Write("password", "тайна"), "");
        EXPECT_EQ(files.Write("other", ""), "");
        EXPECT_EQ(files.Read("password"), "тайна");
        EXPECT_EQ(files.Read("other"), "");

        const auto sealed = Files::List(Folder.Path("sealed"));
        ASSERT_EQ(sealed.size(), 2u);
        for (const auto& file : sealed)
            EXPECT_EQ(RightsOf(file), 0600);
        EXPECT_EQ(RightsOf(Folder.Path("keys/key")), 0600);
        // Relies on the order of the list: the file of other comes first, that of password second.
        const auto other = *Files::ReadText(sealed[0]), password = *Files::ReadText(sealed[1]);
        EXPECT_EQ(password.find("тайна"), std::string::npos);

        // Whole and sealed with the right key, but under the wrong name, so it must not open.
        Files::Write(sealed[0], password);
        EXPECT_EQ(files.Read("other"), std::nullopt) << "another one's file";
        Files::Write(sealed[1], password.substr(0, 30));
        EXPECT_EQ(files.Read("password"), std::nullopt) << "cut off";
        // Made whole again, so that the next refusal can only come from the missing key.
        Files::Write(sealed[1], password);
        Files::Delete(Folder.Path("keys/key"));
        EXPECT_EQ(files.Read("password"), std::nullopt) << "its key is gone";
        // Removing works although the key file has been deleted.
        EXPECT_TRUE(files.Remove("password"));
        EXPECT_FALSE(Files::Exists(sealed[1]));
    }
}
