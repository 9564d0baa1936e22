using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

/// <summary>
/// The search of a landmark by a probe: the lead has to stay between two lines until the probe has seen enough.
/// </summary>
public sealed class UIResearch : Component, IBattleWidget
{
    /// <summary>The usual colour of the lines.</summary>
    public Color COLOR_LINE_SUCCESS = Color.White;

    /// <summary>The colour of the line on the side to which the ship strays, and of the middle line then.</summary>
    public Color COLOR_LINE_FAIL = Color.White;
    public Node obj;
    public Group group;

    /// <summary>The zone, at the place where the ship was when the search began.</summary>
    public UIObject objParent;

    /// <summary>Shown while the ship strays.</summary>
    public Node objBgfx;
    public Image m_LeftLine;
    public Image m_RightLine;
    public Image m_CenterLine;

    /// <summary>The marker that follows the ship from side to side within the zone, and its copy, which pulses.</summary>
    public UIObject objCenter;
    public UIAlphaObject objCenterAni;

    /// <summary>Shows the time that is left, as the one at the right does.</summary>
    public Image m_LeftMask;
    public Image m_RightMask;

    /// <summary>The time at which the probe has seen enough, by the engine's clock.</summary>
    public double m_CheckTime;

    /// <summary>The seconds that the search takes.</summary>
    public float m_CheckTimeAdd;

    /// <summary>The landmark that the probe looks at.</summary>
    public LandObject? m_TargetObj;

    /// <summary>Whether the search goes on.</summary>
    public bool m_IsCheck;

    // The banners of the two outcomes.
    public Node m_SuccessObj;
    public Group m_SuccessCanvasGroup;
    public Node m_FaillObj;
    public Group m_FaillCanvasGroup;

    // Arrows back to the middle: over the marker, and at the edges, where each has a faint one in its place while it is hidden.
    public SpriteAnimation m_Arrow;
    public SpriteAnimation m_ArrowLeft;
    public SpriteAnimation m_ArrowRight;
    public Node m_ArrowLeftBgObj;
    public Node m_ArrowRightBgObj;

    public void Init()
    {
        Hide();
        SuccessHide();
        FaillHide();
        m_Arrow.Play();
        m_ArrowLeft.Play();
        m_ArrowRight.Play();
    }

    void IBattleWidget.NextStage() => Init();

    /// <summary>Starts the search of a landmark.</summary>
    public void SetResearch(LandObject value)
    {
        Hide();
        if (
            Battle is not { is_play: true, is_Boss_CutScene: false }
            || Battle.player.OrNull() is not { } ship
            || value.m_Data is not { } landmark
        )
            return;
        m_TargetObj = value;
        ship.SetLandMarkPos(landmark.ProbeLengthMin, landmark.ProbeLengthMax);
        var place = Vector3.Zero;
        m_Vectors = ship.GetPosMinMaxSize(ref place);
        obj.SetActive(true);
        objCenter.Node.LocalPosition = objParent.Node.LocalPosition = place with { Z = 0 };
        CenterObjectAni();
        m_CheckTimeAdd = MathF.Max(landmark.ProbeTime - ship.landmark_time_down, ShortestTime);
        m_CheckTime = Time.Now + m_CheckTimeAdd;
        m_IsCheck = true;
        Stray(0);
        SetWidth(NarrowZone, 1);
        value.SetUsualLineColor();
        SoundManager.Instance.UIPlaySound(BeginSound);
        StartRoutine(checking);
    }

    /// <summary>Ends the search with success, and counts the landmark.</summary>
    public void SetSuccess()
    {
        if (!m_IsCheck || m_TargetObj.OrNull()?.m_Data is not { } landmark)
            return;
        string key = Utility.Interned($"{landmark.Id}");
        Battle.ProbList[key] = Battle.ProbList.GetValueOrDefault(key) + 1;
        CloseZone(WideZone);
        ShowResultMotion();
        m_TargetObj!.SetUsualLineColor();
        ShowOutcome(UIMessageType.Success, TextOf(landmark, Searched), DoneSound);
        Battle.mgrStage.MissionCountCheck(QUEST_DATA_LIST.CODE.ProbeClear);
    }

