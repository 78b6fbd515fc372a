/*
 * Checks which picture is picked for currencies, buildings, items, buffs, mobs and the like, and
 * what stands in when there is none. The fixture registers a temporary folder with Resources and
 * gathers the engine's log. One test fills the icon atlas by hand with named sprites, the other
 * draws tiny pictures into the folder, and both compare a table of sprites with the expected
 * names. The atlases are statics of ImageExt, so the destructor sets them back to null.
 */
#include "client/toolkit/looks/ImageExt.h"

#include <filesystem>

#include "ErrorWatch.h"
#include "TemporaryFolder.h"
#include "common/equipment/BaseArmor.h"
#include "common/equipment/abilities/EBuff.h"
#include "common/equipment/modules/BaseElement.h"
#include "common/equipment/modules/BaseElementType.h"
#include "common/equipment/weapons/BaseWeapon.h"
#include "common/operations/OperationParty.h"
#include "common/player/bonuses/EBonus.h"
#include "common/player/goods/AnyItem.h"
#include "common/player/goods/ECurrency.h"
#include "common/player/rewards/ELootbox.h"
#include "common/quests/dialogs/EResult.h"
#include "common/quests/tasks/ETask.h"
#include "common/terra/EMob.h"
#include "common/terra/buildings/Building.h"
#include "platform/files/EngineLog.h"
#include "platform/files/Files.h"
#include "platform/scenes/Resources.h"

namespace Trelvane::Client
{
    using testing::HasSubstr;

    namespace
    {
        class ImageExtTest : public testing::Test
        {
        protected:
            ImageExtTest()
            {
                // The destructor must remove this same pair of object and method, or the log would
                // go on calling a dead fixture.
                EngineLog::OnLine.Add(this, &ImageExtTest::OnLine);
                Resources::AddFolder(folder_.Path());
            }
            ~ImageExtTest() override
            {
                // The members are destroyed only after this body, so Resources lets go of the
                // folder while folder_ still exists.
                Resources::RemoveFolder(folder_.Path());
                EngineLog::OnLine.Remove(this, &ImageExtTest::OnLine);
                ImageExt::IcoAtlas = ImageExt::MainAtlas = nullptr;
            }

            // The sprites carry a name and nothing else, which is enough because the tests compare
            // names.
            static Ref<SpriteAtlas> Atlas(std::set<std::string> names)
            {
                auto atlas = MakeRef<SpriteAtlas>();
                for (const auto& name : names)
                    atlas->Sprites.push_back(MakeRef<Sprite>(Sprite{.Name = name}));
                return atlas;
            }

            // Puts a picture of one pixel where a resource path leads, making the folders between.
            // Resources has to forget what it knows, so that the new file is looked up.
            void Draw(const std::string& path)
            {
                const std::filesystem::path file = folder_.Path(path + ".png");
                std::filesystem::create_directories(file.parent_path());
                EXPECT_TRUE((Picture{1, 1, {9, 9, 9, 255}}.SavePng(file)));
                Resources::Forget();
            }

            // As if the game had no such picture.
            void Spoil(const std::string& path)
            {
                // Text in a .png gives a file that exists but cannot be read as a picture. The
                // load below uses up its complaint, and with the log cleared the test can later
                // demand silence.
                EXPECT_EQ(Files::Write(folder_.Path(path + ".png"), "no picture"), "");
                Resources::AddFolder(folder_.Path()); // lists its files anew
                Resources::Load<Sprite>(path);        // complains once
                Log.clear();
            }

            // A missing sprite becomes the word "none", so a table can expect it like any name.
            static std::string NameOfPicture(const Ref<Sprite>& sprite) { return sprite ? sprite->Name : "none"; }

            std::string Log;

        private:
            void OnLine(ELogLevel, const std::string& line) { Log += line + "\n"; }

            TemporaryFolder folder_;
        };
    }

