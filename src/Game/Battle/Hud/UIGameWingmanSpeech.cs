using Vimra.Engine;
using KEY = Vimra.Game.WINGMAN_SPEECH_DATA.KEY;

namespace Vimra.Game;

/// <summary>The lines of the waiting leads' pilots about the fight.</summary>
public sealed class UIGameWingmanSpeech : Component
{
    /// <summary>The number of enemies that must get away before a pilot mentions it.</summary>
    public const int LOST_SPEECH = 10;

    /// <summary>The number of slots of the special skill that must be full before a pilot mentions it.</summary>
    public const int SKILL_SPEECH = 3;

    /// <summary>The state of the speaker's own ship.</summary>
    public enum STATUS_HP
    {
        Normal,
        Warning,
        Danger,
    }

    /// <summary>The share of the own hull at which the state of a pilot's ship is <see cref="STATUS_HP.Warning"/>.</summary>
    public float warning_hp;

    /// <summary>The share of the own hull at which the state of a pilot's ship is <see cref="STATUS_HP.Danger"/>.</summary>
    public float danger_hp;

    /// <summary>The share of the lead's hull below which waiting pilots mention it.</summary>
    public float player_hp;

    /// <summary>The chance of lines that aren't always said, in percent.</summary>
    public float spheech_rate;

    /// <summary>Seconds for which a line is shown.</summary>
    public float view_time;

    /// <summary>The number of enemies that got away since a pilot last mentioned it.</summary>
    public int lost_enemy_cnt;

    public void Init()
    {
        var tables = PLAY_DATA.ins;
        warning_hp = tables.dataSystem.GetShare("WingManSpeechWarningHP", 50);
        danger_hp = tables.dataSystem.GetShare("WingManSpeechDangerHP", 20);
        player_hp = tables.dataSystem.GetShare("WingManSpeechUserHP", 30);
        spheech_rate = tables.dataSystem.GetValue("WingManSpeechCallPer", 30);
        view_time = tables.dataSystem.GetSeconds("WingManSpeechShowTime", 3000);
        lost_enemy_cnt = 0;
        voices = new Voice?[Leads.Length];
        if (!BattleRules.Now.HasFullDisplay)
            return;
        for (int i = 0; i < voices.Length; i++)
            if (
                Leads[i].OrNull() is { } ship
                && tables.dataWingmanSpeechBase.dic.TryGetValue(ship.data_ship.ShipGroupId, out var row)
            )
                voices[i] = new(row) { Last = ship.GetTime() };
    }

    /// <summary>Whether this lead waits, lives and has something to say.</summary>
    public bool CheckPlayerBase(int value) =>
        value < voices.Length
        && voices[value] is not null
        && Leads[value].OrNull() is { data.hp: > 0 } ship
        && ship != PlayManager.ins.player;

    /// <summary>Lets pilots speak from time to time. Called each frame.</summary>
    public void UpdateSpeech()
    {
        for (int i = 0; i < voices.Length; i++)
            if (CheckPlayerBase(i))
                Consider(i, voices[i]!, Leads[i]!);
    }

    /// <summary>Lets a lead's pilot say one of the lines for an event. The line is dropped if somebody else speaks.</summary>
    /// <returns>Whether there is a line for the event.</returns>
    public bool DirectSpeech(int valueP, KEY eventKey)
    {
        if (valueP >= voices.Length || voices[valueP] is not { } voice)
            return false;
        voice.Last = Leads[valueP]!.GetTime();
        var tables = PLAY_DATA.ins;
        if (
            !tables.dataWingmanSpeech.dic.TryGetValue(voice.Row.SpeechGroupId, out var events)
            || !events.TryGetValue(eventKey, out var lines)
            || !tables.strWingmanSpeech.dic.TryGetValue(lines[Dice.Cosmetic.Next(lines.Count)], out var line)
        )
            return false;
        PlayManager.ins.mgrUI.btnChange[valueP].Speech(line.Value, eventKey);
        return true;
    }

    /// <summary>Lets the pilots of the waiting leads speak about an event.</summary>
    /// <param name="isRan">Whether they speak only sometimes.</param>
    public void DirectSpeechEvent(KEY valueEvent, bool isRan)
    {
        for (int i = 0; i < voices.Length; i++)
            if (CheckPlayerBase(i) && (!isRan || IsDrawn))
                DirectSpeech(i, valueEvent);
    }

    /// <summary>Counts an enemy that got away. After some of them a pilot mentions it.</summary>
    public void LostEnemy()
    {
        if (++lost_enemy_cnt < LOST_SPEECH)
            return;
        for (int i = 0; i < voices.Length; i++)
            if (CheckPlayerBase(i) && IsDrawn)
            {
                DirectSpeech(i, KEY.BattleEnemyOut);
                lost_enemy_cnt = 0;
                return;
            }
    }

