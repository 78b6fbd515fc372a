/*
 * Draws the depths of what casts shadows into a square texture, as seen along the sun's direction.
 * Draw lays a ball around the camera's view, gathers the casters near it from the grid and leaves
 * the matrix that leads from the world to the texture; Bind then puts the texture on unit 0.
 * Texture and framebuffer are kept between frames, and another quality size only gives the texture
 * new storage. Framebuffer binding and viewport are put back afterwards, other GL state is not.
 */
#include "platform/world/SunShadow.h"

#include <algorithm>
#include <cmath>

#include <GLES3/gl3.h>

#include "platform/world/Camera.h"
#include "platform/world/Frustum.h"
#include "platform/world/Light.h"
#include "platform/world/Quality.h"
#include "platform/world/Renderer.h"
#include "platform/world/WorldShaders.h"

namespace Trelvane::Platform
{
    namespace
    {
        constexpr float Reach = 200; // of casters above and below what is seen, in metres

        struct Ball
        {
            Vector3 Middle;
            float Radius;
        };

        // Around what a camera sees, up to the distance of shadows. It keeps its size while the camera turns, so
        // that shadows stand still.
        Ball BallOf(const Camera& camera)
        {
            const float far = std::min(camera.Far, Quality::Current().ShadowDistance);
            const Rect area = camera.Area();
            const Vector3 corner = camera.ToWorld({area.X, area.Y, far});
            const auto& place = camera.GetTransform();
            const Vector3 middle = place.Position() + place.Forward() * (far / 2);
            // Measured from halfway out to a far corner. With far at 60 and the corner 41 off the
            // axis it is 50.8, rounded up to 51: small errors of the turning camera do not change
            // the size of a pixel.
            return {middle, std::ceil(Vector3::Distance(middle, corner))};
        }
    }

    // The GL context must still be current here.
    SunShadow::~SunShadow()
    {
        if (frame_)
            glDeleteFramebuffers(1, &frame_);
        if (texture_)
            glDeleteTextures(1, &texture_);
    }

    void SunShadow::Create(int size)
    {
        size_ = size;
        if (!texture_)
        {
            glGenTextures(1, &texture_);
            glGenFramebuffers(1, &frame_);
        }
        glBindTexture(GL_TEXTURE_2D, texture_);
        glTexImage2D(GL_TEXTURE_2D, 0, GL_DEPTH_COMPONENT24, size, size, 0, GL_DEPTH_COMPONENT, GL_UNSIGNED_INT,
                     nullptr);
        // There are no smaller levels, which the default filter would ask for.
        for (const GLenum filter : {GL_TEXTURE_MIN_FILTER, GL_TEXTURE_MAG_FILTER})
            glTexParameteri(GL_TEXTURE_2D, filter, GL_LINEAR);
        for (const GLenum edge : {GL_TEXTURE_WRAP_S, GL_TEXTURE_WRAP_T})
            glTexParameteri(GL_TEXTURE_2D, edge, GL_CLAMP_TO_EDGE);
        // Lookups give the result of a comparison instead of a depth. OpenGL ES 3 also needs this
        // for a depth texture with linear filtering.
        glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_COMPARE_MODE, GL_COMPARE_REF_TO_TEXTURE);
        glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_COMPARE_FUNC, GL_LEQUAL);
    }

    bool SunShadow::Draw(const Camera& camera, const Light& sun)
    {
        // Stands before the return, so that calls of an earlier frame are not counted when shadows
        // are off.
        casters_.ResetCalls();
        const int size = Quality::Current().ShadowSize();
        if (size == 0)
            return false;
        GLint before = 0, viewport[4];
        glGetIntegerv(GL_DRAW_FRAMEBUFFER_BINDING, &before);
        glGetIntegerv(GL_VIEWPORT, viewport);
        if (size_ != size)
            Create(size);
        glBindFramebuffer(GL_FRAMEBUFFER, frame_);
        glFramebufferTexture2D(GL_FRAMEBUFFER, GL_DEPTH_ATTACHMENT, GL_TEXTURE_2D, texture_, 0);
        // There is no colour to write, only depth.
        constexpr GLenum None = GL_NONE;
        glDrawBuffers(1, &None);

        // The middle moves by whole pixels of the texture: edges of shadows do not creep.
        const Ball ball = BallOf(camera);
        const Quaternion turn = sun.GetTransform().Rotation();
        // Into the sun's own axes, along which the pixels of the texture lie. With a radius of 50
        // and a size of 1000 a pixel is 0.1 metres, and X = 12.37 becomes 12.3. Z is only depth
        // and needs no steps.
        Vector3 middle = turn.Inverse() * ball.Middle;
        const float pixel = ball.Radius * 2 / static_cast<float>(size);
        middle = {std::floor(middle.X / pixel) * pixel, std::floor(middle.Y / pixel) * pixel, middle.Z};
        const Matrix view = Matrix::Place(turn * middle, turn, Vector3::One).Inverse();
        const float depth = ball.Radius + Reach;
        const Matrix toScreen = Matrix::Orthographic(ball.Radius, 1, -depth, depth) * view;
        // Brings the range from -1 to 1 into 0 to 1, as lookups in the texture need it.
        toTexture_ = Matrix::Place({0.5f, 0.5f, 0.5f}, {}, {0.5f, 0.5f, 0.5f}) * toScreen;

        // Tested against the sun's view, not the camera's: what the camera does not see may still
        // throw a shadow into its picture.
        const Frustum seen(toScreen);
        casters_.Begin(camera);
        const auto isLit = [&](const Bounds& box) { return seen.Touches(box); };
        const auto gather = [&](const Renderer& renderer)
        {
            if (renderer.CastsShadow && camera.Sees(renderer.GetObject().Layer) && isLit(renderer.Box()))
                renderer.Draw(casters_);
        };
        RendererGrid::Current().ForEach(isLit, gather);

        glViewport(0, 0, size, size);
        // Scissors and a closed depth mask would hold back glClear as well, so both are set before
        // it.
        glDisable(GL_SCISSOR_TEST);
        glDisable(GL_STENCIL_TEST);
        glDepthMask(GL_TRUE);
        glClear(GL_DEPTH_BUFFER_BIT);
        glEnable(GL_DEPTH_TEST);
        glDepthFunc(GL_LEQUAL);
        glEnable(GL_POLYGON_OFFSET_FILL);
        // Pushes the stored depths a little away from the sun, or lit surfaces would shade
        // themselves in stripes.
        glPolygonOffset(2, 4);
        casters_.DrawSolid(&WorldShaders::Shadow(toScreen));
        glDisable(GL_POLYGON_OFFSET_FILL);

        glBindFramebuffer(GL_FRAMEBUFFER, static_cast<GLuint>(before));
        glViewport(viewport[0], viewport[1], viewport[2], viewport[3]);
        return true;
    }

    void SunShadow::Bind() const
    {
        glActiveTexture(GL_TEXTURE0);
        glBindTexture(GL_TEXTURE_2D, texture_);
    }
}
