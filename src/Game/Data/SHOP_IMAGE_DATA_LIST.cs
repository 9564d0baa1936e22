namespace Vimra.Game;

/// <summary>
/// The pictures of something that the shop sells, in three languages: a large one, a small one (S), and one for tabs and buttons
/// (Tap).
/// </summary>
public sealed class SHOP_IMAGE_DATA
{
    public int Id;

    [Text, Column("Image_KR")]
    public string image_KR = "";

    [Text, Column("Image_US")]
    public string image_US = "";

    [Text, Column("Image_JP")]
    public string image_JP = "";

    [Text, Column("ImageS_KR")]
    public string imageS_KR = "";

    [Text, Column("ImageS_US")]
    public string imageS_US = "";

    [Text, Column("ImageS_JP")]
    public string imageS_JP = "";

    [Text]
    public string TapImage_KR = "";

    [Text]
    public string TapImage_US = "";

    [Text]
    public string TapImage_JP = "";
}

/// <summary>The pictures of the shop. A picture that doesn't exist has an empty name.</summary>
public sealed class SHOP_IMAGE_DATA_LIST : DataClassParent
{
    public OrderedDictionary<int, SHOP_IMAGE_DATA> dic = [];

    protected override void Load() => dic = TableReader.Read("ShopImageData", (SHOP_IMAGE_DATA row) => row.Id);

    public string GetImageName(int id) =>
        dic.TryGetValue(id, out var row) ? PictureNames.Choose(row.image_KR, row.image_US, row.image_JP) : "";

    /// <summary>The small picture.</summary>
    public string GetImageSName(int id) =>
        dic.TryGetValue(id, out var row) ? PictureNames.Choose(row.imageS_KR, row.imageS_US, row.imageS_JP) : "";

    /// <summary>The picture on tabs and buttons, and in questions.</summary>
    public string GetTapImageName(int id) =>
        dic.TryGetValue(id, out var row) ? PictureNames.Choose(row.TapImage_KR, row.TapImage_US, row.TapImage_JP) : "";
}

public partial class PLAY_DATA
{
    [Table(17)]
    public SHOP_IMAGE_DATA_LIST dataShopImageData = new();
}
