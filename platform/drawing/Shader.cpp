/*
 * Turns one GLSL file into a GPU program with a vertex and a fragment stage. Load pastes the
 * includes into one source, and the constructor reads the settable uniforms from it as text;
 * neither calls GL. The first Use compiles and links through Build, and later ones find program_
 * already set, whether that worked or not. Place needs the program, so it comes after Use.
 */
#include "platform/drawing/Shader.h"

#include <filesystem>
#include <fstream>
#include <sstream>

#include <GLES3/gl3.h>

#include "platform/files/EngineLog.h"

namespace Trelvane::Platform
{
    namespace
    {
        constexpr int DeepestInclude = 8;

        Result<std::string> ReadWithIncludes(const std::filesystem::path& path, int depth = 0)
        {
            std::ifstream file(path);
            // A circle shows only by its depth. The first file has depth 0, so depth 8 is still
            // read and depth 9 fails, even in a chain without a circle.
            if (!file || depth > DeepestInclude)
                return Failure{fmt::format("{}: {}", path.string(), file ? "includes itself" : "no such shader")};
            std::string whole;
            for (std::string line; std::getline(file, line);)
            {
                constexpr std::string_view Include = "#include \"";
                if (!line.starts_with(Include))
                {
                    whole += line + "\n";
                    continue;
                }
                const auto name = line.substr(Include.size(), line.rfind('"') - Include.size());
                // Folders in the name are dropped: "Sub/Light.glsl" is sought as Light.glsl beside
                // the including file.
                const auto other =
                    ReadWithIncludes(path.parent_path() / std::filesystem::path(name).filename(), depth + 1);
                if (!other)
                    return other;
                whole += *other;
            }
            return whole;
        }

        // Answers what the compiler has to say against it.
        std::string Attach(GLuint program, GLenum stage, const char* define, const std::string& source)
        {
            // GLSL wants #version before all else, so it is put in front of the source here. The
            // define picks the half that this stage compiles.
            const std::string head = fmt::format("#version 300 es\nprecision highp float;\n#define {}\n", define);
            const char* texts[] = {head.c_str(), source.c_str()};
            const GLuint shader = glCreateShader(stage);
            glShaderSource(shader, 2, texts, nullptr);
            glCompileShader(shader);
            GLint isCompiled = 0;
            glGetShaderiv(shader, GL_COMPILE_STATUS, &isCompiled);
            char log[1024] = "";
            if (!isCompiled)
                glGetShaderInfoLog(shader, sizeof(log), nullptr, log);
            glAttachShader(program, shader);
            // GL only marks an attached shader for deletion; it goes when the program does.
            glDeleteShader(shader);
            return log;
        }
    }

    Result<Ref<Shader>> Shader::Load(const ResourceFile& file)
    {
        const auto source = ReadWithIncludes(file.File);
        if (!source)
            return Failure{source.Error()};
        return MakeRef<Shader>(file.Name(), *source);
    }

    Shader::Shader(std::string name, std::string source) : name_(std::move(name)), source_(std::move(source))
    {
        std::istringstream lines(source_);
        for (std::string line; std::getline(lines, line);)
        {
            std::istringstream words(line);
            std::string first, type, property, comment;
            words >> first >> type >> property >> comment;
            // Arrays are passed over, as are lines whose third word doesn't end in a semicolon.
            if (first != "uniform" || !property.ends_with(';') || property.ends_with("];"))
                continue;
            auto& known = properties_[property.substr(0, property.size() - 1)];
            // The digit at the end of a vector's type is its count: vec3 gives '3' - '0' = 3.
            known.Count = type == "sampler2D" ? 0 : type == "float" ? 1 : type.back() - '0';
            // Numbers that the comment lacks stay 0: from "1 0.5" come 1, 0.5, 0 and 0.
            for (float& number : known.Default)
                words >> number;
        }
    }

    Shader::~Shader()
    {
        if (program_)
            glDeleteProgram(program_);
    }

    std::string Shader::Build() const
    {
        program_ = glCreateProgram();
        std::string problem = Attach(program_, GL_VERTEX_SHADER, "VERTEX", source_);
        problem += Attach(program_, GL_FRAGMENT_SHADER, "PIXEL", source_);
        glLinkProgram(program_);
        GLint isLinked = 0;
        glGetProgramiv(program_, GL_LINK_STATUS, &isLinked);
        return isLinked ? "" : problem.empty() ? "its halves do not fit" : problem;
    }

    bool Shader::Use() const
    {
        if (!program_)
            if (const auto problem = Build(); !problem.empty())
            {
                // Build sets program_ even when it fails, so later calls skip this branch and
                // answer false without a second message.
                isBroken_ = true;
                EngineLog::Error(fmt::format("The shader {} does not build: {}", name_, problem));
            }
        if (!isBroken_)
            glUseProgram(program_);
        return !isBroken_;
    }

    int Shader::Place(const std::string& uniform) const
    {
        // An answer of -1 is remembered too. Asked before Use, this would query program 0 and keep
        // that answer.
        const auto known = places_.find(uniform);
        return known != places_.end() ? known->second
                                      : places_[uniform] = glGetUniformLocation(program_, uniform.c_str());
    }
}
