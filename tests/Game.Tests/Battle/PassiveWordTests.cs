using System.Text.RegularExpressions;
using Vimra.Packer;
using BUFF_CODE = Vimra.Game.BUFF_DATA_LIST.BUFF_CODE;

namespace Vimra.Game.Tests;

/// <summary>
/// Compares the texts of everything that raises a figure for a whole battle with its effect: of passive skills, boost cards,
/// leaders and guilds.
/// </summary>
public sealed partial class PassiveWordTests : BattleRig
{
    // A lead has the hulls of its wingmen, too.
    public PassiveWordTests()
        : base(wingmen: false) { }

    /// <summary>The first passive skill comes with the class, so a ship of each will do.</summary>
    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    [InlineData(4)]
    public void A_class_gives_what_its_text_says(int group)
    {
        var (skill, measure) = Choose(group, First);
        Begin();
        AssertGives(skill, measure, before: measure());
    }

    public static TheoryData<int> Ships => [.. Enumerable.Range(1, 16).Where(static it => it != AtHomeOutside)];

    [Theory]
    [MemberData(nameof(Ships))]
    public void A_ship_always_has_what_its_text_says(int group)
    {
        var (skill, measure) = Choose(group, Second);
        AssertGives(skill, measure, before: 0);
    }

    /// <summary>Chooses a ship as the lead, and returns one of its passive skills with the figure that this raises.</summary>
    static (SHIP_SKILL_DATA Skill, Func<float> Measure) Choose(int group, int kind)
    {
        var data = PLAY_DATA.ins;
        // Leaders raise the same figures.
        data.dataLeaderBuffCondition.dic.Clear();
        var row = data.dataShip.dicGroup[group];
        data.PLAY_SHIP[0] = row.id;
        return (
            data.dataShipSkill.m_DicGroup[group].Single(it => it.SkillKind == kind),
            measures[data.dataBuff.m_Dic[row.GetSkillId(kind)].BuffCode]
        );
    }

    /// <summary>Lets the lead learn a skill, and compares what that gives with the skill's text.</summary>
    static void AssertGives(SHIP_SKILL_DATA skill, Func<float> measure, float before)
    {
        NetworkManager.ins.userData.ShipList[$"{PLAY_DATA.ins.PLAY_SHIP[0]}"].SkillList[$"{skill.SkillId}"] = Level;
        Begin();
        float said = float.Parse(Utility.GetDefualtSkillStr("{0}", skill, Level));
        Assert.Equal(said, measure() - before, said * 0.03f);
    }

    public static TheoryData<int> Leaders => [.. Enumerable.Range(1, 16)];

    [Theory]
    [MemberData(nameof(Leaders))]
    public void A_leader_gives_what_its_text_says(int group)
    {
        var data = PLAY_DATA.ins;
        // At the third grade, as the texts grow with it.
        var row = data.dataShip.dicGroupShipList[group][2];
        var gift = data.dataLeaderBuffCondition.dic[row.leaderbuff_id];
        string text = UIShipLeaderBuff.TextOf(row.leaderbuff_id);
        var measure = measures[data.dataBuff.m_Dic[gift.SkillBuffID].BuffCode];
        data.PLAY_SHIP[0] = row.id;
        data.dataLeaderBuffCondition.dic.Remove(row.leaderbuff_id);
        Begin();
        float before = measure();
        data.dataLeaderBuffCondition.dic[row.leaderbuff_id] = gift;
        Begin();
        Assert.Equal(float.Parse(Number().Match(text).Value), measure() - before, 0.05f);
    }

