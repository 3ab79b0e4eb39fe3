using System.Globalization;
using Newtonsoft.Json;

/// <summary>Identifies a version of a bundle: a hash of its files, or an increasing number for the root bundle.</summary>
[JsonObject(MemberSerialization.OptIn)]
public sealed record BundleVersion
{
    public BundleVersion()
    {
    }

    public BundleVersion(UInt128 data) => Data = data;

    public BundleVersion(int number) => Data = (uint)number;

    public UInt128 Data { get; private init; }

    public bool IsValid => Data != 0;

    /// <summary>The version as 32 hexadecimal digits.</summary>
    [JsonProperty]
    public string SerializedData
    {
        get => Data.ToString("x32", CultureInfo.InvariantCulture);
        init => Data = UInt128.TryParse(value, NumberStyles.HexNumber, CultureInfo.InvariantCulture, out var data)
            ? data
            : throw new FormatException("the version of a bundle must be 32 hexadecimal digits");
    }

    public static BundleVersion Read(BinaryReader reader) => new() { SerializedData = reader.ReadText() };

    public static void Write(BinaryWriter writer, BundleVersion version) => writer.Write(version.SerializedData);

    public override string ToString() => SerializedData;
}
