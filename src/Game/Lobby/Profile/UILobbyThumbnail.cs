using Vimra.Engine;

namespace Vimra.Game;

/// <summary>The choice of a portrait. Those that the player has come first.</summary>
public sealed class UILobbyThumbnail : UILobbyPopupBase
{
    public Text txtCount;
    public UIReuseGrid grid;
    public UIDropDown sortDropDown;
    public ButtonObject btnChange;

    public override void Init()
    {
        base.Init();
        grid.Made = it =>
        {
            var cell = (UIItemThumbnail)it;
            cell.IsSelected = row => row == nowSelected;
            cell.fncClick = ClickItem;
        };
        btnChange.fncOnClick = _ => ClickChange();
        sortDropDown.AddBtn([.. orders.Select(static it => it.Name)]);
        sortDropDown.Change.Add(_ => RefreshData());
    }

    public override void Show()
    {
        base.Show();
        var all = PLAY_DATA.ins.dataThumbnail.dic;
        txtCount.Value = $"{all.Keys.Count(IsOwned)}/{all.Count}";
        nowSelected = all.GetValueOrDefault(CurrentId);
        sortDropDown.Select(0);
        RefreshData();
        RefreshButton();
    }

    public override void Hide()
    {
        // New portraits count as seen.
        if (IsOpen)
            NetworkManager.ins.ForgetNewPortraits();
        sortDropDown.ClickBack();
        base.Hide();
    }

    protected override void HideNext() => LobbyManager.ins.Find<UILobbyMyInfo>()?.Show();

    // The marked portrait; null if the player has none.
    THUMBNAIL_DATA? nowSelected;

    // The orders of the list by the keys of their names, with the stats by which they sort, the most important one first.
    static readonly (string Name, StatCode[] Stats)[] orders =
    [
        ("SM_Thum_Attack", [StatCode.Thumb_Powercore, StatCode.Thumb_MoveSpeed, StatCode.Thumb_HP]),
        ("SM_Thum_Hp", [StatCode.Thumb_HP, StatCode.Thumb_Powercore, StatCode.Thumb_MoveSpeed]),
        ("SM_Thum_Move", [StatCode.Thumb_MoveSpeed, StatCode.Thumb_HP, StatCode.Thumb_Powercore]),
    ];

    static int CurrentId => Utility.ToId(NetworkManager.ins.userData.Thumbnail);

    static bool IsOwned(int id) => NetworkManager.ins.userData.ThumbnailList.Contains($"{id}");

    /// <summary>Sorts portraits: first those that the player has, then by their stats.</summary>
    /// <param name="order">The index of the order in the drop-down.</param>
    internal static IEnumerable<THUMBNAIL_DATA> InOrder(IEnumerable<THUMBNAIL_DATA> all, int order)
    {
        var sorted = all.OrderByDescending(static it => IsOwned(it.Id));
        foreach (var stat in orders[order].Stats)
            sorted = sorted.ThenByDescending(it => ValueOf(it, stat));
        return sorted.ThenBy(static it => it.Id);
    }

    /// <summary>The value of a stat; 0 if the portrait doesn't change it.</summary>
    static int ValueOf(THUMBNAIL_DATA row, StatCode stat) =>
        Array.LastIndexOf(row.StatCode, stat) is >= 0 and var at ? row.StatValue.ElementAtOrDefault(at) : 0;

    void RefreshData()
    {
        grid.ChangeItem(InOrder(PLAY_DATA.ins.dataThumbnail.dic.Values, Math.Max(0, sortDropDown.curSel)));
        grid.PlayIntro();
    }

    void RefreshButton() => btnChange.btn.IsInteractable = nowSelected is { } row && row.Id != CurrentId;

    void ClickItem(THUMBNAIL_DATA row)
    {
        if (!IsOwned(row.Id))
        {
            LobbyManager.ins.uiTooltip.Refuse(
                Utility.GetString(row.StringId, PLAY_DATA.ins.strThumbnail, isCode: true)
            );
            return;
        }
        nowSelected = row;
        grid.VisibleCellAllUpdate();
        RefreshButton();
    }

    void ClickChange()
    {
        if (nowSelected is not { } row || row.Id == CurrentId)
            return;
        NetworkManager.ins.SendThumbnailChange(
            row.Id,
            before =>
            {
                TellStats(PLAY_DATA.ins.dataThumbnail.dic.GetValueOrDefault(Utility.ToId(before)), sign: -1);
                TellStats(row, sign: 1);
                if (IsOpen)
                    LobbyManager.ins.uiTop.ClickBack();
            }
        );
    }

    /// <summary>Shows the stats that a portrait adds (<paramref name="sign"/> 1) or no longer adds (-1).</summary>
    static void TellStats(THUMBNAIL_DATA? row, int sign)
    {
        if (row is not null && Utility.FlagShip is var (_, ship))
            LobbyManager.ins?.m_UIStatsUpAlarm.ShowBonuses(row.StatCode, row.StatValue, ship.type_side, sign);
    }
}
