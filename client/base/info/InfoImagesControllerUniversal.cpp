/*
 * Fills the floating panel over a building and keeps it current. Init ties the panel to a
 * building, picks between the full form and signs alone, and sets the time the full form ends;
 * Show then rebuilds the contents from the building's present state. Each rebuild starts counting
 * at zero, lets Fill append items one after another, and has Arrange drop the surplus and size the
 * frame; with nothing to show, the panel closes. Items are kept in Images and reused between
 * rebuilds, so ImagesCount is both the number shown so far and the index of the next one. Several
 * tap actions rely on that index being taken before their item is added.
 */
#include "client/base/info/InfoImagesControllerUniversal.h"

#include "base/Records.h"
#include "client/base/buildings/BuildingExt.h"
#include "client/base/buildings/BuildingFrontController.h"
#include "client/base/buildings/HarvesterController.h"
#include "client/base/info/BuildInfoController.h"
#include "client/core/player/PlayerModel.h"
#include "client/core/server/GameClient.h"
#include "client/core/server/ServerComponentsExt.h"
#include "client/core/server/ServerController.h"
#include "client/socialmap/ImageInformerController.h"
#include "client/toolkit/PlayerLinks.h"
#include "client/toolkit/RaycastExt.h"
#include "client/toolkit/audio/AudioCollection.h"
#include "client/toolkit/looks/Colors.h"
#include "client/toolkit/looks/ImageExt.h"
#include "client/toolkit/looks/PrefabExt.h"
#include "client/toolkit/looks/Sprites.h"
#include "client/ui/OuterCanvases.h"
#include "client/ui/ReplyWait.h"
#include "client/ui/UIObjects.h"
#include "client/ui/floats/ClearOfPanels.h"
#include "client/ui/floats/FloatPlace.h"
#include "client/ui/floats/UIImages.h"
#include "client/ui/world/UIPlayController.h"
#include "common/equipment/combat/EVisualEffect.h"
#include "common/player/PlayerOptions.h"
#include "common/protocol/EServerCommand.h"
#include "common/terra/buildings/BuildingComand.h"
#include "common/terra/buildings/BuildingType.h"
#include "common/terra/buildings/CapsulesConstants.h"
#include "common/terra/buildings/Construction.h"
#include "common/terra/buildings/IBuildingUse.h"
#include "common/texts/TextResource.h"
#include "common/util/EnumsExtensions.h"
#include "platform/device/Screen.h"
#include "platform/physics/Physics.h"
#include "platform/world/Camera.h"

namespace Trelvane::Client
{
    RECORDS(InfoImagesControllerUniversal)

    using Panel = InfoImagesControllerUniversal;

    namespace
    {
        constexpr Vector3 OverTheRoof{0, 2, 0};

        // Where its figures hang. Of a large one at the screen's edge he may see only the part that he has tapped.
        Vector3 FindHook(const BuildingFrontController& building)
        {
            const auto foot = building.GetTransform().Position();
            const auto* camera = Camera::Main();
            if (!camera || camera->IsOnScreen(foot + OverTheRoof))
                return OverTheRoof;
            const auto tapped = Physics::Cast(RaycastExt::RaycastGetMouseRay());
            // The hit counts only when the ray lands on an object below this building. Subtracting
            // the foot turns the world point into an offset: a foot at (10, 0, 4) and a tap at
            // (11, 1, 4) give (1, 1, 0).
            return tapped && tapped->GetObject().IsBelow(building.GetObject()) ? tapped->Point - foot : OverTheRoof;
        }
    }

    void Panel::OnWake()
    {
        // The first slot is the template itself, not a clone. Arrange runs only with at least one
        // item, so its trimming never reaches this slot and AddImages can go on copying it.
        Images = {Health};
    }

