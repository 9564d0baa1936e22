/*
 * Fills the account with made-up items, then times showing the inventory, counts the garbage of
 * scrolling it, and times a round trip to the scene where cases open. Fill must come before the
 * screen is first shown, as it replaces the account's items. The scene is measured last, with the
 * inventory hidden.
 */
using System.Numerics;
using Vimra.Engine;
using Vimra.Game;

namespace Vimra.Benchmarks;

/// <summary>Measures a full inventory, and the scene in which cases open.</summary>
static class ItemBench
{
    const int Kinds = 2000;
    const int Frames = 400;

    public static void Run()
    {
        var lobby = LobbyBench.Open();
        Fill();
        var items = lobby.Find<UILobbyItem>()!;
        items.Show();
        GameTime.Step();
        // The screen isn't hidden between runs, so this is the time to show it again while it is
        // open.
        double open = Figure.Median(30, items.Show);
        Figure.Tell("opening an inventory of 2,000 kinds", open, 10, "ms");
        Figure.Warm(() => Scroll(items));
        // The garbage of a whole pass, the least of five, is shared out among its 400 frames.
        Figure.Tell("scrolling it, garbage a frame", Figure.Garbage(1, () => Scroll(items)) / Frames, 0, "B");
        items.Hide();
        Figure.Tell("the place where cases open, until it is there", Figure.Median(5, OpenPlace), 1000, "ms");
        World.Reset();
    }

    static void Fill()
    {
        var (table, account) = (PLAY_DATA.ins.dataItem.dic, NetworkManager.ins.userData);
        ITEM_DATA[] rows = [.. table.Values.Where(static it => it.Is_View != 0)];
        account.ItemList.Clear();
        for (int i = 0; i < Kinds; i++)
        {
            // Visible rows are reused in turn, so at least one must exist, or the remainder
            // divides by zero.
            var like = rows[i % rows.Length];
            int id = 1_000_000 + i;
            table.TryAdd(
                id,
                new ITEM_DATA
                {
                    id = id,
                    MainType = like.MainType,
                    SubType = like.SubType,
                    Value = like.Value,
                    Grade = like.Grade,
                    Icon = like.Icon,
                    StringId = like.StringId,
                    Is_View = 1,
                }
            );
            // Stacks lie between 1 and 5,000 in a scattered but repeatable order: 1, 2920, 839 for
            // the first three. The largest product, 1999 * 7919, still fits an int.
            account.ItemList[$"{i}"] = new P_ItemData
            {
                ItemID = $"{i}",
                RecordID = $"{id}",
                Stack = 1 + i * 7919 % 5000,
            };
        }
    }

    /// <summary>Scrolls from the beginning, so that each time the list shows the same.</summary>
    static void Scroll(UILobbyItem items)
    {
        items.scroll!.Offset = Vector2.Zero;
        for (int i = 0; i < Frames; i++)
        {
            items.scroll!.Offset += new Vector2(0, 40);
            GameTime.Step();
        }
    }

    static void OpenPlace()
    {
        var load = Scenes.OpenOnTop(UILobbyLuckyBoxResult.LuckBox);
        // Frames go on while the scene loads, and other threads get a turn between them.
        while (!load.IsDone)
        {
            GameTime.Step();
            Thread.Yield();
        }
        // Closing lets the next run open the scene anew; the call counts in the measured time.
        Scenes.Close(UILobbyLuckyBoxResult.LuckBox);
    }
}
