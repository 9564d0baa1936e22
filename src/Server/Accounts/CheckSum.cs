using System.Globalization;
using System.Numerics;
using System.Text;
using Vimra.Engine;

namespace Vimra.Server;

/// <summary>
/// The checksum at the end of an account's file. A single wrong bit is found and corrected with it, so that nothing is lost.
/// </summary>
static class CheckSum
{
    /// <summary>
    /// Adds the checksum to an account. An account that doesn't end with a brace, because somebody has edited it, is left as it
    /// is.
    /// </summary>
    public static byte[] Add(byte[] account) =>
        account is [.., (byte)'}'] ? [.. account.AsSpan(..^1), .. Tail(Sum(account.AsSpan(..^1)))] : account;

    /// <summary>
    /// Removes the checksum and corrects a single wrong bit. A file without a checksum, or with more changes, is taken as it is,
    /// because people edit these files.
    /// </summary>
    public static byte[] Take(byte[] file)
    {
        if (file.Length <= tailLength)
            return file;
        ReadOnlySpan<byte> body = file.AsSpan(..^tailLength),
            tail = file.AsSpan(^tailLength..);
        ulong sum = Sum(body);
        byte[] account = [.. body, (byte)'}'];
        // The wrong bit may be in the sum itself.
        if (WrongBits(tail, Tail(sum)) <= 1)
            return account;
        if (
            !tail.StartsWith(Mark)
            || !ulong.TryParse(tail[Mark.Length..^2], NumberStyles.HexNumber, null, out ulong noted)
        )
            return file;
        if (Find(sum ^ noted, body.Length) is { } wrong)
        {
            Log.Warning($"A wrong bit in an account was turned back, at {wrong.Place}.");
            account[wrong.Place] ^= wrong.Bit;
        }
        return account;
    }

    /// <summary>Whether a file is just as the game has written it.</summary>
    public static bool IsRight(byte[] file) =>
        file.Length > tailLength && file.AsSpan(^tailLength..).SequenceEqual(Tail(Sum(file.AsSpan(..^tailLength))));

    static ReadOnlySpan<byte> Mark => ",\"Sum\":\""u8;

    static readonly ulong[] steps = [.. Enumerable.Range(0, 256).Select(static it => Step((ulong)it))];
    static readonly int tailLength = Tail(0).Length;

    static byte[] Tail(ulong sum) => [.. Mark, .. Encoding.ASCII.GetBytes($"{sum:X16}"), .. "\"}"u8];

    // A CRC: the change that a wrong bit causes depends only on its distance from the end.
    static ulong Sum(ReadOnlySpan<byte> bytes)
    {
        ulong sum = 0;
        foreach (byte it in bytes)
            sum = Next(sum ^ it);
        return sum;
    }

    static ulong Next(ulong sum) => steps[(byte)sum] ^ (sum >> 8);

    // The polynomial of ECMA-182, with its bits reversed.
    const ulong Polynomial = 0xC96C5795D7870F42;

    static ulong Step(ulong sum)
    {
        for (int i = 0; i < 8; i++)
            sum = (sum >> 1) ^ ((sum & 1) * Polynomial);
        return sum;
    }

    /// <summary>The single bit that changes the sum in this way; null if more than one is wrong.</summary>
    static (int Place, byte Bit)? Find(ulong change, int length)
    {
        ulong[] changes = [.. Enumerable.Range(0, 8).Select(static it => 1UL << it)];
        for (int place = length - 1; place >= 0; place--)
        for (int bit = 0; bit < 8; bit++)
            if ((changes[bit] = Next(changes[bit])) == change)
                return (place, (byte)(1 << bit));
        return null;
    }

    static int WrongBits(ReadOnlySpan<byte> one, ReadOnlySpan<byte> other)
    {
        int count = 0;
        for (int i = 0; i < one.Length; i++)
            count += BitOperations.PopCount((uint)(one[i] ^ other[i]));
        return count;
    }
}
