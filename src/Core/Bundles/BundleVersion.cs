using System.Globalization;
using Newtonsoft.Json;

/// <summary>Tells one state of a bundle from another: a hash of its files, or for the root bundle a number that counts up.</summary>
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

    /// <summary>32 hexadecimal digits.</summary>
    [JsonProperty]
    public string SerializedData
    {
        get => Data.ToString("x32", CultureInfo.InvariantCulture);
        init => Data = UInt128.TryParse(value, NumberStyles.HexNumber, CultureInfo.InvariantCulture, out var data)
            ? data
            : throw new FormatException("that is no version of a bundle");
    }

    public static BundleVersion Read(BinaryReader reader) => new() { SerializedData = reader.ReadText() };

    public static void Write(BinaryWriter writer, BundleVersion version) => writer.Write(version.SerializedData);

    public override string ToString() => SerializedData;
}
