namespace Vimra.Game;

/// <summary>A ship as a large card shows it in a list: the player's, another player's, or one that is still to be found.</summary>
/// <param name="own">What its owner has of it; none for a ship that is not owned.</param>
public class UIShipCardData(SHIP_DATA tData, P_ShipData? own)
{
    public SHIP_DATA tData { get; } = tData;
    public P_ShipData? Own { get; } = own;

    /// <summary>In the paint that it comes with.</summary>
    public bool IsOriginal;

    /// <summary>The collection shows it, and tells for itself which ships are new and what can be done there.</summary>
    public bool IsCollection;
    public bool IsNew;

    /// <summary>Something can be done for it.</summary>
    public bool IsBubble;
    public bool IsSelect;

    /// <summary>It isn't owned, but there are tapes enough to build it.</summary>
    public bool IsGet;

    /// <summary>Shows the tapes for its next grade instead of its level.</summary>
    public bool IsDateTape;

    /// <summary>There is no next grade.</summary>
    public bool IsMaxGrade;

    /// <summary>Tapes that are there, and those that the next grade takes, or the ship itself while it isn't owned.</summary>
    public int dateTapeNowCnt;
    public int dateTapeMaxCnt;

    /// <summary>A ship as an account has it. What can be done for it is told to the player alone.</summary>
    public static UIShipCardData Of(SHIP_DATA ship, P_UserBase account)
    {
        var it = new UIShipCardData(ship, account.ShipList.GetValueOrDefault($"{ship.id}"));
        it.Ask(account);
        return it;
    }

    /// <summary>The card looks up what the account holds for the ship when it draws it: a long list needn't wait for that.</summary>
    protected void Ask(P_UserBase account) => asked = account;

    internal void LookUp()
    {
        if (asked is null)
            return;
        bool isPlayers = asked == NetworkManager.ins.userData;
        asked = null;
        var next = Own is null ? tData : PLAY_DATA.ins.dataShip.GetGrupGradeData(tData.ShipGroupId, tData.Grade + 1);
        IsMaxGrade = next is null;
        dateTapeMaxCnt = (next ?? tData).TapeDriveItemCount;
        if (!isPlayers)
            return;
        dateTapeNowCnt = Utility.GetItemCount($"{(next ?? tData).TapeDriveItemId}");
        IsGet = Own is null && dateTapeNowCnt >= dateTapeMaxCnt;
        var hub = NetworkManager.ins;
        IsNew = IsCollection
            ? hub.newCollectionShip.Contains(tData.id)
            : hub.newShip.GetValueOrDefault(tData.type_side)?.Contains(tData.id) == true;
        IsBubble =
            PLAY_DATA.ins.alram.GetShipUpgradeInfo($"{tData.id}") is { } info
            && (info.m_IsCheckMission || (IsCollection ? info.IsUpgrade(ShipUpgradeType.Grade) : info.IsUpgrade()));
    }

    P_UserBase? asked;
}
