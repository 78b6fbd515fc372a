/*
 * Gives each TerraPlayer member defined here a body made of a macro from base/NotBuilt.h, which is
 * handed no argument or field. Members that return nothing or a reference use NOT_BUILT, and those
 * that return a value or a pointer use NOT_BUILT_VALUE. The two that return a reference also keep
 * a static object, so that the reference outlives the call.
 */
#include "common/terra/TerraPlayer.h"

#include "base/NotBuilt.h"
#include "common/terra/TerraForce.h"

namespace Trelvane::Common
{
    TerraPlayer::TerraPlayer()
    {
        NOT_BUILT;
    }

    TerraPlayer::TerraPlayer(const Player& player, const TerraPos& startPos, const std::string& terraId)
    {
        NOT_BUILT;
    }

    void TerraPlayer::CopyFrom(const TerraPlayer& received)
    {
        NOT_BUILT;
    }

    void TerraPlayer::Init(const std::vector<Ref<Building>>& buildings, const Player& player)
    {
        NOT_BUILT;
    }

    void TerraPlayer::UpdateResourceLimits(const std::vector<Ref<Building>>& capsules, const Player& player)
    {
        NOT_BUILT;
    }

    const TerraForce& TerraPlayer::GetTerraForce() const
    {
        NOT_BUILT;
        // A default TerraForce has CP 0, so it differs from row 0 of the table, which has CP 50.
        static TerraForce none{};
        return none;
    }

    int TerraPlayer::GetFreeAllyBattlePlaces() const
    {
        NOT_BUILT_VALUE;
    }

    ResearchBlock& TerraPlayer::GetBlock(EResearchBlock type)
    {
        NOT_BUILT;
        // One object serves every TerraPlayer and every block type, and it is not const: whatever
        // a caller writes through the reference stays for the next call.
        static ResearchBlock none{};
        return none;
    }

    std::optional<Failure> TerraPlayer::SetBlock(const ResearchBlock& block)
    {
        NOT_BUILT_VALUE;
    }

    int TerraPlayer::GetCurrencyCost(ECurrency currency) const
    {
        NOT_BUILT_VALUE;
    }

    int TerraPlayer::GetBuildingCost(EBuilding building) const
    {
        NOT_BUILT_VALUE;
    }

    int TerraPlayer::GetBuildingUpCost(EBuilding building) const
    {
        NOT_BUILT_VALUE;
    }

    int TerraPlayer::GetAllyCost(EMob ally) const
    {
        NOT_BUILT_VALUE;
    }

    QuestPersonTargets* TerraPlayer::AddQuestPersons(int add)
    {
        NOT_BUILT_VALUE;
    }

    void TerraPlayer::CaptureTerra(TerrainDataDescription& terra, Player& player)
    {
        NOT_BUILT;
    }

    std::vector<Count<EWinResult>> TerraPlayer::GetResults(bool mission) const
    {
        NOT_BUILT_VALUE;
    }

    std::optional<Count<EWinResult>> TerraPlayer::GetResults(EBonus bonus) const
    {
        NOT_BUILT_VALUE;
    }

    void TerraPlayer::SetNewTerra(const TerraPos& startPos, const std::string& terraId, const Player& player)
    {
        NOT_BUILT;
    }
}
