using System.Diagnostics.CodeAnalysis;
using System.Numerics;
using Vimra.Engine;

namespace Vimra.Game;

/// <summary>Sets the stage up: the ships that take part, the map, the music, the missions.</summary>
[SceneSingleton]
public sealed partial class StageManager : Component
{
    /// <summary>How strong the enemies of this battle are.</summary>
    public enum ENEMY_POWER
    {
        UP2,
        UP,
        NORMAL,
        DOWN,
        DOWN2,
    }

    // The map of test flights, and of stages whose own map doesn't exist.
    public const int UsualMap = 11;

    /// <summary>The depth at which the squad flies.</summary>
    public const float ShipZ = 70;

    /// <summary>The parent of the player's ships.</summary>
    public Node tran;

    /// <summary>The parent of the things that skills place in the field.</summary>
    public Node m_SkillAndSetupObjectTran;

    [NotCopied]
    public BackgroundSpace? bgSpace;

    /// <summary>The place, if a road leads through it; null for all others.</summary>
    public BackgroundSpace? PlaceWithRoad =>
        bgSpace.OrNull() is { mapType: BackgroundSpace.MAP_TYPE.LEVEL } place ? place : null;

    /// <summary>How far the ground passes in a second.</summary>
    public float flow_speed;

    /// <summary>The MapType of the map's row; 0 without a row.</summary>
    public int m_MapType;

    [AllowNull]
    public FlowSpeedEffect speedEffect;

    /// <summary>The lines that rush past the ships. They are hidden before and after the fight.</summary>
    public Node? obj_move_speed => speedEffect.OrNull()?.Node;

    /// <summary>The parent of effects and landmarks.</summary>
    public Node tranObjects;

    /// <summary>The parent of shots.</summary>
    public Node tranBullet;

    /// <summary>The parent of the points of paths.</summary>
    public Node tranPoint;

    /// <summary>The parent of marks that show where a shot will hit.</summary>
    public Node tranAimFuture;

    /// <summary>How the account's strength compares with what the stage asks for: 1 is far stronger, 5 far weaker.</summary>
    public int LOD;
    public ENEMY_POWER enemy_power;

    /// <summary>The row of the map; null for test flights without a stage.</summary>
    public MAP_DATA? m_MapData;

    /// <summary>The row of the league; null outside of the league.</summary>
    public CHALLENGE_LEAGUE_DATA? m_LeagueData;

    /// <summary>The share that a harder league adds to the score.</summary>
    public float m_CallengeLodBonusSocrePer;

    /// <summary>Sets up the stage that has been chosen.</summary>
    public void Init()
    {
        PrepareGuests();
        InitPlayer();
        speedEffect.OrNull()?.Init();
        ChooseStage();
        m_MapData = Data.COMMON_STAGE_DATA is { } stage ? MapOf(stage) : null;
        MakeMap(m_MapData?.Map ?? Data.TEST_SPACE);
        if (Data.IS_GUEST && bgSpace.OrNull() is { LOCAL_SPEED: not 0 and var speed })
            // Not by SetFlowSpeed: shaders keep the pace of the map's row.
            flow_speed = speed;
        if (!Data.tool_is)
            PlayMusic();
        SetLeague();
        m_IsStageClearMission = m_IsStageWaveClearMission = false;
        bgSpace.OrNull()?.Init();
        SetStageMission();
    }

    /// <summary>Sets how far the ground passes in a second. Shaders flow as fast.</summary>
    public void SetFlowSpeed(int value)
    {
        flow_speed = value;
        Battle.mgrTime.m_CustomDest.UpdateRealTimeSclae(value * ShaderPace);
    }

    /// <summary>Flies on over another map; if there is no such map, the present one begins anew.</summary>
    public void ChangeMap(int mapid)
    {
        if (Data.dataMap.dic.TryGetValue(mapid, out var row))
            m_MapData = row;
        else
            Log.Warning($"There is no map {mapid}.");
        if (bgSpace != null)
            World.Destroy(bgSpace.Node);
        MakeMap(m_MapData?.Map ?? "");
        bgSpace.OrNull()?.Init();
        Battle.mgrLand.SetData();
    }

    /// <summary>Puts a new ship into the battle.</summary>
    /// <param name="valuePos">The ship's <see cref="Player.pos_index"/>.</param>
    public void InitModel(Player value, int valuePos)
    {
        value.pos_index = valuePos;
        value.tran.SetParent(tran, keepPlace: false);
        value.tran.LocalScale = Vector3.One;
        value.tran.LocalPosition = new(0, 0, ShipZ);
        value.Init();
    }

    public void UpdateBackground() => bgSpace.OrNull()?.UpdateGround();

    // The flow speed where there is no map.
    const int UsualFlow = 500;

    // The speed of the shaders' clock for each unit of the flow speed.
    const float ShaderPace = 0.0008f;

    static MAP_DATA? MapOf(COMMON_STAGE_DATA stage)
    {
        if (Data.dataMap.dic.TryGetValue(stage.MapId, out var map))
            return map;
        Log.Warning($"There is no map {stage.MapId}.");
        return Data.dataMap.dic.GetValueOrDefault(UsualMap);
    }

    /// <summary>Lets the battle's rules choose the stage. A test flight gets one first, as it has none of its own.</summary>
    static void ChooseStage()
    {
        if (Data.tool_is)
        {
            Data.Flight = Data.Flight with
            {
                Side = SideType.LightSide,
                // The flight ends with the music of the stage that it stands for.
                Stage = new STAGE_DATA_BASE
                {
                    Id = 1,
                    MapId = UsualMap,
                    EndingSceneID = 1,
                    VictorySoundID = Data.DATA_STAGE?.VictorySoundID ?? 0,
                    DefeatSoundID = Data.DATA_STAGE?.DefeatSoundID ?? 0,
                },
            };
        }
        else if (Data.IS_GUEST && Data.TEST_SPACE.Length > 0)
            Data.Flight = Data.Flight with { Stage = null };
        BattleRules.Now.ChooseStage();
    }

    void MakeMap(string name)
    {
        bgSpace = Battle.mgrLand.GetSpace(name);
        m_MapType = m_MapData?.MapType ?? 0;
        SetFlowSpeed(m_MapData?.FlowSpeed ?? UsualFlow);
    }

    void PlayMusic()
    {
        if (MapMusic is { Length: > 0 } music)
            SoundManager.Instance.BGMPlayerPlay(music);
    }

    /// <summary>Sets what the league adds to its stages: a time limit, shuttles, and a bonus for harder ones.</summary>
    void SetLeague()
    {
        if (
            Data.COMMON_STAGE_DATA is not CHALLENGE_BATTLE_LIST_DATA run
            || Data.dataChallengeLeaue.GetData(run.Side, Data.m_ChallengeLeagueType) is not { } league
        )
            return;
        m_LeagueData = league;
        Battle.mgrUI.status.InitChallengeTime(league.PlayTime);
        Battle.mgrUI.status.ShuttleInit(league.ShuttleGauge);
        m_CallengeLodBonusSocrePer = Data.dataSystem.GetChallengeBonus(Data.m_ChallengeLod) * 0.01f;
    }
}
