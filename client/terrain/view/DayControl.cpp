#include "client/terrain/view/DayControl.h"

#include "client/terrain/destroy/DroidDestroyTimer.h"
#include "client/terrain/terra/TerraDataBehaviour.h"
#include "platform/animation/ClipPlayer.h"
#include "platform/interface/Ring.h"
#include "platform/physics/Collider.h"
#include "platform/world/Decal.h"
#include "platform/world/FogMask.h"
#include "platform/world/Light.h"
#include "platform/world/LineRenderer.h"
#include "platform/world/OcclusionCulling.h"
#include "platform/world/ParticleSystem.h"
#include "platform/world/SpriteRenderer.h"

namespace Trelvane::Client
{
    RECORDS(DayControl)

    auto DayControl::Init() -> void
    {
        NOT_BUILT;
    }

    auto DayControl::SetDayTime(float) -> void
    {
        NOT_BUILT;
    }

    auto DayControl::SetDayTime() -> void
    {
        NOT_BUILT;
    }

    auto DayControl::SetColors(int) -> void
    {
        NOT_BUILT;
    }

    auto DayControl::ChangeColors() -> void
    {
        NOT_BUILT;
    }

    auto DayControl::SetNightFromOptins() -> void
    {
        NOT_BUILT;
    }

    auto DayControl::SetIntensityPodval() -> void
    {
        NOT_BUILT;
    }

    auto DayControl::SetBunker(bool) -> void
    {
        NOT_BUILT;
    }

    auto DayControl::MoveFog(float, Color) -> void
    {
        NOT_BUILT;
    }

    auto DayControl::DemonSpawn() -> void
    {
        NOT_BUILT;
    }

    auto DayControl::SetNightColorcorrection(float) -> void
    {
        NOT_BUILT;
    }

    auto DayControl::LerpCurve(Curve&, const CurveKey&, const CurveKey&, float) -> void
    {
        NOT_BUILT;
    }

    auto DayControl::SetSkyColor(float) -> void
    {
        NOT_BUILT;
    }

    auto DayControl::SetSkyColor(Color) -> void
    {
        NOT_BUILT;
    }

    auto DayControl::OnWake() -> void
    {
        I = this;
    }

    auto DayControl::OnEnable() -> void {}

    auto DayControl::OnDisable() -> void {}

    auto DayControl::OnFrame() -> void {}
}
