using Platform.Persistence;
using SQLite;

namespace MORV.Tests;

/// <summary>Everything that can happen to the folder of a player who has won some gold.</summary>
public sealed class SaveFaultTests : IDisposable
{
    private const string FIRST = "MessageBox/confirm", SECOND = "MessageBox/cancel";

    private readonly ServiceRig m_service = new(adjust: options => options with { MakesBackups = true });
    private readonly GameRig m_game;
    private readonly int m_goldAtFirst, m_goldWon;

    public SaveFaultTests()
    {
        m_game = new(service: m_service, logIn: false);
        m_game.Launch();
        m_goldAtFirst = Gold;
        m_game.Arrange(call => call.Changes.Give(Roster.GOLD, 7577));
        m_goldWon = Gold;
    }

    private int Gold => m_game.Session.GetBalance(Roster.GOLD);
    private string StoreFile => Path.Combine(m_service.Folder, "service", SaveStore.FILE_NAME);
    private string DeviceFile => Path.Combine(m_service.Folder, SaveReport.DEVICE_ID_FILE);

    public void Dispose()
    {
        m_game.Dispose();
        m_service.Dispose();
    }

    [Theory]
    [InlineData(null)]
    [InlineData("")]
    [InlineData("\u0001\u00ff a long row of bytes that mean nothing at all")]
    [InlineData("00000000-0000-0000-0000-000000000000-InstallID")]
    public void A_lost_or_damaged_device_id_costs_nothing(string? content)
    {
        BootAfter(() =>
        {
            File.Delete(DeviceFile);
            File.Delete(Path.Combine(m_service.Folder, "preferences.json"));
            if (content is not null)
                File.WriteAllText(DeviceFile, content);
        });

        Assert.Equal(m_goldWon, GoldAtTheStart());
    }

    [Theory]
    [InlineData("deleted", "missing")]
    [InlineData("emptied", "missing")]
    [InlineData("garbage", "damaged")]
    [InlineData("cut in half", "damaged")]
    [InlineData("last page cut", "damaged")]
    [InlineData("record cut", "damaged")]
    [InlineData("old record cut", "damaged")]
    [InlineData("record cut before an update", "damaged")]
    [InlineData("figure changed", "damaged")]
    public void A_lost_store_is_reported_and_its_newest_backup_offered(string harm, string told)
    {
        BootAfter(() => Harm(harm));

        Assert.Matches($"(?s){told}.*January 1, 2030", Message());
        UiDriver.Click(FIRST);

        Assert.Equal(m_goldWon, GoldAtTheStart());
        Assert.Single(SetAside(SaveStore.FILE_NAME));
    }

    [Fact]
    public void A_new_game_begins_only_after_two_confirmations_and_the_old_one_is_kept()
    {
        BootAfter(() => Harm("garbage"));
        var garbage = File.ReadAllBytes(StoreFile);
        Click(SECOND, SECOND);
        Assert.Equal(garbage, File.ReadAllBytes(StoreFile));

        Click(SECOND, FIRST);

        Assert.Equal(m_goldAtFirst, GoldAtTheStart());
        Assert.Equal(garbage, File.ReadAllBytes(Assert.Single(SetAside(SaveStore.FILE_NAME))));
        Assert.Single(SetAside("0*.db"));
    }

    [Fact]
    public void Without_a_backup_the_question_is_repeated_until_the_player_restores_the_save()
    {
        var own = Path.Combine(m_service.Folder, "my own copy");
        BootAfter(() =>
        {
            File.Move(StoreFile, own);
            Directory.Delete(Path.Combine(m_service.Folder, "service", SaveBackups.FOLDER), recursive: true);
        });
        Assert.Contains("no copy", Message());
        BootAfter(() => { });
        Assert.Contains("no copy", Message());

        File.Copy(own, StoreFile, overwrite: true);
        UiDriver.Click(FIRST);

        Assert.Equal(m_goldWon, GoldAtTheStart());
    }

    [Fact]
    public void A_second_game_reports_the_first_one_and_continues_when_that_has_ended()
    {
        GameService? first = null;
        BootAfter(() => first = new(new(m_service.Content, Path.GetDirectoryName(StoreFile)!)));
        Assert.Contains("running already", Message());

        first!.Dispose();
        UiDriver.Click(FIRST);

        Assert.Equal(m_goldWon, GoldAtTheStart());
    }

    [Fact]
    public void A_folder_that_cannot_be_written_is_named()
    {
        // Permissions don't stop an administrator, but nobody can write a file where there is a folder.
        var lockFile = Path.Combine(m_service.Folder, "service", "Service.lock");
        BootAfter(() =>
        {
            File.Delete(lockFile);
            Directory.CreateDirectory(lockFile);
        });
        Assert.Contains($"can’t save in {m_service.Folder}", Message().Replace("<noparse>", ""));

        Directory.Delete(lockFile);
        UiDriver.Click(FIRST);

        Assert.Equal(m_goldWon, GoldAtTheStart());
    }

    [Fact]
    public void A_save_of_a_newer_version_is_left_alone()
    {
        BootAfter(() => Edit("PRAGMA user_version = 9999"));
        Assert.Contains("newer edition", Message());

        UiDriver.Click(FIRST);

        Assert.True(m_game.App.IsQuitting);
    }

