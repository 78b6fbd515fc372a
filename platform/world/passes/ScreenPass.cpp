/*
 * Draws a material with one triangle that has no vertex buffers, and binds the depth texture last
 * given to SetDepth for shaders that have a place for it.
 */
#include "platform/world/passes/ScreenPass.h"

#include <GLES3/gl3.h>

namespace Trelvane::Platform
{
    namespace
    {
        constexpr GLint DepthUnit = 14; // beyond those of materials
        uint32_t depth = 0;
    }

    void ScreenPass::SetDepth(uint32_t texture)
    {
        depth = texture;
    }

    void ScreenPass::BindDepth(const Shader& shader)
    {
        const GLint place = shader.Place("Depth");
        if (place < 0)
            return;
        glActiveTexture(GL_TEXTURE0 + DepthUnit);
        glBindTexture(GL_TEXTURE_2D, depth);
        glUniform1i(place, DepthUnit);
    }

    void ScreenPass::Draw(const Material& material)
    {
        static GLuint empty = 0; // the shader makes its corners from their numbers
        if (!empty)
            glGenVertexArrays(1, &empty);
        // Apply comes before BindDepth, because glUniform1i sets a value of the program that is in
        // use.
        if (!material.Apply(1))
            return;
        BindDepth(*material.Shader());
        glDisable(GL_CULL_FACE);
        glBindVertexArray(empty);
        glDrawArrays(GL_TRIANGLES, 0, 3);
        glBindVertexArray(0);
    }
}
