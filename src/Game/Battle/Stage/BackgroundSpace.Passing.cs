using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

// Scenery that passes by. It moves as fast as the ships fly, slows down with the time of the field, and stands still while
// somebody speaks.
public partial class BackgroundSpace
{
    /// <summary>
    /// Finds the clips of all scenery that passes by, but not <see cref="aniLevel"/>: manoeuvres keep their own time.
    /// </summary>
    public void SetAnimatorList() =>
        m_ListAnis = [.. Node.GetAllBelow<Animator>().Where(it => it != aniLevel.OrNull())];

    /// <summary>
    /// Clears the way for the ending, which is seen from all sides: scenery close to the ships is hidden once it has left the
    /// picture, or it would hang beside them.
    /// </summary>
    public void ClearWay()
    {
        foreach (var row in m_ListAnis)
        {
            // The clip would begin anew with gaps where pieces are hidden, so the row moves on without it.
            if (MeasureSpeed(row) is not (< 0 and var speed))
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

    // Rows that move on without their clips, and their pieces that are hidden once they have left the picture.
    readonly List<(Node Node, float Speed)> rows = [];
    readonly List<(Node Node, MeshRenderer[] Parts)> leaving = [];

    readonly Passing passing = new();
    bool isPaused;

    /// <summary>Moves a row on for a moment to measure its speed along the way.</summary>
    /// <returns>Metres a second; below 0 if the row comes towards the camera.</returns>
    static float MeasureSpeed(Animator row)
    {
        const float moment = 0.01f;
        float before = row.Node.LocalPosition.Z;
        row.Advance(moment);
        float way = row.Node.LocalPosition.Z - before;
        if (way <= 0)
            return way / moment;
        // The clip has just begun anew, so the next moment is measured.
        row.Advance(moment);
        return (row.Node.LocalPosition.Z - before - way) / moment;
    }

    void MoveClearedRows()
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

    void SetPassing()
    {
        if (m_ListAnis.Length == 0)
            SetAnimatorList();
        foreach (var it in m_ListAnis)
            it.Node.Clock = passing;
        foreach (var it in objects)
            it.Node.Clock = passing;
        foreach (var child in tran.Children)
            if (child != IntroGround)
                foreach (var it in child.GetAllBelow<Particles>())
                    it.Node.Clock = passing;
        GetBelow<Space>().OrNull()?.Node.Clock = passing;
        Battle.mgrStage.speedEffect.OrNull()?.Node.Clock = passing;
    }

    // The speed is set at once, as the ground has no frames while the battle is held.
    void Pause(bool isOn)
    {
        isPaused = isOn;
        UpdatePassingSpeed();
    }

    void UpdatePassingSpeed()
    {
        float flow = Row is { FlowSpeed: > 0 and var usual } ? Battle.mgrStage.flow_speed / usual : 1;
        // The main clock also stops for shows, in which the place passes on.
        float time = Battle.is_play ? Battle.mgrTime.GetScale() : 1;
        passing.Speed = isPaused ? 0 : flow * time;
    }

    sealed class Passing : IClock
    {
        public float Speed = 1;
        public double Now => Time.Now;
        public float Delta => Time.Delta * Speed;
    }
}
