using static Vimra.Game.PLAY_DATA;

namespace Vimra.Game;

/// <summary>
/// What there is to know of each play mode, for lobby, server and battle: a new mode answers it with one row. What its battles do in
/// their own way stands in <c>BattleRules</c>.
/// </summary>
public sealed class ModeFacts
{
    /// <summary>Those of the battle that is being prepared or played.</summary>
    public static ModeFacts Now => Of(ins.m_PlayMode);

    public static ModeFacts Of(PLAYMODE mode) => rows.GetValueOrDefault(mode, none);

    /// <summary>Its stages can have missions, which earn stars.</summary>
    public bool HasMissions { get; private init; } = true;

    /// <summary>The result offers the same stage once more.</summary>
    public bool CanRepeat { get; private init; }

    /// <summary>Another player's ship can fly along.</summary>
    public bool HasCompanion { get; private init; }

    /// <summary>Ships are stronger in stages of their own era.</summary>
    public bool HasEraBonus { get; private init; }

    /// <summary>Enemies become tougher with the power that the stage asks for.</summary>
    public bool GrowsEnemies { get; private init; }

    /// <summary>The next enemies come sooner when there is none left to shoot at.</summary>
    public bool HurriesEnemies { get; private init; }

    /// <summary>Ships wear their own paint, whatever the player has chosen.</summary>
    public bool HasStoryPaint { get; private init; }

    /// <summary>The list in which each of its stages has its cast; empty for none.</summary>
    public string LoadList { get; private init; } = "";

    /// <summary>What its stages are called and what they are about; none where they have no words.</summary>
    public STRING_DATA_LIST? Texts => texts(ins);

    public IEnumerable<COMMON_STAGE_DATA> Stages => stages(ins);

    public COMMON_STAGE_DATA? Stage(int id) => Stages.FirstOrDefault(it => it.Id == id);

    /// <summary>What the account has done in one of its stages; none before the first flight, and where nothing is kept.</summary>
    public P_StageBase? Done(STAGE_DATA_BASE stage) => done(ins, stage);

    static readonly ModeFacts none = new();

    static readonly Dictionary<PLAYMODE, ModeFacts> rows = new()
    {
        [PLAYMODE.CAMPAIGN] = new()
        {
            CanRepeat = true,
            HasCompanion = true,
            HasEraBonus = true,
            HurriesEnemies = true,
            LoadList = "stageload",
            texts = static it => it.strStage,
            stages = static it => it.dataStage.dic.Values,
            done = static (it, stage) =>
                it.m_StageGroupData.GetValueOrDefault(stage.StageGroupID)?.StageList.GetValueOrDefault($"{stage.Id}"),
        },
        [PLAYMODE.BATTLE_RECORD] = new()
        {
            CanRepeat = true,
            HasCompanion = true,
            HasEraBonus = true,
            GrowsEnemies = true,
            HurriesEnemies = true,
            LoadList = "battlerecordstageload",
            texts = static it => it.strBattleRecordStage,
            stages = static it => it.dataBattleRecrodStage.dic.Values,
            done = static (it, stage) =>
                it
                    .m_BattleRecordData.GetValueOrDefault(
                        it.dataBattleRecrodGroup.m_GroupDic.GetValueOrDefault(stage.StageGroupID)?.TabId ?? 0
                    )
                    ?.StageList.GetValueOrDefault($"{stage.Id}"),
        },
        [PLAYMODE.DAILY_BATTLE] = new()
        {
            HasMissions = false,
            CanRepeat = true,
            GrowsEnemies = true,
            LoadList = "dailybattlestageload",
            texts = static it => it.strDailyBattleStage,
            stages = static it => it.dataDailyBattleStage.dic.Values,
        },
        [PLAYMODE.EVENT_STAGE] = new()
        {
            CanRepeat = true,
            LoadList = "eventstageload",
            texts = static it => it.strEventStage,
            stages = static it => it.dataEventStage.dic.Values,
            done = static (it, stage) => it.GetEventStageGroupData()?.StageList.GetValueOrDefault($"{stage.Id}"),
        },
        [PLAYMODE.EPIC] = new()
        {
            HasStoryPaint = true,
            LoadList = "epicstageload",
            texts = static it => it.strEpicStage,
            stages = static it => it.dataEpicStage.dic.Values,
            done = static (_, stage) =>
                NetworkManager
                    .ins?.userData.EpicStageGroupList.GetValueOrDefault($"{stage.StageGroupID}")
                    ?.StageList.GetValueOrDefault($"{stage.Id}"),
        },
        [PLAYMODE.LICENSE_STAGE] = new()
        {
            HasMissions = false,
            HurriesEnemies = true,
            LoadList = "licenseStageData",
            texts = static it => it.strLicenseStage,
            stages = static it => it.dataLicenseStageData.dic.Values,
        },
        [PLAYMODE.PLANET_SUPPORT] = new()
        {
            HasMissions = false,
            HasCompanion = true,
            HurriesEnemies = true,
            LoadList = "planetsupportstageload",
            texts = static it => it.strPlanetSupportStage,
            stages = static it => it.dataPlanetSupportStage.dic.Values,
        },
        [PLAYMODE.CHALLENGE] = new()
        {
            LoadList = "challengestageload",
            texts = static it => it.strChallengeBattleList,
            stages = static it => it.dataChallengeBattleListData.m_Dic.Values,
        },
    };

    Func<PLAY_DATA, STRING_DATA_LIST?> texts = static _ => null;
    Func<PLAY_DATA, IEnumerable<COMMON_STAGE_DATA>> stages = static _ => [];
    Func<PLAY_DATA, STAGE_DATA_BASE, P_StageBase?> done = static (_, _) => null;
}