    [Fact]
    public void A_guild_gives_what_its_texts_say()
    {
        var data = PLAY_DATA.ins;
        var guild = new P_GuildData();
        data.pGuildData = new() { GuildData = guild };
        var skills = data.dataGuildSkill.m_Dic.Values.ToList();
        var measured = skills.ConvertAll(it => measures[data.dataBuff.m_Dic[it.SkillBuffId].BuffCode]);
        Begin();
        var before = measured.ConvertAll(static it => it());
        guild.SkillList = [.. skills.Select(static it => $"{it.Id}")];
        Begin();
        for (int i = 0; i < skills.Count; i++)
        {
            string text = new UILobbyGuildSkillData(skills[i], guild, 0).Desc;
            Assert.Equal(float.Parse(Number().Match(text).Value), measured[i]() - before[i], 0.05f);
        }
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

    const int First = SHIP_SKILL_DATA.FirstPassive,
        Second = First + 1;

    // The level that the skills have learnt.
    const int Level = 7;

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
        [BUFF_CODE.PS_PowerUpPer] = static () => Lead.data.power / Lead.OwnPower * 100,
        [BUFF_CODE.PS_MaxHPUpPer] = static () => Lead.data.hpmax / Lead.OwnHp * 100,
        [BUFF_CODE.PS_MaxShieldUpPer] = static () => Lead.data.shieldmax / Lead.OwnShield * 100,
        [BUFF_CODE.PS_KillScoreUpPer] = static () => Lead.m_KillScorePer * 100,
        [BUFF_CODE.PS_TagCoolTimeDownAdd] = static () => Lead.tag_cool_time_down,
        [BUFF_CODE.PS_LastAllyRecoveryPer] = static () => Lead.m_LastAllyRecoveryPer * 100,
        [BUFF_CODE.PS_LastAllySPUpPer] = static () => Lead.m_LastAllySPUpPer * 100,
        [BUFF_CODE.PS_InSpaceDamageDownPer] = static () => LessDamageIn(MAP_DATA.InSpace),
        [BUFF_CODE.PS_InAtmosphereDamageDownPer] = static () => LessDamageIn(MAP_DATA.InAtmosphere),
        [BUFF_CODE.PS_ToEliteBonusDamageUpPer] = static () => MoreDamageTo("Burdock"),
        [BUFF_CODE.PS_ToBossBonusDamageUpPer] = static () => MoreDamageTo("Teasel"),
        // These two are told for each ship of the squad.
        [BUFF_CODE.PS_ReviveWithHPPer] = static () => HullAfterLoss() / Lead.GetSquardCount(),
        [BUFF_CODE.PS_LastSPUsePer] = static () => ChanceOfLastSkill() / Lead.GetSquardCount(),
    };

    static float LessDamageIn(int place)
    {
        Battle.mgrStage.m_MapData = new() { MapType = place };
        return 100 - Battle.m_PlayerLeaderData.GetPlayerDamageCheck(100, Lead);
    }

    static float MoreDamageTo(string enemy) =>
        Battle.m_PlayerLeaderData.GetEnemyDamageCheck(100, Lead, Foes.Make(0, 300, enemy)) - 100;

    /// <summary>The percents of its hull with which a lost ship comes back; 0 if it stays lost.</summary>
    static float HullAfterLoss()
    {
        if (!Battle.m_PlayerLeaderData.CheckRevive(Lead))
            return 0;
        Lead.data.hp = 0;
        Lead.CheckLastLeaderSkill();
        Until(static () => Lead.data.hp > 0, "It stays lost.");
        return Lead.data.hp / Lead.data.hpmax * 100;
    }

    static float ChanceOfLastSkill()
    {
        // Fewer would miss the chance by more than the test allows.
        const int tries = 10_000_000;
        int times = 0;
        for (int i = 0; i < tries; i++)
            if (Battle.m_PlayerLeaderData.CheckEndSpacialSkill(Lead))
                times++;
        return times * 100f / tries;
    }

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
        Lead.data.hp = Lead.data.hpmax * 0.3f;
        Lead.data.shield = Lead.data.shieldmax * 0.3f;
        // Hits would fill the gauge, too.
        HoldFireOfLead();
        float before = share();
        Pass(10.1);
        return (share() - before) * 100;
    }
}
