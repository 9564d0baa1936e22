/*
 * Checks how long particles live, how hiding, pausing and running out affect them, and that the
 * looks of effects depend on the seed. A frame lasts 1/64 of a second, so a rate of 64 makes one
 * particle a frame and counts can be read as frames. The tests of looks share DrawTwo, which
 * builds a fresh world with two effects and collects their billboards by layer.
 */
using System.Numerics;

namespace Vimra.Engine.Tests;

/// <summary>Particles, which come and go with their node.</summary>
public sealed class ParticleTests : EngineTest
{
    [Fact]
    public void Particles_run_out_and_begin_anew_when_shown_again()
    {
        // A life of 0.5 seconds is 32 frames, so 32 particles are there after 32 frames.
        var it = Make(rate: 64, life: 0.5f);
        Step(32);
        Assert.Equal(32, it.Count, 2f);
        it.RunOut();
        // Halfway through a life the youngest particles are still there. The 20 frames after that
        // make 36, more than the 32 that any of them lives.
        Step(16);
        Assert.True(it.IsAlive);
        Step(20);
        Assert.Equal(0, it.Count);
        Assert.False(it.IsAlive);
        it.SetActive(false);
        it.SetActive(true);
        Step(10);
        Assert.Equal(10, it.Count, 2f);
    }

    [Fact]
    public void A_burst_comes_at_once_and_ends_what_does_not_loop()
    {
        var it = Make(rate: 0, life: 0.25f);
        // Hidden while it is set up, because the burst comes at the moment of showing, before any
        // frame.
        it.SetActive(false);
        it.Burst = 12;
        it.Loops = false;
        it.Duration = 0.1f;
        it.SetActive(true);
        Assert.Equal(12, it.Count);
        // 20 frames are about 0.31 seconds, longer than both the duration of 0.1 and the life of
        // 0.25.
        Step(20);
        Assert.False(it.IsAlive);
    }

    [Fact]
    public void A_paused_game_stops_particles_but_not_unscaled_ones()
    {
        var scaled = Make(rate: 64, life: 5);
        var own = Make(rate: 64, life: 5);
        own.Node.IsUnscaled = true;
        Time.Scale = 0;
        Step(32);
        Assert.Equal(0, scaled.Count);
        // About 32 are expected. The low limit only has to tell a running effect from a stopped
        // one.
        Assert.True(own.Count > 20);
    }

    [Fact]
    public void Two_clouds_of_particles_look_different() => AssertNeighboursDiffer<Particles>();

    [Fact]
    public void Two_blasts_look_different() => AssertNeighboursDiffer<Blast>();

    [Fact]
    public void Particles_look_the_same_again_with_the_same_seed() => AssertRepeatable<Particles>();

    [Fact]
    public void Blasts_look_the_same_again_with_the_same_seed() => AssertRepeatable<Blast>();

    static void AssertNeighboursDiffer<T>()
        where T : Component, new()
    {
        var (left, right) = DrawTwo<T>();
        Assert.NotEqual(left, right);
    }

    static void AssertRepeatable<T>()
        where T : Component, new()
    {
        var first = DrawTwo<T>();
        var second = DrawTwo<T>();
        Assert.Equal(first.Left, second.Left);
        Assert.Equal(first.Right, second.Right);
    }

    /// <summary>Begins an empty world with two effects, and returns what is drawn of each after some frames.</summary>
    static (Billboard[] Left, Billboard[] Right) DrawTwo<T>()
        where T : Component, new()
    {
        const int LeftLayer = 3;
        const int RightLayer = 4;
        // A new world and the same seed let every call begin alike, so two calls can be compared.
        // The seed must be set before the effects are added.
        World.Reset();
        Dice.Seed = 1;
        new Node("left") { Layer = LeftLayer }.Add<T>();
        new Node("right") { Layer = RightLayer }.Add<T>();
        Step(20);
        // Drops what the 20 frames have collected, so that the arrays hold the billboards of the
        // one frame that follows.
        Billboards.EndFrame();
        Step();
        return (DrawnOn(LeftLayer), DrawnOn(RightLayer));

        // The mask has a single bit, such as 8 for layer 3, and so picks out one effect.
        static Billboard[] DrawnOn(int layer) =>
            Billboards
                .Sort(new View().Look(Matrix4x4.Identity, new(0, 0, -50), 720, 1280, 1 << layer), Vector3.UnitZ)
                .ToArray();
    }

    static Particles Make(float rate, float life)
    {
        var it = new Node("smoke").Add<Particles>();
        it.Rate = rate;
        // Both parts get the same value, so that all particles live equally long and frames can be
        // counted.
        it.Life = new Vector2(life);
        return it;
    }
}