    void Panel::Init(BuildingFrontController& bfc, bool showAll)
    {
        Building = &bfc;
        ShowAll = showAll;
        // A flag's time never runs out, so it keeps its full form. For others the time is
        // absolute: an InfoCloseTime of 8 set at second 100 gives 108.
        CloseTime = bfc.Building->IsFlag()
                        ? std::numeric_limits<float>::max()
                        : Times::TimeFromStartup + static_cast<float>(PlayerModel::I->Options->InfoCloseTime);
        // Move has to come before the next line, which uses the WorldPlace without a check: it
        // floats the panel when there is no such component yet.
        Move();
        GetComponent<WorldPlace>()->Offset = ShowAll ? FindHook(bfc) : OverTheRoof;
        Show();
    }

    void Panel::Move()
    {
        if (!Building)
            return Close();
        if (!GetComponent<WorldPlace>())
            FloatOver(*this, &Building->GetTransform(), OverTheRoof);
    }

    void Panel::Close()
    {
        // Removal goes through UIImages, which owns the list of panels; when it has no instance,
        // nothing is done.
        if (UIImages::I)
            UIImages::I->Remove(*this);
    }

    // ---- filling it ----

    void Panel::Show()
    {
        if (!Building)
            return Close();
        const auto b = Building->Building;
        // SetActive is called only when the answer changes. IsActive remembers the terra alone, so
        // it can stay true while the trap case below has hidden the object.
        if (const bool isHere = b->IsOnTerra(PlayerLinks::PlayerMapPos()); isHere != IsActive)
            SetActive(IsActive = isHere);
        if (!IsActive)
            return;
        // A repaired building may still carry its repair mark. The return matters: removing the
        // mark already triggers a redraw, and going on would fill the panel a second time.
        if (Building->HasPick(EPicType::Repair) && !Building->IsDamaged())
            return Building->RemovePick(EPicType::Repair); // which draws the panel anew

        // Hidden, but there: it reminds the player until he taps the trap again or the trap has caught somebody.
        if (b->Id == EBuilding::ZTrap && b->IsAlternative())
        {
            PlayerLinks::ShowReplica(TextResource::ЛовушкаУжеАктивирована);
            return SetActive(false);
        }
        // Reached with IsActive true but the object off, as after the trap case has hidden the
        // panel and the trap is no longer in that state. The panel is then closed instead of being
        // filled unseen.
        if (!GetObject().IsActiveSelf())
            return Close();

        // Only the counter is reset. The old items stay in Images, so the Show overloads can reuse
        // them, and Arrange removes those left over.
        ImagesCount = 0;
        if (Fill(b))
            Arrange();
        else
            Close();
    }

    // Answers whether at least one item was added; on false the caller closes the panel. A
    // transport ship adds none and so ends up closed.
    bool Panel::Fill(Model b)
    {
        constexpr float readingTime = 10;

        if (b->Id == EBuilding::ZTrap)
        {
            ShowSelectCollection(b, BuildingTypeZTrap::CollectionNeed);
            if (ImagesCount == 0)
                PlayerLinks::ShowReplica(TextResource::НаСкладахНеДостаточноМатериалов);
        }
        else if (b->Id != EBuilding::TransportShip) // which has a widget of its own
        {
            if (ShowAll)
                ShowMainInfo();
            if (!Building->IsLocal)
                ShowButtons();
            if (ShowAll)
                Show("", Sprites::Get(&Sprites::Info),
                     [this, b]
                     {
                         UIObjects::BuildInfo()->Show(*b, *this);
                         // Each tap adds to the closing time instead of restarting it, so the full
                         // form outlasts the reading: 108 becomes 118, and 128 after a second tap.
                         CloseTime += readingTime;
                     })
                    .Button->GetObject()
                    .Name = "About";
        }
        return ImagesCount > 0;
    }

