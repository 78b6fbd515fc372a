/*
 * Fills the developer menu's group for the hero's gear: upgrades, armour, skins, weapons, shot
 * effects and abilities. Entries either carry a server command, call a helper that makes the row
 * for one item, or act directly on PlayerPerson in the scene. The model's side of the gear is read
 * through Worn(), and the "Equip" rows carry it over to that person. Several lists are generated
 * from enums or from the hero table, so a new value there brings its own row.
 */
#include "client/battle/turrets/StBase.h"
#include "client/battle/units/Person.h"
#include "client/core/player/PlayerModel.h"
#include "client/core/server/GameClient.h"
#include "client/core/server/ServerController.h"
#include "client/dev/LootGeneratorController.h"
#include "client/dev/actions/HeroActions.h"
#include "client/dev/actions/Spawning.h"
#include "client/dev/console/Groups.h"
#include "client/toolkit/PlayerLinks.h"
#include "client/toolkit/SceneComponentsExt.h"
#include "client/toolkit/looks/PrefabExt.h"
#include "client/ui/UIObjects.h"
#include "common/equipment/BaseArmor.h"
#include "common/equipment/CharacterEquipment.h"
#include "common/equipment/EArmorType.h"
#include "common/equipment/EEquipmentPlace.h"
#include "common/equipment/combat/EAttackType.h"
#include "common/equipment/weapons/EWeapon.h"
#include "common/player/heroes/Character.h"
#include "common/player/heroes/EHeroRace.h"
#include "common/player/heroes/HeroTypeData.h"
#include "common/protocol/EServerCommand.h"
#include "common/terra/EMob.h"

namespace Trelvane::Client::Console
{
    namespace
    {
        using C = EServerCommand;
        using Place = EEquipmentPlace;

        // Reads the model afresh on each call, so a row built earlier still sees the present gear.
        // The player's character and its equipment must already exist.
        const CharacterEquipment& Worn()
        {
            return *PlayerModel::I->Character->Equipment;
        }

        Rows Upgrades()
        {
            // clang-format off
            return {
                Command("Заточить шмот",           C::EnchEquipment),
                Command("Заточить шмот на 60lvl",  C::EnchEquipment60),
                Command("Заточить шмот на 1000lvl", C::EnchEquipment1000),
                Command("Поредчать шмот",          C::UpEquipment),
                Command("Прокачать комплекты",     C::UpComplects),
                Command("Улучшить полностью",      C::UpEquipmentFull),
                Command("Подствольник",            C::Podstvolnik),
            };
            // clang-format on
        }

        Rows Armors()
        {
            // This set is asked for by name and stands apart from the pairs of race and type made
            // below.
            Rows rows{Plain("Tutorial armor", Yellow, [] { ServerController::Game->SendAddNewEquipment("Prisoner"); })};
            // One row for each pair of race and type, so four races and three types would give
            // twelve. The two names are joined without a gap, as in AdmarLight, and that string
            // must match the item's name; renaming an enum value therefore changes what is asked
            // for.
            for (const auto race : ValuesOf<EHeroRace>())
                for (const auto type : ValuesOf<EArmorType>())
                    rows.push_back(InitArmorButton(NameOf(race) + NameOf(type)));
            return rows;
        }

        Rows Skins()
        {
            // The Marketer skin is listed by hand, ahead of those that the hero table supplies.
            Rows rows{Command("Дать скины", C::ArmorSkins),
                      InitArmorSkinButton(EMob::Marketer, EHeroRace::Admar, EArmorType::Light)};
            for (const auto& hero : HeroTypeData::Heroes())
                rows.push_back(InitArmorSkinButton(hero.Hero, hero.Race, hero.Armor));
            return rows;
        }

