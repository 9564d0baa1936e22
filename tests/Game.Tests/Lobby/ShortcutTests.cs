using static Vimra.Game.RADER_DATA_LIST;

namespace Vimra.Game.Tests;

/// <summary>The ways from quests, items and notices straight to a screen.</summary>
public sealed class ShortcutTests : LobbyRig
{
    /// <summary>
    /// The ways, each with the place where the player comes: its window, and the page or thing that is shown there. A closed way
    /// tells why instead.
    /// </summary>
    static readonly (RaderCode Way, string To, string Place)[] ways =
    [
        (RaderCode.StageMove, "0", "Lobby_Stage 112001"),
        (RaderCode.StageMove, "111002", "Lobby_Stage 111002"),
        (RaderCode.Campaign_List, "121001", "Lobby_Stage 121001"),
        (RaderCode.CampaignMove, "0", "Lobby_SideSelect Campaign"),
        (RaderCode.CampaignMove, "2", "Lobby_Campaign DarkSide"),
        (RaderCode.LicenseMove, "2", "Lobby_LicenseSelect 2"),
        (RaderCode.BattleRecordMove, "0", "Lobby_SideSelect BattleRecord"),
        (RaderCode.BattleRecordMove, "2", "Lobby_BattleRecord_List DarkSide"),
        (RaderCode.BattleRecordMove_List, "21101", "Lobby_BattleRecord_Stage 21101"),
        // Flight 121010 opens it, and the player has cleared only those of the other side.
        (RaderCode.BattleRecordMove_List, "21201", "closed"),
        (RaderCode.DailyBattleMove, "2", "Lobby_DailyBattle DarkSide"),
        (RaderCode.DailyBattleMove_List, "1", "Lobby_DailyBattleList 0"),
        // Not on Thursdays.
        (RaderCode.DailyBattleMove_List, "2", "closed"),
        (RaderCode.EpicMove, "2", "Lobby_Epic 2"),
        (RaderCode.EpicStageGroupMove, "3", "Lobby_Epic 3"),
        // Flight 121005 opens it.
        (RaderCode.EpicStageGroupMove, "4", "closed"),
        (RaderCode.ShopMove, "1", "Lobby_Shop 1"),
        (RaderCode.MileageShopMove, "0", "Lobby_LuckyShop"),
        (RaderCode.SupplyMove, "0", "Lobby_SuppliesSelect"),
        (RaderCode.InventoryMove, "0", "Lobby_Item 1"),
        (RaderCode.MailMove, "2", "Lobby_Post 1"),
        (RaderCode.ScoutMove, "2", "Lobby_Scout DarkSide"),
        (RaderCode.QuestMove, "1", "Lobby_Quest 1"),
        (RaderCode.APRewardMove, "0", "Lobby_APReward LightSide"),
        (RaderCode.CollectionMove, "2", "Lobby_Collection LightSide"),
        (RaderCode.CollectionMissionMove, "0", "Lobby_CollectionMission LightSide"),
        (RaderCode.HangerMove, "0", "Lobby_Hanger_Detail 91"),
        (RaderCode.HangerMoveSide, "2", "Lobby_Hanger_Detail 161"),
        (RaderCode.HangerGradeMove, "0", "Lobby_Hanger_GradeUp 91"),
        (RaderCode.ChallengeMove, "0", "Lobby_Challenge"),
        (RaderCode.FriendMove, "0", "Lobby_Friend"),
        (RaderCode.GuildMove, "0", "Lobby_GuildList"),
        (RaderCode.MyInfoMove, "0", "Lobby_MyInfo"),
        (RaderCode.PlanetSupportMove, "0", "Lobby_PlanetSupport"),
    ];

    public ShortcutTests()
    {
        // A Thursday.
        Hub.Clock = static () => new DateTime(2027, 3, 11, 12, 0, 0, DateTimeKind.Utc);
        Clear(111010);
        Hub.userData.StageGroupStateList["112"] = Hub.userData.StageGroupStateList["121"] = new();
        foreach (int chapter in (int[])[111, 112, 121])
            Data.m_StageGroupData[chapter] = new() { NextResetTime = DateTime.MaxValue };
        Data.m_BattleRecordData[11] = Data.m_BattleRecordData[12] = new() { NextResetTime = DateTime.MaxValue };
        Enter<UILobbyStage>();
    }

    // All ways go through one lobby, as each takes a second to open.
    [Fact]
    public void Each_way_leads_to_its_place_or_tells_why_it_is_closed() =>
        Assert.Equal(
            ways.Select(static it => $"{it.Way} {it.To}: {it.Place}"),
            ways.Select(static it => $"{it.Way} {it.To}: {Follow(it.Way, it.To)}")
        );

    [Fact]
    public void Back_leads_to_each_place_as_it_was_left()
    {
        var other = Lobby.Find(BeforWindow.WindowsName.Lobby_Option)!;
        List<string> placesLeft = [],
            placesAfterwards = [];
        foreach (var (way, to, _) in ways.Where(static it => it.Place != "closed"))
        {
            Follow(way, to);
            placesLeft.Add($"{way} {to}: {Here()}");
            Lobby.uiTop.GoOn(other.Show);
            Assert.True(other.IsOpen);
            Lobby.uiTop.ClickBack();
            Step();
            placesAfterwards.Add($"{way} {to}: {Here()}");
        }
        Assert.Equal(placesLeft, placesAfterwards);
    }

    [Theory]
    [InlineData(RaderCode.ShopMove, BeforWindow.WindowsName.Lobby_Shop)]
    [InlineData(RaderCode.InventoryMove, BeforWindow.WindowsName.Lobby_Main)]
    public void Back_leads_from_the_full_inventory_to_the_waiting_gift(
        RaderCode way,
        BeforWindow.WindowsName comesBackTo
    )
    {
        // No more slots can be bought.
        Hub.userData.InventorySlot = int.MaxValue;
        Follow(way, "1");
        NetworkConnector.ins.NetworkError("SE_ShortInventorySlot", ResponseException.InventoryExtend);
        Lobby.popup.ClickOK();
        Step();
        Assert.True(Lobby.Find<UILobbyItem>()!.IsOpen);
        Lobby.uiTop.ClickBack();
        Assert.Equal(comesBackTo, Lobby.uiTop.CURRENT_POPUP);
    }

    /// <summary>Follows a way from the main menu, and tells the place to which it leads.</summary>
    static string Follow(RaderCode way, string to)
    {
        Lobby.uiTop.MoveLobbyMain();
        Lobby.uiTooltip.Hide();
        Data.RaderMove(new(way, to, "", BeforWindow.WindowsName.None, new UIRaderListData(way, to).m_IsLock));
        Step();
        return !Lobby.uiLobby.obj.IsActive ? string.Join(' ', Here().Split(' ').Take(2))
            : Told.Length > 0 ? "closed"
            : "nowhere, without a word";
    }

    /// <summary>The open window and what it shows, as the way back remembers them.</summary>
    static string Here()
    {
        Lobby.uiTop.BackAddBeforeWindow();
        var here = Data.m_BeforWindowList[^1];
        Data.RemoveBeforeWindowMove();
        return string.Join(' ', here.args.Prepend(here.m_Window));
    }
}
