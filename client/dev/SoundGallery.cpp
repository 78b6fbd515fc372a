/*
 * Builds the page of sounds from scratch whenever it is shown. The paths found on disk are merged
 * with those the code can ask for, each is loaded, and a path that yields no clip counts as
 * missing. Missing ones move to the top, and then every exhibit gets a button. The buttons share
 * one source, so a new sound takes the place of the last.
 */
#include "client/dev/SoundGallery.h"

#include <algorithm>
#include <set>

#include <fmt/format.h>

#include "base/Records.h"
#include "client/toolkit/audio/AudioManager.h"
#include "client/toolkit/audio/AudioTheme.h"
#include "client/toolkit/audio/SoundNames.h"
#include "common/player/progress/ETutorialExpress.h"
#include "common/texts/GameTexts.h"
#include "platform/interface/Button.h"
#include "platform/interface/LayoutGroup.h"
#include "platform/interface/ScrollView.h"
#include "platform/interface/Widgets.h"

namespace Trelvane::Client
{
    RECORDS(SoundGallery)

    namespace
    {
        constexpr std::string_view Folder = "Audio";

        // The set drops duplicates, so a sound that is both on disk and in a catalogue appears
        // once, and it sorts the paths, which gives the page its order.
        std::set<std::string> Paths()
        {
            std::set<std::string> paths;
            for (const auto& file : Resources::FindAll(Folder, SoundClip::Ending))
                paths.insert(file.Path);
            for (const auto& name : SoundNames::All())
                paths.insert(AudioManager::AudioSounds + name);
            for (const auto& name : AudioTheme::All())
                paths.insert(AudioManager::AudioThemes + name);
            // None is left out as it stands for no step; the others add one speech path for each
            // replica.
            for (const auto step : ValuesOf<ETutorialExpress>())
                if (step != ETutorialExpress::None)
                    for (int i = 0; i < std::ssize(TextLocalExt::GetAllReplicas(step)); ++i)
                        paths.insert(AudioManager::SpeechPath(step, i));
            return paths;
        }

        // A second tap ends the sound.
        void Play(SoundSource& player, const Ref<SoundClip>& clip)
        {
            // This must be asked before the clip is replaced, or the second tap could not be told
            // from the first on another sound.
            const bool isHeard = player.IsPlaying() && player.Clip == clip;
            player.Clip = clip;
            isHeard ? player.Stop() : player.Play();
        }

        void AddButton(Object& grid, const SoundGallery::Exhibit& exhibit, SoundSource& player)
        {
            const auto& [path, clip] = exhibit;
            const auto slash = path.rfind('/');
            auto& button = Object::Create(path, &grid).AddComponent<Button>();
            // "Audio/Sounds/Click" shows "Click" on top and "Sounds" below: the part after the
            // last slash, then the folders without "Audio/".
            button.SetCaption(fmt::format("{}\n<color=Quiet>{}  {}</color>", path.substr(slash + 1),
                                          path.substr(0, slash).substr(Folder.size() + 1),
                                          clip ? fmt::format("{:.1f} s", clip->Length()) : "missing"));
            button.Caption->Size = 17;
            button.Caption->LeastSize = 11;
            button.Caption->Area().Fill({10, 2}, {10, 2});
            // The clip is copied since the list of exhibits ends with Show. The player is held by
            // reference: it sits on the list that also holds the buttons, so they go together.
            if (clip)
                button.OnClick.Add([&player, clip = clip] { Play(player, clip); });
            else
                button.Image->Sprite = Theme::Current().PlateOf("Danger").Normal;
        }
    }

    std::vector<SoundGallery::Exhibit> SoundGallery::Sounds()
    {
        std::vector<Exhibit> all;
        for (const auto& path : Paths())
            all.push_back({path, Resources::Load<SoundClip>(path)});
        return all;
    }

    void SoundGallery::Show()
    {
        auto exhibits = Sounds();
        const auto isMissing = [](const Exhibit& exhibit) { return !exhibit.Clip; };
        // Stable, so that both the missing and the present sounds stay sorted by path.
        std::ranges::stable_partition(exhibits, isMissing);

        GetObject().DestroyChildrenNow();
        const auto title =
            fmt::format("Sounds: {}, missing: {}", exhibits.size(), std::ranges::count_if(exhibits, isMissing));
        auto& heading = Widgets::AddText(GetObject(), title, "Title");
        heading.Area().Fill({20, 0}, {20, 12});
        heading.Upright = EAlign::Start;

        auto& list = Object::Create("List", &GetObject()).AddComponent<ScrollView>();
        list.Viewport->Fill({20, 12}, {20, 64});
        auto& grid = *list.Content->GetComponent<LayoutGroup>();
        grid.Layout = ELayout::Grid;
        grid.CellSize = {306, 56};
        grid.Spacing = {4, 4};
        // It belongs to the list, so the next Show destroys it with the old buttons.
        auto& player = list.GetObject().AddComponent<SoundSource>();
        for (const auto& exhibit : exhibits)
            AddButton(grid.GetObject(), exhibit, player);
    }
}
