/*
 * Makes a node with a Waiter for each test, whose fields show how far a routine has come and
 * whether its finally block has run.
 */
namespace Vimra.Engine.Tests;

/// <summary>Gives tests a component that counts the steps of its routines and its delayed calls.</summary>
public abstract class WaitingTest : EngineTest
{
    protected readonly Waiter waiter;

    protected WaitingTest() => waiter = new Node("waiter").Add<Waiter>();

    public class Waiter : Component
    {
        public int Steps;
        public int Calls;
        public bool CleanedUp;

        public virtual void Call() => Calls++;

        public IEnumerator<Wait> Count(params Wait[] waits)
        {
            try
            {
                // Counts once before the first wait and once after each, so two waits that pass
                // give three steps.
                Steps++;
                foreach (var wait in waits)
                {
                    yield return wait;
                    Steps++;
                }
            }
            finally
            {
                CleanedUp = true;
            }
        }

        public IEnumerator<Wait> Repeat(float pause)
        {
            // One timer serves all rounds, and Steps grows only after a pause has passed, not at
            // the start.
            for (var timer = new IntervalTimer(Time.Scaled); ; Steps++)
                yield return timer.After(pause);
        }

        public IEnumerator<Wait> StopSelf()
        {
            try
            {
                // Stops the routine from within its own step: the next line still runs, but the
                // one after the yield must not.
                StopRoutines();
                Steps++;
                yield return Wait.Frame;
                Steps++;
            }
            finally
            {
                CleanedUp = true;
            }
        }
    }
}
