/*
 * Checks music clips made from real sound files: seeking, looping, muting, ending and files that
 * claim another sample rate. Read passes the bytes from FileOf through the two steps of a
 * SoundClip.Reader, Decode and then Finish. The tests play the clip on the Source of SoundTest and
 * measure what Hear returns. Music is one clip that several tests share, while WithRate changes
 * the array it is given, which FileOf has read anew.
 */
namespace Vimra.Engine.Tests;

/// <summary>Music, which is unpacked while it plays.</summary>
public sealed class StreamTests : SoundTest
{
    static readonly SoundClip Music = Read("music-solace.ogg");

    static SoundClip Read(string name)
    {
        var reader = new SoundClip.Reader();
        return reader.Finish(name, reader.Decode(name, FileOf(name)));
    }

    static byte[] FileOf(string name)
    {
        // Climbs from the folder of the test program to the one that holds Vimra.slnx. Above the
        // root the folder becomes null and Path.Combine throws, so the loop ends.
        string home = AppContext.BaseDirectory;
        while (!File.Exists(Path.Combine(home, "Vimra.slnx")))
            home = Path.GetDirectoryName(home)!;
        return File.ReadAllBytes(Path.Combine(home, "content", "sounds", name));
    }

    /// <summary>Returns a music file that claims another sample rate.</summary>
    static byte[] WithRate(byte[] file, int rate)
    {
        // The rate stands 12 bytes after the start of the mark: 7 for the mark itself, 4 for a
        // version and 1 for the channels.
        BitConverter.TryWriteBytes(file.AsSpan(file.AsSpan().IndexOf("\u0001vorbis"u8) + 12), rate);
        // The checksum of the first page covers the whole page, with zeros in the place of the checksum.
        int length = 27 + file[26] + file.AsSpan(27, file[26]).ToArray().Sum(static it => it);
        file.AsSpan(22, 4).Clear();
        uint check = 0;
        foreach (byte next in file.AsSpan(0, length))
        {
            // Each shift below drops the top bit. check >> 31 is that bit, so the constant is
            // mixed in just when it was 1.
            check ^= (uint)next << 24;
            for (int bit = 0; bit < 8; bit++)
                check = check << 1 ^ (check >> 31) * 0x04c11db7;
        }
        BitConverter.TryWriteBytes(file.AsSpan(22), check);
        return file;
    }

    [Theory]
    [InlineData("music-stage-clear.ogg", 48000, true)]
    [InlineData("music-stage-clear.ogg", 44100, false)]
    [InlineData("music-ember.ogg", 44100, false)]
    public void Music_of_another_rate_is_a_fault_and_plays_all_the_same(string name, int rate, bool isFit)
    {
        byte[] file = WithRate(FileOf(name), rate);
        Assert.Equal(isFit, SoundClip.FaultOf(name, file) is null);
        var clip = (SoundClip)new SoundClip.Reader().Decode(name, file);
        // The number of samples stays and the claimed rate sets their pace, so 8 s at 48000 become
        // about 8.71 s at 44100.
        Assert.Equal(Read(name).Length * 48000 / rate, clip.Length, 2);
        Source.Clip = clip;
        Source.Play();
        Assert.NotEqual(0, Peak(Hear(2)));
    }

    [Fact]
    public void Music_seeks_to_the_sample_and_loops_without_a_seam()
    {
        Source.Clip = Music;
        Source.Loops = true;
        Source.Play();
        Hear(1);
        var straight = Hear(1);
        Source.Position = 1;
        Hear(0.0625f);
        Assert.Equal(1.0625f, Source.Position, 3);
        var sought = Hear(0.5f);
        // straight begins at 1 s and sought at 1.0625 s, which is 3000 samples later at 48000 a
        // second.
        Assert.Equal(straight[3000..9000], sought[..6000]);

        Source.Position = Music.Length - 0.125f;
        float calm = Bend(Hear(0.0625f));
        Assert.InRange(Bend(Hear(0.25f)), 0, calm * 3);
        Assert.Equal(0.1875f, Source.Position, 3);
    }

    // This piece has the ringing of its end under its first beat.
    [Fact]
    public void Music_begins_without_a_click_and_dies_away()
    {
        Source.Clip = Read("music-boss-dawn.ogg");
        Source.Loops = true;
        Source.Play();
        Assert.InRange(Bend(Hear(0.0625f)), 0, 0.05f);
        Hear(1);
        // IsPlaying turns false at once, though sound still comes out: some must be heard in the
        // next 0.25 s, and none after 1.5625 s.
        Source.Stop();
        Assert.False(Source.IsPlaying);
        Assert.NotEqual(0, Peak(Hear(0.25f)));
        Hear(1.3125f);
        Assert.Equal(0, Peak(Hear(0.25f)));
    }

    [Fact]
    public void Muted_music_goes_on_and_ends()
    {
        Source.Clip = Music;
        Source.IsMuted = true;
        Source.Play();
        Source.Position = Music.Length - 1;
        Hear(0.5f);
        Assert.Equal(Music.Length - 0.5f, Source.Position, 2);
        Hear(0.75f);
        Assert.False(Source.IsPlaying);
        Assert.Equal(0f, Source.Position);
    }

    // Seeking this place in the file would block the mixer for ever, and the game with it.
    [Fact]
    public void Music_that_was_muted_for_a_while_goes_on()
    {
        Source.Clip = Music;
        Source.IsMuted = true;
        Source.Play();
        // At 48000 samples a second this is 10.59375 s, or exactly 678 steps of 1/64 s, so the
        // muting ends on this very sample.
        Hear(508_500f / Mixer.Rate);
        Source.IsMuted = false;
        Assert.NotEqual(0, Peak(Hear(1)));
    }

    [Fact]
    public void Short_music_is_unpacked_whole_and_can_change_its_pitch()
    {
        Source.Clip = Read("music-stage-clear.ogg");
        Assert.Equal(8, Source.Clip.Length, 2);
        Source.Pitch = 2;
        Source.Play();
        Assert.NotEqual(0, Peak(Hear(2)));
        Assert.Equal(4, Source.Position, 2);
    }
}
