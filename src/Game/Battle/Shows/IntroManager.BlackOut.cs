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
        MoveFrame(window, value);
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
                SoundManager.Instance.BGMPlayerChangeFadeInOut(music, fadeinstart: 0, fadetime: 1, first: false);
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
        // Only the bars jump: the iris opens from where it is.
        PutBars(Closed);
        MoveFrame(open, MapChangeTime);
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
        // If the battle was paused behind the frame, the buttons for other leads still wait.
        Battle.mgrUI.change.ShowChangeBtn();
        if (!is_HideEndCutScene)
            return;
        Battle.player.OrNull()?.EnableHpWarning();
        is_HideEndCutScene = false;
    }

    internal void CloseFrame(float time)
    {
        PutBars(open);
        objLeft.Get<Image>()!.Alpha = 1;
        objCircle.LocalScale = open.Iris;
        MoveFrame(Closed, time);
    }

    internal void OpenFrame(float time)
    {
        PutBars(Closed);
        objCircle.LocalScale = Closed.Iris;
        MoveFrame(open, time);
    }

    // Steps that follow when the frame has opened.
    static readonly Action<IntroManager> unlock = static it => it.LockRelese();
    static readonly Action<IntroManager> offerSkip = static it => it.EnableTutorialSkipBtn();
    static readonly Action<IntroManager> finishIntro = static it => it.FinishIntro();
    static readonly Action<IntroManager> finishIntroObj = static it => it.FinishIntroObj();
    static readonly Action<IntroManager> endMapChange = static it => it.HideMapChangeEnd();

    /// <summary>
    /// All of these steps. If the frame closes before they come, they must be cancelled: they would open it again.
    /// </summary>
    static readonly Action<IntroManager>[] afterOpening =
    [
        unlock,
        offerSkip,
        finishIntro,
        finishIntroObj,
        endMapChange,
    ];

    /// <summary>Seconds in which the frame closes before a change of the map, and opens after it.</summary>
    const float MapChangeTime = 1;

    /// <summary>How far the bars are from the middle when the frame leaves only a window open.</summary>
    const float Window = 50;

    /// <summary>The X at which the left bar covers the whole picture.</summary>
    const float Covering = 500;

    /// <summary>A pose of the frame.</summary>
    /// <param name="Iris">The scale of the iris.</param>
    /// <param name="Left">The X of the left bar.</param>
    /// <param name="Right">The X of the right bar.</param>
    /// <param name="Top">The Y of the upper bar.</param>
    /// <param name="Bottom">The Y of the lower bar.</param>
    readonly record struct Frame(Vector3 Iris, float Left, float Right, float Top, float Bottom)
    {
        /// <param name="distance">How far each bar is from the middle.</param>
        public static Frame Around(Vector3 iris, float distance) => new(iris, -distance, distance, distance, -distance);
    }

    // The bars move in proportion to the iris.
    static readonly Frame open = Frame.Around(new(CIRCLE_BASE, CIRCLE_BASE, 1), CIRCLE_BASE * Window);
    static readonly Frame window = Frame.Around(Vector3.One, Window);

    Frame Closed => new(VEC_START_CIRCEL, m_Leftx, m_Rightx, m_Topy, m_Bottomy);

    void CancelFrame()
    {
        foreach (var it in (ReadOnlySpan<Node>)[objCircle, objLeft, objRight, objTop, objBottom])
            Tween.Cancel(it);
    }

    /// <summary>Cancels the steps that were to follow the last opening.</summary>
    void ForgetLastOpening()
    {
        foreach (var step in afterOpening)
            CancelCall(step);
    }

    void MoveFrame(Frame to, float time)
    {
        Tween.Scale(objCircle, to.Iris, time);
        Tween.X(objLeft, to.Left, time);
        Tween.X(objRight, to.Right, time);
        Tween.Y(objTop, to.Top, time);
        Tween.Y(objBottom, to.Bottom, time);
    }

    /// <summary>Puts the bars at once where they are in a pose. The iris keeps its scale.</summary>
    void PutBars(Frame at)
    {
        objLeft.LocalPosition = objLeft.LocalPosition with { X = at.Left };
        objRight.LocalPosition = objRight.LocalPosition with { X = at.Right };
        objTop.LocalPosition = objTop.LocalPosition with { Y = at.Top };
        objBottom.LocalPosition = objBottom.LocalPosition with { Y = at.Bottom };
    }

    /// <summary>Puts the left bar over the whole picture, so that its alpha alone fades it.</summary>
    void ShowFadePlane()
    {
        PutBars(open with { Left = Covering });
        objCircle.LocalScale = open.Iris;
    }
}
