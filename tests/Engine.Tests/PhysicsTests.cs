/*
 * Checks rays, overlap queries and trigger volumes against bodies whose faces lie at distances
 * that can be worked out by hand. Body places a collider on the "enemies" layer, and the queries
 * pass the matching mask. Queries answer at once after a change, while volumes tell what entered
 * or left only as Step runs frames. Many numbers lie just inside or outside a limit, so a changed
 * size or position can empty a test of its meaning.
 */
using System.Numerics;

namespace Vimra.Engine.Tests;

/// <summary>Rays, overlaps and trigger volumes.</summary>
public sealed class PhysicsTests : EngineTest
{
    /// <summary>
    /// A mask, as the queries take it; Node.Layer takes the layer's number instead.
    /// </summary>
    readonly int enemies = Layers.Mask("enemies");

    /// <summary>
    /// The set action runs once the collider is on its node, so it can change the node as well,
    /// such as its rotation.
    /// </summary>
    T Body<T>(float x, float y, float z, Action<T>? set = null)
        where T : Collider, new()
    {
        var node = new Node(typeof(T).Name) { LocalPosition = new(x, y, z), Layer = Layers.Number("enemies") };
        var it = node.Add<T>();
        set?.Invoke(it);
        return it;
    }

    /// <summary>Sends a ray ahead past some bodies ten metres away, each at a height of its own.</summary>
    /// <returns>The distance to what it hits; null if it hits nothing.</returns>
    float? RayPastBodies(float x, float y)
    {
        Body<SphereCollider>(0, Ball, 10, it => it.Radius = 1);
        Body<BoxCollider>(
            0,
            TurnedBox,
            10,
            it =>
            {
                // Half the diagonal of a square with side 2 * sqrt(2) is 2, so turned by 45
                // degrees the box has its edge at 10 - 2 = 8.
                it.Size = new(2 * MathF.Sqrt(2));
                it.Node.LocalEuler = new(0, 45, 0);
            }
        );
        // Without IsAcross the capsule lies along the ray, and half its height of 6 puts its end
        // at 10 - 3 = 7.
        Body<CapsuleCollider>(0, Capsule, 10, it => (it.Radius, it.Height) = (1, 6));
        Body<CapsuleCollider>(0, CapsuleAcross, 10, it => (it.Radius, it.Height, it.IsAcross) = (1, 6, true));
        // The direction has length 5, yet the distances come out in metres: its length must not
        // count.
        return Physics.Ray(new(x, y, 0), Vector3.UnitZ * 5, 100, enemies, out var hit) ? hit.Distance : null;
    }

    /// <summary>
    /// The heights are 10 apart and no body reaches even 2 up or down, so a ray meets one body at
    /// most.
    /// </summary>
    const float Ball = 0;
    const float TurnedBox = 10;
    const float Capsule = 20;
    const float CapsuleAcross = 30;

    /// <summary>
    /// In the last row the round end has its middle at x = 2, so the ray passes 0.5 beside it and
    /// meets it at 10 - sqrt(1 - 0.25) = 9.134.
    /// </summary>
    [Theory]
    [InlineData(0, Ball, 9)]
    [InlineData(0, TurnedBox, 8)] // its edge
    [InlineData(0, Capsule, 7)] // its round end
    [InlineData(0, CapsuleAcross, 9)] // its side
    [InlineData(2.5f, CapsuleAcross, 9.134f)] // its round end
    public void A_ray_finds_the_nearest_face(float x, float y, float distance) =>
        Assert.Equal(distance, RayPastBodies(x, y)!.Value, 3);

    /// <summary>
    /// The first capsule is 1 wide to each side of the ray's line, and the one across ends at x =
    /// 3, so both rays pass outside.
    /// </summary>
    [Theory]
    [InlineData(2, Capsule)]
    [InlineData(3.1f, CapsuleAcross)]
    public void A_ray_beside_a_capsule_misses_it(float x, float y) => Assert.Null(RayPastBodies(x, y));

    [Fact]
    public void A_body_that_changes_its_layer_is_found_there_alone()
    {
        int friends = Layers.Mask("friends");
        var body = Body<SphereCollider>(0, 0, 10);
        Assert.True(IsFound(enemies));
        Assert.False(IsFound(friends));
        // No step follows, so the queries must take up the new layer at once.
        body.Node.Layer = Layers.Number("friends");
        Assert.False(IsFound(enemies));
        Assert.True(IsFound(friends));

        static bool IsFound(int layers) => Physics.Ray(Vector3.Zero, Vector3.UnitZ, 100, layers, out _);
    }

