using Vimra.Engine;

namespace Vimra.Game;

/// <summary>What all buttons of the kit share: the ground darkens under the finger, and a button that is off stands back.</summary>
[Needs(typeof(Group))]
public sealed class ButtonLook : Component
{
    /// <summary>The ground; the picture on the button's own node when none is named.</summary>
    public Image? ground;

    const float PressedShade = 0.86f;
    const float OffAlpha = 0.4f;

    Button button;
    Group group;
    bool isOff;

    protected override void OnCreated()
    {
        button = Get<Button>()!;
        group = Get<Group>()!;
        ground = ground.OrNull() ?? Get<Image>();
        button.Press.Add(down =>
        {
            if (ground.OrNull() is { } picture)
                picture.Shade = down ? PressedShade : 1;
        });
    }

    protected override void OnLateUpdate()
    {
        bool off = !button.IsInteractable;
        if (off == isOff)
            return;
        isOff = off;
        group.Alpha = off ? OffAlpha : 1;
    }
}

/// <summary>On or off, with a picture for each.</summary>
[Needs(typeof(Button))]
public sealed class Switch : Component
{
    public Node on;
    public Node off;

    /// <summary>The new state, after the player has changed it.</summary>
    public readonly Signal<bool> Change = new();

    public bool IsOn
    {
        get => isOn;
        set
        {
            isOn = value;
            Show();
        }
    }

    protected override void OnCreated()
    {
        Get<Button>()!
            .Click.Add(() =>
            {
                IsOn = !isOn;
                Change.Tell(isOn);
            });
        Show();
    }

    [Copied]
    bool isOn;

    void Show()
    {
        on.OrNull()?.SetActive(isOn);
        off.OrNull()?.SetActive(!isOn);
    }
}

/// <summary>A number between two buttons that count it down and up; held, they go on faster and faster.</summary>
public sealed class CountStepper : Component
{
    public ButtonObject btnMinus;
    public ButtonObject btnPlus;
    public Text txtCount;
    public int Min = 1;
    public int Max = 99;

    public readonly Signal<int> Change = new();

    public int Count
    {
        get => count;
        set
        {
            value = Math.Clamp(value, Min, Math.Max(Min, Max));
            bool changed = count != value;
            count = value;
            // A file sets it before the parts stand.
            if (txtCount == null)
                return;
            txtCount.Value = count.ToString("#,0");
            // At an end the sign stands back, and still gives way under the finger.
            SetSign(btnMinus, count > Min);
            SetSign(btnPlus, count < Max);
            if (changed)
                Change.Tell(count);
        }
    }

    protected override void OnCreated()
    {
        btnMinus.fncPress = down => Hold(down, -1);
        btnPlus.fncPress = down => Hold(down, 1);
        Count = count;
    }

    [Copied]
    int count = 1;
    Routine? holding;

    static void SetSign(ButtonObject button, bool counts)
    {
        if (button.GetBelow<Image>() is not null && button.objAniNew.OrNull()?.Get<Image>() is { } sign)
            sign.Color = Values.FindColor(counts ? "paper" : "dim") ?? Color.White;
    }

    void Hold(bool down, int step)
    {
        StopRoutine(holding);
        if (down)
            holding = StartRoutine(Repeat(step));
    }

    IEnumerator<Wait> Repeat(int step)
    {
        for (float wait = 0.45f; ; wait = MathF.Max(0.03f, wait * 0.8f))
        {
            Count += step;
            yield return Wait.Seconds(wait);
        }
    }
}
