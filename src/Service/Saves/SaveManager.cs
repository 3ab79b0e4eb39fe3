namespace MORV.Service;

/// <summary>Opens the save, makes copies of it, and repairs it in the way that the player chooses.</summary>
/// <remarks>While the save can't be opened, each request tries again.</remarks>
internal sealed class SaveManager : IDisposable
{
    /// <summary>How many account numbers are reserved for each store that was set aside: more than any store ever had.</summary>
    private const int ACCOUNTS_PER_STORE = 1000;

    private static readonly LogSubSystem sm_log = LogSubSystem.Create(nameof(SaveManager));
    private static readonly TimeSpan sm_firstCopyAfter = TimeSpan.FromSeconds(30), sm_copyEvery = TimeSpan.FromMinutes(10);

    private readonly Lock m_lock = new();
    private readonly ServiceOptions m_options;
    private readonly TemplateCatalogue m_catalogue;
    private readonly SaveBackups m_copies;
    private readonly Timer? m_copyTimer;

    private SaveFolder? m_folder;
    private Players? m_players;
    private int m_rowsAtLastCopy;
    private bool m_isDisposed;

    public SaveManager(ServiceOptions options, TemplateCatalogue catalogue)
    {
        m_options = options;
        m_catalogue = catalogue;
        m_copies = new(options.DataFolder);
        Try(() => _ = Players);
        if (options.MakesBackups)
            m_copyTimer = new(_ => Try(BackUp), null, sm_firstCopyAfter, sm_copyEvery);
    }

    /// <exception cref="SaveFaultException">The save can't be opened.</exception>
    public Players Players
    {
        get
        {
            lock (m_lock)
                return m_players ??= Open();
        }
    }

    private DateTime UtcNow => m_options.Clock.UtcNow;

    /// <inheritdoc cref="SaveFaultException.FaultOf"/>
    public SaveFault FaultOf(Exception thrown) => SaveFaultException.FaultOf(thrown, m_options.DataFolder);

    /// <summary>Checks the save and reports its state. If it is lost and belongs to the calling game, first does what that game wants.</summary>
    /// <param name="wish">One of the wishes in <see cref="SaveReport"/>.</param>
    public SaveReport Answer(string wish, string deviceID, bool hasPlayed)
    {
        lock (m_lock)
        {
            var report = new SaveReport(Try(() => Check(deviceID, hasPlayed)));
            if (!report.IsLost || FindSpecialFile() is not null)
                return report;

            // The store must be closed, because the player may replace the file with one of their own.
            Close();
            var copy = m_copies.FindNewestGood();
            var mayDecide = OwnDevice.Is(deviceID, m_options.DataFolder);
            var fault = wish switch
            {
                SaveReport.RESTORE when mayDecide && copy is not null => Replace(() => m_folder!.Restore(copy.File, UtcNow), deviceID),
                SaveReport.BEGIN_ANEW when mayDecide => Replace(() => m_copies.MoveInto(m_folder!.SetStoreAside(UtcNow)), deviceID),
                _ => mayDecide ? report.Fault : SaveFault.OwnerMustChoose,
            };
            if (wish == SaveReport.RESTORE && fault == SaveFault.None)
                Try(() => NotifyPlayers(Players));
            return new(fault, fault == SaveFault.None ? null : copy?.Time);
        }
    }

    /// <summary>Makes a last copy, then closes the save.</summary>
    public void Dispose()
    {
        lock (m_lock)
        {
            m_copyTimer?.Dispose();
            BackUp();
            Close();
            m_folder?.Dispose();
            m_isDisposed = true;
        }
    }

    /// <summary>Looks as the game did at its start. The player may have been asked for another save since then, and somebody may have sent it.</summary>
    private string? FindSpecialFile() => PrivateFolder.FindSpecialFile(m_options.DataFolder);

    private Players Open()
    {
        ObjectDisposedException.ThrowIf(m_isDisposed, this);
        try
        {
            if (FindSpecialFile() is { } specialFile)
                throw new SaveFaultException(SaveFault.Damaged, $"{specialFile} is no ordinary file or folder.");
            m_folder ??= new(m_options.DataFolder);
            if (m_folder.HasOrphanedJournal)
                m_folder.SetStoreAside(UtcNow);
            var store = new SaveStore(m_options.DataFolder);
            try
            {
                return Open(store);
            }
            catch
            {
                store.Dispose();
                throw;
            }
        }
        catch (Exception thrown) when (thrown is not SaveFaultException)
        {
            throw new SaveFaultException(FileFaultOf(thrown), thrown.Message, thrown);
        }
    }

    private Players Open(SaveStore store)
    {
        var players = new Players(m_options, store, new(store, m_options.Clock, m_folder!.StoresSetAside * ACCOUNTS_PER_STORE), m_catalogue);

        // Otherwise the next login, from whatever device, would start a new game in place of the lost one.
        if (players.Accounts.IsEmpty && m_copies.Exist)
            throw new SaveFaultException(SaveFault.Missing, "The store is empty, but there are copies of it.");
        if (store.HasLostCommits)
        {
            sm_log.Warning("The journal was lost, and with it the latest changes.");
            NotifyPlayers(players);
        }
        m_rowsAtLastCopy = 0;
        return players;
    }

    private void Close()
    {
        m_players?.Store.Dispose();
        m_players = null;
    }

    /// <summary>Writes to the store and reads all players, so that problems show before the login and not during the game.</summary>
    private void Check(string deviceID, bool hasPlayed)
    {
        var players = Players;
        if (deviceID.Length == 0)
            throw new IOException("The game can't write its device's id.");
        if (OwnDevice.Is(deviceID, m_options.DataFolder))
            players.Store.Write(database => OwnDevice.RecordStart(database, players.Accounts, deviceID, hasPlayed));

        // This includes players from other installations, because only the owner of this folder can choose a copy for them.
        players.Transact(transaction => players.Accounts.All.Select(transaction.Open).ToList());
    }

    /// <summary>Sends all players a message that their latest progress was lost.</summary>
    private static void NotifyPlayers(Players players) => players.Transact(transaction =>
    {
        foreach (var account in players.Accounts.All)
            new Mailbox(transaction, account.PlayerID).NotifyProgressLost();
        return true;
    });

    private SaveFault Replace(Action replaceStore, string deviceID) => Try(() =>
    {
        replaceStore();
        Check(deviceID, hasPlayed: false);
    });

    private void BackUp()
    {
        lock (m_lock)
        {
            if (!m_options.MakesBackups || m_players?.Store is not { } store || store.RowsWritten == m_rowsAtLastCopy)
                return;
            var rows = store.RowsWritten;
            if (Try(() => m_copies.Make(store, UtcNow)) == SaveFault.None)
                m_rowsAtLastCopy = rows;
        }
    }

    private SaveFault Try(Action work)
    {
        try
        {
            work();
            return SaveFault.None;
        }
        catch (Exception thrown)
        {
            var fault = FileFaultOf(thrown);
            sm_log.Warning($"{fault} in {m_options.DataFolder}", thrown);
            return fault;
        }
    }

    /// <summary>In this class every file error concerns the save, and an exception that isn't a file's fault is a bug in the game.</summary>
    private SaveFault FileFaultOf(Exception thrown) =>
        thrown is IOException or UnauthorizedAccessException ? SaveFaultException.WhyUnwritable(m_options.DataFolder)
        : FaultOf(thrown) is not SaveFault.None and var fault ? fault
        : SaveFault.NotUnderstood;
}
