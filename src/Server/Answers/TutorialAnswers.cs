using Vimra.Game;

namespace Vimra.Server;

/// <summary>
/// Steps of guides. Some carry the request that the player has made in them. A free guide pays for it, but only once for each
/// kind of request.
/// </summary>
static class TutorialAnswers
{
    const string ShopGuide = "guide_shop";

    public static S2C_Tutorial Answer(C2S_Tutorial request, RequestContext context)
    {
        var guide = Tables.dataTutorial.dic.GetValueOrDefault(request.ID);
        Refusal.Unless(guide is not null || request.ID == ScoutCrew.GuideErrandEnd, Result.SE_TableMismatch);
        var reply = new S2C_Tutorial { TutoList = context.Data.Tutorial };
        if (!string.IsNullOrEmpty(request.Protocol))
        {
            Refusal.Unless(request.Protocol != nameof(C2S_Tutorial), Result.SE_InvalidProtocol);
            context.IsInGuide =
                guide is { isFree: true }
                && !context.Data.Tutorial.Contains(request.ID)
                && !context.Account.Lessons.Contains(request.Protocol);
            if (context.IsInGuide)
                context.Account.Lessons.Add(request.Protocol);
            object inner = Answers.Answer(request.Protocol, request.Json, context);
            context.IsInGuide = false;
            // The inner reply is written here, so ships and totals must be up to date by now.
            Answers.After(context);
            context.UpdateTotals();
            reply.Protocol = inner.GetType().Name;
            reply.Json = Json.Write(inner);
        }
        if (guide?.tutorialFile == ShopGuide)
            ShopAnswers.MailFirstCase(context);
        context.Data.Tutorial.Add(request.ID);
        return reply;
    }
}

sealed partial class RequestContext
{
    /// <summary>Whether the request is made in a guide that pays for it.</summary>
    public bool IsInGuide;
}

sealed partial class Account
{
    /// <summary>
    /// The requests that guides have paid for: no other guide pays for the same. Accounts are stored with this older name.
    /// </summary>
    public HashSet<string> Lessons = [];
}
