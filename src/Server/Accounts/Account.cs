using Vimra.Game;

namespace Vimra.Server;

/// <summary>All that the server keeps of a player. A feature adds what it needs in a file of its own.</summary>
sealed partial class Account
{
    public P_UserData Data = new();
    public P_UserExtraData Extra = new();

    /// <summary>What the platform showed at the first login, hashed: later ones must show the same.</summary>
    public string Access = "";

    /// <summary>The game's day of the last request.</summary>
    public DateTime Day;

    /// <summary>The number of the last thing that got an id.</summary>
    public int LastID;

    public string NewID() => $"{++LastID}";
}
