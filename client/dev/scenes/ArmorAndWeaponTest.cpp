/*
 * Fills a scene with models to compare and lets buttons arm, pose and rearrange them. The
 * generators of armour, people, buildings, mobs and bosses first call Clear and then fill Armors
 * again through Spawn, so that list is the shared state behind arming, posing and clicking. Some
 * weapon methods search the whole scene instead, and so also reach models that Armors does not
 * hold. Each frame looks for a released pointer; if its ray meets exactly one collider, the weapon
 * places of that model are copied to its namesakes.
 */
#include "client/dev/scenes/ArmorAndWeaponTest.h"

#include "base/Records.h"
#include "client/base/buildings/BuildingFrontController.h"
#include "client/base/citizens/SimulyantProfile.h"
#include "client/battle/brains/EnemyProfile.h"
#include "client/battle/hits/WeaponParameters.h"
#include "client/battle/hits/animation/AnimationExt.h"
#include "client/battle/hits/animation/AnimationUseItemsExt.h"
#include "client/battle/hits/animation/CombatHumanoidAnimation.h"
#include "client/core/server/ConnectionSettings.h"
#include "client/core/server/ServerComponentsExt.h"
#include "client/terrain/view/CameraSystem.h"
#include "client/toolkit/SceneComponentsExt.h"
#include "client/toolkit/looks/ImageExt.h"
#include "client/toolkit/looks/PrefabExt.h"
#include "client/toolkit/options/PlayerOptionsExt.h"
#include "client/toolkit/widgets/SpriteShower.h"
#include "common/equipment/EArmorType.h"
#include "common/equipment/combat/EVisualEffect.h"
#include "common/equipment/weapons/BaseWeaponTypes.h"
#include "common/equipment/weapons/EWeapon.h"
#include "common/player/PlayerOptions.h"
#include "common/player/heroes/EHeroRace.h"
#include "common/terra/MobTypeList.h"
#include "common/terra/buildings/EBuilding.h"
#include "platform/input/Input.h"
#include "platform/physics/Collider.h"
#include "platform/physics/Physics.h"
#include "platform/scenes/Scenes.h"

namespace Trelvane::Client
{
    // Registers the fields that the header names in FIELDS_AFTER. Armors is not among them, as it
    // is filled only while the scene runs.
    RECORDS(ArmorAndWeaponTest)

    namespace
    {
        constexpr std::array BasicWeapons{
            EWeapon::Flamberge,       EWeapon::Gladiator, EWeapon::Annihilator,  EWeapon::Haze,   EWeapon::Leveler,
            EWeapon::AggregatorSpear, EWeapon::Mediator,  EWeapon::ZeroInverter, EWeapon::Pulsar, EWeapon::Swarm};
        // The docks that Fit fills, RemoveWeaponDocks removes and CopyPlaces lines up. Other
        // armour parts are left alone by all three.
        constexpr std::array HandParts{ArmorParts4Add::RightHand, ArmorParts4Add::LeftHand};

        // What fails is told, and the next one has its turn.
        void Try(const std::function<void()>& action)
        {
            // Only what derives from std::exception is caught; anything else still passes on to
            // the caller.
            try
            {
                action();
            }
            catch (const std::exception& error)
            {
                Log::Error(error.what());
            }
        }

        // Finds the first place for this armour part anywhere below the model, or null if the
        // model has none. Callers must test the result, since not every model has both hands.
        ArmorPart4Add* PartOf(const Object& model, ArmorParts4Add part)
        {
            for (auto* place : model.GetComponentsBelow<ArmorPart4Add>())
                if (place->ArmorPart == part)
                    return place;
            return nullptr;
        }

        // Copies position and rotation as seen from each one's own parent, so models that stand in
        // different spots end up with the same inner arrangement. Scale is not copied.
        void CopyPlace(const Transform& from, Transform& to)
        {
            to.SetLocalPosition(from.LocalPosition());
            to.SetLocalRotation(from.LocalRotation());
        }

        // Turns a missing prefab into an exception that names it. Under Try this skips one row
        // with a line in the log, where dereferencing null would end the program.
        const Object& Needed(const Object* prefab, const std::string& name)
        {
            if (!prefab)
                throw std::runtime_error("there is no " + name);
            return *prefab;
        }
    }