        // Shows them all; its column stays empty.
        Rows RarityEffects()
        {
            // The visitor below changes this through a reference, so it must not be kept beyond
            // this call.
            int count = 0;
            const auto show = [&count](Object& part)
            {
                // Walk hands over the parts of the hero's object one by one; those with another
                // tag are passed over and not counted.
                if (part.Tag != "ArmorEffect")
                    return;
                // Switches the part on and never off again, so a second tap finds the same parts
                // and counts them again.
                part.SetActive(true);
                PlayerLinks::ShowReplica("Эфекты редкости");
                ++count;
            };
            const auto& hero = *PlayerLinks::PlayerPerson;
            hero.GetObject().Walk(true, show);
            // The count follows the nickname directly: a hero called Hero with three effects ends
            // the line as Hero3.
            EngineLog::Info(fmt::format("Эфекты редкости {}{}", hero.NickName, count));
            return {};
        }

        Rows HeroCopies()
        {
            return {
                Plain("Save Hero", Yellow, &SaveHero),
                Plain("Удалить всех", Blue, &DeleteHeroes),
                Column("Сохраненные герои", Blue, "Сохраненные герои", &SavedHeroes),
            };
        }

        // Makes one row for each kind of shot. A tap changes the look of the guns the hero has at
        // that moment; a gun put on later is not touched by it.
        Rows Shots()
        {
            Rows rows;
            for (const auto shot : ValuesOf<EShot>())
                rows.push_back(Plain(NameOf(shot), Blue,
                                     [shot]
                                     {
                                         // Looked up at the tap, since the hero in the scene may
                                         // be another one than when the column was built.
                                         const auto& hero = *PlayerLinks::PlayerPerson;
                                         // Goes through every StBase below the hero, so a gun in
                                         // each hand gets the effect in both. With none found,
                                         // nothing changes.
                                         for (auto* gun : hero.GetComponentsBelow<StBase>(true))
                                             gun->AttackEffect = PrefabExt::LoadPrefab(shot);
                                     }));
            return rows;
        }

        // Each text lists items as "Item name place", joined by a comma without a space. The order
        // of the words in a label follows the hands, right before left, and two-handed weapons
        // name only RightHand.
        Rows Combinations()
        {
            // clang-format off
            return {
                SetWeapon("Винтовка и щит",      "Item Gladiator RightHand,Item Voidshield LeftHand"),
                SetWeapon("Посох и щит",         "Item Pointer RightHand,Item Voidshield LeftHand"),
                SetWeapon("Меч и щит",           "Item ResonatorSword RightHand,Item Voidshield LeftHand"),
                SetWeapon("Винтовка и меч",      "Item Gladiator RightHand,Item ResonatorSword LeftHand"),
                SetWeapon("Посох и меч",         "Item Pointer RightHand,Item ResonatorSword LeftHand"),
                SetWeapon("Меч и винтовка",      "Item ResonatorSword RightHand,Item Gladiator LeftHand"),
                SetWeapon("Меч и посох",         "Item ResonatorSword RightHand,Item Pointer LeftHand"),
                SetWeapon("2 пистолета",         "Item Gladiator RightHand,Item Gladiator LeftHand"),
                SetWeapon("2 посоха",            "Item Pointer RightHand,Item Pointer LeftHand"),
                SetWeapon("2 меча",              "Item ResonatorSword RightHand,Item ResonatorSword LeftHand"),
                SetWeapon("Винтовка одноручная", "Item Gladiator RightHand"),
                SetWeapon("Посох одноручный",    "Item Pointer RightHand"),
                SetWeapon("Меч одноручный",      "Item ResonatorSword RightHand"),
                SetWeapon("Винтовка двуручная",  "Item Goliath RightHand"),
                SetWeapon("Посох двуручный",     "Item Mediator RightHand"),
                SetWeapon("Меч двуручный",       "Item Flamberge RightHand"),
            };
            // clang-format on
        }

