/*
 * Covers how one lead replaces another: by the player's choice through the change buttons, or
 * because the lead is lost. The constructor opens a battle and waits for the wingmen, so each test
 * starts with the first of three leads in front. Most tests then call ClickChange or Kill and wait
 * for the outcome with Until or a fixed number of steps. Lead names whoever leads at that moment,
 * so tests that need the former ship keep a reference to it before the change.
 */
using System.Numerics;

namespace Vimra.Game.Tests;

/// <summary>Changes of the lead, and its loss.</summary>
public sealed class ShipChangeTests : BattleRig
{
    public ShipChangeTests()
    {
        Begin();
        HoldScript();
        Until(static () => Battle.list_squad.All(static it => !it!.is_intro), "Wingmen are still arriving.");
    }

    static UIChange Change => Battle.mgrUI.change;

    /// <summary>A dodge may break off the arrival, and a hit the dodge.</summary>
    [Fact]
    public void Nothing_remains_of_a_movement_that_another_breaks_off()
    {
        // A value that no clip is expected to set. A clip that leaves one axis alone would leave
        // 777 there, so this shows that each clip places the ship on all three axes as soon as it
        // is played.
        const float Far = 777;
        Assert.All(
            Lead.aniFighter.Clips.Clips,
            static clip =>
            {
                Lead.tranAni.LocalPosition = new Vector3(Far);
                Lead.aniFighter.Play(clip.Name);
                var place = Lead.tranAni.LocalPosition;
                Assert.DoesNotContain(Far, (float[])[place.X, place.Y, place.Z]);
            }
        );
    }

    [Fact]
    public void Another_lead_takes_over_where_the_old_one_was()
    {
        // Both are taken before the click, because Lead means the new ship afterwards.
        var (old, next) = (Lead, Battle.list_player[1]!);
        Assert.True(Change.ClickChange(1));
        Assert.Same(next, Lead);
        Assert.Equal(old.dirPosition, next.dirPosition);
        Assert.True(next.is_intro);
        Assert.True(next.IsShown);
        AwaitArrival();
        Assert.False(old.IsShown);
    }

    [Fact]
    public void Wingmen_come_and_go_with_their_lead()
    {
        Change.ClickChange(1);
        AwaitArrival();
        // The first lead's wingmen start at place 0 of the squad and those of the second at place
        // 2.
        Assert.False(Battle.list_squad[0]!.IsShown, "A wingman of the old lead stays.");
        Assert.True(Battle.list_squad[2]!.IsShown, "No wingman of the new lead comes.");
    }

    [Fact]
    public void No_other_lead_can_take_over_while_ships_come_and_go()
    {
        // No wait for the arrival here: the second click has to come while the first change is
        // still under way.
        Change.ClickChange(1);
        Assert.False(Change.ClickChange(2));
    }

    [Fact]
    public void A_change_does_not_save_the_squad_from_a_stun()
    {
        Change.ClickChange(1);
        Step(30);
        // Makes sure that the stun hits during the arrival, which is the case in question.
        Assert.True(Lead.is_intro);
        var stun = TestSkills.FunctionOf(TestSkills.Make(SKILLFUNCTION_DATA_LIST.FUNCTION.EMP));
        ShipSkill.Stun(Foes.Make(0, 150), Lead.tran.Position, 50, 1, stun);
        Assert.True(Lead.m_IsEMP);
    }

    [Fact]
    public void After_a_change_all_leads_pause_and_the_old_one_longest()
    {
        Change.ClickChange(1);
        AwaitArrival();
        // The order of the checks proves the ranking: when lead 2 is ready after the common pause,
        // lead 0 still has to wait for its own rest.
        Assert.False(Change.IsReady(0));
        Until(static () => Change.IsReady(2), "The common pause does not end.");
        Assert.False(Change.IsReady(0));
        Until(static () => Change.IsReady(0), "It never comes again.");
    }

    static void AwaitArrival() => Until(static () => !Lead.is_intro, "The new lead doesn't arrive.", 3);

    /// <summary>A ship with many wingmen is away for longer.</summary>
    /// <param name="sooner">The seconds by which passive skills shorten that.</param>
    [Theory]
    [InlineData(0, 0, 2)]
    [InlineData(1, 0, 5)]
    [InlineData(2, 0, 9)]
    [InlineData(2, 3, 6)]
    public void A_lead_rests_by_the_number_of_its_wingmen(int wingmen, float sooner, float seconds)
    {
        // Three different rests, each longer than the common pause of 1 second, so that the
        // measured time tells which one was used. Two wingmen and 3 seconds saved give 9 - 3 = 6.
        Change.coolTimeWingmanNone = 2;
        Change.coolTimeWingmanOne = 5;
        Change.coolTimeWingmanTwo = 9;
        Change.globalCool = 1;
        MakeShipsSurvive();
        Lead.tag_cool_time_down = sooner;
        // Empties the places from the wanted number on: with one wingman only place 1, with two
        // none.
        for (int i = wingmen; i < 2; i++)
            Battle.list_squad[i] = null;
        // The clock is read before the click, so the whole rest is measured.
        double left = Vimra.Engine.Time.Now;
        Assert.True(Change.ClickChange(1));
        Until(static () => Change.IsReady(0), "It never comes again.");
        Assert.Equal(seconds, Vimra.Engine.Time.Now - left, 0.1);
    }