    [Fact]
    public void A_ray_misses_hidden_bodies_triggers_other_layers_and_bodies_around_its_start()
    {
        // The ray starts inside this sphere, and without touching it must pass over it.
        var around = Body<SphereCollider>(0, 0, 0, it => it.Radius = 2);
        var hidden = Body<SphereCollider>(0, 0, 10);
        hidden.SetActive(false);
        Body<SphereCollider>(0, 0, 20).Node.Layer = 0;
        Body<SphereCollider>(0, 0, 30, it => it.IsTrigger = true);
        var last = Body<SphereCollider>(0, 0, 40);
        Assert.True(Physics.Ray(Vector3.Zero, Vector3.UnitZ, 100, enemies, out var hit));
        Assert.Same(last, hit.Collider);
        // A new sphere has a radius of 0.5, so the last one begins at 39.5 and a ray of 39 falls
        // short. That also shows that nothing nearer was hit.
        Assert.False(Physics.Ray(Vector3.Zero, Vector3.UnitZ, 39, enemies, out _));
        // Once the sphere no longer holds the start it counts again, with its face at 5 - 2 = 3.
        around.Node.LocalPosition = new(0, 0, 5);
        Assert.True(Physics.Ray(Vector3.Zero, Vector3.UnitZ, 100, enemies, out hit));
        Assert.Equal(3, hit.Distance, 3);
    }

    // Between two frames an enemy flies over the place where the bullet was.
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_bullet_hits_what_comes_towards_it(bool isTurnedBox)
    {
        var enemy = isTurnedBox
            ? Body<BoxCollider>(0, 0, 0, static it => (it.Size, it.Node.LocalEuler) = (new(12), new(20, 160, 30))).Node
            : Body<SphereCollider>(0, 0, 0, static it => it.Radius = 6).Node;
        // Each round closes the gap by 5 + 2.5 = 7.5, but the ray covers only 5. An enemy whose
        // face is 6 ahead is missed, and in the next round the bullet starts 1.5 inside it, which
        // only touching finds. The start distances span more than 7.5 in small steps, so they take
        // in such cases.
        for (float distance = 200; distance < 210; distance += 0.25f)
        {
            enemy.LocalPosition = new(0, 0, distance);
            float at = 0;
            while (!Physics.Ray(new(0, 0, at), Vector3.UnitZ, 5, enemies, out _, touching: true))
            {
                at += 5;
                enemy.LocalPosition -= new Vector3(0, 0, 2.5f);
                // Also ends the loop: without this limit a miss would go on for ever.
                Assert.True(at < 200, $"The bullet misses an enemy that was {distance} m away.");
            }
        }
    }

    [Fact]
    public void A_touching_ray_first_meets_the_bodies_around_its_start()
    {
        // All three hold the start at z = 0.4, so each is hit at distance 0, and the equal
        // distances come in the order of creation.
        Collider[] around =
        [
            Body<SphereCollider>(0, 0, 0, it => it.Radius = 2),
            Body<BoxCollider>(0, 0, 0, it => it.Size = new(1, 1, 9)),
            Body<CapsuleCollider>(0, 0, 0, it => it.Height = 9),
        ];
        var ahead = Body<SphereCollider>(0, 0, 9);
        var hits = new List<RayHit>();
        Physics.RayAll(new(0, 0, 0.4f), Vector3.UnitZ, 100, enemies, hits, touching: true);
        Assert.Equal([.. around, ahead], hits.Select(static it => it.Collider));
        // The ball ahead has its face at 9 - 0.5 = 8.5, which is 8.1 from the start.
        Assert.Equal([0, 0, 0, 8.1f], hits.Select(static it => MathF.Round(it.Distance, 3)));
    }

    [Fact]
    public void Overlaps_follow_scale_and_come_in_the_order_of_creation()
    {
        var a = Body<SphereCollider>(3, 0, 0, it => it.Radius = 0.5f);
        var b = Body<BoxCollider>(-3, 0, 0, it => it.IsTrigger = true);
        var found = new List<Collider>();
        // Both bodies come no nearer than 2.5, so 2.4 finds neither and 2.6 would find both even
        // unscaled.
        Physics.InSphere(Vector3.Zero, 2.4f, enemies, found);
        Assert.Empty(found);
        // Doubled, the ball reaches in to 3 - 1 = 2.
        a.Node.LocalScale = new(2);
        Physics.InSphere(Vector3.Zero, 2.6f, enemies, found);
        Assert.Equal([a, b], found);
        found.Clear();
        // The sizes are halves, measured from the middle. Turned by 90 degrees, the long one
        // reaches 4 to each side along x, where the two bodies are.
        Physics.InBox(Vector3.Zero, new(0.1f, 0.1f, 4), Rotations.FromEuler(0, 90, 0), enemies, found);
        Assert.Equal([a, b], found);
    }

