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
                Utility.SpanString(TimeSpan.FromSeconds(mission.Stack))
            )
            : "";

    public static StageWords Now
    {
        get
        {
            var data = PLAY_DATA.ins;
            if (ModeFacts.Now.Texts is not { } texts)
                return new(data.PLAY_TITLE, "", "");
            int text = data.COMMON_STAGE_DATA?.StringId ?? 0;
            var chosen = new StageWords(data.PLAY_TITLE, data.PLAY_STAGE_NAME, Utility.GetString(text, texts));
            return data.m_PlayMode switch
            {
                PLAYMODE.CAMPAIGN => chosen with { Name = Utility.GetString(text, texts, isName: true) },
                PLAYMODE.EPIC => chosen with { Caption = "", Name = data.PLAY_TITLE },
                PLAYMODE.DAILY_BATTLE => chosen with
                {
                    Caption = Utility.GetSideText(data.PLAY_SIDE, data.PLAY_CHAPTER, true),
                },
                PLAYMODE.PLANET_SUPPORT => chosen with { Caption = Text.Strings("10200") },
                PLAYMODE.CHALLENGE => chosen with
                {
                    Caption = Text.Strings("SM_Ingame_BattleStep").Replace("{0}", $"{data.m_ChallengeStepLevel}"),
                    Name = Text.Strings("50014"),
                },
                _ => chosen,
            };
        }
    }
}
