/*
 * Compares the source files with a memory of the last build and makes again the bundles whose
 * inputs or outputs have changed. Scan stamps the sources, CollectJobs deals them out to jobs by
 * the lines of the places file, and Recall marks the jobs that are still good. BuildStale runs the
 * others on several threads, each job on one thread, with the telling of lines under a mutex.
 * RemoveOrphans and Remember come last because they need the final lists of files made. Faults are
 * gathered on the way, so one bad source does not end the run.
 */
#include "tools/content/Builder.hpp"

#include "engine/assets/AssetsEncrypt.hpp"
#include "engine/assets/Checksum.hpp"
#include "engine/assets/DataRecord.hpp"
#include "engine/base/Text.hpp"
#include "tools/content/Files.hpp"
#include "tools/content/Places.hpp"

#include <algorithm>
#include <atomic>
#include <mutex>
#include <set>
#include <thread>

namespace content {

namespace fs = std::filesystem;
using engine::Bytes;
using engine::Concat;
using engine::Data;

namespace {

constexpr const char* PlacesFile = "places.txt";
constexpr const char* MemoryFile = ".built"; // in the output folder: what was made of what
constexpr const char* WorkshopFolder = ".workshop";
constexpr const char* Platform = ".android";

// Changes whenever the file does.
uint64_t Stamp(const fs::path& file) {
    // Size and time of the last write go in, not the content. With an error code nothing is
    // thrown: a missing file gets a fixed stamp, so its loss shows up as a change.
    std::error_code error;
    const uint64_t parts[] = {fs::file_size(file, error),
                              static_cast<uint64_t>(fs::last_write_time(file, error).time_since_epoch().count())};
    return engine::Checksum({reinterpret_cast<const uint8_t*>(parts), sizeof parts});
}

std::string WithStar(const std::string& pattern, const std::string& text) {
    return engine::Replaced(pattern, "*", text);
}

// Cuts at the first dot, not the last: "ui/login.prefab.ab" gives "login", and a name without a
// dot stays whole.
std::string AssetName(const std::string& file) {
    const std::string name = fs::path(file).filename();
    return name.substr(0, name.find('.'));
}

} // namespace

// One file that the game asks for, or all files that come from one folder.
struct Job {
    std::string file;        // with a star when the sources name their files themselves
    std::string description; // changes when the sources must be built in another way
    std::vector<std::pair<Source, SourceKind::Build>> sources;
    bool scrambled = false;

    // Set by Recall when neither inputs nor outputs have changed; BuildStale skips such a job, and
    // its lists stay as remembered.
    bool done = false;
    // Starts as the list of the last build and is replaced once the sources have built without a
    // fault.
    std::vector<std::string> made; // files in the output folder
    std::vector<std::string> read; // files outside the sources' own
    std::vector<Fault> faults;
};

class Builder {
public:
    Builder(const Path& sources, const Path& output, const std::function<void(const std::string&)>& tell,
            bool withNotes)
        : m_sources(sources), m_output(output), m_tell(tell), m_withNotes(withNotes) {}

    // Goes once per Builder: the report is moved out at the end, and a second call would add the
    // sources to the same jobs again.
    Report Run() {
        Scan();
        CollectJobs();
        Recall();
        BuildStale();
        RemoveOrphans();
        Remember();
        std::stable_sort(m_report.faults.begin(), m_report.faults.end(),
                         [](const Fault& left, const Fault& right) { return left.file < right.file; });
        return std::move(m_report);
    }

private:
    // --- what there is ---

    void Scan() {
        for (auto entry = fs::recursive_directory_iterator(m_sources); entry != fs::recursive_directory_iterator();
             ++entry) {
            const std::string name = entry->path().filename();
            // A hidden folder is not entered either, so nothing below it becomes a source.
            if (name.starts_with('.')) {
                entry.disable_recursion_pending();
            } else if (entry->is_regular_file() && !name.ends_with(".md")) {
                // Keys are paths relative to the source folder. The map sorts them, so the jobs
                // come out alike in whatever order the folder is listed.
                m_stamps[entry->path().lexically_relative(m_sources)] = Stamp(entry->path());
            }
        }
    }

