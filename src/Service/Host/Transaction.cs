using SQLite;

namespace MORV.Service;

/// <summary>The service's whole state for the length of one request: any of its players, and the tables that they share.</summary>
internal sealed class Transaction(Players players, SQLiteConnection database)
{
    private readonly Dictionary<PlayerState, Call> m_open = [];
    private World? m_world;
    private GuildRepository? m_guilds;

    public ServiceOptions Options => players.Options;
    public Accounts Accounts => players.Accounts;
    public TemplateCatalogue Catalogue => players.Catalogue;
    public SQLiteConnection Database => database;

    /// <summary>The inhabitants. They come into being when they are first asked for.</summary>
    public World World => m_world ??= new(this);

    /// <summary>All guilds, as they were when they were last looked at. <see cref="GuildSimulation.BringUpToDate"/> brings them up to now.</summary>
    public GuildRepository Guilds => m_guilds ??= new(this);

    /// <inheritdoc cref="SaveStore.RowsWritten"/>
    public int RowsWritten => players.Store.RowsWritten;

    /// <summary>Stands still.</summary>
    public DateTime UtcNow { get; } = players.Options.Clock.UtcNow;

    /// <summary>Whether the player has ever loaded their data.</summary>
    public bool IsSetUp(Account account) => players.StateOf(account).Exists;

    /// <summary>The same by the id of their handle; false for an inhabitant.</summary>
    public bool HasPlayed(string playerID) => Accounts.FindByPlayerID(playerID) is { } account && IsSetUp(account);

    /// <summary>For who is about to look into the handles: afterwards the inhabitants have theirs.</summary>
    public void MakeWorld() => _ = World;

    /// <summary>The player's state, to read or to change; the same one each time that it is asked for.</summary>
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

    /// <returns>Null: no real player has that handle, or they have never played.</returns>
    public Call? FindPlayer(string? playerID) =>
        Accounts.FindByPlayerID(playerID) is { } account && IsSetUp(account) ? Open(account) : null;

    /// <summary>The account goes, and with it all that any area holds of the player.</summary>
    public void DeletePlayer(Account account)
    {
        WipePlayer(account);
        Accounts.Delete(account);
    }

    /// <summary>Only the account and its handle stay: the next load begins a new game. What was done to the state in here is forgotten.</summary>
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

    /// <summary>The last thing that is done to players in it.</summary>
    public void StorePlayers()
    {
        m_guilds?.Store();
        foreach (var (state, call) in m_open)
            state.Store(database, call.Session, Options.ChecksUntouchedContainers);
        m_open.Clear();
    }
}
