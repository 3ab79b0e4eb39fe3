using Newtonsoft.Json;

namespace Platform.Store;

/// <summary>A named group of bundles.</summary>
[JsonObject(MemberSerialization.OptIn)]
public sealed class ItemCategory : PicturedRecord
{
    [JsonProperty("name")] public string? Name { get; set; }
    [JsonProperty("displayName")] public string? DisplayName { get; set; }
    [PublicAPI]
    [JsonProperty("title")] public string? Title => DisplayName;

    /// <summary>Categories are sorted by this, the lowest first.</summary>
    [JsonProperty("position")] public int Position { get; set; }

    /// <summary>The SKUs of its bundles, in the order in which they are shown.</summary>
    [JsonProperty("skus")] public List<string>? Skus { get; set; }

    [JsonProperty("tags")] public List<string>? Tags { get; set; }
    [JsonProperty("imagePath")] public override string ImagePath { get; set; } = "";

    /// <summary>Whether one of its bundles has a banner and can be bought.</summary>
    public bool ContainsBanner { get; set; }

    protected override string ImageName => $"category_{Name}";
}
