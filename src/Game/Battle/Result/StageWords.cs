using Vimra.Engine;
using static Vimra.Game.PLAY_DATA;

namespace Vimra.Game;

/// <summary>What the stage that is flown is called, in its mode's own way: a line over its name, the name, and what it is about.</summary>
public readonly record struct StageWords(string Caption, string Name, string Description)
{
    /// <summary>The line, when the name follows it.</summary>
    public string CaptionBefore => Caption.Length > 0 ? $"{Caption} ·" : "";

    /// <summary>The time that a flight saves the planet which it helps; empty for all others.</summary>
    public static string PlanetReward =>
        ins.m_PlayMode == PLAYMODE.PLANET_SUPPORT
        && ins.dataPlanetSupportMission.dic.TryGetValue(Utility.ToId(ins.PLANET_MISSION_ID), out var mission)
            ? Utility.Fill(
                Text.Strings("SM_Planet_MissionRewardAble"),
                Utility.RemainDateTimeStringSec(TimeSpan.FromSeconds(mission.Stack))
            )
            : "";

    public static StageWords Now
    {
        get
        {
            var data = PLAY_DATA.ins;
            int text = data.COMMON_STAGE_DATA?.StringId ?? 0;
            return data.m_PlayMode switch
            {
                PLAYMODE.CAMPAIGN => new(data.PLAY_TITLE, NameOf(data.strStage), AboutOf(data.strStage)),
                PLAYMODE.EPIC => new("", data.PLAY_TITLE, AboutOf(data.strEpicStage)),
                PLAYMODE.BATTLE_RECORD => Chosen(data.strBattleRecordStage),
                PLAYMODE.EVENT_STAGE => Chosen(data.strEventStage),
                PLAYMODE.LICENSE_STAGE => Chosen(data.strLicenseStage),
                PLAYMODE.DAILY_BATTLE => Chosen(data.strDailyBattleStage) with
                {
                    Caption = Utility.GetSideText(data.PLAY_SIDE, data.PLAY_CHAPTER, true),
                },
                PLAYMODE.PLANET_SUPPORT => Chosen(data.strPlanetSupportStage) with
                {
                    Caption = data.setUI.GetUIString(10200),
                },
                PLAYMODE.CHALLENGE => new(
                    Fill(data.setUI.SetSystemString("SM_Ingame_BattleStep"), data.m_ChallengeStepLevel),
                    data.setUI.GetUIString(50014),
                    AboutOf(data.strChallengeBattleList)
                ),
                _ => new(data.PLAY_TITLE, "", ""),
            };

            StageWords Chosen(STRING_DATA_LIST texts) => new(data.PLAY_TITLE, data.PLAY_STAGE_NAME, AboutOf(texts));
            string NameOf(STRING_DATA_LIST texts) => Utility.GetString(text, texts, isName: true);
            string AboutOf(STRING_DATA_LIST texts) => Utility.GetString(text, texts);
            static string Fill(string text, int number) => text.Replace("{0}", $"{number}");
        }
    }
}
