/*
 * Gathers the game's pictures into twelve shelves by subject, mostly by calling the ImageExt
 * lookups with the values of the enums they serve. Exhibits::Pictures walks a table of fill
 * functions, and each of them gets its own empty shelf. Nearly everything goes through Add, which
 * turns a failed lookup into an exhibit with just a name and drops a picture its shelf already
 * has. AddFolder goes round these checks and takes a folder as it is. The lists of values matter
 * as much as the lookups: a value passed to a lookup that has nothing for it shows up as missing.
 */
#include "client/battle/hits/HitInfoTypeE.h"
#include "client/dev/Exhibits.h"
#include "client/toolkit/looks/ImageExt.h"
#include "common/equipment/BaseArmor.h"
#include "common/equipment/BaseItem.h"
#include "common/equipment/EArmorType.h"
#include "common/equipment/ERarety.h"
#include "common/equipment/abilities/EAbility.h"
#include "common/equipment/abilities/EAbilityEnergy.h"
#include "common/equipment/abilities/EBuff.h"
#include "common/equipment/abilities/EHeroClass.h"
#include "common/equipment/combat/EAttackType.h"
#include "common/equipment/modules/BaseElementTypes.h"
#include "common/equipment/modules/BaseModule.h"
#include "common/equipment/modules/EModuleType.h"
#include "common/equipment/weapons/BaseWeapon.h"
#include "common/equipment/weapons/BaseWeaponTypes.h"
#include "common/equipment/weapons/EWeapon.h"
#include "common/operations/EOperation.h"
#include "common/operations/EOperationEncounter.h"
#include "common/player/PlayerOptions.h"
#include "common/player/bonuses/EBonus.h"
#include "common/player/bonuses/EStartHeroBonus.h"
#include "common/player/bonuses/EStartMapBonus.h"
#include "common/player/bonuses/EUseAbility.h"
#include "common/player/craft/CraftData.h"
#include "common/player/goods/ECollection.h"
#include "common/player/goods/ECurrency.h"
#include "common/player/heroes/EHeroRace.h"
#include "common/player/progress/EApostateLevel.h"
#include "common/player/progress/EZvanie.h"
#include "common/player/rewards/ELootbox.h"
#include "common/player/rewards/EWinResult.h"
#include "common/player/shop/EShopItem.h"
#include "common/protocol/ETerraObject.h"
#include "common/protocol/requests/UseAbiCommand.h"
#include "common/quests/dayliks/EQuestReward.h"
#include "common/quests/dialogs/EDialogEffect.h"
#include "common/quests/dialogs/EResult.h"
#include "common/quests/goals/EMainTarget.h"
#include "common/quests/tasks/ETask.h"
#include "common/social/ESocialPacks.h"
#include "common/social/PlayerSocialism.h"
#include "common/social/SocialMapBrigada.h"
#include "common/social/SocialPerson.h"
#include "common/social/map/EBiom.h"
#include "common/social/map/ESocMapBuilding.h"
#include "common/terra/ELocation.h"
#include "common/terra/EMob.h"
#include "common/terra/ETerraTrigger.h"
#include "common/terra/ETerraType.h"
#include "common/terra/buildings/EBuilding.h"
#include "common/terra/generation/EPicType.h"
#include "common/terra/holding/EOrderType.h"
#include "common/terra/holding/ResearchBlock.h"

namespace Trelvane::Client
{
    using Picture = ImageExt::Picture;

    namespace
    {
        // A lookup fails either with null or with the placeholder called NoSprite, and both become
        // an exhibit without a picture. A picture already on this shelf is skipped, so the first
        // label it came with is the one that stays. Failures aren't merged: three failed lookups
        // for one value leave three entries with the same name. The search covers one shelf, so
        // another shelf may show the same picture again.
        void Add(Shelf& shelf, const std::string& name, const Picture& picture)
        {
            if (!picture || picture->Name == "NoSprite")
                shelf.Exhibits.push_back({.Name = name});
            else if (std::ranges::find(shelf.Exhibits, picture, &Exhibit::Picture) == shelf.Exhibits.end())
                shelf.Exhibits.push_back({.Name = name, .Picture = picture});
        }

