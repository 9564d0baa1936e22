namespace Vimra.Game;

/// <summary>A sound that the game can play.</summary>
[Remarks("is_Loop")]
public class SOUND_DATA
{
    public int Id;

    /// <summary>Not read by the game.</summary>
    public string Type = "";

    /// <summary>A <see cref="is_Loop"/>: the sound never ends by itself.</summary>
    public const int ForEver = -1;

    /// <summary>
    /// The number of times that it is played to its end, or <see cref="ForEver"/>. Unless that is 1, music then begins once more
    /// and crosses over into the next piece.
    /// </summary>
    [Column("LoopCount")]
    public int is_Loop = Unwritten;

    /// <summary>Stands for an empty cell while the table is read: it becomes 0, but a written 0 becomes 1.</summary>
    internal const int Unwritten = int.MinValue;

    /// <summary>Whether the music of a battle is lowered meanwhile.</summary>
    public bool is_BGM_Mute;

    /// <summary>The distance beyond which the sound isn't played.</summary>
    public int SoundMaxDistant;

    /// <summary>The file; with <see cref="RandomCount"/>, a number of two digits is added.</summary>
    public string SoundName = "";

    /// <summary>The seconds in which music fades in; 0 for the usual time.</summary>
    [Scale(0.001)]
    public float FadeInTime;

    /// <summary>The seconds in which music fades out; 0 for the usual time.</summary>
    [Scale(0.001)]
    public float FadeOutTime;

    /// <summary>Not read by the game.</summary>
    [Scale(0.01)]
    public float Doppler;

    /// <summary>The number of files, of which one is picked each time; 0 for a single file.</summary>
    public int RandomCount;
}

/// <summary>All sounds, by id from 1.</summary>
public class SOUND_DATA_LIST : DataClassParent
{
    public OrderedDictionary<int, SOUND_DATA> m_Dic = [];

    protected override void Load()
    {
        m_Dic = TableReader.Read("SoundData", (SOUND_DATA row) => row.Id);
        // Id 0 means "no sound" wherever it stands.
        m_Dic.Remove(0);
        foreach (var sound in m_Dic.Values)
            sound.is_Loop = sound.is_Loop switch
            {
                0 => 1,
                SOUND_DATA.Unwritten => 0,
                _ => sound.is_Loop,
            };
    }
}

public partial class PLAY_DATA
{
    [Table(108, InFirstRun = true)]
    public SOUND_DATA_LIST dataSound = new();
}
