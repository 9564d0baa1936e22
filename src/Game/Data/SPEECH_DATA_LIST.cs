namespace Vimra.Game;

/// <summary>A line that somebody says in battle.</summary>
public class SPEECH_DATA
{
    // Values of DirectionType.
    public const int OnTheLeft = 1;
    public const int OnTheRight = 2;
    public const int InTheMiddle = 3;

    public int Id;

    /// <summary>The place where the speaker is seen.</summary>
    public int DirectionType;

    /// <summary>The place of a lesson's line on the screen, from 1; 0 for lines in battle.</summary>
    public int TutoType;

    /// <summary>Milliseconds.</summary>
    public int LifeTime;
    public int Portrait;

    /// <summary>The id of the next line; below 1 for none.</summary>
    public int LinkSpeechId;

    /// <summary>Milliseconds until the next line.</summary>
    public int LinkSpeech_delay;

    [Column("stringID")]
    public int StringId;

    [NotZero, Column("Is_GamePause")]
    public bool IsGamePause;

    public int SoundID;

    [NotZero]
    public bool Is_Hologram;

    [NotZero]
    public bool Is_blackBG;

    /// <summary>Milliseconds for each letter; below 1 for the usual pace.</summary>
    public int TypingSpeed;
}

/// <summary>All lines, by id.</summary>
public class SPEECH_DATA_LIST : DataClassParent
{
    public OrderedDictionary<int, SPEECH_DATA> dic = [];

    protected override void Load()
    {
        dic = TableReader.Read("SpeechData", (SPEECH_DATA row) => row.Id);
        // A line that doesn't end by itself would stop the battle for good.
        foreach (var speech in dic.Values)
            speech.IsGamePause &= speech.LifeTime > 0;
    }
}

public partial class PLAY_DATA
{
    [Table(24, InFirstRun = true)]
    public SPEECH_DATA_LIST dataSpeech = new();
}
