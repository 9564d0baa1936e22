using System.Numerics;

namespace Vimra.Engine;

/// <summary>Rotations in the left-handed world, in degrees.</summary>
public static class Rotations
{
    // The radians of a degree.
    const float Radians = MathF.PI / 180;

    // Vectors whose squared length is below this have no direction.
    const float NoLength = 1e-12f;

    /// <summary>Turns about z, then x, then y.</summary>
    public static Quaternion FromEuler(Vector3 degrees) =>
        Quaternion.CreateFromYawPitchRoll(degrees.Y * Radians, degrees.X * Radians, degrees.Z * Radians);

    public static Quaternion FromEuler(float x, float y, float z) => FromEuler(new Vector3(x, y, z));

    /// <summary>The angles of a rotation, each from 0 up to 360.</summary>
    public static Vector3 ToEuler(Quaternion turn)
    {
        turn = Quaternion.Normalize(turn);
        float sine = 2 * (turn.W * turn.X - turn.Y * turn.Z);
        float x,
            y,
            z;
        // Straight up or down, y and z turn about the same axis, so y takes all.
        if (MathF.Abs(sine) > 0.999999f)
        {
            x = MathF.CopySign(MathF.PI / 2, sine);
            y = 2 * MathF.Atan2(turn.Y, turn.W);
            z = 0;
        }
        else
        {
            x = MathF.Asin(sine);
            y = MathF.Atan2(2 * (turn.W * turn.Y + turn.X * turn.Z), 1 - 2 * (turn.X * turn.X + turn.Y * turn.Y));
            z = MathF.Atan2(2 * (turn.W * turn.Z + turn.X * turn.Y), 1 - 2 * (turn.X * turn.X + turn.Z * turn.Z));
        }
        return new Vector3(Full(x / Radians), Full(y / Radians), Full(z / Radians));
    }

    /// <summary>The turn about an axis; none if the axis has no length.</summary>
    public static Quaternion About(Vector3 axis, float degrees) =>
        axis.LengthSquared() < NoLength
            ? Quaternion.Identity
            : Quaternion.CreateFromAxisAngle(Vector3.Normalize(axis), degrees * Radians);

    /// <summary>The rotation that points the z axis along a direction, with the y axis as near to up as that allows.</summary>
    public static Quaternion Look(Vector3 ahead, Vector3 up)
    {
        if (ahead.LengthSquared() < NoLength)
            return Quaternion.Identity;
        var z = Vector3.Normalize(ahead);
        var x = Vector3.Cross(up, z);
        // A look along up itself counts as one that has tilted there from ahead.
        if (x.LengthSquared() < 1e-10f)
            x = Vector3.Cross(MathF.Abs(z.Y) > 0.9f ? -Vector3.UnitZ * MathF.Sign(z.Y) : Vector3.UnitY, z);
        x = Vector3.Normalize(x);
        var y = Vector3.Cross(z, x);
        return Quaternion.CreateFromRotationMatrix(
            new Matrix4x4(x.X, x.Y, x.Z, 0, y.X, y.Y, y.Z, 0, z.X, z.Y, z.Z, 0, 0, 0, 0, 1)
        );
    }

    public static Quaternion Look(Vector3 ahead) => Look(ahead, Vector3.UnitY);

    /// <summary>A rotation between two others, the short way round.</summary>
    /// <param name="share">From 0 to 1; values outside are clamped.</param>
    public static Quaternion Blend(Quaternion from, Quaternion to, float share) =>
        Quaternion.Lerp(from, to, Math.Clamp(share, 0, 1));

    /// <summary>The smallest turn in degrees from one angle to another, -180 to 180.</summary>
    public static float Short(float from, float to)
    {
        float way = (to - from) % 360;
        return way > 180 ? way - 360
            : way < -180 ? way + 360
            : way;
    }

    static float Full(float degrees)
    {
        degrees %= 360;
        if (degrees < 0)
            degrees += 360;
        // An angle just below 360 comes from rounding.
        return degrees > 359.9999f || degrees < 0.00001f ? 0 : degrees;
    }
}
