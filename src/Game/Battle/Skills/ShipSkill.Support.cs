using Vimra.Engine;
using FUNCTION = Vimra.Game.SKILLFUNCTION_DATA_LIST.FUNCTION;
using PLAYER_TYPE = Vimra.Game.AIR_DATA.PLAYER_TYPE;
using SKILLFNC_VALUE_TYPE = Vimra.Game.SKILLFUNCTION_DATA_LIST.SKILLFNC_VALUE_TYPE;

namespace Vimra.Game;

// Skills that repair ships, strengthen them, or call others.
public partial class ShipSkill
{
    // Values of ApplyTo: the ships that a skill helps. With 0 that is only the ship itself.

    /// <summary>The ship and its partners.</summary>
    internal const int ToSquad = 1;

    /// <summary>All leads and wingmen.</summary>
    internal const int ToFleet = 2;

    /// <summary>The enemies around the ship, for skills of enemies.</summary>
    const int ToEnemiesNear = 3;

    // Rows of the table of sounds.
    protected const int HullRepairedSound = 2020;
    const int EnemyRepairedSound = 2015;
    const int VimraGainedSound = 2019;
    const int ShieldRepairedSound = 2021;

    // Rows of the table of effects.
    const int HullEffect = 308;
    const int ShieldEffect = 309;

    // The results of GetHelped and GetPartners. Each call empties its list first.
    static readonly List<ShipSkill> helped = Scenes.ListOf<ShipSkill>();
    static readonly List<Player> partners = Scenes.ListOf<Player>();

    /// <summary>Repairs the hulls of the ships that the skill helps.</summary>
    [SkillKind(FUNCTION.HPRepair)]
    void HPRepair(SKILLFUNCTION_DATA fnc, SKILL_DATA skill, int org_skill)
    {
        SetBulletDeBufList(fnc, org_skill);
        float part = GetPercent(SKILLFNC_VALUE_TYPE.HPRepairPer, fnc, org_skill);
        PlaySound(IsPlayerSide ? HullRepairedSound : EnemyRepairedSound);
        foreach (var ship in GetHelped(fnc, org_skill))
        {
            RepairHull(ship, part * ship.data.hpmax);
            ShowOn(ship, HullEffect);
        }
        if (GetSkillFncValue(SKILLFNC_VALUE_TYPE.ApplyTo, fnc, org_skill) == ToSquad)
            ShowRepaired(this, part * data.hpmax, isShield: false);
    }

    /// <summary>Fills the shields of the ships that the skill helps.</summary>
    [SkillKind(FUNCTION.ShieldRecovery)]
    void ShieldRecovery(SKILLFUNCTION_DATA fnc, SKILL_DATA skill, int org_skill)
    {
        SetBulletDeBufList(fnc, org_skill);
        float part = GetPercent(SKILLFNC_VALUE_TYPE.ShieldRecoveryPer, fnc, org_skill);
        var ships = GetHelped(fnc, org_skill);
        if (IsPlayerSide && ships.Exists(static it => it.data.shield < it.data.shieldmax))
            PlaySound(ShieldRepairedSound);
        foreach (var ship in ships)
            if (ship.data.shieldmax > 0)
            {
                RepairShield(ship, part * ship.data.shieldmax);
                ShowOn(ship, ShieldEffect);
            }
    }

    /// <summary>Repairs the hull of the ship that this one has relieved.</summary>
    [SkillKind(FUNCTION.TagAllyHPRepair)]
    void TagAllyHPRepair(SKILLFUNCTION_DATA fnc, SKILL_DATA skill, int org_skill)
    {
        SetBulletDeBufList(fnc, org_skill);
        if (PlayManager.ins.beforplayer.OrNull() is not { } ship)
            return;
        PlaySound(HullRepairedSound);
        RepairHull(ship, ship.data.hpmax * GetPercent(SKILLFNC_VALUE_TYPE.HPRepairPer, fnc, org_skill));
    }

