using System.Globalization;
using Newtonsoft.Json.Linq;

namespace Platform.Networking;

/// <summary>Reads responses of the platform services. These write numbers and flags sometimes as such, and sometimes as text.</summary>
public static class RestAnswer
{
    /// <summary>Returns the response's <see cref="RestStatus"/>. A response without one counts as an error.</summary>
    public static int Status(this JObject answer) => int.TryParse(answer.Text("status"), out var status) ? status : RestStatus.ERROR;

    /// <summary>Returns a value as text. Empty if it is missing.</summary>
    public static string Text(this JObject answer, string key) => (answer[key] as JValue)?.ToString(CultureInfo.InvariantCulture) ?? "";

    /// <summary>Returns a whole number. 0 if it is missing or damaged.</summary>
    public static long Number(this JObject answer, string key) => answer.TryNumber(key, out var number) ? number : 0;

    public static bool TryNumber(this JObject answer, string key, out long number) => long.TryParse(answer.Text(key), out number);

    public static bool Flag(this JObject answer, string key) => answer.Text(key).Equals("true", StringComparison.OrdinalIgnoreCase);
}
