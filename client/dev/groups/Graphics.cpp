/*
 * Builds the graphics column of the console, with its nested columns for camera effects, hidden
 * parts of the world and resolutions. Small row makers turn an option, a number, an enum or a
 * component into a row that shows the current value and changes it on a tap. Mostly the value is
 * read back from its real owner, such as the options, the quality settings or the camera, so a
 * change made elsewhere shows too. A few rows keep their own state instead: the hide rows, the
 * quality step and the border style.
 */
#include "client/dev/actions/WorldActions.h"
#include "client/dev/console/Groups.h"
#include "client/dev/groups/Common.h"
#include "client/terrain/map/GlobalMapGenerator2.h"
#include "client/terrain/view/CameraSystem.h"
#include "client/terrain/view/DayControl.h"
#include "client/toolkit/GameEvents.h"
#include "client/toolkit/Tags.h"
#include "client/toolkit/options/PlayerOptionsExt.h"
#include "client/toolkit/options/ResolutionSwitcher.h"
#include "client/ui/UIController.h"
#include "common/player/PlayerOptions.h"
#include "platform/device/Screen.h"
#include "platform/navigation/NavObstacle.h"
#include "platform/scenes/Scenes.h"
#include "platform/screen/Window.h"
#include "platform/world/Camera.h"
#include "platform/world/Light.h"
#include "platform/world/MeshRenderer.h"
#include "platform/world/OcclusionCulling.h"
#include "platform/world/Quality.h"
#include "platform/world/Surroundings.h"
#include "platform/world/effects/ParticleSystem.h"
#include "platform/world/meshes/MeshTools.h"
#include "platform/world/passes/CameraEffects.h"

namespace Trelvane::Client::Console
{
    namespace
    {
        using Options = PlayerOptions;

        // The four getters below look their object up on every call. Actions that call them at tap
        // time therefore follow a replaced world, camera or map, but the pointers behind them must
        // be set by then.
        Object& World()
        {
            return *UIController::Game3d;
        }

        Camera& Eye()
        {
            return *CameraSystem::MainCamera;
        }

        Object& Map()
        {
            return GlobalMapGenerator2::I->GetObject();
        }

        Quality& Now()
        {
            return Quality::Current();
        }

        // ---- kinds of rows ----

        // An option that follows the tap but is not saved.
        Row OptionRow(const std::string& label, Color mark, bool Options::* option, const Action& apply = nullptr)
        {
            // The option is a pointer to a member, so the row holds no reference to an options
            // object and asks Options::I() afresh for the mark and for the tap.
            return Switch(
                label, mark, [option] { return Options::I().*option; },
                [option, apply]
                {
                    // The flip comes before apply, because apply gets no argument and reads the
                    // new value from the options, as ShowGrass does.
                    Options::I().*option = !(Options::I().*option);
                    // Rows such as MobEnter pass no apply; for them the flip is the whole effect.
                    if (apply)
                        apply();
                });
        }

        Row SavedOptionRow(const std::string& label, bool Options::* option, void (*set)(bool))
        {
            // The field is not written here: the setter gets the opposite of the present value and
            // has to store it itself, or the mark would not move and the next tap would ask for
            // the same value again.
            return Switch(
                label, Green, [option] { return Options::I().*option; },
                [option, set] { set(!(Options::I().*option)); });
        }

        // A number that goes round: 0 to count - 1.
        Row RoundRow(const std::string& label, int (*value)(), int count, void (*set)(int))
        {
            // The next number is worked out from the current one, not from a counter of taps. With
            // a count of 5, a value of 3 goes to 4 and 4 goes to (4 + 1) % 5 = 0. The count must
            // not be zero.
            return Live(
                label, [value] { return std::to_string(value()); }, Green,
                [value, count, set] { set((value() + 1) % count); });
        }

        // Steps through the members of an enum and shows their names. E is deduced from the type
        // of the function pointer, which cannot be done from a bare lambda; hence the unary plus
        // where the callers pass one.
        template <class E>
        Row MemberRow(const std::string& label, E (*value)(), void (*set)(int))
        {
            // Counts on members numbered 0 to n - 1 without gaps: with three members, number 2
            // goes to (2 + 1) % 3 = 0. A gap in the enum would send set a number that has no
            // member, and members past the gap could be missed.
            const auto step = [value, set] { set((ToNumber(value()) + 1) % static_cast<int>(ValuesOf<E>().size())); };
            return Live(label, [value] { return NameOf(value()); }, Green, step);
        }

