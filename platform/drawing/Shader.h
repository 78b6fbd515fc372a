#pragma once

#include <array>
#include <cstdint>
#include <map>
#include <string>
#include <vector>

#include "base/Ref.h"
#include "base/Result.h"
#include "platform/scenes/Resources.h"

namespace Trelvane::Platform
{
    // A program of the GPU. One file holds both halves: what lies between `#ifdef VERTEX` and `#endif`
    // places the corners, the same with PIXEL colours what is between them. A line `#include "Other.glsl"` takes
    // in a file of the same folder.
    class Shader
    {
    public:
        // What a material can set: a line `uniform vec4 _Color; // 1 1 1 1` with the value that holds until then.
        struct Property
        {
            int Count = 0; // of its numbers; 0 for a picture
            std::array<float, 4> Default{};
        };

        static constexpr std::string_view Ending = ".glsl";
        static Result<Ref<Shader>> Load(const ResourceFile& file);

        explicit Shader(std::string name, std::string source);
        ~Shader();
        Shader(const Shader&) = delete;

        const std::string& Name() const { return name_; }
        const std::map<std::string, Property, std::less<>>& Properties() const { return properties_; }

        // Makes it the program that draws; builds it the first time. One that does not build is told of once, and
        // then answers false.
        bool Use() const;

        // Where a uniform is set, after Use; -1 for one that the program doesn't need.
        int Place(const std::string& uniform) const;

    private:
        std::string Build() const; // what is wrong, if anything

        std::string name_;
        std::string source_;
        std::map<std::string, Property, std::less<>> properties_;
        mutable uint32_t program_ = 0;
        mutable bool isBroken_ = false;
        mutable std::map<std::string, int, std::less<>> places_;
    };
}
