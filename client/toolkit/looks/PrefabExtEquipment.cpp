/*
 * Finds the templates of weapons and armour and keeps the overview of an outfit up to date. Most
 * lookups end in GetPrefabByPath, which logs what is missing, and the folder decides how fine the
 * model is. An armour asked for with a player's params is first tried as an unlocked skin and then
 * as its plain self. GetOutfitPrefab goes its own way: it clones, and it owns the choice between
 * keeping and replacing the current overview.
 */
#include <algorithm>

#include <fmt/format.h>

#include "client/heroes/outfit/HeroArmorConstructorOverview.h"
#include "client/toolkit/Log.h"
#include "client/toolkit/looks/PrefabExt.h"
#include "common/equipment/BaseArmor.h"
#include "common/equipment/weapons/BaseWeapon.h"
#include "common/equipment/weapons/BaseWeaponType.h"
#include "common/player/Player.h"
#include "common/player/PlayerOptions.h"
#include "common/player/PlayerParams.h"
#include "common/player/bonuses/PlayerUnlock.h"
#include "common/player/heroes/Character.h"
#include "common/player/heroes/HeroTypeData.h"

namespace Trelvane::Client
{
    namespace
    {
        // The looks that an unlocked skin gives an armour; none when there is no skin for it.
        Object* SkinOf(const BaseArmor& a, Player& player)
        {
            // The current hero's skin comes first and counts only if it is unlocked and the hero's
            // type wears this kind of armour. If it counts, its result is final, even when null.
            // Otherwise an unlocked Marketer lends his skin to light armour, whoever the current
            // hero is.
            const auto& skins = player.Unlock.HeroSkins;
            const auto isUnlocked = [&](EMob hero) { return std::ranges::find(skins, hero) != skins.end(); };
            const auto hero = player.GetCurrentCharacter();
            if (hero && isUnlocked(hero->HeroType) && HeroTypeData::GetHeroType(hero->HeroType).Armor == a.ArmorType)
                return PrefabExt::GetArmorPrefab("X" + NameOf(hero->HeroType) + NameOf(a.ArmorType));
            if (a.ArmorType == EArmorType::Light && isUnlocked(EMob::Marketer))
                return PrefabExt::GetArmorPrefab("XMarketerLight");
            return nullptr;
        }
    }

    Object* PrefabExt::GetPrefabByPath(const std::string& path)
    {
        auto* object = CacheAny<Object>::Load(path);
        // Paths with LobbyWeapons, as GetPrefabWeapon makes them, may lack a template without a
        // word in the log.
        if (!object && path.find("LobbyWeapons") == std::string::npos)
            Log::Error("Weapon/Armor Prefab not found: " + path, EColor::Combat);
        return object;
    }

    Object* PrefabExt::GetPrefab(const BaseWeaponType& w)
    {
        return GetPrefabByPath(WeaponPrefabPath + NameOf(w.AttackType) + w.Name);
    }

    Object* PrefabExt::GetPrefab(const BaseWeapon& w)
    {
        const auto* type = w.Type();
        // A weapon without a type gives null and logs nothing, since there is no path to name.
        return type ? GetPrefab(*type) : nullptr;
    }

    Object* PrefabExt::GetArmorPrefab(const std::string& name)
    {
        // The option is read at each call, so a change of it shows from the next lookup on.
        return GetPrefabByPath((PlayerOptions::I().Mediumpoly ? ArmorMediumPrefabPath : ArmorPrefabPath) + name);
    }

    Object* PrefabExt::GetPrefab(const BaseArmor& a)
    {
        return GetArmorPrefab(a.GetPath());
    }

    Object* PrefabExt::GetPrefab(const BaseArmor& a, const PlayerParams& pp)
    {
        auto* skin = pp.Player ? SkinOf(a, *pp.Player) : nullptr;
        // Without a player, a skin or the skin's template, the plain armour is used.
        return skin ? skin : GetPrefab(a);
    }

    Object* PrefabExt::GetPrefabWeapon(EMob hero, const std::string& hand)
    {
        return GetPrefabByPath(fmt::format("{0}LobbyWeapons/{1}{2}", ArmorLobbyPrefabPath, NameOf(hero), hand));
    }

    Object* PrefabExt::GetBigArmorPrefab(const std::string& name)
    {
        return GetPrefabByPath(ArmorLobbyPrefabPath + name);
    }

    Object* PrefabExt::GetBigPrefab(const BaseArmor& a)
    {
        return GetBigArmorPrefab(a.GetPath());
    }

    Object* PrefabExt::GetBigPrefab(EArmorType a, EHeroRace r)
    {
        // The race comes before the armour type in the name; the other order would be another
        // path.
        return GetBigArmorPrefab(NameOf(r) + NameOf(a));
    }

    HeroArmorConstructorOverview* PrefabExt::GetOutfitPrefab(const BaseArmor& a, Object* root,
                                                             HeroArmorConstructorOverview* current)
    {
        // The name is both the end of the path and the mark by which a later call knows the
        // overview again.
        const auto name = "OutFit_HeroArmor_" + a.GetPath();
        if (current && current->Name() == name)
        {
            current->SetRariry(a.Rarety); // a merge keeps the kind
            return current;
        }
        // The old overview goes before the new one is looked up, so it is gone even when null is
        // returned. The caller must put the result in place of its pointer in every case.
        if (current)
            current->DestroyObject();

        const auto path = "Prefabs/UIObjects/OutFit/HeroOverview/" + name;
        const auto* original = CacheAny<HeroArmorConstructorOverview>::Load(path);
        if (!original)
        {
            Log::Error("Resource '" + path + "' not found", EColor::Save);
            return nullptr;
        }
        auto* overview = Clone(original, {.Parent = root});
        overview->GetObject().Name = name; // by which it is known next time
        overview->GetTransform().SetLocalPosition({});
        overview->SetRariry(a.Rarety);
        return overview;
    }
}
