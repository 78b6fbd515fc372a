#pragma once

#include <string>

#include "base/Enum.h"
#include "base/Event.h"
#include "client/core/Statics.h"
#include "common/protocol/EFraction.h"
#include "common/terra/positions/MapPos.h"
#include "platform/maths/Vector3.h"
#include "platform/objects/Link.h"

namespace Trelvane::Common
{
    enum class EReplica : int;
}

namespace Trelvane::Platform
{
    class Component;
    class Transform;
}

namespace Trelvane::Client
{
    struct AllyControlSystem;
    struct DetectorPlayer;
    struct HiderObject;
    struct Person;
    struct PlayerOriginal;
    struct TerraDataBehaviour;

    ENUM(EHeroPlace, int, Normal, Podval, Bunker)

    // The player's avatar in the 3D world, at hand for everybody. Where he is and what he sees is computed once a
    // frame; the avatar fills this when it is set up and empties it when it goes.
    struct PlayerLinks
    {
        static inline Event<> OnEnterInNewTerra;

        static inline bool IsPlayer = false; // there is an avatar
        static inline Link<Person> PlayerPerson;
        static inline Link<Transform> PlayerTransform;
        static inline Link<Client::PlayerOriginal> PlayerOriginal;
        static inline Link<AllyControlSystem> PlayerAllies;
        static inline Link<DetectorPlayer> Detector;
        static inline Link<HiderObject> Hider; // the scene's; it registers itself

        static inline Vector3 PlayerPosition;
        static inline EHeroPlace Place = EHeroPlace::Normal;
        static inline float Vision = 0; // how far he sees
        static inline EFraction Fraction{};

        static inline bool IsBattle = false;
        static inline bool IsBattleActive = false; // and not yet winding down
        static inline int ImmortalEnd = 0;         // global second

        static void Init(Client::PlayerOriginal& player);
        static void SetPlayerPosition(Vector3 position); // every frame
        static void EnterInNewTerra() { OnEnterInNewTerra(); }
        static void OnDestroy();

        static bool IsActive() { return isActive_; } // the avatar is shown
        static void SetActive(bool isActive);
        static void ShowPlayer(bool show);

        static void BattleStart();
        static void BattlePreFinish(); // once no ally fights any more
        static void BattleFinish();

        static EHeroPlace GetPlace(); // looked up once a second
        static void SetPlace(EHeroPlace place) { Place = place; }
        static bool IsPodval() { return Place != EHeroPlace::Normal; }
        static void ShowLight(float dayCoef);

        static bool IsNear(Vector3 point, float distance);
        static bool IsInVision(Vector3 point);
        static bool IsInVision(Vector3 point, float dy);
        static float GetDistance(Vector3 point);
        static float GetDistance(const Component& target);
        static bool IsOnOneLand(Vector3 point);
        static bool IsFriendOf(const Person& person);
        static const MapPos& PlayerMapPos() { return playerMapCoo_; }
        static TerraDataBehaviour* GetTerraUnderPlayer() { return terraUnderPlayer_; }

        // Speech over the hero; nothing without an avatar.
        static void ShowReplica(const std::string& text);
        static void ShowReplica(EReplica group);
        static void ShowReplicaSystem(const std::string& text);
        static void ShowReplicaAttention(const std::string& text);
        static void ShowHeroReplica(EReplica group); // as this kind of hero says it
        static void ShowReplicaOld(EReplica) {}      // remarks that the hero keeps to himself
        static void ShowReplicaDebug(const std::string& text);

        static void PlayOuterSoundBindTarget(const std::string& sound);
        static void StopPlaySound();

    private:
        static inline MapPos playerMapCoo_;
        static inline Link<TerraDataBehaviour> terraUnderPlayer_;
        static inline bool isActive_ = false;
        static inline int lastRaycast_ = 0; // global second
        static inline const Statics resets_{Statics::EScope::Map, playerMapCoo_, isActive_, lastRaycast_};
    };
}
