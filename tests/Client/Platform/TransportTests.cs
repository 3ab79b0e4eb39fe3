using System.Net;
using System.Text;
using Platform.Networking;
using static Platform.Networking.WWWManager.Status;

namespace MORV.Tests;

/// <summary>What the transport makes of answers that our own service never gives.</summary>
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
    public void The_answer_gives_the_status(int code, string body, WWWManager.Status status)
    {
        m_web.Answer = _ => (code, body);

        Assert.Equal(status, Finished(WWWManager.RequestContents(ADDRESS)));
    }

    [Fact]
    public void A_request_without_an_answer_times_out()
    {
        (m_app.WaitsForLoads, m_web.Answer) = (false, null);
        var request = WWWManager.RequestContents(ADDRESS, timeout: 3);

        m_app.Run(2.9f);
        Assert.False(request.IsDone);
        Assert.Equal(TimedOut, Finished(request));
    }

    [Fact]
    public void A_token_that_always_expires_ends_the_transaction()
    {
        Platform.Login.LoginIDs.CID = "7";
        m_web.Answer = name => (200, name == "getToken" ? """{ "status": 0, "result": "t" }""" : """{ "status": 207 }""");

        Assert.Equal(UnableToRetrieveToken, Finished(WWWManager.RequestContentsWithTransaction(ADDRESS, "7", new())));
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
    public void A_recurring_request_goes_on_after_a_run_that_fails_and_ends_with_its_run()
    {
        var runs = 0;
        RecurringWebRequest? poll = null;
        poll = new(1000, Ask, "Poll");
        poll.Start();
        Assert.True(m_app.RunUntil(() => runs == 3, atMost: 5));

        poll.Stop();
        m_app.Run(5);
        Assert.Equal((3, 0), (runs, Runnable.TrackedCount("Poll")));

        poll.Start(); // its fourth run ends it at once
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
    public void A_listener_that_fails_keeps_nobody_from_hearing_that_the_service_is_gone_or_back()
    {
        ClientConfig.Instance.Parse("http://service.test", "<Configuration><NCSIUrl>http://service.test/</NCSIUrl></Configuration>");
        var (isThere, heard) = (true, new List<ReachabilityStatus>());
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

        Assert.Equal([ReachabilityStatus.WiFi_Full, ReachabilityStatus.No_Connection, ReachabilityStatus.WiFi_Full], heard);
        ForgetErrors("This listener fails");
    }

    [Theory]
    [InlineData(false, "", InvalidToken)]
    [InlineData(false, "7", TransactionCanceled)] // the player's own newer token
    [InlineData(true, "", TransactionCanceled)] // after a pause the data is loaded anew first
    public void A_refused_token_ends_the_login_unless_there_is_an_excuse(bool wasPaused, string tokenCid, WWWManager.Status status)
    {
        Platform.Login.LoginIDs.CID = "7";
        var heard = "";
        WWWManager.Instance.InvalidTokenEvent += () => heard += "logged out";
        WWWManager.Instance.PlayerDataOutOfDateEvent += () => heard += "reload";
        m_web.Answer = name =>
            (200, name == "getToken" ? """{ "status": 0, "result": "t" }""" : $$"""{ "status": 206, "tokenCid": "{{tokenCid}}" }""");
        if (wasPaused)
            m_app.SetPaused(true);

        // One for another player is never sent, and leaves the excuse to the next.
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
    public void A_download_that_stands_still_is_given_up_after_the_probe_and_eight_seconds_whatever_its_time_out()
    {
        (m_app.WaitsForLoads, m_web.Answer) = (false, null);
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
    public void A_stall_is_too_little_in_five_seconds(uint size, int bytesOf1024, bool isStalled)
    {
        var monitor = new StallMonitor(new() { DownloadSize = size }, start: 0);

        Assert.False(monitor.IsStalled(3.1, 0) || monitor.IsStalled(8, 0) || monitor.IsStalled(8.2, 0.5f));
        Assert.Equal(isStalled, monitor.IsStalled(13.3, 0.5f + bytesOf1024 / 1024f));
    }

    [Fact]
    public void The_strength_of_the_connection_is_told_when_it_changes_its_band()
    {
        var (connectivity, heard) = (Connectivity.Instance, new List<Connectivity.ConnectionStrength>());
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
    public void A_requests_text_form_gives_no_secret_away()
    {
        const string key = "0123456789abcdef0123456789abcdef";
        m_web.Answer = _ => (200, $$"""{ "result": "{{key}}", "token": "short""");
        var request = WWWManager.RequestContents($"http://service.test/{key}/x?token=short");
        Finished(request);

        Assert.DoesNotMatch($"{key}|short", $"{request}");
    }

    [Fact]
    public void A_recipient_cant_add_fields_to_a_mail() => Assert.Equal(
        "mailto:a@b.test;c@d.test%3Fbcc%3De?subject=Come%20%26%20play&body=",
        new EmailMessage("Come & play", null).AddressFor(["a@b.test", "c@d.test?bcc=e"]));

    [Fact]
    public async Task A_form_reads_back_as_it_travels()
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
        /// <summary>By the last part of the address; null: none ever comes.</summary>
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