        Row ComponentRow(const std::string& label, const Link<Component>& component)
        {
            // The link is copied into both lambdas and tested on each use. Once the component is
            // gone, or if there was none to begin with, the mark is off and a tap does nothing.
            return Switch(
                label, Green, [component] { return component && component->IsEnabled(); },
                [component]
                {
                    if (component)
                        component->SetEnabled(!component->IsEnabled());
                });
        }

        // ---- the camera's effects ----

        // The mark stays when the column is closed.
        bool isThin = false;

        Row BorderRow(const std::string& label, bool thin)
        {
            // Two rows share the one Borders option and isThin, so a tap on either row flips the
            // borders for both. With the borders on, tapping the other row turns them off and does
            // not just change the style.
            return Switch(
                label, Green, [thin] { return Options::I().Borders && isThin != thin; },
                [thin]
                {
                    isThin = thin;
                    PlayerOptionsExt::SetBorders(!Options::I().Borders, thin);
                });
        }

        // Gives links, not raw pointers, because the rows made from them may be tapped after a
        // component has been destroyed.
        std::vector<Link<Component>> EyeComponents()
        {
            std::vector<Link<Component>> all;
            // The Transform is left out, so neither a row nor SwitchAllOff can disable it. The
            // camera is itself a component of this object and stays in the list.
            for (const auto& component : Eye().GetObject().Components())
                if (!dynamic_cast<Transform*>(component.get()))
                    all.emplace_back(component.get());
            return all;
        }

        void SwitchAllOff()
        {
            // The list is gathered at tap time, so components added after the column was built are
            // switched off too. Nothing is remembered for turning them back on; that is done row
            // by row.
            for (const auto& component : EyeComponents())
                component->SetEnabled(false);
        }

        // The rows in the middle depend on what the camera's object carries at the moment of
        // building. A component added later gets its row when the column is built again.
        Rows Effects()
        {
            // clang-format off
            Rows rows = {
                Plain("Вырубить все", Red, &SwitchAllOff),
                BorderRow("Border mode",   true),
                BorderRow("Border mode 2", false),
                ComponentRow("Border mode 3", CameraSystem::I->EdgeDetection2.Get()),
                SavedOptionRow("Вырвиглаз",   &Options::Aberration,  &PlayerOptionsExt::SetAberration),
                SavedOptionRow("Темные углы", &Options::DarkBorders, &PlayerOptionsExt::SetDarkBorders),
            };
            // clang-format on
            for (const auto& component : EyeComponents())
                rows.push_back(ComponentRow(component->Class().Name + " ", component));
            // Appended after the loop, so that the two video rows stay last however many
            // components there are.
            return rows + Rows{Plain("Сохранить для видео", Green, &PlayerOptionsExt::SaveForVideo),
                               Plain("Загрузить для видео", Green, &PlayerOptionsExt::LoadForVideo)};
        }

        // ---- parts of the world ----

        // On when its column opens, whatever is hidden; a tap hides or shows.
        Row HideRow(const std::string& label, void (*show)(bool))
        {
            // The mark and the tap must see the same flag, hence one shared Ref in both lambdas
            // instead of a copy in each.
            const auto isShown = MakeRef<bool>(true);
            return Switch(
                label, Green, [isShown] { return *isShown; },
                [isShown, show]
                {
                    *isShown = !*isShown;
                    // Passes the flag, not the real state. If the columns are already hidden when
                    // the row is made, the first tap hides them again and only the second shows
                    // them.
                    show(*isShown);
                });
        }

        void ShowColumns(bool isShown)
        {
            // Just the renderers are switched; the objects stay active, so whatever else sits on a
            // column is not touched.
            for (auto* renderer : Map().GetComponentsBelow<MeshRenderer>(true))
                if (Tags::IsColonn(*renderer))
                    renderer->SetEnabled(isShown);
        }

        void ShowEffects(bool isShown)
        {
            // Changes the emission flag and leaves the component and its object as they are. The
            // search covers the scenes, not only what lies under World().
            for (auto* particles : Scenes::FindComponents<ParticleSystem>(true))
                particles->Emits = isShown;
        }

