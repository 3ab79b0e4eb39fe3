using Newtonsoft.Json;

/// <summary>A 128-bit identifier that is stored as the text it was given, and compared by its value.</summary>
public sealed class GUID : IEquatable<GUID>, IComparable<GUID>
{
    public static readonly GUID INVALID_GUID = new(Guid.Empty.ToString());

    /// <exception cref="FormatException">The text is neither empty nor an identifier.</exception>
    [JsonConstructor]
    public GUID([JsonProperty("m_ID")] string? id = "") => (ID, Value) = (id ?? "", string.IsNullOrEmpty(id) ? Guid.Empty : Guid.Parse(id));

    [JsonProperty("m_ID")]
    public string ID { get; }

    public Guid Value { get; }

    public static GUID GenerateID() => new(Guid.NewGuid().ToString());

    public static bool TryParse(string? input, out GUID parsed)
    {
        var isOne = Guid.TryParse(input, out var value);
        parsed = isOne ? new(value.ToString()) : new();
        return isOne;
    }

    public bool IsValid() => Value != Guid.Empty;

    public bool Equals(GUID? other) => Value == other?.Value;

    public int CompareTo(GUID? other) => Value.CompareTo(other?.Value);

    public override bool Equals(object? other) => Equals(other as GUID);

    public override int GetHashCode() => Value.GetHashCode();

    public override string ToString() => ID;

    public static bool operator ==(GUID? a, GUID? b) => a?.Value == b?.Value;
    public static bool operator !=(GUID? a, GUID? b) => !(a == b);
}
