using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

// The lesson about evading: the ship waits until the player pulls it down.
public sealed partial class UIInGameBattleTutorial
{
    /// <summary>The whole widget of this lesson. It keeps other presses from the battle.</summary>
    public Node m_EvadeObj;
    public ButtonObject m_EvadeBtn;

    /// <summary>The place of the lead.</summary>
    public Rect m_EvadePlace;

    /// <summary>The circle that follows the finger.</summary>
    public Rect m_EvadeCircleTran;

    public void SetEvadeMode()
    {
        if (Battle.player.OrNull() is { } lead)
        {
            var ship = lead.GetTargetPos();
            Battle.mgrCon.ConvertVecScreenPopup(ref ship);
            m_EvadePlace.Anchored = new(ship.X, ship.Y);
        }
        PointAt(m_EvadePlace, isRound: true);
        m_EvadeObj.SetActive(true);
        tries = 0;
        After(MomentToRead, FollowSteering);
        After(Patience, ShowRoll);
    }

    public void EvadePress(bool press)
    {
        pull?.Stop();
        if (press)
        {
            pullStart = Input.TouchStart.Y;
            pull = StartRoutine(FollowPull());
            return;
        }
        // A pull counts, however quick it was.
        if (m_EvadeObj.IsActive && (Pulled > Wanted || ++tries == MostTries))
            ShowRoll();
    }

    // The seconds and the tries after which the ship evades anyway, for players who can't or won't pull.
    const float Patience = 15;
    const int MostTries = 3;

    // The seconds in which a finger that steers may still move without meaning the lesson.
    const float MomentToRead = 0.5f;

    Vector2 evadeHome;
    float pullStart;
    Routine? pull;
    int tries;

    /// <summary>How far the finger has come down in this pull, and how far it must come.</summary>
    float Pulled => (pullStart - Input.Pointer.Y) / Canvas.Scale;
    static float Wanted => PLAY_DATA.ins.GetOption(PLAY_DATA.OP_KEY.QUICK_MOVE_SENSOR);

    /// <summary>Lets the finger that steers pull, too: it needn't leave the screen first.</summary>
    void FollowSteering()
    {
        if (!m_EvadeObj.IsActive || pull is { IsRunning: true })
            return;
        pullStart = Input.Pointer.Y;
        pull = StartRoutine(FollowPull());
    }

    void ShowRoll()
    {
        CancelCall(ShowRoll);
        if (!m_EvadeObj.IsActive)
            return;
        pull?.Stop();
        Hide();
        GoOn();
        Battle.player.OrNull()?.QuickMove();
    }

    IEnumerator<Wait> FollowPull()
    {
        try
        {
            while (Pulled <= Wanted)
            {
                if (!Input.IsTouching)
                    yield break;
                m_EvadeCircleTran.Anchored = evadeHome - new Vector2(0, Math.Max(0, Pulled));
                yield return Wait.Frame;
            }
        }
        finally
        {
            m_EvadeCircleTran.Anchored = evadeHome;
        }
        ShowRoll();
    }
}
