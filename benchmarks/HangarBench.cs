using Vimra.Engine;
using Vimra.Game;

namespace Vimra.Benchmarks;

/// <summary>Measures how long the hangar takes to open, and to show another ship or page.</summary>
static class HangarBench
{
    const int Rounds = 60;

    public static void Run()
    {
        var hangar = LobbyBench.Open().uiLobbyShipsInfo;
        int[] ships = [.. NetworkManager.ins.userData.ShipsOf(SideType.LightSide).Select(static it => it.id)];
        Tell(
            "opening the hangar again",
            i =>
            {
                hangar.Hide();
                hangar.SetShipSelect(ships[i % ships.Length]);
            },
            _ => hangar.Show()
        );
        Tell("another ship in the hangar", static _ => { }, i => hangar.SetSelect(ships[i % ships.Length]));
        Tell(
            "the hangar's page of a grade",
            _ => hangar.ShowShipInfo(),
            _ => hangar.ShowData(UILobbyShipsInfo.ShipsCenterViewMode.Grade)
        );
        World.Reset();
    }

    /// <summary>
    /// Measures an action in many rounds. The first ones don't count: they build what is needed, and load each ship once.
    /// </summary>
    static void Tell(string what, Action<int> prepare, Action<int> open)
    {
        var times = new double[Rounds];
        for (int i = -Rounds / 2; i < Rounds; i++)
        {
            int round = i + Rounds;
            prepare(round);
            double time = Figure.Median(1, () => open(round));
            if (i >= 0)
                times[i] = time;
            for (int frame = 0; frame < 20; frame++)
                Step();
        }
        Array.Sort(times);
        Figure.Tell(what, times[Rounds / 2], 3, "ms");
    }

    static void Step()
    {
        GameTime.Step();
        Thread.Sleep(1);
    }
}
