using System.Runtime.Versioning;

namespace MORV.Tests;

public sealed class SaveManagerTests
{
    [Fact]
    public void The_last_three_days_of_play_have_a_backup_each_and_the_newest_valid_one_is_offered()
    {
        using var rig = new ServiceRig(adjust: options => options with { MakesBackups = true });
        var player = rig.NewPlayer();

        // Twice on one day, and once with a clock that is a year ahead.
        foreach (var days in new[] { 0, 1, 365, -360, 0.1, 3 })
        {
            rig.Clock.Advance(TimeSpan.FromDays(days));
            rig.Arrange(player, Purchase.Afford(1));
            rig.Restart();
        }

        var folder = Path.Combine(rig.Folder, "service");
        var copies = Directory.GetFiles(Path.Combine(folder, SaveBackups.FOLDER)).Order().ToList();
        Assert.Equal(["2031-01-02_1200", "2030-01-07_1424", "2030-01-10_1424"], copies.Select(file => Path.GetFileName(file)[7..^3]));
        File.WriteAllBytes(copies[2], File.ReadAllBytes(copies[2])[..9000]);
        Assert.Equal(copies[1], new SaveBackups(folder).FindNewestGood()?.File);
    }

    [Fact]
    public void The_save_is_closed_even_if_the_temporary_files_were_deleted_during_the_game()
    {
        using var rig = new ServiceRig(adjust: options => options with { IsPrivate = true });
        var journal = Path.Combine(rig.Folder, "service", $"{SaveStore.FILE_NAME}-wal");
        Assert.True(File.Exists(journal));
        Directory.Delete(Path.GetDirectoryName(ServiceAddress.SocketFileOf(new(rig.Address)))!, recursive: true);

        rig.Stop();

        Assert.False(File.Exists(journal));
    }

    [Fact]
    public void A_save_of_the_first_release_is_assigned_to_the_new_device_id_in_its_folder_and_to_no_other_installation()
    {
        const string own = "the new id in this very folder", other = "the id of a second installation";
        using var rig = ServiceRig.OnOldSave("first-release");
        File.WriteAllText(Path.Combine(rig.Folder, SaveReport.DEVICE_ID_FILE), own);

        foreach (var (action, device) in new[] { (SaveReport.CHECK, other), (SaveReport.BEGIN_ANEW, own), (SaveReport.CHECK, other) })
            Ask(rig, action, device);

        Assert.Equal(("1000002", "1000001"), (new WirePlayer(rig, other).ContactID, new WirePlayer(rig, own).ContactID));
    }

    [Fact]
    public void If_the_owner_of_a_save_is_unknown_a_new_device_id_does_not_start_a_new_game()
    {
        const string own = "the new id in this very folder";
        using var rig = ServiceRig.OnOldSave("first-release");
        File.WriteAllText(Path.Combine(rig.Folder, SaveReport.DEVICE_ID_FILE), own);
        rig.Query(database => database.Execute("UPDATE own_device SET DeviceHash = '?'"));

        Assert.Equal(SaveFault.Missing, Ask(rig, SaveReport.CHECK, own));
    }

    [Fact]
    public void While_a_lost_store_has_backups_no_new_game_can_start_before_its_owner_has_chosen()
    {
        using var rig = new ServiceRig(adjust: options => options with { MakesBackups = true });
        var owner = rig.NewPlayer();
        var guest = rig.NewPlayer();
        File.WriteAllText(Path.Combine(rig.Folder, SaveReport.DEVICE_ID_FILE), owner.DeviceID);
        rig.Restart(() => File.Delete(Path.Combine(rig.Folder, "service", SaveStore.FILE_NAME)));

        Assert.Equal(SaveFault.OwnerMustChoose, Ask(rig, SaveReport.CHECK, guest.DeviceID));
        Assert.Equal(SaveFault.OwnerMustChoose, Ask(rig, SaveReport.BEGIN_ANEW, guest.DeviceID));
        Assert.Contains($"{SaveFault.Missing}", $"{guest.Rest(AUTH_SERVICE, "loginV2", ("deviceId", guest.DeviceID), ("authenticator", "ANONYMOUS"))}");

        Assert.Equal(SaveFault.Missing, Ask(rig, SaveReport.CHECK, owner.DeviceID));
        Assert.Equal(SaveFault.None, Ask(rig, SaveReport.RESTORE, owner.DeviceID));
        Assert.Equal(guest.ContactID, new WirePlayer(rig, guest.DeviceID).ContactID);
        Assert.Equal(2, LettersOfApology(rig));
    }

