using Newtonsoft.Json.Linq;
using Platform.Login;
using Platform.Networking;
using Platform.Persistence;
using Platform.Utility;

namespace MORV.Tests;

/// <summary>The data that the device stores, and its copy on the service. The tests use the list of letters that were read.</summary>
public sealed class PersistenceTests : IDisposable
{
    private const string SAVE = "bulkSave", MAILBOX = "Mailbox";

    private readonly GameRig m_game = new();

    private static SaveDataManager Saves => SaveDataManager.Instance;
    private static string MailboxFile => PersistSerializer.GetFullPath($"{LoginIDs.PID}-0-{MAILBOX}");

    public void Dispose() => m_game.Dispose();

    [Fact]
    public void A_change_is_sent_to_the_service_automatically_and_once_and_without_the_device_id()
    {
        m_game.Restart();
        Saves.FlagMessageAsRead("mine");

        m_game.App.Run(16);

        Assert.Equal((1, "mine"), (m_game.Web.Count(SAVE), OnService()));
        Assert.DoesNotContain(OS.GetDeviceId(), $"{Ask("load", ("contextId", $"{LoginIDs.PID}-0"))}");
    }

    [Fact]
    public void A_change_made_while_a_save_is_being_sent_is_sent_too()
    {
        Saves.FlagMessageAsRead("first");
        PersistManager.Instance.FlushImmediate();
        Saves.FlagMessageAsRead("second");

        m_game.App.Run(6);

        Assert.Equal("first,second", OnService());
    }

    [Theory]
    [InlineData(false, 0, "theirs")] // this device has sent all its changes, and the other one saved later
    [InlineData(true, 0, "mine,unsent")] // this device's failed save is newer still
    [InlineData(true, -5, "mine,unsent")] // it is newer by the service's clock, although the device's clock is behind
    public void Of_two_copies_the_later_one_wins(bool changesOffline, int deviceClockHours, string read)
    {
        Saves.FlagMessageAsRead("mine");
        Flush();
        m_game.Advance(TimeSpan.FromSeconds(1));
        Ask(SAVE, Mailbox("theirs"));
        m_game.Advance(TimeSpan.FromSeconds(1));
        m_game.App.MoveClock(TimeSpan.FromHours(deviceClockHours));
        if (changesOffline)
            ChangeOffline();

        Reload();

        Assert.Equal(read, string.Join(',', Saves.ReadMessages));
    }

    [Fact]
    public void A_failed_save_loses_against_a_later_save_by_another_device()
    {
        ChangeOffline();
        m_game.Advance(TimeSpan.FromSeconds(1));
        Ask(SAVE, Mailbox("theirs"));

        Reload();

        Assert.Equal(["theirs"], Saves.ReadMessages);
    }

    [Fact]
    public void A_device_that_has_not_loaded_the_copy_of_the_service_never_overwrites_it()
    {
        Ask(SAVE, Mailbox("theirs"));
        m_game.Web.LoseAnswers("load", 1);
        m_game.Restart();

        Saves.FlagMessageAsRead("blind");
        m_game.App.Run(6);
        Assert.Equal("theirs", OnService());

        // A flush loads the copy that was missed, and the game takes it over.
        Flush();
        m_game.RunUntil(() => Saves.IsReady && !LoadingOverlay.IsShown);
        Assert.Equal(["theirs"], Saves.ReadMessages);
    }

    [Fact]
    public void Objects_that_match_a_text_are_deleted_on_both_sides_and_no_others()
    {
        var client = PersistClient.Instance;
        var isOver = false;
        Saves.FlagMessageAsRead("mine");
        client.SaveObject(new MailboxSaveData(), "Other", contextID: null, localOnly: false);
        Flush();

        client.DeleteMatchingObjects("ailbo", contextID: null, () => isOver = true);

        m_game.RunUntil(() => isOver);
        Assert.Equal((false, null), (File.Exists(MailboxFile), OnService()));
        Assert.NotNull(client.GetObject("Other", contextID: null));
    }

    [Theory]
    [InlineData("confirm", "support's")]
    [InlineData("cancel", "mine")]
    public void Data_prepared_by_customer_support_is_offered_once_and_used_if_the_player_accepts_it(string answer, string read)
    {
        Ask("offerGameState", Mailbox("support's"));
        Saves.FlagMessageAsRead("mine");
        m_game.Restart(logIn: false);
        UIPatching.Boot(m_game.Service.Address);
        m_game.RunUntil(() => Scene.All<MessageBox>().Count > 0);

        m_game.Click($"MessageBox/{answer}");
        m_game.RunUntil(() => PersistManager.Instance.IsReady);
        Assert.Equal([read], Saves.ReadMessages);
        m_game.Restart();
        Assert.Equal([read], Saves.ReadMessages);
    }

