/*
 * Checks the wrapper that runs one step of one object and tells by its result whether the step
 * went through. An error must stay with its object, and the wrapper itself must not allocate.
 */
namespace Vimra.Engine.Tests;

/// <summary>Steps of many objects, of which some fail.</summary>
public sealed class SafelyTests : EngineTest
{
    [Fact]
    public void An_error_in_one_of_many_steps_ends_that_step_alone_and_is_logged_once()
    {
        // Two objects fail in each of two frames, four failures in all, yet one log entry is
        // expected. The failing hooks are still recorded, which makes eight.
        ExpectedErrors = 1;
        var all = new List<HookRecorder>();
        for (int i = 0; i < 4; i++)
            all.Add(new Node($"{i}").Add<HookRecorder>());
        all[1].During = all[2].During = static _ => throw new InvalidOperationException("on purpose");
        HookRecorder.Read();
        var went = new List<bool>();
        for (int frame = 0; frame < 2; frame++)
            foreach (var it in all)
                went.Add(Safely.Step(it, static it => it.OnUpdate()));
        Assert.Equal([true, false, false, true, true, false, false, true], went);
        Assert.Equal(8, HookRecorder.Recorded.Count);
    }

    [Fact]
    public void Stepping_many_leaves_no_garbage()
    {
        var all = new List<int[]> { new int[1], new int[1] };
        long before = 0;
        for (int round = 0; round < 2; round++)
        {
            // Taken anew each round, so the first round pays for the cached delegates and only the
            // second counts. Each round adds 1 + 5, hence 12.
            before = GC.GetAllocatedBytesForCurrentThread();
            foreach (var it in all)
            {
                Safely.Step(it, static it => it[0]++);
                Safely.Step(it, 5, static (it, by) => it[0] += by);
            }
        }
        Assert.Equal(before, GC.GetAllocatedBytesForCurrentThread());
        Assert.Equal(12, all[1][0]);
    }
}
