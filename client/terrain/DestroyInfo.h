#pragma once

namespace Trelvane::Common
{
    enum class ETerraObject : int;
}

namespace Trelvane::Platform
{
    class Transform;
}

namespace Trelvane::Client
{
    // One thing of the terrain that is being destroyed.
    struct DestroyInfo
    {
        static Common::ETerraObject GetDestroyType(const Platform::Transform& thing);
    };
}
