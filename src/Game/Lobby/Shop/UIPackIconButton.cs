using Vimra.Engine;

namespace Vimra.Game;

/// <summary>
/// An icon on the main menu for goods that have become available. Two are for packages, one is for level packs.
/// </summary>
public sealed class UIPackIconButton : UILobbyButton
{
    /// <summary>Whether the icon is for level packs.</summary>
    public bool isLevelPack;

    public override void Refresh()
    {
        var schedule = PLAY_DATA.ins.shopPackageRelatedPrintCheck;
        var package = isLevelPack ? schedule.LevelPack : schedule.Icons.ElementAtOrDefault(idx);
        goods = PLAY_DATA.ins.ContentsOpen(UNLOCK_CONTENTS.Shop) ? package?.goods : null;
        obj.SetActive(goods is not null);
        if (goods is null)
            return;
        UIShopPackageRelatedPrintCheck.NoteIcon(package!);
        icon!.SpriteName = package!.unlockData.lobbyIcon;
        objBubble.OrNull()?.SetActive(isLevelPack && UILevelPackCheck.HasReady(goods));
    }

    public void ClickPackage() => GoodsPopups.Open(goods!);

    SHOP_DATA? goods;
}
