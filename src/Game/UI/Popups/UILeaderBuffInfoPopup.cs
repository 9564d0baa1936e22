using Vimra.Engine;

namespace Vimra.Game;

/// <summary>The bonus that a ship gives to its squad as the leader, for each of its grades.</summary>
[SceneSingleton]
public sealed class UILeaderBuffInfoPopup : UIPopupBase
{
    public Image imgIcon;
    public Text txtName;

    /// <summary>A row for each grade.</summary>
    public UILeaderBuffInfo[] list;

    /// <summary>The sheet, whose height follows the number of grades.</summary>
    public Rect sheet;

    /// <param name="grade">The grade to mark.</param>
    public void Show(int shipGroupID, int grade)
    {
        var tables = PLAY_DATA.ins;
        if (
            !tables.dataShip.dicGroupShipList.TryGetValue(shipGroupID, out var grades)
            || !tables.dataLeaderBuffCondition.dic.TryGetValue(grades[0].leaderbuff_id, out var leader)
        )
            return;
        imgIcon.Sprite = UIModelThumbs.SkillIcon(leader.IconID);
        txtName.Value = Utility.GetString(leader.StringID, tables.strLeaderBuffCondition, isCode: true);
        list.ShowEach(grades, (row, ship) => row.SetData(ship, isSelect: ship.Grade == grade));
        sheet.Height = FrameHeight + RowHeight * Math.Min(grades.Count, list.Length);
        Show();
    }

    // The height of the sheet around the rows, and of a row with the gap behind it.
    const float FrameHeight = 148;
    const float RowHeight = 76;
}

/// <summary>The leader's bonus at one grade.</summary>
public sealed class UILeaderBuffInfo : Component
{
    public Stars imgStars;
    public Text txt;
    public Node objSelect;

    public void SetData(SHIP_DATA ship, bool isSelect)
    {
        imgStars.SetShip(ship);
        objSelect.SetActive(isSelect);
        txt.Value = UIShipLeaderBuff.TextOf(ship.leaderbuff_id);
    }
}
