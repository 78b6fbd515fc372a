/*
 * Helpers that join the common records (buildings, terras, researches, parties) with the client's
 * scene and the current player. The GetTerra overloads turn their argument into a map cell and end
 * in one lookup, whose null result the callers have to handle. Force on a land is kept as a share
 * of a maximum that depends on the hero's league. The last part decides whether a party is shown
 * as it is now or as it was before its latest fight, and for that remembers the round that was
 * watched; SetShown writes this memory, and IsShown reads it.
 */
#include "client/core/server/ServerComponentsExt.h"

#include <map>

#include <fmt/format.h>

#include "base/Rounding.h"
#include "client/base/buildings/BuildingExt.h"
#include "client/base/buildings/BuildingFrontController.h"
#include "client/battle/brains/EnemyProfile.h"
#include "client/battle/units/Person.h"
#include "client/battle/units/PersonList.h"
#include "client/core/Statics.h"
#include "client/core/player/PlayerModel.h"
#include "client/terrain/map/GlobalMapGenerator2.h"
#include "client/terrain/terra/TerraDataBehaviour.h"
#include "client/toolkit/ClientPositionExt.h"
#include "client/toolkit/PlayerLinks.h"
#include "client/toolkit/looks/PrefabExt.h"
#include "common/equipment/combat/CombatProfile.h"
#include "common/operations/OperationFightHistory.h"
#include "common/operations/OperationParty.h"
#include "common/operations/PlayerOperations.h"
#include "common/player/Player.h"
#include "common/player/Times.h"
#include "common/protocol/results/ChatUserResult.h"
#include "common/quests/dayliks/Daylik.h"
#include "common/terra/ChangedTerraNode.h"
#include "common/terra/MobTypeList.h"
#include "common/terra/TerraForce.h"
#include "common/terra/TerrainDataDescription.h"
#include "common/terra/buildings/Building.h"
#include "common/terra/buildings/BuildingType.h"
#include "common/terra/holding/PlayerAlly.h"
#include "common/terra/holding/ReverseAttack.h"
#include "common/terra/holding/TerraPlayer.h"
#include "common/terra/positions/PositionExt.h"
#include "common/terra/positions/Vector3Net.h"
#include "common/texts/InfoTexts.h"
#include "common/util/CLog.h"
#include "common/util/MathExtensions.h"
#include "platform/objects/Clone.h"

namespace Trelvane::Client
{
    namespace
    {
        constexpr float AlmostDone = 0.8F;
        constexpr int AlmostOver = 10;       // seconds to the end of a round
        constexpr int OwnPartyBefore = 120;  // the same for the player's own party
        constexpr float AngleError = 0.001F; // an angle read back from a rotation may lie a hair below the one set

        // Of each party the round whose fight this player has watched.
        std::map<std::pair<std::string, int>, int> shownRounds; // by his id, and by when it was formed
        RESETS(Run, shownRounds)

        // Answers nothing when the rule fails.
        template <class Rule>
        auto Ask(const char* name, const Daylik& daylik, Rule rule)
        {
            // A rule that throws is logged, and the caller gets the empty value of the rule's
            // type: false for CanComplete, 0 for GetCompleteCoef. One broken task therefore counts
            // as not done and does not stop the others.
            try
            {
                return rule();
            }
            catch (const std::exception& error)
            {
                CLog::Error(fmt::format("Daylik {0} error: {1} -> {2}", name, daylik.ToString(), error.what()));
                return decltype(rule()){};
            }
        }
    }

    // ---- terras ----

    TerraDataBehaviour* ServerComponentsExt::GetTerra(const MapPos& cell)
    {
        // Null while there is no map yet, and GetTerraByCooOrNull may give null for a cell too.
        // The other overloads pass this on unchanged.
        return GlobalMapGenerator2::I ? GlobalMapGenerator2::I->GetTerraByCooOrNull(cell.X, cell.Y) : nullptr;
    }

