/*
 * Plays the sounds that have a place in the world: on objects, at points, for buildings and for
 * fighters. They go through SoundSource components, which GetAddSource finds or adds, one kind for
 * loops and one for single sounds, and which Set3dParametrs fits to a hearing distance. The
 * distances come from the audio manager's settings, or from defaults where there is no manager. A
 * sound at a bare point gets an object of its own that is destroyed after a while.
 */
#include "client/battle/units/Person.h"
#include "client/toolkit/Log.h"
#include "client/toolkit/audio/AudioCollection.h"
#include "client/toolkit/audio/AudioManager.h"
#include "common/equipment/combat/EAttackType.h"
#include "common/equipment/weapons/BaseWeapon.h"
#include "common/player/PlayerOptions.h"
#include "common/terra/buildings/EBuilding.h"
#include "platform/maths/Chance.h"
#include "platform/sound/Sounds.h"

namespace Trelvane::Client
{
    namespace
    {
        constexpr float CapsuleOpensAfter = 2;
        // A blow that is repeated sounds a little different each time within this range.
        constexpr float LowestPitch = 0.85F, HighestPitch = 1.2F;

        // Without a manager the defaults of SoundSettings serve, so distances can be asked for at
        // any time. They are static because a reference to them is returned.
        const SoundSettings& Settings()
        {
            static const SoundSettings usual;
            return AudioManager::I ? *AudioManager::I->SoundSettings : usual;
        }

        bool IsSoundOn()
        {
            return AudioManager::I && PlayerOptions::I().Sound;
        }

        Ref<SoundClip> ClipOf(const std::string& name)
        {
            return AudioManager::I ? AudioManager::I->GetSoundClip(name, AudioManager::AudioSounds) : nullptr;
        }

        // While the sound is switched off a new source waits like those that were there before.
        SoundSource& AddSource(Object& obj)
        {
            auto& source = obj.AddComponent<SoundSource>();
            source.SetEnabled(IsSoundOn());
            return source;
        }

        // The object's single sounds share this source, so the distance is set anew for each use.
        SoundSource& SingleSource(Object& obj, float distance)
        {
            auto& source = AudioCollection::GetAddSource(obj, false);
            AudioCollection::Set3dParametrs(source, distance);
            return source;
        }

        // The caller has to see to the end of the object, as both callers below do with a delayed
        // Destroy.
        Object& CreateAt(const char* name, Vector3 point)
        {
            auto& object = Object::Create(name);
            object.GetTransform().SetPosition(point);
            return object;
        }

        // Null for an empty hand; it is passed on as it is to the functions that choose a sound.
        const BaseWeaponType* WeaponIn(const Person& person, EHand hand)
        {
            const auto weapon = person.GetBaseWeapon(hand);
            return weapon ? weapon->Type() : nullptr;
        }

        // An empty name stands for no sound, and then the person gets no source either.
        void PlayOneOf(Person& person, const SoundChoice& choice)
        {
            if (!choice.Name.empty())
                AudioCollection::PlayFXRandomPitch(person, choice.Pick());
        }
    }

    // clang-format off
    float AudioCollection::CombatDistance()          { return Settings().CombatDistance; }
    float AudioCollection::EnvDistance()             { return Settings().EnvDistance; }
    float AudioCollection::PlantDistance()           { return Settings().TerraPlantDistance; }
    float AudioCollection::TerraParasitDistance()    { return Settings().TerraParasitDistance; }
    float AudioCollection::ActivateCapsuleDistance() { return Settings().ActivateCapsuleDistance; }
    float AudioCollection::TerraRadiaciaDistance()   { return Settings().TerraRadiaciaDistance; }
    float AudioCollection::TerraNanitsDistance()     { return Settings().TerraNanitsDistance; }
    float AudioCollection::TerraGrassDistance()      { return Settings().TerraGrassDistance; }
    float AudioCollection::DronRepaiarDist()         { return Settings().DronRepaiarDist; }
    float AudioCollection::DemonBurnDist()           { return Settings().DemonBurnDist; }
    float AudioCollection::DronFlyDistance()         { return Settings().DronFlyDistance; }
    float AudioCollection::BugMoveDistance()         { return Settings().BugMoveDistance; }
    float AudioCollection::SimulyantDist()           { return Settings().SimulyantDist; }
    float AudioCollection::TriggerImagesDist()       { return Settings().TriggerImagesDist; }
    float AudioCollection::FlagDist()                { return Settings().Flag; }
    float AudioCollection::ExplosionDist()           { return Settings().ExplosionDist; }
    // clang-format on

