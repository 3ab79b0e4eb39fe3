namespace MORV.Tests;

/// <summary>The real service with the real content, in this process and on a real port. Its clock stands still until a test moves it.</summary>
public sealed class ServiceRig : IDisposable
{
    public static readonly DateTime Start = new(2030, 1, 1, 12, 0, 0, DateTimeKind.Utc);

    /// <summary>Containers with what a lesson has arranged for later. The client never uses them, so they aren't compared.</summary>
    private static readonly Type[] sm_ofTheService = [typeof(ForcedDieRollSaveData), typeof(LootBoxSaveData), typeof(ArrangedTutorialsSaveData)];

    private static readonly string[] sm_tablesWithBallast = ["containers", "own_device"];

    /// <summary>A restarted service needs the same key, and creating one takes time.</summary>
    private static readonly string sm_privateKey = ServiceSignature.NewPrivateKey();

    private readonly DirectoryInfo m_folder = Directory.CreateTempSubdirectory("morv-");
    private readonly ServiceOptions m_options;
    private GameService? m_service;

    /// <param name="seed">The same seed and the same calls lead to the same random results.</param>
    /// <param name="content">Null for the game's own content.</param>
    /// <param name="adjust">Makes the last changes to the options before the service starts.</param>
    public ServiceRig(
        int seed = 1, bool developer = true, ContentLibrary? content = null, Func<ServiceOptions, ServiceOptions>? adjust = null)
    {
        m_options = new(content ?? TestContent.Library, Path.Combine(Folder, "service"))
        {
            Seed = seed,
            Developer = developer,
            ChecksUntouchedContainers = true,
            MakesBackups = false,
            Clock = ServiceClock.StoppedAt(Start),
            PrivateKey = sm_privateKey,
        };
        m_options = adjust?.Invoke(m_options) ?? m_options;
        m_service = new(m_options);
        Address = m_service.Address;
    }

    /// <summary>The data folder of game and service. It is deleted with the rig.</summary>
    public string Folder => m_folder.FullName;

    public string Address { get; }

    public ServiceClock Clock => m_options.Clock;

    public ContentLibrary Content => m_options.Content;

    private GameService Service => m_service ?? throw new InvalidOperationException("The service is stopped.");

    /// <summary>Creates a service for benchmarks, as the game runs it: warmed up, and without any comparison of containers.</summary>
    public static ServiceRig Unchecked(int seed = 1)
    {
        var rig = new ServiceRig(seed, adjust: options => options with { ChecksUntouchedContainers = false });
        rig.WarmUp();
        return rig;
    }

    /// <summary>What the game's own service does after each start.</summary>
    public void WarmUp() => Service.WarmUp();

    /// <summary>Creates a service on a copy of a released game's data folder.</summary>
    public static ServiceRig OnOldSave(string release) => new(adjust: options =>
    {
        var fixture = Path.Combine(Repository.Root, "tests/Service/Saves/fixtures", release);
        Directory.CreateDirectory(options.DataFolder);
        foreach (var file in Directory.GetFiles(fixture, "*", SearchOption.AllDirectories))
            File.Copy(file, Path.Combine(options.DataFolder, "..", Path.GetRelativePath(fixture, file)));
        return options;
    });

    /// <summary>Creates a player who is logged in and has loaded the player data.</summary>
    public WirePlayer NewPlayer()
    {
        var player = new WirePlayer(this);
        player.Load();
        return player;
    }

    /// <summary>Changes a player's state on the service, as a call would, and lets the player load it.</summary>
    public void Arrange(WirePlayer player, Action<Call> change)
    {
        Arrange(player.ContactID, change);
        player.Load();
    }

    public void Arrange(string contactID, Action<Call> change) => Service.Transact(contactID, call =>
    {
        change(call);
        return true;
    });

    /// <summary>Changes the seed for battles, as if the player had entered a fight elsewhere meanwhile.</summary>
    public void DrawAnotherSeed(WirePlayer player)
    {
        Arrange(player.ContactID, call => call.Changes.NewCombatSeed());
        player.Session.TeamsSaveData.UpdateTeams(new() { Seed = Look(player.ContactID, session => session.GetCombatSeed()) });
    }

