/*
 * Sets up small scenes and checks effects on them through the pixels of a shot, the materials of
 * the renderers or the files that were written. The fixture supplies the camera, the loop and the
 * shots, and each test adds its own objects. Much of it turns on materials being shared: an effect
 * has to work on one renderer without touching the others or the common material, and has to give
 * the former look back at its end. Some tests run the loop for part of an effect's time to catch
 * it halfway.
 */
#include <gmock/gmock.h>

#include "TemporaryFolder.h"
#include "client/toolkit/VideoRecord.h"
#include "client/toolkit/looks/ImageEffects.h"
#include "client/toolkit/looks/Materials.h"
#include "client/toolkit/looks/MeshHolder.h"
#include "client/toolkit/looks/Outliner.h"
#include "client/toolkit/looks/SmallVisuals.h"
#include "client/toolkit/widgets/SpriteShower.h"
#include "platform/files/Files.h"
#include "platform/files/Folders.h"
#include "platform/scenes/Templates.h"
#include "platform/world/TestWorld.h"
#include "platform/world/WorldShaders.h"
#include "platform/world/effects/ParticleSystem.h"

namespace Trelvane::Client
{
    namespace
    {
        struct VisualsTest : TestWorld
        {
            VisualsTest() { Clone(Templates::Find("Looks")); }

            // The colour given here still shows after the materials are replaced, as the filter
            // test sees when it finds its box red. The shared Bright material can therefore serve
            // boxes of different colours.
            static MeshRenderer& PutBright(Vector3 at, Vector3 size, Color color)
            {
                auto& box = Put(EMeshShape::Box, at, size, color);
                box.Materials = {WorldShaders::Bright()};
                return box;
            }

            // Makes a picture one pixel high with an opaque gray pixel for each number. Braces
            // around a single number, as in Row({128}), mean one pixel of that gray and not 128
            // pixels.
            static Ref<Sprite> Row(const std::vector<uint8_t>& grays)
            {
                Picture picture{static_cast<int>(grays.size()), 1, {}};
                for (const auto gray : grays)
                    picture.Pixels.insert(picture.Pixels.end(), {gray, gray, gray, 255});
                return Sprite::Whole("Row", std::move(picture));
            }
        };
    }

    TEST_F(VisualsTest, TheFilterTurnsAndDrainsColours)
    {
        PutBright({}, {4, 4, 4}, Color::Red);
        auto& filter = Eye.GetObject().AddComponent<ImageFilter>();
        struct Case
        {
            int Hue;
            float Brightness, Saturation;
            Color Seen;
        };
        // Zeros leave the red box as it is. A hue of 120 degrees turns red into green, a
        // saturation of -1 leaves the gray 0.3 that weighted channels give for pure red, and a
        // brightness of 1 lifts the empty channels to 0.5.
        for (const auto& [hue, brightness, saturation, seen] : {Case{0, 0, 0, Color::Red},
                                                                {120, 0, 0, Color::Green},
                                                                {0, 0, -1, {0.3F, 0.3F, 0.3F}},
                                                                {0, 1, 0, {1, 0.5F, 0.5F}}})
        {
            filter.Hue = hue;
            filter.Brightness = brightness;
            filter.Saturation = saturation;
            const auto color = At(Shot(), Vector3{});
            EXPECT_NEAR(color.R, seen.R, 0.03F) << hue;
            EXPECT_NEAR(color.G, seen.G, 0.03F) << hue;
            EXPECT_NEAR(color.B, seen.B, 0.03F) << hue;
        }
    }

    TEST_F(VisualsTest, OnlyWhatTheMaskCoversIsBlurred)
    {
        Look({0, 0, -10}, {});
        Eye.Background = EBackground::Color;
        PutBright({0, -5, 0}, {40, 10, 0.01F}, Color::White); // the lower half of the picture
        auto& blur = Eye.GetObject().AddComponent<BlurMask>();
        blur.BlurAmount = 4;
        // The mask is stretched over the picture: its left half is covered, its right half is not.
        blur.maskTexture = Row({255, 255, 0, 0});
        const auto shot = Shot("blur-mask");
        // Both points lie 3 pixels above the edge of the white box, where the picture is dark
        // unless the blur carries white across. It must do so on the left and not on the right.
        EXPECT_GT(Brightness(At(shot, Vector2{100, Height / 2 + 3})), 0.1F);
        EXPECT_LT(Brightness(At(shot, Vector2{Width - 100, Height / 2 + 3})), 0.02F);
    }

