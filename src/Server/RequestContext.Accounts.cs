namespace Vimra.Server;

// The accounts of the other players of this machine.
sealed partial class RequestContext
{
    /// <summary>The account of a player of this machine; null for strangers.</summary>
    public Account? FindAccount(string? id) => string.IsNullOrEmpty(id) ? null : accounts.FindOrNull(id);

    /// <summary>The context of another account at the same time.</summary>
    public RequestContext Of(Account other) => new(accounts, other, Now);

    /// <summary>The context of the same account at another time.</summary>
    public RequestContext At(DateTime time) => new(accounts, Account, time);

    public IEnumerable<Account> Others() => accounts.All().Where(it => it != Account);

    /// <summary>Stores what has changed in another player's account.</summary>
    public void Keep(Account other) => accounts.Keep(other);
}
