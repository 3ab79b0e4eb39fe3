using SQLite;

namespace MORV.Service;

/// <summary>What the code of one call works with: who asks, their session, and the changes that go into the answer.</summary>
public sealed partial class Call
{
    private PlayerChanges? m_changes;

    internal Call(Transaction transaction, Account account, GameSession session)
    {
        Transaction = transaction;
        Account = account;
        Session = session;
    }

    /// <summary>Made for this call from the stored containers. All that it holds at the end is stored.</summary>
    public GameSession Session { get; }

    /// <summary>
    /// Applies each change to the session at once, and has goals and tiered spenders count its events; the answer gets them when the call's
    /// method has returned.
    /// </summary>
    public PlayerChanges Changes => m_changes ??=
        UnclaimedRewards.Watch(this, SpendPointCounter.StartCounting(ServiceGoalSystemState.StartCounting(new(Session))));

    /// <summary>The tables that players share. What is written here is stored together with the players, or not at all.</summary>
    public SQLiteConnection Database => Transaction.Database;

    /// <summary>The id of the player's handle.</summary>
    public string PlayerID => Session.Identity.PlayerHandleID;

    /// <summary>Stands still during the call.</summary>
    public DateTime UtcNow => Session.UtcNow;

    /// <summary>The service's own, for the developer's calls that move it.</summary>
    public ServiceClock Clock => Transaction.Options.Clock;

    /// <summary>The service was started with the developer switch.</summary>
    public bool IsDeveloper => Transaction.Options.Developer;

    public RNGContainer RNG => Session.RNG;

    internal Transaction Transaction { get; }

    internal Account Account { get; }

    /// <summary>
    /// Another real player, to read or to change in the same transaction. Their game hears of a change only with its next
    /// full load: what they shall get while they play belongs into a table from which a call of their own fetches it.
    /// </summary>
    /// <returns>Null: no real player has that handle.</returns>
    public Call? FindPlayer(string? playerID) => Transaction.FindPlayer(playerID);

    /// <summary>Runs a call or a poll function, with changes of its own.</summary>
    /// <exception cref="Refusal">Also when the method returns an answer that refuses.</exception>
    internal object? Run(Handler handler, object? request)
    {
        Refusal.Unless(handler.RequestType?.IsInstanceOfType(request) ?? true, PlayerDataResponseStatus.InvalidRequest);
        m_changes = null;

        // What has grown back by now may be spent, and only such an answer can tell the client of it.
        if (handler.CarriesModifications)
            Changes.RefreshRegenerating();
        var answer = handler.Invoke(this, request);
        if (answer is IRefusable { RefusedWith: { } code })
            throw new Refusal(code);
        AddChangesTo(answer);
        return answer;
    }

    /// <summary>Puts the changes into the answer.</summary>
    /// <exception cref="InvalidOperationException">It has no place for one of them, which would be stored and never told.</exception>
    internal void AddChangesTo(object? answer)
    {
        (answer as IHasServerTime)?.ServerTime = UtcNow.ToUnixMS();
        if (m_changes?.CopyTo(answer) is [_, ..] untold)
            throw new InvalidOperationException($"A {answer?.GetType().Name ?? "void"} can't carry {string.Join(", ", untold)}.");
    }
}
