/*
 * Prepares a repeatable world in the stored profile, then steers a hero through it by taps. Before
 * a run, MakeHero makes the account and has Arrange change its profile: first the map, then level
 * ground, then peace, then the caller's own changes. PlayInWorld starts the game and hands over to
 * the script once EnterWorld has found hero, camera and controls ready. During a run the helpers
 * read the client's state, and WalkTo and PutHero go through AwaitLand when he changes cells,
 * because paths and aiming need loaded terras and a settled mesh.
 */
#include "roads/WorldRoad.h"

#include <fstream>

#include "client/battle/hero/PlayerOriginal.h"
#include "client/battle/hits/RTSTarget.h"
#include "client/battle/spawning/SpawnCircle.h"
#include "client/core/Dock.h"
#include "client/core/player/PlayerModel.h"
#include "client/core/server/ServerComponentsExt.h"
#include "client/lobby/rewards/LobbyWinController.h"
#include "client/lobby/rewards/LobbyWinPriseController.h"
#include "client/terrain/map/GlobalMapGenerator2.h"
#include "client/terrain/navigation/LocalNavMeshBuilder.h"
#include "client/terrain/terra/TerraDataBehaviour.h"
#include "client/terrain/view/CameraSystem.h"
#include "client/toolkit/GameEvents.h"
#include "client/toolkit/PlayerLinks.h"
#include "client/ui/LocalText.h"
#include "client/ui/UIObjects.h"
#include "common/player/bonuses/BonusUnlockData.h"
#include "common/quests/dayliks/PlayerDayliks.h"
#include "common/terra/holding/PlayerLocations.h"
#include "common/terra/holding/ReverseAttack.h"
#include "common/terra/positions/PositionExt.h"
#include "common/util/Util.h"
#include "platform/interface/Interface.h"
#include "platform/navigation/NavAgent.h"
#include "platform/navigation/Navigation.h"
#include "roads/WorldTaps.h"
#include "server/Profile.h"
#include "server/Settings.h"
#include "server/maps/Maps.h"

namespace Trelvane::Roads
{
    using namespace Client;

    namespace
    {
        // Every road's distances and obstacles rest on the map this seed gives; another value
        // moves them all.
        constexpr uint64_t MapSeed = 15;

        // Gives every cell a level terrain in place. Cells that were empty are filled as well, so
        // afterwards the whole map can be read without null checks, as MakeRich does.
        void Level(BaseTerra& terra)
        {
            static constexpr std::array ids{"0-0-0-0_C4", "0-0-0-0_HR", "0-0-0-0_C4_4", "0-0-0-0_C4_2"};

            const auto home = terra.GetCentrPos();
            for (int x = 0; x < terra.Map.Width; ++x)
                for (int y = 0; y < terra.Map.Height; ++y)
                {
                    auto& cell = terra.Map.Maps[static_cast<size_t>(x)][static_cast<size_t>(y)];
                    const bool isCastle =
                        cell && cell->GetSpecialTerraType() == ESpecialTerra::Castle && !home.IsNear(*cell);
                    // The pattern steps by one along x and by two along y, so cells side by side
                    // get different ids, save where the home cell or a castle breaks it. Cell (3,
                    // 2) gives 7 % 4 = 3, the last id; (1, 0) gives the second.
                    auto level = MakeRef<TerrainDataDescription>(
                        isCastle             ? "0-0-0-0_BK_Silver"
                        : home.IsEqual(x, y) ? ids.back()
                                             : ids[static_cast<size_t>(x + 2 * y) % ids.size()]);
                    level->X = x;
                    level->Y = y;
                    level->TV = 1;
                    // Such a cell keeps its own description with all it carries and takes over
                    // only the new id. The id is copied first, because the fresh description that
                    // holds it is let go when level points to the old one. The rotation is reset
                    // so that the new terrain lies unturned.
                    if (cell && (isCastle || cell->ITC))
                    {
                        const auto id = level->Id;
                        level = cell;
                        level->SetId(id);
                        level->R = ETerraConnectorRotate::None;
                    }
                    cell = level;
                }
            // Start position and all buildings move to one spot, the centre of the home cell,
            // since their old coordinates belonged to the terrain just replaced.
            const auto start = PositionExt::GetCentrTerraPos(home);
            terra.Players.at(0)->StartPosition = start;
            for (const auto& building : terra.Buildings.Buildings)
                std::tie(building->X, building->Y, building->Z) = std::tie(start.x, start.y, start.z);
        }

