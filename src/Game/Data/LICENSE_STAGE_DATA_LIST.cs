namespace Vimra.Game;

/// <summary>A flight on the way to a licence.</summary>
public sealed class LICENSE_STAGE_DATA : STAGE_DATA_BASE
{
    public int LicenseID;

    /// <summary>The groups of rewards for the first clear, joined by '_'.</summary>
    public string First_RewardGroupId = "";
    public string BGImage = "";
    public string BGIcon = "";

    /// <summary>The milestone that the platform is told when the stage is first flown; empty or "0" for none.</summary>
    [Column("LogEventKey_ener|LogEventKey_enter")]
    public string LogEventKey_enter = "";

    /// <summary>The milestone that the platform is told when the stage is first cleared; empty or "0" for none.</summary>
    public string LogEventKey_clear = "";
}

/// <summary>The flights of all licences.</summary>
public sealed class LICENSE_STAGE_DATA_LIST : DataClassParent
{
    public OrderedDictionary<int, LICENSE_STAGE_DATA> dic = [];

    /// <summary>The flights of each licence.</summary>
    public OrderedDictionary<int, List<LICENSE_STAGE_DATA>> dicGroup = [];

    protected override void Load()
    {
        dic = COMMON_STAGE_DATA.Read<LICENSE_STAGE_DATA>("LicenseStageData");
        dicGroup = dic.Values.InGroups(stage => stage.LicenseID);
    }

    /// <summary>The last flight of a licence; 0 when it has none.</summary>
    public int GetLastRecordID(int LicenseID) => dicGroup.TryGetValue(LicenseID, out var stages) ? stages[^1].Id : 0;
}

public partial class PLAY_DATA
{
    [Table(94)]
    public LICENSE_STAGE_DATA_LIST dataLicenseStageData = new();
}