    [Theory]
    [InlineData("CREATE VIEW odd AS SELECT 1")]
    [InlineData("CREATE TABLE odd (Number CHECK (Number > 0))")]
    [InlineData("CREATE TABLE odd (Number, Twice AS (Number * 2))")]
    [InlineData("CREATE INDEX odd ON devices (Row) WHERE Row > 0")]
    [InlineData("CREATE INDEX odd ON devices (DeviceHash LIKE DeviceHash)")]
    [InlineData("CREATE VIRTUAL TABLE odd USING rtree(Number, Low, High)")]
    [InlineData("CREATE VIEW odd AS SELECT 1 --)", "UPDATE sqlite_master SET type = 'VIEW' WHERE name = 'odd'")]
    public void A_store_that_can_make_the_game_compute_for_ever_counts_as_damaged(string addition, string disguise = "")
    {
        using var rig = new ServiceRig();
        rig.NewPlayer();
        rig.Restart(() =>
        {
            using var database = new SQLite.SQLiteConnection(Path.Combine(rig.Folder, "service", SaveStore.FILE_NAME));
            database.Execute(addition);
            if (disguise.Length == 0)
                return;
            database.Execute("PRAGMA writable_schema = ON");
            database.Execute(disguise);
        });

        Assert.Equal(SaveFault.OwnerMustChoose, Ask(rig, SaveReport.CHECK, "the id of some installation"));
    }

    [Fact]
    public void A_save_that_is_put_into_the_folder_during_the_game_cannot_lead_to_other_files()
    {
        using var rig = new ServiceRig();
        var owner = rig.NewPlayer();
        File.WriteAllText(Path.Combine(rig.Folder, SaveReport.DEVICE_ID_FILE), owner.DeviceID);
        var store = Path.Combine(rig.Folder, "service", SaveStore.FILE_NAME);
        rig.Restart(() => File.Move(store, $"{store}.good"));
        Assert.Equal(SaveFault.Missing, Ask(rig, SaveReport.CHECK, owner.DeviceID, hasPlayed: true));

        // The game asks for a save of the player's own, which somebody may have sent them.
        var precious = Path.Combine(rig.Folder, "precious");
        File.WriteAllText(precious, "diary");
        var link = Path.ChangeExtension(store, ".commits");
        File.Delete(link);
        File.CreateSymbolicLink(link, precious);
        File.Move($"{store}.good", store, overwrite: true);

        foreach (var wish in new[] { SaveReport.CHECK, SaveReport.BEGIN_ANEW, SaveReport.RESTORE })
            Assert.Equal(SaveFault.Damaged, Ask(rig, wish, owner.DeviceID));
        Assert.Equal("diary", File.ReadAllText(precious));

        File.Delete(link);
        Assert.Equal(SaveFault.None, Ask(rig, SaveReport.CHECK, owner.DeviceID));
    }

    [Theory]
    [InlineData(0b111_101_101)]
    [InlineData(0b111_111_111)]
    [UnsupportedOSPlatform("windows")]
    public void Only_the_owner_may_enter_the_folder_of_a_save_even_one_that_was_open_before(int open)
    {
        const UnixFileMode closed = (UnixFileMode)0b111_000_000;
        using var rig = new ServiceRig();
        var folder = new DirectoryInfo(Path.Combine(rig.Folder, "service"));
        Assert.Equal(closed, folder.UnixFileMode);

        rig.Restart(() => folder.UnixFileMode = (UnixFileMode)open);

        folder.Refresh();
        Assert.Equal(closed, folder.UnixFileMode);
    }

    [Fact]
    public void After_a_new_game_no_account_number_of_the_lost_store_is_reused()
    {
        using var rig = new ServiceRig();
        var owner = rig.NewPlayer();
        var guest = rig.NewPlayer();
        File.WriteAllText(Path.Combine(rig.Folder, SaveReport.DEVICE_ID_FILE), owner.DeviceID);
        rig.Restart(() => File.WriteAllText(Path.Combine(rig.Folder, "service", SaveStore.FILE_NAME), "garbage, and more than a few letters of it"));

        Assert.Equal(SaveFault.None, Ask(rig, SaveReport.BEGIN_ANEW, owner.DeviceID));

        Assert.DoesNotContain(new WirePlayer(rig, guest.DeviceID).ContactID, new[] { owner.ContactID, guest.ContactID });
    }

