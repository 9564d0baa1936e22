using Vimra.Engine;

namespace Vimra.Game;

/// <summary>A button that opens a list to choose one thing from. The list lies over the rest of the screen and closes beside it.</summary>
public sealed class UIDropDown : Component
{
    public ButtonObject btn;

    /// <summary>Lies behind the open list and closes it.</summary>
    public ButtonObject btnBack;
    public Rect rectList;
    public Node rectContent;

    /// <summary>The template of an entry.</summary>
    public ButtonObject entry;

    /// <summary>The player has chosen another entry.</summary>
    public readonly Signal<int> Change = new();

    /// <summary>The chosen entry; -1 for none.</summary>
    public int curSel { get; private set; } = -1;

    public bool IsOpen => rectList.Node.IsActive;

    /// <summary>Fills the list and chooses an entry without telling anyone.</summary>
    public void SetBtns(IReadOnlyList<string> captions, int selected = 0)
    {
        foreach (var old in btns)
            World.Destroy(old.Node);
        btns.Clear();
        for (int i = 0; i < captions.Count; i++)
            AddBtn(captions[i], i);
        Fit();
        Select(selected);
    }

    /// <summary>Chooses an entry as the player would.</summary>
    public void RefreshBtns(int value)
    {
        if (value == curSel)
            return;
        Select(value);
        Change.Tell(value);
    }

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
        if (IsOpen)
            return;
        rectList.Node.SetActive(true);
        btnBack.SetActive(true);
        // Screens draw their later parts over it. Closed, it lies below them again.
        place = Node.Order;
        Node.ToFront();
        BackKey.Add(UIPopupBase.PopupOrder, TakeBackKey);
    }

    public void ClickBack()
    {
        if (!IsOpen)
            return;
        rectList.Node.SetActive(false);
        btnBack.SetActive(false);
        Node.Order = place;
        BackKey.Remove(TakeBackKey);
    }

    protected override void OnCreated()
    {
        entry.SetActive(false);
        btn.btn.Click.Add(Click);
        btnBack.btn.Click.Add(ClickBack);
        rectList.Node.SetActive(false);
        btnBack.SetActive(false);
    }

    // A list never stays open over the next screen.
    protected override void OnDisabled() => ClickBack();

    const float Frame = 16;

    readonly List<ButtonObject> btns = [];
    int place;

    // The key closes the list before it leads back from the screen.
    bool TakeBackKey()
    {
        ClickBack();
        return true;
    }

    void Fit() => rectList.Height = btns.Count(static it => it.Node.IsActive) * entry.Rect.Height + Frame;

    void AddBtn(string caption, int index)
    {
        var made = Node.Copy(entry, rectContent);
        made.Name = $"{entry.Name}{index}";
        made.Rect.Width = rectContent.Rect.Width;
        made.txt!.Value = caption;
        made.btn.Click.Add(() =>
        {
            if (index == curSel)
                return;
            ClickBack();
            RefreshBtns(index);
        });
        made.SetActive(true);
        btns.Add(made);
    }

    void Select(int value)
    {
        curSel = value;
        for (int i = 0; i < btns.Count; i++)
            btns[i].txt!.Color = i == value ? Color.Accent : entry.txt!.Color;
        btn.txt!.Value = value >= 0 && value < btns.Count ? btns[value].txt!.Value : "";
    }
}
