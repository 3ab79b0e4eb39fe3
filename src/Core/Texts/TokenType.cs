/// <summary>What a piece of a text is: first the rules, which are made of other pieces, then the tokens, which have letters.</summary>
public enum TokenType
{
    _NONE_,

    /// <summary>None of those that were expected.</summary>
    _UNDETERMINED_,

    Start,
    Top,
    Index,
    OptionBlock,
    Option,
    ParamBlock,
    FormatNumber,
    EscapeTags,
    BasicText,
    TagsAsText,

    /// <summary>The slot of what follows: <c>#2:</c></summary>
    INDEX,

    /// <summary>A brace and the first wording.</summary>
    OPTION_BLOCK_START,
    OPTION_BLOCK_END,

    /// <summary>A further wording.</summary>
    OPTION_SET,

    /// <summary>The letters that speak for a wording: <c>[!1]</c></summary>
    OPTION_PARAM_BLOCK,
    OPTION_PARAM_SEP,

    /// <summary>A gap: <c>$AMT$</c></summary>
    PARAMETER,

    /// <summary>How the number of the next gap is written: <c>%+.1</c></summary>
    FORMAT,
    ESCAPE,

    /// <summary>One of # $ &amp; { } % that begins nothing.</summary>
    TAGS,
    NOT_TAGS,
    EOF,
    WHITESPACE,
}
