using System.Net;
using System.Text;
using Platform.Login;
using Platform.Networking;
using static Platform.Networking.WWWManager.Status;

namespace MORV.Tests;

/// <summary>How the transport handles responses that our own service never sends.</summary>
public sealed class TransportTests : IDisposable
{
    private const string ADDRESS = "http://service.test/x";

    private readonly ScriptedWeb m_web = new();
    private readonly App m_app;

    public TransportTests()
    {
        m_app = App.Headless(new() { Content = Repository.Content, Web = m_web });
        m_app.WaitsForLoads = true;
        ClientStart.Prepare(TestContent.Library.Index, Repository.Art);
        ClientConfig.Instance.Parse("http://service.test", "<Configuration><QuorvaneURL>{service}</QuorvaneURL></Configuration>");
    }

    public void Dispose() => m_app.Dispose();

    [Theory]
    [InlineData(200, """{ "status": 1 }""", Success)] // the caller judges that status
    [InlineData(200, """{ "status": 205 }""", DeviceBanned)]
    [InlineData(304, "", NotModified)]
    [InlineData(418, "", (WWWManager.Status)418)]
    public void The_response_determines_the_status(int code, string body, WWWManager.Status status)
    {
        m_web.Answer = _ => (code, body);

        Assert.Equal(status, Finished(WWWManager.RequestContents(ADDRESS)));
    }

    [Theory]
    [InlineData(HttpRequestError.NameResolutionError, NotFound)]
    [InlineData(HttpRequestError.ConnectionError, NotFound)]
    [InlineData(HttpRequestError.ResponseEnded, NoConnection)]
    public void Without_a_response_the_status_says_whether_the_host_was_there(HttpRequestError fault, WWWManager.Status status)
    {
        m_web.Answer = _ => throw new HttpRequestException(fault);

        Assert.Equal(status, Finished(WWWManager.RequestContents(ADDRESS)));
    }

    [Fact]
    public void A_request_without_an_answer_times_out()
    {
        m_app.WaitsForLoads = false;
        m_web.Answer = null;
        var request = WWWManager.RequestContents(ADDRESS, timeout: 3);

        m_app.Run(2.9f);
        Assert.False(request.IsDone);
        Assert.Equal(TimedOut, Finished(request));
    }

    [Fact]
    public void A_token_that_keeps_expiring_ends_the_transaction()
    {
        LoginIDs.CID = "7";
        m_web.Answer = name => (200, name == "getToken" ? """{ "status": 0, "result": "t" }""" : """{ "status": 207 }""");

        Assert.Equal(UnableToRetrieveToken, Finished(WWWManager.RequestContentsWithTransaction(ADDRESS, "7", new())));
    }

    [Theory]
    [InlineData("""{ "status": 0, "result": 5000 }""", 5)]
    [InlineData("""{ "status": 0, "result": "soon" }""", null)]
    [InlineData("""{ "status": 0 }""", null)]
    [InlineData("""{ "status": 1, "result": 5000 }""", null)]
    public void A_response_without_a_valid_time_does_not_set_the_clock(string body, int? seconds)
    {
        ServerTimeArgs? time = new(1);
        m_web.Answer = _ => (200, body);

        LoginClient.Instance.RequestServerTime(told => time = told);
        m_app.Run(1);

        Assert.Equal(seconds, (time?.UTC - DateTime.UnixEpoch)?.TotalSeconds);
    }

    [Fact]
    public void A_recurring_request_slows_down_while_the_service_is_overloaded_and_recovers()
    {
        var answers = new Queue<string>([Overloaded, Overloaded, "{}", "{}", """{ "pollingTime": "5000" }""", "{}", "{}"]);
        var times = new List<double>();
        m_web.Answer = _ => (200, answers.Dequeue());
        using var poll = new RecurringWebRequest(1000, Ask, "Poll");

        poll.Start();
        Assert.True(m_app.RunUntil(() => answers.Count == 0, atMost: 30));

        Assert.Equal([2, 4, 2, 1, 5, 1], times.Zip(times.Skip(1), (earlier, later) => (int)Math.Round(later - earlier)));

        System.Collections.IEnumerator Ask()
        {
            times.Add(Clock.RealNow);
            yield return WWWManager.RequestContents(ADDRESS);
        }
    }

    [Fact]
    public void A_recurring_request_continues_after_a_failed_run_and_can_be_stopped_by_its_own_run()
    {
        var runs = 0;
        RecurringWebRequest? poll = null;
        poll = new(1000, Ask, "Poll");
        poll.Start();
        Assert.True(m_app.RunUntil(() => runs == 3, atMost: 5));

        poll.Stop();
        m_app.Run(5);
        Assert.Equal((3, 0), (runs, Runnable.TrackedCount("Poll")));

        poll.Start(); // its fourth run ends it immediately
        m_app.Run(5);
        Assert.Equal((4, 0), (runs, Runnable.TrackedCount("Poll")));
        ForgetErrors("This run fails");

        System.Collections.IEnumerator Ask()
        {
            if (++runs < 3)
                throw new InvalidOperationException("This run fails");
            if (runs == 4)
            {
                poll!.Stop();
                yield break;
            }
            yield return Wait.Seconds(2);
            runs++;
        }
    }

