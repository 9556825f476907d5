/*
 * Damages, swaps or removes the files of a save, then opens the store again and counts which
 * values survived. Saves are mostly made by a forked process that writes one generation of values,
 * flushes, writes a second one and is killed, so the first lies in the file and the second in the
 * log beside it. The later tests trace such a process and strike before a chosen system call,
 * which covers moments in the middle of a repair or a commit. The store must be closed in the test
 * itself before it forks a player, since both use the same path.
 */
#include "StoreFixture.hpp"
#include "tests/engine/base/LogLines.hpp"

#include <gmock/gmock.h>

#include <csignal>
#include <sqlite3.h>
#include <sys/ptrace.h>
#include <sys/syscall.h>
#include <sys/wait.h>
#include <unistd.h>

using namespace engine;
namespace files = std::filesystem;

namespace {

// Enough to fill several pages: the keys alone take 10 * 22 + 90 * 23 + 900 * 24 = 23890 bytes, so
// the offsets 3 * 4096 and 5 * 4096 used below lie inside the file.
constexpr int Entries = 1000;

std::string Key(int number) {
    return Concat("a key of some length ", number);
}

// Opening for reading as well as writing keeps the rest of the file; an output stream alone would
// empty it first.
void Overwrite(const std::string& path, size_t from, const std::string& bytes) {
    std::fstream file(path, std::ios::binary | std::ios::in | std::ios::out);
    file.seekp(static_cast<std::streamoff>(from));
    file << bytes;
}

// A file that is not there gives an empty string and no error, on which the copying in the repair
// test relies.
std::string BytesOf(const std::string& path) {
    std::ifstream file(path, std::ios::binary);
    return {std::istreambuf_iterator(file), {}};
}

// Changes the lowest bit, so '0' becomes '1' and 'h' becomes 'i'. The position must lie inside the
// file.
void FlipBit(const std::string& path, size_t at) {
    Overwrite(path, at, {static_cast<char>(BytesOf(path)[at] ^ 1)});
}

class Rescue : public StoreFixture {
protected:
    // Writes all entries, pauses, plays on and is killed.
    void PlayAndDie(int before, int since) const {
        // The store is opened in the child, so the test's own process holds neither the file nor
        // its locks.
        const pid_t player = fork();
        if (player == 0) {
            Store::Open(m_path);
            SetAll(before);
            Store::Flush();
            SetAll(since);
            Store::CommitFrame();
            // This signal cannot be caught: neither Store::Close nor a destructor runs, and the
            // second generation stays in the log.
            std::raise(SIGKILL);
        }
        // Once the child has been waited for, its locks are gone and the file can be opened here.
        waitpid(player, nullptr, 0);
    }
    static void SetAll(int value) {
        for (int i = 0; i < Entries; ++i) {
            Store::SetInt(Key(i), value + i);
        }
    }
    // Counts the entries of exactly one generation. Entry 7 of generation 3 must be 10; a leftover
    // 9 from generation 2 does not count, nor does a missing entry, which reads as -1.
    static int Count(int value) {
        int found = 0;
        for (int i = 0; i < Entries; ++i) {
            found += Store::GetInt(Key(i), -1) == value + i;
        }
        return found;
    }

