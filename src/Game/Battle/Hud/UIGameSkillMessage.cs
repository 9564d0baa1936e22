using Vimra.Engine;

namespace Vimra.Game;

/// <summary>
/// Fires the special skill of the lead. It can also show the ship, its pilot and the skill's name, while the battle almost stands
/// still.
/// </summary>
public sealed class UIGameSkillMessage : Component, IBattleWidget
{
    public Node obj;
    public Node tran;

    // The name and the text of the skill: by itself, and with a bonus skill.
    public Node objSpecial;
    public Animator aniSpecial;
    public Image imgSpecial;
    public Text txtSpecialName;
    public Text txtSpecialComment;
    public Node objBonus;
    public Animator aniBonus;
    public Image imgBonus;
    public Text txtBonusName;
    public Text txtBonusComment;

    public Node objPilotCutIn;
    public Animator aniPilotCutIn;
    public SpriteImageLoader imgLoaderPilot;

    /// <summary>Keeps presses from the battle during the show. A press ends the show.</summary>
    public ButtonObject objLock;

    /// <summary>The row of a bonus skill that is fired with the next one; -1 for none.</summary>
    [NotCopied]
    public int idxBonus = -1;

    /// <summary>Whether a skill waits to be fired.</summary>
    [NotCopied]
    public bool shotSkill;

    /// <summary>Whether a skill is being shown, while the battle almost stands still.</summary>
    public bool IsShowing => objLock.Node.IsActive;

    public void Init()
    {
        tran.SetParent(PlayManager.ins.mgrUI.canvasFrontTran);
        objLock.fncOnClick = _ => End();
        shotSkill = false;
        idxBonus = -1;
        HideAll();
    }

    /// <summary>Fires a skill of the lead at once. The pilot and the skill's name are only shown by <see cref="Show"/>.</summary>
    /// <param name="idx">The row of the skill.</param>
    /// <param name="valueShip">The target of the skill.</param>
    /// <param name="isSpecial">Whether no bonus skill goes with it.</param>
    public void ShowPilotCutIn(int idx, FieldShip? valueShip, bool isSpecial)
    {
        idxSkill = idx;
        ship = valueShip;
        shotSkill = true;
        PlayManager.ins.mgrUI.change.aniVimraBtn.Trigger(
            isSpecial ? UIChange.Special_Activate : UIChange.Bonus_Activate
        );
        End();
    }

    /// <summary>Ends the show, and fires the skill that waits.</summary>
    public void End()
    {
        StopShow();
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
        lead.SetSkill(idxSkill, ship.OrNull());
        if (idxBonus != -1)
            lead.SetSkill(idxBonus, ship.OrNull());
        battle.m_PlayerSpecialSkill.ShotSkill();
        battle.mgrUI.status.ShotVimra();
        battle.mgrUI.ShowSPSkillPanealEffect();
    }

    /// <summary>Forgets the skill that waits, and ends the show.</summary>
    public void Cancel()
    {
        shotSkill = false;
        idxBonus = -1;
        StopShow();
        PLAY_DATA.ins.SetTimeScaleOne();
    }

    /// <summary>
    /// Plays the show of the special skill, while the battle almost stands still. Battles fire skills without it; samples and
    /// tests show it.
    /// </summary>
    public void Show()
    {
        if (PlayManager.ins.mgrIntro.specialAni.OrNull() is not { } show)
            return;
        Time.Scale = show.ActiveSkillSpeed;
        foreach (var it in (ReadOnlySpan<Animator>)[aniSpecial, aniBonus, aniPilotCutIn])
            it.Speed = 1 / Time.Scale;
        // The closing of the bar is quickened as well, so it takes less of the slow time.
        timeEnd = Time.Now + show.PlayAnimation() - aniSpecial.LengthOf(HIDE) * Time.Scale;
    }

    /// <summary>Fills the bars with the lead's special skill, and shows its pilot.</summary>
    public void SetSpecial()
    {
        var tables = PLAY_DATA.ins;
        var lead = PlayManager.ins.player!;
        if (!tables.dataShipSkill.m_DicGroup.TryGetValue(lead.data_ship.ShipGroupId, out var skills))
            return;
        var skill = skills[0];
        var words = tables.strShipSkill.dic.GetValueOrDefault(skill.StingId);
        imgSpecial.Sprite = imgBonus.Sprite = UIModelThumbs.SkillIcon(skill.Icon);
        txtSpecialName.Value = txtBonusName.Value = words?.name ?? "";
        txtSpecialComment.Value = txtBonusComment.Value = Utility.GetDefualtSkillStr(
            words?.Value ?? "",
            skill,
            LevelOf(skill, lead)
        );
        objPilotCutIn.SetActive(true);
        imgLoaderPilot.ShowPilot(lead.data_ship);
        aniPilotCutIn.Play(PILOTCUTIN);
    }

    /// <summary>Opens the bar with the special skill alone, after <see cref="Show"/> and <see cref="SetSpecial"/>.</summary>
    public void ShowSpecial() => Open(objSpecial, aniSpecial);

    /// <summary>
    /// Opens the bar for a special skill with a bonus skill, after <see cref="Show"/> and <see cref="SetSpecial"/>.
    /// </summary>
    public void ShowBonus() => Open(objBonus, aniBonus);

    const string SHOW = MessageClips.BarOpens;
    const string HIDE = MessageClips.BarCloses;
    const string PILOTCUTIN = "PortraitPassBy";

    /// <summary>The row of the skill that waits to be fired.</summary>
    int idxSkill;

    /// <summary>The target of that skill; null for none.</summary>
    FieldShip? ship;

    /// <summary>The time at which a bar begins to close, by the engine's clock, which is slow meanwhile.</summary>
    double timeEnd;

    void Open(Node bar, Animator ani)
    {
        objLock.SetActive(true);
        bar.SetActive(true);
        ani.Play(SHOW);
        StopRoutines();
        StartRoutine(CheckEnd(ani));
    }

    IEnumerator<Wait> CheckEnd(Animator ani)
    {
        while (Time.Now < timeEnd)
            yield return Wait.Frame;
        ani.Play(HIDE);
        double timeHide = Time.Now + ani.LengthOf(HIDE) * Time.Scale;
        while (Time.Now < timeHide)
            yield return Wait.Frame;
        End();
    }

    void StopShow()
    {
        if (!IsShowing)
            return;
        StopRoutines();
        HideAll();
        // A finger that has come back to the ship meanwhile steers it.
        Presses.PassOn(objLock.Node);
        PlayManager.ins.mgrIntro.specialAni.OrNull()?.EndAnimaion();
        PLAY_DATA.ins.SetTimeScaleOne();
    }

    void HideAll()
    {
        foreach (var it in (ReadOnlySpan<Node>)[objSpecial, objBonus, objPilotCutIn, objLock.Node])
            it.SetActive(false);
    }

    /// <summary>The level of a skill of the lead. Lent ships have that of the stage.</summary>
    static int LevelOf(SHIP_SKILL_DATA skill, Player lead)
    {
        if (PLAY_DATA.ins.DATA_STAGE is EPIC_STAGE_DATA lent)
            return lent.LevelsAt(lead.pos_index).Skills;
        return NetworkManager.ins?.userData.FindShip(lead.data_ship.id)?.SkillList.GetValueOrDefault($"{skill.SkillId}")
            ?? 0;
    }
}
