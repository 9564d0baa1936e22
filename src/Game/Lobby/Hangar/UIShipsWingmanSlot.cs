using Vimra.Engine;

namespace Vimra.Game;

/// <summary>One of the two places for wingmen.</summary>
public sealed class UIShipsWingmanSlot : Component
{
    public Image imgPilot;
    public Text txtLv;

    /// <summary>Shown while the place is empty. Tells where wingmen are chosen.</summary>
    public Node objEmpty;
    public UILobbyShipGradeStatus status;

    /// <summary>The gauge of the place's level.</summary>
    public Image fill;
    public PriceTag price;
    public Node objNotMaxLevel;
    public Node objMaxLevel;

    /// <summary>The effect after an upgrade.</summary>
    public Animator aniUpgrade;
    public Action? fncUpgrade;

    /// <param name="pilot">The wingman's ship; null while the place is empty.</param>
    public void SetPilot(SHIP_DATA? pilot)
    {
        imgPilot.SetActive(pilot is not null);
        objEmpty.SetActive(pilot is null);
        imgPilot.Sprite = UIModelThumbs.PilotIcon(pilot?.UserIcon ?? 0);
    }

    /// <param name="wingData">The row of the place's current level.</param>
    /// <param name="isClosed">Whether something other than credits is missing for the next level.</param>
    public void SetData(WINGMAN_SLOT_DATA wingData, bool isClosed)
    {
        var levels = PLAY_DATA.ins.dataWingmanSlot.dic;
        var next = levels.GetValueOrDefault(wingData.slotLevel + 1);
        txtLv.Value = Utility.Fill(Text.Strings("SM_Level"), wingData.slotLevel);
        status.SetStat(Shown(wingData), Shown(next ?? wingData));
        fill.Fill = (float)wingData.slotLevel / levels.Count;
        objNotMaxLevel.SetActive(next is not null);
        objMaxLevel.SetActive(next is null);
        price.SetData(RewardType.Money, wingData.cost);
        price.Get<ButtonLook>()!.IsClosed = isClosed;
        status.SetOpen(!isClosed);
    }

    /// <summary>Shows only what the place has reached, because it is another player's. Call it after the other methods.</summary>
    public void HideOffer()
    {
        status.SetStat(status.txtValue.Value, status.txtValue.Value);
        foreach (var thing in (Node[])[objEmpty, objNotMaxLevel, objMaxLevel])
            thing.SetActive(false);
    }

    public void ClickUpgrade() => fncUpgrade?.Invoke();

    static string Shown(WINGMAN_SLOT_DATA level) => $"{Utility.Shown(level.Rate_ap_power_apply * 100)}%";
}
