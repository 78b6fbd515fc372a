#include "client/core/start/DataLoader.h"

#include <fmt/format.h>

#include "base/Records.h"
#include "client/core/player/PlayerModel.h"
#include "client/toolkit/Log.h"
#include "common/craft/BaseReciept.h"
#include "common/equipment/BaseArmor.h"
#include "common/equipment/BaseItem.h"
#include "common/equipment/CharacterEquipment.h"
#include "common/player/craft/CraftData.h"
#include "common/player/goods/EItemType.h"
#include "common/player/heroes/Character.h"
#include "common/protocol/Serialization.h"
#include "common/texts/InfoTexts.h"
#include "common/texts/TextLocalExt.h"
#include "platform/files/Files.h"
#include "platform/files/Folders.h"
#include "platform/time/FrameLoop.h"

namespace Trelvane::Client
{
    RECORDS(HeroMemory, Config)

    using Picture = Sprite;

    namespace
    {
        const BaseArmor* WornArmor()
        {
            const auto& model = PlayerModel::I;
            return model && model->Character && model->Character->Equipment ? model->Character->Equipment->Armor.get()
                                                                            : nullptr;
        }

        // "Human_Light" for the current hero.
        std::string HeroInArmor(const BaseArmor& armor)
        {
            return NameOf(PlayerModel::I->Character->RaceType) + "_" + NameOf(armor.ArmorType);
        }
    }

    void DataLoader::LogMissing(const std::string& path)
    {
        Log::Error("Resource '" + path + "' not found", EColor::Save);
    }

    std::vector<DataLoader::Sprite> DataLoader::LoadSpritePack(const std::string& name)
    {
        return LoadAllData<Picture>(name);
    }

    DataLoader::Sprite DataLoader::DefaultSprite()
    {
        static const auto sprite = LoadData<Picture>(BaseNoImage);
        return sprite;
    }

    DataLoader::Sprite DataLoader::LoadPrisonerArmor()
    {
        return LoadData<Picture>(BaseArmor + std::string("PrisonerArmor"));
    }

    DataLoader::Sprite DataLoader::LoadRaceArmor(EArmorType type, int state, EHeroRace race)
    {
        return LoadData<Picture>(fmt::format("{}{}/{}/{}", BaseArmor, NameOf(race), NameOf(type), state));
    }

    DataLoader::Sprite DataLoader::LoadRaceArmor(const Common::BaseArmor& armor, int state)
    {
        return armor.IsPrisoner() ? LoadPrisonerArmor() : LoadRaceArmor(ConverArmorType(armor), state, armor.Race);
    }

    EArmorType DataLoader::ConverArmorType(const Common::BaseArmor& armor)
    {
        return armor.ArmorType;
    }

    DataLoader::Sprite DataLoader::LoadBackground()
    {
        const auto* armor = WornArmor();
        return armor ? LoadData<Picture>(BaseRaceBackgrounds + HeroInArmor(*armor)) : nullptr;
    }

    std::vector<DataLoader::Sprite> DataLoader::LoadPartsBackground(HeroPartE part)
    {
        static const OrderedMap<HeroPartE, std::vector<const char*>> pieces{{HeroPartE::Chest, {"Chest"}},
                                                                            {HeroPartE::Gloves, {"Gloves1", "Gloves2"}},
                                                                            {HeroPartE::Boots, {"Leg1", "Leg2"}}};
        std::vector<Sprite> sprites;
        const auto* armor = WornArmor();
        const auto* names = pieces.TryGet(part);
        if (armor && names)
            for (const auto* name : *names)
                sprites.push_back(
                    LoadData<Picture>(BaseRaceBackgrounds + ("Parts/" + HeroInArmor(*armor)) + "/" + name));
        return sprites;
    }

    DataLoader::Sprite DataLoader::GetItemImage(const IEntity* item)
    {
        if (const auto* perk = dynamic_cast<const BasePerk*>(item))
            return LoadData<Picture>(BasePerks + perk->Sprite);
        if (dynamic_cast<const BaseCraftPart*>(item) || dynamic_cast<const BaseCraftMic*>(item))
            return LoadData<Picture>(BaseNoneEquipments + item->Name);
        const auto* recipe = dynamic_cast<const BaseReciept*>(item);
        if (!recipe)
            return nullptr;
        const int level = recipe->RequiredLevel == 3 ? 0 : recipe->RequiredLevel; // the two share a picture
        return LoadData<Picture>(fmt::format("{}Fullsize/Quest_{}", BasePerks, level));
    }

    DataLoader::Sprite DataLoader::GetItemImage(const std::string& itemName, EItemType type)
    {
        for (const auto& item : CraftData::Items())
            if (item->Name == itemName &&
                ((type == EItemType::Perk && dynamic_cast<const BasePerk*>(item.get())) ||
                 (type == EItemType::CraftPart && dynamic_cast<const BaseCraftPart*>(item.get()))))
                return GetItemImage(item.get());
        return nullptr;
    }

    Info DataLoader::GetItemInfo(const IEntity* item)
    {
        Info info;
        if (dynamic_cast<const BasePerk*>(item))
            info = TextLocalExt::LoadPerk(item->Name);
        else if (dynamic_cast<const BaseCraftPart*>(item) || dynamic_cast<const BaseCraftMic*>(item))
            info = TextLocalExt::LoadNoneEquipment(item->Name);
        if (info.Name.empty())
            info.Name = "Random Prize";
        return info;
    }

    void DataLoader::LoadStreamDataImage(const std::string& path, std::function<void(const Sprite&)> onEnd)
    {
        const auto load = [path, onEnd = std::move(onEnd)]
        {
            const auto sprite = LoadData<Picture>(path, true);
            if (!sprite)
                return Log::ShowLog("Can't Load Streaming Data !! Error. " + path, true);
            Log::ShowLog("Stream data loading Ok..", true);
            onEnd(sprite);
        };
        FrameLoop::Hub().Delay(0, load);
    }

    std::string DataLoader::ConfigPath()
    {
        return Folders::Data() + "/Config.ini";
    }

    Config DataLoader::LoadConfig()
    {
        const auto path = ConfigPath();
        if (!Files::Exists(path))
        {
            SaveConfig({});
            return {};
        }
        const auto bytes = Files::ReadBytes(path);
        if (!bytes) // perhaps it can be read the next time: the file stays
        {
            Log::Error(path + ": " + bytes.Error(), EColor::Save);
            return {};
        }
        if (auto config = Serialization::FromBsonA<Config>(*bytes))
            return *std::move(config);
        else
            Log::Error(path + " was damaged and is kept as Config.bad: " + config.Error(), EColor::Save);
        Files::Write(Folders::Data() + "/Config.bad", *bytes);
        SaveConfig({});
        return {};
    }

    void DataLoader::SaveConfig(const Config& config)
    {
        const auto failure = Files::Write(ConfigPath(), Serialization::ToBsonA(config));
        if (!failure.empty())
            Log::Error(failure, EColor::Save);
    }
}
