using SQLite;

namespace MORV.Service;

/// <summary>What the code of a call works with: the player, their session, and the changes that are sent with the response.</summary>
public sealed partial class Call
{
    private PlayerChanges? m_changes;

    internal Call(Transaction transaction, Account account, GameSession session)
    {
        Transaction = transaction;
        Account = account;
        Session = session;
    }

    /// <summary>Created for this call from the stored containers. At the end, its state is stored.</summary>
    public GameSession Session { get; }

    /// <summary>
    /// Each change is applied to the session at once, and its events count for goals and tiered spenders. The changes are added to the
    /// response when the call's method has returned.
    /// </summary>
    public PlayerChanges Changes => m_changes ??=
        UnclaimedRewards.Watch(this, SpendPointCounter.StartCounting(ServiceGoalSystemState.StartCounting(new(Session))));

    /// <summary>The tables that players share. Changes to them are stored together with those of the players, or not at all.</summary>
    public SQLiteConnection Database => Transaction.Database;

    /// <summary>The id of the player's handle.</summary>
    public string PlayerID => Session.Identity.PlayerHandleID;

    /// <summary>The time of the call, which doesn't change while it runs.</summary>
    public DateTime UtcNow => Session.UtcNow;

    /// <summary>Whether the service was started with the developer switch.</summary>
    public bool IsDeveloper => Transaction.Options.Developer;

    public RNGContainer RNG => Session.RNG;

    internal Transaction Transaction { get; }

    internal Account Account { get; }

    /// <summary>
    /// Opens another real player, to read or change their state in the same transaction. Their game learns of changes only with its next
    /// full load. So put what they should get while they play into a table, from which one of their own calls fetches it.
    /// </summary>
    /// <returns>Null if no real player has that handle, or they have never played.</returns>
    public Call? FindPlayer(string? playerID) => Transaction.FindPlayer(playerID);

    /// <summary>Runs a call or a poll function, with changes of its own.</summary>
    /// <exception cref="Refusal">Also thrown if the method returns a response that refuses.</exception>
    internal object? Run(Handler handler, object? request)
    {
        Refusal.Unless(handler.RequestType?.IsInstanceOfType(request) ?? true, PlayerDataResponseStatus.InvalidRequest);
        m_changes = null;

        // Regenerated currencies can be spent now, but only this kind of response can tell the client about them.
        if (handler.CarriesModifications)
            Changes.RefreshRegenerating();
        var answer = handler.Invoke(this, request);
        if (answer is IRefusable { RefusedWith: { } code })
            throw new Refusal(code);
        AddChangesTo(answer);
        return answer;
    }

    /// <summary>Adds the changes to the response.</summary>
    /// <exception cref="InvalidOperationException">The response can't contain one of the changes, so the client wouldn't learn of it.</exception>
    internal void AddChangesTo(object? answer)
    {
        (answer as IHasServerTime)?.ServerTime = UtcNow.ToUnixMS();
        if (m_changes?.CopyTo(answer) is [_, ..] untold)
            throw new InvalidOperationException($"The answer {answer?.GetType().Name ?? "void"} has no field for {string.Join(", ", untold)}.");
    }
}
