/*
 * Draws one picture over the whole screen with a small shader program of its own. The constructor
 * builds the program and uploads the picture, Draw works out which middle part of it fits the
 * screen's shape, and the destructor frees both.
 */
#include "platform/drawing/Backdrop.h"

#include <stdexcept>

#include <GLES3/gl3.h>

namespace Trelvane::Platform
{
    namespace
    {
        // One triangle covers the screen; Part is the share of the picture that is seen in each direction.
        constexpr const char* VertexShader = R"(#version 300 es
            uniform vec2 Part;
            out vec2 At;
            void main()
            {
                vec2 corner = vec2(gl_VertexID & 1, gl_VertexID >> 1) * 4.0 - 1.0;
                At = corner * Part * vec2(0.5, -0.5) + 0.5;
                gl_Position = vec4(corner, 0.0, 1.0);
            })";

        constexpr const char* PixelShader = R"(#version 300 es
            precision mediump float;
            uniform sampler2D Picture;
            in vec2 At;
            out vec4 Color;
            void main() { Color = texture(Picture, At); })";

        void Attach(GLuint program, GLenum kind, const char* source)
        {
            const GLuint shader = glCreateShader(kind);
            glShaderSource(shader, 1, &source, nullptr);
            glCompileShader(shader);
            glAttachShader(program, shader);
            // Only marks the shader: GL keeps it while it is attached, and it goes together with
            // the program.
            glDeleteShader(shader);
        }
    }

    Backdrop::Backdrop(const Picture& picture)
        : program_(glCreateProgram()), shape_(static_cast<float>(picture.Width) / static_cast<float>(picture.Height))
    {
        Attach(program_, GL_VERTEX_SHADER, VertexShader);
        Attach(program_, GL_FRAGMENT_SHADER, PixelShader);
        glLinkProgram(program_);
        GLint isLinked = 0;
        glGetProgramiv(program_, GL_LINK_STATUS, &isLinked);
        // Errors in compiling are not asked for in Attach; they show here, as the program then
        // cannot link.
        if (!isLinked)
            throw std::logic_error("the backdrop's shader does not build");

        glGenTextures(1, &texture_);
        glBindTexture(GL_TEXTURE_2D, texture_);
        glTexImage2D(GL_TEXTURE_2D, 0, GL_RGBA8, picture.Width, picture.Height, 0, GL_RGBA, GL_UNSIGNED_BYTE,
                     picture.Pixels.data());
        // GL's default filter expects smaller copies of the texture, which are not made here;
        // without this line the picture would not show.
        glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, GL_LINEAR);
        glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_S, GL_CLAMP_TO_EDGE);
        glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_T, GL_CLAMP_TO_EDGE);
    }

    Backdrop::~Backdrop()
    {
        glDeleteTextures(1, &texture_);
        glDeleteProgram(program_);
    }

    void Backdrop::Draw(int screenWidth, int screenHeight) const
    {
        const float screen = static_cast<float>(screenWidth) / static_cast<float>(screenHeight);
        glViewport(0, 0, screenWidth, screenHeight);
        glUseProgram(program_);
        glBindTexture(GL_TEXTURE_2D, texture_);
        // A picture of shape 2 on a screen of shape 1.5 gives Part (0.75, 1): the full height and
        // the middle three quarters of the width. glUniform2f writes to the program in use, so
        // glUseProgram has to come first.
        glUniform2f(glGetUniformLocation(program_, "Part"), screen < shape_ ? screen / shape_ : 1,
                    screen > shape_ ? shape_ / screen : 1);
        // Needs no vertex data: gl_VertexID alone makes the corners (-1, -1), (3, -1) and (-1, 3),
        // which enclose the screen.
        glDrawArrays(GL_TRIANGLES, 0, 3);
    }
}
