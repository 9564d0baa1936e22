using Vimra.Engine;

namespace Vimra.Game;

/// <summary>The buff that a ship gives to its squad as the lead: icon, name and a sentence.</summary>
public sealed class LeaderBuffLine : Component
{
    public Image imgLeaderBuffIcon;
    public Text txtLeaderBuffName;
    public Text txtLeaderBuffDesc;

    /// <summary>Shows the leader's buff of a ship, or hides the line if the ship has none.</summary>
    public void SetData(SHIP_DATA ship)
    {
        var data = PLAY_DATA.ins;
        if (
            !data.dataLeaderBuffCondition.dic.TryGetValue(ship.leaderbuff_id, out var row)
            || !data.strLeaderBuffCondition.dic.TryGetValue(row.StringID, out var text)
        )
        {
            Node.SetActive(false);
            return;
        }
        Node.SetActive(true);
        imgLeaderBuffIcon.Sprite = UIModelThumbs.SkillIcon(row.IconID);
        txtLeaderBuffName.Value = text.Code;
        txtLeaderBuffDesc.Value = data.dataBuff.m_Dic.TryGetValue(row.SkillBuffID, out var buff)
            ? data.dataLeaderBuffCondition.GetValueString(text.name, buff)
            : "";
    }
}