    const std::string m_garbage = std::string(3000, 'x');
};

// Whether he had closed the game or it was killed: with what he did since the last pause.
TEST_F(Rescue, WhateverHappensToTheFileThePlayerGoesOnWhereHeWas) {
    // A sound save with nothing in it, which one of the cases below puts in the place of the real
    // one.
    const std::string empty = m_folder / "empty";
    ASSERT_TRUE(Store::Open(empty));
    Store::Close();
    const struct {
        const char* name;
        std::function<void()> happens;
        // Cases that name no health expect a repair.
        Store::Health health = Store::Health::Repaired;
    } cases[] = {
        {"touched", [&] { files::last_write_time(m_path, files::file_time_type::clock::now()); }, Store::Health::Good},
        {"the folder copied and put back",
         [&] {
             for (const auto& file : files::directory_iterator(m_folder.path)) {
                 // The copy takes the place of the original: the same bytes under the same name,
                 // but a different file to the system.
                 files::copy_file(file, file.path().string() + " again");
                 files::rename(file.path().string() + " again", file);
             }
         },
         Store::Health::Good},
        {"emptied", [&] { files::resize_file(m_path, 0); }},
        {"removed", [&] { files::remove(m_path); }},
        {"a save without entries", [&] { files::copy_file(empty, m_path, files::copy_options::overwrite_existing); }},
        {"no database at all", [&] { std::ofstream(m_path) << m_garbage; }},
        {"damaged header", [&] { Overwrite(m_path, 0, m_garbage); }},
        {"one damaged page", [&] { Overwrite(m_path, 3 * 4096, m_garbage); }},
        {"cut short", [&] { files::resize_file(m_path, 3 * 4096 + 100); }},
        {"a flipped bit that means nothing", [&] { FlipBit(m_path, 68); }, Store::Health::Good},
    };
    int day = 0;
    for (const auto& [name, happens, health] : cases) {
        for (const bool killed : {false, true}) {
            SCOPED_TRACE(Concat(name, killed ? ", after a kill" : ""));
            // A round uses two generations, 2 and 3, then 4 and 5, so values left over from an
            // earlier round cannot pass for those of this one.
            day += 2;
            PlayAndDie(day, day + 1);
            // Opening and closing brings the log into the file, so the damage meets a save that
            // was closed properly. After a kill the log still lies beside it.
            if (!killed) {
                ASSERT_TRUE(Store::Open(m_path));
                Store::Close();
            }
            happens();
            ASSERT_TRUE(Store::Open(m_path));
            EXPECT_EQ(Count(day + 1), Entries);
            // What the log holds needs no mending.
            EXPECT_TRUE(Store::GetHealth() == health || (killed && Store::GetHealth() == Store::Health::Good));
            // The repair has to last: the next start finds the same values and has nothing left to
            // mend.
            Reopen();
            EXPECT_EQ(Count(day + 1), Entries);
            EXPECT_EQ(Store::GetHealth(), Store::Health::Good);
            Store::Close();
        }
    }
}

TEST_F(Rescue, WithoutACopyAllGoesOnThatCanBeRead) {
    const struct {
        const char* name;
        std::function<void()> damage;
        // A page of 4096 bytes has room for fewer than 200 of these keys, so a bound of 700 allows
        // for the entries lost with one page.
        int readable; // at least
    } damages[] = {
        {"no database at all", [&] { std::ofstream(m_path) << m_garbage; }, 0},
        {"one damaged page", [&] { Overwrite(m_path, 3 * 4096, m_garbage); }, 700},
        {"flipped bits", [&] { Overwrite(m_path, 5 * 4096, "\xFF\x7F\xFF"); }, 700},
        {"cut short", [&] { files::resize_file(m_path, 3 * 4096 + 100); }, 0},
        {"emptied", [&] { files::resize_file(m_path, 0); }, 0},
    };
    int kept = 0;
    for (const auto& [name, damage, readable] : damages) {
        SCOPED_TRACE(name);
        ASSERT_TRUE(Store::Open(m_path));
        SetAll(0);
        Store::Close();
        damage();
        // With this file present, the same kinds of damage are repaired in the test above; without
        // it the store can only save what is still readable.
        files::remove(m_path + ".copy");
        const LogLines log;
        EXPECT_TRUE(Store::Open(m_path));
        EXPECT_GE(Count(0), readable);
        EXPECT_EQ(Store::GetHealth(), Store::Health::Incomplete);
        EXPECT_THAT(log.lines, testing::Contains(testing::HasSubstr(m_path + " is damaged")));
        // Damaged files are set aside under rising numbers, so the first case leaves ".damaged-1"
        // and the fifth ".damaged-5", and none replaces an earlier one.
        EXPECT_TRUE(files::exists(Concat(m_path, ".damaged-", ++kept)));
        // The store must also take new values after such a rescue and keep them over a restart.
        Store::SetInt("new", kept);
        Reopen();
        EXPECT_EQ(Store::GetInt("new"), kept);
        EXPECT_EQ(Store::GetHealth(), Store::Health::Good);
        Store::Close();
    }
}

// One bit in the middle of a key or of a value: the database itself notices neither.
TEST_F(Rescue, AFlippedBitIsNoticed) {
    for (const std::string& place : {Key(500), std::string("a text of some length")}) {
        for (const bool copied : {true, false}) {
            SCOPED_TRACE(Concat(place, copied ? ", with a copy" : ""));
            ASSERT_TRUE(Store::Open(m_path));
            SetAll(0);
            Store::SetText("text", "a text of some length");
            Store::Close();
            const size_t found = BytesOf(m_path).find(place);
            ASSERT_NE(found, std::string::npos);
            // Hits the last character. Key 500 turns into a second key 501, and the text ends in
            // "lengti": both are well-formed rows, just wrong ones.
            FlipBit(m_path, found + place.size() - 1);
            if (!copied) {
                files::remove(m_path + ".copy");
            }
            ASSERT_TRUE(Store::Open(m_path));
            EXPECT_EQ(Store::GetHealth(), copied ? Store::Health::Repaired : Store::Health::Incomplete);
            // With the copy nothing is missing: 1000 entries and the text make 1001. Without it
            // exactly the one changed row is given up, which leaves 1000.
            EXPECT_EQ(Count(0) + (Store::GetText("text") == "a text of some length"), Entries + copied);
            Reopen();
            EXPECT_EQ(Store::GetHealth(), Store::Health::Good);
            Store::Close();
        }
    }
}

TEST_F(Rescue, WhatWasWrittenBeforeAPauseNeedsNoLog) {
    // The second round writes generations 3 and 4, so it cannot pass with what the first one left.
    for (int day = 1; day < 5; day += 2) {
        PlayAndDie(day, day + 1);
        // Takes away the second generation, which had only been committed. The first one was
        // flushed and must be complete without the log.
        files::remove(m_path + "-wal");
        ASSERT_TRUE(Store::Open(m_path));
        EXPECT_EQ(Count(day), Entries);
        Store::Close();
    }
}

// The player puts an older save back after a crash: the log of the newer one does not belong to it.
TEST_F(Rescue, AnOlderFileWinsOverTheLogOfAKilledProgram) {
    ASSERT_TRUE(Store::Open(m_path));
    Store::SetInt("day", 1);
    Store::Close();
    files::copy_file(m_path, m_folder / "older");
    PlayAndDie(2, 3);
    files::copy_file(m_folder / "older", m_path, files::copy_options::overwrite_existing);

    ASSERT_TRUE(Store::Open(m_path));
    EXPECT_EQ(Store::GetHealth(), Store::Health::Good);
    EXPECT_EQ(Store::GetInt("day"), 1);
    // The newer save holds day 1 as well, because the killed player kept that entry. The missing
    // key is what proves that the older file was opened.
    EXPECT_FALSE(Store::Has(Key(0)));
    Store::Close();
    // The newer state is not thrown away: it is kept beside the save, including what stood only in
    // its log.
    ASSERT_TRUE(Store::Open(m_path + ".replaced"));
    EXPECT_EQ(Count(3), Entries);
}

// As a service leaves it that has brought some files of another time, and was cut off.
TEST_F(Rescue, ALogIsNotMixedWithTheFileOfAnotherTime) {
    const auto take = [&](const std::string& from, const std::string& to, const std::vector<std::string>& ends) {
        for (const std::string& end : ends) {
            // Throws when a file is missing, so the test also fails if a killed player leaves one
            // of the four behind unwritten.
            files::copy_file(from + end, to + end, files::copy_options::overwrite_existing);
        }
    };
    const std::string older = m_folder / "older";
    PlayAndDie(1, 2);
    take(m_path, older, {"", "-wal", ".copy", ".log-of"});
    PlayAndDie(3, 4);
    const std::string newer = m_folder / "newer";
    take(m_path, newer, {"", "-wal", ".copy", ".log-of"});

    // The newer file now stands beside the older log. The right answer is 3, the flushed
    // generation of that file; 2 would mean the foreign log had been applied.
    take(older, m_path, {"-wal"});
    ASSERT_TRUE(Store::Open(m_path));
    EXPECT_EQ(Count(3), Entries);
    Store::Close();

    // The other way round: the older file with the newer log has to give 1, not 4.
    take(newer, m_path, {"-wal"});
    take(older, m_path, {"", ".copy", ".log-of"});
    ASSERT_TRUE(Store::Open(m_path));
    EXPECT_EQ(Count(1), Entries);
}

// As a service does that keeps the folders of several computers alike.
TEST_F(Rescue, WhatOthersPutThereWhileTheGameRunsHidesNothing) {
    const std::string other = m_folder / "other";
    ASSERT_TRUE(Store::Open(other));
    Store::SetText("hero", "another one");
    Store::Close();
    const std::function<void()> happenings[] = {
        [&] {
            // Renames a second copy, since renaming the original would take it away from the next
            // case. The path then names another file while the store still has the former one
            // open; the next case writes into the open file instead.
            files::copy_file(other, other + " again");
            files::rename(other + " again", m_path);
        },
        [&] { files::copy_file(other, m_path, files::copy_options::overwrite_existing); },
        [&] { files::resize_file(m_path, 0); },
    };
    int day = 0;
    for (const auto& happens : happenings) {
        SCOPED_TRACE(++day);
        ASSERT_TRUE(Store::Open(m_path));
        SetAll(0);
        Store::Flush();
        // Comes after the flush, so it strikes the file when the entries have already left the
        // log.
        happens();
        Store::SetInt("day", day);
        Reopen();
        EXPECT_EQ(Store::GetInt("day"), day);
        EXPECT_EQ(Count(0), Entries);
        Store::Close();
    }
    // The foreign save must be found here even after the third round, in which the file was merely
    // emptied.
    ASSERT_TRUE(Store::Open(m_path + ".replaced"));
    EXPECT_EQ(Store::GetText("hero"), "another one");
}

// Its rows have no sums, and its look was the date of the file. This one was killed, too.
TEST_F(Rescue, ASaveOfAFormerGameGoesOn) {
    const pid_t player = fork();
    if (player == 0) {
        sqlite3* save = nullptr;
        sqlite3_open(m_path.c_str(), &save);
        sqlite3_exec(save,
                     "pragma locking_mode = exclusive; pragma journal_mode = wal;"
                     "create table entries (key text primary key, value) without rowid;"
                     "insert into entries values ('level', 8), ('rate', 0.5), ('name', 'Isolde')",
                     nullptr, nullptr, nullptr);
        // Closing the database properly would move the log into the file and delete it; the kill
        // leaves the rows in the log.
        std::raise(SIGKILL);
    }
    waitpid(player, nullptr, 0);
    // A fixed line that is not worked out from the save just made. The save must nevertheless open
    // with its log and count as good.
    std::ofstream(m_path + ".log-of") << "1234 4096 1766682245 123456789\n";

    ASSERT_TRUE(Store::Open(m_path));
    // The first pass reads the save as the former game left it, the second what the store has made
    // of it.
    for (int start = 0; start < 2; ++start, Reopen()) {
        EXPECT_EQ(Store::GetHealth(), Store::Health::Good);
        EXPECT_EQ(Store::GetInt("level"), 8);
        EXPECT_EQ(Store::GetFloat("rate"), 0.5f);
        EXPECT_EQ(Store::GetText("name"), "Isolde");
    }
    Store::Close();
    // The new name has the same length, so nothing in the file moves and just the stored value
    // differs.
    Overwrite(m_path, BytesOf(m_path).find("Isolde"), "Isolda"); // from now on that is noticed
    ASSERT_TRUE(Store::Open(m_path));
    EXPECT_EQ(Store::GetText("name"), "Isolde");
    EXPECT_EQ(Store::GetHealth(), Store::Health::Repaired);
}

// --- at every moment ---

bool Changes(const __ptrace_syscall_info& call) {
    // Opening and closing count too, which adds moments between the writes. Some platforms know
    // only the calls ending in "at", hence the condition around the older ones.
    constexpr uint64_t Calls[] = {
        SYS_write,    SYS_pwrite64, SYS_ftruncate, SYS_fsync,  SYS_fdatasync,
        SYS_renameat, SYS_linkat,   SYS_unlinkat,  SYS_openat, SYS_close,
#ifdef SYS_rename
        SYS_rename,   SYS_link,     SYS_unlink,
#endif
    };
    return call.op == PTRACE_SYSCALL_INFO_ENTRY && std::ranges::find(Calls, call.entry.nr) != std::end(Calls);
}

// Does it in a process of its own. Something happens before its change of this number; false when there was none.
bool Disturb(const std::function<void()>& work, int change, const std::function<void(pid_t)>& happens) {
    const pid_t player = fork();
    if (player == 0) {
        ptrace(PTRACE_TRACEME, 0, nullptr, nullptr);
        // Stops the child before the work begins, so the parent can set its options in time.
        std::raise(SIGSTOP);
        work();
        // Leaves without the exit handlers and static destructors that belong to the test program.
        _exit(0);
    }
    int status = 0;
    waitpid(player, &status, 0);
    // Marks stops at system calls, without which the request below could not tell entry from exit.
    ptrace(PTRACE_SETOPTIONS, player, nullptr, PTRACE_O_TRACESYSGOOD);
    do {
        __ptrace_syscall_info call{};
        ptrace(PTRACE_GET_SYSCALL_INFO, player, sizeof call, &call);
        if (Changes(call) && change-- == 0) {
            happens(player);
        }
        // Passes on no signal, which also lifts the first stop. If the child has just been killed,
        // the wait below reports its end and the loop finishes.
        ptrace(PTRACE_SYSCALL, player, nullptr, nullptr);
    } while (waitpid(player, &status, 0) == player && WIFSTOPPED(status));
    return change < 0;
}

TEST_F(Rescue, AProgramKilledWhileItRepairsLosesNothing) {
    constexpr int Step = 8; // of some 130 changes
    PlayAndDie(1, 2);
    for (const bool closed : {false, true}) {
        if (closed) {
            ASSERT_TRUE(Store::Open(m_path));
            Store::Close();
        }
        const std::string folder = m_folder / "killed", save = folder + "/save";
        int kills = 0;
        // Kills before change 0, 8, 16 and so on, with fresh files each time, until a repair gets
        // through undisturbed. With 130 changes that would be 17 kills and one last pass.
        for (bool died = true; died; ++kills) {
            files::create_directory(folder);
            for (const std::string end : {"", "-wal", ".copy", ".log-of"}) {
                std::ofstream(save + end, std::ios::binary) << BytesOf(m_path + end);
            }
            closed ? Overwrite(save, 3 * 4096, m_garbage) : files::resize_file(save, 0);
            died = Disturb([&] { Store::Open(save); }, kills * Step, [](pid_t player) { kill(player, SIGKILL); });
            ASSERT_TRUE(Store::Open(save));
            ASSERT_EQ(Count(2), Entries) << "killed before change " << kills * Step;
            // Holds for the undisturbed pass too, where the child finished its repair but left
            // without closing the store.
            ASSERT_EQ(Store::GetHealth(), Store::Health::Repaired) << "the player was not told";
            Store::Close();
            files::remove_all(folder);
        }
        // Guards against a loop that ends early because hardly any calls were recognised: more
        // than 12 passes are required.
        EXPECT_GT(kills, 100 / Step);
    }
}

// By a service that brings it from another computer, say.
TEST_F(Rescue, WheneverTheFileIsEmptiedThePlayerLosesNothing) {
    constexpr int Step = 8;
    const auto play = [&] {
        Store::Open(m_path);
        SetAll(1);
        Store::Flush();
        SetAll(2);
        Store::Close();
    };
    const auto empty = [&](pid_t) {
        // At the first changes the save does not exist yet, and without the error code resize_file
        // would throw.
        std::error_code isNotThereYet;
        files::resize_file(m_path, 0, isNotThereYet);
    };
    int change = 0;
    // Unlike a killed program, this one plays on after the file was emptied and closes normally.
    // The loop ends with the first run that has fewer changes than the number asked for.
    for (; Disturb(play, change, empty); change += Step) {
        ASSERT_TRUE(Store::Open(m_path));
        ASSERT_EQ(Count(2), Entries) << "emptied before change " << change;
        Store::Close();
    }
    EXPECT_GT(change, 100);
}

} // namespace
