#pragma once

#include <string>
#include <string_view>

namespace Trelvane::Platform
{
    // The name of a parameter or state. Code that needs one every frame keeps it: to compare it costs nothing.
    class AnimatorName
    {
    public:
        AnimatorName(std::string_view text);
        AnimatorName(const std::string& text) : AnimatorName(std::string_view(text)) {}
        AnimatorName(const char* text) : AnimatorName(std::string_view(text)) {}

        int Id() const { return id_; }
        const std::string& Text() const;

        bool operator==(const AnimatorName&) const = default;
        auto operator<=>(const AnimatorName&) const = default;

    private:
        int id_;
    };
}
