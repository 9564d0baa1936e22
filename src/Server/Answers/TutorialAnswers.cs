using Vimra.Game;

namespace Vimra.Server;

/// <summary>Steps of the tutorial; some carry the request that the player made in them.</summary>
static class TutorialAnswers
{
    public static S2C_Tutorial Answer(C2S_Tutorial request, Visit visit)
    {
        var reply = new S2C_Tutorial { TutoList = visit.Data.Tutorial };
        if (!string.IsNullOrEmpty(request.Protocol))
        {
            Refusal.Unless(request.Protocol != nameof(C2S_Tutorial), Result.SE_InvalidProtocol);
            object inner = Answers.Answer(request.Protocol, request.Json, visit);
            (reply.Protocol, reply.Json) = (inner.GetType().Name, Json.Write(inner));
        }
        visit.Data.Tutorial.Add(request.ID);
        return reply;
    }
}
