/*
 * Adapts the shared battle rules to play mode PLANET_SUPPORT, with texts and enemy strength taken
 * from the planet tables. The planet and mission ids in the play data select the rows, and an id
 * without a row gives an empty text, which callers read as none.
 */
using Vimra.Engine;
using static Vimra.Game.PLAY_DATA;

namespace Vimra.Game;

/// <summary>The rules of a flight that helps a planet.</summary>
public sealed class ReliefRules : BattleRules
{
    protected override PLAYMODE Mode => PLAYMODE.PLANET_SUPPORT;
    public override string Planet =>
        Data.dataPlanetSupport.dic.TryGetValue(Utility.ToId(Data.PLANET_ID), out var planet)
            ? Utility.GetString(planet.StringId, Data.strPlanetSupport, isName: true)
            : "";

    /// <summary>
    /// Stack is read as seconds, so 3600 is passed on as a span of one hour.
    /// </summary>
    public override string PlanetReward =>
        Data.dataPlanetSupportMission.dic.TryGetValue(Utility.ToId(Data.PLANET_MISSION_ID), out var mission)
            ? Utility.Fill(
                Text.Strings("SM_Planet_MissionRewardAble"),
                Utility.RemainDateTimeStringSec(TimeSpan.FromSeconds(mission.Stack))
            )
            : "";

    public override StageWords Words(StageWords chosen) =>
        chosen with
        {
            Caption = Text.Strings(ReliefMode.ReliefWord),
        };

    /// <summary>Enemies grow with the missions that the player has cleared for the planet.</summary>
    public override void Strengthen(Enemy enemy)
    {
        var row = enemy.data_enemy!;
        var abilities = Data.dataPlanetSupportEnemyAbility;
        // Scaling needs two rows: the one for the enemy's own level, and the one chosen by side,
        // era and the count of cleared missions. If either is missing, the enemy keeps its
        // strength without a warning.
        if (
            abilities.dic.GetValueOrDefault((row.type_side, row.Era_Type, row.Level)) is { } own
            && Data.dataPlanetSupportEnemyLevel.GetAbilityData(
                row.type_side,
                row.Era_Type,
                Data.PLANET_MISSION_CLEAR_CNT,
                abilities
            )
                is { } wanted
        )
            enemy.Scale(own, wanted);
    }
}
