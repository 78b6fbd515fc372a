/*
 * Turns game values into sprites, mostly by building a resource name from an enum value's name and
 * a prefix or number, then handing it to one of the Load functions. Overloads that take a whole
 * object first boil it down to an enum value and go through the enum overloads, so both give the
 * same picture. The names of the enum values are therefore part of the resource names: renaming a
 * value changes which picture is asked for. Nothing is stored here; only the reverse attack lookup
 * reads shared state, the current player model.
 */
#include <algorithm>

#include "client/base/buildings/BuildingExt.h"
#include "client/core/player/PlayerModel.h"
#include "client/toolkit/looks/ImageExt.h"
#include "common/operations/EOperation.h"
#include "common/operations/OperationEncounter.h"
#include "common/operations/OperationParty.h"
#include "common/player/PlayerOptions.h"
#include "common/player/goods/ECollection.h"
#include "common/player/goods/ECurrency.h"
#include "common/protocol/ETerraObject.h"
#include "common/protocol/requests/UseAbiCommand.h"
#include "common/social/PlayerSocialism.h"
#include "common/social/SocialMapBrigada.h"
#include "common/social/map/EBiom.h"
#include "common/social/map/ESocMapBuilding.h"
#include "common/terra/EMob.h"
#include "common/terra/ETerraTrigger.h"
#include "common/terra/ETerraType.h"
#include "common/terra/Location.h"
#include "common/terra/TerraTrigger.h"
#include "common/terra/buildings/Building.h"
#include "common/terra/buildings/BuildingType.h"
#include "common/terra/generation/EPicType.h"
#include "common/terra/holding/EOrderType.h"
#include "common/terra/holding/ResearchBlock.h"
#include "common/util/EnumsExtensions.h"
#include "common/util/Util.h"

namespace Trelvane::Client
{
    // ---- buildings and what lies on the map ----

    Ref<Sprite> ImageExt::GetSprite(EBuilding e, int level)
    {
        // Level 0 is the bare name and any other level is appended, so level 2 asks for the name
        // followed by 2.
        return LoadI(level == 0 ? NameOf(e) : NameOf(e) + std::to_string(level));
    }

    Ref<Sprite> ImageExt::GetSprite(const BuildingType& type, int level)
    {
        return GetSprite(type.Id, level);
    }

    // The building's Form serves as the level, so Form 0 gives the picture without a number.
    Ref<Sprite> ImageExt::GetSprite(const Building& building)
    {
        return GetSprite(building.Id, building.Form);
    }

    Ref<Sprite> ImageExt::GetSprite64(EBuilding e)
    {
        return LoadI("Ico" + NameOf(e));
    }

    // The ending is appended unchanged, so the caller has to spell it exactly as the resource
    // does.
    Ref<Sprite> ImageExt::GetFunkSprite(EBuilding e, const std::string& pos)
    {
        return LoadI("Ico" + NameOf(e) + pos);
    }

    Ref<Sprite> ImageExt::GetSprite(ETerraObject e)
    {
        return LoadI(NameOf(e));
    }

    // Three enums share the "Terra" prefix: this one, ESpecialTerra and ETerraReward. Values with
    // the same name in two of them get the same picture.
    Ref<Sprite> ImageExt::GetSprite(ETerraTrigger e)
    {
        return LoadI("Terra" + NameOf(e));
    }

    Ref<Sprite> ImageExt::GetSpriteTerra(ESpecialTerra e)
    {
        return LoadI("Terra" + NameOf(e));
    }

    Ref<Sprite> ImageExt::GetSpriteMap(ESpecialTerra e)
    {
        return LoadI("Map" + NameOf(e));
    }

    Ref<Sprite> ImageExt::GetSpriteCircle(ETerraReward e)
    {
        return LoadI("CircleReward" + NameOf(e));
    }

    Ref<Sprite> ImageExt::GetSprite(ETerraReward e)
    {
        return LoadI("Ico" + NameOf(e));
    }

    Ref<Sprite> ImageExt::GetSpriteTerra(ETerraReward e)
    {
        return LoadI("Terra" + NameOf(e));
    }

    Ref<Sprite> ImageExt::GetSpriteMap(ETerraReward e)
    {
        return LoadI("Map" + NameOf(e));
    }

