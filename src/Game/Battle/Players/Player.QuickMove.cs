using Vimra.Engine;
using static Vimra.Game.PLAY_DATA;

namespace Vimra.Game;

// The dodge: a short roll in which nothing hits the squad, then a pause.
public partial class Player
{
    /// <summary>Lets the lead and its wingmen dodge, if the pause is over and nothing else holds the ship.</summary>
    public void QuickMove()
    {
        float seconds = Option(OP_KEY.QUICK_MOVE_TIME);
        double now = GetTime();
        if (
            m_IsPlaySkillAni
            || Play.mgrCam.IsMoveY
            || quick_move_cool < 0
            || quick_move_cool > now
            || seconds == 0
            || is_intro
            || data.hp <= 0
        )
            return;
        quick_move_start = now;
        quick_move_cool = -(now + seconds);
        uiUserHP.OrNull()?.uiQuickMove.group.Alpha = 0;
        MoveQuick(0, 0, "QuickMove");
        // The wingmen follow a moment later, and roll a little more slowly.
        var wings = Play.list_squad;
        wings[pos_index * 2].OrNull()?.MoveQuick(delayTime: 0.25f, editSpeed: 0.1f, "QuickMove1");
        wings[pos_index * 2 + 1].OrNull()?.MoveQuick(delayTime: 0.3f, editSpeed: 0.15f, "QuickMove2");
    }

    /// <summary>Ends the dodge and the pause after it, and shows both on the display. Called each frame.</summary>
    public void UpdateQuickMoveCool()
    {
        if (!IsShown)
            return;
        double now = GetTime();
        if (quick_move_cool < 0 && now > -quick_move_cool)
            EndQuickMove(now);
        var panel = uiUserHP.OrNull();
        if (panel is null || !panel.obj.IsShown)
            return;
        if (quick_move_cool < now)
            panel.SetQuickMovePos();
        if (quick_move_cool < 0)
            ShowQuickMove(panel, (float)((-quick_move_cool - now) / Option(OP_KEY.QUICK_MOVE_TIME)));
        else if (quick_move_cool < now)
        {
            PlayOnce(panel, "Popup_Evasion_Full");
            if (IsLead)
                Play.TellLesson(TUTORIAL_INGAME_EVENT_DATA_LIST.TUTORIAL_EVENT_CODE.Event_Evade_End);
        }
        else
            panel.imgQuickMoveCool.Fill = (float)((now - quick_move_start) / (quick_move_cool - quick_move_start));
    }

    // Sounds of the roll and of its end, for Solace and for all others.
    const int RollSoundLight = 90096;
    const int RollSound = 90094;
    const int EndSoundLight = 90097;
    const int EndSound = 90095;

    bool IsLight => data_ship.type_side == SideType.LightSide;

    void EndQuickMove(double now)
    {
        quick_move_start = now;
        quick_move_cool = now + Option(OP_KEY.QUICK_MOVE_COOL);
        if (uiUserHP.OrNull() is { } panel)
            PlayOnce(panel, "Popup_Evasion_Charging");
        m_EvasionEffect.OrNull()?.Hide(true);
        m_EvasionEffect = null;
        if (IsLead)
            SoundManager.Instance.UIPlaySound(IsLight ? EndSoundLight : EndSound);
    }

    void ShowQuickMove(UIGameUserHP panel, float left)
    {
        panel.imgQuickMoveCool.Fill = Math.Clamp(left, 0, 1);
        if (panel.uiQuickMove.group.Alpha > 0)
            return;
        panel.uiQuickMove.group.Alpha = 1;
        PlayOnce(panel, "Popup_Evasion_Operating");
        if (!IsLead)
            return;
        m_EvasionEffect = Play.mgrEffect.ShowEffect("Effect_Evasion", tranAni.Position, tranAni);
        Play.TellLesson(TUTORIAL_INGAME_EVENT_DATA_LIST.TUTORIAL_EVENT_CODE.Event_Evade_Ing);
    }

    static void PlayOnce(UIGameUserHP panel, string state)
    {
        if (panel.aniQuickMove.StateOf() != state)
            panel.aniQuickMove.Play(state);
    }

    /// <summary>Plays the ship's own animation, or that of the lead a little later if it has none.</summary>
    /// <param name="editSpeed">How much slower the animation of the lead is played.</param>
    void MoveQuick(float delayTime, float editSpeed, string anistr)
    {
        cor_quickMove?.Stop();
        cor_quickMove = StartRoutine(
            aniFighter.Has(anistr) ? DoMoveQuick(anistr, 0, 0) : DoMoveQuick("QuickMove", delayTime, editSpeed)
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
