/*
 * Covers what joins the world to the interface, such as signs, widgets that follow a point and a
 * second camera shown in a widget, and with it single pictures, combined meshes, covered materials
 * and blur. Most tests change one thing, run a frame and compare pixels or corners with what the
 * camera's projection gives. Where two pictures are compared, the camera stays still between them,
 * so that a difference comes from the change alone.
 */
#include "TestWorld.h"

#include "ErrorWatch.h"
#include "platform/interface/Blur.h"
#include "platform/interface/Canvas.h"
#include "platform/interface/Image.h"
#include "platform/world/CameraView.h"
#include "platform/world/MaterialCover.h"
#include "platform/world/SpriteRenderer.h"
#include "platform/world/WorldPlace.h"
#include "platform/world/WorldShaders.h"
#include "platform/world/WorldText.h"
#include "platform/world/meshes/MeshTools.h"
#include "platform/world/passes/CameraEffect.h"

namespace Trelvane::Platform
{
    using WorldWidgetsTest = TestWorld;

    // Throws whenever it is asked to change the picture, which makes the camera that carries it
    // fail in the middle of a frame.
    struct FailingEffect : CameraEffect
    {
        FIELDS_AFTER(CameraEffect)

        void Change(EffectChain&, const Camera&) override { throw std::runtime_error("an effect that fails"); }
    };

    RECORDS(FailingEffect)

    TEST_F(WorldWidgetsTest, SignsStandInTheWorldAndWidgetsFollowIt)
    {
        PutGround();
        auto& box = Put(EMeshShape::Box, {-2, 0.75f, 0}, {1.5f, 1.5f, 1.5f}, Color::FromBytes(90, 120, 170));
        auto& name = Object::Create("Name").AddComponent<WorldText>();
        name.Content = "Турель <color=#ffd159>12</color>";
        name.GetTransform().SetPosition({-2, 2, 0});
        auto& sprite = Object::Create("Logo").AddComponent<SpriteRenderer>();
        sprite.Sprite = Resources::Load<Sprite>("pictures/Logo");
        sprite.PixelsInMetre = 150;
        sprite.GetTransform().SetPosition({2, 2, 2});

        auto& canvas = Object::Create("Canvas").AddComponent<Canvas>();
        auto& bar = Object::Create("Bar", &canvas.GetObject()).AddComponent<Image>();
        bar.Color = Color::Green;
        bar.Area().SetSize({160, 16});
        auto& place = bar.GetObject().AddComponent<WorldPlace>();
        place.Target = &box.GetTransform();
        place.Offset = {0, 0.9f, 0};

        auto& model = Put(EMeshShape::Cone, {0, 0.5f, 0}, Vector3::One, Color::FromBytes(255, 209, 89));
        model.GetObject().Layer = 29;
        // The two masks are opposites: this camera draws all layers but 29 and the second one
        // draws 29 alone. The cone can therefore reach the screen only through the view.
        Eye.Layers = ~(1 << 29);
        auto& second = Object::Create("Second").AddComponent<Camera>();
        second.Layers = 1 << 29;
        second.Background = EBackground::Color;
        second.BackgroundColor = Color::Clear;
        second.GetTransform().SetPosition({0, 1, -2});
        second.GetTransform().LookAt({0, 0.5f, 0});
        auto& view = Object::Create("View", &canvas.GetObject()).AddComponent<CameraView>();
        view.Source = &second;
        auto& area = view.GetObject().GetOrAddComponent<Rectangle>();
        area.SetAnchor({1, 0});
        area.SetPosition({-250, 250});
        area.SetSize({400, 400});
        Loop.RunFrame();
        const auto shot = Shot("signs");

        // The box stands at y 0.75 and the offset adds 0.9, which gives the 1.65 where the bar is
        // expected.
        const Vector2 onBar = Eye.ToPixels({-2, 1.65f, 0}).XY();
        EXPECT_EQ(At(shot, onBar), Color::Green);
        const Color inPicture = At(shot, Vector2{Width - 125, 110});
        EXPECT_GT(inPicture.R, inPicture.B * 1.5f) << "the cone is seen in its picture only";

        // This puts the point at z -30, 20 behind the camera. A plain projection would mirror such
        // a point back into the picture, so it has to be sorted out by its depth.
        place.Offset = {0, 0, -30};
        EXPECT_NE(At(Shot(), onBar), Color::Green) << "what lies behind the camera leaves the screen";
        // The view governs its source: switching the view off disables the second camera too, with
        // no frame in between.
        view.SetActive(false);
        EXPECT_FALSE(second.IsEnabled());
    }

