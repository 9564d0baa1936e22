using Vimra.Game;

namespace Vimra.Server.Tests;

/// <summary>Requests that go straight to the server's answers, without a client, a session and a file.</summary>
public abstract class AnswerTest : ServerTest
{
    readonly AccountStore accounts;

    protected AnswerTest()
    {
        accounts = OpenAccounts();
        context = new RequestContext(accounts, accounts.LogIn(new C2S_Auth { UserID = "me" }, Now), Now);
        GuildAnswers.Found(context, "Sea Gulls", SideType.LightSide, GuildJoinType.Immediate);
        context.Data.Cash = 10_000;
    }

    /// <summary>The account of a player who leads a guild and has plenty of crystals.</summary>
    private protected RequestContext context;

    protected void BeginNextDay()
    {
        context = new RequestContext(accounts, context.Account, Now.AddDays(1));
        context.CatchUp();
    }

    /// <summary>Whether the server does what a request asks for. What it has changed before a refusal stays.</summary>
    protected bool Agrees(object request)
    {
        try
        {
            Answers.Answer(request.GetType().Name, Json.Write(request), context);
            return true;
        }
        catch (Refusal)
        {
            return false;
        }
    }
}