        void ShowLamps(bool isShown)
        {
            // The sun is skipped, so hiding the lamps leaves the main daylight as it was.
            for (auto* light : Scenes::FindComponents<Light>(true))
                if (light->Kind != ELight::Sun)
                    light->SetEnabled(isShown);
        }

        void ShowObstacles(bool isShown)
        {
            // Searches under World(), a different root from the map that ShowColumns goes through.
            for (auto* obstacle : World().GetComponentsBelow<NavObstacle>(true))
                obstacle->SetEnabled(isShown);
        }

        void StepView()
        {
            constexpr float Least = 20, Most = 70, Step = 10;
            // The test comes before the step, so the view still goes from 20 down to 10 and only
            // then back up: 70, 60, 50, 40, 30, 20, 10, 70. A distance above 70 is not cut at once
            // but comes down by 10 a tap.
            Eye().Far = Eye().Far < Least ? Most : Eye().Far - Step;
        }

        // The Camera row links to the camera found while building, whereas the world and map rows
        // look theirs up on the tap. The hide rows get new flags here, so they start as shown.
        Rows Hide()
        {
            // clang-format off
            return {
                Plain  ("UI",               Green, &HideUIClick),
                Plain  ("Terra",            Green, [] { SwichShow(Map()); }),
                ComponentRow("Camera",      &Eye()),
                Plain  ("All to gray",      Green, [] { ToGray(World()); }),
                Plain  ("All to very gray", Green, [] { ToGrayShared(World()); }),
                Plain  ("All 3D",           Green, [] { SwichShow(World()); }),
                CitizensRow("Симули"),
                HideRow("Колонны",          &ShowColumns),
                HideRow("Эффекты",          &ShowEffects),
                HideRow("Огоньки",          &ShowLamps),
                HideRow("Obstacles",        &ShowObstacles),
                Live   ("Обзор: ",          [] { return fmt::format("{}", Eye().Far); }, Blue, &StepView),
            };
            // clang-format on
        }

        // ---- the main column ----

        void Combine()
        {
            // MeshTools calls back with two texts, which go to the error log as one line joined by
            // a slash.
            MeshTools::Combine(World(), [](const std::string& what, const std::string& where)
                               { Log::Error(what + " / " + where); });
        }

        Row SimplifyRow(int strength)
        {
            // The strength is kept as a whole number for the label and turned into a float only
            // for the call.
            return Plain(fmt::format("Simplify {}", strength), Green,
                         [strength] { MeshTools::Simplify(World(), static_cast<float>(strength)); });
        }

        Row ResolutionRow(const std::string& label, bool add)
        {
            // Reads the screen size whenever the label is asked for. Both resolution rows show the
            // same size and differ only in the direction they pass on.
            const auto text = []
            {
                const auto size = Screen::Size();
                return fmt::format("{}x{}", size.Width, size.Height);
            };
            return Live(label, text, Yellow, [add] { ResolutionSwitcher::AddResolution(add, false); });
        }

        Rows Resolutions()
        {
            return {
                Plain("2K", Yellow, &Set2K),
                Plain("HDTV", Yellow, &SetHDTV),
                Plain("FullHD", Yellow, &SetFullHD),
            };
        }

        void StepColors()
        {
            auto& day = *DayControl::I;
            // Wraps after the last colour: with 4 colours, index 3 goes to (3 + 1) % 4 = 0.
            // DayColors must not be empty, since a remainder by zero is undefined. The cast keeps
            // the sum and the size both signed.
            day.SetColors((day.ColorIndex + 1) % static_cast<int>(day.DayColors.size()));
        }

        // A camera without the component counts as not culling, so the row shows off and its tap
        // asks SetCulling for true.
        bool IsCulling()
        {
            const auto* culling = Eye().GetComponent<OcclusionCulling>();
            return culling && culling->IsEnabled();
        }

        void SwitchFrames()
        {
            // Zero or less counts as the unlimited state, so a tap from there goes to the normal
            // limit; from a positive limit it goes to the maximum.
            CameraSystem::MostFrames <= 0 ? CameraSystem::SetFPSNorm() : CameraSystem::SetFPSMax();
        }

