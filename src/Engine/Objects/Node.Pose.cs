using System.Numerics;
using System.Runtime.InteropServices;

namespace Vimra.Engine;

// The position, rotation and scale of a node. The world is left-handed: x right, y up, z ahead. Euler angles in degrees turn
// about z, then x, then y, and a positive x looks down. Values of the world are right at once after any change, on hidden nodes
// too.
public sealed partial class Node
{
    public Vector3 LocalPosition
    {
        get
        {
            if (rect is not null)
                Settle();
            return localPosition;
        }
        set
        {
            if (rect is not null)
                Settle();
            if (value == localPosition)
                return;
            rect?.MovedBy(value - localPosition);
            localPosition = value;
            Touch();
        }
    }

    public Quaternion LocalRotation
    {
        get => localRotation;
        set
        {
            if (value == localRotation)
                return;
            localRotation = value;
            Touch();
        }
    }

    public Vector3 LocalScale
    {
        get => localScale;
        set
        {
            if (value == localScale)
                return;
            localScale = value;
            Touch();
        }
    }

    /// <summary>Degrees, read back as 0 to 360.</summary>
    public Vector3 LocalEuler
    {
        get => Rotations.ToEuler(localRotation);
        set => LocalRotation = Rotations.FromEuler(value);
    }

    public Vector3 Position
    {
        get
        {
            Settle();
            return world.Translation;
        }
        set => LocalPosition = parent is null ? value : parent.ToLocal(value);
    }

    public Quaternion Rotation
    {
        get
        {
            Settle();
            return worldRotation;
        }
        set =>
            LocalRotation = parent is null ? value : Quaternion.Normalize(Quaternion.Inverse(parent.Rotation) * value);
    }

    public Vector3 Euler
    {
        get => Rotations.ToEuler(Rotation);
        set => Rotation = Rotations.FromEuler(value);
    }

    /// <summary>The scale in the world. It is exact unless a node above is both rotated and scaled unevenly.</summary>
    public Vector3 Scale
    {
        get
        {
            Settle();
            return worldScale;
        }
    }

    public Vector3 Forward => Vector3.Transform(Vector3.UnitZ, Rotation);
    public Vector3 Right => Vector3.Transform(Vector3.UnitX, Rotation);
    public Vector3 Up => Vector3.Transform(Vector3.UnitY, Rotation);

    /// <summary>Converts from the node's space to the world.</summary>
    public ref readonly Matrix4x4 Matrix
    {
        get
        {
            Settle();
            return ref world;
        }
    }

    /// <summary>A number that grows each time the place in the world is read after a change.</summary>
    public int PoseVersion
    {
        get
        {
            Settle();
            return version;
        }
    }

    /// <summary>The rectangle on the canvas. A node without one gets it now, at its present position.</summary>
    public Rect Rect
    {
        get
        {
            if (rect is null)
                Add(new Rect { Anchored = new Vector2(localPosition.X, localPosition.Y) });
            return rect!;
        }
    }

    public bool HasRect => rect is not null;

    public Vector3 ToWorld(Vector3 local) => Vector3.Transform(local, Matrix);

    public Vector3 ToLocal(Vector3 point) =>
        Matrix4x4.Invert(Matrix, out var back) ? Vector3.Transform(point, back) : Vector3.Zero;

    public Vector3 DirectionToWorld(Vector3 local) => Vector3.Transform(local, Rotation);

    /// <summary>Turns the node about its own axes, in degrees.</summary>
    public void TurnBy(Vector3 euler) => LocalRotation = localRotation * Rotations.FromEuler(euler);

    /// <summary>Resets the local position, rotation and scale.</summary>
    public void ResetPose()
    {
        LocalPosition = Vector3.Zero;
        LocalRotation = Quaternion.Identity;
        LocalScale = Vector3.One;
    }

    /// <summary>Turns the z axis of the node to a point in the world. The node's own position changes nothing.</summary>
    public void LookAt(Vector3 point) => LookAt(point, Vector3.UnitY);

    public void LookAt(Vector3 point, Vector3 up)
    {
        var ahead = point - Position;
        if (ahead.LengthSquared() > 1e-12f)
            Rotation = Rotations.Look(ahead, up);
    }

    // With a rectangle, this is worked out from it.
    Vector3 localPosition;
    Quaternion localRotation = Quaternion.Identity;
    Vector3 localScale = Vector3.One;

    Matrix4x4 world = Matrix4x4.Identity;
    Quaternion worldRotation = Quaternion.Identity;
    Vector3 worldScale = Vector3.One;
    int version;

    // All nodes below a stale one are stale, too, so that marking can stop at the first one.
    bool stale = true;

    /// <summary>Marks the place in the world as out of date, here and below.</summary>
    internal void Touch()
    {
        if (stale)
            return;
        stale = true;
        if (shown)
            watcher?.Changed(this, TreeChange.Place);
        // Only children that were read since the last change need a mark. Touching the others would fetch them from memory.
        if (!ReferenceEquals(follower, this))
        {
            follower?.Touch();
            return;
        }
        follower = null;
        foreach (var child in CollectionsMarshal.AsSpan(children))
            child.Touch();
    }

    /// <summary>Notes a child that was settled, and has to be marked when this node moves.</summary>
    void Follow(Node child)
    {
        if (!ReferenceEquals(follower, child))
            follower = follower is null ? child : this;
    }

    /// <summary>Brings the place in the world up to date, with the rectangle's size and all nodes above.</summary>
    internal void Settle()
    {
        if (!stale)
            return;
        parent?.Settle();
        if (rect is not null)
            localPosition = rect.Layout(parent?.rect, localPosition.Z);
        world = Matrix4x4.CreateFromQuaternion(localRotation);
        if (localScale != Vector3.One)
            (world.X, world.Y, world.Z) = (world.X * localScale.X, world.Y * localScale.Y, world.Z * localScale.Z);
        world.Translation = localPosition;
        worldRotation = localRotation;
        worldScale = localScale;
        if (parent is not null)
        {
            world *= parent.world;
            worldRotation = parent.worldRotation * localRotation;
            worldScale *= parent.worldScale;
            parent.Follow(this);
        }
        version++;
        stale = false;
    }

    internal void CopyPose(Node from)
    {
        localPosition = from.localPosition;
        localRotation = from.localRotation;
        localScale = from.localScale;
    }

    /// <summary>The place in the world, to be restored below another parent.</summary>
    KeptPlace KeepPlace()
    {
        Settle();
        return new KeptPlace(world.Translation, worldRotation, Scale, rect?.Size ?? default);
    }

    readonly record struct KeptPlace(Vector3 Position, Quaternion Rotation, Vector3 Scale, Vector2 Size)
    {
        public void Restore(Node node)
        {
            var above = node.parent?.Scale ?? Vector3.One;
            node.LocalScale = new Vector3(Local(Scale.X, above.X), Local(Scale.Y, above.Y), Local(Scale.Z, above.Z));
            node.Rotation = Rotation;
            if (node.rect is not null)
                node.rect.Size = Size;
            node.Position = Position;
        }

        static float Local(float world, float above) => above == 0 ? world : world / above;
    }
}
