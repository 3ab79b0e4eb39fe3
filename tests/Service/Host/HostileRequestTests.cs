using System.Collections.Concurrent;
using System.Net.Http.Headers;
using System.Net.Sockets;
using Newtonsoft.Json.Linq;
using Platform.Mailbox;

namespace MORV.Tests;

public sealed class HostileRequestTests : IDisposable
{
    private const string CALL = $"{ServiceRoutes.NAME}/{ServiceRoutes.VERSION}/{ACCOUNT_MANAGEMENT_API}/DeleteAccount";
    private const string REST = $"mobile/rest/external/{AUTH_SERVICE}/prepareAccountLink";

    private readonly ServiceRig m_rig = new();
    private readonly HttpClient m_web = new(new SocketsHttpHandler { UseProxy = false });
    private readonly Lines m_log = new();

    public void Dispose()
    {
        m_log.Dispose();
        m_web.Dispose();
        m_rig.Dispose();
    }

    /// <summary>
    /// Each case is a valid request with one thing wrong. The status consists of HTTP's, the envelope's and the call's own: "200/207/".
    /// </summary>
    [Theory]
    [InlineData("foreign token", REST, "200/207/", "prepareAccountLink: the token")]
    [InlineData("foreign key", REST, "200/206/", "prepareAccountLink: not logged in")]
    [InlineData("foreign key", CALL, "200/3/", "DeleteAccount: not logged in")]
    [InlineData("foreign profile", CALL, "200/3/", "DeleteAccount: not logged in")]
    [InlineData("foreign handle", CALL, "200/3/", "DeleteAccount: not logged in")]
    [InlineData("foreign device", CALL, "200/0/6", "don't match that account")]
    [InlineData("unknown type", CALL, "200/0/2", "isn't a valid DeleteAccountRequest")]
    [InlineData("malformed message", CALL, "200/0/2", "isn't a valid DeleteAccountRequest")]
    [InlineData("oversized form", CALL, "200/1/", "too large or malformed")]
    [InlineData("malformed form", CALL, "200/1/", "too large or malformed")]
    [InlineData("web page", CALL, "403//", "from a web page")]
    [InlineData("web page", REST, "403//", "from a web page")]
    [InlineData("guessed address", CALL, "404//", "lacks the service's key")]
    public async Task A_hostile_request_gets_a_clear_status_and_changes_nothing_and_leaves_a_log_line_without_secrets(
        string fault, string route, string status, string line)
    {
        var player = m_rig.NewPlayer();
        var other = m_rig.NewPlayer();
        var before = m_rig.AllRows();

        using var request = Spoiled(fault, route, player, other);
        using var response = await m_web.SendAsync(request);

        var envelope = response.IsSuccessStatusCode ? JObject.Parse(await response.Content.ReadAsStringAsync()) : [];
        var own = JObject.Parse((string?)envelope["result"] ?? "{}")["m_errorCode"];
        Assert.Equal(status, $"{(int)response.StatusCode}/{envelope["status"]}/{own}");
        Assert.Equal(before, m_rig.AllRows());
        Assert.Contains(line, m_log.Text);
        Assert.All(
            new[] { player, other }.SelectMany(it => new[] { it.DeviceID, it.SessionKey, it.Token }).Append(m_rig.Address.Split('/')[^1]),
            secret => Assert.DoesNotContain(secret, m_log.Text + envelope));
    }

