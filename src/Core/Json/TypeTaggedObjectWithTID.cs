/// <summary>An object of any listed class, with the id of the template that it belongs to.</summary>
public sealed record TypeTaggedObjectWithTID(int TID, object? Object)
{
    public static string ToJSON(object? value, int tid) => SerializerBridge.ToJson(new TypeTaggedObjectWithTID(tid, value));

    /// <summary>Null for any fault.</summary>
    public static TypeTaggedObjectWithTID? FromJSON(string? json) => SerializerBridge.TryFromJson(json, out TypeTaggedObjectWithTID? read) ? read : null;
}