        // Nobody comes unless a road calls him.
        void MakePeace(BaseTerra& terra, const Player& player)
        {
            // The order matters: the old attacks go first, Total is set before new ones are
            // generated, and only then are the generated ones put off. A day is 86,400 seconds,
            // far longer than a run. Roads that want an attack change this in their arrangement,
            // which comes later.
            auto& reverse = terra.Players.at(0)->Reverse;
            reverse.Attacks.clear();
            reverse.Total = 1; // the very first attack would come at once
            reverse.GenerateReverseAttacks(terra, player, false);
            for (const auto& attack : reverse.Attacks)
                attack->Time = Times::After(24 * 3600);
            reverse.LastEnd = Times::After(24 * 3600); // small raids keep away for some minutes after an attack
        }

        // Moves a place to the nearest point of the mesh, at most 7 metres off. It throws when
        // there is none, so a road stops here with the coordinates and not later with a hero who
        // cannot walk.
        Vector3 OnMesh(Vector3 place)
        {
            constexpr float reach = 7;

            const auto found = Navigation::Nearest(place, reach);
            if (!found)
                throw std::runtime_error(fmt::format("nobody can stand near {0}, {1}", place.X, place.Z));
            return *found;
        }
    }

    void WorldRoad::MakeHero(const Arrangement& arrange)
    {
        MakeAccount("Veledra");
        Arrange(
            [&](Trelvane::Server::Profile& profile)
            {
                // Seeded right before the map is made, so that random numbers drawn earlier in the
                // process cannot change it.
                Util::Rnd.Seed(MapSeed);
                // Else he lands under the shield of who was long away, when the server went before it saw him leave.
                profile.Player->Account.LastExitGame = Times::Now;
                // The hints are flags gathered in one value: 1, 2 and 4 would make 7. Those
                // already set stay set.
                for (const auto hint : ValuesOf<ETutorialExpress>()) // he has had them all
                    profile.Player->Tutorial.Addition =
                        static_cast<ETutorialExpress>(ToNumber(profile.Player->Tutorial.Addition) | ToNumber(hint));
                // Land is read here, so a road that wants another location sets it before it calls
                // MakeHero.
                if (const auto failure =
                        MakeMap(profile, Land == ELocation::None ? profile.Player->Locations->CurrentLocation : Land,
                                ETask::None))
                    throw std::runtime_error(failure->Text);
                Level(profile.Map->Edit());
                MakePeace(profile.Map->Edit(), *profile.Player);
                // Last, so that what a road arranges is not overwritten by the levelling or the
                // peace.
                if (arrange)
                    arrange(profile);
            });
    }

    void WorldRoad::AddDrones(Trelvane::Server::Profile& profile, int count)
    {
        for (const auto drones : PlayerDrons::DronTypes)
            profile.Player->AddMoney(drones, count, ECurrencySource::None);
    }

    void WorldRoad::TakeDrones(Trelvane::Server::Profile& profile)
    {
        // Takes away exactly what he has of each kind: with 230 in hand it adds -230 and leaves 0.
        // AddDrones, in contrast, adds to what is there.
        for (const auto drones : PlayerDrons::DronTypes)
            profile.Player->AddMoney(drones, -profile.Player->Currencies.GetMoney(drones), ECurrencySource::None);
    }

