/*
 * Defines the members of PlayerBuildings, with NOT_BUILT in the constructor and the void methods
 * and NOT_BUILT_VALUE in those that return by value. GetAllBuildingsOfType is the exception: it
 * returns a reference to a List and keeps a static one for it. The other methods that yield a List
 * return it by value, so their callers hold a list of their own. Nearly all queries are const,
 * while the calls that add, remove or update need a modifiable object.
 */
#include "common/terra/PlayerBuildings.h"

#include "base/NotBuilt.h"

namespace Trelvane::Common
{
    // The owner comes by const reference but the list by value, so the constructor has its own
    // List object and the caller's variable is not touched.
    PlayerBuildings::PlayerBuildings(const std::string& owner, List buildings)
    {
        NOT_BUILT;
    }

    void PlayerBuildings::AddBuilding(const Ref<Building>& building)
    {
        NOT_BUILT;
    }

    // The flag has no default in sight of this definition and is easy to misread at a call, where
    // a bare true or false says nothing about coordinates.
    bool PlayerBuildings::RemoveBuilding(const Ref<Building>& building, bool byCoordinates)
    {
        NOT_BUILT_VALUE;
    }

    bool PlayerBuildings::UpdateBuildingByCoordinates(const Building& building)
    {
        NOT_BUILT_VALUE;
    }

    void PlayerBuildings::FinishUpgrade(const Building& building, const Research& research)
    {
        NOT_BUILT;
    }

    const PlayerBuildings::List& PlayerBuildings::GetAllBuildingsOfType(EBuilding type) const
    {
        NOT_BUILT;
        // The result is a reference, so it needs an object that outlives the call. This static is
        // shared by all building types, and callers see it only as const.
        static PlayerBuildings::List none{};
        return none;
    }

    // The two overloads differ only in the radius. This one takes it as a number of terras, and
    // leaving it out selects the next one without a compile error.
    PlayerBuildings::List PlayerBuildings::GetActiveBuildingsOfType(EBuilding type, const MapPos& terra,
                                                                    int radiusInTerras) const
    {
        NOT_BUILT_VALUE;
    }

    PlayerBuildings::List PlayerBuildings::GetActiveBuildingsOfType(EBuilding type, const MapPos& terra) const
    {
        NOT_BUILT_VALUE;
    }

    // The type and form can be given directly, as here, or through a Building in the overload
    // below. Both return a List by value.
    PlayerBuildings::List PlayerBuildings::GetAllBuildingsOfTypeAndLevel(EBuilding type, int form) const
    {
        NOT_BUILT_VALUE;
    }

    PlayerBuildings::List PlayerBuildings::GetAllBuildingsOfTypeAndLevel(const Building& building) const
    {
        NOT_BUILT_VALUE;
    }

    int PlayerBuildings::GetAllBuildingsOfTypeCount(EBuilding type) const
    {
        NOT_BUILT_VALUE;
    }

    PlayerBuildings::List PlayerBuildings::GetCapsules() const
    {
        NOT_BUILT_VALUE;
    }

    int PlayerBuildings::GetCapsulesCount() const
    {
        NOT_BUILT_VALUE;
    }

    PlayerBuildings::List PlayerBuildings::GetTactics() const
    {
        NOT_BUILT_VALUE;
    }

    Ref<Building> PlayerBuildings::GetBuilding(const TerraPos& pos) const
    {
        NOT_BUILT_VALUE;
    }

    Ref<Building> PlayerBuildings::GetBuildingXZ(const TerraPos& pos) const
    {
        NOT_BUILT_VALUE;
    }

    // The remove flag explains why this getter, unlike its neighbours, is not const: it cannot be
    // called on a const PlayerBuildings even with the flag false.
    PlayerBuildings::List PlayerBuildings::GetBuildingsFromTerra(const MapPos& terra, bool remove)
    {
        NOT_BUILT_VALUE;
    }

    int PlayerBuildings::GetCount(const MapPos& terra) const
    {
        NOT_BUILT_VALUE;
    }

    int PlayerBuildings::CountCP() const
    {
        NOT_BUILT_VALUE;
    }

    int PlayerBuildings::GetUsedLimitForTerra(const MapPos& terra) const
    {
        NOT_BUILT_VALUE;
    }

    // The limit needs a Location as well as the position, while the used amount above needs the
    // position alone. A caller that compares the two has to pass the same terra to both.
    int PlayerBuildings::GetLimitForTerra(const Location& location, const MapPos& terra) const
    {
        NOT_BUILT_VALUE;
    }

    int PlayerBuildings::GetAlliesInOutpost(int allAllies, int add) const
    {
        NOT_BUILT_VALUE;
    }

    int PlayerBuildings::GetDronesInZavod(int allDrones, int add) const
    {
        NOT_BUILT_VALUE;
    }

    int PlayerBuildings::OutpostAdditionAllyLimit() const
    {
        NOT_BUILT_VALUE;
    }

    int PlayerBuildings::OutpostCreateDefenders(const MapPos& terra) const
    {
        NOT_BUILT_VALUE;
    }

    float PlayerBuildings::OutpostDecreaseTerraCP(const MapPos& terra) const
    {
        NOT_BUILT_VALUE;
    }

    Ref<Building> PlayerBuildings::GetRadarForDestroyCube() const
    {
        NOT_BUILT_VALUE;
    }

    int PlayerBuildings::RadarGoldCost(const DestroyRequest& dest) const
    {
        NOT_BUILT_VALUE;
    }

    int PlayerBuildings::RadarSpellTime(bool isAlternative) const
    {
        NOT_BUILT_VALUE;
    }

    // Only the flag is passed here, whereas HarvesterInRadius also takes a terra, so the two calls
    // are not interchangeable.
    Ref<Building> PlayerBuildings::RadarInRadius(bool isAlternative) const
    {
        NOT_BUILT_VALUE;
    }

    float PlayerBuildings::HarvesterSpellTime() const
    {
        NOT_BUILT_VALUE;
    }

    Ref<Building> PlayerBuildings::HarvesterInRadius(const MapPos& terra, bool isAlternative) const
    {
        NOT_BUILT_VALUE;
    }

    int PlayerBuildings::ZavodAdditionDronLimit() const
    {
        NOT_BUILT_VALUE;
    }

    float PlayerBuildings::ZavodSpellTime() const
    {
        NOT_BUILT_VALUE;
    }

    int PlayerBuildings::ZavodAbilitiesCount() const
    {
        NOT_BUILT_VALUE;
    }

    bool PlayerBuildings::ZavodTerraIsNotDestructable(const MapPos& terra) const
    {
        NOT_BUILT_VALUE;
    }

    // Like the other non-const members, this cannot be called through a const PlayerBuildings,
    // although its list argument is const.
    OrderedMap<std::string, float> PlayerBuildings::GetEffectFlags(const List& flags)
    {
        NOT_BUILT_VALUE;
    }

    PlayerBuildingsDebug PlayerBuildings::GetDebug() const
    {
        NOT_BUILT_VALUE;
    }

    std::string PlayerBuildings::ToString() const
    {
        NOT_BUILT_VALUE;
    }

    std::string PlayerBuildings::ToDebugString() const
    {
        NOT_BUILT_VALUE;
    }

    std::string PlayerBuildings::DebugStringCapsules(const MapPos& pos) const
    {
        NOT_BUILT_VALUE;
    }

    int PlayerBuildings::GetInTactical(EBuilding type, int all, int inLanding, int add) const
    {
        NOT_BUILT_VALUE;
    }

    PlayerBuildings::List PlayerBuildings::Flatten() const
    {
        NOT_BUILT_VALUE;
    }
}
