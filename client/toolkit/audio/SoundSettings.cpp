/*
 * Loads the sound settings from a resource file, resets them, and finds the clips for what a boss
 * does, with null for a step.
 */
#include "client/toolkit/audio/SoundSettings.h"

#include "base/Records.h"
#include "platform/scenes/DataFile.h"

namespace Trelvane::Client
{
    RECORDS(SoundData, SoundSettings)

    const SoundData::Clips* SoundData::Of(SoundType type) const
    {
        switch (type)
        {
        case SoundType::Attack: return &Attack;
        case SoundType::RangeAttack: return &RangedAttack;
        case SoundType::Block: return &Block;
        case SoundType::Hurt: return &Hurt;
        case SoundType::Death: return &Death;
        default: return nullptr;
        }
    }

    Result<Ref<SoundSettings>> SoundSettings::Load(const ResourceFile& file)
    {
        return LoadRecord<SoundSettings>(file);
    }

    // The clips are moved into the new value before it overwrites this one, so they outlast the
    // reset.
    void SoundSettings::SetDefault()
    {
        *this = {.BossFleaSoundData = std::move(BossFleaSoundData)};
    }
}
