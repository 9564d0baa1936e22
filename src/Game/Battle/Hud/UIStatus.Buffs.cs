using Vimra.Engine;
using FUNCTION = Vimra.Game.SKILLFUNCTION_DATA_LIST.FUNCTION;

namespace Vimra.Game;

// The buffs of the lead, and how the display gives way to a change of ships.
public partial class UIStatus
{
    /// <summary>Updates the buffs and counts of the lead. Called each frame.</summary>
    public void UpdateBuffAndStack()
    {
        if (PlayManager.ins.player.OrNull() is not { } lead)
            return;
        Fill(m_UIBuffs, lead.m_BuffList, lead);
        Fill(m_UIDeBuffs, lead.m_DeBuffList, lead);
        for (int i = 0; i < m_UIStacks.Length; i++)
        {
            bool isChangeSkill = i == 0;
            if ((isChangeSkill ? lead.data.m_ChangeSkill : lead.data.m_VimraSkill) == FUNCTION.None)
                m_UIStacks[i].Hide();
            else
                m_UIStacks[i].SetStack(lead.data, isChangeSkill);
        }
    }

    /// <summary>Whether the display is hidden.</summary>
    public bool IsAway => !is_ShowUI || IsOut;

    bool IsOut
    {
        get => ani.Get("Out") != 0;
        set => ani.Set("Out", value);
    }

    /// <summary>Hides the display while the controls are locked.</summary>
    public void SetControlLock()
    {
        IsOut = true;
        m_UILeaderBuff.SetActiveToolTip(false);
        var hud = PlayManager.ins.mgrUI;
        hud.uiMsg.Hide();
        hud.m_UIComboMessage.OrNull()?.Hide();
        hud.listHp.TotalHide();
        FadeMarks(0);
        hud.change.PauseChangeBtn(ButtonsTake);
    }

    public void SetControlUnLock()
    {
        IsOut = false;
        ani.Set("Auto", false);
        ani.Set(PauseState, NeverPaused);
        var hud = PlayManager.ins.mgrUI;
        hud.uiMsg.Show();
        hud.listHp.TotalView();
        FadeMarks(1);
        hud.change.ShowChangeBtn(ButtonsTake);
    }

    public void ActiveWarningBg(bool isActive)
    {
        foreach (var it in objWarningBGs)
            it.SetActive(isActive);
    }

    /// <summary>Slides the gauges away, and back with the values of the next lead.</summary>
    public void SetShipTag()
    {
        SlideTo(SideWay, user.Rect.Height);
        RestartCall(SlideTime, this, returnTag);
    }

    // Seconds.
    const float ButtonsTake = 0.8f;
    const float SlideTime = 0.39f;

    /// <summary>How far the panels slide.</summary>
    const float SideWay = 100;

    static readonly Action<UIStatus> returnTag = static it => it.ReturnShipTag();

    /// <summary>
    /// Hides or shows what belongs to the fight alone: the marks and numbers over enemies, the bar of a boss, and the warm edge
    /// of a low hull.
    /// </summary>
    static void FadeMarks(float to)
    {
        var hud = PlayManager.ins.mgrUI;
        foreach (
            var it in (ReadOnlySpan<Component>)
                [hud.m_UIResearchRader, hud.damageManger, hud.buffFontManager, hud.panelEffect, hud.uiBoss]
        )
            it.Get<Group>()!.Alpha = to;
    }

    /// <summary>Fills the places with buffs, the first one farthest out. Buffs without an icon aren't shown.</summary>
    static void Fill(UIBuffObject[] places, List<ShipBuff> buffs, ShipSkill ship)
    {
        int place = -1;
        foreach (var it in buffs)
            if (HasIcon(it) && place < places.Length - 1)
                place++;
        for (int i = places.Length - 1; i > place; i--)
            places[i].Hide();
        for (int i = 0; i < buffs.Count && place >= 0; i++)
            if (HasIcon(buffs[i]))
                places[place--].SetBuff(buffs[i], ship);
    }

    static bool HasIcon(ShipBuff buff) => PLAY_DATA.ins.resSkillBuff.m_Dic.ContainsKey(buff.m_BuffData.IconID);

    void ReturnShipTag()
    {
        var battle = PlayManager.ins;
        UpdateHP(battle.player!.data, is_set: true);
        SlideTo(0, 0);
        battle.mgrUI.change.btnSpecial.SetData();
    }

    void SlideTo(float aside, float up)
    {
        Tween.Cancel(objChangeL);
        Tween.Cancel(objChangeR);
        Tween.X(objChangeL, -aside, SlideTime, Ease.OutQuart);
        Tween.X(objChangeR, aside, SlideTime, Ease.OutQuart);
        Tween.Y(user, up, SlideTime, Ease.OutQuart);
    }
}
