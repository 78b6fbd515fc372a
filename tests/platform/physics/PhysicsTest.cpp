/*
 * Checks the physics in scenes of a few boxes, spheres and one mesh: ray and shape queries,
 * triggers and contacts, falling bodies, springs and taps. Tests place things with Put and Box,
 * run the FrameLoop where time has to pass, and then compare hits by name and distance or read
 * what Listener wrote down. Its calls go into one static list, which Take empties between checks.
 */
#include "platform/physics/Physics.h"

#include <fmt/format.h>
#include <gmock/gmock.h>

#include "platform/physics/ContactHandlers.h"
#include "platform/physics/MeshCollider.h"
#include "platform/physics/RigidBody.h"
#include "platform/physics/SpringJoint.h"
#include "platform/time/FrameLoop.h"

namespace Trelvane::Platform
{
    using testing::ElementsAre;
    using testing::IsEmpty;

    namespace
    {
        // Writes down whom its object meets.
        struct Listener : Component, ITriggerHandler, IContactHandler, ITapHandler
        {
            static inline std::vector<std::string> Calls;

            void OnTriggerEnter(Collider& other) override { Write("+", other); }
            void OnTriggerLeave(Collider& other) override { Write("-", other); }
            void OnContactBegin(const Contact& contact) override
            {
                Write(" hit ", contact.Other);
                Speed = contact.Speed;
            }
            void OnContactEnd(Collider& other) override { Write(" off ", other); }
            void OnTap() override { Calls.push_back(Name() + " tapped"); }

            void Write(const char* what, const Collider& other) { Calls.push_back(Name() + what + other.Name()); }

            Vector3 Speed;
        };
    }

    class PhysicsTest : public testing::Test
    {
    protected:
        // The list is static, so calls from an earlier test would otherwise still be in it.
        PhysicsTest() { Listener::Calls.clear(); }

        template <class T>
        static T& Put(const std::string& name, Vector3 position, Object* parent = nullptr)
        {
            auto& object = Object::Create(name, parent);
            // Placed before the component is added, so a collider or body begins here and not at
            // the origin. The position is meant in the world even if there is a parent.
            object.GetTransform().SetPosition(position);
            return object.AddComponent<T>();
        }

        static BoxCollider& Box(const std::string& name, Vector3 position, Vector3 size)
        {
            auto& box = Put<BoxCollider>(name, position);
            box.Size = size;
            // Follows the direct write to Size, so that the physics takes over the new shape.
            box.Change();
            return box;
        }

        static std::vector<std::string> Names(const std::vector<Hit>& hits)
        {
            std::vector<std::string> names;
            for (const auto& hit : hits)
                names.push_back(fmt::format("{} {:.2f}", hit.GetObject().Name, hit.Distance));
            return names;
        }

        static std::vector<std::string> Take() { return std::exchange(Listener::Calls, {}); }

        FrameLoop Loop{0.02f};
    };

    TEST_F(PhysicsTest, RaysMeetWhatTheyLookFor)
    {
        // Boxes are placed by their centre: 2 deep at 10 puts the near face at 9. The back is at
        // 11, which is also 9 away from the ray that starts at 20.
        Box("wall", {0, 0, 10}, {4, 4, 2}).GetObject().Layer = 12;
        Box("far", {0, 0, 5000}, {4, 4, 2});
        auto& gate = Box("gate", {0, 0, 5}, {4, 4, 1});
        // Left out of a search unless it asks for Triggers, even when it asks for all layers.
        gate.SetTrigger(true);
        auto& ghost = Put<SphereCollider>("ghost", {0, 0, 3});
        // A default search skips this layer, so the sphere shows up only in the row with
        // Layers::All.
        ghost.GetObject().Layer = Layers::IgnoreRays;

        struct Row
        {
            Ray Way;
            Search What;
            std::vector<std::string> Hits;
        };
        const Row rows[] = {
            {{{}, {0, 0, 1}}, {}, {"wall 9.00", "far 4999.00"}},
            {{{}, {0, 0, 7}}, {.Length = 50}, {"wall 9.00"}}, // a long direction is still a direction
            {{{}, {0, 0, 1}}, {.Length = 8.9f}, {}},
            {{{}, {0, 0, 1}}, {.Length = 50, .Triggers = true}, {"gate 4.50", "wall 9.00"}},
            {{{}, {0, 0, 1}}, {.Layers = Layers::Mask(12)}, {"wall 9.00"}},
            {{{}, {0, 0, 1}}, {.Length = 50, .Layers = Layers::All}, {"ghost 2.50", "wall 9.00"}},
            {{{0, 0, 20}, {0, 0, -1}}, {}, {"wall 9.00"}},
            {{{0, 3, 0}, {0, 0, 1}}, {}, {}},
        };
        std::vector<Hit> hits;
        for (const auto& row : rows)
        {
            // The same vector is handed in for each row, so CastAll has to replace what the
            // previous one left. Hits come nearest first.
            Physics::CastAll(row.Way, hits, row.What);
            EXPECT_EQ(Names(hits), row.Hits);
            const auto first = Physics::Cast(row.Way, row.What);
            EXPECT_EQ(first ? first->GetObject().Name : "", hits.empty() ? "" : hits[0].GetObject().Name);
        }
        const auto hit = Physics::Cast({{1, 0, 0}, {0, 0, 1}});
        EXPECT_EQ(hit->Point, (Vector3{1, 0, 9}));
        EXPECT_EQ(hit->Normal, (Vector3{0, 0, -1}));
    }

