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

    /// <summary>Points at the lead, and waits for the pull.</summary>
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
    }

    /// <summary>Handles a finger that comes down on the widget, or leaves it.</summary>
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
        if (Pulled > Wanted)
            ShowRoll();
    }

    /// <summary>The place of the circle while no finger pulls it.</summary>
    Vector2 evadeHome;

    /// <summary>The finger's Y in pixels when it came down.</summary>
    float pullStart;
    Routine? pull;

    /// <summary>How far the finger has come down in this pull, in canvas units.</summary>
    float Pulled => (pullStart - Input.Pointer.Y) / Canvas.Scale;

    /// <summary>How far it must come down.</summary>
    static float Wanted => PLAY_DATA.ins.GetOption(PLAY_DATA.OP_KEY.QUICK_MOVE_SENSOR);

    void ShowRoll()
    {
        if (!m_EvadeObj.IsActive)
            return;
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
