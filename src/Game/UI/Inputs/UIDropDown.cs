using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

/// <summary>
/// A button that opens a list to choose one entry from. The list lies over the whole screen, and a press beside it closes it.
/// </summary>
public sealed class UIDropDown : Component
{
    public ButtonObject btn;

    /// <summary>Shown while the list is open.</summary>
    public Rect rectList;

    /// <summary>A button behind the entries, as large as the screen, which closes the list.</summary>
    public ButtonObject btnBack;

    /// <summary>Scrolls the entries if the screen has no room for all.</summary>
    public ScrollView scroll;
    public Node rectContent;

    /// <summary>The template of an entry. Its highlight marks the chosen one.</summary>
    public ButtonObject entry;

    /// <summary>Told with the entry that the player has chosen.</summary>
    public readonly Signal<int> Change = new();

    /// <summary>The chosen entry; -1 for none.</summary>
    public int curSel { get; private set; } = -1;

    public bool IsOpen => rectList.Node.IsActive;

    /// <summary>Replaces all entries by system texts, and chooses one without telling anyone.</summary>
    /// <param name="value">The keys of the texts.</param>
    public void AddBtn(IReadOnlyList<string> value, int selected = 0)
    {
        ClickBack();
        foreach (var old in btns)
            World.Destroy(old.Node);
        btns.Clear();
        foreach (string key in value)
            AddBtn(Text.Strings(key));
        Select(Math.Min(selected, btns.Count - 1));
    }

    /// <summary>Adds an entry behind the others.</summary>
    /// <param name="value">The text itself, not a key; an empty one adds nothing.</param>
    public void AddBtn(string value)
    {
        if (value.Length == 0)
            return;
        int index = btns.Count;
        var made = Node.Copy(entry, rectContent);
        made.Name = $"{entry.Name}{index}";
        made.txt!.Value = value;
        made.btn.Click.Add(() =>
        {
            if (index == curSel)
                return;
            ClickBack();
            RefreshBtns(index);
        });
        made.SetActive(true);
        btns.Add(made);
        Fit();
    }

    /// <summary>Chooses an entry as the player would.</summary>
    public void RefreshBtns(int value)
    {
        if (value != curSel)
            RefreshVimraBtns(value);
    }

    /// <summary>Chooses an entry as the player would, and tells it even if it was chosen before.</summary>
    public void RefreshVimraBtns(int value)
    {
        Select(value);
        Change.Emit(value);
    }

    /// <summary>Chooses an entry without telling anyone.</summary>
    public void Select(int value)
    {
        curSel = value;
        RefreshBtns();
        btn.txt!.Value = value >= 0 && value < btns.Count ? btns[value].txt!.Value : "";
    }

    /// <summary>Marks the chosen entry.</summary>
    public void RefreshBtns() => Mark(curSel);

    /// <summary>Takes the mark off, for a screen that shows something else for now; the entry stays chosen.</summary>
    public void RefsetBtn() => Mark(-1);

    /// <summary>Hides an entry that makes no sense now, or shows it again.</summary>
    public void SetActive(int value, bool isActive)
    {
        if (value < 0 || value >= btns.Count)
            return;
        btns[value].SetActive(isActive);
        Fit();
    }

    public void Click()
    {
        if (IsOpen || !btns.Exists(static it => it.Node.IsActive))
            return;
        // The list hangs on the canvas while it is open, because a sheet that is still opening would shrink it.
        rectList.Node.SetParent(GetAbove<Canvas>()!.Node, keepPlace: false);
        rectList.Node.SetActive(true);
        Fit();
        ShowChosen();
    }

    public void ClickBack()
    {
        if (!IsOpen)
            return;
        rectList.Node.SetActive(false);
        rectList.Node.SetParent(Node, keepPlace: false);
    }

    protected override void OnCreated()
    {
        entry.SetActive(false);
        btn.btn.Click.Add(Click);
        btnBack.btn.Click.Add(ClickBack);
        rectList.Node.SetActive(false);
    }

    // A list never stays open over the next screen.
    protected override void OnDisabled() => ClickBack();

    // The height of the list above and below its entries together.
    const float FrameHeight = 16;

    // The least distance of the list from the button and from the edge of the screen.
    const float Gap = 8;

    readonly List<ButtonObject> btns = [];

    /// <summary>
    /// Makes the list as high as its entries, if there is room, and places it below the button, or above if it doesn't fit below.
    /// </summary>
    void Fit()
    {
        float end = Canvas.DesignSize.Y / 2 - Gap;
        var button = Canvas.AreaOf(Rect);
        float below = end + button.Y - Gap,
            above = end - button.Top - Gap;
        float height = MathF.Min(EntriesHeight(btns.Count) + FrameHeight, MathF.Max(below, above));
        float top = height <= below ? button.Y - Gap : button.Top + Gap + height;
        rectList.Size = new Vector2(Rect.Width, height);
        rectList.Node.Position = new Vector3(button.Middle.X, top, rectList.Node.Position.Z);
    }

    /// <summary>Scrolls the chosen entry to the middle, as far as the list goes.</summary>
    void ShowChosen()
    {
        float seen = scroll.Rect.Height,
            middle = EntriesHeight(curSel) + (entry.Rect.Height - seen) / 2,
            way = MathF.Max(0, EntriesHeight(btns.Count) - seen);
        scroll.Offset = new Vector2(0, Math.Clamp(middle, 0, way));
    }

    /// <summary>The height of the first entries together. Hidden ones don't count.</summary>
    float EntriesHeight(int count) => btns.Take(count).Count(static it => it.Node.IsActive) * entry.Rect.Height;

    void Mark(int value)
    {
        for (int i = 0; i < btns.Count; i++)
        {
            btns[i].txt!.Color = i == value ? Color.Accent : entry.txt!.Color;
            btns[i].objAni.OrNull()?.SetActive(i == value);
        }
    }
}