    [Fact]
    public void A_failing_listener_does_not_keep_others_from_being_told_that_the_service_is_gone_or_back()
    {
        Device.HasNetwork = true;
        ClientConfig.Instance.Parse("http://service.test", "<Configuration><NCSIUrl>http://service.test/</NCSIUrl></Configuration>");
        var isThere = true;
        var heard = new List<ReachabilityStatus>();
        m_web.Answer = _ => (200, isThere ? ServiceRoutes.PROBE_MARKER : "");
        Reachability.Instance.StatusChanged += status =>
        {
            heard.Add(status);
            throw new InvalidOperationException("This listener fails");
        };

        Assert.True(m_app.RunUntil(() => heard.Count == 1, atMost: 30));
        isThere = false;
        Assert.True(m_app.RunUntil(() => heard.Count == 2, atMost: 30));
        isThere = true;
        Assert.True(m_app.RunUntil(() => heard.Count == 3, atMost: 30));

        Assert.Equal([ReachabilityStatus.WiFi_Full, ReachabilityStatus.WiFi_Limited, ReachabilityStatus.WiFi_Full], heard);
        ForgetErrors("This listener fails");
    }

    [Theory]
    [InlineData(true, true, false, ReachabilityStatus.WiFi_Full)]
    [InlineData(true, false, false, ReachabilityStatus.WiFi_Full)] // a player without a network can still play
    [InlineData(false, true, false, ReachabilityStatus.WiFi_Limited)]
    [InlineData(false, false, false, ReachabilityStatus.No_Connection)]
    [InlineData(true, true, true, ReachabilityStatus.No_Connection)]
    public void The_connection_depends_on_the_service_first_and_then_on_the_network(
        bool isServiceThere, bool hasNetwork, bool isAlwaysOffline, ReachabilityStatus status)
    {
        ClientConfig.Instance.Parse("http://service.test", "<Configuration><NCSIUrl>http://service.test/</NCSIUrl></Configuration>");
        m_web.Answer = _ => (200, isServiceThere ? ServiceRoutes.PROBE_MARKER : "");
        Device.HasNetwork = hasNetwork;
        ApplicationSettings.Instance.SetValue("WWW.AlwaysOffline", isAlwaysOffline);

        ReachabilityStatus? found = null;
        Reachability.Check(result => found = result);

        Assert.True(m_app.RunUntil(() => found is not null, atMost: 5));
        Assert.Equal(status, found);
    }

    [Fact]
    public void The_service_is_probed_less_and_less_often_while_nothing_changes()
    {
        ClientConfig.Instance.Parse("http://service.test", "<Configuration><NCSIUrl>http://service.test/</NCSIUrl></Configuration>");
        var times = new List<double>();
        var start = Clock.RealNow;
        m_web.Answer = _ =>
        {
            times.Add(Clock.RealNow - start);
            return (200, times.Count < 4 ? ServiceRoutes.PROBE_MARKER : "");
        };
        Reachability.VerifyCreate();

        Assert.True(m_app.RunUntil(() => times.Count == 7, atMost: 100));

        // The fourth probe fails.
        Assert.Equal([5, 5, 10, 20, 5, 10, 20], times.Prepend(0).Zip(times, (earlier, later) => (int)Math.Round(later - earlier)));
    }

    [Theory]
    [InlineData(false, "", InvalidToken)]
    [InlineData(false, "7", TransactionCanceled)] // the token is the player's own, but newer
    [InlineData(true, "", TransactionCanceled)] // after a pause, the data is loaded again first
    public void An_invalid_token_ends_the_login_unless_there_is_a_known_cause(bool wasPaused, string tokenCid, WWWManager.Status status)
    {
        LoginIDs.CID = "7";
        var heard = "";
        WWWManager.Instance.InvalidTokenEvent += () => heard += "logged out";
        WWWManager.Instance.PlayerDataOutOfDateEvent += () => heard += "reload";
        m_web.Answer = name =>
            (200, name == "getToken" ? """{ "status": 0, "result": "t" }""" : $$"""{ "status": 206, "tokenCid": "{{tokenCid}}" }""");
        if (wasPaused)
            m_app.SetPaused(true);

        // A request for another player is never sent, so the excuse remains for the next one.
        Assert.Equal(TransactionCanceled, Finished(WWWManager.RequestContentsWithTransaction(ADDRESS, "8", new())));
        var request = WWWManager.RequestContentsWithTransaction(ADDRESS, "7", new());
        m_app.Run(1);
        Assert.Equal(wasPaused, !request.IsDone);
        if (wasPaused)
            m_app.SetPaused(false);

        Assert.Equal(status, Finished(request));
        Assert.Equal(wasPaused ? "reload" : status == InvalidToken ? "logged out" : "", heard);
    }