    TerraDataBehaviour* ServerComponentsExt::GetTerra(const Building& building)
    {
        return GetTerra(PositionExt::GetMapPos(building));
    }

    TerraDataBehaviour* ServerComponentsExt::GetTerra(Vector3 pos)
    {
        return GetTerra(ClientPositionExt::GetMapPos(pos));
    }

    TerraDataBehaviour* ServerComponentsExt::GetTerra(const TerraPos& pos)
    {
        return GetTerra(PositionExt::GetMapPos(pos));
    }

    TerraDataBehaviour* ServerComponentsExt::GetTerra(const TerrainDataDescription& terra)
    {
        return GetTerra(terra.GetPosition());
    }

    bool ServerComponentsExt::IsEnemiesOnTerra(const MapPos& cell)
    {
        // Entries of the enemy list may be empty links, so each is tested before its position is
        // read.
        return std::ranges::any_of(
            PersonList::I().Enemies(), [&](const auto& enemy)
            { return enemy && ClientPositionExt::IsOnOneLand(enemy->GetTransform().Position(), cell); });
    }

    std::string ServerComponentsExt::GetOwner(const Building& building)
    {
        const auto* terra = GetTerra(building);
        // An empty name stands for a land that is not found or has no data.
        return terra && terra->Data ? terra->Data->Owner : "";
    }

    // As each of its enemies: to a hero of a lower league they are worth no more than he, and no more of them come.
    int ServerComponentsExt::GetMaxCP(const TerraDataBehaviour& terra)
    {
        return TerraForce::GetCP(terra.TL, EnemyLeague());
    }

    int ServerComponentsExt::EnemyLeague()
    {
        // The lower of the two leagues counts: a player in league 5 with a hero in league 3 meets
        // enemies as for league 3.
        return std::min(PlayerModel::I->League(), PlayerModel::I->Character->League);
    }

    int ServerComponentsExt::GetCurrentCP(const TerraDataBehaviour& terra)
    {
        // TV is a share, not an amount: 0.5 of a maximum of 101 is 50.5, which is given as 51. The
        // same share yields another number when the hero's league changes the maximum.
        return ToIntUp(terra.Data->TV * static_cast<float>(GetMaxCP(terra)));
    }

    void ServerComponentsExt::AddCp(TerraDataBehaviour& terra, int cp)
    {
        // The amount becomes a share of the same maximum that GetCurrentCP multiplies by: 25 of
        // 200 adds 0.125. Both sides are cast, since a division of integers would give 0 here.
        terra.Data->TV += static_cast<float>(cp) / static_cast<float>(GetMaxCP(terra));
    }

    int ServerComponentsExt::GetForceOrNull(const TerraDataBehaviour* terra)
    {
        // Without a land the player's own TerraForce stands in, so null is a valid argument.
        return terra ? terra->GetForce() : PlayerModel::TerraForce();
    }

    Vector3 ServerComponentsExt::GetPositionNearFront(const ReverseAttack& attack)
    {
        // A weighted mean of the two centres, two parts frontier and three parts target. With the
        // frontier at 0 and the target at 100 the result is 300 / 5 = 60.
        return (2 * ClientPositionExt::GetCentrPos(attack.Frontier) +
                3 * ClientPositionExt::GetCentrPos(attack.Target)) /
               5;
    }

    // ---- buildings ----

    bool ServerComponentsExt::IsLocal(const Building& building)
    {
        // A building without a view is not local, so SendBuildingComand sends its commands to the
        // server.
        const auto* view = BuildingExt::GetView(building);
        return view && view->IsLocal;
    }

    Vector3 ServerComponentsExt::GetPosition(const Building& building)
    {
        return {static_cast<float>(building.X), building.Y, static_cast<float>(building.Z)};
    }

