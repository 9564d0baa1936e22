namespace Vimra.Game;

/// <summary>
/// A ship as a large card shows it in a list: the player's, another player's, or one that is still to be found.
/// </summary>
/// <param name="own">The owner's data of the ship; null for a ship that is not owned.</param>
public class UIShipCardData(SHIP_DATA tData, P_ShipData? own)
{
    public SHIP_DATA tData { get; } = tData;
    public P_ShipData? Own { get; } = own;

    /// <summary>Whether to show the paint that the ship comes with.</summary>
    public bool IsOriginal;

    /// <summary>
    /// Whether the card is for the collection, which has its own news of ships and of what can be done for them.
    /// </summary>
    public bool IsCollection;
    public bool IsNew;

    /// <summary>Whether something can be done for the ship.</summary>
    public bool IsBubble;
    public bool IsSelect;

    /// <summary>
    /// Whether the player doesn't have the ship, but enough tapes to build it. Never in the collection, where ships aren't built.
    /// </summary>
    public bool IsGet;

    /// <summary>Whether to show the tapes for the next grade below the card.</summary>
    public bool IsDateTape;

    /// <summary>Whether to say that the ship is still to be found.</summary>
    public bool IsTextNotFound;

    /// <summary>Whether there is no next grade.</summary>
    public bool IsMaxGrade;

    /// <summary>The tapes that the player has.</summary>
    public int dateTapeNowCnt;

    /// <summary>The tapes that the next grade takes. A ship that the player doesn't have takes them to be built.</summary>
    public int dateTapeMaxCnt;

    public string Tapes => IsMaxGrade ? $"{dateTapeNowCnt:#,0}" : $"{dateTapeNowCnt:#,0}/{dateTapeMaxCnt}";

    public bool HasEnoughTapes => !IsMaxGrade && dateTapeNowCnt >= dateTapeMaxCnt;

    /// <summary>The share of the needed tapes that the player has, at most 1.</summary>
    public float TapeShare => dateTapeMaxCnt > 0 ? Math.Min(1, (float)dateTapeNowCnt / dateTapeMaxCnt) : 1;

    /// <summary>
    /// Makes the card of a ship as an account has it. Only the player's own ships tell what can be done for them.
    /// </summary>
    public static UIShipCardData Of(SHIP_DATA ship, P_UserBase account)
    {
        var it = new UIShipCardData(ship, account.FindShip(ship.id));
        it.Ask(account);
        return it;
    }

    /// <summary>Sets the account that the card looks into when it is drawn, so that a long list needn't wait for that.</summary>
    protected void Ask(P_UserBase account) => accountToRead = account;

    /// <summary>Takes tapes and news from that account, the first time that the card is drawn.</summary>
    internal void LookUp()
    {
        if (accountToRead is null)
            return;
        bool isPlayers = accountToRead == NetworkManager.ins.userData;
        accountToRead = null;
        CountTapes(isPlayers);
        if (isPlayers)
            LookForNews();
    }

    P_UserBase? accountToRead;

    void CountTapes(bool isPlayers)
    {
        // A ship that the player doesn't have takes the tapes of its own grade, also if it is another player's.
        var next = NetworkManager.ins.userData.FindShip(tData.id) is null ? tData : tData.NextGrade;
        IsMaxGrade = next is null;
        // At the highest grade, the tapes that the player has are still told.
        var taking = next ?? tData;
        dateTapeMaxCnt = taking.TapeDriveItemCount;
        dateTapeNowCnt = Utility.GetItemCount(taking.TapeDriveItemId);
        IsGet = isPlayers && Own is null && !IsCollection && dateTapeNowCnt >= dateTapeMaxCnt;
    }

    void LookForNews()
    {
        var hub = NetworkManager.ins;
        IsNew = IsCollection
            ? hub.newCollectionShip.Contains(tData.id)
            : hub.newShip.GetValueOrDefault(tData.type_side)?.Contains(tData.id) == true;
        IsBubble =
            PLAY_DATA.ins.alram.GetShipUpgradeInfo($"{tData.id}") is { } info
            && (IsCollection ? info.m_IsCheckMission || info.IsUpgrade(ShipUpgradeType.Grade) : info.IsUpgrade());
    }
}
