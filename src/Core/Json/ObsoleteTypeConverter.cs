using Newtonsoft.Json.Linq;

/// <summary>Keeps old saves readable after a class was renamed or removed.</summary>
public static class ObsoleteTypeConverter
{
    /// <summary>The old full names of classes and their new ones. If the new name is null, such records are dropped.</summary>
    public static Dictionary<string, string?> ObsoleteTypes { get; set; } = [];

    internal static bool AppliesTo(string json) => ObsoleteTypes.Keys.Any(json.Contains);

    internal static JToken Upgrade(JToken token)
    {
        if (ObsoleteTypes.Count == 0 || token.DeepClone() is not JContainer copy)
            return token;
        foreach (var record in copy.DescendantsAndSelf().OfType<JObject>().ToList())
        {
            if (record["$type"] is not JValue { Value: string tag } || !ObsoleteTypes.TryGetValue(tag.Split(',')[0], out var newName))
                continue;
            if (newName is not null)
                record["$type"] = $"{newName}, {TypeNames.MODULE}";
            else if (record.Parent is null)
                return JValue.CreateNull();
            else
                (record.Parent as JProperty ?? (JToken)record).Remove();
        }
        return copy;
    }
}