    // ---- from objects of the world ----

    void AudioCollection::PlaySoundBindTarget(Object& obj, const std::string& soundName, float distance, float volume,
                                              EChannel chanel, float pitch)
    {
        // Tested before the source is fetched, so that no sources are added to objects while the
        // sound is off.
        if (!IsSoundOn())
            return;
        auto& source = SingleSource(obj, distance);
        // A single sound must not start again when its object is hidden and shown.
        source.PlaysOnEnable = false;
        // Written each time, as PlayFXRandomPitch may have left a random pitch on this shared
        // source.
        source.Pitch = pitch;
        AudioManager::I->Play3DSound(soundName, source, volume, chanel);
    }

    void AudioCollection::PlayOuterSoundBindTarget(Object& obj, const std::string& soundName, float distance,
                                                   float volume, float pitch)
    {
        // A distance of 30 stays 30, while 0 is replaced by EnvDistance().
        PlaySoundBindTarget(obj, soundName, distance == 0 ? EnvDistance() : distance, volume, EChannel::Env, pitch);
    }

    void AudioCollection::PlayOuterSoundBindTarget(Object& obj, EVisualEffect e)
    {
        PlayOuterSoundBindTarget(obj, SoundOf(e));
    }

    void AudioCollection::PlayBattleSound(Object& obj, const std::string& soundName, float distance, float volume)
    {
        PlaySoundBindTarget(obj, soundName, distance == 0 ? CombatDistance() : distance, volume, EChannel::FX, 1);
    }

    SoundSource& AudioCollection::PlayOuterSoundBindTargetLoop(Object& obj, const std::string& soundName,
                                                               float distance, float volume)
    {
        // The sound option is not tested here, because a source has to be returned in any case. A
        // new one starts out disabled while the sound is off.
        auto& source = GetAddSource(obj, true);
        Set3dParametrs(source, distance);
        source.PlaysOnEnable = true;
        if (AudioManager::I)
            AudioManager::I->PlaySoundLoop(soundName, source, volume, EChannel::Env);
        return source;
    }

    SoundSource& AudioCollection::PlayOuterSoundBindTargetLoop(Object& obj, const std::string& soundName)
    {
        return PlayOuterSoundBindTargetLoop(obj, soundName, EnvDistance(), 1);
    }

    SoundSource& AudioCollection::PlayOuterSoundBindTargetLoop(Object& obj, EVisualEffect e)
    {
        return PlayOuterSoundBindTargetLoop(obj, SoundOf(e));
    }

    SoundSource& AudioCollection::InitAudioSourceLoop(Object& go, const std::string& sound, float volume, EChannel fX,
                                                      float dist)
    {
        // A new source even if the object already has a loop, so a second call leaves two of them.
        // The caller has to start it.
        auto& source = AddSource(go);
        Set3dParametrs(source, dist);
        source.IsLoop = true;
        source.Volume = volume;
        source.Clip = ClipOf(sound);
        SetChannel(source, fX);
        return source;
    }