    [Theory]
    [InlineData("PRAGMA user_version = 1")] // the second migration has already run, so it fails
    [InlineData("UPDATE containers SET Checksum = NULL, Json = replace(Json, 'MORV.Shared.UserSaveData', 'MORV.Shared.Forgotten')")]
    [InlineData("UPDATE containers SET Checksum = NULL, Json = replace(Json, '\"m_goalsV2\":', '\"m_goals\":[null],\"m_goalsV2\":')")]
    [InlineData("UPDATE containers SET Checksum = NULL, Json = replace(Json, '\"m_itemsSaveDatas\":[', '\"m_itemsSaveDatas\":[null,')")] // shows only when the player is loaded
    public void A_save_that_cannot_be_read_because_of_a_bug_is_left_alone_and_the_location_of_the_log_is_shown(string change)
    {
        BootAfter(() => Edit(change));
        Assert.Contains("The mistake is the game’s", Message());
        Assert.Contains(Path.Combine(m_service.Folder, "service", SaveReport.LOG_FILE), Message().Replace("<noparse>", ""));

        UiDriver.Click(FIRST);

        Assert.True(m_game.App.IsQuitting);
        Assert.False(Directory.Exists(Path.Combine(m_service.Folder, "service", SaveReport.SET_ASIDE_FOLDER)));
    }

    [Theory]
    [InlineData(true, "Start the game again")]
    [InlineData(false, "whose machine it runs on")]
    public void When_a_save_is_lost_during_play_its_owner_is_offered_the_backup_and_a_guest_is_referred_to_the_owner(bool isOwner, string told)
    {
        m_service.Restart(() =>
        {
            Harm("garbage");
            if (!isOwner)
                File.WriteAllText(DeviceFile, "the owner's");
        });
        PlayerDataManager.Instance.RequestAndApply(Purchase.API, Purchase.CALL, Purchase.Request(), new FailingErrorHandler());
        Assert.Contains(told, Message());

        UiDriver.Click(FIRST);

        Assert.True(m_game.App.IsQuitting);
    }

    [Fact]
    public void A_full_disk_is_reported_and_the_call_is_executed_once_when_there_is_room()
    {
        m_game.Arrange(Purchase.Afford(2));
        var before = Purchase.BrothOf(m_game.Session);
        var answers = 0;
        m_service.FillDisk();
        PlayerDataManager.Instance.RequestAndApply(Purchase.API, Purchase.CALL, Purchase.Request(), new FailingErrorHandler(), _ => answers++);
        Assert.Contains("disk is full", Message());
        Click(FIRST);
        Assert.Equal((true, 0), (Message().Contains("disk is full"), answers));

        m_service.FreeDisk();
        Click(FIRST);

        Assert.Equal(1, answers);
        m_game.Restart();
        Assert.Equal(before + Purchase.Broth.BuyRewardAmount, Purchase.BrothOf(m_game.Session));
    }

    [Fact]
    public void A_call_that_waits_for_room_on_the_disk_continues_even_after_a_reload()
    {
        var isOver = false;
        m_game.Web.Answer("bulkSave", $$"""{ "{{SaveReport.FAULT_KEY}}": "DiskFull" }""");
        SaveDataManager.Instance.FlagMessageAsRead("unsent");
        PersistManager.Instance.FlushImmediate(() => isOver = true);
        Assert.Contains("disk is full", Message());

        SaveDataManager.Instance.LoadAll();
        m_game.Web.Answer("bulkSave", null);
        Click(FIRST);

        m_game.RunUntil(() => isOver);
    }

    [Fact]
    public void A_disk_that_is_full_at_the_start_is_reported_as_such()
    {
        m_game.Restart(logIn: false);
        m_service.FillDisk();
        UIPatching.Boot(m_service.Address);
        Assert.Contains("disk is full", Message());

        m_service.FreeDisk();
        UiDriver.Click(FIRST);

        Assert.Equal(m_goldWon, GoldAtTheStart());
    }

    private void BootAfter(Action harm)
    {
        m_game.Restart(logIn: false, harm);
        UIPatching.Boot(m_service.Address);
    }

    private void Harm(string how)
    {
        var bytes = File.ReadAllBytes(StoreFile);
        if (how == "deleted")
            File.Delete(StoreFile);
        else if (how == "record cut")
            Edit("UPDATE containers SET Json = substr(Json, 1, 40) WHERE Name = 'Currencies'");
        else if (how == "old record cut") // the first releases stored no checksums
            Edit("UPDATE containers SET Checksum = NULL, Json = substr(Json, 1, 40) WHERE Name = 'Currencies'");
        else if (how == "record cut before an update")
        {
            Edit("UPDATE containers SET Json = substr(Json, 1, 40) WHERE Name = 'Combatants'");
            Edit("PRAGMA user_version = 5");
        }
        else if (how == "figure changed")
            Edit("UPDATE containers SET Json = replace(Json, '77', '97') WHERE Name = 'Currencies'");
        else
        {
            File.WriteAllBytes(StoreFile, how switch
            {
                "emptied" => [],
                "cut in half" => bytes[..(bytes.Length / 2 + 100)],
                "last page cut" => bytes[..^4096],
                _ => new Random(1).GetItems<byte>(bytes, bytes.Length),
            });
        }
    }

    private void Edit(string sql)
    {
        using var database = new SQLiteConnection(StoreFile);
        database.Execute(sql);
    }

    private string[] SetAside(string pattern) =>
        Directory.GetFiles(Path.Combine(m_service.Folder, "service", SaveReport.SET_ASIDE_FOLDER), pattern, SearchOption.AllDirectories);

    private void Click(params string[] answers)
    {
        foreach (var answer in answers)
        {
            Message();
            UiDriver.Click(answer);
        }
        m_game.App.Run(1);
    }

    private string Message()
    {
        m_game.App.Run(1.5f);
        return $"{Labels.TextOf("MessageBox/m_titleText")}\n{Labels.TextOf("MessageBox/m_messageText")}";
    }

    private int GoldAtTheStart()
    {
        m_game.RunUntil(() => GameManager.HasInstance && GameManager.Instance.CurrentGamePhase is LobbyPhase or HomePhase && LoadingScreen.IsHidden);
        return Gold;
    }
}