        // The caller names E, and the exact pointer type then selects the overload: with
        // Add<EBonus>, &ImageExt::GetSprite means the one that takes an EBonus and nothing else. A
        // function with a further parameter doesn't fit, even if that parameter has a default, and
        // needs a lambda without captures.
        template <class E>
        void Add(Shelf& shelf, Picture (*find)(E), const std::vector<E>& values = Exhibits::Things<E>())
        {
            for (const auto value : values)
                Add(shelf, Exhibits::Label(value), find(value));
        }

        // Both ends are included, and they are compared by enum value, so moving members about in
        // the enum changes what is asked for. Values that Things leaves out stay out, even when
        // one of them is given as an end. If first is greater than last, the result is empty.
        template <class E>
        std::vector<E> Between(E first, E last)
        {
            auto values = Exhibits::Things<E>();
            std::erase_if(values, [&](E value) { return value < first || value > last; });
            return values;
        }

        // There is no list of expected names here, so nothing can be reported as missing. Repeats
        // aren't looked for either: a picture that an earlier Add put on the shelf appears again
        // under its own name.
        void AddFolder(Shelf& shelf, const char* folder)
        {
            for (const auto& picture : Resources::LoadAll<Sprite>(folder))
                shelf.Exhibits.push_back({.Name = picture->Name, .Picture = picture});
        }

        void Currencies(Shelf& shelf)
        {
            // The five lookups use the same labels. A currency whose big and small pictures are
            // one and the same is shown once; one without a medal adds a missing entry that
            // doesn't tell which lookup failed.
            Add<ECurrency>(shelf, &ImageExt::GetSprite);
            Add<ECurrency>(shelf, &ImageExt::GetSpriteBig);
            Add<ECurrency>(shelf, &ImageExt::GetBonusSprite);
            Add<ECurrency>(shelf, &ImageExt::GetSpriteMedal);
            Add<ECurrency>(shelf, &ImageExt::GetButtonSprite);
            Add<EShopItem>(shelf, &ImageExt::GetSprite);
            Add<ESocialPacks>(shelf, &ImageExt::GetSprite);
            Add<ELootboxType>(shelf, &ImageExt::GetSprite);
            // The loop variable is a std::string, since two plain literals couldn't be joined with
            // a plus. The label starts with the kind of box instead of the enum, as in BoxLuck and
            // the grade, so a gap can be traced to its kind.
            for (const std::string type : {"BoxRarety", "BoxLuck", "Size1", "Size2"})
                for (const auto grade : Exhibits::Things<ERarety>())
                    Add(shelf, type + "." + NameOf(grade), ImageExt::GetBoxSprite(grade, type));
            Add<EMob>(shelf, &ImageExt::GetBoxSprite);
            Add<ETask>(shelf, &ImageExt::GetBoxSprite);
        }

        void Bonuses(Shelf& shelf)
        {
            Add<EBonus>(shelf, &ImageExt::GetSprite);
            // Just the bonuses of this range are asked for a background; with the full list the
            // others could fill the shelf with false gaps. The ranges below serve the same end.
            Add<EBonus>(shelf, &ImageExt::GetSpriteFon, Between(EBonus::TCaptureTerra, EBonus::TReverse));
            Add<EBonus>(shelf, &ImageExt::GetSpriteOperBonus, Between(EBonus::USturdySole, EBonus::UStasisSets));
            // A braced list needs one common type, which works as long as none of these functions
            // is overloaded. A new overload of one of them would stop the loop from compiling.
            for (const auto find :
                 {&ImageExt::GetSpriteFialFront, &ImageExt::GetSpriteFialBack, &ImageExt::GetSpriteFialFake})
                Add<EBonus>(shelf, find, Between(EBonus::Fial1, EBonus::Fial6));
            for (const auto find : {&ImageExt::GetPiramidSprite, &ImageExt::GetPiramidBanner})
                Add<EBonus>(shelf, find, Between(EBonus::StartPiramida, EBonus::EndPiramida));
        }

