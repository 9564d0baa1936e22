using System.Globalization;
using Vimra.Engine;

namespace Vimra.Game;

// Credits rewards and prices. The server sends the new totals, so nothing is added up here.
public sealed partial class NetworkManager
{
    /// <summary>Credits a reward, or takes a price.</summary>
    /// <param name="valueRefresh">Whether the top bar shows the new figures at once.</param>
    public void SetRewardData(P_RewardedData? value, bool valueRefresh)
    {
        if (value is null)
            return;
        Credit(value);
        if (valueRefresh)
            Screens.Publish(ScreenEvent.Goods);
    }

    /// <summary>Credits rewards, or takes prices, and tells of a new account level.</summary>
    /// <param name="battleSkip">Whether the rewards come from quick flights, which tell of a new account level in their own
    /// way.</param>
    /// <param name="is_top">Whether the top bar shows the new figures at once.</param>
    public void SetRewardData(List<P_RewardedData>? value, bool battleSkip = false, bool is_top = true)
    {
        if (value is null)
            return;
        int level = userData.Level;
        bool isLevelUp = value.Exists(it => it.Type == RewardType.Exp && Experience(it).Level is { } to && to != level);
        if (isLevelUp && !battleSkip)
            TellLevelComing(value);
        foreach (var it in value)
            Credit(it);
        if (is_top)
            Screens.Publish(ScreenEvent.Goods);
        PLAY_DATA.ins.alram.SetAlarm();
        if (!isLevelUp)
            return;
        if (!battleSkip)
            Screens.Publish(ScreenEvent.LevelUp);
        MarkNewErrands(level);
    }

    /// <summary>Marks the errands as new that the account has reached since this level.</summary>
    void MarkNewErrands(int levelBefore)
    {
        foreach (var scout in PLAY_DATA.ins.dataScout.dic.Values)
            // Special errands don't come with a level: battles find them.
            if (
                !scout.IsSpecial
                && levelBefore < scout.MinAccountLv
                && scout.MinAccountLv <= userData.Level
                && userData.Level <= scout.MaxAccountLv
            )
                newScout.GetValueOrDefault(scout.Side_Type)?.TryAdd(scout.Id, true);
    }

    /// <summary>Shows rewards that have been credited.</summary>
    /// <param name="valueMS">The additional rewards of a membership.</param>
    public void ShowRewardData(List<P_RewardedData>? value, List<P_RewardedData>? valueMS = null)
    {
        if (value is not { Count: > 0 })
            return;
        Service<IRewardPopup>.Found?.SetItems(value, valueMS);
        Screens.Publish(ScreenEvent.Goods);
    }

    /// <summary>Presents the ships among rewards, if there are any, and then runs <paramref name="next"/>.</summary>
    public void ShowShips(List<P_RewardedData>? rewards, Action next)
    {
        var show = Service<IShipShow>.Found;
        show?.AddList(rewards ?? []);
        if (show?.GetShipListCheck() == true)
            show.StartGetShip(next);
        else
            next();
    }

    /// <summary>Credits the rewards that a battle brings beside those of its stage.</summary>
    void GameResultReward(S2C_StageEndBase packet)
    {
        SetRewardData(packet.MissionRewardedList);
        SetRewardData(packet.ExRewardedList);
        SetRewardData(packet.ProbeRewardedList);
        SetRewardData(packet.DropItemRewardedList);
        foreach (var rewards in new[] { packet.MissionRewardedList, packet.ExRewardedList, packet.ProbeRewardedList })
            Service<IBattleReport>.Found?.AddShips(rewards ?? []);
    }

    /// <summary>Lets screens note the account before these rewards, which may bring a new level.</summary>
    void TellLevelComing(List<P_RewardedData> rewards)
    {
        var fuel = rewards.FindAll(static it => it.Type == RewardType.PlayToken);
        // The price of a flight is credited before, with the total at the end of the reply: that has the level's fuel in it.
        if (fuel is [.., var last] && Json.TryRead(last.Object, out PlayTokenReward now))
            CurrentPlayToken = Math.Min(CurrentPlayToken, now.PlayToken - fuel.Sum(static it => it.Stack));
        Screens.Publish(ScreenEvent.LevelUpComing);
    }

    /// <summary>Stores what the account now has of a reward, and notes what is new to the player.</summary>
    void Credit(P_RewardedData it)
    {
        switch (it.Type)
        {
            case RewardType.PlayToken when Json.TryRead(it.Object, out PlayTokenReward fuel):
                CurrentPlayToken = userData.PlayToken = fuel.PlayToken;
                userData.NextPlayTokenTime = fuel.NextPlayTokenTime;
                break;
            case RewardType.EventTicket
                when PLAY_DATA.ins.GetEventStageGroupData() is { } group
                    && Json.TryRead(it.Object, out EventTicketReward tickets):
                CurrentEventTicket = group.EventTicket = tickets.EventTicket;
                group.NextEventTicketTime = tickets.NextEventTicketTime;
                break;
            case RewardType.Exp:
                var (level, exp) = Experience(it);
                userData.Level = level ?? userData.Level;
                userData.Exp = exp ?? userData.Exp;
                break;
            case RewardType.Thumbnail:
                CreditThumbnail(it.RecordID);
                break;
            case RewardType.Ship or RewardType.ShipExp when Json.TryRead(it.Object, out P_ShipData ship):
                if (!userData.ShipList.ContainsKey(ship.RecordID))
                    newCollectionShip.Add(Utility.ToId(ship.RecordID));
                CreditShip(ship);
                break;
            case RewardType.Item when Json.TryRead(it.Object, out P_ItemData[] items):
                foreach (var item in items)
                    CreditItem(item);
                Screens.Publish(ScreenEvent.Items);
                break;
            case RewardType.BoostCard when Json.TryRead(it.Object, out P_BoostCardData card):
                CreditBoostCard(card);
                break;
            case RewardType.SpecialScout when Json.TryRead(it.Object, out P_ScoutGroupData scouts):
                userData.ScoutGroupData = scouts;
                CreditScout(it.RecordID);
                break;
            case not RewardType.PlayToken when userData.Held(it.Type) is { } old:
                userData.SetHeld(it.Type, Total(it, old));
                break;
        }
    }

