using System.Numerics;

namespace Vimra.Game;

// Where the editor was left for a test flight, so that it opens there again.
public partial class PLAY_DATA
{
    /// <summary>The room that was open.</summary>
    public int tool_cate;

    /// <summary>The script that was open; empty for none.</summary>
    public string tool_stage_file = "";

    /// <summary>The file of enemies that was open; empty for none.</summary>
    public string tool_enemy_file = "";

    /// <summary>The table that was open.</summary>
    public string tool_csv = "ShipData.csv";

    /// <summary>The waves that were open, by their places in the script.</summary>
    public int[] tool_stage_open = [];

    /// <summary>How far the waves were scrolled; null to begin at their top.</summary>
    public Vector2? tool_vec_stage;

    /// <summary>How far the enemies were scrolled; null to begin at their top.</summary>
    public Vector2? tool_vec_enemy;

    /// <summary>How far each table was scrolled.</summary>
    public readonly Dictionary<string, Vector2> tool_vec_csv = [];
}
