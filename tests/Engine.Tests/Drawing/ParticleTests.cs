using System.Numerics;

namespace Vimra.Engine.Tests;

/// <summary>Particles, which come and go with their node.</summary>
public sealed class ParticleTests : EngineTest
{
    [Fact]
    public void Particles_run_out_and_begin_anew_when_shown_again()
    {
        var it = Make(rate: 64, life: 0.5f);
        Step(32);
        Assert.Equal(32, it.Count, 2f);
        it.RunOut();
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
        it.SetActive(false);
        it.Burst = 12;
        it.Loops = false;
        it.Duration = 0.1f;
        it.SetActive(true);
        Assert.Equal(12, it.Count);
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
        Assert.True(own.Count > 20);
    }

    [Fact]
    public void Neighbours_look_different()
    {
        AssertDifferent(Look<Particles>());
        AssertDifferent(Look<Blast>());

        static void AssertDifferent(Billboard[][] neighbours) => Assert.NotEqual(neighbours[0], neighbours[1]);
    }

    [Fact]
    public void Pictures_can_be_repeated()
    {
        Assert.Equal(Look<Particles>(), Look<Particles>());
        Assert.Equal(Look<Blast>(), Look<Blast>());
    }

    /// <summary>What is drawn of two neighbours, in a new world with the same dice each time.</summary>
    static Billboard[][] Look<T>()
        where T : Component, new()
    {
        const int Left = 3;
        const int Right = 4;
        World.Reset();
        Dice.Seed = 1;
        new Node("left") { Layer = Left }.Add<T>();
        new Node("right") { Layer = Right }.Add<T>();
        Step(20);
        Billboards.EndFrame();
        Step();
        return [On(Left), On(Right)];

        static Billboard[] On(int layer) =>
            Billboards
                .Sort(new View().Look(Matrix4x4.Identity, new(0, 0, -50), 720, 1280, 1 << layer), Vector3.UnitZ)
                .ToArray();
    }

    static Particles Make(float rate, float life)
    {
        var it = new Node("smoke").Add<Particles>();
        it.Rate = rate;
        it.Life = new Vector2(life);
        return it;
    }
}
