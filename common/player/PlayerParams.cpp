/*
 * Answers what a player has, gives him items and repairs his profile, over parts that live in
 * different places. GetCount and AddItem switch on the item's Type and turn to the profile, the
 * inventory or the allies held on the terra; when the inventory or the holding is absent, its
 * items count as 0 or are refused. DataFix creates pieces the profile lacks and moves its craft
 * fields into PlayerCraft. Player is used without a null check, so it must be set.
 */
#include "common/player/PlayerParams.h"

#include <algorithm>

#include "common/equipment/BaseEquipment.h"
#include "common/equipment/modules/BaseElement.h"
#include "common/equipment/modules/BaseElementType.h"
#include "common/equipment/modules/BaseElementTypes.h"
#include "common/player/Player.h"
#include "common/player/bonuses/ArtBonuses.h"
#include "common/player/bonuses/PlayerBonusBuildingsData.h"
#include "common/player/craft/PlayerCraft.h"
#include "common/player/goods/PlayerInventory.h"
#include "common/player/heroes/HeroTypeData.h"
#include "common/player/heroes/PlayerSkill.h"
#include "common/player/rewards/Pyramida.h"
#include "common/quests/dayliks/Daylik.h"
#include "common/quests/dayliks/PlayerDayliks.h"
#include "common/social/PlayerSocialism.h"
#include "common/terra/BaseTerra.h"
#include "common/terra/buildings/PlayerBuildings.h"
#include "common/terra/holding/TerraPlayer.h"
#include "common/util/CLog.h"

namespace Trelvane::Common
{
    namespace
    {
        // Returns false so that a caller can log and fail in one statement.
        bool Refuse(const AnyItem& item)
        {
            CLog::Error("AddItem: nowhere to put " + item.ToString());
            return false;
        }
    }

    // TerraPlayer comes before Terra here, the other way round from the members, which matters to
    // callers that pass by position.
    PlayerParams::PlayerParams(Ref<Common::Player> player, Ref<Common::TerraPlayer> terraPlayer, Ref<BaseTerra> terra,
                               Ref<PlayerInventory> inventory)
        : Player(std::move(player)),
          Terra(std::move(terra)),
          TerraPlayer(std::move(terraPlayer)),
          Inventory(std::move(inventory))
    {
    }

    Ref<PlayerBuildings> PlayerParams::GetBuildings() const
    {
        // A found result is kept even if Terra changes later; a null one is looked up again on the
        // next call. Until something is kept, Terra must be set.
        if (!buildings_)
            buildings_ = Terra->Buildings.GetPlayerBuildings(Player->_id);
        return buildings_;
    }

    int PlayerParams::GetCount(const AnyItem& r) const
    {
        switch (r.Type)
        {
        case EVictoryPrizeType::Equipment: return CountEquipment(r);
        case EVictoryPrizeType::Element: return CountElement(r);
        case EVictoryPrizeType::Bonus: return Player->Bonuses.Count(r.GetBonus());
        case EVictoryPrizeType::Currency: return Player->Currencies.GetMoney(r.GetCurrency());
        case EVictoryPrizeType::Collection: return Player->Collections.GetCollectionCount(r.GetCollection());
        // Looks at the allies only, while AddMob hands heroes to Player->Unlock.
        case EVictoryPrizeType::Mob: return TerraPlayer ? TerraPlayer->Allies.CountAll(r.GetMob()) : 0;
        case EVictoryPrizeType::Unlock: return Player->Unlock.Count(r.GetBonus());
        default: CLog::Error("GetCount not implemented: " + r.ToString()); return 0;
        }
    }

    // One, however many there are.
    int PlayerParams::CountEquipment(const AnyItem& r) const
    {
        if (!Inventory || !r.Item)
            return 0;
        // Compares names and not pointers, so a separate item of the same name counts; the bool
        // turns into the 0 or 1 returned.
        return std::ranges::any_of(Inventory->Equipments,
                                   [&r](const auto& entry) { return entry.second->Name == r.Item->Name; });
    }

    int PlayerParams::CountElement(const AnyItem& r) const
    {
        const auto* type = BaseElementTypes::Type(r.GetElement());
        // An unknown type, no inventory and an element not found there give nullptr alike, and so
        // a count of 0.
        const auto element = Inventory && type ? Inventory->TryGetElement(type->_id) : nullptr;
        return element ? element->Quantity : 0;
    }

