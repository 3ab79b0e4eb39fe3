/// <summary>The values for the gaps of a text: <c>AddArg("AMT", 5)</c> fills <c>$AMT$</c>.</summary>
/// <param name="blockToken">Stands before the names of all its values: with "REWARD" the gap is <c>$REWARD_AMT$</c>.</param>
public sealed class MadlibBlock(string? blockToken = null)
{
    private readonly Dictionary<string, MadlibArg> m_madlibs = [];
    private string? m_blockToken = blockToken;

    public bool Empty => m_madlibs.Count == 0;

    public IEnumerable<MadlibArg> ArgumentList => m_madlibs.Values;

    /// <summary>A block with its first value.</summary>
    public static MadlibBlock With<T>(string token, T value) => new MadlibBlock().AddArg(token, value);

    /// <summary>A block that begins with <see cref="AddWords"/>.</summary>
    public static MadlibBlock WithWords(string token, Func<string?> words) => new MadlibBlock().AddWords(token, words);

    /// <summary>Replaces an earlier value of that token.</summary>
    /// <returns>This block, for the next value.</returns>
    public MadlibBlock AddArg<T>(string token, T value)
    {
        m_madlibs[token] = new MadlibArg(token, value);
        return this;
    }

    /// <summary>For what a player wrote, such as a name or a line of chat: it is shown as written.</summary>
    public MadlibBlock AddVerbatim(string token, string? text) => AddArg(token, new Verbatim(text));

    /// <summary>For words that code puts together, such as a time or a short number: they are asked for anew in each language.</summary>
    public MadlibBlock AddWords(string token, Func<string?> words) => AddArg(token, words);

    public bool ContainsArg(string token) => m_madlibs.ContainsKey(token);

    public void Clear() => m_madlibs.Clear();

    public string? GetToken() => m_blockToken;

    public void SetToken(string? token) => m_blockToken = token;
}

/// <summary>Several blocks for one text; where names clash, the later block wins.</summary>
public sealed class MadlibBlockList : List<MadlibBlock>;
