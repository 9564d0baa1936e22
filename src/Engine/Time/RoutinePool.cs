using System.Collections;

namespace Vimra.Engine;

/// <summary>
/// A pool for the runs of a routine that a component starts again and again, each time with another value. It is created with the
/// component, so that a start causes no garbage. Read <see cref="Argument"/> before the first wait: the next start replaces it.
/// </summary>
public sealed class RoutinePool<T>
{
    public T Argument { get; private set; } = default!;

    /// <param name="atOnce">The number of runs that can go on at once without garbage. More are created when needed, and
    /// kept.</param>
    public RoutinePool(Func<RoutinePool<T>, IEnumerable<Wait>> write, int atOnce = 1)
    {
        this.write = write;
        while (runs.Count < atOnce)
            runs.Add(new Run(this, write(this)));
    }

    /// <summary>
    /// The steps of a new run, to be handed to <see cref="Component.StartRoutine(IEnumerable{Wait})"/> at once.
    /// </summary>
    public IEnumerable<Wait> With(T given)
    {
        Argument = given;
        foreach (var it in runs)
            if (!it.IsUnderWay)
                return it;
        var more = new Run(this, write(this));
        runs.Add(more);
        return more;
    }

    readonly Func<RoutinePool<T>, IEnumerable<Wait>> write;
    readonly List<Run> runs = [];

    /// <summary>One run of the steps, which knows whether it is in use.</summary>
    sealed class Run(RoutinePool<T> its, IEnumerable<Wait> steps) : IEnumerable<Wait>, IEnumerator<Wait>
    {
        public bool IsUnderWay => now is not null;

        public Wait Current => now!.Current;

        public IEnumerator<Wait> GetEnumerator()
        {
            now = steps.GetEnumerator();
            return this;
        }

        public bool MoveNext() => now!.MoveNext();

        public void Dispose()
        {
            now?.Dispose();
            now = null;
            // The value may belong to a scene that is gone.
            its.Argument = default!;
        }

        IEnumerator<Wait>? now;

        object IEnumerator.Current => Current;

        IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

        void IEnumerator.Reset() => throw new NotSupportedException();
    }
}
