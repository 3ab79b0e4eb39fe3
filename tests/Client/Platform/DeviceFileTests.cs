using Newtonsoft.Json.Linq;
using Platform.Login;
using Platform.Networking;
using Platform.Utility;
using SkiaSharp;

namespace MORV.Tests;

public sealed class DeviceFileTests : IDisposable
{
    private readonly GameRig m_game = new();

    public void Dispose() => m_game.Dispose();

    [Fact]
    public void Options_survive_a_restart_and_a_damaged_file_loses_only_its_own()
    {
        SaveDataManager.Instance.SetPlaySpeed(CombatPlaySpeed.FourX);
        SaveDataManager.Instance.ApplySound(new() { MuteMusic = true, MuteSound = true });
        SaveDataManager.Instance.FlagMessageAsRead("letter");
        var mailbox = InFolder($"{LoginIDs.PID}-0-Mailbox.json");
        File.WriteAllBytes(mailbox, File.ReadAllBytes(mailbox)[..20]);

        m_game.Restart();

        Assert.Equal((CombatPlaySpeed.FourX, true, true), (SaveDataManager.Instance.PlaySpeed, Mixer.MusicMuted, Mixer.SoundMuted));
        Assert.Empty(SaveDataManager.Instance.ReadMessages);
        Assert.All(m_game.App.Errors, error => Assert.Contains("PersistObjectWrap", error.Text));
        m_game.App.Errors.Clear();
    }

    [Fact]
    public void Lost_preferences_do_not_cost_the_saved_game()
    {
        m_game.Arrange(Purchase.Afford(3));
        var cid = LoginIDs.CID;
        var gems = m_game.Session.GetBalance(Purchase.Broth.BuyCost!.ID);
        m_game.App.Dispose();
        File.Delete(InFolder("preferences.json"));

        m_game.Restart();

        Assert.Equal((cid, gems), (LoginIDs.CID, m_game.Session.GetBalance(Purchase.Broth.BuyCost.ID)));
    }

    [Fact]
    public void The_records_of_the_login_are_kept_under_the_names_that_the_service_uses()
    {
        LoginData.FromResponse(
            JObject.Parse("""{ "dailyNewsUpdateTime": "2999", "unreadMail": 3, "pendingData": "TRUE" }""")).SaveToStorage("7");
        File.WriteAllText(InFolder("Monetization_7.json"), "damaged");

        var login = JObject.Parse(File.ReadAllText(InFolder("LoginData_7.json")));
        Assert.Equal(("2", 3, true), ((string?)login["dailyNewsUpdateTime"], (int)login["unreadMail"]!, (bool)login["pendingData"]!));
        Assert.True(MonetizationData.GetFromCID("7") is { PaidUser: false, ShowAds: true, AdInterval: 1 });
        Assert.Null(MonetizationData.FromResponse(JObject.Parse(
            """{ "monetization": { "paidUser": "?", "showAds": 1, "adInterval": 1 } }""")));
        Assert.Equal(new DateTimeOffset(ServiceRig.Start).ToUnixTimeMilliseconds(),
            LTVData.GetFromCID(LoginIDs.CID)!.AccountCreateTime, 1000.0);
    }

    [Fact]
    public void Events_are_counted_from_one()
    {
        Assert.Equal(EventCounts.NOT_PRESENT, EventCounts.GetCount("7", "won"));
        Assert.Equal([1, 2], [EventCounts.IncrementCount("7", "won"), EventCounts.IncrementCount("7", "won")]);

        m_game.Restart();

        Assert.Equal((3, 1), (EventCounts.GetCount("7", "won"), EventCounts.GetCount("7", "lost")));
    }

    [Theory]
    [InlineData("7", new[] { "17" })]
    [InlineData("", new[] { "17", "7" })]
    [InlineData("*", new[] { "17", "7" })]
    [InlineData("/../EventCounts_17", new[] { "17", "7" })]
    public void Wiping_an_account_deletes_its_files_and_no_others(string cid, string[] left)
    {
        EventCounts.IncrementCount("7", "won");
        EventCounts.IncrementCount("17", "won");

        JsonCache.WipeStorage(cid);

        Assert.Equal(left.Select(id => InFolder($"EventCounts_{id}.json")),
            Directory.GetFiles(m_game.Service.Folder, "EventCounts_*").Order());
    }

