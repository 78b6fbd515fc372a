/*
 * Gives the game's values their pictures, through one set of overloads that callers use without
 * knowing the atlas or the name behind a picture. The three static atlases are the shared state:
 * they have to be set, as Atlases does on waking, before a lookup by name can find anything. Fixed
 * pictures of the interface go through Once, which keeps what it has found, while the other
 * lookups by name shown here ask the current atlas at each call. A caller has to expect none as an
 * answer.
 */
#pragma once

#include <cstdint>
#include <string>

#include "base/Enum.h"
#include "base/Ref.h"
#include "client/toolkit/looks/Sprites.h"
#include "platform/drawing/Sprite.h"

namespace Trelvane::Common
{
    // Declared without their members, which is enough to pass them by value and spares those who
    // include this the headers of the rules. The type after the colon must be that of the
    // definition, or the two don't compile together: mostly int, but uint8_t for EHeroClass,
    // ELootboxType and ERarety.
    enum class EAbility : int;
    enum class EAbilitySynergy : int;
    enum class EAchiverBonus : int;
    enum class EAchiverPersons : int;
    enum class EApostateLevel : int;
    enum class EArmorStructure : int;
    enum class EArmorType : int;
    enum class EAttackType : int;
    enum class EBattleSkill : int;
    enum class EBiom : int;
    enum class EBonus : int;
    enum class EBonusGroup : int;
    enum class EBrigadMember : int;
    enum class EBuff : int;
    enum class EBuilding : int;
    enum class ECameraMode : int;
    enum class ECollection : int;
    enum class ECurrency : int;
    enum class EDialogEffect : int;
    enum class EEcoEffect : int;
    enum class EEnemyHard : int;
    enum class EGerb : int;
    enum class EHeroClass : uint8_t;
    enum class EHeroRace : int;
    enum class EItemType : int;
    enum class ELevelBonus : int;
    enum class ELocation : int;
    enum class ELootboxType : uint8_t;
    enum class EMainTarget : int;
    enum class EMainTargetGroup : int;
    enum class EMedal : int;
    enum class EMob : int;
    enum class EModuleType : int;
    enum class EOperation : int;
    enum class EOperationEncounter : int;
    enum class EOperationEncounterGroup : int;
    enum class EPicType : int;
    enum class EQuestReward : int;
    enum class ERarety : uint8_t;
    enum class EResearchBlock : int;
    enum class EResult : int;
    enum class EShopItem : int;
    enum class ESlot : int;
    enum class ESocialMapIco : int;
    enum class ESocialPacks : int;
    enum class ESocMapBuilding : int;
    enum class ESocMapBuildingType : int;
    enum class ESpecialTerra : int;
    enum class EStartHeroBonus : int;
    enum class EStartMapBonus : int;
    enum class EStat : int;
    enum class ETask : int;
    enum class ETerraObject : int;
    enum class ETerraReward : int;
    enum class ETerraTrigger : int;
    enum class ETrigger : int;
    enum class EUseAbility : int;
    enum class EWeaponHands : int;
    enum class EWeaponSize : int;
    enum class EWinResult : int;
    enum class EZvanie : int;

    // Names alone do for references and pointers. Whoever reads a member, or passes a derived type
    // as its base, has to include the definition.
    struct AnyItem;
    struct BaseArmor;
    struct BaseElement;
    struct BaseElementType;
    struct BaseModule;
    struct BaseReciept;
    struct BaseWeapon;
    struct Building;
    struct BuildingType;
    struct ChatUserResult;
    struct Daylik;
    struct DaylikTask;
    struct DialogEffect;
    struct DialogLine;
    struct IEntity;
    struct Location;
    struct LocationWarPlayer;
    struct MobType;
    struct OperationEncounter;
    struct OperationParty;
    struct OrderItemResult;
    struct PlayerAbility;
    struct PlayerAlly;
    struct ProgressTreeNode;
    struct ReportSection;
    struct ReverseAttack;
    struct TerraTrigger;
}

namespace Trelvane::Platform
{
    class Component;
    class Image;
}

namespace Trelvane::Client
{
    // Belongs to the client and not to the common rules, so it is declared in this namespace.
    enum class HitIconInfoE : int;

    // The pictures of the game's things. The names of members are parts of the pictures' names, so a picture is found
    // without a table; assets/Pictures.txt says what each of them shows. What has no picture is none.
    struct ImageExt
    {
        using Picture = Ref<Sprite>;
        using Atlas = Ref<SpriteAtlas>;

        // Atlases::OnWake assigns all three together, so the last one to wake wins, and a field it
        // leaves unset empties that atlas here too.
        static inline Atlas IcoAtlas, MainAtlas, SocialAtlas; // of the latest screen that brought them