    void CollectJobs() {
        Bytes text;
        if (!ReadFile(m_sources / PlacesFile, text)) {
            m_report.faults.push_back({PlacesFile, 0, "cannot be read"});
        }
        m_places = ReadPlaces({text.begin(), text.end()}, PlacesFile, m_report.faults);
        for (const auto& [file, stamp] : m_stamps) {
            if (file != PlacesFile && !Distribute(file)) {
                m_report.faults.push_back({file, 0, Concat("no line of ", PlacesFile, " takes it")});
            }
        }
        for (const auto& [folder, files] : m_folders) {
            AddToJob(*folder.first, folder.second, files);
        }
    }

    // False when nobody takes the file.
    bool Distribute(const std::string& file) {
        bool taken = false;
        // Goes on after the first match, since one file may feed several places.
        for (const Place& place : m_places) {
            const std::string path = place.PartOf(file);
            if (path.empty()) {
                continue;
            }
            taken = true;
            if (place.IsFolder()) {
                // A folder becomes one source only when its files are all known, so they wait here
                // until CollectJobs has gone through the stamps. The pointer in the key holds
                // because m_places does not change after it is read.
                m_folders[{&place, path}].push_back(file);
            } else {
                AddToJob(place, path, {file});
            }
        }
        return taken;
    }

    void AddToJob(const Place& place, const std::string& path, std::vector<std::string> files) {
        // Distribute has already counted the file as taken, so a place of kind "-" leaves files
        // out without a fault.
        if (place.kind == "-") {
            return;
        }
        const std::string star = place.Star(path);
        const bool gathers = place.file.find('*') == std::string::npos;
        const std::string file = star.empty() ? place.file : WithStar(place.file, star);
        Job& job = m_jobs[file];
        if (!gathers && !job.sources.empty()) {
            m_report.faults.push_back({path, 0, Concat("makes ", file, ", as does ", job.sources[0].first.GetPath())});
            return;
        }
        job.file = file;
        job.scrambled = place.options.contains("scrambled");
        // This text is part of the signature, so a changed kind or option in the places file makes
        // the job stale. It is appended to, as a gathering job has one part for each source.
        job.description += Concat(place.kind, " ", path, " ", star);
        for (const auto& [option, value] : place.options) {
            job.description += Concat(" ", option, "=", value);
        }
        // The option wins. Otherwise a source in a gathered bundle is called by its star, which
        // tells it from its neighbours there, and else the file gives the name: "icons/sword.ab"
        // makes "sword".
        const auto named = place.options.find("name");
        const std::string name = named != place.options.end() ? named->second
                                 : gathers && !star.empty()   ? star
                                                              : AssetName(file);
        job.sources.emplace_back(
            Source(m_sources, path, std::move(files), name, place.options, m_output / WorkshopFolder),
            SourceKind::Find(place.kind));
    }

    // --- what was there ---

    // Of all that a job depends on. It takes the files' stamps from before the build, so a source that is changed
    // meanwhile is built again the next time.
    int64_t Signature(const Job& job, const std::vector<std::string>& read) const {
        // The builder's own executable counts as an input, so a newly compiled one makes the
        // remembered signatures differ. The path exists on Linux.
        static const uint64_t program = Stamp("/proc/self/exe");
        std::string all = Concat(program, job.description);
        const auto add = [&](const std::string& file) {
            const auto found = m_stamps.find(file);
            // A file that the scan did not find counts as 0, so the signature changes when it
            // turns up later.
            all += Concat("\n", file, " ", found == m_stamps.end() ? 0 : found->second);
        };
        for (const auto& [source, build] : job.sources) {
            std::for_each(source.Files().begin(), source.Files().end(), add);
        }
        std::for_each(read.begin(), read.end(), add);
        return static_cast<int64_t>(engine::Checksum({reinterpret_cast<const uint8_t*>(all.data()), all.size()}));
    }

