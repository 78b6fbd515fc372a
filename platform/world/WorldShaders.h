#pragma once

#include "platform/drawing/Material.h"
#include "platform/maths/Matrix.h"

namespace Trelvane::Platform
{
    // The materials that the world draws with when nobody asks for others.
    class WorldShaders
    {
    public:
        // A copy with the values of the file "shaders/<name>.glsl", made once.
        static const Ref<Material>& Get(const std::string& name);

        static const Ref<Material>& Plain();                   // lit
        static const Material& Shadow(const Matrix& toScreen); // depth only, for that view
        static const Ref<Material>& Bright();                  // shows its colours as they are, and can be seen through
    };
}
