namespace Vimra.Game;

/// <summary>An operation. The ships that it lends stand in the row of its stage.</summary>
public sealed class EpicRules : BattleRules
{
    public override bool HasOneReach => true;

    public override StageWords Words(StageWords chosen) => chosen with { Caption = "", Name = chosen.Caption };
}