    // Nobody has to wait for a step of the physics to see what has changed.
    TEST_F(PhysicsTest, ChangesCountAtOnce)
    {
        auto& parent = Object::Create("parent");
        auto& ball = Put<SphereCollider>("ball", {0, 0, 10}, &parent);
        const auto distance = []
        {
            const auto hit = Physics::Cast({{}, {0, 0, 1}});
            return hit ? std::round(hit->Distance * 100) / 100 : -1;
        };
        Loop.RunFrame();
        EXPECT_EQ(distance(), 9.5f);

        ball.SetEnabled(false);
        EXPECT_EQ(distance(), -1);
        ball.SetEnabled(true);
        EXPECT_EQ(distance(), 9.5f);

        parent.GetTransform().SetPosition({0, 0, 1});
        EXPECT_EQ(distance(), 10.5f);
        Loop.RunFrame();
        parent.GetTransform().SetPosition({0, 0, 2}); // the first time since it stood still
        Loop.RunFrame();
        EXPECT_EQ(distance(), 11.5f);
        parent.GetTransform().SetScale(2);
        // The parent stands at 2, so doubling it moves the ball to 2 + 2 * 10 = 22 and its radius
        // to 1, and the ray meets it at 21.
        EXPECT_EQ(distance(), 21);
        ball.Radius = 1;
        ball.Change();
        EXPECT_EQ(distance(), 20);
        parent.SetActive(false);
        EXPECT_EQ(distance(), -1);
    }

    TEST_F(PhysicsTest, BodiesOnTheirWay)
    {
        Box("ground", {0, -0.5f, 0}, {100, 1, 100});
        Box("shelf", {0, 4.5f, 0}, {2, 1, 2});
        Box("lamp", {1.2f, 8, 0}, {1, 1, 1});

        std::vector<Hit> hits;
        // The box already overlaps the lamp where it starts, so that distance is 0. Its underside
        // at 7.5 then travels 2.5 to the top of the shelf at 5, and 7.5 to the ground at 0.
        Physics::CastBox({{0, 8, 0}, {0, -1, 0}}, {2, 1, 2}, {}, hits);
        EXPECT_THAT(Names(hits), ElementsAre("lamp 0.00", "shelf 2.50", "ground 7.50"));
        Physics::CastSphere({{0, 1.5f, 0}, {0, 1, 0}}, 1, hits, {.Length = 5});
        EXPECT_THAT(Names(hits), ElementsAre("shelf 1.50"));

        const auto names = [](const std::vector<Collider*>& colliders)
        {
            std::vector<std::string> all;
            for (const auto* collider : colliders)
                all.push_back(collider->Name());
            return all;
        };
        // The lamp's nearest edge is the root of 0.49 + 2.25 away, about 1.66, and so just within
        // the radius.
        EXPECT_THAT(names(Physics::Touching({0, 6, 0}, 1.8f)), ElementsAre("shelf", "lamp"));
        EXPECT_THAT(names(Physics::Touching(Bounds{{0, 2, 0}, {1, 4.1f, 1}})), ElementsAre("ground", "shelf"));
        EXPECT_THAT(names(Physics::Touching({0, 50, 0}, 3)), IsEmpty());
    }

    TEST_F(PhysicsTest, TriggersTellWhoComesAndGoes)
    {
        auto& door = Box("door", {}, {2, 2, 2});
        door.SetTrigger(true);
        door.GetObject().AddComponent<Listener>();
        Box("frame", {1, 0, 0}, {1, 3, 1}); // neither of the two ever moves
        auto& hero = Put<SphereCollider>("hero", {0, 0, 10});
        hero.GetObject().AddComponent<Listener>();
        Loop.RunFor(0.1f);
        // Door and frame overlap from the start, yet a pair in which nothing moves is not
        // reported.
        EXPECT_THAT(Take(), IsEmpty());

        hero.GetTransform().SetPosition({0, 0, 1});
        Loop.RunFor(0.1f);
        EXPECT_THAT(Take(), ElementsAre("door+hero", "hero+door"));
        hero.GetTransform().SetPosition({0, 0, 5});
        Loop.RunFor(0.1f);
        EXPECT_THAT(Take(), ElementsAre("door-hero", "hero-door"));

        // Whoever stays hears of the other's end too.
        hero.GetTransform().SetPosition({});
        Loop.RunFor(0.1f);
        Take();
        hero.GetObject().DestroyNow();
        // Destroying the hero tells the door at once, without a step of the loop, and the later
        // steps must not tell it again.
        EXPECT_THAT(Take(), ElementsAre("door-hero"));
        Loop.RunFor(0.1f);
        EXPECT_THAT(Take(), IsEmpty());
    }

