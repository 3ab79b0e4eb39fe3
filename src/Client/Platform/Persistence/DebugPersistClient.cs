namespace Platform.Persistence;

/// <summary>The places at which a developer's build could keep a second, readable store. This game keeps none, so they do nothing.</summary>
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
