using System.Numerics;

namespace Vimra.Engine;

/// <summary>A value between two ends, shown by a fill and a knob, and set by pressing or dragging.</summary>
public sealed class Slider : Component, IPressed, IDragged
{
    /// <summary>Tells the new value whenever it has changed, also by code.</summary>
    public readonly Signal<float> Change = new();

    /// <summary>A rectangle whose right anchor follows the value.</summary>
    public Node? Fill;

    /// <summary>A node whose anchors follow the value.</summary>
    public Node? Knob;

    public float Min
    {
        get => min;
        set => SetRange(value, max, this.value);
    }

    public float Max
    {
        get => max;
        set => SetRange(min, value, this.value);
    }

    public float Value
    {
        get => value;
        set => SetRange(min, max, value);
    }

    /// <summary>Whether the value is rounded to whole numbers.</summary>
    public bool IsWhole
    {
        get => whole;
        set
        {
            whole = value;
            SetRange(min, max, this.value);
        }
    }

    /// <summary>The value as a share of the way from Min to Max, 0 to 1.</summary>
    public float Share
    {
        get => max > min ? (value - min) / (max - min) : 0;
        set => Value = min + (max - min) * value;
    }

    /// <summary>Whether presses and drags change the value.</summary>
    public bool IsInteractable = true;

    /// <summary>Sets all three at once, with one report at most.</summary>
    public void SetRange(float min, float max, float value)
    {
        (this.min, this.max) = (min, max);
        float before = this.value;
        SetQuietly(value);
        if (this.value != before)
            Change.Emit(this.value);
    }

    /// <summary>Sets the value without a report.</summary>
    public void SetQuietly(float value)
    {
        this.value = Math.Clamp(whole ? MathF.Round(value) : value, min, Math.Max(min, max));
        Show();
    }

    protected internal override void OnCreated() => Show();

    [Copied]
    float min;

    [Copied]
    float max = 1;

    [Copied]
    float value;

    [Copied]
    bool whole;

    /// <summary>Brings the fill and the knob to the value.</summary>
    void Show()
    {
        if (Fill.IsAlive())
            Fill.Rect.AnchorMax = Fill.Rect.AnchorMax with { X = Share };
        if (!Knob.IsAlive())
            return;
        Knob.Rect.AnchorMin = Knob.Rect.AnchorMin with { X = Share };
        Knob.Rect.AnchorMax = Knob.Rect.AnchorMax with { X = Share };
    }

    /// <summary>Sets the value that lies under the pointer.</summary>
    void Follow(Press press)
    {
        if (!IsInteractable)
            return;
        var area = Rect.Area;
        var local = Canvas.ToLocal(Node, Canvas.ToScreen(press.Point));
        Share = Math.Clamp((local.X - area.X) / Math.Max(1, area.Width), 0, 1);
    }

    /// <summary>In a list a press may still become a drag that scrolls it, so the value waits for the release.</summary>
    bool IsInList => GetAbove<ScrollView>() is not null;

    void IPressed.Pressed(Press press)
    {
        if (!IsInList)
            Follow(press);
    }

    void IPressed.Released(Press press) { }

    void IPressed.Clicked(Press press)
    {
        // Elsewhere the value has been read by now: a finger that slips as it is lifted must not change it.
        if (IsInList)
            Follow(press);
    }

    /// <summary>The slider takes drags along its own length, also if it has been rotated.</summary>
    bool IDragged.Wants(Vector2 way)
    {
        ref readonly var m = ref Node.Matrix;
        return MathF.Abs(way.X * m.M11 + way.Y * m.M12) >= MathF.Abs(way.X * m.M21 + way.Y * m.M22);
    }

    void IDragged.DragStarted(Press press) => Follow(press);

    void IDragged.Dragged(Press press) => Follow(press);

    void IDragged.DragEnded(Press press) { }
}