    [Fact]
    public void Even_a_logged_in_client_cannot_send_megabytes()
    {
        var player = m_rig.NewPlayer();
        var victim = m_rig.NewPlayer();
        var much = new string('x', 1_000_000);
        var before = m_rig.AllRows().Length;
        player.Rest(AUTH_SERVICE, "getToken");

        player.Rest(LOGGER_SERVICE, "logOpsEvent", ("appId", much), ("message", much));
        player.Rest(LOGGER_SERVICE, "logFlexEventBatch", ("appId", much), ("data", $$"""{"events":[{"eventType":"{{much}}","timestamp":"{{much}}"}]}"""));
        foreach (var letter in new[] { new Message { Icon = much }, new Message { Attachments = [new("PNContent", [new() { ["text"] = much }])] } })
            player.Rest(MAILBOX_SERVICE, "sendMessage", ("recipientAccountIds", victim.PlayerID), ("data", $"{letter.GetJSONBasic()}"));
        player.Rest(MAILBOX_SERVICE, "sendMessage", ("recipientAccountIds", victim.PlayerID), ("data", "{}"), ("pnTokens", much));
        player.Rest(COIN_SERVICE, "updateBalanceBatch", ("data", $$"""{"transactions":[{"cid":"{{player.ContactID}}","traceId":"{{much}}"}]}"""));
        for (var batch = 0; batch < 4; batch++)
        {
            var rows = Enumerable.Range(batch * 1000, 1000).Select(number => $$"""{"cid":"{{player.ContactID}}","traceId":"{{number}}"}""");
            player.Rest(COIN_SERVICE, "updateBalanceBatch", ("data", $$"""{"transactions":[{{string.Join(',', rows)}}]}"""));
        }

        Assert.InRange(m_rig.AllRows().Length - before, 1, 200_000);
        Assert.Equal(["2000", "3999"], m_rig.Query(database => database.QueryScalars<string>(
            "SELECT MIN(TraceID) FROM coin_transactions UNION ALL SELECT MAX(TraceID) FROM coin_transactions")));
    }

    [Fact]
    public void Half_sent_requests_cannot_use_up_the_file_handles_or_stop_a_player_who_is_connected()
    {
        var player = m_rig.NewPlayer();
        var service = new Uri(m_rig.Address);
        var strangers = Enumerable.Range(0, 300).Select(_ =>
        {
            var socket = new Socket(SocketType.Stream, ProtocolType.Tcp);
            socket.Connect(service.Host, service.Port);
            return socket;
        }).ToList();

        // A closed connection counts as readable.
        Assert.True(SpinWait.SpinUntil(() => strangers.Count(socket => socket.Poll(0, SelectMode.SelectRead)) >= 100, TimeSpan.FromSeconds(20)));
        player.Load();
        strangers.ForEach(socket => socket.Dispose());
    }

    [Fact]
    public void Every_answer_type_can_carry_a_refusal() => Assert.All(
        new Routes(developer: true).Calls.Values, handler => new Refusal(PlayerDataResponseStatus.InvalidRequest).AnswerAs(handler.AnswerType));

    private HttpRequestMessage Spoiled(string fault, string route, WirePlayer player, WirePlayer other)
    {
        var device = (fault == "foreign device" ? other : player).DeviceID;
        var details = $$"""
            "m_authDetails":{"deviceId":"{{device}}","authenticator":"ANONYMOUS"}
            """;
        Dictionary<string, string> form = new()
        {
            ["cid"] = player.ContactID,
            ["token"] = (fault == "foreign token" ? other : player).Token,
            ["codeLength"] = "16",
            ["ContactID"] = player.ContactID,
            ["ProfileID"] = (fault == "foreign profile" ? other : player).ProfileID,
            ["PlayerID"] = (fault == "foreign handle" ? other : player).PlayerID,
            ["ballast"] = new('x', fault == "oversized form" ? 5_000_000 : 0),
            [ServiceRoutes.MESSAGE_FIELD] = fault switch
            {
                "unknown type" => $$"""{"$type":"System.Diagnostics.Process, System",{{details}}}""",
                "malformed message" => $"{{{details},,",
                _ => $"{{{details}}}",
            },
        };
        var address = fault == "guessed address" ? $"{m_rig.Address[..^4]}zzzz" : m_rig.Address;
        var request = new HttpRequestMessage(HttpMethod.Post, $"{address}/{route}") { Content = new FormUrlEncodedContent(form) };
        request.Headers.Add(ServiceRoutes.SESSION_HEADER, (fault == "foreign key" ? other : player).SessionKey);
        if (fault == "malformed form")
            request.Content.Headers.ContentType = MediaTypeHeaderValue.Parse("multipart/form-data; boundary=none");
        if (fault == "web page")
            request.Headers.Add("Origin", "http://page.example");
        return request;
    }

    private sealed class Lines : log.Reactor
    {
        private readonly ConcurrentQueue<string> m_lines = [];

        public Lines() : base(nameof(HostileRequestTests), LogLevel.All) => Activate();

        public string Text => string.Join('\n', m_lines);

        public override void Write(LogRecord record) => m_lines.Enqueue(record.Line);
    }
}
