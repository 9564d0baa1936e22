using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

// The frame that covers the picture while something changes: an iris and a bar at each edge. In the first flight it is a plane
// that fades.
public partial class IntroManager
{
    /// <summary>Closes the frame. Nothing can be skipped from then on, until it has opened again.</summary>
    public void BlackOutClose(float time)
    {
        m_IsLock = true;
        ForgetLastOpening();
        CancelFrame();
        if (m_BlackOutMode == BLACKOUT_MODE.FADE_MODE)
        {
            ShowFadePlane();
            // Until a film has been shown, the plane is still as opaque as the bars.
            if (!objPlane.IsActive)
                objLeft.Get<Image>()!.Alpha = 0;
            Tween.Alpha(objLeft, 1, time);
        }
        else
            CloseFrame(time);
        obj.SetActive(true);
        objPlane.SetActive(true);
    }

    /// <summary>Opens the frame. When that is done, shows can be skipped again.</summary>
    public void BlackOutOpen(float time, bool isShowSkipBtn)
    {
        CancelFrame();
        if (m_BlackOutMode == BLACKOUT_MODE.FADE_MODE)
        {
            ShowFadePlane();
            Tween.Alpha(objLeft, 0, time);
        }
        else
            OpenFrame(time);
        if (isShowSkipBtn)
            After(time, this, offerSkip);
        After(time, this, unlock);
    }

    public void LockRelese() => m_IsLock = false;

    /// <summary>Closes the frame, except for a window in its middle.</summary>
    public void HideOutFrame(float value)
    {
        PLAY_DATA.ins.SetTimeScaleOne();
        objPlane.SetActive(true);
        MoveFrame(Vector3.One, -Window, Window, Window, -Window, value);
    }

    /// <summary>Changes the map behind the closed frame.</summary>
    public void ShowMapChangeStart(int mapid)
    {
        PLAY_DATA.ins.SetTimeScaleOne();
        ForgetLastOpening();
        m_ChangeMapId = mapid;
        obj.SetActive(true);
        objPlane.SetActive(true);
        Battle.is_play = false;
        Battle.player.OrNull()?.DisableHpWarning();
        // A film covers the picture as well.
        if (!CutSceneManager.Instance.m_IsCutSnenePlay)
        {
            CancelFrame();
            CloseFrame(MapChangeTime);
        }
        After(MapChangeTime, this, static it => it.ShowMapChangeEnd());
    }

    /// <summary>Changes the map, and opens the frame unless a film goes on.</summary>
    public void ShowMapChangeEnd()
    {
        if (PLAY_DATA.ins.dataMap.dic.ContainsKey(m_ChangeMapId))
        {
            Battle.mgrBullet.Reset();
            Battle.mgrEffect.Reset();
            Battle.mgrStage.bgSpace.OrNull()?.DeleteEnemy();
            Battle.mgrStage.ResetClearObject();
            Battle.mgrEnemy.Reset();
            Battle.mgrLand.Reset();
            Battle.mgrStage.ChangeMap(m_ChangeMapId);
            if (Battle.mgrStage.MapMusic is { Length: > 0 } music)
                SoundManager.Instance.BGMPlayerChangeFadeInOut(music, 0, 1, false);
        }
        else
            Log.Warning($"There is no map {m_ChangeMapId} to change to.");
        if (!CutSceneManager.Instance.m_IsCutSnenePlay)
            HideMapChangeStart();
    }

    /// <summary>Opens the frame over the new map.</summary>
    public void HideMapChangeStart()
    {
        CancelFrame();
        PutBars(m_Leftx, m_Rightx, m_Topy, m_Bottomy);
        MoveFrame(OpenIris, -OpenBar, OpenBar, OpenBar, -OpenBar, MapChangeTime);
        After(MapChangeTime - AlmostOpen, this, endMapChange);
    }

    /// <summary>Hides the frame, and lets the battle go on.</summary>
    public void HideMapChangeEnd()
    {
        obj.SetActive(false);
        objPlane.SetActive(false);
        // The place may have changed while the frame still opened after a film.
        LockRelese();
        // The battle may have been decided just before.
        Battle.is_play = !IsOutro;
        if (!is_HideEndCutScene)
            return;
        Battle.player.OrNull()?.EnableHpWarning();
        is_HideEndCutScene = false;
    }

    internal void CloseFrame(float time)
    {
        PutBars(-OpenBar, OpenBar, OpenBar, -OpenBar);
        objLeft.Get<Image>()!.Alpha = 1;
        objCircle.LocalScale = OpenIris;
        MoveFrame(VEC_START_CIRCEL, m_Leftx, m_Rightx, m_Topy, m_Bottomy, time);
    }

    internal void OpenFrame(float time)
    {
        PutBars(m_Leftx, m_Rightx, m_Topy, m_Bottomy);
        objCircle.LocalScale = VEC_START_CIRCEL;
        MoveFrame(OpenIris, -OpenBar, OpenBar, OpenBar, -OpenBar, time);
    }

    // Steps that follow when the frame has opened.
    static readonly Action<IntroManager> unlock = static it => it.LockRelese();
    static readonly Action<IntroManager> offerSkip = static it => it.EnableTutorialSkipBtn();
    static readonly Action<IntroManager> finishIntro = static it => it.FinishIntro();
    static readonly Action<IntroManager> finishIntroObj = static it => it.FinishIntroObj();
    static readonly Action<IntroManager> endMapChange = static it => it.HideMapChangeEnd();

    /// <summary>Seconds in which the frame closes before a change of the map, and opens after it.</summary>
    const float MapChangeTime = 1;

    /// <summary>How far the bars are from the middle when the frame leaves only a window open.</summary>
    const float Window = 50;

    /// <summary>How far the bars are from the middle when the frame is open: they move in proportion to the iris.</summary>
    const float OpenBar = CIRCLE_BASE * Window;

    /// <summary>The X at which the left bar covers the whole picture.</summary>
    const float Covering = 500;

    static readonly Vector3 OpenIris = new(CIRCLE_BASE, CIRCLE_BASE, 1);

    void CancelFrame()
    {
        foreach (var it in (ReadOnlySpan<Node>)[objCircle, objLeft, objRight, objTop, objBottom])
            Tween.Cancel(it);
    }

    /// <summary>Cancels the steps that were to follow the last opening. They would open the frame again.</summary>
    void ForgetLastOpening()
    {
        CancelCall(unlock);
        CancelCall(offerSkip);
        CancelCall(finishIntro);
        CancelCall(finishIntroObj);
        CancelCall(endMapChange);
    }

    void MoveFrame(Vector3 iris, float left, float right, float top, float bottom, float time)
    {
        Tween.Scale(objCircle, iris, time);
        Tween.X(objLeft, left, time);
        Tween.X(objRight, right, time);
        Tween.Y(objTop, top, time);
        Tween.Y(objBottom, bottom, time);
    }

    /// <summary>Puts the bars somewhere at once.</summary>
    void PutBars(float left, float right, float top, float bottom)
    {
        objLeft.LocalPosition = objLeft.LocalPosition with { X = left };
        objRight.LocalPosition = objRight.LocalPosition with { X = right };
        objTop.LocalPosition = objTop.LocalPosition with { Y = top };
        objBottom.LocalPosition = objBottom.LocalPosition with { Y = bottom };
    }

    /// <summary>Puts the left bar over the whole picture, so that its alpha alone fades it.</summary>
    void ShowFadePlane()
    {
        PutBars(Covering, OpenBar, OpenBar, -OpenBar);
        objCircle.LocalScale = OpenIris;
    }
}
