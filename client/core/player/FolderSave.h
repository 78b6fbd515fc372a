#pragma once

#include "common/util/ISave.h"

namespace Trelvane::Client
{
    // The files of the player who is logged in: each name is a file in his folder. A name that leads out of the
    // folder is no file.
    class FolderSave : public ISave
    {
    public:
        static constexpr const char* PlaId = "PlaId"; // the preference that names the last player of this device

        static void Init(); // becomes Saver::I, in the folder of that player
        static void SetPathId(const std::string& id);
        static const std::string& BasePath() { return basePath_; } // ends with a slash; empty before Init

        void SaveString(const std::string& path, const std::string& text) override;
        std::optional<std::string> LoadString(const std::string& path) override; // a missing file is logged
        bool Exists(const std::string& path) override;
        void Delete(const std::string& path) override;
        void AppendText(const std::string& path, const std::string& text);

        // A record for a developer to look into, named by the time; an earlier one stays.
        template <class T>
        void SaveDebug(const std::string& path, const T& record)
        {
            Save(FreeDebugName(path), record);
        }

        static void LogError(const std::string& text);

    protected:
        void SaveBytes(const std::string& path, const Bytes& bytes) override;
        std::optional<Bytes> LoadBytes(const std::string& path) override;

    private:
        std::string FreeDebugName(const std::string& path);
        static std::string PathOf(const std::string& name); // empty for a name that leads elsewhere

        static std::string basePath_;
    };
}
