/*
 * Brings a sphere to the player's side, lets it follow on a navigation agent and changes the
 * clock's scale. Create clones it at scale zero and calls Init, which starts the arrival; OnFrame
 * picks new destinations only after that has ended. The player's death leads to Vanish, and
 * OnDestroy sets the clock back to 1.
 */
#include "client/terrain/props/TimeSphere.h"

#include "base/Records.h"
#include "client/battle/units/Person.h"
#include "client/core/Dock.h"
#include "client/toolkit/ClientPositionExt.h"
#include "client/toolkit/PlayerLinks.h"
#include "client/toolkit/looks/PrefabExt.h"
#include "client/ui/UIController.h"
#include "common/equipment/combat/EVisualEffect.h"
#include "platform/navigation/NavAgent.h"

namespace Trelvane::Client
{
    RECORDS(TimeSphere)

    TimeSphere* TimeSphere::Create()
    {
        const auto position = PlayerLinks::PlayerPosition + Vector3::One;
        auto* sphere = Clone(PrefabExt::GetPrefab<TimeSphere>(EEnviroment::TimeSphere),
                             {.Parent = UIController::Game3d, .Position = position});
        sphere->GetTransform().SetScale(0);
        sphere->Init(position);
        return sphere;
    }

    void TimeSphere::Init(Vector3 position)
    {
        constexpr float fieldSeconds = 5, growSeconds = 0.5F, followPause = 10;

        // A second call would listen to the death twice and start a second arrival.
        if (std::exchange(isInited_, true))
            return;
        if (PlayerLinks::PlayerPerson)
            PlayerLinks::PlayerPerson->OnDie.Add(this, [this](Person&, Person*) { Vanish(); });
        PrefabExt::ShowEffect(EVisualEffect::TimeSphere, position, fieldSeconds);
        // The agent stays off while the tweens move the sphere, so that the two do not contend for
        // its position.
        GetComponent<NavAgent>()->SetEnabled(false);
        const auto follow = [this]
        {
            GetComponent<NavAgent>()->SetEnabled(true);
            follow_ = FrameSkiper(followPause);
            isFollowing_ = true;
            Set();
        };
        // The sphere waits 2.5 seconds, grows for 0.5 and moves for 0.5 to the height the player
        // had when Init ran, so following starts after about 3.5 seconds.
        arrival_ = Sequence()
                       .Wait(fieldSeconds / 2)
                       .Append(Tweens::Scale(GetTransform(), 1, growSeconds))
                       .Append(Tweens::Move(GetTransform(), EAxis::Y, PlayerLinks::PlayerPosition.Y, growSeconds))
                       .Call(this, follow);
    }

    void TimeSphere::OnFrame()
    {
        if (isFollowing_ && follow_.Frame())
            Set();
    }

    void TimeSphere::Set()
    {
        GetComponent<NavAgent>()->SetDestination(
            ClientPositionExt::OnUnitCircle(PlayerLinks::PlayerPosition, Chance::Source().Between(Min, Max)));
        // The scale is set again with each new destination, so a change made elsewhere lasts only
        // until the next one.
        Clock::SetScale(Timescale);
    }

    void TimeSphere::Vanish()
    {
        constexpr float shrinkSeconds = 0.5F;

        if (std::exchange(isVanishing_, true))
            return;
        isFollowing_ = false;
        // The arrival must be stopped, or its last step could switch the agent and the following
        // on again while the sphere sinks.
        arrival_.Kill();
        GetComponent<NavAgent>()->SetEnabled(false);
        auto& place = GetTransform();
        const auto position = place.Position();
        Tweens::Move(place, EAxis::Y, position.Y - 2, 1);
        Tweens::Scale(place, 0, shrinkSeconds)
            .OnDone([position] { PrefabExt::ShowEffect(EVisualEffect::TimeSphereHide, position, 1); });
        // The sinking takes just as long as this delay, while the shrinking ends halfway, in time
        // for its closing effect.
        GetObject().Destroy(1);
    }

    void TimeSphere::OnDestroy()
    {
        Clock::SetScale(1);
    }
}
