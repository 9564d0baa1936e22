using Vimra.Engine;

namespace Vimra.Game;

/// <summary>
/// Collects all that the next battle will show, so that nothing has to be fetched while it runs: the stage's own cast, the
/// player's squads, and the ships that their skills call. One of those is drawn here, and <see cref="PLAY_DATA"/> keeps it for
/// the battle.
/// </summary>
public sealed class BattlePreload
{
    public LoadData m_LoadData { get; }

    /// <summary>Ships that come back in every flight of a run in the league.</summary>
    public IReadOnlyCollection<string> m_ChallengeShipList { get; } = [];

    public BattlePreload(PLAY_DATA data)
    {
        this.data = data;
        cast = new StageCast(data, data.groupEnemy);
        if (IsLeague)
            AddShuttles();
        AddSquads();
        AddGuests();
        AddEnding();
        cast.AddItems();
        if (IsLeague)
            m_ChallengeShipList = cast.Found.m_Ships;
        m_LoadData = ListOfStage() ?? new LoadData();
        m_LoadData.m_Ships = [.. m_LoadData.m_Ships.Union(cast.Found.m_Ships)];
    }

    /// <summary>A load for each thing that the battle will show.</summary>
    public IEnumerable<IEnumerator<Wait>> Loads(ResourceManager from) =>
        [
            .. from.GetPlaySetupObjectModelData().Select(from.BundleLoadAsyncPlaySetupObjetctModel),
            .. from.GetPlaySetupObjectBulletData().Select(from.BundleLoadAsyncPlaySetupObjetctBullet),
            .. from.GetPlayBulletData().Select(from.BundleLoadAsyncPlayBullet),
            .. m_LoadData.m_Maps.Select(from.BundleLoadAsyncMapModel),
            .. m_LoadData.m_Ships.Select(it =>
                from.BundleLoadAsyncShipModel(it, isChallenge: m_ChallengeShipList.Contains(it))
            ),
            .. m_LoadData.m_LandObjs.Select(from.BundleLoadAsyncPlayLandObj),
            .. new StageStory(data).Films.Select(from.BundleLoadAsyncSceneModels),
            SoundManager.LoadEffects(data.dataSound),
        ];

    /// <summary>The packages of the ships, the maps and the things on the ground, with those that they need themselves.</summary>
    public HashSet<string> Packages(ResourceManager from)
    {
        string[] own =
        [
            .. m_LoadData.m_Maps.Select(static it => Of(ResourceManager.MAPMODEL_BASE_BUNDLE_PATH, it)),
            .. m_LoadData.m_Ships.Select(static it => Of(ResourceManager.SHIPMODEL_BASE_BUNDLE_PATH, it)),
            .. m_LoadData.m_LandObjs.Select(static it => Of(ResourceManager.LENDOBJ_BASE_BUNDLE_PATH, it)),
        ];
        return [.. own, .. own.SelectMany(from.NeedsOf)];

        static string Of(string template, string name) => ResourceManager.BundleOf(template, name);
    }

    readonly PLAY_DATA data;
    readonly StageCast cast;

    bool IsLeague => data.CHALLENGE_DATA_STAGE is not null;

    SHIP_DATA? Ship(int id) => data.dataShip.dic.GetValueOrDefault(id);

    /// <summary>The stage's own cast, as the packer has listed it; null for a stage without a list.</summary>
    LoadData? ListOfStage()
    {
        if (data.m_PlayMode == PLAY_DATA.PLAYMODE.FIRST_TUTORIAL)
            return LoadData.FirstFlight();
        string list = PlayMode.Of(data.m_PlayMode).LoadList;
        return list.Length > 0 ? ResourceManager.GetStageLoadData(list, data.COMMON_STAGE_DATA?.Id ?? 0) : null;
    }

    /// <summary>Adds the waves of helpers that the league may send. One of them is drawn when it is called.</summary>
    void AddShuttles()
    {
        if (
            data.CHALLENGE_DATA_STAGE is { } run
            && data.dataChallengeLeaue.GetData(run.Side, data.m_ChallengeLeagueType) is { } league
        )
            foreach (int wave in league.CallShuttleVolunteerId)
                cast.AddVolunteers(wave);
    }

