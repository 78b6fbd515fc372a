#pragma once

#include <memory>

#include "base/Enum.h"
#include "platform/drawing/RenderTarget.h"
#include "platform/maths/Color.h"
#include "platform/maths/Ray.h"
#include "platform/maths/Rect.h"
#include "platform/objects/Component.h"

namespace Trelvane::Platform
{
    // What a camera finds behind everything: the sky, a colour, or what was drawn before it.
    ENUM(EBackground, int, Sky, Color, Nothing)

    // How much light a camera counts: the sun without shadows; with them and the 8, 16 or 32 nearest lamps.
    ENUM(ERenderPath, int, VertexLit, Forward, DeferredLighting, DeferredShading)

    // Whether the depth of a picture is kept though no effect asks for it. Effects derive normals from it, and none
    // reads movements: all but the first keep the same.
    ENUM(EDepthTexture, int, None, Depth, DepthNormals, Both, MotionVectors)

    // An eye in the world that looks along its z axis. Pixels are those of the screen, or of its target, from the
    // lower left corner.
    class Camera final : public Component
    {
    public:
        FIELDS_AFTER(Component, IsOrthographic, Angle, Size, Near, Far, Order, Layers, Background, BackgroundColor,
                     Part, IsResolutionDynamic, RenderPath, DepthTexture)

        static constexpr std::string_view MainTag = "MainCamera";

        bool IsOrthographic = false;
        float Angle = 60;  // of view, upright, in degrees
        float Size = 5;    // half the height that an orthographic one sees
        float Near = 0.3f; // an orthographic one may also see what lies behind it
        float Far = 300;
        int Order = 0;   // greater ones draw over the others
        int Layers = -1; // a bit for each layer of objects that it sees
        EBackground Background = EBackground::Sky;
        Color BackgroundColor = Color::Black;
        Rect Part{0, 0, 1, 1}; // of the screen
        bool IsResolutionDynamic = true;
        ERenderPath RenderPath = ERenderPath::Forward;
        EDepthTexture DepthTexture = EDepthTexture::None;
        Ref<RenderTarget> Target; // none: the screen

        // The enabled one of the object tagged so, else the first that draws on the screen; nullptr without any.
        static Camera* Main();
        static const std::vector<Camera*>& All(); // the enabled ones, the lowest order first

        bool Sees(int layer) const { return Layers >> (layer & 31) & 1; }

        Matrix View() const; // from the world to its own space
        Matrix Projection() const;
        Matrix ToScreen() const { return Projection() * View(); } // x, y and z from -1 to 1

        Rect Area() const; // in pixels

        // The third number is the distance along its z axis; negative for what lies behind it.
        Vector3 ToPixels(Vector3 point) const;
        Vector3 ToWorld(Vector3 pixel) const;
        Ray RayThrough(Vector2 pixel) const;

        // In front of it, and inside of its area by at least so many pixels (a negative border is outside).
        bool IsOnScreen(Vector3 point, float border = 0) const;

        // Draws once into a picture of its own, whatever its target is.
        Picture Take(int width, int height);

        void OnEnable() override;
        void OnDisable() override;
    };
}