    void Panel::Arrange()
    {
        constexpr int longestRow = 7, uprightRow = 4, edge = 10; // upright, more would cover the hero beside them

        RemoveImagesAfter(ImagesCount);
        const auto [width, height] = Screen::Size();
        // Divisions round up. Nine items on an upright screen take (9 + 3) / 4 = 3 rows of 3; on a
        // wide one they take 2 rows of (9 + 1) / 2 = 5, and the frame is 5 * 90 + 10 = 460 by 110
        // + 90 = 200. With no items an upright screen would give 0 rows and a division by zero
        // below, which is why Arrange runs only after Fill has returned true.
        const int rows = height > width              ? (ImagesCount + uprightRow - 1) / uprightRow
                         : ImagesCount <= longestRow ? 1
                                                     : 2;
        const int columns = (ImagesCount + rows - 1) / rows;
        ThisRect->SetSize({static_cast<float>(columns * Size + edge), static_cast<float>(Height + (rows - 1) * Size)});
        ThisImage->SetEnabled(ShowAll);
        auto& place = *GetComponent<WorldPlace>();
        // The full form may spread over the free part of the outer canvas, while signs alone are
        // held within the panel's own parent.
        place.Within = ShowAll ? OuterCanvases::I->Free.Get() : GetObject().Parent()->GetComponent<Rectangle>();
        place.Shift = {};
        auto& room = GetObject().GetOrAddComponent<ClearOfPanels>();
        room.IsWords = ShowAll;
        room.IsBadge = !ShowAll; // signs alone are small, and belong on their building
        // Time running out does not close the panel. This comes after the layout, so the current
        // drawing keeps its figures and the next Show draws the signs only.
        if (CloseTime < Times::TimeFromStartup)
            ShowAll = false;
    }

    void Panel::AddImages(int count)
    {
        // A clone starts as a copy of the first item, whatever that shows just then. The caller
        // must therefore set everything that differs, as Show does with text, sprite, colour and
        // name.
        while (std::ssize(Images) < count)
            Images.emplace_back(Clone(Health, {.Parent = &ThisRect->GetObject()}));
    }

    void Panel::RemoveImagesAfter(int count)
    {
        for (; std::ssize(Images) > count; Images.pop_back())
        {
            // Switched off first, so that the item is out of sight even if its destruction takes
            // effect later.
            Images.back()->SetActive(false);
            Images.back()->DestroyObject();
        }
    }

    // ---- items ----

    Panel::Item& Panel::Show(const std::string& val, Color color, const Ref<Sprite>& sprite, Action onClick)
    {
        // Has to be worked out before the counter grows. With 3 items kept and 2 shown so far, the
        // third is a reused one; with 3 kept and 3 shown, a fourth must be cloned.
        const bool isNew = std::ssize(Images) == ImagesCount;
        AddImages(++ImagesCount);
        auto& item = *Images[static_cast<size_t>(ImagesCount - 1)];
        if (!isNew && item.InfoImage->Sprite != sprite)
            item.Button->RestFor(); // what was tapped here is done, and the next deed has moved up
        const auto words = onClick ? Colors::TRYellow : Color::White;
        // Many actions capture a bare this, hence the guard tied to the panel's lifetime. Without
        // an action the item gets nullptr, which also clears whatever a reused item did before.
        item.Show(val, sprite, words, onClick ? Lifetime(this).Guard(std::move(onClick)) : nullptr);
        item.InfoImage->Color = color;
        // A reused item still bears its old name and perhaps a subtext, so both are reset here.
        // Callers that want another name or the subtext set them on the returned item.
        item.Button->GetObject().Name = "Tap";
        if (item._subtext)
            item._subtext->SetActive(false);
        return item;
    }

    Panel::Item& Panel::Show(const std::string& val, const Ref<Sprite>& sprite, Action onClick)
    {
        return Show(val, Color::White, sprite, std::move(onClick));
    }

    Panel::Item& Panel::Show(const std::string& val, EPicType pic, Action onClick)
    {
        auto& item = Show(val, ImageExt::GetSprite(pic), std::move(onClick));
        item.Button->GetObject().Name = NameOf(pic);
        return item;
    }

    void Panel::Show(float val, bool isUpped, EPicType pic, bool procent)
    {
        constexpr float least = 0.001F, percent = 100;

        // Values within 0.001 of zero add no item. A fraction of 0.15 with procent set reads
        // "15%"; a plain 2.5 reads "2.5".
        if (std::abs(val) > least)
            Show(procent ? fmt::format("{0:.0f}%", val * percent) : fmt::format("{0}", val),
                 isUpped ? Color::Yellow : Color::White, ImageExt::GetSprite(pic));
    }