    TEST_F(PhysicsTest, BodiesFallAndLie)
    {
        Box("ground", {0, -0.5f, 0}, {100, 1, 100});
        auto& body = Put<RigidBody>("crate", {0, 5, 0});
        // The body has no collider of its own and uses that of its child. Raised by 0.5, a box of
        // height 1 has its underside at the body's origin, so lying on the ground means a height
        // of 0.
        auto& crate = Object::Create("shape", &body.GetObject());
        crate.GetTransform().SetLocalPosition({0, 0.5f, 0}); // its place is its foot
        crate.AddComponent<BoxCollider>();
        auto& listener = body.GetObject().AddComponent<Listener>();

        Loop.RunFor(0.5f);
        EXPECT_NEAR(body.Velocity().Y, -4.9f, 0.1f);
        EXPECT_NEAR(body.GetTransform().Position().Y, 5 - 9.81f * 0.125f, 0.1f);
        EXPECT_FALSE(body.IsAtRest());
        Loop.RunFor(3);
        EXPECT_TRUE(body.IsAtRest());
        EXPECT_NEAR(body.GetTransform().Position().Y, 0, 0.02f);
        // The listener sits on the body, not on the child with the collider, and still hears of
        // the contact. Coming to rest must not count as further hits.
        EXPECT_THAT(Take(), ElementsAre("crate hit ground"));
        // A fall of 5 metres ends at the root of 2 * 9.81 * 5, about 9.9. The sign is positive,
        // against the crate's own way down.
        EXPECT_NEAR(listener.Speed.Y, 9.7f, 0.3f);

        body.AddExplosion(8, {-1, 0.5f, 0}, 5);
        Loop.RunFor(0.2f);
        EXPECT_GT(body.GetTransform().Position().X, 0.3f);
        // Once kinematic, the body goes exactly where MoveTo sends it and hangs there, one metre
        // up, without falling.
        body.SetKinematic(true);
        const auto place = body.GetTransform().Position() + Vector3::Up;
        body.MoveTo(place);
        Loop.RunFor(0.5f);
        EXPECT_EQ(body.GetTransform().Position(), place);
    }

    // What a body takes up falls with it, and stays where it is left.
    TEST_F(PhysicsTest, BodiesTakeUpColliders)
    {
        auto& body = Put<SphereCollider>("body", {0, 100, 0}).GetObject().AddComponent<RigidBody>();
        auto& load = Put<BoxCollider>("load", {0, 50, 3});
        Loop.RunFor(0.1f);
        EXPECT_EQ(load.GetTransform().Position(), Vector3(0, 50, 3));
        load.GetObject().SetParent(&body.GetObject());
        load.GetTransform().SetLocalPosition({0, 0, 0});
        Loop.RunFor(0.5f);
        const auto distance = [](Vector3 from)
        {
            const auto hit = Physics::Cast({from, {0, 0, 1}}, {.Length = 50});
            return hit ? hit->Distance : -1;
        };
        const float height = body.GetTransform().Position().Y;
        EXPECT_LT(height, 99);
        EXPECT_EQ(body.Velocity().XZ(), Vector2(0, 0));                  // the two are one, and do not push each other
        // The ray passes outside the sphere, as 0.45 squared twice is 0.405 and the radius squared
        // only 0.25. It meets the face of the box at -0.5, which is 4.5 from its start.
        EXPECT_NEAR(distance({0.45f, height + 0.45f, -5}), 4.5f, 0.01f); // only the box has corners

        // Taken out before the body is destroyed, so that the load does not go with it. It has to
        // hang at the height measured before.
        load.GetObject().SetParent(nullptr);
        body.GetObject().DestroyNow();
        Loop.RunFor(0.5f);
        EXPECT_NEAR(distance({0.45f, height + 0.45f, -5}), 4.5f, 0.01f);
    }

