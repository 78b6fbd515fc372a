#include "common/terra/BaseTerra.h"

#include "base/NotBuilt.h"
#include "common/terra/Location.h"
#include "common/terra/TerraPlayer.h"

namespace Trelvane::Common
{
    const Common::Location& BaseTerra::GetLocation() const
    {
        NOT_BUILT;
        static Common::Location none{};
        return none;
    }

    bool BaseTerra::IsChapter() const
    {
        NOT_BUILT_VALUE;
    }

    Ref<TerraPlayer> BaseTerra::GetPlayer(const Player& player) const
    {
        NOT_BUILT_VALUE;
    }

    Ref<TerraPlayer> BaseTerra::GetPlayer(std::string_view playerId) const
    {
        NOT_BUILT_VALUE;
    }

    Ref<TerraPlayer> BaseTerra::GetPlayer(const MapPos& pos) const
    {
        NOT_BUILT_VALUE;
    }

    Ref<TerraBoss> BaseTerra::GetBoss(std::string_view ownerId) const
    {
        NOT_BUILT_VALUE;
    }

    Ref<TerraBoss> BaseTerra::GetBoss(EMob id) const
    {
        NOT_BUILT_VALUE;
    }

    Ref<TerraBoss> BaseTerra::SetBoss(EMob boss, const MapPos& terra)
    {
        NOT_BUILT_VALUE;
    }

    std::string BaseTerra::ToString() const
    {
        NOT_BUILT_VALUE;
    }

    Ref<TerraPlayer> BaseTerra::GetAddPlayer(Player& player)
    {
        NOT_BUILT_VALUE;
    }

    Result<Ref<TerraPlayer>> BaseTerra::InitNewTerra(Player& player)
    {
        NOT_BUILT;
        return Ref<TerraPlayer>();
    }

    void BaseTerra::PresendInitTerra(Player& player)
    {
        NOT_BUILT;
    }

    Ref<BaseTerra> BaseTerra::SavePart() const
    {
        NOT_BUILT_VALUE;
    }

    void BaseTerra::OnChange(const TerraChangeCommand& command)
    {
        NOT_BUILT;
    }

    std::optional<int> BaseTerra::RemoveTriggers(const Building& building)
    {
        NOT_BUILT_VALUE;
    }

    bool BaseTerra::CaptureTerra(const Cell& terra, TerraPlayer& newOwner, Player& player)
    {
        NOT_BUILT_VALUE;
    }

    bool BaseTerra::CaptureTerra(const Cell& terra, TerraBoss& boss)
    {
        NOT_BUILT_VALUE;
    }

    bool BaseTerra::CaptureTerra(const Cell& terra, const std::string& newOwner, Player& player)
    {
        NOT_BUILT_VALUE;
    }

    BaseTerra::Cell BaseTerra::CaptureTerra(const Ref<TerraBoss>& boss)
    {
        NOT_BUILT_VALUE;
    }

    void BaseTerra::LoseTerra(const std::string& oldOwner, const TerrainDataDescription& terra)
    {
        NOT_BUILT;
    }

    BaseTerra::Cell BaseTerra::BossGetTerraForCapture(const Ref<TerraBoss>& boss)
    {
        NOT_BUILT_VALUE;
    }

    Ref<TerraBoss> BaseTerra::AddBossToRandomSilver(Cell& terra)
    {
        NOT_BUILT_VALUE;
    }

    bool BaseTerra::CanBeDestroyed(const TerrainDataDescription& terra) const
    {
        NOT_BUILT_VALUE;
    }

    bool BaseTerra::DestroyTerra(const Cell& terra, TerraPlayer* nearPlayer)
    {
        NOT_BUILT_VALUE;
    }

    bool BaseTerra::PreCaptureTerra(const Cell& terra, const std::string& newOwner)
    {
        NOT_BUILT_VALUE;
    }

    void BaseTerra::UpdateBossForce(TerraBoss& boss)
    {
        NOT_BUILT;
    }

    BaseTerra::Cell BaseTerra::GetTerraForDestroyNear(std::string_view playerId) const
    {
        NOT_BUILT_VALUE;
    }
}
