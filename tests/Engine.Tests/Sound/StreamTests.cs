namespace Vimra.Engine.Tests;

public class StreamTests : SoundTest
{
    static readonly SoundClip Music = Read("music-solace.ogg");

    static SoundClip Read(string name)
    {
        string home = AppContext.BaseDirectory;
        while (!File.Exists(Path.Combine(home, "Vimra.slnx")))
            home = Path.GetDirectoryName(home)!;
        var reader = new SoundClip.Reader();
        byte[] file = File.ReadAllBytes(Path.Combine(home, "content", "sounds", name));
        return reader.Finish(name, reader.Decode(name, file));
    }

    [Fact]
    public void Music_seeks_to_the_sample_and_loops_without_a_seam()
    {
        (Source.Clip, Source.Loops) = (Music, true);
        Source.Play();
        Hear(1);
        var straight = Hear(1);
        Source.Position = 1;
        Hear(0.0625f);
        Assert.Equal(1.0625f, Source.Position, 3);
        var sought = Hear(0.5f);
        Assert.Equal(straight[3000..9000], sought[..6000]);

        Source.Position = Music.Length - 0.125f;
        float calm = Bend(Hear(0.0625f));
        Assert.InRange(Bend(Hear(0.25f)), 0, calm * 3);
        Assert.Equal(0.1875f, Source.Position, 3);
    }

    [Fact]
    public void Muted_music_goes_on_and_ends()
    {
        (Source.Clip, Source.IsMuted) = (Music, true);
        Source.Play();
        Source.Position = Music.Length - 1;
        Hear(0.5f);
        Assert.Equal(Music.Length - 0.5f, Source.Position, 2);
        Hear(0.75f);
        Assert.Equal((false, 0f), (Source.IsPlaying, Source.Position));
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
