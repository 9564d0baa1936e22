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
        objLock.txt.Value = isClosed ? Utility.Fill(HowToUnlock, rule?.shopValue) : "";
        objLock.SetActive(isClosed || isSoldOut && rule?.shopRemoveType == UNLOCK_REMOVE_TYPE.notRemove);
        return objLock.obj.IsActive;
    }

    // The texts of the shop have no codes: their column "Unlock" is read into this field.
    string? HowToUnlock => PLAY_DATA.ins.strShop.dic.GetValueOrDefault(shopData.StringId)?.Code;
}
