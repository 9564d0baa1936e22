namespace Vimra.Game;

/// <summary>The scene of a cut scene.</summary>
public class CUT_SCENE_DATA
{
    public int id;

    /// <summary>The name of the scene, which is also that of the table of its lines.</summary>
    public string SceneName = "";
}

/// <summary>All cut scenes, by id.</summary>
public class CUT_SCENE_DATA_LIST : DataClassParent
{
    public OrderedDictionary<int, CUT_SCENE_DATA> m_Dic = [];

    protected override void Load() => m_Dic = TableReader.Read("CutSceneData", (CUT_SCENE_DATA row) => row.id);
}

/// <summary>A line that somebody speaks in a cut scene: its time, and its row in the speech table.</summary>
public class CUT_SCENE_TIMECLIP_DATA
{
    /// <summary>Seconds from the start of the scene.</summary>
    [Scale(0.001)]
    public float Time;

    /// <summary>The line, a row of <see cref="PLAY_DATA.dataSpeech"/>.</summary>
    public int Value;
}

/// <summary>The lines of one cut scene. Its table has the scene's name; where nobody speaks there is none.</summary>
public class CUT_SCENE_TIMECLIP_DATA_LIST
{
    public List<CUT_SCENE_TIMECLIP_DATA> m_List = [];

    public void Init(string table) => m_List = TableReader.Read<CUT_SCENE_TIMECLIP_DATA>(table);
}

/// <summary>The end of a stage: the ship, the scene and the enemy that are seen after a victory (V) and a defeat (D).</summary>
public class ENDINGCUT_DATA
{
    public int Id;

    /// <summary>The model of the enemy that is seen after a victory; empty for none.</summary>
    [ZeroIsNone]
    public string V_ModelName = "";

    /// <summary>The clip after a victory; empty for the usual one.</summary>
    [ZeroIsNone]
    public string V_SceneName = "";

    /// <summary>Not read by the game.</summary>
    [ZeroIsNone]
    public string V_EnemyName = "";

    /// <summary>The model of the enemy that is seen after a defeat; empty for none.</summary>
    [ZeroIsNone]
    public string D_ModelName = "";

    /// <summary>The clip after a defeat; empty for the usual one.</summary>
    [ZeroIsNone]
    public string D_SceneName = "";

    /// <summary>Not read by the game.</summary>
    [ZeroIsNone]
    public string D_EnemyName = "";
}

/// <summary>All endings, by id.</summary>
public class ENDINGCUT_DATA_LIST : DataClassParent
{
    public OrderedDictionary<int, ENDINGCUT_DATA> dic = [];

    protected override void Load() => dic = TableReader.Read("EndingSceneData", (ENDINGCUT_DATA row) => row.Id);
}

public partial class PLAY_DATA
{
    [Table(113, InFirstRun = true)]
    public CUT_SCENE_DATA_LIST dataCutScene = new();

    [Table(67)]
    public ENDINGCUT_DATA_LIST dataEndingCut = new();
}