    [Fact]
    public void Each_ship_has_the_icon_of_its_class()
    {
        var tables = PLAY_DATA.ins;
        foreach (var ship in tables.dataShip.dic.Values)
            Assert.Equal(
                Utility.GetShipClassIcon(ship.Class),
                $"icon_{tables.resShipBattleIcons.NameOf(ship.BattleIcon)}"
            );
    }

    /// <summary>
    /// Compares whole sequences, so the order of the buttons has to match that of the leads as
    /// well.
    /// </summary>
    [Fact]
    public void The_buttons_show_the_icons_of_the_leads() =>
        Assert.Equal(
            Battle.list_player.Select(static it => PLAY_DATA.ins.resShipBattleIcons.NameOf(it!.data_ship.BattleIcon)),
            Battle.mgrUI.btnChange.Select(static it => it.imgBg.SpriteName)
        );

    [Fact]
    public void The_button_of_the_special_skill_shows_the_pilot_who_leads()
    {
        var buttons = Battle.mgrUI.btnChange;
        var pilot = Change.btnSpecial.uiPilot;
        // Confirms the starting state, without which the wait below could succeed with no change
        // at all.
        Assert.Same(buttons[0].uiPilot_s.img.Sprite, pilot.Sprite);
        Change.ClickChange(1);
        Until(() => pilot.Sprite == buttons[1].uiPilot_s.img.Sprite, "The one who has left is still shown.", 1);
    }

    /// <summary>The next lead comes even while the others are still on their way out.</summary>
    [Fact]
    public void The_next_lead_replaces_one_that_is_lost()
    {
        Change.ClickChange(1);
        // Lead is ship 1 by now, and ship 0 has only just been sent away. It is called back at
        // once, as the check of pos_index shows.
        Kill(Lead);
        Assert.Equal(0, Lead.pos_index);
        Step(150);
        Assert.True(Lead.IsShown);
        // With ship 1 lost already, the fall of ship 0 leaves only ship 2.
        Kill(Lead);
        Assert.Equal(2, Lead.pos_index);
    }

    [Fact]
    public void A_lost_lead_cannot_take_over_again()
    {
        Change.ClickChange(1);
        Kill(Lead);
        Step(150);
        Assert.False(Change.ClickChange(1));
    }

    [Fact]
    public void Without_any_lead_the_stage_fails()
    {
        Kill(Lead);
        Kill(Lead);
        // Two of three leads are gone, and the stage must still be running. Only the third loss
        // may end it.
        Assert.Equal(WaveManager.GameResult.Play, Battle.mgrWave.m_GameResult);
        Kill(Lead);
        Assert.Equal(WaveManager.GameResult.Fail, Battle.mgrWave.m_GameResult);
    }

    [Fact]
    public void A_lead_may_be_seen_to_fall_before_the_next_one_comes()
    {
        var (lost, flash) = (Lead, Battle.mgrUI.m_DeathUIEffect!);
        lost.data.hp = 0;
        lost.data.shield = 0;
        // The routine of the fall is started directly, without a hit, so that its stages can be
        // watched: the flash comes and goes while the lost ship still leads, and only then does
        // another take over.
        lost.StartRoutine(lost.DeathDirection());
        Assert.True(flash.m_Obj.IsShown);
        Step(60);
        Assert.False(flash.m_Obj.IsShown);
        Assert.Same(lost, Lead);
        Until(() => lost != Lead, "Nobody takes over.", 1);
        Assert.False(lost.m_IsDeathDirection);
    }

    [Fact]
    public void A_lost_leader_may_come_back_once()
    {
        var buffs = Battle.m_PlayerLeaderData;
        buffs.m_LeaderBuffData = new BUFF_DATA { BuffCode = BUFF_DATA_LIST.BUFF_CODE.PS_ReviveWithHPPer, Value1 = 10 };
        buffs.m_Leader = Lead;
        var lead = Lead;
        Kill(lead);
        Assert.Same(lead, Lead);
        Until(() => lead.data.hp > 0, "It stays lost.", 10);
        // A ship with hpmax 1000 has to come back with about 300.
        Assert.Equal(lead.data.hpmax * 0.3f, lead.data.hp, 1f);
        // The second kill has to wait for this, or the hit might be shrugged off and prove nothing
        // about a second return.
        Until(() => !lead.m_IsInvincible, "It can never be hurt again.", 10);
        Kill(lead);
        Assert.NotSame(lead, Lead);
    }