    TEST_F(WorldWidgetsTest, ACameraThatFailsLeavesTheScreenToWhatIsDrawnOverIt)
    {
        auto& canvas = Object::Create("Canvas").AddComponent<Canvas>();
        auto& sign = Object::Create("Sign", &canvas.GetObject()).AddComponent<Image>();
        sign.Color = Color::Green;
        sign.Area().SetSize({160, 160});
        Eye.Part = {0, 0, 0.2f, 0.2f}; // beside the sign
        Eye.GetObject().AddComponent<FailingEffect>();
        // The error is announced before the frame that raises it.
        ExpectError("an effect that fails");
        EXPECT_EQ(At(Shot(), Vector2{Width / 2, Height / 2}), Color::Green);
    }

    TEST_F(WorldWidgetsTest, AWidgetKeepsUpWithACameraThatMovesLast)
    {
        auto& canvas = Object::Create("Canvas").AddComponent<Canvas>();
        auto& widget = Object::Create("Name", &canvas.GetObject()).AddComponent<WorldPlace>();
        // No target is set, so the offset counts as a point of the world by itself.
        widget.Offset = {1, 2, 3};
        // The camera moves in the layout step of every frame. A widget placed from the camera's
        // earlier position would trail one step behind, and the distance below would exceed a
        // tenth of a pixel.
        FrameLoop::At(EFrameStep::Layout).Add([this] { Eye.GetTransform().Move({0.5f, 0, 0}); });
        for (int i = 0; i < 3; ++i)
        {
            Loop.RunFrame();
            EXPECT_LT(Vector2::Distance(widget.GetTransform().Position().XY(), Eye.ToPixels({1, 2, 3}).XY()), 0.1f);
        }
    }

    TEST_F(WorldWidgetsTest, AWidgetStaysInItsAreaUntilItsPointLeavesTheScreen)
    {
        auto& canvas = Object::Create("Canvas").AddComponent<Canvas>();
        auto& area = Object::Create("Area", &canvas.GetObject()).AddComponent<Rectangle>();
        // The area keeps 100 away from each edge of the canvas.
        area.Fill({100, 100}, {-100, -100});
        auto& widget = Object::Create("Panel", &canvas.GetObject()).AddComponent<Rectangle>();
        widget.SetSize({200, 100});
        auto& place = widget.GetObject().AddComponent<WorldPlace>();
        place.Within = &area;

        const auto isInside = [&](Vector3 point)
        {
            place.Offset = point;
            Loop.RunFrame();
            // Corner 0 is the lower left and corner 2 the upper right. One unit of slack allows
            // for rounding.
            const auto own = widget.Corners(), free = area.Corners();
            return own[0].X > free[0].X - 1 && own[0].Y > free[0].Y - 1 && own[2].X < free[2].X + 1 &&
                   own[2].Y < free[2].Y + 1;
        };
        // Goes from a pixel to a world point 10 along its ray, which the widget's place then
        // projects back to the same pixel.
        const auto at = [&](Vector2 pixel) { return Eye.RayThrough(pixel).At(10); };
        const auto screen = Vector2{Width, Height};
        EXPECT_TRUE(isInside(at(screen / 2)));
        // Ten pixels from the corner the panel would stick out of the area if it were centred on
        // its point, so it has to be pushed in.
        EXPECT_TRUE(isInside(at({10, 10})));
        EXPECT_TRUE(isInside(at(screen - Vector2{10, 10})));
        // At x 1360 the point is beyond the 960 pixels of the screen, and the panel is no longer
        // held.
        EXPECT_FALSE(isInside(at(screen + Vector2{400, 0}))) << "it leaves with what it belongs to";
    }

    TEST_F(WorldWidgetsTest, APictureCanBeTakenAtAnyTime)
    {
        Eye.Background = EBackground::Color;
        Eye.BackgroundColor = Color::Clear;
        Put(EMeshShape::Sphere, {0, 1, 0}, {2, 2, 2}).Materials = {WorldShaders::Bright()};
        // No frame has run before this: Take draws by itself, and must leave the camera without a
        // target afterwards.
        const auto picture = Eye.Take(64, 64);
        EXPECT_EQ(picture.Width, 64);
        EXPECT_EQ(At(picture, Vector2{32, 32}), Color::White);
        // Byte 3 is the alpha of the first pixel, a corner that the sphere doesn't reach.
        EXPECT_EQ(picture.Pixels[3], 0) << "what is left free stays clear";
        EXPECT_EQ(Eye.Target, nullptr);
    }

