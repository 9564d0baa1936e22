using Vimra.Engine;

namespace Vimra.Game;

/// <summary>
/// News about the player's membership in a guild. They are put into words only when they are told, as the player may change the
/// language until then.
/// </summary>
public sealed class GuildStateNews
{
    /// <summary>The key of the text.</summary>
    public string Key = "";
    public string GuildName = "";

    /// <summary>The text row of the player's new rank; 0 if the news are about the guild.</summary>
    public int Rank;

    public override string ToString() =>
        Utility.Fill(
            Text.Strings(Key),
            Rank > 0 ? Utility.GetString(Rank, PLAY_DATA.ins.strGuildMemberRank, isName: true) : GuildName
        );
}