    // A saddle: its middle lies lower than its hull.
    TEST_F(PhysicsTest, SurfacesAreMetAsTheyAre)
    {
        auto mesh = MakeRef<Mesh>();
        // Two slopes of 45 degrees that meet in a groove along x = 0, so the height of a point
        // equals its distance from the middle.
        mesh->Points = {{-2, 2, -2}, {-2, 2, 2}, {0, 0, -2}, {0, 0, 2}, {2, 2, -2}, {2, 2, 2}};
        mesh->Parts = {{0, 1, 2, 2, 1, 3, 2, 3, 4, 4, 3, 5}};
        mesh->Change();
        auto& valley = Put<MeshCollider>("valley", {10, 0, 0});
        EXPECT_FALSE(Physics::Ground({10, 5, 0}, Layers::Seen));
        valley.SetMesh(mesh);
        EXPECT_NEAR(Physics::Ground({10, 5, 0}, Layers::Seen)->Point.Y, 0, 0.001f);
        EXPECT_NEAR(Physics::Ground({11, 5, 0}, Layers::Seen)->Point.Y, 1, 0.001f);

        auto& ball = Put<SphereCollider>("ball", {11, 4, 0}).GetObject().AddComponent<RigidBody>();
        Loop.RunFor(6);
        EXPECT_NEAR(ball.GetTransform().Position().X, 10, 0.3f); // it rolled to the middle
        // A ball of radius 0.5 that touches both slopes has its centre at 0.5 times the root of 2,
        // about 0.71.
        EXPECT_NEAR(ball.GetTransform().Position().Y, 0.7f, 0.15f);

        // With true the hull takes the place of the triangles. It closes the valley level with its
        // rims, so the ray stops at 2 and not at 0.
        valley.SetMesh(mesh, true);
        EXPECT_NEAR(Physics::Cast({{10, 5, 1}, {0, -1, 0}})->Point.Y, 2, 0.01f);
    }

    // A heap falls when what carried it is taken away, and the same way every time.
    TEST(PhysicsRepeatTest, TheSameFallEveryTime)
    {
        const auto run = []
        {
            // Lives inside the run, so the second run starts with a fresh loop and not where the
            // first one ended.
            FrameLoop loop(0.03f);
            std::vector<Object*> crates;
            auto& shelf = Object::Create("shelf").AddComponent<BoxCollider>();
            shelf.Size = {3, 1, 3};
            shelf.Change();
            for (int i = 0; i < 5; ++i)
            {
                crates.push_back(&Object::Create("crate"));
                crates.back()->GetTransform().SetPosition(
                    {0.2f * static_cast<float>(i), 1.2f * static_cast<float>(i + 1), 0});
                crates.back()->AddComponent<BoxCollider>();
                crates.back()->AddComponent<RigidBody>();
            }
            loop.RunFor(8);
            EXPECT_GT(crates[0]->GetTransform().Position().Y, 0);
            shelf.SetEnabled(false);
            loop.RunFor(1);
            EXPECT_LT(crates[0]->GetTransform().Position().Y, -2);
            std::vector<float> places;
            for (const auto* crate : crates)
                for (const float n : {crate->GetTransform().Position().X, crate->GetTransform().Position().Y})
                    places.push_back(n);
            return places;
        };
        // The floats are compared exactly, so a single step that was rounded or ordered
        // differently would show.
        EXPECT_EQ(run(), run());
    }

    TEST_F(PhysicsTest, SpringsHoldTheirBody)
    {
        auto& body = Put<SphereCollider>("load", {0, 5, 0}).GetObject().AddComponent<RigidBody>();
        body.Drag = 0.9f;
        body.Change();
        auto& spring = body.GetObject().AddComponent<SpringJoint>();
        spring.OtherAnchor = {0, 10, 0};
        // The spring is slack up to 10 - 2 = 8. For a mass of 1 the weight is 9.81, which at this
        // strength stretches it by one more metre, to 7. The drag calms the swinging within the
        // ten seconds.
        spring.Strength = 9.81f;
        spring.Length = 2;
        Loop.RunFor(10);
        EXPECT_NEAR(body.GetTransform().Position().Y, 7, 0.05f); // stretched by one metre
    }

    TEST_F(PhysicsTest, TapsReachTheObjectThatAnswers)
    {
        auto& house = Object::Create("house");
        house.AddComponent<Listener>();
        // The collider is on the child and the listener on its parent, so the tap has to climb to
        // find who answers.
        auto& wall = Put<BoxCollider>("wall", {0, 0, 5}, &house);
        wall.GetObject().Tag = "Door";
        std::string tag;
        const Event<const Hit&>::Handler handler([&](const Hit& hit) { tag = hit.Tag(); });
        Physics::OnTap.Add(handler);
        EXPECT_TRUE(Physics::Tap({{}, {0, 0, 1}}));
        EXPECT_FALSE(Physics::Tap({{}, {0, 0, -1}}));
        // OnTap outlives the test while the handler refers to the local tag, so it has to be taken
        // out before the end.
        Physics::OnTap.Remove(handler);
        EXPECT_EQ(tag, "Door");
        EXPECT_THAT(Take(), ElementsAre("house tapped"));
    }
}