        // ---- by name (ImageExt.cpp) ----

        static Picture LoadI(const std::string& name);
        // LoadI asks IcoAtlas, LoadA asks MainAtlas and LoadS asks SocialAtlas. None of them tries
        // another atlas when the name is missing, so a picture moved between atlases needs another
        // call.
        static Picture LoadA(const std::string& name);
        static Picture LoadS(const std::string& name);
        // Takes a path of the resources and not a bare name, and works without any atlas set.
        static Picture Load(const std::string& path, bool noLog = false);
        static Atlas TryLoadAtlas(const std::string& path, const Component* forLog); // never none
        // Nothing is kept: after another screen has brought its atlases, the same name may give
        // another picture or none.
        static Picture GetUISprite(const std::string& name) { return LoadA(name); }
        // Buildings, boxes and tasks by name share the icon atlas, so their names must differ from
        // one another there.
        static Picture GetBuildingSprite(const std::string& name) { return LoadI(name); }
        static Picture GetBoxSprite(const std::string& name) { return LoadI(name); }
        static Picture GetSpriteTask(const std::string& name) { return LoadI(name); }
        // The member's name is the whole name of the picture, with nothing put before or after it:
        // EEnviroment::BoxSilver would look for BoxSilver in the main atlas. Renaming a member
        // therefore loses its picture.
        template <class E>
        static Picture GetSpriteTest(E value)
        {
            return LoadA(NameOf(value));
        }

        // Read once each; what is not there yet is looked for again.
        static Picture NoSprite() { return Once("NoSprite"); }
        // The method and the picture are named differently here; the atlas must hold
        // ItemBackRanged.
        static Picture BuildBonusSpriteBack() { return Once("ItemBackRanged"); }
        static Picture AllyNoImage() { return Once("AllyNoImage"); }
        static Picture AllyAddImage() { return Once("AllyAddImage"); }
        static Picture AllyCellBackgroundOn() { return Once("AllyCellBackgroundOn"); }
        static Picture AllyCellBackgroundOff() { return Once("AllyCellBackgroundOff"); }
        // The tabs are numbered by use, 1 for the tab, 2 for its back and 3 for its progress, and
        // the small ones add an a: the back of a small tab is tab2a.
        static Picture BigTab() { return Once("tab1"); }
        static Picture SmallTab() { return Once("tab1a"); }
        static Picture BigTabBack() { return Once("tab2"); }
        static Picture SmallTabBack() { return Once("tab2a"); }
        static Picture BigTabProgress() { return Once("tab3"); }
        static Picture SmallTabProgress() { return Once("tab3a"); }
        // Comes from the main atlas, although buildings by name are looked for among the icons.
        static Picture BuildingDefaultImage() { return Once("BuildingDefaultImage"); }

        // ---- currencies and bonuses (ImageExtBonuses.cpp) ----

        static bool IsSpec(ECurrency e); // shown as the reward that it is
        // The type of the argument picks the overload when compiling. Scoped enumerations turn
        // neither into int nor into each other, so a value kept as a bare number has to be cast
        // back to its own type first, and a cast to the wrong one gives a wrong picture without a
        // warning.
        static Picture GetSprite(ECurrency e);
        static Picture GetSpriteBig(ECurrency e);
        // A string doesn't tell by its type whether it names a currency, a mob or an element, so
        // here the method's name has to say it.
        static Picture GetCurrencySprite(const std::string& name);
        static Picture GetBonusSprite(ECurrency e);
        static Picture GetSpriteMedal(ECurrency e);
        static Picture GetButtonSprite(ECurrency e);
        static Picture GetSprite(EBonus e);
        // One bonus has several pictures, and the end of the method's name chooses among them.
        // Having one of them doesn't mean that a bonus has the others.
        static Picture GetSpriteFon(EBonus e);
        static Picture GetSpriteOperBonus(EBonus e);
        static Picture GetPiramidBanner(EBonus e);
        static Picture GetPiramidSprite(EBonus e);
        static Picture GetSpriteFial(EBonus e);
        // Front, back and fake are asked for one by one, so whoever lays them over each other must
        // be ready for a single one to be none.
        static Picture GetSpriteFialFront(EBonus e);
        static Picture GetSpriteFialBack(EBonus e);
        static Picture GetSpriteFialFake(EBonus e);
        static Picture GetSpriteBack(EBonusGroup e);
        static Picture GetSpriteBonus(const ProgressTreeNode& node);
        static Picture GetSpriteFon(const ProgressTreeNode& node);
        static Picture GetSpriteIco(const ProgressTreeNode& node);
        // The same number stands for different things in these enumerations; only the type keeps a
        // bonus of a hero apart from one of the map or of a level.
        static Picture GetSprite(EStartHeroBonus e);
        static Picture GetSprite(EStartMapBonus e);
        static Picture GetSprite(ELevelBonus e);
        static Picture GetSprite(EShopItem e);
        static Picture GetSprite(ELootboxType e);
        static Picture GetSprite(ESocialPacks e);

