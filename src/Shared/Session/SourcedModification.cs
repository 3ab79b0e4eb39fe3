namespace MORV.Shared;

/// <summary>One change that the service decided.</summary>
[Tagged]
public abstract class SourcedModification
{
    /// <summary>The action that caused it: a reason constant of <see cref="AccountingHelpers"/>.</summary>
    public string Source { get; set => field = value ?? ""; } = "";
}

/// <summary>What happens to the record that a modification carries.</summary>
public enum ModificationType { Update, Add, Remove }
