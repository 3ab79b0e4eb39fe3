using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace MORV.Tests;

public sealed class SerializerBridgeTests
{
    [Fact]
    public void Data_survives_serialization_and_caches_are_left_out()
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

    [Fact]
    public void A_list_of_any_type_survives_with_its_templates_even_from_a_program_with_another_namespace()
    {
        var templates = new TestTemplates();
        var carriers = new List<SampleCarrier> { new() { m_sample = templates.Add(new SampleTemplate(), -5) } };

        var json = SerializerBridge.ToJson(new SerializerBridge.TypeTaggedObject(carriers))
            .Replace("[[MORV.Tests.SerializerBridgeTests+SampleCarrier, MORV]]",
                "[[ClientMeta.MORV.Tests.SerializerBridgeTests+SampleCarrier, ClientMeta]]");
        var read = SerializerBridge.Load(json, templates);

        Assert.Contains("List`1[[ClientMeta.", json);
        Assert.Same(carriers[0].m_sample, Assert.Single(Assert.IsType<List<SampleCarrier>>(read)).m_sample);
    }

    [Theory]
    [InlineData("Pair`1[[ClientMeta.MORV.Tests.LoudSampleEntry, ClientMeta]]", "Pair`1[[MORV.Tests.LoudSampleEntry, Rules.Tests]]")]
    [InlineData("Pair`2[[ClientMeta.MORV.Tests.LoudSampleEntry, ClientMeta]]", null)] // one is missing
    [InlineData("Pair`1[[System.IO.FileInfo, mscorlib]]", null)]
    [InlineData("Pair`1[[MORV.Tests.LoudSampleEntry, MORV", null)]
    public void A_generic_name_gets_the_games_own_classes_or_stays_as_it_is(string name, string? decoded) =>
        Assert.Equal(decoded ?? name, new JsonTypeAbstractorClient().DecodeTypeName(name));

    [Theory]
    [InlineData("System.IO.FileInfo, System.Private.CoreLib")]
    [InlineData("System.Collections.Generic.List`1[[System.IO.FileInfo]], System.Private.CoreLib")]
    [InlineData("ContentIndex, MORV")] // one of the game's classes, but not for data
    public void Only_registered_classes_are_created(string name) =>
        Assert.Throws<JsonSerializationException>(() => SerializerBridge.FromJson<object>($$"""{ "$type": "{{name}}" }"""));

    [Theory]
    [InlineData("\"BOARD_ROLL\"", true)]
    [InlineData("""{ "m_sectionKey": "BOARD_ROLL" }""", true)]
    [InlineData("""{ "m_key": "BOARD_ROLL" }""", false)]
    public void A_text_is_read_from_its_key_or_from_an_object_that_contains_it(string json, bool isText) =>
        Assert.Equal(isText, SerializerBridge.TryFromJson(json, out LocalizationText? text) && text == "BOARD_ROLL");

    [Theory]
    [InlineData("""{ "Entries": 5 }""")]
    [InlineData("""{ "$type": {} }""")] // the JSON reader itself fails on this
    public void Damaged_text_from_outside_is_reported_as_a_result_and_not_thrown(string json) =>
        Assert.False(SerializerBridge.TryFromJson(json, out Parcel? _));

    [Fact]
    public void Damage_is_always_reported_as_a_fault_of_the_text()
    {
        const string DAMAGED = """{ "$type": {} }""";
        Assert.ThrowsAny<JsonException>(() => PlainJson.Read<Parcel>(DAMAGED));
        Assert.ThrowsAny<JsonException>(() => PlainJson.Read<Parcel>(JToken.Parse(DAMAGED)));
        Assert.ThrowsAny<JsonException>(() => SerializerBridge.FromToken<Parcel>(JToken.Parse(DAMAGED)));
    }

    [Fact]
    public void Every_registered_class_that_is_sent_can_be_written_and_read()
    {
        foreach (var type in TypeNames.All.Where(type => !type.IsAssignableTo(typeof(IValidatable))))
            Assert.IsType(type, SerializerBridge.Copy(DataContracts.Create(type)));
    }

    private sealed class SampleCarrier : PolymorphicListEntry
    {
        public SampleTemplate? m_sample;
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
