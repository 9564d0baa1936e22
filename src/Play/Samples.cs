using Vimra.Engine;
using Vimra.Game;

namespace Vimra.Play;

/// <summary>Opens a popup that is shown alone with something in it, so that it can be looked at.</summary>
static class Samples
{
    public static void Fill(Node screen)
    {
        // It fills itself.
        if (screen.GetBelow<ShowForm>() != null)
            return;
        if (screen.GetBelow<ShowPopups>().OrNull() is { } all)
        {
            all.Fill = Fill;
            return;
        }
        foreach (var popup in screen.GetAllBelow<Component>())
            switch (popup)
            {
                case UIPopup message:
                    message.ShowSelect(
                        "Take the Marten to the league?\nIt flies for you until the season ends.",
                        null,
                        null,
                        ""
                    );
                    break;
                case UILobbyTopShipInfo ship:
                    ship.Init();
                    ship.SetData(NetworkManager.ins.userData.ShipList.Keys.ElementAt(shownShips++));
                    break;
                case UIHotTimeEventAllViewPopup bonuses:
                    bonuses.SetData();
                    break;
                case InputField { Name: "typing" } field:
                    field.Focus();
                    break;
                case UIRewardPopup reward:
                    reward.SetItems(
                        HowMany switch
                        {
                            0 => [TapeInsteadOfShip],
                            -1 => [RarestShip],
                            < 0 => [.. Rewards(4), RarestShip, .. Rewards(-HowMany)],
                            _ => Rewards(HowMany),
                        }
                    );
                    break;
                case UIItemDescPopup item:
                    item.ShowItem(PLAY_DATA.ins.dataItem.dic.GetAt(4).Key);
                    break;
                case UILevelUpPopup levelUp:
                    NetworkManager.ins.userData.Level = 4;
                    levelUp.SetPreviousPlayToken();
                    NetworkManager.ins.userData.Level = 5;
                    levelUp.Show();
                    break;
                case UIRaderPopup places:
                    NetworkManager.ins.userData.StageGroupStateList["111"] = new();
                    places.Show(201, "Where tapes come from", null);
                    break;
                case UIStageOpenPopup stages:
                    NetworkManager.ins.userData.Level = 8;
                    NetworkManager.ins.userData.StageGroupStateList["111"] = new() { LastStageRecordID = "111005" };
                    stages.CheckShow_afterLvUp(7);
                    stages.Show();
                    break;
                case UIViewPopup sale:
                    sale.Show(RewardType.Cash, HowMany * 2400, Rewards(2)[^1], null);
                    break;
                case UIRefreshPopup refresh:
                    refresh.Show(
                        "New goods?",
                        "You can do this {0} more times today.",
                        3,
                        RewardType.Money,
                        12000,
                        null
                    );
                    break;
                case UILanguagePopup languages:
                    languages.Show(new UILobbyOptionItem());
                    break;
                case UIPopupTermOption term:
                    term.SetData(PopupOption.Daily);
                    break;
                case UIDropDown choice:
                    choice.SetBtns(["Newest first", "Strongest first", "By name", "By class"], 1);
                    break;
                case UIDiagram chart:
                    chart.SetShipGraph(PLAY_DATA.ins.dataShip.dicGroup.Values.ElementAt(shownCharts++), isClass: true);
                    break;
                case UIBoxList contents:
                    contents.SetItemID(
                        PLAY_DATA.ins.dataItem.dic.Values.First(static it => it is { MainType: 5, SubType: 3 }).id
                    );
                    break;
                case UILobbyStagePopup charge:
                    charge.SetCharge(
                        PLAY_DATA.ins.dataCharge.dic[CHARGE_DATA_LIST.PlayToken],
                        RewardType.PlayToken,
                        "More fuel?",
                        "You can do this 3 more times today.",
                        84,
                        1,
                        static () => { }
                    );
                    break;
                case UIWritePopup type:
                    type.Show("Delete this account?", "Type DELETE to go on.", "DELETE", static _ => { });
                    break;
                case UINotice board:
                    board.OnClickTab(NoticeType.Notice);
                    break;
                case UIPopupItemList items:
                    items.Show(Rewards(HowMany), "In this case", "One of these is yours when you open it.");
                    break;
                case UILobbyItemIcon alone when ReferenceEquals(alone.Node, screen):
                    alone.SetData(Rewards(1)[0]);
                    break;
                case UIItemRow row:
                    row.SetItems(Rewards(row.Name == "one" ? 1 : 4));
                    break;
                case PriceTag price when price.GetAbove<UIPopupBase>() == null:
                    prices[shownPrices++ % prices.Length](price);
                    break;
                case UIReuseGrid grid when grid.cell is UIScrollItem:
                    grid.ChangeItem(grid.objEmpty == null ? shipNames : []);
                    grid.SetPosition(grid.m_IsCenter ? 2 : 0);
                    break;
                case UITextTypingEffect text:
                    text.StartTypingAction(
                        "Harbour control to Tern: your berth is clear. Keep to the left of the lamps and mind the tide."
                    );
                    break;
                case UIReuseGrid grid when grid.cell is UIItemThumbnail:
                    var portraits = PLAY_DATA.ins.dataThumbnail.dic.Values;
                    (NetworkManager.ins.userData.Thumbnail, NetworkManager.ins.userData.ThumbnailList) = (
                        "1",
                        ["1", "2", "3"]
                    );
                    NetworkManager.ins.newThumbnail["3"] = false;
                    grid.Made = static it => ((UIItemThumbnail)it).IsSelected = static it => it.Id == 2;
                    grid.ChangeItem(portraits.Concat(portraits));
                    break;
                case UIReuseGrid grid when grid.cell is UIItemPrefabListItem:
                    grid.ChangeItem(
                        PLAY_DATA
                            .ins.dataItem.dic.Values.Where(static it => it.Is_View != 0)
                            .Take(14)
                            .Select(static (it, i) => new P_ItemData { RecordID = $"{it.id}", Stack = 1 << i * 2 })
                    );
                    break;
                case UIReuseGrid grid when grid.cell is UIItemCellListItem:
                    grid.ChangeItem(
                        Rewards(7).Select(static (it, i) => new UIItemCellListData(it, i % 2 * 40, i % 3 == 1))
                    );
                    break;
                case UILobbyStringChangePopup write:
                    NetworkManager.ins.userData.Message = "Flies late, lands early";
                    write.ShowPopup(UILobbyStringChangePopup.ChangeMode.ProfileChange, isFirst: false);
                    break;
                case UISelectBoxPopup choice:
                    var box = PLAY_DATA.ins.dataItem.dic.Values.First(static it =>
                        PLAY_DATA.ins.dataSelectBox.dicGroup.ContainsKey(it.Value)
                    );
                    choice.Show(new P_ItemData { RecordID = $"{box.id}", Stack = 3 });
                    choice.Choose((SELECT_BOX_DATA)choice.m_Grid.GetCellData(1), 2);
                    break;
                case UIStatsUpAlarm stats:
                    stats.ShowUpAlarm(StatCode.Add_Power, SideType.LightSide, 12.5f);
                    stats.ShowUpAlarm(StatCode.Add_Shield, SideType.DarkSide, -3);
                    break;
                case UIToastAlarm toasts:
                    toasts.InputData(PLAY_DATA.ins.dataQuest.dic.GetAt(0).Key, TOAST_TYPE.Quest);
                    toasts.StartCheckRoutine();
                    NetworkManager.ins.systemMsgData =
                    [
                        new()
                        {
                            GUID = "sample",
                            EndDate = DateTime.MaxValue,
                            LanguageList =
                            {
                                ["Default"] = "The relief of the outer planets begins tonight. Bring fuel.",
                            },
                        },
                    ];
                    toasts.CheckSystemMessage();
                    break;
                case UITooltip tooltip:
                    tooltip.ShowTooltip("This opens at account level 5.");
                    (tooltip.curSide, tooltip.preAP) = (SideType.LightSide, 1);
                    tooltip.ShowAP(-300);
                    break;
                case UINoticePopup:
                    break;
                // Those of a screen open from it.
                case UIPopupBase other when other.GetAbove<UILobbyPopupBase>() == null:
                    other.Show();
                    break;
            }
    }

