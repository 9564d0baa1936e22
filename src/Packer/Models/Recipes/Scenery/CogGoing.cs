namespace Vimra.Packer;

/// <summary>The wheel of <see cref="Cog"/> once the clock goes.</summary>
public sealed class CogGoing : Cog
{
    public override void Build(ShipBuilder ship)
    {
        using (ship.Turning("wheel", pivot: (0, 0, 0), axis: (0, 0, 1), Alike, seconds: 2.4))
            Wheel(ship);
        ship.Turned(Coat.Metal, at: (0, 0, 0), sides: 8, (Ahead: 9, Radius: 1), (8.6, 1.4), (-8.6, 1.4), (-9, 1));
    }
}
