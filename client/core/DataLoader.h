#pragma once

#include <string>

#include "client/toolkit/Log.h"
#include "platform/drawing/Sprite.h"
#include "platform/objects/Component.h"
#include "platform/scenes/Resources.h"

namespace Trelvane::Common
{
    enum class EArmorType : int;
    enum class EHeroRace : int;

    struct BaseArmor;
}

namespace Trelvane::Client
{
    // The assets of the game by path, and the fixed paths of the pictures of items.
    struct DataLoader : Platform::Component
    {
        static inline Platform::Link<DataLoader> I;

        static constexpr const char* BaseArmorPath = "Base/Armor/";

        FIELDS_AFTER(Component)

        void OnWake() override { I = this; }

        // None, and a line in the log, for what is not there.
        template <Platform::Resource T>
        static Ref<T> LoadData(const std::string& path, bool noLog = false)
        {
            if (Platform::Resources::Exists<T>(path))
                return Platform::Resources::Load<T>(path);
            if (!noLog)
                Log::Error("Resource '" + path + "' not found", Common::EColor::Save);
            return nullptr;
        }

        // The state is the stage of the craft that the picture shows.
        static Ref<Platform::Sprite> LoadRaceArmor(Common::EArmorType type, int state, Common::EHeroRace race);
        static Ref<Platform::Sprite> LoadRaceArmor(const Common::BaseArmor& armor, int state);
        static Ref<Platform::Sprite> LoadPrisonerArmor();
    };
}
