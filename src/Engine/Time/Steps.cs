using System.Collections;

namespace Vimra.Engine;

/// <summary>
/// Steps that a component takes again and again, each time with something else. Made when the component is, they leave no garbage
/// when they begin. What a run was given is to be read before its first wait.
/// </summary>
public sealed class Steps<T>
{
    public T Given { get; private set; } = default!;

    /// <param name="atOnce">So many runs can go on at once without garbage. More are made when they are needed, and kept.</param>
    public Steps(Func<Steps<T>, IEnumerable<Wait>> write, int atOnce = 1)
    {
        this.write = write;
        while (runs.Count < atOnce)
            runs.Add(new Run(this, write(this)));
    }

    /// <summary>For <see cref="Component.StartRoutine(IEnumerable{Wait})"/>, which has to come next.</summary>
    public IEnumerable<Wait> With(T given)
    {
        Given = given;
        foreach (var it in runs)
            if (!it.IsUnderWay)
                return it;
        var more = new Run(this, write(this));
        runs.Add(more);
        return more;
    }

    readonly Func<Steps<T>, IEnumerable<Wait>> write;
    readonly List<Run> runs = [];

    /// <summary>Written steps, which know whether they are being taken.</summary>
    sealed class Run(Steps<T> its, IEnumerable<Wait> steps) : IEnumerable<Wait>, IEnumerator<Wait>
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
            // It may belong to a scene that has gone.
            its.Given = default!;
        }

        IEnumerator<Wait>? now;

        object IEnumerator.Current => Current;

        IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

        void IEnumerator.Reset() => throw new NotSupportedException();
    }
}
