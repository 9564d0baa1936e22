using CODE_CON = Vimra.Game.BOOSTCARD_CONDITION_DATA_LIST.CODE_CON;
using CODE_EVENT = Vimra.Game.BOOSTCARD_CONDITION_DATA_LIST.CODE_EVENT;

namespace Vimra.Game;

/// <summary>The boost cards of a ship. Each fires a skill when an event has happened often enough.</summary>
public sealed class PlayerBoostCard
{
    public Player player = null!;

    public readonly List<BOOSTCARD_SET_DATA> listData = [];

    public void Init(Player value)
    {
        player = value;
        listData.Clear();
        TakeBar();
    }

    /// <summary>Binds the ship's bar on the display to this ship.</summary>
    public void TakeBar()
    {
        var bar = GetUI();
        bar.player = player;
        player.uiUserHP = bar;
    }

    /// <summary>The ship's bar on the display.</summary>
    public UIGameUserHP GetUI()
    {
        var bars = PlayManager.ins.mgrUI.status.user;
        return player.IsWingman ? bars.wingHP[player.WingIndex] : bars.userHP[player.pos_index];
    }

    /// <summary>Adds a skill of a boost card, if the ship has the shield or the weapon that it needs.</summary>
    /// <param name="idx_boost">The id of the card.</param>
    public void AddBoostcardData(BOOSTCARD_SKILL_DATA skillData, int idx_boost)
    {
        if (
            !PLAY_DATA.ins.dataBoostCardCondition.dic.TryGetValue(skillData.skillId, out var row)
            || skillData.IsShield && player.data_ship.StandardShieldmax <= 0
            || skillData.IsMissile && !Fires(BulletManager.TAIL)
            || skillData.IsTorpedo && !Fires(BulletManager.MISSILE)
        )
            return;
        // One condition isn't checked, but names how often the card can be used.
        int limit = Array.IndexOf(row.ConditionCodes, CODE_CON.B_ActivateCount);
        listData.Add(
            new BOOSTCARD_SET_DATA
            {
                idx_boost = idx_boost,
                data = row,
                call_time = player.GetTime() + row.CoolTimeMS,
                m_MaxUseCnt = limit < 0 ? -1 : (int)row.ConditionValues[limit],
            }
        );
        for (int i = 0; i < row.StatCodes.Length; i++)
            player.skillLevel.SetSkillStats(row.SkillId, row.StatCodes[i], row.StatValues[i]);
    }

    /// <summary>Counts an event, and fires the cards that have waited for it.</summary>
    /// <param name="type">The kind of the shot, for events about shots; else 0.</param>
    public void UpdateEventValue(CODE_EVENT evt, int type)
    {
        double now = player.GetTime();
        foreach (var it in listData)
            if (IsWaitingFor(it, evt, type, now) && ++it.event_value >= it.data.CallEventValue)
                CheckBoost(it);
    }

    /// <summary>Fires the cards that work by time. Called each frame.</summary>
    public void UpdateBoost()
    {
        double now = player.GetTime();
        foreach (var it in listData)
        {
            if (it.data.CallEventCode != CODE_EVENT.B_Event_Time || it.call_time > now)
                continue;
            // Here event_value is the time of the next use.
            if (it.event_value == 0)
                it.event_value = now + it.data.CallEventValue * 0.001;
            if (it.event_value <= now)
                CheckBoost(it);
        }
    }

    static bool IsWaitingFor(BOOSTCARD_SET_DATA card, CODE_EVENT evt, int type, double now)
    {
        // The skill of a card can cause the same event. It counts for the other cards only.
        if (card.isFiring || card.data.CallEventCode != evt || card.call_time > now)
            return false;
        bool isAboutShots =
            evt is CODE_EVENT.B_Event_TargetHit or CODE_EVENT.B_Event_MyAttack or CODE_EVENT.B_Event_MyAttackHit;
        return !isAboutShots || card.data.CallEventType == 0 || card.data.CallEventType == type;
    }

    /// <summary>Whether one of the ship's guns fires shots of this family.</summary>
    bool Fires(string model)
    {
        var ship = player.data_ship;
        return IsOf(ship.normal_skill) || IsOf(ship.skill1) || IsOf(ship.skill2);

        bool IsOf(int id) =>
            PLAY_DATA.ins.dataSkill.dic.TryGetValue(id, out var skill) && skill.model.StartsWith(model);
    }

    /// <summary>
    /// Starts the count of a card anew, and fires it if its conditions are met. A card that is used up does nothing.
    /// </summary>
    void CheckBoost(BOOSTCARD_SET_DATA card)
    {
        if (card.m_MaxUseCnt != -1 && card.m_UseCnt >= card.m_MaxUseCnt)
            return;
        card.event_value = 0;
        for (int i = 0; i < card.data.ConditionCodes.Length; i++)
            if (Fails(card.data.ConditionCodes[i], card.data.ConditionValues[i]))
                return;
        ShotSkill(card);
    }

    /// <summary>
    /// Whether a condition isn't met. Without a shield, both comparisons are with NaN, so those of shields are met.
    /// </summary>
    bool Fails(CODE_CON code, float value)
    {
        var ship = player.data;
        return code switch
        {
            CODE_CON.B_Rate => PlayManager.Dice.Between(0, 100) > value * 0.0001f,
            CODE_CON.B_MyHPCheckUp => value * 0.01f > ship.hp / ship.hpmax,
            CODE_CON.B_MyHPCheckDown => ship.hp / ship.hpmax > value * 0.01f,
            CODE_CON.B_MyShieldCheckUp => value * 0.01f > ship.shield / ship.shieldmax,
            CODE_CON.B_MyShieldCheckDown => ship.shield / ship.shieldmax > value * 0.01f,
            _ => false,
        };
    }

    void ShotSkill(BOOSTCARD_SET_DATA card)
    {
        GetUI().ShowBoost(card.idx_boost);
        card.call_time = player.GetTime() + card.data.CoolTimeMS;
        card.m_UseCnt++;
        card.isFiring = true;
        try
        {
            player.SetSkill(card.data.SkillId, player.m_Target);
        }
        finally
        {
            card.isFiring = false;
        }
    }
}
