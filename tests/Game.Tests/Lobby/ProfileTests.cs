/*
 * Checks the page of a player's facts, the list of portraits, the popup for new portraits and the
 * change of a name. Bea is built as a visitor with her own data, while the player's own facts come
 * from Hub.userData, so a test sets up one or the other before it shows a page. The tests for
 * portraits share three helpers: one opens the list, one picks a row and one confirms. A request
 * should leave only after a pick of an owned portrait and a confirmation.
 */
using Vimra.Engine;

namespace Vimra.Game.Tests;

/// <summary>The page of a player, and portraits.</summary>
public sealed class ProfileTests() : PageTest(FourShips)
{
    [Fact]
    public void The_page_of_another_player_can_only_be_read()
    {
        var page = Page<UILobbyMyInfo>("profile/my-info");
        page.Show(Bea());
        Assert.Equal("Bea", page.txtShortName.Value);
        Assert.False(page.btnChangeFlagShip.Node.IsActive);
        Assert.False(page.btnNickNameEdit.btn.IsInteractable);
        // The same page is shown again for the player, so what was hidden or locked for Bea must
        // be turned on again and not just left alone.
        page.Show();
        Assert.Equal("Ada", page.txtShortName.Value);
        Assert.True(page.btnChangeFlagShip.Node.IsActive);
        Assert.True(page.btnNickNameEdit.btn.IsInteractable);
    }

    [Fact]
    public void Each_side_has_its_own_power()
    {
        var bea = Bea();
        // Only the light side gets a score. The dark one has none and must show 0, not the light
        // side's number.
        bea.BoardData.Light[(int)BoardType.AP] = P_BoardData.FromScore(1234);
        var page = Page<UILobbyMyInfo>("profile/my-info");
        page.Show(bea);
        Assert.Equal("1,234", page.txtBtnLightAP.Value);
        Assert.Equal("0", page.txtBtnDarkAP.Value);
    }

    [Fact]
    public void Each_record_stands_beside_its_name()
    {
        // Cleared stages are counted through the side of their group: the 7 of group 1 go to the
        // light side, out of 20 stages, and the 3 of group 2 to the dark side, out of 10.
        Data.dataStageGroup.m_GroupDic[1] = new() { SideType = SideType.LightSide };
        Data.dataStageGroup.m_GroupDic[2] = new() { SideType = SideType.DarkSide };
        Data.dataStage.dicSideStageCnt = new() { [SideType.LightSide] = 20, [SideType.DarkSide] = 10 };
        var bea = Bea();
        bea.AcheivementLevel = 4;
        bea.StageGroupStateList["1"] = new() { TotalClear = 7 };
        bea.StageGroupStateList["2"] = new() { TotalClear = 3 };
        bea.BoardData.Dark[(int)BoardType.CampaignMission] = P_BoardData.FromScore(5);
        bea.ChallengeData.LightBest.Score = P_BoardData.FromScore(900);
        bea.ChallengeData.LightBest.LeagueType = 2;
        // The list reaches up to DarkRank, so each record set below has a place in it. DarkRank
        // itself stays 0, which the page shows as "-".
        bea.GameRecordList = [.. new int[(int)GameRecord.DarkRank + 1]];
        bea.GameRecordList[(int)GameRecord.Scouts] = 11;
        bea.GameRecordList[(int)GameRecord.Destroyed] = 22;
        bea.GameRecordList[(int)GameRecord.Fuel] = 33;
        bea.GameRecordList[(int)GameRecord.Crystals] = 44;
        bea.GameRecordList[(int)GameRecord.Credits] = 55;
        bea.GameRecordList[(int)GameRecord.LightRank] = 6;
        var page = Page<UILobbyMyInfo>("profile/my-info");
        page.Show(bea);

        string[] shown =
        [
            .. page.Node.GetAllBelow<UIAccountInfoText>().Where(static it => it.Node.IsActive).Select(LineOf),
        ];
        // Where each side has a record of its own, that of the dark side stands behind the bar.
        string[] expected =
        [
            "Stages cleared: 7/20 | 3/10",
            "Stars: 0/0 | 5/0",
            "Ships: 2 | 1",
            $"League: {Data.dataChallenge.NameOf(SideType.LightSide, 2)} | -",
            "League score: 900 | -",
            "Best season place: 6 | -",
            "Achievement level: 4",
            "Scouting missions: 11",
            "Enemies brought down: 22",
            "Fuel burnt: 33",
            "Crystals spent: 44",
            "Credits spent: 55",
        ];
        // Each expected line must be there, but neither the order nor further lines matter.
        Assert.All(expected, it => Assert.Contains(it, shown));

        static string LineOf(UIAccountInfoText it)
        {
            string line = $"{it.m_TxtDesc.Value}: {it.m_TxtLightValue.Value}";
            // The second value counts only while its node is active, so a record without sides
            // gives a line without a bar.
            return it.m_TxtDarkValue is { Node.IsActive: true } dark ? $"{line} | {dark.Value}" : line;
        }
    }

    /// <summary>Another player, with two ships of one side and one of the other.</summary>
    static P_UserVisitData Bea() =>
        new()
        {
            _id = "bea",
            Name = "Bea",
            ShipList =
            {
                ["11"] = new(),
                ["21"] = new(),
                ["31"] = new(),
            },
        };

