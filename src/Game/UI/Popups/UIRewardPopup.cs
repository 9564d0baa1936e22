using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

/// <summary>
/// Shows what the player has got: one thing large, several in a grid, ships first. The lobby has one, and the request hub finds it.
/// </summary>
public sealed class UIRewardPopup : UIPopupBase, IRewardPopup
{
    public Text m_Title = null!;
    public Text m_Desc = null!;

    // One thing, and beside it what members get on top.
    public Node objOneItem = null!;
    public UILobbyItemIcon uiOneItem = null!;
    public UILobbyItemIcon uiOneItem_MS = null!;
    public Text txtName = null!;
    public Node objItemList = null!;
    public UIReuseGrid grid = null!;

    /// <summary>What a guild gets: experience and contribution.</summary>
    public Text txtGuild = null!;

    // What follows when it closes, each once. A caller sets them after it has filled the popup.
    public Action? fncOK;
    public Action<List<P_RewardedData>>? fncRewardOK;

    public void SetItems(
        List<P_RewardedData> list,
        List<P_RewardedData>? listMS = null,
        BeforWindow? beforWindow = null,
        BeforWindow.ActionType actionType = default
    )
    {
        shown = RewardListSort(list);
        if (shown.Count == 0)
            return;
        m_Title.Value = Text.Strings("SM_RewardPopupTitle");
        m_Desc.Value = Text.Strings(shown[0].Orig is null ? "SM_RewardPopupDesc" : "SM_ChangeTapeDrive");
        txtGuild.Value = "";
        Show();
        SoundManager.Instance.OrNull()?.UIPlaySound(RewardSound);
        objOneItem.SetActive(shown.Count == 1);
        objItemList.SetActive(shown.Count > 1);
        if (shown.Count > 1)
        {
            grid.ChangeItem(shown);
            grid.PlayIntro();
        }
        else
            ShowOne(shown[0], listMS?.FirstOrDefault());
    }

    /// <summary>Adds what the player's guild has got.</summary>
    public void SetGuildInfo(int guildExp, int guildContirb)
    {
        var parts = new List<string>();
        if (guildExp > 0)
            parts.Add($"{UILobbyItemIcon.NameOf(RewardType.GuildExp, "")} {guildExp:#,0}");
        if (guildContirb > 0)
            parts.Add($"{UILobbyItemIcon.NameOf(RewardType.GuildContributionPoint, "")} {guildContirb:#,0}");
        txtGuild.Value = string.Join("   ", parts);
    }

    public override void Hide()
    {
        if (!IsOpen)
            return;
        base.Hide();
        // Each may fill the popup again.
        var (ok, rewardOK) = (fncOK, fncRewardOK);
        (fncOK, fncRewardOK) = (null, null);
        ok?.Invoke();
        rewardOK?.Invoke(shown);
    }

    /// <summary>Ships first, each with its other grades and its paints; then all else as it came. The paint that a ship comes with is no news.</summary>
    public static List<P_RewardedData> RewardListSort(List<P_RewardedData> list)
    {
        var ships = new OrderedDictionary<int, List<P_RewardedData>>();
        var others = new List<P_RewardedData>();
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

    List<P_RewardedData> shown = [];

    static SHIP_DECAL_DATA? PaintOf(P_RewardedData it) =>
        it.Type == RewardType.Item
            ? PLAY_DATA.ins.dataShipDecal.dic.GetValueOrDefault(Utility.ToId(it.RecordID))
            : null;

    void ShowOne(P_RewardedData reward, P_RewardedData? ofMembers)
    {
        uiOneItem.SetData(reward);
        txtName.Value = UILobbyItemIcon.NameOf(reward.Type, reward.RecordID);
        uiOneItem_MS.SetActive(ofMembers is not null);
        if (ofMembers is not null)
            uiOneItem_MS.SetData(ofMembers);
        uiOneItem.Rect.Anchored = uiOneItem.Rect.Anchored with { X = ofMembers is null ? 0 : -BesideMembers };
        uiOneItem.Node.LocalScale = Vector3.One * 0.6f;
        Tween.Scale(uiOneItem.Node, Vector3.One, 0.35f, Ease.OutBack);
    }

    const float BesideMembers = 100;
}

/// <summary>One of several things in the grid.</summary>
public sealed class UIRewardPopupItem : UIReuseScrollViewCell<P_RewardedData>
{
    public UILobbyItemIcon icon;
    public Text txtName;

    public override void ResetData()
    {
        icon.SetData(m_Data);
        txtName.Value = UILobbyItemIcon.NameOf(m_Data.Type, m_Data.RecordID);
    }

    public void OnClick() => LobbyManager.ins.OrNull()?.uiItemDescPopup.ShowItemIndex(m_Data);
}
