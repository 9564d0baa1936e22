using Vimra.Engine;

namespace Vimra.Game;

/// <summary>One boost card as large as it goes, with all that it does.</summary>
[One]
public sealed class UIBoostCardSkillDetailPopup : UIPopupBase
{
    public UILobbyBoostCard card;

    /// <summary>Takes the colour of its grade.</summary>
    public Image light;
    public Text txtTitle;
    public Stars stars;
    public Text[] txts;

    /// <summary>Which ship it is made for.</summary>
    public Text txtDescription;

    public void Show(BOOSTCARD_DATA data)
    {
        Show();
        card.SetDataRecordID(data.Id);
        light.Color = Color.Named($"g{data.Grade}").WithAlpha(light.Color.A);
        txtTitle.Value = UILobbyItemIcon.NameOf(RewardType.BoostCard, $"{data.Id}");
        stars.Count = data.Grade;
        var skills = Utility.GetBoostSkillTexts(data, isDetailed: true);
        for (int i = 0; i < txts.Length; i++)
        {
            txts[i].SetActive(i < skills.Count);
            if (i < skills.Count)
                txts[i].Value = skills[i].Text;
        }
        txtDescription.SetActive(data.ShipGroupId > 0);
        txtDescription.Value = Utility.Fill(Text.Strings("SM_BoostCard_ShipNot"), Utility.GetBoostShipNames(data).Ship);
    }
}
