using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

// The ring: it closes around the enemy, and locks.
public sealed partial class UIGameEpicEventDark01
{
    /// <summary>How fast the ring changes its colour: times the seconds of a frame, the share of the change in it.</summary>
    public float speedColor = 5;

    /// <summary>How fast the ring follows the enemy's height, in the same way.</summary>
    public float speedPosition = 1;

    /// <summary>The ring's diameter.</summary>
    public float EventWidth;

    /// <summary>Whether the enemy is in the ring.</summary>
    public bool is_target;

    /// <summary>Whether the ring has closed around the enemy and is locked.</summary>
    public bool is_lock;

    /// <summary>Closes the ring while the enemy is in it, and moves the ring to the enemy's height.</summary>
    public void UpdateCrossHair()
    {
        if (!is_shot && Now > shotTime + epicEvent.EnemyShotDelay)
        {
            epicEvent.btnShot.SetActive(false);
            Ready();
        }
        float passed = Battle.mgrTime.m_MainCustomTime.GetSmoothDeltaTime();
        float share = MathF.Min(1, passed * speedPosition);
        uiSide.rect.Size += (new Vector2(epicEvent.EnemyWidthMax) - uiSide.rect.Size) * share;
        if (enemy == null)
            return;
        var place = enemy.tran.Position;
        Battle.mgrCon.ConvertVecScreen(ref place);
        var screen = Battle.mgrUI.rectPopupLayout.Size / 2;
        bool isSeen = MathF.Abs(place.X) <= screen.X && MathF.Abs(place.Y) <= screen.Y;
        if (isSeen)
            Close(place, passed);
        else
        {
            EventWidth = MathF.Min(EventWidth + epicEvent.EnemyOutSpeed * SpeedUnit * passed, epicEvent.EnemyWidthMax);
            is_target = false;
        }
        MoveRing(isSeen ? place.Y : 0, is_target ? share * 2 : share);
        TintRing(passed);
        if (isSeen)
            UpdateLock();
        RefreshBars();
    }

    /// <summary>Shows by the bars at the sides whether the ring has closed.</summary>
    public void RefreshBars()
    {
        bool isClosed = EventWidth == epicEvent.EnemyWidthMin;
        if (isClosed == isRed)
            return;
        Paint(isClosed);
        objLockedOn.SetActive(isClosed);
    }

    // Speeds are in hundredths of a unit a second.
    const float SpeedUnit = 0.01f;

    /// <summary>The bars at the sides.</summary>
    [NotCopied]
    List<Image> bars = [];

    /// <summary>Whether the bars are red, because the ring has closed.</summary>
    bool isRed;

    /// <summary>The present colour of the ring.</summary>
    Color color;

    /// <summary>The time by the main clock at which the ring has locked; -1 without a lock.</summary>
    double lockStart = -1;

    /// <summary>
    /// Closes or opens the ring. The ring never grows over the enemy: only the movement of the ship or the crosshair brings the
    /// enemy in.
    /// </summary>
    /// <param name="place">The enemy's place on the canvas.</param>
    /// <param name="passed">The seconds of this frame.</param>
    void Close(Vector3 place, float passed)
    {
        float away = MathF.Abs(place.X - uiCrossHair.rect.Anchored.X) * 2;
        float before = EventWidth;
        bool wasIn = away <= before;
        EventWidth += (wasIn ? -epicEvent.EnemyInSpeed : epicEvent.EnemyOutSpeed) * SpeedUnit * passed;
        bool hasCrossed = away <= EventWidth != wasIn;
        if (hasCrossed)
            EventWidth = before;
        is_target = wasIn && !hasCrossed;
        EventWidth = MathF.Max(MathF.Min(EventWidth, epicEvent.EnemyWidthMax), epicEvent.EnemyWidthMin);
        if (is_lock)
        {
            is_target = true;
            EventWidth = epicEvent.EnemyWidthMin;
        }
    }

    /// <summary>Moves the ring a share of its way to a height, and shows how wide it is.</summary>
    void MoveRing(float height, float share)
    {
        var ring = uiCrossHair.rect;
        ring.Anchored += (new Vector2(0, height) - ring.Anchored) * MathF.Min(1, share);
        ring.Size = new(EventWidth);
    }

    /// <summary>Lets the ring turn red around its target, and white again without one.</summary>
    void TintRing(float passed)
    {
        var goal = is_target ? Battle.uiSideChange.COL_RED : Color.White;
        color = Color.Between(color, goal, MathF.Min(1, passed * speedColor));
        uiCrossHair.img.Color = color;
    }

    /// <summary>Locks the enemy once the ring has closed. The lock holds for a while, wherever the enemy flies.</summary>
    void UpdateLock()
    {
        if (EventWidth == epicEvent.EnemyWidthMin && lockStart == -1)
        {
            lockStart = Now;
            is_lock = true;
        }
        else if (!is_lock || Now > lockStart + epicEvent.EnemyLockDelay)
        {
            lockStart = -1;
            is_lock = false;
        }
    }

    /// <summary>Colours the bars at the sides.</summary>
    void Paint(bool isClosed)
    {
        isRed = isClosed;
        var to = isClosed ? Battle.uiSideChange.COL_RED : Color.White;
        foreach (var it in bars)
            it.Color = to;
    }
}
