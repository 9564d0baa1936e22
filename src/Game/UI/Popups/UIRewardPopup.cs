using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

/// <summary>
/// Shows the rewards that the player has got: one thing large, several in a grid, ships first. The lobby has one, which the
/// network manager finds as a service.
/// </summary>
public sealed class UIRewardPopup : UIPopupBase, IRewardPopup
{
    public Text m_Title;
    public Text m_Desc;

    /// <summary>Shown for a single reward, in place of the grid.</summary>
    public Node objOneItem;

    /// <summary>The single reward.</summary>
    public UILobbyItemIcon uiOneItem;

    /// <summary>The reward beside it that members get on top.</summary>
    public UILobbyItemIcon uiOneItem_MS;

    /// <summary>Tells that the second reward comes from the membership.</summary>
    public Node objMSFrame;

    /// <summary>A single ship, in place of its icon.</summary>
    public UILobbyShipCard ship;

    /// <summary>A single boost card, in place of its icon.</summary>
    public UILobbyBoostCard boostCard;

    /// <summary>Light behind a rare thing.</summary>
    public Image glow;
    public Text txtName;
    public Node objItemList;
    public UIReuseGrid grid;

    /// <summary>The experience and contribution that the guild gets.</summary>
    public Text txtGuild;

    /// <summary>
    /// Called once when the popup closes. It may be set before the popup is filled or after it; if there is nothing to show, it
    /// is called in the next frame.
    /// </summary>
    public Action? fncOK
    {
        get;
        set => Follow(field = value);
    }

    /// <summary>Called like <see cref="fncOK"/>, with the rewards.</summary>
    public Action<List<P_RewardedData>>? fncRewardOK
    {
        get;
        set => Follow(field = value);
    }

