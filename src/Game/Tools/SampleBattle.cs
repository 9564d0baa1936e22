using static Vimra.Game.PLAY_DATA;

namespace Vimra.Game;

/// <summary>A stage and a squad of <see cref="SampleAccount"/>, for a battle that is shown or tested alone.</summary>
public static class SampleBattle
{
    /// <param name="stage">A stage of the campaign; the first one, if there is no such.</param>
    /// <param name="wingmen">Each leader has two of them.</param>
    public static void Choose(int stage = 0, bool wingmen = true)
    {
        var stages = ins.dataStage.dic;
        Choose(PLAYMODE.CAMPAIGN, stages.GetValueOrDefault(stage) ?? stages.GetAt(0).Value, wingmen);
    }

    /// <summary>A stage of any kind.</summary>
    public static void Choose(PLAYMODE mode, COMMON_STAGE_DATA stage, bool wingmen = true)
    {
        var data = ins;
        data.GameDataInit();
        data.m_PlayMode = mode;
        data.STAGE_ID = stage.Id;
        data.COMMON_STAGE_DATA = stage;
        data.DATA_STAGE = stage as STAGE_DATA_BASE;
        data.CHALLENGE_DATA_STAGE = stage as CHALLENGE_BATTLE_LIST_DATA;
        data.PLAY_ERA = (stage as STAGE_DATA)?.EraType ?? 1;
        data.PLAY_SIDE =
            data.CHALLENGE_DATA_STAGE?.Side
            ?? data.dataStageGroup.m_GroupDic.GetValueOrDefault((stage as STAGE_DATA)?.StageGroupID ?? 0)?.SideType
            ?? SideType.LightSide;
        int[] ships =
        [
            .. data.dataShip.dicGroup.Values.Where(it => it.type_side == data.PLAY_SIDE).Select(it => it.id),
        ];
        data.PLAY_SHIP = [ships[0], ships[1], ships[2]];
        data.PLAY_WING = wingmen
            ? [ships[1], ships[2], ships[0], ships[2], ships[0], ships[1]]
            : [-1, -1, -1, -1, -1, -1];
        data.SetData(stage.WaveTable);
    }
}