        // ---- fighters and heroes (ImageExtPersons.cpp) ----

        static Picture GetSprite(EMob e);
        static Picture GetMobSprite(const std::string& name);
        static Picture GetSpriteWhite(EMob e);
        static Picture GetSpriteWhite(const MobType& type);
        static Picture GetSpriteFon(EMob e);
        // A path and not a picture: the caller has to load what lies there, as with
        // GetRaretyAnimPath.
        static std::string GetAnimationPath(EMob e);
        static Picture GetSpriteForMessage(EMob e);
        static Picture GetPersonSprite(EMob e);
        static Picture GetSpriteEvent(EMob e);
        static Picture GetSpriteEvent(const std::string& name);
        static Picture GetBoxSprite(EMob e);
        // An overload of its own, not a default for the others: a forgotten argument still
        // compiles and gives this box.
        static Picture GetBoxSprite();
        // Works on the image passed in and returns nothing, since a picture alone could not carry
        // the tint.
        static void ShowImage(const PlayerAlly& ally, Image& image); // tinted by its form
        static Picture GetSprite(EHeroRace e);
        static Picture GetSpriteHuman(EHeroRace e);
        static Picture GetSpriteBig(EHeroRace e);
        static Picture GetSprite(EHeroClass e);
        static Picture GetSpriteMan(EHeroClass e);
        static Picture GetSprite(EUseAbility e);
        static Picture GetSprite(EAbility e);
        static Picture GetSprite(const PlayerAbility& ability);
        static Picture GetSprite(EAbilitySynergy e);
        static Picture GetSprite(EBuff e);

        // ---- items (ImageExtItems.cpp) ----

        static Picture GetSprite(const BaseWeapon& weapon);
        static Picture GetSprite(const BaseModule& module);
        static Picture GetSprite(EModuleType e);
        // The overload follows the type of the pointer, not that of the object: whatever is held
        // as an IEntity comes here, and what it really is can only be found out while running.
        static Picture GetSprite(const IEntity* item); // none for what is no item
        static Picture GetSprite(EItemType type, const IEntity* item);
        // A bare nullptr fits several overloads and doesn't compile. The null needs a type, and
        // the type decides the answer: the picture of no element here, but none for an IEntity.
        static Picture GetSprite(const BaseElement* element); // for none the picture of no element
        static Picture GetSprite(const BaseElementType* type);
        static Picture GetElementSprite(const std::string& name);
        static Picture GetSpriteFull(const BaseElement* element);
        static Picture GetSpriteFull(const BaseElementType* type);
        static Picture GetElementSpriteFull(const std::string& name);
        static Picture GetSprite(ETrigger e);
        static Picture GetSprite(const BaseReciept& recipe);
        static Picture GetPerkSprite(const std::string& name);
        static Picture GetSprite(ERarety e);
        static std::string GetRaretyAnimPath(ERarety e);
        static Picture GetRaretyAnimSprite(ERarety e); // its first frame
        static Picture GetFon(const BaseArmor& armor);
        // Armour and weapons have no single icon: each trait is an enumeration with an overload of
        // its own, so a caller asks once for every trait it shows.
        static Picture GetSpriteIco(EArmorType e);
        static Picture GetSpriteIco(EArmorStructure e);
        static Picture GetSpriteIco(EWeaponHands e);
        static Picture GetSpriteIco(EWeaponSize e);
        static Picture GetSpriteIco(EAttackType e);
        static Picture GetSprite(const AnyItem& item);
        static Picture GetSpriteBack(const AnyItem& item);
        static Picture GetSprite(const OrderItemResult& order);
        static Picture GetSprite(EStat e); // of the craft
        static Picture GetSprite(ECollection e);
        static Picture GetCollectionSprite(const std::string& name);
        // The rarity alone is not enough here; with an EMob or an ETask as the only argument the
        // call goes to another overload.
        static Picture GetBoxSprite(ERarety e, const std::string& type);

        // ---- buildings, the map and operations (ImageExtTerra.cpp) ----

