using Vimra.Engine;

namespace Vimra.Game;

// What passes by goes as fast as the ships fly, and stands still while somebody speaks.
public partial class BackgroundSpace
{
    /// <summary>Finds all that passes by. The manoeuvres of a road have a time of their own.</summary>
    public void SetAnimatorList() =>
        m_ListAnis = [.. Node.GetAllBelow<Animator>().Where(it => it != aniLevel.OrNull())];

    /// <summary>
    /// The end is seen from all sides: what passes close by stays away as soon as it has left the picture, or it would hang beside the
    /// ships.
    /// </summary>
    public void ClearWay()
    {
        foreach (var it in m_ListAnis)
            foreach (var look in it.Node.GetAllBelow<ModelLook>())
                if (MathF.Abs(look.Node.Position.X) < Close)
                    leaving.Add((look.Node, [.. look.Node.GetAllBelow<MeshRenderer>()]));
    }

    /// <summary>Metres from the middle of the way.</summary>
    const float Close = 120;

    readonly List<(Node Node, MeshRenderer[] Parts)> leaving = [];

    void Leave()
    {
        for (int i = leaving.Count - 1; i >= 0; i--)
            if (!Array.Exists(leaving[i].Parts, static it => it.IsSeen))
            {
                leaving[i].Node.SetActive(false);
                leaving.RemoveAt(i);
            }
    }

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
