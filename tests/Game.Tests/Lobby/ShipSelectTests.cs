/*
 * Follows a flight from the choice of ships to the request C2S_StageStart, or to the message that
 * stops it. Tests change the player's data, show the page for a sortie (campaign, event or league)
 * and then press start, edit Squads or call a preset. Squads.Ships is a flat row of places, and
 * its order is the order in which ships are sent. Requests leave during Step, so tests that expect
 * silence from the server step first and look at Server.Got afterwards.
 */
namespace Vimra.Game.Tests;

/// <summary>The choice of ships for a stage: what starts the flight, what keeps it, and what becomes of the squads.</summary>
public sealed class ShipSelectTests : ShipSelectTest
{
    [Fact]
    public void The_flight_takes_the_squads_and_the_companion_and_leaves_out_a_ship_that_has_gone_meanwhile()
    {
        ShipSelect.Show(Campaign);
        Invite();
        // The ship goes after Show has filled the squads. Its place is sent as null and not closed
        // up, since ship 4 would otherwise slip from the lead of the second squad into the first.
        Hub.userData.ShipList.Remove("3");
        ShipSelect.ClickStart();
        var sent = AllSent<C2S_StageStart>().Single();
        Assert.Equal($"{Stage}", sent.RecordID);
        Assert.Equal("Odile", sent.PartyUserID);
        Assert.Equal(EPartyType.Recomm, sent.PartyType);
        Assert.Equal<string?>(["1", "2", null, "4"], sent.ShipList.Take(4));
    }

    /// <summary>
    /// Expects that the page is shown with the state under test. No ship and no licence end in the
    /// same message, so both tests share it.
    /// </summary>
    void AssertDoesNotStart()
    {
        ShipSelect.ClickStart();
        Assert.Equal("SM_CamShipNot", Told);
        Assert.Empty(AllSent<C2S_StageStart>());
    }

    [Fact]
    public void A_flight_without_a_ship_does_not_start()
    {
        ShipSelect.Show(Campaign);
        // Show has brought back the squads of the last flight, so they are emptied after it.
        ShipSelect.Squads.Fill([]);
        AssertDoesNotStart();
    }

    [Fact]
    public void A_flight_does_not_start_without_a_licence_for_its_ships()
    {
        Hub.userData.LicenseList.Clear();
        ShipSelect.Show(Campaign);
        AssertDoesNotStart();
    }

    [Fact]
    public void A_second_press_starts_no_second_flight()
    {
        ShipSelect.Show(Campaign);
        ShipSelect.ClickStart();
        // Lets the first request go out before the second press.
        Step(2);
        // Another squad makes it another request.
        ShipSelect.Squads.Fill([1]);
        ShipSelect.ClickStart();
        // Requests go one by one, so a second one would follow now.
        Server.Refuse("SE_DBError");
        Step(2);
        // One request remains even after the first was refused, so the second press was dropped
        // and not merely queued.
        Assert.Single(AllSent<C2S_StageStart>());
    }

    [Fact]
    public void An_event_that_has_ended_takes_no_more_flights()
    {
        var now = Hub.GetCurrentTime();
        // The clock reads the local variable whenever it is asked, so a later change of now moves
        // the game's time.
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
        ShipSelect.Show(new EventSortie(stage));
        ShipSelect.Squads.Fill([1]);
        // The page was opened in time, and the event ended a day before this moment. The check
        // therefore has to happen at the start, not just when the page opens.
        now = now.AddDays(2);
        ShipSelect.ClickStart();
        Assert.Equal("SM_EventStage_EventEnd", Told);
        Step();
        Assert.Empty(Server.Got);
    }

    [Fact]
    public void A_ship_changes_its_squad_only_when_the_player_agrees()
    {
        ShipSelect.Show(Campaign);
        ShipSelect.choice.Show(2);
        // Place 2 holds ship 3, and ship 4 leads the second squad. Once agreed, 4 takes the place
        // of 3 and leaves its own empty: 1, 2, 3, 4 becomes 1, 2, 4 and an empty place.
        Choose(4);
        Assert.Equal([1, 2, 3, 4], ShipSelect.Squads.Ships.Take(4));
        Lobby.popup.ClickOK();
        Assert.Equal([1, 2, 4, Squads.Empty], ShipSelect.Squads.Ships.Take(4));
        // Whoever leaves the list without "Done" has changed nothing.
        ShipSelect.choice.ClickCancel();
        Assert.Equal([1, 2, 3, 4], ShipSelect.Squads.Ships.Take(4));
    }

    [Fact]
    public void A_preset_takes_the_place_of_the_squads_if_the_player_agrees()
    {
        // The preset is stored under the stage's own key, with the same number that ClickUsePreset
        // gets. Its zeros come back as Squads.Empty.
        Hub.ExtraData.SetShipPreset(Campaign.SquadKey, 1, [4, 3, 0, 0, 0, 0, 0, 0, 0]);
        ShipSelect.Show(Campaign);
        ShipSelect.ClickUsePreset(1);
        Assert.Equal([1, 2, 3, 4], ShipSelect.Squads.Ships.Take(4));
        Lobby.popup.ClickOK();
        Assert.Equal([4, 3, Squads.Empty, Squads.Empty], ShipSelect.Squads.Ships.Take(4));
    }

    [Fact]
    public void An_empty_preset_cannot_be_used()
    {
        ShipSelect.Show(Campaign);
        ShipSelect.ClickUsePreset(0);
        Assert.Equal("SM_Preset_Empty", Told);
        // Pressing OK shows that no question is left waiting whose answer would still empty the
        // squads.
        Lobby.popup.ClickOK();
        Assert.Equal([1, 2, 3, 4], ShipSelect.Squads.Ships.Take(4));
    }

