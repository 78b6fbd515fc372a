/*
 * Checks the text format of templates: how it fills fields, links and events, what its errors say,
 * how files include one another, and how Clone copies the result. GateText fills the many kinds of
 * field in TestGate, and ExpectGate and ExpectEvents check the outcome on the template and its
 * clones. Other tests write files to a temporary folder, register it with Resources and fetch them
 * by path.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "ErrorWatch.h"
#include "TemporaryFolder.h"
#include "base/Records.h"
#include "platform/files/Files.h"
#include "platform/maths/Color.h"
#include "platform/maths/Curve.h"
#include "platform/objects/Clone.h"
#include "platform/scenes/DataFile.h"
#include "platform/scenes/TemplateBuilder.h"
#include "platform/scenes/Templates.h"
#include "platform/scenes/TextFile.h"
#include "platform/time/FrameLoop.h"

namespace Trelvane::Platform
{
    // Open is 4 and not 1, so taking the position of a name for its number would be noticed.
    ENUM(ETestDoor, int, Closed, Open = 4)

    struct TestLeaf : Component
    {
        Event<> OnPush;
        Event<int> OnCount;
        int Weight = 3;
        // The text calls this field Width; the small first letter and the underscore do not matter
        // for the match.
        float width_ = 1;

        FIELDS_AFTER(Component, OnPush, OnCount, Weight, width_)
    };

    struct TestHinge
    {
        Link<TestLeaf> Leaf;
        std::string Note;

        // The order counts: (Leaf, "upper") is filled by position, first Leaf and then Note,
        // whereas (Note = lower, Leaf = Left/Leaf) goes by name.
        FIELDS(Leaf, Note)
    };

    struct TestGate : Component
    {
        Link<Object> Post;
        Link<TestLeaf> Leaf;
        std::vector<Link<TestLeaf>> Leaves;
        std::vector<TestHinge> Hinges;
        OrderedMap<std::string, int> Prices;
        std::set<int> Days;
        std::optional<int> Limit = 1;
        std::array<float, 2> Pair{};
        Vector3 Place;
        Quaternion Turn;
        Color Paint;
        Curve Swing;
        ETestDoor State{};
        bool IsGreen = false;
        std::string Title;
        Ref<TestHinge> Spare;

        int Pushes = 0; // of this run, not of the template
        std::vector<int> Counts;
        std::vector<std::string> Callers;

        // Pushes, Counts and Callers are not listed, so Clone does not carry them over: a copy of
        // a gate that was already pushed starts again at 0.
        FIELDS_AFTER(Component, Post, Leaf, Leaves, Hinges, Prices, Days, Limit, Pair, Place, Turn, Paint, Swing, State,
                     IsGreen, Title, Spare)
        OPERATIONS(&TestGate::Push, &TestGate::Count, &TestGate::Hear)

        void Push() { ++Pushes; }
        void Count(int count) { Counts.push_back(count); }
        void Hear(Link<Object> caller) { Callers.push_back(caller->Name); }
    };

    struct TestSounds
    {
        float Volume = 0.5f;
        std::vector<std::string> Themes;

        FIELDS(Volume, Themes)

        static constexpr std::string_view Ending = ".data";
        static Result<Ref<TestSounds>> Load(const ResourceFile& file) { return LoadRecord<TestSounds>(file); }
    };

    RECORDS(TestLeaf, TestHinge, TestGate, TestSounds)

    namespace
    {
        using testing::ElementsAre;
        using testing::HasSubstr;

        // Links such as Left/Post point to objects further down, so they can be resolved only
        // after those are built. Days names 3 twice, but is a set and keeps it once. In OnCount
        // the bare Gate.Count passes on the event's own number, while Gate.Count(7) gets 7
        // whatever the event carries.
        constexpr const char* GateText = R"(
// What a gate has.
Gate  Tag = Door  Layer = 9
    + TestGate  Title = "Old \"gate\"\n2"  State = Open  IsGreen = true
        Post = Left/Post
        Leaf = Leaf             // the nearest of that name
        Leaves = [Leaf, Left/Leaf]
        Hinges = [(Leaf, "upper"),
                  (Note = lower, Leaf = Left/Leaf)]
        Prices = {Gold = 5, "Blue stone" = -7}
        Days = [3, 1, 3]
        Limit = none
        Pair = (0.5, 2)
        Place = (1, -2.5, 3e2)
        Turn = (0, 90, 0)
        Paint = #ff8000
        Swing = (Keys = [(0, 1), (1, 0)])
        Spare = (Leaf, spare)
    Left  Active = false
        Post
            + Transform  Position = (0, 0, 4)  Scale = (2, 2, 2)
        Leaf
            + TestLeaf  Weight = 50  Enabled = false
    Leaf
        + TestLeaf  Width = 2.5
            OnPush = [Gate.Push, Gate.Hear(Left/Post), Left.SetActive(true)]
            OnCount = [Gate.Count, Gate.Count(7)]
)";

        class TemplateTest : public testing::Test
        {
        protected:
            ~TemplateTest() override
            {
                // Templates are kept beyond a test, so they are dropped here before the next one
                // writes other files under the same names.
                Templates::Forget();
                Resources::RemoveFolder(Folder.Path());
            }

            void Write(const std::string& name, const std::string& text) const
            {
                // Files::Write returns its error as text, and an empty one means success.
                ASSERT_EQ(Files::Write(Folder.Path(name), text), "");
            }

            TemporaryFolder Folder;
            FrameLoop Loop{0.1f};
        };

        // Links are compared with the gate's own children, so a clone whose links still led to the
        // original would fail even if its plain values were right. Left has to be inactive here,
        // so this must run before ExpectEvents.
        void ExpectGate(TestGate& gate)
        {
            auto& object = gate.GetObject();
            EXPECT_EQ(object.Tag, "Door");
            EXPECT_EQ(object.Layer, 9);
            EXPECT_EQ(gate.Title, "Old \"gate\"\n2");
            EXPECT_EQ(gate.State, ETestDoor::Open);
            EXPECT_TRUE(gate.IsGreen);

            auto* left = object.Child("Left");
            auto* leaf = object.Child("Leaf")->GetComponent<TestLeaf>();
            auto* leftLeaf = left->Child("Leaf")->GetComponent<TestLeaf>();
            EXPECT_EQ(gate.Post, left->Child("Post"));
            EXPECT_EQ(gate.Leaf, leaf);
            EXPECT_THAT(gate.Leaves, ElementsAre(leaf, leftLeaf));
            ASSERT_EQ(gate.Hinges.size(), 2u);
            EXPECT_EQ(gate.Hinges[0].Leaf, leaf);
            EXPECT_EQ(gate.Hinges[1].Leaf, leftLeaf);
            EXPECT_EQ(gate.Hinges[1].Note, "lower");
            EXPECT_EQ(gate.Spare->Note, "spare");
            EXPECT_EQ(gate.Prices, (OrderedMap<std::string, int>{{"Gold", 5}, {"Blue stone", -7}}));
            EXPECT_THAT(gate.Days, ElementsAre(1, 3));
            EXPECT_EQ(gate.Limit, std::nullopt);
            EXPECT_THAT(gate.Pair, ElementsAre(0.5f, 2.0f));
            EXPECT_EQ(gate.Place, (Vector3{1, -2.5f, 300}));
            EXPECT_EQ(gate.Turn, Quaternion::Euler(0, 90, 0));
            EXPECT_EQ(gate.Paint, Color::FromBytes(255, 128, 0));
            EXPECT_EQ(gate.Swing.At(0.5f), 0.5f);
            EXPECT_FALSE(left->IsActiveSelf());
            EXPECT_EQ(left->Child("Post")->GetTransform().LocalPosition(), (Vector3{0, 0, 4}));
            EXPECT_EQ(leftLeaf->Weight, 50);
            EXPECT_FALSE(leftLeaf->IsEnabled());
            EXPECT_EQ(leaf->width_, 2.5f);
            EXPECT_EQ(leaf->Weight, 3) << "what the template does not say stays";
        }

        // OnPush calls Push, hands Left/Post to Hear and switches Left on; OnCount(3) is heard as
        // 3 and then as the fixed 7. A gate can go through this only once, since its counts add
        // up.
        void ExpectEvents(TestGate& gate)
        {
            gate.Leaf->OnPush();
            gate.Leaf->OnCount(3);
            EXPECT_EQ(gate.Pushes, 1);
            EXPECT_THAT(gate.Counts, ElementsAre(3, 7));
            EXPECT_THAT(gate.Callers, ElementsAre("Post"));
            EXPECT_TRUE(gate.GetObject().Child("Left")->IsActiveSelf());
        }
    }

    TEST_F(TemplateTest, FillsEveryKindOfFieldAndCopiesIt)
    {
        const auto original = Templates::Parse(GateText, "gate");
        ASSERT_TRUE(original) << original.Error();
        auto& gate = *(*original)->GetComponent<TestGate>();
        ExpectGate(gate);

        // Copies the whole object that the component sits on, children included, and returns the
        // matching component of the copy.
        auto* first = Clone(&gate);
        EXPECT_EQ(first->Name(), "Gate(Clone)");
        ExpectGate(*first);
        ExpectEvents(*first);
        EXPECT_EQ(gate.Pushes, 0) << "the template stays untouched";

        // ExpectEvents has switched Left on, and ExpectGate wants it off again.
        first->GetObject().Child("Left")->SetActive(false);
        auto* second = Clone(first); // a live object serves as well
        ExpectGate(*second);
        ExpectEvents(*second);
        EXPECT_EQ(first->Pushes, 1);
        // Even what a Ref points to is copied, so a change to the record of one gate does not
        // reach the other.
        EXPECT_NE(second->Spare, first->Spare);
    }

    TEST_F(TemplateTest, ErrorsNameFileLineAndField)
    {
        struct Case
        {
            const char* Text;
            const char* Expected;
        };
        const Case cases[] = {
            {"A\n  + TestGate\n    Titel = x", "f:3: TestGate.Titel: there is no field 'Titel'"},
            {"A\n  + TestGate Post = B", "f:2: TestGate.Post: there is no object 'B'"},
            {"A\n  + TestGate Leaf = B\n  B", "f:2: TestGate.Leaf: B has no TestLeaf"},
            {"A\n  + TestGate State = Ajar", "f:2: TestGate.State: ETestDoor has no 'Ajar'"},
            {"A\n  + TestGate IsGreen = yes", "f:2: TestGate.IsGreen: 'yes' is neither true nor false"},
            {"A\n  + TestLeaf Weight = 1.5", "f:2: TestLeaf.Weight: '1.5' is not a whole number"},
            {"A\n  + TestLeaf Weight = 3000000000", "f:2: TestLeaf.Weight: '3000000000' is too large"},
            {"A\n  + TestGate Paint = mauve", "f:2: TestGate.Paint: 'mauve' is not understood"},
            {"A\n  + TestGate Pair = (1, 2, 3)", "f:2: TestGate.Pair: there is room for 2 values only"},
            {"A\n  + TestGate Place = (1, 2, 3, 4)", "f:2: TestGate.Place: there are only 3 fields"},
            {"A\n  + TestGate Place = 5", "f:2: TestGate.Place: '5' stands where a group in brackets belongs"},
            {"A\n  + TestGate Hinges = [\n (Leaf = A),\n (Lead = A)]", "f:3: TestGate.Hinges: A has no TestLeaf"},
            {"A\n  + TestGate Title = \"x", "f:2: a text without its closing quote"},
            {"A\n  + TestGate Days = [1,\n 2", "f:2: ']' is missing"},
            {"A\n  + TestLeaf OnPush = A.Fly", "f:2: TestLeaf.OnPush: A has no operation 'Fly'"},
            {"A\n  + TestGate\n  + TestLeaf OnPush = Count", "f:3: TestLeaf.OnPush: Count needs an argument"},
            {"A\n  + TestGate\n  + TestLeaf OnPush = Push(1)", "f:3: TestLeaf.OnPush: Push takes no argument"},
            {"A\n  + Dragon Teeth = 5", "f:2: Dragon: there is no such class of components"},
            {"A Colour = red", "f:1: A.Colour: an object has no such field"},
            {"A From = Nowhere", "f:1: A.From: there is no template 'Nowhere'"},
            {"A\n  + TestGate\n    + TestLeaf", "f:3: a component holds only fields"},
            {"+ TestGate", "f:1: a component without its object"},
            {"A ]", "f:1: ']' is not expected here"},
        };
        for (const auto& one : cases)
        {
            TemplateBuilder builder("f");
            builder.Build(TemplateText::Parse(one.Text, "f"));
            // One mistake may bring further errors, so it is enough that the expected one is among
            // them.
            EXPECT_THAT(builder.Errors(), testing::Contains(HasSubstr(one.Expected))) << one.Text;
        }
        EXPECT_FALSE(Templates::Parse("// nothing", "f"));
    }

    TEST_F(TemplateTest, ReadsFilesOnceAndOneInsideAnother)
    {
        ExpectError("UI/Round");
        Write("UI/Leaf.object", "Leaf\n  + TestLeaf Weight = 8\n  Knob\n  Knob");
        // Front is built from ui/leaf and then changed: its TestLeaf line alters the component
        // that is there and adds no other, Knob means the first of the two, and Hook is new. The @
        // in Leaves links to the other template itself, not to an object inside the gate.
        Write("UI/Gate.object", R"(
Gate
    + TestGate  Leaf = Front  Leaves = [@UI/Leaf]
    Front  From = ui/leaf
        + TestLeaf  Width = 4
        Knob  Tag = Click
        Hook
    Back  From = UI/Leaf
)");
        Write("UI/Round.object", "A\n  B From = UI/Round");
        Resources::AddFolder(Folder.Path());

        auto* gate = Templates::Find<TestGate>("ui/gate/");
        ASSERT_TRUE(gate);
        EXPECT_EQ(gate, Templates::Find<TestGate>("UI/Gate"));
        EXPECT_EQ(gate->Leaf->Weight, 8);
        EXPECT_EQ(gate->Leaf->width_, 4);
        EXPECT_EQ(gate->Leaves[0], Templates::Find<TestLeaf>("UI/Leaf"));
        auto& front = gate->Leaf->GetObject();
        EXPECT_EQ(front.ChildCount(), 3);
        EXPECT_EQ(front.Child(0)->Tag, "Click");
        EXPECT_EQ(front.Child(1)->Tag, "Untagged");
        // Back uses the same file unchanged, so the width given in Front must not leak into it and
        // the default of 1 remains.
        EXPECT_EQ(gate->GetObject().Child("Back")->GetComponent<TestLeaf>()->width_, 1);

        EXPECT_TRUE(Templates::Find("UI/Round")) << "one that holds itself is cut off, not endless";
        EXPECT_EQ(Templates::Find("UI/Nowhere"), nullptr);
        // An absent template is just null, but asking an existing one for a component that it
        // lacks throws.
        EXPECT_THROW(Templates::Find<TestGate>("UI/Leaf"), std::logic_error);
    }

    TEST_F(TemplateTest, ReadsAheadInTheBackground)
    {
        Write("Mobs/B.object", "B");
        Write("Mobs/deep/A.object", "A");
        Resources::AddFolder(Folder.Path());
        const auto loading = Templates::Prepare("Mobs/B");
        EXPECT_FALSE(loading.IsDone());
        Loop.RunFrame();
        EXPECT_TRUE(loading.IsDone());
        Files::Delete(Folder.Path("Mobs/B.object"));
        // With its file gone, B can only come from what Prepare has kept.
        EXPECT_TRUE(Templates::Find("Mobs/B"));
        EXPECT_TRUE(Templates::Prepare("Mobs/B").IsDone());
        // Takes in subfolders as well, and deep/A, which was not prepared, is read now.
        EXPECT_THAT(Templates::FindAll("mobs"), ElementsAre(Templates::Find("Mobs/B"), Templates::Find("Mobs/deep/A")));
    }

    TEST_F(TemplateTest, RecordsAndTextsAreResourcesToo)
    {
        // The wrong field is reported but does not stop the rest: Volume and Themes are still
        // filled.
        ExpectError("there is no field 'Theme'");
        Write("Audio/Sounds.data", "Sounds\n  Volume = 0.25\n  Theme = x\n  Themes = [Lobby, \"Dark night\"]");
        Write("Texts/Ru/Hello.txt", "Привет");
        Resources::AddFolder(Folder.Path());
        const auto sounds = Resources::Load<TestSounds>("audio/sounds");
        ASSERT_TRUE(sounds);
        EXPECT_EQ(sounds, Resources::Load<TestSounds>("Audio/Sounds"));
        EXPECT_EQ(sounds->Volume, 0.25f);
        EXPECT_THAT(sounds->Themes, ElementsAre("Lobby", "Dark night"));
        EXPECT_EQ(Resources::Load<TextFile>("Texts/Ru/hello")->Text, "Привет");
        EXPECT_EQ(Resources::Load<TextFile>("Texts/En/Hello"), nullptr);
    }

    TEST_F(TemplateTest, AMissingFileGivesAStandInWithEveryLinkedField)
    {
        // Where Find would give null, Get makes up a template. Its name is the last part of the
        // path, and its links are given objects to point to.
        auto& gate = Templates::Get<TestGate>("UI/Unwritten");
        EXPECT_EQ(gate.Name(), "Unwritten");
        EXPECT_EQ(gate.Post->Name, "Post");
        EXPECT_EQ(gate.Leaf->Name(), "Leaf");
        // A list of links is given one entry, and so is the list of records in Hinges.
        ASSERT_EQ(gate.Leaves.size(), 1u);
        EXPECT_TRUE(gate.Leaves[0]);
        EXPECT_TRUE(gate.Hinges[0].Leaf);
        EXPECT_EQ(&gate, &Templates::Get<TestGate>("UI/Unwritten"));

        Write("UI/Unwritten.object", "Mine\n  + TestGate");
        // Without this the made-up template would still be served from memory.
        Templates::Forget();
        Resources::AddFolder(Folder.Path());
        EXPECT_EQ(Templates::Get<TestGate>("UI/Unwritten").Name(), "Mine") << "a file replaces it by being there";
    }

    TEST_F(TemplateTest, CopiesGoWhereTheyAreTold)
    {
        const auto original = Object::CreateTemplate("shot");
        original->GetTransform().SetLocalPosition({1, 0, 0});
        auto& parent = Object::Create("parent");
        parent.GetTransform().SetPosition({10, 0, 0});

        const auto placeOf = [&](const ClonePlace& place)
        { return Clone(original.get(), place)->GetTransform().Position(); };
        // With no place given the copy keeps its local pose, so under the parent at 10 it lands on
        // 11. KeepWorld leaves it at 1, Zero puts it onto the parent at 10, and an explicit
        // Position is meant in the world: 5, not 15.
        EXPECT_EQ(placeOf({}), (Vector3{1, 0, 0}));
        EXPECT_EQ(placeOf({.Parent = &parent}), (Vector3{11, 0, 0}));
        EXPECT_EQ(placeOf({.Parent = &parent, .Pose = EPose::KeepWorld}), (Vector3{1, 0, 0}));
        EXPECT_EQ(placeOf({.Parent = &parent, .Pose = EPose::Zero}), (Vector3{10, 0, 0}));
        EXPECT_EQ(placeOf({.Parent = &parent, .Position = Vector3{5, 5, 5}}), (Vector3{5, 5, 5}));
        EXPECT_FALSE(Clone(original.get(), {.IsInactive = true})->IsActive());
        // The cast says which type is to be cloned, as a bare nullptr has none to go by.
        EXPECT_EQ(Clone(static_cast<Object*>(nullptr)), nullptr);
    }
}
