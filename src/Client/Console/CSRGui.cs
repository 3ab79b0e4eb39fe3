namespace MORV.Client;

/// <summary>A screen of the console, as its manager sees it.</summary>
public abstract class CSRGui : Component
{
    /// <summary>The screen has been closed by its own button.</summary>
    public Action? OnClose { get; set; }

    /// <summary>A line of the log has come.</summary>
    public abstract void OnNewMessage(string line);

    /// <summary>Shows what was logged before the screen opened.</summary>
    public abstract void PopulateCSRLogs(IEnumerable<string> lines);
}
