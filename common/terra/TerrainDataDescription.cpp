/*
 * Keeps the state of one map cell: its template, owner, enemy force, triggers and scene edits.
 * SetId ties Id, the terra type T and the cached template together, and Type() looks the template
 * up on first use; the questions about special land, start position and cubes go through it. The
 * owner setters keep Owner and ITC in step, but differ in whether they note the capture time.
 * Triggers and scene edits pass through methods that also set up their timers, create the edit
 * store or count destroyed nodes.
 */
#include "common/terra/TerrainDataDescription.h"

#include <algorithm>

#include <fmt/format.h>

#include "common/player/MainConstants.h"
#include "common/player/Player.h"
#include "common/player/Times.h"
#include "common/protocol/Serialization.h"
#include "common/protocol/requests/TerraChangeCommand.h"
#include "common/quests/goals/EMainTarget.h"
#include "common/terra/TerraBoss.h"
#include "common/terra/TerraChanges.h"
#include "common/terra/TerraRewards.h"
#include "common/terra/TerraTrigger.h"
#include "common/terra/buildings/Building.h"
#include "common/terra/generation/MapTerraInfoForGeneration.h"
#include "common/terra/positions/PositionExt.h"
#include "common/util/CollectionsExtensions.h"
#include "common/util/StringExtensions.h"

namespace Trelvane::Common
{
    namespace
    {
        // Only the first text is folded to lower case, so the second must be given in lower case
        // already. The unsigned char matters because std::tolower is undefined for negative
        // values.
        bool ContainsAnyCase(std::string_view text, std::string_view lowerCase)
        {
            const auto isSame = [](unsigned char a, char b) { return std::tolower(a) == b; };
            return !std::ranges::search(text, lowerCase, isSame).empty();
        }
    }

    // Change the id through here: a bare write to Id would leave T and the cached template of the
    // former id.
    void TerrainDataDescription::SetId(const std::string& id)
    {
        Id = id;
        T = GetTerraType(id);
        type_ = nullptr;
    }

    // The order of the tests decides when several fit: an id with both "Tunnel" and "999" is a
    // Tunnel, and "Silver_999" is a Dummy. Only the silver test ignores case.
    ETerraType TerrainDataDescription::GetTerraType(std::string_view id)
    {
        if (id.empty())
            return ETerraType::Start;
        if (id.find("Tunnel") != std::string_view::npos)
            return ETerraType::Tunnel;
        if (id.find("999") != std::string_view::npos)
            return ETerraType::Dummy;
        return ContainsAnyCase(id, "silver") ? ETerraType::Silver : ETerraType::Terra;
    }

    // The result belongs to the cell's cache, so do not keep the reference across SetId or Copy,
    // which drop it.
    const MapTerraInfoForGeneration& TerrainDataDescription::Type() const
    {
        if (!type_)
            type_ = TerraInfoList::Find(Id);
        if (!type_)
        {
            // Ids come from other machines as well: a strange one is not an error here.
            auto bare = MakeRef<MapTerraInfoForGeneration>();
            // Apart from the id this template has default values. It is cached like a found one,
            // so the catalogue is not searched again until the id changes.
            bare->Id = Id;
            type_ = bare;
        }
        return *type_;
    }

    Result<TerrainDataDescription> TerrainDataDescription::Load(std::string_view text)
    {
        return Serialization::FromJson<TerrainDataDescription>(text);
    }

    void TerrainDataDescription::Copy(const TerrainDataDescription& source)
    {
        // Goes through SetId so that T and the cached template follow the new id. CaptureTime,
        // State, TL, Special, NextUse and the restore rate are left as they are in this cell.
        SetId(source.Id);
        R = source.R;
        X = source.X;
        Y = source.Y;
        ITC = source.ITC;
        Owner = source.Owner;
        TB = source.TB;
        TV = source.TV;
        Changes = source.Changes;
        Rewards = source.Rewards;
        Triggers = source.Triggers;
        Gold = source.Gold;
        Elements = source.Elements;
        Crashed = source.Crashed;
        Collections = source.Collections;
    }