    [Fact]
    public void An_object_that_is_too_old_is_deleted_on_both_sides_and_the_player_is_told()
    {
        Ask(SAVE, Mailbox("old", version: 0));

        m_game.Restart();
        m_game.App.Run(1);

        Assert.Contains("MailboxSaveData", Labels.TextOf("MessageBox/m_messageText"));
        Assert.Equal((0, false, null), (Saves.ReadMessages.Count, File.Exists(MailboxFile), OnService()));
    }

    [Fact]
    public void A_store_without_an_owner_is_assigned_to_the_account_that_logs_in()
    {
        var plain = new PersistSerializer(enableCompression: false);
        var mailbox = new MailboxSaveData { ReadMessages = ["early"] };
        plain.SerializeToFile($"0-0-{MAILBOX}", new PersistObjectWrap(null, MAILBOX, 0, mailbox, null, localOnly: false), null);
        File.WriteAllText(PersistSerializer.GetFullPath("SavedObjectList"), """{ "StoredObjectIDs": ["0-0-Mailbox", "../DeviceID"] }""");

        m_game.Restart();

        Assert.Equal(["early"], Saves.ReadMessages);
        Assert.Equal((true, false), (File.Exists(MailboxFile), File.Exists(PersistSerializer.GetFullPath($"0-0-{MAILBOX}"))));
    }

    [Fact]
    public void A_full_disk_is_reported_and_the_retry_writes_the_missing_data()
    {
        // A folder in the file's place makes writing fail in the same way as a full disk.
        Directory.CreateDirectory(MailboxFile);
        Saves.FlagMessageAsRead("kept");
        m_game.App.Errors.Clear();
        Directory.Delete(MailboxFile);

        // Loading data meanwhile closes the other questions.
        Reload();
        m_game.Click("MessageBox/confirm");
        m_game.RunUntil(() => File.Exists(MailboxFile), atMost: 1);

        m_game.Restart();
        Assert.Equal(["kept"], Saves.ReadMessages);
    }

    [Theory]
    [InlineData("load", "2009999-0", MAILBOX)]
    [InlineData("delete", "2009999-0", MAILBOX)]
    [InlineData(SAVE, "2009999-0", MAILBOX)]
    [InlineData("delete", "{0}-MORVPlayerPersist", "Currencies")]
    [InlineData(SAVE, "{0}-MORVPlayerPersist", "Currencies")]
    [InlineData(SAVE, "{0}-0", "../Mailbox")]
    public void The_service_rejects_objects_that_do_not_belong_to_the_device_and_stores_none_of_them(string call, string context, string name)
    {
        context = context.Replace("{0}", LoginIDs.PID);
        var data = JObject.Parse(Mailbox("beside it").Json);
        ((JArray)data["objects"]!).Add(new JObject { ["contextId"] = context, ["objectId"] = name, ["data"] = new JObject() });

        var answer = Ask(call, ("contextId", context), ("objectId", name), ("data", $"{data}"));

        Assert.Equal((RestStatus.ERROR, null), (answer.Status(), OnService()));
    }

    /// <summary>Returns the save as another device would send it.</summary>
    private static (string Field, string Json) Mailbox(string letter, int version = 1)
    {
        var mailbox = SerializerBridge.ToToken(new MailboxSaveData { DeviceID = "another", ReadMessages = [letter] });
        mailbox["m_dataVersion"] = version;
        var sent = new JObject { ["contextId"] = $"{LoginIDs.PID}-0", ["objectId"] = MAILBOX, ["data"] = new JObject { ["Obj"] = mailbox } };
        return ("data", $"{new JObject { ["objects"] = new JArray(sent) }}");
    }

    private string? OnService() =>
        Ask("load", ("contextId", $"{LoginIDs.PID}-0"), ("objectId", MAILBOX)).SelectToken("result[0].data.Obj") is { } mailbox
            ? string.Join(',', SerializerBridge.FromToken<MailboxSaveData>(mailbox)!.ReadMessages)
            : null;

    private JObject Ask(string call, params (string, string)[] fields)
    {
        using var request = WWWManager.RequestContentsWithTransaction(
            ClientConfig.Instance.GetQuorvaneURL(PERSIST_SERVICE) + call, LoginIDs.CID, WebForms.Of([("cid", LoginIDs.CID), .. fields]));
        m_game.RunUntil(() => request.IsDone);
        return request.Json!;
    }

    private void Flush()
    {
        var isOver = false;
        PersistManager.Instance.FlushImmediate(() => isOver = true);
        m_game.RunUntil(() => isOver);
    }

    private void ChangeOffline()
    {
        ApplicationSettings.Instance.SetValue("WWW.AlwaysOffline", true);
        Saves.FlagMessageAsRead("unsent");
        Flush();
        ApplicationSettings.Instance.SetValue("WWW.AlwaysOffline", false);
    }

    private void Reload()
    {
        MORVPersistManager.Instance!.ReloadPlayerData();
        m_game.RunUntil(() => PersistManager.Instance.IsReady);
    }
}
