using Newtonsoft.Json.Linq;

namespace MORV.Tests;

/// <summary>Creates what a manipulated game might send instead of an honest request.</summary>
public static class InvalidRequests
{
    /// <summary>Returns variants of the request as text. In each, one of its numbers, names or lists is absurd.</summary>
    public static IEnumerable<string> Variants(object request)
    {
        var honest = JObject.Parse(SerializerBridge.ToJson(request));
        foreach (var member in honest.Properties().Where(member => member.Name != "$type"))
        {
            foreach (var nonsense in NonsenseFor(member.Value))
            {
                var spoiled = honest.DeepClone();
                spoiled[member.Name] = nonsense;
                yield return spoiled.ToString();
            }
        }
    }

    private static JToken[] NonsenseFor(JToken honest) => honest.Type switch
    {
        JTokenType.Integer => [-1, int.MinValue, int.MaxValue, long.MaxValue, TestContent.Id("tiles/home")],
        JTokenType.String => ["", "nobody", $"{Guid.NewGuid()}", new JArray()],
        JTokenType.Array => [new JArray("nobody"), new JArray(-1), 7],
        JTokenType.Object => [new JObject { ["-1"] = -1 }, 7],
        _ => [],
    };
}
