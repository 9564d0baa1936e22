/*
 * Carries out what a player asks for a ship: training, grades, parts, skills, wing places, paint,
 * a reset, mission rewards and squad presets. Where a request names a ship by its record id, Find
 * gives the ship together with the table row of its grade. The steps that raise something compare
 * the request with the tables, take the price, change the ship in place and send it back. A ship's
 * record id is the id of its row, so a new grade means a new id, which Rename has to carry through
 * the account. RaiseTo uses the same path without a price.
 */
using Vimra.Game;

namespace Vimra.Server;

/// <summary>The hangar: levels, grades, parts, skills and paints of ships, their missions and squads.</summary>
static class ShipAnswers
{
    /// <summary>
    /// Turns level-up items into experience: the value of one item times the number used. An item
    /// made for one side trains only ships of that side.
    /// </summary>
    public static S2C_ShipExpUp Answer(C2S_ShipExpUp request, RequestContext context)
    {
        var (ship, row) = Find(context, request.RecordID);
        if (
            !Tables.dataItem.dic.TryGetValue(Utility.ToId(request.ItemRecordID), out var log)
            || !ITEM_DATA_LIST.IsShipLevelUpItem(log.MainType, log.SubType)
        )
            throw new Refusal(Result.SE_DataMismatchItem);
        Refusal.Unless(request.Stack > 0, Result.SE_PacketError);
        Refusal.Unless(log.Side == SideType.All || log.Side == row.type_side, Result.SE_DataMismatchItem);
        // One guide log, used during the guide, is a present: no item is taken, Pay stays null,
        // and the request passes even if Train reports that the ship can't take more.
        bool isPresent = context.IsInGuide && log.id == ITEM_DATA_LIST.GuideLog && request.Stack == 1;
        // Kept because Train changes the level. The quest counts levels, not items: a ship that
        // goes from 4 to 7 in one request counts 3, and one that only gains experience counts 0.
        int before = ship.Level;
        var paid = isPresent ? null : context.PayItem(log.id, request.Stack);
        // The cast comes before the multiplication, so that a large stack is multiplied in 64
        // bits.
        Refusal.Unless(Shipyard.Train(ship, (long)log.Value * request.Stack) || isPresent, Result.SE_MaxShipExp);
        context.Count(QUEST_DATA_LIST.CODE.ShipLevelUpCount, ship.Level - before);
        return new S2C_ShipExpUp { Pay = paid, ShipData = ship };
    }

    /// <summary>Builds a ship that the player doesn't have yet, or raises one to its next grade.</summary>
    public static S2C_ShipGradeUp Answer(C2S_ShipGradeUp request, RequestContext context)
    {
        var data = context.Data;
        // Looked up by group, since the record id changes with each grade while the group stays
        // the same.
        var owned = data.ShipList.Values.FirstOrDefault(it => it.GroupID == request.GroupID);
        int grade = owned is null ? 1 : Shipyard.RowOf(owned).Grade + 1;
        // No row means one of two things: without a ship the group has no first grade, and with
        // one the ship is already at its highest.
        if (Tables.dataShip.GetGrupGradeData(request.GroupID, grade) is not { } next)
            throw new Refusal(owned is null ? Result.SE_DataMismatchShip : Result.SE_MaxShipGrade);
        Refusal.Unless(owned is null || owned.Level >= next.Condition_ShipLevel, Result.SE_ShortShipLevel);
        // The price is taken here, before the ship changes. The previous id must be read here too,
        // because Rename overwrites it on the same object.
        var reply = new S2C_ShipGradeUp
        {
            Pay =
            [
                context.PayItem(next.TapeDriveItemId, next.TapeDriveItemCount),
                context.Pay(RewardType.Money, next.Cost),
            ],
            PrevShipRecordID = owned?.RecordID ?? "",
        };
        // Both ways must leave the ship in the list under the id of the new row, as the reply
        // looks it up by that id.
        if (owned is null)
            context.Give(RewardType.Ship, next.id, 1);
        else
            Rename(context, owned, next);
        context.Count(QUEST_DATA_LIST.CODE.ShipGradeUp);
        reply.ShipData = data.ShipList[$"{next.id}"];
        // Read after Rename, which gives the flagship its new id if this was the ship.
        reply.FlagShip = data.FlagShip;
        return reply;
    }