    static readonly string[] shipNames =
    [
        "Tern",
        "Gannet",
        "The one with the long name that nobody can read at once",
        "Plover",
        "Fulmar",
        "Avocet",
        "Skua",
        "Dunlin",
        "Petrel",
    ];

    static readonly Action<PriceTag>[] prices =
    [
        static it => it.SetData(RewardType.Cash, 80),
        static it => it.SetData(RewardType.Money, 960, 1200),
        static it => it.SetData(RewardType.Cash, 48_000_000),
        static it => it.SetData(RewardType.Money, 0),
    ];

    static int shownCharts;
    static int shownPrices;
    static int shownShips;

    static int HowMany => int.TryParse(Environment.GetEnvironmentVariable("VIMRA_COUNT"), out int count) ? count : 1;

    static List<P_RewardedData> Rewards(int count)
    {
        var all = PLAY_DATA
            .ins.dataItem.dic.Values.Where(static it => it.Icon > 0)
            .Select(static (it, i) => Reward(RewardType.Item, it.id, 1 << i % 14));
        return
        [
            .. new[]
            {
                Reward(RewardType.Cash, 0, 250),
                Reward(RewardType.Money, 0, 1250000),
                Reward(RewardType.Ship, PLAY_DATA.ins.dataShip.dic.GetAt(0).Key, 1),
            }
                .Concat(all)
                .Take(count),
        ];
    }

    static P_RewardedData RarestShip =>
        Reward(RewardType.Ship, PLAY_DATA.ins.dataShip.dic.Values.MaxBy(static it => it.Grade)!.id, 1);

    static P_RewardedData TapeInsteadOfShip =>
        new()
        {
            Type = RewardType.Item,
            RecordID = "2101",
            Stack = 20,
            Orig = Reward(RewardType.Ship, PLAY_DATA.ins.dataShip.dic.GetAt(0).Key, 1),
        };

    static P_RewardedData Reward(RewardType type, int id, int count) =>
        new()
        {
            Type = type,
            RecordID = $"{id}",
            Stack = count,
        };
}
