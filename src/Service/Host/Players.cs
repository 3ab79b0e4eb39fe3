namespace MORV.Service;

/// <summary>All real players of the service, and the one way to work on them: a <see cref="Transaction"/>.</summary>
internal sealed class Players(ServiceOptions options, SaveStore store, Accounts accounts, TemplateCatalogue catalogue)
{
    private readonly Dictionary<string, PlayerState> m_states = [];

    public ServiceOptions Options => options;
    public SaveStore Store => store;
    public Accounts Accounts => accounts;
    public TemplateCatalogue Catalogue => catalogue;

    /// <summary>All that the work does to players and tables is on the disk when this returns; if it throws, none of it.</summary>
    public T Transact<T>(Func<Transaction, T> work) => store.Write(database =>
    {
        var transaction = new Transaction(this, database);
        var result = work(transaction);
        transaction.StorePlayers();
        return result;
    });

    public void Forget(Account account) => m_states.Remove(account.ProfileID);

    /// <summary>Within a transaction only.</summary>
    public PlayerState StateOf(Account account)
    {
        if (!m_states.TryGetValue(account.ProfileID, out var state))
            m_states[account.ProfileID] = state = new(store, account.ProfileID);
        return state;
    }
}
