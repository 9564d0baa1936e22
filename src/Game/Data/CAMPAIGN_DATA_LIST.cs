namespace Vimra.Game;

/// <summary>A campaign, flown from both sides.</summary>
public sealed class CAMPAIGN_DATA
{
    /// <summary>From 1 without gaps, in the order of the rows.</summary>
    public int CampaignID;
    public string Image_Light = "";
    public string Image_Dark = "";

    /// <summary>The texts, a row of <see cref="PLAY_DATA.strCampaign"/>.</summary>
    public int StringId;
}

/// <summary>The campaigns in their order: the one with id 1 stands first.</summary>
public sealed class CAMPAIGN_DATA_LIST : DataClassParent
{
    public List<CAMPAIGN_DATA> m_Dic = [];

    protected override void Load() => m_Dic = TableReader.Read<CAMPAIGN_DATA>("CampaignData");
}

public partial class PLAY_DATA
{
    [Table(102)]
    public CAMPAIGN_DATA_LIST dataCampaign = new();
}
