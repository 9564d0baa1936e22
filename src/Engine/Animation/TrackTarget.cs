/*
 * Ties one track of a clip to the node that it moves within one tree. The constructor looks up the
 * node and whatever its channel needs once, so that the writes during play need no search. An
 * AnimatorLayer calls Remember on its targets when a clip begins with a fade, and later Write with
 * the clip's time and the share of the fade that has passed.
 */
using System.Numerics;

namespace Vimra.Engine;

/// <summary>The target of a track in one tree: the node, and the property that is moved.</summary>
internal sealed class TrackTarget
{
    readonly Track track;
    readonly Node? node;
    /// <summary>
    /// Of this and the next two, at most the one that fits the track's channel is set; the others
    /// stay null.
    /// </summary>
    readonly IFades? fades;
    readonly IColored? colored;
    readonly NumberField? field;

    // The value from which a clip fades in.
    Vector4 before;

    public TrackTarget(Node root, Track track)
    {
        this.track = track;
        node = track.Path.Length == 0 ? root : root.Find(track.Path);
        if (node is null)
        {
            // The target stays usable without a node: Read and Write then do nothing, and the
            // clip's other tracks go on.
            Log.Once(LogKind.Warning, $"A clip moves \"{track.Path}\", which \"{root.Path}\" does not have.");
            return;
        }
        if (track.Channel == Channel.Alpha)
            fades = Tween.FadeOf(node);
        if (track.Channel == Channel.Color)
            colored = node.Get<IColored>();
        if (track.Channel == Channel.Field)
            field = NumberField.Find(node, track.Field);
    }

    /// <summary>Remembers the present value, so that a clip can fade in from it.</summary>
    public void Remember() => before = Read();

    /// <param name="time">Seconds from the clip's start.</param>
    /// <param name="share">How far the clip has taken over from the remembered value, 0 to 1.</param>
    public void Write(float time, float share)
    {
        if (!node.IsAlive())
            return;
        var value = track.At(time);
        // From 2 towards 10, a share of 0.25 gives 4. At a share of 1 the remembered value isn't
        // used, so a clip without a fade needs no Remember.
        if (share < 1)
            value = before + (value - before) * share;
        switch (track.Channel)
        {
            case Channel.Position:
                node.LocalPosition = new Vector3(value.X, value.Y, value.Z);
                break;
            case Channel.X:
                // A channel of one axis has its number in x, also for Y and Z, and leaves the
                // other two axes as they are.
                node.LocalPosition = node.LocalPosition with { X = value.X };
                break;
            case Channel.Y:
                node.LocalPosition = node.LocalPosition with { Y = value.X };
                break;
            case Channel.Z:
                node.LocalPosition = node.LocalPosition with { Z = value.X };
                break;
            case Channel.Euler:
                node.LocalEuler = new Vector3(value.X, value.Y, value.Z);
                break;
            case Channel.Scale:
                node.LocalScale = new Vector3(value.X, value.Y, value.Z);
                break;
            case Channel.Anchored:
                node.Rect.Anchored = new Vector2(value.X, value.Y);
                break;
            case Channel.Size:
                node.Rect.Size = new Vector2(value.X, value.Y);
                break;
            case Channel.Alpha when fades is not null:
                fades.Alpha = value.X;
                break;
            case Channel.Color when colored is not null:
                colored.Color = new Color(value.X, value.Y, value.Z, value.W);
                break;
            case Channel.Active:
                // During a fade this sees the blended number: from hidden to shown, the node
                // appears only once the share is above 0.5.
                node.SetActive(value.X > 0.5f);
                break;
            case Channel.Field:
                field?.Write(value.X);
                break;
        }
    }

    /// <summary>
    /// Must lay out the numbers as Write takes them, since Write blends the two. Channels with one
    /// number fill all four, of which only x is used.
    /// </summary>
    Vector4 Read()
    {
        if (!node.IsAlive())
            return default;
        return track.Channel switch
        {
            Channel.Position => new Vector4(node.LocalPosition, 0),
            Channel.X => new Vector4(node.LocalPosition.X),
            Channel.Y => new Vector4(node.LocalPosition.Y),
            Channel.Z => new Vector4(node.LocalPosition.Z),
            Channel.Euler => new Vector4(node.LocalEuler, 0),
            Channel.Scale => new Vector4(node.LocalScale, 0),
            Channel.Anchored => new Vector4(node.Rect.Anchored, 0, 0),
            Channel.Size => new Vector4(node.Rect.Size, 0, 0),
            Channel.Alpha => new Vector4(fades?.Alpha ?? 1),
            Channel.Color => colored?.Color.ToVector() ?? Vector4.One,
            Channel.Active => new Vector4(node.IsActive ? 1 : 0),
            _ => new Vector4(field?.Read() ?? 0),
        };
    }
}
