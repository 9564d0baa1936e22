namespace Vimra.Game;

/// <summary>A frame with words, or a picture, that a guide puts around a thing on the screen.</summary>
public sealed class TUTORIAL_UI_DATA
{
    [Column("ID")]
    public int id;

    /// <summary>The path to the thing in the scene; empty if the step itself tells it.</summary>
    [Column("UIPosition")]
    public string uiPosition = "";

    /// <summary>The width of the frame, whatever the name says; 0 by 0 is as large as the thing.</summary>
    [Column("UIPosition_X")]
    public float uiPositionX;

    /// <summary>The height of the frame, whatever the name says.</summary>
    [Column("UIPosition_Y")]
    public float uiPositionY;

    [Column("UIText_Direction")]
    public TutorialDescDir descDir;

    /// <summary>How far the words are moved to the right, or away from a frame beside them.</summary>
    [Column("UIText_X")]
    public float uiTextX;

    /// <summary>How far the words are moved up, or away from a frame above or below them.</summary>
    [Column("UIText_Y")]
    public float uiTextY;

    /// <summary>How far the picture is moved to the right.</summary>
    [Column("Image_X")]
    public float uiImageX;

    /// <summary>How far the picture is moved up.</summary>
    [Column("Image_Y")]
    public float uiImageY;

    /// <summary>The picture, which takes the place of the frame.</summary>
    [Column("Image"), ZeroIsNone]
    public string image = "";

    /// <summary>The words, a row of <see cref="PLAY_DATA.strTutorialUI"/>.</summary>
    [Column("StringID")]
    public int stringId;
}

/// <summary>The frames and pictures of guides, by id.</summary>
public sealed class TUTORIAL_UI_DATA_LIST : DataClassParent
{
    public OrderedDictionary<int, TUTORIAL_UI_DATA> dic = [];

    protected override void Load() => dic = TableReader.Read("TutorialUIData", (TUTORIAL_UI_DATA row) => row.id);
}

public partial class PLAY_DATA
{
    [Table(135)]
    public TUTORIAL_UI_DATA_LIST dataTutorialUI = new();
}
