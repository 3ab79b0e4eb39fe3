namespace MORV.Client;

/// <summary>The base class of the console's screens, as their manager uses them.</summary>
public abstract class CSRGui : Component
{
    /// <summary>Called when the screen has been closed with its own button.</summary>
    public Action? OnClose { get; set; }

    /// <summary>Called for each new line of the log.</summary>
    public abstract void OnNewMessage(string line);

    /// <summary>Shows what was logged before the screen opened.</summary>
    public abstract void PopulateCSRLogs(IEnumerable<string> lines);
}
