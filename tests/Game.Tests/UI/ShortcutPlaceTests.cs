/*
 * Checks how UIRaderListData turns a RADER_DATA row into places, which of them are locked, and
 * what they are called. Of reads the codes and values in pairs; the type of the row decides
 * whether all places are listed or just one is chosen. The tests on locks add rows to the tables
 * by hand, while those on names load the tables with LoadCSV first. PlacesOf and Closed build the
 * row and pick out the values of the locked places.
 */
using static Vimra.Game.RADER_DATA_LIST;

namespace Vimra.Game.Tests;

/// <summary>The places to which a shortcut leads. The player has cleared the first stage of the campaign.</summary>
public sealed class ShortcutPlaceTests : ChapterTest
{
    public ShortcutPlaceTests()
    {
        Reach(Chapter1Begin);
        Data.m_ClearStage.Add(Chapter1Begin);
    }

    /// <summary>
    /// Splits the pairs into the two lists of the row, where a code and its value belong together
    /// by position.
    /// </summary>
    static UIRaderListData[] PlacesOf(int type, params (RaderCode Code, string Value)[] places) =>
        [
            .. UIRaderListData.Of(
                new RADER_DATA
                {
                    RaderType = type,
                    RaderCode = [.. places.Select(static it => it.Code)],
                    RaderValue = [.. places.Select(static it => it.Value)],
                }
            ),
        ];

    static IEnumerable<string> Closed(UIRaderListData[] places) =>
        places.Where(static it => it.m_IsLock).Select(static it => it.m_Radervalue);

    [Fact]
    public void Each_of_several_stages_is_a_place_of_its_own()
    {
        var places = PlacesOf(
            RADER_DATA.ShowsPlaces,
            (RaderCode.StageMove, $"{Chapter1End}_999_{Chapter2Begin}"), // there is no stage 999
            (RaderCode.None, ""),
            (RaderCode.DailyBattleMove, "0"),
            (RaderCode.ShopMove, "2")
        );
        // One StageMove with three ids gives two places, as 999 is dropped, and the code None
        // gives none. The order of the row is kept.
        Assert.Equal([$"{Chapter1End}", $"{Chapter2Begin}", "0", "2"], places.Select(static it => it.m_Radervalue));
        // Clearing the first stage opens the last one of chapter 1 here but not chapter 2.
        Assert.Equal([$"{Chapter2Begin}"], Closed(places));
    }

    [Fact]
    public void A_shortcut_that_jumps_leads_to_the_furthest_open_stage()
    {
        var place = Assert.Single(
            PlacesOf(
                RADER_DATA.Jumps,
                (RaderCode.StageMove, $"{Chapter1Begin}_{Chapter1End}_{Chapter2Begin}"),
                (RaderCode.ShopMove, "2")
            )
        );
        // The first two stages are open and the third is not, so the second wins. The shop adds no
        // further place, because a row that jumps has one goal.
        Assert.Equal($"{Chapter1End}", place.m_Radervalue);
        Assert.False(place.m_IsLock);
    }

    [Fact]
    public void A_shortcut_to_closed_stages_leads_to_the_first_which_is_marked()
    {
        var place = Assert.Single(PlacesOf(RADER_DATA.Jumps, (RaderCode.StageMove, $"{Chapter2Begin}_{Chapter2End}")));
        // With no open stage to prefer, the first in the list is taken, not the furthest, and
        // keeps its lock so that the player can be told.
        Assert.Equal($"{Chapter2Begin}", place.m_Radervalue);
        Assert.True(place.m_IsLock);
    }

    [Theory]
    [InlineData(RADER_DATA.Jumps, RaderCode.StageMove, "")]
    [InlineData(RADER_DATA.Jumps, RaderCode.None, "")]
    [InlineData(7, RaderCode.ShopMove, "2")] // there is no such type
    public void A_shortcut_without_a_goal_has_no_places(int type, RaderCode code, string value) =>
        Assert.Empty(PlacesOf(type, (code, value)));

    [Fact]
    public void A_missing_shortcut_has_no_places() => Assert.Empty(UIRaderListData.Of(null));

    [Fact]
    public void Daily_battles_of_another_day_are_closed()
    {
        const int Today = 1;
        const int AnotherDay = 2;
        // All seven days are set alike, so the result does not depend on the day on which the test
        // runs.
        Data.dataDailyBattleGroup.dic[Today] = new() { IsOpenDay = [.. Enumerable.Repeat(true, 7)] };
        Data.dataDailyBattleGroup.dic[AnotherDay] = new() { IsOpenDay = [.. Enumerable.Repeat(false, 7)] };
        var places = PlacesOf(
            RADER_DATA.ShowsPlaces,
            (RaderCode.DailyBattleMove_List, $"{Today}"),
            (RaderCode.DailyBattleMove_List, $"{AnotherDay}"),
            (RaderCode.DailyBattleMove_List, "9") // unknown
        );
        // An unknown battle stays in the list as a locked place, unlike an unknown stage, which is
        // dropped.
        Assert.Equal([$"{AnotherDay}", "9"], Closed(places));
    }

