using Vimra.Engine;

namespace Vimra.Game;

/// <summary>A reward of a flight with a word about how it came.</summary>
public sealed record FoundReward(UIItemCellListData Item, string How)
{
    /// <summary>Whether the reward has lit up.</summary>
    public bool IsKnown { get; set; }

    /// <summary>Whether all rewards have lit up, so that each tells how it came.</summary>
    public bool IsTold { get; set; }
}

/// <summary>
/// Shows a <see cref="FoundReward"/>. It lights up, and tells how it came when all have done so. A ship that the player already
/// has turns into its data tapes then.
/// </summary>
public sealed class UIResultReward : UIReuseScrollViewCell<FoundReward>
{
    public UILobbyItemIcon m_Icon;
    public Node m_First;
    public Text m_txtFirst;
    public Animator objFX;

    public void SetData(FoundReward found)
    {
        shown = found;
        CancelCall(tell);
        var it = found.Item.Reward;
        if (!found.IsKnown && ShipOf(found) is { } ship)
            m_Icon.SetData(ship);
        else
            m_Icon.SetData(it.Type, it.RecordID, it.Stack - found.Item.Bonus);
        m_Icon.SetOrigin(found.Item.Bonus, found.Item.isFriendAdd);
        m_First.SetActive(found is { IsTold: true, How.Length: > 0 });
        m_txtFirst.Value = found.How;
    }

    public override void ResetData() => SetData(m_Data);

    public void Light()
    {
        shown!.IsKnown = true;
        After(Turning, this, tell);
        SoundManager.Instance.UIPlaySound(WholeSound);
        objFX.SetActive(true);
        objFX.Play("UIFX_Fragment_Transform_Once");
    }

    /// <summary>The ship that has become tapes; null for other rewards.</summary>
    public static P_RewardData? ShipOf(FoundReward found) =>
        found.Item.Reward is P_RewardedData { Type: not RewardType.Ship, Orig: { Type: RewardType.Ship } ship }
            ? ship
            : null;

    const int WholeSound = 90078;
    const float Turning = 0.25f;

    static readonly Action<UIResultReward> tell = static it => it.SetData(it.shown!);

    FoundReward? shown;
}
