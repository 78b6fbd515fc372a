/*
 * Shows a unit's state to the person at the screen: its outline and silhouette, replaced
 * materials, health bar and speech. The outline follows the options, the unit's side and whether
 * the hero is still in his capsule, and GetOutlineColor() gives both outline and silhouette their
 * colour. The bar is made when it first has to be seen and afterwards only hidden, so
 * healthViewer_ may be empty and is tested before use. The forms of ShowReplica() all end in the
 * one that takes a colour and a time.
 */
#include "client/battle/hero/PlayerOriginal.h"
#include "client/battle/units/EnemyHealthController.h"
#include "client/battle/units/Person.h"
#include "client/core/Dock.h"
#include "client/toolkit/PlayerLinks.h"
#include "client/toolkit/looks/Colors.h"
#include "client/toolkit/looks/MeshHolder.h"
#include "client/toolkit/looks/Outliner.h"
#include "client/ui/OuterCanvases.h"
#include "client/ui/floats/UIImages.h"
#include "common/player/PlayerOptions.h"
#include "platform/world/Silhouette.h"
#include "platform/world/passes/Outline.h"

namespace Trelvane::Client
{
    namespace
    {
        constexpr float ColoredWidth = 5, BlackWidth = 3; // of outlines, in pixels
        constexpr Color DamageColor{1, 1, 1, 0.5f};
        constexpr float FlashSeconds = 0.2f;
        constexpr float ReplicaSeconds = 5, DebugReplicaSeconds = 3;
        constexpr const char* HealthBarPath = "UI/Floats/Health";

        // The hero, before he comes out.
        bool IsInCapsule(const Person& person)
        {
            // Only the main player is looked up; for anybody else the answer is no.
            const auto* hero = person.IsMainPlayer ? person.GetComponent<PlayerOriginal>() : nullptr;
            return hero && hero->IsInCapsule;
        }
    }

    // ---- outline and materials ----

    void Person::Outline()
    {
        const auto& options = PlayerOptions::I();
        // The hero is found behind trees, tents and his own buildings, too, and so are his enemies on request; who
        // stands before them covers them.
        const bool isFound = IsMainPlayer || (options.Outline && !PlayerLinks::IsFriendOf(*this));
        const bool isInside = IsInCapsule(*this);
        // Units other than turrets get a silhouette even if it stays Clear. For a turret that is
        // not to be found none is made, but one it already has is still updated, so a change of
        // the options clears it.
        auto* shape = isFound || CurPersonRace != EPersonRace::Turret ? &GetObject().GetOrAddComponent<Silhouette>()
                                                                      : GetComponent<Silhouette>();
        if (shape)
        {
            shape->Color = isFound && !isInside ? GetOutlineColor() : Color::Clear;
            shape->IsFirst = IsMainPlayer; // a giant who fights him hides him, too
        }
        // In the capsule, or with both options off, an existing outline is removed as well.
        if (isInside || (!options.Outline && !options.OutlineBlack))
            return OutlineOff();
        auto& line = GetObject().GetOrAddComponent<Platform::Outline>();
        // The coloured outline wins if both options are on: 5 pixels in OutlineAll mode. The black
        // one alone is 3 pixels wide and uses OutlineVisible.
        line.Color = options.Outline ? GetOutlineColor() : Color::Black;
        line.Width = options.Outline ? ColoredWidth : BlackWidth;
        line.Mode = options.Outline ? EOutline::OutlineAll : EOutline::OutlineVisible;
        line.SetEnabled(true);
    }

    void Person::OutlineOff()
    {
        // Takes only the outline; the silhouette stays and keeps the colour that Outline() gave
        // it.
        if (auto* line = GetComponent<Platform::Outline>())
            line->DestroyNow();
    }

    void Person::OutlineOld()
    {
        const bool isOn = PlayerOptions::I().Outline;
        // With the option off, an Outliner that exists is told so, but none is created just to be
        // switched off.
        if (auto* outliner = isOn ? &GetObject().GetOrAddComponent<Outliner>() : GetComponent<Outliner>())
            outliner->Outline(isOn, GetOutlineColor());
    }

    void Person::OutlineHit()
    {
        auto* line = PlayerOptions::I().Outline ? GetComponent<Platform::Outline>() : nullptr;
        if (!line)
            return;
        line->Mask = DamageColor;
        // The delay is tied to the outline, not to the unit, since OutlineOff() may destroy it
        // while the flash lasts.
        Dock::SetDelay(line, FlashSeconds, [line] { line->Mask = Color::Clear; });
    }

    Color Person::GetOutlineColor() const
    {
        // Asked first, so the hero gets his own colour and not that of an ally.
        if (IsMainPlayer)
            return Colors::OutlinePlayer;
        const bool isBuilding = CurPersonRace == EPersonRace::Turret;
        if (PlayerLinks::IsFriendOf(*this))
            return isBuilding ? Colors::OutlineAllyBuild : Colors::OutlineAlly;
        return isBuilding ? Colors::OutlineEnemyBuild : Colors::OutlineEnemy;
    }

