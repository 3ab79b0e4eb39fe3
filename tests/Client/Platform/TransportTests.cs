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

    private static string Overloaded => """{ "backOffOverloaded": "TRUE" }""";

    private WWWManager.Status Finished(WWWManager.Request request)
    {
        Assert.True(m_app.RunUntil(() => request.IsDone));
        return request.Status;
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
