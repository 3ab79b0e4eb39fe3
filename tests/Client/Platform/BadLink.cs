using System.Net.Http.Headers;
using System.Text;

namespace MORV.Tests;

/// <summary>The real connection, with a fault every few requests.</summary>
public sealed class BadLink(int seed) : DelegatingHandler(new SocketsHttpHandler { UseProxy = false })
{
    private const int FARTHEST_LATE = 30;

    private readonly Random m_random = new(seed);
    private readonly List<(int Due, Letter Letter)> m_late = [];
    private readonly SemaphoreSlim m_oneAtATime = new(1);
    private TaskCompletionSource? m_jam;
    private int m_sent, m_underWay;

    public enum Mishap { DropsRequest, DropsAnswer, DelaysRequest, CutsAnswer, Repeats, RepeatsLate, GarblesRequest, GarblesAnswer }

    /// <summary>How likely a fault is for each request.</summary>
    public double Chance { get; set; }

    public Dictionary<Mishap, int> Happened { get; } = [];

    /// <summary>Blocks all messages during the given action. Afterwards they all arrive, even those that the sender has given up on.</summary>
    public void Jam(Action meanwhile)
    {
        m_jam = new(TaskCreationOptions.RunContinuationsAsynchronously);
        meanwhile();
        m_jam.SetResult();
        Assert.True(SpinWait.SpinUntil(() => Volatile.Read(ref m_underWay) == 0, TimeSpan.FromSeconds(30)));
    }

    protected override async Task<HttpResponseMessage> SendAsync(HttpRequestMessage request, CancellationToken cancel)
    {
        Interlocked.Increment(ref m_underWay);
        var letter = new Letter(request, request.Content is null ? null : await request.Content.ReadAsStringAsync(CancellationToken.None));
        await (m_jam?.Task ?? Task.CompletedTask);
        await m_oneAtATime.WaitAsync(CancellationToken.None);
        try
        {
            m_sent++;
            foreach (var late in m_late.FindAll(late => late.Due == m_sent))
                (await Deliver(late.Letter)).Dispose();
            m_late.RemoveAll(late => late.Due == m_sent);
            return m_random.NextDouble() < Chance ? await Spoil(letter) : await Deliver(letter);
        }
        finally
        {
            m_oneAtATime.Release();
            Interlocked.Decrement(ref m_underWay);
        }
    }

    private async Task<HttpResponseMessage> Spoil(Letter letter)
    {
        var mishap = m_random.GetItems(Enum.GetValues<Mishap>(), 1)[0];
        Happened[mishap] = Happened.GetValueOrDefault(mishap) + 1;
        if (mishap is Mishap.DelaysRequest or Mishap.RepeatsLate)
            m_late.Add((m_sent + m_random.Next(1, FARTHEST_LATE), letter));
        if (mishap is Mishap.DropsAnswer or Mishap.Repeats)
            (await Deliver(letter)).Dispose();
        if (mishap is Mishap.DropsRequest or Mishap.DropsAnswer or Mishap.DelaysRequest)
            throw new HttpRequestException("it got lost");

        var answer = await Deliver(mishap == Mishap.GarblesRequest ? letter with { Body = letter.Body?.Replace("%3A", "%00") } : letter);
        if (mishap is Mishap.CutsAnswer or Mishap.GarblesAnswer)
        {
            var bytes = await answer.Content.ReadAsByteArrayAsync();
            var spoiled = mishap == Mishap.CutsAnswer ? bytes[..m_random.Next(bytes.Length)] : [.. bytes.Reverse()];
            answer.Content = new ByteArrayContent(spoiled) { Headers = { ContentType = answer.Content.Headers.ContentType } };
        }
        return answer;
    }

    private Task<HttpResponseMessage> Deliver(Letter letter)
    {
        var request = new HttpRequestMessage(letter.Request.Method, letter.Request.RequestUri);
        foreach (var (name, values) in letter.Request.Headers)
            request.Headers.TryAddWithoutValidation(name, values);
        if (letter.Body is not null)
            request.Content = new StringContent(letter.Body, Encoding.UTF8, new MediaTypeHeaderValue("application/x-www-form-urlencoded"));
        return base.SendAsync(request, CancellationToken.None);
    }

    private sealed record Letter(HttpRequestMessage Request, string? Body);
}
