namespace MORV.Service;

/// <summary>All real players of the service. The only way to work with them is a <see cref="Transaction"/>.</summary>
internal sealed class Players(ServiceOptions options, SaveStore store, Accounts accounts, TemplateCatalogue catalogue)
{
    private readonly Dictionary<string, PlayerState> m_states = [];

    public ServiceOptions Options => options;
    public SaveStore Store => store;
    public Accounts Accounts => accounts;
    public TemplateCatalogue Catalogue => catalogue;

    /// <summary>Runs a transaction. When this returns, all changes to players and tables are on the disk; if it throws, none of them are.</summary>
    public T Transact<T>(Func<Transaction, T> work)
    {
        options.BeforeTransaction?.Invoke();
        return store.Write(database =>
        {
            var transaction = new Transaction(this, database);
            var result = work(transaction);
            transaction.StorePlayers();
            return result;
        });
    }

    public void Forget(Account account) => m_states.Remove(account.ProfileID);

    /// <summary>Only for use within a transaction.</summary>
    public PlayerState StateOf(Account account)
    {
        if (!m_states.TryGetValue(account.ProfileID, out var state))
            m_states[account.ProfileID] = state = new(store, account.ProfileID);
        return state;
    }
}
