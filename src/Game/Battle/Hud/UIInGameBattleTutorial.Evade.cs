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
        PointAt(m_EvadeBtn.Rect, isRound: true);
        m_EvadeObj.SetActive(true);
        m_EvadeCircleTran.Anchored = evadeHome;
        tries = 0;
        After(Patience, ShowRoll);
    }

    public void EvadePress(bool press)
    {
        pull?.Stop();
        pull = press ? StartRoutine(FollowPull()) : null;
        if (press)
            return;
        m_EvadeCircleTran.Anchored = evadeHome;
        // A pull counts, however quick it was.
        if (m_EvadeObj.IsActive && (Pulled > Wanted || ++tries == MostTries))
            ShowRoll();
    }

    // The seconds and the tries after which the ship evades anyway, for players who can't or won't pull.
    const float Patience = 15;
    const int MostTries = 3;

    Vector2 evadeHome;
    Routine? pull;
    int tries;

    /// <summary>How far the finger has come down since it touched, and how far it must come.</summary>
    static float Pulled => (Input.TouchStart.Y - Input.Pointer.Y) / Canvas.Scale;
    static float Wanted => PLAY_DATA.ins.GetOption(PLAY_DATA.OP_KEY.QUICK_MOVE_SENSOR);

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
        while (Pulled <= Wanted)
        {
            m_EvadeCircleTran.Anchored = evadeHome - new Vector2(0, Math.Max(0, Pulled));
            yield return Wait.Frame;
        }
        ShowRoll();
    }
}