    Panel::Action Panel::SendAndClose(Model b, EBuildingComand comand)
    {
        // The parameter b is a reference, but capturing it by copy stores a Ref of its own, so the
        // action can run long after this call has returned.
        return Lifetime(this).Guard(
            [this, b, comand]
            {
                ServerController::Game->SendBuildingComand(b, comand);
                Close();
            });
    }

    // Until the answer the item shows the price of what was just bought: a second tap would pay the next one.
    Panel::Action Panel::SendAndWait(Model b, EBuildingComand comand)
    {
        // The index is taken now, before the item exists, so this must be called while building
        // the arguments of Show: with two items shown it is 2, the third. By the time of the tap
        // or the reply the panel may be gone or the list shorter, hence the checks in both places.
        return [panel = Link(this), index = static_cast<size_t>(ImagesCount), b, comand]
        {
            ServerController::Game->SendBuildingComand(b, comand);
            if (panel && index < panel->Images.size())
                ReplyWait::Begin(*panel->Images[index]->Button, OperationCode::BuildingAction,
                                 [panel](bool)
                                 {
                                     if (panel)
                                         panel->Show();
                                 });
        };
    }

    Panel::Action Panel::UseAndWait(Action use)
    {
        // Takes its index in the same way as SendAndWait, but hands the deed to ReplyWait to run
        // instead of sending it first.
        return [this, index = static_cast<size_t>(ImagesCount), use = std::move(use)]
        { ReplyWait::During(*Images[index]->Button, OperationCode::UseBonus, use); };
    }

    // ---- what waits on the building ----

    void Panel::ShowButtons()
    {
        const auto b = Building->Building;
        std::set<EPicType> shown; // a selection may add a mark that is there already
        // Items follow the order of the marks in NowPics, and marks not named in the switch get no
        // item.
        for (const auto pic : Building->NowPics)
            if (shown.insert(pic).second)
                switch (pic)
                {
                case EPicType::Uskor: ShowUpgrade(b); break;
                case EPicType::Repair: ShowRepair(b, *PlayerModel::I->Player); break;
                case EPicType::Gold: ShowGold(b, pic); break;
                case EPicType::Element: Show("1", pic, [b] { TakeLoot(b, EBuildingComand::TakeElement); }); break;
                case EPicType::AllyAdd: ShowAddAlly(); break;
                case EPicType::DronAdd: ShowAddDron(); break;
                case EPicType::Use:
                    if (!ShowAll) // its figures have it already
                        ShowUse(b);
                    break;
                case EPicType::UpgradeCost:
                    if (!ShowAll && Building->CanUpgrade)
                        Show(std::to_string(b->GetUpgradeGoldCost()), pic, [this] { Building->Action_Click(); });
                    break;
                default: break;
                }
    }

    void Panel::ShowUpgrade(Model b)
    {
        const auto hurry = [b] { ServerController::Game->SendBuildingComand(b, EBuildingComand::UpgradeSpeedup); };
        // The command is not sent here: it goes to DoUskor as a callback, together with the bonus
        // to be spent.
        Show(Times::ToTimeStringHS(Building->GetUpgradeTime()), EPicType::Uskor,
             UseAndWait([hurry] { UIPlayController::I->DoUskor(EBonus::UskorUp, hurry, true); }));
    }

    void Panel::ShowRepair(Model b, const Player& p)
    {
        if (PlayerModel::IsTutorialStart())
            return;
        const auto cost = Construction::GetRepairCost(*b, p);
        const auto repair = [this] { Building->RepairByGold(*PlayerModel::I->Player); };
        // For gold the repair sign itself carries the price. For another currency the sprite is
        // that currency's, so the player sees what he pays with; such an item keeps the name
        // "Tap".
        if (cost.Currency == ECurrency::Gold)
            Show(std::to_string(cost.Ammount), EPicType::Repair, repair);
        else
            Show(std::to_string(cost.Ammount), ImageExt::GetSprite(cost.Currency), repair);
    }

