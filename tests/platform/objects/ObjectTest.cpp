/*
 * Exercises the object tree: finding components, ordering and moving children, working out world
 * places from parents, sending operations by name, and cleaning up links to destroyed objects.
 * Each test starts from a fixture with a frame loop and one object named top, and builds its own
 * small tree below or beside it. Door and HeavyDoor are the components that get searched for and
 * sent to, and Opened shows which of them a call has reached.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <cmath>
#include <map>
#include <unordered_set>

#include "platform/scenes/Scenes.h"
#include "platform/time/FrameLoop.h"

namespace Trelvane::Platform
{
    namespace
    {
        using testing::ElementsAre;

        struct ITap
        {
            virtual ~ITap() = default;
            virtual int Tap() = 0;
        };

        struct Door : Component, ITap
        {
            int Opened = 0;
            std::string Said;

            FIELDS_AFTER(Component, Opened)
            OPERATIONS(&Door::Open, &Door::Say)

            int Tap() override { return 7; }
            void Open() { ++Opened; }
            void Say(const std::string& text) { Said = text; }
        };

        // Adds Slam, which sets Opened to -1, a value that Open cannot reach by counting up from
        // 0.
        struct HeavyDoor : Door
        {
            FIELDS_AFTER(Door)
            OPERATIONS(&HeavyDoor::Slam)

            void Slam() { Opened = -1; }
        };

        std::vector<std::string> NamesOf(const Object& object)
        {
            std::vector<std::string> names;
            for (const auto& child : object.Children())
                names.push_back(child->Name);
            return names;
        }

        class ObjectTest : public testing::Test
        {
        protected:
            FrameLoop Loop{0.1f};
            Object& Top = Object::Create("top");
        };
    }

    TEST_F(ObjectTest, FindsComponentsByClassAndInterfaceInOrder)
    {
        auto& a = Object::Create("a", &Top);
        auto& hidden = Object::Create("hidden", &a);
        auto& b = Object::Create("b", &Top);
        hidden.SetActive(false);
        auto& inHidden = hidden.AddComponent<Door>();
        auto& inB = b.AddComponent<HeavyDoor>();

        EXPECT_EQ(Top.GetComponentBelow<Door>(), &inB);
        EXPECT_EQ(Top.GetComponentBelow<Door>(true), &inHidden);
        // Depth first: hidden is a grandchild of top and b a child, yet hidden comes first because
        // its branch a stands before b.
        EXPECT_THAT(Top.GetComponentsBelow<Door>(true), ElementsAre(&inHidden, &inB));
        EXPECT_EQ(Top.GetComponentBelow<ITap>()->Tap(), 7);
        EXPECT_EQ(Object::Create("leaf", &b).GetComponentAbove<Door>(), &inB);
        EXPECT_EQ(Top.GetComponent<Door>(), nullptr);
        // A HeavyDoor counts as a Door, so the existing one is returned and no second component is
        // added.
        EXPECT_EQ(&b.GetOrAddComponent<Door>(), &inB);
        EXPECT_EQ(inB.ToText(), "b (HeavyDoor)");

        EXPECT_THAT(Scenes::FindComponents<Door>(), ElementsAre(&inB));
        EXPECT_EQ(Scenes::FindComponent<Door>(true), &inHidden);
        EXPECT_EQ(Scenes::Find("hidden"), nullptr);
    }

    TEST_F(ObjectTest, ChildrenKeepTheOrderTheyAreGiven)
    {
        for (const auto* name : {"a", "b", "c", "d"})
            Object::Create(name, &Top);
        struct Case
        {
            const char* Name;
            int Index;
            std::vector<std::string> Expected;
        };
        // Each case starts from the order that the one before it left, so the rows cannot be
        // swapped. Indices out of range are clamped: 99 puts b last and -1 puts c first.
        const Case cases[] = {{"a", 2, {"b", "c", "a", "d"}},
                              {"d", 0, {"d", "b", "c", "a"}},
                              {"b", 99, {"d", "c", "a", "b"}},
                              {"c", -1, {"c", "d", "a", "b"}}};
        for (const auto& one : cases)
        {
            Top.Child(one.Name)->SetSiblingIndex(one.Index);
            EXPECT_EQ(NamesOf(Top), one.Expected) << one.Name;
        }
        EXPECT_EQ(Top.Child("a")->SiblingIndex(), 2);
        EXPECT_EQ(Top.Child(4), nullptr);
        EXPECT_EQ(Top.Child("e"), nullptr);
    }

    TEST_F(ObjectTest, MovesUnderAnotherParentWithItsPoseOrWithout)
    {
        auto& other = Object::Create("other");
        other.GetTransform().SetPositionAndRotation({10, 0, 0}, Quaternion::Euler(0, 90, 0));
        other.GetTransform().SetScale({2, 2, 2});
        auto& child = Object::Create("child", &Top);
        auto& place = child.GetTransform();
        place.SetLocalPosition({1, 2, 3});

        // By default the world pose is kept, so the local one is worked out anew against a parent
        // that is moved, turned by 90 degrees and doubled in size.
        child.SetParent(&other);
        EXPECT_EQ(place.Position(), (Vector3{1, 2, 3}));
        EXPECT_EQ(place.WorldScale(), Vector3::One);
        EXPECT_NEAR(place.Angles().Y, 0, 0.01f);

        child.SetParent(&Top, EPose::KeepLocal);
        // Zero drops the child exactly onto its parent, which is why it takes over the place and
        // scale of other.
        child.SetParent(&other, EPose::Zero);
        EXPECT_EQ(place.Position(), (Vector3{10, 0, 0}));
        EXPECT_EQ(place.WorldScale(), (Vector3{2, 2, 2}));

        child.SetParent(nullptr);
        EXPECT_EQ(child.Parent(), nullptr);
        EXPECT_TRUE(child.IsActive());
        EXPECT_THROW(other.SetParent(&Object::Create("below", &other)), std::logic_error);
    }

    TEST_F(ObjectTest, KeepsItsShapeHoweverLongItTurns)
    {
        constexpr int frames = 60 * 60 * 60; // an hour
        auto& own = Top.GetTransform();
        auto& about = Object::Create("about").GetTransform();
        // 216000 turns of 5/6 of a degree make 180000 degrees, or 500 full circles. The rounding
        // of each step would slowly stretch or shrink the quaternion if its length were not held
        // at 1.
        for (int i = 0; i < frames; ++i)
        {
            own.Turn({0, 50.0f / 60, 0});
            about.TurnAbout(Vector3::Up, 50.0f / 60);
        }
        for (const auto& turned : {own.Rotation(), about.Rotation()})
            EXPECT_NEAR(std::hypot(turned.Y, turned.W), 1, 1e-5f);
    }

    TEST_F(ObjectTest, PlacesFollowTheirParents)
    {
        auto& parent = Top.GetTransform();
        auto& child = Object::Create("child", &Top).GetTransform();
        child.SetLocalPosition({0, 0, 1});
        EXPECT_EQ(child.Position(), (Vector3{0, 0, 1}));
        // Only the parent is turned next, yet the child's count has to change too, because its
        // world place does.
        const auto before = child.Changes();
        parent.SetAngles({0, 90, 0});
        EXPECT_NE(child.Changes(), before);
        EXPECT_EQ(child.Position(), (Vector3{1, 0, 0}));
        EXPECT_EQ(parent.ToLocal({1, 0, 0}), (Vector3{0, 0, 1}));

        parent.SetScale({2, 1, 0}); // flat
        // Undoing the 90 degree turn makes (1, 5, -6) into (6, 5, 1). Dividing by the scale gives
        // 3 and 5, and the axis scaled to 0 yields 0 instead of a division by zero.
        EXPECT_EQ(parent.ToLocal({1, 5, -6}), (Vector3{3, 5, 0}));
        child.SetPosition({0, 4, 0});
        EXPECT_EQ(child.Position(), (Vector3{0, 4, 0}));

        parent.SetScale(1);
        parent.LookAt({0, 0, -5});
        EXPECT_EQ(parent.Forward(), (Vector3{0, 0, -1}));
    }

    TEST_F(ObjectTest, SendsOperationsByNameToWhoHasThem)
    {
        auto& door = Top.AddComponent<HeavyDoor>();
        auto& second = Top.AddComponent<Door>();
        // Both components have Open, and Send reaches each of them, not just the first.
        Top.Send("Open");
        Top.Send("Nothing");
        Top.Send("Say", std::string("knock"));
        Top.Send("Say", 5); // not what it takes
        EXPECT_EQ(door.Opened, 1);
        EXPECT_EQ(second.Opened, 1);
        EXPECT_EQ(door.Said, "knock");
        Top.Send("Slam");
        EXPECT_EQ(door.Opened, -1);
        EXPECT_EQ(second.Opened, 1);
    }

    TEST_F(ObjectTest, DeadLinksKeepTheirPlaceInAMapUntilTheyAreDropped)
    {
        std::map<Link<Object>, int> numbers;
        std::vector<Link<Object>> list;
        for (int i = 0; i < 20; ++i)
        {
            auto& object = Object::Create(std::to_string(i));
            // The link is the key, so its order must not depend on whether the object still lives.
            // Otherwise destroying half of them would upset the sorting of the map and the lookups
            // below.
            numbers[&object] = i;
            list.push_back(&object);
        }
        for (size_t i = 0; i < 20; i += 2)
            list[i]->DestroyNow();
        for (size_t i = 1; i < 20; i += 2)
            EXPECT_EQ(numbers.at(list[i]), static_cast<int>(i));
        EXPECT_EQ(RemoveDead(numbers), 10u);
        EXPECT_EQ(RemoveDead(list), 10u);
        EXPECT_EQ(numbers.size(), 10u);
    }
}
