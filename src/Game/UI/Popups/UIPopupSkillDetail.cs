using Vimra.Engine;

namespace Vimra.Game;

/// <summary>Explains a skill of a ship.</summary>
[SceneSingleton]
public sealed class UIPopupSkillDetail : UIPopupBase
{
    public Image imgIcon;
    public Graphic imgIconBg;
    public Text txtSkillName;

    /// <summary>The line below the name: when the player fires the skill, and its level.</summary>
    public Node objLv;
    public Text txtLV;
    public Text txtSkillDescription;
    public Rect sheet;
    public UISkillSigns signs;

    /// <param name="lv">0 for a skill that the ship hasn't learnt. It is explained as at its first level.</param>
    /// <param name="shipID">The ship at its grade; -1 for none.</param>
    public void Show(SHIP_SKILL_DATA data, int lv, int shipID)
    {
        var tables = PLAY_DATA.ins;
        if (!tables.strShipSkill.dic.TryGetValue(data.StingId, out var text))
            return;
        imgIcon.Sprite = UIModelThumbs.SkillIcon(data.Icon);
        UISkillSigns.Colour(data, imgIcon, imgIconBg);
        txtSkillName.Value = text.name;
        string when = data.SkillType switch
        {
            SHIP_SKILL_DATA.Special => Text.Strings("SM_Hanger_Special"),
            SHIP_SKILL_DATA.Change => Text.Strings("SM_Hanger_TakingOver"),
            _ => "",
        };
        string level = lv > 0 ? Utility.Fill(Text.Strings("SM_Level"), lv) : "";
        objLv.SetActive(when.Length + level.Length > 0);
        txtLV.Value = when.Length > 0 && level.Length > 0 ? $"{when} · {level}" : when + level;
        txtSkillDescription.Value = Utility.GetDefualtSkillStr(
            $"{text.Code}\n{text.arr[0]}".Trim(),
            data,
            Math.Max(1, lv)
        );
        sheet.Height = FrameHeight + txtSkillDescription.PreferredHeight;
        signs.SetData(data, tables.dataShip.dic.GetValueOrDefault(shipID));
        Show();
    }

    // The height of the sheet around the text.
    const float FrameHeight = 380;
}
