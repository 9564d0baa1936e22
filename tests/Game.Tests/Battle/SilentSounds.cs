using Vimra.Engine;

namespace Vimra.Game.Tests;

/// <summary>Sounds are made when the game is packed. Here each of them is a second of silence.</summary>
sealed class SilentSounds : IAssetStore
{
    public bool Has(string path) => path.StartsWith("sounds/SE_") && path.EndsWith(".wav");

    public byte[]? Read(string path) => Has(path) ? file : null;

    public IEnumerable<string> Names => [];

    static readonly byte[] file = Make();

    static byte[] Make()
    {
        using var stream = new MemoryStream();
        using var writer = new BinaryWriter(stream);
        int length = Mixer.Rate * 2;
        writer.Write("RIFF"u8);
        writer.Write(36 + length);
        writer.Write("WAVEfmt "u8);
        writer.Write(16);
        // Plain samples, in one channel
        writer.Write((short)1);
        writer.Write((short)1);
        writer.Write(Mixer.Rate);
        writer.Write(length);
        // Each sample has two bytes.
        writer.Write((short)2);
        writer.Write((short)16);
        writer.Write("data"u8);
        writer.Write(length);
        writer.Write(new byte[length]);
        return stream.ToArray();
    }
}