    // In force: GetPosition: a record holds the place where it is seen already.
    Vector3 ServerComponentsExt::GetVisualPosition(const Building& building)
    {
        const auto pos = GetPosition(building);
        return building.GetSize() % 2 ? pos : pos + Vector3{0.9F, 0, 0.9F};
    }

    Vector3 ServerComponentsExt::GetVisualPosition(const BuildingType& type, Vector3 pos)
    {
        // An odd size has a middle cell, and the position stays. An even size has its middle
        // between cells, so it moves by one in X and Z: size 3 at (10, 0, 10) stays there, size 4
        // goes to (11, 0, 11).
        return type.Size % 2 ? pos : pos + Vector3{1, 0, 1};
    }

    Quaternion ServerComponentsExt::GetRotation(const Building& building)
    {
        return Quaternion::Euler(GetRotationV3(building));
    }

    Vector3 ServerComponentsExt::GetRotationV3(const Building& building)
    {
        return {0, static_cast<float>(building.RY), 0};
    }

    void ServerComponentsExt::SetPosition(Building& building, const Transform& place)
    {
        SetPosition(building, place.Position(), place.Rotation());
    }

    void ServerComponentsExt::SetPosition(Building& building, Vector3 position, Quaternion rotation)
    {
        SetPosition(building, position);
        // The fraction is cut off, so an angle set as 90 and read back as 89.9999 would become 89;
        // with AngleError added it is 90 again. The remainder keeps a full turn out of the record:
        // 359.9999 becomes 360 and then 0.
        building.RY = ToIntTruncated(rotation.Angles().Y + AngleError) % 360;
    }

    void ServerComponentsExt::SetPosition(Building& building, Vector3 position)
    {
        // X and Z are whole numbers in the record and are rounded, while Y keeps its fraction.
        // What GetPosition gives back may thus differ from the position passed in.
        building.X = MathExtensions::Round(position.X);
        building.Y = position.Y;
        building.Z = MathExtensions::Round(position.Z);
    }

    void ServerComponentsExt::SetMove(const ChangedTerraNode& change, Transform& node)
    {
        // P, R and S must all be set, since each is dereferenced. Position and angles are local,
        // so they are relative to the node's parent.
        node.SetLocalPosition(ClientPositionExt::ToVector3(*change.P));
        node.SetLocalAngles(ClientPositionExt::ToVector3(*change.R));
        node.SetScale(ClientPositionExt::ToVector3(*change.S));
    }

    // ---- researches, drones, allies ----

    Ref<ResearchLine> ServerComponentsExt::GetResearchLine(EBuilding id)
    {
        return PlayerModel::I->TerraPlayer->Researches.GetResearchLine(id);
    }

    Ref<Research> ServerComponentsExt::GetResearch(const Building& building)
    {
        return GetResearch(building.Id, building.Form);
    }

    Ref<Research> ServerComponentsExt::GetResearch(EBuilding id, int lvl)
    {
        // The level is used as the form number; the overload for a building passes its Form here.
        return GetResearchLine(id)->GetForm(lvl);
    }

    PlayerDron& ServerComponentsExt::GetDronType(ECurrency currency)
    {
        return PlayerModel::I->TerraPlayer->Drons.GetDronType(currency);
    }

    std::string ServerComponentsExt::ToStringMelt(ResearchLine& line, int form, int addMelt)
    {
        const auto* type = line.GetBuildingType();
        if (!type)
            return "";
        const auto research = line.GetForm(form);
        const auto profile = type->CombatProfile();
        // Shows what the melt would be after an addition: addMelt enters only the calculation, and
        // the research keeps its own Melt. Pass 0 for the present state.
        profile->AddForceToBuilding(line.Id, form, research->Up, research->Melt + addMelt);
        return profile->ToStringMelt();
    }

    std::string ServerComponentsExt::ToStringMelt(const PlayerAlly& ally, int addMelt)
    {
        const auto profile = ally.GetMobType().CombatProfile();
        // The same preview for an ally, based on his form, level and melt.
        profile->AddForceToAlly(ally.Form, ally.Lvl, ally.Melt + addMelt);
        return profile->ToStringMelt();
    }

