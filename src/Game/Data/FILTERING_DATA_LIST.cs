namespace Vimra.Game;

/// <summary>A word that players may not write to each other.</summary>
public sealed class FILTERING_DATA
{
    [Column("Word")]
    public string word = "";
}

/// <summary>The words that are refused in names and covered in what players write.</summary>
public sealed class FILTERING_DATA_LIST : DataClassParent
{
    /// <summary>The longest first, so that a phrase is covered whole before a word in it is looked for.</summary>
    public List<string> list = [];

    public bool BadTextInclude(string text) => list.Exists(it => text.Contains(it, StringComparison.Ordinal));

    /// <summary>Also finds words that were drawn out with spaces.</summary>
    public bool BadTextIncludeAfterRemovingSpaces(string text) => BadTextInclude(text.Replace(" ", ""));

    /// <summary>Covers each such word with stars.</summary>
    /// <returns>Whether there was one.</returns>
    public bool BadTextChange(ref string text)
    {
        string before = text;
        foreach (string word in list)
            text = text.Replace(word, new string('*', word.Length), StringComparison.Ordinal);
        return text != before;
    }

    protected override void Load() =>
        list = [
            .. TableReader
                .Read<FILTERING_DATA>("FilteringData")
                .Select(static it => it.word)
                .Where(static it => it.Length > 0)
                .OrderByDescending(static it => it.Length),
        ];
}

public partial class PLAY_DATA
{
    [Table(117)]
    public FILTERING_DATA_LIST dataFiltering = new();
}
