using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

/// <summary>Explains an item: its kind, its name and its use. For a box it also shows the contents.</summary>
public sealed class UIItemDescPopup : UIPopupBase
{
    /// <summary>The item on a sheet that opens and closes with a movement.</summary>
    public UIItemDesc m_AniObject;

    /// <summary>
    /// The item on a small card that opens and closes at once, for rows and results where the player looks at one thing after the
    /// other.
    /// </summary>
    public UIItemDesc m_NonAniObject;
    public UIBoxList contents;
    public Rect sheet;

    public void ShowItemIndex(P_RewardData data, bool isAni = true) =>
        ShowItemIndex(data.Type, Utility.ToId(data.RecordID), isAni);

    /// <summary>
    /// Explains a thing: a currency by the item that stands for it, ships and boost cards in their own popups. Portraits explain
    /// themselves.
    /// </summary>
    public void ShowItemIndex(RewardType type, int recordID, bool isAni = true)
    {
        if (type == RewardType.BoostCard && PLAY_DATA.ins.dataBoostCard.m_Dic.TryGetValue(recordID, out var card))
            Partner<UIBoostCardSkillDetailPopup>.Found.OrNull()?.Show(card);
        else if (type == RewardType.Ship && PLAY_DATA.ins.dataShip.dic.TryGetValue(recordID, out var ship))
            Partner<IShipDetail>.Found?.Show(ship, isOwned: false);
        else if (type is not (RewardType.Ship or RewardType.BoostCard or RewardType.Thumbnail))
            ShowItemIndex(
                PLAY_DATA.ins.dataItem.dic.ContainsKey(recordID) ? recordID : Utility.GetRecoridID(type),
                isAni
            );
    }

    /// <param name="isAni">Whether to use the sheet with a movement instead of the small card. A box always uses the
    /// sheet.</param>
    public void ShowItemIndex(int recordID, bool isAni = true)
    {
        if (!PLAY_DATA.ins.dataItem.dic.TryGetValue(recordID, out var item))
            return;
        contents.SetItemID(recordID);
        int things = contents.grid.MaxCellData;
        contents.SetActive(things > 0);
        isPlain = !isAni && things == 0;
        m_AniObject.SetActive(!isPlain);
        m_NonAniObject.SetActive(isPlain);
        var shown = isPlain ? m_NonAniObject : m_AniObject;
        shown.SetData(item);
        var words = shown.m_TxtDescription;
        sheet.Size =
            things > 0
                ? new Vector2(sheetFrame.X, Low + Math.Min(things, MostInSight) * Row)
                : (isPlain ? cardFrame : sheetFrame)
                    + new Vector2(0, MathF.Min(words.PreferredHeight, words.Rect.Height));
        Show();
    }

    protected override bool IsMoved => !isPlain;

    // The width, and the height around the words.
    static readonly Vector2 sheetFrame = new(624, 224);
    static readonly Vector2 cardFrame = new(480, 148);

    // The height of a box's sheet without its contents, and of each row; more rows than there is room for scroll.
    const float Low = 320;
    const float Row = 96;
    const int MostInSight = 5;
    bool isPlain;
}

/// <summary>An item in words.</summary>
[Holder]
public sealed class UIItemDesc : Component
{
    public UILobbyItemIcon m_ItemIcon;
    public Text m_TxtItemType;
    public Text m_TxtItemTitle;
    public Text m_TxtDescription;

    public void SetData(ITEM_DATA item)
    {
        var data = PLAY_DATA.ins;
        var kind = data.dataItemType.typeDic.GetValueOrDefault((item.MainType, item.SubType));
        m_TxtItemType.Value = Utility.GetString(kind?.StringId ?? 0, data.strItemType, isName: true);
        m_TxtItemTitle.Value = Utility.GetString(item.StringId, data.strItem, isName: true);
        m_TxtDescription.Value = Utility.WordsOf(item);
        m_ItemIcon.SetItemID(item.id, 0);
    }
}
