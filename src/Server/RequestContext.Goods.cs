using Vimra.Game;

namespace Vimra.Server;

// Gives rewards. Replies tell the new totals.
sealed partial class RequestContext
{
    /// <summary>
    /// Gives a reward, and lists all that it brings: a group is drawn from, a package is opened, and experience may bring fuel.
    /// </summary>
    public List<P_RewardedData> Give(RewardType type, int record, long count)
    {
        if (count <= 0 || type is RewardType.None)
            return [];
        switch (type)
        {
            case RewardType.RewardData:
                return [.. Repeat(count, () => Draw(record))];
            case RewardType.RewardPackData:
                return [.. Repeat(count, () => Open(record))];
            case RewardType.Exp:
                return GiveExperience((int)count);
            case RewardType.Ship:
                return [GiveShip(record, count)];
            case RewardType.Item:
                return [GiveItem(record, (int)count)];
            case RewardType.BoostCard:
                return [.. Repeat(count, () => [GiveBoostCard(record)])];
            case RewardType.Thumbnail:
                Data.ThumbnailList.Add($"{record}");
                return [RewardEntry(type, record, 1, static () => "")];
            case RewardType.ShipSkill:
                // Nothing is stored here: the ship learns it by itself, as its mission is rewarded now.
                return [RewardEntry(type, record, 1, static () => "")];
            case RewardType.SpecialScout:
                return GiveScout(record);
            default:
                return [GiveCurrency(type, count)];
        }
    }

    /// <summary>Gives a reward that the player could also take later. Refuses while there is no room for all of it.</summary>
    public List<P_RewardedData> GiveWhole(RewardType type, int record, long count)
    {
        CheckRoom(type, count);
        return Give(type, record, count);
    }

    /// <summary>Adds up equal currencies in a list of rewards that are taken at once. The sums keep the last total.</summary>
    public static List<P_RewardedData> AddUp(List<P_RewardedData> list)
    {
        var sums = new List<P_RewardedData>();
        foreach (var it in list)
            if (
                Utility.ToId(it.RecordID) == 0
                && sums.Find(sum => sum.Type == it.Type && Utility.ToId(sum.RecordID) == 0) is { } same
            )
            {
                same.Stack += it.Stack;
                same.Object = it.Object;
            }
            else
                sums.Add(it);
        return sums;
    }

    public List<P_RewardedData> Give(P_RewardData it) => Give(it.Type, Utility.ToId(it.RecordID), it.Stack);

    /// <summary>Gives all that a package holds.</summary>
    public List<P_RewardedData> Open(int package) =>
        [
            .. (Tables.dataReward.dicPackGroup.GetValueOrDefault(package) ?? []).SelectMany(it =>
                Give(it.RewardType, it.RecordId, Math.Max(1, it.Stack))
            ),
        ];

    /// <summary>Gives something several times, and lists all that it has brought.</summary>
    static IEnumerable<P_RewardedData> Repeat(long count, Func<List<P_RewardedData>> give)
    {
        for (long i = 0; i < count; i++)
            foreach (var it in give())
                yield return it;
    }

    /// <summary>The rewards in the reply, each with what tells the player's present total.</summary>
    readonly List<(P_RewardedData, Func<string>)> rewardEntries = [];

    /// <param name="state">Tells the player's present total. It is asked again at the end of the answer.</param>
    P_RewardedData RewardEntry(RewardType type, int record, long count, Func<string> state)
    {
        var it = new P_RewardedData
        {
            Type = type,
            RecordID = $"{record}",
            Stack = (int)Math.Min(count, int.MaxValue),
            Object = state(),
        };
        rewardEntries.Add((it, state));
        return it;
    }

    /// <summary>
    /// Updates all totals in the reply to those at the end of the answer, as clients read its lists in an order of their own.
    /// </summary>
    public void UpdateTotals()
    {
        foreach (var (it, state) in rewardEntries)
            it.Object = state();
    }

    /// <summary>Gives a currency: all of it, even beyond the limit, but nothing once the limit is reached.</summary>
    /// <returns>What the player has earned, also if nothing could be added. The total in it tells what the player has.</returns>
    public P_RewardedData GiveCurrency(RewardType type, long count)
    {
        Refusal.Unless(Data.Held(type) is not null, Result.SE_TableMismatch);
        if (Held(type) < Limit(type))
            Data.SetHeld(type, Math.Min(Held(type) + count, int.MaxValue));
        return RewardEntry(type, 0, count, () => Total(type));
    }

    /// <summary>
    /// Gives a currency that the player has paid for. Refuses once the limit is reached, except for the present of a guide.
    /// </summary>
    public P_RewardedData GiveBought(RewardType type, long count)
    {
        if (!IsInGuide)
            CheckRoom(type, 1);
        return GiveCurrency(type, count);
    }

    long Held(RewardType type) => Data.Held(type) ?? 0;

    /// <summary>The player's present total of a currency as replies tell it: a number, or a record for fuel.</summary>
    string Total(RewardType type) =>
        type == RewardType.PlayToken
            ? Json.Write(new PlayTokenReward { PlayToken = Data.PlayToken, NextPlayTokenTime = Data.NextPlayTokenTime })
            : $"{Held(type)}";