        void SwitchFullScreen()
        {
            Window::Current()->SetFullScreen(!Window::Current()->IsFullScreen());
        }

        void SwitchAnisotropy()
        {
            // Any level above 1 drops to 1, so a setting of 16 made elsewhere goes to 1 and then
            // to 4, not back to 16.
            Now().Anisotropy = Now().Anisotropy > 1 ? 1 : 4;
        }

        void ShowGrass()
        {
            // Runs as the apply step of the grass row, so the option already holds its new value
            // here.
            GameEvents::RiseDisableGrass(Options::I().GrassOnTerraGrass);
        }

        // Shared by both border option rows: each changes a flag, then has the map redo its
        // borders.
        void RefreshBorders()
        {
            GlobalMapGenerator2::I->RefreshBordres();
        }
    }

    // Lambdas and functions are run on a tap or when a label is read, but plain arguments are
    // worked out while the list is built. The ReflectionProbes row takes its setting from Now() at
    // that moment, unlike the rows that call Now() inside a lambda.
    Rows Graphics()
    {
        // Counts taps and does not start from the present level: the levels asked for are 1, 2, 0,
        // 1 and so on, whatever the label shows at first. Rows built anew begin again with 1.
        const auto counter = MakeRef<int>(0);
        const auto stepQuality = [counter] { PlayerOptionsExt::SetQuality(++*counter % 3); };
        // clang-format off
        return {
            Group    ("Постэффекты",      Green,  &Effects),
            Column   ("Hide",             Green,  "Hide", &Hide),
            Plain    ("Combine",          Green,  &Combine),
            SimplifyRow(0),
            SimplifyRow(30),
            SimplifyRow(50),
            SimplifyRow(80),
            OptionRow("Borders lines",    Green,  &Options::TerraBorders,      &RefreshBorders),
            OptionRow("Borders effect",   Green,  &Options::NoTerraBorders,    &RefreshBorders),
            OptionRow("Трава",            White,  &Options::GrassOnTerraGrass, &ShowGrass),
            Switch   ("Кулинг ",          Grey,   &IsCulling, [] { PlayerOptionsExt::SetCulling(!IsCulling()); }),
            Live     ("Day colors ",      [] { return std::to_string(DayControl::I->ColorIndex); }, Grey, &StepColors),
            Live     ("Quality level: ",  [] { return std::to_string(Now().Level); }, Yellow, stepQuality),
            ResolutionRow("Resolution+ ", true),
            Plain    ("FullScreen",       Yellow, &SwitchFullScreen),
            ResolutionRow("Resolution- ", false),
            Plain    ("GoodLook",         Grey,   &GoodLook),
            Plain    ("Default Options",  Grey,   &PlayerOptionsExt::SetDefault),
            RoundRow ("vSyncCount ",      &Quality::VerticalSync, 5, &Quality::SetVerticalSync),
            MemberRow("Shadows: ",        +[] { return Now().Shadows; }, &PlayerOptionsExt::SetShadows),
            Live     ("Max FPS: ",        [] { return std::to_string(CameraSystem::MostFrames); }, Blue, &SwitchFrames),
            MemberRow("Render mode: ",    +[] { return Eye().RenderPath; }, &PlayerOptionsExt::SetRender),
            MemberRow("Depth mode: ",     +[] { return Eye().DepthTexture; }, +[](int mode) { Eye().DepthTexture = static_cast<EDepthTexture>(mode); }),
            Switch   ("Fog mode",         Green,  [] { return Surroundings::Current().HasFog; }, [] { PlayerOptionsExt::ShowFog(!Surroundings::Current().HasFog); }),
            OptionRow("MobEnter ",        Green,  &Options::ShowMobEnter),
            Live     ("Anisotropic ",     [] { return std::to_string(Now().Anisotropy); }, Green, &SwitchAnisotropy),
            RoundRow ("QueuedFrames ",    +[] { return Now().QueuedFrames; }, 10, +[](int frames) { Now().QueuedFrames = frames; }),
            RoundRow ("AntiAliasing ",    +[] { return Now().SmoothEdges; }, 10, +[](int samples) { Now().SmoothEdges = samples; }),
            Switch   ("ReflectionProbes ", Green, Now().HasReflections),
            Group    ("Разрешения",       Yellow, &Resolutions),
        };
        // clang-format on
    }
}
