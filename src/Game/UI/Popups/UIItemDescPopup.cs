using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

/// <summary>Explains one item: what kind it is, what it is called and what it is for. Of a box it shows what is in it.</summary>
public sealed class UIItemDescPopup : UIPopupBase
{
    /// <summary>On a sheet that opens and closes as all others do.</summary>
    public UIItemDesc m_AniObject;

    /// <summary>On a small card that is there and gone at once, for rows and results where one looks at one thing after the other.</summary>
    public UIItemDesc m_NonAniObject;
    public UIBoxList contents;
    public Rect sheet;

    public void ShowItemIndex(P_RewardData data, bool isAni = true) =>
        ShowItemIndex(data.Type, Utility.ToId(data.RecordID), isAni);

    /// <summary>Money is explained by the item that stands for it. Ships, cards and portraits explain themselves.</summary>
    public void ShowItemIndex(RewardType type, int recordID, bool isAni = true)
    {
        if (type is not (RewardType.Ship or RewardType.BoostCard or RewardType.Thumbnail))
            ShowItemIndex(
                PLAY_DATA.ins.dataItem.dic.ContainsKey(recordID) ? recordID : Utility.GetRecoridID(type),
                isAni
            );
    }

    /// <param name="isAni">The sheet opens; without it the card stands there at once. What is in a box needs the sheet.</param>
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

    // The sheet of a box without its contents, and what each of them adds; more than there is room for scroll.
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