    /// <summary>Opens the list of portraits. The player has the first two, and wears the first.</summary>
    UILobbyThumbnail OpenPortraits()
    {
        Hub.userData.ThumbnailList = [$"{Portrait(0).Id}", $"{Portrait(1).Id}"];
        Hub.userData.Thumbnail = $"{Portrait(0).Id}";
        var page = Page<UILobbyThumbnail>("profile/thumbnail");
        page.Show();
        Step();
        return page;
    }

    static THUMBNAIL_DATA Portrait(int place) => Data.dataThumbnail.dic.GetAt(place).Value;

    /// <summary>
    /// Cells with a negative index are passed over before the condition is tried, so the condition
    /// can rely on a cell that stands for a row. First throws if no portrait fits.
    /// </summary>
    static void Choose(UILobbyThumbnail page, Func<UIItemThumbnail, bool> portrait) =>
        page.grid.CellListData.Cast<UIItemThumbnail>().First(it => it.Index >= 0 && portrait(it)).ClickThumbnail();

    /// <summary>
    /// Calls the handler itself and not the button, so where a test expects no request, the handler
    /// has to refuse; a locked button would not be enough.
    /// </summary>
    static void Confirm(UILobbyThumbnail page) => page.btnChange.fncOnClick!(page.btnChange);

    [Fact]
    public void Another_portrait_of_the_player_can_be_worn()
    {
        var page = OpenPortraits();
        // The second portrait is owned but not worn, so choosing it is a real change.
        Choose(page, static it => it.m_Data == Portrait(1));
        Confirm(page);
        Assert.Equal($"{Portrait(1).Id}", Sent<C2S_Thumbnail>().Thumbnail);
    }

    [Fact]
    public void No_portrait_is_asked_for_before_the_player_has_chosen_one()
    {
        Confirm(OpenPortraits());
        Step();
        Assert.Empty(Server.Got);
    }

    [Fact]
    public void A_portrait_that_the_player_does_not_have_cannot_be_worn()
    {
        var page = OpenPortraits();
        // An active lock marks a portrait that is not in the player's list; here that is any but
        // the first two.
        Choose(page, static it => it.objLock.IsActive);
        Confirm(page);
        Step();
        Assert.Empty(Server.Got);
    }

    [Fact]
    public void A_new_portrait_can_be_confirmed_after_the_lobby_has_closed()
    {
        // The player owns just this portrait, and owned ones come first, so the row at index 0 is
        // the one confirmed below.
        string portrait = $"{Data.dataThumbnail.dic.Keys.First()}";
        Hub.userData.ThumbnailList = [portrait];
        Hub.userData.ShipList["11"] = new() { RecordID = "11" };
        Hub.userData.FlagShip = "11";
        var page = Page<UILobbyThumbnail>("profile/thumbnail");
        page.Show();
        Choose(page, static it => it.Index == 0);
        Confirm(page);
        // The request is on its way when the lobby and the canvas go. The answer must still store
        // the portrait in the player's data, without needing the page.
        World.Destroy(Lobby);
        World.Destroy(Canvas.Node);
        Answer(new S2C_Thumbnail { Thumbnail = portrait });
        Assert.Equal(portrait, Hub.userData.Thumbnail);
    }

    [Fact]
    public void Each_new_portrait_is_shown_once()
    {
        var popup = Make<UIThumbnailGetPopup>("profile/thumbnail-get");
        int closed = 0;
        var ids = Data.dataThumbnail.dic.Keys.Take(2).ToList();
        foreach (int id in ids)
            Hub.newThumbnail[$"{id}"] = false;
        List<string> shown = [];
        // ShowNext returns false once nothing is left to show. The limit of 9 ends the loop if
        // that never happens, so the test fails instead of hanging.
        while (shown.Count < 9 && popup.ShowNext(() => closed++))
        {
            shown.Add(popup.txtWho.Value);
            popup.Hide();
        }
        // The portraits appear by rising id, each once, whatever the order in which they were
        // marked.
        Assert.Equal(
            ids.Order()
                .Select(static it =>
                    Utility.GetString(Data.dataThumbnail.dic[it].StringId, Data.strThumbnail, isName: true)
                ),
            shown
        );
        // They stay marked until the player has seen the list.
        Assert.Equal(2, closed);
        Assert.Equal(2, Hub.newThumbnail.Count);
    }

    /// <param name="left">The changes that the player has left.</param>
    [Theory]
    [InlineData(1, true)]
    [InlineData(0, false)]
    public void A_name_can_be_changed_a_few_times(int left, bool canChange)
    {
        Lobby.uiLobbyStringChangePopup = Make<UILobbyStringChangePopup>("popup/string-change");
        // NameChange counts the changes already made. If the table allowed 3, one left would mean
        // 2 made, and none left would mean 3 made, which brings the message in place of the popup.
        Hub.userData.NameChange = Data.dataSystem.GetInt("NickNameChangeCount", 0) - left;
        var page = Page<UILobbyMyInfo>("profile/my-info");
        page.Show();
        page.btnNickNameEdit.fncOnClick!(page.btnNickNameEdit);
        Assert.Equal(canChange, Lobby.uiLobbyStringChangePopup.IsOpen);
        Assert.Equal(canChange ? "" : "SM_NickNameCountNot", Told);
    }
}
