namespace Vimra.Game;

/// <summary>A sound that the game can play.</summary>
public class SOUND_DATA
{
    public int Id;
    public string Type = "";

    /// <summary>How often it is played.</summary>
    [Column("LoopCount")]
    public int is_Loop;

    /// <summary>The music is silent meanwhile.</summary>
    public bool is_BGM_Mute;

    /// <summary>Farther away it is not played.</summary>
    public int SoundMaxDistant;

    /// <summary>The file; with <see cref="RandomCount"/>, a number of two digits is added.</summary>
    public string SoundName = "";

    [Scale(0.001)]
    public float FadeInTime;

    [Scale(0.001)]
    public float FadeOutTime;

    [Scale(0.01)]
    public float Doppler;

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
            if (sound.is_Loop == 0)
                sound.is_Loop = 1;
    }
}

public partial class PLAY_DATA
{
    [Table(108)]
    public SOUND_DATA_LIST dataSound = new();
}
