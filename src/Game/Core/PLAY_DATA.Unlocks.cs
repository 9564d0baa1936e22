namespace Vimra.Game;

// Whether contents are open for an account. Without an account the player's own is meant.
public partial class PLAY_DATA
{
    /// <summary>Whether one condition of a table is met.</summary>
    /// <param name="owner">Null for the player of this client. Of somebody whom the player visits, only the level and the cleared
    /// stages are known: for everything else, the player's own account counts.</param>
    public bool IsContentOpen(UNLOCK_CONTENS_CODE code, int value, P_UserBase? owner = null)
    {
        var account = owner as P_UserData ?? NetworkManager.ins.userData;
        owner ??= account;
        return code switch
        {
            UNLOCK_CONTENS_CODE.None or UNLOCK_CONTENS_CODE.EpicStageOpen => true,
            UNLOCK_CONTENS_CODE.AccountLv => owner.Level >= value,
            UNLOCK_CONTENS_CODE.StageOpen => Utility.IsUnLockStage(value, account),
            UNLOCK_CONTENS_CODE.StageClear => Utility.IsClearStage(value, owner),
            UNLOCK_CONTENS_CODE.Tutorial => account.Tutorial.Contains(value),
            UNLOCK_CONTENS_CODE.BoostOpen => ContentsOpen(UNLOCK_CONTENTS.BoostCardSlot, owner),
            UNLOCK_CONTENS_CODE.LicenseOpen => account.LicenseList.Contains($"{value}"),
            UNLOCK_CONTENS_CODE.LicenseStageClear => IsLicenseStageCleared(value, account),
            UNLOCK_CONTENS_CODE.FirstCash => account.ShopData.History.Keys.Any(it =>
                dataShop.dic.TryGetValue(Utility.ToId(it), out var goods) && goods.Sell_CoinType == RewardType.USCash
            ),
            UNLOCK_CONTENS_CODE.ShipGet => account.ShipList.Values.Any(it => it.GroupID == value),
            _ => false,
        };
    }

    /// <summary>
    /// Whether a condition with a text as its value is met. Only EraShipGet needs more than one number: "side_era", and a count.
    /// </summary>
    public bool IsContentOpen(UNLOCK_CONTENS_CODE code, string value, int count, P_UserData? account = null)
    {
        string[] parts = value.Split('_');
        if (code != UNLOCK_CONTENS_CODE.EraShipGet)
            return IsContentOpen(code, Utility.ToId(parts[0]), account);
        return parts.Length > 1
            && IsEraShipGet((SideType)Utility.ToId(parts[0]), Utility.ToId(parts[1]), count, account);
    }

    public bool IsEraShipGet(SideType side, int era, int count, P_UserData? account = null) =>
        (account ?? NetworkManager.ins.userData).ShipList.Keys.Count(id =>
            dataShip.dic.TryGetValue(Utility.ToId(id), out var ship) && ship.type_side == side && ship.Era_Type == era
        ) >= Math.Max(1, count);

    /// <summary>Whether a content is open: one of its conditions must be met.</summary>
    public bool ContentsOpen(UNLOCK_CONTENTS contents, P_UserBase? owner = null) =>
        !dataUnlockContents.dicCode.TryGetValue(contents, out var row)
        || row.UnLockCode.Any(it => IsContentOpen(it.code, it.value, owner));

    /// <summary>Whether a content is shown at all, open or closed.</summary>
    public bool ContentsView(UNLOCK_CONTENTS contents) =>
        !dataUnlockContents.dicCode.TryGetValue(contents, out var row) || row.Is_View;

    /// <summary>The account level that opens a closed content; 0 if it is open, or waits for something else.</summary>
    public int LevelThatOpens(UNLOCK_CONTENTS contents) =>
        ContentsOpen(contents)
            ? 0
            : dataUnlockContents.dicCode.GetValueOrDefault(contents)?.GetValue(UNLOCK_CONTENS_CODE.AccountLv) ?? 0;

    bool IsLicenseStageCleared(int stage, P_UserData account)
    {
        if (!dataLicenseStageData.dic.TryGetValue(stage, out var row))
            return false;
        string licence = $"{row.LicenseID}";
        return account.LicenseList.Contains(licence)
            || account.LicenseStageList.TryGetValue(licence, out string? last) && Utility.ToId(last) >= stage;
    }
}
