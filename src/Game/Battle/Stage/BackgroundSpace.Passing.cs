using System.Numerics;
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
        foreach (var row in m_ListAnis)
        {
            // Nothing would take the place of what is gone when the row begins anew.
            if (SpeedOf(row) is not (< 0 and var speed))
                continue;
            row.Stop();
            rows.Add((row.Node, speed));
            foreach (var look in row.Node.GetAllBelow<ModelLook>())
                if (MathF.Abs(look.Node.Position.X) < Close)
                    leaving.Add((look.Node, [.. look.Node.GetAllBelow<MeshRenderer>()]));
        }
    }

    /// <summary>Metres from the middle of the way.</summary>
    const float Close = 120;

    // Rows that go on without end, and what leaves them.
    readonly List<(Node Node, float Speed)> rows = [];
    readonly List<(Node Node, MeshRenderer[] Parts)> leaving = [];

    /// <summary>Metres a second along the way.</summary>
    static float SpeedOf(Animator row)
    {
        const float moment = 0.01f;
        float before = row.Node.LocalPosition.Z;
        row.Advance(moment);
        float way = row.Node.LocalPosition.Z - before;
        if (way <= 0)
            return way / moment;
        // It has just begun anew.
        row.Advance(moment);
        return (row.Node.LocalPosition.Z - before - way) / moment;
    }

    void Leave()
    {
        foreach (var (row, speed) in rows)
            row.LocalPosition += new Vector3(0, 0, speed * passing.Delta);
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

    // While the battle is held, no frame of the ground would tell them.
    void Pause(bool isOn)
    {
        isPaused = isOn;
        Pass();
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
