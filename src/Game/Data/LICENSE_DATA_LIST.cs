namespace Vimra.Game;

/// <summary>A pilot licence: the right to fly a side's ships of one era.</summary>
public sealed class LICENSE_DATA
{
    public int Id;
    public SideType SideType;

    /// <summary>One of <see cref="Eras"/>.</summary>
    public int EraType;

    /// <summary>All three have to hold before its stages open; <c>None</c> always holds.</summary>
    public UNLOCK_CONTENS_CODE[] Condition = new UNLOCK_CONTENS_CODE[3];

    /// <summary>The value of each condition: the id of a stage or licence, a level, or side and era joined by '_'.</summary>
    public string[] Value = ["", "", ""];

    /// <summary>The number of ships that <c>EraShipGet</c> asks for.</summary>
    public int[] Count = new int[3];

    /// <summary>The contents that it opens, joined by '_'.</summary>
    public string UnlockId = "";
    public string Icon = "";

    /// <summary>The sign on the stages of the licence.</summary>
    public string StageIcon = "";

    /// <summary>The texts, a row of <see cref="PLAY_DATA.strLicense"/>.</summary>
    public int String;

    /// <summary>Whether the player has earned the licence.</summary>
    public bool IsHeld => NetworkManager.ins.userData.LicenseList.Contains($"{Id}");

    /// <summary>Whether the player can fly for the licence now.</summary>
    public bool IsEarnable => !IsHeld && LICENSE_DATA_LIST.IsConditionCheck(this);

    /// <summary>The name of the licence in the player's language; empty if there is none.</summary>
    public string Name => Utility.GetString(String, PLAY_DATA.ins.strLicense, isName: true);
}

/// <summary>The pilot licences.</summary>
public sealed class LICENSE_DATA_LIST : DataClassParent
{
    public OrderedDictionary<int, LICENSE_DATA> dic = [];
    public OrderedDictionary<SideType, List<LICENSE_DATA>> dicSide = [];
    public List<LICENSE_DATA> list = [];

    /// <summary>The late licence of the light side, whose opening is an event for statistics.</summary>
    public LICENSE_DATA? m_FTUEData;

    protected override void Load()
    {
        dic = TableReader.Read("LicenseData", (LICENSE_DATA licence) => licence.Id);
        list = [.. dic.Values];
        dicSide = list.InGroups(licence => licence.SideType);
        m_FTUEData = list.LastOrDefault(licence => licence is { SideType: SideType.LightSide, EraType: Eras.Sequel });
    }

    /// <summary>Whether the flights of a licence are open.</summary>
    /// <param name="data">The licence.</param>
    /// <param name="account">The account; the player's by default.</param>
    /// <param name="withoutShip">Whether the ship that a licence asks for may still be missing.</param>
    public static bool IsConditionCheck(LICENSE_DATA data, P_UserData? account = null, bool withoutShip = false)
    {
        for (int i = 0; i < data.Condition.Length; i++)
            if (
                !(withoutShip && data.Condition[i] == UNLOCK_CONTENS_CODE.EraShipGet)
                && !PLAY_DATA.ins.IsContentOpen(data.Condition[i], data.Value[i], data.Count[i], account)
            )
                return false;
        return true;
    }

    /// <summary>The licence to offer next: the first that is open and not earned yet, or else the first of all.</summary>
    public int GetConditionCheckID(P_UserData? account = null)
    {
        var earned = (account ?? NetworkManager.ins.userData).LicenseList;
        foreach (var licence in list)
            if (!earned.Contains($"{licence.Id}") && IsConditionCheck(licence, account))
                return licence.Id;
        return list.Count == 0 ? 0 : list[0].Id;
    }

    /// <summary>The first licence of a side that has this condition, such as the clear of a stage.</summary>
    public LICENSE_DATA? GetData(SideType side, string stageID, UNLOCK_CONTENS_CODE code) =>
        dicSide.GetValueOrDefault(side)?.Find(it => it.Condition.Zip(it.Value).Contains((code, stageID)));
}

public partial class PLAY_DATA
{
    [Table(93)]
    public LICENSE_DATA_LIST dataLicenseData = new();
}
