using Vimra.Engine;
using static Vimra.Game.PLAY_DATA;

namespace Vimra.Game;

/// <summary>A daily battle.</summary>
public sealed class DailyBattleSortie(DAILY_BATTLE_STAGE_DATA stage)
    : Sortie<DAILY_BATTLE_STAGE_DATA>(PLAYMODE.DAILY_BATTLE, stage)
{
    public override string Name => $"{Utility.Fill(Text.Strings(SM_DailyLevel), Row.Level)} {base.Name}";

    /// <summary>The side alone, because the name of the stage tells the era.</summary>
    public override string BattleTitle => Utility.GetSideText(sideType, 0, is_check_setting: true);

    /// <summary>
    /// Ships of the later era fly in the squads of their campaign. Those of the first one have squads of their own here.
    /// </summary>
    public override int Era => Row.Era > Eras.Classic ? Row.Era : base.Era;

    public override int OnlyEra => HasEras ? Row.Era : 0;

    public override bool Allows(SHIP_DATA ship) => base.Allows(ship) && (!HasEras || ship.Era_Type == Row.Era);
}
