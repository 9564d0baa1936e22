namespace Vimra.Game;

/// <summary>A shortcut to up to ten places where something can be had.</summary>
public class RADER_DATA
{
    /// <summary>The <see cref="RaderType"/> of a shortcut that first shows its places in a list.</summary>
    public const int ShowsPlaces = 1;

    /// <summary>The <see cref="RaderType"/> of a shortcut that leads straight to its first place.</summary>
    public const int Jumps = 2;

    [Column("Id")]
    public int id;

    /// <summary><see cref="ShowsPlaces"/> or <see cref="Jumps"/>.</summary>
    public int RaderType;

    /// <summary>The kind of each place.</summary>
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
