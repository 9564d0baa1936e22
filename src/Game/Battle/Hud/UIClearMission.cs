using Vimra.Engine;
using EVENT = Vimra.Game.TUTORIAL_INGAME_EVENT_DATA_LIST.TUTORIAL_EVENT_CODE;
using StageClearMission = Vimra.Game.StageManager.StageClearMission;

namespace Vimra.Game;

/// <summary>
/// The mission that clears the stage or the wave: large for a moment, then folded to its progress. A press opens it again. A
/// mission that comes while another is shown waits until that is done.
/// </summary>
[SceneSingleton]
public sealed class UIClearMission : Component, IBattleWidget
{
    // The whole mission, in its column. Both names are for the same node.
    public Node? m_MissionObj;
    public Rect? m_MissionTran;

    /// <summary>The large form. It folds and unfolds.</summary>
    public Node m_AniObj;

    /// <summary>Folds the large form.</summary>
    public ButtonObject m_BtnBigMission;

    /// <summary>The small form, with the progress alone. A press unfolds the large one.</summary>
    public ButtonObject m_BtnSmallMission;

    /// <summary>The sign on the large form.</summary>
    public Image m_MissionImg;

    /// <summary>The progress on the large form.</summary>
    public Text m_MissionCntText;

    /// <summary>The sign on the small form for something to destroy.</summary>
    public UIObject m_ObjSmallDestoryImg;

    /// <summary>The sign on the small form for a way to go.</summary>
    public UIObject m_ObjSmallDistanceImg;

    /// <summary>The stamp on a mission that is done.</summary>
    public Node m_ClearObj;

    /// <summary>The stamp on a mission that is lost.</summary>
    public Node m_FailObj;

    public Node m_TitleObj;
    public Text m_TitleTxt;

    /// <summary>The part that lessons frame.</summary>
    public Rect? m_TutorialMissionRect;

    /// <summary>Puts the mission into its column. Called once, before <see cref="Init"/>.</summary>
    public void InitRect()
    {
        m_MissionObj.OrNull()?.SetActive(false);
        if (m_MissionTran.OrNull() is { } rect)
        {
            var column = Battle.mgrUI.status.rectTLL;
            rect.Node.SetParent(column, keepPlace: false);
            rect.Height = Folded;
            layout = column.Get<Stack>();
        }
        m_BtnSmallMission.btn.Click.Add(Open);
        m_BtnBigMission.btn.Click.Add(Close);
    }

    public void Init()
    {
        CancelCalls();
        m_FailObj.SetActive(false);
        Hide();
    }

    void IBattleWidget.Init()
    {
        InitRect();
        Init();
    }

    void IBattleWidget.NextStage() => Init();

    /// <summary>Shows the progress of a mission. A new one waits until the one on show is done.</summary>
    /// <param name="iValue">How much is done, for missions that count.</param>
    /// <param name="fValue">The distance that is left, for missions with a way to go.</param>
    /// <param name="isWave">Whether the mission clears only its wave.</param>
    public void UpdateMission(StageClearMission data, int iValue, float fValue, bool isWave)
    {
        // A mission that begins anew replaces itself at once. Others wait until the one on show is done, and its stamp was read.
        bool isAnew = m_BeforMission?.m_MissionData == data.m_MissionData && !m_ClearObj.IsActive;
        if (data != m_BeforMission && !isAnew && m_MissionObj.OrNull() is { IsActive: true })
        {
            m_NextMission = data;
            m_IsWave = isWave;
            return;
        }
        if (data != m_BeforMission)
        {
            m_BeforMission = data;
            Appear();
            SetIcon(data, isWave);
        }
        SetValue(data, iValue, fValue);
    }

    /// <summary>Shows the mission of a phase beside a boss.</summary>
    public void UpdateMission(WAVE_MISSION_DATA data, int cnt)
    {
        if (data.Icon.Length == 0)
        {
            m_MissionObj.OrNull()?.SetActive(false);
            return;
        }
        if (m_MissionId != data.Id)
        {
            m_MissionId = data.Id;
            Appear();
            SetPicture(data.Icon, isWay: false);
        }
        m_TitleObj.SetActive(false);
        Print(Math.Min(cnt, data.Count), data.Count);
    }

    /// <summary>Folds the mission to its progress, because it has been read.</summary>
    public void SetSmallMision()
    {
        // The lesson explains the mission while it is large.
        if (
            Battle.mgrUI.m_UIInGameBattleTutorial.OrNull() is { } lessons
            && lessons.IsCheckTutorialEvent(EVENT.UIGuide_Distance)
        )
            lessons.Happen();
        else
            OnClickMission(false);
    }

