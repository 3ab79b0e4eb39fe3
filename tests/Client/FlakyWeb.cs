namespace MORV.Tests;

/// <summary>The real wire, which loses what a test wants it to lose.</summary>
public sealed class FlakyWeb() : DelegatingHandler(new SocketsHttpHandler { UseProxy = false })
{
    private readonly List<string> m_sent = [];
    private readonly Dictionary<string, int> m_answersToLose = [];
    private readonly Dictionary<string, string> m_answers = [];
    private int m_nextToLose, m_nextSendingsToLose;

    /// <summary>How often a call, a method or a file was asked for.</summary>
    public int Count(string name) => m_sent.Count(sent => sent == name);

    /// <summary>The service gets the next requests of this name, but its answers never arrive.</summary>
    public void LoseAnswers(string name, int count) => m_answersToLose[name] = count;

    /// <summary>As <see cref="LoseAnswers"/>, whatever is asked for.</summary>
    public void LoseNextAnswers(int count) => m_nextToLose = count;

    /// <summary>As <see cref="LoseAnswers"/>, for whatever is asked for next.</summary>
    public void LoseNextCall(int sendings) => m_nextSendingsToLose = sendings;

    /// <summary>From now on every answer arrives.</summary>
    public void Heal()
    {
        m_answersToLose.Clear();
        m_nextToLose = m_nextSendingsToLose = 0;
    }

    /// <summary>From now on requests of this name get this text, and the service never hears of them. Null: it answers itself again.</summary>
    public void Answer(string name, string? text)
    {
        m_answers.Remove(name);
        if (text is not null)
            m_answers.Add(name, text);
    }

    // The app waits for each transfer, so there is never more than one in here.
    protected override async Task<HttpResponseMessage> SendAsync(HttpRequestMessage request, CancellationToken cancel)
    {
        var name = request.RequestUri!.Segments[^1];
        m_sent.Add(name);
        if (m_nextSendingsToLose > 0)
            (m_answersToLose[name], m_nextSendingsToLose) = (m_nextSendingsToLose, 0);
        if (m_answers.TryGetValue(name, out var text))
            return new() { Content = new StringContent(text, null, "application/json") };
        var response = await base.SendAsync(request, cancel);
        if (m_answersToLose.GetValueOrDefault(name) is > 0 and var left)
            m_answersToLose[name] = left - 1;
        else if (m_nextToLose > 0)
            m_nextToLose--;
        else
            return response;
        response.Dispose();
        throw new HttpRequestException("the answer got lost");
    }
}
