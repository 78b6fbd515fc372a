/*
 * Checks the game's own templates and the helpers that hand them out or clone them. One test walks
 * the whole Prefabs folder for broken or invisible objects. The others ask PrefabExt for mobs,
 * ghosts of buildings, armor and effects, and some let the frame loop run to see where things move
 * and whether they still exist. The fixture collects the log, so that a test can demand that
 * nothing was complained about. Loop moves time on in frames of 0.1 s.
 */
#include "client/toolkit/looks/PrefabExt.h"

#include "ErrorWatch.h"
#include "client/base/buildings/BuildingFrontController.h"
#include "client/battle/brains/DemonProfile.h"
#include "client/battle/brains/EnemyProfile.h"
#include "client/battle/units/Person.h"
#include "client/craft/ArmorPart4Add.h"
#include "client/toolkit/Layers.h"
#include "client/toolkit/looks/MeshHolder.h"
#include "common/equipment/combat/EVisualEffect.h"
#include "common/terra/EMob.h"
#include "common/terra/buildings/Building.h"
#include "platform/animation/Animator.h"
#include "platform/files/EngineLog.h"
#include "platform/interface/Canvas.h"
#include "platform/interface/Rectangle.h"
#include "platform/interface/Theme.h"
#include "platform/navigation/NavObstacle.h"
#include "platform/physics/Collider.h"
#include "platform/scenes/Templates.h"
#include "platform/time/FrameLoop.h"
#include "platform/world/Light.h"
#include "platform/world/MeshRenderer.h"
#include "platform/world/effects/ParticleSystem.h"

namespace Trelvane::Client
{
    namespace
    {
        class PrefabExtTest : public testing::Test
        {
        protected:
            PrefabExtTest()
            {
                Theme::Current(); // brings the names of the colours
                EngineLog::OnLine.Add(this, &PrefabExtTest::OnLine);
            }
            ~PrefabExtTest() override { EngineLog::OnLine.Remove(this, &PrefabExtTest::OnLine); }

            static Building BuildingOf(EBuilding id)
            {
                Building building;
                building.Id = id;
                return building;
            }

            FrameLoop Loop{0.1F};
            std::string Log;

        private:
            void OnLine(ELogLevel, const std::string& line) { Log += line + "\n"; }
        };
    }

    TEST_F(PrefabExtTest, EveryTemplateOfTheWorldIsSoundAndCanBeSeen)
    {
        // Loading has to leave the log empty, so a template that complains shows up here even if
        // it would pass the checks below.
        const auto templates = Templates::FindAll("Prefabs");
        EXPECT_GT(templates.size(), 500U);
        EXPECT_EQ(Log, "");
        const auto systems = Templates::FindAll("Prefabs/Scene");
        for (const auto* object : templates)
        {
            if (std::ranges::find(systems, object) != systems.end())
                continue; // what runs a scene need not be seen in it
            if (object->GetComponentBelow<Rectangle>(true))
                continue; // a window, or a sign of the interface over a place
            // A renderer may sit anywhere below the object, but a light counts only on the object
            // itself.
            const auto* renderer = object->GetComponentBelow<Renderer>(true);
            EXPECT_TRUE(renderer || object->GetComponent<Light>()) << object->Name;
            // Only a MeshRenderer is asked for a mesh; for another kind of renderer, or for none,
            // the cast gives null and the check passes.
            const auto* mesh = dynamic_cast<const MeshRenderer*>(renderer);
            EXPECT_TRUE(!mesh || mesh->Mesh) << object->Name;
        }
    }

