/*
 * Checks the small conversions of the game core: countdown and calendar texts, time stamps,
 * numbers read from texts, encodings, and two kinds of curves. The tests call static functions or
 * plain value objects and compare the results, so they need no scene, files or frames. The time
 * zone is the one piece of process state changed here; the test that sets it also restores it.
 */
#include "engine/base/Clock.hpp"
#include "game/core/Common.hpp"
#include "game/core/curves/AnimationCurveTool.hpp"
#include "game/core/curves/Bezier.hpp"
#include "game/core/texts/MyConvert_Convert.hpp"
#include "game/core/texts/StrHelper.hpp"
#include "game/core/time/CDateTime.hpp"

#include <gtest/gtest.h>

#include <cstdlib>
#include <ctime>
#include <stdexcept>

using namespace game;

TEST(StrHelper, WritesCountdowns) {
    const std::pair<int, const char*> times[] = {
        {0, "00:00:00"}, {3725, "01:02:05"}, {36000, "10:00:00"}, {360000, "100:00:00"}, {-5, "00:00:00"}};
    for (const auto& [seconds, text] : times) {
        EXPECT_EQ(Common::TimeToString(seconds), text);
    }
    // Days run into the hours and the fraction is dropped: 90061.9 s is 25 h, 1 min and 1 s.
    EXPECT_EQ(StrHelper::SecondTohms(86400 + 3600 + 60 + 1.9), "25:01:01");
    EXPECT_EQ(StrHelper::SecondToms(3599), "59:59");
    // A time too long for the format gives an empty text rather than "60:00".
    EXPECT_EQ(StrHelper::SecondToms(3600), "");
    EXPECT_EQ(StrHelper::SecondToms(86400), "");
    EXPECT_EQ(StrHelper::SecondTos(7), "07");
    EXPECT_EQ(StrHelper::SecondTos(60), "");
    EXPECT_EQ(StrHelper::SecondToDHMS(2 * 86400 + 3).days, 2);
}

TEST(CDateTime, GoesThroughTextsAndBack) {
    const int64_t time = CDateTime::FromCalendar({2016, 3, 7, 9, 5, 0});
    EXPECT_EQ(CDateTime::TransToString(time), "2016:3:7:9:5:0");
    // The seventh part is accepted but does not change the result.
    EXPECT_EQ(CDateTime::TransToDateTime("2016:3:7:9:5:0:99"), time);
    EXPECT_EQ(CDateTime::AddHour("2016:2:29:23:0:0", 1), "2016:3:1:0:0:0");
    EXPECT_EQ(CDateTime::AddMinite("2016:1:1:0:0:0", -1), "2015:12:31:23:59:0");
    EXPECT_EQ(CDateTime::AddMillisecond("2016:1:1:0:0:0", 2500), "2016:1:1:0:0:2");
    // Too few parts, values outside the calendar (2015 is no leap year) and letters are all
    // answered with 0.
    for (const char* bad : {"", "2016:3:7", "2016:13:7:0:0:0", "2015:2:29:0:0:0", "2016:1:1:24:0:0", "x:1:1:0:0:0"}) {
        EXPECT_EQ(CDateTime::TransToDateTime(bad), 0) << bad;
    }
    EXPECT_EQ(CDateTime::GetWeek(2026, 12, 25), 5);
}

