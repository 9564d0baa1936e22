using Vimra.Engine;

namespace Vimra.Game;

/// <summary>A boost card as large as possible, with all its effects.</summary>
[SceneSingleton]
public sealed class UIBoostCardSkillDetailPopup : UIPopupBase
{
    public UILobbyBoostCard card;

    /// <summary>Light in the colour of the card's grade.</summary>
    public Image light;
    public Text txtTitle;
    public Stars stars;

    /// <summary>A line for each effect.</summary>
    public Text[] txts;

    /// <summary>Names the ship that the card is made for.</summary>
    public Text txtDescription;

    public void Show(BOOSTCARD_DATA data)
    {
        Show();
        card.SetDataRecordID(data.Id);
        light.Color = Color.Named($"g{data.Grade}").WithAlpha(light.Color.A);
        txtTitle.Value = UILobbyItemIcon.NameOf(RewardType.BoostCard, $"{data.Id}");
        stars.Count = data.Grade;
        var skills = Utility.GetBoostSkillTexts(data, isDetailed: true);
        txts.ShowEach(skills, static (line, skill) => line.Value = skill.Text);
        txtDescription.SetActive(data.ShipGroupId > 0);
        txtDescription.Value = Utility.Fill(Text.Strings("SM_BoostCard_ShipNot"), Utility.GetBoostShipNames(data).Ship);
    }
}
