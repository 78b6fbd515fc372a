/*
 * Draws the terras as a grid of square cells and keeps it centred on the hero. UpdateMiniMap makes
 * the cells if the map's size has changed, repaints them from the terra data, slides the map and
 * then shows the reverse attacks. Cells, markers and the attack pointer get their places from
 * PlaceOf, so their positions agree. ShowEnemies and HideEnemies only recolour cells already
 * painted, and the latter relies on the PlayerTerras list gathered by the last update.
 */
#include "client/ui/map/MiniMapController.h"

#include "base/Flags.h"
#include "base/Records.h"
#include "client/battle/allies/QuestPersonControlSystem.h"
#include "client/battle/allies/QuestPersonProfile.h"
#include "client/battle/reverse/ReverseAttackActive.h"
#include "client/battle/reverse/ReverseAttackSystem.h"
#include "client/battle/units/Person.h"
#include "client/battle/units/PersonList.h"
#include "client/core/server/ServerComponentsExt.h"
#include "client/terrain/map/GlobalMapGenerator2.h"
#include "client/terrain/terra/TerraDataBehaviour.h"
#include "client/toolkit/PlayerLinks.h"
#include "client/toolkit/audio/AudioCollection.h"
#include "client/toolkit/looks/Colors.h"
#include "client/toolkit/looks/ImageExt.h"
#include "client/ui/map/MiniMapCellController.h"
#include "common/player/PlayerOptions.h"
#include "common/terra/BaseTerra.h"
#include "common/terra/TerraBoss.h"
#include "common/terra/TerraRewards.h"
#include "common/terra/buildings/Building.h"
#include "common/terra/holding/ReverseAttack.h"
#include "common/terra/holding/TerraPlayer.h"
#include "common/terra/positions/PositionExt.h"
#include "platform/objects/Clone.h"
#include "platform/time/Tweens.h"

namespace Trelvane::Client
{
    RECORDS(MiniMapController)

    namespace
    {
        constexpr float TerraSize = 30;
        constexpr float KnownAlpha = 1, ExploredAlpha = 0.5f, UnknownAlpha = 0.2f;

        // Those that have been announced, and those under way.
        std::vector<Ref<ReverseAttack>> KnownAttacks()
        {
            std::vector<Ref<ReverseAttack>> known;
            std::ranges::copy_if(ReverseAttackSystem::AttackList().Attacks, std::back_inserter(known),
                                 [](const auto& attack) { return attack->IsOnMap(); });
            for (const auto& active : ReverseAttackSystem::I->ActiveAttacks)
                if (active)
                    known.push_back(active->Attack);
            return known;
        }
    }

    void MiniMapController::OnEnable()
    {
        Follow(&MiniMapController::UpdateMiniMap, PlayerLinks::OnEnterInNewTerra, GameEvents::OnTerraCaptured,
               GameEvents::OnPlayerEnter);
        // An attack changes no terra's picture, so only the attack signs are redone; the event's
        // argument is ignored, as the nearest attack is looked up afresh.
        Listen(GameEvents::OnReverseAttack, [this](const auto&) { ShowAttack(); });
    }

    // Turns cell coordinates into local ones, with the middle of the map at zero and rows running
    // downwards. On a 5 by 5 map, cell (0, 0) gives (-80, 80) and (4, 2) gives (80, 0). Fractions
    // are allowed, which MovePos uses for places inside a cell.
    Vector3 MiniMapController::PlaceOf(float x, float y) const
    {
        const auto width = static_cast<float>(MapCells.size()),
                   height = MapCells.empty() ? 0 : static_cast<float>(MapCells.front().size());
        return {(x - (width - 1) / 2) * CellSize, ((height - 1) / 2 - y) * CellSize, 0};
    }

