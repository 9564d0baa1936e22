using System.Numerics;

namespace Vimra.Engine;

// What can be moved. Each kind reads where its owner stands and brings it to a value in between.
public sealed partial class Tween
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
    ) =>
        Start(
            new Tween(on, value, new Vector4(to), seconds, ease, delay, done)
            {
                from = new Vector4(from),
                fromIsGiven = true,
                step = step,
            }
        );

    /// <summary>The local position.</summary>
    public static Tween Move(
        Node on,
        Vector3 to,
        float seconds,
        Ease ease = Ease.Linear,
        float delay = 0,
        Action? done = null
    ) => Start(new Tween(on, place, new Vector4(to, 0), seconds, ease, delay, done));

    /// <summary>The local x alone.</summary>
    public static Tween X(
        Node on,
        float to,
        float seconds,
        Ease ease = Ease.Linear,
        float delay = 0,
        Action? done = null
    ) => Start(new Tween(on, x, new Vector4(to), seconds, ease, delay, done));

    public static Tween Y(
        Node on,
        float to,
        float seconds,
        Ease ease = Ease.Linear,
        float delay = 0,
        Action? done = null
    ) => Start(new Tween(on, y, new Vector4(to), seconds, ease, delay, done));

    public static Tween Z(
        Node on,
        float to,
        float seconds,
        Ease ease = Ease.Linear,
        float delay = 0,
        Action? done = null
    ) => Start(new Tween(on, z, new Vector4(to), seconds, ease, delay, done));

    /// <summary>The place on the canvas, from the anchors.</summary>
    public static Tween Anchored(
        Node on,
        Vector2 to,
        float seconds,
        Ease ease = Ease.Linear,
        float delay = 0,
        Action? done = null
    ) => Start(new Tween(on, anchored, new Vector4(to, 0, 0), seconds, ease, delay, done));

    /// <summary>The size of the rectangle on the canvas.</summary>
    public static Tween Size(
        Node on,
        Vector2 to,
        float seconds,
        Ease ease = Ease.Linear,
        float delay = 0,
        Action? done = null
    ) => Start(new Tween(on, size, new Vector4(to, 0, 0), seconds, ease, delay, done));

    public static Tween Scale(
        Node on,
        Vector3 to,
        float seconds,
        Ease ease = Ease.Linear,
        float delay = 0,
        Action? done = null
    ) => Start(new Tween(on, scale, new Vector4(to, 0), seconds, ease, delay, done));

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
    ) => Start(new Tween(on, angles, new Vector4(to, 0), seconds, ease, delay, done));

    /// <summary>A turn about an own axis by so many degrees, also several times round.</summary>
    public static Tween Spin(
        Node on,
        Vector3 axis,
        float degrees,
        float seconds,
        Ease ease = Ease.Linear,
        float delay = 0,
        Action? done = null
    ) => Start(new Tween(on, spin, new Vector4(Vector3.Normalize(axis), degrees), seconds, ease, delay, done));

    /// <summary>The opacity of the first thing on the node that can fade: a group, else a picture or text.</summary>
    public static Tween Alpha(
        Node on,
        float to,
        float seconds,
        Ease ease = Ease.Linear,
        float delay = 0,
        Action? done = null
    ) => Start(new Tween(on, alpha, new Vector4(to), seconds, ease, delay, done) { target = FadeOf(on) });

    /// <summary>The opacity of this one thing.</summary>
    public static Tween Alpha(
        Component on,
        float to,
        float seconds,
        Ease ease = Ease.Linear,
        float delay = 0,
        Action? done = null
    ) =>
        Start(
            new Tween(on, alpha, new Vector4(to), seconds, ease, delay, done) { target = on as IFades ?? FadeOf(on) }
        );

    public static Tween Color(
        Component on,
        Color to,
        float seconds,
        Ease ease = Ease.Linear,
        float delay = 0,
        Action? done = null
    ) => Start(new Tween(on, color, to.ToVector(), seconds, ease, delay, done) { target = on as IColored });

    sealed record Channel(Func<Tween, Vector4> Read, Action<Tween, Vector4> Write);

    static readonly Channel value = new(static it => it.from, static (it, now) => it.step!(now.X));

    static readonly Channel place = new(
        static it => new Vector4(it.owner.LocalPosition, 0),
        static (it, now) => it.owner.LocalPosition = now.AsVector3()
    );

    static readonly Channel x = new(
        static it => new Vector4(it.owner.LocalPosition.X),
        static (it, now) => it.owner.LocalPosition = it.owner.LocalPosition with { X = now.X }
    );

    static readonly Channel y = new(
        static it => new Vector4(it.owner.LocalPosition.Y),
        static (it, now) => it.owner.LocalPosition = it.owner.LocalPosition with { Y = now.X }
    );

    static readonly Channel z = new(
        static it => new Vector4(it.owner.LocalPosition.Z),
        static (it, now) => it.owner.LocalPosition = it.owner.LocalPosition with { Z = now.X }
    );

    static readonly Channel anchored = new(
        static it => new Vector4(it.owner.Rect.Anchored, 0, 0),
        static (it, now) => it.owner.Rect.Anchored = now.AsVector2()
    );

    static readonly Channel size = new(
        static it => new Vector4(it.owner.Rect.Size, 0, 0),
        static (it, now) => it.owner.Rect.Size = now.AsVector2()
    );

    static readonly Channel scale = new(
        static it => new Vector4(it.owner.LocalScale, 0),
        static (it, now) => it.owner.LocalScale = now.AsVector3()
    );

    static readonly Channel angles = new(
        static it =>
        {
            var from = it.owner.LocalEuler;
            it.to = new Vector4(
                from.X + Turn.Short(from.X, it.to.X),
                from.Y + Turn.Short(from.Y, it.to.Y),
                from.Z + Turn.Short(from.Z, it.to.Z),
                0
            );
            return new Vector4(from, 0);
        },
        static (it, now) => it.owner.LocalEuler = now.AsVector3()
    );

    static readonly Channel spin = new(
        static it =>
        {
            it.turned = it.owner.LocalRotation;
            return default;
        },
        static (it, now) => it.owner.LocalRotation = it.turned * Turn.About(it.to.AsVector3(), now.W)
    );

    static readonly Channel alpha = new(
        static it => new Vector4((it.target as IFades)?.Alpha ?? 1),
        static (it, now) => (it.target as IFades)?.Alpha = now.X
    );

    static readonly Channel color = new(
        static it => (it.target as IColored)?.Color.ToVector() ?? Vector4.One,
        static (it, now) => (it.target as IColored)?.Color = new Color(now.X, now.Y, now.Z, now.W)
    );

    // Where a spin began, and what fades or is coloured.
    Quaternion turned;
    object? target;
    Action<float>? step;

    static object? FadeOf(Node on)
    {
        object? found = null;
        foreach (var it in on.Components)
            if (it is IFades && (found is null || it is not IColored))
                found = it;
        return found;
    }
}
