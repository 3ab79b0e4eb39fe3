/// <summary>The types of nodes and tokens: first the rules, which consist of other parts, then the tokens, which are text.</summary>
public enum TokenType
{
    _NONE_,

    /// <summary>None of the expected types.</summary>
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

    /// <summary>An opening brace with the first option.</summary>
    OPTION_BLOCK_START,
    OPTION_BLOCK_END,

    /// <summary>A further option.</summary>
    OPTION_SET,

    /// <summary>The letters for which an option is chosen: <c>[!1]</c></summary>
    OPTION_PARAM_BLOCK,
    OPTION_PARAM_SEP,

    /// <summary>A placeholder: <c>$AMT$</c></summary>
    PARAMETER,

    /// <summary>The number format of the next placeholder: <c>%+.1</c></summary>
    FORMAT,
    ESCAPE,

    /// <summary>One of # $ &amp; { } % without a special meaning.</summary>
    TAGS,
    NOT_TAGS,
    EOF,
    WHITESPACE,
}