    [Fact]
    public void Offline_a_local_file_is_read_and_a_patient_request_waits_for_the_connection()
    {
        m_web.Answer = _ => (200, "{}");
        ApplicationSettings.Instance.SetValue("WWW.AlwaysOffline", true);
        var patient = WWWManager.RequestContents(ADDRESS, sendOnConnection: true);

        Assert.Equal(NoConnection, Finished(WWWManager.RequestContents(ADDRESS)));
        Assert.Equal(Success, Finished(WWWManager.RequestContents($"file://{Path.Combine(Repository.Content, "theme.json")}")));
        Assert.Equal(NotFound, Finished(WWWManager.RequestContents("file:///no/such/file")));
        Assert.False(patient.IsDone);

        ApplicationSettings.Instance.SetValue("WWW.AlwaysOffline", false);
        Assert.Equal(Success, Finished(patient));
    }

    [Fact]
    public void A_stalled_download_is_abandoned_after_the_probe_and_eight_seconds_whatever_its_time_out()
    {
        m_app.WaitsForLoads = false;
        m_web.Answer = null;
        var request = WWWManager.RequestContentsAsTexture(ADDRESS, timeout: 1, new());

        m_app.Run(9.9f);
        Assert.False(request.IsDone);
        m_app.Run(0.5f);
        Assert.Equal(Stalled, request.Status);
    }

    [Theory]
    [InlineData(1024, 29, true)]
    [InlineData(1024, 30, false)]
    [InlineData(0, 10, true)] // size unknown: less than one percent
    [InlineData(0, 11, false)]
    public void A_download_counts_as_stalled_if_too_little_arrives_in_five_seconds(uint size, int bytesOf1024, bool isStalled)
    {
        var monitor = new StallMonitor(new() { DownloadSize = size }, start: 0);

        Assert.False(monitor.DetectStall(3.1, 0) || monitor.DetectStall(8, 0) || monitor.DetectStall(8.2, 0.5f));
        Assert.Equal(isStalled, monitor.DetectStall(13.3, 0.5f + bytesOf1024 / 1024f));
    }

    [Fact]
    public void A_change_of_the_connection_strength_is_reported_when_it_reaches_another_band()
    {
        var connectivity = Connectivity.Instance;
        var heard = new List<Connectivity.ConnectionStrength>();
        Connectivity.OnConnectionStrengthChanged += heard.Add;
        m_web.Answer = _ => (200, "{}");

        connectivity.ChangeQuality(10);
        Finished(WWWManager.RequestContents(ADDRESS));
        connectivity.StatusChanged(ReachabilityStatus.No_Connection);
        connectivity.ChangeQuality(31);
        connectivity.StatusChanged(ReachabilityStatus.WiFi_Full);

        Assert.Equal("Weak Strong None Weak", string.Join(' ', heard));
    }

    [Fact]
    public void The_text_form_of_a_request_contains_no_secrets()
    {
        const string key = "0123456789abcdef0123456789abcdef";
        m_web.Answer = _ => (200, $$"""{ "result": "{{key}}", "token": "short""");
        var request = WWWManager.RequestContents($"http://service.test/{key}/x?token=short");
        Finished(request);

        Assert.DoesNotMatch($"{key}|short", $"{request}");
    }

    [Fact]
    public void A_recipient_address_cannot_add_fields_to_a_mail() => Assert.Equal(
        "mailto:a@b.test;c@d.test%3Fbcc%3De?subject=Come%20%26%20play&body=",
        new EmailMessage("Come & play", null).AddressFor(["a@b.test", "c@d.test?bcc=e"]));

    [Fact]
    public async Task A_form_can_be_read_back_from_its_encoded_text()
    {
        var form = WebForms.Of(("who", "Maud & Co (!)"), ("data", """{ "a": 1 }"""));

        Assert.Equal(await new FormUrlEncodedContent(form.Fields).ReadAsStringAsync(), form.GetArgsString());
        Assert.Equal(("Maud & Co (!)", 1), ((string?)form.GetArgsJSON()["who"], (int?)form.GetArgsJSON()["data"]!["a"]));
    }

    private static string Overloaded => """{ "backOffOverloaded": "TRUE" }""";

    private WWWManager.Status Finished(WWWManager.Request request)
    {
        Assert.True(m_app.RunUntil(() => request.IsDone));
        return request.Status;
    }

    private void ForgetErrors(string expected)
    {
        Assert.All(m_app.Errors, error => Assert.Contains(expected, error.Text));
        m_app.Errors.Clear();
    }

    private sealed class ScriptedWeb : HttpMessageHandler
    {
        /// <summary>Returns the response for the last part of the address. If null, no response ever arrives.</summary>
        public Func<string, (int Code, string Body)>? Answer { get; set; }

        protected override async Task<HttpResponseMessage> SendAsync(HttpRequestMessage request, CancellationToken cancel)
        {
            if (Answer is null)
                await Task.Delay(Timeout.Infinite, cancel);
            var (code, body) = Answer!(request.RequestUri!.Segments[^1]);
            return new((HttpStatusCode)code) { Content = new StringContent(body, Encoding.UTF8, "application/json") };
        }
    }
}