    [Fact]
    public void Operations_open_by_their_stage_once_the_player_knows_their_kind()
    {
        const int Known = 3;
        const int OfLaterLevel = 4;
        // Two conditions are tested apart: the tab asks for an account level, 0 or 99, and each
        // operation below for a cleared stage.
        foreach (var (tab, level) in new[] { (Known, 0), (OfLaterLevel, 99) })
        {
            Data.dataBattleRecordTab.m_Dic[tab] = new() { TabId = tab, UnlockAccountLv = level };
            Data.dataBattleRecrodGroup.m_GroupDic[tab] = new() { TabId = tab };
        }
        Data.dataBattleRecrodStage.dic[31] = new() { StageGroupID = Known, UnlockStage = Chapter1Begin };
        Data.dataBattleRecrodStage.dic[32] = new() { StageGroupID = Known, UnlockStage = Chapter1End };
        Data.dataBattleRecrodStage.dic[41] = new() { StageGroupID = OfLaterLevel, UnlockStage = Chapter1Begin };
        var places = PlacesOf(
            RADER_DATA.ShowsPlaces,
            (RaderCode.BattleRecordMove_List, "31"),
            (RaderCode.BattleRecordMove_List, "32"),
            (RaderCode.BattleRecordMove_List, "41")
        );
        // 31 meets both conditions. 32 fails because its stage is open but not cleared, and 41
        // because of level 99, although its stage is cleared.
        Assert.Equal(["32", "41"], Closed(places));
    }

    [Fact]
    public void Stories_open_by_their_stage()
    {
        foreach (var (story, opener) in new[] { (1, Chapter1Begin), (2, Chapter1End) })
            Data.dataEpicStage.dic[story] = new()
            {
                StageGroupID = story,
                LevelType = Difficulty.Normal,
                UnlockStage = opener,
            };
        var places = PlacesOf(
            RADER_DATA.ShowsPlaces,
            (RaderCode.EpicStageGroupMove, "1"),
            (RaderCode.EpicStageGroupMove, "2"),
            (RaderCode.EpicStageGroupMove, "3") // unknown
        );
        // Story 2 needs the end of chapter 1, which the player can enter but has not cleared.
        // Story 3 has no row and counts as locked.
        Assert.Equal(["2", "3"], Closed(places));
    }

    [Theory]
    [InlineData(RaderCode.EpicStageGroupMove, "1", "Epic battle: The day the bells stopped")]
    [InlineData(RaderCode.BattleRecordMove_List, "21102", "Solace Duels Hard 01")]
    [InlineData(RaderCode.DailyBattleMove_List, "2", "Solace: Salvage run")]
    [InlineData(RaderCode.LicenseMove, "2", "Licence: Solace, Afterglow")]
    [InlineData(RaderCode.LicenseMove, "0", "Licence")]
    [InlineData(RaderCode.GuildMove, "1", "Guild")]
    public void Places_are_called_by_what_lies_there(RaderCode code, string value, string name)
    {
        // The expected names come from the tables that are loaded here, so a change to those texts
        // or ids shows up in this test.
        Data.LoadCSV();
        // The value decides how much is said: licence 2 adds its names from the tables, while 0
        // leaves the bare word "Licence".
        Assert.Equal(name, new UIRaderListData(code, value).Name);
    }

    [Theory]
    [InlineData(111, 2, "Solace Normal 02")]
    [InlineData(211, 1, "Solace: Afterglow Normal 01")]
    public void A_stage_is_called_by_its_chapter_and_its_number_there(int chapter, int number, string name)
    {
        Data.LoadCSV();
        // The table of stages is made when the game is packed, so it isn't here yet.
        List<STAGE_DATA> stages =
        [
            .. Enumerable
                .Range(1, number)
                .Select(it => new STAGE_DATA { Id = chapter * 1000 + it, StageGroupID = chapter }),
        ];
        // The stages are entered both by group and by id. For chapter 111 and number 2 they are
        // 111001 and 111002, and the last one is the stage whose name is asked for, with its
        // number written as "02".
        Data.dataStage.dicGroup[chapter] = stages;
        Data.dataStage.dic[stages[^1].Id] = stages[^1];
        Assert.Equal(name, new UIRaderListData(RaderCode.StageMove, $"{stages[^1].Id}").Name);
    }
}
