using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace MORV.Tests;

public sealed class SerializerBridgeTests
{
    [Fact]
    public void Data_makes_the_round_trip_and_caches_stay_behind()
    {
        var templates = new TestTemplates();
        var sample = templates.Add(new SampleTemplate(), -5);
        var sent = new Parcel(9) { Entries = [new LoudSampleEntry { m_day = DayOfWeek.Friday }], Template = sample, m_cache = 1 };

        var json = SerializerBridge.ToJson(sent);
        var got = SerializerBridge.FromJson<Parcel>(json, templates)!;

        Assert.Contains("""{"$type":"MORV.Tests.LoudSampleEntry, MORV","m_day":5""", json);
        Assert.Contains("\"TID:-5\"", json);
        Assert.Equal((9, 0, sample), (got.Weight, got.m_cache, got.Template));
        Assert.IsType<LoudSampleEntry>(Assert.Single(got.Entries)); // the default entry is replaced, not kept
    }

    [Theory]
    [InlineData("System.IO.FileInfo, System.Private.CoreLib")]
    [InlineData("System.Collections.Generic.List`1[[System.IO.FileInfo]], System.Private.CoreLib")]
    [InlineData("ContentIndex, MORV")] // ours, but no data
    public void Only_listed_classes_are_made(string name) =>
        Assert.Throws<JsonSerializationException>(() => SerializerBridge.FromJson<object>($$"""{ "$type": "{{name}}" }"""));

    [Theory]
    [InlineData("""{ "Entries": 5 }""")]
    [InlineData("""{ "$type": {} }""")] // the reader itself stumbles over it
    public void Text_from_outside_that_is_damaged_is_no_more_than_an_answer(string json) =>
        Assert.False(SerializerBridge.TryFromJson(json, out Parcel? _));

    [Fact]
    public void Damage_is_always_told_as_a_fault_of_the_text()
    {
        const string DAMAGED = """{ "$type": {} }""";
        Assert.ThrowsAny<JsonException>(() => PlainJson.Read<Parcel>(DAMAGED));
        Assert.ThrowsAny<JsonException>(() => PlainJson.Read<Parcel>(JToken.Parse(DAMAGED)));
        Assert.ThrowsAny<JsonException>(() => SerializerBridge.FromToken<Parcel>(JToken.Parse(DAMAGED)));
    }

    [Fact]
    public void Every_listed_class_that_travels_can_be_written_and_read()
    {
        foreach (var type in TypeNames.All.Where(type => !type.IsAssignableTo(typeof(IChecked))))
            Assert.IsType(type, SerializerBridge.Copy(DataContracts.Create(type)));
    }

    private sealed class Parcel(int weight = 0)
    {
        private readonly int m_weight = weight;
        [JsonIgnore] public int m_cache;

        public int Weight => m_weight;
        public IReadOnlyList<SampleEntry> Entries { get; init; } = [new()];
        public SampleTemplate? Template { get; init; }
    }
}
