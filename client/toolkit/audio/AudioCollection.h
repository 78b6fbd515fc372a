#pragma once

#include <string>

#include "base/Ref.h"
#include "client/toolkit/audio/EChannel.h"
#include "client/toolkit/audio/SoundNames.h"
#include "platform/maths/Vector3.h"
#include "platform/objects/Link.h"
#include "platform/time/Routine.h"

namespace Trelvane::Common
{
    enum class EHand : int;
}

namespace Trelvane::Platform
{
    class Object;
    class SoundSource;
}

namespace Trelvane::Client
{
    struct Person;

    // The sounds of the game by their occasions. Without the audio manager, or without the clip, nothing is heard.
    struct AudioCollection : SoundNames
    {
        // Purchases, new levels and taps on the ground sound by themselves between these two, which the manager calls.
        static void JoinEvents();
        static void LeaveEvents();

        // ---- the interface; wait: not while the same one is heard ----

        static void PlayUIsound(const std::string& name, float volume = 1, bool wait = false);
        static void PlayUIsound2(const std::string& name, bool waitIfPlaying) { PlayUIsound(name, 1, waitIfPlaying); }
        static void PlayUIsoundLoop(const std::string& name, bool play, float v); // there is one such loop

        // Buy(), UiTab(), UiWindowOpen() and all the others of SoundTable.h.
#define SOUND(Function, ...) static void Function();
        INTERFACE_SOUNDS(SOUND)
#undef SOUND

        static void UiClick() { PlayUIsound(ClickSound); }
        static void UiClick(bool) { PlayUIsound(ClickSound, 1, true); } // waits, whatever it is told
        static void UiMetalWindowOpen() { PlayUIsound(MetalWindow().Pick()); }
        static void UILootLoop(bool play, float v) { PlayUIsoundLoop(LootLoopSound, play, v); }
        static void InfoLoop(bool play, float v) { PlayUIsoundLoop(InfoLoopSound, play, v); }
        static void GameFall(float volume) { PlayUIsound(FallSound, volume, true); }
        static void PlaySoundTriggerGet(ETerraTrigger t) { PlayUIsound(TakingOf(t), 0.7F); }
        static void Vibrate(); // a small sound for a player who has switched that off

        // The hero speaks seldom: what comes too early is dropped. Without a line he says any of HeroVoices.
        static inline int NextHeroVoice = 0; // global second
        static void PlayHeroVoice(EMob hero, const std::string& line = "");

        // ---- how far things are heard, in metres (AudioCollectionWorld.cpp, as all below) ----

        static float CombatDistance();
        static float EnvDistance();
        static float PlantDistance();
        static float TerraParasitDistance();
        static float ActivateCapsuleDistance();
        static float TerraRadiaciaDistance();
        static float TerraNanitsDistance();
        static float TerraGrassDistance();
        static float DronRepaiarDist();
        static float DemonBurnDist();
        static float DronFlyDistance();
        static float BugMoveDistance();
        static float SimulyantDist();
        static float TriggerImagesDist();
        static float FlagDist();
        static float ExplosionDist();

        // ---- from objects of the world ----

        static void PlaySoundBindTarget(Object& obj, const std::string& soundName, float distance, float volume,
                                        EChannel chanel, float pitch);

        // A distance of 0 is the usual one of the surroundings, or of a battle.
        static void PlayOuterSoundBindTarget(Object& obj, const std::string& soundName, float distance = 0,
                                             float volume = 1, float pitch = 1);
        static void PlayOuterSoundBindTarget(Object& obj, EVisualEffect e);
        static void PlayBattleSound(Object& obj, const std::string& soundName, float distance = 0, float volume = 1);

        // An object has one such loop. It begins again whenever the object comes back after it was hidden.
        static SoundSource& PlayOuterSoundBindTargetLoop(Object& obj, const std::string& soundName, float distance,
                                                         float volume);
        static SoundSource& PlayOuterSoundBindTargetLoop(Object& obj, const std::string& soundName);
        static SoundSource& PlayOuterSoundBindTargetLoop(Object& obj, EVisualEffect e);

        // A further loop, which does not play yet.
        static SoundSource& InitAudioSourceLoop(Object& go, const std::string& sound, float volume, EChannel fX,
                                                float dist);

        static void StopResumePlaySound(Object& obj, bool resume); // its first source
        static SoundSource& GetAddSource(Object& obj, bool loop);
        static void Set3dParametrs(SoundSource& source, float distance);
        static void SetChannel(SoundSource& source, EChannel eChannel);

        // ---- from a point ----

        static void PlayClipAtPoint(Vector3 point, const std::string& sound, EChannel channel);
        static void PlaySound(EBuff e, Vector3 point);
        static void GameStoneExplosion(Vector3 g);
        static void ExperimentalPlaySound(const Object& obj, const std::string& soundName, float distance);

        // ---- buildings ----

        static void BuildLandCapsule(Object& o);
        static Routine BuildLandCapsule(EBuilding id, Link<Object> o); // lands, then opens
        static void BuildActivateCapsule(EBuilding b, Object& o);
        static SoundSource& BuildWorkCapsule(EBuilding b, Object& o);
        static void PlaySBuildyngs(Object& o, EBuilding id);

        // ---- fighters ----

        static void PlayFXRandomPitch(Person& person, const std::string& name, bool checkPlaying = false);
        static void PlayAttackSound(Person& person); // with claws and teeth
        static void PlayAttackSound(Person& person, EHand hand);
        static void PlayBlockSound(Person& person);
        static void PlayShieldSound(Person& person);
        static void PlayHurtSound(Person& person);
        static void PlayEvasionSound(Person& person);
        static std::string GetDeatMobSoundPath(const Person& person);

        static void PlayMobStepSound(SoundSource& source, EMob mob, float v);
        static void PlayMobStepSound(Object& obj, EMob mob);
        static void ExperementalPlaySound(Object& obj, EMob mob, SoundType type); // all sound as the flea
    };
}
