/*
 * Shows effects by name in an open battle and checks how long they last, what they hang on and in
 * which state they are used again. The effect manager hands out a free object of the wanted name
 * or makes another, so what one use leaves behind could be seen in the next. Many tests therefore
 * show an effect, wait until it is hidden and ask for the same name again. Others ask for effects
 * that are loaded later, where the answer comes through a callback.
 */
using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game.Tests;

/// <summary>Effects in the field, which are used again and again.</summary>
public sealed class EffectTests : BattleRig
{
    /// <summary>
    /// Runs before each test, as the test framework makes a new object for each. The fight is
    /// switched off, so that it shows no effects of its own among those that are counted.
    /// </summary>
    public EffectTests()
    {
        Open();
        Battle.is_play = false;
    }

    static EffectManager Effects => Battle.mgrEffect;

    static EffectObject Show(string name) => Effects.ShowEffect(name, new Vector3(1, 2, 3))!;

    [Fact]
    public void An_effect_is_shown_for_its_time_and_then_free_for_the_next_one()
    {
        var first = Show("EffectHitWhite");
        // The first one is still shown, so it can't be given out again.
        Assert.NotSame(first, Show("EffectHitWhite"));
        Until(() => !first.IsShown, "It stays.", 1);
        // Changed while the object is free, to show that its scale is set back when it is used
        // again.
        first.tran.LocalScale = new Vector3(7);
        // Two of them are free.
        EffectObject[] next = [Show("EffectHitWhite"), Show("EffectHitWhite")];
        Assert.Contains(first, next);
        Assert.Equal(Vector3.One, first.tran.LocalScale);
    }

    [Fact]
    public void An_endless_effect_lasts_as_long_as_it_is_attached_to_something()
    {
        var ship = new Node("ship") { Position = new Vector3(0, 0, 50) };
        var aura = Effects.ShowEffect("EffectAura", Vector3.Zero, ship)!;
        Step(300);
        Assert.True(aura.IsShown);
        // Back under the manager's own node the effect counts as attached to nothing, and an
        // endless one has to end then.
        aura.SetParent(Effects.tranParent);
        Step(2);
        Assert.False(aura.IsShown);
    }

    [Fact]
    public void An_effect_that_is_lost_with_its_ship_is_made_anew()
    {
        var ship = new Node("ship");
        var lost = Effects.ShowEffect("EffectAura", Vector3.Zero, ship)!;
        World.Destroy(ship);
        Step();
        // The variable still holds the object. The comparison is true because a destroyed object
        // counts as null, which Assert.Null would not see.
        Assert.True(lost == null);
        Assert.NotNull(Show("EffectAura"));
    }

    [Fact]
    public void An_effect_does_not_keep_the_turn_of_a_ship_on_which_it_hung()
    {
        // The ship leans about two axes. A mere turn about Y would leave the direction Up as it is
        // and prove nothing below.
        var ship = new Node("ship") { LocalEuler = new Vector3(20, 180, 40) };
        var first = Effects.ShowEffect("EffectControlAura", Vector3.Zero, ship)!;
        Until(() => !first.IsShown, "It stays.", 3);
        var next = Show("EffectControlAura");
        // The check of the turn only means something if this is the object that hung on the ship.
        Assert.Same(first, next);
        Assert.Equal(1, next.tran.Up.Y, 3);
        next.Hide(false);
    }

    [Fact]
    public void A_wave_is_seen_each_time()
    {
        var first = Show("EffectStunWave");
        Until(() => !first.IsShown, "It stays.", 3);
        var next = Show("EffectStunWave");
        Assert.Same(first, next);
        // The part that draws the wave must have outlasted the first use.
        Assert.True(next.GetBelow<ShockWave>()!.Get<MeshRenderer>()!.IsLive);
        next.Hide(false);
    }

    [Fact]
    public void An_effect_that_follows_another_begins_where_that_one_ends()
    {
        var first = Show("EffectHitWhite");
        first.END_CREATE_EFF = "EffectExplosionSmall";
        // Moved away from (1, 2, 3), so that the place where it ends differs from the one where it
        // began.
        first.tran.Position = new Vector3(9, 0, 0);
        Until(() => !first.IsShown, "It stays.", 1);
        // The first effect is hidden by now, so the one that is shown must be its follower.
        var next = Effects.tranParent.GetAllBelow<EffectObject>().Single(static it => it.IsShown);
        Assert.Equal("EffectExplosionSmall", next.Name);
        Assert.Equal(new Vector3(9, 0, 0), next.tran.Position);
    }

    [Fact]
    public void The_explosion_of_an_enemy_flies_on_in_its_direction()
    {
        var enemy = Foes.Make(0, 300);
        enemy.data.move_speed = 100;
        // A quarter turn about Y, so that forward is along X. The burst must move that way and
        // hardly along Z.
        enemy.tran.LocalEuler = new Vector3(0, 90, 0);
        var burst = Effects.ShowEffectEnemy("EffectEnemyDestroy", enemy)!;
        var place = burst.tran.Position;
        Step(30);
        var way = burst.tran.Position - place;
        Assert.True(way.X > 5 && MathF.Abs(way.Z) < 1, $"{way}");
    }

