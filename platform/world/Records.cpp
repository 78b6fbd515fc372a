#include "base/Records.h"

#include "platform/world/Camera.h"
#include "platform/world/Light.h"
#include "platform/world/MeshRenderer.h"
#include "platform/world/Surroundings.h"

// What templates can name.
namespace Trelvane::Platform
{
    RECORDS(Camera, Light, Surroundings, Renderer, MeshRenderer)
}
