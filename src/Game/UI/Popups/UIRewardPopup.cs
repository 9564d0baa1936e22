using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

/// <summary>
/// Shows what the player has got: one thing large, several in a grid, ships first. The lobby has one, and the request hub finds it.
/// </summary>
public sealed class UIRewardPopup : UIPopupBase, IRewardPopup
{
    public Text m_Title;
    public Text m_Desc;

    // One thing, and beside it what members get on top.
    public Node objOneItem;
    public UILobbyItemIcon uiOneItem;
    public UILobbyItemIcon uiOneItem_MS;

    /// <summary>Light behind a rare thing.</summary>
    public Image glow;
    public Text txtName;
    public Node objItemList;
    public UIReuseGrid grid;

    /// <summary>What a guild gets: experience and contribution.</summary>
    public Text txtGuild;

    // What follows when it closes, each once. They may be set before the popup is filled or after it; when there is nothing to show,
    // they run in the next frame.
    public Action? fncOK
    {
        get;
        set => Follow(field = value);
    }

    public Action<List<P_RewardedData>>? fncRewardOK
    {
        get;
        set => Follow(field = value);
    }

    /// <summary>Takes what members got on top, too.</summary>
    public Action<List<P_RewardedData>, List<P_RewardedData>>? fncRewardMSOK
    {
        get;
        set => Follow(field = value);
    }

    public void SetItems(List<P_RewardedData> list, List<P_RewardedData>? listMS = null)
    {
        var next = RewardListSort(list);
        if (next.Count == 0)
            return;
        (shown, ofMembers) = (next, listMS ?? []);
        m_Title.Value = Text.Strings("SM_RewardPopupTitle");
        m_Desc.Value = Text.Strings(
            shown.Exists(static it => it.Orig is not null) ? "SM_ChangeTapeDrive"
            : shown.TrueForAll(IsClosed) ? "SM_RewardPopupClosed"
            : "SM_RewardPopupDesc"
        );
        txtGuild.Value = "";
        Show();
        SoundManager.Instance.OrNull()?.UIPlaySound(RewardSound);
        bool isOne = shown.Count == 1 && ofMembers.Count <= 1;
        objOneItem.SetActive(isOne);
        objItemList.SetActive(!isOne);
        if (!isOne)
        {
            grid.ChangeItem(Together(shown, ofMembers));
            grid.PlayIntro();
            grid.SetAniLock(IntroSeconds);
            foreach (var it in grid.CellListData)
                ((UIRewardPopupItem)it).Present();
        }
        else
            ShowOne(shown[0], ofMembers.FirstOrDefault());
    }

    /// <summary>Tells that there was more, which the account had no room for: it has stayed in the mail box.</summary>
    public void SetRestInMail() => m_Desc.Value = Text.Strings("SM_GachaItemNotGet");

    /// <summary>Adds what the player's guild has got.</summary>
    public void SetGuildInfo(int guildExp, int guildContirb)
    {
        var parts = new List<string>();
        if (guildExp > 0)
            parts.Add(UILobbyItemIcon.AmountOf(RewardType.GuildExp, "", guildExp));
        if (guildContirb > 0)
            parts.Add(UILobbyItemIcon.AmountOf(RewardType.GuildContributionPoint, "", guildContirb));
        txtGuild.Value = string.Join("   ", parts);
    }

    public override void Hide()
    {
        if (!IsOpen)
            return;
        base.Hide();
        RunFollowUps();
    }

    /// <summary>Ships first, each with its other grades and its paints; then all else as it came. The paint that a ship comes with is no news.</summary>
    public static List<T> RewardListSort<T>(IReadOnlyCollection<T> list)
        where T : P_RewardData
    {
        var ships = new OrderedDictionary<int, List<T>>();
        var others = new List<T>();
        foreach (var it in list.Where(static it => it.Type == RewardType.Ship))
            if (PLAY_DATA.ins.dataShip.dic.TryGetValue(Utility.ToId(it.RecordID), out var ship))
                ships.GetOrAdd(ship.ShipGroupId).Add(it);
        foreach (var it in list.Where(static it => it.Type is not (RewardType.Ship or RewardType.None)))
            if (PaintOf(it) is not { } paint)
                others.Add(it);
            else if (paint.SlotId != 1)
                ships.GetOrAdd(paint.shipGroupId).Add(it);
        return [.. ships.Values.SelectMany(static it => it), .. others];
    }

