namespace MORV.Client;

/// <summary>
/// Takes the reports that developers' tools send about their use. The game drops them all, because nothing leaves a player's computer.
/// </summary>
[PublicAPI]
public static class RemoteToolLog
{
    public static void Write(string subsystem, string eventName, string message)
    {
    }

    public static void Write(string subsystem, Exception fault, string message) => Write(subsystem, fault.GetType().Name, message);

    public static void WriteIfEditor(string subsystem, string eventName, string message) => Write(subsystem, eventName, message);

    public static void WriteIfEditor(string subsystem, Exception fault, string message) => Write(subsystem, fault, message);

    /// <summary>Whether a report that is sent once a day is due.</summary>
    public static bool ApproveOncePerDay(string key) => false;
}