    [Fact]
    public void Every_request_for_an_effect_is_answered_also_if_there_is_none()
    {
        List<EffectObject?> told = [];
        Effects.ShowEffectBundle("EffectHitWhite", default, told.Add);
        Effects.ShowEffectBundle("NoSuchEffect", default, told.Add);
        Effects.ShowEffectBundle("../effects/EffectHitWhite", default, told.Add);
        Effects.ShowEffectBundle("", default, told.Add);
        // The last request is refused because effects are hidden altogether. The three before it
        // fail by their names.
        Effects.m_AllHide = true;
        Effects.ShowEffectBundle("EffectHitWhite", default, told.Add);
        Step(10);
        Assert.Equal(5, told.Count);
        // Five requests give five answers, four of them null. A caller may wait for its answer, so
        // none may be left out.
        Assert.Single(told, static it => it != null);
    }

    [Theory]
    [InlineData(true, false)]
    [InlineData(false, true)]
    public void After_the_end_of_the_battle_only_forced_effects_are_loaded_for_enemies(bool isCheck, bool isSeen)
    {
        var enemy = Foes.Make(0, 300);
        bool isAnswered = false;
        EffectObject? late = null;
        Effects.m_AllHide = true;
        // Asked for before the file exists, so the answer can only be found later. With isCheck
        // the request heeds m_AllHide and gets null; without it the effect is loaded all the same.
        Effects.ShowEffectEnemyBundle(LateEffect.Name, enemy, (_, it) => (isAnswered, late) = (true, it), isCheck);
        var file = new LateEffect();
        Assets.Mount(file);
        Step(10);
        Assets.Unmount(file);
        Assert.True(isAnswered);
        Assert.Equal(isSeen, late != null);
    }

    /// <summary>An effect whose file comes only when it has been asked for.</summary>
    sealed class LateEffect : IAssetStore
    {
        public const string Name = "EffectLate";

        public IEnumerable<string> Names => [];

        /// <summary>
        /// Only paths with the late name are its own. Model takes that name out, so if Assets asks
        /// this store again for the other path, the answer is no and the calls don't go round in a
        /// circle.
        /// </summary>
        public bool Has(string path) =>
            path.Contains(Name, StringComparison.OrdinalIgnoreCase) && Assets.Has(Model(path));

        public byte[]? Read(string path) => Has(path) ? Assets.Read(Model(path)) : null;

        /// <summary>
        /// Lends the files of an effect that exists, so no files have to be kept for the late one.
        /// </summary>
        static string Model(string path) => path.Replace(Name, "EffectHitWhite", StringComparison.OrdinalIgnoreCase);
    }

    [Fact]
    public void An_effect_that_is_loaded_after_its_battle_causes_no_error()
    {
        // The callback would fail on PlayManager.ins once the battle is gone, so it must not be
        // called after the scene has changed.
        Effects.ShowEffectBundle("NoSuchEffect", default, static _ => PlayManager.ins.mgrEffect.Reset());
        Scenes.Open("ShowClips");
        Step(10);
        Assert.True(PlayManager.ins == null);
    }

    [Fact]
    public void The_line_that_warns_of_an_attack_stays_while_the_attacker_is_held()
    {
        var (clock, muzzle) = (Battle.mgrTime.GetCustomTime(), new Node("muzzle"));
        var line = Effects.ShowEffect("EffectWarningLine", Vector3.Zero, muzzle)!.m_WarringLine!;
        line.Show(0.5f, clock, muzzle, 0, new SKILL_DATA());
        // Stops the clock that the line runs by. A full second then passes without using up its
        // half second.
        clock.StopTimeScale(0);
        Pass(1);
        Assert.True(line.m_Obj.IsActive);
        clock.EndTimeScale();
        Pass(0.7);
        Assert.False(line.m_Obj.IsActive);
    }

    [Fact]
    public void A_flash_is_seen_once_a_frame_on_each_ship()
    {
        var other = Battle.list_player[1]!;
        Assert.True(Effects.IsEffectPlay("EffectHitWhite", Lead));
        // The first question of a frame also notes the name and the ship, so asking is not free of
        // effect: the same question is denied until the next frame.
        Assert.False(Effects.IsEffectPlay("EffectHitWhite", Lead));
        Assert.True(Effects.IsEffectPlay("EffectHitWhite", other));
        Step();
        Assert.True(Effects.IsEffectPlay("EffectHitWhite", Lead));
    }

    [Fact]
    public void An_effect_that_is_slowed_lasts_longer()
    {
        var slow = Show("EffectExplosion");
        var usual = Show("EffectExplosion");
        // At a fifth of the speed it needs five times as long as the other, which began together
        // with it.
        slow.StartTimeScale(0.2f);
        Until(() => !usual.IsShown, "It stays.", 4);
        Assert.True(slow.IsShown);
        slow.EndTimeScale();
        Until(() => !slow.IsShown, "It stays.", 4);
        // No clock of its own is left on the object, which will be used again.
        Assert.Null(slow.m_CustomTime);
    }
}
