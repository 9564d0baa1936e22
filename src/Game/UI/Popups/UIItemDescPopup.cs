using Vimra.Engine;

namespace Vimra.Game;

/// <summary>Explains one item: what kind it is, what it is called and what it is for. Of a box it shows what is in it.</summary>
public sealed class UIItemDescPopup : UIPopupBase
{
    public UILobbyItemIcon m_ItemIcon = null!;
    public Text m_TxtItemType = null!;
    public Text m_TxtItemTitle = null!;
    public Text m_TxtDescription = null!;
    public UIBoxList contents = null!;
    public Rect sheet = null!;

    public void ShowItemIndex(P_RewardData data) => ShowItemIndex(data.Type, Utility.ToId(data.RecordID));

    /// <summary>Money is explained by the item that stands for it. Ships, cards and portraits explain themselves.</summary>
    public void ShowItemIndex(RewardType type, int recordID)
    {
        if (type is not (RewardType.Ship or RewardType.BoostCard or RewardType.Thumbnail))
            ShowItem(PLAY_DATA.ins.dataItem.dic.ContainsKey(recordID) ? recordID : Utility.GetRecoridID(type));
    }

    public void ShowItem(int recordID)
    {
        var data = PLAY_DATA.ins;
        if (!data.dataItem.dic.TryGetValue(recordID, out var item))
            return;
        var kind = data.dataItemType.typeDic.GetValueOrDefault((item.MainType, item.SubType));
        m_TxtItemType.Value = Utility.GetString(kind?.StringId ?? 0, data.strItemType, isName: true);
        m_TxtItemTitle.Value = Utility.GetString(item.StringId, data.strItem, isName: true);
        m_TxtDescription.Value = Utility.GetString(item.StringId, data.strItem);
        m_ItemIcon.SetItemID(recordID, 0);
        contents.SetItemID(recordID);
        int things = contents.grid.MaxCellData;
        contents.SetActive(things > 0);
        sheet.Height = Low + Math.Min(things, MostInSight) * Row;
        Show();
    }

    // The sheet without the contents of a box, and what each of them adds; more than there is room for scroll.
    const float Low = 320;
    const float Row = 96;
    const int MostInSight = 5;
}
