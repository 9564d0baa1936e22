using System.Security.Cryptography;
using System.Text;
using System.Text.Json;
using Vimra.Engine;
using Vimra.Game;

namespace Vimra.Server;

/// <summary>
/// Handles requests one after the other: checks who sends them and whether they are new, and has them answered. Answers run on
/// the game's thread, which owns the tables. A reply is only sent after all changes are stored.
/// </summary>
sealed class RequestHandler(AccountStore accounts, LockedAccounts locked)
{
    public Func<DateTime> Clock { get; set; } = static () => Time.Utc;

    /// <summary>Whether the game's own pilots take part.</summary>
    public bool HasBots { get; set; }

    /// <summary>Whether all requests of players are refused, for test runs.</summary>
    public bool IsRefusing { get; set; }

    public async Task<ResponsePacket> Handle(string text)
    {
        await turn.WaitAsync();
        try
        {
            if (!Json.TryRead(text, out RequestPacket request))
                return Refuse(Result.SE_PacketError);
            var (reply, isRefused, session) = await OnGameThread(() => Answer(request));
            // Not on the game's thread, which would have to wait: reading the accounts again takes a while.
            if (isRefused)
                accounts.Undo();
            else
                accounts.Store();
            // A request that could not be stored is answered anew when it comes again.
            if (reply.Exception != ResponseException.Resend)
                session?.Remember(request, reply);
            return reply;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            accounts.Undo();
            return RefuseUnstored(error);
        }
        finally
        {
            turn.Release();
        }
    }

    /// <summary>Tells a client whether its account has been locked, or opened by another login.</summary>
    public async Task<PLATFORM_EVENTS> HandleHeartbeat(string text)
    {
        if (!Json.TryRead(text, out HEARTBEAT heartbeat))
            return new PLATFORM_EVENTS();
        return await OnGameThread(() => new PLATFORM_EVENTS { events = [.. EventsOf(heartbeat)] });
    }

    /// <summary>A login that lasts until the account's next one.</summary>
    sealed class Session(string account, string token)
    {
        public readonly string Account = account;

        public bool HasToken(string value) =>
            CryptographicOperations.FixedTimeEquals(secret, Encoding.UTF8.GetBytes(value));

        /// <summary>The number of the last request that was answered.</summary>
        public int Seq { get; private set; }

        /// <summary>The reply to the last request, if this is the same one; else null.</summary>
        public ResponsePacket? ReplyTo(RequestPacket request) =>
            request.Protocol == last?.Protocol && request.Body == last?.Body ? reply : null;

        public void Remember(RequestPacket request, ResponsePacket reply)
        {
            Seq = request.Seq;
            last = request;
            this.reply = reply;
        }

        readonly byte[] secret = Encoding.UTF8.GetBytes(token);
        RequestPacket? last;
        ResponsePacket? reply;
    }

    /// <summary>A reply, and what is done before it is sent.</summary>
    /// <param name="IsRefused">Whether all that the answer has changed is undone. Otherwise it is stored.</param>
    /// <param name="Session">The session that remembers the reply; null if none needs to.</param>
    readonly record struct Outcome(ResponsePacket Reply, bool IsRefused = false, Session? Session = null);

    // Requests wait here for those that came before.
    readonly SemaphoreSlim turn = new(1);

    // By account id.
    readonly Dictionary<string, Session> sessions = [];

    /// <summary>Runs something on the game's thread, between two frames.</summary>
    static Task<T> OnGameThread<T>(Func<T> work)
    {
        var done = new TaskCompletionSource<T>(TaskCreationOptions.RunContinuationsAsynchronously);
        World.Post(() =>
        {
            try
            {
                done.SetResult(work());
            }
            catch (Exception error)
            {
                done.SetException(error);
            }
        });
        return done.Task;
    }

    /// <summary>Answers a request, if it belongs to a session and is new there. A repeated one gets its first reply again.</summary>
    Outcome Answer(RequestPacket request)
    {
        // While the game still loads its tables, a new account would stay without ships for good.
        if (PLAY_DATA.ins is not { dataShip.dic.Count: > 0 })
            return new(Refuse(Result.SE_ServerOff));
        if (request.Protocol == nameof(C2S_Auth))
            return LogIn(request);
        if (SessionOf(request) is not { } session)
            return new(Refuse(Result.SE_TokenError, ResponseException.Relogin));
        if (locked.Has(session.Account))
            return new(Refuse(Result.SE_BlockedUser, ResponseException.Relogin));
        if (request.Seq > session.Seq)
        {
            RunPilots(isLogin: false);
            return Answer(request, session) with { Session = session };
        }
        // The request comes a second time because its reply got lost.
        var earlier = request.Seq == session.Seq ? session.ReplyTo(request) : null;
        return new(earlier ?? Refuse(Result.SE_PacketError));
    }

