using System.Buffers.Binary;
using NVorbis;

namespace Vimra.Engine;

/// <summary>
/// A sound that has been loaded: short ones as samples, long music as its packed file, which is unpacked while it plays.
/// </summary>
public sealed class SoundClip
{
    public string Name { get; }

    /// <summary>Seconds at its own pitch.</summary>
    public float Length => Frames / (float)Mixer.Rate;

    internal long Frames { get; }
    internal int Channels { get; }
    internal float[]? Samples { get; }

    /// <summary>Samples at 48 kHz, channels in turn.</summary>
    public SoundClip(string name, float[] samples, int channels = 1)
    {
        (Name, Samples, Channels, Frames) = (name, samples, channels, samples.Length / channels);
    }

    /// <summary>The reason why a file must not go to players; null if it is fit.</summary>
    public static string? FaultOf(string path, byte[] content)
    {
        try
        {
            new Reader().Decode(path, content);
            return Reader.IsOgg(content) && Reader.Measure(content).Rate != Mixer.Rate
                ? "Music is kept at 48 kHz: any other is unpacked whole before it plays."
                : null;
        }
        catch (Exception error)
        {
            return error.Message;
        }
    }

    SoundClip(string name, byte[] file, long frames)
    {
        (Name, packed, Channels, Frames) = (name, file, 2, frames);
        idle = New();
    }

    // Seconds; shorter ones are unpacked at once.
    const int StreamedFrom = 10;

    // The file of a clip that is unpacked while it plays. Such a clip has no samples.
    readonly byte[]? packed;

    // An opened reader for the next voice, as opening takes some milliseconds. It comes from the load of the file or from the
    // voice before.
    VorbisReader? idle;

    /// <summary>A reader for one voice. Each voice has its own.</summary>
    internal VorbisReader Open() => Interlocked.Exchange(ref idle, null) ?? New();

    /// <summary>Takes back the reader of a voice that has ended.</summary>
    internal void Close(VorbisReader reader) => Interlocked.Exchange(ref idle, reader)?.Dispose();

    VorbisReader New() => new(new MemoryStream(packed!));

    internal sealed class Reader : IAssetReader<SoundClip>
    {
        public object Decode(string path, byte[] content)
        {
            string name = Path.GetFileNameWithoutExtension(path);
            return IsOgg(content) ? ReadOgg(name, content) : ReadWav(name, content);
        }

        public static bool IsOgg(byte[] file) => file.AsSpan().StartsWith("OggS"u8);

        public SoundClip Finish(string path, object decoded) => (SoundClip)decoded;

        static SoundClip ReadOgg(string name, byte[] file)
        {
            var (channels, rate, frames) = Measure(file);
            if (rate <= 0 || channels is not (1 or 2))
                throw new InvalidDataException("Music is kept in mono or stereo.");
            if (frames > StreamedFrom * Mixer.Rate && channels == 2 && rate == Mixer.Rate)
                return new SoundClip(name, file, frames);
            using var reader = new VorbisReader(new MemoryStream(file));
            var all = new float[reader.TotalSamples * reader.Channels];
            for (int have = 0, count; (count = reader.ReadSamples(all, have, all.Length - have)) > 0; )
                have += count;
            return new SoundClip(name, Fit(all, channels, rate), channels);
        }

        /// <summary>
        /// Reads channels, rate and length from the first and the last page. A reader would go through the whole file, for which
        /// a battle can't wait when its music changes.
        /// </summary>
        public static (int Channels, int Rate, long Frames) Measure(ReadOnlySpan<byte> file)
        {
            // Where they stand in the identification header of Vorbis, and in the head of an Ogg page.
            const int channels = 11,
                rate = 12,
                position = 6;
            int header = file.IndexOf("\u0001vorbis"u8),
                lastPage = file.LastIndexOf("OggS"u8);
            if (
                header < 0
                || lastPage + position + sizeof(long) > file.Length
                || header + rate + sizeof(int) > file.Length
            )
                throw new InvalidDataException("This is no music.");
            return (
                file[header + channels],
                BinaryPrimitives.ReadInt32LittleEndian(file[(header + rate)..]),
                BinaryPrimitives.ReadInt64LittleEndian(file[(lastPage + position)..])
            );
        }

        static SoundClip ReadWav(string name, ReadOnlySpan<byte> file)
        {
            // The file begins with a head. Then come chunks, each with its name and its size before it.
            const int headSize = 12,
                chunkHead = 8;
            if (!file.StartsWith("RIFF"u8))
                throw new InvalidDataException("This is no sound.");
            int channels = 1,
                rate = Mixer.Rate;
            for (int at = headSize; at + chunkHead <= file.Length; )
            {
                int told = BinaryPrimitives.ReadInt32LittleEndian(file[(at + 4)..]),
                    size = Math.Clamp(told, 0, file.Length - at - chunkHead);
                var part = file.Slice(at + chunkHead, size);
                if (file.Slice(at, 4).SequenceEqual("fmt "u8))
                {
                    channels = BinaryPrimitives.ReadInt16LittleEndian(part[2..]);
                    rate = BinaryPrimitives.ReadInt32LittleEndian(part[4..]);
                    if (BinaryPrimitives.ReadInt16LittleEndian(part[14..]) != 16)
                        throw new InvalidDataException("Sounds are kept with 16 bits.");
                }
                else if (file.Slice(at, 4).SequenceEqual("data"u8))
                    return new SoundClip(name, Fit(Read(part), channels, rate), channels);
                // Chunks begin at even places.
                at += chunkHead + size + (size & 1);
            }
            throw new InvalidDataException("The sound has no samples.");
        }

        static float[] Read(ReadOnlySpan<byte> data)
        {
            var all = new float[data.Length / 2];
            for (int i = 0; i < all.Length; i++)
                all[i] = BinaryPrimitives.ReadInt16LittleEndian(data[(i * 2)..]) / 32768f;
            return all;
        }

        /// <summary>Brings samples of another rate to that of the mixer.</summary>
        static float[] Fit(float[] all, int channels, int rate)
        {
            if (rate == Mixer.Rate)
                return all;
            int frames = all.Length / channels,
                wanted = (int)((long)frames * Mixer.Rate / rate);
            var fitted = new float[wanted * channels];
            for (int i = 0; i < wanted; i++)
            {
                double place = (double)i * rate / Mixer.Rate;
                int from = Math.Min((int)place, frames - 1),
                    to = Math.Min(from + 1, frames - 1);
                for (int c = 0; c < channels; c++)
                    fitted[i * channels + c] = float.Lerp(
                        all[from * channels + c],
                        all[to * channels + c],
                        (float)(place - from)
                    );
            }
            return fitted;
        }
    }
}
