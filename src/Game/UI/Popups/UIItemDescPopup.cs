using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

/// <summary>Explains an item: its kind, its name and its use.</summary>
public sealed class UIItemDescPopup : UIPopupBase
{
    /// <summary>The item on a sheet that opens and closes with a movement.</summary>
    public UIItemDesc m_AniObject;

    /// <summary>
    /// The item on a small card that opens and closes at once, for rows and results where the player looks at one thing after the
    /// other.
    /// </summary>
    public UIItemDesc m_NonAniObject;
    public Rect sheet;

    /// <summary>Shows a box with its contents, in a popup of its own. Only the lobby has one.</summary>
    public Action<int>? ShowBox;

    /// <summary>Whether things of a kind are explained here. Ships, boost cards and portraits explain themselves.</summary>
    public static bool Explains(RewardType type) =>
        type is not (RewardType.Ship or RewardType.BoostCard or RewardType.Thumbnail);

    public void ShowItemIndex(P_RewardData data, bool isAni = true) =>
        ShowItemIndex(data.Type, Utility.ToId(data.RecordID), isAni);

    /// <summary>Explains an item, or a currency by the item that stands for it.</summary>
    public void ShowItemIndex(RewardType type, int recordID, bool isAni = true)
    {
        if (Explains(type))
            ShowItemIndex(
                PLAY_DATA.ins.dataItem.dic.ContainsKey(recordID) ? recordID : Utility.GetRecoridID(type),
                isAni
            );
    }

    /// <param name="isAni">Whether to use the sheet with a movement instead of the small card.</param>
    public void ShowItemIndex(int recordID, bool isAni = true)
    {
        if (!PLAY_DATA.ins.dataItem.dic.TryGetValue(recordID, out var item))
            return;
        if (ITEM_DATA_LIST.IsBox(item.MainType, item.SubType))
        {
            ShowBox?.Invoke(recordID);
            return;
        }
        isPlain = !isAni;
        m_AniObject.SetActive(isAni);
        m_NonAniObject.SetActive(isPlain);
        var page = isPlain ? m_NonAniObject : m_AniObject;
        page.SetData(item);
        var words = page.m_TxtDescription;
        sheet.Size =
            (isPlain ? cardFrame : sheetFrame) + new Vector2(0, MathF.Min(words.PreferredHeight, words.Rect.Height));
        Show();
    }

    /// <summary>Explains goods or a choice: a boost card in its own popup, all else as above.</summary>
    public void ShowItemOrCard(P_RewardData data)
    {
        if (data.Type != RewardType.BoostCard)
            ShowItemIndex(data);
        else if (PLAY_DATA.ins.dataBoostCard.m_Dic.TryGetValue(Utility.ToId(data.RecordID), out var card))
            Service<UIBoostCardSkillDetailPopup>.Found.OrNull()?.Show(card);
    }

    protected override bool IsMoved => !isPlain;

    // The width, and the height around the words.
    static readonly Vector2 sheetFrame = new(624, 224);
    static readonly Vector2 cardFrame = new(480, 148);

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
        m_TxtDescription.Value = Utility.GetString(item.StringId, data.strItem);
        m_ItemIcon.SetItemID(item.id, 0);
    }
}