    // Of what was made. They tell when something is gone or damaged.
    Data Stamps(const std::vector<std::string>& made) const {
        Data::List stamps;
        for (const std::string& file : made) {
            stamps.push_back(Concat(Stamp(m_output / file)));
        }
        return stamps;
    }

    static std::vector<std::string> Texts(const Data& list) {
        std::vector<std::string> texts;
        for (const Data& text : list.AsList()) {
            texts.push_back(text.AsText());
        }
        return texts;
    }

    void Recall() {
        Bytes file;
        ReadFile(m_output / MemoryFile, file); // there is none the first time
        engine::ByteReader reader(file);
        m_memory = ReadData(reader);
        for (const auto& [name, memory] : m_memory.AsMap()) {
            const std::vector<std::string> made = Texts(memory["made"]);
            // Comes before the job is looked up: what a vanished job made must be known as well,
            // or RemoveOrphans would leave it lying.
            m_before.insert(made.begin(), made.end());
            const auto found = m_jobs.find(name);
            if (found == m_jobs.end()) {
                continue;
            }
            Job& job = found->second;
            job.made = made;
            // What a source reads besides its own files is known only after a build, so the
            // signature uses the list of the last one. If one of those files has changed, the job
            // runs and makes a new list.
            job.read = Texts(memory["read"]);
            // Both must hold: the signature speaks for the inputs, the stamps for the outputs, so
            // a bundle deleted by hand is built again though no source changed.
            job.done =
                memory["signature"] == Data(Concat(Signature(job, job.read))) && memory["stamps"] == Stamps(made);
        }
    }

    // --- what is new ---

    void BuildStale() {
        std::vector<Job*> stale;
        for (auto& [file, job] : m_jobs) {
            if (!job.done) {
                stale.push_back(&job);
            }
        }
        // Counts the jobs that are tried, including those that end with faults.
        m_report.built = static_cast<int>(stale.size());
        m_report.unchanged = static_cast<int>(m_jobs.size() - stale.size());
        if (!stale.empty()) {
            m_tell(Concat("Building ", stale.size(), " of ", m_jobs.size(), " packaged files"));
        }
        std::atomic<size_t> next = 0;
        const auto work = [&] {
            // The atomic increment gives no index twice, so no two threads work on the same job.
            for (size_t i; (i = next++) < stale.size();) {
                BuildJob(*stale[i]);
            }
        };
        std::vector<std::jthread> threads;
        // This thread works too, hence the start at 1: with 8 cores and 3 stale jobs, two threads
        // are added. If the number of cores is unknown the call gives 0, and this thread does it
        // alone.
        for (size_t i = 1; i < std::min<size_t>(std::thread::hardware_concurrency(), stale.size()); ++i) {
            threads.emplace_back(work);
        }
        work();
        threads.clear(); // waits
        // Needs the threads to be finished. The order is that of m_jobs, so the report does not
        // depend on which thread was faster.
        for (const Job* const job : stale) {
            m_report.faults.insert(m_report.faults.end(), job->faults.begin(), job->faults.end());
        }
    }

