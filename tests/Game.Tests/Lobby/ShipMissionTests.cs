/*
 * Checks a ship's missions: when a reward can be taken, how progress is shown, and where the way
 * of a mission leads and returns. The base class supplies three ships and one mission, which asks
 * the Tern for five cleared stages. Tests change these tables and the player's data before the
 * page is shown, since the cells are filled from them at that moment. Outcomes are read from the
 * cells, the message box, the requests sent and the hangar's state.
 */
using static Vimra.Game.RADER_DATA_LIST;

namespace Vimra.Game.Tests;

/// <summary>The missions of a ship, and where they lead.</summary>
public sealed class ShipMissionTests : ShipPageTest
{
    /// <summary>
    /// Joins a new page on each call, so a test that needs the same page twice has to keep the
    /// returned one.
    /// </summary>
    UILobbyCollectionShipMission MissionsOf(int ship)
    {
        var page = Join<UILobbyCollectionShipMission>("collection/ship-mission");
        page.Show(Data.dataShip.dic[ship]);
        return page;
    }

    /// <summary>Shows the Tern's only mission, after some of its five stages have been cleared.</summary>
    UIShiplMisssionItem ShowMission(int cleared)
    {
        Hub.dataShipMissionRe["1"] = new()
        {
            [$"{Mission}"] = new() { RecordID = $"{Mission}", Count = cleared },
        };
        // Single also makes sure that the Tern has exactly one mission; it throws otherwise.
        return Cells<UIShiplMisssionItem>(MissionsOf(Tern).missions.grid).Single();
    }

    [Theory]
    [InlineData(FullPurse, 9, true)]
    [InlineData(FullPurse - 1, 0, true)] // no slot in the inventory
    [InlineData(FullPurse - 1, 9, false)] // The mission pays more than there is room for, which doesn't matter.
    public void A_mission_is_taken_unless_the_purse_or_the_inventory_is_full_already(
        int money,
        int slots,
        bool isRefused
    )
    {
        Hub.userData.Money = money;
        Hub.userData.InventorySlot = slots;
        // Its lock doesn't matter.
        Data.dataShipMission.dic[Mission].unlockMissionLevel = 9;
        // All five stages are cleared, so only the purse or the inventory can stand in the way. A
        // refusal opens the box and sends nothing; otherwise exactly one request goes out.
        ShowMission(cleared: 5).ButtonOnClick();
        Assert.Equal(isRefused, Box.IsOpen);
        Assert.Equal(isRefused ? 0 : 1, AllSent<C2S_ShipMissionReward>().Length);
    }

    /// <summary>
    /// Four stages are on record in both cases. Below level 5 the cell hides them and shows 0; at
    /// level 5 it shows 4, and the gauge 4 / 5 = 0.8.
    /// </summary>
    [Theory]
    [InlineData(4, "0", 0)]
    [InlineData(5, "4", 0.8f)]
    public void A_mission_that_is_still_closed_has_not_begun(int level, string count, float share)
    {
        Data.dataShipMission.dic[Mission].unlockMissionLevel = 5;
        Hub.userData.ShipList[$"{Tern}"].Level = level;
        var cell = ShowMission(cleared: 4);
        Assert.Equal(count, cell.m_MissionCount.Value);
        Assert.Equal(share, cell.m_HorGauge.Fill);
    }

    [Fact]
    public void The_missions_of_another_ship_begin_at_the_top()
    {
        // Groups 1 and 2 are those of the Tern and the flagship. Nine missions each give the list
        // something to scroll.
        foreach (int group in new[] { 1, 2 })
            Data.dataShipMission.m_ShipDic[group] =
            [
                .. Enumerable
                    .Range(1, 9)
                    .Select(it => new SHIP_MISSION_DATA { id = group * 100 + it, missionCount = 1 }),
            ];
        var page = MissionsOf(Tern);
        page.missions.grid.Place = 300;
        // Setting the same ship again must keep the place; only another ship sends the list back
        // to the top.
        page.missions.SetData(Data.dataShip.dic[Tern]);
        Assert.Equal(300, page.missions.grid.Place);
        page.Show(Data.dataShip.dic[FlagShip]);
        Assert.Equal(0, page.missions.grid.Place);
    }

    /// <summary>Adds a way to one of the lobby's places, as missions name it.</summary>
    static SHIP_MISSION_DATA MissionThatLeadsTo(RaderCode place)
    {
        // Each call overwrites way 1, so only the latest mission made here leads to its own place.
        Data.dataRader.m_Dic[1] = new()
        {
            RaderType = RADER_DATA.Jumps,
            RaderCode = [place],
            RaderValue = ["0"],
        };
        return new() { raderId = 1 };
    }

    [Fact]
    public void The_way_of_a_mission_leads_back_to_it()
    {
        var page = MissionsOf(ShipOfDarkSide);
        ShipMissionList.GoTo(new(MissionThatLeadsTo(RaderCode.HangerMove), page.ShipData!), page.CURRENT_POPUP);
        Assert.Equal(ShipOfDarkSide, Hangar.m_ShipSelect);
        Assert.False(page.IsOpen);
        // Clears the ship, so that it can only be there again if the way back has restored it.
        page.ShipData = null;
        Lobby.uiTop.ClickBack();
        Assert.True(page.IsOpen);
        Assert.Equal(ShipOfDarkSide, page.ShipData?.id);
    }

    [Theory]
    [InlineData(true, RaderCode.StageMove)]
    [InlineData(false, RaderCode.LicenseMove)]
    public void A_ship_that_may_not_fly_yet_is_sent_for_its_licence(bool hasLicence, RaderCode expected)
    {
        var ship = Data.dataShip.dic[ShipOfDarkSide];
        // The licence fits the ship by side and era, and the player holds it once its id, as text,
        // is in LicenseList.
        Data.dataLicenseData.list =
        [
            new()
            {
                Id = 7,
                SideType = ship.type_side,
                EraType = ship.Era_Type,
            },
        ];
        if (hasLicence)
            Hub.userData.LicenseList.Add("7");
        List<RaderCode> opened = [];
        // Both places are replaced by recorders, so a wrong turn shows up in the list as well. The
        // mission itself names StageMove in both cases.
        foreach (var place in (RaderCode[])[RaderCode.StageMove, RaderCode.LicenseMove])
            Lobby.Places[place] = new() { Open = to => opened.Add(to.Code), IsPopup = static _ => true };
        ShipMissionList.GoTo(new(MissionThatLeadsTo(RaderCode.StageMove), ship), Hangar.CURRENT_POPUP);
        Assert.Equal([expected], opened);
    }
}
