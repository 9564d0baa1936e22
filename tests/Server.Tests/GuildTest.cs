using Vimra.Game;

namespace Vimra.Server.Tests;

/// <summary>Players with enough credits for a guild.</summary>
public abstract class GuildTest : ServerTest
{
    /// <summary>Logs in a player who can found a guild and give it much.</summary>
    protected void LogInRich()
    {
        Prepare(static context =>
        {
            context.Data.Level = 20;
            context.Give(RewardType.Money, 0, 200_000);
            context.Give(RewardType.GuildPoint, 0, 1000);
        });
        LogIn();
    }

    protected const string SeaGulls = "Sea Gulls";

    protected static readonly C2S_GuildJoin JoinSeaGulls = new() { Name = SeaGulls };

    protected S2C_GuildData Guild() => Ask<S2C_GuildData>(new C2S_GuildData());

    protected void Found(SideType side, string name = SeaGulls, GuildJoinType joinType = GuildJoinType.Immediate) =>
        AssertAccepted(
            new C2S_GuildCreate
            {
                Name = name,
                Side = side,
                JoinType = joinType,
            }
        );
}
