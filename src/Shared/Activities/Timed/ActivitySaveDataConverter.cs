using Newtonsoft.Json.Linq;

namespace MORV.Shared;

/// <summary>Reads the record of an activity. Old saves have a separate property for each flag.</summary>
internal sealed class ActivitySaveDataConverter : JsonConverter
{
    private const string STARTED = "m_started", ENDED = "m_ended", FLAGS = nameof(ActivitySaveDataContainer.ActivitySaveData.m_flags);

    private static readonly Dictionary<string, ActivityFlags> sm_otherFlags = new()
    {
        ["m_completed"] = ActivityFlags.Completed,
        ["m_introSeen"] = ActivityFlags.IntroSeen,
    };

    public override bool CanWrite => false;

    public override bool CanConvert(Type objectType) => objectType == typeof(ActivitySaveDataContainer.ActivitySaveData);

    public override object? ReadJson(JsonReader reader, Type objectType, object? existingValue, JsonSerializer serializer)
    {
        if (JToken.Load(reader) is not JObject json)
            return null;
        Upgrade(json);
        var record = new ActivitySaveDataContainer.ActivitySaveData();
        using var members = json.CreateReader();
        serializer.Populate(members, record);
        return record;
    }

    public override void WriteJson(JsonWriter writer, object? value, JsonSerializer serializer) =>
        throw new NotSupportedException($"{nameof(ActivitySaveDataConverter)} should only be used for reading");

    private static void Upgrade(JObject json)
    {
        if (!json.ContainsKey(STARTED) && !json.ContainsKey(ENDED) && !sm_otherFlags.Keys.Any(json.ContainsKey))
            return;

        var flags = (ActivityFlags)((int?)json[FLAGS] ?? 0);
        var hasStarted = Take(STARTED);
        if (Take(ENDED))
            flags |= ActivityFlags.HasEnded;
        else if (hasStarted)
            flags |= ActivityFlags.Active;
        foreach (var (member, flag) in sm_otherFlags)
            flags |= Take(member) ? flag : ActivityFlags.None;
        json[FLAGS] = (int)flags;

        bool Take(string member)
        {
            var value = (bool?)json[member] == true;
            json.Remove(member);
            return value;
        }
    }
}
