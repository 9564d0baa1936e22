namespace Vimra.Game.Tests;

/// <summary>The choice of ships for a stage: what starts the flight, what keeps it, and what becomes of changed squads.</summary>
public sealed class ShipSelectTests : PageTest
{
    // The first stage of the campaign. The last flight had a squad of the ships 1 to 3, and another one led by 4.
    const int Stage = 111001;

    readonly UILobbyShipSelect page;
    readonly CampaignSortie sortie;

    public ShipSelectTests()
        : base(
            (
                "ShipData",
                """
                id,type_side,ShipGroupId,Era_Type,Grade
                1,1,1,1,1
                2,1,2,1,1
                3,1,3,1,1
                4,1,4,1,1
                5,1,5,2,1
                6,2,6,1,1
                7,1,7,1,1
                9,1,9,1,1
                12,1,1,1,2
                """
            ),
            ("LicenseData", "Id,SideType,EraType\n1,1,1"),
            ("StageGroupData", "StageGroupID,CampaignID,SideType,LevelType,EraType\n111,1,1,1,1"),
            (
                "StageData",
                $"""
                Id,StageGroupID,MapId,NeedPlayToken,Is_Friend,RecommentAP
                {Stage},111,1,5,1,100
                """
            ),
            ("MapData", "Id\n1"),
            (
                "ChargeData",
                """
                Id,ChargeType,ChargeLimitCount,ChargeReward,CoinType,CoinValue1
                1,PlayToken,2,60,Cash,20
                2,EventTicket,2,5,Cash,20
                """
            )
        )
    {
        Lobby.partySelect = Make<UILobbyPartySelect>("ships/companions");
        Lobby.partySelect.Init();
        Lobby.uiShipSelectFullMode = Make<UILobbyShipSelectFullMode>("ships/editor");
        page = Join<UILobbyShipSelect>("ships/select");
        Lobby.uiShipSelectFullMode.Init();
        Hub.userData.LicenseList = ["1"];
        Hub.CurrentPlayToken = 5;
        foreach (int i in (int[])[1, 2, 3, 4, 5, 7])
            Hub.userData.ShipList[$"{i}"] = new()
            {
                RecordID = $"{i}",
                GroupID = i,
                Level = 1,
                AP = 100 - i,
            };
        Data.dataShip.CheckGroupIndex(Hub.userData);
        sortie = new(Data.dataStage.dic[Stage]);
        Hub.userData.PlayingShipList[sortie.SquadKey] = [1, 2, 3, 4, 0, 0, 0, 0, 0];
    }

    [Fact]
    public void The_flight_takes_the_squads_and_the_companion_and_leaves_out_a_ship_that_has_gone_meanwhile()
    {
        page.Show(sortie);
        Invite();
        Hub.userData.ShipList.Remove("3");
        page.ClickStart();
        var sent = AllSent<C2S_StageStart>().Single();
        Assert.Equal($"{Stage}", sent.RecordID);
        Assert.Equal("Odile", sent.PartyUserID);
        Assert.Equal(EPartyType.Recomm, sent.PartyType);
        Assert.Equal<string?>(["1", "2", null, "4"], sent.ShipList.Take(4));
    }

    void AssertDoesNotStart()
    {
        page.ClickStart();
        Assert.Equal("SM_CamShipNot", Told);
        Assert.Empty(AllSent<C2S_StageStart>());
    }

    [Fact]
    public void A_flight_without_a_ship_does_not_start()
    {
        page.Show(sortie);
        page.Squads.Fill([]);
        AssertDoesNotStart();
    }

    [Fact]
    public void A_flight_does_not_start_without_a_licence_for_its_ships()
    {
        Hub.userData.LicenseList.Clear();
        page.Show(sortie);
        AssertDoesNotStart();
    }

    /// <summary>Opens the presets and puts another ship into the first place.</summary>
    UILobbyShipSelectFullMode ChangePreset()
    {
        var presets = Lobby.uiShipSelectFullMode;
        presets.ShowPreset();
        presets.slots[0].cards[0].btnSel.fncOnClick!(null!);
        presets.slots[0].btnSelects[0].fncOnClick!(null!);
        Choose(4);
        page.choice.ClickOK();
        return presets;
    }

