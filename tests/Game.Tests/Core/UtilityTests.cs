/*
 * Checks the helpers that many screens share: word filters, number and time texts, damage, stage
 * difficulty, squads, lookups by group and event rewards. A test that needs tables sets them in
 * Tables first and then has PLAY_DATA load them, because the helpers read the loaded data. What an
 * account owns is put into Hub.userData directly.
 */
namespace Vimra.Game.Tests;

public class UtilityTests : NetTest
{
    [Fact]
    public void Bad_words_are_covered_the_longest_first()
    {
        // The table has the short word first and a blank line in it. If "ab" were covered before
        // "abc", the text would become "x**cx **", with a rest of the longer word in sight. An
        // empty word must not count as a match.
        Tables["FilteringData"] = "Word\nab\n\nabc\nbad";
        PLAY_DATA.ins.LoadTables();
        var words = PLAY_DATA.ins.dataFiltering;
        string text = "xabcx ab";
        Assert.True(words.BadTextChange(ref text));
        Assert.Equal("x***x **", text);
        // The stars hold no bad word, so a second pass changes nothing and says so.
        Assert.False(words.BadTextChange(ref text));
        // Spaces between the letters hide a word from the plain search. Only the second method
        // finds it.
        Assert.Equal((false, true), (words.BadTextInclude("b a d"), words.BadTextIncludeAfterRemovingSpaces("b a d")));
    }

    [Theory]
    [InlineData("Ада7", false, false)]
    [InlineData("two words", true, false)]
    [InlineData("_", true, false)]
    [InlineData("\U0001F680", true, false)]
    [InlineData("\u3131", false, true)]
    [InlineData("\uAC00", false, false)]
    [InlineData("\uFFA0", true, false)]
    public void Names_have_whole_letters_and_digits(string text, bool isSpecial, bool isPart) =>
        Assert.Equal((isSpecial, isPart), (Utility.CheckSpecialString(text), Utility.HangleCheck(text)));

    [Theory]
    [InlineData("two words", false)]
    [InlineData("朝は\u3000静か", false)]
    [InlineData("two\nlines", true)]
    public void Texts_may_have_spaces_of_each_keyboard(string text, bool isSpecial) =>
        Assert.Equal(isSpecial, Utility.CheckSpecialStringAfterRemovingSpaces(text));

    /// <summary>Gifts that were taken are noted by the texts of their ids.</summary>
    [Theory]
    [InlineData("70", 70)]
    [InlineData("-7", -7)]
    [InlineData("070", 0)]
    [InlineData(" 70", 0)]
    [InlineData("+70", 0)]
    [InlineData("70\0", 0)]
    [InlineData("99999999999", 0)]
    public void Each_id_has_one_text(string text, int id) => Assert.Equal(id, Utility.ToId(text));

    /// <summary>
    /// The limit is a number of digits: 123456 stays whole with room for six and becomes 123.5K
    /// with room for five.
    /// </summary>
    [Theory]
    [InlineData(6, "123456", "123456")]
    [InlineData(6, "1234567", "1.23M")]
    [InlineData(5, "123456", "123.5K")]
    [InlineData(5, "12345678901", "12345.68M")]
    public void Large_numbers_are_shortened(int room, string number, string shown)
    {
        Tables["SystemValueData"] = $"Id,Code,Value\n1,Room,{room}";
        PLAY_DATA.ins.LoadTables();
        Assert.Equal(shown, PLAY_DATA.ins.QuantityChange("Room", number));
    }

