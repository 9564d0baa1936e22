namespace Vimra.Game;

// What a ship's figures in battle are made of.
public sealed partial class StageManager
{
    // What all ships of the side add to each one.
    public int total_power;
    public int total_hp;
    public int total_shield;
    public float rate_power;
    public float rate_hp;
    public float rate_shield;

    /// <summary>How much a ship has grown since its first level.</summary>
    [ToBuild]
    public void OtherShipAP(SHIP_DATA dataP, P_ShipData nData, out float hp, out float power, out float shild) =>
        hp = power = shild = 0;

    [ToBuild]
    public void SetPlayerShipData(Player setP, SHIP_DATA dataP, P_ShipData? nData) { }

    /// <summary>Makes its model ready.</summary>
    [ToBuild]
    public void SetPlayerShip(Player valuePlayer) { }
}