    // The cells are made once for a size of map.
    void MiniMapController::TryInit()
    {
        const auto& terras = GlobalMapGenerator2::I->Maps;
        // The comparison covers both the number of columns and the length of each, so a map that
        // grows from 5 by 5 to 5 by 7 is rebuilt, while one of the same size keeps its cells.
        if (std::ranges::equal(terras, MapCells, [](const auto& a, const auto& b) { return a.size() == b.size(); }))
            return;
        MapsRoot->DestroyChildren();
        // The table must have its new size before the loop, since PlaceOf reads the width and
        // height from it.
        MapCells.assign(terras.size(), std::vector<Link<Image>>(terras.empty() ? 0 : terras.front().size()));
        for (size_t x = 0; x < MapCells.size(); ++x)
            for (size_t y = 0; y < MapCells[x].size(); ++y)
            {
                auto* cell = Clone(MiniMapCellPrefab, {.Parent = MapsRoot});
                cell->GetObject().Name = fmt::format("{0}x{1}", x, y);
                const auto place = PlaceOf(static_cast<float>(x), static_cast<float>(y));
                cell->Area().SetPosition({place.X, place.Y});
                MapCells[x][y] = cell;
            }
    }

    void MiniMapController::UpdateMiniMap()
    {
        if (!GlobalMapGenerator2::I)
            return;
        TryInit();
        // Kept for HideEnemies, which restores the colour of these cells only.
        PlayerTerras.clear();
        for (const auto& terra : PlayerModel::I->Terra->Map.GetTerras(PlayerModel::Id()))
            PlayerTerras.push_back(terra->GetPosition());
        for (size_t x = 0; x < MapCells.size(); ++x)
            for (size_t y = 0; y < MapCells[x].size(); ++y)
                RefreshCell(static_cast<int>(x), static_cast<int>(y));
        SetPlayerPos();
        ShowAttack();
        // Comes after the loop, because RefreshCell would overwrite the sprite; the colour it set
        // is kept.
        if (const auto landing = PlayerModel::I->Landing())
            if (auto* cell = GetMinimapCell(landing->GetMapPos()))
                cell->Sprite = MainTerra;
    }

    Image* MiniMapController::GetMinimapCell(const MapPos& pos) const
    {
        // A negative coordinate becomes a huge unsigned number, so -1 fails the same upper check
        // as one past the end.
        const auto x = static_cast<size_t>(pos.X), y = static_cast<size_t>(pos.Y);
        return x < MapCells.size() && y < MapCells[x].size() ? MapCells[x][y].Get() : nullptr;
    }

    void MiniMapController::RefreshCell(int x, int y)
    {
        auto* cell = GetMinimapCell({x, y});
        if (!cell)
            return;
        const auto* terra = GlobalMapGenerator2::I->GetTerraByCooOrNull(x, y);
        auto* view = cell->GetComponent<MiniMapCellController>();
        // A gap in the map still has a cell, drawn with a colour whose alpha is 0 by default. The
        // player's own terra shows its building, or the plain square when TB is not above zero.
        if (!terra)
            view->Draw(Hollow, HollowColor);
        else if (terra->Data->ITC)
            view->Draw(ToNumber(terra->Data->TB) > 0 ? GetBuildingSprite(terra->Data->TB) : DefaultSquare, NormalColor);
        else
            DrawForeign(*view, *terra);
    }

    void MiniMapController::DrawForeign(MiniMapCellController& cell, const TerraDataBehaviour& terra) const
    {
        const auto& data = *terra.Data;
        // Also implies that Boss is set, which the colour branches below need in order to
        // dereference it.
        const bool isKnown = terra.Boss && terra.Boss->Knowing != EBossKnowing::None;
        switch (data.T)
        {
        case ETerraType::Silver:
            return cell.Draw(GetSpriteByTerraName(data), isKnown ? Colors::GetColor(*terra.Boss) : TacticalColor);
        case ETerraType::Tunnel: return cell.Draw(Tunnel, NormalColor);
        case ETerraType::Dummy: return cell.Draw(BlockTerra, DummyColor);
        default:
            const bool isExplored = (ToNumber(data.State) & ToNumber(ETerraState::Explored)) != 0;
            // A known boss outranks exploration. With no reward to show, the alpha is halved as
            // well: an explored terra gives 0.5 / 2 = 0.25 and an unknown one 0.2 / 2 = 0.1.
            const float alpha = isKnown ? KnownAlpha : isExplored ? ExploredAlpha : UnknownAlpha;
            const auto sprite = GetRewardSprite(data);
            cell.Draw(sprite, (isKnown ? Colors::GetColor(*terra.Boss) : NormalColor)
                                  .WithAlpha(sprite == DefaultSquare ? alpha / 2 : alpha));
        }
    }

