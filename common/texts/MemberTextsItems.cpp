/*
 * Gives the words for equipment: armor, attack types, energies, targets, rarities and the kinds of
 * prize. Plain members are looked up in constant tables, as with the other enumerations. Rarities
 * go through Word instead, because the same four steps are needed in many grammatical forms and
 * each form is then a single line. The kind of a prize depends on the object it carries, so
 * GetTypeText looks at the item's class and, for a weapon, goes on to the words for its attack
 * type. No state is kept between calls.
 */
#include "common/texts/MemberTexts.h"

#include "common/equipment/BaseArmor.h"
#include "common/equipment/EArmorPart.h"
#include "common/equipment/EArmorType.h"
#include "common/equipment/ERarety.h"
#include "common/equipment/combat/EAttackType.h"
#include "common/equipment/combat/EEnergy.h"
#include "common/equipment/combat/EParamType.h"
#include "common/equipment/combat/EPersonTarget.h"
#include "common/equipment/modules/BaseModule.h"
#include "common/equipment/weapons/BaseWeapon.h"
#include "common/equipment/weapons/BaseWeaponType.h"
#include "common/player/rewards/VictoryPrize.h"
#include "common/texts/InfoTexts.h"
#include "common/texts/MemberWords.h"
#include "common/texts/TextResource.h"

namespace Trelvane::Common::TextLocalExt
{
    using T = TextResource;

    namespace
    {
        // One of four words, from regular to legendary.
        std::string Word(ERarety e, const std::string& regular, const std::string& rare, const std::string& epic,
                         const std::string& legend)
        {
            // The words are all strings, so the compiler cannot notice two that are swapped;
            // callers must keep the order regular, rare, epic, legend. All four arguments are
            // built before the switch runs. Some are temporaries, which is fine because they
            // outlive the call and the result is a copy.
            switch (e)
            {
            case ERarety::Regular: return regular;
            case ERarety::Rare: return rare;
            case ERarety::Epic: return epic;
            case ERarety::Legend: return legend;
            // A rarity beyond the four shows its code name in every form, also in those that are
            // empty for Regular.
            default: return NameOf(e);
            }
        }
    }

    std::string GetText(EArmorPart e)
    {
        using enum EArmorPart;
        // Left and right limbs have separate words here, unlike the table for EModuleInsertTo,
        // which knows only hands and legs.
        static constexpr Text<EArmorPart> texts[] = {{Chest, &T::Грудь},        {Back, &T::Спина},
                                                     {LeftHand, &T::ЛеваяРука}, {RightHand, &T::ПраваяРука},
                                                     {LeftLeg, &T::ЛеваяНога},  {RightLeg, &T::ПраваяНога}};
        return Find(texts, e);
    }

    std::string GetText(EArmorType e)
    {
        using enum EArmorType;
        static constexpr Text<EArmorType> texts[] = {{Light, &T::Лёгкая}, {Medium, &T::Средняя}, {Heavy, &T::Тяжёлая}};
        return Find(texts, e);
    }

    std::string GetText(EAttackType e)
    {
        using enum EAttackType;
        static constexpr Text<EAttackType> texts[] = {
            {Melee, &T::Ближняя}, {Ranged, &T::Дальняя}, {Magic, &T::Магическая}};
        // An attack type without a row reads as a dash, so the place on the screen is neither
        // empty nor filled with a code name.
        return FindOr(texts, e, "-");
    }

    // Words the same three members as GetText(EAttackType), but as a weapon: Ranged is Пистолет
    // here and Дальняя there. GetTypeText for prizes relies on it too.
    std::string GetTypeText(EAttackType e)
    {
        using enum EAttackType;
        static constexpr Text<EAttackType> texts[] = {{Melee, &T::Меч}, {Ranged, &T::Пистолет}, {Magic, &T::Посох}};
        return FindOr(texts, e, "-");
    }

    std::string GetText(EEnergy e)
    {
        using enum EEnergy;
        static constexpr Text<EEnergy> texts[] = {
            {Fire, &T::Огненный}, {Ice, &T::Ледяной}, {Electro, &T::Электрический}};
        return Find(texts, e);
    }

    std::string GetText(EModuleInsertTo e)
    {
        using enum EModuleInsertTo;
        // Chest and Back use the same strings as EArmorPart, so rewording one of them changes both
        // texts.
        static constexpr Text<EModuleInsertTo> texts[] = {
            {Hands, &T::Руки}, {Legs, &T::Ноги}, {Chest, &T::Грудь}, {Back, &T::Спина}};
        return Find(texts, e);
    }

    std::string GetText(EPersonTarget e)
    {
        using enum EPersonTarget;
        // Humanoid and HumanoidAll share a word, as do Monster and Mob. The player does not see
        // the difference between the members of such a pair.
        static constexpr Text<EPersonTarget> texts[] = {{Player, &T::Игрок},
                                                        {Flag, &T::Флаг},
                                                        {Capsula, &T::Капсула},
                                                        {Turret, &T::Туррель},
                                                        {Wall, &T::Стена},
                                                        {Economy, &T::ЭкономическоеЗдание},
                                                        {Building, &T::Здание},
                                                        {Humanoid, &T::Гуманоид},
                                                        {HumanoidAll, &T::Гуманоид},
                                                        {Mutant, &T::Мутант},
                                                        {Ghost, &T::ПризракВДоспехах},
                                                        {Demon, &T::Демон},
                                                        {Dragon, &T::Дракон},
                                                        {Conductor, &T::Проводник},
                                                        {Monster, &T::Монстр},
                                                        {Mob, &T::Монстр},
                                                        {Eater, &T::Пожиратель},
                                                        {Acrid, &T::Акрид},
                                                        {Giant, &T::Гигант},
                                                        {Mehanizm, &T::Механизм}};
        // None has no row, so without this test Find would show its code name instead of the dash.
        if (e == None)
            return "-";
        return Find(texts, e);
    }

