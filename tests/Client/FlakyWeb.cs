namespace MORV.Tests;

/// <summary>The real wire, which loses what a test wants it to lose.</summary>
public sealed class FlakyWeb() : DelegatingHandler(new SocketsHttpHandler { UseProxy = false })
{
    private readonly List<string> m_sent = [];
    private readonly Dictionary<string, int> m_answersToLose = [];

    /// <summary>How often a call, a method or a file was asked for.</summary>
    public int Count(string name) => m_sent.Count(sent => sent == name);

    /// <summary>The service gets the next requests of this name, but its answers never arrive.</summary>
    public void LoseAnswers(string name, int count) => m_answersToLose[name] = count;

    // The app waits for each transfer, so there is never more than one in here.
    protected override async Task<HttpResponseMessage> SendAsync(HttpRequestMessage request, CancellationToken cancel)
    {
        var name = request.RequestUri!.Segments[^1];
        m_sent.Add(name);
        var response = await base.SendAsync(request, cancel);
        if (m_answersToLose.GetValueOrDefault(name) == 0)
            return response;
        m_answersToLose[name]--;
        response.Dispose();
        throw new HttpRequestException("the answer got lost");
    }
}
