using System.Net;
using System.Text;

namespace MORV.Tests;

public sealed class PlatformServiceTests : IDisposable
{
    private readonly ServiceRig m_rig = new();
    private readonly HttpClient m_web = new(new SocketsHttpHandler { UseProxy = false });

    public void Dispose()
    {
        m_web.Dispose();
        m_rig.Dispose();
    }

    [Fact]
    public void A_device_finds_its_account_again_until_it_is_unlinked()
    {
        var first = new WirePlayer(m_rig);
        m_rig.Restart();

        var again = new WirePlayer(m_rig, first.DeviceID);
        var fresh = again.Rest(
            AUTH_SERVICE, "loginV2", ("deviceId", first.DeviceID), ("authenticator", "ANONYMOUS"), ("reset", "true"));

        Assert.Equal(first.ContactID, again.ContactID);
        Assert.NotEqual(first.ContactID, (string?)fresh["cid"]);
        Assert.Equal((string?)fresh["cid"], new WirePlayer(m_rig, first.DeviceID).ContactID);
        Assert.Equal(RestStatus.INVALID_TOKEN, Log(first)); // the later login has taken its place
    }

    [Theory]
    [InlineData("short", "ANONYMOUS", RestStatus.LOGIN_FAILED)]
    [InlineData("a device with a long enough id", "GOOGLE", RestStatus.LOGIN_FAILED)] // the service can't verify it
    [InlineData("", "ANONYMOUS", RestStatus.MISSING_REQUIRED)]
    public void A_login_without_proof_fails(string device, string authenticator, int status) =>
        Assert.Equal(status, (int)new WirePlayer(m_rig)
            .Rest(AUTH_SERVICE, "loginV2", ("deviceId", device), ("authenticator", authenticator))["status"]!);

    [Fact]
    public void A_token_is_good_once_and_only_for_its_owner()
    {
        var player = new WirePlayer(m_rig);
        var other = new WirePlayer(m_rig);
        var used = player.Token;
        Assert.Equal(RestStatus.OK, Log(player));

        Assert.Equal(RestStatus.EXPIRED_TOKEN, Log(player, ("token", used)));
        Assert.Equal(RestStatus.INVALID_TOKEN, Log(other, ("cid", player.ContactID), ("token", player.Token)));
        Assert.Equal(RestStatus.INVALID_TOKEN, (int)other.Rest(AUTH_SERVICE, "getToken", ("cid", player.ContactID))["status"]!);
        Assert.Equal(RestStatus.OK, Log(player));
    }

    [Fact]
    public void A_repeated_batch_is_stored_once_and_an_unreadable_one_is_rejected()
    {
        var player = new WirePlayer(m_rig);
        const string mark = """{ "timestamp": "5", "clientSequence": 1, "eventType": "MARK", "eventData": { "live": 0 } }""";
        const string played = """{ "timestamp": "5", "clientSequence": 1, "eventType": "COMBAT", "eventData": { "when": "2030-01-01T00:00:00" } }""";

        Assert.Equal([0, 0, 1, 1], new[]
        {
            Send($$"""{ "events": [{{mark}}, {{played}}] }"""), Send($$"""{ "events": [{{played}}, {{mark}}] }"""),
            Send("{"), Send($$"""{ "events": [{{string.Join(',', Enumerable.Repeat("{}", 51))}}] }"""),
        }.Select(status => status == RestStatus.OK ? 0 : 1));
        Assert.Equal(["MARK", "COMBAT"], m_rig.Query(database => database.Table<FlexEventRow>().ToList()).Select(row => row.EventType));

        int Send(string data) => (int)player.Rest(LOGGER_SERVICE, "logFlexEventBatch", ("appId", "MORV"), ("data", data))["status"]!;
    }

    [Fact]
    public void News_articles_are_sent_once_they_are_due()
    {
        var times = TestContent.Library.All<NewsArticleTemplate>("news").Select(article => article.m_publishTime).Order().ToList();
        m_rig.Clock.Advance(TimeHelpers.DateTimeForUnixSeconds((long)times[1]) - m_rig.Clock.UtcNow + TimeSpan.FromMinutes(1));

        var told = new WirePlayer(m_rig).Rest(DAILY_NEWS_SERVICE, "getArticles");

        Assert.Equal(2, told["major"]!.Count() + told["minor"]!.Count());
    }

    [Fact]
    public void Device_ids_and_session_keys_are_stored_only_as_hashes()
    {
        var player = new WirePlayer(m_rig);
        m_rig.Stop();

        var stored = Encoding.Latin1.GetString(File.ReadAllBytes(Path.Combine(m_rig.Folder, "service", SaveStore.FILE_NAME)));

        Assert.Contains(Secrets.Hash(player.DeviceID), stored);
        Assert.All([player.DeviceID, player.SessionKey], key => Assert.DoesNotContain(key, stored));
    }

    [Fact]
    public void A_second_service_cannot_open_the_same_data()
    {
        using var second = new GameService(new(TestContent.Library, Path.Combine(m_rig.Folder, "service")));

        Assert.Equal(SaveFault.AlreadyRunning, Assert.Throws<SaveFaultException>(() => second.Store).Fault);
    }

    [Theory]
    [InlineData("{service}/content/news/a.png", HttpStatusCode.OK)]
    [InlineData("{service}/content/..%2FService.db", HttpStatusCode.NotFound)]
    [InlineData("{service}/content/news/%2E%2E/%2E%2E/Service.db", HttpStatusCode.NotFound)]
    [InlineData("{host}/content/news/a.png", HttpStatusCode.NotFound)]
    [InlineData("{host}/00000000000000000000000000000000/mobile/rest/external/AuthService/ping", HttpStatusCode.NotFound)]
    public async Task Only_published_files_are_served_and_only_to_clients_that_know_the_address(string address, HttpStatusCode code)
    {
        m_rig.Publish("news/a.png", [1]);
        address = address.Replace("{service}", m_rig.Address)
            .Replace("{host}", new Uri(m_rig.Address).GetLeftPart(UriPartial.Authority));

        using var response = await m_web.GetAsync(
            new Uri(address, new UriCreationOptions { DangerousDisablePathAndQueryCanonicalization = true }));

        Assert.Equal(code, response.StatusCode);
    }

    [Fact]
    public async Task An_update_with_a_link_does_not_publish_the_files_behind_it()
    {
        m_rig.Publish("versions.txt", [1]);
        File.CreateSymbolicLink(Path.Combine(m_rig.Folder, "service/published/pictures"), m_rig.Folder);

        using var response = await m_web.GetAsync($"{m_rig.Address}/content/pictures/service/Service.db");

        Assert.Equal(HttpStatusCode.NotFound, response.StatusCode);
    }

    private static int Log(WirePlayer player, params (string, string)[] fields) =>
        (int)player.Rest(LOGGER_SERVICE, "logOpsEvent", [("appId", "MORV"), ("message", "a line"), .. fields])["status"]!;
}