    void WorldRoad::MakeRich(Trelvane::Server::Profile& profile)
    {
        auto& player = *profile.Player;
        auto& holding = profile.Map->EditHolding();
        AddDrones(profile);
        player.AddMoney(ECurrency::Gold, 50000, ECurrencySource::None);
        player.AddMoney(ECurrency::Crystal, 500, ECurrencySource::None);
        for (const auto bonus : {EBonus::UskorDelivery, EBonus::DaylikXpAlly, EBonus::DaylikXpDron})
            player.Bonuses.Add(bonus, 2);
        // None and End only mark the bounds of the enumeration and are no collections, so both are
        // shut out.
        for (const auto collection : ValuesOf<ECollection>())
            if (collection > ECollection::None && collection < ECollection::End)
                player.Collections.AddCollection(collection, 40, true);
        for (const auto& [kind, price] : BonusUnlockData::MobCost())
            player.Unlock.Add(price.Bonus1, 12);

        holding.Drons.DronYellow().Open = true;
        holding.Drons.DronYellow().Form = 1;
        const auto ally = holding.Allies.AddNewAlly(EMob::AllyDroidX1, 1, 0);
        // The values go in by position: 4 in the stack, 1 in battle, level 2.
        std::tie(ally->InStack, ally->InBattle, ally->Lvl) = std::tuple(4, 1, 2);
        // The list is replaced by one with a single entry, which is why front() can be used right
        // after. He holds form 1 of this drone while the progress is for form 2; the ally below
        // gets his progress in the same way.
        player.Unlock.Drons.Progress = {PlayerProgress<ECurrency>(ECurrency::DronYellow)};
        player.Unlock.Drons.Progress.front().Form = 2;
        player.Unlock.Allies.Progress = {PlayerProgress<EMob>(ally->Id)};
        player.Unlock.Allies.Progress.front().Form = 2;
        holding.Slots.SetSlot(0, 3, 2);
        holding.Slots.SetSlot(1, 3, 8);
        holding.Slots.SetSlot(2, 3, 8);
        holding.Slots.AddOrder(EOrderType::Ally, {ally->Id, 3});
        // A finish time of 1 lies far in the past, so this order is done, while the ally's order
        // above keeps the time it was given.
        holding.Slots.AddOrder(EOrderType::Dron, {ECurrency::DronYellow, 5})->Order->Finish = 1;
        holding.Dayliks->QuestPersons.clear(); // their offers would hang over the capsule
        // Undoes the 1 that Level wrote into its new cells, and so works only if it runs after
        // Level.
        for (const auto& column : profile.Map->Edit().Map.Maps)
            for (const auto& cell : column)
                cell->TV = 0;
    }

    void WorldRoad::Arrange(const Arrangement& arrange)
    {
        Times::SetNow(); // no game runs in this process
        // Changes one profile only, the first whose login is not among the others. With logins A
        // and B issued and A in others_, B is changed. If all are known from before, the loop ends
        // and the call throws.
        for (const auto& login : Server.IssuedLogins())
            if (std::ranges::find(others_, login) == others_.end())
                return Server.ChangeProfile(login, arrange);
        throw std::runtime_error("nobody has played yet");
    }

    void WorldRoad::MakeDeveloper()
    {
        Server.AddDeveloper(Server.IssuedLogin());
    }

    void WorldRoad::TakeAnotherPlayer()
    {
        // Noted before the device changes, while all issued logins still belong to earlier
        // players. The list is replaced, not extended, since the server's list holds the earlier
        // ones too.
        others_ = Server.IssuedLogins();
        TakeAnotherDevice();
    }

    bool WorldRoad::PlayInWorld(const Script& script)
    {
        return Play(
            [&](Newcomer& player)
            {
                EnterWorld(player);
                SpawnCircle::IsDisabled = true; // a fight with what flies out of a block would come by chance
                script(player);
            });
    }

    void EnterWorld(ScriptedPlayer& player)
    {
        // Either of two prompts may come. Every wait that follows depends on the one before: the
        // press in the middle counts only once the text asks for it, and the script's first tap
        // would be lost while camera or controls are blocked.
        player.Await("the prompt", [&] { return player.Sees("#Prompt") || player.Sees("#ChapterPrompt"); });
        player.Await(LocalText::Get("LandClickToStart"));
        player.Press(Interface::Current().Size() / 2);
        player.Await("the hero to come out", [] { return GameEvents::IsPlayer && PlayerLinks::IsActive(); });
        player.Await("the camera to come back", [] { return !CameraSystem::I->IsZoomBlocked; });
        player.Await("the controls", [] { return !RTSTarget::IsControlBlocked && !Dock::I->BlockAll(); });
        player.Wait(2); // he runs out, and the camera comes back to him
        AwaitLand(player);
    }

    void TakePrizes(ScriptedPlayer& player)
    {
        constexpr float slidingIn = 2;

        player.Await("#Flag");
        // The panel is still moving when its flag is first found; a tap at once could miss it. The
        // same holds for the lobby at the end.
        player.Wait(slidingIn);
        player.Tap("#Flag");
        for (const auto& prize : UIObjects::LobbyWin()->Prises.Instances)
            player.Press(MiddleOf(*prize));
        player.Tap("#Flag"); // back when the last one is uncovered
        player.Await("#StartButton");
        player.Wait(slidingIn);
    }