    void ArmorAndWeaponTest::OnStart()
    {
        // The weapon types are looked up inside the lambda, so on each press and not once at the
        // start.
        const auto basic = [this] { GenerateArmors(BaseWeaponTypes::GetWeaponsTypes(BasicWeapons)); };
        // clang-format off
        const std::pair<const char*, std::function<void()>> buttons[] = {
            {"Основные оружия",         basic},
            {"Все оружия",              [this] { GenerateArmorsAll(); }},
            {"Убрать оружия",           [this] { RemoveWeapons(); }},
            {"Убрать места оружий",     [this] { RemoveWeaponDocks(); }},
            {"Удар",                    [this] { Animate(CombatHumanoidAnimation::AttackTriggerSword); }},
            {"Мечи (1)",                [this] { BattleType(1); }},
            {"Ружья (2)",               [this] { BattleType(2); }},
            {"Посохи (3)",              [this] { BattleType(3); }},
            {"Ружья в 2 руках (4)",     [this] { BattleType(4); }},
            {"Мечи 2-ручные (5)",       [this] { BattleType(5); }},
            {"Здания",                  [this] { GenerateBuildings(); }},
            {"Мобы",                    [this] { GenerateMobs(); }},
            {"Персы с пылесосами",      [this] { GeneratePesonsAndItems(); }},
            {"Подвинуть доки",          [this] { MoveAllDocksToZeroWeapons(); }},
            {"Подвинуть модели",        [this] { MoveAllModelsToZeroWeapons(); }},
            {"Видео",                   [this] { Video(); }},
            {"Боссы",                   [this] { GenerateBosses(); }},
            {"Одно оружие",             [this] { GenerateWeapons(); }},
            {"Руки в стороны",          [this] { TPose(); }},
            {"Детализация",             [this] { MidLowPoly(); }},
        };
        // clang-format on
        for (const auto& [label, action] : buttons)
            SceneComponentsExt::InitButton(*ButtonsRoot, label, action);
    }

    void ArmorAndWeaponTest::Clear()
    {
        // A link may be empty because its object was destroyed elsewhere, so each is tested. The
        // old models go at once, before the caller puts new ones in the same spots.
        for (const auto& object : Armors)
            if (object)
                object->DestroyNow();
        Armors.clear();
    }

    Object& ArmorAndWeaponTest::Spawn(const Object& prefab, Vector3 place)
    {
        // The copy becomes a child of this object and is entered in Armors, without which Clear
        // would leave it standing.
        auto& copy = *Clone(&prefab, {.Parent = &GetObject(), .Position = place});
        // The copy bears the exact name of its prefab because CopyPlaces finds models of one kind
        // by comparing names.
        copy.Name = prefab.Name;
        Armors.emplace_back(&copy);
        return copy;
    }

    // ---- armour and weapons ----

    void ArmorAndWeaponTest::GenerateArmors(const WeaponTypes& weapons)
    {
        // Each model has its own z: the first, "Prisoner", stands at 3, the next at 4, and so on.
        constexpr float firstRow = 3;

        Clear();
        std::vector<std::string> models{"Prisoner"};
        for (const auto armor : ValuesOf<EArmorType>())
            models.push_back(NameOf(EHeroRace::Admar) + NameOf(armor));
        // Both detail levels of a model share one z. Try wraps each half row by itself, so a
        // missing prefab at one level does not cost the other level or the rows behind it.
        for (size_t row = 0; row < models.size(); ++row)
            for (const bool isMedium : {false, true})
                Try([&] { GenerateRow(models[row], isMedium, firstRow + static_cast<float>(row), weapons); });
    }

    void ArmorAndWeaponTest::GenerateArmorsAll()
    {
        GenerateArmors(BaseWeaponTypes::WeaponsList());
    }

