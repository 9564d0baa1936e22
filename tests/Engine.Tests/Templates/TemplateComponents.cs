/*
 * Gives the template tests components whose fields cover plain values, arrays, holders, optional
 * fields and scene singletons. TemplateTest registers the types of this assembly and the XML names
 * them, so renaming a class, field or method here breaks the XML of the tests. The methods of Shop
 * write to Log which listener was called and with what.
 */
using System.Numerics;

namespace Vimra.Engine.Tests;

// Components with all kinds of fields and listeners, which the templates of tests are made of.

public enum Side
{
    Light,
    Dark,
}

public sealed class Shop : Component
{
    public int amount;
    public string title = "";
    public Side side;
    public Vector3 place;
    public Text txtTitle = null!;
    public Row[] rows = null!;
    public Node objPrice = null!;
    public Rect rectPrice = null!;
    public PictureHolder holder = null!;
    public Node obj = null!;
    public Button? maybe;
    public List<string> Log = [];

    /// <summary>
    /// Files name these methods in their click and change values, and private ones are found too.
    /// </summary>
    void Slid(float value) => Log.Add($"slid {value}");

    void Open(Row row) => Log.Add($"opened {row.Name}");

    void Send(Button sender) => Log.Add($"sent by {sender.Name}");

    public void Pick(int number) => Log.Add($"picked {number}");
}

public sealed class Row : Component
{
    public Image icon = null!;
}

[Pooled]
public sealed class Cell : Component
{
    public Image icon = null!;
    public Row? byCode;

    [NotCopied]
    public Row user = null!;
}

[Holder]
public sealed class PictureHolder : Component
{
    public Image img = null!;
}

public sealed class Lobby : Component
{
    public First first = null!;
    public Second second = null!;
    public Late late = null!;
}

[SceneSingleton]
public sealed class First : Component
{
    public Second second = null!;
}

[SceneSingleton]
public sealed class Second : Component;

[SceneSingleton]
public sealed class Late : Component
{
    public Text txtTitle;
    public Late self;
}
