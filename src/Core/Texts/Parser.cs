using System.Text.RegularExpressions;

/// <summary>Reads the small language of the string tables into a <see cref="ParseTree"/>. It never throws.</summary>
public sealed partial class Parser
{
    private const int DEFAULT_SLOT = 1;
    private const int MOST_DIGITS = 99;
    private const int NOTHING_FITS = 2;
    private const int EXPECTED_OTHER = 4097;

    private readonly string m_input;
    private readonly List<ParseError> m_errors = [];
    private int m_position;

    private Parser(string input) => m_input = input;

    [GeneratedRegex(@"\G#(-?[0-9]+):")]
    private static partial Regex Index { get; }

    [GeneratedRegex(@"\G\{([^\[\]{}|]+)")]
    private static partial Regex OptionBlockStart { get; }

    [GeneratedRegex(@"\G\s*\|\s*([^\[\]{}|]*)")]
    private static partial Regex NextOption { get; }

    [GeneratedRegex(@"\G\[([!mfipvns1E-]+)\]\s*")]
    private static partial Regex Selector { get; }

    [GeneratedRegex(@"\G\}")]
    private static partial Regex OptionBlockEnd { get; }

    [GeneratedRegex(@"\G\$([^#$&{}%\s]+)\$")]
    private static partial Regex Parameter { get; }

    [GeneratedRegex(@"\G%([-+0taz]+)([0-9]*)(?:\.([0-9]*))?")]
    private static partial Regex Format { get; }

    /// <summary>A run of plain text, or one special character, escaped or alone.</summary>
    [GeneratedRegex(@"\G(?:(?<text>[^#$&{}%\\]+)|\\?(?<text>[#$&{}%]))")]
    private static partial Regex Text { get; }

    public static ParseTree Parse(string input)
    {
        var parser = new Parser(input);
        if (input.Length == 0)
            parser.Miss();

        var nodes = new List<ParseNode?>();
        while (parser.m_position < input.Length)
            nodes.Add(parser.ReadTop());

        // The rest was read for its errors only.
        return new ParseTree([.. nodes.TakeWhile(node => node is not null).Select(node => node!)], parser.m_errors);
    }

    /// <summary>Null: the text ends here.</summary>
    private ParseNode? ReadTop()
    {
        if (Scan(Index) is { } index)
            return ReadInSlot(int.TryParse(index[1].Value, out var slot) ? slot : DEFAULT_SLOT) ?? Miss();
        if (ReadInSlot(DEFAULT_SLOT) is { } node)
            return node;
        if (Scan(Text) is { } text)
            return new BasicText(text["text"].Value);

        // All that is left is a backslash that escapes nothing.
        m_position++;
        return Miss("TAGS");
    }

    private ParseNode? ReadInSlot(int slot)
    {
        if (Scan(OptionBlockStart) is { } start)
            return ReadOptions(start[1].Value, slot);
        if (Scan(Format) is not { } format)
            return ReadParameter(slot, FormatFlags.Default);

        var flags = new FormatFlags(format[1].Value, Digits(format[2]) ?? 0, Digits(format[3]) ?? FormatFlags.Default.Precision);
        return ReadParameter(slot, flags) ?? Miss("PARAMETER") ?? new BasicText("");
    }

    private ParamBlock? ReadParameter(int slot, FormatFlags format) =>
        Scan(Parameter) is { } name ? new(name[1].Value, slot, format) : null;

    private OptionBlock ReadOptions(string first, int slot)
    {
        List<OptionData> options = [ReadSelector(first)];
        while (Scan(NextOption) is { } next)
        {
            if (next[1].Length == 0)
                Miss("OPTION_SET");
            options.Add(next[1].Length == 0 ? new OptionData("", "") : ReadSelector(next[1].Value));
        }
        if (Scan(OptionBlockEnd) is null)
            Miss("OPTION_BLOCK_END");
        return new OptionBlock(options, slot);
    }

    private OptionData ReadSelector(string wording) => new(wording, Scan(Selector)?[1].Value ?? "");

    private GroupCollection? Scan(Regex token)
    {
        var match = token.Match(m_input, m_position);
        m_position += match.Length;
        return match.Success ? match.Groups : null;
    }

    private ParseNode? Miss(string? expected = null)
    {
        var found = m_position < m_input.Length ? m_input[m_position].ToString().Trim('\n') : "EOF";
        var before = m_input.AsSpan(0, m_position);
        m_errors.Add(new ParseError(
            $"Unexpected token '{found}' found." + (expected is null ? "" : $" Expected {expected}"),
            expected is null ? NOTHING_FITS : EXPECTED_OTHER,
            m_position,
            before.Count('\n') + 1,
            m_position - before.LastIndexOf('\n')));
        return null;
    }

    private static int? Digits(Group group) => int.TryParse(group.Value, out var number) ? Math.Min(number, MOST_DIGITS) : null;
}