        static Picture GetSprite(EBuilding e, int level);
        // The second number is a level for buildings but a type for EResult. The compiler only
        // checks the first argument, so a number of the wrong kind passes unnoticed.
        static Picture GetSprite(const BuildingType& type, int level);
        static Picture GetSprite(const Building& building);
        static Picture GetSprite64(EBuilding e);
        static Picture GetFunkSprite(EBuilding e, const std::string& pos);
        static Picture GetSprite(ETerraObject e);
        static Picture GetSprite(ETerraTrigger e);
        // ESpecialTerra has no plain GetSprite, so a caller must choose between the picture for
        // the terrain and that for the map. ETerraReward has both of these, a plain one and a
        // circle.
        static Picture GetSpriteTerra(ESpecialTerra e);
        static Picture GetSpriteMap(ESpecialTerra e);
        static Picture GetSpriteCircle(ETerraReward e);
        static Picture GetSprite(ETerraReward e);
        static Picture GetSpriteTerra(ETerraReward e);
        static Picture GetSpriteMap(ETerraReward e);
        static Picture GetSprite(const TerraTrigger& trigger);
        static Picture GetSprite(EEnemyHard e);
        static Picture GetSpriteBig(EEnemyHard e);
        static Picture GetSpriteCherep(const ReverseAttack& attack); // its danger to the player's land
        static Picture GetSprite(ELocation e);
        static Picture GetSprite(const Location& location);
        static Picture GetSprite(EOperationEncounter e);
        static Picture GetSprite(EOperationEncounterGroup e);
        static Picture GetSprite(EOperation e);
        static Picture GetSpriteOperationCloud(); // one of three
        static Picture GetSpriteFlag(const OperationEncounter& encounter);
        static Picture GetSprite(EEcoEffect e);
        static Picture GetSpriteState(const OperationParty& party);
        // A bare number, with no enumeration to keep other numbers out.
        static Picture GetRatingPlaceSprite(int place);
        static Picture GetSprite(EBrigadMember e);
        static Picture GetSpriteRealty(ESocMapBuilding e);
        static Picture GetSprite(ESocMapBuilding e, int i);
        static Picture GetSpriteShadow(ESocMapBuilding e, int i);
        static Picture GetSprite(EBiom e);
        static Picture GetSprite(ESocialMapIco e);
        static Picture GetSprite(ESlot e);
        static Picture GetSprite(EResearchBlock e);
        static Picture GetSprite(EPicType e);
        static Picture GetSprite(ECameraMode e);

        // ---- tasks, targets and results (ImageExtTasks.cpp) ----

        static Picture GetSprite(EResult e, int type); // type: of the enumeration that the result names
        static Picture GetSprite(const DialogEffect* effect);
        static Picture GetSprite(const Daylik& daylik, const DaylikTask& step);
        static Picture GetSprite(ETask e);
        // Shares its name with the lookup by string above, which reads the icons; a literal goes
        // there and a value of the enumeration comes here.
        static Picture GetSpriteTask(ESocMapBuildingType e);
        static Picture GetSpriteGoalFon(ETask e);
        static Picture GetSpriteGerb(ETask e);
        // Takes the name where no ETask is at hand; a value of EGerb goes through GetSprite
        // instead.
        static Picture GetSpriteGerb(const std::string& name);
        static Picture GetSprite(EGerb e);
        static Picture GetBoxSprite(ETask e);
        static Picture GetSprite(EBattleSkill e);
        static Picture GetSpriteWight(EBattleSkill e);
        static Picture GetSprite(EDialogEffect e);
        static Picture GetSprite(const DialogLine& line);
        static Picture GetSprite(EQuestReward e);
        static Picture GetSprite(EApostateLevel e);
        static Picture GetSprite(EAchiverBonus e);
        static Picture GetSprite(EAchiverPersons e);
        static Picture GetSprite(EMainTarget e);
        static Picture GetSprite(EMainTargetGroup e);
        // A group of targets has four pictures: the plain one from GetSprite, a gray one, a medal
        // and one for the result.
        static Picture GetSpriteGray(EMainTargetGroup e);
        static Picture GetSpriteMedal(EMainTargetGroup e);
        static Picture GetSpriteResult(EMainTargetGroup e);
        static Picture GetSprite(EWinResult e);
        static Picture GetSprite(EMedal e);
        static Picture GetSprite(EZvanie e);
        // The same question for two records of a player, one from a war for a location and one
        // from the chat; the type of the record picks the overload.
        static Picture GetSpriteMedals(const LocationWarPlayer& player);
        static Picture GetSpriteMedals(const ChatUserResult& player);
        static Picture GetSprite(const ReportSection& section);
        static Picture GetSprite(HitIconInfoE e);

    private:
        // Meant for fixed names like those above. A name put together while running must not come
        // here: its letters are not copied, and each new name stays in the map until the program
        // ends.
        static Picture Once(const char* name); // of the main atlas
    };
}