    MiniMapController::Picture MiniMapController::GetBuildingSprite(EBuilding building) const
    {
        switch (building)
        {
        case EBuilding::TacticOutpost: return TacticOutpost;
        case EBuilding::TacticPlant: return TacticPlant;
        case EBuilding::TacticRadar: return TacticRadar;
        case EBuilding::TacticHarvester: return TacticHarvester;
        default:
            // This range test depends on the order of EBuilding: the kinds meant to look like a
            // landing must stay between Landing and LandingAegis.
            return building >= EBuilding::Landing && building <= EBuilding::LandingAegis ? MainTerra : DefaultSquare;
        }
    }

    MiniMapController::Picture MiniMapController::GetSpriteByTerraName(const TerrainDataDescription& terra) const
    {
        // Kinds and pictures do not pair up by name: the Castle kind takes Tower, and Shop takes
        // Castle. Kinds without a case here fall back to their reward.
        switch (terra.GetSpecialTerraType())
        {
        case ESpecialTerra::Covcheg: return Tactical1;
        case ESpecialTerra::Castle: return Tower;
        case ESpecialTerra::Shop: return Castle;
        case ESpecialTerra::Microscope: return Microscope;
        case ESpecialTerra::Smiths: return Smiths;
        case ESpecialTerra::Dummy: return BlockTerra;
        default: return GetRewardSprite(terra);
        }
    }

    MiniMapController::Picture MiniMapController::GetRewardSprite(const TerrainDataDescription& terra) const
    {
        // The last reward in the list decides the picture. No list or an empty one gives
        // DefaultSquare, which DrawForeign compares against to dim the cell further.
        return terra.Rewards && !terra.Rewards->Rewards.empty()
                   ? ImageExt::GetSpriteTerra(terra.Rewards->Rewards.back())
                   : DefaultSquare;
    }

    bool MiniMapController::HasPlayerTerraNear(int x, int y)
    {
        return std::ranges::any_of(PositionExt::MakeNearCoordsSet(x, y),
                                   [](const MapPos& pos)
                                   {
                                       const auto* terra = ServerComponentsExt::GetTerra(pos);
                                       return terra && terra->Data->ITC;
                                   });
    }

    // ---- who is where ----

    void MiniMapController::SetPlayerPos()
    {
        const auto& pos = PlayerLinks::PlayerMapPos();
        // A slide still running would pull towards the old place, so it is stopped first.
        Tweens::Kill(MapMover->GetTransform());
        // Moving the map by the negative of the hero's place brings that cell to the centre: for a
        // cell at (80, 0) the map goes to (-80, 0).
        Tweens::MoveLocal(MapMover->GetTransform(), -PlaceOf(static_cast<float>(pos.X), static_cast<float>(pos.Y)),
                          0.3f);
    }

    void MiniMapController::MovePos(Image& image, Vector3 pos, Color color) const
    {
        // World Z grows upwards on the map while rows grow downwards, hence the minus. X = 45 and
        // Z = -60 give the coordinates (1.5, 2), which PlaceOf turns into (-20, 0) on a 5 by 5
        // map.
        image.GetTransform().SetLocalPosition(PlaceOf(pos.X / TerraSize, -pos.Z / TerraSize));
        image.Color = color;
    }

