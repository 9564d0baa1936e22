using Vimra.Game;

namespace Vimra.Server;

/// <summary>
/// Missions of the planets, which ask for time, items or a battle. Each planet has a few open ones, and another for each that is
/// done.
/// </summary>
static class ReliefMissionAnswers
{
    public static S2C_PlanetSupportMissionStart Answer(C2S_PlanetSupportMissionStart request, RequestContext context)
    {
        var (planet, mission, _) = FindMission(
            context,
            request.RecordID,
            request.MissionRecordID,
            PLANET_SUPPORT_MISSION_DATA_LIST.CODE.PlanetSupport_TimeCost
        );
        Refusal.Unless(!mission.Started, Result.SE_AlreadyPlanetSupportMissionStarted);
        mission.Started = true;
        mission.StartTime = context.Now;
        return new S2C_PlanetSupportMissionStart { PlanetData = planet };
    }

    public static S2C_PlanetSupportMissionItem Answer(C2S_PlanetSupportMissionItem request, RequestContext context)
    {
        var (planet, mission, row) = FindMission(
            context,
            request.RecordID,
            request.MissionRecordID,
            PLANET_SUPPORT_MISSION_DATA_LIST.CODE.PlanetSupport_ItemDonation
        );
        Refusal.Unless(
            request.ItemRecordID == $"{row.MissionCodeValue}" && request.ItemStack == row.MissionCount,
            Result.SE_DataMismatchItem
        );
        return new S2C_PlanetSupportMissionItem
        {
            RecordID = planet.RecordID,
            MissionRecordID = mission.RecordID,
            Donation = context.PayItem(row.MissionCodeValue, row.MissionCount),
            RewardedList = Finish(context, planet, mission, row),
            PlanetData = planet,
        };
    }

    public static S2C_PlanetSupportMissionInitCoolTime Answer(
        C2S_PlanetSupportMissionInitCoolTime request,
        RequestContext context
    )
    {
        var (planet, _) = ReliefAnswers.CatchUp(context, request.RecordID);
        var mission = planet.MissionList.Find(it => it.RecordID == request.MissionRecordID);
        Refusal.Unless(
            mission is { Started: false } && mission.StartTime > context.Now,
            Result.SE_NotPlanetSupportMissionStartTime
        );
        mission.StartTime = default;
        return new S2C_PlanetSupportMissionInitCoolTime
        {
            Pay = context.Pay(RewardType.Cash, Tables.dataSystem.GetInt("PlanetSupport_MissionCash", 10)),
            PlanetData = planet,
        };
    }

    public static S2C_PlanetSupportMissionReward Answer(C2S_PlanetSupportMissionReward request, RequestContext context)
    {
        var (planet, mission, row) = FindMission(context, request.RecordID, request.MissionRecordID, kind: null);
        bool isDone =
            row.MissionCode == PLANET_SUPPORT_MISSION_DATA_LIST.CODE.PlanetSupport_TimeCost
            && mission.Started
            && mission.StartTime.AddSeconds(row.MissionCount) <= context.Now;
        Refusal.Unless(isDone || request.Cost, Result.SE_NotFinishedPlanetSupportMission);
        return new S2C_PlanetSupportMissionReward
        {
            // The mission may have finished while the player paid.
            Pay = isDone ? null : context.Pay(RewardType.Cash, row.CompleteCash),
            RewardedList = Finish(context, planet, mission, row),
            PlanetData = planet,
        };
    }

    public static S2C_PlanetSupportMissionStageStart Answer(
        C2S_PlanetSupportMissionStageStart request,
        RequestContext context
    )
    {
        var (planet, mission, row) = FindMission(
            context,
            request.RecordID,
            request.MissionRecordID,
            PLANET_SUPPORT_MISSION_DATA_LIST.CODE.PlanetSupport_StageClear
        );
        context.CheckSquad(request.ShipList, new ReliefSortie(row) { Account = context.Data });
        var companion = context.Companion(request.PartyUserID, request.PartyType);
        context.BeginBattle(PLAY_DATA.PLAYMODE.PLANET_SUPPORT, row.Id, request.ShipList, companion);
        return new S2C_PlanetSupportMissionStageStart
        {
            RecordID = planet.RecordID,
            MissionRecordID = mission.RecordID,
            PartyUserData = companion,
        };
    }

    /// <summary>
    /// Ends the battle of a mission. <c>RecordID</c> is the planet here, and the battle was opened under the id of the mission.
    /// </summary>
    public static S2C_PlanetSupportMissionStageEnd Answer(
        C2S_PlanetSupportMissionStageEnd request,
        RequestContext context
    )
    {
        string planetID = request.RecordID;
        request.RecordID = request.MissionRecordID;
        var battle = context.EndBattle(PLAY_DATA.PLAYMODE.PLANET_SUPPORT, request, request.Clear);
        var (planet, mission, row) = FindMission(
            context,
            planetID,
            request.MissionRecordID,
            kind: null,
            endsFlight: true
        );
        var reply = new S2C_PlanetSupportMissionStageEnd
        {
            RecordID = planetID,
            MissionRecordID = mission.RecordID,
            PlanetData = planet,
        };
        if (!request.Clear)
            return reply;
        reply.SetClear(isFirst: false);
        reply.PartyUserData = battle.Companion;
        (reply.SocialPoint, reply.FriendCoolEndTime) = context.RewardCompanion(battle.Companion);
        reply.RewardedList = Finish(context, planet, mission, row);
        if (Tables.dataPlanetSupportStage.dic.TryGetValue(row.MissionCodeValue, out var stage))
            context.Collect(stage, request, reply);
        return reply;
    }