    /// <summary>Ends the search because the lead has left the zone.</summary>
    public void SetFail()
    {
        if (!m_IsCheck || m_TargetObj.OrNull()?.m_Data is not { } landmark)
            return;
        m_TargetObj!.Fail();
        CloseZone(NarrowZone);
        ShowResultFaillMotion();
        m_TargetObj.SetLineColor(1, 0, 0, 1);
        ShowOutcome(UIMessageType.Fail, TextOf(landmark, Missed), LostSound);
    }

    public void Hide()
    {
        StopRoutines();
        m_IsCheck = false;
        Tween.Cancel(group);
        Tween.Cancel(objParent.Node);
        Tween.Cancel(objCenterAni.obj);
        group.Alpha = 1;
        obj.SetActive(false);
        m_TargetObj.OrNull()?.Hide();
        m_TargetObj = null;
    }

    /// <summary>Lets the copy of the marker grow and fade, again and again.</summary>
    public void CenterObjectAni()
    {
        Tween.Cancel(objCenterAni.obj);
        Tween
            .Value(
                objCenterAni.obj,
                0,
                1,
                PulseTime,
                this,
                static (it, now) =>
                {
                    it.objCenterAni.canvasGroup.Alpha = 1 - now;
                    it.objCenterAni.rect.Size = Vector2.Lerp(it.objCenter.rect.Size, it.vecCenterAniSize, now);
                }
            )
            .Repeat();
    }

    public void ShowResultMotion() => ShowEnd(m_SuccessObj, m_SuccessCanvasGroup, static it => it.SuccessHide());

    public void ShowResultFaillMotion() => ShowEnd(m_FaillObj, m_FaillCanvasGroup, static it => it.FaillHide());

    public void SuccessHide() => m_SuccessObj.SetActive(false);

    public void FaillHide() => m_FaillObj.SetActive(false);

    /// <summary>Sets how wide the zone is shown.</summary>
    /// <param name="value">The share of its full width that the zone shows.</param>
    public void UpdateSizeParent(float value) =>
        objParent.rect.Size = new(MathF.Min(Outer, MostWidth) * value, objParent.rect.Height);

    // Shares of the zone's full width: when it opens or is lost, and after a success.
    const float NarrowZone = 0.1f;
    const float WideZone = 1.2f;

    /// <summary>The most that the zone may take of the picture's width.</summary>
    const float ShareOfPicture = 0.9f;

    // Seconds: the shortest search, the opening and closing of the zone, and a pulse of the marker.
    const float ShortestTime = 0.5f;
    const float MotionTime = 0.38f;
    const float PulseTime = 0.5f;

    // The seconds in which a banner opens and closes, and for which it stays.
    const float OpenTime = 0.2f;
    const float StayTime = 1.3f;

    // Texts of the screens.
    const int Searched = 50057;
    const int Missed = 50058;

    const int BeginSound = 90064;
    const int DoneSound = 90065;
    const int LostSound = 90066;

    /// <summary>The edges of the zone on the screen, which move with the ship: first the inner two, then the outer two.</summary>
    Vector3[] m_Vectors = new Vector3[4];

    IEnumerable<Wait> checking = null!;

    /// <summary>The size to which the copy of the marker grows.</summary>
    Vector2 vecCenterAniSize;

    static PlayManager Battle => PlayManager.ins;

    static float MostWidth => Battle.mgrUI.canvasFrontTran.Width * ShareOfPicture;

    /// <summary>The width in which the ship doesn't stray.</summary>
    float Inner => m_Vectors[1].X - m_Vectors[0].X;

    /// <summary>The width outside of which the search is lost.</summary>
    float Outer => m_Vectors[3].X - m_Vectors[2].X;

    protected override void OnCreated()
    {
        checking = SizeCheckLoop();
        vecCenterAniSize = objCenterAni.rect.Size;
    }

    /// <summary>Follows the ship with the marker, and watches whether it stays in the zone.</summary>
    IEnumerable<Wait> SizeCheckLoop()
    {
        while (true)
        {
            yield return Wait.EndOfFrame;
            if (Battle.player.OrNull() is not { } ship || Time.Scale == 0 || Battle.is_Pause)
            {
                // The search waits as well.
                m_CheckTime += Time.Delta;
                continue;
            }
            if (ship.is_intro)
            {
                SetFail();
                continue;
            }
            var place = Vector3.Zero;
            m_Vectors = ship.GetPosMinMaxSize(ref place);
            if (MathF.Abs(place.X - objParent.Node.LocalPosition.X) <= objParent.rect.Width / 2)
                objCenter.Node.LocalPosition = objCenter.Node.LocalPosition with { X = place.X };
            if (Battle.mgrCam.m_IsCameraAni)
                UpdateSizeParent(1);
            if (m_IsCheck)
                Check(place.X - objParent.Node.LocalPosition.X);
        }
    }