    [Fact]
    public void The_backups_of_another_store_are_kept()
    {
        using var rig = new ServiceRig(adjust: options => options with { MakesBackups = true });
        rig.NewPlayer();
        rig.Stop();
        var folder = Path.Combine(rig.Folder, "service", SaveBackups.FOLDER);
        var first = Assert.Single(Directory.GetFiles(folder));

        // Somebody replaces the store by one of their own.
        using (var other = new ServiceRig())
        {
            other.NewPlayer();
            other.Stop();
            File.Copy(Path.Combine(other.Folder, "service", SaveStore.FILE_NAME), Path.Combine(rig.Folder, "service", SaveStore.FILE_NAME), overwrite: true);
        }
        foreach (var _ in new[] { 1, 2 })
        {
            rig.Restart();
            rig.NewPlayer();
            rig.Stop();
        }

        Assert.Equal([first[^23..^19], "0003"], Directory.GetFiles(folder).Order().Select(file => file[^23..^19]));
    }

    [Theory]
    [InlineData(false, 0)]
    [InlineData(true, 1)]
    public void Players_are_told_if_a_killed_game_has_lost_its_journal(bool isLost, int letters)
    {
        using var killed = new ServiceRig(adjust: options => options with { MakesBackups = true });
        killed.NewPlayer();
        killed.Restart();
        killed.NewPlayer();

        using var next = new ServiceRig(adjust: options =>
        {
            Directory.CreateDirectory(options.DataFolder);
            foreach (var file in Directory.GetFiles(Path.Combine(killed.Folder, "service"), "Service.*"))
            {
                if (Path.GetExtension(file) != ".lock" && !(isLost && file.EndsWith("-wal")))
                    File.Copy(file, Path.Combine(options.DataFolder, Path.GetFileName(file)));
            }
            return options;
        });

        Assert.Equal(letters, LettersOfApology(next));
    }

    [Fact]
    public async Task A_login_does_not_block_a_check_of_the_save_that_begins_meanwhile()
    {
        var time = new WatchedTime();
        var rig = new ServiceRig(adjust: options => options with { Clock = new(time) });
        var player = rig.NewPlayer();
        var check = Task.CompletedTask;

        // A transaction asks for the time when it begins.
        time.OnNextRead = () =>
        {
            check = Task.Run(() => Ask(rig, SaveReport.CHECK, player.DeviceID));
            check.Wait(TimeSpan.FromSeconds(0.5));
        };
        var login = Task.Run(() => player.Rest(AUTH_SERVICE, "loginV2", ("deviceId", player.DeviceID), ("authenticator", "ANONYMOUS")));

        await login.WaitAsync(TimeSpan.FromSeconds(20));
        await check.WaitAsync(TimeSpan.FromSeconds(20));
        rig.Dispose(); // not after a failure, because this would wait for the blocked calls
    }

    [Theory]
    [InlineData(5_000_000, "application/x-www-form-urlencoded")]
    [InlineData(10, "multipart/form-data")]
    [InlineData(10, "multipart/form-data; boundary=never")]
    public void An_unreadable_form_is_rejected(int length, string type)
    {
        using var rig = new ServiceRig();
        var form = new StringContent($"a_data={new string('x', length)}", System.Net.Http.Headers.MediaTypeHeaderValue.Parse(type));

        Assert.Contains("the form can't be read", Post(rig, $"MORV/v1/{Purchase.API}/{Purchase.CALL}", form));
    }

    private static int LettersOfApology(ServiceRig rig) => rig.Query(database =>
        database.ExecuteScalar<int>("SELECT COUNT(*) FROM mail WHERE LetterTID = ?", tid.Of("mail/we-were-closed")));

    private static SaveFault Ask(ServiceRig rig, string action, string device, bool hasPlayed = false)
    {
        var form = new FormUrlEncodedContent([new(SaveReport.DEVICE_ID_FIELD, device), new(SaveReport.HAS_PLAYED_FIELD, $"{hasPlayed}")]);
        return SerializerBridge.FromJson<SaveReport>(Post(rig, $"{SaveReport.ROUTE}/{action}", form))!.Fault;
    }

    private static string Post(ServiceRig rig, string route, HttpContent form)
    {
        using var web = new HttpClient(new SocketsHttpHandler { UseProxy = false });
        using var response = web.Send(new(HttpMethod.Post, $"{rig.Address}/{route}") { Content = form }).EnsureSuccessStatusCode();
        return new StreamReader(response.Content.ReadAsStream()).ReadToEnd();
    }

    private sealed class WatchedTime : TimeProvider
    {
        private Action? m_onNextRead;

        public Action? OnNextRead { set => m_onNextRead = value; }

        public override DateTimeOffset GetUtcNow()
        {
            Interlocked.Exchange(ref m_onNextRead, null)?.Invoke();
            return ServiceRig.Start;
        }
    }
}
