using Newtonsoft.Json;

/// <summary>A bundle's entry in the bundle manifest. Lists that are null count as empty.</summary>
public sealed class BMEntry
{
    public byte m_id;
    public string m_name = "";
    public BundleVersion m_version = new();

    /// <summary>The download size in bytes. Like the checksum, it is 0 if the bundle isn't packed.</summary>
    public uint m_size;

    public uint m_crc;
    public bool m_includedInPlayer;

    /// <summary>Whether it is loaded together with any other bundle, and never unloaded to free memory.</summary>
    public bool m_alwaysLoaded;

    /// <summary>Whether it must be downloaded regardless of the unlock codes.</summary>
    public bool m_alwaysDownloaded;

    public List<string>? m_requiredBundleNames;
    public List<string>? m_requiredCodes;
    public List<string>? m_zscenes;
    public List<string>? m_zassets;

    /// <summary>The version of the bundle that is shipped with the game, if this entry belongs to a release.</summary>
    [JsonIgnore] public BundleVersion? m_rootBundleVersion;

    [JsonIgnore] public bool m_loadedInMemory;
    [JsonIgnore] public Bundle? m_assetBundle;

    public BMEntry()
    {
    }

    public BMEntry(byte id, string name, BundleVersion version, uint size, uint crc)
    {
        m_id = id;
        m_name = name;
        m_version = version;
        m_size = size;
        m_crc = crc;
    }

    [JsonIgnore]
    public bool HasRequiredCodes => m_requiredCodes is { Count: > 0 };

    [JsonIgnore]
    public bool IsRequiredDownload => m_includedInPlayer || m_alwaysDownloaded || m_alwaysLoaded;

    /// <summary>Whether the bundle that is shipped with the game is up to date.</summary>
    [JsonIgnore]
    public bool IsPlayerBundle => m_includedInPlayer && (m_rootBundleVersion is not { IsValid: true } || m_rootBundleVersion == m_version);

    public static BMEntry FromStream(BinaryReader reader) =>
        new(reader.ReadByte(), reader.ReadText(), BundleVersion.Read(reader), reader.ReadUInt32(), reader.ReadUInt32())
        {
            m_includedInPlayer = reader.ReadBoolean(),
            m_alwaysLoaded = reader.ReadBoolean(),
            m_alwaysDownloaded = reader.ReadBoolean(),
            m_zscenes = reader.ReadList(ManifestFormat.ReadText),
            m_zassets = reader.ReadList(ManifestFormat.ReadText),
            m_requiredBundleNames = reader.ReadList(ManifestFormat.ReadText),
            m_requiredCodes = reader.ReadList(ManifestFormat.ReadText),
        };

    public void SetRootBundleVersion(BMEntry root)
    {
        if (m_includedInPlayer)
            m_rootBundleVersion = root.m_version;
    }

    public void Write(BinaryWriter writer)
    {
        writer.Write(m_id);
        writer.Write(m_name);
        BundleVersion.Write(writer, m_version);
        writer.Write(m_size);
        writer.Write(m_crc);
        writer.Write(m_includedInPlayer);
        writer.Write(m_alwaysLoaded);
        writer.Write(m_alwaysDownloaded);
        foreach (var list in new[] { m_zscenes, m_zassets, m_requiredBundleNames, m_requiredCodes })
            writer.WriteList(list, (text, into) => into.Write(text));
    }
}