    /// <summary>Called like <see cref="fncOK"/>, with the rewards and those that members got on top.</summary>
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
        shownRewards = next;
        ofMembers = listMS ?? [];
        m_Title.Value = Text.Strings("SM_RewardPopupTitle");
        m_Desc.Value = Text.Strings(
            shownRewards.Exists(static it => UILobbyItemIcon.ShipBefore(it) is not null)
                ? "SM_ChangeTapeDrive"
                : "SM_RewardPopupDesc"
        );
        txtGuild.Value = "";
        Show();
        After(PressRings, this, static _ => SoundManager.Instance.UIPlaySound(SoundManager.RewardSound));
        bool isOne = shownRewards.Count == 1;
        objOneItem.SetActive(isOne);
        objItemList.SetActive(!isOne);
        if (isOne)
            ShowOne(shownRewards[0], ofMembers.FirstOrDefault());
        else
            ShowGrid();
    }

    /// <summary>Tells that the account had no room for some of the rewards, which have stayed in the mail box.</summary>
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

    /// <summary>
    /// Sorts rewards: ships first, each with its other grades and its paints, then all others as they came. The paint that a ship
    /// comes with is left out.
    /// </summary>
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
            else if (!paint.IsOriginal)
                ships.GetOrAdd(paint.shipGroupId).Add(it);
        return [.. ships.Values.SelectMany(static it => it), .. others];
    }

    /// <summary>The paint, if the reward is one; otherwise null.</summary>
    public static SHIP_DECAL_DATA? PaintOf(P_RewardData it) =>
        it.Type == RewardType.Item
            ? PLAY_DATA.ins.dataShipDecal.dic.GetValueOrDefault(Utility.ToId(it.RecordID))
            : null;

    // Seconds for which the press that brings rewards is heard: it has a small tune of its own.
    const float PressRings = 0.2f;

    // Seconds until the first of several rewards comes, and from each to the next: in the first lines, and in those below.
    const float FirstSeconds = 0.3f;
    const float StepSeconds = 0.1f;
    const float LaterStepSeconds = 0.08f;
    const int FirstLines = 2;

    // A single reward grows from this scale to its own, in these seconds.
    const float FirstScale = 0.6f;
    const float GrowSeconds = 0.35f;

    // How far a single reward stands beside the middle, to leave room for that of members.
    const float BesideMembers = 100;

    List<P_RewardedData> shownRewards = [];
    List<P_RewardedData> ofMembers = [];

    /// <summary>Calls what follows in the next frame if the popup isn't open by then, because nothing was to be shown.</summary>
    void Follow(Delegate? follow)
    {
        if (follow is null || IsOpen)
            return;
        RestartCall(0, GoOn);
    }

    void GoOn()
    {
        if (!IsOpen)
            RunFollowUps();
    }

    void RunFollowUps()
    {
        // Each call may fill the popup again, so all fields are reset before.
        var ok = fncOK;
        var rewardOK = fncRewardOK;
        var rewardMSOK = fncRewardMSOK;
        var list = shownRewards;
        var listMS = ofMembers;
        fncOK = null;
        fncRewardOK = null;
        fncRewardMSOK = null;
        shownRewards = [];
        ofMembers = [];
        ok?.Invoke();
        rewardOK?.Invoke(list);
        rewardMSOK?.Invoke(list, listMS);
    }

    void ShowGrid()
    {
        grid.ChangeItem(shownRewards);
        float delay = FirstSeconds;
        foreach (var it in grid.CellListData.Where(static it => it.Index >= 0).OrderBy(static it => it.Index))
        {
            ((UIRewardPopupItem)it).Present(delay);
            delay += it.Index / grid.m_Column < FirstLines ? StepSeconds : LaterStepSeconds;
        }
        grid.SetAniLock(delay);
    }

    void ShowOne(P_RewardedData reward, P_RewardedData? extra)
    {
        var had = UILobbyItemIcon.ShipBefore(reward);
        var first = had ?? reward;
        uiOneItem.SetData(first);
        WriteWhole(uiOneItem);
        uiOneItem.Shine(glow, delay: 0.1f);
        txtName.Value = UILobbyItemIcon.NameOf(first);
        uiOneItem_MS.SetActive(extra is not null);
        objMSFrame.SetActive(extra is not null);
        if (extra is not null)
        {
            uiOneItem_MS.SetData(extra);
            WriteWhole(uiOneItem_MS);
        }
        Present(CardOf(first));
        CancelCall<P_RewardData>(ShowTapes);
        if (had is not null)
            After<P_RewardData>(UILobbyItemIcon.ShipSeconds, reward, ShowTapes);
    }

    /// <summary>Writes an icon's number in full, also where lists shorten it: a single reward has room for it.</summary>
    static void WriteWhole(UILobbyItemIcon icon)
    {
        if (icon.txtCount.Value.Length > 0)
            icon.txtCount.Value = $"{icon.Reward.Stack:#,0}";
    }

    void Present(Component one)
    {
        foreach (var it in (Component[])[uiOneItem, ship, boostCard])
            it.SetActive(it == one);
        one.Rect.Anchored = one.Rect.Anchored with { X = objMSFrame.IsActive ? -BesideMembers : 0 };
        glow.Rect.Anchored = one.Rect.Anchored;
        one.Node.LocalScale = new Vector3(FirstScale);
        Tween.Cancel(one.Node);
        Tween.Scale(one.Node, Vector3.One, GrowSeconds, Ease.OutQuart);
    }

    /// <summary>Shows the data tapes that have come instead of the ship on the card.</summary>
    void ShowTapes(P_RewardData tapes)
    {
        uiOneItem.SetData(tapes);
        WriteWhole(uiOneItem);
        txtName.Value = UILobbyItemIcon.NameOf(tapes);
        Present(uiOneItem);
        uiOneItem.PlayTurn();
    }

    /// <summary>Fills the card of a single ship or boost card; the icon stands for all else.</summary>
    Component CardOf(P_RewardData reward)
    {
        int id = Utility.ToId(reward.RecordID);
        if (reward.Type == RewardType.Ship)
        {
            ship.SetData(id, isOriginal: true);
            // The player's own one may have risen since.
            ship.objLv.txt!.Value = ShipCard.LevelOf(new P_ShipData { Level = 1 });
            return ship;
        }
        if (reward.Type != RewardType.BoostCard || !PLAY_DATA.ins.dataBoostCard.m_Dic.ContainsKey(id))
            return uiOneItem;
        boostCard.SetDataRecordID(id);
        return boostCard;
    }
}

/// <summary>One of several things in the grid.</summary>
public sealed class UIRewardPopupItem : UIReuseScrollViewCell<P_RewardData>
{
    public UILobbyItemIcon icon;
    public Text txtName;
    public Image? glow;

    /// <summary>
    /// Shows the reward as just won: it comes in, a rare thing shines, and a ship that the player had already turns into tapes.
    /// </summary>
    /// <param name="delay">Seconds to wait before.</param>
    public void Present(float delay)
    {
        ComeIn(delay);
        if (m_Data is P_RewardedData won)
            icon.SetData(won, delay);
        if (glow != null)
            icon.Shine(glow, delay + 0.2f);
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

    public void OnClick() => icon.OnClickItem();
}