    /// <summary>Gives experience. A new account level brings some fuel. At the last level there is nothing to give.</summary>
    List<P_RewardedData> GiveExperience(int count)
    {
        if (Tables.lvAccount.IsTop(Data.Level))
            return [];
        int before = Data.Level;
        Data.Exp += count;
        while (
            !Tables.lvAccount.IsTop(Data.Level)
            && Tables.lvAccount.dic[Data.Level].NeedExp is var need
            && Data.Exp >= need
        )
        {
            Data.Exp -= need;
            Data.Level++;
        }
        if (Tables.lvAccount.IsTop(Data.Level))
            Data.Exp = 0;
        // Some chapters may have waited for the new level.
        if (Data.Level > before)
            CampaignAnswers.OpenChapters(this);
        List<P_RewardedData> rewards =
        [
            RewardEntry(
                RewardType.Exp,
                0,
                count,
                () =>
                    Json.Write(new Dictionary<string, string> { ["Level"] = $"{Data.Level}", ["Exp"] = $"{Data.Exp}" })
            ),
        ];
        for (int level = before; level < Data.Level; level++)
            rewards.AddRange(Give(RewardType.PlayToken, 0, Tables.lvAccount.dic[level + 1].PlayToken_Give));
        return rewards;
    }

    /// <summary>Gives a ship, or data tapes if the player has it already.</summary>
    P_RewardedData GiveShip(int record, long count)
    {
        if (!Tables.dataShip.dic.TryGetValue(record, out var row))
            throw new Refusal(Result.SE_TableMismatch);
        if (Data.ShipList.Values.Any(it => it.GroupID == row.ShipGroupId))
        {
            var instead = GiveItem(row.TapeDriveItemId, row.TapesInstead);
            instead.Orig = P_RewardData.Of(RewardType.Ship, record, (int)count);
            return instead;
        }
        var ship = Shipyard.Make(row);
        Data.ShipList.Add(ship.RecordID, ship);
        Data.DecalList.Add(ship.Decal);
        return RewardEntry(RewardType.Ship, record, 1, () => Json.Write(ship));
    }

    /// <summary>Fills the stacks that have room, then begins new ones.</summary>
    P_RewardedData GiveItem(int record, int count)
    {
        if (!Tables.dataItem.dic.TryGetValue(record, out var row))
            throw new Refusal(Result.SE_TableMismatch);
        if (ITEM_DATA_LIST.IsDecal(row.MainType, row.SubType))
            return GiveDecal(record);
        int most = row.Stack > 0 ? row.Stack : int.MaxValue;
        var changed = new List<P_ItemData>();
        int open = count;
        foreach (var stack in StacksOf(record))
            Add(stack);
        while (open > 0)
        {
            var stack = new P_ItemData { ItemID = Account.NewID(), RecordID = $"{record}" };
            Data.ItemList.Add(stack.ItemID, stack);
            Add(stack);
        }
        return RewardEntry(RewardType.Item, record, count, () => Json.Write(changed));

        void Add(P_ItemData stack)
        {
            int part = Math.Min(open, most - stack.Stack);
            if (part <= 0)
                return;
            stack.Stack += part;
            open -= part;
            changed.Add(stack);
        }
    }

    /// <summary>Offers a special errand for a while. With 0 it is one that suits the player, if there is any.</summary>
    List<P_RewardedData> GiveScout(int record)
    {
        var offers = Data.ScoutGroupData.SpecialScoutList;
        var open = Tables
            .dataScout.dicSpecial.Values.Where(it =>
                record == it.Id
                || record == 0
                    && it.MinAccountLv <= Data.Level
                    && Data.Level <= it.MaxAccountLv
                    && offers.GetValueOrDefault($"{it.Id}") <= Now
                    && !Data.ScoutGroupData.ScoutList.ContainsKey($"{it.Id}")
            )
            .ToArray();
        if (open.Length == 0)
            return [];
        var scout = open[Dice.Next(open.Length)];
        offers[$"{scout.Id}"] = Now.AddMinutes(scout.RemoveTime);
        return [RewardEntry(RewardType.SpecialScout, scout.Id, 1, () => Json.Write(Data.ScoutGroupData))];
    }

    /// <summary>Gives a paint. Paints are owned or not, and take no room in the inventory.</summary>
    P_RewardedData GiveDecal(int record)
    {
        Data.DecalList.Add($"{record}");
        P_ItemData[] owned =
        [
            new()
            {
                ItemID = P_ItemBase.NoStack,
                RecordID = $"{record}",
                Stack = 1,
            },
        ];
        return RewardEntry(RewardType.Item, record, 1, () => Json.Write(owned));
    }

    IEnumerable<P_ItemData> StacksOf(int record) => Data.ItemList.Values.Where(it => it.RecordID == $"{record}");

    P_RewardedData GiveBoostCard(int record)
    {
        Refusal.Unless(Tables.dataBoostCard.m_Dic.ContainsKey(record), Result.SE_TableMismatch);
        var card = new P_BoostCardData { ItemID = Account.NewID(), RecordID = $"{record}" };
        Data.BoostCardList.Add(card.ItemID, card);
        Data.BoostCardHistory.Add(card.RecordID);
        return RewardEntry(RewardType.BoostCard, record, 1, () => Json.Write(card));
    }
}
