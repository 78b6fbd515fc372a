#pragma once

#include <functional>
#include <map>
#include <string>
#include <string_view>
#include <typeindex>
#include <vector>

#include "base/Ref.h"
#include "base/Result.h"
#include "base/TextKind.h"

namespace Trelvane::Platform
{
    // Where a resource comes from.
    struct ResourceFile
    {
        std::string Path; // under the assets, without the ending: "Base/Perks/Aim"
        std::string File; // on the disk

        std::string Name() const { return Path.substr(Path.rfind('/') + 1); }
        std::string Whole() const { return File.substr(File.rfind(Path)); } // the path with its ending
    };

    // A class is a resource when it says how it is read, on any thread:
    //     static constexpr std::string_view Ending = ".png";              of its files; "/" for a folder
    //     static Result<Ref<Sprite>> Load(const ResourceFile& file);
    // and, for components to have it as a field that templates fill:
    //     template <> struct Trelvane::TypeTable<Trelvane::Ref<Sprite>> : Platform::ResourceTable<Sprite> {};
    template <class T>
    concept Resource = requires(const ResourceFile& file) {
        { T::Load(file) } -> std::same_as<Result<Ref<T>>>;
        std::string_view(T::Ending);
    };

    // Whatever lies in the folders of assets, by its path without the ending. Letter case and a slash at the end
    // do not count. Who asks twice gets the same object; what is absent is none and a line in the log.
    class Resources
    {
    public:
        // The later folder wins where two have the same file. The first is the one beside the program's folder.
        static void AddFolder(const std::string& folder);
        static void RemoveFolder(const std::string& folder);

        template <Resource T>
        static Ref<T> Load(std::string_view path)
        {
            return std::static_pointer_cast<T>(Load(path, T::Ending, typeid(T), &LoadAs<T>));
        }

        template <Resource T>
        static bool Exists(std::string_view path)
        {
            return Find(path, T::Ending).has_value();
        }

        // All of a kind in a folder and below it, in the order of their paths.
        template <Resource T>
        static std::vector<Ref<T>> LoadAll(std::string_view folder)
        {
            std::vector<Ref<T>> all;
            for (const auto& file : FindAll(folder, T::Ending))
                if (auto found = Load<T>(file.Path))
                    all.push_back(std::move(found));
            return all;
        }

        static std::optional<ResourceFile> Find(std::string_view path, std::string_view ending);
        static std::vector<ResourceFile> FindAll(std::string_view folder, std::string_view ending);

        // The form of a path by which two of them are compared.
        static std::string Key(std::string_view path);

        // Drops what nobody holds.
        static void FreeUnused();

        // Reads everything anew from now on: files may have changed.
        static void Forget();

    private:
        using Loader = Result<std::shared_ptr<void>> (*)(const ResourceFile&);

        template <class T>
        static Result<std::shared_ptr<void>> LoadAs(const ResourceFile& file)
        {
            auto loaded = T::Load(file);
            if (!loaded)
                return Failure{loaded.Error()};
            return std::shared_ptr<void>(*std::move(loaded));
        }

        static Result<std::shared_ptr<void>> Read(Loader loader, const ResourceFile& file);
        static std::shared_ptr<void> Load(std::string_view path, std::string_view ending, std::type_index kind,
                                          Loader loader);
    };

    // A field that holds a resource is written as its path.
    template <class T>
    struct ResourceTable
    {
        struct Operations final : TextKind
        {
            static Ref<T>& In(void* value) { return *static_cast<Ref<T>*>(value); }
            static const Ref<T>& In(const void* value) { return *static_cast<const Ref<T>*>(value); }

            void Copy(const void* from, void* to) const override { In(to) = In(from); }
            void Reset(void* value) const override { In(value) = nullptr; }
            bool IsZero(const void* value) const override { return !In(value); }
            bool Parse(std::string_view path, void* value) const override
            {
                In(value) = path == "none" ? nullptr : Resources::Load<T>(path);
                return path == "none" || In(value);
            }
        };
        static constexpr Operations Kind{};
        static constexpr Type Value{.Kind = EKind::Other, .Operations = static_cast<const OtherKind*>(&Kind)};
    };
}
