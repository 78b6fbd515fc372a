#pragma once

#include <array>
#include <map>
#include <string>
#include <string_view>

#include "base/Ref.h"
#include "platform/drawing/Shader.h"
#include "platform/drawing/Texture.h"
#include "platform/maths/Color.h"
#include "platform/maths/Vector2.h"

namespace Trelvane::Platform
{
    // The name of a property as a number, found once: static const PropertyId Progress("_Progress").
    class PropertyId
    {
    public:
        PropertyId(const char* name) : PropertyId(std::string_view(name)) {}
        PropertyId(const std::string& name) : PropertyId(std::string_view(name)) {}
        PropertyId(std::string_view name);

        const std::string& Name() const;
        auto operator<=>(const PropertyId&) const = default;

    private:
        int number_;
    };

    // A shader with the values that it draws with. Several widgets and meshes may share one; a copy is one's own.
    class Material
    {
    public:
        static constexpr std::string_view Ending = Platform::Shader::Ending;
        static Result<Ref<Material>> Load(const ResourceFile& file); // a shader with its own values

        std::string Name;

        explicit Material(Ref<Platform::Shader> shader) : Name(shader->Name()), shader_(std::move(shader)) {}

        const Ref<Platform::Shader>& Shader() const { return shader_; }
        void SetShader(Ref<Platform::Shader> shader) { shader_ = std::move(shader); }

        // Whether the shader knows a property. Setting another one is harmless, reading it gives zeros.
        bool Has(PropertyId id) const { return shader_->Properties().contains(id.Name()); }

        Color GetColor(PropertyId id) const;
        float GetFloat(PropertyId id) const { return Numbers(id)[0]; }
        std::array<float, 4> Numbers(PropertyId id) const;
        Ref<Texture> GetTexture(PropertyId id) const;

        void Set(PropertyId id, Color color) { values_[id].Numbers = {color.R, color.G, color.B, color.A}; }
        void Set(PropertyId id, float number) { values_[id].Numbers = {number, 0, 0, 0}; }
        void Set(PropertyId id, const std::array<float, 4>& numbers) { values_[id].Numbers = numbers; }
        void Set(PropertyId id, Ref<Texture> picture) { values_[id].Picture = std::move(picture); }

        // How often a texture is laid side by side, and where it starts. A shader reads them from the uniform
        // that is named after the texture: vec4 _MainTexPlace.

        Ref<Texture> MainTexture() const { return GetTexture("_MainTex"); }

        // Uses the shader and hands it all values; textures take the units from the given one on. False when the
        // shader does not build.
        bool Apply(int firstUnit = 0) const;

    private:
        struct Value
        {
            std::array<float, 4> Numbers{};
            Ref<Texture> Picture;
        };

        Ref<Platform::Shader> shader_;
        std::map<PropertyId, Value> values_;
    };
}

template <>
struct Trelvane::TypeTable<Trelvane::Ref<Trelvane::Platform::Material>>
    : Trelvane::Platform::ResourceTable<Trelvane::Platform::Material>
{
};
