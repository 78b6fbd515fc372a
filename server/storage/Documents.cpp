/*
 * Keeps stored records in memory as shared documents and writes back what a request has changed. A
 * row is marked when its record is handed out for writing. At the end of the request the marked
 * rows are serialized, and a fingerprint comparison decides which of them reach the database. The
 * store holds weak references to documents in general, but strong ones to those marked or saved.
 * Saved ones stay listed until the caller reports through OnCommitted or OnRolledBack how the
 * transaction ended.
 */
#include "server/storage/Documents.h"

#include <fmt/format.h>

#include "common/protocol/Codec.h"

namespace Trelvane::Server
{
    using Common::Serialization;

    namespace
    {
        size_t FingerprintOf(const Bytes& bytes)
        {
            // 0 is kept for "nothing stored"; the low bit set below keeps the hash of real bytes
            // from ever being 0.
            if (bytes.empty())
                return 0;
            return std::hash<std::string_view>()({reinterpret_cast<const char*>(bytes.data()), bytes.size()}) | 1;
        }
    }

    Document::Document(Documents& store, std::string owner, const std::vector<std::string>& rows)
        : store_(store), owner_(std::move(owner))
    {
        for (const auto& name : rows)
            rows_.push_back({name});
    }

    void Document::Mark(size_t row)
    {
        rows_[row].IsMarked = true;
        // Listed once however many rows are marked. The shared pointer keeps the document alive
        // until the request ends, even if its last holder lets go.
        if (!std::exchange(isListed_, true))
            store_.marked_.push_back(shared_from_this());
    }

    std::optional<Bytes> Document::Fetch(size_t row)
    {
        auto found = store_.database_.Select("SELECT bytes FROM documents WHERE owner = ? AND name = ?", owner_,
                                             rows_[row].Name);
        // A missing row leaves 0 here, so that any bytes Write yields later count as a change and
        // are inserted.
        rows_[row].Fingerprint = 0;
        if (!found.Next())
            return std::nullopt;
        // Our own document: the narrow bound for what peers send would lock out one that has grown.
        auto bytes = Common::DecompressLzf(found.Blob(0), Common::Codec::MostDecoded);
        if (!bytes)
            FailToRead(row, bytes.Error());
        // Taken from the unpacked bytes, since Save compares it with what Write returns before
        // compression.
        rows_[row].Fingerprint = FingerprintOf(*bytes);
        return *std::move(bytes);
    }

    void Document::FailToRead(size_t row, const std::string& why) const
    {
        throw UnreadableDocument(fmt::format("the stored {} of {} cannot be read: {}", rows_[row].Name, owner_, why));
    }

    // What mending has changed is no change of the request's.
    void Document::OnLoaded()
    {
        if (store_.IsStrict)
            for (size_t row = 0; row < rows_.size(); ++row)
                rows_[row].Fingerprint = FingerprintOf(Write(row));
    }

    Ref<Document> Documents::Held(const std::string& owner, const std::string& name)
    {
        if (held_.size() >= sweepAt_)
        {
            // The next sweep waits until the map has about doubled: with 100 entries left it comes
            // at 264.
            std::erase_if(held_, [](const auto& entry) { return entry.second.expired(); });
            sweepAt_ = 2 * held_.size() + 64;
        }
        const auto held = held_.find({owner, name});
        return held == held_.end() ? nullptr : held->second.lock();
    }

    bool Documents::Has(const std::string& owner, const std::string& name)
    {
        // A loaded record counts even before its first save, when the table has no row for it yet.
        if (const auto held = Held(owner, name); held && held->IsLoaded())
            return true;
        return database_.Select("SELECT 1 FROM documents WHERE owner = ? AND name = ?", owner, name).Next();
    }

    // Each stays marked until all are written: after a failure in between, Revert takes back all of them.
    void Documents::Save()
    {
        CheckUnmarked();
        const size_t before = saved_.size();
        try
        {
            // By index, because an OnSaved hook may mark further documents and make marked_ grow
            // during the loop.
            for (size_t i = 0; i < marked_.size(); ++i)
                Save(*marked_[i]);
        }
        catch (...)
        {
            // Documents from earlier saves in the same transaction lie below `before` and keep
            // their contents.
            for (size_t i = before; i < saved_.size(); ++i)
                saved_[i]->Forget();
            throw;
        }
        ClearMarks();
    }

    void Documents::Save(Document& document)
    {
        bool isChanged = false;
        for (size_t i = 0; i < document.rows_.size() && document.IsLoaded(); ++i)
        {
            auto& row = document.rows_[i];
            if (!row.IsMarked)
                continue;
            const auto bytes = document.Write(i);
            const auto fingerprint = FingerprintOf(bytes);
            // Also skips an empty row that was never stored, as both fingerprints are then 0.
            if (fingerprint == row.Fingerprint)
                continue;
            // Listed before the write, so that a write that throws still finds the document among
            // those to forget.
            if (!std::exchange(isChanged, true))
                saved_.push_back(document.shared_from_this());
            row.Fingerprint = fingerprint;
            if (bytes.empty())
                database_.Write("DELETE FROM documents WHERE owner = ? AND name = ?", document.owner_, row.Name);
            else
                database_.Write("INSERT INTO documents VALUES(?1, ?2, ?3) ON CONFLICT DO UPDATE SET bytes = ?3",
                                document.owner_, row.Name, Serialization::Compress(bytes));
        }
        if (isChanged)
            document.OnSaved();
    }

    void Documents::Revert()
    {
        for (const auto& document : std::exchange(marked_, {}))
        {
            document->isListed_ = false;
            // The exchange stands first in the condition, so the remaining marks are cleared even
            // after Forget has unloaded the document.
            for (size_t i = 0; i < document->rows_.size(); ++i)
                if (auto& row = document->rows_[i]; std::exchange(row.IsMarked, false) && document->IsLoaded())
                    if (FingerprintOf(document->Write(i)) != row.Fingerprint)
                        document->Forget();
        }
    }

    void Documents::Unmark()
    {
        // Marks go first, so that the strict check also looks at rows that were handed out for
        // writing and should be unchanged.
        ClearMarks();
        CheckUnmarked();
    }

    void Documents::ClearMarks()
    {
        for (const auto& document : std::exchange(marked_, {}))
        {
            document->isListed_ = false;
            for (auto& row : document->rows_)
                row.IsMarked = false;
        }
    }

    void Documents::OnRolledBack()
    {
        Revert();
        // Their fingerprints already describe the rows that were rolled back, so Revert's
        // comparison would find no difference in them.
        for (const auto& document : std::exchange(saved_, {}))
            document->Forget();
    }

    void Documents::CheckUnmarked()
    {
        if (!IsStrict)
            return;
        for (const auto& [key, held] : held_)
            if (const auto document = held.lock(); document && document->IsLoaded())
                for (size_t i = 0; i < document->rows_.size(); ++i)
                    if (const auto& row = document->rows_[i];
                        !row.IsMarked && FingerprintOf(document->Write(i)) != row.Fingerprint)
                    {
                        // Dropped before the throw; otherwise the same change would fail the check
                        // of each later request while the document is held.
                        document->Forget();
                        throw std::logic_error("the " + row.Name + " was changed by somebody who only looks at it");
                    }
    }
}
