using System.Text.RegularExpressions;
using Vimra.Packer;
using BUFF_CODE = Vimra.Game.BUFF_DATA_LIST.BUFF_CODE;

namespace Vimra.Game.Tests;

/// <summary>
/// Compares the texts of the ships' second passive skills, and of boost cards that raise a figure, with their effects in battle.
/// </summary>
public sealed partial class PassiveWordTests : BattleRig
{
    public static TheoryData<int> Ships => [.. Enumerable.Range(1, 16).Where(static it => it != AtHomeOutside)];

    [Theory]
    [MemberData(nameof(Ships))]
    public void A_ship_always_has_what_its_text_says(int group)
    {
        var data = PLAY_DATA.ins;
        var row = data.dataShip.dicGroup[group];
        var skill = data.dataShipSkill.m_DicGroup[group].Single(static it => it.SkillKind == Second);
        float said = float.Parse(Utility.GetDefualtSkillStr("{0}", skill, Level));
        data.PLAY_SHIP[0] = row.id;
        NetworkManager.ins.userData.ShipList[$"{row.id}"].SkillList[$"{skill.SkillId}"] = Level;
        Begin();
        Assert.Equal(said, measures[data.dataBuff.m_Dic[row.GetSkillId(Second)].BuffCode](), said * 0.03f);
    }

    /// <summary>The cards that raise a figure, at their last grade.</summary>
    public static TheoryData<int> Cards =>
        [
            .. TableCheck
                .Content["BoostCardData"]
                .Split('\n')
                .Select(static it => it.Split(','))
                .Where(static it => it.Contains("Passive") && it[2] == "5")
                .Select(static it => int.Parse(it[0])),
        ];

    [Theory]
    [MemberData(nameof(Cards))]
    public void A_card_raises_a_figure_as_its_text_says(int id)
    {
        var data = PLAY_DATA.ins;
        var card = data.dataBoostCard.m_Dic[id];
        var (skill, text) = Utility.GetBoostSkillTexts(card, isDetailed: true).Single();
        var measure = measures[data.dataBuff.m_Dic[skill.skillId].BuffCode];
        var ship = data.dataShip.dicGroup[Math.Max(card.ShipGroupId, 1)];
        // A lead has the hulls of its wingmen, too.
        SampleBattle.Choose(0, wingmen: false);
        data.PLAY_SHIP[0] = ship.id;
        Begin();
        float before = measure();
        NetworkManager.ins.userData.BoostCardList["card"] = new() { RecordID = $"{id}" };
        NetworkManager.ins.userData.ShipList[$"{ship.id}"].BoostCard = ["card"];
        Begin();
        Assert.Equal(float.Parse(Number().Match(text).Value), measure() - before, 0.05f);
    }

    [GeneratedRegex(@"[\d.]+")]
    private static partial Regex Number();

    // The ship whose passive skill shortens errands, and does nothing in battle.
    const int AtHomeOutside = 15;

    const int Second = 7,
        Level = 7;

    static readonly Dictionary<BUFF_CODE, Func<float>> measures = new()
    {
        [BUFF_CODE.PS_MoveSpeedUpPer] = static () => Lead.data.add_move_speed / Lead.data_ship.move_speed * 100,
        [BUFF_CODE.PS_MissileDelayUpPer] = static () =>
            -Lead.data.add_skill1_delay2 / Lead.shotData[1].GetSkillDelay2() * 100,
        [BUFF_CODE.PS_HPRepairTimePer] = static () => InTenSeconds(static () => Lead.data.hp / Lead.data.hpmax),
        [BUFF_CODE.PS_ShieldRecoveryTimePer] = static () =>
            InTenSeconds(static () => Lead.data.shield / Lead.data.shieldmax),
        [BUFF_CODE.PS_SPGainPer] = static () =>
            InTenSeconds(static () => Battle.m_PlayerSpecialSkill.m_Vimra / Battle.m_PlayerSpecialSkill.m_VimraMax),
        [BUFF_CODE.PS_DamageDownToCrashPer] = static () => (1 - Lead.damage_down_tocrash_per) * 100,
        [BUFF_CODE.PS_DamageDownPer] = static () => (1 - Lead.damage_down_per) * 100,
        [BUFF_CODE.PS_NormalDelayUpPer] = static () => ShareOfBurst(Lead.shotData[0]) * 100,
        [BUFF_CODE.PS_Skill2DelayUpPer] = static () => -Lead.data.add_skill2_delay2,
        [BUFF_CODE.PS_MissileDamageDownPer] = static () => Lead.m_MissileDamageDownPer * 100,
        [BUFF_CODE.PS_LaserDamageDownPer] = static () => Lead.m_LaserDamageDownPer * 100,
        [BUFF_CODE.PS_FromEliteDamageDownPer] = static () => Lead.m_FromEliteDamageDownPer * 100,
        [BUFF_CODE.PS_KillDebrisUpPer] = static () => Lead.m_KillDebrisUpPer * 100,
        [BUFF_CODE.PS_Aim_Length_All] = static () => (2 * Lead.area_half / Lead.data.aim_length - 1) * 100,
        [BUFF_CODE.PS_LaserRatePowerUpPer] = static () => ShareOfPower(Lead.shotData[0]),
        [BUFF_CODE.PS_MissileRatePowerUpPer] = static () => ShareOfPower(Lead.shotData[1]),
        [BUFF_CODE.PS_PowerUpPer] = static () => Lead.data.power / StageManager.OwnPower(Lead) * 100,
        [BUFF_CODE.PS_MaxHPUpPer] = static () => Lead.data.hpmax / StageManager.OwnHp(Lead) * 100,
        [BUFF_CODE.PS_MaxShieldUpPer] = static () => Lead.data.shieldmax / StageManager.OwnShield(Lead) * 100,
        [BUFF_CODE.PS_KillScoreUpPer] = static () => Lead.m_KillScorePer * 100,
        [BUFF_CODE.PS_TagCoolTimeDownAdd] = static () => Lead.tag_cool_time_down,
        [BUFF_CODE.PS_LastAllyRecoveryPer] = static () => Lead.m_LastAllyRecoveryPer * 100,
        [BUFF_CODE.PS_LastAllySPUpPer] = static () => Lead.m_LastAllySPUpPer * 100,
    };

    static float ShareOfPower(SHOT_DATA gun) => gun.add_skill_rate_power / gun.data!.rate_power * 100;

    /// <summary>The share by which a burst and the pause behind it get shorter.</summary>
    static float ShareOfBurst(SHOT_DATA gun)
    {
        int shots = gun.data!.count - 1;
        float saved = -(shots * Lead.data.add_normal_delay + Lead.data.add_normal_delay2);
        return saved / (shots * gun.GetSkillDelay() + gun.GetSkillDelay2());
    }

    /// <summary>The percents that a value gains in ten seconds, with nobody else around.</summary>
    static float InTenSeconds(Func<float> share)
    {
        (Lead.data.hp, Lead.data.shield) = (Lead.data.hpmax * 0.3f, Lead.data.shieldmax * 0.3f);
        // Hits would fill the gauge, too.
        foreach (FieldShip it in (FieldShip[])[Lead, .. Battle.list_squad!])
        foreach (var gun in it.shotData)
            gun.shot_time = double.MaxValue;
        float before = share();
        Pass(10.1);
        return (share() - before) * 100;
    }
}