    TEST_F(PrefabExtTest, TemplatesByFormAndWhatStandsInForThem)
    {
        ExpectError("MediumPoly/Nobody's");
        // Form -1 gives the plain name and form 2 adds its number. For BugTank with form 7 DroidX1
        // stands in, without a line in the log.
        EXPECT_EQ(PrefabExt::GetPrefab(EMob::BugTank, -1)->Name(), "BugTank");
        EXPECT_EQ(PrefabExt::GetPrefab(EMob::AllyStalker, 2)->Name(), "AllyStalker2");
        EXPECT_EQ(PrefabExt::GetPrefab(EMob::BugTank, 7)->Name(), "DroidX1");
        EXPECT_EQ(PrefabExt::GetPrefabDeath(EMob::DemonFlyer)->Name, "EnemyDemonDeath");
        EXPECT_EQ(PrefabExt::GetPrefabDeath(EMob::EnemyBull), nullptr);
        EXPECT_EQ(PrefabExt::GetResourceName(EBuilding::DTurret, "At/", 3), "At/DTurret3");
        EXPECT_EQ(Log, "");

        // A mob without a weapon for that hand gives null in silence, while missing armor is
        // logged.
        EXPECT_EQ(PrefabExt::GetPrefabWeapon(EMob::Geox, "Left"), nullptr);
        EXPECT_EQ(Log, "");
        EXPECT_EQ(PrefabExt::GetArmorPrefab("Nobody's"), nullptr);
        EXPECT_THAT(Log, testing::HasSubstr("Weapon/Armor Prefab not found: Prefabs/Armor/"));
    }

    TEST_F(PrefabExtTest, ABuildingWithoutADummyIsItsOwnGhost)
    {
        auto& root = Object::Create("Root");
        // The building's real template serves as the ghost: the front controller is gone, a
        // MeshHolder is there, and layer and tag mark it as something still being placed.
        const auto* ghost = PrefabExt::InstantiateDummy(BuildingOf(EBuilding::TerraTurret), &root);
        ASSERT_TRUE(ghost);
        const auto& object = ghost->GetObject();
        EXPECT_EQ(object.Parent(), &root);
        EXPECT_EQ(object.Layer, 20);
        EXPECT_EQ(object.Tag, "GhostBuild");
        EXPECT_TRUE(object.IsActive());
        EXPECT_FALSE(object.GetComponent<BuildingFrontController>());
        EXPECT_TRUE(object.GetComponent<MeshHolder>());
        EXPECT_TRUE(object.GetComponentBelow<MeshRenderer>());
        Layers::Init();
        // The shift binds before the "and": the mask moves down by Layer, here 20, and its lowest
        // bit then tells whether clicks reach that layer.
        EXPECT_TRUE(Layers::ClickMask >> object.Layer & 1) << "a ghost is moved by touching it";
        AllowError("TransportShip(Clone)"); // the ghost's log
        EXPECT_FALSE(
            PrefabExt::InstantiateDummy(BuildingOf(EBuilding::TransportShip), &root)->GetComponent<NavObstacle>())
            << "it would take the ground from under itself";
        EXPECT_EQ(PrefabExt::InstantiateDummy(BuildingOf(static_cast<EBuilding>(9999)), &root), nullptr);
    }

    TEST_F(PrefabExtTest, EveryWalkerMovesItsJointsAndHasPointsToAttachTo)
    {
        // Positions come from the boxes of the renderers, so it is the drawn figure that must move
        // and not just its joints. The list has to keep its order between calls, since old and new
        // places are matched by index.
        const auto places = [](const Object& mob)
        {
            std::vector<Vector3> all;
            for (const auto* part : mob.GetComponentsBelow<Renderer>())
                all.push_back(part->Box().Center);
            return all;
        };
        for (const auto id : {EMob::AllyKnecht, EMob::FractionRefugee, EMob::BugTank, EMob::EnemyBull, EMob::DemonFlyer,
                              EMob::EnemyOctopus, EMob::AllyDroidX2})
        {
            SCOPED_TRACE(NameOf(id));
            auto& mob = Clone(PrefabExt::GetPrefab(id, 0))->GetObject();
            for (const auto& part : mob.Components()) // the figure alone: there is no battle around it
                if (dynamic_cast<Person*>(part.get()) || dynamic_cast<EnemyProfile*>(part.get()) ||
                    dynamic_cast<DemonProfile*>(part.get()))
                    part->SetEnabled(false);
            auto& animator = *mob.GetComponent<Animator>();
            EXPECT_NEAR(mob.GetComponent<Collider>()->Box().Least().Y, 0, 0.1F);
            EXPECT_THAT(mob.GetComponentsBelow<ArmorPart4Add>(),
                        testing::Contains(testing::Field(&ArmorPart4Add::ArmorPart, ArmorParts4Add::Torso)));

            // Two frames let the walk begin before the places are noted.
            animator.SetFloat("Speed", 1.5F);
            Loop.RunFor(0.2F);
            const auto before = places(mob);
            float farthest = 0;
            // The first of the five comparisons comes before a new frame has run and gives 0; the
            // other four see 0.1 to 0.4 s of walking. The frame after the last comparison goes
            // unmeasured.
            for (int frame = 0; frame < 5; ++frame, Loop.RunFrame())
                for (size_t i = 0; const auto& now : places(mob))
                    farthest = std::max(farthest, (now - before[i++]).Length());
            EXPECT_GT(farthest, 0.12F);

            animator.SetTrigger("Death");
            Loop.RunFor(2);
            const auto* trunk = mob.FindBelow("TorsoPoint");
            EXPECT_LT(trunk->GetTransform().Position().Y, 0.5F) << "he lies on the ground";
            mob.DestroyNow();
        }
        EXPECT_EQ(Log, "");
    }