    TEST_F(ImageExtTest, PicturesOfTheIconAtlas)
    {
        EXPECT_EQ(ImageExt::GetSprite(ECurrency::Gold), nullptr); // before a screen has brought it
        ImageExt::IcoAtlas = Atlas({"CurGold", "CurDrons", "CurKeysBig", "CurKeys", "QuestRewardCyberKeys", "Cur99",
                                    "DTurret", "DTurret3", "fial_2_fon", "KillMobs", "Enchance", "IcoCP", "XP",
                                    "StateBattle", "StateWait", "StateMoveBack", "BoxGeneralArgus"});
        Building turret;
        turret.Id = EBuilding::DTurret;
        turret.Form = 3;
        // Prev 7, Next 6 and Target 5 run downwards, which shows as moving back. With Target 7,
        // equal to Prev, the party waits; with Next equal to Prev and an enemy set, it fights.
        OperationParty party;
        party.State = EOperationPartyState::Target;
        party.Target = 5;
        party.Prev = 7;
        party.Next = 6;
        auto waiting = party;
        waiting.Target = 7;
        auto fighting = party;
        fighting.Next = 7;
        fighting.Enemy = MakeRef<OperationParty>();

        // Some rows take a detour: this atlas has a Big picture for Keys but not for Gold, which
        // falls back to CurGold. Number 99 makes the name Cur99, and Form 3 turns DTurret into
        // DTurret3. For EResult::Task the number is read as a task, so Hunting gives KillMobs.
        const std::pair<Ref<Sprite>, const char*> pictures[] = {
            {ImageExt::GetSprite(ECurrency::Gold), "CurGold"},
            {ImageExt::GetSprite(ECurrency::CyberKeys), "QuestRewardCyberKeys"},
            {ImageExt::GetSprite(static_cast<ECurrency>(99)), "Cur99"},
            {ImageExt::GetSpriteBig(ECurrency::Keys), "CurKeysBig"},
            {ImageExt::GetSpriteBig(ECurrency::Gold), "CurGold"},
            {ImageExt::GetSpriteBig(ECurrency::CyberKeys), "QuestRewardCyberKeys"},
            {ImageExt::GetSprite(EBuilding::DTurret, 0), "DTurret"},
            {ImageExt::GetSprite(turret), "DTurret3"},
            {ImageExt::GetSpriteFialBack(EBonus::Fial4), "fial_2_fon"},
            {ImageExt::GetSpriteFialBack(EBonus::Dron), "none"},
            {ImageExt::GetSprite(ETask::GoalKill), "KillMobs"},
            {ImageExt::GetSprite(ETask::Enchance), "Enchance"},
            {ImageExt::GetSprite(EResult::CP, 5), "IcoCP"},
            {ImageExt::GetSprite(EResult::XP, 5), "XP"},
            {ImageExt::GetSprite(EResult::Task, ToNumber(ETask::Hunting)), "KillMobs"},
            {ImageExt::GetSprite(EResult::Titan, 0), "CurDrons"},
            {ImageExt::GetSpriteState(party), "StateMoveBack"},
            {ImageExt::GetSpriteState(waiting), "StateWait"},
            {ImageExt::GetSpriteState(fighting), "StateBattle"},
            {ImageExt::GetBoxSprite(ETask::Hunting), "BoxGeneralArgus"},
        };
        for (const auto& [sprite, name] : pictures)
            EXPECT_EQ(NameOfPicture(sprite), name);
    }

    TEST_F(ImageExtTest, PicturesByPathAndWhatStandsInForThem)
    {
        // These three are provoked on purpose by the last checks of the test.
        ExpectError("IcoColor/9999");
        ExpectError("Item Module - Hook");
        ExpectError("No/Animation/");
        for (const auto* path : {"Elements/Null", "Elements/Fire", "Base/Weapons/Hook2", "Base/Abilities/Buffs/Default",
                                 "Base/Abilities/Buffs/Default2", "Base/Abilities/Buffs/Heal", "Base/Gerbs/GoalSharp",
                                 "Base/NPC/IcoColor/BugTank", "Base/Armor/PrisonerArmor", "Craft/Quests/Heroes/Silver"})
            Draw(path);
        for (const auto* buff : {"WeaponTelekinesis", "WeaponPhantasm"}) // 6000 and 6001
            Spoil(std::string("Base/Abilities/Buffs/") + buff);
        ImageExt::MainAtlas = Atlas({"NoSprite", "ItemArtEpic", "ItemBackArmor"});

        auto hook = MakeRef<BaseWeapon>();
        hook->Name = "Hook";
        hook->Rarety = ERarety::Epic;
        // Market 1 leads to the picture with a 2 at its end, Hook2.
        hook->Market = static_cast<EMarketWeapon>(1);
        auto armor = MakeRef<BaseArmor>();
        armor->Name = BaseArmor::PrisonerArmor;
        BaseElement fire;
        fire.Name = "Fire";

        const std::pair<Ref<Sprite>, const char*> pictures[] = {
            {ImageExt::GetSprite(static_cast<const BaseElementType*>(nullptr)), "Null"},
            {ImageExt::GetSprite(EItemType::Element, &fire), "Fire"},
            {ImageExt::GetSprite(AnyItem(hook)), "Hook2"},
            {ImageExt::GetSprite(AnyItem(armor)), "PrisonerArmor"},
            {ImageExt::GetSpriteBack(AnyItem(hook)), "ItemArtEpic"},
            {ImageExt::GetSpriteBack(AnyItem(armor)), "ItemBackArmor"},
            {ImageExt::GetSprite(EBuff::Heal), "Heal"},
            {ImageExt::GetSprite(static_cast<EBuff>(6000)), "Default2"},
            {ImageExt::GetSprite(static_cast<EBuff>(6001)), "Default"},
            {ImageExt::GetSprite(static_cast<EBuff>(6100)), "Default"},
            {ImageExt::GetSprite(static_cast<EBuff>(6101)), "Default2"},
            {ImageExt::GetSprite(EGerb::Goal), "GoalSharp"},
            {ImageExt::GetSprite(EMob::BugTank), "BugTank"},
            {ImageExt::GetSpriteBig(ECurrency::Silver), "Silver"},
        };
        for (const auto& [sprite, name] : pictures)
            EXPECT_EQ(NameOfPicture(sprite), name);
        EXPECT_EQ(Log, "");

        // An unknown mob gets NoSprite from MainAtlas, so the caller still has something to show,
        // and the log names the path that was tried.
        EXPECT_EQ(NameOfPicture(ImageExt::GetSprite(static_cast<EMob>(9999))), "NoSprite");
        EXPECT_THAT(Log, HasSubstr("Resource 'Base/NPC/IcoColor/9999' not found"));
        EXPECT_EQ(ImageExt::GetSprite(EItemType::Module, hook.get()), nullptr); // a weapon is no module
        EXPECT_THAT(Log, HasSubstr("Item Module - "));
        EXPECT_TRUE(ImageExt::TryLoadAtlas("No/Animation/", nullptr));
        EXPECT_THAT(Log, HasSubstr("путь к атласу=No/Animation/"));
    }
}
