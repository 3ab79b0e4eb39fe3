/// <summary>The values for the placeholders of a text: <c>AddArg("AMT", 5)</c> fills <c>$AMT$</c>.</summary>
/// <param name="blockToken">A prefix for the names of all values: with "REWARD" the placeholder is <c>$REWARD_AMT$</c>.</param>
public sealed class MadlibBlock(string? blockToken = null)
{
    private readonly Dictionary<string, MadlibArg> m_madlibs = [];
    private string? m_blockToken = blockToken;

    public bool Empty => m_madlibs.Count == 0;

    public IEnumerable<MadlibArg> ArgumentList => m_madlibs.Values;

    /// <summary>Creates a block with one value.</summary>
    public static MadlibBlock With<T>(string token, T value) => new MadlibBlock().AddArg(token, value);

    /// <summary>Creates a block and calls <see cref="AddWords"/>.</summary>
    public static MadlibBlock WithWords(string token, Func<string?> words) => new MadlibBlock().AddWords(token, words);

    /// <summary>Adds a value. An existing one of the same name is replaced.</summary>
    /// <returns>This block, so that calls can be chained.</returns>
    public MadlibBlock AddArg<T>(string token, T value)
    {
        m_madlibs[token] = new MadlibArg(token, value);
        return this;
    }

    /// <summary>Adds text that a player has written, such as a name or a chat message. It is shown exactly as written.</summary>
    public MadlibBlock AddVerbatim(string token, string? text) => AddArg(token, new Verbatim(text));

    /// <summary>Adds a text that is composed by code, such as a time. The function is called again when the language changes.</summary>
    public MadlibBlock AddWords(string token, Func<string?> words) => AddArg(token, words);

    [PublicAPI]
    public bool ContainsArg(string token) => m_madlibs.ContainsKey(token);

    public void Clear() => m_madlibs.Clear();

    public string? GetToken() => m_blockToken;

    [PublicAPI]
    public void SetToken(string? token) => m_blockToken = token;
}

/// <summary>Several blocks for one text. If they contain the same name, the last one counts.</summary>
public sealed class MadlibBlockList : List<MadlibBlock>;