    /// <summary>Looks at a player's state on the service.</summary>
    public T Look<T>(string contactID, Func<GameSession, T> look) => Service.Transact(contactID, call => look(call.Session));

    /// <summary>Fails unless this copy of the player equals the service's, container by container.</summary>
    public void AssertInStep(string contactID, GameSession copy)
    {
        if (!m_options.ChecksUntouchedContainers)
            return;

        var own = Written(copy);
        var theirs = Look(contactID, Written);
        foreach (var kind in own.Keys.Union(theirs.Keys).Except(sm_ofTheService))
        {
            // One side may lack an empty container, because a session adds it only when it is first used.
            var empty = SerializerBridge.ToJson(Activator.CreateInstance(kind));
            var expected = theirs.GetValueOrDefault(kind, empty);
            var actual = own.GetValueOrDefault(kind, empty);
            var from = Math.Max(expected.AsSpan().CommonPrefixLength(actual) - 150, 0);
            if (expected != actual)
                Assert.Fail($"{kind.Name} differs.\nservice: …{Excerpt(expected, from)}\nclient:  …{Excerpt(actual, from)}");
        }
    }

    /// <summary>Runs a query on the store's tables.</summary>
    public T Query<T>(Func<SQLite.SQLiteConnection, T> query) => Service.Store.Read(query);

    /// <summary>Returns everything in the store as text.</summary>
    public string AllRows() => Service.Store.Read(database => string.Join('\n',
        from table in database.QueryScalars<string>("SELECT name FROM sqlite_master WHERE type = 'table'")
        from column in database.GetTableInfo(table)
        from value in database.QueryScalars<string>($"SELECT quote(\"{column.Name}\") FROM \"{table}\"")
        select value));

    /// <summary>Adds a file to those that the service publishes. Data sheets take effect at the next start.</summary>
    public void Publish(string path, byte[] bytes)
    {
        var file = Path.Combine(m_options.DataFolder, ContentEndpoint.FOLDER, path);
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        File.WriteAllBytes(file, bytes);
    }

    /// <summary>Makes the database refuse any further row for a player or a device, as on a full disk.</summary>
    public void FillDisk() => Service.Store.Read(database =>
    {
        database.Execute("CREATE TABLE IF NOT EXISTS ballast (Bytes)");
        foreach (var table in sm_tablesWithBallast)
            database.Execute(
                $"CREATE TEMP TRIGGER fill_{table} AFTER INSERT ON {table} BEGIN INSERT INTO ballast VALUES (zeroblob(9e6)); END");
        return database.ExecuteScalar<int>("PRAGMA max_page_count = 1000");
    });

    public void FreeDisk() =>
        Service.Store.Read(database => sm_tablesWithBallast.Sum(table => database.Execute($"DROP TRIGGER fill_{table}")));

    public void Stop()
    {
        m_service?.Dispose();
        m_service = null;
    }

    /// <summary>Starts a new service at the same address, which knows only what is on the disk.</summary>
    /// <param name="meanwhile">Called while no service is running.</param>
    public void Restart(Action? meanwhile = null)
    {
        Stop();
        meanwhile?.Invoke();
        m_service = new(m_options with { Address = Address });
    }

    public void Dispose()
    {
        Stop();
        m_folder.Delete(recursive: true);
    }

    private static Dictionary<Type, string> Written(GameSession session) => session.AllSaveDatas.ToDictionary(
        data => data.GetType(), data => SerializerBridge.ToJson(data is GameBoardSaveData boards ? InFixedOrder(boards) : data));

    /// <summary>Returns a sorted copy. The client's boards are in the order in which it got their states.</summary>
    private static GameBoardSaveData InFixedOrder(GameBoardSaveData boards)
    {
        var copy = SerializerBridge.Copy(boards);
        copy.BoardStates.OrderBy(static state => state.BoardTID).ToList().ForEach(copy.AddBoardState);
        return copy;
    }

    private static string Excerpt(string json, int from) => json.Substring(from, Math.Min(400, json.Length - from));
}
