using System.Globalization;
using Newtonsoft.Json.Linq;

namespace Platform.Networking;

/// <summary>Reads the answers of the platform services, which write numbers and flags now plainly, now as texts.</summary>
public static class RestAnswer
{
    /// <summary>Of <see cref="RestStatus"/>; an answer without one is an error.</summary>
    public static int Status(this JObject answer) => int.TryParse(answer.Text("status"), out var status) ? status : RestStatus.ERROR;

    /// <summary>Empty for what is missing.</summary>
    public static string Text(this JObject answer, string key) => (answer[key] as JValue)?.ToString(CultureInfo.InvariantCulture) ?? "";

    public static long Number(this JObject answer, string key) => long.TryParse(answer.Text(key), out var number) ? number : 0;

    public static bool Flag(this JObject answer, string key) => answer.Text(key).Equals("true", StringComparison.OrdinalIgnoreCase);
}
