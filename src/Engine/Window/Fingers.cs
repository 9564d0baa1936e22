using System.Numerics;

namespace Vimra.Engine;

/// <summary>The fingers on a touch screen. The first one is the mouse; two are a pinch.</summary>
sealed class Fingers
{
    /// <summary>The notches of the wheel for two fingers whose distance has grown by a factor.</summary>
    public static float Notches(float factor) => factor > 0 ? MathF.Log2(factor) * NotchesToDouble : 0;

    /// <summary>Takes a finger that has come down or moved.</summary>
    /// <returns>The notches of the wheel for its part in a pinch.</returns>
    public float Move(ulong finger, Vector2 to)
    {
        float before = Gap;
        places[finger] = to;
        return before > 0 ? Notches(Gap / before) : 0;
    }

    public void Lift(ulong finger) => places.Remove(finger);

    const float NotchesToDouble = 4;

    readonly Dictionary<ulong, Vector2> places = [];

    /// <summary>The distance between two fingers; 0 if there are fewer or more.</summary>
    float Gap => places.Count == 2 ? Vector2.Distance(places.Values.First(), places.Values.Last()) : 0;
}