    // The target is a new cell, so whatever Copy leaves out has its default here: CaptureTime is 0
    // and IsUsed() says no.
    Ref<TerrainDataDescription> TerrainDataDescription::CopyFrom(const TerrainDataDescription& source)
    {
        auto cell = MakeRef<TerrainDataDescription>();
        cell->Copy(source);
        return cell;
    }

    std::string TerrainDataDescription::StringCoordinates() const
    {
        return fmt::format("{0}-{1}", X, Y);
    }

    TerraPos TerrainDataDescription::RotatePoint(const TerraPos& p) const
    {
        return p.RotatePoint(R);
    }

    TerraPos TerrainDataDescription::GetStartPos() const
    {
        CLOG(Info, "GetStartPos: " + ToString());
        const auto centre = PositionExt::GetCentrTerraPos(GetPosition());
        const auto& start = Type().Start;
        // The template gives its start relative to the centre of the unturned piece, so it is
        // turned by R before the centre is added. Without a start the centre itself serves.
        return start ? centre + RotatePoint(*start) : centre;
    }

    std::string TerrainDataDescription::ToString() const
    {
        return fmt::format("{0} [{1}, {2}], owner={3}", Id, X, Y, Owner);
    }

    // In force: SetOwnerCapture, which notes the time.
    void TerrainDataDescription::SetOwner(const Player* player)
    {
        ITC = player != nullptr;
        Owner = player ? player->_id : std::string();
    }

    // With null the cell ends up without an owner, yet the time is still noted, so IsUsed() holds
    // afterwards.
    void TerrainDataDescription::SetOwner(const TerraBoss* boss)
    {
        ITC = false;
        Owner = boss ? boss->GetIdOwner() : std::string();
        CaptureTime = Times::Now;
    }

    void TerrainDataDescription::SetOwnerCapture(const std::string& owner)
    {
        // Owner may be a player's id or a boss's name, so the flag is derived from the text
        // itself.
        ITC = MainConstants::IsPlayer(owner);
        Owner = owner;
        CaptureTime = Times::Now;
    }

    // CaptureTime stays, so a cell that was once captured still counts as used.
    void TerrainDataDescription::UnsetOwner()
    {
        ITC = false;
        Owner.clear();
    }

    int TerrainDataDescription::Cubes() const
    {
        constexpr std::string_view locked = "_Bunker"; // below the same land, whose row has its blocks
        // For a Bunker cell "Forest_Bunker" the suffix is cut and the row of "Forest" gives the
        // count. The result of Get is used without a check, so that land must be in the catalogue.
        if (GetSpecialTerraType() == ESpecialTerra::Bunker && Id.ends_with(locked))
            return TerraInfoList::Get(Id.substr(0, Id.size() - locked.size()))->CubesCount;
        return Type().CubesCount;
    }

    ESpecialTerra TerrainDataDescription::GetSpecialTerraType() const
    {
        return Type().SpecialTerraType;
    }

    // Special land falls into three groups, explore, main and save; any other land moves no
    // target.
    EMainTarget TerrainDataDescription::GetMainTarget(bool add) const
    {
        switch (GetSpecialTerraType())
        {
        case ESpecialTerra::Microscope:
        case ESpecialTerra::Smiths:
        case ESpecialTerra::Pit:
            return add ? EMainTarget::ExploreCaptureTerraSilver : EMainTarget::ExploreLoseTerraSilver;
        case ESpecialTerra::Castle:
        case ESpecialTerra::Shop: return add ? EMainTarget::MainCaptureTerraSilver : EMainTarget::MainLoseTerraSilver;
        case ESpecialTerra::Covcheg:
            return add ? EMainTarget::SaveCaptureTerraSilver : EMainTarget::SaveLoseTerraSilver;
        default: return EMainTarget::None;
        }
    }

    bool TerrainDataDescription::IsCanBossSpawn() const
    {
        const auto type = GetSpecialTerraType();
        return type == ESpecialTerra::Castle || type == ESpecialTerra::Microscope || type == ESpecialTerra::Smiths;
    }

