namespace Vimra.Game;

/// <summary>A line that somebody says in battle.</summary>
public class SPEECH_DATA
{
    /// <summary>A <see cref="DirectionType"/>.</summary>
    public const int OnTheLeft = 1;

    /// <summary>A <see cref="DirectionType"/>.</summary>
    public const int OnTheRight = 2;

    /// <summary>A <see cref="DirectionType"/>. The battle's picture is covered.</summary>
    public const int InTheMiddle = 3;

    public int Id;

    /// <summary>The place where the speaker is seen, one of the values above.</summary>
    public int DirectionType;

    /// <summary>The place of a lesson's line on the screen, from 1; 0 for lines in battle.</summary>
    public int TutoType;

    /// <summary>The milliseconds for which the line stays; below 1 until the player goes on.</summary>
    public int LifeTime;

    /// <summary>The speaker, a row of <see cref="PLAY_DATA.resPilotIcons"/>.</summary>
    public int Portrait;

    /// <summary>The id of the next line; below 1 for none.</summary>
    public int LinkSpeechId;

    /// <summary>Milliseconds until the next line.</summary>
    public int LinkSpeech_delay;

    /// <summary>The line, a row of <see cref="PLAY_DATA.strSpeech"/>.</summary>
    [Column("stringID")]
    public int StringId;

    /// <summary>Whether the battle rests meanwhile.</summary>
    [NotZero, Column("Is_GamePause")]
    public bool IsGamePause;

    /// <summary>A row of <see cref="PLAY_DATA.dataSound"/>; below 1 for the usual sound.</summary>
    public int SoundID;

    /// <summary>Whether the speaker is seen as a hologram.</summary>
    [NotZero]
    public bool Is_Hologram;

    /// <summary>Whether the rest of the picture is darkened.</summary>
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
