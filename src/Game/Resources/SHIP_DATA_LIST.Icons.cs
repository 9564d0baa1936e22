using Vimra.Engine;

namespace Vimra.Game;

// The pictures of ships on screens: a ship is seen as its owner has painted it.
public partial class SHIP_DATA_LIST
{
    /// <summary>Shows a ship in a paint; an unknown one changes nothing.</summary>
    public void SetShipIcon(Image img, int valueDecal) => Show(img, GetShipIcon(valueDecal));

    public void SetShipIcon(Image img, SHIP_DATA valueData, P_UserData account) =>
        Show(img, GetShipIcon(valueData, account));

    public void SetShipIconRawImg(RawImage img, int valueDecal) => Show(img, GetShipIcon(valueDecal));

    public void SetShipIconRawImg(RawImage img, SHIP_DATA valueData, P_UserData account) =>
        Show(img, GetShipIcon(valueData, account));

    /// <summary>Shows a ship in the paint that it comes with.</summary>
    public void SetShipOriginalIcon(Image img, int shipGroupID) => Show(img, GetShipOriginalIcon(shipGroupID));

    public void SetShipOriginalIconRawImg(RawImage img, int shipGroupID) => Show(img, GetShipOriginalIcon(shipGroupID));

    static void Show(Image img, string icon)
    {
        if (Picture(icon) is not { } picture)
            return;
        img.Sprite = new Sprite(icon, picture);
        img.SetNativeSize();
    }

    static void Show(RawImage img, string icon)
    {
        if (Picture(icon) is not { } picture)
            return;
        img.Texture = picture;
        img.SetNativeSize();
    }

    static Texture? Picture(string icon) =>
        icon.Length == 0
            ? null
            : ResourceManager.Instance.BundleLoadTexture2D(Utility.Fill(ResourceManager.TEXTURE_SHIP, icon));
}
