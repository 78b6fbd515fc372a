/*
 * Builds sprites for currencies, bonuses, start gifts, shop items and progress nodes by turning an
 * enum member into a resource name, usually NameOf(e) behind a fixed prefix or folder. That name
 * is the link between a member and its picture, so the spelling of both has to agree. No state is
 * kept here: a call composes the name and hands it to a loader. The currencies choose between two
 * families of names and may try several in turn, and the phials are addressed by a number worked
 * out from their place in the enum.
 */
#include "client/core/start/DataLoader.h"
#include "client/toolkit/looks/ImageExt.h"
#include "common/equipment/EArmorType.h"
#include "common/player/bonuses/EBonus.h"
#include "common/player/bonuses/EBonusGroup.h"
#include "common/player/bonuses/EStartHeroBonus.h"
#include "common/player/bonuses/EStartMapBonus.h"
#include "common/player/goods/ECurrency.h"
#include "common/player/heroes/EHeroRace.h"
#include "common/player/rewards/ELootbox.h"
#include "common/player/shop/EShopItem.h"
#include "common/quests/goals/EMainTarget.h"
#include "common/quests/goals/ProgressTreeNode.h"
#include "common/social/ESocialPacks.h"
#include "common/util/EnumsExtensions.h"

namespace Trelvane::Client
{
    namespace
    {
        // 1 to 6; 0 for a bonus that is no phial.
        int PhialOf(EBonus e)
        {
            // The subtraction needs Fial1 to Fial6 to stay consecutive in EBonus: Fial4 is then 3
            // after Fial1 and gives 4. Callers use the result as a condition, so 0 has to stay
            // reserved for the other bonuses.
            return e >= EBonus::Fial1 && e <= EBonus::Fial6 ? ToNumber(e) - ToNumber(EBonus::Fial1) + 1 : 0;
        }

        // Two phials share their back.
        Ref<Sprite> PhialBack(EBonus e, const char* ending)
        {
            const int phial = PhialOf(e);
            // Integer division makes the pairs: 1 and 2 give 1, 3 and 4 give 2, 5 and 6 give 3.
            // Fial5 with the ending _fon therefore asks for fial_3_fon.
            return phial ? ImageExt::LoadI("fial_" + std::to_string((phial + 1) / 2) + ending) : nullptr;
        }
    }

    // Depends on the order of ECurrency: a member inserted between CyberKeys and BossKeys counts
    // as special too, and its picture is then looked up under QuestReward instead of Cur.
    bool ImageExt::IsSpec(ECurrency e)
    {
        return e >= ECurrency::CyberKeys && e <= ECurrency::BossKeys;
    }

    Ref<Sprite> ImageExt::GetSprite(ECurrency e)
    {
        return IsSpec(e) ? GetBonusSprite(e) : GetCurrencySprite(NameOf(e));
    }

    // Special currencies and drones leave early with their ordinary sprite. The others go down a
    // chain, and the first sprite found wins: for a currency named X these are CurXBig, CurX and
    // then X in the heroes' quest folder. The last step is not tested, so a miss there is passed
    // on to the caller.
    Ref<Sprite> ImageExt::GetSpriteBig(ECurrency e)
    {
        if (IsSpec(e) || EnumsExtensions::IsDron(e))
            return GetSprite(e);
        if (auto big = GetCurrencySprite(NameOf(e) + "Big"))
            return big;
        if (auto usual = GetCurrencySprite(NameOf(e)))
            return usual;
        return Load("Craft/Quests/Heroes/" + NameOf(e));
    }

    Ref<Sprite> ImageExt::GetCurrencySprite(const std::string& name)
    {
        return LoadI("Cur" + name);
    }

    Ref<Sprite> ImageExt::GetBonusSprite(ECurrency e)
    {
        return LoadI("QuestReward" + NameOf(e));
    }

    Ref<Sprite> ImageExt::GetSpriteMedal(ECurrency e)
    {
        return LoadI("Medal" + NameOf(e));
    }

    Ref<Sprite> ImageExt::GetButtonSprite(ECurrency e)
    {
        return LoadA("Price" + NameOf(e));
    }

    Ref<Sprite> ImageExt::GetSprite(EBonus e)
    {
        return LoadI(NameOf(e));
    }

