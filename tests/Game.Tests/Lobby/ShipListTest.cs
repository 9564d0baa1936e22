using Vimra.Engine;
using static Vimra.Game.UILobbyShipList;

namespace Vimra.Game.Tests;

/// <summary>The strip and the grid of ships, as their files have them, over an empty lobby.</summary>
public abstract class ShipListTest : PopupTest
{
    /// <summary>One of the pages that list ships. Each test says how its list is.</summary>
    protected const LIST_MODE Mode = LIST_MODE.SHIP_INFO;

    // The ships 1 to 300 are of the light side, this one is of the other.
    protected const int ShipOfDarkSide = 1001;
    readonly Rect holder;

    protected LobbyManager Lobby { get; }

    /// <summary>The ships that the strip has told its page as chosen, one after the other.</summary>
    protected List<int> Told { get; } = [];

    protected ShipListTest()
    {
        Tables["ShipData"] =
            "id,StringId,ShipGroupId,Grade,type_side,Era_Type,Class\n"
            + string.Join(
                '\n',
                Enumerable.Range(1, 300).Select(static it => $"{it},1,{it},{it % 5 + 1},1,{it % 2 + 1},1")
            )
            + $"\n{ShipOfDarkSide},1,{ShipOfDarkSide},1,2,1,1";
        Tables["ShipCollectionGroupData"] = "GroupId,SideType,RewardCondition1,RewardType1\n7,1,2,Cash";
        Tables["ShipCollectionData"] =
            "Id,GroupId,ShipGroupId,IsView\n"
            + string.Join('\n', Enumerable.Range(1, 5).Select(static it => $"{it},7,{it},1"));
        Data.LoadCSV();
        Text.Strings = static key => key;
        Canvas.Node.Add<UIModelThumbs>();
        Lobby = new Node("lobby").Add<LobbyManager>();
        Lobby.Enabled = false;
        Lobby.lobbyShips = new Node("ships").Add<LobbyShips>();
        Lobby.lobbyShips.SetActive(false);
        Lobby.popup = Make<UIPopup>("popup/message");
        Lobby.popup.Init();
        Lobby.uiTop = Make<UILobbyTop>("lobby/top");
        Lobby.uiShipList = Make<UILobbyShipList>("ships/strip");
        Lobby.uiShipGridList = Make<UILobbyShipGridList>("ships/grid");
        Grid.Init();
        holder = new Node("holder", Canvas.Node).Add<Rect>();
        holder.Size = new(720, 344);
    }

    protected UILobbyShipList List => Lobby.uiShipList;

    protected UILobbyShipGridList Grid => Lobby.uiShipGridList;

    protected void Own(int ship, int level = 1, float power = 0) =>
        Hub.userData.ShipList[$"{ship}"] = new()
        {
            RecordID = $"{ship}",
            GroupID = ship,
            Level = level,
            AP = power,
        };

    protected void Open(ShipListMode mode)
    {
        Lobby.ShipLists[Mode] = mode;
        List.SetDataList(Mode, holder, SideType.LightSide, Told.Add);
    }

    protected static void Press(UIReuseGrid grid, int ship)
    {
        var cell = grid.CellListData.First(it => it.IsShown && ((UIShipListItem)it).m_Data.tData.id == ship);
        ((UIShipListItem)cell).btn.btn.Click.Emit();
    }
}
