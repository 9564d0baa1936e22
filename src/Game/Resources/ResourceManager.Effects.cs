using Vimra.Engine;

namespace Vimra.Game;

// Effects are fetched when a battle first shows them, one after the other, so that no frame waits for several.
public partial class ResourceManager
{
    /// <param name="result">Always called, even if there is no such effect.</param>
    public void BundleLoadAsyncPlayEffect(string name, Action result)
    {
        m_EffectQueue.Enqueue((name, result));
        if (effectLoads is not { IsRunning: true })
            effectLoads = StartRoutine(QueueEffectLoad());
    }

    readonly Queue<(string Name, Action Result)> m_EffectQueue = [];
    Routine? effectLoads;

    IEnumerator<Wait> QueueEffectLoad()
    {
        while (m_EffectQueue.TryDequeue(out var next))
        {
            if (!Template.Exists(PathOf(PLAYEFFECT_BASE_PATH, next.Name)))
            {
                using var load = Prepare(PLAYEFFECT_BASE_PATH, next.Name);
                while (load.MoveNext())
                    yield return load.Current;
            }
            After(0, next.Result);
            yield return Wait.Frame;
        }
    }
}
