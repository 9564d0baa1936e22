/*
 * Checks that the menu of operations reacts to the screen event for limits by requesting its table
 * again, but only while it is open. A closed menu has to send nothing.
 */
using Vimra.Engine;

namespace Vimra.Game.Tests;

/// <summary>The menu of a side's operations.</summary>
public sealed class OperationsMenuTests : PopupTest
{
    [Theory]
    [InlineData(true, 1)]
    [InlineData(false, 0)]
    public void An_open_menu_asks_for_the_flights_of_a_new_day(bool isOpen, int asked)
    {
        // The rows form one chain: tab 5 has group 51, whose stage 5101 needs stage 111001. The
        // player's record below names that stage as the last one. The tables must be set before
        // LoadCSV reads them.
        Tables["StageGroupData"] = "StageGroupID,CampaignID,SideType,LevelType\n111,1,LightSide,1";
        Tables["StageData"] = "Id,StageGroupID,PreviousStage\n111001,111,1";
        Tables["BattleRecordTabData"] = "TabId,TabType,SideType\n5,Defence,LightSide";
        Tables["BattleRecordGroupData"] = "GroupId,TabId\n51,5";
        Tables["BattleRecordStageData"] = "Id,GroupID,UnlockStageId\n5101,51,111001";
        Data.LoadCSV();
        Canvas.Node.Add<UIModelThumbs>();
        Hub.userData.StageGroupStateList["111"] = new() { LastStageRecordID = "111001" };
        var lobby = new Node("lobby").Add<LobbyManager>();
        lobby.Enabled = false;
        var menu = Make<UILobbyBattleRecordMenu>("operations/menu");
        menu.Init();
        menu.obj.SetActive(isOpen);
        NetworkManager.Screens.Publish(ScreenEvent.Limits);
        Step();
        Assert.Equal(asked, Server.Names.Count(static it => it == "BattleRecordTabData"));
    }
}
