using System.Numerics;

namespace Vimra.Game;

/// <summary>Where the editor was left for a test flight, so that it opens there again.</summary>
public partial class PLAY_DATA
{
    /// <summary>The room that was open.</summary>
    public int tool_cate;

    // The files that were open in the rooms.
    public string tool_stage_file = "";
    public string tool_enemy_file = "";
    public string tool_csv = "ShipData.csv";

    /// <summary>The waves that were open, by their places in the script.</summary>
    public int[] tool_stage_open = [];

    // How far the pages were scrolled; null when they begin at their tops.
    public Vector2? tool_vec_stage;
    public Vector2? tool_vec_enemy;

    /// <summary>How far each table was scrolled.</summary>
    public readonly Dictionary<string, Vector2> tool_vec_csv = [];
}
