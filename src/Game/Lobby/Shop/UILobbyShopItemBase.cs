using Vimra.Engine;

namespace Vimra.Game;

/// <summary>Goods in the list of a shop tab. Each tab has cells of its own kind.</summary>
public abstract class UILobbyShopItemBase : UIReuseScrollViewCell<SHOP_DATA>
{
    /// <summary>
    /// Covers goods that can't be bought. With the padlock they are locked and the text tells how to unlock them, without it they
    /// are sold out.
    /// </summary>
    public UIObjectTxt? objLock;
    public Node? objLockIcon;

    public SHOP_DATA shopData => m_Data;

    /// <summary>Covers the goods if they can't be bought. True if they are covered.</summary>
    protected bool SetLock(bool isSoldOut)
    {
        if (objLock == null)
            return false;
        var data = PLAY_DATA.ins;
        bool isClosed = !data.ContentsOpen(shopData.UnlockId, UNLOCK_VIEW_TYPE.shop);
        var rule = data.dataShopUnlock.dic.GetValueOrDefault(shopData.UnlockId);
        objLockIcon.OrNull()?.SetActive(isClosed);
        // In the shop's texts, Code tells how to unlock the goods.
        objLock.txt.Value = isClosed
            ? Utility.Fill(data.strShop.dic.GetValueOrDefault(shopData.StringId)?.Code, rule?.shopValue)
            : "";
        objLock.SetActive(isClosed || isSoldOut && rule?.shopRemoveType == UNLOCK_REMOVE_TYPE.notRemove);
        return objLock.obj.IsActive;
    }
}
