// What is shown over a building, and what a tap on it does.

#include "client/base/buildings/BuildingFrontController.h"
#include "client/base/buildings/BuildingList.h"
#include "client/base/landing/CapsuleManager.h"
#include "client/base/windows/DefenceUIController.h"
#include "client/battle/units/Person.h"
#include "client/core/Dock.h"
#include "client/core/player/PlayerModel.h"
#include "client/core/server/ServerComponentsExt.h"
#include "client/toolkit/CacheAny.h"
#include "client/toolkit/PlayerLinks.h"
#include "client/toolkit/SceneComponentsExt.h"
#include "client/toolkit/looks/Materials.h"
#include "client/toolkit/looks/MeshHolder.h"
#include "client/ui/UIObjects.h"
#include "client/ui/floats/UIImages.h"
#include "client/ui/world/UIPlayController.h"

namespace Trelvane::Client
{
    // ---- marks ----

    bool BuildingFrontController::HasPick(EPicType pic) const
    {
        return std::ranges::find(NowPics, pic) != NowPics.end();
    }

    // Adds without looking for a copy, so a mark added twice stands in NowPics twice and has to be
    // taken twice. Callers that may repeat themselves use AddPickIfNoExist.
    void BuildingFrontController::AddPick(EPicType pic)
    {
        NowPics.push_back(pic);
        UpdatePics();
    }

    void BuildingFrontController::AddPickIfNoExist(EPicType pic)
    {
        if (!HasPick(pic))
            AddPick(pic);
    }

    // Takes the first copy only and tells whether there was one. The redraw is left to the caller,
    // so ChangePick can swap two marks with a single UpdatePics.
    bool BuildingFrontController::TakePick(EPicType pic)
    {
        const auto found = std::ranges::find(NowPics, pic);
        if (found == NowPics.end())
            return false;
        NowPics.erase(found);
        return true;
    }

    void BuildingFrontController::RemovePick(EPicType pic)
    {
        if (TakePick(pic))
            UpdatePics();
    }

    // The new mark is added even when the old one was not there.
    void BuildingFrontController::ChangePick(EPicType old, EPicType now)
    {
        TakePick(old);
        AddPick(now);
    }

    void BuildingFrontController::UpdatePics()
    {
        // Marks that come while the world's screen is away are shown when it is back.
        hasUnshownPics_ = !UIImages::I;
        // A building that is leaving is not drawn again, though NowPics still changes.
        if (UIImages::I && !isLeaving_)
            UIImages::I->ShowFloatInfo(*this, false, false);
    }

    // ---- selection and taps ----

    void BuildingFrontController::Select(const Ref<Material>& tint, ButtonControllerE action)
    {
        // NowBcSelect is the only record of which mark the earlier selection added, so that mark
        // must go before the field is overwritten below.
        TakePick(ServerComponentsExt::ToPic(NowBcSelect));
        if (action == ButtonControllerE::Upgrade || action == ButtonControllerE::Build)
            AddPick(ServerComponentsExt::ToPic(action));
        NowBcSelect = action;
        Person->SetMaterial(tint);
    }

    void BuildingFrontController::UnSelect()
    {
        if (NowBcSelect == ButtonControllerE::None)
            return;
        // The exchange clears NowBcSelect before RemovePick redraws, while ToPic still gets the
        // old action. Whoever reads the selection during the redraw finds None.
        RemovePick(ServerComponentsExt::ToPic(std::exchange(NowBcSelect, ButtonControllerE::None)));
        ResetLook();
        if (!Building->IsBuild())
            return;
        auto& meshes = GetObject().GetOrAddComponent<MeshHolder>(); // a rising one has a look of its own
        meshes.DissolveBuildActivate(false);
        // Comes after ResetLook, which has just changed the material; the dissolve then follows
        // the present health.
        meshes.SetDissolveCoef(Building->HP);
    }

    // The reset comes first and the ebonit is laid over it. In the other order a building that is
    // Off would lose its special look whenever a selection ends.
    void BuildingFrontController::ResetLook()
    {
        Person->ResetMaterial();
        if (Building->State == EBuildingState::Off) // nanites hold it
            Person->SetMaterial(Materials::I->TerraEbonit);
    }

    void BuildingFrontController::OnClick()
    {
        constexpr float swell = 1.03F, seconds = 0.2F;

        SceneComponentsExt::DOScaleAnimationSaveScale(GetTransform(), 1, swell, seconds);
        if (!PlayerLinks::IsBattle && UIImages::I)
            UIImages::I->ShowFloatInfo(*this, true, true);
        // Runs for each tap, in battle too, where the float info above is left out.
        OnBuildingClick();
    }