    /// <summary>Changes between the two forms. A stamp stays on the large one.</summary>
    public void OnClickMission(bool isBig)
    {
        if (m_ClearObj.IsActive || m_FailObj.IsActive)
            ShowMission(true);
        else if (isBig)
        {
            ShowMission(true);
            Folding.Unfold(m_AniObj);
        }
        else
        {
            SetHeight(Small, Ease.InQuart);
            Folding.Fold(m_AniObj).Then(this, static it => it.ShowMission(false));
            isShrinking = true;
        }
    }

    /// <summary>Stamps the mission as done. After that it gives way to the next one, or goes.</summary>
    public void ClearAni()
    {
        Stamp(m_ClearObj);
        SoundManager.Instance.UIPlaySound(Fanfare);
        Paint(Side.COL_BLUE2, icon: null, Side.COL_BLUE);
        After(StampTime, this, static it => it.ClearEnd());
        Battle.mgrUI.status.distancePoint.OrNull()?.SetClear();
    }

    /// <summary>Stamps the mission as lost. After that it goes.</summary>
    public void FailAni()
    {
        m_NextMission = null;
        Stamp(m_FailObj);
        Paint(col_fail, col_fail, col_fail);
        After(StampTime, this, static it => it.HideAni());
    }

    public void Hide()
    {
        m_BeforMission = null;
        m_NextMission = null;
        m_MissionId = -1;
        m_ClearObj.SetActive(false);
        m_FailObj.SetActive(false);
        m_MissionObj.OrNull()?.SetActive(false);
        Paint(Color.White, Color.White, Color.White);
    }

    // Heights in the column: folded away, small, and large.
    const float Folded = 120;
    const float Small = 150;
    const float Large = 280;

    const int Fanfare = 90077;

    /// <summary>Seconds for which a stamp is shown.</summary>
    const float StampTime = 1.5f;

    /// <summary>Seconds for which a new mission is large.</summary>
    const float ReadingTime = 3;

    /// <summary>Seconds in which the form changes its height in the column.</summary>
    const float HeightTime = 0.39f;

    static readonly Color col_fail = new(69 / 255f, 79 / 255f, 97 / 255f);

    static readonly Action<UIClearMission> shrink = static it => it.SetSmallMision();

    /// <summary>The mission that is shown, or was shown before the phase of a boss; null for none.</summary>
    StageClearMission? m_BeforMission;

    /// <summary>The mission that waits for its turn; null for none.</summary>
    StageClearMission? m_NextMission;

    /// <summary>Whether <see cref="m_NextMission"/> clears only its wave.</summary>
    bool m_IsWave;

    /// <summary>The phase of a boss that is shown; -1 for none.</summary>
    int m_MissionId = -1;
    Stack? layout;

    /// <summary>Whether the large form is folding, to leave only the small one.</summary>
    bool isShrinking;

    /// <summary>The last distance that was written, in tenths.</summary>
    int shownLeft = -1;

    // The words before and after the distance that is left.
    string[]? aroundWay;

    static PlayManager Battle => PlayManager.ins;
    static UILobbySideChange Side => Battle.uiSideChange;

    void Open() => OnClickMission(true);

    void Close() => OnClickMission(false);

    void Appear()
    {
        CancelCalls();
        m_MissionObj.OrNull()?.SetActive(true);
        m_TitleObj.SetActive(true);
        ShowMission(true);
        Folding.Unfold(m_AniObj);
        After(ReadingTime, this, shrink);
    }

    void ShowMission(bool isBig)
    {
        isShrinking = false;
        m_AniObj.SetActive(isBig);
        m_BtnSmallMission.SetActive(!isBig);
        SetHeight(isBig ? Large : Small, isBig ? Ease.OutQuart : Ease.InQuart);
    }

    void SetHeight(float value, Ease ease)
    {
        if (m_MissionObj.OrNull() is not { } it || m_MissionTran.OrNull() is not { } rect)
            return;
        Tween.Cancel(it);
        Tween.Value(it, rect.Height, value, HeightTime, this, static (it, height) => it.UpdateHeight(height), ease);
    }

    void UpdateHeight(float value)
    {
        m_MissionTran!.Height = value;
        layout.OrNull()?.LayOut();
    }