    /// <summary>Changes a preset for a stage that takes only some ships, and goes back, which brings a question.</summary>
    UILobbyShipSelectFullMode LeaveChangedPreset()
    {
        // The wingman can't fly in this stage, but in others.
        Hub.ExtraData.SetShipPreset(sortie.SquadKey, 0, [3, 7, 0, 0, 0, 0, 0, 0, 0]);
        Data.dataStage.dic[Stage].UseShipGroupID = "1_2_3_4";
        page.Show(new CampaignSortie(Data.dataStage.dic[Stage]));
        var presets = ChangePreset();
        Lobby.uiTop.ClickBack();
        Assert.True(presets.IsOpen);
        Assert.True(Lobby.popup.IsOpen);
        return presets;
    }

    [Fact]
    public void Changed_presets_are_saved_before_they_are_left_if_the_player_agrees()
    {
        var presets = LeaveChangedPreset();
        Lobby.popup.ClickOK();
        Assert.Equal([4, 7], AllSent<C2S_ShipPreset>().Single().Preset.Take(2));
        Assert.True(presets.IsOpen);
    }

    [Fact]
    public void Changed_presets_can_be_left_unsaved()
    {
        var presets = LeaveChangedPreset();
        Lobby.popup.ClickCancel();
        Assert.Empty(AllSent<C2S_ShipPreset>());
        Assert.False(presets.IsOpen);
        // The squads for the stage are others.
        Assert.Equal([1, 2, 3, 4], page.Squads.Ships.Take(4));
    }

    /// <summary>Changes the first preset, and opens the second one, which brings a question.</summary>
    UILobbyShipSelectFullMode OpenOtherPreset()
    {
        Hub.ExtraData.SetShipPreset(sortie.SquadKey, 1, [3, 0, 0, 0, 0, 0, 0, 0, 0]);
        page.Show(sortie);
        var presets = ChangePreset();
        presets.tabs.tabs[1].btn.Click.Emit();
        Assert.Equal(0, presets.tabs.Open);
        Assert.Equal("SM_PresetSaveQuestion", Told);
        return presets;
    }

    /// <summary>Nothing has changed in the second preset, so the way back to the first is free.</summary>
    void AssertLeadsBackFreely(UILobbyShipSelectFullMode presets)
    {
        Assert.Equal(1, presets.tabs.Open);
        presets.tabs.tabs[0].btn.Click.Emit();
        Assert.Equal(0, presets.tabs.Open);
        Assert.Equal("", Told);
    }

    [Fact]
    public void Another_preset_opens_once_the_changed_one_is_saved()
    {
        var presets = OpenOtherPreset();
        Lobby.popup.ClickOK();
        Assert.Equal(4, Sent<C2S_ShipPreset>().Preset[0]);
        Answer(new S2C_ShipPreset());
        Assert.Equal(0, presets.tabs.Open);
        Assert.Equal("SM_PresetSave", Told);
        Lobby.popup.ClickOK();
        AssertLeadsBackFreely(presets);
        Assert.Single(AllSent<C2S_ShipPreset>());
    }

    [Fact]
    public void Another_preset_opens_if_the_changed_one_is_given_up()
    {
        var presets = OpenOtherPreset();
        Lobby.popup.ClickCancel();
        AssertLeadsBackFreely(presets);
        Assert.Empty(AllSent<C2S_ShipPreset>());
    }

    [Fact]
    public void The_presets_close_even_if_they_are_saved_before_the_question_is_answered()
    {
        page.Show(sortie);
        var presets = ChangePreset();
        presets.ClickPresetSave();
        int[] saved = Sent<C2S_ShipPreset>().Preset;
        Lobby.uiTop.ClickBack();
        Assert.Equal("SM_PresetSaveQuestion", Told);
        Answer(new S2C_ShipPreset { PresetKey = sortie.SquadKey, Preset = saved });
        Lobby.popup.ClickOK();
        Assert.False(presets.IsOpen);
    }

    [Fact]
    public void A_second_press_starts_no_second_flight()
    {
        page.Show(sortie);
        page.ClickStart();
        Step(2);
        // Another squad makes it another request.
        page.Squads.Fill([1]);
        page.ClickStart();
        // Requests go one by one, so a second one would follow now.
        Server.Refuse("SE_DBError");
        Step(2);
        Assert.Single(AllSent<C2S_StageStart>());
    }

    [Fact]
    public void An_event_that_has_ended_takes_no_more_flights()
    {
        var now = Hub.GetCurrentTime();
        Hub.Clock = () => now;
        Hub.dataEventStageRe = new() { EventID = "tide" };
        Data.dicEventStageGroupData["tide"] = new()
        {
            EventID = "tide",
            EventStageGroupID = "1",
            EndDate = now.AddDays(1),
        };
        var stage = Data.dataEventStage.dic[4101];
        stage.MapId = 1;
        page.Show(new EventSortie(stage));
        page.Squads.Fill([1]);
        now = now.AddDays(2);
        page.ClickStart();
        Assert.Equal("SM_EventStage_EventEnd", Told);
        Step();
        Assert.Empty(Server.Got);
    }

