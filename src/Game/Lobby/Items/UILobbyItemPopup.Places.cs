using Vimra.Engine;
using static Vimra.Game.RADER_DATA_LIST;

namespace Vimra.Game;

// The places where the item can be found. A press opens a place, and back opens the popup again.
public sealed partial class UILobbyItemPopup
{
    public Node objRaderList;
    public Text txtRaderTitle;
    public UIReuseGrid m_RaderGrid;

    public void OnClickRader(UIRaderListData to)
    {
        if (leaveBattle is not null)
        {
            GoAfterBattle(to);
            return;
        }
        var top = LobbyManager.ins.uiTop;
        var from = top.CURRENT_POPUP;
        bool isInventory = from == BeforWindow.WindowsName.Lobby_Item;
        // The player is already there.
        if (to.m_RaderCode == RaderCode.InventoryMove && isInventory)
        {
            Hide();
            return;
        }
        int id = itemData!.id;
        var under = below;
        PLAY_DATA.ins.RaderMove(
            new(to.m_RaderCode, to.m_Radervalue, to.m_CurStagevalue, from, to.m_IsLock) { Over = OpenAgain },
            // The inventory closes without a call to its Hide: what is new there stays new.
            isInventory ? (_, _) => top.NoteWay(OpenAgain) : null
        );

        void OpenAgain()
        {
            under?.Invoke();
            LobbyManager.ins.uiLobbyItemPopup.ShowItemIndex(id, isSell: isInventory, below: under);
        }
    }

    /// <summary>Leaves the battle's result. The lobby opens with this place, or tells that it is locked.</summary>
    void GoAfterBattle(UIRaderListData to)
    {
        PLAY_DATA.ins.RaderMovePrm = new(
            to.m_RaderCode,
            to.m_Radervalue,
            to.m_CurStagevalue,
            BeforWindow.WindowsName.None,
            to.m_IsLock
        );
        Hide();
        leaveBattle!();
    }

    void SetPlaces()
    {
        // For tickets the list tells where they can be used, because they aren't found anywhere.
        bool isTicket = ITEM_DATA_LIST.IsCaseTicket(itemData!.MainType, itemData.SubType);
        txtRaderTitle.Value = Text.Strings(isTicket ? "SM_Inventroy_Use" : "SM_Inventroy_Navi");
        var places = PlacesOf(itemData).Where(static it => it.Name.Length > 0).ToList();
        SetHeight(m_RaderGrid.RowStep * places.Count);
        m_RaderGrid.ChangeItem(places);
    }

    /// <summary>
    /// The places that the table has for an item, and below them the battles with the item among their rewards.
    /// </summary>
    public static IEnumerable<UIRaderListData> PlacesOf(ITEM_DATA item)
    {
        if (PLAY_DATA.ins.dataRader.m_Dic.GetValueOrDefault(item.raderId) is not { } row)
            return [];
        if (row.RaderType != RADER_DATA.ShowsPlaces)
            return UIRaderListData.Of(row);
        // The table can name kinds of battles that don't give the item, or leave out some that do.
        var places = row.RaderCode.Zip(row.RaderValue).ToList();
        foreach (var (code, battles) in BattlesWith(item))
            if (battles.Count == 0)
                places.RemoveAll(it => KindOf(it.First) == code);
            else if (!places.Exists(it => KindOf(it.First) == code))
                // The value of such a place is a side.
                places.Add((code, $"{(int)SideOf(battles.First())}"));
        if (ITEM_DATA_LIST.IsDataTape(item.MainType, item.SubType))
            places.InsertRange(
                0,
                [(RaderCode.ShopMove, $"{ShopTabType.LuckyBox}"), (RaderCode.MileageShopMove, $"{item.id}")]
            );
        return places.SelectMany(it => UIRaderListData.Of(it.First, it.Second).Concat(BattlesOf(item, it.First)));
    }

    /// <summary>Single stages count as the campaign.</summary>
    static RaderCode KindOf(RaderCode place) => place == RaderCode.StageMove ? RaderCode.CampaignMove : place;

    /// <summary>The battles with the item among their rewards, by the kind of place.</summary>
    static (RaderCode Code, HashSet<string> Battles)[] BattlesWith(ITEM_DATA item) =>
        [
            (RaderCode.CampaignMove, item.RadarStageMove),
            (RaderCode.BattleRecordMove, item.RadarBattleMove),
            (RaderCode.DailyBattleMove, item.RadarDailyMove),
        ];

    static IEnumerable<UIRaderListData> BattlesOf(ITEM_DATA item, RaderCode code) =>
        code switch
        {
            RaderCode.CampaignMove => item.RadarStageMove.Select(static it => new UIRaderListData(
                RaderCode.Campaign_List,
                StageOf(it),
                $"{Utility.GetCurStage(SideOf(it))}"
            )),
            RaderCode.BattleRecordMove => item.RadarBattleMove.Select(static it => new UIRaderListData(
                RaderCode.BattleRecordMove_List,
                StageOf(it)
            )),
            RaderCode.DailyBattleMove => item.RadarDailyMove.Select(static it => new UIRaderListData(
                RaderCode.DailyBattleMove_List,
                StageOf(it)
            )),
            _ => [],
        };

    /// <summary>The side of a battle from <see cref="ItemSources"/>, whose text begins with it.</summary>
    static SideType SideOf(string battle) => (SideType)Utility.ToId(battle.Split('_')[0]);

    /// <summary>The stage of a battle, with which its text ends.</summary>
    static string StageOf(string battle) => battle.Split('_')[^1];
}
