using System.Diagnostics.CodeAnalysis;
using Vimra.Engine;

namespace Vimra.Game;

/// <summary>
/// The widget of a row in a <see cref="CellGrid"/>. While the table scrolls, it goes on to other rows. Parts that can be null are
/// missing in the rows of some pages.
/// </summary>
public sealed class CellRow : Component
{
    [AllowNull]
    public Node ring;

    [AllowNull]
    public Text txtNo;

    [AllowNull]
    public Image img;

    [AllowNull]
    public ButtonObject btnBackground;

    [AllowNull]
    public ButtonObject btnView;

    [AllowNull]
    public ButtonObject btnAI;
    public ButtonObject btnDelete;
    public Node rectItem;
    public UIToolInput cell;

    /// <summary>The row of the table; -1 for none.</summary>
    public int dataPos = -1;

    [NotCopied]
    public UIToolInput[] cells = [];
}