    /// <summary>Fills the gauge of the special skill of the ship that this one has relieved.</summary>
    [SkillKind(FUNCTION.TagAllySPGain)]
    void TagAllySPGain(SKILLFUNCTION_DATA fnc, SKILL_DATA skill, int org_skill)
    {
        SetBulletDeBufList(fnc, org_skill);
        if (PlayManager.ins.beforplayer.OrNull() is not { } ship)
            return;
        PlaySound(VimraGainedSound);
        ship.VimraRecoveryAni(
            PlayManager.ins.m_PlayerSpecialSkill.m_VimraMax * GetPercent(SKILLFNC_VALUE_TYPE.SPGainPer, fnc, org_skill)
        );
    }

    /// <summary>Fills the shield of the ship that this one has relieved.</summary>
    [SkillKind(FUNCTION.TagAllyShieldRecovery)]
    void TagAllyShieldRecovery(SKILLFUNCTION_DATA fnc, SKILL_DATA skill, int org_skill)
    {
        SetBulletDeBufList(fnc, org_skill);
        if (PlayManager.ins.beforplayer.OrNull() is not { } ship)
            return;
        float amount = ship.data.shieldmax * GetPercent(SKILLFNC_VALUE_TYPE.ShieldRecoveryPer, fnc, org_skill);
        if (ship.data.shield < ship.data.shieldmax)
            PlaySound(ShieldRepairedSound);
        RepairShield(ship, amount);
        if (Lead is { } lead)
            ShowRepaired(lead, amount, isShield: true);
    }

    /// <summary>Lets the gauge of the special skill gain more for a while.</summary>
    [SkillKind(FUNCTION.AllVimraGainUp)]
    IEnumerable<Wait> AllVimraGainUp(RoutinePool<SkillUse> its)
    {
        var (fnc, skill, org_skill) = its.Argument;
        data.m_AllyGainPer = GetPercent(SKILLFNC_VALUE_TYPE.AllyHitGainPer, fnc, org_skill);
        data.m_HitGainPer = GetPercent(SKILLFNC_VALUE_TYPE.HitGainPer, fnc, org_skill);
        data.m_KillGainPer = GetPercent(SKILLFNC_VALUE_TYPE.KillGainPer, fnc, org_skill);
        SoundStronger();
        SetBulletDeBufList(fnc, org_skill);
        try
        {
            yield return Wait.Seconds(fnc.GetTime(data, org_skill), this);
        }
        finally
        {
            data.m_AllyGainPer = data.m_HitGainPer = data.m_KillGainPer = 0;
        }
    }

    /// <summary>Calls volunteers, who fight for the player.</summary>
    [SkillKind(FUNCTION.CallVolunteer)]
    void CallVolunteer(SKILLFUNCTION_DATA fnc, SKILL_DATA skill, int org_skill) =>
        PlayManager.ins.mgrWave.CreateVolunteer(
            GetSkillFncValue(SKILLFNC_VALUE_TYPE.TableID, fnc, org_skill),
            this,
            shuttle: false
        );

    /// <summary>Calls a group of enemies to an enemy's help.</summary>
    [SkillKind(FUNCTION.CallEnemyGroup)]
    void CallEnemyGroup(SKILLFUNCTION_DATA fnc, SKILL_DATA skill, int org_skill) =>
        PlayManager.ins.mgrWave.CreateEnemyGroup(
            GetSkillFncValue(SKILLFNC_VALUE_TYPE.TableID, fnc, org_skill),
            this,
            max: -1
        );

    /// <summary>Calls another ship for the time of the skill: the companion its own, all others that of the player.</summary>
    [SkillKind(FUNCTION.CallAllyHelp)]
    void CallAllyHelp(SKILLFUNCTION_DATA fnc, SKILL_DATA skill, int org_skill)
    {
        float time = fnc.GetTime(data, org_skill);
        if (data.type == PLAYER_TYPE.Friend)
            PlayManager.ins.mgrStage.SetFriendSummon(time);
        else if (data.type == PLAYER_TYPE.Player)
            PlayManager.ins.mgrStage.SetPlayerSummon(time);
    }