    /// <summary>
    /// Raises a part by a level. The row of the present level has the price, that of the next one the conditions for the ship.
    /// <c>TabID</c> counts from 1.
    /// </summary>
    public static S2C_ShipPartsUp Answer(C2S_ShipPartsUp request, RequestContext context)
    {
        // A group without rows becomes an empty list, and a tab below 1 or beyond the last gives
        // null, so both end in the refusal that follows rather than in an index error.
        var (ship, row) = Find(context, request.RecordID);
        var levels = (Tables.dataShipParts.m_Dic.GetValueOrDefault(row.ShipGroupId) ?? []).ElementAtOrDefault(
            request.TabID - 1
        );
        Refusal.Unless(levels is not null && request.TabID <= ship.Parts.Length, Result.SE_DataMismatchShip);
        int level = ship.Parts[request.TabID - 1];
        // The client names the level it believes the part has. A request sent twice still carries
        // the old level the second time, so it is refused instead of paying for another step.
        Refusal.Unless(request.CurPartsLevel == level, Result.SE_DataMismatchShip);
        // Levels count from 1 and the list from 0. At level 3 of 5, levels[2] has the price and
        // levels[3] the conditions; at level 5 there is no levels[5], so the part is at its end.
        Refusal.Unless(level < levels.Count, Result.SE_MaxShipPartsLevel);
        var step = levels[level - 1];
        var next = levels[level];
        Refusal.Unless(ship.Level >= next.LimitShipLevel, Result.SE_ShortShipLevel);
        Refusal.Unless(row.Grade >= next.LimitGradeLevel, Result.SE_ShortShipGrade);
        List<P_RewardedData> paid = [context.Pay(RewardType.Money, step.Cost)];
        // NeedItems and Needcounts belong together by position. Each item is taken separately and
        // adds its own entry to the payments in the reply.
        for (int i = 0; i < step.NeedItems.Length; i++)
            paid.Add(context.PayItem(step.NeedItems[i], step.Needcounts[i], Result.SE_ShortPartsUpItem));
        ship.Parts[request.TabID - 1]++;
        context.Count(QUEST_DATA_LIST.CODE.ShipPartsUpCount);
        return new S2C_ShipPartsUp { Pay = paid, ShipData = ship };
    }

    public static S2C_ShipSkillUp Answer(C2S_ShipSkillUp request, RequestContext context)
    {
        var (ship, row) = Find(context, request.RecordID);
        string id = request.SkillRecordID;
        Refusal.Unless(ship.SkillList.TryGetValue(id, out int level), Result.SE_DataMismatchShip);
        // The number of rows for this skill is its highest level.
        var levels = Shipyard.SkillLevels(row.ShipGroupId, id);
        Refusal.Unless(level < levels.Count, Result.SE_MaxShipSkillLevel);
        // Price and conditions both come from the row of the present level here, unlike those of
        // parts, which look at the next row for the conditions.
        var step = levels[level - 1];
        Refusal.Unless(ship.Level >= step.Condition_ShipLevel, Result.SE_ShortShipLevel);
        Refusal.Unless(row.Grade >= step.Condition_Grade, Result.SE_ShortShipGrade);
        // An id below 1 means that no mission is needed. Otherwise the reward of the mission must
        // have been taken; having reached its goal isn't enough.
        Refusal.Unless(
            step.Condition_MissionId < 1 || ship.RewardedMissionList.Contains($"{step.Condition_MissionId}"),
            Result.SE_NotFinishedShipMission
        );
        var paid = context.Pay(RewardType.Money, step.Cost);
        ship.SkillList[id] = level + 1;
        context.Count(QUEST_DATA_LIST.CODE.ShipSkillUpCount);
        return new S2C_ShipSkillUp { Pay = paid, ShipData = ship };
    }