    // The selection set by Select decides what happens: Select opens the shop at this building,
    // Upgrade starts the upgrade, Build repairs by gold. If the matching condition fails, as for
    // Select on a building that cannot be upgraded, the tap does nothing more.
    void BuildingFrontController::Action_Click()
    {
        LOG(Info, fmt::format("Building click: {0} - {1}", Building->ToString(), NameOf(NowBcSelect)));
        if (NowBcSelect == ButtonControllerE::Select && Building->CanUpgrade())
            CopyToBuild();
        else if (NowBcSelect == ButtonControllerE::Upgrade)
            BuildingList::I().StartUpgrade(Building);
        else if (NowBcSelect == ButtonControllerE::Build && IsDamaged())
        {
            RepairByGold(*PlayerModel::I->Player);
            // The selection is dropped and made again only after the repair call, so it starts
            // from the state that call leaves.
            CapsuleManager::I->UnSelect();
            CapsuleManager::I->SelectToRepair();
        }
    }

    void BuildingFrontController::CopyToBuild()
    {
        constexpr float windowSettles = 0.2F;

        const bool isEconomy = Building->GetGroupType() == EBuildingGroup::Upgrades;
        UIPlayController::I->ShowShopWithCategory(isEconomy ? ESubScreen::ShopEconomy : ESubScreen::ShopDefence);
        const auto window = UIObjects::Defence();
        window->EnableGroup(Building->Id);
        window->OnLeftRightClick(0);
        CapsuleManager::I->UnSelect();
        // The buttons come on 0.2 seconds after the window opens. The lambda holds its own copy of
        // window and not this, so it does not need the building's view to be there still.
        Dock::SetDelay(window, windowSettles, [window] { window->ControlButtonsOn(); });
    }

    // ---- upgrades ----

    void BuildingFrontController::CheckUpgrade()
    {
        if (Building->CanUpgrade())
            ShowUpgrade(GetUpgradeTime() > 0);
    }

    // While an upgrade runs, CanUpgrade is false and the UskorUp mark shows for seven seconds.
    // Otherwise the mark goes at once and CanUpgrade follows the building.
    void BuildingFrontController::ShowUpgrade(bool upgradingNow)
    {
        constexpr float markStays = 7;

        CanUpgrade = !upgradingNow && Building->CanUpgrade();
        if (!upgradingNow)
            return RemovePick(UskorUp);
        AddPickIfNoExist(UskorUp);
        // Harmless if the mark has gone by then, since RemovePick ignores a mark it does not find.
        Dock::SetDelay(this, markStays, [this] { RemovePick(UskorUp); });
    }

    // LastUpgrade is the moment the upgrade ends, not when it began: 1000 with Now at 940 leaves
    // 60. Once that moment has passed the result is zero or negative, which CheckUpgrade takes as
    // not running.
    int BuildingFrontController::GetUpgradeTime() const
    {
        return ServerComponentsExt::GetResearch(*Building)->LastUpgrade - Times::Now;
    }

    // ---- energy lines ----

    void BuildingFrontController::AddLine(const Common::Building& target)
    {
        constexpr float slack = 0.5F, lift = 0.03F, flat = 90;
        struct Way
        {
            Vector3 Step;
            float Turn;
        };

        const auto from = GetTransform().Position(), to = ServerComponentsExt::GetPosition(target);
        const float distance = Vector3::Distance(from, to) - slack;
        // The X axis wins only when nearly the whole distance lies along it. From (0, 0) to (4, 0)
        // the distance is 4 - 0.5 = 3.5, and 0 < 4 - 3.5 holds, so the line goes Right with turn
        // 180. From (0, 0) to (3, 3) it is about 3.74, neither X test holds, and the line goes
        // Forward with turn 90.
        const auto way = from.X > to.X + distance   ? Way{-Vector3::Right, 0}
                         : from.X < to.X - distance ? Way{Vector3::Right, 180}
                         : from.Z > to.Z            ? Way{-Vector3::Forward, 270}
                                                    : Way{Vector3::Forward, from.Z < to.Z ? 90.0F : 270.0F};
        // The line starts one step from the building towards the target, 0.03 above it, and the 90
        // degrees around X lay it flat.
        _lines.emplace_back(Clone(CacheAny<Object>::Load("Prefabs/Buildings/EnergyLine"),
                                  {.Parent = &GetObject(),
                                   .Position = from + way.Step + Vector3::Up * lift,
                                   .Rotation = Quaternion::Euler({flat, way.Turn, 0})}));
    }

    void BuildingFrontController::ClearLines()
    {
        SceneComponentsExt::DestroyAndClear(_lines);
    }
}
