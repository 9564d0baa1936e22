using System.Globalization;
using Vimra.Engine;

namespace Vimra.Game;

/// <summary>
/// A number between two buttons that count it down and up; held, they go on faster and faster. It can also be typed, or set by a
/// slider.
/// </summary>
public sealed class CountStepper : Component
{
    public ButtonObject btnMinus;
    public ButtonObject btnPlus;

    /// <summary>Sets the highest number.</summary>
    public ButtonObject? btnMax;

    /// <summary>Shows the number; <see cref="input"/> takes it too.</summary>
    public Text? txtCount;
    public InputField? input;
    public Slider? slider;
    public int Min = 1;
    public int Max = 99;

    public readonly Signal<int> Change = new();

    /// <summary>Told when a press can't count any further: -1 for down, 1 for up.</summary>
    public readonly Signal<int> Refused = new();

    public int Count
    {
        get => count;
        set
        {
            value = Math.Clamp(value, Min, Math.Max(Min, Max));
            bool changed = count != value;
            count = value;
            // A screen's file sets the count before the buttons are there.
            if (btnMinus == null)
                return;
            Write();
            // At the lowest or highest number the buttons are dim, but still take presses.
            SetSign(btnMinus, count > Min);
            SetSign(btnPlus, count < Max);
            btnMax.OrNull()?.Get<ButtonLook>()?.IsClosed = count >= Max;
            if (changed)
                Change.Emit(count);
        }
    }

    /// <summary>Sets the limits and the number, and tells one change at most.</summary>
    public void SetRange(int min, int max, int number)
    {
        Min = min;
        Max = max;
        Count = number;
    }

    protected override void OnCreated()
    {
        Listen(btnMinus, -1);
        Listen(btnPlus, 1);
        btnMax.OrNull()?.btn.Click.Add(() => Go(1, (long)Max - count));
        input.OrNull()?.EditEnd.Add(Type);
        slider
            .OrNull()
            ?.Change.Add(it =>
            {
                if (!isWriting)
                    Count = (int)it;
            });
        Count = count;
    }

    // Seconds from one step of a held button to the next, however many frames the screen shows.
    const float Beat = 1 / 60f;

    [Copied]
    int count = 1;
    Routine? holding;
    bool hasRepeated;

    // Set while the slider follows the number. It may be coarser, so its value must not change the number.
    bool isWriting;

    static void SetSign(ButtonObject button, bool counts)
    {
        if (button.objAniNew.OrNull()?.Get<Image>() is { } sign)
            sign.Color = Color.Named(counts ? "paper" : "dim");
    }

    void Write()
    {
        txtCount.OrNull()?.Value = count.ToString("#,0");
        input.OrNull()?.SetQuietly($"{count}");
        isWriting = true;
        // If there is only one number to choose, the slider is full.
        slider.OrNull()?.SetRange(Max > Min ? Min : Min - 1, Max, count);
        isWriting = false;
    }

    /// <summary>Takes over a typed number, within the limits. Any other text is undone.</summary>
    void Type(string text)
    {
        if (long.TryParse(text, NumberStyles.Integer, CultureInfo.InvariantCulture, out long typed))
            Count = (int)Math.Clamp(typed, Min, Math.Max(Min, Max));
        else
            Write();
    }

    void Go(int way, long more)
    {
        if (way > 0 ? count < Max : count > Min)
            Add(more);
        else
            Refused.Emit(way);
    }

    // Added as a long, so that a number near the highest int can't overflow.
    void Add(long more) => Count = (int)Math.Clamp(count + more, Min, Math.Max(Min, Max));

    void Listen(ButtonObject button, int way)
    {
        button.fncPress = down =>
        {
            StopRoutine(holding);
            if (!down)
                return;
            hasRepeated = false;
            holding = StartRoutine(Repeat(way));
        };
        button.btn.Click.Add(() =>
        {
            if (!hasRepeated)
                Go(way, way);
        });
    }

    // Slowly at first, so that a long press doesn't go too far at once; then in larger and larger steps: 2, 2, 3, 3 …
    IEnumerator<Wait> Repeat(int way)
    {
        yield return Wait.Seconds(0.5f);
        hasRepeated = true;
        Add(way);
        yield return Wait.Seconds(0.2f);
        float step = 2,
            due = 0;
        while (true)
        {
            int more = 0;
            for (due += Time.Delta; due >= Beat; due -= Beat)
            {
                more += (int)step;
                step = MathF.Min(step + 0.5f, 4);
            }
            Add(way * more);
            yield return Wait.Frame;
        }
    }
}