    void AudioCollection::StopResumePlaySound(Object& obj, bool resume)
    {
        auto* source = obj.GetComponent<SoundSource>();
        if (!source)
            return;
        // A loop begins again when its object is shown, so a stopped one must lose that setting
        // too. A single sound keeps the setting it has.
        if (source->IsLoop)
            source->PlaysOnEnable = resume;
        resume ? source->Play() : source->Stop();
    }

    // Keeps loops and single sounds apart: the first source of the wanted kind is reused, and a
    // new one is added only if there is none.
    SoundSource& AudioCollection::GetAddSource(Object& obj, bool loop)
    {
        for (auto* source : obj.GetComponents<SoundSource>())
            if (source->IsLoop == loop)
                return *source;
        auto& source = AddSource(obj);
        // Marks the kind for the next search. A loop without this mark would not be found, and
        // each call would add another source.
        source.IsLoop = loop;
        return source;
    }

    void AudioCollection::Set3dParametrs(SoundSource& source, float distance)
    {
        // Zero is only reported; the values below are written all the same.
        if (distance == 0)
            Log::Error(" Set3dParametrs to AudioSource " + source.Name() + " distance == 0!!!!!");
        source.MinDistance = 1;
        source.MaxDistance = distance;
        source.Blend = 1;
        source.Spread = Settings().spread;
        source.RollOff = Settings().rolloffMode;
    }

    void AudioCollection::SetChannel(SoundSource& source, EChannel eChannel)
    {
        source.Group = AudioManager::SetChanel(eChannel);
    }

    // ---- from a point ----

    void AudioCollection::PlayClipAtPoint(Vector3 point, const std::string& sound, EChannel channel)
    {
        // Looked up first, so that a missing clip leaves no empty carrier in the scene.
        const auto clip = ClipOf(sound);
        if (!clip)
        {
            LOG(Warning, "PlayClipAtPoint No Audioclip" + sound);
            return;
        }
        auto& carrier = CreateAt("Clip_At_Point", point);
        auto& source = SingleSource(carrier, CombatDistance());
        SetChannel(source, channel);
        source.Clip = clip;
        source.Play();
        // Nobody else gets hold of the carrier, so its end is arranged here, after the length of
        // the clip.
        carrier.Destroy(clip->Length());
    }

    void AudioCollection::PlaySound(EBuff e, Vector3 point)
    {
        // A buff without a sound stops here and does not cause the warning about a missing clip.
        if (const auto name = SoundOf(e); !name.empty())
            PlayClipAtPoint(point, name, EChannel::Spells);
    }

    void AudioCollection::GameStoneExplosion(Vector3 g)
    {
        auto& carrier = CreateAt("stoneExplosion", g);
        PlayOuterSoundBindTarget(carrier, ExplosionSound, ExplosionDist());
        // A fixed time and not the length of the clip, so the sound has to fit into it.
        carrier.Destroy(1);
    }

    void AudioCollection::ExperimentalPlaySound(const Object& obj, const std::string& soundName, float)
    {
        constexpr float Far = 500;
        // The clip is fetched only to learn that it exists; PlayAt takes the name with its folder
        // in front.
        if (IsSoundOn() && ClipOf(soundName))
            Sounds::PlayAt(AudioManager::AudioSounds + soundName, obj.GetTransform().Position(), Far);
    }

    // ---- buildings ----

    void AudioCollection::BuildLandCapsule(Object& o)
    {
        PlayOuterSoundBindTarget(o, CapsuleSound, ActivateCapsuleDistance());
    }

    Routine AudioCollection::BuildLandCapsule(EBuilding id, Link<Object> o)
    {
        if (o)
            BuildLandCapsule(*o);
        co_await Seconds{CapsuleOpensAfter};
        // The object may have gone during the two seconds, so the link is tested again. For
        // Landing there is no second sound.
        if (o && id != EBuilding::Landing)
            BuildActivateCapsule(id, *o);
    }

    void AudioCollection::BuildActivateCapsule(EBuilding b, Object& o)
    {
        PlayOuterSoundBindTarget(o, ActivationOf(b), ActivateCapsuleDistance());
    }

