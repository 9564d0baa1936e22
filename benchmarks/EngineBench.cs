/*
 * Puts the engine under one artificial load after another: hidden nodes, the moving parts of a
 * battle, lights to sort, and a template to copy. Loads made of nodes end with a reset of the
 * world, so that they don't add to the next figure. Idler and Shot are the components that give
 * these nodes something to do.
 */
using System.Numerics;
using Vimra.Engine;

namespace Vimra.Benchmarks;

/// <summary>Measures a frame of the engine without a window.</summary>
static class EngineBench
{
    public static void Run()
    {
        World.Reset();
        // The cost of a frame with nothing in it, which HiddenNodes takes off its own figure.
        double empty = Figure.Median(3000, () => GameTime.Step());
        HiddenNodes(empty);
        Battle();
        Lights();
        Copies();
    }

    static void HiddenNodes(double empty)
    {
        var top = new Node("panels");
        top.SetActive(false);
        // Each panel counts with its nine cells, so 2,000 * 10 nodes hang below the inactive top.
        for (int i = 0; i < 2000; i++)
        {
            var panel = new Node("panel", top);
            for (int k = 0; k < 9; k++)
                new Node("cell", panel).Add<Idler>();
        }
        Figure.Tell("20,000 hidden nodes, added to an empty frame", Figure.Median(3000, Step) - empty, 0.05, "ms");
        World.Reset();
    }

    /// <summary>Measures the bodies, rays, tweens, calls, routines and animators of a full battle.</summary>
    static void Battle()
    {
        // The fixed seed puts enemies and bullets in the same places in each run, so that figures
        // can be compared.
        var random = new Random(1);
        Vector3 Place() => new(random.NextSingle() * 400 - 200, random.NextSingle() * 40, random.NextSingle() * 600);
        for (int i = 0; i < 80; i++)
            new Node("enemy") { LocalPosition = Place(), Layer = Layers.Number("enemies") }
                .Add<SphereCollider>()
                .Radius = 6;
        for (int i = 0; i < 500; i++)
        {
            var body = new Node("bullet") { LocalPosition = Place(), Layer = Layers.Number("bullets") }.Add<Shot>();
            body.Node.Add<SphereCollider>();
            // Only the first 300 of the 500 bullets cast a ray in each frame; the others just move
            // with their colliders.
            body.Casts = i < 300;
        }
        for (int i = 0; i < 200; i++)
            Tween.Y(new Node("tweened"), 10, 1, Ease.OutQuart).Swing();
        for (int i = 0; i < 100; i++)
        {
            var waiter = new Node("waiter").Add<Idler>();
            // Intervals from 0.1 to 1.09 seconds keep the calls from all falling into the same
            // frame.
            waiter.Every(0.1f + i * 0.01f, waiter.Call);
            waiter.StartRoutine(waiter.Loop());
        }
        var clips = new ClipSet([
            new Clip
            {
                Name = "sway",
                Length = 2,
                Loops = true,
                Tracks =
                [
                    new Track { Channel = Channel.X, Keys = [new(0, default), new(2, new Vector4(9), Ease.InOutQuad)] },
                    new Track { Channel = Channel.Euler, Keys = [new(0, default), new(2, new Vector4(90))] },
                ],
            },
        ]);
        for (int i = 0; i < 60; i++)
        {
            var animator = new Node("animated").Add<Animator>();
            animator.Clips = clips;
            animator.Play("sway", i / 60f);
        }
        Figure.Warm(Step);
        Figure.Tell("a battle's load, a frame", Figure.Median(1200, Step), 1, "ms");
        Figure.Tell("a battle's load, garbage a frame", Figure.Garbage(1200, Step), 0, "B");
        World.Reset();
    }

    static void Lights()
    {
        var random = new Random(1);
        var look = new View().Look(Matrix4x4.Identity, Vector3.Zero, 720, 1280, Layers.All);
        Figure.Warm(Shine);
        Figure.Tell("16,000 lights, added and put in order", Figure.Median(300, Shine), 1, "ms");

        void Shine()
        {
            Billboards.EndFrame();
            // The depths, between 20 and 220, are drawn anew in each round, so the sort never
            // meets a list that it has already put in order.
            for (int i = 0; i < 16000; i++)
                Billboards.Glow(new Vector3(0, 0, 20 + random.NextSingle() * 200), 1, Vector3.One);
            Billboards.Sort(look, Vector3.UnitZ);
        }
    }

    static void Copies()
    {
        var template = new Node("template");
        // One template, 111 rows and 8 marks in each row: 1 + 111 * 9 = 1,000 nodes. The rows also
        // hold their marks in an array, so a copy has references to deal with as well as children.
        for (int i = 0; i < 111; i++)
        {
            var row = new Node("row", template).Add<Idler>();
            row.Marks = new Node[8];
            for (int k = 0; k < 8; k++)
                row.Marks[k] = new Node("mark", row);
        }
        template.SetActive(false);
        // The time includes destroying the copy, without which 300 rounds would leave 300,000
        // nodes behind.
        double time = Figure.Median(300, () => World.Destroy(template.Copy()));
        Figure.Tell("copying a template of 1,000 nodes", time, 2, "ms");
        World.Reset();
    }

    static void Step() => GameTime.Step();

    sealed class Idler : Component
    {
        public Node[] Marks = [];
        public int Calls;

        public void Call() => Calls++;

        public IEnumerator<Wait> Loop()
        {
            // Call changes the parity from outside, so the routine switches between waiting for a
            // time and waiting for the next frame.
            while (true)
                yield return Calls % 2 == 0 ? Wait.Seconds(0.05f) : Wait.Frame;
        }
    }

    sealed class Shot : Component
    {
        public bool Casts;

        static readonly int enemies = Layers.Mask("enemies");

        protected internal override void OnUpdate()
        {
            // The ray is as long as the step, so it covers just the way that the bullet is about
            // to go. At 1/60 of a second that is 5 units.
            float way = 300 * Time.Delta;
            if (Casts && Physics.Ray(Node.Position, Vector3.UnitZ, way, enemies, out _, thickness: 0.5f))
                Node.LocalPosition = Node.LocalPosition with { Z = 0 };
            // Reads the position after a hit may have reset it, so a bullet that hits goes on from
            // 0. One that passes 600 starts again at 0 too, which keeps the number of bullets
            // constant: 598 + 5 becomes 0.
            var next = Node.LocalPosition + new Vector3(0, 0, way);
            Node.LocalPosition = next.Z > 600 ? next with { Z = 0 } : next;
        }
    }
}