    void ArmorAndWeaponTest::GenerateRow(const std::string& model, bool isMedium, float z, const WeaponTypes& weapons)
    {
        constexpr float step = 3;

        // The flag must be set before the prefab is looked up, so that the lookup runs under the
        // wanted detail level. It is not put back: as the medium half comes last in each row, the
        // flag is true once GenerateArmors is done.
        PlayerOptions::I().Mediumpoly = isMedium;
        const auto& prefab = Needed(PrefabExt::GetArmorPrefab(model), model);
        // The halves interleave. The first stands at x = 3, 6, 9 and the medium one at 4, 7, 10,
        // so the two versions with the same weapon are one unit apart and the next weapon follows
        // two units later.
        float x = isMedium ? step + 1 : step;
        for (const auto* weapon : weapons)
        {
            auto& armor = Spawn(prefab, {x, 0, z});
            // With InT set the animator is switched off before the weapon is fitted, so the model
            // does not play its stance.
            if (auto* animator = armor.GetComponentBelow<Animator>(); animator && InT)
                animator->SetEnabled(false);
            // An exception here, as for a weapon without a prefab, ends this half row. The models
            // spawned so far stay and are still in Armors.
            Fit(armor, *weapon);
            x += step;
        }
    }

    void ArmorAndWeaponTest::GenerateWeapons()
    {
        // Weapon is a field that can be changed in the scene. If no type has that name, the null
        // result makes the loop do nothing and the models keep what they hold.
        const auto* weapon = BaseWeaponTypes::TypeByName(Weapon);
        for (const auto& armor : Armors)
            if (armor && weapon)
                Fit(*armor, *weapon);
    }

    // Puts copies of the weapon into the hands and then sets the animator to the matching stance.
    // The model may already be armed, as when GenerateWeapons calls this for models that stand
    // here.
    void ArmorAndWeaponTest::Fit(Object& model, const BaseWeaponType& weapon)
    {
        constexpr int magic = 8;

        // Looked up before any hand is touched, so a missing prefab throws while the model still
        // has its old weapon.
        const auto& prefab = Needed(PrefabExt::GetPrefab(weapon), weapon.Name);
        for (const auto part : HandParts)
        {
            auto* place = PartOf(model, part);
            // A model may lack a hand, and a two-handed weapon is cloned into the right hand only.
            if (!place || (part == ArmorParts4Add::LeftHand && weapon.WeaponHands == EWeaponHands::TwoHand))
                continue;
            // Old weapons go before the new one is cloned; the other way round, this search would
            // find and destroy the new one too.
            for (auto* old : place->GetComponentsBelow<WeaponParameters>(true))
                if (&old->GetObject() != &place->GetObject()) // a mob's hand may be its weapon
                    old->GetObject().DestroyNow();
            // CopyPlaces recognises equal weapons by name, so the clone takes the name of its
            // prefab.
            Clone(&prefab, {.Parent = &place->GetObject()})->Name = prefab.Name;
        }
        auto* animator = model.GetComponentBelow<Animator>();
        const auto* parameters = prefab.GetComponentBelow<WeaponParameters>(true);
        // Without an animator or parameters the weapon is still in the hand; only the stance stays
        // as it was.
        if (!animator || !parameters)
            return;
        animator->SetInt("BattleType", ServerComponentsExt::ToAnimationId(parameters->BattleType));
        if (ToNumber(ServerComponentsExt::ToAnimation(parameters->AttackType, parameters->WeaponHands)) == magic)
            animator->SetInt("MagicShoot", 1);
        // A layer of weight 0 adds nothing to the pose, so layer 1 cannot cover the stance chosen
        // above.
        animator->SetLayerWeight(1, 0);
    }

    // Strips weapons from the whole scene, but resets the pose and the colliders only for what
    // Armors holds.
    void ArmorAndWeaponTest::RemoveWeapons()
    {
        for (const auto* place : Scenes::FindComponents<ArmorPart4Add>())
            for (auto* weapon : place->GetComponentsBelow<WeaponParameters>(true))
                weapon->GetObject().DestroyNow();
        Pose(ESpecialAnimation::BindPose);
        // These are the capsules that OnFrame adds for picking. They are no loss for later clicks,
        // since OnFrame adds them again when the pointer is next released.
        for (const auto& armor : Armors)
            if (auto* collider = armor ? armor->GetComponent<CapsuleCollider>() : nullptr)
                collider->Destroy();
    }