        void Persons(Shelf& shelf)
        {
            Add<EMob>(shelf, &ImageExt::GetSprite);
            Add<EHeroRace>(shelf, &ImageExt::GetSprite);
            Add<EHeroRace>(shelf, &ImageExt::GetSpriteHuman);
            Add<EHeroRace>(shelf, &ImageExt::GetSpriteBig);
            Add<EHeroClass>(shelf, &ImageExt::GetSprite);
            Add<EHeroClass>(shelf, &ImageExt::GetSpriteMan);
            Add<EStartHeroBonus>(shelf, &ImageExt::GetSprite);
        }

        void Portraits(Shelf& shelf)
        {
            // Kept apart from Persons, though both start from EMob. Since repeats are dropped
            // shelf by shelf, a portrait that is also a mob's main picture can still be seen here.
            Add<EMob>(shelf, &ImageExt::GetSpriteWhite);
            Add<EMob>(shelf, &ImageExt::GetSpriteFon);
            Add<EMob>(shelf, &ImageExt::GetSpriteForMessage);
            Add<EMob>(shelf, &ImageExt::GetPersonSprite);
            Add<EMob>(shelf, &ImageExt::GetSpriteEvent);
        }

        void Abilities(Shelf& shelf)
        {
            Add<EAbility>(shelf, &ImageExt::GetSprite);
            Add<EAbilitySynergy>(shelf, &ImageExt::GetSprite);
            Add<EBuff>(shelf, &ImageExt::GetSprite);
            Add<EUseAbility>(shelf, &ImageExt::GetSprite);
            Add<ELevelBonus>(shelf, &ImageExt::GetSprite);
            // Only the icons from Might to CP, both included, are expected to have a picture.
            Add<HitIconInfoE>(shelf, &ImageExt::GetSprite, Between(HitIconInfoE::Might, HitIconInfoE::CP));
        }

        void Equipment(Shelf& shelf)
        {
            // One weapon and one module serve for all lookups. The loops change just the fields
            // set below, and the others keep their defaults, so the pictures are those of an
            // otherwise plain item.
            BaseWeapon weapon;
            BaseModule module;
            for (const auto rarity : Exhibits::Things<ERarety>())
            {
                weapon.Rarety = module.Rarety = rarity;
                for (const auto& [id, type] : BaseWeaponTypes::Weapons())
                {
                    // The picture is looked up by the name of the type, while the label comes from
                    // its id. The rarity isn't in the label: a weapon without a picture in two
                    // rarities is listed twice, and one that looks alike in all of them is shown
                    // once.
                    weapon.Name = type.Name;
                    Add(shelf, Exhibits::Label(id), ImageExt::GetSprite(weapon));
                }
                for (const auto type : Exhibits::Things<EModuleType>())
                {
                    module.Type = type;
                    Add(shelf, Exhibits::Label(type), ImageExt::GetSprite(module));
                }
            }
        }

