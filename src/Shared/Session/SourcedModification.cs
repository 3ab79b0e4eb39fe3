namespace MORV.Shared;

/// <summary>A change made by the service.</summary>
[Tagged]
public abstract class SourcedModification
{
    /// <summary>The reason for the change: one of the constants in <see cref="AccountingHelpers"/>.</summary>
    public string Source { get; set => field = value ?? ""; } = "";
}

/// <summary>What to do with the record in a modification.</summary>
public enum ModificationType { Update, Add, Remove }
