using Vimra.Engine;

namespace Vimra.Game;

/// <summary>Asks before the player buys more of something, with the amount before and after, and the price.</summary>
public sealed class UILobbyStagePopup : UIPricePopup
{
    public Text m_ChargeDesc;

    /// <summary>The icon of what is bought.</summary>
    public Image m_ChargeIcon;
    public Text m_PlayTokenNowCount;
    public Text m_PlayTokenChageCount;

    /// <summary>The time until the fuel is full by itself; hidden for everything else.</summary>
    public Node objFull;
    public Text txtFull;

    /// <param name="type">What is bought.</param>
    /// <param name="now">The amount that the player has.</param>
    /// <param name="number">The number of this charge, from 1; later ones can cost more.</param>
    public void SetCharge(CHARGE_DATA row, RewardType type, string title, string desc, long now, int number, Action ok)
    {
        ShowCounts(type, title, desc, now, now + row.ChargeReward);
        Offer(row, number, type == RewardType.InventorySlot ? "SM_Btn_Expand" : "SM_Btn_Charge", ok);
    }

    /// <summary>Offers to bring back all entries to a stage that were used today.</summary>
    public void SetStagePlayCountCharge(StageEntryFacts entry, Action ok) =>
        SetStagePlayCountCharge(entry, entry.EnterCount, ok);

    /// <param name="after">The number of entries after the purchase.</param>
    public void SetStagePlayCountCharge(StageEntryFacts entry, int after, Action ok)
    {
        var row = entry.Charge!;
        string left = Utility.Fill(Text.Strings("SM_ChargeCount"), row.ChargeLimitCount - entry.Charged);
        ShowCounts(RewardType.None, Text.Strings("SM_ECLackCharge"), left, entry.EntriesLeft, after);
        Offer(row, entry.Charged + 1, "SM_Btn_Charge", ok);
        RenewOnNewDay();
    }

    /// <summary>Tells that the inventory has grown.</summary>
    public void SetInventoryExtendChargeConfirm(CHARGE_DATA row)
    {
        long now = NetworkManager.ins.userData.InventorySlot;
        ShowCounts(
            RewardType.InventorySlot,
            Text.Strings("SM_InventoryExtendComplete"),
            desc: "",
            now - row.ChargeReward,
            now
        );
        btnOK.txt!.Value = Text.Strings("SM_Btn_OK");
        btn!.obj.SetActive(false);
        Show(RewardType.None, cost: 0, valueOK: null);
        price.txtPrice.Value = "";
    }

    public override void Hide()
    {
        CancelCall(Tick);
        base.Hide();
    }

    /// <summary>What is bought; None for entries to a stage.</summary>
    RewardType kind;

    /// <summary>The amount that is bought.</summary>
    long bought;

    void Offer(CHARGE_DATA row, int number, string verb, Action ok)
    {
        btnOK.txt!.Value = Text.Strings(verb);
        btn!.obj.SetActive(true);
        Show(row.CoinType, row.PriceAfter(number - 1), ok);
    }

    void ShowCounts(RewardType type, string title, string desc, long now, long after)
    {
        kind = type;
        bought = after - now;
        txtTitle.Value = title;
        m_ChargeDesc.Value = desc;
        m_ChargeIcon.Sprite = type switch
        {
            RewardType.InventorySlot => Sprite.Find("item/case"),
            RewardType.None => Sprite.Find("item/ticket"),
            _ => UIModelThumbs.Current?.GetSpriteItem(type),
        };
        ShowAmounts(now);
        CancelCall(Tick);
        if (type is RewardType.PlayToken or RewardType.EventTicket)
            Every(1, Tick);
    }

    /// <summary>Fuel and tickets come back while the player looks.</summary>
    void Tick() => ShowAmounts(PriceTag.BalanceOf(kind));

    void ShowAmounts(long now)
    {
        m_PlayTokenNowCount.Value = $"{now:#,0}";
        m_PlayTokenChageCount.Value = $"{now + bought:#,0}";
        var wait = kind == RewardType.PlayToken ? FuelClock.UntilFull() : TimeSpan.Zero;
        objFull.SetActive(wait > TimeSpan.Zero);
        txtFull.Value = Utility.RemainTimeString(wait);
    }
}