        void Items(Shelf& shelf)
        {
            BaseArmor armor;
            for (const auto race : Exhibits::Things<EHeroRace>())
                for (const auto type : Exhibits::Things<EArmorType>())
                {
                    // Race and type have to be set before the calls below, because GetPath is
                    // asked of this same object for both labels. A leftover value would pair a
                    // picture with the wrong name.
                    armor.Race = race;
                    armor.ArmorType = type;
                    Add(shelf, "Armor." + armor.GetPath(), ImageExt::GetSprite(&armor));
                    Add(shelf, "Behind." + armor.GetPath(), ImageExt::GetFon(armor));
                }
            Add<ERarety>(shelf, &ImageExt::GetSprite);
            Add<ERarety>(shelf, &ImageExt::GetRaretyAnimSprite);
            Add<EArmorType>(shelf, &ImageExt::GetSpriteIco);
            Add<EArmorStructure>(shelf, &ImageExt::GetSpriteIco);
            Add<EWeaponHands>(shelf, &ImageExt::GetSpriteIco);
            Add<EWeaponSize>(shelf, &ImageExt::GetSpriteIco);
            Add<EAttackType>(shelf, &ImageExt::GetSpriteIco);
            Add<ECollection>(shelf, &ImageExt::GetSprite);
            for (const auto& element : BaseElementTypes::All())
            {
                Add(shelf, "Element." + element.Name, ImageExt::GetSprite(&element));
                Add(shelf, "Large." + element.Name, ImageExt::GetSpriteFull(&element));
            }
            // The items are of mixed kinds; the cast gives null for whatever isn't a perk and so
            // skips it. Each perk is asked for two pictures: a Sprite of Shield gives Perk.Shield
            // and Perk.Shield_ac.
            for (const auto& item : CraftData::Items())
                if (const auto* perk = dynamic_cast<const BasePerk*>(item.get()))
                    for (const auto& name : {perk->Sprite, perk->Sprite + "_ac"})
                        Add(shelf, "Perk." + name, ImageExt::GetPerkSprite(name));
            // These come last and whole, so pictures that no lookup above reaches can be seen too.
            // A perk found above may turn up here a second time.
            AddFolder(shelf, "Base/Perks/Fullsize");
            AddFolder(shelf, "Craft/CraftIcons");
        }

        void Buildings(Shelf& shelf)
        {
            for (const auto building : Exhibits::Things<EBuilding>())
            {
                // A last form of 2 means three lookups, 0 to 2, all under one label. Forms that
                // share a picture are shown once.
                for (int form = 0; form <= Exhibits::LastFormOf(building); ++form)
                    Add(shelf, Exhibits::Label(building), ImageExt::GetSprite(building, form));
                // Buildings with form 0 alone aren't asked for pictures of their work, so they add
                // no gaps. The others are asked for all four, and here the label names the work.
                if (Exhibits::LastFormOf(building) > 0)
                    for (const auto* work : {"Main", "Max", "Alt", "Dop"})
                        Add(shelf, NameOf(building) + "." + work, ImageExt::GetFunkSprite(building, work));
            }
            Add<EBuilding>(shelf, &ImageExt::GetSprite64);
        }

        void Land(Shelf& shelf)
        {
            // Repeats are dropped across enums as well: a picture that serves both a terra object
            // and a trigger keeps the label of the object, as that is asked for first. Changing
            // the order of these calls changes the labels.
            Add<ETerraObject>(shelf, &ImageExt::GetSprite);
            Add<ETerraTrigger>(shelf, &ImageExt::GetSprite);
            Add<ESpecialTerra>(shelf, &ImageExt::GetSpriteTerra);
            Add<ESpecialTerra>(shelf, &ImageExt::GetSpriteMap);
            Add<ETerraReward>(shelf, &ImageExt::GetSprite);
            Add<ETerraReward>(shelf, &ImageExt::GetSpriteCircle);
            Add<ETerraReward>(shelf, &ImageExt::GetSpriteTerra);
            Add<ETerraReward>(shelf, &ImageExt::GetSpriteMap);
            Add<EEnemyHard>(shelf, &ImageExt::GetSprite);
            Add<EEnemyHard>(shelf, &ImageExt::GetSpriteBig);
            Add<EStartMapBonus>(shelf, &ImageExt::GetSprite);
            Add<ELocation>(shelf, &ImageExt::GetSprite);
            Add<EPicType>(shelf, &ImageExt::GetSprite);
            Add<ESlot>(shelf, &ImageExt::GetSprite);
            Add<EResearchBlock>(shelf, &ImageExt::GetSprite);
            Add<ECameraMode>(shelf, &ImageExt::GetSprite);
        }

