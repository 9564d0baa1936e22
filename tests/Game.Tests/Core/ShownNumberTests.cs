/*
 * Checks how large numbers are shortened and how remaining times are written. Each test puts small
 * tables of its own in place, has PLAY_DATA load them, and only then asks for the text, so the
 * results do not depend on the game's real limits and wordings.
 */
using System.Globalization;

namespace Vimra.Game.Tests;

/// <summary>Large numbers and remaining times, as players read them.</summary>
public sealed class ShownNumberTests : NetTest
{
    /// <summary>
    /// A number is shortened only when it has more digits than the limit: 123456 fits into six but
    /// becomes 123.5K for five. Thousands keep one decimal and millions two. Eleven digits still
    /// end in M, as 12345.68M.
    /// </summary>
    [Theory]
    [InlineData(6, "123456", "123456")]
    [InlineData(6, "1234567", "1.23M")]
    [InlineData(5, "123456", "123.5K")]
    [InlineData(5, "12345678901", "12345.68M")]
    public void Numbers_with_more_digits_than_there_is_room_for_are_shortened(int digits, string number, string shown)
    {
        Tables["SystemValueData"] = TableOf($"Id=1 Code=Room Value={digits}");
        PLAY_DATA.ins.LoadTables();
        Assert.Equal(shown, PLAY_DATA.ins.QuantityChange("Room", number));
    }

    /// <summary>
    /// The clock counts days as hours, 3 * 24 + 23 = 95. Forms without seconds show at least 1 min,
    /// even for 40 seconds or a time that has passed, while the form with seconds goes down to 0 s.
    /// </summary>
    [Theory]
    [InlineData("3.23:05:09", "95:05:09", "3 d 23 h", "3 d 23 h", "3 d")]
    [InlineData("1.03:05:09", "27:05:09", "1 d 3 h", "1 d 3 h", "1 d")]
    [InlineData("5:05:09", "05:05:09", "5 h 5 min", "5 h 5 min", "5 h")]
    [InlineData("0:00:40", "00:00:40", "1 min", "40 s", "1 min")]
    [InlineData("0:05:00", "00:05:00", "5 min", "5 min 0 s", "5 min")]
    [InlineData("2:00:10", "02:00:10", "2 h 0 min", "2 h 0 min", "2 h")]
    [InlineData("2.00:30:00", "48:30:00", "2 d 0 h", "2 d 0 h", "2 d")]
    [InlineData("-1:00:00", "00:00:00", "1 min", "0 s", "1 min")]
    public void A_remaining_time_has_four_forms(
        string time,
        string clock,
        string twoUnits,
        string twoUnitsDownToSeconds,
        string oneUnit
    )
    {
        Tables["SystemString"] = """
            Code,Value_US
            SM_TimeCount,{0}:{1}:{2}
            SM_Time_Min_S,{0} min
            SM_Time_Sec_S,{0} s
            SM_Time_MinSec_S,{0} min {1} s
            SM_Time_DayHour_S,{0} d {1} h
            SM_Time_HourMin_S,{0} h {1} min
            SM_Time_Day_S,{0} d
            SM_Time_Hour_S,{0} h
            """;
        PLAY_DATA.ins.NextInit();
        // The invariant culture makes the sample times read alike on each machine.
        var left = TimeSpan.Parse(time, CultureInfo.InvariantCulture);
        Assert.Equal(clock, Utility.RemainTimeString(left));
        Assert.Equal(twoUnits, Utility.RemainDateTimeString(left));
        Assert.Equal(twoUnitsDownToSeconds, Utility.RemainDateTimeStringSec(left));
        Assert.Equal(oneUnit, Utility.RemainShortString(left));
    }
}
