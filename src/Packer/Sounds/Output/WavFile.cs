using System.Text;

namespace Vimra.Packer;

/// <summary>Writes 16-bit WAV files at 48 kHz.</summary>
public static class WavFile
{
    public static void Save(string path, params Wave[] channels) => File.WriteAllBytes(path, Write(channels));

    public static byte[] Write(params Wave[] channels)
    {
        int bytes = channels[0].Length * channels.Length * 2;
        var content = new MemoryStream(bytes + 44);
        using var file = new BinaryWriter(content);
        file.Write(Encoding.ASCII.GetBytes("RIFF"));
        file.Write(36 + bytes);
        file.Write(Encoding.ASCII.GetBytes("WAVEfmt "));
        file.Write(16); // bytes that tell the format
        file.Write((short)1); // plain samples, not compressed
        file.Write((short)channels.Length);
        file.Write(Wave.Rate);
        file.Write(Wave.Rate * channels.Length * 2); // bytes a second
        file.Write((short)(channels.Length * 2)); // bytes of all channels' samples at one time
        file.Write((short)16); // bits a sample
        file.Write(Encoding.ASCII.GetBytes("data"));
        file.Write(bytes);
        // A trace of noise keeps quiet endings smooth
        var dither = new Random(1);
        for (int i = 0; i < channels[0].Length; i++)
            foreach (var channel in channels)
            {
                double noise = dither.NextDouble() - dither.NextDouble();
                file.Write((short)Math.Clamp(Math.Round(channel.Samples[i] * 32767 + noise), -32768, 32767));
            }
        return content.ToArray();
    }
}
