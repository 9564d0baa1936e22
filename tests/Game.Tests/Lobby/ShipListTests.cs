using Vimra.Engine;
using static Vimra.Game.UILobbyShipList;

namespace Vimra.Game.Tests;

/// <summary>The strip and the grid of ships, as their files have them, over an empty lobby.</summary>
public sealed class ShipListTests : PopupTest
{
    readonly LobbyManager lobby;
    readonly Rect holder;

    public ShipListTests()
    {
        Tables["ShipData"] =
            "id,StringId,ShipGroupId,Grade,type_side,Class\n"
            + string.Join('\n', Enumerable.Range(1, 300).Select(static it => $"{it},1,{it},1,1,1"));
        Data.LoadCSV();
        Text.Strings = SYSTEM_UI_STRING.Of;
        Canvas.Node.Add<UIModelThumbs>();
        lobby = new Node("lobby").Add<LobbyManager>();
        lobby.Enabled = false;
        lobby.lobbyShips = new Node("ships").Add<LobbyShips>();
        lobby.lobbyShips.SetActive(false);
        lobby.uiTop = Make<UILobbyTop>("lobby/top");
        lobby.uiShipList = Make<UILobbyShipList>("ships/strip");
        lobby.uiShipGridList = Make<UILobbyShipGridList>("ships/grid");
        lobby.uiShipGridList.Init();
        holder = new Node("holder", Canvas.Node).Add<Rect>();
        holder.Size = new(720, 344);
    }

    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    [InlineData(7)]
    [InlineData(300)]
    public void Lists_of_any_length_open(int count)
    {
        for (int i = 1; i <= count; i++)
            Hub.userData.ShipList[$"{i}"] = new() { RecordID = $"{i}", GroupID = i };
        lobby.ShipLists[LIST_MODE.SHIP_INFO] = new();
        lobby.uiShipList.SetDataList(LIST_MODE.SHIP_INFO, holder, SideType.LightSide);
        lobby.uiShipGridList.Show(LIST_MODE.SHIP_INFO, SideType.LightSide);
        lobby.uiShipGridList.Hide();
        Assert.Equal(count, lobby.uiShipList.Rows.List.Count);
    }
}