    /// <summary>Ends the search if the probe has seen enough or the ship has left the zone, else shows how it goes.</summary>
    /// <param name="away">The distance of the ship from the middle of the zone.</param>
    void Check(float away)
    {
        float left = (float)(m_CheckTime - Time.Now);
        if (left < 0)
            SetSuccess();
        else if (MathF.Abs(away) > Outer / 2)
            SetFail();
        else
        {
            m_LeftMask.Fill = m_RightMask.Fill = left / m_CheckTimeAdd;
            Stray(MathF.Abs(away) > Inner / 2 ? MathF.Sign(away) : 0);
        }
    }

    /// <summary>Shows the way back to a ship that strays, or that all is well.</summary>
    /// <param name="side">-1 if the ship strays to the left, 1 to the right, 0 for neither.</param>
    void Stray(int side)
    {
        objBgfx.SetActive(side != 0);
        m_LeftLine.Color = side < 0 ? COLOR_LINE_FAIL : COLOR_LINE_SUCCESS;
        m_RightLine.Color = side > 0 ? COLOR_LINE_FAIL : COLOR_LINE_SUCCESS;
        m_CenterLine.Color = side != 0 ? COLOR_LINE_FAIL : COLOR_LINE_SUCCESS;
        m_Arrow.SetActive(side != 0);
        m_Arrow.Node.LocalScale = new(side > 0 ? -1 : 1, 1, 1);
        m_ArrowLeft.SetActive(side > 0);
        m_ArrowRight.SetActive(side < 0);
        m_ArrowLeftBgObj.SetActive(side <= 0);
        m_ArrowRightBgObj.SetActive(side >= 0);
        if (side == 0)
            m_TargetObj!.SetLineColor(
                COLOR_LINE_SUCCESS.R,
                COLOR_LINE_SUCCESS.G,
                COLOR_LINE_SUCCESS.B,
                COLOR_LINE_SUCCESS.A
            );
    }

    /// <summary>Ends the search: the zone fades.</summary>
    /// <param name="width">The share of its width to which the zone grows or shrinks while it fades.</param>
    void CloseZone(float width)
    {
        m_IsCheck = false;
        m_Arrow.SetActive(false);
        SetWidth(1, width);
        Tween.Alpha(group, 0, MotionTime, Ease.OutQuart).Then(this, static it => it.Hide());
    }

    /// <summary>Opens a banner above the place of the search, and closes it again.</summary>
    void ShowEnd(Node banner, Group light, Action<UIResearch> hide)
    {
        Tween.Cancel(banner);
        banner.SetActive(true);
        banner.LocalPosition = objParent.Node.LocalPosition + new Vector3(0, objParent.rect.Height / 2, 0);
        banner.LocalScale = new(1, 0, 1);
        light.Alpha = 0;
        Tween.Scale(banner, Vector3.One, OpenTime);
        Tween.Alpha(light, 1, OpenTime);
        Tween.Scale(banner, new Vector3(1, 0, 1), OpenTime, Ease.Linear, OpenTime + StayTime);
        Tween.Alpha(light, 0, OpenTime, Ease.Linear, OpenTime + StayTime).Then(this, hide);
    }

    void SetWidth(float from, float to)
    {
        Tween.Cancel(objParent.Node);
        UpdateSizeParent(from);
        Tween.Value(
            objParent.Node,
            from,
            to,
            MotionTime,
            this,
            static (it, now) => it.UpdateSizeParent(now),
            Ease.OutQuart
        );
    }

    static string TextOf(LANDMARK_DATA landmark, int outcome) =>
        Utility.FillOnce(
            PLAY_DATA.ins.strLandMark.dic.GetValueOrDefault(landmark.StringId)?.name ?? "",
            Text.Strings(Utility.Interned($"{outcome}"))
        );

    static void ShowOutcome(UIMessageType type, string text, int sound)
    {
        Battle.mgrUI.uiMsg.ShowTopNormalMessage(type, text, strTitle: "", hideTime: 1, shipData: null);
        SoundManager.Instance.UIPlaySound(sound);
    }
}
