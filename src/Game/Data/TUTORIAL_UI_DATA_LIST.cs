namespace Vimra.Game;

/// <summary>A frame with words, or a picture, that a guide puts around a thing on the screen.</summary>
public sealed class TUTORIAL_UI_DATA
{
    [Column("ID")]
    public int id;

    /// <summary>The path to the thing in the scene; empty if the step itself tells it.</summary>
    [Column("UIPosition")]
    public string uiPosition = "";

    // The frame; 0 by 0 is as large as the thing.
    [Column("UIPosition_X")]
    public float uiPositionX;

    [Column("UIPosition_Y")]
    public float uiPositionY;

    [Column("UIText_Direction")]
    public TutorialDescDir descDir;

    [Column("UIText_X")]
    public float uiTextX;

    [Column("UIText_Y")]
    public float uiTextY;

    [Column("Image_X")]
    public float uiImageX;

    [Column("Image_Y")]
    public float uiImageY;

    /// <summary>The picture, which takes the place of the frame.</summary>
    [Column("Image"), ZeroIsNone]
    public string image = "";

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
