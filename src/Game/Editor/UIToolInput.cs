using System.Diagnostics.CodeAnalysis;
using Vimra.Engine;

namespace Vimra.Game;

/// <summary>
/// A cell to type into: under the name of its column, or one of many in a row. A bright foot marks a change since the last save,
/// a red ring a text that the game can't read.
/// </summary>
public sealed class UIToolInput : Component
{
    [AllowNull]
    public Text desc;

    [AllowNull]
    public InputFocus input;

    [AllowNull]
    public Image imgImput;

    /// <summary>Takes what has been typed, and returns whether it makes sense.</summary>
    public Func<UIToolInput, bool>? fncChange;

    /// <summary>The column of the table that the cell shows.</summary>
    public int Column { get; set; }

    public string Value => input.Value;

    /// <summary>
    /// Shows a cell of a row, without calling <see cref="fncChange"/>. If the user was typing into another cell here, that is over.
    /// </summary>
    public void Fill(List<string> row, string text, bool isEdited = false, bool isWrong = false)
    {
        if (input.HasFocus && (input.Value != text || shown != (row, Column)))
            input.Leave();
        shown = (row, Column);
        input.SetQuietly(text);
        imgImput.SetActive(isEdited);
        if (input.Get<InputLook>() is { } look && look.IsWrong != isWrong)
            look.IsWrong = isWrong;
    }

    /// <summary>Gives the cell the place, the width and the name of a column.</summary>
    /// <param name="template">The cell from which this one was copied. Both lie at the same height.</param>
    public void ShowColumn(ColumnPlace place, UIToolInput template)
    {
        Column = place.Column;
        Rect.Width = place.Width;
        Rect.Anchored = template.Rect.Anchored with { X = place.Left + Rect.Pivot.X * place.Width };
        desc.Value = place.Name;
    }

    /// <summary>Takes the marks of changes from all cells of a panel, because these have been saved.</summary>
    public static void Unmark(Component panel)
    {
        foreach (var it in panel.Node.GetAllBelow<UIToolInput>())
            it.imgImput.SetActive(false);
    }

    /// <summary>Where the Tab key goes: on to the next cell, or back with Shift.</summary>
    public static int TabWay => Input.IsHeld(Key.LeftShift) || Input.IsHeld(Key.RightShift) ? -1 : 1;

    /// <summary>Moves the focus from one of these cells to the next, for the Tab key.</summary>
    public static void TabOn(IEnumerable<UIToolInput> cells)
    {
        UIToolInput[] shown = [.. cells.Where(static it => it.IsShown)];
        int at = Array.FindIndex(shown, static it => it.input.HasFocus);
        if (at >= 0)
            shown[(at + TabWay + shown.Length) % shown.Length].input.Focus();
    }

    protected override void OnCreated()
    {
        if (input == null)
            return;
        input.Change.Add(UpdateValue);
        input.FocusGained.Add(() => before = (input.Value, imgImput.Node.IsActive));
        input.FocusLost.Add(() =>
        {
            // Escape takes back what has been typed.
            if (!Input.WasPressed(Key.Escape))
                return;
            input.Value = before.Text;
            imgImput.SetActive(before.IsEdited);
        });
    }

    // The cell as it was when the user began to type.
    (string Text, bool IsEdited) before = ("", false);

    // The place in the table that the cell shows.
    (List<string>? Row, int Column) shown;

    void UpdateValue(string text)
    {
        bool isGood = fncChange?.Invoke(this) != false;
        imgImput.SetActive(true);
        input.MarkWrong(!isGood);
    }
}
