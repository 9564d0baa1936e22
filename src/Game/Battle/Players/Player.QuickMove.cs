using Vimra.Engine;
using static Vimra.Game.PLAY_DATA;

namespace Vimra.Game;

// The dodge: a short roll in which nothing hits the squad, then a pause.
public partial class Player
{
    /// <summary>When the dodge began, or the pause after it.</summary>
    public double quick_move_start;

    /// <summary>
    /// The end of the dodge or of the pause after it, by the ship's clock. It is negative while the ship dodges: -5 for a dodge
    /// that ends at 5.
    /// </summary>
    public double quick_move_cool;

    [NotCopied]
    public EffectObject? m_EvasionEffect;

    [NotCopied]
    public Routine? cor_quickMove;

    /// <summary>Whether the ship dodges now.</summary>
    public bool IsDodging => quick_move_cool < 0;

    /// <summary>Lets the lead and its wingmen dodge, if the pause is over and nothing else holds the ship.</summary>
    public void QuickMove()
    {
        float seconds = Option(OP_KEY.QUICK_MOVE_TIME);
        double now = GetTime();
        if (
            m_IsPlaySkillAni
            || Battle.mgrCam.IsMoveY
            || IsDodging
            || quick_move_cool > now
            || seconds == 0
            || is_intro
            || data.hp <= 0
        )
            return;
        quick_move_start = now;
        quick_move_cool = -(now + seconds);
        uiUserHP.OrNull()?.uiQuickMove.group.Alpha = 0;
        MoveQuick(delayTime: 0, editSpeed: 0, LeadRoll);
        if (Battle.WingmenOf(pos_index) is not [var left, var right])
            return;
        // The wingmen follow a moment later, and roll a little more slowly.
        left.OrNull()?.MoveQuick(delayTime: 0.25f, editSpeed: 0.1f, "QuickMove1");
        right.OrNull()?.MoveQuick(delayTime: 0.3f, editSpeed: 0.15f, "QuickMove2");
    }

    /// <summary>Ends the dodge and the pause after it, and shows both on the display. Called each frame.</summary>
    public void UpdateQuickMoveCool()
    {
        if (!IsShown)
            return;
        double now = GetTime();
        if (IsDodging && now > DodgeEnd)
            EndQuickMove(now);
        var panel = uiUserHP.OrNull();
        if (panel is null || !panel.obj.IsShown)
            return;
        bool isReady = !IsDodging && quick_move_cool < now;
        if (IsDodging || isReady)
            panel.SetQuickMovePos();
        if (IsDodging)
            ShowQuickMove(panel, (float)((DodgeEnd - now) / Option(OP_KEY.QUICK_MOVE_TIME)));
        else if (isReady)
        {
            ShowState(panel, "Popup_Evasion_Full");
            if (IsLead)
                Battle.TellLesson(TUTORIAL_INGAME_EVENT_DATA_LIST.TUTORIAL_EVENT_CODE.Event_Evade_End);
        }
        else
            panel.imgQuickMoveCool.Fill = (float)((now - quick_move_start) / (quick_move_cool - quick_move_start));
    }

    // Sounds of the roll and of its end, for ships of the light side and for all others.
    const int RollSoundLight = 90096;
    const int RollSound = 90094;
    const int EndSoundLight = 90097;
    const int EndSound = 90095;

    /// <summary>The animation of a lead that dodges, and of wingmen that have none of their own.</summary>
    const string LeadRoll = "QuickMove";

    /// <summary>The time at which the dodge ends, by the ship's clock. Only valid while the ship dodges.</summary>
    double DodgeEnd => -quick_move_cool;

    bool IsLight => data_ship.type_side == SideType.LightSide;

    void EndQuickMove(double now)
    {
        quick_move_start = now;
        quick_move_cool = now + Option(OP_KEY.QUICK_MOVE_COOL);
        if (uiUserHP.OrNull() is { } panel)
            ShowState(panel, "Popup_Evasion_Charging");
        m_EvasionEffect.OrNull()?.Hide(isShowEndEffect: true);
        m_EvasionEffect = null;
        if (IsLead)
            SoundManager.Instance.UIPlaySound(IsLight ? EndSoundLight : EndSound);
    }

    /// <param name="share">The share of the dodge that is still to come.</param>
    void ShowQuickMove(UIGameUserHP panel, float share)
    {
        panel.imgQuickMoveCool.Fill = Math.Clamp(share, 0, 1);
        if (panel.uiQuickMove.group.Alpha > 0)
            return;
        panel.uiQuickMove.group.Alpha = 1;
        ShowState(panel, "Popup_Evasion_Operating");
        if (!IsLead)
            return;
        m_EvasionEffect = Battle.mgrEffect.ShowEffect("Effect_Evasion", tranAni.Position, tranAni);
        Battle.TellLesson(TUTORIAL_INGAME_EVENT_DATA_LIST.TUTORIAL_EVENT_CODE.Event_Evade_Ing);
    }

    /// <summary>Plays a state of the dodge's sign, unless it plays already.</summary>
    static void ShowState(UIGameUserHP panel, string state)
    {
        if (panel.aniQuickMove.StateOf() != state)
            panel.aniQuickMove.Play(state);
    }

    /// <summary>
    /// Plays the ship's own animation. If there is none, that of the lead is played, with the delay and the speed.
    /// </summary>
    /// <param name="delayTime">Seconds.</param>
    /// <param name="editSpeed">How much slower the animation of the lead is played.</param>
    void MoveQuick(float delayTime, float editSpeed, string anistr)
    {
        cor_quickMove?.Stop();
        cor_quickMove = StartRoutine(
            aniFighter.Has(anistr)
                ? DoMoveQuick(anistr, delayTime: 0, editSpeed: 0)
                : DoMoveQuick(LeadRoll, delayTime, editSpeed)
        );
    }

    IEnumerator<Wait> DoMoveQuick(string anistr, float delayTime, float editSpeed)
    {
        if (delayTime > 0)
            yield return Wait.Seconds(delayTime);
        aniFighter.Speed = 1 / Option(OP_KEY.QUICK_MOVE_TIME) - editSpeed;
        aniFighter.Play(anistr);
        if (IsLead)
            PlayRollSound();
    }

    void PlayRollSound() => SoundManager.Instance.UIPlaySound(IsLight ? RollSoundLight : RollSound);
}
