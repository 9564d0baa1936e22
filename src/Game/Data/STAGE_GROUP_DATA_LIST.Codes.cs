namespace Vimra.Game;

public partial class STAGE_GROUP_DATA_LIST
{
    /// <summary>The conditions that open a group of stages.</summary>
    public enum CAMPAIGN_UNLOCK_CODE
    {
        None,
        ShipGet,
        StageClear,
        StageOpen,
        LicenseOpen,
    }
}
