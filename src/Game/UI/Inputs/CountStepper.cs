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
            value = InRange(value);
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
        btnMax.OrNull()?.btn.Click.Add(() => CountBy(int.MaxValue));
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

    // Seconds for which a button is held until it counts on once, and from then until it goes on without a pause.
    const float HoldSeconds = 0.5f;
    const float PauseSeconds = 0.2f;

    // Seconds from one step of a held button to the next, however many frames the screen shows.
    const float Beat = 1 / 60f;

    // The steps grow, each a little larger than the one before: 2, 2, 3, 3 and then always 4.
    const float FirstStep = 2;
    const float StepGrowth = 0.5f;
    const float LargestStep = 4;

    [Copied]
    int count = 1;
    Routine? holding;

    /// <summary>Whether the held button has counted already, so that letting go is no click.</summary>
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
            Count = InRange(typed);
        else
            Write();
    }

    /// <summary>Counts as far as the limits allow, and tells a press that can't count at all.</summary>
    void CountBy(int step)
    {
        if (step > 0 ? count < Max : count > Min)
            Add(step);
        else
            Refused.Emit(Math.Sign(step));
    }

    // Added as a long, so that a number near the highest int can't overflow.
    void Add(long step) => Count = InRange(count + step);

    int InRange(long number) => (int)Math.Clamp(number, Min, Math.Max(Min, Max));

    /// <param name="direction">-1 for the button that counts down, 1 for the other one.</param>
    void Listen(ButtonObject button, int direction)
    {
        button.fncPress = down =>
        {
            StopRoutine(holding);
            if (!down)
                return;
            hasRepeated = false;
            holding = StartRoutine(Repeat(direction));
        };
        button.btn.Click.Add(() =>
        {
            if (!hasRepeated)
                CountBy(direction);
        });
    }

    // Slowly at first, so that a long press doesn't go too far at once.
    IEnumerator<Wait> Repeat(int direction)
    {
        yield return Wait.Seconds(HoldSeconds);
        hasRepeated = true;
        Add(direction);
        yield return Wait.Seconds(PauseSeconds);
        float step = FirstStep,
            due = 0;
        while (true)
        {
            int more = 0;
            for (due += Time.Delta; due >= Beat; due -= Beat)
            {
                more += (int)step;
                step = MathF.Min(step + StepGrowth, LargestStep);
            }
            Add(direction * more);
            yield return Wait.Frame;
        }
    }
}
