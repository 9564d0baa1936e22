using Vimra.Engine;

namespace Vimra.Game;

/// <summary>A picture for the time of loading.</summary>
public sealed class LOADING_DATA
{
    public int Id;

    /// <summary>The file's name without its ending.</summary>
    public string Img = "";

    /// <summary>The text that tells what the picture shows.</summary>
    public int StringId;

    public string File => Img + ".png";
}

/// <summary>All pictures for the time of loading, by id. The row of a map names those that suit it.</summary>
public sealed class LOADING_DATA_LIST : DataClassParent
{
    public OrderedDictionary<int, LOADING_DATA> dic = [];

    protected override void Load() => dic = TableReader.Read("LoadingData", (LOADING_DATA row) => row.Id);

    /// <summary>Picks one of the pictures of a map at random; null if it has none.</summary>
    public LOADING_DATA? Draw(MAP_DATA? map) =>
        map is { LoadingId.Length: > 0 }
            ? dic.GetValueOrDefault(Utility.ToId(map.LoadingId[Dice.Cosmetic.Next(map.LoadingId.Length)]))
            : null;
}

public partial class PLAY_DATA
{
    [Table(65)]
    public LOADING_DATA_LIST dataLoading = new();

    /// <summary>The picture for the way into the next battle.</summary>
    public int m_LoadingImgIndex;
}