    /// <summary>Lets one of the game's own pilots finish the first open mission of a planet.</summary>
    internal static void Help(RequestContext context, string planetID)
    {
        var (planet, _) = ReliefAnswers.CatchUp(context, planetID);
        if (planet.MissionList.Find(it => it.StartTime <= context.Now) is { } mission)
            Finish(context, planet, mission, RowOf(mission)!);
    }

    // The time from a finished mission until the next one can begin.
    static readonly TimeSpan missionPause = TimeSpan.FromHours(1);

    /// <summary>Finds an open mission, or refuses.</summary>
    /// <param name="kind">The kind that the mission must be of; null for any.</param>
    /// <param name="endsFlight">Whether the end of a battle is reported, which is allowed after the season's end.</param>
    static (P_PlanetSupportData.PlanetData, P_PlanetSupportData.MissionData, PLANET_SUPPORT_MISSION_DATA) FindMission(
        RequestContext context,
        string? planetID,
        string? id,
        PLANET_SUPPORT_MISSION_DATA_LIST.CODE? kind,
        bool endsFlight = false
    )
    {
        var (planet, _) = ReliefAnswers.CatchUp(context, planetID, endsFlight);
        var mission = planet.MissionList.Find(it => it.RecordID == id);
        var row = mission is null ? null : RowOf(mission);
        if (mission is null || row is null || kind is not null && row.MissionCode != kind)
            throw new Refusal(Result.SE_DataMismatchPlanetSupport);
        Refusal.Unless(mission.StartTime <= context.Now, Result.SE_NotPlanetSupportMissionStartTime);
        return (planet, mission, row);
    }

    /// <summary>
    /// Fills the planet's free places for missions, if possible with kinds that are not there yet. The choice depends on the
    /// number of finished missions, so that a repeated request gets the same ones.
    /// </summary>
    /// <param name="pause">The time until they can begin; null if they can at once, whatever the player's clock says.</param>
    /// <param name="done">The finished mission. It only comes again if there is no other.</param>
    internal static void Offer(
        RequestContext context,
        P_PlanetSupportData.PlanetData planet,
        TimeSpan? pause = null,
        PLANET_SUPPORT_MISSION_DATA? done = null
    )
    {
        var open = Tables
            .dataPlanetSupportMission.dic.Values.Where(it =>
                $"{it.PlanetSupportID}" == planet.RecordID
                && (it.Side == SideType.All || it.Side == planet.Side)
                && !planet.MissionList.Exists(taken => taken.RecordID == $"{it.Id}")
            )
            .ToList();
        var dice = new Random(Utility.ToId(planet.RecordID) * 1000 + planet.MissionClear);
        while (planet.MissionList.Count < CDefine.PlanetSupportMissionCount && open.Count > 0)
        {
            var taken = planet.MissionList.Select(static it => RowOf(it)?.MissionCode).ToHashSet();
            var next = open.OrderBy(it => it == done)
                .ThenBy(it => taken.Contains(it.MissionCode))
                .ThenBy(_ => dice.Next())
                .First();
            open.Remove(next);
            planet.MissionList.Add(
                new P_PlanetSupportData.MissionData
                {
                    RecordID = $"{next.Id}",
                    StartTime = context.Now + pause ?? default,
                }
            );
        }
        planet.MissionPool = [.. open.Select(static it => $"{it.Id}")];
    }

    static PLANET_SUPPORT_MISSION_DATA? RowOf(P_PlanetSupportData.MissionData mission) =>
        Tables.dataPlanetSupportMission.dic.GetValueOrDefault(Utility.ToId(mission.RecordID));

    /// <summary>Finishes a mission: the player's points and its rewards, and the next mission in its place.</summary>
    static List<P_RewardedData> Finish(
        RequestContext context,
        P_PlanetSupportData.PlanetData planet,
        P_PlanetSupportData.MissionData mission,
        PLANET_SUPPORT_MISSION_DATA row
    )
    {
        var level = Tables.dataPlanetSupportLevel.dic.GetValueOrDefault(planet.MissionLevel);
        planet.Contribute += level?.ContributePoint ?? 0;
        planet.MissionClear++;
        if (
            ++planet.MissionExp >= level?.LevelUpCount
            && Tables.dataPlanetSupportLevel.dic.ContainsKey(planet.MissionLevel + 1)
        )
        {
            planet.MissionLevel++;
            planet.MissionExp = 0;
        }
        planet.MissionList.Remove(mission);
        Offer(context, planet, missionPause, row);
        var all = ReliefAnswers.Global(context, planet.RecordID);
        context.Push(
            RenewalType.RenewalPlanetGlobalBase,
            new P_PlanetGlobalBase
            {
                RecordID = all.RecordID,
                LightSidePoint = all.LightSidePoint,
                DarkSidePoint = all.DarkSidePoint,
            }
        );
        context.Count(QUEST_DATA_LIST.CODE.PlanetSup_MissionCount);
        return row.rewardType == RewardType.PlanetSupportTime
            ? [ReliefAnswers.Save(context, planet, row.Stack)]
            : context.Give(row.rewardType, row.RecordId, row.Stack);
    }
}