    void Panel::ShowGold(Model b, EPicType pic)
    {
        constexpr float least = 5;

        // Below 5 the item only informs: 4.2 reads "4" in white and has no action, while 12.6
        // reads "13" in yellow and takes the gold when tapped.
        Show(
            fmt::format("{0:.0f}", b->GetEnergy()), pic,
            b->GetEnergy() < least ? Action() : [b] { TakeLoot(b, EBuildingComand::TakeGold); });
    }

    void Panel::TakeLoot(const Ref<Common::Building>& b, EBuildingComand comand)
    {
        constexpr float glitter = 5;

        ServerController::Game->SendBuildingComand(b, comand);
        const auto* view = BuildingExt::GetView(*b);
        // A harvester runs its own collecting, so the common effect and sound are skipped for it.
        // They do play when the building has no view, because the position comes from the building
        // itself.
        if (auto* harvester = view ? view->GetComponent<HarvesterController>() : nullptr)
            return harvester->TakeoffAndCollectMoney();
        PrefabExt::ShowEffect(EVisualEffect::Loot, ServerComponentsExt::GetPosition(*b), glitter);
        AudioCollection::LootSound();
    }

    void Panel::ShowAddAlly()
    {
        if (auto& allies = PlayerModel::I->TerraPlayer->Allies; !allies.Allies.empty())
            ShowResourceAdd(allies.AddByTime(false), allies.NextAdd, EPicType::AllyAdd, EServerCommand::TakeAlly);
    }

    void Panel::ShowAddDron()
    {
        auto& drones = PlayerModel::I->TerraPlayer->Drons;
        ShowResourceAdd(drones.AddByTime(*PlayerModel::I->Player, false), drones.NextAdd, EPicType::DronAdd,
                        EServerCommand::TakeDron);
    }

    void Panel::ShowResourceAdd(int add, int nextAdd, EPicType pic, EServerCommand cmd)
    {
        // With nothing due yet the item counts down to the next addition and cannot be tapped.
        if (add < 1)
        {
            Show(Times::ToTimeStringHS(Times::GlobalSecondsFromNow(nextAdd)), pic);
            return;
        }
        Show(fmt::format("+{0}", add), pic,
             [this, cmd, index = static_cast<size_t>(ImagesCount)]
             {
                 ServerController::Game->SendAddBonus(cmd);
                 // Switched off right after sending, so that the same addition is not asked for
                 // twice. The index was captured before Show counted this item.
                 Images[index]->Button->SetActive(false);
             });
    }

    bool Panel::ShowUse(Model b)
    {
        const auto* use = b->Type()->GetUse();
        if (!use)
        {
            Log::Error("ShowUse use == null:" + b->ToString());
            return false;
        }
        if (b->GetSynergyAlternative() == 0)
            return false;
        // While a reload runs, its countdown stands in place of the product, so the use cannot be
        // tapped early.
        if (ShowReload(b))
            return true;

        const auto made = use->GetResult(*b, PlayerModel::Params).value_or(AnyItem());
        // After send the action relies on its own copies of b and made, and not on the panel,
        // which send has just closed.
        Show(std::to_string(made.Count), ImageExt::GetSprite(made),
             [b, made, send = SendAndClose(b, EBuildingComand::SuperUse)]
             {
                 send();
                 if (b->Id == EBuilding::STeplica)
                     AudioCollection::PlaySoundTriggerGet(EnumsExtensions::GetTrigger(made.GetCollection()));
                 else
                     AudioCollection::BlackSquare();
             });
        return true;
    }

    bool Panel::ShowReload(Model b)
    {
        // Without E there is nothing to wait for and the answer is 0. Zero and negative times both
        // mean ready, and the false returned then lets ShowUse offer the product.
        const int left = !b->E                           ? 0
                         : b->Id == EBuilding::SSpherite ? CapsulesConstants::GetSuperTimeToReload(*b)
                                                         : Times::GlobalSecondsFromNow(b->E->Last);
        if (left <= 0)
            return false;
        Show(Times::ToTimeStringHS(left), ImageExt::GetSprite(ECurrency::Time));
        return true;
    }
}