    /// <summary>Adds the player's leaders and wingmen, and the ships that their skills and boost cards call.</summary>
    void AddSquads()
    {
        // A wingman without a leader stays at home.
        int[] wingmen =
        [
            .. data.PLAY_WING.Where((_, i) => data.PLAY_SHIP[i / CDefine.WingmenPerSquad] != Flight.NoShip),
        ];
        // A ship that flies already can't be called.
        data.m_ShipListIndex.RemoveAll(id => data.PLAY_SHIP.Contains(id) || wingmen.Contains(id));
        SHIP_DATA? last = null;
        foreach (int id in data.PLAY_SHIP)
        {
            if (Ship(id) is not { } leader)
                continue;
            last = leader;
            cast.AddShip(leader);
            cast.AddSkill(leader.change_skill);
            cast.AddSkill(leader.vimra_skill);
            cast.AddSkill(leader.bonus_skill);
        }
        foreach (int id in wingmen)
            if (Ship(id) is { } wingman)
            {
                last = wingman;
                cast.AddShip(wingman);
            }
        foreach (int id in data.PLAY_SHIP.Concat(wingmen))
            AddCards(id);
        if (cast.CallsAlly)
            AddAlly(last);
    }

    /// <summary>Adds the ship that comes when a skill calls one more: one of the player's own, if there is any left.</summary>
    void AddAlly(SHIP_DATA? caller)
    {
        // The later stages of a league run keep the ship of the first.
        if (data.m_SkillSummonShipData is null && data.m_ShipListIndex.Count > 0)
        {
            int drawn = data.m_ShipListIndex[Dice.Unseeded().Whole(0, data.m_ShipListIndex.Count)];
            data.m_ShipListIndex.Remove(drawn);
            data.m_SkillSummonShipData = Ship(drawn);
        }
        data.m_SkillSummonShipData ??= Substitute(caller);
        if (data.m_SkillSummonShipData is { } ally)
            cast.AddShip(ally);
    }

    /// <summary>Adds the ships that the boost cards of a ship call.</summary>
    void AddCards(int id)
    {
        foreach (var (_, skill) in Utility.GetBoostSkills(NetworkManager.ins?.userData.FindShip(id)))
            if (
                skill.skillType == BoostCardSkillType.Active
                && data.dataBoostCardCondition.dic.TryGetValue(skill.skillId, out var answer)
            )
                cast.AddSkill(answer.SkillId);
    }

    /// <summary>Adds the companion, the ship that an event brings, and the one that they may call.</summary>
    void AddGuests()
    {
        var guests = new StageCast(data, data.groupEnemy);
        SHIP_DATA? last = null;
        foreach (int id in (ReadOnlySpan<int>)[data.PLAY_FRIEND_SHIP, data.PLAY_EVENT_SHIP])
            if (Ship(id) is { } guest)
            {
                last = guest;
                guests.AddShip(guest);
                guests.AddSkill(guest.vimra_skill);
            }
        if (guests.CallsAlly)
        {
            data.m_SkillFriendSummonData ??= Substitute(last);
            if (data.m_SkillFriendSummonData is { } ally)
                guests.AddShip(ally);
        }
        cast.Found.m_Ships.AddRange(guests.Found.m_Ships.Except(cast.Found.m_Ships));
    }

    /// <summary>Adds the ships that come at the end of a stage which has an end of its own.</summary>
    void AddEnding()
    {
        if (data.dataEndingCut.dic.GetValueOrDefault(data.COMMON_STAGE_DATA?.EndingSceneID ?? 0) is not { } ending)
            return;
        cast.AddModel(ending.V_ModelName);
        cast.AddModel(ending.D_ModelName);
    }

    /// <summary>
    /// The ship that answers a call if the player has none: one of the caller's side and era. Null in the league.
    /// </summary>
    SHIP_DATA? Substitute(SHIP_DATA? caller) =>
        IsLeague || caller is null
            ? null
            : data.dataShipForDummy.m_ShipList.Find(it =>
                it.Era_Type == caller.Era_Type && it.type_side == caller.type_side
            );
}
