using Vimra.Engine;

namespace Vimra.Game;

// What passes by goes as fast as the ships fly, and stands still while somebody speaks.
public partial class BackgroundSpace
{
    /// <summary>Finds all that passes by. The manoeuvres of a road have a time of their own.</summary>
    public void SetAnimatorList() =>
        m_ListAnis = [.. Node.GetAllBelow<Animator>().Where(it => it != aniLevel.OrNull())];

    readonly Passing passing = new();
    bool isPaused;

    void SetPassing()
    {
        if (m_ListAnis.Length == 0)
            SetAnimatorList();
        foreach (var it in m_ListAnis)
            it.Node.Clock = passing;
        foreach (var it in objects)
            it.Node.Clock = passing;
        foreach (var child in tran.Children)
            if (child.Get<Particles>() is not null || child.Get<Space>() is not null)
                child.Clock = passing;
    }

    void Pass() =>
        passing.Speed =
            isPaused ? 0
            : Row is { FlowSpeed: > 0 and var usual } ? Battle.mgrStage.flow_speed / usual
            : 1;

    sealed class Passing : IClock
    {
        public float Speed = 1;
        public double Now => Time.Now;
        public float Delta => Time.Delta * Speed;
    }
}