    [Fact]
    public void A_lead_whose_last_fight_ends_with_the_stage_is_lost()
    {
        var lead = FightLast();
        Assert.Same(lead, Lead);
        // Until here the fallen ship still leads, as its last fight goes on. The change of stage
        // must cut that short.
        lead.ChallengeStageChangeInit();
        Until(() => lead != Lead, "It stays.", 3);
    }

    [Fact]
    public void The_last_lead_is_lost_once_after_its_last_skill()
    {
        var mission = new StageManager.StageMission
        {
            m_MissionData = new() { MissionCode = QUEST_DATA_LIST.CODE.ShipDestroyCount, MissionCount = 9 },
            m_MissionState = StageManager.MissionState.InProgress,
        };
        Battle.mgrStage.m_MissionList.Clear();
        Battle.mgrStage.m_MissionList.Add(mission);
        // With no other ship alive, nobody can take over, and the loss of the lead ends the stage.
        foreach (var other in Battle.list_player)
            if (other != Lead)
                other!.data.hp = 0;
        FightLast();
        Until(static () => Battle.mgrWave.m_GameResult == WaveManager.GameResult.Fail, "It stays.");
        // Leaves time for a second report of the same loss to arrive.
        Step(5);
        Assert.Equal(1, mission.m_MissionCount);
    }

    /// <summary>Lets the lead fall, which may then fire its special skill once more.</summary>
    static Player FightLast()
    {
        // The buff is tied to the ship in m_Leader, so both are set before the kill. The ship is
        // returned because callers compare it with Lead later on.
        var buffs = Battle.m_PlayerLeaderData;
        buffs.m_LeaderBuffData = new() { BuffCode = BUFF_DATA_LIST.BUFF_CODE.PS_LastSPUsePer, Value1 = 100 };
        var lead = buffs.m_Leader = Lead;
        Kill(lead);
        return lead;
    }

    [Fact]
    public void The_buttons_of_both_sides_change_places()
    {
        var display = Battle.mgrUI;
        // The place of button 1 before the change, where button 0 must end up.
        var side = display.btnChange[1].tran.Parent;
        Change.ClickChange(1);
        Step(60);
        Assert.Same(side, display.btnChange[0].tran.Parent);
        Assert.True(display.btnChange[0].m_CoolTimeParentAniObj.IsActive);
        // The buttons of waiting leads are in the picture, and that of the new one is pushed out of it.
        const float InPlace = 56,
            Outside = 200;
        Assert.Equal(InPlace, DistanceOf(0), 0.5f);
        Assert.Equal(InPlace, DistanceOf(2), 0.5f);
        Assert.InRange(DistanceOf(1), Outside, float.MaxValue);

        // Takes the distance without its sign, since the two sides mirror each other: -56 and 56
        // are both in place.
        float DistanceOf(int lead) => MathF.Abs(display.btnChange[lead].tran.Rect.Anchored.X);
    }

    /// <summary>
    /// Destroys a ship by a real hit, so that its loss takes the same path as in a fight. Hull and
    /// shield are cut to almost nothing, and the states that could keep damage off, such as
    /// arrival, a skill animation or a front shield, are ended first. A buff of the leader may
    /// still keep the ship in the lead.
    /// </summary>
    static void Kill(Player ship)
    {
        ship.data.hp = 1;
        ship.data.shield = 0;
        ship.is_intro = false;
        ship.m_IsPlaySkillAni = ship.is_front_shield = false;
        ship.DamageReal(1e9f, DAMAGE_ARMOR_TYPE.None, null, DAMAGE_FONT_TYPE.DamageType);
    }

    [Fact]
    public void A_ship_that_waits_tells_once_that_it_is_ready_again()
    {
        var engage = Battle.mgrUI.wingmanEngage;
        Change.ClickChange(1);
        Step(60);
        engage.UpdateWingMainDamage();
        // The signal must be off while the ship rests, or the wait for it below would end at once.
        Assert.False(engage.readyChange[0]);
        Until(static () => Change.IsReady(0), "It never comes again.");
        Until(() => engage.readyChange[0], "It tells nothing.", 3);
        const int ReadySound = 90033;
        var sounds = SoundManager.Instance.Node.GetAllBelow<AudioObject>();
        // Long enough for the first sound to fade. If the signal were given again and again, one
        // would still be playing.
        Step(120);
        Assert.DoesNotContain(sounds, static it => it.IsShown && it.m_SoundId == ReadySound);
    }

    [Fact]
    public void A_lead_that_is_sent_away_twice_still_reports_its_departure_once()
    {
        int gone = 0;
        var lead = Battle.player!;
        // The callback counts departures. The second order comes five steps later, while the ship
        // is still on its way out, and must neither drop the callback nor run it twice.
        lead.SetOut(() => gone++);
        Step(5);
        lead.OuttroMotion();
        Step(200);
        Assert.Equal(1, gone);
    }
}
