using Vimra.Engine;

namespace Vimra.Game;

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
        if (button.objAniNew.OrNull()?.Get<Image>() is { } sign)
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
