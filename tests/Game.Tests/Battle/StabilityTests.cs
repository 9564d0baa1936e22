using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game.Tests;

/// <summary>A battle can be repeated, and nothing that breaks in it stops the rest.</summary>
public sealed class StabilityTests
{
    [Fact]
    public void Battles_with_the_same_seed_go_the_same_way()
    {
        string[] first = Follow(1);
        Assert.Equal(first, Follow(1));
        Assert.NotEqual(first, Follow(2));
    }

    /// <summary>The places of all enemies, each second.</summary>
    static string[] Follow(int seed)
    {
        using var flight = new Flight();
        return [.. flight.Follow(seed)];
    }

    [Fact]
    public void An_enemy_that_breaks_stops_only_itself()
    {
        using var flight = new Flight();
        flight.BreakOne();
    }

    [Theory]
    [InlineData("model")]
    [InlineData("path")]
    [InlineData("skill")]
    [InlineData("bullet")]
    [InlineData("effect")]
    [InlineData("sound")]
    [InlineData("number")]
    public void Missing_content_does_not_stop_a_flight(string what)
    {
        using var flight = new Flight();
        flight.Miss(what);
    }

    [Fact]
    public void On_a_slow_device_a_flight_ends_as_well()
    {
        using var flight = new Flight();
        flight.FlySlowly();
    }

    [Fact]
    public void On_a_slow_device_a_flight_is_no_harder() => Assert.Equal(HealthAfterWalls(60), HealthAfterWalls(30));

    /// <param name="rate">Pictures a second.</param>
    static float HealthAfterWalls(int rate)
    {
        using var flight = new Flight();
        return flight.MeetWalls(rate);
    }

    [Fact]
    public void No_chance_hit_weakens_an_enemy_that_draws_walls_on_its_way()
    {
        using var flight = new Flight();
        flight.AwaitWalls();
    }

    [Fact]
    public void On_a_quick_screen_the_ship_steers_as_fast() =>
        Assert.Equal(PlaceAfterTurn(60), PlaceAfterTurn(240), 0.1f);

    /// <param name="rate">Pictures a second.</param>
    static float PlaceAfterTurn(int rate)
    {
        using var flight = new Flight();
        return flight.FlyAside(rate);
    }

    [Fact]
    public void Nothing_of_a_battle_is_left_in_the_next_scene()
    {
        using var flight = new Flight();
        flight.Leave();
    }

    sealed class Flight : BattleRig
    {
        public void Leave()
        {
            Begin();
            Pass(5);
            Scenes.Open("ShowClips");
            Step(2);
            Assert.Null(Scenes.FindAnywhere<PlayManager>());
            Assert.Null(Scenes.FindAnywhere<UIManager>());
            // The design values are kept, as they hold for all battles.
            Assert.NotNull(DESIGN_VALUES.ins);
            Begin();
            Assert.NotNull(Lead);
        }

        public IEnumerable<string> Follow(int seed)
        {
            Dice.Seed = seed;
            Begin();
            for (int second = 0; second < 20; second++)
            {
                Pass(1);
                yield return string.Join(' ', Battle.mgrEnemy.list.Select(static it => $"{it.Name}{it.Node.Position}"));
            }
        }

