/*
 * Dresses a flat picture of the hero by the rarity of his armour. WearHero reads the rarity from
 * the current character, and Wear loads the background, asks HeroArmorConstructorOverview which
 * pieces that rarity earns and fills or hides their images. OnFrame lets an admin call Wear with
 * other rarities.
 */
#include "client/heroes/outfit/ArenaRatingViewController.h"

#include "base/Records.h"
#include "client/core/player/PlayerModel.h"
#include "client/dev/DeveloperToggle.h"
#include "client/heroes/outfit/HeroArmorConstructorOverview.h"
#include "common/equipment/BaseArmor.h"
#include "common/equipment/CharacterEquipment.h"
#include "common/equipment/EArmorPart.h"
#include "common/player/heroes/Character.h"
#include "platform/input/EKey.h"
#include "platform/input/Input.h"

namespace Trelvane::Client
{
    RECORDS(ArenaRatingViewController, ArenaRatingViewController::HeroParts)

    namespace
    {
        // One picture group covers both gloves or both boots, so the right side stands for the
        // pair; HasPiece answers the same for either side.
        EArmorPart PartOf(HeroPartE picture)
        {
            switch (picture)
            {
            case HeroPartE::Chest: return EArmorPart::Chest;
            case HeroPartE::Gloves: return EArmorPart::RightHand;
            case HeroPartE::Boots: return EArmorPart::RightLeg;
            default: return EArmorPart::None;
            }
        }
    }

    void ArenaRatingViewController::WearHero()
    {
        const auto& hero = PlayerModel::I->Character;
        const auto armor = hero ? hero->Equipment->Armor : nullptr;
        // Without a hero or armour the rarity is Regular, which earns no piece.
        Wear(armor ? armor->Rarety : ERarety::Regular);
    }

    void ArenaRatingViewController::Wear(ERarety rarity)
    {
        Hero->Sprite = DataLoader::LoadBackground();
        Hero->SetEnabled(Hero->Sprite != nullptr);
        for (const auto& group : HeroPartsList)
        {
            const bool isWorn = Hero->Sprite && HeroArmorConstructorOverview::HasPiece(rarity, PartOf(group.Part));
            // An unearned part gets an empty list, which hides its images below. With three images
            // and two pictures, the third image is hidden.
            const auto pictures = isWorn ? DataLoader::LoadPartsBackground(group.Part) : std::vector<Ref<Sprite>>();
            for (size_t i = 0; i < group.PartImage.size(); ++i)
            {
                group.PartImage[i]->SetActive(i < pictures.size());
                if (i < pictures.size())
                    group.PartImage[i]->Sprite = pictures[i];
            }
        }
    }

    void ArenaRatingViewController::OnFrame()
    {
        if (!DeveloperToggle::IsAdmin)
            return;
        for (const auto& [key, rarity] :
             {std::pair{EKey::Digit1, ERarety::Rare}, {EKey::Digit2, ERarety::Epic}, {EKey::Digit3, ERarety::Legend}})
            if (Input::WentUp(key))
                Wear(rarity);
    }
}
