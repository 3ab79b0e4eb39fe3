using Platform.Networking;

namespace MORV.Tests;

/// <summary>The real connection, which loses messages when a test wants it to.</summary>
public sealed class FlakyWeb() : DelegatingHandler(new SocketsHttpHandler { UseProxy = false, ConnectCallback = ServiceConnection.Open })
{
    private readonly List<string> m_sent = [];
    private readonly Dictionary<string, int> m_answersToLose = [];
    private readonly Dictionary<string, string> m_answers = [];
    private int m_nextToLose, m_nextSendingsToLose;

    /// <summary>Returns how often a call, a method or a file was requested.</summary>
    public int Count(string name) => m_sent.Count(sent => sent == name);

    /// <summary>Lets the next requests of this name reach the service, but loses the responses.</summary>
    public void LoseAnswers(string name, int count) => m_answersToLose[name] = count;

    /// <summary>Does the same as <see cref="LoseAnswers"/> for the next requests, whatever their names are.</summary>
    public void LoseNextAnswers(int count) => m_nextToLose = count;

    /// <summary>Does the same as <see cref="LoseAnswers"/> for the next call and its retries, whatever its name is.</summary>
    public void LoseNextCall(int sendings) => m_nextSendingsToLose = sendings;

    /// <summary>Delivers every response from now on.</summary>
    public void Heal()
    {
        m_answersToLose.Clear();
        m_nextToLose = m_nextSendingsToLose = 0;
    }

    /// <summary>Answers requests of this name with the given text, without asking the service. Null lets the service answer again.</summary>
    public void Answer(string name, string? text)
    {
        m_answers.Remove(name);
        if (text is not null)
            m_answers.Add(name, text);
    }

    // The app sends one request at a time, so this method needs no lock.
    protected override async Task<HttpResponseMessage> SendAsync(HttpRequestMessage request, CancellationToken cancel)
    {
        var name = request.RequestUri!.Segments[^1];
        m_sent.Add(name);
        if (m_nextSendingsToLose > 0)
        {
            m_answersToLose[name] = m_nextSendingsToLose;
            m_nextSendingsToLose = 0;
        }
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