    /// <summary>
    /// Forms without seconds show 1 min at the least, for 40 seconds as for a time that has passed.
    /// The exact form changes to seconds below an hour: 5 min 0 s.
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
    public void Times_read_well(string time, string clock, string left, string exact, string brief)
    {
        Tables["SystemString"] =
            "Code,Value_US\nSM_TimeCount,{0}:{1}:{2}\nSM_Time_Min_S,{0} min\nSM_Time_Sec_S,{0} s\n"
            + "SM_Time_MinSec_S,{0} min {1} s\nSM_Time_DayHour_S,{0} d {1} h\nSM_Time_HourMin_S,{0} h {1} min\n"
            + "SM_Time_Day_S,{0} d\nSM_Time_Hour_S,{0} h";
        // The wordings are loaded here, so the table must be in place before this call.
        PLAY_DATA.ins.NextInit();
        var span = TimeSpan.Parse(time, System.Globalization.CultureInfo.InvariantCulture);
        Assert.Equal(clock, Utility.RemainTimeString(span));
        Assert.Equal(left, Utility.RemainDateTimeString(span));
        Assert.Equal(exact, Utility.RemainDateTimeStringSec(span));
        Assert.Equal(brief, Utility.RemainShortString(span));
    }

    [Fact]
    public void A_shield_takes_hits_until_it_is_gone()
    {
        var data = PLAY_DATA.ins;
        (data.HeavyArmor_DamageUp_Rate, data.Shield_DamageUp_Rate) = (0.5f, 0.2f);
        var (heavy, shield) = (DAMAGE_ARMOR_TYPE.Heavy_Armor, DAMAGE_ARMOR_TYPE.Shield);
        var target = new AIR_DATA { shield = 1 };
        // While the shield holds, heavy against heavy gains nothing, and only Shield as the second
        // type raises the power: 100 * 1.2 = 120.
        Assert.Equal(100, Utility.GetPower(heavy, heavy, 100, 1, target));
        Assert.Equal(120, Utility.GetPower(heavy, shield, 100, 1, target), 0.01f);
        target.shield = 0;
        // Once the shield is gone it turns round: heavy against heavy gives 100 * 1.5 = 150, and
        // the shield type adds nothing. A negative power becomes 0 and so cannot heal.
        Assert.Equal(150, Utility.GetPower(heavy, heavy, 100, 1, target));
        Assert.Equal(100, Utility.GetPower(shield, shield, 100, 1, target));
        Assert.Equal(0, Utility.GetPower(heavy, heavy, -5, 1, target));
        // The same rate of 0.2 lowers the damage here: 100 * (1 - 0.2) = 80.
        Assert.Equal(80, Utility.GetDamage(shield, 100), 0.01f);
    }

    /// <summary>
    /// The table holds percentages of the 1000 that the stage asks for, so the bounds are 600, 800,
    /// 1200 and 1500. Each bound already belongs to the easier level: 599 gives 5, 600 gives 4.
    /// </summary>
    [Theory]
    [InlineData(599, 5)]
    [InlineData(600, 4)]
    [InlineData(800, 3)]
    [InlineData(1199, 3)]
    [InlineData(1200, 2)]
    [InlineData(1500, 1)]
    public void A_stage_is_as_hard_as_a_squad_is_weaker_than_it_asks_for(float power, int level)
    {
        Tables["SystemValueData"] =
            "Id,Code,Value\n1,RecommendAPRate1,60\n2,RecommendAPRate2,80\n3,RecommendAPRate4,120\n4,RecommendAPRate5,150";
        // Only this one table is read again, since GetLOD needs no other.
        PLAY_DATA.ins.dataSystem.Init();
        Assert.Equal(level, Utility.GetLOD(1000, power));
    }

