namespace Vimra.Game;

/// <summary>A stage and a squad of <see cref="SampleAccount"/>, for a battle that is shown or tested alone.</summary>
public static class SampleBattle
{
    /// <param name="stage">A stage of the campaign; the first one, if there is no such.</param>
    /// <param name="wingmen">Each leader has two of them.</param>
    public static void Choose(int stage = 0, bool wingmen = true)
    {
        var data = PLAY_DATA.ins;
        data.GameDataInit();
        var row = data.dataStage.dic.GetValueOrDefault(stage) ?? data.dataStage.dic.GetAt(0).Value;
        data.m_PlayMode = PLAY_DATA.PLAYMODE.CAMPAIGN;
        data.STAGE_ID = row.Id;
        data.COMMON_STAGE_DATA = data.DATA_STAGE = row;
        data.PLAY_SIDE =
            data.dataStageGroup.m_GroupDic.GetValueOrDefault(row.StageGroupID)?.SideType ?? SideType.LightSide;
        data.PLAY_ERA = row.EraType;
        int[] ships =
        [
            .. data.dataShip.dicGroup.Values.Where(it => it.type_side == data.PLAY_SIDE).Select(it => it.id),
        ];
        data.PLAY_SHIP = [ships[0], ships[1], ships[2]];
        data.PLAY_WING = wingmen
            ? [ships[1], ships[2], ships[0], ships[2], ships[0], ships[1]]
            : [-1, -1, -1, -1, -1, -1];
        data.SetData(row.WaveTable);
    }
}