    // Gives the target in the form needed within the name of a set, mostly the genitive plural:
    // Mutant is Мутантов here and Мутант in GetText. None gets no dash here, so it comes back as
    // its NameOf result.
    std::string GetTextComplect(EPersonTarget e)
    {
        using enum EPersonTarget;
        static constexpr Text<EPersonTarget> texts[] = {{Player, &T::Игрок},
                                                        {Flag, &T::Флагов},
                                                        {Capsula, &T::Капсул},
                                                        {Turret, &T::Туррелей},
                                                        {Wall, &T::Стен},
                                                        {Economy, &T::ЭкономическихЗданий},
                                                        {Building, &T::Зданий},
                                                        {Humanoid, &T::Гуманоидов},
                                                        {HumanoidAll, &T::Гуманоидов},
                                                        {Mutant, &T::Мутантов},
                                                        {Ghost, &T::Призраков},
                                                        {Demon, &T::Демонов},
                                                        {Dragon, &T::Драконов},
                                                        {Conductor, &T::Проводников},
                                                        {Monster, &T::Монстров},
                                                        {Mob, &T::Монстров},
                                                        {Eater, &T::Пожирателей},
                                                        {Acrid, &T::Акридов},
                                                        {Giant, &T::Гигантов},
                                                        {Mehanizm, &T::Механизмов}};
        return Find(texts, e);
    }

    std::string GetTextComplect(EParamType e)
    {
        using enum EParamType;
        // The words for DamageBonus and ArmorBonus end in a preposition, ОхотникаНа and ЗащитыОт.
        // They need a target after them, which the overload for EPersonTarget words in a fitting
        // form.
        static constexpr Text<EParamType> texts[] = {{MindImmunity, &T::Иммунитета}, {MindInitiative, &T::Инициативы},
                                                     {MindStamina, &T::Стамины},     {BodyMovement, &T::Движения},
                                                     {BodyCharge, &T::Прорыва},      {BodyVision, &T::Видения},
                                                     {DamageBonus, &T::ОхотникаНа},  {ArmorBonus, &T::ЗащитыОт}};
        // At is used directly because the fallback is Name(e), whereas Find would return
        // NameOf(e).
        const auto* text = At(texts, e);
        return text ? *text : Name(e);
    }

    std::string GetText(ERarety e)
    {
        // The neuter form, for a rarity that is not tied to the gender of an item.
        return Word(e, T::Обычное, T::Редкое, T::Эпическое, T::Легендарное);
    }

    std::string GetTextM(ERarety e)
    {
        // The blank belongs to the word, so a caller can put the item's name straight after it.
        // Regular gives an empty string without a blank, and the name then starts cleanly with its
        // own first letter.
        return Word(e, "", T::Редкий + " ", T::Эпический + " ", T::Легендарный + " ");
    }

    std::string GetTextG(ERarety e)
    {
        // Unlike GetTextM, these words carry no blank, so the caller has to separate them from the
        // name, and should do so only if the word is not empty.
        return Word(e, "", T::Редкая, T::Эпическая, T::Легендарная);
    }

    std::string LoadInfoMultykill(ERarety e)
    {
        // The rarity appears here as a find that grows in worth, from Обломки for Regular to
        // Сокровищница for Legend.
        return Word(e, T::Обломки, T::Тайник, T::Схрон, T::Сокровищница);
    }

    std::string LoadInfoLuck(ERarety e)
    {
        return Word(e, T::Устаревшие, T::Современные, T::Передовые, T::Прототипы);
    }

    std::string LoadInfoLuckWin(ERarety e)
    {
        // The same four steps as in LoadInfoLuck, in the instrumental case, so that they fit into
        // a sentence. A change of wording there has to be repeated here.
        return Word(e, T::УстаревшимиТехнологиями, T::СовременнымиТехнологиями, T::ПередовымиРазработками,
                    T::Прототипами);
    }

    std::string LoadInfoMastery(ERarety e)
    {
        return Word(e, T::Обычные, T::Редкие, T::Эпические, T::Легендарные);
    }

    std::string LoadInfoMasteryWin(ERarety e)
    {
        // The instrumental forms of the words in LoadInfoMastery, kept in the same order of
        // rarity.
        return Word(e, T::Обычными, T::Редкими, T::Эпическими, T::Легендарными);
    }

    std::string GetTypeText(const VictoryPrize& p)
    {
        // Type alone decides which branch is taken; Item is examined only for Equipment and may be
        // null for the other kinds.
        switch (p.Type)
        {
        case EVictoryPrizeType::Equipment:
            // The cast yields null both for another class and for a null Item, so a prize without
            // an item passes all three tests and ends in the empty string.
            if (std::dynamic_pointer_cast<BaseModule>(p.Item))
                return T::Модули;
            if (std::dynamic_pointer_cast<BaseArmor>(p.Item))
                return T::Armor;
            // A weapon needs its Type to be worded, so a null one is tested before AttackType is
            // read. A weapon of type Melee gives Меч, and one whose attack type has no row gives a
            // dash.
            if (const auto weapon = std::dynamic_pointer_cast<BaseWeapon>(p.Item); weapon && weapon->Type())
                return GetTypeText(weapon->Type()->AttackType);
            return "";
        case EVictoryPrizeType::Element: return T::Элементы;
        case EVictoryPrizeType::Bonus: return T::Бонус;
        case EVictoryPrizeType::Currency: return T::Валюта;
        case EVictoryPrizeType::Collection: return T::Материалы;
        default: return T::НеведомаяФигня;
        }
    }
}
