namespace Vimra.Game;

/// <summary>A shortcut to up to ten places where something can be had.</summary>
public class RADER_DATA
{
    public const int ShowsPlaces = 1;
    public const int Jumps = 2;

    [Column("Id")]
    public int id;

    /// <summary><see cref="ShowsPlaces"/> in a list, or <see cref="Jumps"/> to the first.</summary>
    public int RaderType;

    public RADER_DATA_LIST.RaderCode[] RaderCode = new RADER_DATA_LIST.RaderCode[10];

    /// <summary>The stage, tab or ship of each place.</summary>
    public string[] RaderValue = [.. Enumerable.Repeat("", 10)];
}

/// <summary>All shortcuts, by id.</summary>
public partial class RADER_DATA_LIST : DataClassParent
{
    public OrderedDictionary<int, RADER_DATA> m_Dic = [];

    protected override void Load() => m_Dic = TableReader.Read("RaderData", (RADER_DATA row) => row.id);
}

public partial class PLAY_DATA
{
    [Table(27)]
    public RADER_DATA_LIST dataRader = new();
}
