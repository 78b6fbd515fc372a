#include "common/quests/dialogs/Dialog.h"

#include <gtest/gtest.h>

#include "common/quests/dialogs/DialogList.h"

namespace Trelvane::Common
{
    namespace
    {
        std::string Numbers(const std::vector<Ref<DialogLine>>& lines)
        {
            std::string text;
            for (const auto& line : lines)
                text += line->Number + " ";
            return text;
        }
    }

    TEST(DialogTest, NumbersMakeTheTree)
    {
        // A row with two numbers stands in two places, and its full number is printed at each. In
        // the last case 1.1 belongs below 1, and 1.1.1 below 1.1, but 1 and 1.1.1 are the same
        // line. So 1.1 stays on top, which keeps the tree free of a loop.
        struct
        {
            const char* Table;
            const char* Top;
            const char* All;
        } cases[] = {
            {"A;1;;;;;\nA;1.1;;;;;\r\nA;1.2;;;;;\nA;2;;;;;", "1 2 ", "1 1.1 1.2 2 "},
            {"A;1.1;;;;;\nA;1;;;;;", "1 ", "1 1.1 "},                    // a child before its parent
            {"A;1;;;;;\nA;1.1,1.2;;;;;", "1 ", "1 1.1,1.2 1.1,1.2 "},    // one line in two places
            {"A;1;;first;;;\nA;2;;;;;\nA;1;;second;;;", "1 2 ", "1 2 "}, // the later line in the first one's place
            {"A;3.1;;;;;", "3.1 ", "3.1 "},                              // not lost
            {"A;1,1.1;;;;;", "1,1.1 1,1.1 ", "1,1.1 1,1.1 "},            // never below itself
            {"A;1,1.1.1;;;;;\nA;1.1;;;;;", "1,1.1.1 1.1 ", "1,1.1.1 1.1 1,1.1.1 "},
        };
        for (const auto& c : cases)
        {
            const auto dialogs = DialogList::ParseDialogs(c.Table);
            ASSERT_EQ(dialogs.size(), 1u);
            EXPECT_EQ(Numbers(dialogs[0]->StartLines), c.Top) << c.Table;
            EXPECT_EQ(Numbers(dialogs[0]->GetAllLines()), c.All) << c.Table;
        }
        EXPECT_EQ(DialogList::ParseDialogs("A;3.1;;;;;")[0]->ParseInfo, "Не найдена надстрока: 3");
    }

    TEST(DialogTest, NamesGroupTheRowsAndAShortRowTellsWhatIsWrong)
    {
        // Names are trimmed but keep their case, so A and a are two dialogs, and the later A row
        // joins the first. The last row uses tabs in a table of semicolons, so it counts as one
        // cell and lands whole in a dialog called Error.
        const auto dialogs = DialogList::ParseDialogs(" A ;1;;;;;\na;1;;;;;\nA;2;;;;;\nA\t1\t\ttext");
        ASSERT_EQ(dialogs.size(), 3u);
        EXPECT_EQ(dialogs[0]->StartLines.size(), 2u);
        EXPECT_EQ(dialogs[2]->Quest, "Error");
        EXPECT_EQ(dialogs[2]->StartLines[0]->Text, "A\t1\t\ttext");
    }

    TEST(DialogTest, OptionsAreReadOnceAndRememberTheirLastProblem)
    {
        // Later options overwrite earlier ones: NoReplica Cap replaces the image Ship. A Link
        // without a dialog name looks in its own dialog, as Options:9 in the message shows.
        DialogList::I.FromCsv("Options;1;;;Image Ship,Link 2.1 Other,Currency Gold,NoReplica Cap;;\n"
                              "Options;2;;;Currency Gold 5,gold;;\n"
                              "Options;3;;;Link 9;;\n"
                              "Other;2;;;;;\nOther;2.1;;here;;;",
                              false);
        const auto lines = DialogList::I.GetDialog("Options")->StartLines;
        const auto& options = lines[0]->Options();
        EXPECT_EQ(options.Image, "Cap");
        EXPECT_EQ(options.Type, EReplikaType::NoReplica);
        ASSERT_EQ(options.Lines.size(), 1u);
        EXPECT_EQ(options.Lines[0]->Text, "here");
        EXPECT_EQ(options.Bonus, (std::vector<DialogEffect>{{EResult::Currency, 0, 0}}));
        EXPECT_EQ(&lines[0]->Options(), &options);
        EXPECT_EQ(lines[1]->Options().Log, "Параметр не распознан: gold");
        EXPECT_EQ(lines[2]->Options().Log, "Фраза для ссылки 'Options:9' не найдена");
        lines[0]->Image = "Task Nonsense";
        // Options() hands out the stored result, so the changed cell is read by calling
        // ParseOptions directly.
        EXPECT_THROW(lines[0]->ParseOptions(), std::runtime_error);
    }

    TEST(DialogTest, AnEditedTreeIsNumberedAnewAndReadsBackTheSame)
    {
        Dialog dialog;
        dialog.Quest = "New";
        const auto line = MakeRef<DialogLine>("", "hello", "Image Ship", "", "");
        line->AddLine(MakeRef<DialogLine>("", "answer", "", "", ""));
        dialog.AddLine(MakeRef<DialogLine>());
        dialog.AddLine(line);
        // The lines were made without numbers; the dialog numbers them by position, children
        // included.
        EXPECT_EQ(Numbers(dialog.GetAllLines()), "1 2 2.1 ");
        const auto table = dialog.ToCsvAll(DialogLine::CellDivStr);
        EXPECT_EQ(DialogList::ParseDialogs(table)[0]->ToCsvAll("\t"), table);
    }

    TEST(DialogTest, BossDialogsAreKnownByTheirNames)
    {
        const DialogList::BossDialog boss("BossPirat-Save-Attack-2");
        EXPECT_EQ(boss.Mob, EMob::BossPirat);
        EXPECT_EQ(boss.Target, EMainTargetGroup::Save);
        EXPECT_EQ(boss.Type, EDialogType::Attack);
        EXPECT_EQ(DialogList::BossDialog("T08-2-EventBrutos").Dialog, "");
    }
}
