using Vimra.Game;

namespace Vimra.Server;

/// <summary>
/// Steps of the tutorial; some carry the request that the player made in them. What a guide has lent becomes the player's own here,
/// once.
/// </summary>
static class TutorialAnswers
{
    const string ShopGuide = "guide_shop";

    public static S2C_Tutorial Answer(C2S_Tutorial request, Visit visit)
    {
        var guide = Tables.dataTutorial.dic.GetValueOrDefault(request.ID);
        Refusal.Unless(guide is not null || request.ID == ScoutCrew.LessonEnd, Result.SE_TableMismatch);
        var reply = new S2C_Tutorial { TutoList = visit.Data.Tutorial };
        if (!string.IsNullOrEmpty(request.Protocol))
        {
            Refusal.Unless(request.Protocol != nameof(C2S_Tutorial), Result.SE_InvalidProtocol);
            visit.IsLesson =
                guide is { isFree: true }
                && !visit.Data.Tutorial.Contains(request.ID)
                && visit.Account.Lessons.Add(request.Protocol);
            object inner = Answers.Answer(request.Protocol, request.Json, visit);
            visit.IsLesson = false;
            // The reply inside this one tells of ships as they now are.
            Answers.After(visit);
            visit.TellTotals();
            (reply.Protocol, reply.Json) = (inner.GetType().Name, Json.Write(inner));
        }
        if (guide?.tutorialFile == ShopGuide)
            ShopAnswers.MailFirstCase(visit);
        visit.Data.Tutorial.Add(request.ID);
        return reply;
    }
}

sealed partial class Visit
{
    /// <summary>The player does it in a guide that pays for it.</summary>
    public bool IsLesson;
}

sealed partial class Account
{
    /// <summary>The requests that guides have paid for: no other guide pays for the same.</summary>
    public HashSet<string> Lessons = [];
}