    TEST_F(WorldWidgetsTest, CombinedMeshesLookTheSame)
    {
        auto& root = Object::Create("Root");
        root.GetTransform().SetPosition({0, 0.5f, 0});
        for (int i = 0; i < 12; ++i)
        {
            // Cones and boxes alternate. Every third part has a negative width and is thus
            // mirrored, which turns its triangles round unless the combining corrects it.
            const auto place = static_cast<float>(i);
            auto& part = Put(i % 2 ? EMeshShape::Box : EMeshShape::Cone, {place - 6, 0.5f, 0},
                             {i % 3 ? 0.8f : -0.8f, 1, 0.8f}, {place / 12, 0.5f, 0.3f});
            part.GetObject().SetParent(&root);
            if (i % 4 > 0)
                continue;
            // One half has another material.
            const Mesh::Piece same{part.Mesh.get(), Matrix(), Color::White};
            // Combining the one mesh with itself alone gives this part a mesh of its own, so that
            // cutting it up doesn't touch the plain shape it was made from.
            part.Mesh = Mesh::Combine({&same, 1});
            auto& triangles = part.Mesh->Parts.front();
            // Dividing by 6 before multiplying by 3 keeps the cut between two triangles: 45
            // indices are cut at 21, where a plain half would be 22, inside a triangle.
            const auto middle = triangles.begin() + static_cast<ptrdiff_t>(triangles.size() / 6 * 3);
            // The second half is copied before the erase, which makes the iterator invalid.
            const std::vector<uint32_t> rest(middle, triangles.end());
            triangles.erase(middle, triangles.end());
            // Adding a part may move the others in memory, so the reference to the first one must
            // not be used after this.
            part.Mesh->Parts.push_back(rest);
            part.Materials = {WorldShaders::Plain(), WorldShaders::Bright()};
        }
        Loop.RunFrame();
        const auto before = Shot();
        const int calls = Drawn.Calls();
        // Two materials are handed out above, and two is also what has to come back, however many
        // parts there were.
        EXPECT_EQ(MeshTools::Combine(root), 2);
        const auto after = Shot();
        EXPECT_LT(Drawn.Calls(), calls);
        int different = 0;
        // Counts single bytes, not pixels, that are more than 8 apart. Fewer than 50 of about two
        // million may be, which leaves room for rounding at edges.
        for (size_t i = 0; i < before.Pixels.size(); ++i)
            different += std::abs(before.Pixels[i] - after.Pixels[i]) > 8;
        EXPECT_LT(different, 50);
    }

    TEST_F(WorldWidgetsTest, ACoverGivesTheOldMaterialsBack)
    {
        auto& box = Put(EMeshShape::Box, {});
        // A copy, so that the check at the end can tell the box's own material from the shared
        // plain one.
        const auto own = MakeRef<Material>(*WorldShaders::Plain());
        box.Materials = {own};
        auto& cover = MaterialCover::Put(box.GetObject(), WorldShaders::Bright());
        EXPECT_EQ(box.MaterialOf(0), WorldShaders::Bright());
        // The box already wears the first cover here. Taking the material it shows for its own
        // would bring back the bright one at the end.
        MaterialCover::Put(box.GetObject(), WorldShaders::Plain());
        cover.DestroyNow();
        EXPECT_EQ(box.MaterialOf(0), own);
    }

    TEST_F(WorldWidgetsTest, ABlurIsAsStrongAsItsMaterialSays)
    {
        Put(EMeshShape::Box, {0, 1, 0}, {2, 2, 2}).Glow = Color::White;
        auto& canvas = Object::Create("Cover").AddComponent<Canvas>();
        auto& blur = Object::Create("Blur", &canvas.GetObject()).AddComponent<Blur>();
        blur.Area().Fill();
        // The blur gets a material of its own, as its size is changed for each picture.
        blur.Material = MakeRef<Material>(Resources::Load<Shader>("shaders/Blur"));
        const auto beside = [&](float size)
        {
            blur.Material->Set("_Size", size);
            // The glowing box ends at x 1, so this point is 0.25 beside it and grows brighter only
            // if the blur carries the glow outwards.
            return Brightness(At(Shot(), Vector3{1.25f, 1.5f, -1}));
        };
        EXPECT_GT(beside(12), beside(0) + 0.05f);
    }
}