    [Fact]
    public void A_ship_changes_its_squad_only_when_the_player_agrees()
    {
        page.Show(sortie);
        page.choice.Show(2);
        Choose(4);
        Assert.Equal([1, 2, 3, 4], page.Squads.Ships.Take(4));
        Lobby.popup.ClickOK();
        Assert.Equal([1, 2, 4, Squads.Empty], page.Squads.Ships.Take(4));
        // Whoever leaves the list without "Done" has changed nothing.
        page.choice.ClickCancel();
        Assert.Equal([1, 2, 3, 4], page.Squads.Ships.Take(4));
    }

    [Fact]
    public void A_preset_takes_the_place_of_the_squads_if_the_player_agrees()
    {
        Hub.ExtraData.SetShipPreset(sortie.SquadKey, 1, [4, 3, 0, 0, 0, 0, 0, 0, 0]);
        page.Show(sortie);
        page.ClickUsePreset(1);
        Assert.Equal([1, 2, 3, 4], page.Squads.Ships.Take(4));
        Lobby.popup.ClickOK();
        Assert.Equal([4, 3, Squads.Empty, Squads.Empty], page.Squads.Ships.Take(4));
    }

    [Fact]
    public void An_empty_preset_cannot_be_used()
    {
        page.Show(sortie);
        page.ClickUsePreset(0);
        Assert.Equal("SM_Preset_Empty", Told);
        Lobby.popup.ClickOK();
        Assert.Equal([1, 2, 3, 4], page.Squads.Ships.Take(4));
    }

    /// <summary>
    /// Opens the choice of ships for the league, in which the first ship has flown today. The season ends tomorrow.
    /// </summary>
    void OpenLeague()
    {
        var league = new LeagueSortie(SideType.LightSide);
        Hub.userData.ChallengeData.LightBattle.RepairShip = [1];
        Hub.ExtraData.SetShipPreset(league.SquadKey, 0, [2, 1, 0, 0, 0, 0, 0, 0, 0]);
        Hub.ChallengeSystemData = new() { SeasonBeginDate = Now.AddDays(-2), SeasonEndDate = Now.AddDays(1) };
        page.Show(league);
    }

    [Fact]
    public void The_league_takes_no_preset_with_a_ship_that_rests()
    {
        OpenLeague();
        int[] squads = [.. page.Squads.Ships];
        page.ClickUsePreset(0);
        Lobby.popup.ClickOK();
        Assert.Equal("SM_ChallengePreset_CallFailed", Told);
        Assert.Equal(squads, page.Squads.Ships);
    }

    [Fact]
    public void The_league_takes_no_flight_after_its_season()
    {
        OpenLeague();
        Hub.ChallengeSystemData.SeasonEndDate = Now.AddDays(-1);
        page.ClickStart();
        Assert.Equal("SM_ChallengeSeasonFinish", Told);
        Step();
        Assert.Empty(Server.Got);
    }

    [Fact]
    public void A_companion_who_has_left_the_guild_is_not_asked_again()
    {
        page.Show(sortie);
        Invite();
        page.ClickStart();
        Step();
        Server.Refuse(nameof(Result.SE_InvalidGuildMember));
        Step();
        Assert.Null(page.m_SelectListParty);
        Server.Agree(new S2C_GuildMember());
        Step();
        page.ClickStart();
        Assert.Equal(["Odile", ""], AllSent<C2S_StageStart>().Select(static it => it.PartyUserID));
    }

    // Ship 5 is of the second era, 6 of the other side.
    [Theory]
    [InlineData("", true, 1, 2, 3, 4)]
    [InlineData("", false, 1, 2, 3, 4, 5)]
    [InlineData("2_6", true, 2, 6)] // a story asks for certain ships, whatever their side
    public void A_stage_takes_the_ships_of_its_side_and_era_or_those_that_it_names(
        string named,
        bool areErasApart,
        params int[] ships
    )
    {
        Data.InitOption();
        Data.dicOption![PLAY_DATA.OP_KEY.IS_ERA_SETTING] = areErasApart ? 1 : 0;
        var stage = new CampaignSortie(new() { StageGroupID = 111, UseShipGroupID = named });
        Assert.Equal(ships, Enumerable.Range(1, 6).Where(it => stage.Allows(Data.dataShip.dic[it])));
    }