    Ref<Sprite> ImageExt::GetSpriteFon(EBonus e)
    {
        return LoadA(NameOf(e));
    }

    Ref<Sprite> ImageExt::GetSpriteOperBonus(EBonus e)
    {
        return LoadI("Oper" + NameOf(e));
    }

    Ref<Sprite> ImageExt::GetPiramidBanner(EBonus e)
    {
        return Load("Base/Banners/Zakladki/" + NameOf(e));
    }

    Ref<Sprite> ImageExt::GetPiramidSprite(EBonus e)
    {
        return Load("Base/Piramida/" + NameOf(e));
    }

    Ref<Sprite> ImageExt::GetSpriteFial(EBonus e)
    {
        return PhialOf(e) ? LoadI(NameOf(e)) : nullptr;
    }

    Ref<Sprite> ImageExt::GetSpriteFialFront(EBonus e)
    {
        // The front has a picture for each phial, so the number is used as it is, without the
        // halving done for the backs.
        return PhialOf(e) ? LoadI("fial_" + std::to_string(PhialOf(e))) : nullptr;
    }

    Ref<Sprite> ImageExt::GetSpriteFialBack(EBonus e)
    {
        return PhialBack(e, "_fon");
    }

    Ref<Sprite> ImageExt::GetSpriteFialFake(EBonus e)
    {
        return PhialBack(e, "_fake");
    }

    Ref<Sprite> ImageExt::GetSpriteBack(EBonusGroup e)
    {
        switch (e)
        {
        case EBonusGroup::Uskor: return LoadA("ItemBackMelee");
        case EBonusGroup::Usil: return LoadA("ItemBackMagic");
        case EBonusGroup::Fan: return LoadA("ItemBackFan");
        case EBonusGroup::Build:
        // Build and Super share a background made elsewhere in ImageExt; a group without a case of
        // its own gets the ItemBackMob one.
        case EBonusGroup::Super: return BuildBonusSpriteBack();
        default: return LoadA("ItemBackMob");
        }
    }

    Ref<Sprite> ImageExt::GetSpriteBonus(const ProgressTreeNode& node)
    {
        return GetSprite(node.SpecNode);
    }

    Ref<Sprite> ImageExt::GetSpriteFon(const ProgressTreeNode& node)
    {
        return LoadA(node.IsAlly() ? "ItemBackMelee" : "ItemBackMagic");
    }

    Ref<Sprite> ImageExt::GetSpriteIco(const ProgressTreeNode& node)
    {
        // The same IsAlly test picks the background in GetSpriteFon, so icon and background agree.
        // Only the field that matches the answer is read.
        return node.IsAlly() ? GetSprite(node.Ally) : GetSprite(node.Dron);
    }

    Ref<Sprite> ImageExt::GetSprite(EStartHeroBonus e)
    {
        switch (e)
        {
        case EStartHeroBonus::LightArmor: return DataLoader::LoadRaceArmor(EArmorType::Light, 1, EHeroRace::Admar);
        case EStartHeroBonus::MiddleArmor: return DataLoader::LoadRaceArmor(EArmorType::Medium, 1, EHeroRace::Admar);
        case EStartHeroBonus::HeavyArmor: return DataLoader::LoadRaceArmor(EArmorType::Heavy, 1, EHeroRace::Admar);
        // The armors above are drawn as real armor of one fixed race, so only the armor type
        // differs between them; the remaining gifts have icons under their own names.
        default: return Load("Base/Genesis/GenesisIcon/" + NameOf(e), true);
        }
    }

    Ref<Sprite> ImageExt::GetSprite(EStartMapBonus e)
    {
        return LoadI(NameOf(e));
    }

    Ref<Sprite> ImageExt::GetSprite(ELevelBonus e)
    {
        return LoadI("Plus" + NameOf(e));
    }

    Ref<Sprite> ImageExt::GetSprite(EShopItem e)
    {
        return EnumsExtensions::IsPack(e) ? Load("Base/Shop/" + NameOf(e)) : LoadI(NameOf(e));
    }

    Ref<Sprite> ImageExt::GetSprite(ELootboxType e)
    {
        return LoadI("Sel" + NameOf(e));
    }

    Ref<Sprite> ImageExt::GetSprite(ESocialPacks e)
    {
        return LoadI("Soc" + NameOf(e));
    }
}