    bool TerrainDataDescription::IsSilverReady() const
    {
        // The comparison is strict, so the second NextUse itself is still too early. The initial 0
        // leaves a new cell ready.
        return NextUse < Times::Now;
    }

    void TerrainDataDescription::UseSilver()
    {
        NextUse = Times::After(Times::SilverTimer);
    }

    void TerrainDataDescription::RestoreValue()
    {
        constexpr float leastOfDrained = 0.3F;
        // A positive rate skips a cleared cell, which therefore stays at 0, and a full one.
        // Otherwise the value sinks only while it is above 0.3, and the last step may end a little
        // lower: at -0.01, 0.305 becomes 0.295 and then rests. The cap matters near the top: 0.999
        // + 0.0025 would pass 1.
        if (restore_ > 0 ? TV > 0 && TV < 1 : TV > leastOfDrained)
            TV = std::min(TV + restore_, 1.0F);
    }

    // Gives the first match in list order, or an empty Ref.
    Ref<TerraTrigger> TerrainDataDescription::GetTrigger(const TerraPos& pos) const
    {
        return CollectionsExtensions::Find(Triggers, [&](const auto& trigger) { return trigger->P.IsEqual(pos); });
    }

    void TerrainDataDescription::AddTrigger(Ref<TerraTrigger> trigger)
    {
        Triggers.push_back(std::move(trigger));
    }

    Ref<TerraTrigger> TerrainDataDescription::CreateTrigger(ETerraTrigger type, const TerraPos& pos)
    {
        // These kinds begin in Danger, so TryGrow never acts on them; the others start in Init and
        // have to ripen first.
        const bool isDangerous = type == ETerraTrigger::TerraGold || type == ETerraTrigger::Crystall ||
                                 type == ETerraTrigger::GoldRock || type == ETerraTrigger::Storage;
        auto trigger = MakeRef<TerraTrigger>();
        trigger->P = pos;
        trigger->Type = type;
        trigger->RT = Times::After(Times::TerraTriggerInitSeconds);
        trigger->ZT = Times::After(Times::TerraTriggerZarazaSeconds);
        trigger->Stage = isDangerous ? ETriggerStage::Danger : ETriggerStage::Init;
        AddTrigger(trigger);
        return trigger;
    }

    // An optional that holds false still tests as true, so callers must look at the value to learn
    // whether something was removed.
    std::optional<bool> TerrainDataDescription::RemoveTrigger(const Ref<TerraTrigger>& trigger)
    {
        if (Triggers.empty())
            return std::nullopt;
        return std::erase(Triggers, trigger) > 0;
    }

    // Removes every trigger within the radius, whatever its type. A count of 0 means that there
    // were triggers but none near enough.
    std::optional<int> TerrainDataDescription::RemoveTrigger(const TerraPos& pos, float radius)
    {
        if (Triggers.empty())
            return std::nullopt;
        const auto removed =
            std::erase_if(Triggers, [&](const auto& trigger) { return trigger->P.IsEqual(pos, radius); });
        return static_cast<int>(removed);
    }

    void TerrainDataDescription::RemovePlantsUnderBuild(const Building& building)
    {
        std::erase_if(Triggers,
                      [&](const auto& trigger)
                      {
                          // Only plants give way; a trigger of another type stays even under the
                          // building. The building's size serves as the radius around its
                          // position.
                          return trigger->Type == ETerraTrigger::Plant &&
                                 PositionExt::IsInRadius(trigger->P, building.GetTerraPos(),
                                                         static_cast<float>(building.GetSize()));
                      });
    }

    void TerrainDataDescription::OnChange(const TerraChangeCommand& command)
    {
        // A command without an edit must leave before the store is created and before its kind is
        // read below.
        if (!command.Change)
            return;
        // The store is made on the first edit, so Changes stays empty for an untouched cell.
        if (!Changes)
            Changes = MakeRef<TerraChanges>();
        if (command.Change->C == ETerraNodeChange::Del)
            ++Crashed;
        Changes->OnChange(command);
    }
}