        /// <summary>A flight in which every second kind of enemy lacks something, and so does the squad.</summary>
        public void Miss(string what)
        {
            const int Nothing = 987654;
            Open();
            var data = PLAY_DATA.ins;
            ENEMY_DATA[] broken = [.. data.groupEnemy.Values.Where(static it => it.id / 100 % 2 == 1)];
            foreach (var it in broken)
                if (what == "model")
                    it.model = "Nothing";
                else if (what == "path")
                    (it.move_index, it.intro_index, it.outtro_index) = (Nothing, Nothing, Nothing);
                else if (what == "skill")
                    (it.normal_skill, it.skill1) = (Nothing, Nothing);
                else if (what == "sound")
                    (it.Sound_Engine, it.Sound_Destroy) = (Nothing, Nothing);
                else if (what == "number")
                    (it.hp, it.hpmax, it.size, it.move_speed) = (0, 0, 0, 0);
            if (what == "bullet")
                foreach (var it in data.dataSkill.dic.Values.Where(static it => it.id % 2 == 0))
                    it.model = "nothing";
            if (what == "effect")
                foreach (var it in data.resEffects.m_Dic.Values)
                    it.ResStr = "EffectNothing";
            Begin();
            var seen = new HashSet<string>();
            for (int second = 0; second < 25; second++)
            {
                Lead.data.hp = Lead.data.hpmax;
                Pass(1);
                Assert.All(
                    Battle.mgrEnemy.list,
                    static it => Assert.True(float.IsFinite(it.tran.Position.LengthSquared() + it.tran.Scale.X))
                );
                seen.UnionWith(
                    Battle.mgrEnemy.list.Where(static it => it.IsShown).Select(static it => it.data_enemy!.model)
                );
            }
            Assert.DoesNotContain("Nothing", seen);
            Assert.NotEmpty(seen);
            Assert.True(Battle.m_DestroyTotalCount > 0);
        }

        public void FlySlowly()
        {
            Begin();
            var waves = new HashSet<int>();
            for (int frame = 0; Battle.is_play; frame++)
            {
                // The engine lets no more than 0.05 s pass in a frame.
                Assert.True(frame < 20 * 300, "It goes on for ever.");
                Lead.data.hp = Lead.data.hpmax;
                waves.Add(Battle.mgrWave.cur);
                World.Step(0.25f);
                var place = Lead.tran.Position;
                Assert.True(float.IsFinite(place.X + place.Y + place.Z), $"{place} in frame {frame}");
            }
            Assert.Equal(WaveManager.GameResult.Succese, Battle.mgrWave.m_GameResult);
            Assert.True(waves.Count > 3);
        }

        /// <summary>Lets the pilot fly through the first walls of shots, and returns what is left of the lead.</summary>
        public float MeetWalls(int rate)
        {
            SampleBattle.Choose(112009);
            Begin();
            Battle.mgrUI.change.idx_auto = 2;
            Battle.mgrCon.Press(false);
            for (int picture = 0; picture < 15 * rate; picture++)
                PlayManager.RunToPicture(1f / rate);
            return Lead.data.hp + Lead.data.shield;
        }

        /// <summary>Lets the pilot fly until an enemy that draws walls stands in its place.</summary>
        public void AwaitWalls()
        {
            SampleBattle.Choose(212010);
            Begin();
            Battle.mgrUI.change.idx_auto = 2;
            Battle.mgrCon.Press(false);
            var drawers = Battle.mgrEnemy.list.Where(static it =>
                it is { actType: Enemy.ACT.BATTLE, data_enemy.name: "Carder" }
            );
            Until(drawers.Any, "It doesn't come.");
            var data = drawers.First().data;
            Assert.Equal(data.hpmax, data.hp);
        }

        /// <summary>Steers the lead 40 units aside, and returns how far it has come after a twentieth of a second.</summary>
        public float FlyAside(int rate)
        {
            Begin();
            Battle.mgrUI.change.idx_auto = 0;
            Show(5 * rate);
            float from = Lead.tran.Position.X;
            Lead.dirPosition.X = from + 40;
            Show(rate / 20);
            return Lead.tran.Position.X - from;

            void Show(int pictures)
            {
                for (int picture = 0; picture < pictures; picture++)
                    PlayManager.RunToPicture(1f / rate);
            }
        }

        public void BreakOne()
        {
            ExpectedErrors = 1;
            Begin();
            // Items that enemies drop are left out, as they fly in their own way.
            var flying = Battle.mgrEnemy.list.Where(static it =>
                it.IsShown && it.is_target_doing && it.actType == Enemy.ACT.BATTLE
            );
            Until(() => flying.Count() > 1, "Nobody comes.");
            Enemy[] all = [.. flying];
            all[0].tranBody = null!;
            all[0].is_damage_doing = false;
            Vector3[] before = [.. all.Select(static it => it.tran.Position)];
            Pass(0.5);
            Assert.All(all.Zip(before).Skip(1), static it => Assert.NotEqual(it.Second, it.First.tran.Position));
        }
    }
}