    TEST_F(VisualsTest, AnOutlineLeavesOthersOfTheSameMaterialAlone)
    {
        auto& unit = Put(EMeshShape::Sphere, {-2, 1, 0}, {2, 2, 2});
        const auto& other = Put(EMeshShape::Sphere, {2, 1, 0}, {2, 2, 2});
        const auto& sparks = Object::Create("Sparks", &unit.GetObject()).AddComponent<ParticleSystem>();
        const auto plain = other.MaterialOf(0)->Shader();
        auto& outliner = unit.GetObject().AddComponent<Outliner>();
        outliner.Outline(false, Color::Red);
        // Taking away an outline that was never put on must leave the very same shared material in
        // place.
        EXPECT_EQ(unit.MaterialOf(0), other.MaterialOf(0));

        for (int i = 0; i < 2; ++i) // the second time must not take the outline for the unit's own
            outliner.Outline(true, Color::Red);
        Shot("outliner");
        // Shaders are compared here and not materials, because the unit may wear a copy of its own
        // as long as the other sphere keeps the plain look.
        EXPECT_EQ(unit.MaterialOf(0)->Shader(), Materials::I->OutlineShader->Shader());
        EXPECT_FLOAT_EQ(unit.MaterialOf(0)->GetFloat("_Outline"), 0.1F);
        EXPECT_EQ(other.MaterialOf(0)->Shader(), plain);
        // The particle system below the unit has no materials and must not be given the outline.
        EXPECT_TRUE(sparks.Materials.empty());
        outliner.Outline(false, Color::Red);
        EXPECT_EQ(unit.MaterialOf(0)->Shader(), plain);
    }

    TEST_F(VisualsTest, ABuildingGrowsAndGetsItsOwnLooksBack)
    {
        auto& walls = PutBright({}, Vector3::One, Color::White);
        auto& selector = Object::Create("Selector", &walls.GetObject()).AddComponent<MeshRenderer>();
        walls.GetObject().AddComponent<MeshHolder>().DissolveBuildTimed(0.4F);
        walls.SetActive(false); // it goes on all the same
        Loop.RunFor(0.25F);
        // A quarter of a second out of 0.4 is 0.25 / 0.4 = 0.625 of the way.
        EXPECT_NEAR(walls.MaterialOf(0)->GetFloat("_Progress"), 0.63F, 0.04F);
        // The common material keeps its value, so the progress above has to be written to a copy
        // that belongs to these walls.
        EXPECT_EQ(Materials::I->DissolveBuilding->GetFloat("_Progress"), 1);
        // A child without materials must stay without them.
        EXPECT_TRUE(selector.Materials.empty());
        Loop.RunFor(0.4F);
        EXPECT_EQ(walls.MaterialOf(0), WorldShaders::Bright());
    }

    TEST_F(VisualsTest, WhatLandsWhileTheWorldIsSwitchedOffGetsItsLooksToo)
    {
        auto& world = Object::Create("World");
        world.SetActive(false);
        auto& walls = PutBright({}, Vector3::One, Color::White);
        // The walls go below the inactive world before the holder is added, so the holder gets its
        // first material while it is switched off.
        walls.GetObject().SetParent(&world);
        auto& holder = walls.GetObject().AddComponent<MeshHolder>();
        holder.SetMaterial(Materials::I->BuildPosible);
        EXPECT_EQ(walls.MaterialOf(0), Materials::I->BuildPosible);
        // Switching on comes after the material was changed. The holder must not take BuildPosible
        // for the walls' own look at this point, or the reset would bring back the wrong one.
        world.SetActive(true);
        holder.ResetMaterial();
        EXPECT_EQ(walls.MaterialOf(0), WorldShaders::Bright());
    }

    TEST_F(VisualsTest, MarkedBuildingsShowTheColourOfTheirMark)
    {
        const auto stand = [](const std::string& path, Vector3 at) -> Object&
        {
            return *Clone(Templates::Find("Prefabs/" + path),
                          {.Position = at, .Rotation = Quaternion::Euler(0, 160, 0)});
        };
        Look({0, 9, -11}, {0, 0, 1});
        stand("Terras/Tiles/Grove", {});
        stand("Buildings/Landing", {-6, 0, 6});
        stand("Buildings/DTurret", {0, 0, 2});
        auto& marked = *stand("Buildings/TerraBunker", {7, 0, 6}).GetComponent<MeshHolder>();
        // A spot on the bunker at (7, 0, 6): 2.2 above its origin and 1.8 nearer to the camera.
        const Vector3 roof{7, 2.2F, 4.2F};

        marked.SetMaterial(Materials::I->TerraBlue);
        const auto blue = At(Shot("marked"), roof);
        EXPECT_GT(blue.B, blue.R + 0.15F);
        // The second mark goes on over the first without a reset, and no blue may be left of it.
        // The channels are compared with each other, so light and shade may change the brightness.
        marked.SetMaterial(Materials::I->GetPossibleMaterial(true));
        const auto green = At(Shot(), roof);
        EXPECT_GT(green.G, green.B + 0.15F);
        EXPECT_GT(green.G, green.R);
    }

