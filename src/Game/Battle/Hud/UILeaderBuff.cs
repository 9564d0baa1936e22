using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

/// <summary>The badge of the leader's buff, with its explanation.</summary>
public sealed class UILeaderBuff : Component
{
    public Node m_Obj;
    public UIObject m_Icon;
    public Node m_ObjToolTip;
    public Rect m_RectToolTip;
    public Text m_TxtToolTip;
    public ButtonObject m_ObjBtn;

    /// <summary>Shows the buff of the current leader, greyed if it has no effect on this map.</summary>
    public void SetLeaderBuff()
    {
        m_ObjToolTip.SetActive(false);
        if (
            PlayManager.ins is not { m_PlayerLeaderData: { m_LeaderBuff: { } row, m_LeaderBuffData: { } buff } } battle
            || battle.player.OrNull() is not { } lead
        )
        {
            m_Obj.SetActive(false);
            return;
        }
        ActiveBuff(lead);
        var data = PLAY_DATA.ins;
        bool isAtWork = battle.mgrStage.m_MapData?.Allows(buff.BuffCode) != false;
        m_Icon.img.Color = Color.Named(isAtWork ? "paper" : "dim");
        m_Icon.img.Sprite = UIModelThumbs.SkillIcon(row.IconID);
        hasText = data.strLeaderBuffCondition.dic.TryGetValue(row.StringID, out var text);
        if (!hasText)
            return;
        m_TxtToolTip.Value = data.dataLeaderBuffCondition.GetValueString(text!.name, buff);
        m_RectToolTip.Size = new Vector2(m_TxtToolTip.PreferredWidth, m_TxtToolTip.PreferredHeight) + Margins;
    }

    /// <summary>Shows the badge, if the leader's buff helps this ship.</summary>
    public void ActiveBuff(Player ship)
    {
        m_Obj.SetActive(ship.skillLevel.m_IsLeaderBuff);
        m_ObjToolTip.SetActive(false);
    }

    /// <summary>Opens or closes the explanation, unless the display is hidden: the badge takes presses then, too.</summary>
    public void ShowToolTip()
    {
        if (!hasText || PlayManager.ins.mgrUI.status.IsAway)
            return;
        // In front of messages and of pilots who speak.
        m_ObjToolTip.SetParent(GetAbove<Canvas>()!.Node);
        SetActiveToolTip(!m_ObjToolTip.IsActive);
    }

    public void SetActiveToolTip(bool isActive) => m_ObjToolTip.SetActive(isActive);

    protected override void OnCreated() => m_ObjBtn.btn.Click.Add(ShowToolTip);

    /// <summary>The room around the explanation, both sides together.</summary>
    static readonly Vector2 Margins = new(40, 32);

    /// <summary>Whether there is an explanation.</summary>
    bool hasText;
}
