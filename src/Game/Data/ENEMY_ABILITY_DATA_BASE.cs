namespace Vimra.Game;

/// <summary>The strength of enemies at one level. The stats of an enemy are multiplied by the ratio of two levels.</summary>
public abstract class ENEMY_ABILITY_DATA_BASE
{
    public int hp;
    public int shield;
    public int power;
    public int vimra_point;
    public int score_point;
    public int crash_power;
}