    // Only Currency uses the source, and for a Building the Count plays no part.
    bool PlayerParams::AddItem(const AnyItem& item, ECurrencySource source)
    {
        switch (item.Type)
        {
        case EVictoryPrizeType::Equipment: return AddEquipment(item);
        case EVictoryPrizeType::Element: return AddElement(item);
        case EVictoryPrizeType::Bonus: Player->Bonuses.Add(item.GetBonus(), item.Count); return true;
        case EVictoryPrizeType::Currency: Player->AddMoney(item.GetCurrency(), item.Count, source); return true;
        case EVictoryPrizeType::Collection:
            Player->Collections.AddCollection(item.GetCollection(), item.Count, true); // as many as he was promised
            return true;
        case EVictoryPrizeType::Mob: return AddMob(item);
        case EVictoryPrizeType::Unlock: Player->Unlock.Add(item.GetBonus(), item.Count); return true;
        case EVictoryPrizeType::Building: Player->Unlock.AddSkin(item.GetBuilding()); return true;
        default: return Refuse(item);
        }
    }

    bool PlayerParams::AddEquipment(const AnyItem& item)
    {
        if (!Inventory || !item.Item)
            return Refuse(item);
        // Hands over the one Item whatever Count says. The inventory's own answer is passed on, so
        // a false from here comes without the line that Refuse writes.
        return Inventory->TryAddToInventory(item.Item, true);
    }

    bool PlayerParams::AddElement(const AnyItem& item)
    {
        const auto* type = BaseElementTypes::Type(item.GetElement());
        // The type is what builds the new element, so it is checked before anything is made.
        if (!Inventory || !type)
            return Refuse(item);
        Inventory->TryAddToInventory(MakeRef<BaseElement>(type->GetNewElement(item.Count)));
        return true;
    }

    bool PlayerParams::AddMob(const AnyItem& item)
    {
        // A mob is a hero when the hero type found for it names that same mob. The test comes
        // first, so a hero can be given without a TerraPlayer, and Count does not matter for him.
        if (HeroTypeData::GetHeroType(item.GetMob()).Hero == item.GetMob())
            Player->Unlock.AddHero(item.GetMob());
        else if (TerraPlayer)
            TerraPlayer->Allies.Add(item.GetMob(), item.Count);
        else
            return Refuse(item);
        return true;
    }

    // One try covers the steps, so an exception ends the repair where it stands: what was done
    // stays and the rest is skipped. Pieces are made only where they are null, so a later run does
    // not replace them.
    void PlayerParams::DataFix()
    {
        try
        {
            if (!Player->Skill)
            {
                Player->Skill = MakeRef<PlayerSkill>();
                // Copied only when the skill is created; without a character the new skill keeps
                // the level it was made with.
                if (const auto hero = Player->GetLeveledCharacter())
                    Player->Skill->Level = hero->Level;
            }
            Player->Unlock.Init();
            if (TerraPlayer)
                FixTerraPlayer();
            FixCraft();
            if (!Player->Pyramida)
            {
                Player->Pyramida = MakeRef<Pyramida>();
                CLog::Error("DataFix: add Pyramida");
            }
            if (!Player->BuildingsData)
            {
                Player->BuildingsData = MakeRef<PlayerBonusBuildingsData>();
                CLog::Error("DataFix: add BuildingsData");
            }
        }
        catch (const std::exception& error)
        {
            CLog::Error(std::string("DataFix error: ") + error.what());
        }
    }

    void PlayerParams::FixTerraPlayer()
    {
        // The null test comes first because it guards the look at Tasks. Of five dayliks with one
        // null and one without tasks, three stay and removed is 2.
        const auto removed =
            std::erase_if(TerraPlayer->Dayliks->Dayliks, [](const Ref<Daylik>& d) { return !d || d->Tasks.empty(); });
        if (removed > 0)
            CLog::Error("DataFix: remove dayliks " + std::to_string(removed));
        if (!TerraPlayer->Social)
            TerraPlayer->Social = MakeRef<PlayerSocialism>();
        if (!TerraPlayer->ArtBonuses)
            TerraPlayer->ArtBonuses = MakeRef<ArtBonuses>();
    }

    void PlayerParams::FixCraft()
    {
        // Without this a second run would put the emptied fields over the craft progress.
        if (Player->Craft)
            return;
        Player->Craft = MakeRef<PlayerCraft>();
        // exchange takes the value and clears its old place: with 4 in CountCompleteLightArmor the
        // craft gets 4 and the profile is left with 0.
        Player->Craft->NextCraftQuest = std::exchange(Player->NextCraftQuest, {});
        Player->Craft->CountCompleteMediumArmor = std::exchange(Player->CountCompleteMediumArmor, 0);
        Player->Craft->CountCompleteLightArmor = std::exchange(Player->CountCompleteLightArmor, 0);
        Player->Craft->LastQuest = std::exchange(Player->LastQuest, {});
        Player->Craft->ArmorParts = std::exchange(Player->ArmorParts, {});
        CLog::Error("DataFix: move craft");
    }
}