    // Takes away the hands themselves with whatever hangs below them. Fit then finds no place on
    // these models and skips both hands, so new weapons need freshly generated models.
    void ArmorAndWeaponTest::RemoveWeaponDocks()
    {
        for (auto* place : Scenes::FindComponents<ArmorPart4Add>())
            if (std::ranges::count(HandParts, place->ArmorPart))
                place->GetObject().Destroy();
    }

    // ---- heroes with tools ----

    void ArmorAndWeaponTest::ShowItems(const Object& prefab, int column, float z)
    {
        using Use = std::function<void(Animator&)>;
        // Each use is shown on a model of its own, so the poses and effects do not mix. Adding an
        // entry here makes every row longer by one model.
        const Use uses[] = {
            [](Animator& animator) { AnimationUseItemsExt::UseArms(animator, ESpecialAnimation::Hands1); },
            [](Animator& animator) { AnimationUseItemsExt::UseScanner(animator); },
            [](Animator& animator) { AnimationUseItemsExt::UsePanel(animator); },
            [](Animator& animator)
            {
                AnimationUseItemsExt::ShowEffectInPart(animator, EVisualEffect::TakeCubeSpine, ArmorParts4Add::Spine,
                                                       -1);
            },
        };
        int place = 0;
        for (const auto& use : uses)
        {
            // Place runs through 3, 6, 9, 12 and x is twice the sum with the column. Column 0
            // stands at x = 6, 12, 18, 24 and column 1 at 8, 14, 20, 26, so the two versions of
            // one use are neighbours.
            place += 3;
            // The model is spawned in any case; without an animator it just stands there without a
            // tool.
            if (auto* animator =
                    Spawn(prefab, {2.0F * static_cast<float>(column + place), 0, z}).GetComponentBelow<Animator>())
                use(*animator);
        }
    }

    void ArmorAndWeaponTest::GeneratePesonsAndItems()
    {
        Clear();
        // One prisoner and four races in three armours make 13 models, in rows from z = 3 to z =
        // 15. The citizens follow at 16 to 18.
        std::vector<std::string> models{"Prisoner"};
        for (const auto race : {EHeroRace::Admar, EHeroRace::Animit, EHeroRace::Orthoprax, EHeroRace::Terron})
            for (const auto armor : {EArmorType::Light, EArmorType::Medium, EArmorType::Heavy})
                models.push_back(NameOf(race) + NameOf(armor));
        float z = 3;
        for (const auto& model : models)
        {
            for (const int column : {0, 1})
                Try(
                    [&]
                    {
                        // Set before the lookup in the next line, as in GenerateRow; column 1 is
                        // the medium detail.
                        PlayerOptions::I().Mediumpoly = column == 1;
                        ShowItems(Needed(PrefabExt::GetArmorPrefab(model), model), column, z);
                    });
            // Grows outside Try, so a model that fails leaves an empty row and does not shift the
            // ones behind it.
            ++z;
        }
        for (int row = 1; row <= 3; ++row, ++z)
            for (const int column : {0, 1})
            {
                // Column 0 takes the numbers 1 to 3 and column 1 the numbers 4 to 6; row 2 thus
                // pairs 2 with 5.
                const auto citizen = static_cast<EMob>(row + 3 * column);
                // The number was cast without a check, so IsMember has to come before the prefab
                // lookup. Unknown numbers and missing prefabs leave a gap without a message.
                if (const auto* prefab = IsMember(citizen) ? PrefabExt::GetSimulyantPrefab(citizen) : nullptr)
                    Try([&] { ShowItems(prefab->GetObject(), column, z); });
            }
    }

    // ---- buildings and mobs ----

    void ArmorAndWeaponTest::GenerateBuildings()
    {
        // Each building has one column, with its levels at z = 0, 12 and 24 and the dummy of each
        // level 5 behind it, at 5, 17 and 29.
        constexpr float acrossStep = 5, levelStep = 12;
        constexpr int levels = 3;

        Clear();
        float x = 0;
        for (const auto building : ValuesOf<EBuilding>())
        {
            // Moves on even if no prefab is found, so a building without models shows as an empty
            // column.
            x += acrossStep;
            for (int level = 0; level < levels; ++level)
            {
                const float z = levelStep * static_cast<float>(level);
                if (const auto* prefab = PrefabExt::GetPrefab(building, level))
                    Spawn(prefab->GetObject(), {x, 0, z});
                if (const auto* dummy = PrefabExt::GetDummyPrefab(building, level))
                    Spawn(dummy->GetObject(), {x, 0, z + acrossStep});
            }
        }
    }

