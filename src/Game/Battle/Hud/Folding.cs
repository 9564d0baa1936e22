using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

/// <summary>Forms that fold flat to a line, which then shrinks away. They unfold the other way round.</summary>
static class Folding
{
    /// <summary>Unfolds a form, whatever it was doing.</summary>
    public static void Unfold(Node form)
    {
        Tween.Cancel(form);
        form.LocalScale = new(0, Thin, 1);
        Unfold(form, delay: 0);
    }

    /// <summary>Unfolds a form that will have been folded by then.</summary>
    public static void Unfold(Node form, float delay)
    {
        Tween.Value(form, 0, 1, FoldTime, form, setWidth, Ease.InOutQuart, delay);
        Tween.Value(form, Thin, 1, FoldTime, form, setThickness, Ease.InOutQuart, delay + SecondFold);
    }

    /// <summary>Shows a form unfolded, whatever it was doing.</summary>
    public static void UnfoldAtOnce(Node form)
    {
        Tween.Cancel(form);
        form.LocalScale = Vector3.One;
    }

    /// <returns>The last part of the folding.</returns>
    public static Tween Fold(Node form)
    {
        Tween.Cancel(form);
        Tween.Value(form, form.LocalScale.Y, Thin, FoldTime, form, setThickness, Ease.InOutQuart);
        return Tween.Value(form, form.LocalScale.X, 0, FoldTime, form, setWidth, Ease.InOutQuart, SecondFold);
    }

    /// <summary>Seconds in which a form changes its width, or its thickness.</summary>
    const float FoldTime = 0.3f;

    /// <summary>Seconds after which the second of these two changes begins.</summary>
    const float SecondFold = 0.2f;

    /// <summary>The vertical scale of a form while it is only a line.</summary>
    const float Thin = 0.05f;

    static readonly Action<Node, float> setWidth = static (it, value) =>
        it.LocalScale = it.LocalScale with { X = value };
    static readonly Action<Node, float> setThickness = static (it, value) =>
        it.LocalScale = it.LocalScale with { Y = value };
}
