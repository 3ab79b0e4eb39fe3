using SQLite;

namespace MORV.Service;

/// <summary>The service's entire state for the duration of a request: all players, and the tables that they share.</summary>
internal sealed class Transaction(Players players, SQLiteConnection database)
{
    private readonly Dictionary<PlayerState, Call> m_open = [];
    private World? m_world;
    private GuildRepository? m_guilds;

    public ServiceOptions Options => players.Options;
    public Accounts Accounts => players.Accounts;
    public TemplateCatalogue Catalogue => players.Catalogue;
    public SQLiteConnection Database => database;

    /// <summary>The inhabitants. They are created on first use.</summary>
    public World World => m_world ??= new(this);

    /// <summary>
    /// All guilds, as they were when somebody last looked at them. <see cref="GuildSimulation.BringUpToDate"/> brings them up to date.
    /// </summary>
    public GuildRepository Guilds => m_guilds ??= new(this);

    /// <inheritdoc cref="SaveStore.RowsWritten"/>
    public int RowsWritten => players.Store.RowsWritten;

    /// <summary>The time of the transaction, which doesn't change while it runs.</summary>
    public DateTime UtcNow { get; } = players.Options.Clock.UtcNow;

    /// <summary>Whether the player has ever loaded their data.</summary>
    public bool IsSetUp(Account account) => players.StateOf(account).Exists;

    /// <summary>Whether the player with this handle id has ever loaded their data. False for an inhabitant.</summary>
    public bool HasPlayed(string playerID) => Accounts.FindByPlayerID(playerID) is { } account && IsSetUp(account);

    /// <summary>Makes sure that the inhabitants have handles. Has to be called before looking for one.</summary>
    public void MakeWorld() => _ = World;

    /// <summary>Opens a player's state for reading and changing. Repeated calls return the same object.</summary>
    public Call Open(Account account)
    {
        var state = players.StateOf(account);
        if (m_open.TryGetValue(state, out var call))
            return call;

        var seed = Options.Seed is { } first ? unchecked(first + state.RandomizedCallCount * 1_000_003) : RNGHelpers.GetRNGSeed();
        var session = players.Catalogue.NewSession(account, state.Segments, UtcNow, seed);
        state.LoadInto(session);
        Guilds.ConnectSession(session);
        return m_open[state] = new(this, account, session);
    }

    /// <returns>Null if no real player has that handle, or they have never played.</returns>
    public Call? FindPlayer(string? playerID) =>
        Accounts.FindByPlayerID(playerID) is { } account && IsSetUp(account) ? Open(account) : null;

    /// <summary>Deletes an account, and everything that any area has stored about the player.</summary>
    public void DeletePlayer(Account account)
    {
        WipePlayer(account);
        Accounts.Delete(account);
    }

    /// <summary>Deletes all but the account and its handle: the next load starts a new game. Changes in this transaction are discarded.</summary>
    public void WipePlayer(Account account)
    {
        foreach (var area in typeof(SaveStore).Assembly.GetTypes().Where(type => type.IsClass && type.IsAssignableTo(typeof(IPlayerDataEraser))))
            ((IPlayerDataEraser)Activator.CreateInstance(area, nonPublic: true)!).Erase(this, account);
        m_open.Remove(players.StateOf(account));
        database.Execute("DELETE FROM containers WHERE Profile = ?", account.ProfileID);
        database.Execute("DELETE FROM players WHERE Profile = ?", account.ProfileID);
        new ResponseCache(database, account.ProfileID).Clear();
        AfterCommit(() => players.Forget(account));
    }

    /// <inheritdoc cref="SaveStore.AfterCommit"/>
    public void AfterCommit(Action action) => players.Store.AfterCommit(action);

    /// <summary>Stores all players that were opened. Called at the end of the transaction.</summary>
    public void StorePlayers()
    {
        m_guilds?.Store();
        foreach (var (state, call) in m_open)
            state.Store(database, call.Session, Options.ChecksUntouchedContainers);
        m_open.Clear();
    }
}
