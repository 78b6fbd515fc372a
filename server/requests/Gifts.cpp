/*
 * Puts a player's gifts to use and tells which goods a step of the pyramid yields. UseGift chooses
 * between two ways: the three great gifts go to Summon, which keeps them and sets a timer, while
 * the others are spent and run through the function that EffectOf finds. A gift that fits neither
 * way gives nullopt, which the caller can tell from a refusal.
 */
#include "server/requests/Gifts.h"

#include "common/equipment/EArmorPart.h"
#include "common/equipment/modules/BaseModule.h"
#include "common/equipment/modules/BaseModuleTypes.h"
#include "common/player/Player.h"
#include "common/player/Times.h"
#include "common/player/bonuses/PlayerBonusDop.h"
#include "common/player/craft/PlayerCraft.h"
#include "common/player/heroes/Character.h"
#include "common/player/heroes/Respec.h"
#include "common/player/shop/ShopItemsData.h"
#include "common/protocol/results/ListContainer.h"
#include "common/util/MathExtensions.h"
#include "server/base/Base.h"
#include "server/maps/Maps.h"
#include "server/requests/Answers.h"

// Bonuses that are won rather than bought. Each does something of its own.

namespace Trelvane::Server
{
    using namespace Common;

    namespace
    {
        constexpr int SecretShare = 4; // the secret knowledge is worth this part of the next level
        constexpr int SpareHearts = 3, PocketTeleports = 2;

        bool Teach(Request& request)
        {
            // This is whole-number division: a level worth 1,000 gives 250, and a remainder is
            // dropped.
            GiveExperience(request, Respec::GetLevelWorth(request.ReadHero()) / SecretShare);
            return true;
        }

        // One more choice, as a level brings it.
        bool AddSkillPoint(Request& request)
        {
            auto& hero = request.Hero();
            hero.Levelup.AddLevel(hero);
            request.Send(EventCode::Character, hero);
            return true;
        }

        bool WakeCraftHeroes(Request& request)
        {
            // A timer at or before now has run out already, so there is nothing to shorten. The
            // test only reads; the player is opened for changes after it.
            if (request.ReadPlayer().Craft->ArmorTimer <= Times::Now)
                return false;
            auto& craft = *request.Player().Craft;
            craft.ArmorTimer = 0;
            request.Send(EventCode::PlayerCraft, craft);
            return true;
        }

        void SendTimers(Request& request)
        {
            // The whole list of timers goes out, not just the one that changed.
            request.Send(EventCode::BonusDop, ListContainer<PlayerBonusDop>{request.ReadPlayer().Bonuses.BonusDop});
        }

        bool LetOutCrystallit(Request& request, EBonus kind)
        {
            request.Player().Bonuses.AddCrystallit(kind, 1);
            SendTimers(request);
            return true;
        }

        // The great gifts of the pyramid stay with the player, and rest after each call.
        Outcome Summon(Request& request, EBonus gift)
        {
            // The count is tested but not lowered here: what limits a great gift is its timer.
            if (request.ReadPlayer().Bonuses.Count(gift) < 1)
                return Failed("the player has none");
            auto& timers = request.Player().Bonuses.BonusDop;
            // A first call finds no timer and adds one. The insertion returns the place of the new
            // entry, so the lines below treat a new timer and an old one alike.
            auto timer = std::ranges::find(timers, gift, &PlayerBonusDop::Id);
            if (timer == timers.end())
                timer = timers.insert(timers.end(), PlayerBonusDop{gift});
            if (timer->Time > Times::Now)
                return Failed("this gift rests");
            // The rest is counted from this call: with a reload of one hour, the gift is refused
            // until an hour from now.
            timer->Time = Times::After(Times::GetReload(gift));
            SendTimers(request);
            return Done;
        }

        std::function<bool(Request&)> EffectOf(EBonus gift)
        {
            // An empty function says that the gift has no effect of this kind, and UseGift tests
            // for that. The crystal's lambda takes the gift by value, since it runs after EffectOf
            // has returned. The one for the chest turns an Outcome into the bool that the others
            // give.
            switch (gift)
            {
            case EBonus::PSecretKnowledge: return Teach;
            case EBonus::PAddNavik: return AddSkillPoint;
            case EBonus::POpenCraft: return WakeCraftHeroes;
            case EBonus::B04LandUpdateSphere: return RenewLands;
            case EBonus::B02PositiveAnomaly: return [](Request& request) { return GiveChest(request).IsDone(); };
            default:
                if (ShopItemsData::IsCrystall(gift))
                    return [gift](Request& request) { return LetOutCrystallit(request, gift); };
                return nullptr;
            }
        }

        std::vector<AnyItem> ModulesForEveryPlace()
        {
            std::vector<AnyItem> modules;
            const auto samples = BaseModuleTypes::GetModulesData();
            for (const auto place : ValuesOf<EModuleInsertTo>())
            {
                // The list begins empty for each place, so a module is drawn only from types that
                // a sample names for exactly this place.
                std::vector<EModuleType> fitting;
                for (const auto& sample : samples)
                    if (sample->InsertTo == place)
                        fitting.push_back(sample->Type);
                const auto module = BaseModuleTypes::CreateModule(MathExtensions::RandomS(fitting), ERarety::Rare);
                // CreateModule is told only the type and the rarity, so the place for which the
                // type was drawn is set here.
                module->InsertTo = place;
                modules.emplace_back(module);
            }
            return modules;
        }
    }

    std::optional<Outcome> UseGift(Request& request, EBonus gift)
    {
        const bool isGreat = gift == EBonus::Chariot || gift == EBonus::DroneKing || gift == EBonus::TimeSphere;
        const auto effect = EffectOf(gift);
        // This comes before the asker is checked, so a gift that is not handled here gives nullopt
        // even to a player who is on no map.
        if (!isGreat && !effect)
            return std::nullopt;
        if (auto asker = request.CheckAsker(EAsker::OnMap); !asker.IsDone())
            return asker;
        // This has to stand above SpendBonus, which would take a great gift away. Past this line
        // the effect is sure to be set, since a gift without one was either great or has left
        // above.
        if (isGreat)
            return Summon(request, gift);
        if (!SpendBonus(request, gift))
            return Failed("the player has none");
        if (!effect(request))
            return Failed("there is nothing to use this on");
        return Done;
    }

    std::vector<AnyItem> GoodsOfPyramid(EBonus step)
    {
        // A step that is not named here yields an empty list, which is no error.
        switch (step)
        {
        case EBonus::Teleport: return {{EBonus::ZTeleport, PocketTeleports}};
        case EBonus::Modules: return ModulesForEveryPlace();
        case EBonus::Heart: return {{ECurrency::LifeSocial, SpareHearts}};
        default: return {};
        }
    }
}