    Ref<Sprite> ImageExt::GetSprite(const TerraTrigger& trigger)
    {
        // Several trigger types share the box and two share the gold sprite. The rest go by what
        // GetCollection derives from the whole trigger, not from its type alone.
        switch (trigger.Type)
        {
        case ETerraTrigger::Crystall:
        case ETerraTrigger::Tank:
        case ETerraTrigger::Storage:
        case ETerraTrigger::Eggs:
        case ETerraTrigger::CristalsCollect:
        case ETerraTrigger::FallenSoldier: return LoadI("Box");
        case ETerraTrigger::TerraGold:
        case ETerraTrigger::GoldRock: return Sprites::Get(&Sprites::Gold);
        default: return GetSprite(EnumsExtensions::GetCollection(trigger));
        }
    }

    Ref<Sprite> ImageExt::GetSprite(EEnemyHard e)
    {
        switch (e)
        {
        case EEnemyHard::Ease: return Sprites::Get(&Sprites::EnemyEase);
        case EEnemyHard::Medium: return Sprites::Get(&Sprites::EnemyMedium);
        case EEnemyHard::Hard: return Sprites::Get(&Sprites::EnemyHard);
        // A value outside the three grades gives null, so callers that may pass one have to check
        // the result.
        default: return nullptr;
        }
    }

    Ref<Sprite> ImageExt::GetSpriteBig(EEnemyHard e)
    {
        return LoadA(NameOf(e));
    }

    Ref<Sprite> ImageExt::GetSpriteCherep(const ReverseAttack& attack)
    {
        // The danger is measured against the current player, so both links are checked before the
        // dereference below. Without a player the mildest picture is shown.
        if (!PlayerModel::I || !PlayerModel::I->TerraPlayer)
            return GetSprite(EEnemyHard::Ease);
        const float danger = BuildingExt::IsReverseCherep(attack, *PlayerModel::I->TerraPlayer);
        // Both limits are strict: 1.2 gives Hard, 1.0 gives Medium and 0.8 gives Ease.
        if (danger > 1.1F)
            return GetSprite(EEnemyHard::Hard);
        return GetSprite(danger > 0.9F ? EEnemyHard::Medium : EEnemyHard::Ease);
    }

    Ref<Sprite> ImageExt::GetSprite(ELocation e)
    {
        return Load("Base/Operations/Locations/" + NameOf(e));
    }

    Ref<Sprite> ImageExt::GetSprite(const Location& location)
    {
        // The location's own picture wins, then that of its direct parent, then the invisible
        // sprite. Only one step up is tried, not the parent's parent.
        if (auto own = GetSprite(location.Id))
            return own;
        auto parents = GetSprite(location.Parent);
        return parents ? parents : Sprites::Get(&Sprites::Invisible);
    }

    Ref<Sprite> ImageExt::GetSprite(ESlot e)
    {
        // Every slot except Delivery shares one picture.
        return LoadI(e == ESlot::Delivery ? "Slot" : "CraftExp");
    }

    Ref<Sprite> ImageExt::GetSprite(EResearchBlock e)
    {
        return LoadI("DaylikXp" + NameOf(e));
    }

    Ref<Sprite> ImageExt::GetSprite(EPicType e)
    {
        return LoadI("Ico" + NameOf(e));
    }

    Ref<Sprite> ImageExt::GetSprite(ECameraMode e)
    {
        auto sprite = LoadA(NameOf(e));
        // A missing picture becomes the invisible sprite here, while most lookups in this class
        // pass on whatever the loader returned.
        return sprite ? sprite : Sprites::Get(&Sprites::Invisible);
    }

    // ---- operations and brigades ----

    Ref<Sprite> ImageExt::GetSprite(EOperationEncounter e)
    {
        return Load("Base/Operations/Encounters/" + NameOf(e));
    }

    Ref<Sprite> ImageExt::GetSprite(EOperationEncounterGroup e)
    {
        // Groups have no pictures of their own: Build borrows the one of a currency, and any other
        // group that of a mob.
        return e == EOperationEncounterGroup::Build ? GetSprite(ECurrency::Drons) : GetSprite(EMob::AllyDroidX1);
    }

    Ref<Sprite> ImageExt::GetSprite(EOperation e)
    {
        return Load("Base/Operations/Operations/" + NameOf(e));
    }

    Ref<Sprite> ImageExt::GetSpriteOperationCloud()
    {
        // The number is drawn anew on each call, so a caller that wants a steady cloud has to keep
        // the sprite it got.
        return Load("Base/Operations/Clouds/Cluds" + std::to_string(Util::Rand(1, 4)));
    }

