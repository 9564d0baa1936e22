/*
 * Measures sound in two setups, one after the other. Run mounts the content folder, starts looping
 * music and 40 looping effects, and times the mixer as well as the starting and loading of sounds.
 * It then unmounts the folder and resets the world, before Garbage opens the game's own content
 * and counts the bytes allocated for each shot.
 */
using Vimra.Engine;
using Vimra.Game;

namespace Vimra.Benchmarks;

/// <summary>Measures the mixer's processor time in a busy battle, and how long the game waits for a sound to start.</summary>
static class SoundBench
{
    const int Effects = 40;

    public static void Run()
    {
        World.Reset();
        new Node("ear").Add<AudioListener>();
        var content = new FolderStore(Project.PathOf("content"));
        Assets.Mount(content);
        var music = NewSource(Assets.LoadNow<SoundClip>("sounds/music-battle.ogg")!);
        music.Play();
        var tone = new SoundClip("tone", new float[Mixer.Rate]);
        // The pitches go from 0.9 to 1.29 and the places from 0 to 39 along x, so no two effects
        // are alike to the mixer.
        for (int i = 0; i < Effects; i++)
        {
            var source = NewSource(tone);
            (source.InSpace, source.Pitch, source.Node.Position) = (1, 0.9f + i * 0.01f, new(i, 0, 20));
            source.Play();
        }
        var second = new float[Mixer.Rate * 2];
        Figure.Warm(() => Mixer.Mix(second));
        Figure.Tell("music and 40 effects, a second of sound", Figure.Median(20, () => Mixer.Mix(second)), 40, "ms");
        Figure.Tell("starting an effect", Figure.Median(200, () => music.PlayOnce(tone)), 0.05, "ms");
        Figure.Tell("starting music", Figure.Median(20, () => music.Play()), 8, "ms");
        Figure.Tell(
            "reading a piece of music",
            Figure.Median(
                20,
                () =>
                {
                    // The clip is dropped before each load, as a load that finds it still in
                    // memory would not measure the reading.
                    Assets.Forget<SoundClip>("sounds/music-boss.ogg");
                    Assets.LoadNow<SoundClip>("sounds/music-boss.ogg");
                }
            ),
            8,
            "ms"
        );
        Assets.Unmount(content);
        World.Reset();
        Garbage();
    }

    /// <summary>Measures the garbage of a shot's sound that the game plays again and again.</summary>
    static void Garbage()
    {
        Play.Content.Open();
        const int Shots = 1000;
        long garbage = 0;
        // The 1000 rounds below zero are played but not counted, so what is allocated once at the
        // beginning stays out of the figure.
        for (int i = -Shots; i < Shots; i++)
        {
            // The counter covers this thread alone, and is read again before the game steps, so
            // neither other threads nor the frame add to the shot's garbage.
            long before = GC.GetAllocatedBytesForCurrentThread();
            var shot = SoundManager.Instance.PlayShotSound("SE_Shot_Heavy_Solace", default, 1, 1, 500, null, false);
            if (i >= 0)
                garbage += GC.GetAllocatedBytesForCurrentThread() - before;
            if (shot.OrNull() is null)
                throw new InvalidOperationException("The shot isn't heard.");
            GameTime.Step();
        }
        // The cast keeps fractions: 500 bytes over 1000 shots give 0.5, where whole numbers would
        // give 0 and hide them.
        Figure.Tell("starting an effect, garbage", garbage / (double)Shots, 0, "B");
        World.Reset();
    }

    static AudioSource NewSource(SoundClip clip)
    {
        // Looping keeps every source sounding, however many seconds the measurements mix.
        var source = new Node("speaker").Add<AudioSource>();
        (source.Clip, source.Loops) = (clip, true);
        return source;
    }
}
