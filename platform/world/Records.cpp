/*
 * Lists the component types of the world, from cameras and lights to effects and covers, for the
 * RECORDS macro, and does nothing else. Each listed type comes in through the includes above, so a
 * new entry needs its header there as well.
 */
#include "base/Records.h"

#include "platform/world/Camera.h"
#include "platform/world/CameraView.h"
#include "platform/world/Light.h"
#include "platform/world/MaterialCover.h"
#include "platform/world/MeshRenderer.h"
#include "platform/world/OcclusionCulling.h"
#include "platform/world/Silhouette.h"
#include "platform/world/SpriteRenderer.h"
#include "platform/world/Surroundings.h"
#include "platform/world/WorldPlace.h"
#include "platform/world/WorldText.h"
#include "platform/world/effects/Decal.h"
#include "platform/world/effects/Lightning.h"
#include "platform/world/effects/LineRenderer.h"
#include "platform/world/effects/ParticleGraphic.h"
#include "platform/world/effects/ParticleSystem.h"
#include "platform/world/effects/Trail.h"
#include "platform/world/passes/Outline.h"

// What templates can name.
namespace Trelvane::Platform
{
    // Renderer stands beside kinds derived from it: the fields of MeshRenderer, for one, follow
    // those of Renderer.
    RECORDS(Camera, Light, Surroundings, Renderer, MeshRenderer, SpriteRenderer, WorldText)
    RECORDS(ParticleSystem, ParticleGraphic, LineRenderer, Trail, Lightning, Decal)
    RECORDS(Outline, Silhouette, OcclusionCulling, CameraView, MaterialCover, WorldPlace)
}