    void SetIcon(StageClearMission data, bool isWave)
    {
        shownLeft = -1;
        bool isWay = data.m_MissionData!.Type == STAGE_CLEAR_MISSION_DATA_LIST.ClearType.GOAL_DISTANCE;
        SetPicture(data.m_MissionData.Icon, isWay);
        m_TitleTxt.Value = Text.Strings(
            isWay ? "SM_Ingame_ArrivalMission"
            : isWave ? "SM_Ingame_WaveTarget"
            : "SM_Ingame_StageTarget"
        );
    }

    void SetPicture(string icon, bool isWay)
    {
        m_MissionImg.Node.SetActive(icon.Length > 0);
        m_MissionImg.Sprite = UIModelThumbs.Current?.GetClearMissionSprite(icon);
        m_ObjSmallDestoryImg.obj.SetActive(!isWay);
        m_ObjSmallDistanceImg.obj.SetActive(isWay);
        m_ObjSmallDestoryImg.img.Sprite = m_ObjSmallDistanceImg.img.Sprite = m_MissionImg.Sprite;
    }

    void SetValue(StageClearMission data, int iValue, float fValue)
    {
        var kind = data.m_MissionData!.Type;
        if (kind != STAGE_CLEAR_MISSION_DATA_LIST.ClearType.GOAL_DISTANCE)
        {
            int wanted = data.m_MissionData.Count;
            Print(Math.Min(iValue, wanted), wanted);
            return;
        }
        float left = MathF.Max(0, fValue);
        PrintWay((int)MathF.Round(left * 10));
        if (
            Battle.mgrUI.m_UIInGameBattleTutorial.OrNull() is { m_NowEnvet: { } lesson } lessons
            && lessons.IsCheckTutorialEvent(EVENT.Evnet_UIGuide_Distance)
            && left < lesson.m_Val
        )
            lessons.Happen();
        Battle.mgrUI.status.distancePoint.OrNull()?.UpdateDistance(left);
    }

    void PrintWay(int tenths)
    {
        if (tenths == shownLeft)
            return;
        shownLeft = tenths;
        aroundWay ??= Text.Strings("SM_StageMissionDistanceCount").Split("{0}", 2);
        foreach (var it in (ReadOnlySpan<Text>)[m_MissionCntText, m_BtnSmallMission.txt!])
            it.Write($"{aroundWay[0]}{tenths / 10}.{tenths % 10}{aroundWay.ElementAtOrDefault(1)}");
    }

    void Print(int done, int wanted)
    {
        m_MissionCntText.Write($"{done}/{wanted}");
        m_BtnSmallMission.txt!.Write($"{done}/{wanted}");
    }

    /// <summary>Shows a stamp on the mission. If the mission was folded or is folding, it opens for that.</summary>
    void Stamp(Node sign)
    {
        if (!m_AniObj.IsActive || isShrinking)
        {
            Folding.UnfoldAtOnce(m_AniObj);
            ShowMission(true);
        }
        CancelCall(shrink);
        sign.SetActive(true);
    }

    /// <summary>Colours the large form.</summary>
    /// <param name="icon">Null to leave the sign as it is.</param>
    void Paint(Color title, Color? icon, Color count)
    {
        m_TitleTxt.Color = title;
        if (icon is { } colour)
            m_MissionImg.Color = colour;
        m_MissionCntText.Color = count;
    }

    void ClearEnd()
    {
        if (m_NextMission is null)
        {
            HideAni();
            return;
        }
        Folding.Fold(m_AniObj).Then(this, static it => it.ChangeData());
        Folding.Unfold(m_AniObj, delay: 0.8f);
    }

    /// <summary>Shows the mission that has waited, while the large form is folded.</summary>
    void ChangeData()
    {
        m_ClearObj.SetActive(false);
        if (m_NextMission is not { } mission)
            return;
        m_BeforMission = mission;
        m_NextMission = null;
        Paint(Color.White, Color.White, Color.White);
        ShowMission(true);
        SetIcon(mission, m_IsWave);
        SetValue(mission, mission.Done, 0);
        After(ReadingTime, this, shrink);
    }

    void HideAni()
    {
        Folding.Fold(m_AniObj).Then(this, static it => it.Leave());
        SetHeight(Folded, Ease.InQuart);
    }

    /// <summary>Hides the mission. If another one came while it was folding, that is shown now.</summary>
    void Leave()
    {
        var next = m_NextMission;
        Hide();
        if (next is not null)
            UpdateMission(next, next.Done, 0, m_IsWave);
    }
}
