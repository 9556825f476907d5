/*
 * Tests the small tools that the rest of the engine builds on: numbers, text, containers,
 * references, curves, chance, logging and time. The tests are independent of each other and most
 * need no more than local values. Those that touch static state, the log's callback and the Clock,
 * put it back at their end, since later tests in the same program would see it otherwise.
 */
#include "engine/base/Barrier.hpp"
#include "engine/base/Clock.hpp"
#include "engine/base/Curve.hpp"
#include "engine/base/Log.hpp"
#include "engine/base/Math.hpp"
#include "engine/base/Numbers.hpp"
#include "engine/base/OrderedMap.hpp"
#include "engine/base/Random.hpp"
#include "engine/base/Value.hpp"

#include <gtest/gtest.h>

#include <limits>
#include <stdexcept>

using namespace engine;

TEST(Numbers, NarrowToTheNearestValue) {
    EXPECT_EQ(ToInt32(1e20), std::numeric_limits<int32_t>::max());
    EXPECT_EQ(ToInt32(-1e20f), std::numeric_limits<int32_t>::lowest());
    // This is 2 to the power of 31, one more than fits. The largest int32_t itself has no exact
    // float and rounds up to this very number, so a check for "greater than the maximum" made in
    // floats would miss it.
    EXPECT_EQ(ToInt32(2147483648.0f), std::numeric_limits<int32_t>::max());
    EXPECT_EQ(ToInt32(std::numeric_limits<double>::quiet_NaN()), 0);
    // The fraction is dropped towards zero: -1.9 becomes -1 and not -2.
    EXPECT_EQ(ToInt32(-1.9), -1);
    EXPECT_EQ(ToInt32(int64_t{1} << 40), std::numeric_limits<int32_t>::max());
    EXPECT_EQ(Saturate<uint8_t>(-5), 0);
}

TEST(Numbers, ParseWholeTextsOnly) {
    EXPECT_EQ(ParseInt32(" +12 "), 12);
    EXPECT_EQ(ParseInt32("-7"), -7);
    // A number too large for 32 bits is refused here and not cut to the limit, as ToInt32 would
    // do.
    for (const char* bad : {"", "12x", "1 2", "99999999999", "+-1", "1.5"}) {
        EXPECT_FALSE(ParseInt32(bad)) << bad;
    }
    EXPECT_EQ(ParseFloat("0.25"), 0.25f);
}

TEST(Text, DamagedUtf8IsReplacedAndNeverSkipsGoodCharacters) {
    std::string rebuilt;
    // Two places are damaged: C3 announces a second byte, but a bracket follows, and the E4 at the
    // end lacks its two further bytes. Each becomes one replacement character, EF BF BD, and the
    // bracket is kept.
    const std::string text = "a\xC3(\xE4\xB8\xAD\xF0\x9F\x94\xA5\xE4";
    // NextCharacter moves the position on. It must do so for damaged bytes too, or this loop would
    // not end.
    for (size_t position = 0; position < text.size();) {
        AppendCharacter(rebuilt, NextCharacter(text, position));
    }
    EXPECT_EQ(rebuilt, "a\xEF\xBF\xBD(\xE4\xB8\xAD\xF0\x9F\x94\xA5\xEF\xBF\xBD");
    EXPECT_FALSE(IsValidUtf8(text));
    EXPECT_TRUE(IsValidUtf8(rebuilt));
}

TEST(OrderedMap, WalksInOrderAndFillsThePlaceFreedLast) {
    OrderedMap<std::string, int> map;
    for (const char* key : {"a", "b", "c", "d"}) {
        map[key] = 1;
    }
    // Held across all the changes below, to show that a value keeps its address while others are
    // removed and added.
    int* const d = map.Find("d");
    map.Remove("a");
    map.Remove("c");
    map.Add("x", 1);
    map.Add("y", 1);
    // The removals freed the first place and then the third. So "x" takes the third, "y" the
    // first, and "z" finds none free and goes to the end: y, b, x, d, z.
    map.Add("z", 1);
    EXPECT_FALSE(map.Add("z", 2));
    EXPECT_EQ(map.Keys(), (std::vector<std::string>{"y", "b", "x", "d", "z"}));
    EXPECT_EQ(map.Find("d"), d);
}

TEST(Math, TurnsAndPitchesTheDocumentedWay) {
    EXPECT_NEAR((FromEuler({0, 90, 0}) * Forward).x, 1, 1e-6);
    EXPECT_NEAR((FromEuler({90, 0, 0}) * Forward).y, -1, 1e-6);
    // Each angle lies between 0 and 360 and comes back in that form: 310 returns as 310 and not as
    // -50.
    const Vector3 angles(20, 130, 310);
    const Vector3 back = ToEuler(FromEuler(angles));
    EXPECT_NEAR(glm::length(back - angles), 0, 1e-3);
    // Without a length there is no direction. Dividing by zero would give values that are not
    // numbers and spread from there, so fixed answers are given instead.
    EXPECT_EQ(Normalized(Quaternion(0, 0, 0, 0)), NoRotation);
    EXPECT_EQ(Normalized(Vector3(0)), Vector3(0));
    EXPECT_NEAR(glm::length(LookRotation({1, 2, 3}) * Forward - Normalized(Vector3(1, 2, 3))), 0, 1e-5);
    // The share is limited to 1, so 5 gives the end value and not 6.
    EXPECT_EQ(Lerp(1.0f, 2.0f, 5.0f), 2.0f);
}

