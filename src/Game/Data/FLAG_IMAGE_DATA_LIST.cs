namespace Vimra.Game;

/// <summary>The flag and name of a country.</summary>
public sealed class FLAG_IMAGE_DATA
{
    /// <summary>In upper case, or <see cref="FLAG_IMAGE_DATA_LIST.Default"/>.</summary>
    public string Code = "";
    public string Image = "";

    /// <summary>The name of the country, a key of the system texts.</summary>
    public string String = "";
}

/// <summary>The flags by country.</summary>
public sealed class FLAG_IMAGE_DATA_LIST : DataClassParent
{
    /// <summary>The code of the flag for players without one.</summary>
    public const string Default = nameof(Default);

    public OrderedDictionary<string, FLAG_IMAGE_DATA> m_Dic = [];

    /// <summary>The sprite of a country's flag, or of the one for all others.</summary>
    public string SpriteOf(string country) =>
        (m_Dic.GetValueOrDefault(country.ToUpperInvariant()) ?? m_Dic.GetValueOrDefault(Default))?.Image ?? "blank";

    protected override void Load() => m_Dic = TableReader.Read("FlagImageData", (FLAG_IMAGE_DATA row) => row.Code);
}

public partial class PLAY_DATA
{
    [Table(31)]
    public FLAG_IMAGE_DATA_LIST dataFlagImage = new();
}
