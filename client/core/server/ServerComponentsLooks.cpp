/*
 * Turns values of the rules into what the player sees: colours, pictures, animation numbers, hit
 * icons and titles. Colours and button pictures fall back to a default, while hit icons and the
 * animation number throw std::out_of_range for a value without a case. An attack takes two steps,
 * from its type and hands to an EBattleAnimation, and from there to the animator's number. Titles
 * end in one of two setters, for a picture or for a label, and both leave them at zero alpha.
 */
#include "client/core/server/ServerComponentsExt.h"

#include <stdexcept>

#include "client/base/landing/ButtonControllerE.h"
#include "client/battle/hits/HitInfoTypeE.h"
#include "client/toolkit/looks/Colors.h"
#include "common/equipment/abilities/ECharacteristic.h"
#include "common/equipment/combat/EAttackType.h"
#include "common/equipment/combat/EParamType.h"
#include "common/equipment/modules/EElementColor.h"
#include "common/equipment/weapons/EWeapon.h"
#include "common/protocol/ESubScreen.h"
#include "common/terra/TerraRewards.h"
#include "common/terra/generation/EPicType.h"
#include "common/texts/TextLocalExt.h"
#include "platform/interface/Image.h"
#include "platform/interface/Text.h"
#include "platform/maths/Chance.h"
#include "platform/scenes/Resources.h"

namespace Trelvane::Client
{
    // Mixed elements have colours of their own, and a value without a case comes out white instead
    // of failing.
    Color ServerComponentsExt::ToColor(EElementColor e)
    {
        using enum Common::EElementColor;
        switch (e)
        {
        case Blue: return Color::Blue;
        case Red: return Color::Red;
        case Yellow: return Color::Yellow;
        case BlueRed: return Color::Magenta;
        case BlueYellow: return Color::Green;
        case RedYellow: return {1, 1, 0, 1};
        default: return Color::White;
        }
    }

    // Looks at the kind R alone. The four Tactic kinds fall through to Element and share its
    // magenta; a kind without a case is green.
    Color ServerComponentsExt::ToColor(const TerraReward& reward)
    {
        using enum Common::ETerraReward;
        switch (reward.R)
        {
        case Flag: return Colors::Orange;
        case TacticOutpost:
        case TacticPlant:
        case TacticRadar:
        case TacticHarvester:
        case Element: return Color::Magenta;
        case Gold: return Color::Yellow;
        case Defence: return Color::Cyan;
        case Attack: return {1, 0.5F, 0.5F, 1};
        default: return Color::Green;
        }
    }

    EPicType ServerComponentsExt::ToPic(ButtonControllerE type)
    {
        switch (type)
        {
        case ButtonControllerE::Upgrade: return EPicType::UpgradeCost;
        case ButtonControllerE::Build: return EPicType::Repair;
        default: return EPicType::None;
        }
    }

    // The hands count for melee alone. Followed through ToAnimationId, a two-handed melee attack
    // gives SwordTwoHand and then 5, a ranged one Riffle and 2, a magic one Staff and 3, and an
    // unlisted type No and 0.
    EBattleAnimation ServerComponentsExt::ToAnimation(EAttackType type, EWeaponHands hands)
    {
        using enum Common::EBattleAnimation;
        switch (type)
        {
        case EAttackType::Melee: return hands == EWeaponHands::TwoHand ? SwordTwoHand : Sword;
        case EAttackType::Ranged: return Riffle;
        case EAttackType::Magic: return Staff;
        default: return No;
        }
    }

    int ServerComponentsExt::ToAnimationId(EBattleAnimation animation)
    {
        constexpr int one = 1, shot = 2, spell = 3, twoShots = 4, wide = 5, crawl = 1000;
        constexpr double wideSwing = 0.8; // the share of plain ones

        using enum Common::EBattleAnimation;
        switch (animation)
        {
        case No:
        case Shield: return 0;
        case Dagger:
        case SwordShield:
        case SwordSword:
        case SwordRiffle:
        case SwordStuff:
        case SwordHalberd: return one;
        // A draw of 0.85 gives 5, and one of 0.8 still gives 1. Two calls for the same Sword may
        // differ, so who needs the number twice has to keep it.
        case Sword: return Chance::Source().NextDouble() > wideSwing ? wide : one;
        case SwordTwoHand:
        case Axe:
        case Hummer:
        case Scythe: return wide;
        case Riffle:
        case RiffleSpiky:
        case RiffleTwoHand:
        case RiffleSpikyTwoHand: return shot;
        case Staff:
        case StaffTwoHand:
        case Spear:
        case Bow:
        case Halberd:
        case HalberdTwoHand:
        case StuffShield:
        case RiffleShield:
        case StuffStuff:
        case HalberdShield:
        case StuffHalberd:
        case HalberdStuff:
        case RiffleSword:
        case RiffleHalberd:
        case RiffleStuff:
        case RiffleBow:
        case StuffSword:
        case HalberdSword: return spell;
        case RiffleRiffle: return twoShots;
        case Crawl: return crawl;
        }
        // The switch has no default, so a value without a case ends up here.
        throw std::out_of_range("animation");
    }

    // Power is shown as Might and Speed as Agility. There is no neutral icon to fall back on:
    // callers must pass one of these six.
    HitIconInfoE ServerComponentsExt::ToIconType(ECharacteristic type)
    {
        using enum Common::ECharacteristic;
        switch (type)
        {
        case Power: return HitIconInfoE::Might;
        case Speed: return HitIconInfoE::Agility;
        case Intellect: return HitIconInfoE::Intellect;
        case Endurance: return HitIconInfoE::Endurance;
        case Dexterity: return HitIconInfoE::Dexterity;
        case Wisdom: return HitIconInfoE::Wisdom;
        default: throw std::out_of_range("type");
        }
    }

    HitIconInfoE ServerComponentsExt::ToIconType(EParamType type)
    {
        using enum Common::EParamType;
        switch (type)
        {
        case CharPower: return HitIconInfoE::Might;
        case CharSpeed: return HitIconInfoE::Agility;
        case CharIntellect: return HitIconInfoE::Intellect;
        case CharEndurance: return HitIconInfoE::Endurance;
        case CharDexterity: return HitIconInfoE::Dexterity;
        case CharWisdom: return HitIconInfoE::Wisdom;
        default: throw std::out_of_range("type");
        }
    }

    void ServerComponentsExt::InitTitle(Image& image, const std::string& path)
    {
        image.Sprite = Resources::Load<Sprite>(path);
        // The native size is that of the sprite, which therefore has to be set first.
        image.SetNativeSize();
        // White leaves the picture its own colours; the last number, alpha, hides it until
        // somebody raises it.
        image.Color = {1, 1, 1, 0};
    }

    void ServerComponentsExt::InitTitle(Text& label, const std::string& text)
    {
        label.Content = text;
        label.SetAlpha(0);
    }

    void ServerComponentsExt::InitTitle(Text& label, ESubScreen page)
    {
        InitTitle(label, TextLocalExt::Name(page));
    }

    std::string ServerComponentsExt::TitlePath(const std::string& page)
    {
        // A page named Shop gives TextPath followed by Titles/Shop.
        return TextLocalExt::TextPath + "Titles/" + page;
    }
}