    const int RewardSound = 90071;
    const float IntroSeconds = 0.45f;

    List<P_RewardedData> shown = [];
    List<P_RewardedData> ofMembers = [];

    /// <summary>What is in it comes later, when the player opens it.</summary>
    static bool IsClosed(P_RewardedData it) =>
        it.Type == RewardType.Item
        && PLAY_DATA.ins.dataItem.dic.TryGetValue(Utility.ToId(it.RecordID), out var item)
        && ITEM_DATA_LIST.IsUsePacket(item.MainType, item.SubType);

    void Follow(Delegate? follow)
    {
        if (follow is null || IsOpen)
            return;
        CancelCall(GoOn);
        After(0, GoOn);
    }

    void GoOn()
    {
        if (!IsOpen)
            RunFollowUps();
    }

    void RunFollowUps()
    {
        // Each may fill the popup again.
        var (ok, rewardOK, rewardMSOK, list, listMS) = (fncOK, fncRewardOK, fncRewardMSOK, shown, ofMembers);
        (fncOK, fncRewardOK, fncRewardMSOK, shown, ofMembers) = (null, null, null, [], []);
        ok?.Invoke();
        rewardOK?.Invoke(list);
        rewardMSOK?.Invoke(list, listMS);
    }

    /// <summary>The paint that a reward is; none for all other things.</summary>
    public static SHIP_DECAL_DATA? PaintOf(P_RewardData it) =>
        it.Type == RewardType.Item
            ? PLAY_DATA.ins.dataShipDecal.dic.GetValueOrDefault(Utility.ToId(it.RecordID))
            : null;

    /// <summary>All of it, also what members get on top; of each kind of money there is one sum.</summary>
    static List<P_RewardedData> Together(List<P_RewardedData> list, List<P_RewardedData> extras)
    {
        var all = new List<P_RewardedData>();
        foreach (var it in list.Concat(extras).Where(static it => it.Type != RewardType.None))
        {
            int same = Utility.ToId(it.RecordID) == 0 ? all.FindIndex(sum => sum.Type == it.Type) : -1;
            if (same < 0)
                all.Add(it);
            else
                all[same] = new() { Type = it.Type, Stack = all[same].Stack + it.Stack };
        }
        return all;
    }

    void ShowOne(P_RewardedData reward, P_RewardedData? extra)
    {
        uiOneItem.SetData(reward);
        txtName.Value = UILobbyItemIcon.NameOf(reward);
        uiOneItem_MS.SetActive(extra is not null);
        if (extra is not null)
            uiOneItem_MS.SetData(extra);
        uiOneItem.Rect.Anchored = uiOneItem.Rect.Anchored with { X = extra is null ? 0 : -BesideMembers };
        glow.Rect.Anchored = uiOneItem.Rect.Anchored;
        uiOneItem.Node.LocalScale = Vector3.One * 0.6f;
        Tween.Cancel(uiOneItem.Node);
        Tween.Scale(uiOneItem.Node, Vector3.One, 0.35f, Ease.OutQuart);
        uiOneItem.Shine(glow, 0.1f);
    }

    const float BesideMembers = 100;
}

/// <summary>One of several things in the grid.</summary>
public sealed class UIRewardPopupItem : UIReuseScrollViewCell<P_RewardData>
{
    public UILobbyItemIcon icon;
    public Text txtName;
    public Image? glow;

    /// <summary>Shows it as won just now: a rare thing in light, and ships that were there already turn into tapes in a row.</summary>
    public void Present()
    {
        if (Index < 0)
            return;
        if (m_Data is P_RewardedData won)
            icon.SetData(won, Index * TurnStep);
        if (glow != null)
            icon.Shine(glow, 0.2f);
    }

    public override void ResetData()
    {
        if (glow != null)
        {
            Tween.Cancel(glow);
            glow.Alpha = 0;
        }
        icon.SetData(m_Data);
        txtName.Value = UILobbyItemIcon.NameOf(m_Data);
    }

    public void OnClick() => Partner<UIItemDescPopup>.Found.OrNull()?.ShowItemIndex(m_Data);

    const float TurnStep = 0.07f;
}
