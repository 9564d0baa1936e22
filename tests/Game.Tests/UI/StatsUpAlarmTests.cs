/*
 * Feeds stat changes to the alarm, either one by one through ShowUpAlarm or as two parts that
 * SetPartUpGrade compares, and reads the notes that appear. Notes come over time, so a test steps
 * frames before it looks, and ReadAll gathers the words over five seconds. The notes are found
 * below the alarm's node, where the template always comes first and must be left out of any count.
 */
namespace Vimra.Game.Tests;

/// <summary>Notes that tell how the stats of a ship have changed.</summary>
public sealed class StatsUpAlarmTests : PopupTest
{
    readonly UIStatsUpAlarm alarm;

    public StatsUpAlarmTests()
    {
        Data.LoadCSV();
        alarm = Make<UIStatsUpAlarm>("popup/stats-up-alarm");
    }

    // The first one is the template, which is never shown.
    List<StatsUpAlarmItem> Notes => alarm.Node.GetAllBelow<StatsUpAlarmItem>();

    [Theory]
    [InlineData(SideType.All, 12.34f, "Hull rises by 12.3")]
    [InlineData(SideType.DarkSide, -12, "Vigil: Hull falls by 12")]
    public void A_changed_stat_is_told_in_words(SideType side, float value, string words)
    {
        alarm.ShowUpAlarm(StatCode.Add_Hp, side, value);
        Step();
        Assert.Equal(words, Notes[^1].m_Text.Value);
    }

    [Fact]
    public void A_change_for_which_the_tables_have_no_sentence_is_told_by_its_number()
    {
        // Without this entry the note falls back to the stat's name and the signed number, and the
        // side is left out too.
        Data.strSystem.strdic.Remove("SM_DapStatChargeNoti");
        alarm.ShowUpAlarm(StatCode.Add_Hp, SideType.LightSide, -12.34f);
        Step();
        Assert.Equal("Hull -12.3", Notes[^1].m_Text.Value);
    }

    static SHIP_PARTS_DATA Part(params (StatCode Code, int Value)[] stats) =>
        new()
        {
            StatCodes = [.. stats.Select(static it => it.Code)],
            StatVaules = [.. stats.Select(static it => it.Value)],
        };

    /// <summary>The words of all notes that are seen within five seconds, in the order in which they come.</summary>
    List<string> ReadAll()
    {
        var seen = new List<string>();
        // The game runs 64 frames a second here. Words that were seen before are skipped, so two
        // notes with equal words count as one and tests need different values.
        for (int frame = 0; frame < 64 * 5; frame++)
        {
            foreach (var note in Notes)
                if (note.Node.IsActive && !seen.Contains(note.m_Text.Value))
                    seen.Add(note.m_Text.Value);
            Step();
        }
        return seen;
    }

    [Fact]
    public void A_new_part_tells_of_each_stat_that_differs_from_the_part_before()
    {
        // Stats are matched by their code, not their place: power goes from 5 to 8, hull from 3 to
        // nothing, and the shield stays at 4 and is not told.
        alarm.SetPartUpGrade(
            Part((StatCode.Add_Power, 5), (StatCode.Add_Hp, 3), (StatCode.Add_Shield, 4)),
            Part((StatCode.Add_Shield, 4), (StatCode.Add_Power, 8)),
            SideType.DarkSide
        );
        Assert.Equal(["Vigil: Firepower rises by 3", "Vigil: Hull falls by 3"], ReadAll());
    }

    [Fact]
    public void The_first_part_tells_of_all_its_stats()
    {
        alarm.SetPartUpGrade(null, Part((StatCode.Add_Power, 5)), SideType.LightSide);
        Assert.Equal(["Solace: Firepower rises by 5"], ReadAll());
    }

    [Fact]
    public void Two_notes_that_take_turns_are_enough_for_all()
    {
        foreach (int value in (int[])[1, 2, 3])
            alarm.ShowUpAlarm(StatCode.Add_Power, SideType.DarkSide, value);
        Assert.Equal(3, ReadAll().Count);
        // The template is taken off the count. Three changes with two notes mean that one note was
        // used again.
        Assert.Equal(2, Notes.Count - 1);
    }

    [Fact]
    public void Notes_can_pile_up_with_the_newest_below()
    {
        alarm.m_IsModeTow = true;
        alarm.m_CheckTime = 0.1f;
        alarm.m_WaitTime = 2;
        foreach (int value in (int[])[1, 2, 3])
            alarm.ShowUpAlarm(StatCode.Add_Power, SideType.DarkSide, value);
        Pass(1);
        // The list of notes is taken once, here, but the filter runs at each use. That is why the
        // same variable can be empty further down, after the notes have gone.
        var shown = Notes.Where(static it => it.Node.IsActive);
        // Each newer note pushes the older ones up by 72, so the oldest of three stands at 2 * 72
        // = 144.
        Assert.Equal([144, 72, 0], shown.Select(static it => it.Rect.Anchored.Y));
        Assert.All(shown, static it => Assert.Equal(0, it.Rect.Anchored.X));
        Pass(2);
        Assert.Empty(shown);
    }
}
