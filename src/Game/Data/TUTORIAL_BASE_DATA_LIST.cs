namespace Vimra.Game;

/// <summary>A value of the first battle of a new player.</summary>
public sealed class TUTORIAL_BASE_DATA
{
    public int Id;
    public int Value;
}

/// <summary>The values of the first battle: 1 is its map, 2 the ship.</summary>
public sealed class TUTORIAL_BASE_DATA_LIST : DataClassParent
{
    public Dictionary<int, int> m_Dic = [];

    protected override void Load() =>
        m_Dic = TableReader
            .Read("TutorialBaseData", (TUTORIAL_BASE_DATA row) => row.Id)
            .ToDictionary(static it => it.Key, static it => it.Value.Value);
}

public partial class PLAY_DATA
{
    [Table(211, InFirstRun = true)]
    public TUTORIAL_BASE_DATA_LIST dataTutorialbase = new();
}
