/*
 * Keeps the values of a shader's properties and hands them to OpenGL. Property names become
 * numbers through a table that only grows, so the values can lie in a map by number. Apply goes
 * through the properties that the shader declares, not through the values set, and takes the
 * shader's default for numbers or a white texture where nothing was set.
 */
#include "platform/drawing/Material.h"

#include <GLES3/gl3.h>

namespace Trelvane::Platform
{
    namespace
    {
        std::vector<std::string>& PropertyNames()
        {
            static std::vector<std::string> names;
            return names;
        }

        const Texture& White()
        {
            static const Texture white(Picture{1, 1, {255, 255, 255, 255}});
            return white;
        }

        // Needs as many floats as count says, and four for any count other than 1 to 3. Textures,
        // with a count of 0, do not come here.
        void SetNumbers(GLint place, int count, const float* numbers)
        {
            switch (count)
            {
            case 1: glUniform1fv(place, 1, numbers); break;
            case 2: glUniform2fv(place, 1, numbers); break;
            case 3: glUniform3fv(place, 1, numbers); break;
            default: glUniform4fv(place, 1, numbers); break;
            }
        }
    }

    PropertyId::PropertyId(std::string_view name)
    {
        // std::less<> lets find compare with the string_view directly, without building a string.
        static std::map<std::string, int, std::less<>> numbers;
        const auto known = numbers.find(name);
        if (known != numbers.end())
        {
            number_ = known->second;
            return;
        }
        // The number is the index that the name is about to get, so it must be taken before the
        // name is added.
        number_ = static_cast<int>(PropertyNames().size());
        PropertyNames().emplace_back(name);
        numbers.emplace(name, number_);
    }

    const std::string& PropertyId::Name() const
    {
        // The reference points into the growing list and holds until the next new name is added.
        return PropertyNames()[static_cast<size_t>(number_)];
    }

    Result<Ref<Material>> Material::Load(const ResourceFile& file)
    {
        auto shader = Resources::Load<Platform::Shader>(file.Path);
        if (!shader)
            return Failure{file.Path + ": no such shader"};
        return MakeRef<Material>(std::move(shader));
    }

    std::array<float, 4> Material::Numbers(PropertyId id) const
    {
        // An entry made by setting a texture counts as set too, and its numbers are zeros rather
        // than the shader's default.
        if (const auto set = values_.find(id); set != values_.end())
            return set->second.Numbers;
        const auto property = shader_->Properties().find(id.Name());
        return property != shader_->Properties().end() ? property->second.Default : std::array<float, 4>{};
    }

    Color Material::GetColor(PropertyId id) const
    {
        const auto numbers = Numbers(id);
        return {numbers[0], numbers[1], numbers[2], numbers[3]};
    }

    Ref<Texture> Material::GetTexture(PropertyId id) const
    {
        const auto set = values_.find(id);
        return set != values_.end() ? set->second.Picture : nullptr;
    }

    bool Material::Apply(int firstUnit) const
    {
        if (!shader_->Use())
            return false;
        for (const auto& [name, property] : shader_->Properties())
        {
            // A property without a place is skipped before it can use up a texture unit.
            const int place = shader_->Place(name);
            if (place < 0)
                continue;
            // A count of 0 marks a texture. Painter passes 8 as the first unit, so its materials
            // get 8, 9 and so on.
            if (property.Count == 0)
            {
                const auto picture = GetTexture(name);
                glActiveTexture(GL_TEXTURE0 + static_cast<GLenum>(firstUnit));
                glBindTexture(GL_TEXTURE_2D, picture ? picture->Handle() : White().Handle());
                glUniform1i(place, firstUnit++);
            }
            else
                SetNumbers(place, property.Count, Numbers(name).data());
        }
        return true;
    }
}