TEST(CDateTime, TurnsUnixTimeStampsIntoLocalTimeSummerIncluded) {
    const char* const before = std::getenv("TZ");
    // Copied at once, because setenv may invalidate the pointer that getenv returned.
    const std::string zone = before ? before : "";
    setenv("TZ", "CET-1CEST,M3.5.0,M10.5.0/3", 1);
    tzset();
    const int64_t winter = CDateTime::UnixTimeStampToDateTime(1'767'225'600); // 2026-01-01 00:00 UTC
    const int64_t summer = CDateTime::UnixTimeStampToDateTime(1'782'864'000); // 2026-07-01 00:00 UTC
    EXPECT_EQ(CDateTime::TransToString(winter), "2026:1:1:1:0:0");
    EXPECT_EQ(CDateTime::TransToString(summer), "2026:7:1:2:0:0");
    EXPECT_EQ(CDateTime::ConvertDateTimeInt(summer), 1'782'864'000);
    // Unlike ConvertDateTimeInt, this takes the local clock as if it were UTC, hence the extra
    // hour.
    EXPECT_EQ(CDateTime::DateTimeToStamp(winter), 1'767'225'600 + 3600);
    before ? setenv("TZ", zone.c_str(), 1) : unsetenv("TZ");
    tzset();
}

TEST(MyConvert_Convert, ReadsWholeNumbersThatFitAndRefusesTheRest) {
    using namespace MyConvert_Convert;
    EXPECT_EQ(ToInt32(" -12 "), -12);
    EXPECT_EQ(ToUInt32("4000000000"), 4'000'000'000u);
    // Halves go to the even neighbour.
    EXPECT_EQ(ToInt32(2.5), 2);
    EXPECT_EQ(ToInt32(3.5), 4);
    EXPECT_EQ(ToSingle("1.5"), 1.5f);
    EXPECT_TRUE(ToBoolean(" True "));
    EXPECT_THROW(ToInt32(""), std::invalid_argument);
    EXPECT_THROW(ToInt32("1.5"), std::invalid_argument);
    EXPECT_THROW(ToInt32(3e9), std::invalid_argument);
    EXPECT_THROW(ToByte("256"), std::invalid_argument);
    EXPECT_THROW(ToUInt32("-1"), std::invalid_argument);
    EXPECT_THROW(ToSingle("x"), std::invalid_argument);
    EXPECT_THROW(ToBoolean("1"), std::invalid_argument);
}

TEST(MyConvert_Convert, ChangesEncodings) {
    using namespace MyConvert_Convert;
    const std::string text = "a中";
    EXPECT_EQ(StringToByteArray(text, "GB18030"), "a\xD6\xD0");
    EXPECT_EQ(ByteArrayToString("a\xD6\xD0", "GB18030"), text);
    // Four little-endian UTF-16 units: a, b, zero, c. Reading stops at the zero, and the length 8
    // is needed because the literal contains zero bytes.
    EXPECT_EQ(UnicodeToString2(std::string("a\0b\0\0\0c\0", 8)), "ab");
    EXPECT_THROW(ByteArrayToString("\xFF", "UTF-8"), std::invalid_argument);
    EXPECT_THROW(StringToByteArray(text, "no such encoding"), std::invalid_argument);
}

TEST(AnimationCurveTool, ShapesTheWayFromStartToEnd) {
    using Tool = AnimationCurveTool;
    using Type = Tool::CurveBaseType;
    EXPECT_EQ(Tool::BaseCurve(Type::LinerCurve).At(0), 1);
    EXPECT_FLOAT_EQ(Tool::BaseCurve(Type::VariableCurve).At(0.5f), 0.5f);
    EXPECT_LT(Tool::BaseCurve(Type::AddCurve).At(0.5f), 0.3f);
    EXPECT_GT(Tool::BaseCurve(Type::SubCurve).At(0.5f), 0.7f);
    EXPECT_NEAR(Tool::BaseCurve(Type::ConstantCurve).At(0.25f), 0.25f, 0.1f);
    Tool tool;
    tool.endTime = 2;
    tool.endValue = 4;
    // A quarter of the time, 0.5 of 2, gives a quarter of the end value 4.
    EXPECT_FLOAT_EQ(tool.GetSingleCurve(0, 2, 2, 0).At(0.5f), 1);
    EXPECT_EQ(Tool::GetMulCurve({0, 1, 2}, {5, 6, 7}, {0, 0, 0}, {0, 0, 0}).At(1), 6);
}

TEST(Bezier, RunsFromStartToEndAlongItsHandles) {
    Bezier curve{{1, 2, 3}, {0, 4, 0}, {0, 4, 0}, {5, 2, 3}};
    EXPECT_EQ(curve.GetPointAtTime(0), curve.p0);
    EXPECT_EQ(curve.GetPointAtTime(1), curve.p3);
    // The handles are offsets from their ends: (1, 6, 3) and (5, 6, 3). For x that makes (1 + 3*1
    // + 3*5 + 5) / 8 = 3.
    EXPECT_EQ(curve.GetPointAtTime(0.5f), engine::Vector3(3, 5, 3));
}
