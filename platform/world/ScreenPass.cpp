/*
 * Draws one triangle without vertex data from an empty vertex array, made once and kept; if the
 * material cannot be applied, nothing is drawn.
 */
#include "platform/world/ScreenPass.h"

#include <GLES3/gl3.h>

namespace Trelvane::Platform
{
    void ScreenPass::Draw(const Material& material)
    {
        static GLuint empty = 0; // the shader makes its corners from their numbers
        if (!empty)
            glGenVertexArrays(1, &empty);
        if (!material.Apply(1))
            return;
        glDisable(GL_CULL_FACE);
        glBindVertexArray(empty);
        glDrawArrays(GL_TRIANGLES, 0, 3);
        glBindVertexArray(0);
    }
}
