using System.Numerics;

namespace Vimra.Engine;

// The values that a tween can move. Each kind reads the value at the start, and then writes values on the way to the end.
public readonly partial struct Tween
{
    /// <summary>A free value, handed to <paramref name="step"/> each frame.</summary>
    public static Tween Value(
        Node on,
        float from,
        float to,
        float seconds,
        Action<float> step,
        Ease ease = Ease.Linear,
        float delay = 0,
        Action? done = null
    ) => Start(on, value, new Vector4(to), seconds, ease, delay, done, step: step, from: new Vector4(from));

    /// <summary>A free value for a static method, which also gets <paramref name="with"/>. This causes no garbage.</summary>
    public static Tween Value<T>(
        Node on,
        float from,
        float to,
        float seconds,
        T with,
        Action<T, float> step,
        Ease ease = Ease.Linear,
        float delay = 0
    )
        where T : class =>
        Start(on, WithArgument<T>.Value, new Vector4(to), seconds, ease, delay, null, with, step, new Vector4(from));

    /// <summary>The local position.</summary>
    public static Tween Move(
        Node on,
        Vector3 to,
        float seconds,
        Ease ease = Ease.Linear,
        float delay = 0,
        Action? done = null
    ) => Start(on, place, new Vector4(to, 0), seconds, ease, delay, done);

    /// <summary>The local x alone, so that other tweens can move y and z.</summary>
    public static Tween X(
        Node on,
        float to,
        float seconds,
        Ease ease = Ease.Linear,
        float delay = 0,
        Action? done = null
    ) => Start(on, x, new Vector4(to), seconds, ease, delay, done);

    public static Tween Y(
        Node on,
        float to,
        float seconds,
        Ease ease = Ease.Linear,
        float delay = 0,
        Action? done = null
    ) => Start(on, y, new Vector4(to), seconds, ease, delay, done);

    public static Tween Z(
        Node on,
        float to,
        float seconds,
        Ease ease = Ease.Linear,
        float delay = 0,
        Action? done = null
    ) => Start(on, z, new Vector4(to), seconds, ease, delay, done);

    /// <summary>The position on the canvas, measured from the anchors.</summary>
    public static Tween Anchored(
        Node on,
        Vector2 to,
        float seconds,
        Ease ease = Ease.Linear,
        float delay = 0,
        Action? done = null
    ) => Start(on, anchored, new Vector4(to, 0, 0), seconds, ease, delay, done);

    /// <summary>The size of the rectangle on the canvas.</summary>
    public static Tween Size(
        Node on,
        Vector2 to,
        float seconds,
        Ease ease = Ease.Linear,
        float delay = 0,
        Action? done = null
    ) => Start(on, size, new Vector4(to, 0, 0), seconds, ease, delay, done);

    public static Tween Scale(
        Node on,
        Vector3 to,
        float seconds,
        Ease ease = Ease.Linear,
        float delay = 0,
        Action? done = null
    ) => Start(on, scale, new Vector4(to, 0), seconds, ease, delay, done);

    public static Tween Scale(
        Node on,
        float to,
        float seconds,
        Ease ease = Ease.Linear,
        float delay = 0,
        Action? done = null
    ) => Scale(on, new Vector3(to), seconds, ease, delay, done);

    /// <summary>The local Euler angles, each the short way round.</summary>
    public static Tween Rotate(
        Node on,
        Vector3 to,
        float seconds,
        Ease ease = Ease.Linear,
        float delay = 0,
        Action? done = null
    ) => Start(on, angles, new Vector4(to, 0), seconds, ease, delay, done);

    /// <summary>A turn about a local axis. More than 360 degrees turn the node several times.</summary>
    public static Tween Spin(
        Node on,
        Vector3 axis,
        float degrees,
        float seconds,
        Ease ease = Ease.Linear,
        float delay = 0,
        Action? done = null
    ) => Start(on, spin, new Vector4(Vector3.Normalize(axis), degrees), seconds, ease, delay, done);

    /// <summary>The opacity of a node: that of its group, else that of its first picture or text.</summary>
    public static Tween Alpha(
        Node on,
        float to,
        float seconds,
        Ease ease = Ease.Linear,
        float delay = 0,
        Action? done = null
    ) => Start(on, alpha, new Vector4(to), seconds, ease, delay, done, FadeOf(on));

    /// <summary>The opacity of one component.</summary>
    public static Tween Alpha(
        Component on,
        float to,
        float seconds,
        Ease ease = Ease.Linear,
        float delay = 0,
        Action? done = null
    ) => Start(on, alpha, new Vector4(to), seconds, ease, delay, done, on as IFades ?? FadeOf(on));

    public static Tween Color(
        Component on,
        Color to,
        float seconds,
        Ease ease = Ease.Linear,
        float delay = 0,
        Action? done = null
    ) => Start(on, color, to.ToVector(), seconds, ease, delay, done, on as IColored);

    static readonly TweenKind value = new(static it => it.From, static (it, now) => ((Action<float>)it.Step!)(now.X));

    static class WithArgument<T>
        where T : class
    {
        public static readonly TweenKind Value = new(
            static it => it.From,
            static (it, now) => ((Action<T, float>)it.Step!)((T)it.Target!, now.X)
        );
    }

    static readonly TweenKind place = new(
        static it => new Vector4(it.Owner.LocalPosition, 0),
        static (it, now) => it.Owner.LocalPosition = now.AsVector3()
    );

    static readonly TweenKind x = new(
        static it => new Vector4(it.Owner.LocalPosition.X),
        static (it, now) => it.Owner.LocalPosition = it.Owner.LocalPosition with { X = now.X }
    );

    static readonly TweenKind y = new(
        static it => new Vector4(it.Owner.LocalPosition.Y),
        static (it, now) => it.Owner.LocalPosition = it.Owner.LocalPosition with { Y = now.X }
    );

    static readonly TweenKind z = new(
        static it => new Vector4(it.Owner.LocalPosition.Z),
        static (it, now) => it.Owner.LocalPosition = it.Owner.LocalPosition with { Z = now.X }
    );

    static readonly TweenKind anchored = new(
        static it => new Vector4(it.Owner.Rect.Anchored, 0, 0),
        static (it, now) => it.Owner.Rect.Anchored = now.AsVector2()
    );

    static readonly TweenKind size = new(
        static it => new Vector4(it.Owner.Rect.Size, 0, 0),
        static (it, now) => it.Owner.Rect.Size = now.AsVector2()
    );

    static readonly TweenKind scale = new(
        static it => new Vector4(it.Owner.LocalScale, 0),
        static (it, now) => it.Owner.LocalScale = now.AsVector3()
    );

    static readonly TweenKind angles = new(
        static it =>
        {
            // The end is moved by whole turns to where the short way leads.
            var from = it.Owner.LocalEuler;
            it.To = new Vector4(
                from.X + Rotations.Short(from.X, it.To.X),
                from.Y + Rotations.Short(from.Y, it.To.Y),
                from.Z + Rotations.Short(from.Z, it.To.Z),
                0
            );
            return new Vector4(from, 0);
        },
        static (it, now) => it.Owner.LocalEuler = now.AsVector3()
    );

    static readonly TweenKind spin = new(
        static it =>
        {
            it.Turned = it.Owner.LocalRotation;
            return default;
        },
        static (it, now) => it.Owner.LocalRotation = it.Turned * Rotations.About(it.To.AsVector3(), now.W)
    );

    static readonly TweenKind alpha = new(
        static it => new Vector4((it.Target as IFades)?.Alpha ?? 1),
        static (it, now) => (it.Target as IFades)?.Alpha = now.X
    );

    static readonly TweenKind color = new(
        static it => (it.Target as IColored)?.Color.ToVector() ?? Vector4.One,
        static (it, now) => (it.Target as IColored)?.Color = new Color(now.X, now.Y, now.Z, now.W)
    );

    /// <summary>The component whose opacity is that of the node: its group, else its first picture or text.</summary>
    internal static IFades? FadeOf(Node on)
    {
        IFades? found = null;
        foreach (var it in on.Components)
            // Pictures and texts have a colour, a group hasn't.
            if (it is IFades fades && (found is null || it is not IColored))
                found = fades;
        return found;
    }
}
