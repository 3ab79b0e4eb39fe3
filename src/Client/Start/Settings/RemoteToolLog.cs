namespace MORV.Client;

/// <summary>What the developers' tools report of their own use. Nothing leaves a player's computer, so the game drops all of it.</summary>
public static class RemoteToolLog
{
    public static void Write(string subsystem, string eventName, string message)
    {
    }

    public static void Write(string subsystem, Exception fault, string message) => Write(subsystem, fault.GetType().Name, message);

    public static void WriteIfEditor(string subsystem, string eventName, string message) => Write(subsystem, eventName, message);

    public static void WriteIfEditor(string subsystem, Exception fault, string message) => Write(subsystem, fault, message);

    /// <summary>Whether a report that goes out once a day is due.</summary>
    public static bool ApproveOncePerDay(string key) => false;
}
