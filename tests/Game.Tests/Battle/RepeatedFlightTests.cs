using Vimra.Engine;

namespace Vimra.Game.Tests;

/// <summary>Flies the same battle twice and compares. Each flight has a world of its own.</summary>
public sealed class RepeatedFlightTests
{
    [Fact]
    public void Battles_with_the_same_seed_go_the_same_way() => Assert.Equal(PlacesOfEnemies(1), PlacesOfEnemies(1));

    [Fact]
    public void Battles_with_different_seeds_differ() => Assert.NotEqual(PlacesOfEnemies(1), PlacesOfEnemies(2));

    [Fact]
    public void In_a_larger_window_battles_go_the_same_way() =>
        Assert.Equal(PlacesOfEnemies(1, width: 1440), PlacesOfEnemies(1));

    [Fact]
    public void On_a_slow_device_a_flight_is_no_harder() => Assert.Equal(HealthAfterWalls(60), HealthAfterWalls(30));

    [Fact]
    public void On_a_quick_screen_the_ship_steers_as_fast() => Assert.Equal(WayAside(60), WayAside(240), 0.1f);

    [Fact]
    public void Right_after_a_pause_the_ship_steers_as_fast() =>
        Assert.Equal(WayAside(60), WayAside(60, hasPause: true));

    static string[] PlacesOfEnemies(int seed, int width = 720)
    {
        Screen.Resize(width, width * 16 / 9);
        using var flight = new Flight();
        return [.. flight.PlacesOfEnemies(seed)];
    }

    static float HealthAfterWalls(int rate)
    {
        using var flight = new Flight();
        return flight.HealthAfterWalls(rate);
    }

    static float WayAside(int rate, bool hasPause = false)
    {
        using var flight = new Flight();
        return flight.WayAside(rate, hasPause);
    }

    sealed class Flight : BattleRig
    {
        /// <summary>The places of all enemies in each of the first seconds.</summary>
        public IEnumerable<string> PlacesOfEnemies(int seed)
        {
            Dice.Seed = seed;
            Begin();
            for (int second = 0; second < 20; second++)
            {
                Pass(1);
                yield return string.Join(' ', Battle.mgrEnemy.list.Select(static it => $"{it.Name}{it.Node.Position}"));
            }
        }

        /// <summary>What is left of the lead when the autopilot has flown through the first walls of shots.</summary>
        /// <param name="rate">Pictures a second.</param>
        public float HealthAfterWalls(int rate)
        {
            SampleBattle.Choose(Stages.InItsLee + Stages.Hard);
            Begin();
            Battle.mgrUI.change.idx_auto = UIChange.FullAuto;
            Battle.mgrCon.Press(false);
            Show(15 * rate, rate);
            return Lead.data.hp + Lead.data.shield;
        }

        /// <summary>How far the lead comes in a twentieth of a second when it is steered 40 units aside.</summary>
        /// <param name="rate">Pictures a second.</param>
        /// <param name="hasPause">Whether time has stood still right before.</param>
        public float WayAside(int rate, bool hasPause)
        {
            Begin();
            Battle.mgrUI.change.idx_auto = 0;
            Show(5 * rate, rate);
            if (hasPause)
            {
                Time.Scale = 0;
                Show(rate, rate);
                Time.Scale = 1;
            }
            float from = Lead.tran.Position.X;
            Lead.dirPosition.X = from + 40;
            Show(rate / 20, rate);
            return Lead.tran.Position.X - from;
        }

        static void Show(int pictures, int rate)
        {
            for (int picture = 0; picture < pictures; picture++)
                PlayManager.RunToPicture(1f / rate);
        }
    }
}
