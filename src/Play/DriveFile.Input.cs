using System.Numerics;
using Vimra.Engine;

namespace Vimra.Play;

// What the player does with a finger and with the keyboard.
sealed partial class DriveFile
{
    // Where the finger is, in pixels of the screen.
    Vector2 finger;

    IEnumerator<bool> Tap(string where)
    {
        foreach (bool step in Aim(where))
            yield return step;
        foreach (bool step in TapThere())
            yield return step;
    }

    /// <summary>The second tap hits whatever is there by then, as an impatient finger does.</summary>
    IEnumerator<bool> DoubleTap(string where)
    {
        foreach (bool step in Aim(where))
            yield return step;
        foreach (bool step in TapThere().Concat(TapThere()))
            yield return step;
    }

    /// <summary>The finger stays down until it is released.</summary>
    IEnumerator<bool> Press(string where)
    {
        foreach (bool step in Aim(where))
            yield return step;
        Put(InputKind.Down);
        yield return true;
    }

    /// <param name="words">A place, and the seconds of the way there if it isn't reached at once.</param>
    IEnumerator<bool> Move(float[] words) =>
        words switch
        {
            [var x, var y] => Move(Pixel(x, y), 0),
            [var x, var y, var seconds] => Move(Pixel(x, y), seconds),
            _ => throw new FormatException("It needs a place, and can have seconds."),
        };

    IEnumerator<bool> Move(Vector2 to, float seconds)
    {
        var from = finger;
        for (double start = now; now < start + seconds; )
        {
            finger = Vector2.Lerp(from, to, (float)((now - start) / seconds));
            Put(InputKind.Move);
            yield return true;
        }
        // If the finger is released in the same frame, a list still has its swing.
        finger = to;
        Put(InputKind.Move);
    }

    IEnumerator<bool> Release()
    {
        Put(InputKind.Up);
        yield return true;
    }

    /// <summary>Flies to and fro by hand, as a new player does, until a named thing appears.</summary>
    IEnumerator<bool> Steer(string[] words)
    {
        const float middle = 360,
            aside = 120,
            height = 860;
        double start = now;
        finger = Pixel(middle, height);
        Put(InputKind.Down);
        foreach (bool step in Appear(words[0], words.Length > 1 ? Number(words[1]) : Patience))
        {
            finger = Pixel(middle + aside * MathF.Sin((float)(now - start)), height);
            Put(InputKind.Move);
            yield return step;
        }
        Put(InputKind.Up);
        yield return true;
    }

    /// <param name="words">Two places, and the seconds of the way from one to the other.</param>
    IEnumerator<bool> Drag(float[] words) =>
        words switch
        {
            [var fromX, var fromY, var x, var y] => Drag(Pixel(fromX, fromY), Pixel(x, y), 0.3f),
            [var fromX, var fromY, var x, var y, var seconds] => Drag(Pixel(fromX, fromY), Pixel(x, y), seconds),
            _ => throw new FormatException("A drag needs two places, and can have seconds."),
        };

    IEnumerator<bool> Drag(Vector2 from, Vector2 to, float seconds)
    {
        finger = from;
        Put(InputKind.Down);
        yield return true;
        for (var way = Move(to, seconds); way.MoveNext(); )
            yield return true;
        Put(InputKind.Up);
        yield return true;
    }

    /// <summary>Brings the finger over a place, or over a named thing once nothing lies in front of it.</summary>
    IEnumerable<bool> Aim(string where)
    {
        if (where.Split(' ') is [var x, var y] && IsNumber(x) && IsNumber(y))
            finger = Pixel(Number(x), Number(y));
        else
        {
            foreach (bool step in Appear(where))
                yield return step;
            // Things that are still moving in, or wait for something, can't be pressed yet.
            for (double until = now + Patience; !IsInFront(Find(where)); )
                yield return now < until ? true : throw new TimeoutException(WhatCovers(where));
            finger = MiddleOf(Find(where)!);
        }
        Put(InputKind.Move);
    }

    /// <summary>Taps where the finger is.</summary>
    IEnumerable<bool> TapThere()
    {
        Put(InputKind.Down);
        yield return true;
        yield return true;
        Put(InputKind.Up);
        yield return true;
    }

    void Put(InputKind kind) => Input.Push(new(kind, finger));

    static IEnumerator<bool> Type(string text)
    {
        foreach (var letter in text.EnumerateRunes())
        {
            Input.Push(new(InputKind.Text, Text: letter.ToString()));
            yield return true;
        }
    }

    static IEnumerator<bool> Back() => PressKey([nameof(Key.Escape)]);

    /// <summary>Presses a key of the keyboard. With "down" behind its name, it is held until the same step with "up".</summary>
    static IEnumerator<bool> PressKey(string[] words)
    {
        var key = Enum.Parse<Key>(words[0]);
        string? part = words.ElementAtOrDefault(1);
        if (part != "up")
        {
            Input.Push(new(InputKind.KeyDown, Key: key));
            yield return true;
        }
        if (part != "down")
        {
            Input.Push(new(InputKind.KeyUp, Key: key));
            yield return true;
        }
    }
}
