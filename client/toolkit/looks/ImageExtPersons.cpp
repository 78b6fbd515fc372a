/*
 * Finds the pictures of mobs, allies, hero races, classes, abilities and buffs, mostly by the
 * member's name in a folder for each use. What sets these lookups apart is the answer to a missing
 * picture: some fall back to a general sprite, some to a second name, and the rest return what the
 * loader gave. ShowImage is the exception that changes an Image instead of returning a sprite.
 */
#include "client/toolkit/looks/ImageExt.h"
#include "common/equipment/abilities/EAbility.h"
#include "common/equipment/abilities/EAbilityEnergy.h"
#include "common/equipment/abilities/EBuff.h"
#include "common/equipment/abilities/EHeroClass.h"
#include "common/equipment/abilities/PlayerAbility.h"
#include "common/player/bonuses/EUseAbility.h"
#include "common/player/heroes/EHeroRace.h"
#include "common/terra/EMob.h"
#include "common/terra/MobTypeList.h"
#include "common/terra/holding/PlayerAlly.h"
#include "platform/interface/Image.h"

namespace Trelvane::Client
{
    namespace
    {
        // Takes the substitute as a function, not as a sprite, so that it is loaded only when the
        // first picture is missing. The function must be static and without arguments.
        Ref<Sprite> Or(Ref<Sprite> sprite, Ref<Sprite> (*other)())
        {
            return sprite ? sprite : other();
        }
    }

    Ref<Sprite> ImageExt::GetSprite(EMob e)
    {
        return GetMobSprite(NameOf(e));
    }

    Ref<Sprite> ImageExt::GetMobSprite(const std::string& name)
    {
        return Or(Load("Base/NPC/IcoColor/" + name), &NoSprite);
    }

    Ref<Sprite> ImageExt::GetSpriteWhite(EMob e)
    {
        // No and Any stand for no particular mob and share one general picture instead of looking
        // in the mob folder.
        return e == EMob::No || e == EMob::Any ? LoadI("Any") : Load("Base/NPC/IcoWhite/" + NameOf(e));
    }

    Ref<Sprite> ImageExt::GetSpriteWhite(const MobType& type)
    {
        return GetSpriteWhite(type.Id);
    }

    Ref<Sprite> ImageExt::GetSpriteFon(EMob e)
    {
        return Load("Base/NPC/Dialog/" + NameOf(e));
    }

    std::string ImageExt::GetAnimationPath(EMob e)
    {
        return "Base/NPC/Animation/" + NameOf(e);
    }

    Ref<Sprite> ImageExt::GetSpriteForMessage(EMob e)
    {
        auto sprite = Load("Base/NPC/IcoMessage/" + NameOf(e));
        // The substitute depends on the mob, so it can't be passed to Or. GetSprite brings its own
        // fallback, which makes this a chain of three: message icon, color icon, NoSprite.
        return sprite ? sprite : GetSprite(e);
    }

    Ref<Sprite> ImageExt::GetPersonSprite(EMob e)
    {
        return Or(Load("Base/Persons/" + NameOf(e)), &NoSprite);
    }

    Ref<Sprite> ImageExt::GetSpriteEvent(EMob e)
    {
        return GetSpriteEvent(NameOf(e));
    }

    Ref<Sprite> ImageExt::GetSpriteEvent(const std::string& name)
    {
        return Load("Base/Events/" + name);
    }

    Ref<Sprite> ImageExt::GetBoxSprite(EMob e)
    {
        // GetBoxSprite is overloaded; the parameter type of Or selects the version without
        // arguments, the common box below.
        return Or(LoadI("Box" + NameOf(e)), &GetBoxSprite);
    }

    Ref<Sprite> ImageExt::GetBoxSprite()
    {
        return LoadI("BoxGeneralArgus");
    }

    // In force: a form is told by the sign of a rarity (AllyUIController).
    void ImageExt::ShowImage(const PlayerAlly& ally, Image& image)
    {
        image.Sprite = GetSprite(ally.Id);
        // Comes after the sprite is assigned, because the native size is that of the current
        // sprite.
        image.SetNativeSize();
        // White is set explicitly for the other forms, so an Image that is used again loses the
        // yellow or red of the ally before.
        image.Color = ally.Form == 1 ? Color::Yellow : ally.Form == 2 ? Color::Red : Color::White;
    }

    Ref<Sprite> ImageExt::GetSprite(EHeroRace e)
    {
        auto sprite = Load("Base/Race/Icons/" + NameOf(e));
        // A race without an icon gets an invisible sprite, so the caller has something to assign
        // and draws nothing.
        return sprite ? sprite : Sprites::Get(&Sprites::Invisible);
    }

    Ref<Sprite> ImageExt::GetSpriteHuman(EHeroRace e)
    {
        return Load("Base/Race/LocationIco/" + NameOf(e));
    }

    Ref<Sprite> ImageExt::GetSpriteBig(EHeroRace e)
    {
        return Load("Base/Race/BigIco/" + NameOf(e));
    }

    Ref<Sprite> ImageExt::GetSprite(EHeroClass e)
    {
        return Load("Base/Class/ClassIcon/" + NameOf(e));
    }

    Ref<Sprite> ImageExt::GetSpriteMan(EHeroClass e)
    {
        return Load("UI/InnerUI/ClassMans/" + NameOf(e));
    }

    Ref<Sprite> ImageExt::GetSprite(EUseAbility e)
    {
        auto sprite = LoadI("Use" + NameOf(e));
        // The Use picture is preferred; without it the plain name is tried, and that result is
        // returned even if it is missing too.
        return sprite ? sprite : LoadI(NameOf(e));
    }

    Ref<Sprite> ImageExt::GetSprite(EAbility e)
    {
        return Load("Base/Abilities/" + NameOf(e));
    }

    Ref<Sprite> ImageExt::GetSprite(const PlayerAbility& ability)
    {
        return GetSprite(ability.Id);
    }

    Ref<Sprite> ImageExt::GetSprite(EAbilitySynergy e)
    {
        return Load("Base/Abilities/SynergyType/" + NameOf(e));
    }

    Ref<Sprite> ImageExt::GetSprite(EBuff e)
    {
        if (auto sprite = Load("Base/Abilities/Buffs/" + NameOf(e), true))
            return sprite;
        // Only buffs without a picture get here. The range excludes 6000 and includes 6100: 6001
        // and 6100 take Default, 6000 and 6101 take Default2.
        const bool isFirstKind = ToNumber(e) > 6000 && ToNumber(e) <= 6100;
        return Load(isFirstKind ? "Base/Abilities/Buffs/Default" : "Base/Abilities/Buffs/Default2");
    }
}
