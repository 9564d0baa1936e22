using Vimra.Engine;

namespace Vimra.Game.Tests;

/// <summary>The page of a player, and portraits.</summary>
public sealed class ProfileTests() : PageTest(FourShips)
{
    [Fact]
    public void Each_side_has_its_own_records_and_those_of_others_can_only_be_read()
    {
        Data.dataStageGroup.m_GroupDic[1] = new() { SideType = SideType.LightSide };
        Data.dataStageGroup.m_GroupDic[2] = new() { SideType = SideType.DarkSide };
        Data.dataStage.dicSideStageCnt = new() { [SideType.LightSide] = 20, [SideType.DarkSide] = 10 };
        var bea = new P_UserVisitData
        {
            _id = "bea",
            Name = "Bea",
            AcheivementLevel = 4,
            ShipList =
            {
                ["11"] = new(),
                ["21"] = new(),
                ["31"] = new(),
            },
            StageGroupStateList =
            {
                ["1"] = new() { TotalClear = 7 },
                ["2"] = new() { TotalClear = 3 },
            },
            GameRecordList = [11, 0, 22, 60, 33, 44, 55, 0, 6, 0],
        };
        bea.ChallengeData.LightBest.Score = 900L << 36;
        bea.ChallengeData.LightBest.LeagueType = 2;
        bea.BoardData.Dark[(int)BoardType.CampaignMission] = 5L << 36;
        bea.BoardData.Light[(int)BoardType.AP] = 1234L << 36;
        var page = Page<UILobbyMyInfo>("profile/my-info");
        page.Show(bea);
        Assert.Equal("Bea", page.txtShortName.Value);
        Assert.Equal("1,234", page.txtBtnLightAP.Value);
        Assert.Equal("0", page.txtBtnDarkAP.Value);
        Assert.False(page.btnChangeFlagShip.Node.IsActive || page.btnNickNameEdit.btn.IsInteractable);
        var told = page
            .Node.GetAllBelow<UIAccountInfoText>()
            .Where(static it => it.Node.IsActive)
            .ToDictionary(
                static it => it.m_TxtDesc.Value,
                static it =>
                    it.m_TxtDarkValue is { Node.IsActive: true } dark
                        ? $"{it.m_TxtLightValue.Value} {dark.Value}"
                        : it.m_TxtLightValue.Value
            );
        string league = Data.dataChallenge.NameOf(SideType.LightSide, 2);
        Assert.Equal(
            ["7/20 3/10", "0/0 5/0", "2 1", $"{league} -", "900 -", "6 -", "4", "11", "22", "33", "55", "44"],
            new[]
            {
                "Stages cleared",
                "Stars",
                "Ships",
                "League",
                "League score",
                "Best season place",
                "Achievement level",
                "Scouting missions",
                "Enemies brought down",
                "Fuel burnt",
                "Credits spent",
                "Crystals spent",
            }.Select(it => told[it])
        );
        page.Show();
        Assert.Equal("Ada", page.txtShortName.Value);
        Assert.True(page.btnChangeFlagShip.Node.IsActive && page.btnNickNameEdit.btn.IsInteractable);
    }

    [Fact]
    public void A_portrait_is_worn_once_it_is_owned_and_chosen()
    {
        var all = Data.dataThumbnail.dic.Values.ToList();
        Hub.userData.ThumbnailList = [$"{all[0].Id}", $"{all[1].Id}"];
        Hub.userData.Thumbnail = $"{all[0].Id}";
        var page = Page<UILobbyThumbnail>("profile/thumbnail");
        page.Show();
        Step();
        page.btnChange.fncOnClick!(page.btnChange);
        Press(static it => it.objLock.IsActive);
        page.btnChange.fncOnClick!(page.btnChange);
        Step();
        Assert.Empty(Server.Got);
        Press(it => it.m_Data == all[1]);
        page.btnChange.fncOnClick!(page.btnChange);
        Assert.Equal($"{all[1].Id}", Sent<C2S_Thumbnail>().Thumbnail);

        void Press(Func<UIItemThumbnail, bool> which) =>
            page.grid.CellListData.Cast<UIItemThumbnail>().First(it => it.Index >= 0 && which(it)).ClickThumbnail();
    }

    [Fact]
    public void A_new_portrait_can_be_confirmed_after_the_lobby_has_closed()
    {
        string portrait = $"{Data.dataThumbnail.dic.Keys.First()}";
        Hub.userData.ThumbnailList = [portrait];
        Hub.userData.ShipList["11"] = new() { RecordID = "11" };
        Hub.userData.FlagShip = "11";
        var page = Page<UILobbyThumbnail>("profile/thumbnail");
        page.Show();
        page.grid.CellListData.Cast<UIItemThumbnail>().First(static it => it.Index == 0).ClickThumbnail();
        page.btnChange.fncOnClick!(page.btnChange);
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
        while (shown.Count < 9 && popup.ShowNext(() => closed++))
        {
            shown.Add(popup.txtWho.Value);
            popup.Hide();
        }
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

    [Theory]
    [InlineData(-1, true)]
    [InlineData(0, false)]
    public void A_name_can_be_changed_a_few_times(int more, bool canChange)
    {
        Lobby.uiLobbyStringChangePopup = Make<UILobbyStringChangePopup>("popup/string-change");
        Hub.userData.NameChange = Data.dataSystem.GetInt("NickNameChangeCount", 0) + more;
        var page = Page<UILobbyMyInfo>("profile/my-info");
        page.Show();
        page.btnNickNameEdit.fncOnClick!(page.btnNickNameEdit);
        Assert.Equal(canChange, Lobby.uiLobbyStringChangePopup.IsOpen);
        Assert.Equal(canChange ? "" : "SM_NickNameCountNot", Told);
    }
}