    TEST_F(VisualsTest, ARockChangesWithinItsGroupAndKeepsItsPictureWhileItDissolves)
    {
        const auto look = []
        {
            auto material = MakeRef<Material>(*WorldShaders::Plain());
            material->Set("_MainTex", Row({128})->Picture);
            return material;
        };
        const auto usual = look(), mossy = look(), foreign = look();
        auto& all = Object::Create("Materials").AddComponent<Materials>();
        // With a single variant in the group the random choice is certain.
        all.MaterialChanger = {{usual, {mossy}}};
        all.DissolveTerra = Resources::Load<Material>("shaders/DissolveTerra");
        // Called by hand after the fields are filled, so that waking finds the group and the
        // dissolve material.
        all.OnWake();
        auto& rock = Put(EMeshShape::Box, {});
        rock.Materials = {usual, foreign, nullptr};
        all.SetRandomMaterials(rock.GetObject(), true);
        // Just the material that belongs to a group is exchanged. The foreign one and the empty
        // slot stay, and false leads back from the variant to the usual one.
        EXPECT_THAT(rock.Materials, testing::ElementsAre(mossy, foreign, nullptr));
        all.SetRandomMaterials(rock.GetObject(), false);
        EXPECT_THAT(rock.Materials, testing::ElementsAre(usual, foreign, nullptr));

        all.Dissolve(rock, 0.1F, false);
        // The third slot was empty, so it has no picture of its own and shows that of the first.
        EXPECT_EQ(rock.MaterialOf(2)->MainTexture(), usual->MainTexture());
        EXPECT_NEAR(rock.MaterialOf(2)->GetFloat("_Progress"), 0.3F, 0.001F);
        Loop.RunFor(0.15F);
        // The time of 0.1 is over, and the progress stands at its end: it went from 0.3 down to
        // -0.1.
        EXPECT_NEAR(rock.MaterialOf(2)->GetFloat("_Progress"), -0.1F, 0.001F);
    }

    TEST_F(VisualsTest, PicturesFollowEachOther)
    {
        const std::vector sprites{Row({0}), Row({0, 0}), Row({0, 0, 0})};
        auto& image = Object::Create("Image").AddComponent<Image>();
        auto& changer = image.GetObject().AddComponent<ChangeImage>();
        changer.spriteList = sprites;
        // The first call shows the first picture rather than the second, and the call after the
        // last begins again.
        for (const size_t shown : {0U, 1U, 2U, 0U})
        {
            changer.Next();
            EXPECT_EQ(image.Sprite, sprites[shown]);
        }

        auto& shower = Object::Create("Shower").AddComponent<SpriteShower>();
        shower.SpriteHolder = &Object::Create("Holder").AddComponent<SpriteRenderer>();
        shower.SpriteHolder->GetTransform().SetScale(2);
        const auto made = shower.GenerateSprites(1, 0, 5, 0.25F, "", sprites);
        ASSERT_EQ(made.size(), 3U);
        EXPECT_EQ(made[2]->GetTransform().Position(), (Vector3{1, 0, 9}));
        // The holder's scale of 2 times the 0.25 asked for gives 0.5.
        EXPECT_EQ(made[2]->GetTransform().Scale(), (Vector3{0.5F, 0.5F, 0.5F}));
        EXPECT_EQ(made[2]->GetComponent<SpriteRenderer>()->Sprite, sprites[2]);
    }

    TEST_F(VisualsTest, EachRecorderKeepsItsShareOfTheFramesOnAFreshInstallation)
    {
        // Counts the pictures that a number of frames leave behind. Each call has a new, empty
        // data folder, so earlier pictures are not counted and the recorder has to make its own
        // folder again.
        const auto picturesOf = [this](int frames)
        {
            const TemporaryFolder data;
            Folders::SetData(data.Path());
            for (int i = 0; i < frames; ++i)
                Loop.RunFrame();
            const auto files = Files::List(VideoRecord::Folder(), ".jpg");
            Folders::SetData("");
            return files.size();
        };
        auto& recorder = Eye.GetObject().AddComponent<VideoRecordController>();
        EXPECT_EQ(picturesOf(2), 0U);
        recorder.IsRecord = true;
        EXPECT_EQ(picturesOf(12), 2U);
        // With this set, both pictures still have to be in the folder when it is listed right
        // after the last frame.
        recorder.IsSaveThread = true;
        EXPECT_EQ(picturesOf(10), 2U);
        // Switched off so that its pictures do not mix with those of the other recorder.
        recorder.IsRecord = false;

        const TemporaryFolder start;
        Folders::SetData(start.Path());
        VideoRecord::I().StartRecord();
        VideoRecord::I().StopRecord();
        // A recorder that was stopped has to work again after a new start, and in the new folder
        // that picturesOf sets.
        VideoRecord::I().StartRecord();
        EXPECT_EQ(picturesOf(13), 3U);
        VideoRecord::I().StopRecord();
        EXPECT_EQ(picturesOf(10), 0U);
    }
}
