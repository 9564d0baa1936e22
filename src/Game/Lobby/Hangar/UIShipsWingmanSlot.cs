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
    /// <param name="isVisit">Whether the place is another player's, whose wingmen aren't known.</param>
    public void SetPilot(SHIP_DATA? pilot, bool isVisit)
    {
        imgPilot.SetActive(pilot is not null);
        objEmpty.SetActive(pilot is null && !isVisit);
        imgPilot.Sprite = UIModelThumbs.PilotIcon(pilot?.UserIcon ?? 0);
    }

    /// <param name="wingData">The row of the place's current level.</param>
    /// <param name="isClosed">Whether something other than credits is missing for the next level.</param>
    /// <param name="isVisit">Whether the place is another player's. It shows only what it has reached then.</param>
    public void SetData(WINGMAN_SLOT_DATA wingData, bool isClosed, bool isVisit)
    {
        var levels = PLAY_DATA.ins.dataWingmanSlot.dic;
        var next = isVisit ? null : levels.GetValueOrDefault(wingData.slotLevel + 1);
        txtLv.Value = Utility.Fill(Text.Strings("SM_Level"), wingData.slotLevel);
        status.SetStat(Shown(wingData), Shown(next ?? wingData), isOpen: !isClosed);
        fill.Fill = (float)wingData.slotLevel / levels.Count;
        objNotMaxLevel.SetActive(next is not null);
        objMaxLevel.SetActive(next is null && !isVisit);
        price.SetData(RewardType.Money, wingData.cost);
        price.Get<ButtonLook>()!.IsClosed = isClosed;
    }

    public void ClickUpgrade() => fncUpgrade?.Invoke();

    static string Shown(WINGMAN_SLOT_DATA level) => $"{Utility.Shown(level.Rate_ap_power_apply * 100)}%";
}
