/*
 * Keeps the list of enabled lights, in the order they were enabled; it doesn't own them.
 */
#include "platform/world/Light.h"

namespace Trelvane::Platform
{
    namespace
    {
        std::vector<Light*> lights;
    }

    const std::vector<Light*>& Light::All()
    {
        return lights;
    }

    void Light::OnEnable()
    {
        lights.push_back(this);
    }

    void Light::OnDisable()
    {
        std::erase(lights, this);
    }
}
