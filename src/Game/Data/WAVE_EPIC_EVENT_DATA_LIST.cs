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

        /// <summary>The ground without end over which the scene flies, from 1.</summary>
        LoopBackground,

        /// <summary>How fast the way opens, in hundredths of a unit a second.</summary>
        OutSpeed,

        /// <summary>How fast the way closes, in hundredths of a unit a second.</summary>
        InSpeed,

        /// <summary>The greatest width of the way.</summary>
        WidthMax,

        /// <summary>The cut scene after a failure, a row of <see cref="PLAY_DATA.dataCutScene"/>.</summary>
        CutSceneFail,

        /// <summary>The width of the way at which the player can fire.</summary>
        WidthMin,

        /// <summary>The cut scene after a success, a row of <see cref="PLAY_DATA.dataCutScene"/>.</summary>
        CutSceneSuccess,

        /// <summary>The cut scene before the task, a row of <see cref="PLAY_DATA.dataCutScene"/>.</summary>
        CutSceneIntro,

        /// <summary>Replaces the squad by the ship of the story, whatever the value.</summary>
        ChangeShip,

        /// <summary>The milliseconds for the whole task.</summary>
        PlayTime,

        /// <summary>The milliseconds in which the player can fire.</summary>
        ShotTime,

        /// <summary>The enemies that come one after the other, by their ids. All settings below have a value for each.</summary>
        EnemyIndex,

        /// <summary>How fast the ring closes around the enemy, in hundredths of a pixel a second.</summary>
        EnemyInSpeed,

        /// <summary>How fast the ring opens, in hundredths of a pixel a second.</summary>
        EnemyOutSpeed,

        /// <summary>The greatest diameter of the ring.</summary>
        EnemyWidthMax,

        /// <summary>The diameter at which the ring locks on to the enemy.</summary>
        EnemyWidthMin,

        /// <summary>The milliseconds after which the enemy gets away.</summary>
        EnemyShowTime,

        /// <summary>The speed of the enemy, in quarters of a unit a second.</summary>
        EnemyMoveSpeed,

        /// <summary>The size of the room in which the enemy flies, a point.</summary>
        EnemyMoveSize,

        /// <summary>The middle of that room, a point.</summary>
        EnemyMovePosition,

        /// <summary>The milliseconds between two shots of the player.</summary>
        EnemyShotDelay,

        /// <summary>The milliseconds for which a lock holds.</summary>
        EnemyLockDelay,

        /// <summary>The speed of the player's missile.</summary>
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
