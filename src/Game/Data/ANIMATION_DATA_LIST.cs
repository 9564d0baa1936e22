namespace Vimra.Game;

/// <summary>A movement of a ship's model.</summary>
public class ANIMATION_DATA
{
    public int Id;

    /// <summary>The state of the animator, without the side.</summary>
    public string Key = "";

    /// <summary><see cref="Once"/>, <see cref="Repeating"/>, <see cref="OnceForSide"/> or <see cref="RepeatingForSide"/>.</summary>
    [Column("Type")]
    public int type;

    public const int Once = 1;
    public const int Repeating = 2;
    public const int OnceForSide = 3;
    public const int RepeatingForSide = 4;

    /// <summary>Whether there is one movement to the left and one to the right.</summary>
    public bool isCheckSide => type is OnceForSide or RepeatingForSide;

    /// <summary>Whether the movement repeats for as long as its caller wants.</summary>
    public bool IsRepeating => type is not (Once or OnceForSide);
}

/// <summary>All movements of models, by id.</summary>
public class ANIMATION_DATA_LIST : DataClassParent
{
    public const string STR_LEFT = "_Left";
    public const string STR_RIGHT = "_Right";

    public OrderedDictionary<int, ANIMATION_DATA> dic = [];

    protected override void Load() => dic = TableReader.Read("AnimationData", (ANIMATION_DATA row) => row.Id);
}

public partial class PLAY_DATA
{
    [Table(39, InFirstRun = true)]
    public ANIMATION_DATA_LIST dataAnimation = new();
}