    /// <summary>Raises the level of a wingman's place. The row of the present level has the price and the conditions.</summary>
    public static S2C_ShipWingUp Answer(C2S_ShipWingUp request, RequestContext context)
    {
        var (ship, row) = Find(context, request.RecordID);
        Refusal.Unless(request.WingIndex >= 0 && request.WingIndex < ship.Wings.Length, Result.SE_DataMismatchShip);
        int level = ship.WingLevel(request.WingIndex);
        Refusal.Unless(request.CurWingLevel == level, Result.SE_DataMismatchShip);
        // This table is keyed by the level itself, so nothing is subtracted: at level 2 the price
        // is in levels[2], and levels[3] must exist for the place to rise.
        var levels = Tables.dataWingmanSlot.dic;
        Refusal.Unless(levels.ContainsKey(level + 1), Result.SE_MaxShipWingLevel);
        Refusal.Unless(row.Grade >= levels[level].shipGrade, Result.SE_ShortShipGrade);
        Refusal.Unless(ship.Level >= levels[level].shipLevel, Result.SE_ShortShipLevel);
        var paid = context.Pay(RewardType.Money, levels[level].cost);
        ship.Wings[request.WingIndex] = level + 1;
        return new S2C_ShipWingUp { Pay = paid, ShipData = ship };
    }

    public static S2C_ShipDecal Answer(C2S_ShipDecal request, RequestContext context)
    {
        var (ship, row) = Find(context, request.RecordID);
        string decal = request.DecalRecordID;
        // The player must own the paint, and it must belong to the ship's group. Going by the
        // group rather than the row lets a paint stay valid when the grade rises.
        Refusal.Unless(
            context.Data.DecalList.Contains(decal)
                && Tables.dataShipDecal.dic.GetValueOrDefault(Utility.ToId(decal))?.shipGroupId == row.ShipGroupId,
            Result.SE_DataMismatchItem
        );
        ship.Decal = decal;
        return new S2C_ShipDecal { ShipData = ship };
    }

    /// <summary>
    /// Uses the same RefundOf as the reset itself, so the player is shown what an unchanged ship
    /// would give back.
    /// </summary>
    public static S2C_ShipInitCheck Answer(C2S_ShipInitCheck request, RequestContext context) =>
        new() { RewardList = Shipyard.RefundOf(Find(context, request.RecordID).Ship) };

    /// <summary>Takes a ship back to its first level and gives back what went into it. Its grade stays.</summary>
    public static S2C_ShipInit Answer(C2S_ShipInit request, RequestContext context)
    {
        var (ship, _) = Find(context, request.RecordID);
        // Reckoned before Reset, which takes away the levels that the refund is based on.
        var worth = Shipyard.RefundOf(ship);
        // A ship at level 1 for which each refund has a stack of 0 has nothing to reset, so no
        // charge is taken for it.
        Refusal.Unless(ship.Level > 1 || worth.Exists(it => it.Stack > 0), Result.SE_DataMismatchShip);
        var charge = Tables.dataCharge.dic.GetValueOrDefault(CHARGE_DATA_LIST.ShipInitialize);
        // The order of the members matters: BuyCharge gets the daily counter by reference, and the
        // line after it sends the counter as the purchase left it.
        var reply = new S2C_ShipInit
        {
            Pay = context.BuyCharge(charge, ref context.Data.DailyData.ShipInitCharge),
            DailyShipInitCharge = context.Data.DailyData.ShipInitCharge,
            BoostCardList = [.. context.Data.BoostCardList.Values.Where(it => it.ShipRecordID == ship.RecordID)],
            ShipData = ship,
        };
        // The cards are already gathered in a list, because the filter looks at the very field
        // that is cleared here. They are the account's own objects, so this takes them off the
        // ship in the account and in the reply.
        foreach (var card in reply.BoostCardList)
            card.ShipRecordID = "";
        Shipyard.Reset(ship);
        // The credits come first, even if there are none.
        reply.RewardedList =
        [
            context.GiveCurrency(RewardType.Money, worth[0].Stack),
            .. worth.Skip(1).SelectMany(context.Give),
        ];
        return reply;
    }