    Vector3 Home()
    {
        return ServerComponentsExt::GetPosition(*PlayerModel::I->Landing());
    }

    Vector3 Hero()
    {
        return PlayerLinks::PlayerTransform->Position();
    }

    int Money(ECurrency currency)
    {
        return PlayerModel::I->GetMoney(currency);
    }

    void AwaitLand(ScriptedPlayer& player)
    {
        // The hero's cell is read anew at each check, so the wait follows him if he is still
        // moving.
        const auto isLoaded = []
        {
            const auto& cell = PlayerLinks::PlayerMapPos();
            return std::ranges::all_of(GlobalMapGenerator2::I->GetTerrasNearCoords(cell.X, cell.Y),
                                       &TerraDataBehaviour::IsLoaded);
        };
        player.Await("the terras around the hero", isLoaded);
        player.Wait(0.6F);
        // The mesh is made on another thread: the game must not run on meanwhile, for however long that takes here.
        LocalNavMeshBuilder::I->UpdateNavMesh(true);
        player.AwaitServer(
            []
            {
                LocalNavMeshBuilder::I->UpdateNavMesh(true);
                return LocalNavMeshBuilder::I->IsSettled();
            });
        player.Wait(0.1F);
    }

    // Turns a failed search into a failed road: it takes a picture of what was seen instead, then
    // throws. The point serves only the message.
    static Vector2 Found(ScriptedPlayer& player, std::optional<Vector2> pixel, Vector3 point)
    {
        if (pixel)
            return *pixel;
        player.Look("OutOfSight", 0);
        throw std::runtime_error(fmt::format("{0}, {1} can't be seen from where the hero stands", point.X, point.Z));
    }

    Vector2 Aim(ScriptedPlayer& player, Vector3 point)
    {
        return Found(player, FindPixel(player, point), point);
    }

    void TapWorld(ScriptedPlayer& player, Vector3 point)
    {
        player.Hold(Aim(player, point), 0);
    }

    void TapWorld(ScriptedPlayer& player, const Object& object)
    {
        HoldWorld(player, object, 0);
    }

    void HoldWorld(ScriptedPlayer& player, const Object& object, float seconds)
    {
        player.Hold(Found(player, FindPixel(player, object), CentreOf(object)), seconds);
    }

    // Taps again and again, as one tap leads at most about 6 metres: a place 8 metres off needs at
    // least two before he is within 1.5. Turns of the camera count towards the 80 as well, so a
    // place that never comes into view also ends the loop.
    void WalkTo(ScriptedPlayer& player, Vector3 place, float near)
    {
        constexpr int mostTaps = 80;
        constexpr float betweenTaps = 1; // seconds; sooner it would be a double tap

        for (int tap = 0; Vector2::Distance(Hero().XZ(), place.XZ()) > near; ++tap)
        {
            if (tap == mostTaps)
            {
                player.Look("Lost", 0);
                throw std::runtime_error(fmt::format("the hero does not get to {0}, {1}", place.X, place.Z));
            }
            // A copy from before the step, to compare with afterwards: in a new cell he has new
            // neighbours, whose land must be ready before the next path is sought.
            const auto cell = PlayerLinks::PlayerMapPos();
            // No tap was made, only the camera turned, so there is no double tap to avoid and the
            // next try follows at once.
            if (!StepTowards(player, place))
                continue;
            player.Wait(betweenTaps);
            if (PlayerLinks::PlayerMapPos() != cell)
                AwaitLand(player);
        }
    }

    void PutHero(ScriptedPlayer& player, Vector3 place)
    {
        // The target's cell is loaded before OnMesh looks for ground there, as it finds only what
        // has a mesh. The second AwaitLand is for the cells around his new place.
        GlobalMapGenerator2::I->LoadTera(PositionExt::GetMapPos(TerraPos(place.X, place.Y, place.Z)));
        AwaitLand(player);
        PlayerLinks::PlayerOriginal->ResetPlayerPosition(OnMesh(place));
        player.Wait(0.6F);
        AwaitLand(player);
    }
}
