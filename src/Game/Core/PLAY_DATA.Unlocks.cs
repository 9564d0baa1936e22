namespace Vimra.Game;

/// <summary>What is still closed to an account. Where none is named, it is the player's own.</summary>
public partial class PLAY_DATA
{
    /// <summary>One condition of a table.</summary>
    public bool IsContentOpen(UNLOCK_CONTENS_CODE code, int value, P_UserData? account = null)
    {
        account ??= NetworkManager.ins.userData;
        return code switch
        {
            UNLOCK_CONTENS_CODE.None or UNLOCK_CONTENS_CODE.EpicStageOpen => true,
            UNLOCK_CONTENS_CODE.AccountLv => account.Level >= value,
            UNLOCK_CONTENS_CODE.StageOpen => Utility.IsUnLockStage(value, account),
            UNLOCK_CONTENS_CODE.StageClear => Utility.IsClearStage(value, account),
            UNLOCK_CONTENS_CODE.Tutorial => account.Tutorial.Contains(value),
            UNLOCK_CONTENS_CODE.BoostOpen => ContentsOpen(UNLOCK_CONTENTS.BoostCardSlot, account),
            UNLOCK_CONTENS_CODE.LicenseOpen => account.LicenseList.Contains($"{value}"),
            UNLOCK_CONTENS_CODE.LicenseStageClear => IsLicenseStageCleared(value, account),
            UNLOCK_CONTENS_CODE.FirstCash => account.ShopData.History.Keys.Any(it =>
                dataShop.dic.TryGetValue(Utility.ToId(it), out var goods) && goods.Sell_CoinType == RewardType.USCash
            ),
            UNLOCK_CONTENS_CODE.ShipGet => account.ShipList.Values.Any(it => it.GroupID == value),
            _ => false,
        };
    }

    /// <summary>The same for tables that write the value as a text: only ships of a side and an era need two numbers and a count.</summary>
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

    /// <summary>A content opens when one of its conditions is met. One without any is open.</summary>
    public bool ContentsOpen(UNLOCK_CONTENTS contents, P_UserData? account = null) =>
        !dataUnlockContents.dicCode.TryGetValue(contents, out var row)
        || row.UnLockCode.Length == 0
        || row.UnLockCode.Any(it => IsContentOpen(it.code, it.value, account));

    /// <summary>Whether a content shows at all, be it open or closed.</summary>
    public bool ContentsView(UNLOCK_CONTENTS contents) =>
        !dataUnlockContents.dicCode.TryGetValue(contents, out var row) || row.Is_View;

    /// <summary>From which level on a closed content is open; 0 when it is open, or waits for something else.</summary>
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