    // Puts one mob at x = 3 * place, with its two pictures at the same x. A missing prefab is
    // logged, but the pictures are still made, so the gap shows which mob it belongs to.
    void ArmorAndWeaponTest::AddMob(EMob mob, int place)
    {
        const float x = 3.0F * static_cast<float>(place);
        if (const auto* prefab = PrefabExt::GetPrefab(mob, 0))
            Spawn(prefab->GetObject(), {x, 0, 0});
        else
            Log::Error(fmt::format("Ally: {0}", NameOf(mob)));
        // A scene may have no SpriteShower. The pictures are entered in Armors as well, so that
        // Clear takes them away with the mobs.
        if (SpriteShower::I)
            for (auto* picture : SpriteShower::I->GenerateSprites(
                     x, 0, -4, 0.3F, NameOf(mob), {ImageExt::GetSpriteWhite(mob), ImageExt::GetSprite(mob)}))
                Armors.emplace_back(picture);
    }

    void ArmorAndWeaponTest::GenerateMobs()
    {
        Clear();
        int place = 0;
        for (const auto mob : ValuesOf<EMob>())
            AddMob(mob, ++place);
    }

    void ArmorAndWeaponTest::GenerateBosses()
    {
        constexpr int gap = 4;

        Clear();
        int place = 0;
        for (const auto& [boss, group] : MobTypeList::Get().BossGroups)
        {
            // Counted from the last mob placed, which sets the groups apart. The first boss has
            // place 4 and x = 12, two enemies follow at 15 and 18, and the next boss stands at
            // place 10, x = 30.
            AddMob(boss, place += gap);
            for (const auto& enemy : group->Enemies)
                AddMob(enemy->Id, ++place);
        }
    }

    // ---- animation ----

    std::vector<Animator*> ArmorAndWeaponTest::Animators() const
    {
        // Gathered anew on each call, because Armors changes and its links can become empty.
        // Entries without an animator are left out, and at most one is taken from each model.
        std::vector<Animator*> all;
        for (const auto& object : Armors)
            if (auto* animator = object ? object->GetComponentBelow<Animator>() : nullptr)
                all.push_back(animator);
        return all;
    }

    void ArmorAndWeaponTest::Animate(AnimatorName trigger)
    {
        for (auto* animator : Animators())
            animator->SetTrigger(trigger);
    }

    void ArmorAndWeaponTest::Animate(AnimatorName parameter, bool value)
    {
        for (auto* animator : Animators())
            animator->SetBool(parameter, value);
    }

    // An int argument picks this overload over the bool one as the exact match, and BattleType
    // relies on that for its numbers.
    void ArmorAndWeaponTest::Animate(AnimatorName parameter, int value)
    {
        for (auto* animator : Animators())
            animator->SetInt(parameter, value);
    }

    void ArmorAndWeaponTest::Pose(ESpecialAnimation animation)
    {
        for (auto* animator : Animators())
            AnimationExt::SetAnimation(*animator, animation);
    }

    void ArmorAndWeaponTest::TPose()
    {
        Pose(ESpecialAnimation::BindPose);
    }

    void ArmorAndWeaponTest::MidLowPoly()
    {
        // Asks for the opposite of the current flag, which GenerateRow and GeneratePesonsAndItems
        // also write. After GenerateArmors it is true, so the first press asks for false.
        PlayerOptionsExt::SetMediumpoly(!PlayerOptions::I().Mediumpoly);
    }

    void ArmorAndWeaponTest::Video()
    {
        // Read from the settings on each press, so a changed address holds from the next start of
        // the film.
        Vp->Address = ConnectionSettings::I().DemonstrationFilm;
        Vp->Play();
    }

    // ---- the places of weapons ----