namespace {
// Counts its own end in the caller's counter, if there is one, and lets the tests call Expire.
struct Thing : Referable {
    explicit Thing(int* count = nullptr) : m_count(count) {}
    ~Thing() override {
        if (m_count) {
            --*m_count;
        }
    }
    using Referable::Expire;
    int* m_count;
};
} // namespace

TEST(Ref, ReadsAbsentOnceTheTargetIsGoneButStaysTheSameKey) {
    auto thing = std::make_unique<Thing>();
    Ref<Thing> ref = thing.get();
    std::unordered_map<Ref<Thing>, int> map{{ref, 5}};
    thing->Expire(); // dead now, freed later
    EXPECT_FALSE(ref);
    EXPECT_EQ(ref, nullptr);
    EXPECT_EQ(Ref<Thing>(thing.get()), nullptr);
    thing.reset();
    // The hash and the comparison of keys must not depend on the target being alive. Had the key
    // changed, this would insert a new entry with 0.
    EXPECT_EQ(map[ref], 5);
    EXPECT_EQ(Ref<Referable>(ref).Number(), ref.Number()) << "also seen as another class";
    // A reference to something dead equals nullptr, yet as a key it differs from one that never
    // had a target.
    EXPECT_NE(ref, Ref<Thing>());
}

TEST(Ref, SharedThingsLiveAsLongAsTheirRefs) {
    int alive = 1;
    Ref<Referable> second;
    {
        const Ref<Thing> first = MakeShared<Thing>(&alive);
        second = first;
    }
    EXPECT_EQ(alive, 1);
    second = nullptr;
    EXPECT_EQ(alive, 0);

    struct Farewell : Thing {
        using Thing::Thing;
        // Runs while the last reference is already gone. The temporary Ref made here is then
        // dropped as well, which must not start the destruction again: the counter would end at -1
        // instead of 0.
        ~Farewell() override { EXPECT_TRUE(Ref<Farewell>(this)); }
    };
    alive = 1;
    MakeShared<Farewell>(&alive);
    EXPECT_EQ(alive, 0) << "though a last Ref to it came and went while it ended";
}

TEST(Value, AnswersEmptyForAnotherKind) {
    Thing thing;
    const Args args{1.5, "text", &thing};
    EXPECT_EQ(ArgAt(args, 0).AsInt(), 1);
    EXPECT_EQ(ArgAt(args, 0).AsText(), "");
    EXPECT_EQ(ArgAt(args, 1).AsText(), "text");
    EXPECT_EQ(ArgAt(args, 2).As<Thing>(), &thing);
    EXPECT_TRUE(ArgAt(args, 9).IsNothing());
}

TEST(Curve, PassesItsKeysAndStaysLevelOutside) {
    const Curve curve = Curve({{1, 0}, {3, 10}});
    EXPECT_EQ(curve.At(0), 0);
    // 2 is halfway between the keys at 1 and 3, and so is 5 between their values 0 and 10. Outside
    // the keys the value of the nearest one holds.
    EXPECT_EQ(curve.At(2), 5);
    EXPECT_EQ(curve.At(9), 10);
    EXPECT_FLOAT_EQ(Curve::Line(0, 0, 2, 4).At(0.5f), 1);
}

TEST(Random, RepeatsAfterTheSameSeedAndKeepsItsLimits) {
    Random::Seed(7);
    const int first = Random::Below(1000000);
    Random::Seed(7);
    EXPECT_EQ(Random::Below(1000000), first);
    std::array<int, 3> seen{};
    // Each of the three numbers should come up about 100 times, so a limit of 50 leaves much room,
    // and the seed makes each run alike. The result is used as an index, so it must stay below 3.
    for (int i = 0; i < 300; ++i) {
        ++seen[static_cast<size_t>(Random::Below(3))];
        EXPECT_LE(glm::length(Random::InUnitSphere()), 1.0001f);
    }
    EXPECT_GT(*std::min_element(seen.begin(), seen.end()), 50);
    EXPECT_EQ(Random::Below(0), 0);
}

TEST(Barrier, ReportsWhatEscapesWithItsTrace) {
    std::string message, trace;
    Log::SetCallback([&](const std::string& text, const std::string& where, LogKind kind) {
        EXPECT_EQ(kind, LogKind::Exception);
        message = text;
        trace = where;
    });
    EXPECT_FALSE(Guarded([] { throw std::runtime_error("broken"); }));
    EXPECT_TRUE(Guarded([] {}));
    // The callback writes to local variables and has to be taken away before they are gone.
    Log::SetCallback({});
    EXPECT_EQ(message, "std::runtime_error: broken");
    EXPECT_NE(trace.find("  at "), std::string::npos);
}

TEST(Clock, GameTimeFollowsTheScaleAndRealTimeDoesNot) {
    Clock::Reset();
    Clock::SetTimeScale(2);
    Clock::Advance(0.5f);
    EXPECT_EQ(Clock::GameTime(), 1);
    EXPECT_EQ(Clock::RealTime(), 0.5);
    EXPECT_EQ(Clock::Frame(), 1);
    Clock::SetUtcTicks(1000);
    Clock::Advance(1);
    // The scale is still 2, yet only one second is added: the UTC time follows real time.
    EXPECT_EQ(Clock::UtcTicks(), 1000 + Clock::TicksPerSecond);
    Clock::Reset();
}