    TEST_F(PrefabExtTest, ExplosionsAndHitsAreSeenAndEndByThemselves)
    {
        std::vector<const ParticleSystem*> systems;
        // The search does not stop at the first matching word, so a template whose name holds two
        // of them is cloned twice, and each clone is watched.
        for (const auto* folder : {"Prefabs/Effects", "Prefabs/Bullets"})
            for (const auto* original : Templates::FindAll(folder))
                for (const auto* word : {"Explosion", "Muzzle", "Energy", "Take", "Finish"})
                    if (original->Name.find(word) != std::string::npos)
                        std::ranges::copy(Clone(original)->GetComponentsBelow<ParticleSystem>(),
                                          std::back_inserter(systems));
        ASSERT_FALSE(systems.empty());
        // Forty frames of 0.1 s make 4 s. Systems are noted frame by frame, because one look at
        // the end would miss a short burst; by then each must be empty and stopped.
        std::set<const ParticleSystem*> seen;
        for (int frame = 0; frame < 40; ++frame, Loop.RunFrame())
            std::ranges::copy_if(systems, std::inserter(seen, seen.end()), &ParticleSystem::HasParticles);
        for (const auto* system : systems)
            EXPECT_TRUE(seen.contains(system) && !system->HasParticles() && !system->IsPlaying()) << system->ToText();
    }

    TEST_F(PrefabExtTest, EffectsLastAsLongAsTheyShould)
    {
        ExpectError("EVisualEffect.999");
        // A Link turns false once its object is destroyed, which a bare pointer could not tell.
        // Duration 0 keeps this effect in its place, while 1 removes it after a second.
        const Link<Object> stays = PrefabExt::ShowEffect(EVisualEffect::LvlUp, {1, 2, 3}, 0);
        const Link<Object> goes = PrefabExt::ShowEffect(EVisualEffect::LvlUp, {1, 2, 3}, 1);
        auto& person = Object::Create("Person").AddComponent<Person>();
        person.Size = 2;
        // For this effect on a person the same 0 means that it is gone by the first look, at 0.5
        // s.
        const Link<Object> atOnce = PrefabExt::ShowEffect(EVisualEffect::Loot, person, {}, {}, 0);
        const auto* cast = PrefabExt::ShowCastEffect(EVisualEffect::Loot, person, 0);
        // For a person of Size 2 the effect sits at height 1 and is scaled by 2 on each axis.
        EXPECT_EQ(cast->Position(), (Vector3{0, 1, 0}));
        EXPECT_EQ(cast->Scale(), (Vector3{2, 2, 2}));

        Loop.RunFor(0.5F);
        EXPECT_TRUE(stays && goes && !atOnce);
        EXPECT_EQ(stays->GetTransform().Position(), (Vector3{1, 2, 3}));
        Loop.RunFor(1);
        EXPECT_TRUE(stays && !goes);

        EXPECT_EQ(PrefabExt::ShowEffect(static_cast<EVisualEffect>(999), {}, 1), nullptr);
        EXPECT_THAT(Log, testing::HasSubstr("EVisualEffect.999 префаб не найден"));
    }
}
