/*
 * Builds the wall slabs, then the frame of the opening with its light and armour, then the control
 * room above. Sections are written for positive X, and pieces that span the gate end at X 0, where
 * the halves meet. DarkGate inherits this Build and changes only the palette, so an edit here
 * alters both gates.
 */
namespace Vimra.Packer;

/// <summary>The end wall of a hangar: a lit gate to space under a control room.</summary>
public class Gate : Room
{
    public override Palette Palette => WarmSteel;
    public override int Seed => 42;
    public override PanelStyle Panels =>
        new()
        {
            Length = 1.3f,
            Width = 0.8f,
            Windows = 0.05f,
        };

    public override void Build(ShipBuilder ship)
    {
        ship.Wing(Outline.Board, Coat.Second, (15.2, -0.5, 2, 0.6, 12), (15.6, 20, 2, 0.6, 14));
        ship.Wing(Outline.Board, Coat.Second, (0, 25.2, 2, 0.6, 14), (16, 25.2, 2, 0.6, 14));
        // Fills the corner along the leaning frame; its front and back are 0.1 inside those of the
        // slabs, so that overlapping faces do not coincide.
        ship.Wing(Outline.Board, Coat.Second, (12.8, 12.6, 1.9, 0.5, 4), (8.0, 19.6, 1.9, 0.5, 4));

        // The frame leans inwards at its upper corners.
        var frame = ship.Wing(
            Outline.Board,
            Coat.Hull,
            (10.2, -0.5, 1.4, -1.6, 1.8),
            (10.6, 12.0, 1.4, -1.6, 1.8, Edge),
            (7.0, 17.2, 1.4, -1.6, 1.8, Edge),
            (0, 17.6, 1.4, -1.6, 1.8)
        );
        // Heights on the frame: the light stops below the corner at Y 17.2, and the armour below
        // the bend at 12.0.
        ship.Strip(frame, along: (0.2, 16.6), around: (0.10, 0.14));
        ship.Armour(frame, along: (2.0, 11.0), around: (0.3, 0.42), lift: 0.3, coat: Coat.Accent);

        // The control room: a long window between two ledges.
        ship.Wing(Outline.Board, Coat.Hull, (0, 19.4, 0.8, -2.6, 0.5), (7.6, 19.4, 0.8, -1.8, 0.5));
        // The glass lies 0.6 to 0.9 behind the edges of both ledges.
        ship.Wing(Outline.Board, Coat.Glow, (0, 20.5, 0.8, -1.9, 1.4), (7.0, 20.5, 0.8, -1.2, 1.4));
        ship.Wing(Outline.Board, Coat.Hull, (0, 21.7, 0.8, -2.8, 0.7), (7.8, 21.7, 0.8, -2.0, 0.7));
        // Bars at X 0.5, 1.7 and on to 6.5, inside the window's end at 7.0. Their back at -2.3
        // stands out from the glass.
        for (int i = 0; i < 6; i++)
            ship.Wing(
                Outline.Board,
                Coat.Metal,
                (0.5 + 1.2 * i, 19.5, -1.0, -2.3, 0.12),
                (0.5 + 1.2 * i, 21.5, -1.0, -2.3, 0.12)
            );
    }
}
