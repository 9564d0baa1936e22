namespace Vimra.Game;

// The parts of a ship's figures. The stage sets them once, adds them up in the ship's data, and the display lists them.
public partial class Player
{
    // From the ship's own row.
    public float power_ship;
    public float hp_ship;
    public float shield_ship;
    public float vimra_ship;

    // From its level.
    public float power_level;
    public float hp_level;
    public float shield_level;
    public float vimra_level;

    // From its parts.
    public float power_parts;
    public float hp_parts;
    public float shield_parts;
    public float vimra_parts;

    // From the growth of all ships of its side.
    public float power_total_ap;
    public float hp_total_ap;
    public float shield_total_ap;

    // From the account's portrait.
    public float power_thumbnail_bonus;
    public float hp_thumbnail_bonus;
    public float vimra_thumbnail_bonus;
    public float movespeed_thumbnail_bonus;

    /// <summary>Stays 0: no portrait strengthens shields.</summary>
    public float shild_thumbnail_bonus;

    // From the ship's paint.
    public float power_decal_bonus;
    public float hp_decal_bonus;
    public float shield_decal_bonus;
    public float vimra_decal_bonus;
    public float movespeed_decal_bonus;

    // What the ship brings itself. Bonuses in percent are percent of this.
    internal float OwnPower => power_ship + power_level + power_parts;

    internal float OwnHp => hp_ship + hp_level + hp_parts;

    internal float OwnShield => shield_ship + shield_level + shield_parts;

    internal float OwnVimra => vimra_ship + vimra_level + vimra_parts;
}
