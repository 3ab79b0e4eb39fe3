/// <summary>An object of any listed class, and the id of the template that it belongs to.</summary>
public sealed record TypeTaggedObjectWithTID(int TID, object? Object)
{
    [PublicAPI]
    public static string ToJSON(object? value, int tid) => SerializerBridge.ToJson(new TypeTaggedObjectWithTID(tid, value));

    /// <summary>Parses the JSON, or returns null for any error.</summary>
    [PublicAPI]
    public static TypeTaggedObjectWithTID? FromJSON(string? json) =>
        SerializerBridge.TryFromJson(json, out TypeTaggedObjectWithTID? read) ? read : null;
}