    public static S2C_ShipMissionReward Answer(C2S_ShipMissionReward request, RequestContext context)
    {
        var (ship, row) = Find(context, request.RecordID);
        var reply = new S2C_ShipMissionReward { ShipData = ship };
        foreach (string id in request.MissionRecordIDList)
        {
            var mission = Tables.dataShipMission.dic.GetValueOrDefault(Utility.ToId(id));
            // An unknown mission gives null here, which equals no group, so it is refused like a
            // mission of another ship.
            Refusal.Unless(mission?.shipGroupId == row.ShipGroupId, Result.SE_DataMismatchShip);
            Refusal.Unless(mission.ReachedBy(row, ship) >= mission.missionCount, Result.SE_NotFinishedShipMission);
            // Add both checks and marks: it returns false for an id that is in the set, also for
            // one named twice in this request. It follows the check of the goal, so an unfinished
            // mission isn't marked.
            Refusal.Unless(ship.RewardedMissionList.Add(id), Result.SE_AlreadyRewardedShipMission);
            reply.RewardedList.AddRange(context.Give(mission.rewardType1, mission.recordId1, mission.stack1));
            reply.RewardedList.AddRange(context.Give(mission.rewardType2, mission.recordId2, mission.stack2));
        }
        return reply;
    }

    public static S2C_ShipPreset Answer(C2S_ShipPreset request, RequestContext context)
    {
        string key = P_UserData.GetPlayingShipKey(request.Contents, request.Side, request.Era);
        int[] preset = request.Preset;
        // The longest preset has a place for each ship of each squadron.
        Refusal.Unless(preset.Length <= CDefine.MaxSquadron * CDefine.MaxStageShip, Result.SE_PacketError);
        // Each key is stored, so there must not be any number of them.
        Refusal.Unless(
            Enum.IsDefined(request.Side) && request.Contents is >= 0 and < 100 && request.Era is >= -1 and < 100,
            Result.SE_PacketError
        );
        Refusal.Unless(context.Account.Extra.SetShipPreset(key, request.Index, preset), Result.SE_PacketError);
        return new S2C_ShipPreset
        {
            PresetKey = key,
            Index = request.Index,
            Preset = preset,
        };
    }

    /// <summary>
    /// A null id becomes an empty key, as a dictionary throws on null. The row is read with the
    /// indexer, so each id in the ship list needs a row in the ship table.
    /// </summary>
    static (P_ShipData Ship, SHIP_DATA Row) Find(RequestContext context, string? id) =>
        context.Data.ShipList.TryGetValue(id ?? "", out var ship)
            ? (ship, Tables.dataShip.dic[Utility.ToId(id)])
            : throw new Refusal(Result.SE_NotFoundShip);

    /// <summary>Raises a ship grade by grade, as far as its group has them. Nothing is paid or counted.</summary>
    internal static void RaiseTo(RequestContext context, P_ShipData ship, int grade)
    {
        // The row is looked up anew on each pass, since Rename changes the id that leads to it.
        // From grade 2 to 4 it passes through 3; a ship already at the grade or above it stays as
        // it is.
        while (Shipyard.RowOf(ship) is var row && row.Grade < grade && row.NextGrade is { } next)
            Rename(context, ship, next);
    }

    /// <summary>
    /// Gives a ship the record id of its new grade, wherever the account names it. The ship keeps its place in the list.
    /// </summary>
    internal static void Rename(RequestContext context, P_ShipData ship, SHIP_DATA next)
    {
        var data = context.Data;
        // The old id is needed for the comparisons below, once the ship has its new one.
        string before = ship.RecordID;
        ship.RecordID = $"{next.id}";
        // The keys are read from the ships, so the new id must be set first. This replaces the
        // whole dictionary: code that holds the old one won't see the change and must read
        // ShipList again.
        data.ShipList = new(data.ShipList.Values.Select(it => KeyValuePair.Create(it.RecordID, it)));
        if (data.FlagShip == before)
            data.FlagShip = ship.RecordID;
        foreach (var card in data.BoostCardList.Values.Where(it => it.ShipRecordID == before))
            card.ShipRecordID = ship.RecordID;
        if (context.Account.SharedShip?.ShipID == before)
            context.Account.SharedShip.ShipID = ship.RecordID;
        // Either squad may be missing. The id is replaced at its own position, which keeps the
        // formation. Another place that stores a ship's record id would need the same care here.
        foreach (var squad in new[] { context.Account.Battle?.Squad, data.ChallengeData.IngData.SquadList })
            if (squad?.IndexOf(before) is >= 0 and var place)
                squad[place] = ship.RecordID;
        // The ship may have enough experience for a level that its old grade didn't allow.
        Shipyard.Train(ship, 0);
    }
}
