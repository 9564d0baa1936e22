namespace Vimra.Game;

public partial class STAGE_GROUP_DATA_LIST
{
    /// <summary>
    /// The conditions that open a group of stages. The group's <c>UnlockValue</c> names the ships, stage or licence.
    /// </summary>
    public enum CAMPAIGN_UNLOCK_CODE
    {
        None,
        ShipGet,
        StageClear,

        /// <summary>The stage can be flown.</summary>
        StageOpen,
        LicenseOpen,
    }
}
