/// <summary>A text taken apart into words, gaps and choices. A malformed text still has a tree: what could be read of it.</summary>
public sealed record ParseTree(IReadOnlyList<ParseNode> Nodes, IReadOnlyList<ParseError> Errors);

/// <param name="Message">Says what it expected: PARAMETER is a gap, TAGS one of # $ &amp; { } %, OPTION_SET a wording, OPTION_BLOCK_END a }.</param>
/// <param name="Line">From 1, as the column.</param>
public sealed record ParseError(string Message, int Code, int Position, int Line, int Column);

public abstract record ParseNode;

public sealed record BasicText(string Text) : ParseNode;

/// <summary>A gap such as <c>$AMT$</c>. Its value's letters go into the slot.</summary>
public sealed record ParamBlock(string Name, int Slot, FormatFlags Format) : ParseNode;

/// <summary>A choice of wordings such as <c>{coin|coins[!1]}</c>, made by the letters in the slot.</summary>
public sealed record OptionBlock(IReadOnlyList<OptionData> Options, int Slot) : ParseNode;

/// <param name="Params">The letters that speak for this wording; one after "!" speaks for it by its absence.</param>
public sealed record OptionData(string Text, string Params);