    /// <summary>Lets the game's own pilots act. Their errors must not disturb the player's request.</summary>
    void RunPilots(bool isLogin)
    {
        if (!HasBots)
            return;
        try
        {
            if (isLogin)
                Bots.CreateMissing(accounts, Clock());
            Bots.Live(accounts, Clock(), isLogin ? int.MaxValue : 1);
        }
        catch (Exception error)
        {
            Log.Error(error, "The pilots of the house");
            accounts.Undo();
        }
    }

    IEnumerable<PLATFORM_EVENT> EventsOf(HEARTBEAT heartbeat)
    {
        if (!sessions.TryGetValue(heartbeat.UserID, out var session))
            yield break;
        if (!session.HasToken(heartbeat.Token))
            yield return new PLATFORM_EVENT { category = PLATFORM_EVENT.UsedElsewhere };
        else if (locked.Has(session.Account))
            yield return new PLATFORM_EVENT
            {
                category = PLATFORM_EVENT.AccountState,
                data = Json.Write(new OBSERVER_DATA { code = (int)PlatformError.BANNED_MEMBER }),
            };
    }

    Session? SessionOf(RequestPacket request) =>
        sessions.TryGetValue(request.UserID ?? "", out var session) && session.HasToken(request.Token ?? "")
            ? session
            : null;

    Outcome LogIn(RequestPacket request) =>
        Guard(
            request,
            () =>
            {
                // The game was started twice. Once the player has closed the first one, the same login succeeds.
                if (!accounts.TryLock())
                    throw new Refusal(Result.SE_LockFailed, ResponseException.Resend);
                accounts.TurnBack(Clock());
                accounts.DeleteClosed(Clock()).ForEach(it => sessions.Remove(it));
                // Stored at once, as an error of the pilots undoes all that isn't.
                accounts.Store();
                RunPilots(isLogin: true);
                var login = (C2S_Auth)Answers.Read(request.Body, typeof(C2S_Auth));
                var account = accounts.LogIn(login, Clock());
                Refusal.Unless(!locked.Has(account.Data._id), Result.SE_BlockedUser);
                account.Data.LoginDate = Clock();
                accounts.Keep(account);
                string token = Convert.ToHexString(RandomNumberGenerator.GetBytes(32));
                sessions[account.Data._id] = new Session(account.Data._id, token);
                return Accept(
                    new S2C_Auth
                    {
                        Type = login.Type,
                        UserID = account.Data._id,
                        Token = token,
                    }
                );
            }
        );

    Outcome Answer(RequestPacket request, Session session) =>
        Guard(
            request,
            () =>
            {
                Refusal.Unless(!IsRefusing, Result.SE_SystemError);
                var context = new RequestContext(accounts, accounts.Find(session.Account), Clock());
                context.CatchUp();
                object reply = Answers.Answer(request.Protocol, request.Body, context);
                Answers.After(context);
                context.UpdateTotals();
                accounts.Keep(context.Account);
                var packet = Accept(reply, context.Parts);
                packet.Exception = context.FollowUp;
                return packet;
            }
        );

    /// <summary>Turns every error into a refusal, and has the changes undone.</summary>
    Outcome Guard(RequestPacket request, Func<ResponsePacket> answer)
    {
        try
        {
            var reply = answer();
            // Here and not while they are stored, because an error must still refuse the request.
            accounts.Serialize();
            return new(reply);
        }
        catch (Exception error)
        {
            return new(RefusalFor(error, request), IsRefused: true);
        }
    }

    static ResponsePacket RefusalFor(Exception error, RequestPacket request)
    {
        switch (error)
        {
            case Refusal refusal:
                return Refuse(refusal.Reason, refusal.FollowUp);
            // The second one comes from a list with null in the place of an id, which is then looked up.
            case JsonException or ArgumentNullException { ParamName: "key" }:
                return Refuse(Result.SE_PacketError);
            case IOException or UnauthorizedAccessException:
                return RefuseUnstored(error);
            default:
                Log.Error(error, $"The answer to {request.Protocol}");
                return Refuse(Result.SE_SystemError);
        }
    }

    static ResponsePacket Accept(object reply, OrderedDictionary<string, string?>? parts = null) =>
        new()
        {
            Result = nameof(Result.Success),
            Protocol = reply.GetType().Name,
            Body = Json.Write(reply),
            RenewalList = parts ?? [],
        };

    /// <summary>Refuses a request whose changes could not be stored. The client may send it again.</summary>
    static ResponsePacket RefuseUnstored(Exception error)
    {
        Log.Warning($"An account can't be stored: {error.Message}");
        return Refuse(Result.SE_DBError, ResponseException.Resend);
    }

    static ResponsePacket Refuse(Result reason, ResponseException followUp = ResponseException.None) =>
        new() { Result = reason.ToString(), Exception = followUp };
}