    /// <summary>The new total that a reward tells; the old one if it can't be read.</summary>
    static long Total(P_RewardedData it, long old)
    {
        if (long.TryParse(it.Object, CultureInfo.InvariantCulture, out long total))
            return total;
        Log.Warning($"A reward of {it.Type} tells no total: \"{it.Object}\".");
        return old;
    }

    /// <summary>The account's level and experience after a reward; null for what the reward doesn't tell.</summary>
    static (int? Level, int? Exp) Experience(P_RewardedData it)
    {
        if (!Json.TryRead(it.Object, out Dictionary<string, string> values))
            return default;
        return (
            values.TryGetValue("Level", out string? level) ? Utility.ToId(level) : null,
            values.TryGetValue("Exp", out string? exp) ? Utility.ToId(exp) : null
        );
    }

    void CreditThumbnail(string id)
    {
        if (!PLAY_DATA.ins.dataThumbnail.dic.ContainsKey(Utility.ToId(id)) || !userData.ThumbnailList.Add(id))
            return;
        newThumbnail.TryAdd(id, false);
        Screens.Publish(ScreenEvent.Thumbnails);
    }

    void CreditShip(P_ShipData ship)
    {
        if (
            !userData.ShipList.ContainsKey(ship.RecordID)
            && PLAY_DATA.ins.dataShip.dic.TryGetValue(Utility.ToId(ship.RecordID), out var row)
            && newShip.TryGetValue(row.type_side, out var marked)
            && !marked.Contains(row.id)
        )
            marked.Add(row.id);
        bool hasRisen =
            userData.ShipList.TryGetValue(ship.RecordID, out var before)
            && before.Level < ship.Level
            && raisedShips.Add(ship.RecordID);
        userData.ShipList[ship.RecordID] = ship;
        PLAY_DATA.ins.dataTotalAPValue.Reset(userData);
        PLAY_DATA.ins.dataShip.CheckGroupIndex(userData);
        if (hasRisen)
            Screens.Publish(ScreenEvent.ShipLevelUp);
        // A new ship brings the paint that it wears.
        if (ship.Decal.Length > 0)
            userData.DecalList.Add(ship.Decal);
        SetShipMissionData([ship.RecordID]);
    }

    /// <summary>Stores the new state of a stack. One without items is removed.</summary>
    void CreditItem(P_ItemData item)
    {
        if (item.ItemID == P_ItemBase.NoStack)
            userData.DecalList.Add(item.RecordID);
        // A decal that is in this list already counts like other items.
        else if (IsHidden(item) && !userData.HiddenItemList.ContainsKey(item.ItemID))
            userData.HiddenItemList.Add(item.ItemID, item);
        else if (userData.ItemList.TryGetValue(item.ItemID, out var before))
        {
            // More of a new item, or some of it used, doesn't make it known to the player.
            item.newItem |= before.newItem;
            userData.ItemList[item.ItemID] = item;
            if (item.Stack < 1)
                userData.ItemList.Remove(item.ItemID);
        }
        else if (item.Stack > 0)
        {
            item.newItem |= !userData.ItemList.Values.Any(it => it.RecordID == item.RecordID);
            userData.ItemList.Add(item.ItemID, item);
        }
    }

    /// <summary>Whether an item is a decal that the inventory doesn't list.</summary>
    static bool IsHidden(P_ItemData item) =>
        PLAY_DATA.ins.dataItem.dic.TryGetValue(Utility.ToId(item.RecordID), out var row)
        && ITEM_DATA_LIST.IsDecal(row.MainType, row.SubType)
        && row.Is_View == 0;

    void CreditBoostCard(P_BoostCardData card)
    {
        userData.BoostCardList.TryAdd(card.ItemID, card);
        if (userData.BoostCardHistory.Add(card.RecordID))
            newBoostCard.Add((card.ItemID, card.RecordID));
    }

    void CreditScout(string id)
    {
        if (
            PLAY_DATA.ins.dataScout.dic.TryGetValue(Utility.ToId(id), out var row)
            && newScout.GetValueOrDefault(row.Side_Type)?.TryAdd(row.Id, true) == true
        )
            newSpecialScout.Add(id);
        Screens.Publish(ScreenEvent.Scouts);
    }
}