    EnemyProfile* ServerComponentsExt::SpawnNeitralAlly(const MobType& ally, Vector3 position, Quaternion rotation)
    {
        // No prefab is logged and answered with null, so the caller has to check before using the
        // result.
        const auto* original = PrefabExt::GetPrefab(ally);
        if (!original)
        {
            CLog::Error("ally prefab == null");
            return nullptr;
        }
        // The ally becomes a sibling of the player's object, not its child, so he does not move
        // along with the player.
        auto* parent = PlayerLinks::PlayerTransform->GetObject().Parent();
        return Clone(original, {.Parent = parent, .Position = position, .Rotation = rotation});
    }

    // ---- daily tasks ----

    bool ServerComponentsExt::CanComplete(const Daylik& daylik)
    {
        return Ask("CanComplete", daylik, [&] { return daylik.CanComplete(PlayerModel::Params); });
    }

    bool ServerComponentsExt::CanUskor(const Daylik& daylik)
    {
        // Strictly more than 0.8 is needed. When the rule throws, Ask answers 0 and the result is
        // false.
        return Ask("GetCompleteCoef", daylik, [&] { return daylik.GetCompleteCoef(PlayerModel::Params); }) > AlmostDone;
    }

    // ---- players and their parties ----

    bool ServerComponentsExt::IsMainPlayer(const ChatUserResult& user)
    {
        return user.Id == PlayerModel::Id();
    }

    bool ServerComponentsExt::IsMainPlayer(const OperationParty* party)
    {
        // A missing party is compared as an empty id, so null may be passed.
        return (party ? party->PlayerId : "") == PlayerModel::Id();
    }

    void ServerComponentsExt::SetShown(const OperationParty& party)
    {
        // The key has the time of forming besides the player's id, so a new party of the same
        // player starts with no watched round. For one party only the latest round is kept.
        shownRounds[{party.PlayerId, party.InitTime}] = party.Raund;
    }

    bool ServerComponentsExt::IsShown(const OperationParty& party)
    {
        const auto shown = shownRounds.find({party.PlayerId, party.InitTime});
        // A party that was never watched counts as watched up to round 0, so one still in round 0
        // has nothing left to show. With Raund 3 and a stored 2 the answer is false until SetShown
        // is called.
        return (shown == shownRounds.end() ? 0 : shown->second) == party.Raund;
    }

    bool ServerComponentsExt::IsTimeToShow(const OperationParty& party, int secondsToRoundEnd)
    {
        // Both limits are exclusive: anybody's party is due at 9 seconds but not at 10, the
        // player's own at 119 but not at 120. A fight already watched is due at any time.
        return secondsToRoundEnd < AlmostOver || IsShown(party) ||
               (secondsToRoundEnd < OwnPartyBefore && IsMainPlayer(&party));
    }

    Ref<OperationParty> ServerComponentsExt::GetToShow(const Ref<OperationParty>& party)
    {
        // Without a recorded fight there is no earlier state to show, so the argument comes back
        // as it is, null included.
        if (!party || party->IsDisable || !party->FightHistory || !party->FightHistory->Party)
            return party;
        const auto& operations = PlayerModel::I->Operations;
        if (IsTimeToShow(*party, Times::GlobalSecondsFromNow(operations ? operations->NextRound : 0)))
            return party;

        // Until its time comes, the party is shown as its fight history has it, so the outcome is
        // not given away early. The fields set below are taken from the present party, and the
        // rest stays as in the history.
        auto before = party->FightHistory->ToParty();
        before->WinSeria = party->WinSeria;
        before->Result = party->Result;
        before->Time = party->Time;
        before->Prev = party->Prev;
        before->Next = party->Next;
        return before;
    }
}
