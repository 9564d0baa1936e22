using Vimra.Engine;

namespace Vimra.Game;

/// <summary>Lists the possible contents of a case or a box, with their chances.</summary>
[SceneSingleton]
public sealed class UILobbyLuckyBoxItemList : UIPopupBase
{
    public Text txtTitle;
    public Text txtDesc;

    /// <summary>Shown while an event raises these rewards.</summary>
    public Node objEvent;
    public UIReuseGrid grid;
    public Rect sheet;

    /// <summary>The sum of all rates; 0 if the chances aren't shown.</summary>
    public long totalRate { get; private set; }

    /// <summary>The highest rate, which fills the whole gauge.</summary>
    public int highestRate { get; private set; }

    /// <param name="title">The key of the title's text.</param>
    /// <param name="isPercent">Whether the chances are shown.</param>
    public void Show(IReadOnlyList<REWARD_DATA> list, string title, bool isPercent, string desc = "") =>
        Show(SideType.Max, groupType: 0, list, title, isPercent, desc);

    /// <summary>Lists the possible contents of goods of the shop. Does nothing for goods without chances.</summary>
    public void Show(SHOP_DATA data)
    {
        if (
            data.RewardType != RewardType.RewardData
            || !PLAY_DATA.ins.dataReward.dicGroup.TryGetValue(data.RecordId, out var list)
        )
        {
            Log.Warning($"Goods {data.Id} draw from no group of rewards.");
            return;
        }
        string name = Purchase.NameOf(data);
        string promise = Purchase.PromiseOfTen(data);
        Show(list, "SM_ShopGarch_Chance", isPercent: true, promise.Length > 0 ? $"{name} · {promise}" : name);
    }

    /// <summary>Lists the possible rewards of a side's daily battles, which an event may raise.</summary>
    /// <param name="sideType">The side of the battles; Max for rewards of another kind.</param>
    /// <param name="groupType">The group of the battles, for the event; 0 for rewards of another kind.</param>
    /// <param name="title">The key of the title's text.</param>
    /// <param name="isPercent">Whether the chances are shown.</param>
    public void Show(
        SideType sideType,
        int groupType,
        IReadOnlyList<REWARD_DATA> list,
        string title,
        bool isPercent,
        string desc = ""
    )
    {
        side = sideType;
        dailyGroupType = groupType;
        txtTitle.Value = Text.Strings(title);
        txtDesc.Value = desc;
        totalRate = isPercent ? list.Sum(static it => (long)it.Rate) : 0;
        highestRate = list.Select(static it => it.Rate).DefaultIfEmpty().Max();
        Show();
        sheet.Height = Math.Min(FrameHeight + list.Count * grid.RowStep, MaxHeight);
        grid.ChangeItem(list);
        ActiveHotTimeEvent();
    }

    protected override void OnCreated()
    {
        grid.Made = it => ((UILobbyLuckyBoxItemListItem)it).list = this;
        NetworkManager.Screens.Subscribe(ScreenEvent.HotTime, this, ActiveHotTimeEvent);
    }

    /// <summary>The height of the sheet without rows.</summary>
    const float FrameHeight = 148;

    /// <summary>The height from which the list scrolls.</summary>
    const float MaxHeight = 1056;

    /// <summary>The side of the daily battles that bring these rewards; Max for other rewards.</summary>
    SideType side = SideType.Max;

    /// <summary>The group of these battles.</summary>
    int dailyGroupType;

    void ActiveHotTimeEvent() =>
        objEvent.SetActive(
            side is SideType.LightSide or SideType.DarkSide
                && PLAY_DATA.ins.hotTimeEvent.IsOperationLabel(
                    HotTimeEventType.DailyBattleEvent,
                    HotTimeEventCodeType.RewardUp,
                    side,
                    dailyGroupType
                )
        );
}

/// <summary>A reward in the list.</summary>
public sealed class UILobbyLuckyBoxItemListItem : UIReuseScrollViewCell<REWARD_DATA>
{
    public UILobbyItemIcon item;
    public Text txtName;

    /// <summary>The pilot of a ship, or the kind of another reward.</summary>
    public Text txtEx;
    public Node objPercent;
    public Text txtPercentValue;

    /// <summary>The gauge of the chance, compared with the highest one.</summary>
    public Image fill;

    public UILobbyLuckyBoxItemList? list;

    public override void ResetData()
    {
        var reward = m_Data.Reward;
        item.SetData(reward);
        txtName.Value = UILobbyItemIcon.NameOf(reward);
        txtEx.Value = UILobbyItemIcon.KindOf(reward);
        bool isTold = list!.totalRate > 0;
        objPercent.SetActive(isTold);
        if (!isTold)
            return;
        txtPercentValue.Value = $"{m_Data.Rate * 100.0 / list.totalRate:F4}%";
        fill.Fill = m_Data.Rate / (float)list.highestRate;
    }
}