    /// <summary>Shows an effect on a ship, if the ship is seen.</summary>
    static void ShowOn(FieldShip ship, int effect)
    {
        if (ship.IsShown)
            ShownEffect.Request(ship, effect, ship.tran);
    }

    /// <summary>The ships that a skill helps. The next call reuses the list.</summary>
    List<ShipSkill> GetHelped(SKILLFUNCTION_DATA fnc, int org_skill)
    {
        helped.Clear();
        switch (GetSkillFncValue(SKILLFNC_VALUE_TYPE.ApplyTo, fnc, org_skill))
        {
            case <= 0:
                helped.Add(this);
                break;
            case ToSquad:
                helped.Add(this);
                helped.AddRange(GetPartners());
                break;
            case ToFleet:
                BattleSides.AddFleet(helped);
                break;
            case ToEnemiesNear:
                float area = AreaInView(fnc, GetSkillFncValue(SKILLFNC_VALUE_TYPE.ApplyArea, fnc, org_skill));
                int most = GetSkillFncValue(SKILLFNC_VALUE_TYPE.ApplyNum, fnc, org_skill);
                BattleSides.AddEnemiesNear(tran.Position, area, most, helped);
                break;
        }
        return helped;
    }

    /// <summary>
    /// The partners in the squad: the wingmen of a lead, or the lead and the other wingman of a wingman. The next call reuses the
    /// list.
    /// </summary>
    internal List<Player> GetPartners()
    {
        partners.Clear();
        if (this is not Player { pos_index: var place })
            return partners;
        var leads = PlayManager.ins.list_player;
        var wingmen = PlayManager.ins.list_squad;
        int wing = place - Player.FirstWingman;
        if (place is >= 0 and < 3)
        {
            Add(wingmen, 2 * place);
            Add(wingmen, 2 * place + 1);
        }
        else if (wing >= 0)
        {
            Add(leads, wing / 2);
            // The wingmen of a lead have an even place and the next odd one.
            Add(wingmen, wing ^ 1);
        }
        return partners;

        static void Add(Player?[] ships, int at)
        {
            if (at < ships.Length && ships[at].OrNull() is { } ship)
                partners.Add(ship);
        }
    }

    /// <summary>Gives a ship back some of its hull.</summary>
    internal static void RepairHull(FieldShip ship, float amount)
    {
        if (ship is Enemy enemy)
            enemy.HpRecoveryAni(amount);
        else
            (ship as Player)?.HpRecoveryAni(amount, revive: false);
    }

    /// <summary>Gives a ship back some of its shield, if it has one.</summary>
    internal static void RepairShield(FieldShip ship, float amount)
    {
        if (ship.data.shieldmax <= 0)
            return;
        if (ship is Enemy enemy)
            enemy.ShieldRecoveryAni(amount);
        else
            (ship as Player)?.ShieldRecoveryAni(amount, isSound: false);
    }

    /// <summary>Shows the number of a repair over a ship.</summary>
    static void ShowRepaired(FieldShip ship, float amount, bool isShield) =>
        PlayManager.ins.mgrUI.damageManger.SetDamage(
            amount,
            ship,
            DAMAGE_ARMOR_TYPE.None,
            bullet: null,
            isShield,
            isShield ? DAMAGE_FONT_TYPE.RecoveryShield : DAMAGE_FONT_TYPE.RecoveryHP
        );

    /// <summary>Starts the skill that a ship otherwise uses only when it relieves another one.</summary>
    [SkillKind(FUNCTION.TagSkillActivate)]
    void ActivateTagSkill(SKILLFUNCTION_DATA fnc, SKILL_DATA skill, int org_skill)
    {
        if (data.type != PLAYER_TYPE.Player || this is not Player ship)
            return;
        ship.m_IsReadyTagSkill = true;
        ship.StartTagSkill(isTag: false);
    }
}
