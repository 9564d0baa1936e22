using System.Globalization;

namespace Vimra.Game;

/// <summary>
/// The sound of a shot, by the ship's group model and by the kind of bullet: each column of the table is a kind.
/// </summary>
public sealed class ATTACK_SOUND_DATA_LIST : DataClassParent
{
    public Dictionary<string, Dictionary<string, int>> m_Dic = [];

    protected override void Load()
    {
        m_Dic.Clear();
        var lines = (TableText.Find("AttackSoundData") ?? "").EnumerateLines();
        if (!lines.MoveNext())
            return;
        string[] kinds = lines.Current.ToString().Split(',');
        while (lines.MoveNext())
            Add(kinds, lines.Current.ToString().Split(','));
    }

    const string MODEL = "Model";
    const string DESC = "Desc";

    void Add(string[] kinds, string[] cells)
    {
        string model = "";
        var sounds = new Dictionary<string, int>();
        foreach (var (kind, cell) in kinds.Zip(cells))
            if (kind == MODEL)
                model = cell;
            else if (kind != DESC && int.TryParse(cell, CultureInfo.InvariantCulture, out int sound))
                sounds.TryAdd(kind, sound);
        if (model.Length > 0)
            m_Dic.TryAdd(model, sounds);
    }
}

public partial class PLAY_DATA
{
    [Table(115, InFirstRun = true)]
    public ATTACK_SOUND_DATA_LIST dataAttackSound = new();
}