    /// <summary>
    /// Chooses a companion, and takes the leader of the second squad off its place: the squads lie above the companions, too.
    /// </summary>
    /// <param name="goesOnToShips">Whether the player then goes on from the companions to the ships.</param>
    void InviteAndChangeSquad(bool goesOnToShips, Action leave) =>
        Invite(() =>
        {
            page.choice.setting.squad[1].slot[0].btnSel.btn.Click.Emit();
            page.choice.OnClickRelease();
            if (goesOnToShips)
                page.choice.ClickShipSelect();
            leave();
        });

    void AssertAllClosed()
    {
        Assert.False(Lobby.partySelect.IsOpen);
        Assert.False(Lobby.uiShipGridList.IsOpen);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_companion_comes_along_when_the_player_is_done(bool goesOnToShips)
    {
        page.Show(sortie);
        InviteAndChangeSquad(goesOnToShips, page.choice.ClickOK);
        AssertAllClosed();
        Assert.Equal("Odile", page.m_SelectListParty?.GetUserName());
        Assert.Equal(Squads.Empty, page.Squads.Ships[Squads.Size]);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_player_who_goes_back_gives_up_the_companion_and_the_changed_squads(bool goesOnToShips)
    {
        page.Show(sortie);
        InviteAndChangeSquad(goesOnToShips, Lobby.uiTop.ClickBack);
        AssertAllClosed();
        Assert.Null(page.m_SelectListParty);
        Assert.Equal(4, page.Squads.Ships[Squads.Size]);
    }

    [Fact]
    public void The_squads_power_follows_that_of_the_ships()
    {
        page.Show(sortie);
        Hub.userData.ShipList["1"].AP = 500;
        NetworkManager.Screens.Publish(ScreenEvent.Ships);
        // With the two wingmen.
        Assert.Equal("695", page.setting.squad[0].power.txtUserAP.Value);
    }

    [Fact]
    public void The_squads_and_the_companion_are_restored_on_the_way_back()
    {
        page.Show(sortie);
        Invite();
        page.Squads.Fill([3, 1]);
        page.BackAddBeforeWindow();
        var left = Data.m_BeforWindowList.Last();
        page.Hide();
        Assert.Null(page.m_SelectListParty);
        // Meanwhile a ship has got a new grade, and with it another id.
        Hub.userData.ShipList.Remove("1");
        Hub.userData.ShipList["12"] = new() { RecordID = "12", GroupID = 1 };
        Data.dataShip.CheckGroupIndex(Hub.userData);
        page.Restore(left);
        Assert.Equal([3, 12, Squads.Empty], page.Squads.Ships.Take(3));
        Assert.Equal("Odile", page.m_SelectListParty?.GetUserName());
    }

    [Theory]
    [InlineData("21", 2, 4)]
    [InlineData("22")] // a mission of another kind
    [InlineData("22_21", 2, 4)]
    public void Ships_that_a_mission_of_the_stage_asks_for_are_marked(string missions, params int[] ships)
    {
        Data.dataStageMission.m_Dic[21] = new() { MissionCode = QUEST_DATA_LIST.CODE.EnterShip, MissionValue = "2_4" };
        Data.dataStageMission.m_Dic[22] = new() { MissionCode = QUEST_DATA_LIST.CODE.StageClear, MissionValue = "1" };
        Data.dataStage.dic[Stage].StageMissionID = missions;
        page.Show(sortie);
        page.choice.Show(0);
        Assert.Equal(
            ships,
            Lobby.uiShipList.Rows.List.Where(static it => it.IsMissionShip).Select(static it => it.tData.id).Order()
        );
    }

    /// <summary>Lets a stranger come along.</summary>
    /// <param name="leave">Leaves the page; "Done" by default.</param>
    void Invite(Action? leave = null)
    {
        Data.AddPasserby(
            new()
            {
                UserData = new()
                {
                    _id = "Odile",
                    FlagShip = new() { RecordID = "9", Level = 3 },
                },
                NextDate = Hub.GetCurrentTime().AddHours(1),
            }
        );
        page.OnClickFriendBtn();
        Lobby.partySelect.list.itemGuest.OnClickBtn();
        (leave ?? page.choice.ClickOK)();
    }

    /// <summary>Puts a ship from the list on the chosen place.</summary>
    void Choose(int ship)
    {
        Lobby
            .uiShipGridList.grid.CellListData.OfType<UIShipListItem>()
            .First(it => it.IsShown && it.m_Data.tData.id == ship)
            .btn.btn.Click.Emit();
        page.choice.OnClickEquip();
    }
}
