using Vimra.Engine;

namespace Vimra.Game;

/// <summary>Fires the special skill of the lead ship.</summary>
public sealed class UIGameSkillMessage : Component
{
    public Node obj;

    /// <summary>A second skill that goes with the next one; -1 for none.</summary>
    [Fresh]
    public int idxBonus = -1;

    public void Init() => (shotSkill, idxBonus) = (false, -1);

    /// <summary>Fires a skill of the lead ship at once.</summary>
    /// <param name="idx">The skill.</param>
    /// <param name="valueShip">Its target.</param>
    /// <param name="isSpecial">No bonus skill goes with it.</param>
    public void ShowPilotCutIn(int shipId, int idx, FieldShip? valueShip, bool isSpecial)
    {
        (idxSkill, ship, shotSkill) = (idx, valueShip, true);
        PlayManager.ins.mgrUI.change.aniVimraBtn.Trigger(isSpecial ? "Special_Activate" : "Bonus_Activate");
        End();
    }

    public void End()
    {
        PlayManager.ins.mgrIntro.specialAni.OrNull()?.EndAnimaion();
        SkillShot();
        idxBonus = -1;
    }

    /// <summary>Fires the skill that waits, if there is one.</summary>
    public void SkillShot()
    {
        if (!shotSkill)
            return;
        shotSkill = false;
        var battle = PlayManager.ins;
        if (battle.player.OrNull() is not { } lead || !PLAY_DATA.ins.dataSkill.dic.ContainsKey(idxSkill))
            return;
        lead.SetSkill(idxSkill, ship.OrNull(), -1, -1, false, 0);
        if (idxBonus != -1)
            lead.SetSkill(idxBonus, ship.OrNull(), -1, -1, false, 0);
        battle.m_PlayerSpecialSkill.ShotSkill();
    }

    /// <summary>Forgets the skill that waits, and ends the show.</summary>
    public void Cancel()
    {
        PlayManager.ins.mgrIntro.specialAni.OrNull()?.EndAnimaion();
        (shotSkill, idxBonus) = (false, -1);
        PLAY_DATA.ins.SetTimeScaleOne();
    }

    /// <summary>Plays the show of the special skill while the battle all but stands still.</summary>
    public void Show()
    {
        if (PlayManager.ins.mgrIntro.specialAni.OrNull() is not { } show)
            return;
        Time.Scale = show.ActiveSkillSpeed;
        show.PlayAnimation();
    }

    int idxSkill;
    bool shotSkill;
    FieldShip? ship;
}
