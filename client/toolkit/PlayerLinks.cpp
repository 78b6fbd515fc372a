#include "client/toolkit/PlayerLinks.h"

#include "base/NotBuilt.h"

namespace Trelvane::Client
{
    void PlayerLinks::Init(Client::PlayerOriginal& player)
    {
        NOT_BUILT;
    }

    void PlayerLinks::SetPlayerPosition(Vector3 position)
    {
        NOT_BUILT;
    }

    void PlayerLinks::OnDestroy()
    {
        NOT_BUILT;
    }

    void PlayerLinks::SetActive(bool isActive)
    {
        NOT_BUILT;
    }

    void PlayerLinks::ShowPlayer(bool show)
    {
        NOT_BUILT;
    }

    void PlayerLinks::BattleStart()
    {
        NOT_BUILT;
    }

    void PlayerLinks::BattlePreFinish()
    {
        NOT_BUILT;
    }

    void PlayerLinks::BattleFinish()
    {
        NOT_BUILT;
    }

    EHeroPlace PlayerLinks::GetPlace()
    {
        NOT_BUILT_VALUE;
    }

    void PlayerLinks::ShowLight(float dayCoef)
    {
        NOT_BUILT;
    }

    bool PlayerLinks::IsNear(Vector3 point, float distance)
    {
        NOT_BUILT_VALUE;
    }

    bool PlayerLinks::IsInVision(Vector3 point)
    {
        NOT_BUILT_VALUE;
    }

    bool PlayerLinks::IsInVision(Vector3 point, float dy)
    {
        NOT_BUILT_VALUE;
    }

    float PlayerLinks::GetDistance(Vector3 point)
    {
        NOT_BUILT_VALUE;
    }

    float PlayerLinks::GetDistance(const Platform::Component& target)
    {
        NOT_BUILT_VALUE;
    }

    bool PlayerLinks::IsOnOneLand(Vector3 point)
    {
        NOT_BUILT_VALUE;
    }

    bool PlayerLinks::IsFriendOf(const Person& person)
    {
        NOT_BUILT_VALUE;
    }

    void PlayerLinks::ShowReplica(const std::string& text)
    {
        NOT_BUILT;
    }

    void PlayerLinks::ShowReplica(Common::EReplica group)
    {
        NOT_BUILT;
    }

    void PlayerLinks::ShowReplicaSystem(const std::string& text)
    {
        NOT_BUILT;
    }

    void PlayerLinks::ShowReplicaAttention(const std::string& text)
    {
        NOT_BUILT;
    }

    void PlayerLinks::ShowHeroReplica(Common::EReplica group)
    {
        NOT_BUILT;
    }

    void PlayerLinks::ShowReplicaDebug(const std::string& text)
    {
        NOT_BUILT;
    }

    void PlayerLinks::PlayOuterSoundBindTarget(const std::string& sound)
    {
        NOT_BUILT;
    }

    void PlayerLinks::StopPlaySound()
    {
        NOT_BUILT;
    }
}
