using Vimra.Engine;

namespace Vimra.Game;

/// <summary>Who has done most for a planet. A press visits them.</summary>
public sealed class PlanetSupportRankItem : Component
{
    /// <summary>Their place, where there are several.</summary>
    public Text? rank;
    public Text txtName;
    public Text txtScore;
    public Image uiContry;
    public Image uiSide;
    public ButtonObject btnInfo;

    public void SetData((SideType Side, P_RankingData Data) data, int place = 1)
    {
        user = data.Data.UserID;
        rank.OrNull()?.Value = $"{place}";
        txtName.Value = data.Data.Name;
        txtScore.Value = $"{data.Data.Score:#,0}";
        ReliefLook.Show(uiSide, data.Side);
        uiContry.Sprite = UIModelThumbs.Current?.GetUIFlag(data.Data.CountryCode);
        btnInfo.SetActive(user != NetworkManager.ins.userData._id);
    }

    string? user;
}