    /// <summary>
    /// Lets the pilots of the waiting leads speak about a kill: about the combo, or if they have waited for a subject.
    /// </summary>
    /// <param name="isUpComboStep">Whether the kill completes a step of the combo.</param>
    public void DirectSpeechEnemyKill(Enemy valueE, bool isUpComboStep)
    {
        int step = isUpComboStep ? PlayManager.ins.mgrUI.status.GetComboStep() : 0;
        for (int i = 0; i < voices.Length; i++)
        {
            if (!CheckPlayerBase(i))
                continue;
            if (AboutCombo(step) is { } praise)
            {
                if (IsDrawn)
                    DirectSpeech(i, praise);
            }
            else if (voices[i]!.isDefeatSpeech)
            {
                voices[i]!.isDefeatSpeech = false;
                DirectSpeech(i, SubjectAfterKill(i, valueE));
            }
        }
    }

    /// <summary>The grade from which enemies count as officers.</summary>
    const int OfficerGrade = 2;

    /// <summary>The pilots by lead; null for those who never speak.</summary>
    Voice?[] voices = [];

    /// <summary>A pilot who has lines.</summary>
    sealed class Voice(WINGMAN_SPEECH_BASE_DATA row)
    {
        public readonly WINGMAN_SPEECH_BASE_DATA Row = row;

        /// <summary>The time by the ship's clock at which the pilot last spoke, or decided not to.</summary>
        public double Last;

        /// <summary>Whether the pilot had nothing to say, and waits for an enemy to fall.</summary>
        public bool isDefeatSpeech;
    }

    /// <summary>The event for a step of the combo, which is counted from 0; null for low steps, which nobody mentions.</summary>
    static KEY? AboutCombo(int step) =>
        step switch
        {
            4 => KEY.ComboGrade5,
            5 => KEY.ComboGrade6,
            _ => null,
        };

    /// <summary>The event that a pilot speaks about after a kill: first the pilot's own fight, then the lead's hull.</summary>
    KEY SubjectAfterKill(int lead, Enemy fallen)
    {
        if (IsEngaged(lead))
            return KEY.WingManAttack;
        if (IsLeadWeak)
            return KEY.BattleShipHP;
        return fallen.data_enemy!.Grade < OfficerGrade ? KEY.BattleEnemyKill : KEY.BattleOfficerKill;
    }

    static Player?[] Leads => PlayManager.ins.list_player;

    bool IsLeadWeak => PlayManager.ins.player.OrNull()?.data is { } lead && lead.hp < lead.hpmax * player_hp;

    bool IsDrawn => Dice.Cosmetic.Next(100) <= spheech_rate;

    static bool IsEngaged(int lead) => PlayManager.ins.mgrUI.wingmanEngage.CheckEngage(lead);

    /// <summary>
    /// Decides whether a pilot speaks now. Speech draws from chance of its own, so that fights can be repeated.
    /// </summary>
    void Consider(int lead, Voice voice, Player ship)
    {
        float hull = ship.data.hp / ship.data.hpmax;
        var status =
            hull > warning_hp ? STATUS_HP.Normal
            : hull > danger_hp ? STATUS_HP.Warning
            : STATUS_HP.Danger;
        // The table has turned the pauses into seconds, although their names end with MS.
        var (pause, chance) = status switch
        {
            STATUS_HP.Normal => (voice.Row.Normal_CoolTimeMS, voice.Row.Normal_Ran),
            STATUS_HP.Warning => (voice.Row.Warning_CoolTimeMS, voice.Row.Warning_Ran),
            _ => (voice.Row.Danger_CoolTimeMS, voice.Row.Danger_Ran),
        };
        if (status != STATUS_HP.Normal)
            voice.isDefeatSpeech = false;
        double now = ship.GetTime();
        if (voice.isDefeatSpeech || now < voice.Last + pause)
            return;
        voice.Last = now;
        if (Dice.Cosmetic.Next(PlayManager.AllChances) > chance)
            return;
        if (SubjectNow(lead, status) is { } subject)
            DirectSpeech(lead, subject);
        else
            voice.isDefeatSpeech = true;
    }

    /// <summary>The event that a pilot speaks about without a cause; null if there is nothing to say.</summary>
    KEY? SubjectNow(int lead, STATUS_HP status)
    {
        bool isEngaged = IsEngaged(lead);
        if (status == STATUS_HP.Danger)
            return isEngaged ? KEY.DangerAttack : KEY.DangerNormal;
        if (status == STATUS_HP.Warning)
            return isEngaged ? KEY.WarningAttack : KEY.WarningNormal;
        if (isEngaged)
            return KEY.WingManAttack;
        if (IsLeadWeak)
            return KEY.BattleShipHP;
        return PlayManager.ins.mgrEnemy.GetTargetEnemy(1) != null ? KEY.BattleOfficerShow : null;
    }
}
