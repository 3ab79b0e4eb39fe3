using SQLite;

namespace MORV.Tests;

public sealed class SaveStoreTests : IDisposable
{
    private readonly DirectoryInfo m_folder = Directory.CreateTempSubdirectory("morv-");

    public void Dispose() => m_folder.Delete(recursive: true);

    [Fact]
    public void After_a_failed_commit_the_next_write_is_stored()
    {
        using (var store = new SaveStore(m_folder.FullName))
        {
            // A deferred key is checked only by the commit, so the commit itself fails, as on a full disk.
            store.Read(database => database.Execute("PRAGMA foreign_keys = ON"));
            store.Write(database => database.Execute(
                "CREATE TABLE notes (Number INTEGER PRIMARY KEY, After REFERENCES notes DEFERRABLE INITIALLY DEFERRED)"));
            Assert.ThrowsAny<SQLiteException>(() => store.Write(database => database.Execute("INSERT INTO notes VALUES (1, 99)")));

            store.Write(database => database.Execute("INSERT INTO notes VALUES (2, NULL)"));
        }

        using var again = new SaveStore(m_folder.FullName);
        Assert.Equal([2], again.Read(database => database.QueryScalars<int>("SELECT Number FROM notes")));
    }

    [Fact]
    public void An_old_store_gets_each_migration_step_once_and_either_all_or_none_of_them()
    {
        Action<SQLiteConnection> doubling = database =>
            Migrations.EditContainers(database, "Purse", purse => purse["gold"] = (int)purse["gold"]! * 2);
        Action<SQLiteConnection> failing = _ => throw new InvalidOperationException();
        using (var first = new SaveStore(m_folder.FullName, [failing]))
            first.Write(database => database.Insert(new ContainerRow { Name = "Purse", Json = """{"gold":1}""" }));

        Assert.Throws<InvalidOperationException>(() => new SaveStore(m_folder.FullName, [failing, doubling, failing]));
        new SaveStore(m_folder.FullName, [failing, doubling]).Dispose();

        using var last = new SaveStore(m_folder.FullName, [failing, doubling, doubling]);
        Assert.Equal("""{"gold":4}""", last.Read(database => database.Table<ContainerRow>().Single().Json));
    }

    [Theory]
    [InlineData(-1181372886, true)] // the lesson about the hub itself
    [InlineData(479903428, false)]
    public void Players_who_had_unlocked_the_whole_hub_keep_it(int lessonDone, bool isWhole)
    {
        using (var before = new SaveStore(m_folder.FullName, [.. Enumerable.Repeat<Action<SQLiteConnection>>(_ => { }, 4)]))
            before.Write(database => database.Insert(new ContainerRow { Name = "Tutorial", Json = $$"""{"m_completedTutorialIDs":[{{lessonDone}}]}""" }));

        using var now = new SaveStore(m_folder.FullName);
        Assert.Equal(isWhole, now.Read(database => database.Table<ContainerRow>().Single().Json).Contains("1282390018"));
    }

    /// <param name="level">Counted from 0.</param>
    [Theory]
    [InlineData(7, "[-1181372886]", "[-1181372886,1282390018]")]
    [InlineData(11, "[-1181372886,1282390018]", "[-1181372886,1282390018]")]
    [InlineData(6, "[-1181372886]", "[-1181372886]")]
    [InlineData(7, "[479903428]", "[479903428]")] // hasn't seen the hub
    public void Places_that_a_level_had_opened_stay_open(int level, string before, string after)
    {
        using (var old = new SaveStore(m_folder.FullName, [.. Enumerable.Repeat<Action<SQLiteConnection>>(_ => { }, 6)]))
        {
            old.Write(database =>
            {
                Insert("one", "User", $$$"""{"m_playerProgression":{"m_level":{{{level}}}}}""");
                Insert("one", "Tutorial", $$"""{"m_completedTutorialIDs":{{before}}}""");
                Insert("another", "Tutorial", """{"m_completedTutorialIDs":[-1181372886]}""");

                void Insert(string player, string name, string json) => database.Insert(new ContainerRow { Profile = player, Name = name, Json = json });
            });
        }

        using var now = new SaveStore(m_folder.FullName);
        Assert.Equal(
            [$$"""{"m_completedTutorialIDs":[-1181372886]}""", $$"""{"m_completedTutorialIDs":{{after}}}"""],
            now.Read(database => database.Table<ContainerRow>().Where(row => row.Name == "Tutorial").OrderBy(row => row.Profile).ToList()).Select(row => row.Json));
    }

    [Fact]
    public void A_store_of_a_newer_version_is_rejected_and_left_unchanged()
    {
        new SaveStore(m_folder.FullName, [_ => { }, _ => { }]).Dispose();
        var file = Path.Combine(m_folder.FullName, SaveStore.FILE_NAME);
        var before = File.ReadAllBytes(file);

        var refused = Assert.Throws<SaveFaultException>(() => new SaveStore(m_folder.FullName, [_ => { }]));
        Assert.Equal(SaveFault.FromNewerGame, refused.Fault);
        Assert.Equal(before, File.ReadAllBytes(file));
    }
}