        void Tasks(Shelf& shelf)
        {
            Add<ETask>(shelf, &ImageExt::GetSprite);
            // The goals from GoalCapsule to GoalTrust are the only tasks asked for a background
            // and a crest.
            Add<ETask>(shelf, &ImageExt::GetSpriteGoalFon, Between(ETask::GoalCapsule, ETask::GoalTrust));
            Add<ETask>(shelf, &ImageExt::GetSpriteGerb, Between(ETask::GoalCapsule, ETask::GoalTrust));
            Add<EGerb>(shelf, &ImageExt::GetSprite);
            // This overload takes a second argument, so the lambda fixes it at 1 and becomes a
            // plain function pointer of the type Add wants.
            Add<EResult>(shelf, [](EResult e) { return ImageExt::GetSprite(e, 1); });
            Add<EBattleSkill>(shelf, &ImageExt::GetSprite);
            Add<EBattleSkill>(shelf, &ImageExt::GetSpriteWight);
            Add<EDialogEffect>(shelf, &ImageExt::GetSprite);
            Add<EQuestReward>(shelf, &ImageExt::GetSprite);
            Add<EApostateLevel>(shelf, &ImageExt::GetSprite);
            Add<EAchiverBonus>(shelf, &ImageExt::GetSprite);
            Add<EAchiverPersons>(shelf, &ImageExt::GetSprite);
            Add<EMainTarget>(shelf, &ImageExt::GetSprite);
            Add<EMainTargetGroup>(shelf, &ImageExt::GetSprite);
            Add<EMainTargetGroup>(shelf, &ImageExt::GetSpriteGray);
            Add<EMainTargetGroup>(shelf, &ImageExt::GetSpriteMedal);
            Add<EMainTargetGroup>(shelf, &ImageExt::GetSpriteResult);
            Add<EWinResult>(shelf, &ImageExt::GetSprite);
            Add<EZvanie>(shelf, &ImageExt::GetSprite);
        }

        void Company(Shelf& shelf)
        {
            Add<EOperation>(shelf, &ImageExt::GetSprite);
            Add<EOperationEncounter>(shelf, &ImageExt::GetSprite);
            Add<EEcoEffect>(shelf, &ImageExt::GetSprite);
            Add<EBrigadMember>(shelf, &ImageExt::GetSprite);
            Add<ESocialMapIco>(shelf, &ImageExt::GetSprite);
            Add<ESocMapBuilding>(shelf, &ImageExt::GetSpriteRealty);
            Add<ESocMapBuildingType>(shelf, &ImageExt::GetSpriteTask);
            Add<EBiom>(shelf, &ImageExt::GetSprite);
            constexpr int Looks = 6;
            // Looks are numbered from 1, not 0. Two kinds with six looks and a shadow for each
            // make 24 lookups; the look isn't in the label, so a gap tells the kind but not the
            // number.
            for (const auto kind : {ESocMapBuilding::Mine, ESocMapBuilding::Lair})
                for (int look = 1; look <= Looks; ++look)
                {
                    Add(shelf, Exhibits::Label(kind), ImageExt::GetSprite(kind, look));
                    Add(shelf, "Shadow." + NameOf(kind), ImageExt::GetSpriteShadow(kind, look));
                }
        }

        void Signs(Shelf& shelf)
        {
            AddFolder(shelf, "Signs");
            AddFolder(shelf, "Atlases/Main");
        }
    }

    std::vector<Shelf> Exhibits::Pictures()
    {
        // The order of this table is the order of the shelves. The functions are private to this
        // file, so their names may be used again elsewhere for checks of another type.
        const std::pair<const char*, void (*)(Shelf&)> subjects[] = {
            {"Currencies", &Currencies}, {"Bonuses", &Bonuses},     {"Persons", &Persons},
            {"Portraits", &Portraits},   {"Abilities", &Abilities}, {"Equipment", &Equipment},
            {"Items", &Items},           {"Buildings", &Buildings}, {"Land", &Land},
            {"Tasks", &Tasks},           {"Company", &Company},     {"Signs", &Signs}};
        std::vector<Shelf> shelves;
        // The shelf is filled in place through the reference that emplace_back returns. That
        // reference is good just for this call, since the next emplace_back may move the shelves
        // to new memory.
        for (const auto& [name, fill] : subjects)
            fill(shelves.emplace_back(Shelf{.Name = name}));
        return WithMissingOnTop(std::move(shelves));
    }
}
