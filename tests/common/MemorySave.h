/*
 * Stands in for stored files with a map from path to bytes, so saves last as long as the object.
 * Text saves are dropped and loading text finds nothing.
 */
#pragma once

#include <map>

#include "common/util/Saver.h"

namespace Trelvane::Common
{
    // Keeps in memory what the game saves.
    class MemorySave : public ISave
    {
    public:
        void SaveString(const std::string&, const std::string&) override {}
        std::optional<std::string> LoadString(const std::string&) override { return std::nullopt; }
        bool Exists(const std::string& path) override { return files_.contains(path); }
        void Delete(const std::string& path) override { files_.erase(path); }

    protected:
        void SaveBytes(const std::string& path, const Bytes& bytes) override { files_[path] = bytes; }
        std::optional<Bytes> LoadBytes(const std::string& path) override
        {
            // Exists must come first: files_[path] alone would insert an empty entry, and a
            // missing path would exist from then on.
            return Exists(path) ? std::optional(files_[path]) : std::nullopt;
        }

    private:
        std::map<std::string, Bytes> files_;
    };
}
