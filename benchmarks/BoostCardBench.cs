/*
 * Fills the account behind an opened lobby with 500 cards, opens the hangar's card page again and
 * again, then sorts the same cards without the page. Both medians are told against limits in
 * milliseconds, and the world is reset at the end.
 */
using Vimra.Engine;
using Vimra.Game;
using static Vimra.Game.UILobbyShipsInfo;

namespace Vimra.Benchmarks;

/// <summary>Measures how long 500 boost cards take to open and to be sorted.</summary>
static class BoostCardBench
{
    const int Rounds = 60;
    const int Cards = 500;

    public static void Run()
    {
        var hangar = LobbyBench.Open().uiLobbyShipsInfo;
        var (hub, kinds) = (NetworkManager.ins, PLAY_DATA.ins.dataBoostCard.m_Dic.Keys.ToArray());
        // Steps of seven give neighbouring cards different kinds: with ten kinds, cards 0, 1 and 2
        // get kinds 0, 7 and 4.
        for (int i = 0; i < Cards; i++)
            hub.userData.BoostCardList[$"{1000 + i}"] = new()
            {
                ItemID = $"{1000 + i}",
                RecordID = $"{kinds[i * 7 % kinds.Length]}",
            };
        hangar.Show();
        var times = new double[Rounds];
        // The first opening builds the cells.
        for (int i = -1; i < Rounds; i++)
        {
            hangar.ShowShipInfo();
            double time = Figure.Median(1, () => hangar.ShowData(ShipsCenterViewMode.BoosterCard, part: 0));
            if (i >= 0)
                times[i] = time;
            GameTime.Step(30);
        }
        // A missing page or one with fewer than 500 entries would make the times meaningless, so
        // it stops the run. A null count fails the pattern too.
        if (hangar.Page<UILobbyShipsBoostCard>().OrNull()?.grid.MaxCellData is not >= Cards)
            throw new InvalidOperationException("The cards have not opened.");
        Array.Sort(times);
        Figure.Tell($"opening {Cards} boost cards again", times[Rounds / 2], 10, "ms");
        double sorting = Figure.Median(
            Rounds,
            () => BoostCardOrder.HighGrade.Sort(hub.userData.BoostCardList.Values, shipGroup: 9)
        );
        Figure.Tell($"sorting {Cards} boost cards", sorting, 2, "ms");
        World.Reset();
    }
}
