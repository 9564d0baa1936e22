namespace Vimra.Game;

/// <summary>
/// The clips of a ship's model. The packer gives them to the models that it makes, so after a change of a name all models have to
/// be baked anew.
/// </summary>
public static class ShipClips
{
    public const string WingOpen = "WingOpen";
    public const string WingClose = "WingClose";

    /// <summary>Opens the wings in a hangar, where they have moved less far.</summary>
    public const string LobbyWingOpen = "LobbyWingOpen";

    /// <summary>Closes the wings in a hangar, but only a little.</summary>
    public const string LobbyWingClose = "LobbyWingClose";

    public const string GearDown = "LandinggearDown";
    public const string GearUp = "LandinggearUp";

    /// <summary>Lets the parts come from outside and join.</summary>
    public const string BuildUp = "BuildUp";

    /// <summary>Lets all parts fly off at once.</summary>
    public const string Broken = "Broken";

    /// <summary>Brings back the parts that have broken off.</summary>
    public const string Whole = "Whole";
}
