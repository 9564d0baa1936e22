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
        if (Pulled > Wanted)
            ShowRoll();
    }

    Vector2 evadeHome;
    float pullStart;
    Routine? pull;

    /// <summary>How far the finger has come down in this pull, and how far it must come.</summary>
    float Pulled => (pullStart - Input.Pointer.Y) / Canvas.Scale;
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
