using Vimra.Engine;

namespace Vimra.Game;

/// <summary>Explains a skill of a ship.</summary>
[One]
public sealed class UIPopupSkillDetail : UIPopupBase
{
    public Image imgIcon;
    public Text txtSkillName;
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
        imgIcon.Sprite = UIModelThumbs.Current?.GetShipSkillIcon(tables.resShipSkillIcons.NameOf(data.Icon));
        txtSkillName.Value = text.name;
        objLv.SetActive(lv != 0);
        txtLV.Value = Utility.Fill(Text.Strings("SM_Level"), lv);
        txtSkillDescription.Value = Utility.GetDefualtSkillStr(
            $"{text.Code}\n{text.arr[0]}".Trim(),
            data,
            Math.Max(1, lv)
        );
        sheet.Height = Frame + txtSkillDescription.PreferredHeight;
        signs.SetData(data, tables.dataShip.dic.GetValueOrDefault(shipID));
        Show();
    }

    // The height of the sheet around the text.
    const float Frame = 380;
}