    void ArmorAndWeaponTest::OnFrame()
    {
        constexpr float reach = 500;

        if (!Input::PointerWentUp() || !CameraSystem::MainCamera)
            return;
        // Models get their capsule only when a click needs it, and GetOrAdd keeps it to one
        // however often one clicks. The capsule sits on the root of the model, so the object that
        // is hit is the one CopyPlaces expects.
        for (const auto& armor : Armors)
            if (armor)
                armor->GetOrAddComponent<CapsuleCollider>();
        std::vector<Hit> hits;
        Physics::CastAll(CameraSystem::MainCamera->RayThrough(Input::PointerPosition()), hits, {.Length = reach});
        // With several models behind one another it is not clear which is meant, so only a single
        // hit counts.
        if (hits.size() == 1)
            CopyPlaces(hits.front().GetObject());
    }

    // Takes this model as the pattern in two steps: the shape inside the weapon goes to all
    // weapons of that name in the scene, and the hands go to all models of this name in Armors.
    void ArmorAndWeaponTest::CopyPlaces(Object& model)
    {
        // If the model holds several weapons, the last one found is the pattern. Only its first
        // child is copied, so a weapon without children has no place to give.
        const auto weapons = model.GetComponentsBelow<WeaponParameters>();
        if (!weapons.empty() && weapons.back()->GetObject().ChildCount() > 0)
            for (auto* weapon : Scenes::FindComponents<WeaponParameters>())
                if (weapon->GetObject().Name == weapons.back()->GetObject().Name &&
                    weapon->GetObject().ChildCount() > 0)
                    CopyPlace(weapons.back()->GetObject().Child(0)->GetTransform(),
                              weapon->GetObject().Child(0)->GetTransform());
        // The pattern is itself in Armors, but copying its places onto themselves changes nothing.
        for (const auto part : HandParts)
            if (const auto* place = PartOf(model, part))
                for (const auto& armor : Armors)
                    if (auto* other = armor && armor->Name == model.Name ? PartOf(*armor, part) : nullptr)
                        CopyPlace(place->GetTransform(), other->GetTransform());
    }

    void ArmorAndWeaponTest::MoveAllDocksToZeroWeapons()
    {
        // Moves each dock to where its weapon now is, so that the weapon can lie at zero inside it
        // without moving in the world. With unit scales and no rotation, a dock at (1,0,0) holding
        // a weapon at (0,2,0) becomes a dock at (1,2,0) with the weapon at (0,0,0).
        for (auto* weapon : Scenes::FindComponents<WeaponParameters>())
        {
            auto& object = weapon->GetObject();
            auto* dock = object.Parent();
            // The weapon is moved up by one parent for a while, so there must be a dock and
            // something above it.
            if (!dock || !dock->Parent())
                continue;
            // As a sibling of the dock, the weapon has its local place in the same space as the
            // dock's. Without this step CopyPlace would compare places under different parents.
            object.SetParent(dock->Parent(), EPose::KeepWorld);
            CopyPlace(object.GetTransform(), dock->GetTransform());
            object.SetParent(dock, EPose::KeepWorld);
            // The weapon is at zero by now but for rounding, which this clears away. The scale is
            // set as well, since changing parents while keeping the world pose can alter it.
            object.GetTransform().SetLocalPosition({});
            object.GetTransform().SetScale(1);
        }
    }

    void ArmorAndWeaponTest::MoveAllModelsToZeroWeapons()
    {
        // Shifts the offset of a weapon from its root into its model, so the root lies at zero in
        // the dock while the model stays where it is seen. Without rotation or scale, a root at
        // (0,2,0) with its model at (0,0,1) becomes a root at (0,0,0) with the model at (0,2,1).
        for (auto* weapon : Scenes::FindComponents<WeaponParameters>())
        {
            auto& object = weapon->GetObject();
            // The swap moves one child out and back. With several, the others would jump along
            // with the root, so such weapons are named in the log and left alone.
            if (object.ChildCount() != 1)
            {
                Log::Error(fmt::format("{} childs = {}", object.Name, object.ChildCount()));
                continue;
            }
            // Held by a link of its own, because after the next line it is no longer a child of
            // the weapon.
            const Link<Object> model = &*object.Child(0);
            model->SetParent(object.Parent(), EPose::KeepWorld);
            object.GetTransform().SetLocalPosition({});
            object.GetTransform().SetLocalRotation({});
            model->SetParent(&object, EPose::KeepWorld);
            model->GetTransform().SetScale(1);
        }
    }
}
