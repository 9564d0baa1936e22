using Vimra.Engine;

namespace Vimra.Game;

/// <summary>The colours that tell how rare a ship is: on its pips, its stars, and the frame of its tapes.</summary>
public static class ShipRarity
{
    /// <summary>The grade of the items that have the same colour: 2 for a normal ship, 3 for a rare, 4 for an epic one.</summary>
    public static int GradeOf(SHIP_DATA? ship) => FirstGrade + IndexOf(ship);

    public static Color ColorOf(SHIP_DATA ship) => Color.Named(looks[IndexOf(ship)].Colour);

    /// <summary>The picture of a star that the ship has earned.</summary>
    public static string StarOf(SHIP_DATA ship) => looks[IndexOf(ship)].Star;

    // The grade of items with the colour of a normal ship.
    const int FirstGrade = 2;

    // For a normal, a rare and an epic ship.
    static readonly (string Colour, string Star)[] looks = [("g2", "star-g2"), ("g3", "star-g3"), ("g4", "star-g4")];

    /// <summary>The place of the ship's look. A ship that isn't known counts as a normal one.</summary>
    static int IndexOf(SHIP_DATA? ship) => Math.Clamp((ship?.HiddenGrade ?? 1) - 1, 0, looks.Length - 1);
}