        // Same text form as in Combinations, but built from the enum: Net becomes "Item Net
        // RightHand". This works only as long as the enum's name is also the item's name.
        Rows Exotic()
        {
            Rows rows;
            for (const auto weapon : {EWeapon::Leveler, EWeapon::Annihilator, EWeapon::Net, EWeapon::WaveHammer,
                                      EWeapon::DiscAxe, EWeapon::ShotgunDvach})
                rows.push_back(SetWeapon(NameOf(weapon), fmt::format("Item {0} RightHand", NameOf(weapon))));
            return rows;
        }

        // Each puts on a new piece with the ability that was chosen.
        Row AbilityRow(const std::string& label, const char* prefix, const char* item, Place place)
        {
            // Copies the two pointers and not their text, so prefix and item must be literals or
            // live as long as the row. The label doubles as the title of the column.
            return Column(label, Blue, label, [=] { return AbilityButtons(prefix, item, place); });
        }

        // The place has to suit the item: the shield goes to the left hand, as it does in
        // Combinations, and the armour to its own place. The prefix selects which family of
        // abilities is offered, Weapon or Armor.
        Rows SpecialAbilities()
        {
            // clang-format off
            return {
                Column    ("Все",              Grey, "Все",            [] { return AddAbilites("Weapon"); }),
                Column    ("Моб с абилкой",    Grey, "Моб с абилкой",  &CreateMobSAbilkoy),
                AbilityRow("Мечь с абилкой",   "Weapon", "SonicDagger", Place::RightHand),
                AbilityRow("Голиаф с абилкой", "Weapon", "Goliath",     Place::RightHand),
                AbilityRow("Щит с абилкой",    "Weapon", "Voidshield",  Place::LeftHand),
                AbilityRow("ARmor  с абилкой", "Armor",  "AdmarMedium", Place::Armor),
            };
            // clang-format on
        }

        // Only the label carries the arrow; the column opened by it is titled with the bare name.
        Row WeaponsRow(const std::string& name, EAttackType type)
        {
            return Column(name + " =>", Cyan, name, [type] { return AddWeaponButtons(type); });
        }
    }

    // "Equip" passes on the whole set and "EquipArmor" only its armour. Both call Worn() at the
    // tap, so they apply what the model holds then. The "Эфекты редкости" entry is an action in
    // the place of a builder: it does its work when the group asks for its rows.
    Rows Equipment()
    {
        // clang-format off
        return {
            Command("Сброс маркета",    C::ResetMarket),
            Plain  ("Loot generator",   Grey, [] { SceneComponentsExt::SwichActive(*UIObjects::LootGenerator()); }),
            Command("Activate bonuses", C::ResetVictoryBonus),
            Command("Start items",      C::StartItems),
            Command("All items",        C::AllItems),
            Command("Big accunt",       C::BigAccunt),
            Command("Спецмодули",       C::SpecModules),
            Plain  ("Equip",            Blue, [] { PlayerLinks::PlayerPerson->Equip(Worn()); }),
            Plain  ("EquipArmor",       Blue, [] { PlayerLinks::PlayerPerson->EquipArmor(Worn().Armor); }),
            Group  ("Улучшить шмот",    Cyan, &Upgrades),
            Group  ("Доспехи",          Cyan, &Armors),
            Group  ("Доспехи скины",    Cyan, &Skins),
            Group  ("Эфекты редкости",  Red,  &RarityEffects),
            Group  ("Шаблоны =>",       Cyan, &HeroCopies),
            Group  ("Эффекты оружия",   Cyan, &Shots),
            Group  ("Комбинации",       Cyan, &Combinations),
            Group  ("Экзотические",     Cyan, &Exotic),
            WeaponsRow("Ranged",        EAttackType::Ranged),
            WeaponsRow("Magic",         EAttackType::Magic),
            WeaponsRow("Melee",         EAttackType::Melee),
            Command("Шмот с абилками",  C::HlamSAbilkami),
            Column ("Спецабилки",       Grey, "Спецабилки", &SpecialAbilities),
        };
        // clang-format on
    }
}
