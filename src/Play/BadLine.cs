using System.Text;
using System.Text.RegularExpressions;
using Vimra.Engine;
using Vimra.Game;

namespace Vimra.Play;

/// <summary>The way to the server, on which one request in a hundred gets lost and three are refused.</summary>
sealed partial class BadLine(Random luck)
{
    /// <summary>Whether replies wait until the line works again.</summary>
    public bool IsDead;

    /// <summary>Whether every request gets its reply, because the round is over. Only requests of battles are refused.</summary>
    public bool IsRepaired;

    /// <summary>Takes the place of <see cref="NetworkConnector.Post"/>.</summary>
    public IExchange Post(string url, byte[] request)
    {
        int percent = IsRepaired ? 100 : luck.Next(100);
        bool isLost = percent == 0;
        // Battles would leave the lobby.
        bool isRefused = percent is 1 or 2 or 3 || Battle().IsMatch(Encoding.UTF8.GetString(request));
        return new LateReply(isRefused ? null : Http.Post(url, request), isLost, () => !IsDead);
    }

    // The requests that begin a battle.
    [GeneratedRegex("StageStart|DailyBattleStart|ChallengeStart")]
    private static partial Regex Battle();

    /// <summary>A request whose reply comes when the line works, gets lost, or is a refusal.</summary>
    /// <param name="reply">Null if the server refuses.</param>
    sealed class LateReply(IExchange? reply, bool isLost, Func<bool> isDue) : IExchange
    {
        // Never in the frame of the request, whose sender isn't ready yet.
        readonly long asked = Time.Frame;
        public bool IsDone => Time.Frame > asked && isDue() && reply?.IsDone != false;
        public bool IsBroken => false;
        public bool IsGood => !isLost;
        public string Error => "";
        public string Text =>
            isLost ? "" : reply?.Text ?? Json.Write(new ResponsePacket { Result = nameof(Result.SE_SystemError) });

        public void Abort() { }
    }
}
