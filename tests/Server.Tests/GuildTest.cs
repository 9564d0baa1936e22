using Vimra.Game;

namespace Vimra.Server.Tests;

/// <summary>Players with enough credits for a guild.</summary>
public abstract class GuildTest : ServerTest
{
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

    protected void Found(SideType side, string name = "Sea Gulls") =>
        Assert.NotNull(Ask<S2C_GuildCreate>(new C2S_GuildCreate { Name = name, Side = side }));
}