    [Fact]
    public void Squads_are_kept_by_groups_and_filled_with_ships_of_the_side()
    {
        Tables["ShipData"] =
            "id,ShipGroupId,type_side\n101,10,LightSide\n103,11,LightSide\n105,12,DarkSide\n107,13,LightSide";
        var data = PLAY_DATA.ins;
        data.LoadTables();
        data.InitOption();
        data.dicOption![PLAY_DATA.OP_KEY.IS_ERA_SETTING] = 0;
        Utility.SetPresetSave(SideType.LightSide, 2, PLAY_DATA.PLAYMODE.CAMPAIGN, [101, -1, 103]);
        // Ship 999 is not in the table, so the whole squad is refused and the one saved before
        // stays. In that one the -1 was stored as group 0, an empty place.
        Utility.SetPresetSave(SideType.LightSide, 2, PLAY_DATA.PLAYMODE.CAMPAIGN, [101, 999, 103]);
        Assert.Equal([10, 0, 11], Hub.userData.PlayingShipList["1_1_0"]);
        Utility.SetPresetSave(SideType.LightSide, 2, PLAY_DATA.PLAYMODE.LICENSE_STAGE, [101, -1, -1]);
        // A licence flight is stored under a key of its own and leaves the campaign squad alone.
        Assert.Equal([10, 0, 0], Hub.userData.PlayingShipList["1_1_2"]);

        // Group 12 comes first but is of the dark side, and group 10 is already in the squad, so
        // only 13 can fill the empty place. Group 11 is no longer owned, yet it stays because no
        // ship is left to replace it.
        foreach (var (group, id) in new[] { (12, "105"), (10, "101"), (13, "107") })
            data.dataShip.dicGroupRecordID[group] = id;
        Utility.SetPreset(1, SideType.LightSide, 0);
        Assert.Equal([10, 13, 11], Hub.userData.PlayingShipList["1_1_0"]);
    }

    [Fact]
    public void Ships_and_cards_are_found_by_their_groups()
    {
        // Group 1 has three cards of rising grades, and group 2 has a single card of grade 1.
        Tables["BoostCardData"] = "Id,BoostGroup,Grade\n11,1,1\n12,1,2\n13,1,3\n21,2,1";
        PLAY_DATA.ins.LoadTables();
        var account = Hub.userData;
        // The best card is neither first nor last, and 99 is in no table, so neither the order nor
        // an unknown card may decide.
        foreach (string card in new[] { "11", "13", "12", "99" })
            account.BoostCardList["c" + card] = new() { RecordID = card };
        account.BoostCardHistory = ["21"];
        account.ShipList["15"] = new() { RecordID = "15", GroupID = 1 };
        account.ItemList["a"] = new() { RecordID = "3101", Stack = 99 };
        account.ItemList["b"] = new() { RecordID = "3101", Stack = 2 };
        // From group 1 the card of the highest grade is found, 13. Group 2 is only in the history,
        // which does not count as owning, so the answer is 0.
        Assert.Equal((13, 0), (Utility.GetBoostCardRecordId(1), Utility.GetBoostCardRecordId(2)));
        // The history knows card 21 of grade 1, so group 2 was had, but not in grade 2.
        Assert.Equal((true, false), (Utility.IsGetBoostCardHistory(2), Utility.IsGetBoostCardHistory(2, 2)));
        Assert.Equal((15, 0), (Utility.GetShipRecordId(1), Utility.GetShipRecordId(2)));
        // An item may lie in several stacks, which are added up: 99 + 2 = 101.
        Assert.Equal(101, Utility.GetItemCount("3101"));
    }

    /// <summary>
    /// With 30 points the rewards for 10 and 30 are reached, so one waits until both are taken.
    /// With 9 none is reached. The event "past" has no data here and so no rewards.
    /// </summary>
    [Theory]
    [InlineData("", 0, 0, false)]
    [InlineData("now", 30, 0, true)]
    [InlineData("now", 30, 2, false)]
    [InlineData("now", 9, 0, false)]
    [InlineData("past", 30, 0, false)]
    public void Points_of_the_running_event_earn_rewards(string running, int points, int taken, bool isWaiting)
    {
        // Row 4 needs only 1 point but belongs to group 5, so it must not count. Row 3 asks for
        // one point more than the cases have.
        Tables["EventStageRewardData"] = "Id,GroupID,Con_EventPoint\n1,4,10\n2,4,30\n3,4,31\n4,5,1";
        var data = PLAY_DATA.ins;
        data.LoadTables();
        Hub.dataEventStageRe = new P_StageEventData { EventID = running };
        data.dicEventStageGroupData["now"] = new()
        {
            RewardGroup = 4,
            EventPoint = points,
            RewardedList = [.. Enumerable.Range(1, taken).Select(it => $"{it}")],
        };
        Assert.Equal(isWaiting, data.IsHaveEventStageReward());
        // Ending the event also takes away its data, so a later question finds null.
        data.EndEventStage();
        Assert.Null(data.GetEventStageGroupData());
    }
}