    void MiniMapController::MovePlayerPos()
    {
        MovePos(*PlayerPosImage, PlayerLinks::PlayerPosition, Color::Red);
        // A copy, so that removing the dead leaves the system's own list as it is.
        auto givers = QuestPersonControlSystem::I().QuestPersons;
        RemoveDead(givers);
        Points.ShowAll(givers, *PlayerPosImage, MapMover->GetObject(), [this](const auto& giver, Image& marker)
                       { MovePos(marker, giver->GetTransform().Position(), Color::Cyan); });
    }

    void MiniMapController::ShowEnemies()
    {
        bool isAlarm = false;
        PersonList::I().ForEachEnemy(EFraction::Player,
                                     [&](Person& enemy)
                                     {
                                         // Turrets raise no alarm. Other enemies count only on a
                                         // terra the player owns that has a cell.
                                         const auto* terra = enemy.CurPersonRace == EPersonRace::Turret
                                                                 ? nullptr
                                                                 : ServerComponentsExt::GetTerra(enemy.Position());
                                         auto* cell = terra && terra->Data->Owner == PlayerModel::Id()
                                                          ? GetMinimapCell(terra->Data->GetPosition())
                                                          : nullptr;
                                         if (cell)
                                             cell->Color = Color::Red;
                                         isAlarm = isAlarm || cell;
                                     });
        if (isAlarm)
            AudioCollection::MapAlarm();
    }

    void MiniMapController::HideEnemies()
    {
        // Touches only PlayerTerras, as other cells may carry a boss colour or a lowered alpha
        // that NormalColor would wipe out.
        for (const auto& pos : PlayerTerras)
            if (auto* cell = GetMinimapCell(pos))
                cell->Color = NormalColor;
    }

    void MiniMapController::ShowAttack()
    {
        // Without a map or the system a null is passed on, which hides the pointer instead of
        // leaving an old one.
        const bool canBeAttacked = HasMap() && ReverseAttackSystem::I;
        ShowAttack(canBeAttacked ? ReverseAttackSystem::I->GetNearestAttak().get() : nullptr);
        if (canBeAttacked)
            MarkAttacks();
    }

    void MiniMapController::ShowAttack(const ReverseAttack* attack)
    {
        const auto* cell = attack ? GetMinimapCell(attack->Target) : nullptr;
        ReversePointer->SetActive(cell);
        if (!cell)
            return;
        const auto* frontier = ServerComponentsExt::GetTerra(attack->Frontier);
        ReversePointer->SetLocalPosition(
            PlaceOf(static_cast<float>(attack->Target.X), static_cast<float>(attack->Target.Y)));
        // Each step of direction is a quarter turn: 0 gives no turn, 1 gives -90 degrees, 3 gives
        // -270.
        ReversePointer->SetLocalAngles({0, 0, -90 * static_cast<float>(ToNumber(attack->GetAttackDirection()))});
        ReverseArrow->Color = (frontier ? frontier->GetColor() : Color::Red).WithAlpha(0.7f);
    }

    void MiniMapController::MarkAttacks()
    {
        const auto known = KnownAttacks();
        for (size_t x = 0; x < MapCells.size(); ++x)
            for (size_t y = 0; y < MapCells[x].size(); ++y)
            {
                auto& cell = *MapCells[x][y]->GetComponent<MiniMapCellController>();
                const MapPos pos(static_cast<int>(x), static_cast<int>(y));
                // A cell that has just lost its last attack needs one more redraw to clear its
                // signs; cells without attacks before and after are skipped.
                const bool wasThreatened = !cell.Attacks.empty();
                cell.Attacks.clear();
                std::ranges::copy_if(known, std::back_inserter(cell.Attacks),
                                     [&pos](const auto& attack) { return attack->Target == pos; });
                if (wasThreatened || !cell.Attacks.empty())
                    cell.UpdateAttacks();
            }
    }

    // In force: MicroMapController::ShowMap, by the hero's left hand.
    void MiniMapController::SwichActivate()
    {
        auto& options = PlayerOptions::I();
        options.ShowMap = !options.ShowMap;
        SwichActivate(options.ShowMap);
        options.Save();
    }
}
