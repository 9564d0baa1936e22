using Vimra.Campaign;

namespace Vimra.Packer;

/// <summary>The sounds that computed tables name: rows of SoundData.</summary>
static class SoundIds
{
    // Hits on ships of the player.
    public const int ShieldHit = 111,
        HullHit = 112;

    // Hits on enemies.
    public const int EnemyHullHit = 113,
        EnemyShieldHit = 118;

    public const int SmallExplosion = 121,
        MediumExplosion = 122,
        LargeExplosion = 123,
        BossExplosion = 124;

    // Engines of enemies. Machines sound like thistles.
    public const int ThistleEngine = 135,
        MothEngine = 136,
        BellEngine = 137,
        GlassEngine = 138;

    // Buffs and fields. The sparks go on until their buff ends, the hum as long as its field is there.
    public const int Sparks = 2003,
        FieldOpens = 2010,
        ShieldGrows = 2021,
        FieldHum = 2033;

    public const int Victory = 80021,
        Defeat = 80022;

    // The beginning of a line: somebody speaks, or calls from elsewhere.
    public const int Speech = 90051,
        Call = 90053;

    // The first rows of those below, for Solace and First Light. Vigil's follow those of Solace.
    const int FirstEngine = 131,
        FirstArrival = 141;

    /// <summary>The engine of the player's ships. Each side has one for each era.</summary>
    public static int EngineOf(Side side, Era era) => FirstEngine + 2 * (side - Side.Solace) + (era - Era.FirstLight);

    /// <summary>The sound of a ship that comes to help.</summary>
    public static int ArrivalOf(Side side) => FirstArrival + (side - Side.Solace);
}
