using Platform.Accounting;
using Platform.Login;
using SQLite;
using static MORV.Tests.TestSKUs;

namespace MORV.Tests;

public sealed class LedgerTests : IDisposable
{
    private readonly GameRig m_game = new();

    /// <summary>Uploads the new player's first balances, so that each test begins with an empty ledger.</summary>
    public LedgerTests() => Upload();

    private static string Folder => Platform.Utility.OS.GetStableFilesDirectory();

    public void Dispose() => m_game.Dispose();

    [Fact]
    public void Changes_of_one_kind_and_day_are_merged_into_one_row()
    {
        Earn(5);
        Earn(5);
        Earn(7, "a reference of its own");
        m_game.Advance(TimeSpan.FromDays(1));
        Earn(1);

        Assert.Equal([(10, 10), (7, 17), (1, 18)], Rows().Select(row => ((int)row.Amount, (int)row.Balance)));
    }

    [Fact]
    public void Rows_are_uploaded_a_thousand_at_a_time_and_nothing_is_merged_into_a_row_on_its_way()
    {
        for (var i = 0; i < 1500; i++)
            Earn(1, $"{i}");

        Ledger.Instance.UploadLedger();
        Earn(40, "0");
        Assert.Equal((501, 40), (Rows().Count, Rows()[^1].Amount));

        m_game.App.Run(Ledger.PULSE_SECONDS);
        Assert.Empty(Rows());
    }

    [Fact]
    public void A_batch_whose_answer_is_lost_is_sent_again_and_counted_once()
    {
        Earn(5, "only once");
        m_game.Web.LoseAnswers(Ledger.ENDPOINT, 1);

        Upload();
        Assert.Single(Rows());
        Upload();
        Assert.Empty(Rows());

        m_game.Service.Stop();
        using var service = new SQLiteConnection(Path.Combine(m_game.Service.Folder, "service", "Service.db"));
        Assert.Equal(1, service.ExecuteScalar<int>("SELECT COUNT(*) FROM coin_transactions WHERE Json LIKE '%only once%'"));
    }

    [Fact]
    public void Rows_of_another_player_on_the_device_are_uploaded_when_that_player_returns()
    {
        m_game.Restart(logIn: false);
        m_game.Launch();
        m_game.App.Run(Ledger.PULSE_SECONDS + 1);
        var own = LoginIDs.CID;
        Earn(5);

        Play(LoginClient.Instance.GenerateCID());
        Assert.Equal(own, Assert.Single(Rows()).ContactID);

        Play(LoginClient.Instance.ReturnToOwner());
        Assert.Equal(own, LoginIDs.CID);
        Assert.Empty(Rows());

        void Play(System.Collections.IEnumerator login)
        {
            var running = Runnable.Run(login);
            m_game.RunUntil(() => running is not { IsDone: false }, atMost: 60);
            m_game.App.Run(Ledger.PULSE_SECONDS + 1);
        }
    }

    [Fact]
    public void After_a_failed_write_the_next_one_is_stored()
    {
        var folder = Path.Combine(Folder, "another ledger");
        LedgerEntry Entry(int amount) => new("1", "gold", amount, amount, new(LedgerReason.Default), ServiceRig.Start);
        using (var database = new LedgerDatabase(folder))
        {
            // An open reader prevents the commit.
            using (var reader = new SQLiteConnection(Path.Combine(folder, LedgerDatabase.FILE_NAME)))
            {
                reader.BeginTransaction();
                reader.ExecuteScalar<int>("SELECT COUNT(*) FROM ledger");
                Assert.Throws<SQLiteException>(() => database.Store([Entry(5)]));
            }

            database.Store([Entry(7)]);
        }

        Assert.Equal(7, Assert.Single(Read(folder)).Amount);
    }

    [Theory]
    [InlineData(0)] // garbage
    [InlineData(5000)]
    public void A_damaged_file_is_set_aside_and_the_ledger_goes_on(int bytesLeft)
    {
        var file = Path.Combine(Folder, LedgerDatabase.FILE_NAME);
        m_game.Restart(meanwhile: () => File.WriteAllBytes(file, bytesLeft > 0 ? File.ReadAllBytes(file)[..bytesLeft] : new byte[9000]));
        m_game.App.Run(1); // the login uploads what was left over from the last run

        Earn(5);

        Assert.Equal((5, true), (Assert.Single(Rows()).Amount, File.Exists($"{file}.damaged")));
    }

    [Fact]
    public void A_file_that_does_more_than_hold_data_is_set_aside_before_it_can_make_the_game_compute_for_ever()
    {
        var file = Path.Combine(Folder, LedgerDatabase.FILE_NAME);
        m_game.Restart(meanwhile: () =>
        {
            using var database = new SQLiteConnection(file);
            database.Execute("CREATE TABLE odd (Number CHECK (Number > 0))");
        });
        m_game.App.Run(1); // the login uploads what was left over from the last run

        Earn(5);

        Assert.Equal((5, true), (Assert.Single(Rows()).Amount, File.Exists($"{file}.damaged")));
    }

    [Fact]
    public void The_rows_of_the_last_frame_survive_quitting()
    {
        Earn(5);

        m_game.Restart(logIn: false);

        Assert.Equal(5, Assert.Single(Read(Folder)).Amount);
    }

    [Fact]
    public void Rows_survive_a_kill()
    {
        Earn(5);
        WaitForWorker();

        // A killed process leaves its files exactly as they are now: open, and without any clean-up.
        var left = Directory.CreateDirectory(Path.Combine(Folder, "killed")).FullName;
        foreach (var file in Directory.GetFiles(Folder, LedgerDatabase.FILE_NAME + "*"))
            File.Copy(file, Path.Combine(left, Path.GetFileName(file)));

        Assert.Equal(5, Assert.Single(Read(left)).Amount);
    }

    private static List<LedgerEntry> Read(string folder)
    {
        using var database = new SQLiteConnection(Path.Combine(folder, LedgerDatabase.FILE_NAME), storeDateTimeAsTicks: false);
        return [.. database.Table<LedgerEntry>()];
    }

    private void Earn(int amount, string reference = "") =>
        m_game.Session.Exchange.GetCurrency(AMBER)!.Add(amount,
            new(LedgerReason.Reward, amount, TransactionReferenceNumber: reference, Source: "test"));

    private void Upload()
    {
        WaitForWorker();
        Ledger.Instance.UploadLedger();
        WaitForWorker();
    }

    private List<LedgerEntry> Rows()
    {
        WaitForWorker();
        return Read(Folder);
    }

    /// <summary>The worker takes real time. The frames meanwhile have no duration, because otherwise the next pulse would come.</summary>
    private void WaitForWorker() => Assert.True(SpinWait.SpinUntil(() =>
    {
        m_game.App.Frame(0);
        return Ledger.Instance.IsIdle;
    }, TimeSpan.FromSeconds(30)));
}