    SoundSource& AudioCollection::BuildWorkCapsule(EBuilding b, Object& o)
    {
        return PlayOuterSoundBindTargetLoop(o, WorkOf(b));
    }

    void AudioCollection::PlaySBuildyngs(Object& o, EBuilding id)
    {
        // An empty name means that the building has no loop. The flag is heard at a distance of
        // its own.
        if (const auto name = LoopOf(id); !name.empty())
            PlayOuterSoundBindTargetLoop(o, name, id == EBuilding::Flag ? FlagDist() : EnvDistance(), 1);
    }

    // ---- fighters ----

    void AudioCollection::PlayFXRandomPitch(Person& person, const std::string& name, bool checkPlaying)
    {
        if (!IsSoundOn())
            return;
        auto& obj = person.GetObject();
        // Each call adds a source until the object has two. Starting from none, the first two
        // calls add one each and the third reuses the first that is not a loop; with one loop
        // already there, only the first call adds.
        auto& source = obj.GetComponents<SoundSource>().size() < 2 ? AddSource(obj) : GetAddSource(obj, false);
        // The new sound is dropped, not kept for later. A source added just now is not playing yet
        // and passes.
        if (checkPlaying && source.IsPlaying())
            return;
        SetChannel(source, EChannel::FX);
        source.Pitch = Chance::Source().Between(LowestPitch, HighestPitch);
        Set3dParametrs(source, CombatDistance());
        source.PlayOnce(ClipOf(name));
    }

    void AudioCollection::PlayAttackSound(Person& person)
    {
        // The person must have a combat profile; the same holds for the block, hurt and death
        // sounds.
        PlayOneOf(person, AttackOf(*person.CombatProfile));
    }

    void AudioCollection::PlayAttackSound(Person& person, EHand hand)
    {
        PlayOneOf(person, AttackOf(WeaponIn(person, hand)));
    }

    void AudioCollection::PlayBlockSound(Person& person)
    {
        // The weapon counts only if it is in the left hand, as for the shield and hurt sounds.
        PlayOneOf(person, BlockOf(*person.CombatProfile, WeaponIn(person, EHand::Left)));
    }

    void AudioCollection::PlayShieldSound(Person& person)
    {
        PlayOneOf(person, ShieldOf(WeaponIn(person, EHand::Left)));
    }

    void AudioCollection::PlayHurtSound(Person& person)
    {
        PlayOneOf(person, HurtOf(*person.CombatProfile, WeaponIn(person, EHand::Left)));
    }

    void AudioCollection::PlayEvasionSound(Person& person)
    {
        PlayOneOf(person, Evasion());
    }

    std::string AudioCollection::GetDeatMobSoundPath(const Person& person)
    {
        // Gives the name only; playing it is left to the caller.
        return DeathOf(*person.CombatProfile);
    }

    void AudioCollection::PlayMobStepSound(SoundSource& source, EMob mob, float v)
    {
        // The hearing distance is not set here, so the source must come with it, as from the
        // overload below.
        if (AudioManager::I)
            AudioManager::I->Play3DSound(StepsOf(mob).Pick(), source, v, EChannel::Env);
    }

    void AudioCollection::PlayMobStepSound(Object& obj, EMob mob)
    {
        PlayMobStepSound(SingleSource(obj, EnvDistance()), mob, 1);
    }

    void AudioCollection::ExperementalPlaySound(Object& obj, EMob, SoundType type)
    {
        // Asked before the source is fetched, so a type without clips adds nothing to the object.
        // The pick at the end needs at least one clip.
        const auto* clips = Settings().BossFleaSoundData.Of(type);
        if (!clips || clips->empty())
            return;
        auto& source = SingleSource(obj, EnvDistance());
        SetChannel(source, EChannel::FX);
        source.PlayOnce(Chance::Source().Pick(*clips));
    }
}