    /// <summary>
    /// Opens the choice of ships for the league, in which the first ship has flown today. The season ends tomorrow.
    /// </summary>
    void OpenLeague()
    {
        var league = new LeagueSortie(SideType.LightSide);
        // Ship 1 rests and the preset contains it. Both are stored before Show, as is the season.
        Hub.userData.ChallengeData.LightBattle.RepairShip = [1];
        Hub.ExtraData.SetShipPreset(league.SquadKey, 0, [2, 1, 0, 0, 0, 0, 0, 0, 0]);
        Hub.ChallengeSystemData = new() { SeasonBeginDate = Now.AddDays(-2), SeasonEndDate = Now.AddDays(1) };
        ShipSelect.Show(league);
    }

    [Fact]
    public void The_league_takes_no_preset_with_a_ship_that_rests()
    {
        OpenLeague();
        // A copy, so that the comparison below is with the squads as they were before the preset
        // was called.
        int[] squads = [.. ShipSelect.Squads.Ships];
        ShipSelect.ClickUsePreset(0);
        Lobby.popup.ClickOK();
        Assert.Equal("SM_ChallengePreset_CallFailed", Told);
        Assert.Equal(squads, ShipSelect.Squads.Ships);
    }

    [Fact]
    public void A_stage_offers_a_companion_again_after_the_league_which_takes_none()
    {
        OpenLeague();
        // The same page serves both kinds of flight, so what the league hides has to be shown
        // again by the next Show.
        Assert.False(ShipSelect.partner.m_FriedBtn.IsShown);
        ShipSelect.Hide();
        ShipSelect.Show(Campaign);
        Assert.True(ShipSelect.partner.m_FriedBtn.IsShown);
    }

    [Fact]
    public void The_league_takes_no_flight_after_its_season()
    {
        OpenLeague();
        // The season ends while the page is open, so pressing start has to check it again.
        Hub.ChallengeSystemData.SeasonEndDate = Now.AddDays(-1);
        ShipSelect.ClickStart();
        Assert.Equal("SM_ChallengeSeasonFinish", Told);
        Step();
        Assert.Empty(Server.Got);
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
        // The options must exist before one of them is set.
        Data.InitOption();
        Data.dicOption![PLAY_DATA.OP_KEY.IS_ERA_SETTING] = areErasApart ? 1 : 0;
        var stage = new CampaignSortie(new() { StageGroupID = 111, UseShipGroupID = named });
        // Side and era come from stage group 111. With eras apart, 5 and 6 drop out; without, just
        // 6 does. Named groups replace both rules, so "2_6" lets in ship 6 of the other side.
        // Ownership plays no part, as the player doesn't have ship 6.
        Assert.Equal(ships, Enumerable.Range(1, 6).Where(it => stage.Allows(Data.dataShip.dic[it])));
    }

    [Fact]
    public void The_squads_power_follows_that_of_the_ships()
    {
        ShipSelect.Show(Campaign);
        // Ship 1 goes from 99 to 500, so the squad's sum goes from 294 to 695. The open page
        // learns of it through the event.
        Hub.userData.ShipList["1"].AP = 500;
        NetworkManager.Screens.Publish(ScreenEvent.Ships);
        // The leader's and that of the two wingmen.
        Assert.Equal($"{500 + 98 + 97}", ShipSelect.setting.squad[0].power.txtUserAP.Value);
    }

    [Fact]
    public void The_squads_and_the_companion_are_restored_on_the_way_back()
    {
        ShipSelect.Show(Campaign);
        Invite();
        ShipSelect.Squads.Fill([3, 1]);
        // The state is saved before Hide, which lets go of the companion; the other way round
        // there would be none to restore.
        ShipSelect.BackAddBeforeWindow();
        var left = Data.m_BeforWindowList.Last();
        ShipSelect.Hide();
        Assert.Null(ShipSelect.m_SelectListParty);
        // Meanwhile a ship has got a new grade, and with it another id.
        Hub.userData.ShipList.Remove("1");
        // Ship 12 belongs to group 1 like ship 1. Once the index is renewed, the saved squad 3, 1
        // can come back as 3, 12.
        Hub.userData.ShipList["12"] = new() { RecordID = "12", GroupID = 1 };
        Data.dataShip.CheckGroupIndex(Hub.userData);
        ShipSelect.Restore(left);
        Assert.Equal([3, 12, Squads.Empty], ShipSelect.Squads.Ships.Take(3));
        Assert.Equal("Odile", ShipSelect.m_SelectListParty?.GetUserName());
    }

    [Theory]
    [InlineData("21", 2, 4)]
    [InlineData("22")] // a mission of another kind
    [InlineData("22_21", 2, 4)]
    public void Ships_that_a_mission_of_the_stage_asks_for_are_marked(string missions, params int[] ships)
    {
        // The mission's value lists ships 2 and 4, joined by an underscore as the stage's missions
        // are. Mission 22 has another code, so its value 1 must not mark ship 1.
        Data.dataStageMission.m_Dic[21] = new() { MissionCode = QUEST_DATA_LIST.CODE.EnterShip, MissionValue = "2_4" };
        Data.dataStageMission.m_Dic[22] = new() { MissionCode = QUEST_DATA_LIST.CODE.StageClear, MissionValue = "1" };
        Data.dataStage.dic[Stage].StageMissionID = missions;
        ShipSelect.Show(Campaign);
        ShipSelect.choice.Show(0);
        // Sorted by id, because the order of the rows is not what matters here.
        Assert.Equal(
            ships,
            Lobby.uiShipList.Rows.List.Where(static it => it.IsMissionShip).Select(static it => it.tData.id).Order()
        );
    }
}
