using System.Runtime.Serialization;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

/// <summary>A 128-bit identifier. It keeps its original text, but is compared by value.</summary>
[JsonObject(MemberSerialization.OptIn)]
public sealed class GUID : IEquatable<GUID>, IComparable<GUID>, IComparable<Guid>
{
    public static readonly GUID INVALID_GUID = new(Guid.Empty.ToString());

    [JsonProperty]
    private string m_ID = "";

    [NonSerialized]
    private Guid m_Guid;

    public GUID()
    {
    }

    /// <exception cref="FormatException">The text isn't a valid identifier.</exception>
    public GUID(string id)
    {
        m_Guid = Guid.Parse(id);
        m_ID = id;
    }

    public string ID => m_ID;

    public Guid Value => m_Guid;

    public static bool IsNull(string? id) => string.IsNullOrEmpty(id);

    public static bool TryParse(string? input, out GUID parsed)
    {
        var isOne = Guid.TryParse(input, out var value);
        parsed = isOne ? new(value.ToString()) : new();
        return isOne;
    }

    /// <summary>Parses the object's member "ID".</summary>
    [PublicAPI]
    public static bool FromJson(JObject? json, out GUID parsed)
    {
        parsed = INVALID_GUID;
        return json?["ID"] is JValue { Value: string { Length: > 0 } text } && TryParse(text, out parsed);
    }

    [PublicAPI]
    public void GenerateID()
    {
        m_Guid = Guid.NewGuid();
        m_ID = m_Guid.ToString();
    }

    public void ClearID()
    {
        m_Guid = Guid.Empty;
        m_ID = "";
    }

    /// <summary>Calculates the value from the deserialised text.</summary>
    public void OnPostLoad()
    {
        if (IsNull(m_ID))
            ClearID();
        else
            m_Guid = Guid.Parse(m_ID);
    }

    [PublicAPI]
    public bool IsValid() => m_Guid != Guid.Empty;

    public bool Equals(GUID? other) => Value == other?.Value;

    public int CompareTo(GUID? other) => Value.CompareTo(other?.Value);

    public int CompareTo(Guid other) => Value.CompareTo(other);

    public override bool Equals(object? other) => Equals(other as GUID);

    public override int GetHashCode() => Value.GetHashCode();

    [PublicAPI]
    public byte[] ToByteArray() => Value.ToByteArray();

    public override string ToString() => ID;

    /// <summary>Formats the value in one of the formats of <see cref="Guid"/>: "N", "D", "B", "P" or "X".</summary>
    [PublicAPI]
    public string ToString(string format, IFormatProvider? provider = null) => Value.ToString(format, provider);

    public static bool operator ==(GUID? a, GUID? b) => a?.Value == b?.Value;
    public static bool operator !=(GUID? a, GUID? b) => !(a == b);

    [OnDeserialized]
    private void OnDeserialized(StreamingContext context) => OnPostLoad();
}
