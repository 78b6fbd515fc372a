/*
 * Looks pictures up by name in the three shared atlases, or by path through the data loader. While
 * an atlas is not set, its lookups give none instead of failing.
 */
#include "client/toolkit/looks/ImageExt.h"

#include <map>

#include <fmt/format.h>

#include "base/Records.h"
#include "client/core/Statics.h"
#include "client/core/start/DataLoader.h"
#include "client/toolkit/Log.h"

namespace Trelvane::Client
{
    RESETS(Run, ImageExt::IcoAtlas, ImageExt::MainAtlas, ImageExt::SocialAtlas)

    RECORDS(Sprites)

    namespace
    {
        Ref<Sprite> Find(const Ref<SpriteAtlas>& atlas, const std::string& name)
        {
            return atlas ? atlas->Find(name) : nullptr;
        }
    }

    Ref<Sprite> ImageExt::LoadI(const std::string& name)
    {
        return Find(IcoAtlas, name);
    }

    Ref<Sprite> ImageExt::LoadA(const std::string& name)
    {
        return Find(MainAtlas, name);
    }

    Ref<Sprite> ImageExt::LoadS(const std::string& name)
    {
        return Find(SocialAtlas, name);
    }

    Ref<Sprite> ImageExt::Load(const std::string& path, bool noLog)
    {
        return DataLoader::LoadData<Sprite>(path, noLog);
    }

    Ref<SpriteAtlas> ImageExt::TryLoadAtlas(const std::string& path, const Component* forLog)
    {
        // A slash at the end makes no difference to the resources.
        if (auto atlas = DataLoader::LoadData<SpriteAtlas>(path, true))
            return atlas;
        // The loader was told to keep quiet, so the failure is logged here, where the component
        // that asked is known.
        Log::Error(fmt::format("Анимация совсем не найдена: {0}, путь к атласу={1}",
                               forLog ? forLog->ToText() : std::string(), path));
        return SpriteAtlas::StandIn(path); // steps of the game wait for the end of an animation
    }

    Ref<Sprite> ImageExt::Once(const char* name)
    {
        static std::map<std::string_view, Ref<Sprite>> kept;
        // The key only points at the caller's letters, so the name must live as long as the map,
        // as literals do.
        auto& sprite = kept[name];
        // An empty entry is looked for again at the next call. A picture once found stays, even
        // when MainAtlas is replaced.
        if (!sprite)
            sprite = LoadA(name);
        return sprite;
    }
}