    Ref<Sprite> ImageExt::GetSpriteFlag(const OperationEncounter& encounter)
    {
        // Only a Force above zero gives the hero flag; zero counts as the enemy's.
        return LoadA(encounter.Force > 0 ? "FlagHero" : "FlagEnemy");
    }

    Ref<Sprite> ImageExt::GetSprite(EEcoEffect e)
    {
        return LoadI(NameOf(e));
    }

    Ref<Sprite> ImageExt::GetSpriteState(const OperationParty& party)
    {
        // Direction comes from comparing Next with Prev: Prev 5 and Next 4 is a move back, while
        // equal values count as forward.
        const char* move = party.Next < party.Prev ? "StateMoveBack" : "StateMove";
        switch (party.State)
        {
        case EOperationPartyState::Init:
        case EOperationPartyState::Victory: return LoadI("StateWait");
        case EOperationPartyState::Auto:
        case EOperationPartyState::Target:
            // Battle is tested before waiting, so a party with an enemy in an encounter shows the
            // battle even when its Target equals Prev. Both conditions are needed.
            if (party.Enemy && party.IsInEncounter())
                return LoadI("StateBattle");
            // With Prev 3, a Target of 3 shows waiting; a Target of 5 with Next 4 shows the
            // forward move.
            return LoadI(party.Target == party.Prev ? "StateWait" : move);
        // Skipping has its own pair of pictures for the same test: back is a run, forward or
        // standing is a crawl.
        case EOperationPartyState::Skip: return LoadI(party.Next < party.Prev ? "StateRun" : "StateCrawl");
        case EOperationPartyState::Defeat: return LoadI("StateDead");
        // Target isn't looked at here, so this state shows a move and not a wait even when Target
        // equals Prev.
        case EOperationPartyState::ByCommander: return LoadI(move);
        default: return LoadI("StateTake");
        }
    }

    Ref<Sprite> ImageExt::GetRatingPlaceSprite(int place)
    {
        // The place goes into the name unchecked, so place 1 asks for "BrigadPlace1" and the
        // caller keeps to places that have a picture.
        return LoadI("BrigadPlace" + std::to_string(place));
    }

    Ref<Sprite> ImageExt::GetSprite(EBrigadMember e)
    {
        return LoadI("Brigad" + NameOf(e));
    }

    // ---- the social map ----

    Ref<Sprite> ImageExt::GetSpriteRealty(ESocMapBuilding e)
    {
        return LoadS(NameOf(e));
    }

    // The number matters only for Lair and Mine, where Mine with 2 gives "mine2". Other buildings
    // get the same "x" whatever the number.
    Ref<Sprite> ImageExt::GetSprite(ESocMapBuilding e, int i)
    {
        switch (e)
        {
        case ESocMapBuilding::Lair: return LoadS("lair" + std::to_string(i));
        case ESocMapBuilding::Mine: return LoadS("mine" + std::to_string(i));
        default: return LoadS("x");
        }
    }

    // Mirrors the cases of the picture lookup above with "Sh" in front, so "lair2" goes with
    // "Shlair2". A building added to one switch needs its case in the other too.
    Ref<Sprite> ImageExt::GetSpriteShadow(ESocMapBuilding e, int i)
    {
        switch (e)
        {
        case ESocMapBuilding::Lair: return LoadS("Shlair" + std::to_string(i));
        case ESocMapBuilding::Mine: return LoadS("Shmine" + std::to_string(i));
        default: return LoadS("x");
        }
    }

    Ref<Sprite> ImageExt::GetSprite(EBiom e)
    {
        using enum EBiom;
        // Many biomes share one picture and the groups don't follow the numbers: Nineteen belongs
        // with Three and Four, not with Eighteen. A value without a case falls through to "x".
        switch (e)
        {
        case None:
        case Seven:
        case Nine:
        case Eleven: return LoadS("Spaceport1");
        case One:
        case Eight:
        case Twelve: return LoadS("Tower10");
        case Two:
        case Five:
        case Six:
        case Thirteen: return LoadS("Tower30");
        case Three:
        case Four:
        case Ten:
        case Fourteen:
        case Nineteen: return LoadS("Tower20");
        case Fifteen:
        case Sixteen:
        case Seventeen:
        case Eighteen: return LoadS("Clan");
        default: return LoadS("x");
        }
    }

    Ref<Sprite> ImageExt::GetSprite(ESocialMapIco e)
    {
        return LoadI(NameOf(e));
    }
}