    void Person::SetOutlineColor(Color color)
    {
        // Lasts until the next Outline(), which works the colour out anew. Without an outline the
        // call does nothing.
        if (auto* line = GetComponent<Platform::Outline>())
            line->Color = color;
    }

    void Person::SetMaterial(const Ref<Material>& material)
    {
        // A holder knows the meshes that it found when it woke, and a hero's change with his equipment.
        if (auto* holder = GetComponent<MeshHolder>(); holder && IsPlayer)
        {
            // The old look comes back before the holder goes, or the new holder would take the
            // replaced material for the original. The holder is destroyed at once so that
            // GetOrAddComponent() below makes a fresh one.
            ResetMaterial();
            holder->DestroyNow();
        }
        GetObject().GetOrAddComponent<MeshHolder>().SetMaterial(material);
    }

    void Person::ResetMaterial()
    {
        auto* holder = GetComponent<MeshHolder>();
        // A hero's meshes may have gone with his former equipment; the holder drops those before
        // it restores the rest.
        if (holder && IsPlayer)
            holder->ForgetGone();
        if (holder)
            holder->ResetMaterial();
    }

    // ---- the bar ----

    void Person::SetIsShowHealth(EShowHealth mode)
    {
        isShowHealth_ = mode;
        ShowHealth();
    }

    void Person::ShowHealth()
    {
        ShowHealth(GetHealthCoef());
    }

    void Person::ShowHealth(float hp)
    {
        const bool isWanted = PlayerOptions::I().ShowHealth;
        // An active unit outside the capsule is needed in every mode. ShowAlwase ignores the
        // option, Show obeys it, and Auto also waits for damage: 1 hides the bar, 0.99 shows it.
        // Hide matches none of the cases.
        const bool isShown =
            IsActive() && !IsInCapsule(*this) &&
            (isShowHealth_ == EShowHealth::ShowAlwase || (isShowHealth_ == EShowHealth::Show && isWanted) ||
             (isShowHealth_ == EShowHealth::Auto && isWanted && hp < 1));
        // Without the canvas no bar is made, and a later call tries again.
        if (isShown && !healthViewer_ && OuterCanvases::I && OuterCanvases::I->HPCanvas)
        {
            healthViewer_ = Clone(&Templates::Get<EnemyHealthController>(HealthBarPath),
                                  {.Parent = &OuterCanvases::I->HPCanvas->GetObject()});
            healthViewer_->Init(*this);
        }
        if (!healthViewer_)
            return;
        healthViewer_->SetActive(isShown);
        // A hidden bar is not kept up to date; it gets the current value when it is next shown.
        if (isShown)
            healthViewer_->OnChangeHealth(hp);
    }

    void Person::SetHealthViewerForTest(const EnemyHealthController& original)
    {
        InitSize();
        // Puts the bar on the cover canvas and shows it regardless of the mode and the options. A
        // bar that exists already is used again.
        if (!healthViewer_)
            healthViewer_ = Clone(&original, {.Parent = &Dock::I->CoverCanvas->GetObject()});
        healthViewer_->SetActive(true);
        healthViewer_->TestInit(*this);
    }

    void Person::ShowLevel(int level)
    {
        // Kept on the unit even while it has no bar.
        Level = level;
        if (healthViewer_)
            healthViewer_->ShowLevel(level);
    }

    void Person::ShowName()
    {
        ShowName(TextLocalExt::Name(Id));
    }

    void Person::ShowName(const std::string& name)
    {
        Name = name;
        if (healthViewer_)
            healthViewer_->Name->Content = name;
    }

    // ---- speech ----

    void Person::ShowReplica(const std::string& text)
    {
        ShowReplica(text, Colors::ReplicaText, ReplicaSeconds);
    }

    void Person::ShowReplica(const std::string& text, Color color, float seconds)
    {
        // An empty text shows nothing, so callers need not check what they pass.
        if (UIImages::I && !text.empty())
            UIImages::I->ShowReplika(GetTransform(), text, color, seconds);
    }

    void Person::ShowReplica(EReplica group)
    {
        ShowReplica(TextLocalExt::GetRandomReplica(group));
    }

    void Person::ShowReplicaChance(EReplica group, float chance)
    {
        // The chance runs from 0 to 1: 0.3 lets about three calls in ten speak.
        if (Chance::Source().Between(0, 1) <= chance)
            ShowReplica(group);
    }

    void Person::ShowReplicaDebugForce(const std::string& text, bool /*log*/)
    {
        ShowReplica(text, Colors::ReplicaDebug, DebugReplicaSeconds);
    }
}
