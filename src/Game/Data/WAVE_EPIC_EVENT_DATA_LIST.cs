using System.Globalization;
using System.Numerics;

namespace Vimra.Game;

/// <summary>A special scene during an epic stage, with up to twenty settings.</summary>
[Remarks("ListType", "ListValue")]
public class WAVE_EPIC_EVENT_DATA
{
    public enum TYPE
    {
        None,
        LoopBackground,
        OutSpeed,
        InSpeed,
        WidthMax,
        CutSceneFail,
        WidthMin,
        CutSceneSuccess,
        CutSceneIntro,
        ChangeShip,
        PlayTime,
        ShotTime,
        EnemyIndex,
        EnemyInSpeed,
        EnemyOutSpeed,
        EnemyWidthMax,
        EnemyWidthMin,
        EnemyShowTime,
        EnemyMoveSpeed,
        EnemyMoveSize,
        EnemyMovePosition,
        EnemyShotDelay,
        EnemyLockDelay,
        EnemyShotSpeed,
        Max,
    }

    public int Id;

    /// <summary>The scene.</summary>
    public WAVE_EPIC_EVENT_DATA_LIST.TYPE Type;

    /// <summary>The kind of each setting.</summary>
    [Column("Type")]
    public TYPE[] arrType = new TYPE[20];

    /// <summary>
    /// The numbers of a setting, by its index in <see cref="arrType"/>. Settings with points are in <see cref="dicVec"/>.
    /// </summary>
    public Dictionary<int, int[]> dicValue = [];

    /// <summary>The points of a setting, by its index in <see cref="arrType"/>.</summary>
    public Dictionary<int, Vector3[]> dicVec = [];
}

/// <summary>All special scenes of epic stages, by id.</summary>
public class WAVE_EPIC_EVENT_DATA_LIST : DataClassParent
{
    public enum TYPE
    {
        None,
        EPIC01_LIGHT01,
        EPIC01_DARK01,
        EPIC01_DARK02,
        Max,
    }

    public OrderedDictionary<int, WAVE_EPIC_EVENT_DATA> dic = [];

    protected override void Load()
    {
        dic = [];
        foreach (var scene in TableReader.Read(Table, (Cells row) => row.Id).Values)
        {
            for (int i = 0; i < scene.Value.Length; i++)
                if (scene.Value[i].Contains('|'))
                    scene.dicVec.Add(i, [.. scene.Value[i].Split('_').Select(it => Point(scene.Id, it))]);
                else if (scene.Value[i].Length > 0)
                    scene.dicValue.Add(i, [.. scene.Value[i].Split('_').Select(it => (int)Number(scene.Id, it))]);
            dic.Add(scene.Id, scene);
        }
    }

    /// <summary>Reads a point from name|x|y|z. The name is only for the people who write the table.</summary>
    static Vector3 Point(int scene, string text)
    {
        string[] parts = text.Split('|');
        float Part(int i) => i < parts.Length ? Number(scene, parts[i]) : 0;
        return new(Part(1), Part(2), Part(3));
    }

    /// <summary>Reads a number of a setting; 0 if it makes no sense.</summary>
    static float Number(int scene, string text)
    {
        if (!float.TryParse(text, CultureInfo.InvariantCulture, out float number))
            TableReader.Report(Table, 0, "", $"\"{text}\" in row {scene} is no number.");
        return number;
    }

    const string Table = "WaveEpicEventData";

    sealed class Cells : WAVE_EPIC_EVENT_DATA
    {
        public string[] Value = [];
    }
}

public partial class PLAY_DATA
{
    [Table(76)]
    public WAVE_EPIC_EVENT_DATA_LIST dataWaveEpicEvent = new();
}