    /// <param name="x">Where the middle of a long capsule lies, behind a flat box that it crosses at an angle.</param>
    /// <param name="turn">By how much both are turned together.</param>
    [Theory]
    [InlineData(0, 0, true)]
    [InlineData(-5.9f, 0, true)]
    [InlineData(-6.1f, 0, false)]
    [InlineData(-5.9f, 60, true)]
    [InlineData(-6.1f, 60, false)]
    public void A_box_finds_what_crosses_it_at_an_angle(float x, float turn, bool isFound)
    {
        // The box, the capsule's middle and its angle all turn together, so a turn of 60 must not
        // change the answer.
        var turned = Rotations.FromEuler(0, turn, 0);
        var middle = Vector3.Transform(new(x, 0, 5), turned);
        // At 45 degrees the capsule's line meets the box's face at z = 1 four metres left of its
        // middle. From x = -5.9 that is -9.9, just within the half width of 10; from -6.1 it is
        // -10.1, and the line goes on outwards.
        Body<CapsuleCollider>(
            middle.X,
            middle.Y,
            middle.Z,
            it => (it.Height, it.Radius, it.Node.LocalEuler) = (20, 0.01f, new(0, 45 + turn, 0))
        );
        var found = new List<Collider>();
        Physics.InBox(Vector3.Zero, new(10, 5, 1), turned, enemies, found);
        Assert.Equal(isFound, found.Count == 1);
    }

    [Fact]
    public void A_volume_tells_what_enters_and_leaves()
    {
        var volume = new Node("volume").Add<TriggerVolume>();
        volume.Radius = 10;
        var log = new List<string>();
        volume.Entered.Add(it => log.Add("in " + it.Node.LocalPosition.X));
        volume.Left.Add(it => log.Add("out " + it.Node.LocalPosition.X));
        var a = Body<SphereCollider>(1, 0, 0);
        var b = Body<SphereCollider>(2, 0, 0);
        // Hidden before the first step, b is told as entering only after it is shown.
        b.SetActive(false);
        Step(2);
        b.SetActive(true);
        Step(2);
        // A body that is hidden inside the volume is not told as leaving.
        a.SetActive(false);
        Step();
        Assert.Equal(["in 1", "in 2"], log);
        // The ball at 2 reaches in to 1.5, so a radius of 0.1 leaves it outside and it is told as
        // gone.
        volume.Radius = 0.1f;
        Step();
        Assert.Equal("out 2", log[^1]);
        volume.Radius = 10;
        Step();
        // Switching the volume itself off tells no leaving either.
        volume.SetActive(false);
        Step();
        Assert.Equal(["in 1", "in 2", "out 2", "in 2"], log);
    }

    // The box is long, lies across, and its middle stands beside the node.
    [Theory]
    [InlineData(true, false, "trigger")]
    [InlineData(false, true, "trigger")]
    [InlineData(false, false, "collision")]
    public void A_box_tells_what_comes_stays_and_goes(bool isTrigger, bool isOtherTrigger, string kind)
    {
        // The turn lays the box's length of 10 along x, from -5 to 5, and leaves it 0.5 deep to
        // each side in z.
        var node = new Node("box") { LocalEuler = new(0, 90, 0) };
        var box = node.Add<BoxCollider>();
        box.Size = new(1, 1, 10);
        box.Center = new(0, 3, 0);
        box.IsTrigger = isTrigger;
        node.Add<TriggerVolume>();
        var listener = node.Add<BoxColliderEventListener>();
        var log = new List<string>();
        // One trigger among the two is enough for the trigger events; with none, the collision
        // events come. All six write to one log, so a wrong kind would show.
        Action<Collider> Hear(string what) => _ => log.Add(what);
        listener.m_TriggerEnter = Hear("trigger in");
        listener.m_TriggerStay = Hear("trigger stays");
        listener.m_TriggerExit = Hear("trigger out");
        listener.m_CollisionEnter = Hear("collision in");
        listener.m_CollisionStay = Hear("collision stays");
        listener.m_CollisionExit = Hear("collision out");
        // The ball is near enough for the sphere around the box, but not for the box itself.
        var ball = Body<SphereCollider>(0, 3, 4, it => it.IsTrigger = isOtherTrigger);
        Step();
        Assert.Empty(log);
        // The ball reaches in to 5.4 - 0.5 = 4.9 and touches the box; at 5.6 it reaches only 5.1
        // and has left. Three frames inside give one entry and two stays.
        ball.Node.LocalPosition = new(5.4f, 3, 0);
        Step(3);
        ball.Node.LocalPosition = new(5.6f, 3, 0);
        Step(2);
        Assert.Equal([$"{kind} in", $"{kind} stays", $"{kind} stays", $"{kind} out"], log);
        // A listener may leave out some of the events.
        listener.m_TriggerEnter = listener.m_CollisionEnter = null;
        ball.Node.LocalPosition = new(0, 3, 0);
        Step();
        // The return had no listener, and switching the box off tells neither a stay nor a
        // leaving, so the log keeps its four lines.
        box.Enabled = false;
        Step();
        Assert.Equal(4, log.Count);
    }

    [Fact]
    public void A_volume_tells_nothing_more_once_a_listener_has_switched_it_off()
    {
        var volume = new Node("volume").Add<TriggerVolume>();
        int told = 0;
        volume.Entered.Add(_ => told++);
        // Runs after the counting listener. The first ball reaches both, and the second, found in
        // the same step, must no longer be told.
        volume.Entered.Add(_ => volume.SetActive(false));
        Body<SphereCollider>(0, 0, 0);
        Body<SphereCollider>(0, 0, 0);
        Step();
        Assert.Equal(1, told);
    }
}
