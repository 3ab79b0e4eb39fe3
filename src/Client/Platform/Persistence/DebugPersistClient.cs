namespace Platform.Persistence;

/// <summary>Hooks for a second, readable store in developer builds. This game has no such store, so they are no-ops.</summary>
[PublicAPI]
public static class DebugPersistClient
{
    public static void Initialize()
    {
    }

    public static void SerializeToFile(string fileTitle, object value)
    {
    }

    public static void DeleteObjectLocal(string fullObjectId)
    {
    }

    public static void WipeDebugPersistData(string path)
    {
    }
}
