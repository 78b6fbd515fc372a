#pragma once

#include <functional>
#include <string>
#include <vector>

#include "client/core/start/Config.h"
#include "platform/drawing/Sprite.h"
#include "platform/scenes/Resources.h"

namespace Trelvane::Common
{
    enum class EArmorType : int;
    enum class EHeroRace : int;
    enum class EItemType : int;

    struct BaseArmor;
    struct IEntity;
    struct Info;
}

namespace Trelvane::Client
{
    // A part of an armour, as the pictures behind the craft show it.
    ENUM(HeroPartE, int, Head, Chest, Gloves, Boots)

    // The pictures of armours, perks and craft parts by their fixed paths, and the configuration of the device.
    struct DataLoader
    {
        using Sprite = Ref<Platform::Sprite>;

        static constexpr const char* BaseArmor = "Base/Armor/";
        static constexpr const char* BasePerks = "Base/Perks/";
        static constexpr const char* BaseNoneEquipments = "Base/NoneEquipments/";
        static constexpr const char* BaseClassClassIcon = "Base/Class/ClassIcon/";
        static constexpr const char* BaseNoImage = "Base/NoImage";
        static constexpr const char* BaseRaceBackgrounds = "Base/Race/Backgrounds/";

        // None, and a line in the log, for what is not there.
        template <class T>
        static Ref<T> LoadData(const std::string& path, bool noLog = false)
        {
            if (Resources::Exists<T>(path))
                return Resources::Load<T>(path);
            if (!noLog)
                LogMissing(path);
            return nullptr;
        }

        template <class T>
        static std::vector<Ref<T>> LoadAllData(const std::string& path)
        {
            return Resources::LoadAll<T>(path);
        }

        static std::vector<Sprite> LoadSpritePack(const std::string& name);
        static Sprite DefaultSprite();
        static Sprite LoadPrisonerArmor();
        static Sprite LoadRaceArmor(EArmorType type, int state, EHeroRace race);
        static Sprite LoadRaceArmor(const Common::BaseArmor& armor, int state);
        static EArmorType ConverArmorType(const Common::BaseArmor& armor);

        // Of the current hero in his armour; nothing when he wears none.
        static Sprite LoadBackground();
        static std::vector<Sprite> LoadPartsBackground(HeroPartE part);

        static Sprite GetItemImage(const IEntity* item);
        static Sprite GetItemImage(const std::string& itemName, EItemType type);
        static Info GetItemInfo(const IEntity* item);

        // A picture beside the program's other files, later; without it onEnd is not called.
        static void LoadStreamDataImage(const std::string& path, std::function<void(const Sprite&)> onEnd);

        static std::string ConfigPath();
        static Config LoadConfig(); // a new one when there is none yet
        static void SaveConfig(const Config& config);

    private:
        static void LogMissing(const std::string& path);
    };
}