    void BuildJob(Job& job) {
        std::vector<engine::PackedAsset> assets;
        std::vector<std::string> read;
        // A throw ends one source, not the job: the others still run, so one build shows their
        // faults too. A Fault brings its own file and line; another exception is put on the
        // source's path.
        for (auto& [source, build] : job.sources) {
            try {
                build(source);
            } catch (const Fault& fault) {
                source.m_faults.push_back(fault);
            } catch (const std::exception& error) {
                source.Blame(source.GetPath(), 0, error.what());
            }
            if (source.m_assets.empty() && source.m_faults.empty()) {
                source.Blame(source.GetPath(), 0, "makes no asset");
            }
            std::move(source.m_assets.begin(), source.m_assets.end(), std::back_inserter(assets));
            std::move(source.m_faults.begin(), source.m_faults.end(), std::back_inserter(job.faults));
            std::move(source.m_read.begin(), source.m_read.end(), std::back_inserter(read));
            // Held until the end of this turn of the loop, so the lines of one source stay
            // together.
            const std::lock_guard lock(m_telling);
            std::for_each(source.m_news.begin(), source.m_news.end(), m_tell);
            if (m_withNotes) {
                std::for_each(source.m_notes.begin(), source.m_notes.end(), m_tell);
            }
        }
        // Leaves before made and read are replaced: RemoveOrphans still finds the old files
        // claimed, and Remember writes "faulty", which no signature equals, so the job is tried
        // again next time.
        if (!job.faults.empty()) {
            return; // the last whole files stay
        }
        try {
            job.read = std::move(read);
            job.made.clear();
            if (job.file.find('*') == std::string::npos) {
                Write(job, job.file, assets);
                return;
            }
            for (engine::PackedAsset& asset : assets) {
                // Each asset becomes a file of its own. The name is taken before the asset is
                // moved away.
                const std::string file = WithStar(job.file, asset.name);
                Write(job, file, {std::move(asset)});
            }
        } catch (const std::exception& error) {
            job.faults.push_back({job.sources[0].first.GetPath(), 0, error.what()});
        }
    }

    void Write(Job& job, const std::string& file, const std::vector<engine::PackedAsset>& assets) {
        Bytes bytes = PackBundle(assets);
        if (job.scrambled) {
            engine::AssetsEncrypt::EncryptBytes(bytes);
        }
        // Noted before it is written: if WriteFile throws, RemoveOrphans still finds the name here
        // and does not delete the older file.
        job.made.push_back(file + Platform);
        WriteFile(m_output / job.made.back(), bytes);
    }

    // --- what stays ---

    void RemoveOrphans() {
        for (const auto& [file, job] : m_jobs) {
            for (const std::string& made : job.made) {
                m_before.erase(made);
            }
        }
        for (const std::string& orphan : m_before) {
            // Gives false for a file that is already gone, so only real deletions are counted.
            m_report.removed += fs::remove(m_output / orphan);
        }
    }

    void Remember() {
        Data::Map entries;
        for (const auto& [file, job] : m_jobs) {
            Data::List made(job.made.begin(), job.made.end());
            Data::List read(job.read.begin(), job.read.end());
            // Uses the fresh list of files read, but their stamps from the scan. The stamps of the
            // output below are taken now, after the writing.
            const std::string signature = job.faults.empty() ? Concat(Signature(job, job.read)) : "faulty";
            entries.emplace_back(file, Data::Map{{"signature", signature},
                                                 {"made", std::move(made)},
                                                 {"stamps", Stamps(job.made)},
                                                 {"read", std::move(read)}});
        }
        const Data memory = std::move(entries);
        if (!(memory == m_memory)) {
            engine::ByteWriter writer;
            WriteData(writer, memory);
            WriteFile(m_output / MemoryFile, writer.GetBytes());
        }
    }

    const Path m_sources;
    const Path m_output;
    // A reference: the caller's function must live as long as the builder, which Build ensures by
    // finishing within one call.
    const std::function<void(const std::string&)>& m_tell;
    const bool m_withNotes;
    std::mutex m_telling;

    std::vector<Place> m_places;
    std::map<std::string, uint64_t> m_stamps;                                           // of every source file
    std::map<std::pair<const Place*, std::string>, std::vector<std::string>> m_folders; // that are one source each
    std::map<std::string, Job> m_jobs;                                                  // by the file they make
    Data m_memory;
    std::set<std::string> m_before; // files of the last build
    Report m_report;
};

Report Build(const Path& sources, const Path& output, const std::function<void(const std::string&)>& tell,
             bool withNotes) {
    return Builder(sources, output, tell, withNotes).Run();
}

} // namespace content
