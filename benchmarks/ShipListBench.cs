/*
 * Opens and hides the lobby's ship grid repeatedly and reports the median, then scrolls through it
 * for its garbage. BuildShips first replaces the account's ships with made-up ones and adds
 * matching rows to the ship table, as the grid is to show 300 ships whatever the sample account
 * owns.
 */
using Vimra.Engine;
using Vimra.Game;
using static Vimra.Game.UILobbyShipList;

namespace Vimra.Benchmarks;

/// <summary>Measures how long 300 ships take to open, and the garbage of scrolling through them.</summary>
static class ShipListBench
{
    const int Rounds = 60;
    const int Ships = 300;

    public static void Run()
    {
        var lobby = LobbyBench.Open();
        BuildShips();
        lobby.ShipLists[LIST_MODE.SHIP_INFO] = new() { HasSides = true, HasNews = true };
        var grid = lobby.uiShipGridList;
        var times = new double[Rounds];
        // The first opening builds the cells.
        for (int i = -1; i < Rounds; i++)
        {
            grid.Hide();
            double time = Figure.Median(1, () => grid.Show(LIST_MODE.SHIP_INFO, SideType.LightSide));
            if (i >= 0)
                times[i] = time;
            // Lets a second's worth of frames at 60 a second pass, outside the measured time, so
            // that work left over from one opening doesn't fall into the next.
            GameTime.Step(60);
        }
        Array.Sort(times);
        // With 60 sorted times, index 30 is the upper of the two middle ones.
        Figure.Tell($"opening a grid of {Ships} ships again", times[Rounds / 2], 5, "ms");

        Figure.Scrolling($"scrolling through {Ships} ships, garbage a frame", grid.grid);
        World.Reset();
    }

    /// <summary>Fills the account with ships that look like the game's own.</summary>
    static void BuildShips()
    {
        var (ships, account) = (PLAY_DATA.ins.dataShip, NetworkManager.ins.userData);
        SHIP_DATA[] models = [.. ships.dicGroup.Values];
        account.ShipList.Clear();
        for (int i = 0; i < Ships; i++)
        {
            // The models repeat in turn: with 40 of them, ship 85 would get model 5. The table
            // must hold at least one, or the remainder divides by zero.
            var model = models[i % models.Length];
            int id = 100_000 + i;
            ships.dic[id] = new()
            {
                id = id,
                ShipGroupId = model.ShipGroupId,
                StringId = model.StringId,
                Class = model.Class,
                Grade = 1 + i % 5,
                Era_Type = model.Era_Type,
                type_side = SideType.LightSide,
            };
            // The record names the table row added above by the same ID, 100000 to 100299, so both
            // have to be written together.
            account.ShipList[$"{id}"] = new()
            {
                RecordID = $"{id}",
                GroupID = model.ShipGroupId,
                Level = 1 + i % 50,
            };
        }
    }
}
