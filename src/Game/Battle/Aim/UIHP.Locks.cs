using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

// The locks on an enemy: a ring that closes when the enemy comes into reach, that of a missile, that of a turret.
public partial class UIHP
{
    /// <summary>Shows the lock of a missile that is on its way to the enemy: once for each ring.</summary>
    /// <param name="delay">Seconds until it is shown.</param>
    public void ShowAim(float delay)
    {
        if (!CheckEnemy() || IsPending(showAim) || hasLocked)
            return;
        CancelLockCalls();
        After(delay, this, showAim);
    }

    /// <summary>Shows the ring, because the enemy has come into reach.</summary>
    /// <param name="isAI">Whether a part of the enemy has opened that can be aimed at. On a boss the ring stays then.</param>
    public void ShowAimCircle(bool isAI)
    {
        if (aim.obj.IsActive)
            return;
        hasLocked = false;
        aim.uiTarget.img.Enabled = false;
        aim.uiTarget2.obj.SetActive(true);
        objParent.SetActive(true);
        aim.obj.SetActive(true);
        aim.obj.LocalScale = Vector3.One;
        Tween.Cancel(aim.obj);
        aim.group.Alpha = 0;
        Close(aim.uiTarget2, RingSize, RingFades, Ease.OutQuart);
        Tween.Alpha(aim.group, 1, RingFades);
        SpinLock();
        CancelLockCalls();
        if (isAI && IsBossBarShown)
            return;
        float length = PlayManager.ins.mgrEpic.IS_EPIC ? EpicTime : CircleTime;
        Tween.Alpha(aim.group, 0, RingFades, Ease.Linear, length);
        After(length + RingFades + 0.1f, this, hideAim);
    }

    /// <summary>Shows the lock of a turret that fires at the enemy.</summary>
    public void ShowAimTurret()
    {
        if (!CheckEnemy())
            return;
        objParent.SetActive(true);
        uiBar.obj.SetActive(false);
        aim.obj.SetActive(true);
        aim.uiTarget2.obj.SetActive(false);
        Tween.Cancel(aim.obj);
        aim.group.Alpha = 1;
        aim.obj.LocalRotation = Quaternion.Identity;
        Show(STR_TURRET, Color.Named("shield"));
        CancelLockCalls();
        After(LockTime, this, hideAimTurret);
    }

    public void HideAim()
    {
        CancelCall(hideAim);
        if (!CheckEnemy())
            return;
        HideAimTurret();
        point.Hide();
    }

    // The pictures of locks.
    const string STR_MISSILE = "icon_lockon_01";
    const string STR_TURRET = "img_Crosshair_Graskfighter_02";
    const int LockSound = 90052;

    // The sizes of a frame on the canvas: when it begins to close, and of the closed ring and the closed lock of a missile.
    const float OpenSize = 70;
    const float RingSize = 32;
    const float LockSize = 40;

    /// <summary>Seconds for which the ring is seen.</summary>
    internal const float CircleTime = 2.2f;

    // Seconds: in which the ring comes and goes, and for which the lock of a weapon is seen.
    const float RingFades = 0.2f;
    const float LockTime = 1;

    static readonly Action<UIHP> showAim = static it => it.ShowAim();
    static readonly Action<UIHP> hideAim = static it => it.HideAim();
    static readonly Action<UIHP> hideAimTurret = static it => it.HideAimTurret();
    static readonly Action<UIHP> showAimCircleReturn = static it => it.ShowAimCircleReturn();

    /// <summary>Whether the lock of a missile was shown. The next one is shown only after another ring.</summary>
    bool hasLocked;

    static bool IsBossBarShown => PlayManager.ins.mgrUI.uiBoss.IsShown;

    static float EpicTime => PlayManager.ins.mgrUI.status.epicEvent.EpicOrvelEnemyUiDuration * 0.001f;

    void ShowAim()
    {
        if (aim.uiTarget2.obj.IsActive)
            aim.obj.SetActive(false);
        aim.uiTarget2.obj.SetActive(false);
        hasLocked = true;
        if (!CheckEnemy() || aim.obj.IsActive)
            return;
        aim.group.Alpha = 1;
        objParent.SetActive(true);
        SoundManager.Instance.UIPlaySound(LockSound);
        aim.obj.SetActive(PLAY_DATA.ins.GetOption(PLAY_DATA.OP_KEY.VIEW_CROSSHAIR_TYPE) != UIAim.HiddenCrosshair);
        Tween.Cancel(aim.obj);
        Show(STR_MISSILE, Color.Named("danger"));
        Close(aim.uiTarget, LockSize, LockTime / 2, Ease.Linear);
        SpinLock();
        After(LockTime, this, IsBossBarShown ? showAimCircleReturn : hideAim);
    }

    /// <summary>Brings the ring back after the lock of a missile.</summary>
    void ShowAimCircleReturn()
    {
        aim.obj.SetActive(false);
        ShowAimCircle(isAI: true);
    }

    void HideAimTurret()
    {
        if (!CheckEnemy())
            return;
        // The usual bar is there only after damage.
        bool hasBar = uiBar != objHPbar || !IsWhole(ship!.data);
        objParent.SetActive(hasBar || objGrade.IsActive || objQuest.IsActive || objMultitarget.IsActive);
        uiBar.obj.SetActive(hasBar && !objMultitarget.IsActive);
        EndLock();
    }

    /// <summary>Shows the picture of a lock.</summary>
    void Show(string sprite, Color color)
    {
        var frame = aim.uiTarget.img;
        frame.Enabled = true;
        frame.SpriteName = sprite;
        frame.Color = color;
    }

    /// <summary>Lets a frame close in.</summary>
    void Close(UIObject frame, float size, float seconds, Ease ease) =>
        Tween.Value(aim.obj, OpenSize, size, seconds, frame, CloseIn, ease);

    static void CloseIn(UIObject frame, float size) => frame.rect.Size = new Vector2(size);

    void SpinLock() => Tween.Spin(aim.obj, Vector3.UnitZ, 360, 2.5f).Repeat();

    void EndLock()
    {
        Tween.Cancel(aim.obj);
        aim.obj.SetActive(false);
        aim.obj.LocalScale = Vector3.One;
        aim.uiTarget.img.Enabled = false;
        CancelLockCalls();
    }

    void CancelLockCalls()
    {
        CancelCall(showAim);
        CancelCall(hideAim);
        CancelCall(hideAimTurret);
        CancelCall(showAimCircleReturn);
    }
}
