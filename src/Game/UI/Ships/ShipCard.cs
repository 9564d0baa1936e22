using Vimra.Engine;

namespace Vimra.Game;

/// <summary>The base of all cards of ships: the ship in its paint, its grade, class, name and level.</summary>
[Pooled]
public abstract class ShipCard : Component
{
    /// <summary>Takes the clicks; hidden if the thing that the card lies on takes them.</summary>
    public ButtonObject btn;
    public Node objLayout;
    public Image imgFrame;
    public Image? imgGrade;
    public Image? objClass;

    /// <summary>The mark of side and era.</summary>
    public Image? imgSide;
    public Text? txtName;

    /// <summary>Tells how many of the ship's places for boost cards are filled.</summary>
    public Image? objBoostIcon;
    public bool IS_BOOST_ICON;

    /// <summary>The ship on the card; null before the first one, and for an unknown id.</summary>
    public SHIP_DATA? shipdata { get; private set; }

    /// <summary>Takes the colours off a ship that is out of reach.</summary>
    public void SetGrayMaterial(bool isGray)
    {
        var material = isGray ? Material.Grey : null;
        Picture.Material = imgFrame.Material = material;
        objClass.OrNull()?.Material = material;
        imgSide.OrNull()?.Material = material;
    }

    protected abstract Image Picture { get; }

    /// <summary>Draws the parts that all cards have. Returns false if there is no such ship; the card is empty then.</summary>
    /// <param name="own">The owner's data of the ship; null for a ship that nobody has yet.</param>
    /// <param name="isOriginal">Whether to show the paint that the ship comes with, not its owner's.</param>
    protected bool Draw(int id, P_ShipData? own, bool isOriginal)
    {
        var data = PLAY_DATA.ins;
        shipdata = data.dataShip.dic.GetValueOrDefault(id);
        objLayout.SetActive(shipdata is not null);
        if (shipdata is not { } ship)
            return false;
        int grade = Math.Clamp(ship.Grade, 1, CDefine.MaxGrade);
        imgFrame.SpriteName = frames[grade];
        if (imgGrade.OrNull() is { } pips)
        {
            pips.SpriteName = gradePips[grade];
            pips.Color = ShipRarity.ColorOf(ship);
            pips.SetNativeSize();
        }
        string paint = isOriginal || own is null ? "" : data.dataShip.GetShipIcon(Utility.ToId(own.Decal));
        Picture.SpriteName = paint.Length > 0 ? paint : data.dataShip.GetShipOriginalIcon(ship.ShipGroupId);
        objClass.OrNull()?.SpriteName = Utility.GetShipClassSmallIcon(ship.Class);
        var mark = UIModelThumbs.Current?.GetSpriteCardSideMark(ship.Era_Type, ship.type_side, isSmall: true);
        imgSide.OrNull()?.Sprite = mark;
        txtName.OrNull()?.Value = ship.ShipName;
        string cards = data.shipBoostCardCheck.GetShipBoostSlotIconName(ship, own);
        objBoostIcon.OrNull()?.SetActive(IS_BOOST_ICON && own is not null && cards.Length > 0);
        objBoostIcon.OrNull()?.SpriteName = cards;
        SetGrayMaterial(false);
        return true;
    }

    /// <summary>"Level 18"; nothing for a ship without a level.</summary>
    public static string LevelOf(P_ShipData? own)
    {
        if (own is not { Level: > 0 and var level })
            return "";
        string words = Text.Strings("SM_Level");
        if (words != levelWords)
            levels.Clear();
        levelWords = words;
        return levels.TryGetValue(level, out string? known) ? known : levels[level] = Utility.Fill(words, level);
    }

    // Lists draw their cards again and again while they scroll, so names are made once. The index is the grade.
    static readonly string[] frames =
    [
        .. Enumerable.Range(0, CDefine.MaxGrade + 1).Select(static it => $"grade-card-{it}"),
    ];
    static readonly string[] gradePips =
    [
        .. Enumerable.Range(0, CDefine.MaxGrade + 1).Select(static it => $"pips-{it}"),
    ];

    // The words for each level, and the text from which they were made: another language has its own.
    static readonly Dictionary<int, string> levels = [];
    static string levelWords = "";
}