    [Fact]
    public void A_picture_comes_from_the_web_and_then_from_memory_and_without_the_service_from_the_disk()
    {
        m_game.Service.Publish("news.png", Picture(12));
        var cache = new ImageCache("DailyNews");
        var address = $"{m_game.Service.Address}/content/news.png";

        var first = Fetch(cache, address);
        var second = Fetch(cache, address);
        Assert.Same(first, second);
        Assert.Equal(1, m_game.Web.Count("news.png"));

        m_game.Service.Publish("news.png", Picture(20));
        cache.Clear();
        Assert.Equal(20, Fetch(cache, address)!.Width);

        m_game.Service.Stop();
        cache.Clear();
        Assert.Equal(20, Fetch(cache, address)!.Width);
        Assert.True(File.Exists(InFolder("DailyNews/..%2Fa%20b.png")));
    }

    [Fact]
    public void A_picture_is_never_read_from_an_address_that_is_no_web_page()
    {
        File.WriteAllBytes(InFolder("private.png"), Picture(12));

        Assert.Null(Fetch(new("DailyNews"), new Uri(InFolder("private.png")).AbsoluteUri));
    }

    [Fact]
    public void A_cleared_cache_drops_its_own_requests_and_no_others()
    {
        var shop = new ImageCache("ImageCache");
        var news = new ImageCache("DailyNews");
        var served = new List<string>();
        foreach (var (cache, name) in new[] { (shop, "a"), (news, "b"), (shop, "c"), (news, "d") })
            cache.GetImage(name, $"{m_game.Service.Address}/content/{name}", _ => served.Add(name));
        m_game.App.Frame(0.01f);

        shop.Clear();
        m_game.App.Run(1);

        Assert.Equal(["b", "d"], served);
    }

    [Fact]
    public void A_callback_that_fails_on_a_picture_does_not_hold_up_the_others()
    {
        var cache = new ImageCache("DailyNews");
        var served = 0;
        cache.GetImage("a", "", _ => throw new InvalidOperationException("a broken page"));
        cache.GetImage("b", "", _ => served++);

        m_game.App.Run(1);

        Assert.Equal(1, served);
        Assert.Contains("a broken page", Assert.Single(m_game.App.Errors).Text);
        m_game.App.Errors.Clear();
    }

    [Fact]
    public void The_service_may_request_a_more_detailed_log_until_a_given_time()
    {
        var log = LogSubSystem.Create("Chatty");
        var sink = (LogNetworkReactor)Logger.FindReactor(LogNetworkReactor.NAME)!;
        Assert.False(sink.AddPersistedLogLevel(JObject.Parse("""{ "SubSystem": "Chatty", "ExpireTime": "2029-12-31 00:00" }""")));
        Assert.False(sink.AddPersistedLogLevel(JObject.Parse("""{ "SubSystem": "Chatty", "LogLevel": "Loud" }""")));
        log.Warning("not sent");
        Assert.True(sink.AddPersistedLogLevel(JObject.Parse("""{ "SubSystem": "Chatty", "ExpireTime": "2030-01-02 00:00" }""")));
        m_game.Restart();

        Parallel.For(0, 3, line => log.Warning($"line {line}\nfrom a worker"));
        m_game.App.Run(1);

        Assert.Equal(3, m_game.Web.Count("logOpsEvent"));
    }

    private static byte[] Picture(int size)
    {
        using var bitmap = new SKBitmap(size, size);
        return bitmap.Encode(SKEncodedImageFormat.Png, 100).ToArray();
    }

    private string InFolder(string name) => Path.Combine(m_game.Service.Folder, name);

    private Texture? Fetch(ImageCache cache, string address)
    {
        var answers = new List<Texture?>();
        cache.GetImage("../a b", address, answers.Add);
        m_game.RunUntil(() => answers.Count > 0);
        return answers.Single();
    }
}
